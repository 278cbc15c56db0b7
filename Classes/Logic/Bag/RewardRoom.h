#pragma once
#include "Classes/DBC/ResInfo.h"

// Whether all of some rewards fit. Where some would be lost, the caller asks the player, or refuses.
enum E_RewardRoom {
    RewardRoom_Enough,
    RewardRoom_None,  // no room, and the player was told
    RewardRoom_LosesItems,
    RewardRoom_LosesDice,
    RewardRoom_LosesResources,
};
E_RewardRoom CheckRewardRoom(const std::vector<TypeResInfoBig>& rewards);
