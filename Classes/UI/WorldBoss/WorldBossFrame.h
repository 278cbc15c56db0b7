#pragma once
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Common/BaseFrame.h"

// The wilderness of the world bosses: three at a time, and sometimes the Legion.
class WorldBossFrame : public BaseFrame {
  public:
    static inline Single<WorldBossFrame> m_pThis;
    WorldBossFrame() : BaseFrame("WorldBoss.xml", Frame_Centred | Frame_HoldsNotices) {}
    void Refresh();

  private:
    void _initUI() override;
    void _initData() override;
    void _updateActivityBossPos();
    void _updateRankName();
    void _playActivityEffect();
    void _openLegion();

    std::array<engine::Point, 3> m_places;
    std::array<u16, WB_Count> m_effects{};  // 0: none
};
