#pragma once
#include "engine/Geometry.h"

namespace chance {

// What a finger can reach just now.
struct Spot {
    std::string name;  // "HeroFrame/List/BtnUpgrade#2": the third of that name
    engine::Point middle;
    std::string Kind() const;  // without numbers: one row is like the next
};

struct Sight {
    std::vector<Spot> controls;
    std::vector<engine::Point> things;  // on the map
};

Sight look();

}  // namespace chance
