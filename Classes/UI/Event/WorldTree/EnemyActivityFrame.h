#pragma once
#include "Classes/UI/Event/WorldTree/ThemeBattleFrame.h"

// Enemies at the gates: each strike fells a wave of enemies, ten strikes at once fell them all.
class EnemyActivityFrame : public ThemeBattleFrame {
  public:
    static inline Single<EnemyActivityFrame> m_pThis;
    EnemyActivityFrame() : ThemeBattleFrame("EnemyActivity.xml", Theme_Enemies, State_EnemyThemeBattle) {}
    void Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) override;

  private:
    void _initUI() override;
    void _refresh() override;
    void _openBattle() override;
};
