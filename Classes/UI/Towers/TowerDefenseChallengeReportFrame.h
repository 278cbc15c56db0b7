#pragma once
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// The result of a challenge in the Towers of the pass: which of its three goals were met, and the rewards.
class TowerDefenseChallengeReportFrame : public BaseFrame {
  public:
    static inline Single<TowerDefenseChallengeReportFrame> m_pThis;
    TowerDefenseChallengeReportFrame() : BaseFrame("TowerDefenseChallengeReportFrame.xml", Frame_Centred) {}
    using BaseFrame::Show;
    void Show(const MSG_RESP_GCS_BATTLE_REPORT& report);

  private:
    void _initUI() override;
    void _initData() override;
    void _leave();
    alignas(4) MSG_RESP_GCS_BATTLE_REPORT m_report{};
};
