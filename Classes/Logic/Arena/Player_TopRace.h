#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"

// The race for the top, which one runs against an opponent of the same rating.
class Player_TopRace {
  public:
    static inline Single<Player_TopRace> m_pThis;
    void DoRequestBattlePass(bool, int) { Unbuilt("Player::DoRequestBattlePass"); }
    int GetBattlePassWait() { return Unbuilt("Player::GetBattlePassWait"); }  // seconds until another opponent
    int GetBattlePassRating() { return Unbuilt("Player::GetBattlePassRating"); }
    int GetBattlePassOpponentRating() { return Unbuilt("Player::GetBattlePassOpponentRating"); }
    int GetBattlePassState() { return Unbuilt("Player::GetBattlePassState"); }
    int GetTopRaceState() { return Unbuilt("Player::GetTopRaceState"); }  // 0: it runs
    u32 GetTopRaceTime() { return Unbuilt("Player::GetTopRaceTime"); }
    void Server_RespBattlePassInfo(const char*) { Unbuilt("Player_TopRace::Server_RespBattlePassInfo"); }
    void Server_RespBattlePass(const char*) { Unbuilt("Player_TopRace::Server_RespBattlePass"); }
    void Server_RespUpdateTopTask(const char*) { Unbuilt("Player_TopRace::Server_RespUpdateTopTask"); }
    void Server_RespTopRaceNumber(const char*) { Unbuilt("Player_TopRace::Server_RespTopRaceNumber"); }
};
