#pragma once
#include "engine/Std.h"

// An archive of these files by name; mode: their kind and rights, as a file system has them.
std::string zipOf(const std::map<std::string, std::string>& files, u32 mode = 0);
