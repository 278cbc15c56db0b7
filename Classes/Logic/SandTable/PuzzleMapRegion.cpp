/*
 * Converts between plot numbers on the spiral and cells of the grid, and searches the open plots
 * breadth first. placeOf computes the spiral, and Point2PuzzleCell reverses it through a table
 * made from placeOf, so the two agree. _around uses both to find open neighbours, and FindArea and
 * FindPath walk from neighbour to neighbour. The start of a search need not be open itself.
 */
#include "Classes/Logic/SandTable/PuzzleMapRegion.h"

using Place = PuzzleMapRegion::Place;
constexpr int Middle = PuzzleMapRegion::Size / 2;

// Each ring begins in its upper left corner and goes on clockwise.
static Place placeOf(int plot) {
    if (!plot) return {Middle, Middle};
    // Ring r holds the plots from (2r-1)² to (2r+1)²-1, so ring 1 has 1 to 8 and ring 2 has 9 to
    // 24.
    int ring = 1;
    while (plot >= (2 * ring + 1) * (2 * ring + 1)) ++ring;
    const int side = 2 * ring, low = Middle - ring, high = Middle + ring;
    // Plot 12 lies on ring 2: side 4, low 2, step 12 - 9 = 3, along 3, first side, so it is at 5,
    // 2. Plot 13 has step 4 and begins the second side at 6, 2.
    const int step = plot - (side - 1) * (side - 1), along = step % side;
    switch (step / side) {
        case 0:
            return {low + along, low};
        case 1:
            return {high, low + along};
        case 2:
            return {high - along, high};
        default:
            return {low, high - along};
    }
}

bool PuzzleMapRegion::PuzzleCell2Point(int plot, Place& place) {
    if (plot < 0 || plot >= Plots) return false;
    place = placeOf(plot);
    return true;
}

int PuzzleMapRegion::Point2PuzzleCell(Place place) {
    // Filled once, on the first call. Plots equals Size * Size, so the spiral covers each cell and
    // no entry keeps its initial 0.
    static const std::array<int, Plots> plots = [] {
        std::array<int, Plots> all{};
        for (int plot = 0; plot < Plots; ++plot) {
            const Place at = placeOf(plot);
            all[size_t(at.y * Size + at.x)] = plot;
        }
        return all;
    }();
    const bool isInside = place.x >= 0 && place.y >= 0 && place.x < Size && place.y < Size;
    return isInside ? plots[size_t(place.y * Size + place.x)] : -1;
}

void PuzzleMapRegion::AddPuzzle(int plot, bool isOpen) {
    if (plot >= 0 && plot < Plots) m_open[size_t(plot)] = isOpen;
}

std::vector<int> PuzzleMapRegion::_around(int plot) const {
    std::vector<int> open;
    const Place at = placeOf(plot);
    // The order of the directions decides which of several equally short paths FindPath returns.
    for (const auto& [dx, dy] : {Place{0, 1}, {-1, 0}, {0, -1}, {1, 0}})
        if (const int next = Point2PuzzleCell({at.x + dx, at.y + dy}); next >= 0 && m_open[size_t(next)])
            open.push_back(next);
    return open;
}

std::vector<std::vector<int>> PuzzleMapRegion::FindArea(int from, int steps) const {
    if (from < 0 || from >= Plots) return {};
    std::vector<std::vector<int>> rings{{from}};
    std::set<int> known{from};
    // rings[0] is the start alone, so 2 steps give at most three rings, and 0 steps just the
    // start.
    while (int(rings.size()) <= steps) {
        std::vector<int> next;
        for (int plot : rings.back())
            for (int neighbour : _around(plot))
                if (known.insert(neighbour).second) next.push_back(neighbour);
        if (next.empty()) break;
        rings.push_back(std::move(next));
    }
    return rings;
}

std::vector<int> PuzzleMapRegion::FindPath(int from, int to) const {
    if (from < 0 || from >= Plots || from == to) return {};
    // Maps each plot to the one it was reached from. The start maps to itself, so the search can't
    // enter it again, and emplace keeps the first, shortest way.
    std::map<int, int> before{{from, from}};
    std::deque<int> queue{from};
    while (!queue.empty() && !before.contains(to)) {
        for (int next : _around(queue.front()))
            if (before.emplace(next, queue.front()).second) queue.push_back(next);
        queue.pop_front();
    }
    // A closed or nonexistent target is never a neighbour, so the search runs dry and the path is
    // empty.
    if (!before.contains(to)) return {};
    std::vector<int> path;
    for (int plot = to; plot != from; plot = before[plot]) path.push_back(plot);
    std::ranges::reverse(path);
    return path;
}
