#pragma once
#include "engine/Std.h"

// A fate die.
struct T_PandoraDice {
    i32 Id;
    u8 Level;
};

namespace StaticDB {

const T_PandoraDice* GetPandoraDice(int id);

}  // namespace StaticDB
