#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

union MSG_RESP_LEAGUE_SWEEP;

// The user in the league.
class Player_League {
  public:
    static inline Single<Player_League> m_pThis;
    int GetRefreshNum() { return Unbuilt("Player_League::GetRefreshNum"); }  // opponents that can still be exchanged
    void SetRefreshNum(int) { Unbuilt("Player_League::SetRefreshNum"); }
    int GetLeagueNum() { return Unbuilt("Player_League::GetLeagueNum"); }  // battles of today
    bool HasFallen(int) { return Unbuilt("Player_League::HasFallen"); }    // a hero, today
    int GetLeagueRewardIntegral(int) { return Unbuilt("Player_League::GetLeagueRewardIntegral"); }
    void SetLeagueNum(u8) { Unbuilt("Player_League::SetLeagueNum"); }
    void Server_RespLeagueReset(const char*) { Unbuilt("Player_League::Server_RespLeagueReset"); }
    void Server_RespLeagueSweep(MSG_RESP_LEAGUE_SWEEP*) { Unbuilt("Player_League::Server_RespLeagueSweep"); }
    void Server_RespLeagueReward(const char*) { Unbuilt("Player_League::Server_RespLeagueReward"); }
    void Win(int, bool) { Unbuilt("Player_League::Win"); }  // points, and whether the next opponent comes
};
