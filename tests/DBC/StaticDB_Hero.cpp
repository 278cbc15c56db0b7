/*
 * Checks how hero rows are cleaned up while they are read, and how experience turns into levels.
 * Heroes of Race 12 take their thresholds from Donate.xml, the others from the two level tables.
 * Levels, the experience still needed and the skill levels all rest on the same thresholds, so the
 * second test runs them over one set of files.
 */
#include "Classes/DBC/StaticDB_Hero.h"

#include "Classes/DBC/StaticDB_Consortia.h"
#include "tests/support/TableCache.h"

TEST(Heroes, AreReadFromTheirFileOrItsCache) {
    Package package;
    package.write("kq_data/Hero.xml", R"(<h NeedCash="100" MaxChargeHeroNum="20">
        <h Id="30" Mark="3" Star="1" Race="3" Icon_a="abcdefghij" Natural="1,2,3,4,5" Attack_Speed="0" Attack_Sound="0" UnFight="2" Quality_Type="1.5"/>
        <h Id="20" Mark="3" Star="1" Race="3" Icon_a="abcdefg" Awake="1" Natural="7" Attack_Sound="9" MP_gain="50" probability="-1"/>
        <h Id="40" Mark="3" Awake="2" Race="12" MaxLvl="3"/><h Id="0" Mark="9"/><h Id="20" Mark="3" Star="1" Race="5" Icon_a="abcdefg" Awake="1" MaxLvl="7"/></h>)");
    const auto check = [] {
        const T_HeroInfo* hero = StaticDB::GetHeroInfo(30);
        // Icon names are cut to seven characters. This makes the icons of heroes 30 and 20 equal,
        // and the lookup by icon below answers 20.
        EXPECT_STREQ(hero->Icon_a.data(), "abcdefg");
        // The fifth number has no place and is dropped.
        EXPECT_EQ(hero->Natural, (std::array<i16, 4>{1, 2, 3, 4}));
        // Speeds and gain that are 0 or absent get defaults, which add up to 2100.
        EXPECT_EQ(hero->Attack_Speed + hero->Move_Speed + hero->MP_gain, 2100);
        EXPECT_EQ(hero->Attack_Sound, -1);
        // Kept as a flag, so the 2 of the file becomes 1.
        EXPECT_EQ(hero->UnFight, 1);
        EXPECT_EQ(hero->Quality_Type, 1.5);
        EXPECT_EQ(StaticDB::GetHeroInfo(20)->MaxLvl, 7);  // the later of two heroes with this id counts
        EXPECT_FALSE(StaticDB::GetHeroInfo(0));
        EXPECT_FALSE(StaticDB::GetHeroInfoByMark(9));
        // Heroes 30, 20 and 40 share this mark; the answer is 20, although 30 stands first in the
        // file.
        EXPECT_EQ(StaticDB::GetHeroInfoByMark(3)->Id, 20);
        EXPECT_EQ(StaticDB::GetAwakeHeroInfo(3)->Id, 20);
        EXPECT_EQ(StaticDB::GetHeroIDByIcon("abcdefg"), 20);
        EXPECT_EQ(StaticDB::GetHeroIDByIcon("x"), 0);
        EXPECT_EQ(StaticDB_Consortia::GetGuideHeroInfo(40), StaticDB::GetHeroInfo(40));
        EXPECT_EQ(StaticDB::GetHeroSettings().MaxChargeHeroNum, 20);
    };
    CheckParsedAndCached("kq_data/Hero.xml", check);
}

TEST(Heroes, GrowByTheirThresholds) {
    Package package;
    package.write(
        "kq_data/Hero.xml",
        R"(<h><h Id="1" MaxLvl="3"/><h Id="2" MaxLvl="9" Quality="2"/><h Id="3" MaxLvl="3" Race="12"/><h Id="4" Quality="4"/></h>)");
    package.write(
        "kq_data/HeroLevels.xml",
        R"(<l Num="4"><List1 Exp="300"/><List0 Exp="100"/><List3 Exp="600"/><List4 Exp="1"/><List00 Exp="1"/></l>
        <r><r Revive="10,5"/><r Revive="1,2,3"/><r/><r Revive="20,7"/></r>)");
    package.write("kq_data/HeroSkillLevels.xml",
                  R"(<s Quality_Purple="1.5"><s Exp="10"/><s Exp="20"/><s Exp="0"/><s Exp="40"/></s>)");
    package.write("kq_data/Donate.xml",
                  R"(<d><Level Num="4"><List0 Exp="100"/><List1 Exp="300"/><List2 Exp="0"/><List3 Exp="900"/></Level>
        <SkillLevel><a Exp="10"/><a Exp="20"/><a Exp="30"/></SkillLevel></d>)");
    struct Case {
        u16 hero;
        u32 exp;
        int level, skillLevel;
    };
    // Hero 1 stops at its MaxLvl of 3 however much it has. Hero 2 needs half as much again for
    // skills, 15 and 30, so 29 is still level 2. Hero 4 has no MaxLvl and stays at 0, and hero 9
    // doesn't exist.
    const Case cases[] = {{1, 0, 1, 1},  {1, 25, 1, 3}, {1, 300, 3, 3},  {1, 10000, 3, 3}, {2, 10000, 4, 3},
                          {2, 29, 1, 2}, {3, 25, 1, 3}, {3, 1000, 3, 3}, {4, 1000, 0, 1},  {9, 1000, 0, 0}};
    for (const auto& [hero, exp, level, skillLevel] : cases) {
        EXPECT_EQ(StaticDB::GetHeroLevel(hero, exp), level) << hero << " with " << exp;
        EXPECT_EQ(StaticDB::GetHeroSkillLevel(hero, exp), skillLevel) << hero << " with " << exp;
    }
    // Asks for levels 0 to 3 and for 7, which lies beyond the tables.
    const auto needed = [](auto get, u16 hero) {
        std::vector<u32> exps;
        for (u8 level : {0, 1, 2, 3, 7}) exps.push_back(get(hero, level));
        return exps;
    };
    // List2 is missing, so level 3 needs 0. List4 and List00 aren't used.
    EXPECT_EQ(needed(StaticDB::GetHeroUpgradeExp, 1), (std::vector<u32>{0, 100, 300, 0, 0}));
    EXPECT_EQ(needed(StaticDB::GetHeroSkillUpgradeExp, 1), (std::vector<u32>{40, 10, 20, 40, 40}));
    // Quality 2 multiplies 10 and 20 by 1.5, but the 40 at the end stays as it is.
    EXPECT_EQ(needed(StaticDB::GetHeroSkillUpgradeExp, 2), (std::vector<u32>{40, 15, 30, 40, 40}));
    EXPECT_EQ(needed(StaticDB::GetHeroUpgradeExp, 3), (std::vector<u32>{0, 100, 300, 0, 900}));
    EXPECT_EQ(needed(StaticDB::GetHeroSkillUpgradeExp, 3), (std::vector<u32>{0, 10, 20, 30, 30}));
    EXPECT_EQ(StaticDB::GetHeroMaxSkillExp(3), 20u);
    // Asks for 0, 5, 10, 15 and 35. Up to 10 the answer is 5, then 7, also beyond 20. The row with
    // three numbers is dropped, or 0 would find its 2.
    EXPECT_EQ(needed([](u16, u8 level) { return StaticDB::GetHeroRevive(level * 5); }, 1),
              (std::vector<u32>{5, 5, 5, 7, 7}));
}
