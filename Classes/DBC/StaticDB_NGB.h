// The alliances' season battle.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_NGB {
    i32 PlayerQualification = xml("PlayerQualification");  // battle power
    i32 NumPurchases = xml("NumPurchases");                // attacks that can be bought each day
    i32 PurchasesCost = xml("PurchasesCost");              // credits for one
    i32 FightTime = xml("FightTime");                      // seconds until a battle may be skipped
    std::vector<TypeResInfoBig> PerAtkReward = xml("PerAtkReward").of(3);
};

namespace StaticDB {

const T_NGB& GetNGBInfo();

}  // namespace StaticDB
