#pragma once
#include "engine/Std.h"

std::string WebHostOf(const std::string& address);  // "": it is no web address
