// Monsters that come for the city: battles in levels of five, and what is won in them.
#pragma once
#include "xml/XmlRow.h"

struct T_DefensiveBattleRewardInfo {
    u16 ID = xml("ID");
    i32 TextId = xml("TextId");
    std::string Image = xml("Image");
};

struct T_DefensiveBattleInfo {
    u16 Level = xml("Level");
    u16 BeginID = xml("BeginID");  // the first battle, and the last one
    u16 EndID = xml("EndID");
    std::string LevelName = xml("LevelName");
};

// Kinds of rewards, beside items
enum E_DefenceReward : int { Defence_Money, Defence_Crystal, Defence_HeroExp, Defence_Shards };

struct DefenceReward {
    bool isItem;
    u16 id;  // the item, or the resource
    i32 count;
};

namespace StaticDB {

struct DefensiveBattleSettings {
    i32 DungenNum = xml("DungenNum");      // attempts
    i32 CD = xml("CD");                    // seconds until one comes back
    i32 MaxBattleID = xml("MaxBattleID");  // the last battle of all
};
const DefensiveBattleSettings& GetDefensiveBattleSettings();
const T_DefensiveBattleRewardInfo* GetDefensiveBattleRewardInfo(u16 id);
const T_DefensiveBattleInfo* GetDefensiveBattleInfoByLevel(u16 level);
const T_DefensiveBattleInfo* GetDefensiveBattleInfoByBattleID(u16 battle);  // the lowest level that has it
std::vector<u16> GetBattleLevelVec();

// What all battles of a level bring; it is named by its first one.
const std::vector<DefenceReward>& GetDefensiveBattleRewards(int battle);
u16 GetDefenceResource(int kind);  // as screens know it

}  // namespace StaticDB
