// The levels of the Ramparts: monsters walk roads in waves, past the sites of the player's heroes. Frames are those of
// the battle, 30 a second.
#pragma once
#include "xml/XmlRow.h"

struct T_TowerMonsterInfo {
    u16 hero;
    u8 level;
    u16 talent;
};

struct T_TowerDefenceMonster {  // one wave
    u16 wave;                   // from 1
    u8 damage, road;            // damage: what each monster does to the defence
    std::vector<T_TowerMonsterInfo> monsters;
};

struct T_TowerDefenceBuild {
    u8 x, y, site, level;  // level: from 0
};

struct T_TDMonsterIndex {
    u16 wave;
    u8 monster;  // the monster's place in its wave
};

struct T_TowerDefenceInfo {
    i32 Id = xml("Id");
    u16 seconds = i32(xml("Time")) / 1000;
    u16 DefendPoint = xml("DefendPoint");
    u8 HeroNum = xml("HeroNum");
    std::map<int, std::vector<u16>> roads;  // cells
    std::vector<T_TowerDefenceBuild> sites;
    std::map<int, T_TowerDefenceMonster> waves;
    std::map<int, std::vector<T_TDMonsterIndex>> schedule;  // who comes, by frame
};
