#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A battle of the hero championship.
class HeroChampionshipBattleFrame : public BaseFrame {
  public:
    static inline Single<HeroChampionshipBattleFrame> m_pThis;
    void FinishAttack() { Unbuilt("HeroChampionshipBattleFrame::FinishAttack"); }
};
