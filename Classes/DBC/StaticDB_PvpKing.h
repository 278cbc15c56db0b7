// The season tournament.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_PvpKingReward {
    u16 Type = xml("Type");  // the place, or what the kind counts; of a bag its price
    i32 TextId = xml("TextId");
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

// Bought for a bet.
struct T_PvpKingQuizReward : T_PvpKingReward {
    u8 TitleID = xml("TitleID");  // the nobility rank that it needs, from 1
    u8 Only = xml("Only");        // its number
};

enum E_PvpKingReward : int {
    PvpReward_Finals = 1,
    PvpReward_Groups,
    PvpReward_Preliminaries,
    PvpReward_Bets,
    PvpReward_Places
};

// Open to players of a range of battle power.
struct T_PvpKingSession {
    struct Range {
        i32 least, most;  // most 0: no end
    };
    u16 PlayID = xml("PlayID");
    u8 Icon = xml("Icon"), IconGen = xml("IconGen");
    i32 PlayNameID = xml("PlayNameID");
    Range range = xml("CombatRange").of(2);
    std::map<int, std::vector<T_PvpKingReward>> rewards{};  // by their kind
};

struct T_PvpKing {
    struct Points {
        i32 won, lost;
    };
    i32 EnrollComat = xml("EnrollComat");                              // the least battle power
    i32 EnrollNum = xml("EnrollNum");                                  // so many take part
    i32 FirstNum = xml("FirstNum");                                    // battles before the groups are drawn
    i32 RefreshNum = xml("RefreshNum");                                // other rivals
    i32 CutExpend = xml("CutExpend");                                  // credits for another session
    Points IntegralValue = xml("IntegralValue").of(2);                 // for a battle
    std::vector<TypeResInfoBig> WorldValue = xml("WorldValue").of(3);  // what the privilege brings each day
    std::vector<T_PvpKingSession> sessions{};
    std::vector<T_PvpKingQuizReward> bags{};
};

namespace StaticDB {

const T_PvpKing& GetPvpKing();
const T_PvpKingSession* GetPvpSession(int id);

}  // namespace StaticDB
