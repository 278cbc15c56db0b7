#pragma once
#include "engine/Log.h"

struct T_GuideHelpTypeInfo;

namespace StaticDB {

inline const T_GuideHelpTypeInfo* GuideHelpTypeInfoByType(int) { return Unbuilt("StaticDB::GuideHelpTypeInfoByType"); }

}  // namespace StaticDB
