/*
 * Checks the arithmetic of a blow from its roll to its final damage: whether it hits, how strong
 * it is, how far it may stray, and what races and reductions leave of it. The tests change fields
 * of heroes that start with an attack of 1000, then compare a rule's result with a number worked
 * out by hand. Rolls repeat because the stage that the rules draw from is seeded right before a
 * call. The last test needs no field and checks values kept by battle state and camp.
 */
#include "battle/SceneBattleOperation.h"

#include "battle/SceneBattleSwitcher.h"
#include "tests/battle/SpellField.h"

// `rules` and both heroes come out of `field`, and members are made in this order, so `field` has
// to stand first.
struct DamageRules : testing::Test {
    SpellField field;
    SceneBattleOperation& rules = field.operation;
    CBaseSoldier* attacker = field.hero(1, 5, 5);
    CBaseSoldier* defender = field.hero(0, 6, 5);
};

// Hits are rolled with numbers below 1000. The seed 0 gives 38 and 719 first, the seed 249 gives at least 850 and then
// 97.
TEST_F(DamageRules, AHitIsRolled) {
    struct Case {
        int seed, dodge, critLevel, forced, result, draws;
    };
    // Dodge counts per ten thousand: 400 is 40 of 1000, so the first number 38 is a miss, while
    // 389 is cut to 38, and 38 isn't below 38. A miss needs no second number, and a forced result
    // needs none at all.
    const Case cases[] = {
        {0, 400, 0, 0, Attack_Miss, 1},
        {0, 389, 0, 0, Attack_Hit, 2},
        {0, 0, 3000, 0, Attack_Critical, 2},
        {0, 0, 2000, 0, Attack_Hit, 2},
        {0, 400, 0, Attack_Critical, Attack_Critical, 0},
        {249, 20000, 0, 0, Attack_Hit, 2},  // nobody dodges more than 85 %
    };
    // `SpellField` gives its objects a `roquet` of 10000, with which dodging wouldn't show.
    attacker->roquet = 0;
    for (const Case& c : cases) {
        defender->dodge = c.dodge;
        attacker->critLevel = c.critLevel;
        SceneStage& stage = field.region.stage;
        stage.randomize(c.seed);
        EXPECT_EQ(rules.JudgeAttackState(attacker, defender, nullptr, u8(c.forced)), c.result)
            << c.dodge << ' ' << c.critLevel;
        // The same seed followed by `draws` draws has to end in the same state. The range passed
        // to `randGet` doesn't matter, because it has no part in how the state moves on.
        const u32 state = stage.state();
        stage.randomize(c.seed);
        for (int i = 0; i < c.draws; ++i) stage.randGet(1);
        EXPECT_EQ(state, stage.state()) << "other draws would follow";
    }
    defender->dodge = 400;
    // With this dodge the seed 0 gave a miss in the first case; ignoring 21 sets the dodge aside.
    attacker->spell.ModifyIgnore(21, true);
    field.region.stage.randomize(0);
    EXPECT_EQ(rules.JudgeAttackState(attacker, defender, nullptr, 0), Attack_Hit);
}

