#pragma once
#include "engine/Geometry.h"

namespace chance {

// A control that a finger can reach now.
struct Spot {
    std::string name;  // "HeroFrame/List/BtnUpgrade#2": the third control of that name
    engine::Point middle;
    std::string Kind() const;  // the name without numbers, because one row is like the next
};

struct Sight {
    std::vector<Spot> controls;
    std::vector<engine::Point> things;  // buildings and other things on the map
};

Sight look();

}  // namespace chance
