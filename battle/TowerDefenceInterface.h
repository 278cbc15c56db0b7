/*
 * Gives the game one shared access point to tower defence, where every operation just passes its
 * own name to Unbuilt and leaves its arguments unread.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// Declarations are enough here, because both types appear only behind pointers.
class Hero;
union MSG_RESP_BATTLE_OPERATION;

// Between the game and tower defence.
class TowerDefenceInterface {
  public:
    // Being inline, the instance needs no definition in a source file.
    static inline Single<TowerDefenceInterface> m_This;
    static TowerDefenceInterface* Instance() { return m_This; }
    void SetBattleMode(const MSG_RESP_BATTLE_OPERATION*) { Unbuilt("TowerDefenceInterface::SetBattleMode"); }
    void ClearOperationData() { Unbuilt("TowerDefenceInterface::ClearOperationData"); }
    void SendRequestOperation(bool) { Unbuilt("TowerDefenceInterface::SendRequestOperation"); }
    void PushProtector(i64, const std::vector<Hero*>&) { Unbuilt("TowerDefenceInterface::PushProtector"); }
    void TowerDefenceBattle(int) { Unbuilt("TowerDefenceInterface::TowerDefenceBattle"); }  // of a stage
};
