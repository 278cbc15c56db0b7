#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

namespace StaticDB {

inline int GetBattlePassGSLimit() {
    return Unbuilt("StaticDB::GetBattlePassGSLimit");
}  // the power that opens the pass
inline u16 GetBPItem() { return Unbuilt("StaticDB::GetBPItem"); }  // the item that its levels take

}  // namespace StaticDB
