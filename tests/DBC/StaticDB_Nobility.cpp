/*
 * Checks how battle power gives a rank and how the talents of the ranks add up. Ranks are numbered
 * from 0 by place, talents by the first number of their part. Talents of the ordinary and guild
 * war kinds are kept apart.
 */
#include "Classes/DBC/StaticDB_Nobility.h"

#include "tests/support/Package.h"

TEST(Nobility, RanksAndTalentsOfALevel) {
    Package package;
    package.write(
        "kq_data/Rank.xml",
        R"(<r><r Might="0" Add="1,1,10;5,7,2;;0,1,3#" WarAdd="1,9,4"/><r Might="1000" Add="2,1,20#3,2,5#4,9,30"/><r Might="5000"/></r>)");
    for (auto [power, rank] : {std::pair(-1, 0), {999, 0}, {1000, 1}, {1000000, 2}})
        EXPECT_EQ(StaticDB::GetNobilityInfoByBattlePower(power)->index, rank) << power;
    EXPECT_FALSE(StaticDB::GetNobilityInfo(-1) || StaticDB::GetNobilityInfo(3));

    const T_NobilityTalentAdd* talent = StaticDB::GetNobilityTalentAdd(1, Nobility_Ordinary);
    EXPECT_EQ(talent->rank, StaticDB::GetNobilityInfo(0));
    // After the talent's own three numbers come the costs; the empty piece is skipped.
    ASSERT_EQ(talent->cost.size(), 2u);
    EXPECT_EQ(talent->cost[0].id, 7);
    EXPECT_EQ(StaticDB::GetFirstNobilityTalentAdd(T_NobilityTalentType(1), Nobility_Ordinary), talent);
    EXPECT_EQ(StaticDB::GetNobilityTalentAdd(1, Nobility_GuildWar)->type, 9);

    const auto levels = [](const StaticDB::NobilityTalents& talents) {
        std::map<int, int> all;
        for (auto [type, add] : talents) all[type] = add->level;
        return all;
    };
    StaticDB::NobilityTalents talents;
    StaticDB::GetNobilityTalentAdd(talents, 2, Nobility_Ordinary);
    // Talents 1 and 2 are both of type 1, so the later one replaces the earlier.
    EXPECT_EQ(levels(talents), (std::map<int, int>{{1, 2}}));
    StaticDB::GetNextNobilityTalentAdd(talents, 2, 3, Nobility_Ordinary);
    // The step from 2 to 3 adds type 2 and keeps what the map held.
    EXPECT_EQ(levels(talents), (std::map<int, int>{{1, 2}, {2, 3}}));

    std::array<u32, 7> attributes;
    EXPECT_FALSE(StaticDB::GetNobilityLvAttrValue(attributes.data(), 0, Nobility_Ordinary));
    EXPECT_TRUE(StaticDB::GetNobilityLvAttrValue(attributes.data(), 4, Nobility_Ordinary));
    // Type 1 gives 20, not 10 + 20, as only its latest talent counts.
    EXPECT_EQ(attributes, (std::array<u32, 7>{5, 20}));
    EXPECT_EQ(StaticDB::GetNobilityLvPer(4, E_Nobility_LvPerType(1)), 30);
    EXPECT_EQ(StaticDB::GetNobilityLvPer(3, E_Nobility_LvPerType(1)), 0);
}
