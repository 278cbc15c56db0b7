/*
 * Checks the bookkeeping of what running buffs do to a unit in battle, from damage caps and
 * shields to redirected damage and lent skills. Each test fills a MagicBuffer of its own, so the
 * tests share no state but the constant unit numbers. They push several entries for one unit, take
 * some back or use them up, and then read what the rest amounts to. An effect lasts until its last
 * holder is gone, so every push needs its matching removal.
 */
#include "battle/MagicBuffer.h"

constexpr u16 Hero = 51, Other = 52, Third = 53;

TEST(MagicBuffer, TheSmallestCapCounts) {
    MagicBuffer buffers;
    // The cap 40 is held twice, so popping it once still leaves 40. The second pop leaves 60, and
    // 0 after the last one means that there is no cap.
    for (u16 cap : {40, 60, 40}) buffers.PushDamageTop(Hero, cap);
    std::vector<u16> tops;
    for (u16 cap : {40, 40, 60}) {
        buffers.PopDamageTop(Hero, cap);
        tops.push_back(buffers.GetDamageTop(Hero));
    }
    EXPECT_EQ(tops, (std::vector<u16>{40, 60, 0}));
}

TEST(MagicBuffer, ShieldsAreUsedUpInTheirOrder) {
    MagicBuffer buffers;
    buffers.PushHealthShield(Hero, 1, 100);
    buffers.PushHealthShield(Hero, 2, 50);
    // 120 points empty the first shield of 100 and take 20 from the second. Erasing a shield
    // returns what it had left, here 0 and 30.
    buffers.ModifyHealthShield(Hero, 120);
    EXPECT_EQ(buffers.EraseHealthShield(Hero, 1), 0);
    EXPECT_EQ(buffers.EraseHealthShield(Hero, 2), 30);
}

TEST(MagicBuffer, AmountsAreUsedUpTheSmallestKeyFirst) {
    MagicBuffer buffers;
    buffers.AddStack(Hero, 111, 3, 5);
    buffers.AddStack(Hero, 111, 10, 9);
    // Using up 0 changes nothing, so 3 + 10 stay. The 8 that follow take all 3 of key 5 and then 5
    // of key 9, which keeps 5.
    buffers.ModStack(Hero, 111, 0);
    EXPECT_EQ(buffers.GetStack(Hero, 111), 13);
    buffers.ModStack(Hero, 111, 8);
    EXPECT_EQ(buffers.DelStack(Hero, 111, 5), 0);
    EXPECT_EQ(buffers.DelStack(Hero, 111, 9), 5);
}

TEST(MagicBuffer, ValuesAreHeldByEachOfTheirBuffs) {
    MagicBuffer buffers;
    buffers.PushStack(Hero, 62, 40, 7);
    buffers.PushStack(Hero, 62, 40, 8);
    buffers.PushStack(Hero, 62, 90, 7);
    // The last argument is the answer when nothing is held, as the final check of this test shows.
    EXPECT_EQ(buffers.GetStackMin(Hero, 62, -1), 40);
    EXPECT_EQ(buffers.GetStackMax(Hero, 62, 0), 90);
    EXPECT_EQ(buffers.GetStackSum(Hero, 62), 170);
    EXPECT_EQ(buffers.GetStackCount(Hero, 62), 3);
    buffers.PopStack(Hero, 62, 90, 7);
    buffers.PopStack(Hero, 62, 40, 7);
    // Buff 7 has given back its 40, so the one that is left belongs to buff 8.
    EXPECT_EQ(buffers.GetStackFirst(Hero, 62, 40), 8);
    buffers.PopStack(Hero, 62, 40, 8);
    EXPECT_EQ(buffers.GetStackMax(Hero, 62, 0), 0);
}

TEST(MagicBuffer, SomethingIsIgnoredUntilNobodyWantsIt) {
    MagicBuffer buffers;
    buffers.PushIgnoreAttribute(Hero, 0x20, 5004);
    buffers.PushIgnoreAttribute(Hero, 0x20, 0);
    // Two holders ignore 0x20. Erasing returns true only when the last of them has gone.
    EXPECT_FALSE(buffers.EraseIgnoreAttribute(Hero, 0x20, 5004));
    EXPECT_TRUE(buffers.EraseIgnoreAttribute(Hero, 0x20, 0));
    EXPECT_EQ(buffers.GetIgnoreAttribute(Hero, 0x20), nullptr);
}

TEST(MagicBuffer, TheFirstProtectorTakesTheDamage) {
    MagicBuffer buffers;
    buffers.PushRedirection(Hero, Other);
    buffers.PushRedirection(Hero, Third);
    EXPECT_EQ(buffers.GetRedirection(Hero), Other);
    buffers.EraseRedirection(Hero, Other);
    EXPECT_EQ(buffers.GetRedirection(Hero), Third);
}

TEST(MagicBuffer, GuardsGoOneByOne) {
    MagicBuffer buffers;
    buffers.PushDeadliness(Hero, 1, 1);
    buffers.PushDeadliness(Hero, 2, 2);
    buffers.PopDeadliness(Hero);
    buffers.EraseDeadliness(Hero, 1);
    EXPECT_TRUE(buffers.GetDeadliness(Hero)) << "the first buff had none left to take along";
    buffers.EraseDeadliness(Hero, 2);
    EXPECT_FALSE(buffers.GetDeadliness(Hero));
}

TEST(MagicBuffer, ALentSkillIsGivenBackWithTheLastBuff) {
    MagicBuffer buffers;
    EXPECT_EQ(buffers.PushEndowSkill(Hero, 100), 1);
    buffers.SetEndowFlag(Hero, 100);
    EXPECT_EQ(buffers.PushEndowSkill(Hero, 100), 2);
    EXPECT_FALSE(buffers.EraseEndowSkill(Hero, 100));
    EXPECT_TRUE(buffers.EraseEndowSkill(Hero, 100));
}

// Absent entries answer with 0, -1 or an empty list. The last line checks that neither these
// lookups nor the changes in between have left an entry for the unit.
TEST(MagicBuffer, ReadingMakesNoEntries) {
    MagicBuffer buffers;
    EXPECT_EQ(buffers.GetDamageTop(Hero), 0);
    EXPECT_EQ(buffers.GetStackFirst(Hero, 42, 1), -1);
    EXPECT_EQ(buffers.GetStackMin(Hero, 42, -1), -1);
    EXPECT_TRUE(buffers.GetLifeLines(Hero).empty());
    EXPECT_TRUE(buffers.EraseIgnoreAttribute(Hero, 1, 0));
    buffers.ModifyHealthShield(Hero, 10);
    EXPECT_FALSE(buffers.HasBuffer(Hero));
}
