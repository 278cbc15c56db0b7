#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

struct T_GoblinEvent;

namespace StaticDB {

inline const T_GoblinEvent* GetGoblinEventInfo(u16) { return Unbuilt("StaticDB::GetGoblinEventInfo"); }
inline u8 GetGoblinEventNum(int) { return Unbuilt("StaticDB::GetGoblinEventNum"); }
inline int GoblinTimeExchange(int) { return Unbuilt("StaticDB::GoblinTimeExchange"); }

}  // namespace StaticDB
