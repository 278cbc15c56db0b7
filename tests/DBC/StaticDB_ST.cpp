/*
 * Checks the sand table's levels, prices, monster teams, bosses and skills. Its tables are loaded
 * in steps by InitData and not by the lookups here, so both tests go through loadAll before they
 * check what was read. Unknown ids mostly give a default instead of an error.
 */
#include "Classes/DBC/StaticDB_ST.h"

#include "tests/support/Package.h"

// Writes a bare root element for each of the five files, then puts the given texts over some of
// them, so a test names only what it needs. The bound on step ends the loop should loading never
// finish; a failed ASSERT leaves just this function, not the test.
static void loadAll(const Package& package, std::initializer_list<std::pair<const char*, const char*>> files) {
    for (const char* name : {"STL_Plot", "STL_LevelExp", "STL_Monster", "STL_BuySP", "STL_RandomEvent"})
        package.write(std::string("kq_data/") + name + ".xml", "<empty/>");
    for (auto [name, text] : files) package.write(std::string("kq_data/") + name + ".xml", text);
    int step = 0;
    while (!StaticDB_ST::InitData(step)) ASSERT_LT(step, StaticDB_ST::m_nRegistCount);
}

TEST(SandTable, LevelsPlotsAndPrices) {
    Package package;
    // Asked before loading, the top level is 1.
    EXPECT_EQ(StaticDB_ST::GetTopLevel(), 1);
    loadAll(package,
            {{"STL_LevelExp", R"(<l><l Exp="0"/><l Level="2" Exp="100"/><l Level="3" Exp="300"/></l>)"},
             {"STL_Plot",
              R"(<p><p Id="1" NeedLv="3"/><p Id="2" NeedLv="4"/><p Id="3" NeedLv="5"/><p Id="3" NeedLv="9"/></p>)"},
             {"STL_BuySP", R"(<s RestoreSP="20"><s NeedGems="10"/><s NeedGems="30"/></s>)"}});
    // A level begins exactly at its Exp: 299 is still 2 and 300 is 3. Past the last row the level
    // stays 3.
    for (auto [exp, level] : {std::pair(0, 1), {100, 2}, {150, 2}, {299, 2}, {300, 3}, {5000, 3}})
        EXPECT_EQ(StaticDB_ST::GetSandTableLvl(exp), level) << exp;
    std::map<u16, T_STL_PLOT> plots;
    StaticDB_ST::GetAdditionPlots(plots, 3, 5);
    EXPECT_EQ(plots.size(), 2u);
    // Numbers outside the two rows get a price of 99999999.
    for (auto [bought, price] : {std::pair(-1, 99999999), {0, 10}, {1, 30}, {2, 99999999}})
        EXPECT_EQ(StaticDB_ST::GetBuySPNeedCredit(bought), price) << bought;
    EXPECT_EQ(StaticDB_ST::GetSTPowerLimit(), 5000);
}

TEST(SandTable, MonstersAndBosses) {
    Package package;
    loadAll(package,
            {{"STL_Monster",
              R"(<m><t Id="1" UseGems="7" Monster="12,5001,3;10,7,1;19,8,3;1,2"/><t Id="2" Monster="1,7,0"/></m>)"},
             {"STL_RandomEvent", R"(<e><b TypeId="1"><b ID="4"><d BuffType="8"/></b></b>
                          <b TypeId="3"><b ID="1200"><d MonsterId="301,302;9,9" NUM="1,5,6" Reward="0,1,100#5,2,1;0,3,50" BOSS_Version="7"/></b>
                              <b ID="12"><d MonsterId="301,302" SelfRewardItemId="4,2;" SelfRewardcurrency="3,100;4,100" BOSS_text="5;;6" BOSS_Version="1000"/></b><b ID="13"/></b>
                          <b TypeId="4"><g><s WarehouseID="3" SkillID="1,2"/></g></b></e>)"}});
    StaticDB_ST::MonsterTeam team;
    StaticDB_ST::GetSTMonsterTeam(1, team);
    // The places 12 and 19 land at 1 and 8, eleven lower, while 10 lands at 0. The last piece,
    // "1,2", is incomplete.
    EXPECT_EQ(team[0].id, 7);
    EXPECT_EQ(team[1].id, 5001);
    EXPECT_EQ(team[8].id, 8);
    // The head is drawn at random, so a hundred draws are collected in sets to see every possible
    // one. In team 1 only the monsters whose third number is 3 turn up.
    std::set<i32> heads, weakHeads;
    for (int i = 0; i < 100; ++i)
        heads.insert(StaticDB_ST::GetSTMonsterTeamHead(1)), weakHeads.insert(StaticDB_ST::GetSTMonsterTeamHead(2));
    EXPECT_EQ(heads, (std::set{5001, 8}));
    EXPECT_EQ(weakHeads, (std::set{209, 7}));
    EXPECT_EQ(StaticDB_ST::GetSTMonsterTeamHead(3), 0);
    // Team 1 costs its 7, and the unknown team 3 makes up the other 10.
    EXPECT_EQ(StaticDB_ST::GetGodKillSTMosterCost(1) + StaticDB_ST::GetGodKillSTMosterCost(3), 17);

    const T_ST_Boss* event = StaticDB_ST::GetSTBossInfo(1200);
    // Both rows list 301 and 302 first, but 1200 gets 301 and 12 gets 302.
    EXPECT_EQ(event->MonsterId, 301);
    // NUM sets the count of tiers. Reward is split at # and matched by place, so the third tier
    // has none.
    ASSERT_EQ(event->tiers.size(), 3u);
    EXPECT_EQ(event->tiers[1].Num, 5);
    EXPECT_EQ(event->tiers[1].Reward.at(1).amount, 50);
    EXPECT_TRUE(event->tiers[2].Reward.empty());
    const T_ST_Boss* boss = StaticDB_ST::GetSTBossInfo(12);
    EXPECT_EQ(boss->MonsterId, 302);
    EXPECT_TRUE(boss->tiers.empty());
    ASSERT_EQ(boss->rewards.size(), 2u);
    EXPECT_EQ(boss->rewards[0].kind, 9);
    EXPECT_EQ(boss->rewards[1].kind, 1);
    EXPECT_EQ(boss->BOSS_text, (std::vector<i32>{5, 6}));
    // A boss without details is still found, with 0 for its monster.
    EXPECT_EQ(StaticDB_ST::GetSTBossInfo(13)->MonsterId, 0);
    // The 7 comes from row 1200; the greater 1000 of row 12 isn't used.
    EXPECT_EQ(StaticDB_ST::GetBossVersion(), 7);
    EXPECT_EQ(StaticDB_ST::GetSTBattleBuffInfo(4)->BuffType, 8);
    EXPECT_EQ(StaticDB_ST::GetSTBossSkill(3)->SkillID.size(), 2u);
}
