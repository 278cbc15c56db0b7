/*
 * Checks the sums that a T_ObjectSpellInfo keeps for one object while buffs start and end, without
 * a battle around it. A buff changes a value through a Modify or Set method, and its end calls the
 * matching method with the opposite sign or flag; the getters turn what is stored into a factor, a
 * share of a blow or a yes or no. Factors are read in ten-thousandths, so 10000 means unchanged.
 * Some getters limit what they return, and one uses up what it reads.
 */
#include "battle/T_ObjectSpellInfo.h"

#include "engine/Log.h"

TEST(T_ObjectSpellInfo, AStateStaysUntilTheLastBuffThatSetItHasEnded) {
    T_ObjectSpellInfo spell;
    // States are counted rather than switched, so two buffs need two ends. IsUnder is asked with
    // the number of the buff's type.
    spell.SetObjectState(Buff_Invisible);
    spell.SetObjectState(Buff_Invisible);
    spell.UnSetObjectState(Buff_Invisible);
    EXPECT_TRUE(spell.IsUnder(36));
    spell.UnSetObjectState(Buff_Invisible);
    EXPECT_FALSE(spell.IsUnder(36));
    EXPECT_FALSE(spell.IsUnder(2)) << "a type without a state";
}

TEST(T_ObjectSpellInfo, TooManyBuffsOfAStateAreReported) {
    // It is static because the lambda captures nothing and can still reach it.
    static std::vector<std::string> lines;
    engine::captureLog([](const char* line) { lines.push_back(line); });
    T_ObjectSpellInfo spell;
    // The count goes up to 255; the 256th buff finds it full and causes the single line.
    for (int i = 0; i < 256; ++i) spell.SetObjectState(Buff_Rooted);
    engine::captureLog(nullptr);
    EXPECT_EQ(lines, std::vector<std::string>{"buffer:35 num:255"});
}

// Buffs with these values start one after the other, and end in the same order. Differences that remain come from
// rounding to 16 binary places.
TEST(T_ObjectSpellInfo, FactorsCompoundAndGoBack) {
    struct Case {
        eBufferPlus factor;
        std::vector<i16> values;
        std::vector<int> whileStarting, whileEnding;
    };
    // Buffs multiply: 50 and then -50 give 1.5 * 0.5 = 0.75, and when the 50 ends 0.5 is left. A
    // move speed of -30 divides by 1.3, which gives 7692, and an attack speed of 100 halves the
    // factor. The upper bounds apply only on reading: three doublings read as 50000, but 80000 is
    // kept, so the first end gives 40000.
    const Case cases[] = {
        {Plus_EnhanceAttack, {50, -50}, {15000, 7500}, {5000, 10000}},
        {Plus_TreatmentHP, {-30}, {7000}, {10000}},
        // The first buff that takes everything makes the factor negative. Further ones keep it negative.
        {Plus_LessenDamage, {-100, -100}, {0, 0}, {0, 12213}},
        {Plus_MoveSpeed, {-30}, {7692}, {10000}},
        {Plus_MoveSpeed, {100, 100, 100}, {20000, 40000, 50000}, {40000, 20000, 10000}},
        {Plus_AttackSpeed, {100, -50}, {5000, 7500}, {15000, 10000}},
        {Plus_EnhanceAttack, {900, 900}, {100000, 800000}, {100000, 10000}},
    };
    for (const Case& c : cases) {
        T_ObjectSpellInfo spell;
        const bool isSpeed = c.factor == Plus_MoveSpeed || c.factor == Plus_AttackSpeed;
        const auto change = [&](i16 value, bool add) {
            // The two speeds have a method of their own, whose last argument tells them apart.
            isSpeed ? spell.CalcBufferSpeed(c.factor, value, add, c.factor == Plus_MoveSpeed)
                    : spell.CalcBufferPlus(c.factor, value, add);
            return spell.GetBufferPlus(nullptr, c.factor);
        };
        std::vector<int> starting, ending;
        for (i16 value : c.values) starting.push_back(change(value, true));
        // An end passes the negated value together with add = false; both are needed to undo a
        // start.
        for (i16 value : c.values) ending.push_back(change(-value, false));
        EXPECT_EQ(starting, c.whileStarting) << "factor " << int(c.factor);
        EXPECT_EQ(ending, c.whileEnding) << "factor " << int(c.factor);
    }
}

TEST(T_ObjectSpellInfo, HundredsOfBuffsDontOverflow) {
    T_ObjectSpellInfo spell;
    // No buff ever ends here, so the factor is pushed down and up 150 times each. What is read
    // must stay within the bounds.
    for (int i = 0; i < 300; ++i) spell.ModifyEnhanceAttack_(i % 2 ? 100 : -100, true);
    EXPECT_GE(spell.GetEnhanceAttack(), 0);
    EXPECT_LE(spell.GetEnhanceAttack(), 800000);
}

