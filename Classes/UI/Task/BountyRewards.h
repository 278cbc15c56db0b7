#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_RewardTaskCompleteInfo;
struct T_RewardTaskInfo;

// What a bounty gives, and what the chests of the board hold, for the player as strong as he is.
std::vector<TypeResInfoBig> RewardsOf(const T_RewardTaskInfo& task);
// Of the chests between. Extras are what each may hold besides: the server tells which were in it.
std::vector<TypeResInfoBig> RewardsOf(const T_RewardTaskCompleteInfo& board, int opened, int full, bool extras = true);
