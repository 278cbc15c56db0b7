/*
 * Writes small skill, buffer and summon tables into a package and checks the rows StaticDB makes
 * of them. The expectations sit in one lambda, which CheckParsedAndCached gets together with the
 * skill table's path.
 */
#include "Classes/DBC/StaticDB_Skill.h"

#include "tests/support/TableCache.h"

TEST(Skills, AreReadFromTheirFileOrItsCache) {
    Package package;
    package.write("kq_data/Skill.xml", R"(<s BufferAppend="102x1">
        <s Id="11" Lvl="1" Mark="1" Width="5" BufferType="7,8,9" BufferValue="50" Trigger="12" Race="1,3,9" DispelEffect="0,2" Ignore="10,60" Icon="abcdefghi"/>
        <s Id="12" Lvl="2" Mark="1" CD="900" Cast_cooldownTime="100" TargetBuffer="4,20;5,30;6,40" Enhance="-30"/>
        <s Id="11" Lvl="9" Mark="1"/>
        <s Id="13" Lvl="2" Mark="1" Cast_cooldownTime="100"/></s>)");
    package.write(
        "kq_data/Buffer.xml",
        R"(<b><b ID="1" Mark="5" Race="0,2"/><b ID="2"/><b ID="3" Mark="5"/><b ID="4" Mark="5" Level="9"/></b>)");
    package.write("kq_data/Summon.xml", R"(<s><s ID="1" Pos="3,4;5,6"/></s>)");
    const auto check = [] {
        const T_SkillInfo* skill = StaticDB::GetSkillInfo(11);
        // Half of Width is rounded up: 5 becomes 3.
        EXPECT_EQ(skill->halfWidth, 3);
        EXPECT_EQ(skill->BufferValue, (std::array<i32, 4>{50, 50, 50, 0}));
        EXPECT_EQ(skill->Race, 0b101);
        // A listed 2 sets bit 1, while 0 goes to the top bit: 0x8000 + 0x2. In the buffer's Race
        // below, 0 is bit 7.
        EXPECT_EQ(skill->DispelEffect, 0x8002);
        EXPECT_EQ(skill->Ignore, 2);
        EXPECT_EQ(skill->Ignore2, 4);
        EXPECT_STREQ(skill->Icon.data(), "abcdefg");
        EXPECT_EQ(StaticDB::GetSkillInfo(12)->cooldown, 0);  // another skill triggers this one
        // The second numbers of the first two entries; the third entry finds no room.
        EXPECT_EQ(StaticDB::GetSkillInfo(12)->TargetBufferValue, (std::array<u16, 2>{20, 30}));
        EXPECT_EQ(StaticDB::GetSkillInfo(13)->cooldown, 100);
        EXPECT_EQ(StaticDB::GetSkillInfo(1, 2)->Id, 12);  // the first skill of its level
        // The second row with Id 11 is dropped as a duplicate, so level 9 stays empty.
        EXPECT_FALSE(StaticDB::GetSkillInfo(1, 9));
        // Positions in "102x1" count from 0: position 2 holds 2 and position 4 holds 1.
        EXPECT_EQ(StaticDB::GetBufferAppend(2) * 10 + StaticDB::GetBufferAppend(4), 21);
        EXPECT_EQ(StaticDB::GetBufferAppend(32), 0);
        EXPECT_EQ(StaticDB::GetBufferInfo(1)->Race, 0x82);
        EXPECT_EQ(StaticDB::GetBufferInfo(2)->Mark, 2);
        // Row 3 names no Level and gets 2 as the second row with Mark 5.
        EXPECT_EQ(StaticDB::GetBufferInfo(3)->Level, 2);
        EXPECT_EQ(StaticDB::GetBufferInfo(4)->Level, 9);
        EXPECT_EQ(StaticDB::GetSummonInfo(1)->Pos, (std::array<u8, 2>{3, 4}));
        EXPECT_EQ(StaticDB::GetSummonInfo(1)->BindSite, 1);
    };
    CheckParsedAndCached("kq_data/Skill.xml", check);
}
