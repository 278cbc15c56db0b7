#pragma once
#include "engine/Std.h"

// The plots of the Sand Table: numbered in a spiral around the middle, they lie on a grid. The player's hero can walk
// over open plots, from edge to edge.
class PuzzleMapRegion {
  public:
    static constexpr int Size = 9, Plots = Size * Size;
    struct Place {
        int x, y;  // the middle is at 4, 4
    };
    static bool PuzzleCell2Point(int plot, Place& place);  // false: there is no such plot
    static int Point2PuzzleCell(Place place);              // -1: outside

    void ClearRegionInfo() { m_open = {}; }
    void AddPuzzle(int plot, bool isOpen);
    std::vector<int> FindPath(int from, int to) const;                  // a shortest path, without `from`
    std::vector<std::vector<int>> FindArea(int from, int steps) const;  // plots in reach, by distance

  private:
    std::vector<int> _around(int plot) const;
    std::array<bool, Plots> m_open{};
};
