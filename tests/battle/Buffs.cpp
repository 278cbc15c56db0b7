/*
 * Checks what buffs do to their holder from the moment they take effect until they end. All but
 * the last four tests describe skills and buffs as XML, load them with tables, place heroes and
 * hand out the buffs through AffectBuffer, mostly without a cast; then time passes and the
 * holder's values are read. Buffs of type 22 add to critLevel, so its sum often tells which ones
 * are there. The last four tests call the steps between a blow and the loss of hit points
 * directly.
 */
#include "tests/battle/SpellField.h"
#include "tests/support/Allocations.h"

using Numbers = std::vector<int>;

// A spell that its caster casts on itself, and that only leaves a buff.
static std::string buff(int id, const std::string& attributes) {
    return "<s Id=\"" + std::to_string(id) + "\" Mark=\"" + std::to_string(id) + R"(" Cast_Type="2" cast_distance="20"
        Attack_Favorite="2" Attack_Target="1" BufferRepeat="1" )" +
           attributes + "/>";
}

// Each type of buff takes back exactly what it gave, whatever other buffs there are.
TEST(Buffs, EveryTypeGoesWithoutATrace) {
    SpellField field;
    std::string skills;
    for (int type = 1; type < 120; ++type)
        skills += buff(
            type, "Target_Type=\"1\" LastTime=\"1000\" BufferValue=\"30\" BufferType=\"" + std::to_string(type) + "\"");
    field.tables(skills);
    CBaseSoldier* caster = field.hero(1, 5, 5);
    CBaseSoldier* holder = field.hero(1, 6, 5);
    // Not zero, so that a buff that clears the bonus instead of taking back its own share is
    // noticed.
    holder->rangeBonus = 3;
    // Collects values that a buff may change, though not the current hit points. A new one has to
    // be added here, or a trace left in it goes unnoticed.
    const auto readings = [&] {
        T_ObjectSpellInfo& s = holder->spell;
        std::vector<i64> all = {i64(s.states),
                                s.GetRestoreHP(),
                                s.GetSkillSuckHP(),
                                s.GetSuckToDamage(1000),
                                s.GetAcceptRebound(65535),
                                s.GetReboundDamage(1000),
                                s.GetRetort(),
                                s.GetDamageTop(1000, 999),
                                s.GetDamageTurbo(),
                                s.GetRealDamagePer(1000, 0),
                                s.GetLessenRealDmg(),
                                s.realDamage,
                                s.damagePercent,
                                s.GetFinalDMG(),
                                s.GetTargetHP_DMG(1, 2),
                                s.GetAtkRepress(),
                                s.GetDfdRepress(),
                                s.roquetChance,
                                s.dodgeChance,
                                s.critLevel,
                                s.tenacityLevel,
                                s.critDamageLevel,
                                s.ignore,
                                s.ignoreMaxDamage,
                                s.GetCastInitiative(),
                                s.banishID,
                                s.GetTauntID(),
                                s.GetTransferCount(),
                                s.marker,
                                s.GetEnhanceHP(),
                                s.maxDamage[0],
                                s.maxDamage[1],
                                holder->rangeBonus,
                                holder->GetMaxHP(),
                                holder->GetShield(),
                                holder->skill,
                                i64(holder->secondarySkills.size())};
        for (int factor = 0; factor < Plus_Count; ++factor)
            all.push_back(s.GetBufferPlus(nullptr, eBufferPlus(factor)));
        return all;
    };
    const std::vector<i64> before = readings();
    for (int type = 1; type < 120; ++type) {
        if (type == 31 || type == 113) continue;  // these two types last for good: another hero, and a mark
        T_LastSpell spell;
        spell.caster = caster;
        spell.target = holder;
        spell.skill = StaticDB::GetSkillInfo(type);
        spell.camp = 1;
        field.magic.AffectBuffer(caster, holder, &spell);
        field.run(1200);
        EXPECT_EQ(readings(), before) << "type " << type;
        // The readings leave out the current hit points, so they are set back here; otherwise the
        // damage of several types could add up and kill the holder.
        holder->SetCurrHP(10000);
    }
}

