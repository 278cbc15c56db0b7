#pragma once
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"
#include "Classes/UI/Common/FormBase.h"

// How a stage of the journey ended. After a victory it goes on by itself, unless the user rests.
class EndlessJourneyReportFrame : public FormBase {
  public:
    static inline Single<EndlessJourneyReportFrame> m_pThis;
    EndlessJourneyReportFrame() : FormBase("EndlessJourneyReportFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(const MSG_RESP_GCS_BATTLE_REPORT& report);
    bool KeyBackClick() override { return m_isWaiting || (_rest(), true); }

  private:
    void _initUI() override;
    void _initData() override;
    void _showButtons();
    void _wait();
    void _lock(bool isLocked);
    void _goOn();
    void _rest();

    MSG_RESP_GCS_BATTLE_REPORT m_report{};
    int m_seconds = 0;         // until it goes on, or until nobody answers any more
    bool m_isWaiting = false;  // for the next stage
    bool m_goesOn = false;     // by itself
};
