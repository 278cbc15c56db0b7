// Which target an object chooses. Distances are in cells; the object stands at (20, 20).
#include "battle/SceneMagicManager.h"
#include "tests/battle/Battlefield.h"

namespace {

// The seeker is a defender placed before the battle starts, and the targets are attackers added
// afterwards in the same row. A negative distance puts one on the seeker's other side.
struct TargetTest : testing::Test {
    TargetTest() {
        seeker = field.defend(Battlefield::Fighter, 20, 20);
        field.start();
    }
    CBaseObject* at(Battlefield::E_Soldier kind, int distance, i32 hp = 100) {
        return weaken(field.attack(kind, 20 + distance, 20), hp);
    }
    CBaseObject* at(Battlefield::E_Hero kind, int distance, i32 hp = 100) {
        return weaken(field.attack(kind, 20 + distance, 20), hp);
    }
    // With the maximum at twice the hit points, each target starts at half its health. Policies
    // that go by share therefore see no difference until a test changes one.
    static CBaseObject* weaken(CBaseObject* object, i32 hp) {
        object->SetMaxHP(hp * 2);
        object->SetCurrHP(hp);
        return object;
    }
    // A maxDistance of 0 sets no limit. kinds comes from the fixture, where 0 admits any kind;
    // once a test sets it, it holds for all later choices of that test.
    CBaseObject* choose(u8 policy, u8 maxDistance = 0, u8 minDistance = 0, u8 camp = Camp_Attacker) {
        T_PolicyParameter param;
        param.seeker = seeker;
        param.layers = 3;
        param.policy = policy;
        param.maxDistance = maxDistance;
        param.minDistance = minDistance;
        param.kinds = kinds;
        return field.battle.policy.GetAttackNode(camp, param);
    }

    Battlefield field;
    CBaseObject* seeker;
    u8 kinds = 0;
};

}  // namespace

TEST_F(TargetTest, TheNearestOneOfAnyKind) {
    CBaseObject* first = at(Battlefield::Footman, 4);
    at(Battlefield::Footman, -4);
    EXPECT_EQ(choose(Policy_Nearest), first) << "of two equal ones the first";
    at(Battlefield::Healer, 4);
    EXPECT_EQ(choose(Policy_Nearest), first) << "a hero must be nearer than the soldiers";
    CBaseObject* hero = at(Battlefield::Healer, 3);
    EXPECT_EQ(choose(Policy_Nearest), hero);
    kinds = T_PolicyParameter::Soldiers;
    EXPECT_EQ(choose(Policy_Nearest), first);
    // The seeker's layers are 3, which leaves out an object on layer 4. The soldier on the other
    // side is still there to be chosen.
    first->layer = 4;
    EXPECT_NE(choose(Policy_Nearest), first) << "out of the seeker's reach";
}

TEST_F(TargetTest, TheFirstOneInRangeEndsTheSearch) {
    at(Battlefield::Healer, 8);
    CBaseObject* inRange = at(Battlefield::Healer, 5);
    CBaseObject* nearest = at(Battlefield::Healer, 2);
    // The healers are tried in the order they were placed. The one at 8 is out of range and the
    // one at 5 ends the search, though another stands at 2. Without a range nothing ends it early,
    // and the nearest wins.
    EXPECT_EQ(choose(Policy_Hero, 5), inRange);
    EXPECT_EQ(choose(Policy_Hero, 0), nearest);
    EXPECT_EQ(choose(Policy_Hero, 0, 3), inRange) << "the nearest is too near";
}

TEST_F(TargetTest, TheWeakestAndTheStrongest) {
    CBaseObject* weak = at(Battlefield::Footman, 1, 10);
    CBaseObject* strong = at(Battlefield::Footman, 2, 60000);
    CBaseObject* hero = at(Battlefield::Healer, 3, 500);
    // The hero's 500 hit points beat the soldier's 10, because kind is compared before health.
    EXPECT_EQ(choose(Policy_WeakestHP, 20), hero) << "any hero comes before all soldiers";
    kinds = T_PolicyParameter::Soldiers;
    EXPECT_EQ(choose(Policy_WeakestHP, 20), weak);
    EXPECT_EQ(choose(Policy_StrongestHP, 20), strong);
    EXPECT_EQ(choose(Policy_StrongestHP, 1), weak) << "the strongest is too far";
    // That is 600 of 120000, half a percent, against 10 of 20 for the other soldier. He has more
    // hit points but the smaller share.
    strong->SetCurrHP(600);
    EXPECT_EQ(choose(Policy_WeakestShare, 20), strong);
}