struct BuffTest : testing::Test {
    // Gives the target the skill's buffs, as if a spell of the caster had hit it.
    void give(CBaseObject* caster, CBaseObject* target, u16 skill) {
        T_LastSpell spell;
        spell.caster = caster;
        spell.target = target;
        spell.skill = StaticDB::GetSkillInfo(skill);
        // Taken from the caster, since hostile buffs are treated differently: a guard refuses
        // them, and a dispel without a category takes them.
        spell.camp = caster->camp;
        field.magic.AffectBuffer(caster, target, &spell);
    }
    SpellField field;
};

TEST_F(BuffTest, OneOfATypeLastsLongerAndAHigherLevelTakesItsPlace) {
    field.tables(buff(1, R"(Buffer="1")") + buff(2, R"(Buffer="2")"),
                 R"(<b ID="1" Mark="5" BufferType="22" BufferValue="10" LastTime="1000" Level="1"/>
                    <b ID="2" Mark="5" BufferType="22" BufferValue="40" LastTime="1000" Level="2"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    Numbers levels;
    const auto step = [&](u16 skill, int ms) {
        if (skill) give(hero, hero, skill);
        field.run(ms);
        levels.push_back(hero->spell.critLevel);
    };
    step(1, 600);
    step(1, 600);  // the first buff would have ended by now
    step(2, 600);
    step(1, 600);  // a lower level only makes the higher buff last longer
    // The lower level came at 1800 ms and kept the higher buff until 2800 instead of 2200. So the
    // reading at 2400 is still 40, and the one at 3000 is 0.
    step(0, 600);
    EXPECT_EQ(levels, (Numbers{10, 10, 40, 40, 0}));
}

TEST_F(BuffTest, StackingOnesHaveABound) {
    field.tables(buff(1, R"(BufferAppend="1" LastTime="1000" BufferType="22" BufferValue="1")"));
    CBaseSoldier* hero = field.hero(1, 5, 5);
    // Each buff adds 1, so critLevel counts them: the last of the 301 doesn't raise it any
    // further.
    for (int i = 0; i < 301; ++i) give(hero, hero, 1);
    EXPECT_EQ(hero->spell.critLevel, 300);
    field.run(1100);
    EXPECT_EQ(hero->spell.critLevel, 0);
}

TEST_F(BuffTest, InSomeModesOnlyThreePileUp) {
    field.tables(buff(1, R"(BufferAppend="1" LastTime="1000" BufferType="22" BufferValue="1")"));
    CBaseSoldier* hero = field.hero(1, 5, 5);
    // In this state the fourth buff no longer adds anything, while the test above gets up to 300.
    field.gameState = 80;
    for (int i = 0; i < 4; ++i) give(hero, hero, 1);
    EXPECT_EQ(hero->spell.critLevel, 3);
}

TEST_F(BuffTest, UnlimitedOnesOfAMarkEndTogether) {
    field.tables(buff(1, R"(BufferAppend="1" BufferType="22" BufferValue="10")"));
    CBaseSoldier* hero = field.hero(1, 5, 5);
    give(hero, hero, 1);
    give(hero, hero, 1);
    field.run(5000);
    EXPECT_EQ(hero->spell.critLevel, 20);
    // Buffs without LastTime don't run out by themselves and are taken away by their type here.
    // Both go together, but only in the next update, so the value is still 20 right after the
    // call.
    field.magic.RemoveBuffer(hero, 22);
    EXPECT_EQ(hero->spell.critLevel, 20) << "with the next update";
    field.run(100);
    EXPECT_EQ(hero->spell.critLevel, 0);
}

TEST_F(BuffTest, AGuardRefusesHostileOnesUntilItBreaks) {
    field.tables(buff(1, R"(BufferType="18" BufferValue="3")") +
                 buff(2, R"(BufferAppend="1" LastTime="9000" BufferType="22" BufferValue="-10")"));
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier* enemy = field.hero(0, 6, 5);
    give(hero, hero, 1);
    // The guard of 3 refuses three buffs and breaks with the third, which still has no effect.
    // Only the fourth lowers critLevel.
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(hero->spell.Is(Buff_Guarded));
        give(enemy, hero, 2);
    }
    EXPECT_FALSE(hero->spell.Is(Buff_Guarded));
    EXPECT_EQ(hero->spell.critLevel, 0);
    give(enemy, hero, 2);
    EXPECT_EQ(hero->spell.critLevel, -10);
}

