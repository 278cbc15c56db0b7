#pragma once
#include <variant>

#include "engine/Std.h"

// A name in a configuration document and the value that it sets: {"GameID", &g_GameID}
struct NamedValue {
    const char* name;
    std::variant<std::string*, bool*, int*, std::vector<int>*, std::vector<std::pair<int, int>>*> value;

    void Set(const char* text) const;  // lists of numbers are "1,2,3", lists of pairs "1,2;3,4", which are added
};
