#pragma once
#include <json/json.h>

// Adds rows of equal buildings to a city that the stand-in server keeps.
inline void addBuildings(Json::Value& all, int base, int columns, int rows, int x, int y, int distance) {
    for (int i = 0; i < columns * rows; ++i) {
        Json::Value building;
        building["level"] = 1;
        building["id"] = 1000 + int(all.size());
        building["base"] = base;
        building["x"] = x + i % columns * distance;
        building["y"] = y + i / columns * distance;
        all.append(building);
    }
}
