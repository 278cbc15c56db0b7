// Waves, sites and troops that the Ramparts and the Battle of Cards read from their tables.
#include "battle/SceneArenaRoad.h"

#include "battle/CardBattleInfo.h"
#include "battle/TowerDefenceInfo.h"
#include "tests/support/Package.h"

TEST(ArenaRoads, WavesOfMonstersComeByFrames) {
    Package package;
    package.write("kq_data/TowerDefence.xml",
                  R"(<T><Level Id="3" Time="90000" DefendPoint="20" HeroNum="4">
                         <S Type="1"><R Id2="2" Road="7,8"/><R Id2="2" Road="9"/></S>
                         <S Type="2"><R Id2="5" PosX="1" PosY="2" Level="3"/></S>
                         <S Type="3">
                             <W StartTime="1000" WaveTime="500" RoadId="2" MonsterCopy="3" Monster="11,5,101;12,6,102"/>
                             <W StartTime="2000" WaveTime="0" RoadId="2" MonsterCopy="150" Monster="13,7,103"/>
                         </S>
                     </Level><Level Id="3" Time="1000"/></T>)");
    // Level 3 stands twice in the table, and the first entry counts: 90000 ms are 90 seconds, not
    // 1. Rows of a road with the same Id2 are joined in their order.
    const T_TowerDefenceInfo* level = SceneArenaRoad::GetTowerDefenceInfo(3);
    ASSERT_TRUE(level);
    EXPECT_EQ(level->seconds, 90);
    EXPECT_EQ(level->roads.at(2), (std::vector<u16>{7, 8, 9}));
    EXPECT_EQ(level->sites.at(0).level, 2);
    std::vector<std::pair<int, int>> first;
    for (const auto& [frame, monsters] : level->schedule)
        for (const T_TDMonsterIndex& one : monsters)
            if (one.wave == 1) first.emplace_back(frame, one.monster);
    // Times become frames at 30 a second: the start at 1000 ms is frame 30, and 500 ms are 15
    // frames. Three copies of two monsters take turns, so the sixth comes at 30 + 5 * 15 = 105.
    const std::vector<std::pair<int, int>> expected{{30, 0}, {45, 1}, {60, 0}, {75, 1}, {90, 0}, {105, 1}};
    EXPECT_EQ(first, expected);
    EXPECT_EQ(level->schedule.at(60).size(), 2u) << "one of the second wave, which comes once";
    // Waves are numbered from 1, monsters from 0, so this is the second monster of the first wave.
    EXPECT_EQ(level->waves.at(1).monsters.at(1).talent, 102);
    EXPECT_FALSE(SceneArenaRoad::GetTowerDefenceInfo(4));
}

TEST(ArenaRoads, CardsAreOpposedByTroops) {
    Package package;
    package.write("kq_data/Unearthly.xml",
                  R"(<U RestoreSpeed="40" MaxPoint="0" HeightCell="7"><G><K KindId="4" LeftId="1" RightId="2">
                         <B MoldType="9" BuildTroops="50" BuildingID="3" Level="1" PosX="5" PosY="6"/>
                     </K></G></U>)");
    package.write("kq_data/Unearthly_Card.xml",
                  R"(<C><G MoldType="1"><C ID="21" Type="2" Cost="3"/></G>
                        <G MoldType="2"><C Camp="1" Repress="3,4"/><C Camp="2" Repress="5"/><C Camp="9" Repress="1,1"/></G></C>)");
    package.write("kq_data/Unearthly_Troops.xml",
                  R"(<T><G ID="6" IntervalTime="2"><T SoldierID="21" Level="1"/><T SoldierID="99"/>
                            <T SoldierID="21" Level="2" Repeat="2"/></G>
                        <G ID="7" TroopsType="1"><T SoldierID="21"/></G></T>)");
    // Seconds become milliseconds, a MaxPoint of 0 becomes 10, and half of 7 cells is rounded down
    // to 3.
    EXPECT_EQ(SceneArenaRoad::GetUnearthlyInfo().restoreTime, 40000);
    EXPECT_EQ(SceneArenaRoad::GetUnearthlyInfo().MaxPoint, 10);
    EXPECT_EQ(SceneArenaRoad::GetUnearthlyInfo().halfHeight, 3);
    ASSERT_TRUE(SceneArenaRoad::GetSweepBuildInfo(4));
    EXPECT_EQ(SceneArenaRoad::GetSweepBuildInfo(4)->buildings.at(0).stock, 50);
    // The pair is packed into one number, the first in the higher byte: 3 * 256 + 4 = 772. Camp 2
    // has a single number instead of a pair and gets 0, and so does camp 9 despite its pair.
    EXPECT_EQ(SceneArenaRoad::GetSweepRepress(1), 772u);
    EXPECT_EQ(SceneArenaRoad::GetSweepRepress(2), 0u);
    EXPECT_EQ(SceneArenaRoad::GetSweepRepress(9), 0u);
    const T_SweepMonsterInfo* group = SceneArenaRoad::GetSweepMonsterInfo(6);
    ASSERT_TRUE(group);
    EXPECT_EQ(group->troops.size(), 2u) << "the unknown card is left out";
    // An interval of 2 seconds is 60 frames. The unknown card takes neither an index nor a turn,
    // so the third entry is troop 1, and its two repeats come at 60 and 120.
    const std::map<int, std::vector<u16>> schedule{{0, {0}}, {60, {1}}, {120, {1}}};
    EXPECT_EQ(group->schedule, schedule);
    EXPECT_EQ(SceneArenaRoad::GetSweepMonsterInfo(7)->schedule.at(T_SweepMonsterInfo::AtOnce).size(), 1u);
}
