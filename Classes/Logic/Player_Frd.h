#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

struct FriendInfo {
    std::string allianceName;
    i32 alliance;
    u8 banner;
};

// The user's friends.
class Player_Frd {
  public:
    static inline Single<Player_Frd> m_pThis;
    int GetCanReceiveFrdLoveNum() { return Unbuilt("Player_Frd::GetCanReceiveFrdLoveNum"); }
    const FriendInfo* GetFriend(i64) { return Unbuilt("Player_Frd::GetFriend"); }
    void UpdateDialBuilding() { Unbuilt("Player_Frd::UpdateDialBuilding"); }
    void Clear() { Unbuilt("Player_Frd::Clear"); }
};
