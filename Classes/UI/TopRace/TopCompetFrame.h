#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The race for the top: how the user stands, his attempts, and the ways to its tasks and ranks.
class TopCompetFrame : public BaseFrame {
  public:
    static inline Single<TopCompetFrame> m_pThis;
    TopCompetFrame() : BaseFrame("TopCompetFrame.xml", Frame_Centred) {}
    void Show() override;
    void Refresh();
    void Update();  // its clocks

  private:
    void _initUI() override;
    void _initData() override;
    void _fight();
    void _attack(bool revived);
    void _buy();

    bool m_isReady = false;  // the server has told how the race stands
};
