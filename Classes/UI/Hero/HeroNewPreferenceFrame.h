#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The lists of preferred heroes.
class HeroNewPreferenceFrame : public BaseFrame {
  public:
    static inline Single<HeroNewPreferenceFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool) { Unbuilt("HeroNewPreferenceFrame::Show"); }
};
