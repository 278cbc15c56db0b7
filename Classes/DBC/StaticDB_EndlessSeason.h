// The rewards of the endless journey: for ranks in groups and seasons, and for its tasks.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_Evolution.h"

struct T_EndlessGroupRank {
    i32 first = 0, last = 0;                               // the range of values; last 0: no upper end
    std::array<std::vector<TypeResInfoBig>, 5> rewards{};  // by rank in the group
};

struct T_EndlessChallenge {
    i32 Id = xml("Id"), TextID = xml("TextID"), Condition_Num = xml("Condition_Num");
    i32 AdComplete = xml("AdComplete");  // 1: a video completes the task, too
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

namespace StaticDB {

const T_EndlessGroupRank* GetGroupRank(int value);
const std::vector<TypeResInfoBig>* GetGroupRankReward(int value, int rank);  // null: no reward
const std::vector<T_EndlessRank>& GetSeasonRanks();
const T_EndlessChallenge* GetChallengeTask(int id);

}  // namespace StaticDB
