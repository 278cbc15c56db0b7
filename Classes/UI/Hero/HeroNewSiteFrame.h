#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Building;

// The hero at a post.
class HeroNewSiteFrame : public BaseFrame {
  public:
    static inline Single<HeroNewSiteFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Building*, bool) { UnbuiltScreen("HeroNewSiteFrame::Show"); }
};
