#pragma once
#include "engine/Std.h"

namespace StaticDB {

const std::vector<i32>& GetTips();  // text ids for the loading screen

}  // namespace StaticDB
