#pragma once
#include "engine/Std.h"

// An archive of these files by name. mode: the files' type and permissions, as in a file system.
std::string zipOf(const std::map<std::string, std::string>& files, u32 mode = 0);
