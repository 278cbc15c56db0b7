// The alliances' war for forts: its times, rewards and rules, where those who fight for one stand, and who holds one that
// nobody has taken.
#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_Positon;

struct TerritoryMonster {
    u16 baseId;
    u8 level, skillLevel, talent, position;
};

struct ConsortiaTerritorySchedule {
    int open, duration;  // an hour; minutes
};

struct TerritoryReward {
    int from, to;  // places
    std::vector<TypeResInfoBig> rewards;
};

struct TerritoryRespawns {
    int free, price;  // that cost nothing; credit for each other one
};

namespace StaticDB {

int GetTerritoryBattleTime();  // seconds
int GetTerritoryVictoryScore();
const TerritoryRespawns& GetTerritoryRespawns();
const ConsortiaTerritorySchedule* GetTerritorySchedule(u16 number);  // from 1; null: there is none
const std::map<u8, TerritoryReward>& GetTerritoryRewards(int ofAlliances);
const T_Positon* GetTerritoryBattlePos(u8 id);  // defenders' are counted from 10
const std::vector<TerritoryMonster>* GetTerritoryNpcLineup(u16 id);

}  // namespace StaticDB
