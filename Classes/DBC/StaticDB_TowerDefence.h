#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

struct T_TDInstaceInfo {
    int Scene;
};

// A hero of the tower defence.
struct T_TDHero {
    i32 HeroID = xml("HeroID");
};

// ---- the classic mode

// A road, a place for a hero, or a wave of monsters.
struct T_TowerDefenceNodeInfo {
    enum E_Kind : i32 { Roads = 1, Sites, Waves };
    i32 Id2 = xml("Id2");
    i32 PosX = xml("PosX"), PosY = xml("PosY");
    i32 Level = xml("Level");
    i32 StartTime = xml("StartTime");  // ms since the battle began
    i32 RoadId = xml("RoadId");
    i32 WaveTime = xml("WaveTime");
    i32 AttackHp = xml("AttackHp");
    i32 BossTip = xml("BossTip");  // 1: it announces a boss
    i32 MonsterTip = xml("MonsterTip");
    i32 TipIcon = xml("TipIcon");
    i32 MonsterRoadTip = xml("MonsterRoadTip");
    std::vector<i32> Road = {};     // its way points, in their order
    std::vector<i32> Monster = {};  // the heroes of the wave
};

struct T_TowerDefence {
    i32 Id = xml("Id");
    i32 MapId = xml("MapId");
    i32 NameId = xml("NameId");
    i32 Difficult = xml("Difficult");
    i32 GiftId = xml("GiftId");
    i32 Time = xml("Time");
    i32 DefendPoint = xml("DefendPoint");
    i32 HeroNum = xml("HeroNum");     // most heroes that may be placed
    std::vector<i32> herostone = {};  // pairs
    std::vector<i32> GiftList = {};   // pairs
    std::vector<i32> MonsterTypeTip = {};
    using Nodes = std::map<i32, T_TowerDefenceNodeInfo>;
    std::map<i32, Nodes> Groups = {};  // by E_Kind
};

namespace StaticDB {

inline const T_TDInstaceInfo* GetTDInstaceInfo(int) { return Unbuilt("StaticDB::GetTDInstaceInfo"); }
inline int GetTDBuyStrength() { return Unbuilt("StaticDB::GetTDBuyStrength"); }  // so much comes for one purchase
const T_TDHero* GetTDHeroDatas(int id);                                          // does not load the table

const T_TowerDefence* GetTowerDefence(int stage);
const T_TowerDefence::Nodes* GetTowerDefenceInfos(int stage, int kind);
const std::vector<i32>* GetTowerDefencePath(int stage, int road);

}  // namespace StaticDB