TEST(T_ObjectSpellInfo, TheMaximumOfHitPoints) {
    T_ObjectSpellInfo spell;
    spell.ModifyMaxHP(50, true);
    spell.ModifyEnhanceHP(20);
    // The two kinds multiply: 1.5 * 1.2 = 1.8, not 1.7. Within the second kind values add up, so
    // 20 - 120 makes that factor zero.
    EXPECT_EQ(spell.GetEnhanceHP(), 180);
    EXPECT_EQ(spell.GetEnhanceHP(1000), 1800);
    spell.ModifyEnhanceHP(-120);
    EXPECT_EQ(spell.GetEnhanceHP(1000), 0);
}

TEST(T_ObjectSpellInfo, DamageByTheTargetsHitPoints) {
    T_ObjectSpellInfo spell;
    EXPECT_EQ(spell.GetTargetHP_DMG(25, 100), -1);
    // The bonus holds while the target has at most the given percentage of its hit points. At 25
    // of 100 only the first applies, at 10 both do and add up to 150, and at 31 none does, which
    // is told by -1.
    spell.ModifyTargetHP_DMG(0, 30, 20, true);
    spell.ModifyTargetHP_DMG(0, 10, 30, true);
    EXPECT_EQ(spell.GetTargetHP_DMG(25, 100), 120);
    EXPECT_EQ(spell.GetTargetHP_DMG(10, 100), 150);
    EXPECT_EQ(spell.GetTargetHP_DMG(31, 100), -1);
    spell.ModifyTargetHP_DMG(0, 30, -20, false);
    EXPECT_EQ(spell.GetTargetHP_DMG(25, 100), -1);
}

TEST(T_ObjectSpellInfo, TheFirstKindOfReboundServesOnce) {
    T_ObjectSpellInfo spell;
    spell.ModifyReboundDamage(50);
    spell.ModifyReboundDamage_A(20);
    // While the first kind is set it is used alone, 500 and not 700. Reading it clears it, so the
    // second call falls back to the other kind's 20 percent.
    EXPECT_EQ(spell.GetReboundDamage(1000), 500);
    EXPECT_EQ(spell.GetReboundDamage(1000), 200);
    spell.ModifyReboundDamage(300);
    EXPECT_EQ(spell.GetReboundDamage(1000), 1000) << "never more than the blow";
}

TEST(T_ObjectSpellInfo, ChancesStopGrowingPastTheirBound) {
    T_ObjectSpellInfo spell;
    spell.ModifyDodgeChange(300000);
    // The bound is tested before adding, so a value may pass it by one step: this call still
    // counts, the next one doesn't.
    spell.ModifyDodgeChange(10);
    spell.ModifyDodgeChange(10);
    EXPECT_EQ(spell.dodgeChance, 300010);
}

TEST(T_ObjectSpellInfo, ACapOnEachBlow) {
    T_ObjectSpellInfo spell;
    EXPECT_EQ(spell.GetDamageTop(1000, 700), 700);
    spell.ModifyDamageTop(40);
    // The cap is 40 percent of 1000, the first argument, and lowers only blows above it.
    EXPECT_EQ(spell.GetDamageTop(1000, 700), 400);
    EXPECT_EQ(spell.GetDamageTop(1000, 300), 300);
    EXPECT_EQ(spell.GetDamageTop(1000, 0), 400) << "the cap itself";
}

TEST(T_ObjectSpellInfo, WhatIsIgnored) {
    T_ObjectSpellInfo spell;
    // The types share out nine bits in one mask and three in the other. Ending types 21 and 44
    // clears one bit in each, 0x80 and 2, and leaves the rest.
    for (int type : {1, 10, 36, 42, 43, 3, 38, 21, 49, 14, 44, 60, 2}) spell.ModifyIgnore(type, true);
    EXPECT_EQ(spell.ignore, 0x1ff);
    EXPECT_EQ(spell.ignoreMaxDamage, 7);
    spell.ModifyIgnore(21, false);
    spell.ModifyIgnore(44, false);
    EXPECT_EQ(spell.ignore, 0x17f);
    EXPECT_EQ(spell.ignoreMaxDamage, 5);
}

TEST(T_ObjectSpellInfo, ALightResetKeepsWhatIsLasting) {
    T_ObjectSpellInfo spell;
    spell.SetTauntID(7);
    spell.ModifyRenascence_(true);
    spell.SetRetort(40);
    spell.SetRetort(20);
    EXPECT_EQ(spell.GetRetort(), 40) << "the strongest counts";
    spell.ModifyLessenDamage_(-50, true);
    // clear_ drops the retort and the damage factor but keeps the taunt and the revival. Only
    // clear removes the taunt too.
    spell.clear_();
    EXPECT_EQ(spell.GetTauntID(), 7);
    EXPECT_TRUE(spell.GetRenascence());
    EXPECT_EQ(spell.GetRetort(), 0);
    EXPECT_EQ(spell.GetLessenDamage(), 10000);
    spell.clear();
    EXPECT_EQ(spell.GetTauntID(), 0);
}
