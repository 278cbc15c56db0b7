/*
 * Pins down the random numbers of battles and the geometry of their maps: how a cell of the
 * slanted grid becomes a place and back, which cells a building covers, and what is read from a
 * map's XML. The grid tests share one area of 10 by 10 cells, from whose numbers the expected
 * places follow. Random picks are checked with a seed set right before a call, or by drawing so
 * often that each allowed cell turns up.
 */
#include "battle/SceneStage.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "battle/SceneMap.h"
#include "tests/battle/Field.h"

// GoogleTest prints a failed comparison through this operator; otherwise it would show the bytes
// of the point.
static std::ostream& operator<<(std::ostream& out, Kq_Point_ point) {
    return out << "(" << point.x << ", " << point.y << ")";
}

TEST(BattleStage, DrawsTheSameNumbersFromASeed) {
    KqRandom random;
    random.randomize(0);
    EXPECT_EQ(random.randGet(100), 38);
    // The number drawn is the upper part of the new state: 2531011 / 65536 gives 38.
    EXPECT_EQ(random.state(), 2531011u);
    std::vector<int> drawn;
    for (int i = 0; i < 5; ++i) drawn.push_back(random.randGet(10));
    EXPECT_EQ(drawn, (std::vector<int>{9, 8, 7, 5, 7}));
    const u32 state = random.state();
    EXPECT_EQ(random.randGet(0) + random.randGet(-5), 0);
    EXPECT_NE(random.state(), state);  // draws without a range still change the state
}

struct BattleCells : testing::Test {
    CBaseAreaInfo area{.cellWidth = 64, .cellHeight = 32, .width = 10, .height = 10, .positionX = 320, .positionY = 0};
    SceneStage stage;
    BattleCells() { stage.SetAreaInfo(&area); }
};

TEST_F(BattleCells, TurnsCellsIntoPlacesAndBack) {
    struct Case {
        Kq_Point_ cell, place;
    };
    // From the top corner (320, 160), a step in x goes 32 right and 16 down, and a step in y 32
    // left and 16 down. So the centre of cell (3, 1) is at 320 + (3 - 1) x 32 = 384 and 160 - (3 +
    // 1) x 16 - 16 = 80.
    for (auto [cell, place] : {Case{{0, 0}, {320, 144}}, {{3, 1}, {384, 80}}, {{9, 9}, {320, -144}}}) {
        EXPECT_EQ(stage.GetMapPositionByCell(cell.x, cell.y, true), place);
        EXPECT_EQ(stage.GetCellPosition(place), cell);
    }
    EXPECT_EQ(stage.GetMapPositionByCell(0, 0, false), (Kq_Point_{320, 160}));  // the top corner of the first cell
    EXPECT_EQ(stage.GetMapPositionByCell(-3, -1, true), (Kq_Point_{-384, -80}));
    EXPECT_EQ(stage.GetCellPosition(320, 160), SceneStage::NoCell);  // the edge itself lies outside
    // With the last argument true, a place outside gives a cell limited to the grid and negated:
    // (-5, 5) becomes (0, 5), then (0, -5). In the same way the place of cell (-3, -1) above is
    // that of (3, 1) with both signs turned.
    EXPECT_EQ(stage.GetCellPosition(0, 160, true), (Kq_Point_{0, -5}));
    EXPECT_EQ(stage.GetCellPosition(320, -400, true), (Kq_Point_{-9, -9}));
}

