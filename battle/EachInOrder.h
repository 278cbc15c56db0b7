#pragma once
#include "engine/Std.h"

// Visits a map's entries by their keys, whatever is added or removed meanwhile.
template <class Map, class F>
void EachInOrder(Map& map, F visit) {
    for (auto it = map.begin(); it != map.end();) {
        const auto key = it->first;
        visit(key, it->second);
        it = map.upper_bound(key);
    }
}
