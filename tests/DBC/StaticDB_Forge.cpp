/*
 * Reads the forge's settings, gifts, tasks, ranks and items from sections told apart by Type. An
 * item is put together from two of them, which are joined by its ID.
 */
#include "Classes/DBC/StaticDB_Forge.h"

#include "tests/support/Package.h"

TEST(ForgeTable, RanksTasksAndPrices) {
    Package package;
    package.write("kq_data/Forge.xml",
                  R"(<f><s Type="1"><e TaskLimit="3" Price="158,1"/><e TaskLimit="6" Price="158,2"/></s>
                        <s Type="2"><e ID="3" Crystal="10" Reward="1,0,100;2,5;3,6,7,8"/></s>
                        <s Type="4"><e ID="7"><t TaskID="1" Num="2"/><t TaskID="2" Num="5"/></e></s>
                        <s Type="5"><e P1="1"/><e P1="10"/><e P1="100"/></s>
                        <s Type="6"><e ID="0"/><e ID="1" Time="3"/><e ID="2" Time="5"/></s>
                        <s Type="7"><e ID="2" P1="4"><p PriceRange="0,30"/><p PriceRange="0,20"/></e><e ID="9" P1="1"/></s></f>)");
    // Two rows set the limit, and the later one stands. Price is the second number of its pair.
    EXPECT_EQ(StaticDB::GetForgeConfig().TaskLimit, 6);
    EXPECT_EQ(StaticDB::GetForgeConfig().Price, 2);
    // Only "1,0,100" has exactly three numbers.
    EXPECT_EQ(StaticDB::GetForgeConfig().gifts[0].Reward.size(), 1u);
    EXPECT_EQ(StaticDB::GetForgeTask(2)->group, 7);
    // Ranks begin at 1, 10 and 100 and reach up to the next beginning, so place 50 belongs to 10.
    for (const auto& [place, first] : {std::pair(1, 1), {9, 1}, {50, 10}, {100, 100}})
        EXPECT_EQ(StaticDB::GetForgeRank(u32(place))->P1, first) << place;
    EXPECT_FALSE(StaticDB::GetForgeRank(0));
    EXPECT_FALSE(StaticDB::GetForgeItem(0));
    const T_ForgeItem& item = *StaticDB::GetForgeItem(2);
    EXPECT_EQ(item.P1, 4);
    // What is kept of each range is its upper end, in the order of the file.
    EXPECT_EQ(item.prices, (std::vector<i32>{30, 20}));
    EXPECT_EQ(item.GetHighestPrice(), 30);
    // Ranges count from 0, so 1 is the last of two.
    EXPECT_EQ(item.GetRangeOf(31), 1) << "beyond all of them";
}
