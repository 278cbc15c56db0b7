#pragma once
#include "engine/Log.h"

namespace StaticDB {

inline int GetBattlePassGSLimit() {
    return Unbuilt("StaticDB::GetBattlePassGSLimit");
}  // the power that opens the pass

}  // namespace StaticDB
