#pragma once
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"
#include "Classes/UI/Common/FormBase.h"

// The result of a stage of The endless journey. After a victory the next stage begins by itself, unless the player
// rests.
class EndlessJourneyReportFrame : public FormBase {
  public:
    static inline Single<EndlessJourneyReportFrame> m_pThis;
    EndlessJourneyReportFrame() : FormBase("EndlessJourneyReportFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(const MSG_RESP_GCS_BATTLE_REPORT& report);

  private:
    void _initUI() override;
    void _initData() override;
    bool _isUnderWay() const;  // false if the season has ended: the next stage would be another journey's first one
    void _showButtons();
    void _wait();
    void _lock(bool isLocked);
    void _goOn();
    void _rest();

    MSG_RESP_GCS_BATTLE_REPORT m_report{};
    int m_seconds = 0;         // seconds until the next stage begins
    int m_patience = 0;        // seconds until the wait for an answer ends
    bool m_hasNews = false;    // the journey's record is newer than the result
    bool m_isWaiting = false;  // the next stage is awaited
    bool m_goesOn = false;     // the next stage begins by itself
};
