#pragma once
#include "Classes/UI/Towers/TowerDefenseHeroInfoFrame.h"

// A hero during a stage of The endless journey, with the runes that he wears.
class EndlessJourneyHeroInfoFrema : public TowerDefenseHeroInfoFrame {
  public:
    static inline Single<EndlessJourneyHeroInfoFrema> m_pThis;
    EndlessJourneyHeroInfoFrema() : TowerDefenseHeroInfoFrame("EndlessJourneyHeroInfoFrema.xml") {}

  private:
    void _initData() override;
};
