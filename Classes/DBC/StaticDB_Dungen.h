#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

namespace StaticDB {

inline u8 GetDungenNum() { return Unbuilt("StaticDB::GetDungenNum"); }  // attempts at dungeons that are held at most

}  // namespace StaticDB
