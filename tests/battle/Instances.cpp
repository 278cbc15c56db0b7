// Which objects attack by themselves, and how much damage of an attack arrives.
#include "Classes/Logic/Game/GameInstanceManager.h"
#include "battle/ParaManager.h"
#include "tests/support/Game.h"
#include "tests/support/Package.h"

TEST(Instances, ACampIsTheOneThatMostBelongTo) {
    Game game;
    game.enterCity();
    // Each case pairs hero ids with the expected result. A tie such as {11, 21} yields -1, just
    // like no heroes at all, while {21, 31, 11, 31} yields 3 because two of its four agree.
    const std::pair<std::vector<int>, int> cases[] = {
        {{}, -1}, {{11}, 1}, {{11, 21}, -1}, {{11, 21, 61}, 1}, {{21, 31, 11, 31}, 3}, {{60000}, -1}};
    for (const auto& [heroes, race] : cases) EXPECT_EQ(GameInstanceManager::GetProtectorRace(heroes), race);
    EXPECT_FALSE(GameInstanceManager::GetProtectorData({}));
}

TEST(AttackRatios, ComeFromTheirFileAsFarAsItGoes) {
    Package package;
    package.write("kq_data/AttackRatio.xml",
                  R"(<r><r AttackType="1" Ratio="5,6,7"/><r AttackType="6" Ratio="9"/></r>)");
    ParaManager ratios;
    // The file gives three of the six numbers, so the last three places keep the default of 100.
    EXPECT_EQ(ratios.GetRatios()[1], (std::array<u16, 6>{5, 6, 7, 100, 100, 100}));
    EXPECT_EQ(ratios.GetRatios()[0][0], 100);
    // The loaded table holds 7 in this place, so the static call doesn't answer from `ratios`.
    EXPECT_EQ(ParaManager::GetAttackRatio(1, 2), 150);
    EXPECT_EQ(ParaManager::GetAttackRatio(6, 0), 0);
}
