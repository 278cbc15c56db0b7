// The red challenge: bosses one after the other, each with a reward of his own.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "xml/XmlRow.h"

// A list in which an empty place stands for nothing.
inline std::vector<i32> FilledPlaces(XmlValue list) { return SplitStdStringInt(std::string(list), ",;"); }

struct T_RedChallengeTheme {
    i32 HeroType = xml("HeroType");
    std::vector<i32> BOSS = FilledPlaces(xml("BOSS"));  // heroes, by level
};

struct T_RedChallengeRewardConfig {
    i32 BossLevel = xml("BossLevel");  // from 1
    i32 SoulNum = xml("SoulNum");      // souls of the boss himself
    i32 ItemNum = xml("ItemNum");      // of what his artifact takes
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

namespace StaticDB {

struct RedChallengeSettings {
    i32 BattleTime = xml("BattleTime");
    i32 BattleNum = xml("BattleNum");                                   // attempts a day
    std::vector<i32> RefreshPrice = FilledPlaces(xml("RefreshPrice"));  // of the first, second, ... other boss
    std::vector<i32> NumPrice = FilledPlaces(xml("NumPrice"));          // of further attempts, each day anew
};
const RedChallengeSettings& GetRCSettings();
const T_RedChallengeTheme* GetRCTheme(i32 heroType);
const T_RedChallengeRewardConfig* GetRCReward(i32 bossLevel);

}  // namespace StaticDB
