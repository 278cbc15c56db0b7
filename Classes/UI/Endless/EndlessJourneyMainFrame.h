#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Where journeys begin and go on: three roads, the strength that it takes, and the way to what helps on them.
class EndlessJourneyMainFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyMainFrame> m_pThis;
    EndlessJourneyMainFrame() : FormBase2("EndlessJourneyMainFrame.xml", Frame_Centred) {}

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
    int m_entrance = 0;  // an instance; 0: none was chosen
};
