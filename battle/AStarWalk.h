#pragma once
#include <queue>

#include "battle/Kq_Point_.h"

struct walkParam {
    u8 startX, startY, endX, endY;
    u8 ringMin, ringMax;  // with a maximum, the way may end on any free cell at these distances from its goal
    bool acceptClosest;   // the way may end on the cell that comes closest to the goal, if the goal can't be reached
};

// The search for ways over a battle's grid of obstacles. Which of several equally short ways is found is part of the
// rules: it follows from the order in which the search looks at cells.
//
// A way leaves out the cell it starts from, the walls that it crosses and the inner points of straight runs. The first
// cell after a wall has negative coordinates.
class AStarWalk {
  public:
    static constexpr int Side = 180;  // no grid is wider or higher
    static constexpr u32 NoWall = 0xffffffff;

    static AStarWalk* Instance();  // for the home city and for replays; each battle has its own

    AStarWalk() : m_cells(Side * Side) {}
    void setMapHandler(const u8* grid, int width, int height);
    // A wall costs as much as 3 free cells, or 10 with `avoidWalls`. With `avoidWalls` the way may also lead to a
    // blocked cell.
    void startSearch(const walkParam& param, bool avoidWalls);
    const std::vector<Kq_Point_>& getPathList() const { return m_path; }  // of the last search
    u32 getEffort() const { return m_order; }         // the number of cells that the last search has looked at
    u32 getFirstWall() const { return m_firstWall; }  // the first wall on the way: x in the low half, y in the high one

    bool isBlocked(int x, int y) const { return !isInside(x, y) || m_grid[x + y * m_width] > 200; }
    bool isObstacle(int x, int y) const { return isBlocked(x, y) || isWall(x, y); }
    bool isWall(int x, int y) const;

  private:
    static constexpr u16 None = 0xffff;
    struct Cell {
        u32 search = 0;  // the search that reached this cell; marks of older searches don't count
        u32 cost;        // of the way to this cell
        u16 parent;
        bool isClosed;
    };
    // Cells that the search still has to look at: the least estimate first, of equal ones the latest.
    struct Open {
        u32 estimate, order;
        u16 cell;
        bool operator<(const Open& other) const {
            return estimate != other.estimate ? estimate > other.estimate : order < other.order;
        }
    };
    struct OpenList : std::priority_queue<Open> {
        void clear() { c.clear(); }
    };

    bool isInside(int x, int y) const { return x >= 0 && y >= 0 && x < m_width && y < m_height; }
    u16 search(const walkParam& param, bool avoidWalls);  // the last cell of the way, or None
    void offer(int x, int y, u32 cost, u16 parent, const walkParam& param);
    bool isFinish(int x, int y, const walkParam& param) const;
    void buildPath(u16 last);

    const u8* m_grid = nullptr;
    int m_width = 0, m_height = 0;
    std::vector<Cell> m_cells;
    OpenList m_open;
    u32 m_search = 0, m_order = 0;
    std::vector<Kq_Point_> m_path, m_steps;
    u32 m_firstWall = NoWall;
};
