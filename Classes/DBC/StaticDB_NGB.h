// Season battle: its rules, the buildings of the alliances' cities, and its rewards.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_NGB {
    i32 PlayerQualification = xml("PlayerQualification");  // the battle power that a player needs
    i32 NumPurchases = xml("NumPurchases");                // attacks that can be bought each day
    i32 PurchasesCost = xml("PurchasesCost");              // starlight for one attack
    i32 FightTime = xml("FightTime");                      // seconds until a battle may be skipped, or a city changes
    std::vector<TypeResInfoBig> PerAtkReward = xml("PerAtkReward").of(3);
    std::vector<i32> CityNameID = xml("CityNameID");
};

enum E_NGBPrecondition { NGB_AllFallen = 1, NGB_OneFallen };
enum E_NGBBuildingType { NGB_Gate = 1, NGB_Keep, NGB_Tower };

struct T_NGBBuildInfo {
    u16 BuildingID = xml("BuildingID");
    i32 BuildingNameID = xml("BuildingNameID"), BuildingType = xml("BuildingType"), CityId = xml("CityId");
    i32 PreconditionType = xml("PreconditionType");
    std::vector<i32> AttackPrecondition = xml("AttackPrecondition");  // buildings that have to fall before this one
    i32 BuildingHP = xml("BuildingHP"), Ratio = xml("Ratio");
    // Both are bonuses in percent while the building stands.
    i32 SpecialBuffer = xml("SpecialBuffer"), BuildingBufferNum = xml("BuildingBufferNum");
    std::vector<i32> BuildingBuffer = xml("BuildingBuffer"), BufferEffect = xml("BufferEffect");
};

struct T_NGBAllianceReward {
    i32 GuildVictory = xml("GuildVictory");  // number of won days
    std::vector<TypeResInfoBig> GuildReward = xml("GuildReward").of(3);
};

struct T_NGBPersonalReward {
    std::array<u32, 2> PlayerRankSection = xml("PlayerRankSection");  // ranks from and to
    std::vector<TypeResInfoBig> PlayerReward = xml("PlayerReward").of(3);
};

struct T_NGBFort {  // the place of a building on the city's map
    i32 FortID = xml("FortID"), Type = xml("Type"), X = xml("X"), Y = xml("Y");
    bool operator==(const T_NGBFort&) const = default;
};

namespace StaticDB {

const T_NGB& GetNGBInfo();
const T_NGBBuildInfo* GetNGBBuildInfo(int building);
const std::vector<T_NGBAllianceReward>* GetNGBAllianceReward(int division);  // null: there is no such division
const T_NGBPersonalReward* GetNGBPersonalReward(int division, u32 rank);
const std::vector<T_NGBFort>* GetNGBAMapInfo(int city);

}  // namespace StaticDB
