/*
 * Covers the guild war's world and the map of nations: floors and cities, marches, rewards, tasks
 * and the grid that cells lie on. Data comes from XML, from a cache or from binary records, and
 * has to answer the same lookups. StaticDB_GVG and StaticDB_Thorns are used through their shared
 * m_pThis, except where the grid test builds a world of its own.
 */
#include "Classes/DBC/StaticDB_GVG.h"
#include "Classes/DBC/StaticDB_Thorns.h"

#include "tests/support/TableCache.h"

TEST(GuildWar, MapIsReadFromItsFileOrItsCache) {
    Package package;
    package.write(
        "kq_data/HugeWorld.xml",
        R"(<w CDTime="60" DifferenceTime="2,4"><s StateID="3" StateKeyID="7"><f ID="5" LocalX="1"/><f ID="5" LocalX="9" CityId="10203"/></s>
        <s StateID="11" StateKeyID="9"><f ID="300"/></s></w>)");
    // Kept as one lambda so that the parsed table and the cached one face the same checks.
    const auto check = [] {
        EXPECT_TRUE(StaticDB_GVG::m_pThis->InitMapData());
        EXPECT_EQ(StaticDB_GVG::m_pThis->GetFloorData(5)->LocalX, 9);
        EXPECT_EQ(StaticDB_GVG::m_pThis->GetFloorData(5)->StateID, 3);
        // 65541 is 65536 + 5: cut to sixteen bits it would wrongly find floor 5.
        EXPECT_FALSE(StaticDB_GVG::m_pThis->GetFloorData(65541));
        EXPECT_EQ(StaticDB_GVG::m_pThis->GetFloors().size(), 2u);
        // StateID is the index, so 7 stands at 3. StateID 11 lies beyond the ten places, and its
        // key is left out.
        EXPECT_EQ(StaticDB_GVG::m_pThis->GetMapSettings().StateKeyID, (std::array<i32, 10>{0, 0, 0, 7}));
        EXPECT_EQ(StaticDB_GVG::m_pThis->GetMapSettings().DifferenceTime[1], 4);
    };
    CheckParsedAndCached("kq_data/HugeWorld.xml", check);
}

TEST(GuildWar, MarchesTakeTimeAndStrength) {
    Package package;
    package.write(
        "kq_data/HugeWorld.xml",
        R"(<w><s><f ID="1"/><f ID="2" LocalX="3" LocalY="4"/><f ID="3" LocalX="15"/><f ID="4" LocalX="1"/></s></w>)");
    package.write("kq_data/City.xml", R"(<c TimeA="10" TimeB="20" ReturnTime="50" StrengthMoveCost="10" StrengthW="5,6">
        <c CityId="10203" Level="9" LevelUpRes="" ResType="1,5;1,7"/><c CityId="10205" Level="9"/></c>)");
    package.write("kq_data/HugeWorldRewards.xml", "<r/>");
    package.write("kq_data/MapTask.xml", "<t/>");
    package.write("kq_data/Rank.xml", "<r/>");
    StaticDB_GVG* world = StaticDB_GVG::m_pThis;
    int step = 0;
    while (!world->InitData(step)) ASSERT_LT(step, 5);

    struct Case {
        i32 to, real, notReal, strength;
    };
    // Floor 2 is 5 away (3 and 4 across), which takes 100. ReturnTime 50 halves times without
    // rounding up, so 315 gives 157. Strength comes to a tenth of the real time, 31 for 315, but
    // the step to the neighbour is free. Floor 9 doesn't exist.
    for (auto [to, real, notReal, strength] :
         {Case{2, 100, 50, 10}, {3, 315, 157, 31}, {4, 20, 10, 0}, {9, -1, -1, 0}}) {
        EXPECT_EQ(world->GetMoveTime(1, to, true), real) << to;
        EXPECT_EQ(world->GetMoveTime(1, to, false), notReal) << to;
        EXPECT_EQ(world->GetMoveStrength(1, to), strength) << to;
    }
    // 100 * 0.034 = 3.4 ends as 4.
    EXPECT_EQ(world->GetRealityMoveTime(1, 2, true, 0.034f), 4);
    EXPECT_EQ(world->GetRealityMoveTime(1, 2, false, 0.034f), 5);
    // An unknown target gives 0 here, not the -1 of GetMoveTime.
    EXPECT_EQ(world->GetRealityMoveTime(1, 9, true, 1), 0);

    // Its level is the 3 that its id ends in, not the 9 of the file. Asked for with 5, the lookup
    // goes to 10205, which does have 9.
    EXPECT_EQ(world->GetCityData(10203)->Level, 3);
    EXPECT_EQ(world->GetCityData(10203)->ResType.at(1), 7);
    EXPECT_EQ(world->GetCityData(10203, 5)->Level, 9);
    EXPECT_EQ(world->GetHeroStrengthW(1), 6);
}

