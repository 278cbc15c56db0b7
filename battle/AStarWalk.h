#pragma once
#include "battle/Kq_Point_.h"

struct walkParam {
    u8 startX, startY, endX, endY;
    u8 ringMin, ringMax;  // with a maximum, any free cell at these distances from the end will do
    bool acceptClosest;   // otherwise there may be no way at all
};

// Finds ways over a battle's grid of obstacles. Whether two ways of equal length bend left or right is part of the
// rules: it follows from the order in which cells are looked at.
//
// A way leaves out the cell it starts from, the walls that it crosses and the inner points of straight runs. The first
// cell after a wall has negative coordinates.
class AStarWalk {
  public:
    static constexpr int Side = 180;  // no grid is wider or higher
    static constexpr u32 NoWall = 0xffffffff;

    static AStarWalk* Instance();  // for the home city and for replays; each battle has its own

    void setMapHandler(const u8* grid, int width, int height);
    void startSearch(const walkParam& param, bool avoidWalls);
    const std::vector<Kq_Point_>& getPathList();  // of the last search
    u32 getFirstWall() const;                     // that the way crosses: x in the low half, y in the high one

    bool isBlocked(int x, int y) const;
    bool isObstacle(int x, int y) const { return isBlocked(x, y) || isWall(x, y); }
    bool isWall(int x, int y) const;
};
