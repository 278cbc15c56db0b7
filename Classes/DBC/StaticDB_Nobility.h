/*
 * Describes the nobility ranks, the talents that they open, and the lookups by rank, battle power
 * and nobility level. Ranks own their talents in two lists, and E_NobilityType chooses the list
 * that a lookup scans. Most lookups give pointers to the loaded rows, which the caller must not
 * delete.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// Needed early because talents point to their rank while the rank holds lists of talents.
struct T_NobilityInfo;

enum E_NobilityType : u32 { Nobility_Ordinary, Nobility_GuildWar };
enum T_NobilityTalentType : i32 {};  // 1 to 7 raise attributes, 8 to 15 are percentages
enum E_Nobility_LvPerType : u32 {};  // the percentages from 0

struct T_NobilityTalent {
    T_NobilityTalentType type;
    i32 value;
};

// A level of a talent; a player can have it from this nobility level on.
struct T_NobilityTalentAdd {
    // Has to rise within a list and from rank to rank, because scans for a level stop at the first
    // talent above it.
    i16 level;
    const T_NobilityInfo* rank;
    T_NobilityTalentType type;
    i32 value;
    std::vector<TypeResInfoBig> cost;
};

struct T_NobilityInfo {
    u8 index = xml.position() - 1;  // the rank's number everywhere else
    i32 Might = xml("Might");       // the battle power for the rank
    i32 RankId = xml("RankId");
    i32 PC = xml("PC");
    i16 Cash = xml("Cash");
    i32 Honor = xml("Honor");
    i32 Shard = xml("Shard");
    i32 Num = xml("Num");
    i32 Num2 = xml("Num2");
    i32 Num3 = xml("Num3");
    i32 Might_Rank = xml("Might_Rank");
    i16 GoblinAdd = xml("GoblinAdd");
    i16 LeagueHeroHP = xml("LeagueHeroHP");
    i16 LeagueHeroAttack = xml("LeagueHeroAttack");
    u8 LeagueHeroNum = xml("LeagueHeroNum");
    // Filled after the row itself is read, since each talent needs the final address of its rank.
    std::vector<T_NobilityTalentAdd> Add, WarAdd;
    std::string Icon = xml("Icon");
    std::string Icon1 = xml("Icon1");
};

// Rows for Player_Power.
struct T_GameFeature {
    i32 TitleID, Comment;
    std::string ComIcon;
    std::vector<i32> Reward;
};

struct T_NobilityGiftPackage {
    i32 GiftName, Price;
    std::vector<RewardInfo> GiftPackage;
};

namespace StaticDB {

const T_NobilityInfo* GetNobilityInfo(i32 index);
const T_NobilityInfo* GetNobilityInfoByBattlePower(i32 power);

using NobilityTalents = std::map<T_NobilityTalentType, const T_NobilityTalentAdd*>;
const T_NobilityTalentAdd* GetNobilityTalentAdd(i32 level, E_NobilityType nobility);
const T_NobilityTalentAdd* GetFirstNobilityTalentAdd(T_NobilityTalentType type, E_NobilityType nobility);
// Replaces the contents of owned with the highest talent of each type up to this level.
void GetNobilityTalentAdd(NobilityTalents& owned, u32 level, E_NobilityType nobility);
// Gives the lowest talent of each type from `from` to `to`, both included.
void GetNextNobilityTalentAdd(NobilityTalents& next, u32 from, u32 to, E_NobilityType nobility);
void GetNobilityTalentAddValue(std::map<T_NobilityTalentType, T_NobilityTalent>& owned, u32 level,
                               E_NobilityType nobility);

// False only for level 0.
bool GetNobilityLvAttrValue(u32 attributes[7], u32 level, E_NobilityType nobility);
i32 GetNobilityLvPer(u32 level, E_Nobility_LvPerType type);

}  // namespace StaticDB
