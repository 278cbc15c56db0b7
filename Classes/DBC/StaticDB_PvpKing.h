// Season Battles, the tournament of players.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_PvpKingReward {
    u16 Type = xml("Type");  // the rank, or the number that this kind of reward counts; for a bag its price
    i32 TextId = xml("TextId");
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

// A bag that is bought for a bet.
struct T_PvpKingQuizReward : T_PvpKingReward {
    u8 TitleID = xml("TitleID");  // the nobility rank that the buyer needs, from 1
    u8 Only = xml("Only");        // the bag's number
};

enum E_PvpKingReward : int {
    PvpReward_Finals = 1,
    PvpReward_Groups,
    PvpReward_Preliminaries,
    PvpReward_Bets,
    PvpReward_Places
};

// A session for players in a range of battle power.
struct T_PvpKingSession {
    struct Range {
        i32 least, most;  // most 0: no upper end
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
    i32 EnrollComat = xml("EnrollComat");                              // the lowest battle power that can enrol
    i32 EnrollNum = xml("EnrollNum");                                  // number of participants
    i32 FirstNum = xml("FirstNum");                                    // number of battles before the groups are drawn
    i32 RefreshNum = xml("RefreshNum");                                // how often the opponents can be changed
    i32 CutExpend = xml("CutExpend");                                  // starlight for changing to another session
    Points IntegralValue = xml("IntegralValue").of(2);                 // for a battle
    std::vector<TypeResInfoBig> WorldValue = xml("WorldValue").of(3);  // what the privilege brings each day
    std::vector<T_PvpKingSession> sessions{};
    std::vector<T_PvpKingQuizReward> bags{};
};

namespace StaticDB {

const T_PvpKing& GetPvpKing();
const T_PvpKingSession* GetPvpSession(int id);

}  // namespace StaticDB
