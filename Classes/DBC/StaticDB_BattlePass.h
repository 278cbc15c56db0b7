#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

// How battles of the pass are rated.
struct T_BattlePassRating {
    double Parameter1 = 0, Parameter2 = 1, Parameter3 = 1, Parameter4 = 0, Parameter5 = 0;
    int BuildExp = 0, HeroExp = 0, FailExp = 0;
};

namespace StaticDB {

inline T_BattlePassRating GetBattlePassRating() { return Unbuilt("StaticDB::GetBattlePassRating"); }

inline int GetBattlePassGSLimit() {
    return Unbuilt("StaticDB::GetBattlePassGSLimit");
}  // the power that opens the pass
inline u16 GetBPItem() { return Unbuilt("StaticDB::GetBPItem"); }  // the item that its levels take

inline int GetBPLoopLevel() { return Unbuilt("StaticDB::GetBPLoopLevel"); }  // where its rewards begin to repeat

}  // namespace StaticDB
