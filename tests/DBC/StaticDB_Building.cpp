/*
 * Checks how buildings, their levels and the heroes bound to them come out of the XML tables.
 * Levels are found by their place within the building, counted from 1, and take over values from
 * the building and from the level before. Alliance buildings share the lookups of the city's,
 * under ids moved up by 220. The lookups load what they need, so each test just writes its files
 * and asks.
 */
#include "Classes/DBC/StaticDB_Building.h"

#include "tests/support/Package.h"

// Turns the conditions for one copy of a building into arrays that can be compared. The building
// must exist; a copy without conditions gives an empty list.
static std::vector<std::array<i32, 3>> needs(u16 building, u16 copy) {
    std::vector<std::array<i32, 3>> all;
    const auto& copies = StaticDB::GetBuildInfo(building)->Condition;
    if (const auto found = copies.find(copy); found != copies.end())
        for (auto [id, count, level] : found->second) all.push_back({id, count, level});
    return all;
}

TEST(Buildings, KeepTheirListsAndLevels) {
    Package package;
    package.write("kq_data/Building.xml", R"(<b Thread2="500">
        <b Id="1" Type="0" SubType="1" Detonate="7"><l Lvl="5" Number_Of_Buildings="10,1;11,2" Upgrade_Condition="101,5;" Building_Evolution="205,3"/>
            <l Number_Of_Buildings="10,3" Upgrade_item="5001,2,9" BindHero="3,0,2" War_Type="2" AOE_Type="3" TipId="4"/></b>
        <b Id="9" Type="1" SubType="1" Condition="2:{101,1,5},{102,2,3};3:{101,2,8}{1,2};4:;5:{101,1,1}"><l Number_Of_Buildings="10,1" Upgrade_item="5001,2"/></b>
        <b Id="9" Type="8"/></b>)");
    const T_BuildLvlInfo* first = StaticDB::GetBuildLvlInfo(1, 1);
    const T_BuildLvlInfo* second = StaticDB::GetBuildLvlInfo(1, 2);
    // The Lvl of the file is kept as it stands, though the lookup goes by place: level 1 here
    // carries a 5.
    EXPECT_EQ(first->Lvl, 5);
    ASSERT_EQ(first->Upgrade_Condition.size(), 1u);
    EXPECT_EQ(first->Upgrade_Condition[0].level, 5);
    EXPECT_EQ(first->Building_Evolution.at(0).id, 205);
    // Lists build up from level to level: the first gives 10 one and 11 two, the second raises 10
    // to three and leaves 11 alone.
    EXPECT_EQ(second->Number_Of_Buildings, (std::map<u16, u16>{{10, 3}, {11, 2}}));
    // Three numbers where two belong void the entry. Building 9 has the right two and keeps its
    // count.
    EXPECT_EQ(second->Upgrade_item.id, 0);
    EXPECT_EQ(second->BindHero, 1803);
    // War_Type and AOE_Type share one number as its digits: 2 * 10 + 3.
    EXPECT_EQ(second->WarAoeType, 23);
    EXPECT_EQ(second->Detonate, 7);
    EXPECT_FALSE(StaticDB::GetBuildLvlInfo(1, 0) || StaticDB::GetBuildLvlInfo(1, 3) || StaticDB::GetBuildLvlInfo(2, 1));
    EXPECT_EQ(StaticDB::GetCityCentreInfo(), StaticDB::GetBuildInfo(1));

    EXPECT_EQ(StaticDB::GetBuildInfo(9)->Type, 1);  // the first of two buildings with this id counts
    EXPECT_EQ(StaticDB::GetBuildLvlInfo(9, 1)->Upgrade_item.count, 2);
    EXPECT_TRUE(StaticDB::GetBuildLvlInfo(9, 1)->Number_Of_Buildings.empty());
    EXPECT_EQ(needs(9, 2), (std::vector<std::array<i32, 3>>{{101, 1, 5}, {102, 2, 3}}));
    // The part {1,2} lacks its third number and is dropped.
    EXPECT_EQ(needs(9, 3), (std::vector<std::array<i32, 3>>{{101, 2, 8}}));
    EXPECT_TRUE(needs(9, 4).empty());
    // The empty list of copy 4 doesn't end the reading, so copy 5 still gets its condition.
    EXPECT_EQ(needs(9, 5).size(), 1u);

    EXPECT_EQ(StaticDB::GetAddQueueCredit(0), 500);
    EXPECT_EQ(StaticDB::GetAddQueueCredit(1), 9999999);
    EXPECT_TRUE(StaticDB::GetBuildingSellTip(1) && !StaticDB::GetBuildingSellTip(9));
}

