#pragma once
#include "Classes/UI/Hero/HeroQuickUpSubFrame.h"

// Takes a hero in one go to the first level of his next star among the top levels.
class HeroTopLevelQuickUpSubFrame : public HeroQuickUpSubFrame {
  public:
    static inline Single<HeroTopLevelQuickUpSubFrame> m_pThis;
    HeroTopLevelQuickUpSubFrame() : HeroQuickUpSubFrame("HeroTopLevelQuickUpSubFrame.xml") {
        m_payable = {8, 4};  // red essence and honour
    }

  private:
    bool _calcNeeds() override;
    void _send() override;

    i32 m_goal = 0;
};
