// The tables of the endless journey.
#include "Classes/DBC/StaticDB_EndlessSeason.h"
#include "Classes/DBC/StaticDB_EndlessTalent.h"
#include "battle/EndlessTowerConfig.h"
#include "tests/support/Package.h"

// Talent 3 stands in a Talents list and talent 4 directly under the root. Both must be found, by
// the static tables and by the battle's own configuration.
TEST(EndlessTalents, StandInListsOrByThemselves) {
    constexpr const char* Talent = R"(<Talent TalentGroup="%s" Type="5"><Level Level="0" CostItem="44,0,4"/>
        <Level Level="1" Value="6" Parameter="9" PreTalent="2,1;5,3" CostItem="44,0,7;5,30008,1"/></Talent>)";
    // Puts the number in place of the two characters "%s", which the template holds once.
    const auto talent = [=](const std::string& number) {
        std::string row = Talent;
        return row.replace(row.find("%s"), 2, number);
    };
    Package package;
    package.write("kq_data/TD_GodLegacy.xml",
                  "<Legacies><Talents>" + talent("3") + "</Talents>" + talent("4") + "</Legacies>");
    for (int number : {3, 4}) {
        const T_EndlessTalent* row = StaticDB::GetEndlessTalent(number, 1);
        ASSERT_TRUE(row) << number;
        EXPECT_EQ(row->Value, 6);
        EXPECT_EQ(row->PreTalent, (std::map<i32, i32>{{2, 1}, {5, 3}}));
        EXPECT_EQ(row->CostItem.size(), 2u);
        EXPECT_FALSE(StaticDB::GetEndlessTalent(number, 2));
        const T_EndlessPara* inBattle = EndlessTowerConfig::GetGodLegacy(u8(number), 1);
        ASSERT_TRUE(inBattle) << number;
        // The battle takes Parameter, 9, as its first value, while the static table above gives
        // Value, 6.
        EXPECT_EQ(inBattle->values[0], 9);
    }
}

TEST(TowerMonsters, LeaveWhatTheirRowNames) {
    Package package;
    package.write("kq_data/TD_Monster.xml",
                  R"(<m><a MonsterID="1" Award=""/><a MonsterID="2" Award="5,101,3;;43,0,1;"/></m>)");
    EXPECT_TRUE(EndlessTowerConfig::GetTowerMonsterInfo(1, 0)->award.empty());
    // The empty part between the two semicolons counts as an award, but the semicolon at the end
    // adds none: 2 + 1 = 3.
    EXPECT_EQ(EndlessTowerConfig::GetTowerMonsterInfo(2, 0)->award.size(), 3u);
}

TEST(EndlessRanks, TheLastOneHasNoEnd) {
    Package package;
    package.write("kq_data/EndlessSeason.xml", R"(<Seasons>
        <Groups Type="1"><Rank GrpupRank="1,3" Reward1="43,0,9" Reward5="43,0,1"/><Rank GrpupRank="4" Reward1="43,0,2"/></Groups>
        <Season Type="2"><Rank Rank="1,1" Reward1="10,0,5"/><Rank Rank="2" Reward1="10,0,1"/></Season></Seasons>)");
    // Gives 0 both for no reward list and for an empty one, so the checks below don't tell these
    // apart.
    const auto worth = [](int value, int rank) {
        const auto* rewards = StaticDB::GetGroupRankReward(value, rank);
        return rewards && !rewards->empty() ? rewards->front().amount : 0;
    };
    EXPECT_EQ(worth(1, 1), 9);
    // RewardN belongs to rank N within the group: Reward5 answers for 5, and 6 has nothing.
    EXPECT_EQ(worth(3, 5), 1);
    EXPECT_EQ(worth(3, 6), 0);
    EXPECT_EQ(worth(3, 0), 0);
    // A range with one number has no upper end, so "4" also covers 999. Season ranks mark this
    // with a last of 0, as below.
    EXPECT_EQ(worth(999, 1), 2);
    ASSERT_EQ(StaticDB::GetSeasonRanks().size(), 2u);
    EXPECT_EQ(StaticDB::GetSeasonRanks()[1].last, 0);
}