TEST_F(DamageRules, ThePowerOfAnAttack) {
    struct Case {
        void (*prepare)(CBaseSoldier& attacker, CBaseSoldier& defender);
        int power;
    };
    using Hero = CBaseSoldier&;
    const Case cases[] = {
        {[](Hero, Hero) {}, 1000},
        {[](Hero a, Hero d) {
             // The kind of attack is the tens digit of the attacker's code, 12 / 10 = 1, and the
             // armour is the last digit of the defender's, 42 % 10 = 2.
             a.attackCode = 12;
             d.attackCode = 42;
         },
         1500},  // an attack of kind 1 on armour 2
        {[](Hero a, Hero) { a.spell.ModifyEnhanceAttack_(50, true); }, 1500},
        {[](Hero a, Hero) { a.spell.ModifyFinalDMG(10); }, 1100},
        {[](Hero a, Hero d) {
             // Bit 2 of the mask stands for race 3. This case and the next differ only in the
             // defender's `repress`, which decides whether the 20 percent count.
             a.spell.ModifyTargetRaceDMG(1 << 2, 20);
             d.race = 3;
             d.repress = {1, 0};
         },
         1200},
        {[](Hero a, Hero d) {
             a.spell.ModifyTargetRaceDMG(1 << 2, 20);
             d.race = 3;
         },
         1000},  // the attacker's race doesn't repress the defender's, so the bonus doesn't count
        {[](Hero a, Hero d) {
             a.spell.ModifyTargetTypeDMG(1, 30);
             d.bossClass = 1;
         },
         1300},
        {[](Hero a, Hero d) {
             // 5000 of 10000 hit points is exactly 50 percent, so the upper end of the range from
             // 0 to 50 belongs to it.
             a.spell.ModifyTargetHP_DMG(0, 50, 100, true);
             d.SetCurrHP(5000);
         },
         2000},
        {[](Hero a, Hero d) {
             a.spell.ModifyTargetHP_DMG(0, 50, -100, true);
             d.SetCurrHP(5000);
         },
         0},
        {[](Hero, Hero d) { d.spell.SetObjectState(Buff_Untouchable2); }, 0},
        {[](Hero a, Hero d) {
             d.spell.SetObjectState(Buff_Untouchable2);
             a.spell.ModifyIgnore(38, true);
         },
         1000},
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        // Each case gets new heroes, because the buffs of an earlier case would mix with its own.
        CBaseSoldier* a = field.hero(1, 5, 5);
        CBaseSoldier* d = field.hero(0, 5, 5);
        cases[i].prepare(*a, *d);
        EXPECT_EQ(rules.BearAttackerPower(a, d, 0, true), cases[i].power) << "case " << i;
        // With the last argument false the buffs are left out, and the bare attack of 1000 remains
        // even against an untouchable defender.
        EXPECT_EQ(rules.BearAttackerPower(a, d, 0, false), 1000) << "case " << i;
    }
}

TEST_F(DamageRules, TheSpreadOfARoll) {
    struct Case {
        srt_BattleFunction sides;
        std::array<int, 4> spread;  // up and down for camp 1, then for camp 0
    };
    // The numbers are per thousand, and even sides have 100 both ways. A first value of 450 takes
    // the downward part from camp 1 and adds it to that of camp 0, 100 + 100 = 200.
    const Case cases[] = {{{0, 0, 0}, {100, 100, 100, 100}},
                          {{450, 0, 0}, {100, 0, 100, 200}},
                          {{-4500, 0, 0}, {100, 300, 100, 0}},
                          {{0, 5000, 3000}, {250, 100, 0, 100}},
                          {{0, 900000, 0}, {2200, 100, 0, 100}}};
    for (const Case& c : cases) {
        rules.BattlePlus(c.sides);
        const auto& [defenders, attackers] = rules.GetBattlePlus();
        EXPECT_EQ((std::array<int, 4>{attackers.up, attackers.down, defenders.up, defenders.down}), c.spread);
    }
    rules.BattlePlus({450, 0, 0});
    field.region.stage.randomize(0);  // the seed's first number is 38
    // 1000 less the downward part 0 plus the draw 38 is 1038. For camp 0 it is 1000 - 200 + 38 =
    // 838. The number 2 belongs to neither camp and has no spread.
    EXPECT_EQ(rules.GetHurtPlus(1), 1038);
    field.region.stage.randomize(0);
    EXPECT_EQ(rules.GetHurtPlus(0), 838);
    EXPECT_EQ(rules.GetHurtPlus(2), 1000);
    defender->damageReduction = 2500;
    field.region.stage.randomize(0);
    EXPECT_EQ(rules.BearDefenderPlus(defender, 1, 1000), 778);  // 7500 x 1038 / 1000 = 7785 per ten thousand
}

TEST_F(DamageRules, RacesRepressOthers) {
    // A row for each race, 0 to 5: x marks the races that it represses.
    const char* rows[] = {"......", "..x...", "...x..", ".x....", ".xxx.x", ".xxxx."};
    for (u8 a = 0; a < 6; ++a)
        for (u8 d = 0; d < 6; ++d)
            EXPECT_EQ(SceneBattleOperation::IsRaceRepress(a, d), rows[a][d] == 'x') << int(a) << int(d);

    // Race 1 represses race 2, but not the other way round. So the first value of the attacker's
    // `repress` adds 50 percent, and after the swap the second value of the defender's takes 20
    // percent off.
    attacker->race = 1;
    defender->race = 2;
    attacker->repress = {50, 0};
    defender->repress = {0, 20};
    const auto damage = [&] { return rules.BearAttackDamage(attacker, defender, Attack_Hit, 0, 2); };
    EXPECT_EQ(damage(), 1000) << "the mode has no repression";
    rules.isRepressionOn = true;
    EXPECT_EQ(damage(), 1500);
    std::swap(attacker->race, defender->race);
    EXPECT_EQ(damage(), 800);
    // A cut above 100 percent isn't stopped at 0: 1000 x (100 - 150) / 100 = -500.
    defender->repress = {0, 150};
    EXPECT_EQ(damage(), -500);
}

