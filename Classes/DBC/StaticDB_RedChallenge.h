// Red Challenge: bosses that are fought one after the other, each with a reward.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "xml/XmlRow.h"

// Reads a list, without its empty places.
inline std::vector<i32> FilledPlaces(XmlValue list) { return SplitStdStringInt(std::string(list), ",;"); }

struct T_RedChallengeTheme {
    i32 HeroType = xml("HeroType");
    std::vector<i32> BOSS = FilledPlaces(xml("BOSS"));  // ids of heroes, by level
};

struct T_RedChallengeRewardConfig {
    i32 BossLevel = xml("BossLevel");  // from 1
    i32 SoulNum = xml("SoulNum");      // souls of the boss himself
    i32 ItemNum = xml("ItemNum");      // number of items for the boss's artifact
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

namespace StaticDB {

struct RedChallengeSettings {
    i32 BattleTime = xml("BattleTime");
    i32 BattleNum = xml("BattleNum");  // attempts a day
    // Prices for the first, second, ... change of the boss.
    std::vector<i32> RefreshPrice = FilledPlaces(xml("RefreshPrice"));
    std::vector<i32> NumPrice = FilledPlaces(xml("NumPrice"));  // prices of further attempts; they begin anew each day
};
const RedChallengeSettings& GetRCSettings();
const T_RedChallengeTheme* GetRCTheme(i32 heroType);
const T_RedChallengeRewardConfig* GetRCReward(i32 bossLevel);

}  // namespace StaticDB
