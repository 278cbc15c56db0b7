#pragma once
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

struct T_EmergencyItem;

// Chooses how strong a boss of the night alarm is: the higher grades cost something, and bring more.
class EmergencySel : public BaseFrame {
  public:
    static inline Single<EmergencySel> m_pThis;
    EmergencySel() : BaseFrame("EmergencySel.xml", Frame_Centred | Frame_HoldsNotices) {}
    using BaseFrame::Show;
    void Show(const EmergencyBossEvent& boss);
    void Reflash(const EmergencyBossEvent& boss);

  private:
    void _initUI() override;
    void _initData() override;
    void _leave();  // for the boss's own screen
    void _update(float);
    void _fillGrade(D_Canvas& cell, u8 grade);
    void _raise(const T_EmergencyItem& item);

    EmergencyBossEvent m_boss{};
};
