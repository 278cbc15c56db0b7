#pragma once
#include "xml/XmlRow.h"

// What the ranks from the high one to the low one are paid; a low one of 0: all that follow.
struct T_Best3_Reward {
    u16 HighRank = xml("HighRank"), LowRank = xml("LowRank");
    i32 Credit = xml("Credit");
};

// Reached by score. Ranks are counted, and paid, within a level.
struct T_Best3_Level {
    u8 Id = xml("Id");
    u8 Addition = xml("Addition");   // percent, on the reputation that battles bring
    i32 MaxScore = xml("MaxScore");  // from which the next one begins; 0: this is the last
    std::string Icon = xml("Icon");
    std::vector<T_Best3_Reward> rewards = kids();
};

struct Best3Limits {
    u8 refreshes = 0, battles = 0;  // of a day
    u16 seconds = 0;                // that a round takes at most
};

namespace StaticDB {

const Best3Limits& GetBest3Limits();
const std::map<u8, T_Best3_Level>& GetBest3Levels();
const T_Best3_Level* GetBest3LvlInfo(u8 level);
u8 GetBest3Level(u32 score);  // its place among the levels, from 0; 0 beyond a last one that has an end
i32 GetBest3CreditReward(u8 level, u32 rank);

}  // namespace StaticDB