TEST_F(DamageRules, WhatTheDefenderTakesOfIt) {
    struct Case {
        int taken, bonus;  // percent
        u16 ignore;
        int damage;
    };
    // Both percentages are added before they apply: -50 + 30 = -20 gives 800, and -50 - 90 = -140
    // gives -400. Ignoring 1 drops a reduction but keeps an increase. The 1199 pins down the
    // rounding too, since arithmetic in whole percent would give 1200.
    for (const Case& c : {Case{0, 0, 0, 1000}, Case{-50, 0, 0, 500}, Case{-50, 30, 0, 800}, Case{-50, 0, 1, 1000},
                          Case{20, 0, 1, 1199}, Case{-50, -90, 0, -400}}) {
        attacker->clear();
        defender->clear();
        defender->spell.ModifyLessenDamage_(i16(c.taken), true);
        attacker->spell.damagePercent = i16(c.bonus);
        EXPECT_EQ(rules.BearLessenDamage(attacker, defender, 1000, c.ignore), c.damage) << c.taken << ' ' << c.bonus;
    }
}

TEST_F(DamageRules, SomeBuildingsTakeAPartOfTheHitPoints) {
    T_BuildLvlInfo level{};
    level.Attack_Percent = 30;
    attacker->buildLevel = &level;
    // Without an attack, all damage comes from the building's share: 30 percent of 50000 is 15000,
    // and a critical hit makes it 1.5 times as much.
    attacker->attack = 0;
    defender->SetMaxHP(50000);
    EXPECT_EQ(rules.BearAttackDamage(attacker, defender, Attack_Hit, 0, 2), 15000);
    EXPECT_EQ(rules.BearAttackDamage(attacker, defender, Attack_Critical, 0, 2), 22500);
    EXPECT_EQ(rules.BearAttackDamage(attacker, defender, Attack_Miss, 0, 2), 0);
}

TEST_F(DamageRules, HeroesGrowWithTheirLevelAndBonuses) {
    // Growth counts the levels above the first: 100 + 10 x 3 + 5 = 135 at level 4. Level 0 counts
    // as level 1.
    for (auto [level, value] : {std::pair{0, 105}, {1, 105}, {4, 135}})
        EXPECT_EQ(SceneBattleOperation::GetHeroValue(100, 10, u8(level), 5), value);
    Kq_Hero_Data data{};
    // This list and the spirit's are added in the same order: hit points 10000 + 500 + 1000,
    // attack 1000 + 40 + 60, `roquet` 10000 + 4 + 40. The spirit's list is stored under the owner
    // 9, so the hero's `owner` has to match.
    data.add = {500, 40, 1, 2, 3, 4, 5};
    attacker->owner = 9;
    rules.SetHolySpiritAttribute(9, {1000, 60, 10, 20, 30, 40, 50});
    rules.HeroDataPlus(attacker, &data);
    EXPECT_EQ(attacker->GetMaxHP(), 11500);
    EXPECT_EQ(attacker->GetCurrHP(), 11500);
    EXPECT_EQ(attacker->attack, 1100u);
    EXPECT_EQ((std::array{attacker->tenacityLevel, attacker->critDamageLevel, attacker->dodge, attacker->roquet,
                          attacker->critLevel}),
              (std::array{11, 22, 33, 10044, 55}));
}

TEST(Battles, HaveATimeLimitAndProtectorsByTheirState) {
    for (auto [state, seconds] : {std::pair{37, 375}, {33, 45}, {77, 180}, {76, 60}, {7, 0}})
        EXPECT_EQ(SceneBattleOperation::GetTimetable(E_Game_State(state)), seconds);
    SceneBattleSwitcher switcher;
    switcher.SetProtectorAvailability({0, 0b10});
    EXPECT_TRUE(switcher.IsProtectorAvailable(E_Game_State(8)));
    EXPECT_FALSE(switcher.IsProtectorAvailable(E_Game_State(9)));
    SceneBattleOperation operation;
    operation.SetNobilityPower(30, 10);
    // One number holds both results: 100 for camp 0, and 120 for camp 1, which is 100 plus the
    // difference 30 - 10.
    EXPECT_EQ(operation.GetNobilityPower(0) * 1000 + operation.GetNobilityPower(1), 100120);
    EXPECT_EQ(operation.GetNobilityPower(2), 0);
}
