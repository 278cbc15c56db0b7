// War for the Forts: its times, rewards and rules, the places of those who fight for a fort, and the monsters that hold
// a fort that nobody has taken.
#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_Positon;

struct TerritoryMonster {
    u16 baseId;
    u8 level, skillLevel, talent, position;
};

struct ConsortiaTerritorySchedule {
    int open, duration;  // open: an hour of the day; duration: minutes
};

struct TerritoryReward {
    int from, to;  // ranks
    std::vector<TypeResInfoBig> rewards;
};

struct TerritoryRespawns {
    int free, price;  // free: revivals that cost nothing; price: starlight for each further one
};

namespace StaticDB {

int GetTerritoryBattleTime();  // seconds
int GetTerritoryVictoryScore();
const TerritoryRespawns& GetTerritoryRespawns();
const ConsortiaTerritorySchedule* GetTerritorySchedule(u16 number);  // number: from 1; null: there is no such slot
const std::map<u8, TerritoryReward>& GetTerritoryRewards(int ofAlliances);
const T_Positon* GetTerritoryBattlePos(u8 id);  // id: defenders' places count from 10
const std::vector<TerritoryMonster>* GetTerritoryNpcLineup(u16 id);

}  // namespace StaticDB
