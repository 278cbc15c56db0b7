#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The hero cards that the user has just got for the card game.
class HeroCardGetFrame : public BaseFrame {
  public:
    static inline Single<HeroCardGetFrame> m_pThis;
    void Show(const std::vector<TypeResInfoBig>&) { UnbuiltScreen("HeroCardGetFrame::Show"); }
};