TEST_F(TargetTest, HeroesByAttackAndByTheHarmTheyDid) {
    CBaseObject* first = at(Battlefield::Healer, 3);
    CBaseObject* second = at(Battlefield::Marksman, 4);
    CBaseObject* third = at(Battlefield::Fighter, 5);
    // The order by attack differs from the order by distance, so a choice by distance would be
    // noticed.
    first->attack = 50;
    second->attack = 90;
    third->attack = 70;
    EXPECT_EQ(choose(Policy_LeastAttack, 9), first);
    EXPECT_EQ(choose(Policy_MostAttack, 9), second);
    // Only the first healer is within 3, so he has the most attack despite his 50.
    EXPECT_EQ(choose(Policy_MostAttack, 3), first);
    BattleTotal& total = field.battle.magic.total;
    total.ModifyTotal(first, Total_DamageDealt, 300);
    EXPECT_EQ(choose(Policy_LeastHarmful, 9), second) << "of two that did none the first";
    // Now all three have done harm, and the first one's 300 is the least.
    total.ModifyTotal(second, Total_DamageDealt, 400);
    total.ModifyTotal(third, Total_DamageDealt, 500);
    EXPECT_EQ(choose(Policy_LeastHarmful, 9), first);
}

TEST_F(TargetTest, ARandomChoiceDrawsOnceAndOnlyWithCandidates) {
    SceneStage& stage = field.battle.region.stage;
    kinds = T_PolicyParameter::Soldiers;
    stage.randomize(0);
    // Without a candidate no number may be drawn, so the state stays at the seed.
    EXPECT_EQ(choose(Policy_Random, 9), nullptr);
    EXPECT_EQ(stage.state(), 0u);
    at(Battlefield::Footman, 1);
    at(Battlefield::Footman, 2);
    CBaseObject* third = at(Battlefield::Footman, 3);
    stage.randomize(0);
    EXPECT_EQ(choose(Policy_Random, 9), third) << "(2531011 >> 16) % 3 is 2";
    // One step from 0 leads to this state. A second draw would have moved it on.
    EXPECT_EQ(stage.state(), 2531011u);
}

TEST_F(TargetTest, AHeroIsItsOwnLastResort) {
    // Asked for heroes of its own camp, where it stands alone, the seeker gets itself. Among the
    // attackers, who have no hero yet, it gets nothing.
    EXPECT_EQ(choose(Policy_Hero, 0, 0, Camp_Defender), seeker);
    EXPECT_EQ(choose(Policy_Hero), nullptr);
    CBaseObject *near = at(Battlefield::Healer, 9), *far = at(Battlefield::Healer, 12);
    EXPECT_EQ(choose(Policy_FarthestHero), far);
    EXPECT_EQ(choose(Policy_NearestHero), near);
    // A hero without hit points is passed over, even though he is the nearer one.
    near->SetCurrHP(0);
    EXPECT_EQ(choose(Policy_Hero), far);
    EXPECT_EQ(choose(8), nullptr) << "no such policy";
}

TEST(Targets, BuildingsByKindAndWallsByCell) {
    Battlefield field;
    CBaseBuilding* tower = field.build(Battlefield::ArrowTower, 30, 20);
    CBaseBuilding* store = field.build(Battlefield::GoldStore, 25, 20);
    CBaseBuilding* wall = field.build(Battlefield::Wall, 22, 20);
    field.start();
    CBaseObject* seeker = field.attack(Battlefield::Fighter, 20, 20);
    // The cell matters only to the policy that looks for a wall at a given place; the others go
    // without it.
    const auto choose = [&](u8 policy, const Kq_Point_* cell = nullptr) {
        return field.battle.policy.GetAttackNode(Camp_Defender, SceneBattlePolicy::request(seeker, policy), cell);
    };
    EXPECT_EQ(choose(Policy_Defence), tower);
    EXPECT_EQ(choose(Policy_Resource), store);
    // The wall is only 2 cells away and the store 5, yet the store is chosen: walls don't count as
    // buildings here and need a policy of their own.
    EXPECT_EQ(choose(Policy_Building), store);
    EXPECT_EQ(choose(Policy_Wall), wall);
    const Kq_Point_ there{22, 20}, elsewhere{23, 20};
    EXPECT_EQ(choose(Policy_AnyWall, &there), wall);
    // The cell must match exactly. One cell beside the wall there is no target, and the nearest
    // wall doesn't stand in.
    EXPECT_EQ(choose(Policy_AnyWall, &elsewhere), nullptr);
}
