/*
 * Gives access to the user's friends through one shared object, with FriendInfo as the record of a
 * friend's alliance. The methods pass their own names on, most to Unbuilt and the two that add
 * somebody to UnbuiltScreen. The class declares no data of its own, and Player::Init calls its
 * Clear() before each new login.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "Classes/UI/Common/UnbuiltScreen.h"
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
    bool IsFriend(i64) { return Unbuilt("Player_Frd::IsFriend"); }
    void Addfriend(int, i64) { UnbuiltScreen("Player_Frd::Addfriend"); }
    void AddBlackList(i64) { UnbuiltScreen("Player_Frd::AddBlackList"); }
    void Clear() { Unbuilt("Player_Frd::Clear"); }
    void RefreshDailyData() { Unbuilt("Player_Frd::RefreshDailyData"); }
};
