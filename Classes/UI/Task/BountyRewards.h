#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_RewardTaskCompleteInfo;
struct T_RewardTaskInfo;

// The rewards of a bounty, which grow with the player's power.
std::vector<TypeResInfoBig> RewardsOf(const T_RewardTaskInfo& task);
// The rewards of the board's chests after `opened`, up to `full`. Extras are possible further rewards; the server tells
// which ones the player got.
std::vector<TypeResInfoBig> RewardsOf(const T_RewardTaskCompleteInfo& board, int opened, int full, bool extras = true);
