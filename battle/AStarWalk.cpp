/*
 * Finds ways over a grid with a best-first search in eight directions. startSearch lets search
 * take cells from the open list and pass their neighbours to offer, then buildPath follows the
 * parents back from the last cell. A grid has to be set first, and the object keeps only a pointer
 * to it, so it must outlive the searches. Results and buffers belong to the object and are
 * overwritten by the next search.
 */
#include "battle/AStarWalk.h"

AStarWalk* AStarWalk::Instance() {
    static AStarWalk walk;
    return &walk;
}

void AStarWalk::setMapHandler(const u8* grid, int width, int height) {
    // A grid that doesn't fit leaves a size of 0, so isInside refuses each cell and searches end
    // with an empty path.
    const bool fits = grid && width <= Side && height <= Side;
    m_grid = fits ? grid : nullptr;
    m_width = fits ? width : 0;
    m_height = fits ? height : 0;
}

bool AStarWalk::isWall(int x, int y) const {
    // No check of the range: callers pass only cells inside the grid.
    const u8 value = m_grid[x + y * m_width];
    return value > 150 && value <= 200;
}

// ---- the search

void AStarWalk::startSearch(const walkParam& param, bool avoidWalls) {
    m_path.clear();
    m_firstWall = NoWall;
    m_order = 0;
    if (!isInside(param.startX, param.startY) || !isInside(param.endX, param.endY)) return;
    // This holds even with a ring or acceptClosest.
    if (!avoidWalls && isBlocked(param.endX, param.endY)) return;
    const u16 last = search(param, avoidWalls);
    if (last != None) buildPath(last);
}

bool AStarWalk::isFinish(int x, int y, const walkParam& param) const {
    if (!param.ringMax) return x == param.endX && y == param.endY;
    const int dx = param.endX - x, dy = param.endY - y, square = dx * dx + dy * dy;
    // A ring from 2 to 3 takes squares from 4 to 15: an offset of (3, 2) gives 13 and fits, (4, 0)
    // gives 16 and doesn't.
    return square >= param.ringMin * param.ringMin && square < (param.ringMax + 1) * (param.ringMax + 1) &&
           !isObstacle(x, y);
}

static int stepsBetween(int x, int y, const walkParam& param) {
    return std::abs(param.endX - x) + std::abs(param.endY - y);
}

u16 AStarWalk::search(const walkParam& param, bool avoidWalls) {
    static constexpr i8 Directions[][2] = {{1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}};
    const u32 wallFactor = avoidWalls ? 10 : 3;
    // Makes the marks of earlier searches stale, which saves clearing the cells.
    ++m_search;
    m_open.clear();
    u16 closest = None;
    int closestSteps = INT32_MAX;

    u16 at = param.startX + param.startY * m_width;
    m_cells[at] = {m_search, 0, None, false};
    for (;;) {
        Cell& cell = m_cells[at];
        cell.isClosed = true;
        const int x = at % m_width, y = at / m_width;
        if (isFinish(x, y, param)) return at;
        // Of equally close cells, the one looked at first stays.
        if (const int steps = stepsBetween(x, y, param); steps < closestSteps) {
            closestSteps = steps;
            closest = at;
        }
        for (const auto [dx, dy] : Directions) {
            if (isBlocked(x + dx, y + dy)) continue;
            // A diagonal step onto a wall costs 14 * 3 = 42, or 140 with avoidWalls.
            const u32 step = dx && dy ? 14 : 10;
            const u32 factor = isWall(x + dx, y + dy) ? wallFactor : 1;
            offer(x + dx, y + dy, cell.cost + step * factor, at, param);
        }
        // A cell that was found again at a lower cost has left older entries in the list. They are skipped.
        while (!m_open.empty() && m_cells[m_open.top().cell].isClosed) m_open.pop();
        if (m_open.empty()) return param.acceptClosest ? closest : None;
        at = m_open.top().cell;
        m_open.pop();
    }
}

void AStarWalk::offer(int x, int y, u32 cost, u16 parent, const walkParam& param) {
    const u16 at = x + y * m_width;
    Cell& cell = m_cells[at];
    const bool isNew = cell.search != m_search;
    // At equal cost the earlier parent stays, which affects the way that is found.
    if (!isNew && cell.cost <= cost) return;
    // A closed cell can take a lower cost and a new parent, but it isn't looked at again.
    cell = {m_search, cost, parent, !isNew && cell.isClosed};
    if (!cell.isClosed) m_open.push({cost + 10 * stepsBetween(x, y, param), m_order++, at});
}

// ---- the way

void AStarWalk::buildPath(u16 last) {
    m_steps.clear();
    // Only the start has no parent, so it is left out.
    for (u16 at = last; m_cells[at].parent != None; at = m_cells[at].parent)
        m_steps.push_back({i16(at % m_width), i16(at / m_width)});
    std::reverse(m_steps.begin(), m_steps.end());

    bool afterWall = false;
    size_t kept = 0;
    for (const Kq_Point_ step : m_steps) {
        if (isWall(step.x, step.y)) {
            if (m_firstWall == NoWall) m_firstWall = step.x | step.y << 16;
            afterWall = true;
            continue;
        }
        // For (4, 5), a wall at (5, 5) and (6, 5), this keeps (4, 5) and (-6, -5). The list is
        // packed in place, as kept never passes the step being read.
        m_steps[kept++] = afterWall ? Kq_Point_{i16(-step.x), i16(-step.y)} : step;
        afterWall = false;
    }
    m_steps.resize(kept);

    const auto isStraight = [this](size_t i) {
        const Kq_Point_ a = m_steps[i - 1], b = m_steps[i], c = m_steps[i + 1];
        return b.x - a.x == c.x - b.x && b.y - a.y == c.y - b.y;
    };
    // The ends are tested first, because isStraight reads both neighbours. Of (1, 1), (2, 1), (3,
    // 1), (3, 2) only (2, 1) is dropped.
    for (size_t i = 0; i < kept; ++i)
        if (i == 0 || i + 1 == kept || !isStraight(i)) m_path.push_back(m_steps[i]);
}
