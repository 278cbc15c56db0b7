// The rule of the dragons' board, for the game and for its server: all dragons slide as far as they can, and two of one
// level that meet become one of the next level. A dragon grows only once in a move.
#pragma once
#include <array>

#include "engine/Std.h"

namespace DragonBoard {

constexpr int Side = 4, Cells = Side * Side, Largest = 11;
enum E_Way : u8 { Left = 1, Right, Up, Down };  // as the server numbers them
using Levels = std::array<i8, Cells>;           // row by row from the top left; 0: an empty cell

struct Step {
    int from, to;
    bool meets;  // the dragon meets another, and they become one
};
struct Slide {
    Levels levels{};
    std::vector<Step> steps;  // dragons that move or meet; none: the board stays as it is
};

// Place 0 lies at the edge to which the dragons slide.
constexpr size_t CellOf(E_Way way, int line, int place) {
    const int across = way == Left || way == Up ? place : Side - 1 - place;
    return size_t(way == Left || way == Right ? line * Side + across : across * Side + line);
}

inline Slide Move(const Levels& levels, E_Way way) {
    Slide slide;
    for (int line = 0; line < Side; ++line) {
        int taken = 0, last = -1;  // last: where the outermost dragon that may still grow came from
        for (int place = 0; place < Side; ++place) {
            const size_t from = CellOf(way, line, place);
            const i8 level = levels[from];
            if (level < 1) continue;
            const size_t to = CellOf(way, line, std::max(taken - 1, 0));
            if (last >= 0 && slide.levels[to] == level && level < Largest) {
                if (!slide.steps.empty() && slide.steps.back().from == last) slide.steps.pop_back();
                slide.steps.push_back({last, int(to), true});
                slide.steps.push_back({int(from), int(to), true});
                ++slide.levels[to];
                last = -1;
                continue;
            }
            const size_t free = CellOf(way, line, taken++);
            slide.levels[free] = level;
            if (free != from) slide.steps.push_back({int(from), int(free), false});
            last = int(from);
        }
    }
    return slide;
}

inline bool CanMove(const Levels& levels) {
    return std::ranges::any_of(std::array{Left, Right, Up, Down},
                               [&](E_Way way) { return !Move(levels, way).steps.empty(); });
}

inline int CountOf(const Levels& levels) {
    return int(std::ranges::count_if(levels, [](i8 level) { return level > 0; }));
}

}  // namespace DragonBoard
