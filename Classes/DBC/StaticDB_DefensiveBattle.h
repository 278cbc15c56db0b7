#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

struct T_DefensiveBattleChapter {
    u16 firstBattle, lastBattle;
    std::string name;
};

namespace StaticDB {

inline const T_DefensiveBattleChapter* GetDefensiveBattleInfoByBattleID(u16) {
    return Unbuilt("StaticDB::GetDefensiveBattleInfoByBattleID");
}

}  // namespace StaticDB
