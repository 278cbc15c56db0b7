// Holy Fire: the rewards for an alliance's flames, by the percentage that they have reached.
#pragma once
#include "xml/XmlRow.h"

struct FlameReward {
    u8 id = xml("id");
    i32 percent = xml("percent");  // the percentage at which the reward begins
    double honorTimes = xml("honorTimes"), chipTimes = xml("chipTimes"), creditTimes = xml("creditTimes");
};

// These only know what the loading screen has loaded.
namespace StaticDB {

u8 GetFlameRewardIndex(u16 percent);       // the first reward that the percentage reaches; 0: none
const FlameReward* GetFlameReward(u8 id);  // null: there is no such reward

}  // namespace StaticDB
