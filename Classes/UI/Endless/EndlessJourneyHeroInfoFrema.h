#pragma once
#include "Classes/UI/TowerDefence/TowerDefenseHeroInfoFrame.h"

// During a stage of the journey: the heroes also wear runes.
class EndlessJourneyHeroInfoFrema : public TowerDefenseHeroInfoFrame {
  public:
    static inline Single<EndlessJourneyHeroInfoFrema> m_pThis;
    EndlessJourneyHeroInfoFrema() : TowerDefenseHeroInfoFrame("EndlessJourneyHeroInfoFrema.xml") {}

  private:
    void _initData() override;
};
