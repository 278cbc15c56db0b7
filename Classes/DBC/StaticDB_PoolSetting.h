// The lotteries' pools: each has a share of the draws, and its rewards.
#pragma once
#include "xml/XmlRow.h"

struct T_HolyBonusPoolData {
    i32 ID = 0;
    u16 RewardType = 0, RewardID = 0;  // 12: a hero
    u16 least = 0, most = 0;           // the range of the amount
};

struct T_HolyBonusPool {
    u16 Type = 0;
    u16 RuleWeight = 0;                          // the pool's share, in hundredths of a percent
    std::map<u16, T_HolyBonusPoolData> rewards;  // by RewardID
};

namespace StaticDB {

const T_HolyBonusPool* GetHeroHolyBonusPools(u16 type);

// The pools of each lottery.
const std::vector<i32>& GetHeroHolyGemList();
const std::vector<i32>& GetHeroHolyItemList();
const std::vector<i32>& GetHeroRecruitList();
const std::vector<i32>& GetSilverEquipList();
const std::vector<i32>& GetGoldEquipList();

}  // namespace StaticDB
