// City Defence: battles against monsters, in levels of five, and their rewards.
#pragma once
#include "xml/XmlRow.h"

struct T_DefensiveBattleRewardInfo {
    u16 ID = xml("ID");
    i32 TextId = xml("TextId");
    std::string Image = xml("Image");
};

struct T_DefensiveBattleInfo {
    u16 Level = xml("Level");
    u16 BeginID = xml("BeginID");  // BeginID is the first battle, EndID the last one
    u16 EndID = xml("EndID");
    std::string LevelName = xml("LevelName");
};

// Kinds of rewards, beside items
enum E_DefenceReward : int { Defence_Money, Defence_Crystal, Defence_HeroExp, Defence_Shards };

struct DefenceReward {
    bool isItem;
    u16 id;  // an item or a resource
    i32 count;
};

namespace StaticDB {

struct DefensiveBattleSettings {
    i32 DungenNum = xml("DungenNum");      // attempts
    i32 CD = xml("CD");                    // seconds until an attempt comes back
    i32 MaxBattleID = xml("MaxBattleID");  // the last battle of the mode
};
const DefensiveBattleSettings& GetDefensiveBattleSettings();
const T_DefensiveBattleRewardInfo* GetDefensiveBattleRewardInfo(u16 id);
const T_DefensiveBattleInfo* GetDefensiveBattleInfoByLevel(u16 level);
const T_DefensiveBattleInfo* GetDefensiveBattleInfoByBattleID(u16 battle);  // the lowest level that has the battle
std::vector<u16> GetBattleLevelVec();

// The rewards of all battles of a level; `battle` is the level's first one.
const std::vector<DefenceReward>& GetDefensiveBattleRewards(int battle);
u16 GetDefenceResource(int kind);  // the player's resource type

}  // namespace StaticDB
