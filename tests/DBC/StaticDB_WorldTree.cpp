/*
 * Checks that a world tree table read before its shop exists keeps its rows, at the same
 * addresses, when the shop is read later.
 */
#include "Classes/DBC/StaticDB_WorldTree.h"

#include "tests/support/Package.h"

TEST(WorldTreeTables, RowsStayWhileTheShopIsMissing) {
    Package package;
    package.write("kq_data/WorldTree.xml",
                  R"(<t WaterNum="5,10,20"><s TypeID="5"><g Points="3" TextId="7" Reward="5,101,1"/></s></t>)");
    const T_WorldTreeGift* gift = StaticDB::GetWorldTreeGiftById(3);
    ASSERT_TRUE(gift);
    const T_ThemeActivity& tree = StaticDB::GetThemeActivity(Theme_WorldTree);
    EXPECT_TRUE(tree.shop.empty());
    EXPECT_EQ(gift->TextId, 7);
    package.write("kq_data/ThemeShop.xml", R"(<s><g><i Order="1" Value="30" ItemID="5,101,2"/></g></s>)");
    // The shop's file exists now, and this call fills the shop seen through the reference taken
    // earlier.
    StaticDB::GetThemeActivity(Theme_WorldTree);
    ASSERT_EQ(tree.shop.size(), 1u);
    EXPECT_EQ(tree.shop[0].Num, 30);
    EXPECT_EQ(&tree.gifts.at(0), gift);
    EXPECT_EQ(tree.gifts.size(), 1u);
}
