#pragma once
#include <tinyxml2.h>

#include "engine/Std.h"

// What the game passes over in the configuration that it reads before a login, for whoever writes one:
// "3: <isMantain> isn't known in <Update>"
std::vector<std::string> FaultsOf(const tinyxml2::XMLElement& configuration);
