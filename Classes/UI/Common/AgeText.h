#pragma once
#include "engine/Std.h"

std::string AgeText(i64 seconds);  // how long ago something was: "3 hours ago"
