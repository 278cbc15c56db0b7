// Monsters that come in waves.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "map/INode.h"
#include "tests/support/Game.h"

TEST(Waves, ComeWhenTheyAreDueAndAreOverThen) {
    Game game;
    game.enterCity();
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battle->InitRegionInfo(7);
    const auto attackers = [&](auto& list) { return int(list.size()); };
    EXPECT_TRUE(battles->CheckTeamDefendFrame(6)) << "there are none";

    // The battle asks for waves every sixth frame. The second wave is due between two questions.
    TeamDefendFrame::m_pThis->SetMonsterRushes(
        {{12, {{1, 3, 1}}, {}}, {15, {{1, 9, 1}}, {}}, {24, {}, {{11, 500, 0, 2, 5, 1}}}});
    // Each step gives the frame, whether the waves are over, and the soldiers and heroes on the
    // field by then. The nine soldiers due at 15 don't appear at 18 or later. The heroes come at
    // 24, but only the question at 30 is told that nothing is left.
    const std::tuple<int, bool, int, int> steps[] = {
        {6, false, 0, 0}, {12, false, 3, 0}, {18, false, 3, 0}, {24, false, 3, 2}, {30, true, 3, 2}};
    for (auto [frame, isOver, soldiers, heroes] : steps) {
        // This call also brings in the wave that is due, so it must come before the counting.
        EXPECT_EQ(battles->CheckTeamDefendFrame(frame), isOver) << frame;
        EXPECT_EQ(attackers(battle->policy.GetHumanList(Camp_Attacker)), soldiers) << frame;
        EXPECT_EQ(attackers(battle->GetAttackHeroList()), heroes) << frame;
    }
    for (const CBaseObject* hero : battle->GetAttackHeroList()) {
        const INode* node = hero->GetINode();
        // Stops the test here if a hero isn't set to move, since the next line reads through both
        // pointers.
        ASSERT_TRUE(node && node->moveState);
        EXPECT_EQ(int(node->moveState->speed), StaticDB::GetHeroInfo(hero->baseId)->Move_Speed) << "it keeps up";
    }
}
