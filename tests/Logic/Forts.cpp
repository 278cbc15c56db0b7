// The way between forts.
#include <gtest/gtest.h>

#include "Classes/Logic/Forts/GraphRegion.h"

static Stronghold square() {  // 1-2 above 3-4, and a line from 1 to 4 through the middle
    Stronghold map;
    for (u8 id : {1, 2, 3, 4}) map.forts.push_back({id, 2, 2, {}});
    for (auto [a, b] : {std::pair<u8, u8>{1, 2}, {1, 3}, {2, 4}, {3, 4}}) map.lines.push_back({a, b, {{}, {}}});
    return map;
}

TEST(FortWays, AreTheShortestAndTheFirstAmongEquals) {
    kqwalk::GraphRegion region;
    region.InitRegionInfo(square());
    const auto way = [&](u8 from, u8 to) { return region.StartSearch(from, to), region.GetPathList(); };
    using Path = std::vector<u8>;
    EXPECT_EQ(way(1, 4), (Path{1, 2, 4}));
    region.BlockFort(2);
    EXPECT_EQ(way(1, 4), (Path{1, 3, 4}));
    region.DredgeLine(1, 4);
    EXPECT_EQ(way(1, 4), (Path{1, 4}));
    EXPECT_EQ(way(3, 3), (Path{3}));
    EXPECT_EQ(way(1, 2), Path{});
    EXPECT_EQ(way(1, 99), Path{});
}

// With fifty open forts, the answer that a fort can't be reached still comes at once.
TEST(FortWays, AreDeniedAtOnce) {
    Stronghold map;
    for (u8 id = 1; id <= 50; ++id) map.forts.push_back({id, 2, 2, {}});
    for (u8 id = 1; id < 49; ++id) {
        if (id % 7) map.lines.push_back({id, u8(id + 1), {{}, {}}});
        if (id + 7 < 50) map.lines.push_back({id, u8(id + 7), {{}, {}}});
    }
    kqwalk::GraphRegion region;
    region.InitRegionInfo(map);
    region.StartSearch(1, 50);
    EXPECT_TRUE(region.GetPathList().empty());
}
