/*
 * Gives the battles of the endless tower a single object, through which they are run and the
 * server's battle messages are handed in.
 */
#pragma once
#include "engine/Log.h"

union MSG_RESP_BATTLE_OPERATION;

// Battles of the endless tower.
class EndlessTowerInterface {
  public:
    // Built at the first call; later calls return the same object, which callers must not delete.
    static EndlessTowerInterface* Instance() {
        static EndlessTowerInterface tower;
        return &tower;
    }
    void Run() { Unbuilt("EndlessTowerInterface::Run"); }
    void SetBattleMode(const MSG_RESP_BATTLE_OPERATION*) { Unbuilt("EndlessTowerInterface::SetBattleMode"); }
    void RespTowerBattle(const char*) { Unbuilt("EndlessTowerInterface::RespTowerBattle"); }
    int GetCurrFPS() { return Unbuilt("EndlessTowerInterface::GetCurrFPS"); }
};
