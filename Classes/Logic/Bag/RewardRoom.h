#pragma once
#include "Classes/DBC/ResInfo.h"

// Whether there is room for all of some rewards. Where some would be lost, the caller asks, or refuses.
enum E_RewardRoom {
    RewardRoom_Enough,
    RewardRoom_None,  // the user was told
    RewardRoom_LosesItems,
    RewardRoom_LosesResources,
};
E_RewardRoom CheckRewardRoom(const std::vector<TypeResInfoBig>& rewards);
