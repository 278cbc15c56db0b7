#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

// The race for the top, which one runs against an opponent of the same rating.
class Player_TopRace {
  public:
    static inline Single<Player_TopRace> m_pThis;
    void Server_RespBattlePassInfo(const char*) { Unbuilt("Player_TopRace::Server_RespBattlePassInfo"); }
    void Server_RespBattlePass(const char*) { Unbuilt("Player_TopRace::Server_RespBattlePass"); }
    void Server_RespUpdateTopTask(const char*) { Unbuilt("Player_TopRace::Server_RespUpdateTopTask"); }
    void Server_RespTopRaceNumber(const char*) { Unbuilt("Player_TopRace::Server_RespTopRaceNumber"); }
};