TEST(Buildings, BindHeroesByExperience) {
    Package package;
    package.write("kq_data/BuildingBindHero.xml",
                  R"(<b><g Type1="1" Type2="2"><l Exp="0"/><l Exp="50"/><l Exp="50"/><l Exp="120"/></g>
        <g Type1="1" Type2="2"><l Exp="9"/></g><g Type1="0" Type2="0"/></b>)");
    const auto level = [](const T_BuildingBindHeroLevelInfo* info) { return info ? info->Lvl : 0; };
    // Thresholds are 0, 50, 50 and 120. With 60 both fifties are reached and the first of them
    // counts, hence level 2, and -1 gets the highest level.
    for (auto [exp, expected] : {std::pair(60, 2), {49, 1}, {500, 4}, {-1, 4}})
        EXPECT_EQ(level(StaticDB::GetBuildingBindHeroLevelInfo(1, 2, exp)), expected) << exp;
    // After the last level the next one is that level itself, so 4 stays 4.
    for (auto [now, next] : {std::pair(0, 1), {1, 2}, {4, 4}})
        EXPECT_EQ(level(StaticDB::GetBuildingBindHeroLevelInfoNext(1, 2, now)), next) << now;
    EXPECT_FALSE(StaticDB::GetBuildingBindHeroLevelInfoNext(0, 0, 1));
    // The last group that has this level counts.
    EXPECT_EQ(StaticDB::GetBuildingBindHeroLevelInfoByLevel(1, 2, 1)->Exp, 9);
    // The second group has no level 4, so the first one's still counts.
    EXPECT_EQ(StaticDB::GetBuildingBindHeroLevelInfoByLevel(1, 2, 4)->Exp, 120);
    EXPECT_FALSE(StaticDB::GetBuildingBindHeroLevelInfoByLevel(1, 2, 0));
    for (auto [grade, exp] : {std::pair(1, 1), {9, 3728}, {12, 3728}, {-1, 3728}, {0, 0}})
        EXPECT_EQ(StaticDB::GetHeroBindBuildingExp(grade, 0), exp) << grade;
}

TEST(Buildings, OfTheAllianceFollowThoseOfTheCity) {
    Package package;
    package.write("kq_data/Building.xml", R"(<b><b Id="222" Type="9"/></b>)");
    package.write(
        "kq_data/ConsortiaHomes.xml",
        R"(<b><b Id="1"><l SkillID="8" Upgrade_Condition="5,2;6,3" Number_Of_Buildings="2,1;2,4"/></b><b Id="2" Type="1"/></b>)");
    const T_BuildLvlInfo* level = StaticDB::GetBuildLvlInfo(221, 1);
    ASSERT_TRUE(level);
    EXPECT_EQ(level->SkillId, 8);
    // Ids inside the lists move as well: 6 + 220 = 226. Below, 2 becomes 222, and of its two
    // amounts the later, 4, wins.
    EXPECT_EQ(level->Upgrade_Condition.at(1).id, 226);
    EXPECT_EQ(level->Number_Of_Buildings, (std::map<u16, u16>{{222, 4}}));
    // The alliance's building wins over the city's row with the same id, whose Type is 9.
    EXPECT_EQ(StaticDB::GetBuildInfo(222)->Type, 1);  // the first of two buildings with this id counts
}
