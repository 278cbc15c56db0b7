/*
 * Lays out a fishing ground and checks which elements end up in its rows. FillFishingElements
 * places forced elements where their depths allow, then spreads the rest by the star weights of
 * the table. The sums in these tests start at a depth of 1000 and step by the level's interval.
 * Input that yields no rows must give an empty result, not an error.
 */
#include "Classes/DBC/StaticDB_Fishing.h"

#include "tests/support/Package.h"

namespace {

constexpr const char* Table = R"(<a MaxCount="5" BPBonus="20,30" WheelCond="6" FishReward="5,1,2">
    <g TypeID="2"><s Param="1"><r LevelType="1" CompleteRate="60,30,10"/><r LevelType="2" FixedQty="3" CompleteRate="1"/></s></g>
    <g TypeID="3"><l Param="1" Interval="500"/><l Param="2"/></g>
    <g TypeID="4"><e Param="1" FishType="1" Star="1" MaxDepth="9000" Enum="1,3"/><e Param="2" FishType="1" Star="2" MaxDepth="9000"/>
        <e Param="3" FishType="1" Star="4" MinDepth="2000" MaxDepth="2400"/><e Param="4" FishType="2" Star="1" MaxDepth="9000"/>
        <e Param="5" FishType="1" Star="3" MaxDepth="9000"/></g>
    <g TypeID="5"><k Param="2"><r RodLevel="1" Params="6000"/><r RodLevel="2" Params="9000"/></k></g></a>)";

// Writes the same table for each test; as a member, package is ready before the constructor's body
// runs.
struct FishingTable : testing::Test {
    FishingTable() { package.write("kq_data/DiveFish.xml", Table); }
    std::map<int, int> fill(const std::vector<u8>& forced, int map = 0, E_FishType type = Fish_Fish, u32 deepest = 5500,
                            u8 level = 1) {
        StaticDB::FishingRows rows;
        StaticDB::FillFishingElements(rows, forced, level, u8(map), type, deepest, 1000);
        std::map<int, int> counts;  // how many rows hold each element
        for (const auto& [row, element] : rows) {
            // From 1000 to 5500 in steps of 500 there is room for nine rows, 0 to 8.
            EXPECT_TRUE(row >= 0 && row < 9) << row;
            ++counts[element->Param];
        }
        return counts;
    }
    Package package;
};

}  // namespace

TEST_F(FishingTable, EachStarComesAsOftenAsItsWeightSays) {
    // Weights 60, 30 and 10 over nine rows: star 2 gets 2.7, cut to 2, star 3 gets 0.9, cut to 0,
    // and star 1 has the other 7.
    EXPECT_EQ(fill({}), (std::map<int, int>{{1, 7}, {2, 2}}));
    EXPECT_EQ(fill({}, 2)[1], 0) << "it doesn't live there";
    // This type has a fixed quantity of 3, whatever its weight.
    EXPECT_EQ(fill({}, 0, Fish_Sundries), (std::map<int, int>{{4, 3}}));
}

TEST_F(FishingTable, WhatIsForcedStandsWhereItLives) {
    StaticDB::FishingRows rows;
    StaticDB::FillFishingElements(rows, {3}, 1, 0, Fish_Fish, 5500, 1000);
    // Element 3 lives between 2000 and 2400, and row 2 lies at 1000 + 2 * 500 = 2000. The next
    // row, at 2500, is already too deep.
    ASSERT_TRUE(rows.contains(2));
    EXPECT_EQ(rows[2]->Param, 3);
    EXPECT_EQ(fill({3, 3, 3})[3], 1) << "there is no other row for it";
    // An unknown element is passed over, leaving the two kinds of an unforced fill.
    EXPECT_EQ(fill({99}).size(), 2u);
}

TEST_F(FishingTable, SeasThatCantBeLaidOutStayEmpty) {
    EXPECT_TRUE(fill({}, 0, Fish_Fish, 900).empty()) << "a line that ends above the first row";
    EXPECT_TRUE(fill({}, 0, Fish_Fish, 5500, 2).empty()) << "no interval";
    EXPECT_TRUE(fill({}, 0, Fish_Fish, 5500, 9).empty()) << "no such level";
    EXPECT_EQ(StaticDB::GetMiniGameFishingInfo().GearAt(2, 2)->Params, 9000);
    EXPECT_FALSE(StaticDB::GetMiniGameFishingInfo().GearAt(2, 3));
}
