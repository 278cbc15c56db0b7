#pragma once
#include "Classes/UI/Common/FormBase2.h"

// The runes of The endless journey. The player pays for an upgrade, and the server chooses the rune that gets it.
class EndlessJourneyRuneFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyRuneFrame> m_pThis;
    EndlessJourneyRuneFrame() : FormBase2("EndlessJourneyRuneFrame.xml", Frame_Centred) { m_closesAnimated = false; }
    void Open();  // doesn't open if the player has no rune

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _refresh();
    void _showResonance(int total);
    void _raise();
    void _playWave(int rune);
    int m_raised = 0;  // the upgraded rune that is being shown; 0: none
};
