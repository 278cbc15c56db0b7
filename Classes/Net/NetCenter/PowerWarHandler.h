#pragma once
#include "engine/Std.h"

void RequestPWInfo();
void RequestPWApply(u8 camp);
