#pragma once
#include "sample/server/Server.h"

namespace sample {

int priceOfGoblinsTime(int seconds);  // in credit: what they are at is over at once

}  // namespace sample
