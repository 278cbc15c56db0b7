/*
 * Reads one table into four lists, chosen by the Type of each group; a group of Type 5 goes
 * nowhere. Attributes that are absent come out as 0 or empty.
 */
#include "Classes/DBC/StaticDB_DreamLand.h"

#include "tests/support/Package.h"

TEST(DreamLandTable, HoldsItsFourListsAndSkipsWhatIsNotWhole) {
    Package package;
    package.write("kq_data/Dreamland.xml", R"(<a Max="30" Time="5" Boom="2" ItemSpace="3">
        <g Type="1"><r ID="101" Reward="1,2,3;;4,5"/></g>
        <g Type="2"><r ID="1" PuzzleCnt="9" OverflowRefund="2" ChapterNo="7" StoryTitleId="8" StoryId="9"/></g>
        <g Type="3"><r ID="1" Num="60" Reward="5,12"/></g>
        <g Type="4"><r ID="11" IMG="a.png" PicZoomY="1.5"/></g><g Type="5"><r ID="1"/></g></a>)");
    const T_DreamLand& table = StaticDB::GetDreamLandConfig();
    EXPECT_EQ(table.Max, 30);
    EXPECT_EQ(table.IsGuar, 0);
    ASSERT_EQ(table.itemRewards.size(), 1u);
    // In this list a reward needs all three numbers, so the empty part and "4,5" are dropped.
    ASSERT_EQ(table.itemRewards[0].Reward.size(), 1u);
    EXPECT_EQ(table.itemRewards[0].Reward[0].amount, 3);
    ASSERT_EQ(table.atlas.size(), 1u);
    EXPECT_TRUE(table.atlas[0].Reward.empty());
    ASSERT_EQ(table.shop.size(), 1u);
    EXPECT_EQ(table.shop[0].Reward.id, 12);
    // A single reward is less strict: "5,12" is kept, with 0 for the missing amount.
    EXPECT_EQ(table.shop[0].Reward.amount, 0);
    ASSERT_EQ(table.items.size(), 1u);
    EXPECT_EQ(table.items[0].PicZoomX, 0);
    EXPECT_EQ(table.items[0].PicZoomY, 1.5f);
}
