// The stages of the Ramparts.
#pragma once
#include "xml/XmlRow.h"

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
    i32 BossTip = xml("BossTip");  // 1: the wave announces a boss
    i32 MonsterTip = xml("MonsterTip");
    i32 TipIcon = xml("TipIcon");
    i32 MonsterRoadTip = xml("MonsterRoadTip");
    std::vector<i32> Road = {};     // way points of the road, in their order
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
    i32 HeroNum = xml("HeroNum");     // the most heroes that can be placed
    std::vector<i32> herostone = {};  // pairs
    std::vector<i32> GiftList = {};   // pairs
    std::vector<i32> MonsterTypeTip = {};
    using Nodes = std::map<i32, T_TowerDefenceNodeInfo>;
    std::map<i32, Nodes> Groups = {};  // by E_Kind
};

namespace StaticDB {

const T_TowerDefence* GetTowerDefence(int stage);
const T_TowerDefence::Nodes* GetTowerDefenceInfos(int stage, int kind);
const std::vector<i32>* GetTowerDefencePath(int stage, int road);

}  // namespace StaticDB
