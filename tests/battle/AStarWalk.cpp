/*
 * Checks the path search of battles on small mazes and against a second, simpler search. Maze
 * turns rows of letters into cells, a start and an end, lets the walker search them and writes the
 * resulting corners as text, so a test compares plain strings. PlainSearch works on the same grid
 * and parameters but returns every cell of its way. The last test runs both on random mazes and
 * expects the walker's corners along the plain way.
 */
#include "battle/AStarWalk.h"

// A grid drawn by letters: '.' free, 'w' a wall, '#' blocked, 'S' the start, 'E' the end.
struct Maze {
    std::vector<u8> grid;
    int width = 0;
    walkParam param{};
    // Works on grid's own memory, so a cell changed later counts in the next search. The grid must
    // not grow after the constructor, and a copied Maze would still search the cells of the first.
    AStarWalk walk;

    Maze(std::initializer_list<std::string> rows) {
        for (const std::string& row : rows) {
            width = row.size();
            for (int x = 0; x < width; ++x) {
                // The cells stored so far give the row: with a width of 5, the cell after 7 others
                // is in row 7 / 5 = 1. This needs rows of equal length.
                const u8 y = grid.size() / width;
                if (row[x] == 'S') param.startX = x, param.startY = y;
                if (row[x] == 'E') param.endX = x, param.endY = y;
                grid.push_back(row[x] == 'w' ? 151 : row[x] == '#' ? 201 : 0);
            }
        }
        walk.setMapHandler(grid.data(), width, grid.size() / width);
    }
    std::string way(bool avoidWalls = false) {
        walk.startSearch(param, avoidWalls);
        std::string all;
        for (Kq_Point_ point : walk.getPathList()) all += std::to_string(point.x) + "," + std::to_string(point.y) + " ";
        return all;
    }
};

TEST(BattlePaths, AreShortAndKeepOnlyTheirCorners) {
    // The start is left out, the first step is kept, and of the straight line after it only the
    // last cell.
    EXPECT_EQ(Maze({"S.........E"}).way(), "1,0 10,0 ");
    EXPECT_EQ(Maze({"S#", "#E"}).way(), "1,1 ");  // between two blocked cells
    EXPECT_EQ(Maze({"S#E", ".#.", ".#.", "..."}).way(), "0,1 0,2 1,3 2,2 2,0 ");
    Maze here{"S.."};
    here.param.endX = 0;
    EXPECT_EQ(here.way(), "");
}

TEST(BattlePaths, CrossWallsWhenThatIsShorter) {
    Maze maze{"S.w.E"};
    // The minus marks the corner reached across a wall: the wall is at 2, the cell behind it at 3.
    // getFirstWall() gives the wall's index in the grid.
    EXPECT_EQ(maze.way(), "1,0 -3,0 4,0 ");
    EXPECT_EQ(maze.walk.getFirstWall(), 2u);

    // the way around the wall is 8 cells longer: too long if a wall costs 3, but not if it costs 10
    Maze gate{"S.w.E", "..#..", "..#..", "..#..", "....."};
    EXPECT_EQ(gate.way(), "1,0 -3,0 4,0 ");
    gate.way(true);
    EXPECT_EQ(gate.walk.getFirstWall(), AStarWalk::NoWall);
}

TEST(BattlePaths, MayEndInARingOrAtTheClosestCell) {
    Maze ring{"S.........E"};
    ring.param.ringMin = 2;
    ring.param.ringMax = 3;
    // The way ends as soon as it enters the ring: 10 - 7 = 3 is ringMax.
    EXPECT_EQ(ring.way(), "1,0 7,0 ");

    Maze closed{"S..#E", "...##"};
    EXPECT_EQ(closed.way(), "");
    closed.param.acceptClosest = true;
    EXPECT_EQ(closed.way(), "1,0 2,0 ");
    closed.grid[4] = 201;  // the end is blocked now: no way leads there, unless ways around walls are preferred
    EXPECT_EQ(closed.way(), "");
    EXPECT_EQ(closed.way(true), "1,0 2,0 ");
    closed.param.endX = 50;
    EXPECT_EQ(closed.way(true), "");
}

