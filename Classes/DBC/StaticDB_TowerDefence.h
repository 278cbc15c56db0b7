#pragma once
#include "engine/Log.h"

struct T_TDInstaceInfo {
    int Scene;
};

namespace StaticDB {

inline const T_TDInstaceInfo* GetTDInstaceInfo(int) { return Unbuilt("StaticDB::GetTDInstaceInfo"); }

}  // namespace StaticDB
