/*
 * Checks how the lists of this table are split: empty places are skipped, so later entries move
 * up.
 */
#include "Classes/DBC/StaticDB_RedChallenge.h"

#include "tests/support/Package.h"

TEST(RedChallengeTable, EmptyPlacesInListsAreNoBossesAndNoPrices) {
    Package package;
    package.write("kq_data/RedChallenge.xml",
                  R"(<r NumPrice="20,,0,"><s TypeID="1"><t HeroType="3" BOSS="101,,103,"/></s>
                        <s TypeID="4"><l BossLevel="1" Reward="1,0,500;5,2001;5,2002,3"/></s></r>)");
    // The 0 was written and stays, unlike the empty places.
    EXPECT_EQ(StaticDB::GetRCSettings().NumPrice, (std::vector<i32>{20, 0}));
    ASSERT_TRUE(StaticDB::GetRCTheme(3));
    EXPECT_EQ(StaticDB::GetRCTheme(3)->BOSS, (std::vector<i32>{101, 103}));
    ASSERT_TRUE(StaticDB::GetRCReward(1));
    // "5,2001" has two of three numbers and is dropped.
    EXPECT_EQ(StaticDB::GetRCReward(1)->Reward, (std::vector<TypeResInfoBig>{{1, 0, 500}, {5, 2002, 3}}));
}
