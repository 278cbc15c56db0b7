#pragma once
#include "sample/server/Server.h"

namespace sample {

int priceOfGoblinsTime(int seconds);  // in credit, for ending a goblin's work at once

}  // namespace sample
