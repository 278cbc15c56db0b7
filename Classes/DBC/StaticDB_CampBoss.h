// The boss that the camps fight for a season.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_CampBossInfo {
    i32 BOSS = xml("BOSS");
    i32 TextId = xml("TextId");
};

// A spell that is bought for the next challenge.
struct T_CampBossBuff {
    i32 magic, price;
};

namespace StaticDB {

struct CampBossSettings {
    i32 Number = xml("Number");                   // challenges a day
    std::vector<i32> NumPrice = xml("NumPrice");  // prices of further challenges
    std::vector<T_CampBossBuff> MagicId = xml("MagicId").from(2);
};
const CampBossSettings& GetCampBossSettings();

const T_CampBossInfo* GetCampBossInfo(int id);
i32 GetCampBuffBuyNumPrice(int bought);
const T_CampBossBuff* GetCampBossBuffPrice(int magic);
// Null: the level or rank brings nothing.
const std::vector<TypeResInfo>* GetCBBattleReward(int level);
const std::vector<TypeResInfo>* GetCBRankReward(int rank);

}  // namespace StaticDB