TEST_F(BuffTest, ABrokenGuardComesBackForOneBuff) {
    field.tables(buff(1, R"(BufferType="18" BufferValue="2" HeartbeatTime="1000")") +
                 buff(2, R"(BufferAppend="1" LastTime="9000" BufferType="22" BufferValue="-10")"));
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier* enemy = field.hero(0, 6, 5);
    give(hero, hero, 1);
    field.run(1500);
    Numbers levels;
    // The guard of 2 refuses the first two buffs and breaks at 1500 ms. It comes back 1000 ms
    // after that, not at the next full second of its own life: at 2400 a buff gets through, at
    // 2500 one is refused. It then holds for a single buff, so the next one takes effect at once.
    for (int ms : {0, 0, 900, 100, 0}) {
        field.run(ms);
        give(enemy, hero, 2);
        levels.push_back(hero->spell.critLevel);
    }
    EXPECT_EQ(levels, (Numbers{0, 0, -10, -10, -20}));
}

// If the holder is immune to one entry of a buff, the whole buff is refused.
TEST_F(BuffTest, Immunity) {
    struct Case {
        int type, value, protection;
        bool isRefused;
    };
    // Type and value of the tested entry, then the type whose state protects the holder, 0 for
    // none. For some types the sign decides: 20 with -5 is refused under 33, with 5 it isn't.
    const Case cases[] = {{4, 1, 17, true},   {4, 1, 37, true},   {4, 1, 40, false},  {39, 1, 40, true},
                          {65, 1, 68, true},  {20, -5, 33, true}, {20, 5, 33, false}, {15, -5, 49, true},
                          {15, 5, 49, false}, {16, 1, 28, true},  {46, 1, 51, true},  {61, 1, 66, true},
                          {18, 1, 18, true},  {57, 1, 58, true},  {92, 5, 0, false}};
    std::string skills;
    // Each buff begins with an entry of type 22 that would be accepted by itself; if its 7 is
    // missing afterwards, the whole buff was refused.
    for (size_t i = 0; i < std::size(cases); ++i)
        skills += buff(int(i) + 1, "LastTime=\"100\" BufferType=\"22," + std::to_string(cases[i].type) +
                                       "\" BufferValue=\"7," + std::to_string(cases[i].value) + "\"");
    field.tables(skills);
    CBaseSoldier* hero = field.hero(1, 5, 5);
    for (size_t i = 0; i < std::size(cases); ++i) {
        hero->clear();
        if (cases[i].protection) hero->spell.SetObjectState(StateOfBuffer(cases[i].protection));
        give(hero, hero, u16(i + 1));
        EXPECT_EQ(hero->spell.critLevel, cases[i].isRefused ? 0 : 7) << "type " << cases[i].type;
        field.run(300);
    }
}

