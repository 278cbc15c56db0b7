/*
 * Declares the rows of the plunder tables, which fill themselves from the XML row being read, and
 * the lookups that hand them out by reference or pointer.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_PlunderCenterLevelGoldCoin {
    u16 CenterLevel = xml("CenterLevel");
    // Sixteen bits, so a cost can be 65535 at most.
    u16 GoldCoin = xml("GoldCoin");
};

struct T_PlunderAcivityGift {
    u16 ActivityNum = xml("ActivityNum");
    std::vector<ItemInfo> ActivityReward = xml("ActivityReward").all();
};

namespace StaticDB {

i32 GetPlunderItemID();
const std::vector<i32>& GetPlunderShowHeroID();
const T_PlunderCenterLevelGoldCoin* GetPlunderCostCoinByCityLevel(i32 level);
const std::vector<T_PlunderAcivityGift>& GetPlunderAcicityGift();

}  // namespace StaticDB
