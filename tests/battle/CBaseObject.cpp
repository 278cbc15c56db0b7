/*
 * Checks battle objects one at a time, without a battlefield around them: how they turn, walk,
 * hit, dodge, are aimed at and keep talent bits, and what the skill formulas make of given
 * figures. Walking is driven frame by frame through Run, which applies path, speed and buffs to
 * the position. The object tests change the same object step by step, so later expectations rest
 * on the state that earlier lines left behind.
 */
#include "battle/FixedMath.h"
#include "battle/FormulaManager.h"
#include "tests/battle/Field.h"

TEST(BattleObjects, FaceEightDirections) {
    struct Case {
        // Counted from 0 at negative y, through negative x (2) and positive y (4), to positive x
        // (6); the odd numbers are the diagonals. A slight slant such as 99, -1 still counts as
        // straight.
        int x, y, direction;
    };
    for (auto [x, y, direction] : {Case{9, 0, 6},
                                   {9, 9, 5},
                                   {0, 9, 4},
                                   {-9, 9, 3},
                                   {-9, 0, 2},
                                   {-9, -9, 1},
                                   {0, -9, 0},
                                   {9, -9, 7},
                                   {99, -1, 6}})
        EXPECT_EQ(CBaseObject::GetDir(100, 100, 100 + x, 100 + y), direction) << x << "," << y;
}

TEST(BattleObjects, TakeExactRoots) {
    using fixedmath::One;
    // The square is multiplied first, as an int, so numbers above 46340 would overflow here.
    for (int number : {0, 1, 2, 3, 10, 100, 30000}) EXPECT_EQ(fixedmath::root(number * number * One), number * One);
    EXPECT_NEAR(fixedmath::root(One / 4), One / 2, 1);
    EXPECT_EQ(fixedmath::root(-1), -1);
}

struct Walker : CBaseSoldier {
    Walker() {
        type = Object_Hero;
        baseMoveSpeed = 1050;
        SetMaxHP(1);
        SetCurrHP(1);
    }
    Kq_Point_ after(int frames) {
        while (frames--) Run();
        return getPosition();
    }
};

TEST(BattleObjects, WalkTheirPaths) {
    Walker walker;
    walker.AddMovePoint(30, 40);
    walker.AddMovePoint(-33, -44);  // a negative place: the way crosses a wall
    // 1050 gives 10.5 units a frame. After four frames that is 42 of the 50 units to 30, 40, so
    // 25.2 and 33.6, cut to 25 and 33. The fifth frame would reach 52.5, but the walker stops at
    // the point and the rest is not carried over.
    EXPECT_EQ(walker.after(4), (Kq_Point_{25, 33}));
    EXPECT_EQ(walker.after(1), (Kq_Point_{30, 40}));
    EXPECT_EQ(walker.GetNextCellID(), (Kq_Point_{33, 44}));
    walker.spell.SetObjectState(Buff_Rooted);
    // Rooting holds the walker still but keeps the path, which goes on once the state is removed.
    EXPECT_EQ(walker.after(9), (Kq_Point_{30, 40}));
    EXPECT_FALSE(walker.IsMoving());
    walker.spell.UnSetObjectState(Buff_Rooted);
    walker.baseMoveSpeed = 100;
    // Speed 100 is 1 unit a frame and 3 in a jump: 1.8 and 2.4 of the way to 33, 44.
    EXPECT_EQ(walker.after(1), (Kq_Point_{31, 42}));  // jumps are three times as fast
    EXPECT_TRUE(walker.IsJump());
    EXPECT_EQ(walker.after(1), (Kq_Point_{33, 44}));
    EXPECT_EQ(walker.GetNextCellID(), CBaseObject::NoPoint);

    for (int i = 1; i <= 40; ++i) walker.AddMovePoint(i, 0);
    // The path holds 30 points; later ones are dropped, so the target stays at the thirtieth.
    EXPECT_EQ(walker.GetMoveTargetCellId(), (Kq_Point_{30, 0}));
}