// The same search by its first rules, slow and plain: its list is sorted after every insertion.
struct PlainSearch {
    struct Node {
        int x, y, f, g, parent;
        char list;
    };
    std::vector<Node> nodes;
    // open holds indices of nodes, lowest f first; at gives the node of each cell, or -1 if it has
    // none.
    std::vector<int> open, at;

    std::vector<int> run(const Maze& maze, bool avoidWalls) {
        const int width = maze.width, height = maze.grid.size() / width;
        const walkParam& p = maze.param;
        // The order matters: among equal f it decides which cell is tried first, and so where the
        // way turns.
        const int order[8][2] = {{1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}};
        at.assign(maze.grid.size(), -1);
        nodes = {{p.startX, p.startY, 0, 0, -1, 'c'}};
        for (int now = 0;;) {
            // A copy, because push_back below may move the nodes.
            const Node n = nodes[now];
            if (n.x == p.endX && n.y == p.endY) break;
            for (auto [dx, dy] : order) {
                const int x = n.x + dx, y = n.y + dy;
                if (x < 0 || y < 0 || x >= width || y >= height || maze.grid[x + y * width] > 200) continue;
                const int factor = maze.grid[x + y * width] > 150 ? (avoidWalls ? 10 : 3) : 1;
                // A straight step costs 10, a diagonal one 14, times the factor. In "S.w.E" the
                // step from 1 onto the wall gives g = 10 + 30 = 40 and f = 40 + 20 = 60.
                const int g = n.g + (dx && dy ? 14 : 10) * factor;
                const int f = g + 10 * (std::abs(x - p.endX) + std::abs(y - p.endY));
                int& known = at[x + y * width];
                if (x == p.startX && y == p.startY) continue;
                if (known >= 0 && nodes[known].g <= g) continue;
                if (known < 0) {
                    known = nodes.size();
                    nodes.push_back({x, y, f, g, now, 'o'});
                } else {
                    std::erase(open, known);
                    // A closed node takes the cheaper cost and the new parent but stays closed, so
                    // it isn't expanded again.
                    nodes[known] = {x, y, f, g, now, nodes[known].list};
                }
                if (nodes[known].list == 'c') continue;
                // Goes before others of equal f, so the newest of them is taken first.
                open.insert(std::ranges::find_if(open, [&](int o) { return nodes[o].f >= f; }), known);
            }
            if (open.empty()) return {};
            now = open.front();
            open.erase(open.begin());
            nodes[now].list = 'c';
        }
        std::vector<int> cells;
        // Node 0 is the start, so the loop stops before it. If the end is the start, its entry is
        // still -1 and the list stays empty.
        for (int i = at[p.endX + p.endY * width]; i > 0; i = nodes[i].parent)
            cells.insert(cells.begin(), nodes[i].x + nodes[i].y * width);
        return cells;
    }
};

TEST(BattlePaths, TurnWhereTheRulesSay) {
    u32 seed = 1;
    // A fixed seed makes the same 300 mazes in every run, so a reported round can be repeated.
    const auto draw = [&](int n) { return int((seed = seed * 214013 + 2531011) >> 16 & 0x7fff) % n; };
    for (int round = 0; round < 300; ++round) {
        std::string row(12, '.');
        Maze maze{row, row, row, row, row, row, row, row, row, row};
        for (u8& cell : maze.grid) cell = draw(4) ? 0 : draw(2) ? 151 : 201;
        maze.param = {u8(draw(12)), u8(draw(10)), u8(draw(12)), u8(draw(10)), 0, 0, false};
        if (maze.grid[maze.param.endX + maze.param.endY * 12] > 200) continue;
        const bool avoidWalls = draw(2);
        std::vector<int> expected = PlainSearch().run(maze, avoidWalls);
        maze.way(avoidWalls);

        // each corner of the way lies on the plain search's way, in the same order, and both ways end alike
        size_t from = 0;
        for (Kq_Point_ point : maze.walk.getPathList()) {
            const int cell = std::abs(point.x) + std::abs(point.y) * 12;
            while (from < expected.size() && expected[from] != cell) ++from;
            ASSERT_LT(from, expected.size()) << "round " << round;
        }
        // A way over nothing but walls has no cell left after this, and the walker's list must be
        // empty then too.
        std::erase_if(expected, [&](int cell) { return maze.grid[cell] > 150; });
        ASSERT_EQ(maze.walk.getPathList().empty(), expected.empty()) << "round " << round;
    }
}
