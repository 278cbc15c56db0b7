#pragma once
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

struct T_EmergencyItem;

// How strong the user wants his boss to be: the higher grades cost something, and bring more.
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
    void _leave();  // to the boss himself
    void _update(float);
    void _fillGrade(D_Canvas& cell, u8 grade);
    void _raise(const T_EmergencyItem& item);

    EmergencyBossEvent m_boss{};
};