TEST_F(BuffTest, ADispelTakesOnlyItsCategories) {
    // 1, 10 and 100 add up to 111, so the sum shows which buffs are left. Category 3 takes the 1,
    // though the holder gave it to itself; the dispel with 0 then takes the enemy's 100 and leaves
    // the 10.
    field.tables(buff(1, R"(BufferAppend="2" BufferEffect="3" BufferType="22" BufferValue="1")") +
                 buff(2, R"(BufferAppend="2" BufferType="22" BufferValue="10")") +
                 buff(3, R"(BufferAppend="2" BufferType="22" BufferValue="100")") + buff(4, R"(DispelEffect="3")") +
                 buff(5, R"(DispelEffect="0")"));
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier* enemy = field.hero(0, 6, 5);
    give(hero, hero, 1);
    give(hero, hero, 2);
    give(enemy, hero, 3);
    EXPECT_EQ(hero->spell.critLevel, 111);
    EXPECT_TRUE(field.cast(enemy, 4));
    EXPECT_EQ(hero->spell.critLevel, 110);
    EXPECT_TRUE(field.cast(enemy, 5));
    EXPECT_EQ(hero->spell.critLevel, 10) << "without a category only hostile ones go";
}

// This also holds for values that need more than 16 bits.
TEST_F(BuffTest, ADispelTakesABuffOnceAndTheSameBuffGoesWithIt) {
    field.tables(buff(1, R"(BufferAppend="1" BufferEffect="3" BufferType="22" BufferValue="10")") +
                 buff(2, R"(BufferAppend="2" BufferEffect="3" BufferType="23" BufferValue="40000")") +
                 buff(3, R"(DispelEffect="3")"));
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier* enemy = field.hero(0, 6, 5);
    const auto levels = [&] { return Numbers{hero->spell.critLevel, hero->spell.tenacityLevel}; };
    for (u16 skill : {1, 1, 2}) give(hero, hero, skill);
    EXPECT_EQ(levels(), (Numbers{20, 40000}));
    EXPECT_TRUE(field.cast(enemy, 3));
    // One of the two stacked buffs goes and the other stays, while 40000, too much for a signed
    // 16-bit number, goes back to exactly 0.
    EXPECT_EQ(levels(), (Numbers{10, 0}));
    // Given again before the next update, the buff disappears along with the one that was
    // dispelled.
    give(hero, hero, 2);
    field.run(200);
    EXPECT_EQ(levels(), (Numbers{10, 0}));
}

// The blow strikes while a buff takes effect, so nothing can be erased yet.
TEST_F(BuffTest, WhatABlowHasStrippedMayComeAgainAtOnce) {
    field.tables(buff(1, R"(BufferType="14" BufferValue="70")") + buff(2, R"(BufferType="91" BufferValue="3")") +
                 buff(3, R"(Enhance="1" FormulaID="1" PreDamage="14")"));
    CBaseSoldier *hero = field.hero(1, 5, 5), *enemy = field.hero(0, 6, 5);
    Numbers caps;
    const auto step = [&](CBaseSoldier* target, u16 skill) {
        if (skill) give(target, target, skill);
        caps.push_back(enemy->spell.maxDamage[0]);
    };
    step(enemy, 1);
    // The buff of type 91 sets off skill 3, whose blow strips the enemy's buff of type 14, so the
    // cap falls from 70 to 0.
    step(hero, 2);
    step(enemy, 1);
    field.run(300);
    step(enemy, 0);
    EXPECT_EQ(caps, (Numbers{70, 0, 70, 70}));
}

TEST_F(BuffTest, PeriodicDamageIsThatOfTheAttackThatBroughtIt) {
    field.tables(buff(1, R"(Buffer="1")"),
                 R"(<b ID="1" BufferType="2" BufferValue="10" Param="1" LastTime="1000" HeartbeatTime="300"/>)");
    CBaseSoldier* caster = field.hero(1, 5, 5);
    CBaseSoldier* enemy = field.hero(0, 6, 5);
    // Damage of 100 comes at once and again after 300, 600 and 900 ms, so 400 in all before the
    // buff ends at 1000. The amount is settled here: neither the attack of 0 nor the caster's
    // death changes it afterwards.
    give(caster, enemy, 1);
    EXPECT_EQ(enemy->GetCurrHP(), 9900);
    caster->attack = 0;
    caster->SetCurrHP(0);
    field.run(1500);
    EXPECT_EQ(enemy->GetCurrHP(), 9600) << "three heartbeats, also without their source";
}

