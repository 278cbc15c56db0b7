#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The race for the top: the player's rank, his attempts, and the buttons to its tasks and rankings.
class TopCompetFrame : public BaseFrame {
  public:
    static inline Single<TopCompetFrame> m_pThis;
    TopCompetFrame() : BaseFrame("TopCompetFrame.xml", Frame_Centred) {}
    void Show() override;
    void Refresh();
    void Update();  // updates the countdowns

  private:
    void _initUI() override;
    void _initData() override;
    void _fight();
    void _attack(bool revived);
    void _buy();

    bool m_isReady = false;  // true once the server has told the state of the race
};
