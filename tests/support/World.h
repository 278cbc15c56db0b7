#pragma once
#include "engine/Director.h"
#include "map/ModifyableMap.h"
#include "tests/support/Package.h"

// A small world without a display: nodes 100 (a house of 2 x 2 cells with a road of 1), 200 (a bird without a base) and
// 300 (a soldier), and map 1 with 40 x 40 cells of 32 x 16 points, its grid's middle at (1000, 600).
struct World {
    World();
    ~World();

    ModifyableMap* map();        // fills the window, in the running scene
    INode* house(int x, int y);  // a new house on this cell
    void frames(int count, float seconds = 0.1f);
    void tap(engine::Point onMap);
    void drag(engine::Point from, engine::Point to);  // points of the map; the finger moves in ten steps
    std::vector<std::string> logged();                // log lines since the last call

    Package package;

  private:
    engine::Ptr<ModifyableMap> m_map;
};
