/*
 * Plays through the fall of a boss: a vortex opens, its balls take on colours and are gathered or
 * swallowed, and the boss rises stronger when the vortex closes. The fixture stuns both fighters,
 * so that the course depends on the frames run and on what a test does itself. The vortex lasts
 * about 300 frames, which is why tests look at 290 and again at 320.
 */
#include "battle/SceneBattleTemplate.h"
#include "tests/battle/Battlefield.h"

using F = Battlefield;

namespace {

// A boss against a hero, with a vortex for ten seconds where the boss falls, and balls that all become blue.
struct EnergyBallsTest : testing::Test {
    EnergyBallsTest() {
        boss = field.defend(F::Boss, 22, 22);
        field.start(State_WorldBossUndead);
        hero = field.attack(F::Fighter, 3, 40);
        for (CBaseObject* object : {boss, hero}) object->spell.SetObjectState(Buff_Stunned);
        field.run(30);
    }
    void fall() {
        // Setting the hit points deals no blow, so the loss is reported by hand, and the vortex
        // starts at a known frame.
        boss->SetCurrHP(0);
        field.battle.FightLoss(boss);
    }
    // Collects the first of the four balls that has a colour.
    bool collect() {
        // Balls are numbered from 1, and a call takes one ball at most.
        for (int ball = 1; ball <= 4; ++ball)
            if (balls.CollectEnergyBall(ball)) return true;
        return false;
    }

    F field{5};
    // Refers into field, so it must be declared after it.
    EnergyBalls& balls = field.battle.energyBalls;
    CBaseObject *boss, *hero;
};

}  // namespace

TEST_F(EnergyBallsTest, BallsAreGatheredOnceTheyHaveAColour) {
    fall();
    EXPECT_FALSE(boss->GetIsDead()) << "it waits for its revival";
    EXPECT_EQ(balls.GetEnergyData()[4], 1);
    field.run(2);
    EXPECT_FALSE(collect()) << "the first ball has no colour yet";
    int frames = 0;
    while (!collect() && frames < 250) field.run(1), ++frames;
    EXPECT_LT(frames, 250);
    EXPECT_EQ(balls.GetEnergyData()[0], 1);
    ASSERT_EQ(balls.GetCollectEnergy().size(), 1u);
    EXPECT_EQ(balls.GetCollectEnergy()[0].collected.blue, 1);
    // More balls may have been coloured than gathered by now, hence no exact count.
    EXPECT_GE(balls.GetCollectEnergy()[0].colored.blue, 1);
}

TEST_F(EnergyBallsTest, TheVortexSwallowsWhatNobodyGathers) {
    fall();
    field.run(290);
    // Some balls are swallowed while the vortex is still open.
    EXPECT_GE(balls.GetEnergyData()[2], 1);
    field.run(30);
    EXPECT_FALSE(collect()) << "the vortex is gone, and the balls with it";
}

TEST_F(EnergyBallsTest, TheBossRisesStrongerWhenTheVortexIsGone) {
    const i32 hp = boss->GetMaxHP();
    fall();
    field.run(290);
    EXPECT_EQ(boss->GetCurrHP(), 0);
    field.run(30);
    EXPECT_GT(boss->GetMaxHP(), hp);
    EXPECT_EQ(boss->GetCurrHP(), boss->GetMaxHP());
}

TEST_F(EnergyBallsTest, EveryRevivalStrengthensTheBoss) {
    const i32 attack = i32(boss->attack), hp = boss->GetMaxHP();
    boss->SetCurrHP(hp);
    field.battle.Revival(boss);
    EXPECT_EQ(i32(boss->attack), attack * 110 / 100);
    EXPECT_EQ(boss->GetMaxHP(), hp * 110 / 100);
    field.battle.Revival(boss);
    // The second bonus replaces the first instead of adding to it: 1000 becomes 1100, goes back to
    // 1000 and then becomes 1150, not 1265. Dividing step by step repeats the rounding of whole
    // numbers.
    EXPECT_EQ(boss->GetMaxHP(), i64(hp * 110 / 100) * 100 / 110 * 115 / 100);
}

TEST(EnergyBalls, OnlyTemplatesOfAVortexCount) {
    F field;
    const T_SceneTemplate* vortex = SceneBattleTemplate::GetVortexInfo(76);
    ASSERT_TRUE(vortex);
    EXPECT_EQ(vortex->duration, 100);
    EXPECT_EQ(vortex->period, 150);
    EXPECT_FALSE(SceneBattleTemplate::GetVortexInfo(77));
}
