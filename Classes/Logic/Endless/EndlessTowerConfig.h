/*
 * Describes the table rows for heroes and monsters of the endless tower, and gives access to them
 * through one shared object. Each field's initializer names the column it is read from, so
 * building a row object is what reads the row.
 */
#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

struct T_TowerHeroInfo {
    i16 mark = xml("Mark");
    i16 attackSpeed = xml("Attack_Speed");
    u8 attackFavorite = xml("Attack_Favorite");
    u8 attackTarget = xml("Attack_Target");
    u8 attackType = xml("Attack_Type");
    u8 defenseType = xml("Defense_Type");
    u8 moveType = xml("Move_Type", 1);
    u8 range = xml("Range");
    u8 race = xml("Race");
    i16 hitDmg = xml("Hit_DMG");
    i16 roquet = xml("Roquet");
    i16 crit = xml("Crit");
};

struct T_EndlessMonsterInfo {
    // Packs two columns into one number: the last digit of Type, plus 10 if DeadType is above 0.
    // Type 23 with DeadType 1 gives 3 + 10 = 13, and with DeadType 0 it gives 3.
    u8 kind = int(xml("Type")) % 10 + (int(xml("DeadType")) > 0 ? 10 : 0);
    i16 lordExp = xml("LordExp");
    u8 moveType = xml("Move_Type", 1);
    u8 number = xml("Number");
    u8 race = xml("Race");
    u8 randNum = xml("RandNum");
    i16 moveSpeed = xml("Move_Speed");
    i16 mark = xml("Mark");
    i32 hp = xml("HP");
    std::array<u16, 4> natural = xml("Natural");  // skills, up to the first 0
    std::vector<i32> randPool = xml("RandPool");  // of which it gets randNum
};

// The heroes and monsters of the endless tower.
class EndlessTowerConfig {
  public:
    static EndlessTowerConfig* Instance() {
        static EndlessTowerConfig config;
        return &config;
    }
    const T_TowerHeroInfo* GetTowerHeroInfo(u16) { return Unbuilt("EndlessTowerConfig::GetTowerHeroInfo"); }
    const T_EndlessMonsterInfo* GetTowerMonsterInfo(int, i16) {
        return Unbuilt("EndlessTowerConfig::GetTowerMonsterInfo");
    }
};
