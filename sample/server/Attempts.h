// Attempts that come back one by one until there are enough; who has more keeps them.
#pragma once
#include "sample/server/Server.h"

namespace sample {

// state is {left, since: the last one came back}; how many are left now, to be changed by whoever takes some.
Json::Value& regrown(Json::Value& state, int enough, i64 seconds, i64 now);

}  // namespace sample
