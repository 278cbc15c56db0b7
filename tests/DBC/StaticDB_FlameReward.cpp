/*
 * Finds the reward grade for a percentage. These lookups don't load their table, so its loader has
 * to be run first.
 */
#include "Classes/DBC/StaticDB_FlameReward.h"

#include "Classes/DBC/Table.h"
#include "tests/support/Package.h"

TEST(FlameReward, TheFirstGradeThatIsReachedCounts) {
    Package package;
    package.write("kq_data/ConsortiaFlame.xml",
                  R"(<f><reward id="1" percent="80" chipTimes="1.5"/><other id="9" percent="1"/>
                        <reward id="2" percent="50" honorTimes="2"/><reward id="3" percent="20"/></f>)");
    EXPECT_FALSE(StaticDB::GetFlameReward(1)) << "nobody has loaded it";
    ASSERT_TRUE((*DataFile::find("kq_data/ConsortiaFlame.xml"))());
    // Grades begin at 80, 50 and 20. If the "other" row counted too, 10 would reach its percent of
    // 1 instead of giving 0.
    for (auto [percent, grade] : {std::pair(90, 1), {60, 2}, {25, 3}, {10, 0}, {0, 0}})
        EXPECT_EQ(StaticDB::GetFlameRewardIndex(u16(percent)), grade) << percent;
    EXPECT_EQ(StaticDB::GetFlameReward(1)->chipTimes, 1.5);
    EXPECT_EQ(StaticDB::GetFlameReward(2)->chipTimes, 0);
}
