#pragma once
#include <variant>

#include "engine/Std.h"

// A name in a configuration document and the value that it sets: {"GameID", &g_GameID}
struct NamedValue {
    const char* name;
    std::variant<std::string*, bool*, int*, std::vector<int>*, std::vector<std::pair<int, int>>*> value;

    bool IsNumber() const { return value.index() == 1 || value.index() == 2; }
    // Lists of numbers are written "1,2,3", lists of pairs "1,2;3,4"; lists are added to the present value.
    void Set(const char* text) const;
};
