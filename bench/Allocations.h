#pragma once
#include "engine/Std.h"

extern size_t g_allocations;  // by anybody, since the start
