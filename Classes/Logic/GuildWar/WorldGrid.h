#pragma once
#include <algorithm>

#include "engine/Std.h"

// The square map of a world's cells: ids go row by row from 1, columns and rows from `first`.
struct WorldGrid {
    int size, first;

    struct Cell {
        int x, y;
        bool operator==(const Cell&) const = default;
    };
    constexpr int count() const { return size * size; }
    constexpr int last() const { return first + size - 1; }
    constexpr bool has(int id) const { return id >= 1 && id <= count(); }
    constexpr bool has(Cell at) const { return at.x >= first && at.x <= last() && at.y >= first && at.y <= last(); }
    constexpr int id(Cell at) const { return at.x - first + (at.y - first) * size + 1; }
    constexpr Cell clamped(Cell at) const { return {std::clamp(at.x, first, last()), std::clamp(at.y, first, last())}; }
    constexpr Cell cell(int id) const {  // (0, 0) for an id outside
        return has(id) ? Cell{(id - 1) % size + first, (id - 1) / size + first} : Cell{};
    }
    template <class F>
    void around(int id, int range, F visit) const {  // includes the cell itself; in the order of ids
        const Cell at = cell(id);
        if (!has(id)) return;
        for (int y = std::max(at.y - range, first); y <= std::min(at.y + range, last()); ++y)
            for (int x = std::max(at.x - range, first); x <= std::min(at.x + range, last()); ++x)
                visit(this->id({x, y}));
    }
};
constexpr WorldGrid AllianceGrid{180, 0}, NationsGrid{220, 1};
