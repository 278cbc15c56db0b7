/*
 * Serves the goblins' events: the shared object takes the upkeep, the huts and the server's news,
 * while the static methods work out rewards and icons without it.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

class Building;
// A declaration is enough for a method that returns the type by value, but whoever calls or
// defines GetMyGoblinEventReceive() needs the full struct.
struct T_GoblinEvent;

// The goblins' events.
class Player_Npc {
  public:
    static inline Single<Player_Npc> m_pThis;
    void Clear() { Unbuilt("Player_Npc::Clear"); }
    void Update(float) { Unbuilt("Player_Npc::Update"); }
    static std::string GetGoblinRewardRes(u16) { return Unbuilt("Player_Npc::GetGoblinRewardRes"); }
    static const char* GetGoblinBuildRewardResIcon(u8 type);
    static T_GoblinEvent GetMyGoblinEventReceive(const T_GoblinEvent& event, int times);  // raised by the user's rank
    void BuildHut(int, int, bool) { Unbuilt("Player_Npc::BuildHut"); }                    // for the goblin at hand
    void ForgetBuilder() { Unbuilt("Player_Npc::ForgetBuilder"); }                        // of the hut being placed
    void Server_RespDelBuilding(Building*) { Unbuilt("Player_Npc::Server_RespDelBuilding"); }
    void ShowGoblinReceive() { Unbuilt("Player_Npc::ShowGoblinReceive"); }
};
