#pragma once
#include "xml/XmlRow.h"

// The reward for ranks from the high one to the low one; low 0: for all further ranks.
struct T_Best3_Reward {
    u16 HighRank = xml("HighRank"), LowRank = xml("LowRank");
    i32 Credit = xml("Credit");
};

// A level of Best of Three, reached by score. Ranks are counted, and paid, within a level.
struct T_Best3_Level {
    u8 Id = xml("Id");
    u8 Addition = xml("Addition");   // percent more Reputation from battles
    i32 MaxScore = xml("MaxScore");  // the score at which the next level begins; 0: this is the last level
    std::string Icon = xml("Icon");
    std::vector<T_Best3_Reward> rewards = kids();
};

struct Best3Limits {
    u8 refreshes = 0, battles = 0;  // a day
    u16 seconds = 0;                // the longest time for a round
};

namespace StaticDB {

const Best3Limits& GetBest3Limits();
const std::map<u8, T_Best3_Level>& GetBest3Levels();
const T_Best3_Level* GetBest3LvlInfo(u8 level);
u8 GetBest3Level(u32 score);  // the level's index, from 0; 0 for a score beyond the last level
i32 GetBest3CreditReward(u8 level, u32 rank);

}  // namespace StaticDB
