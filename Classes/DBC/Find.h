// Short ways into lists and maps.
#pragma once
#include "engine/Std.h"

// The first entry of a list whose member has this value, or null.
template <class T, class M, class V>
const T* First(const std::vector<T>& list, M T::*member, V value) {
    const auto found = std::ranges::find(list, value, member);
    return found == list.end() ? nullptr : &*found;
}

// A pointer to the map's value for this key, or null.
template <class Map>
auto* Find(Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

// The map's value for this key, or an empty one: null, 0.
template <class Map>
typename Map::mapped_type ValueOf(const Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type{} : found->second;
}

// An entry by its place, from 1; null for 0 and beyond the end.
template <class T>
const T* Nth(const std::vector<T>& list, size_t place) {
    return place - 1 < list.size() ? &list[place - 1] : nullptr;
}
