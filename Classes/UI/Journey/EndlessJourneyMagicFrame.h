#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Journey/TowerPause.h"

// Sells the spells of The endless journey. The battle waits meanwhile.
class EndlessJourneyMagicFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyMagicFrame> m_pThis;
    EndlessJourneyMagicFrame() : FormBase2("EndlessJourneyMagicFrame.xml", Frame_Centred) { m_closesAnimated = false; }
    using FormBase2::Show;
    void Show(int place);  // place of a spell, from 0

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _refresh();
    void _showPrice(int count);
    void _buy();
    int m_place = 0, m_count = 1, m_held = 0;
    TowerPause m_pause;
};
