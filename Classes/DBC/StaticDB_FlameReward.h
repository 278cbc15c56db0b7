// What an alliance's flames bring, by the percentage that they have reached.
#pragma once
#include "xml/XmlRow.h"

struct FlameReward {
    u8 id = xml("id");
    i32 percent = xml("percent");  // from here on
    double honorTimes = xml("honorTimes"), chipTimes = xml("chipTimes"), creditTimes = xml("creditTimes");
};

// These know what the loading screen has read, and load nothing themselves.
namespace StaticDB {

u8 GetFlameRewardIndex(u16 percent);       // the first grade that it reaches; 0: none
const FlameReward* GetFlameReward(u8 id);  // null: there is none

}  // namespace StaticDB