TEST(GuildWar, RewardsAndTasksOfAMapLevel) {
    Package package;
    package.write("kq_data/HugeWorldRewards.xml",
                  R"(<r RankingLimit3="20"><m MapId="0"><k RankingType="101"><p PointNum="9"/></k></m>
        <m MapId="1"><k RankingType="1"><r TaskReward="1,2,3;;4,5,6;7"/></k></m><m MapId="5"><k RankingType="2"/></m></r>)");
    package.write(
        "kq_data/MapTask.xml",
        R"(<t><m MapId="1"><g><k MakeId="1"><t TaskId1="8" TaskReward="1,2,3;;4,5,6"/></k></g><g/></m><m MapId="3"><g><k MakeId="2"/></g></m></t>)");
    StaticDB_GVG* world = StaticDB_GVG::m_pThis;
    const std::vector<TypeResInfoBig>& reward = world->GetGVGGift(6, 1)->at(0).TaskReward;
    ASSERT_EQ(reward.size(), 3u);
    // Puts three kinds into one number, units first: 140 stands for 0, 4 and 1. The 4 thus comes
    // before the 1, against the order of the file.
    EXPECT_EQ(reward[0].kind + reward[1].kind * 10 + reward[2].kind * 100, 140);
    EXPECT_FALSE(world->GetGVGGift(4, 2));
    EXPECT_EQ(world->GetIntegralShelfInfos().at(0).PointNum, 9);
    EXPECT_EQ(world->GetRankLimitLabour() + world->GetRankLimitImperial(), 19);
    EXPECT_EQ(world->GetTaskMakes(3, 1)->at(0).MakeId, 2);
    // Groups count from 1. One that the map lacks is an empty list, while group 0 or map 0 gives
    // null.
    EXPECT_TRUE(world->GetTaskMakes(3, 2)->empty());
    EXPECT_FALSE(world->GetTaskMakes(3, 0) || world->GetTaskMakes(0, 1));
    EXPECT_EQ(world->GetTaskInfo(3, 8)->TaskReward.at(0).amount, 3);
}

