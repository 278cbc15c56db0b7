#pragma once
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Asks in which chat to call others to a boss of the night alarm. The weakest boss can be fought alone.
class EmergencyChat : public AlertSimpleEmptyFrame {
  public:
    static inline Single<EmergencyChat> m_pThis;
    EmergencyChat() : AlertSimpleEmptyFrame("EmergencyChat.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(const EmergencyBossEvent& boss);

  private:
    void _initUI() override;
    void _reflashBtn();
    u8 _channels();
    u32 m_boss = 0;
};
