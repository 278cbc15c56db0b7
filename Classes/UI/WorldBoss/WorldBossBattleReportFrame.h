#pragma once
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// The damage that a battle has done to a world boss.
class WorldBossBattleReportFrame : public BaseFrame {
  public:
    static inline Single<WorldBossBattleReportFrame> m_pThis;
    WorldBossBattleReportFrame() : BaseFrame("WorldBossBattleReport.xml", Frame_Centred) {}
    void ShowWorldBossBattleResult(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* result);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _leave();

    u8 m_kind = 0;  // a WB_Battle
};
