#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_RewardTaskCompleteInfo;
struct T_RewardTaskInfo;

// What a bounty gives, and what each chest of the board holds, for the player as strong as he is.
std::vector<TypeResInfoBig> RewardsOf(const T_RewardTaskInfo& task);
std::vector<TypeResInfoBig> RewardsOf(const T_RewardTaskCompleteInfo& chests, int chest);  // from 1
