/*
 * Feeds small tables to StaticDB and checks how talents, their handbook and the top levels are
 * read and combined. Talents can be looked up at once, but the handbook needs Init and
 * _initData(77) first. The top levels are found by level only after GetHeroTopLevelAttr has been
 * called.
 */
#include "Classes/DBC/StaticDB_Talent.h"

#include "Classes/DBC/StaticDB.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "tests/support/Package.h"

TEST(Talents, AndTheirHandbook) {
    Package package;
    package.write(
        "kq_data/Talent.xml",
        R"(<t Cash="20"><List Id="1" Mark="4" SkillID="7" Refresh="0"/><List Id="1" Mark="4" SkillID="7,8"/><LevelUp Id="1" NextId="2"/><Other Id="3"/></t>)");
    package.write(
        "kq_data/Skill.xml",
        R"(<s><s Id="1" Mark="1" Lvl="1"/><s Id="2" Mark="1" Lvl="2"/><s Id="3" Mark="2" Lvl="1"/><s Id="4" Mark="1" Lvl="2"/></s>)");
    package.write(
        "kq_data/TalentManual.xml",
        R"(<m><m SkillID="1" Order="3"/><m SkillID="2"/><m SkillID="3" Order="1"/><m SkillID="4" Order="2"/></m>)");
    // Here the later row of an Id wins, so SkillID is 7,8 and not 7.
    EXPECT_EQ(StaticDB::GetTalentInfo(1)->SkillID, (std::array<u16, 2>{7, 8}));
    EXPECT_FALSE(StaticDB::GetTalentInfo(1)->Refresh || StaticDB::GetTalentInfo(3));
    EXPECT_EQ(StaticDB::GetTalentMaxLvl(4), 2);
    EXPECT_EQ(StaticDB::GetTalentUpgradeInfo(1)->NextId, 2);

    EXPECT_TRUE(StaticDB::GetTalentManualInfos().empty());  // read by the loading screen only
    StaticDB::Init();
    EXPECT_TRUE(StaticDB::_initData(77));
    std::vector<i32> openings;
    for (const TalentManualInfo* row : StaticDB::GetTalentManualInfos()) openings.push_back(row->SkillID);
    // Sorted by Order 1, 2, 3; skill 2 has no Order and is left out.
    EXPECT_EQ(openings, (std::vector<i32>{3, 4, 1}));
    EXPECT_EQ(StaticDB::GetTalentManualSkillInfoByLvl(1, 2)->SkillID, 4);  // from the family's last group
    // Skill 1 has this level and a handbook entry, yet isn't found, as it isn't in that last
    // group.
    EXPECT_FALSE(StaticDB::GetTalentManualSkillInfoByLvl(1, 1));
}

TEST(TopLevels, AddUp) {
    Package package;
    package.write(
        "kq_data/TopLevel.xml",
        R"(<t><t ID="1" Lv="1" HP="10" GS="5" Cost="5,101,3;5,102"/><t ID="2" Lv="1" Attack="7"/><t ID="3" Lv="2" Crit="4" GS="6"/></t>)");
    EXPECT_FALSE(StaticDB::GetTopLevelInfoByLvl(1));  // the table isn't loaded yet
    std::array<u32, 7> attributes;
    EXPECT_TRUE(StaticDB::GetHeroTopLevelAttr(attributes.data(), 0));
    EXPECT_EQ(attributes, (std::array<u32, 7>{}));
    StaticDB::GetHeroTopLevelAttr(attributes.data(), 9);
    // Level 9 is beyond the table and gets the sum of its rows.
    EXPECT_EQ(attributes, (std::array<u32, 7>{10, 7, 0, 0, 0, 0, 4}));
    // The second cost, 5,102, has no amount and is dropped.
    EXPECT_EQ(StaticDB::GetTopLevelInfoByLvl(1)->Cost.size(), 1u);
    EXPECT_EQ(StaticDB::GetVecTopLevelByLvl(2).size(), 2u);
    // Level 2 gets the GS of level 1, which is 5, without its own 6.
    EXPECT_EQ(StaticDB::GetAddBattlePowerByTopLevel(2), 5);
}
