// Where the stages of a map stand, and the dotted paths between them. The data lies in a file beside the layouts.
#pragma once
#include "engine/Geometry.h"
#include "engine/Std.h"

struct StageMap {
    struct Path {
        u16 from, to;
        std::vector<engine::Point> points;
    };
    std::map<u16, engine::Point> places;  // by stage
    std::vector<Path> paths;

    static const StageMap& Get(const std::string& name);  // "dungen_3"; the file is read only once
};
