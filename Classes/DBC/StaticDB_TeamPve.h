// kq_data/Teampve.xml
#pragma once
#include "engine/Std.h"

struct T_MultiPveMagic {
    i32 id = 0, cooldown = 0;
};

namespace StaticDB {

std::vector<T_MultiPveMagic> GetMultiPveMagicIds();

}  // namespace StaticDB
