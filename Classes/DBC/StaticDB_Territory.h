// The alliances' territories: where those who fight for one stand, and who holds one that nobody has taken.
#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_Positon;

struct TerritoryMonster {
    u16 baseId;
    u8 level, skillLevel, talent, position;
};

namespace StaticDB {

const T_Positon* GetTerritoryBattlePos(u8 id);  // defenders' are counted from 10
const std::vector<TerritoryMonster>* GetTerritoryNpcLineup(u16 id);

}  // namespace StaticDB