TEST(BattleObjects, HaveChancesFromLevelsAndBuffs) {
    CBaseObject object;
    object.critLevel = 1000;
    object.tenacityLevel = 500;
    object.spell.ModifyTenacityLevel(-900);
    EXPECT_EQ(object.GetCritChance(), 5000);
    // 500 - 900 would be negative, and the result stops at 0.
    EXPECT_EQ(object.GetTenacityChange(), 0);
    EXPECT_EQ(object.GetCritDamage(), 15000);
    object.critDamageLevel = 200;
    EXPECT_EQ(object.GetCritDamage(), 15200);
    object.roquet = 1000;
    object.dodge = 400;
    object.spell.SetChangeAttr(0b100, 50);  // half of the dodging value also helps to hit
    EXPECT_EQ(object.GetRoquetChance(), 1200);
    EXPECT_EQ(object.GetDodgeChance(), 400);
}

TEST(BattleObjects, CanBeAimedAt) {
    CBaseObject object, seeker;
    EXPECT_FALSE(object.GetLockon(0));  // the object is dead
    object.SetCurrHP(1);
    EXPECT_TRUE(object.GetLockon(0));
    object.spell.SetObjectState(Buff_Invisible);
    EXPECT_FALSE(object.GetLockon(0));
    EXPECT_TRUE(object.GetLockon(Ignore_Invisibility));

    seeker.primaryID = 5;
    seeker.target = &object;
    object.spell.SetBanishID(6);
    // The seeker's 5 is not the 6 set above, so it is refused and also loses its target.
    EXPECT_FALSE(object.Banish(&seeker));
    EXPECT_FALSE(seeker.target);
}

TEST(BattleObjects, KeepTalentStatesAndGodDemonValues) {
    CBaseSoldier hero;
    hero.SetTalentState(14);
    hero.SetTalentState(40);
    // A talent is kept as the bit of its number less 9: 14 sets bit 5 and 40 sets bit 31. Setting
    // 8 below empties the whole mask.
    EXPECT_EQ(hero.GetTalentState(), 1u << 5 | 1u << 31);
    EXPECT_TRUE(hero.GetTalentState(14) && !hero.GetTalentState(15));
    hero.SetTalentState(8);
    EXPECT_EQ(hero.GetTalentState(), 0u);

    hero.SetGodDemonAttr(3, 50);
    // The value is stored but reads as 0 until a type is set; it need not be set again afterwards.
    EXPECT_EQ(hero.GetGodDemonAttr(3), 0u);
    hero.SetGodDemonType(1);
    EXPECT_EQ(hero.GetGodDemonAttr(3), 50u);
}

TEST(BattleFormulas, GiveASkillsAmount) {
    T_SkillInfo skill{};
    CBaseObject target;
    target.SetMaxHP(1000);
    target.SetCurrHP(250);
    struct Case {
        u16 formula;
        int percent;
        i64 amount;
    };
    // Formula 1 rounds halves upwards: 49.5 becomes 50 and -49.5 becomes -49. Formulas 6 and 7 cut
    // instead: 33% of the 250 hit points left is 82.5, giving 82, and of the 750 lost 247.5,
    // giving 247.
    for (auto [formula, percent, amount] : {Case{0, 33, 0},
                                            {1, 33, 50},
                                            {1, 20, 30},
                                            {2, 33, 330},
                                            {3, 33, 50},
                                            {4, 1, 3},
                                            {5, 1, 4},
                                            {6, 33, 82},
                                            {7, 33, 247},
                                            {8, 33, 0},
                                            {1, -33, -49}}) {
        skill.Enhance = percent;
        EXPECT_EQ(FormulaManager::CallFunction(formula, &skill, 150, 201, 301, &target), amount)
            << formula << " " << percent;
    }
    EXPECT_EQ(FormulaManager::CallAttackState(2, 2), 1);
    EXPECT_EQ(FormulaManager::CallAttackState(1, 2), 2);
    EXPECT_EQ(FormulaManager::CallAttackState(2, 0), 0);
}
