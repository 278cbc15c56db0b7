#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Tells that a boss of the night alarm has turned up, and leads to the choice of his strength.
class EmergencyTip : public BaseFrame {
  public:
    static inline Single<EmergencyTip> m_pThis;
    EmergencyTip() : BaseFrame("EmergencyTip.xml", Frame_Centred | Frame_Form | Frame_HoldsNotices) {}
    void Show() override;
    void SetBoss(int boss) { m_boss = boss; }  // the boss of the next notice; 0: none

  private:
    void _initUI() override;
    void _go();
    int m_boss = 0, m_shown = 0;
};
