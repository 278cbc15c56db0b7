#pragma once
#include "Classes/UI/Common/FormBase2.h"

// The endless journey: three roads to choose from, the strength that a journey takes, and the way to talents, runes and
// spells.
class EndlessJourneyMainFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyMainFrame> m_pThis;
    EndlessJourneyMainFrame() : FormBase2("EndlessJourneyMainFrame.xml", Frame_Centred) { m_closesAnimated = false; }

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _select(int entrance);
    void _showTime();
    void _showNews();
    void _setOut();
    void _giveUp(std::function<void()> then);
    void _buyStrength();
    int m_entrance = 0;  // instance of the chosen road; 0: none
};
