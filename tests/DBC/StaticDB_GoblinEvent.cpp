/*
 * Looks up goblin events, the number of events for a count of queues, and the price of saved time,
 * all from one table.
 */
#include "Classes/DBC/StaticDB_GoblinEvent.h"

#include "tests/support/Package.h"

TEST(GoblinEvents, CountsAndPrices) {
    Package package;
    package.write("kq_data/GoblinEvent.xml",
                  R"(<g GoblinEvent="5,3;1,1;3,2;7" SpeedUpCash="60,1">
                         <e ListId="4" Type="9" Item="1001,2;1002" BaseYield="5"/>
                         <e ListId="7" Type="1" BaseYield="400"/><e ListId="7" Type="2"/>
                     </g>)");
    const T_GoblinEvent* event = StaticDB::GetGoblinEventInfo(4);
    ASSERT_TRUE(event);
    // "1002" has no count and is dropped.
    ASSERT_EQ(event->Item.size(), 1u);
    EXPECT_EQ(event->Item[0].id, 1001);
    EXPECT_EQ(StaticDB::GetGoblinEventInfo(7)->BaseYield, 0) << "the later row replaces the whole one";
    EXPECT_FALSE(StaticDB::GetGoblinEventInfo(5));
    // Steps needn't be sorted in the file: 1 queue gives 1 event, 3 give 2 and 5 give 3. The lone
    // 7 is ignored.
    for (const auto& [queues, events] : {std::pair(0, 0), {1, 1}, {2, 1}, {4, 2}, {9, 3}})
        EXPECT_EQ(StaticDB::GetGoblinEventNum(queues), events) << queues;
    // Each minute begun costs 1, on top of a basic 1: 61 seconds make 2 + 1.
    for (const auto& [seconds, price] : {std::pair(0, 1), {1, 2}, {60, 2}, {61, 3}})
        EXPECT_EQ(StaticDB::GoblinTimeExchange(seconds), price) << seconds;
}
