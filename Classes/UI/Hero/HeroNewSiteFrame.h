#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

class Building;

// The hero at a post.
class HeroNewSiteFrame : public BaseFrame {
  public:
    static inline Single<HeroNewSiteFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Building*, bool) { Unbuilt("HeroNewSiteFrame::Show"); }
};