// A nation's cell, a gate, a land that covers another cell, and a decoration.
TEST(GuildWar, TheMapOfNationsIsAlsoReadFromRecords) {
    // Four numbers (16 bytes), a file name (16), a gap (24), the group (16) and three numbers
    // (12).
    constexpr size_t Record = 84;
    const auto bytes = [](std::initializer_list<i32> numbers) {
        return std::string(reinterpret_cast<const char*>(std::data(numbers)), numbers.size() * sizeof(i32));
    };
    // File and group must fit into 16 bytes each, or the padding lengths would wrap around.
    const auto record = [&](i32 id, i32 city, const std::string& file, const std::string& group, i32 covering) {
        std::string all = bytes({id, id, 1, city});
        all += file + std::string(16 - file.size(), '\0') + std::string(24, '\0') + group;
        return all + std::string(72 - all.size(), '\0') + bytes({7, 8, covering});
    };
    ASSERT_EQ(record(1, 1, "", "", 0).size(), Record);
    // The header holds the grid, 20 by 10, then one nation value (5 has 3) and the count of the
    // two land records. A second count announces the one decoration.
    const std::string map = bytes({20, 10, 1, 5, 3, 2}) + record(4, 30101, "", "3,4", -1) +
                            record(5, 30101, "", "", 4) + bytes({1}) + record(-1, -1, "tree.png", "", -1);
    Package package;
    package.write("kq_data/City2.xml", R"(<c><c CityId="30101" CityType="8" Level="1" LevelUpRes=""/></c>)");
    package.write("kq_data/cut.data", map.substr(0, map.size() - 1));
    package.write("kq_data/whole.data", map);
    StaticDB_Thorns* world = StaticDB_Thorns::m_pThis;
    for (int step = 0, call = 0; call < 2; ++call) world->InitData(step);  // loads the cities
    world->LoadMapDataNew("kq_data/cut.data");
    // One missing byte is enough to refuse the whole map, so no half of it stays behind.
    EXPECT_TRUE(world->GetMapEdit_LandList().empty());
    world->LoadMapDataNew("kq_data/whole.data");
    EXPECT_EQ(world->GetMapEdit_MapXML().CellX, 20);
    EXPECT_EQ(world->GetMapEdit_NationValue(5), 3);
    // The gate's two nations come from the group "3,4".
    EXPECT_EQ(world->GetGateDataByCellId(4), std::pair(3, 4));
    EXPECT_EQ(world->GetMapAreaGateList(e_Thorns_NationType(4)), std::vector<i32>{4});
    EXPECT_EQ(world->GetMapEdit_OccupyCellListByCellId(5), 4);
    ASSERT_EQ(world->GetMapEdit_DecorateList().size(), 1u);
    EXPECT_EQ(world->GetMapEdit_DecorateList()[0].File, "tree.png");
    EXPECT_EQ(world->GetMapEdit_DecorateList()[0].Y, 8);
    EXPECT_EQ(world->GetMapDataNew(), map);
}

// The map's cells are counted by columns, so a grid needn't be square, and what is drawn keeps its place while the grid
// grows.
TEST(StaticDB_Thorns, AGridOfAnyShapeFindsItsCellsAgain) {
    const MapEdit_MapXML grid{7, 4, 180, 130};
    // Cell ids start at 1, so the last one equals the count.
    for (i32 cell = 1; cell <= grid.count(); ++cell) {
        const auto [x, y] = grid.GetMapCellXY(cell);
        EXPECT_EQ(grid.GetMapCellID(x, y), cell);
        EXPECT_EQ(grid.GetCellAt(grid.GetCellPoint(x, y)), cell);
    }
    const MapEdit_MapXML square{4, 4, 180, 130};
    EXPECT_EQ(square.GetLayerSize(), engine::Size(1800, 1300));
    // The layer's middle is (900, 650). This cell lies half a width to the side, 900 + 90, and two
    // half heights up, 650 + 2 * 65.
    EXPECT_EQ(square.GetCellPoint(2, 1), engine::Point(990, 780));
    // Cell 6, at (2, 2), is centred on 715 and ends at 650, where cell 11 begins. The lower id
    // wins.
    EXPECT_EQ(square.GetCellAt({900, 650}), 6) << "on the border of two";
    // Cell 1 is centred on 845 and reaches 910, so 915 is outside the grid.
    EXPECT_EQ(square.GetCellAt({900, 915}), -1);

    StaticDB_Thorns world;
    world.SetMapEdit_MapXML(square);
    world.GetMapEdit_LandList()[6] = {.Id = 6, .CityId = 101};
    world.GetMapEdit_OccupyCellList() = {{5, 6}, {16, 15}};
    // Cells keep their column and row, not their id. In a grid 4 wide, 6 is (2, 2), which is 3 + 2
    // = 5 when it is 3 wide, and 5 becomes 4. Cell 16, at (4, 4), no longer fits and its entry
    // goes. The old grid must be set before the lists are filled, since it tells where their ids
    // lie.
    world.SetMapEdit_MapXML({3, 2, 180, 130});
    EXPECT_EQ(world.GetMapEdit_LandListData(5)->Id, 5);
    EXPECT_EQ(world.GetMapEdit_OccupyCellList(), (std::map<i32, i32>{{4, 5}}));
}
