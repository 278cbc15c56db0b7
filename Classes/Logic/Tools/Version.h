#pragma once
#include "engine/Std.h"

// The parts of a version such as "1.10.0", which can be compared: it comes after "1.9.0". Missing parts are 0.
inline std::array<int, 3> VersionParts(const std::string& version) {
    std::array<int, 3> parts{};
    sscanf(version.c_str(), "%d.%d.%d", &parts[0], &parts[1], &parts[2]);
    return parts;
}
