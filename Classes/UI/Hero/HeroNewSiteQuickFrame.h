#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Hero;

// Sends a hero to a post.
class HeroNewSiteQuickFrame : public BaseFrame {
  public:
    static inline Single<HeroNewSiteQuickFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Hero*, bool) { UnbuiltScreen("HeroNewSiteQuickFrame::Show"); }
};
