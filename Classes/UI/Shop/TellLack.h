#pragma once
#include "engine/Std.h"

void TellLack(u16 resource);  // tells the player that he has too little of this resource
