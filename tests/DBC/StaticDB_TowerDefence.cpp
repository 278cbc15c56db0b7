/*
 * Reads three stages of a tower defence table and checks what Player_GameSystem and StaticDB tell
 * about their sites, rounds, monsters and roads.
 */
#include "Classes/DBC/StaticDB_TowerDefence.h"

#include "Classes/Logic/Game/Player_GameSystem.h"
#include "tests/support/Package.h"

TEST(TowerDefenceStages, TellTheirSitesWavesAndMonsters) {
    Package package;
    package.write("kq_data/TowerDefence.xml", R"(<Stages><Stage Id="3" herostone="1,5;2;2,6" MonsterTypeTip="5,3,0,5,9">
        <Group Type="2"><Node Id2="7" PosX="4" PosY="9"/></Group>
        <Group Type="3"><Node Id2="1" Monster="101,2;0;102"/><Node Id2="2" RoadId="4"/></Group>
        <Group Type="2"><Node Id2="8" PosX="9" PosY="4"/></Group></Stage>
        <Stage Id="4" MonsterTypeTip="1,2,3,4,5,6,7"><Group Type="1"><Node Id2="4" Road="8,0,9"/></Group></Stage>
        <Stage Id="5"/></Stages>)");
    using Modes = Player_GameSystem;
    // A site is found by PosX and PosY across both Type 2 groups; with no match the answer is 0.
    EXPECT_EQ(Modes::GetTDBuildID(3, 9, 4), 8);
    EXPECT_EQ(Modes::GetTDBuildID(3, 4, 4), 0);
    EXPECT_EQ(Modes::GetTDMonsterRound(3), 2);
    // Sorted, without the 0 and the second 5.
    EXPECT_EQ(Modes::GetTDMonsterKind(3), (std::vector{3, 5, 9}));
    EXPECT_EQ(Modes::GetTDMonsterKind(4), (std::vector{2, 3, 4, 5, 6, 7}));
    // The lone 2 between the pairs is dropped.
    EXPECT_EQ(StaticDB::GetTowerDefence(3)->herostone, (std::vector{1, 5, 2, 6}));
    // The first number of an entry is kept, and the entry 0 is skipped.
    EXPECT_EQ(StaticDB::GetTowerDefenceInfos(3, 3)->at(1).Monster, (std::vector{101, 102}));
    EXPECT_EQ(*StaticDB::GetTowerDefencePath(4, 4), (std::vector{8, 9}));
    EXPECT_EQ(StaticDB::GetTowerDefencePath(3, 7), nullptr);
    // A stage without groups has no row.
    EXPECT_EQ(StaticDB::GetTowerDefence(5), nullptr);
}
