// The Stairs: the two towers that a camp's heroes climb, floor by floor.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

enum E_CampTower : int { CampTower_Plain, CampTower_Forbidden };  // the second tower opens later, and is harder

struct T_CampDungeonInfo {
    u8 CampType = xml("CampType");  // the camp whose protector defends the floor
    u16 Id = xml("Id");
    u16 MonsterCamp = xml("MonsterCamp");  // the protector's level
    u16 UpHp = xml("UpHp", 100);
    u16 UpAdd = xml("UpAdd", 100);
    i32 NameId = xml("NameId");  // the floor's number
    i32 NameText = xml("NameText");
    std::vector<RewardResInfo> firstRewards = _first(xml("RewardId1"));
    // For players who have cleared the floor, each day.
    std::vector<RewardResInfo> dailyRewards = _daily(xml("RewardId2"));

    std::string GetName() const;

  private:
    static std::vector<RewardResInfo> _first(XmlValue text);  // "kind,amount,item;..."
    static std::vector<RewardResInfo> _daily(XmlValue text);  // "item,item;amount;kind,amount"
};

namespace StaticDB {

const T_CampDungeonInfo* GetCampDungeonInfo(E_CampTower tower, int floor);
int GetCampDungeonTop(E_CampTower tower);  // the tower's highest floor
int GetCampDungeonPlusOpen();              // the floor of the first tower that opens the second

}  // namespace StaticDB
