#pragma once
#include "engine/Std.h"

struct DivinityLevel {
    u16 id;
};
