#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

inline void RequestFriendStatus(int, const std::vector<i64>*) { Unbuilt("RequestFriendStatus"); }
