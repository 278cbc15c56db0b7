// The forts of a battlefield and the lines between them, from the map's file.
#pragma once
#include "engine/Geometry.h"

struct T_Ty_FortData {
    u8 id;
    int type, show;  // type 1: a camp; show: its look, from 1
    engine::Point at;
};

struct T_Ty_FortLineData {
    u8 first, second;
    std::vector<engine::Point> points;
    bool Joins(int a, int b) const { return (first == a && second == b) || (first == b && second == a); }
};

struct Stronghold {
    int width = 0, height = 0;  // in tiles; 0: the map doesn't exist
    std::string tiles;          // path pattern of the tiles' pictures, with places for row and column
    std::vector<T_Ty_FortData> forts;
    std::vector<T_Ty_FortLineData> lines;

    static Stronghold Read(int number);
    const T_Ty_FortData* GetFort(int id) const;                // null: no such fort
    const T_Ty_FortLineData* GetLine(int from, int to) const;  // in either direction
};