// The formula's damage is a blow, the other only takes hit points.
TEST_F(BuffTest, OfPeriodicDamageOneKindCountsAsALoss) {
    field.tables(
        buff(1, R"(Buffer="1")") +
            buff(2, R"(BufferType="99" BufferValue="1" LastTime="5000" HeartbeatTime="300" DamageValue="500")"),
        R"(<b ID="1" BufferType="2" BufferValue="50" Param="1" LastTime="5000" HeartbeatTime="300"/>)");
    // 900 hit points are few enough to be used up within the 2000 ms, but only the hero under type
    // 99 is entered in field.lost.
    CBaseSoldier *burning = field.hero(0, 6, 5, 900), *struck = field.hero(0, 7, 5, 900);
    give(field.hero(1, 5, 5), burning, 1);
    give(field.hero(1, 5, 6), struck, 2);
    field.run(2000);
    EXPECT_TRUE(burning->GetIsDead());
    EXPECT_EQ(field.lost, std::vector{struck->primaryID});
}

TEST_F(BuffTest, SomeSpellsHurtMoreUnderABuffOfACertainMark) {
    field.tables(buff(1, R"(Buffer="1")") + buff(2, R"(TargetBuffer="2000,50")"),
                 R"(<b ID="1" Mark="2000" BufferType="22" BufferValue="1" LastTime="500"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    const auto damage = [&] { return field.magic.TargetBufferDamagePlus(hero, StaticDB::GetSkillInfo(2), 100); };
    EXPECT_EQ(damage(), 100);
    give(hero, hero, 1);
    EXPECT_EQ(damage(), 150);
    field.run(700);
    EXPECT_EQ(damage(), 100);
}

TEST_F(BuffTest, ShieldsAndTheMaximumFollowTheBuff) {
    field.tables(buff(1, R"(LastTime="500" BufferType="59" BufferValue="10")") +
                 buff(2, R"(LastTime="500" BufferType="13" BufferValue="50")"));
    CBaseSoldier* hero = field.hero(1, 5, 5, 900);
    give(hero, hero, 1);
    // 10 percent of 900 make a shield of 90. It takes 90 of the 100 damage, and the other 10 come
    // off the hit points.
    EXPECT_EQ(hero->GetShield(), 90);
    hero->DamageHP(nullptr, 100, 0, 0, false);
    EXPECT_EQ(hero->GetCurrHP(), 890);
    hero->SetCurrHP(450);
    // Half as much again: the maximum goes from 900 to 1350 and the current 450 to 675. When the
    // buff ends, only the maximum goes back; the hit points stay at 675.
    give(hero, hero, 2);
    EXPECT_EQ(hero->GetMaxHP(), 1350);
    EXPECT_EQ(hero->GetCurrHP(), 675);
    field.run(700);
    EXPECT_EQ(hero->GetShield(), 0);
    EXPECT_EQ(hero->GetMaxHP(), 900);
    EXPECT_EQ(hero->GetCurrHP(), 675);
}

TEST_F(BuffTest, AFrameWithoutCastsAllocatesNothing) {
    field.tables(buff(1, R"(BufferType="7" BufferValue="10")") +
                 buff(2, R"(Condition="8" Limit1="0" Limit2="50" Chance="100")") +
                 buff(3, R"(BufferAppend="1" LastTime="90000" HeartbeatTime="300" BufferType="6" BufferValue="1")"));
    for (int i = 0; i < 50; ++i) {
        CBaseSoldier* hero = field.hero(i % 2, i % 20, i / 20);
        hero->SetSecondarySkillID(2, 0);
        give(hero, hero, 1);
        give(hero, hero, 3);
    }
    // Lets everything that grows at first reach its size, so that only the steady state is
    // measured. The 3000 ms that follow hold ten heartbeats of each periodic buff.
    field.run(1000);
    EXPECT_EQ(allocationsDuring([this] { field.run(3000); }), 0);
}

// ---- between a blow and the hit points

TEST_F(BuffTest, LifeLinesShareDamage) {
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier* friends[] = {field.hero(1, 6, 5), field.hero(1, 7, 5)};
    for (CBaseSoldier* one : friends) field.magic.buffers.PushLifeLine(hero->primaryID, one->primaryID, false);
    // 100 are shared by three, so 33 stay with the hero. A damage of 2 would give shares of 0 and
    // stays with the hero as a whole.
    EXPECT_EQ(field.magic.Lifeline(nullptr, hero, 100), 33);
    EXPECT_EQ(field.magic.Lifeline(nullptr, hero, 2), 2);
    friends[0]->SetCurrHP(0);
    // This call still divides by three and drops the line to the dead friend. The other friend
    // loses 33 here and lost 33 in the first call, 66 in all.
    field.magic.Lifeline(nullptr, hero, 100);
    EXPECT_EQ(field.magic.buffers.GetLifeLineSize(hero->primaryID), 1);
    EXPECT_EQ(friends[1]->GetCurrHP(), 10000 - 66);
}

TEST_F(BuffTest, AKillingBlowIsAbsorbedOnce) {
    CBaseSoldier* hero = field.hero(1, 5, 5, 100);
    field.magic.buffers.PushDeadliness(hero->primaryID, 1, 1);
    // 99 of 100 hit points don't kill, so the protection isn't used. The first killing blow uses
    // it up, and the second gets through.
    EXPECT_FALSE(field.magic.Deadliness(nullptr, hero, 99, true, 0));
    EXPECT_TRUE(field.magic.Deadliness(nullptr, hero, 100, true, 0));
    EXPECT_FALSE(field.magic.Deadliness(nullptr, hero, 100, true, 0));
}

TEST_F(BuffTest, ACounterAttackNeedsAPause) {
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier* enemy = field.hero(0, 6, 5);
    hero->spell.SetRetort(50);
    field.run(1000);
    field.magic.RetortEffect(enemy, hero, 1);
    // The pause is 500 ms: the second try comes 400 after the first and does nothing, the third
    // comes after 500 and costs the enemy another 500 hit points.
    field.run(400);
    field.magic.RetortEffect(enemy, hero, 1);
    EXPECT_EQ(enemy->GetCurrHP(), 9500);
    field.run(100);
    field.magic.RetortEffect(enemy, hero, 1);
    EXPECT_EQ(enemy->GetCurrHP(), 9000);
}

TEST_F(BuffTest, SomeIgnoreCapsAgainstSomeRaces) {
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier* enemy = field.hero(0, 6, 5);
    enemy->spell.ModifyMaxDamage_(14, 100);
    enemy->repress = {1, 1};
    hero->spell.ModifyIgnore(14, true);
    constexpr i16 RaceThree = 4;
    struct Case {
        i16 condition;
        u8 race, passed;
    };
    // The conditions 0 and 10000 let race 1 pass; 4 refuses race 1 and lets race 3 pass.
    for (const Case& c : {Case{0, 1, 1}, Case{RaceThree, 1, 0}, Case{RaceThree, 3, 1}, Case{10000, 1, 1}}) {
        enemy->race = c.race;
        field.magic.buffers.PushIgnoreAttribute(hero->primaryID, 0, c.condition);
        EXPECT_EQ(field.magic.GetIgnoreMaxDamage(hero, enemy, true), c.passed) << c.condition;
        // Taken back with the same values, so that the next case has only its own condition.
        field.magic.buffers.EraseIgnoreAttribute(hero->primaryID, 0, c.condition);
    }
    EXPECT_EQ(field.magic.GetIgnoreMaxDamage(hero, enemy, false), 0);
}