TEST_F(BattleCells, PicksPlacesInsideACellAndCellsAroundABuilding) {
    struct Case {
        u32 seed;
        Kq_Point_ place, cell;
    };
    T_BuildInfo building;
    building.Lattice1 = 2;
    building.Lattice2 = 1;
    for (auto [seed, place, cell] : {Case{0, {376, 72}, {3, 7}}, {7, {376, 80}, {5, 7}}, {12345, {384, 92}, {3, 4}}}) {
        // Both calls start from the seed again, so neither depends on how many numbers the other
        // draws.
        stage.randomize(seed);
        EXPECT_EQ(stage.GetRandomPositionByCell(3, 1), place);
        stage.randomize(seed);
        EXPECT_EQ(stage.GetRandomCellByNode(4, 5, &building), cell);
    }
    std::set<std::pair<int, int>> ring;
    for (int i = 0; i < 1000; ++i) {
        const Kq_Point_ cell = stage.GetRandomCellByNode(4, 5, &building);
        ring.insert({cell.x, cell.y});
    }
    EXPECT_EQ(ring.size(), 12u);  // exactly the cells around 2 by 2 cells
    for (auto [x, y] : ring)
        EXPECT_TRUE(x >= 3 && x <= 6 && y >= 4 && y <= 7 && !(x >= 4 && x <= 5 && y >= 5 && y <= 6)) << x << "," << y;
}

TEST_F(BattleCells, FindsTheNearestCellOfABuilding) {
    T_BuildInfo info;
    info.Lattice1 = 3;
    CBaseBuilding building;
    building.type = Object_Building;
    building.buildInfo = &info;
    // This position is a cell, not a place. Three cells each way reach from (4, 4) to (6, 6), and
    // a cell outside is limited to these bounds.
    building.setPosition(4, 4);
    EXPECT_EQ(stage.GetNodeCenterCell(&building), (Kq_Point_{5, 5}));
    EXPECT_EQ(stage.GetNodeCell({0, 5}, &building), (Kq_Point_{4, 5}));
    EXPECT_EQ(stage.GetNodeCell({9, 9}, &building), (Kq_Point_{6, 6}));
    for (int i = 0; i < 50; ++i) {
        // The pick is random along the side that faces (0, 5), hence the fixed x and the free y.
        const Kq_Point_ cell = stage.GetNodePos({0, 5}, &building);
        EXPECT_TRUE(cell.x == 4 && cell.y >= 4 && cell.y <= 6) << cell;
    }
}

TEST(BattleMaps, GiveTheirGridBuildingsAndCells) {
    Package package;
    package.write("xml/map/MapList.xml",
                  R"(<m><m Type="1" Id="7" FileName="a.xml"/><m Type="2" Id="8" FileName="a.xml"/></m>)");
    package.write("a.xml", R"(<m><Areas><a Id="1" CellX="9"/>
        <a Id="0" CellX="10" CellY="10" CellWidth="64" CellHeight="32" PositionX="320" PositionY="5"/></Areas>
        <building><b Type="2" NodeId="300" level="3" x="4" y="5"/><b Type="2" NodeId="1"/></building>
        <base><c Type="1" Id="2" NodeId="-1" x="3" y="4" w="2"/><c Type="1" Id="2" x="9"/></base></m>)");
    SceneMap* maps = SceneMap::Instance();
    ASSERT_TRUE(maps->GetAreaInfo(7));
    EXPECT_EQ(maps->GetAreaInfo(7)->width, 10);
    // The origin comes from the area with the Id 0, in units of 1/65536: x is 320 - 10 x 64 / 2 =
    // 0, and y is 5 + 10 x 32 / 2 = 165.
    EXPECT_EQ(maps->GetAreaInfo(7)->originX, 0);
    EXPECT_EQ(maps->GetAreaInfo(7)->originY, 165 * 65536);
    ASSERT_EQ(maps->GetBuildInfo(7, 2)->size(), 2u);
    EXPECT_EQ(maps->GetBuildInfo(7, 2)->front().nodeId, 300 % 256);
    EXPECT_EQ(maps->GetArenaCell(7, 1, 2)->x, 9);  // the later of two cells with this number counts
    EXPECT_FALSE(maps->GetArenaCell(7, 1, 3) || maps->GetBuildInfo(7, 1) || maps->GetAreaInfo(8));
}
