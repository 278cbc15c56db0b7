#pragma once
#include "engine/Std.h"

void TellLack(u16 resource);  // that he has too little of it, by its name
