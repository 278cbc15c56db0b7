#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

union MSG_RESP_HERO_CHAMPIONSHIP_INFO;

// The heroes' championship.
class HeroChampionshipFrame : public BaseFrame {
  public:
    static inline Single<HeroChampionshipFrame> m_pThis;
    void RespHeroChampionshipInfo(const MSG_RESP_HERO_CHAMPIONSHIP_INFO*) {
        Unbuilt("HeroChampionshipFrame::RespHeroChampionshipInfo");
    }
    void RespHeroChampionshipBuyNum() { Unbuilt("HeroChampionshipFrame::RespHeroChampionshipBuyNum"); }
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("HeroChampionshipFrame::Show"); }
};
