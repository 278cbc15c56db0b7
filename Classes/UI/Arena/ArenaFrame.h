#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

struct MSG_BATTLE_INIT_SINGLE;

// The arena.
class ArenaFrame : public BaseFrame {
  public:
    static inline Single<ArenaFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("ArenaFrame::Show"); }
    void RefreshPreferList() { Unbuilt("ArenaFrame::RefreshPreferList"); }  // the player's groups have changed
    void RemoveHero(int) { Unbuilt("ArenaFrame::RemoveHero"); }
    void RespRacingBegin() { Unbuilt("ArenaFrame::RespRacingBegin"); }
    void Server_RespRacingBattleData(const char*) { Unbuilt("ArenaFrame::Server_RespRacingBattleData"); }
    void CheckFormation(const std::vector<int>&, int) { Unbuilt("ArenaFrame::CheckFormation"); }
    void BattleEnd(bool, u32) { Unbuilt("ArenaFrame::BattleEnd"); }
    void ReplayInit(const MSG_BATTLE_INIT_SINGLE&) { Unbuilt("ArenaFrame::ReplayInit"); }  // of a video
};
