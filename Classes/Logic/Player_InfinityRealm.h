/*
 * Stands for the user in the infinity realm through one shared object that declares no data. Its
 * methods pass their names to Unbuilt, and Player::Init clears it right after Player_MiniGame.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The user in the infinity realm.
class Player_InfinityRealm {
  public:
    static inline Single<Player_InfinityRealm> m_pThis;
    void ShowBattleAction() { Unbuilt("Player_InfinityRealm::ShowBattleAction"); }
    int GetState() { return Unbuilt("Player_InfinityRealm::GetState"); }  // 0 and 5: it doesn't run
    void Clear() { Unbuilt("Player_InfinityRealm::Clear"); }
    void Update(float) { Unbuilt("Player_InfinityRealm::Update"); }
    bool IsInTeam(int) { return Unbuilt("Player_InfinityRealm::IsInTeam"); }
};
