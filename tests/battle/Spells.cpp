/*
 * Casts skills written as small XML tables and reads the outcome from hit points, buffs or the
 * result of the cast. A test writes its table before the first cast, adds casters and targets,
 * casts, lets frames pass where the spell flies or lasts, and compares. With an attack of 1000
 * against 10000 hit points, shares of damage are easy to read: an `Enhance` of 100 costs 1000, one
 * of 10 costs 100. The tests with lists of cases turn each case into a skill, numbered from 1 in
 * the order of the list.
 */
#include "tests/battle/SpellField.h"

using Numbers = std::vector<int>;

// ---- casting

TEST(Spells, AreCastSoManyTimesOnly) {
    SpellField field;
    field.tables(R"(<s Id="1" Cast_Times="2" Chance="100"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    EXPECT_TRUE(field.cast(hero, 1));
    EXPECT_TRUE(field.cast(hero, 1));
    EXPECT_FALSE(field.cast(hero, 1));
    EXPECT_TRUE(field.cast(field.hero(1, 5, 6), 1)) << "each caster has its own count";
    EXPECT_FALSE(field.cast(hero, 99)) << "no such skill";
}

TEST(Spells, CoolDownInTenthsOfASecond) {
    SpellField field;
    // The wait is 1550 / 100 = 15 whole tenths. After the cast at 1000 ms, 2400 is too early and
    // 2500 is enough, although only 1500 ms have passed.
    field.tables(R"(<s Id="1" CD="1550"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    field.run(1000);
    EXPECT_TRUE(field.cast(hero, 1));
    field.run(1400);
    EXPECT_FALSE(field.cast(hero, 1));
    field.run(100);
    EXPECT_TRUE(field.cast(hero, 1));
}

// The first number that the seed 0 gives is 38.
TEST(Spells, NeedLuck) {
    SpellField field;
    // A number below the chance succeeds: 38 isn't below 38, but it is below 39.
    field.tables(R"(<s Id="1" Condition="5" Chance="38"/><s Id="2" Condition="5" Chance="39"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    const auto cast = [&](u16 skill, i16 chance) {
        field.region.stage.randomize(0);
        return field.magic.CastMagicFromSystem(skill, false, hero, On_Hit, chance, false);
    };
    EXPECT_FALSE(cast(1, 0));
    EXPECT_TRUE(cast(2, 0));
    // A chance given with the call replaces the table's both ways: skill 2 now fails with 38, and
    // skill 1 succeeds with 39.
    EXPECT_FALSE(cast(2, 38)) << "a talent's own chance is per ten thousand";
    EXPECT_TRUE(cast(1, 39));
}

TEST(Spells, OfATalentComeOnceEachTimeTheHitPointsFall) {
    SpellField field;
    field.tables(R"(<s Id="1" Condition="8" Limit1="0" Limit2="50" Chance="100" Attack_Target="1"
                     BufferRepeat="1" BufferAppend="1" BufferType="22" BufferValue="10"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5, 1000);
    hero->SetSecondarySkillID(1, 0);
    Numbers levels;
    // 500 of 1000 is 50 percent and inside the limits, so it casts. 400 stays inside and doesn't
    // cast again; only after 600 has left the range can 500 cast a second time. Each step lasts
    // two frames, so a cast in each frame would show as well.
    for (int hp : {1000, 500, 400, 600, 500}) {
        hero->SetCurrHP(hp);
        field.run(200);
        levels.push_back(hero->spell.critLevel);
    }
    EXPECT_EQ(levels, (Numbers{0, 10, 10, 10, 20}));
}

TEST(Spells, ThePlayerHasTenSlots) {
    SpellField field;
    field.tables(R"(<s Id="1" Condition="2" Cast_Type="1" MagicLastTime="1000" Chance="100"/>)");
    const Kq_Point_ cell{5, 5};
    const auto cast = [&] { return field.magic.CastMagicFromPlayer(nullptr, 1, &cell, 1, 0); };
    for (int i = 0; i < 10; ++i) EXPECT_TRUE(cast());
    EXPECT_FALSE(cast());
    // Slots count from 0, so the tenth spell lies in slot 9.
    EXPECT_EQ(field.magic.GetMagicPosition(9), cell);
    field.run(1100);
    EXPECT_FALSE(field.magic.GetMagic(0));
    EXPECT_TRUE(cast());
}

TEST(Spells, InFlightVanishWithTheirCaster) {
    SpellField field;
    field.tables(
        R"(<s Id="1" Cast_Type="2" cast_distance="9" Attack_Favorite="2" Attack_Target="1" Speed="-5" Enhance="100" FormulaID="1"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier* enemy = field.hero(0, 8, 5);
    EXPECT_TRUE(field.cast(hero, 1));
    // The blow lands in the fifth frame: at 400 ms nothing has happened, at 500 ms the 1000 hit
    // points are gone.
    field.run(400);
    EXPECT_EQ(enemy->GetCurrHP(), 10000);
    field.run(100);
    EXPECT_EQ(enemy->GetCurrHP(), 9000);
    EXPECT_TRUE(field.cast(hero, 1));
    // The caster falls while the second blow is under way. The 1000 ms that follow are twice the
    // time it would need to land.
    hero->SetCurrHP(0);
    field.run(1000);
    EXPECT_EQ(enemy->GetCurrHP(), 9000);
}

// ---- damage. An attack of 1000 meets no defence; what the skill and both sides' buffs make of it:

TEST(Spells, Damage) {
    struct Case {
        const char* skill;
        void (*prepare)(CBaseSoldier& caster, CBaseSoldier& target);
        // Both count from 10000 hit points, so what `prepare` takes away before the cast is
        // included.
        int lost, casterLost;
    };
    using Hero = CBaseSoldier&;
    const auto nothing = [](Hero, Hero) {};
    // Some cases worked out: 33 percent of 1000 plus 70 is 400. With a `RealDamage` of 20, 200 get
    // through whole and the other 800 are halved, which makes 600. Half of 1000 drained brings the
    // caster from 9400 to 9900, 100 short. The 50 percent of `TargetBuffer` come before the shield
    // of 1, so 1500 - 1 = 1499.
    const Case cases[] = {
        {R"(Enhance="100" FormulaID="1")", nothing, 1000, 0},
        {R"(Enhance="33" FormulaID="1" DamageValue="70")", nothing, 400, 0},
        {R"(Enhance="100" FormulaID="1")", [](Hero, Hero t) { t.spell.ModifyLessenDamage_(-50, true); }, 500, 0},
        {R"(Enhance="100" FormulaID="1" Ignore="1")", [](Hero, Hero t) { t.spell.ModifyLessenDamage_(-50, true); },
         1000, 0},
        // A fifth of the damage ignores the reduction.
        {R"(Enhance="100" FormulaID="1" RealDamage="20")", [](Hero, Hero t) { t.spell.ModifyLessenDamage_(-50, true); },
         600, 0},
        {R"(Enhance="100" FormulaID="1")", [](Hero, Hero t) { t.spell.ModifyMaxDamage_(14, 300); }, 300, 0},
        {R"(Enhance="100" FormulaID="1" Ignore="14")", [](Hero, Hero t) { t.spell.ModifyMaxDamage_(14, 300); }, 1000,
         0},
        {R"(Enhance="100" FormulaID="1")", [](Hero, Hero t) { t.spell.ModifyReboundDamage_A(30); }, 700, 300},
        {R"(Enhance="100" FormulaID="1" Ignore="10")", [](Hero, Hero t) { t.spell.ModifyReboundDamage_A(30); }, 1000,
         0},
        {R"(Enhance="100" FormulaID="1")", [](Hero, Hero t) { t.spell.SetObjectState(Buff_Untouchable); }, 0, 0},
        // Half of the damage heals the caster, who has lost 600 hit points before.
        {R"(Enhance="100" FormulaID="1" Suck="50")", [](Hero c, Hero) { c.SetCurrHP(9400); }, 1000, 100},
        // The shield takes part of the first blow.
        {R"(Enhance="100" FormulaID="1")", [](Hero, Hero t) { t.SetShield(250); }, 750, 0},
        {R"(Enhance="100" FormulaID="1" TargetBuffer="59,50")", [](Hero, Hero t) { t.SetShield(1); }, 1499, 0},
        {R"(Enhance="100" FormulaID="1")", [](Hero, Hero t) { t.spell.SetInvalidDamage(1); }, 0, 0},
        {R"(Enhance="100" FormulaID="1")", [](Hero c, Hero t) { t.spell.SetBanishID(c.primaryID + 1000); }, 0, 0},
        // A target that drinks damage is healed by the damage.
        {R"(Enhance="100" FormulaID="1")",
         [](Hero, Hero t) {
             // 5000 + 1000 = 6000 hit points, which is 4000 short of 10000.
             t.SetCurrHP(5000);
             t.spell.SetObjectState(Buff_DrinksDamage);
         },
         4000, 0},
    };
    std::string skills;
    int id = 0;
    for (const Case& c : cases)
        skills += "<s Id=\"" + std::to_string(++id) +
                  R"(" Cast_Type="2" cast_distance="9" Attack_Favorite="2" Attack_Target="1" )" + c.skill + "/>";
    SpellField field;
    field.tables(skills);
    CBaseSoldier* caster = field.hero(1, 5, 5);
    CBaseSoldier* target = field.hero(0, 8, 5);
    id = 0;
    for (const Case& c : cases) {
        for (CBaseSoldier* hero : {caster, target}) {
            // Both heroes serve all cases, so buffs, shields and wounds of the case before have to
            // go first.
            hero->spell.clear();
            hero->SetShield(0);
            hero->SetCurrHP(10000);
        }
        c.prepare(*caster, *target);
        // These skills have no `Speed`, so the damage is done within the cast and no frame has to
        // pass.
        field.cast(caster, ++id);
        EXPECT_EQ(10000 - target->GetCurrHP(), c.lost) << "case " << id << ": " << c.skill;
        EXPECT_EQ(10000 - caster->GetCurrHP(), c.casterLost) << "case " << id << ": " << c.skill;
    }
}

// ---- whom spells hit

// Eight soldiers stand around the caster, who faces the direction 7. A soldier's number is its direction from the
// caster.
TEST(Spells, TouchWhoStandsInTheirShape) {
    struct Case {
        const char* skill;
        const char* touched;
        int most = 9;
    };
    // The direction 7 points along x. Azimuth 0 touches the soldier in front, 3 also his
    // neighbours 0 and 6, and 2 with a width of 1 those in front and behind, 7 and 3.
    const Case cases[] = {
        {R"(Cast_Type="3" Azimuth="0")", "7"},
        {R"(Cast_Type="3" Azimuth="3")", "067"},
        {R"(Cast_Type="3" Azimuth="4")", "1357"},
        {R"(Cast_Type="3" Azimuth="1" Width="1")", "7"},
        {R"(Cast_Type="3" Azimuth="2" Width="1")", "37"},
        {R"(Cast_Type="3" Azimuth="2" Width="5")", "01234567"},
        {R"(Cast_Type="3" Azimuth="6")", ""},
        {R"(Cast_Type="1")", "01234567"},
        {R"(Cast_Type="1" GameObjectType="4")", ""},        // hits heroes only
        {R"(Cast_Type="1" Attack_Favorite="13")", "5", 1},  // the weakest soldier first
        {R"(Cast_Type="1" Attack_Favorite="14")", "0", 1},
        {R"(Cast_Type="1" Attack_Favorite="18")", "1357", 4},  // the nearest ones; the other four stand at the corners
    };
    std::string skills;
    int id = 0;
    for (const Case& c : cases)
        skills += "<s Id=\"" + std::to_string(++id) + "\" Cast_MaxEffectNum=\"" + std::to_string(c.most) +
                  R"(" Cast_Range="5" Attack_Target="1" Enhance="100" FormulaID="1" )" + c.skill + "/>";
    SpellField field;
    field.tables(skills);
    CBaseSoldier* caster = field.hero(1, 10, 10);
    caster->facing = 7;
    // The order makes the index the direction: 7 lies at (2, 0) and 3 opposite at (-2, 0). Odd
    // numbers stand 2 cells away in a straight line, even ones at the corners.
    constexpr Kq_Point_ Places[] = {{2, 2}, {0, 2}, {-2, 2}, {-2, 0}, {-2, -2}, {0, -2}, {2, -2}, {2, 0}};
    std::vector<CBaseSoldier*> soldiers;
    for (const auto [x, y] : Places) soldiers.push_back(field.soldier(0, 10 + x, 10 + y));
    id = 0;
    for (const Case& c : cases) {
        for (CBaseSoldier* soldier : soldiers) soldier->SetCurrHP(10000);
        // These two give the favourites 13 and 14 a single answer: soldier 5 has the fewest hit
        // points, and soldier 0 the highest maximum.
        soldiers[5]->SetCurrHP(9000);
        soldiers[0]->SetMaxHP(20000);
        // Taken after the changes above, because the soldiers don't all start from the same hit
        // points.
        std::vector<int> before;
        for (CBaseSoldier* soldier : soldiers) before.push_back(soldier->GetCurrHP());
        field.cast(caster, u16(++id));
        std::string touched;
        for (size_t i = 0; i < soldiers.size(); ++i)
            if (soldiers[i]->GetCurrHP() < before[i]) touched += char('0' + i);
        EXPECT_EQ(touched, c.touched) << c.skill;
    }
}

TEST(Spells, ShareTheirPowerAndMeetProtectors) {
    SpellField field;
    field.tables(R"(<s Id="1" Cast_Type="1" Cast_Range="5" Cast_MaxEffectNum="9" Apportionment="1" Attack_Target="1"
                       Enhance="100" FormulaID="1"/>)");
    CBaseSoldier* caster = field.hero(1, 10, 10);
    std::vector<CBaseSoldier*> enemies;
    // The power of 1000 is split among these four, 250 for each.
    for (int i = 0; i < 4; ++i) enemies.push_back(field.soldier(0, 11, 9 + i));
    CBaseSoldier* protector = field.hero(0, 30, 30);
    // The protector stands far outside the range of 5, yet takes the whole share of the soldier he
    // is set for.
    field.magic.buffers.PushRedirection(enemies[0]->primaryID, protector->primaryID);
    field.cast(caster, 1);
    EXPECT_EQ(enemies[0]->GetCurrHP(), 10000);
    EXPECT_EQ(enemies[1]->GetCurrHP(), 9750);
    EXPECT_EQ(protector->GetCurrHP(), 9750);
}

// Later heartbeats of the spell hit only the victims of the first heartbeat, and need luck again.
TEST(Spells, KeepToTheirVictims) {
    SpellField field;
    field.tables(R"(<s Id="1" Cast_Type="1" Cast_Range="9" Cast_MaxEffectNum="3" Cast_MaxNumber="3" MagicChance="100"
                       MagicHeartbeatTime="100" MagicLastTime="1000" Attack_Target="1" Enhance="10" FormulaID="1"/>)");
    CBaseSoldier* caster = field.hero(1, 10, 10);
    std::vector<CBaseSoldier*> enemies;
    for (int i = 0; i < 8; ++i) enemies.push_back(field.soldier(0, 11, 6 + i));
    field.cast(caster, 1);
    field.run(500);
    Numbers hits;
    for (CBaseSoldier* enemy : enemies)
        if (const int lost = 10000 - enemy->GetCurrHP()) hits.push_back(lost / 100);
    // The cast strikes at once and five heartbeats follow within 500 ms, which makes 6 strikes of
    // 100. Unhurt soldiers aren't listed, so three entries mean that no fourth one was touched.
    EXPECT_EQ(hits, (Numbers{6, 6, 6}));
}

TEST(Spells, LeapFromOneVictimToTheNext) {
    SpellField field;
    field.tables(R"(<s Id="1" Cast_Type="3" Azimuth="5" Cast_Range="3" Cast_MaxEffectNum="1" MagicHeartbeatTime="100"
                       MagicLastTime="150" Attack_Target="1" Enhance="10" FormulaID="1"/>)");
    CBaseSoldier* caster = field.hero(1, 5, 5);
    std::vector<CBaseSoldier*> enemies;
    // The caster reaches only the first soldier within 3 cells; each other one stands 3 cells from
    // the one before. So the later hits have to start from the last victim, and the fourth stays
    // unhurt because the spell is over, not because he is too far away.
    for (int x : {7, 10, 13, 16}) enemies.push_back(field.soldier(0, x, 5));
    field.cast(caster, 1);
    field.run(300);
    Numbers lost;
    for (CBaseSoldier* enemy : enemies) lost.push_back(10000 - enemy->GetCurrHP());
    EXPECT_EQ(lost, (Numbers{100, 100, 100, 0})) << "the cast and two heartbeats";
}
