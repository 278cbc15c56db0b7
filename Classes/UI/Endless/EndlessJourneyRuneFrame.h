#pragma once
#include "Classes/UI/Common/FormBase2.h"

// The runes of the journey, and how they grow: the server chooses which one.
class EndlessJourneyRuneFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyRuneFrame> m_pThis;
    EndlessJourneyRuneFrame() : FormBase2("EndlessJourneyRuneFrame.xml", Frame_Centred) {}
    void Open();  // unless he has no rune at all

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _refresh();
    void _showResonance(int total);
    void _raise();
    void _playWave(int rune);
    int m_raised = 0;  // the rune that is just being shown; 0: none
};
