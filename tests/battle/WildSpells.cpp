/*
 * Three tables of skills, buffs and summons are made up as XML rows, 24 heroes on two sides are
 * put on a field that holds these tables, and for 300 rounds a random hero casts at a random
 * target. All choices come from m_chance, which is seeded with the test's parameter, so one draw
 * more or less changes everything that is drawn after it. The tables go to the field before the
 * heroes cast, because heroes know their skills only by id.
 */
#include <random>

#include "tests/battle/SpellField.h"

// Random skills, buffs and summons, in the hands of heroes that cast them at each other. Nothing that follows may
// crash, last for ever or fill the field.
class WildSpells : public testing::TestWithParam<int> {
  protected:
    int upTo(int n) { return int(m_chance() % u32(n + 1)); }
    // A value that is listed twice is drawn about twice as often: {0, 0, 500} gives 0 two times in
    // three. The list mustn't be empty, because upTo(-1) would divide by zero.
    int oneOf(std::initializer_list<int> values) { return values.begin()[upTo(int(values.size()) - 1)]; }
    static std::string set(const char* name, int value) {
        return std::string(" ") + name + "=\"" + std::to_string(value) + "\"";
    }
    std::string types() {
        return " BufferType=\"" + std::to_string(1 + upTo(118)) + "," + std::to_string(upTo(118)) +
               "\" BufferValue=\"" + std::to_string(upTo(200) - 100) + "," + std::to_string(1 + upTo(Kinds - 1)) + "\"";
    }

    // Skills have the ids 1 to 60. So 1 + upTo(Kinds - 1) names a row of the table, while
    // upTo(Kinds) may also give 0, which has no row.
    static constexpr int Kinds = 60;
    std::string skill(int id) {
        return "<s" + set("Id", id) + set("Mark", id) +
               set("Condition", oneOf({0, 1, 2, 3, 4, 5, 6, 8, 9, 10, 13, 14, 17, 18, 19, 33, 48, 49, 65})) +
               set("Limit2", upTo(100)) + set("Chance", upTo(100)) + set("Cast_Type", upTo(5)) +
               set("Cast_Range", upTo(20)) + set("Cast_MaxEffectNum", upTo(9)) + set("Cast_MaxNumber", upTo(5)) +
               set("MagicChance", upTo(100)) + set("cast_distance", upTo(30)) + set("Attack_Favorite", upTo(19)) +
               set("Attack_Target", 1) + set("Target_Type", upTo(2)) + set("GameObjectType", oneOf({0, 0, 4, 5, 196})) +
               set("Enhance", upTo(300) - 100) + set("FormulaID", upTo(7)) + set("DamageType", upTo(4)) +
               set("Azimuth", upTo(5)) + set("Width", upTo(4)) + set("MagicHeartbeatTime", oneOf({0, 0, 100, 500})) +
               set("MagicLastTime", oneOf({0, 0, 900, 5000})) + set("Speed", oneOf({0, 0, 300, -5})) +
               set("LastTime", oneOf({0, 300, 5000})) + set("HeartbeatTime", oneOf({0, 100, 700})) +
               set("BufferAppend", upTo(2)) + set("BufferRepeat", upTo(1)) + set("Suck", upTo(50)) +
               set("Transfer", upTo(3)) + set("DispelEffect", upTo(15)) +
               set("PreDamage", oneOf({0, 0, 3, 14, 59, 60})) + set("RealDamage", upTo(50)) + set("Summons", upTo(9)) +
               set("Trigger", upTo(Kinds)) + set("CD", oneOf({0, 0, 500})) + set("Buffer", upTo(20)) + types() + "/>";
    }

    std::minstd_rand m_chance{u32(GetParam())};
};

TEST_P(WildSpells, LeaveTheBattleStanding) {
    SpellField field;
    std::string skills, buffers, summons;
    for (int id = 1; id <= Kinds; ++id) skills += skill(id);
    for (int id = 1; id <= 20; ++id)
        buffers += "<b" + set("ID", id) + set("BufferEffect", upTo(15)) + set("BufferAppend", upTo(2)) +
                   set("AddMax", upTo(3)) + set("Remove", upTo(1)) + set("SkillID", upTo(Kinds)) +
                   set("LastTime", oneOf({0, 500, 3000})) + set("HeartbeatTime", oneOf({0, 100, 500})) +
                   set("Param", upTo(3)) + types() + "/>";
    for (int id = 1; id <= 9; ++id)
        summons += "<s" + set("ID", id) + set("HeroID", 7) + set("SummonType", upTo(3)) + set("Heartbeat", upTo(1)) +
                   set("LastTime", oneOf({0, 1000, 9000})) + set("SummonLife", upTo(1)) + "/>";
    field.tables(skills, buffers, summons);

    std::vector<CBaseSoldier*> heroes;
    for (int i = 0; i < 24; ++i) {
        // Twelve heroes go to each side. Both coordinates lie between 10 and 25, so the heroes
        // stand close together and two may be given the same place.
        heroes.push_back(field.hero(i % 2, 10 + upTo(15), 10 + upTo(15)));
        heroes.back()->skill = u16(1 + upTo(Kinds - 1));
        for (int n = 0; n < 5; ++n) heroes.back()->SetSecondarySkillID(u16(1 + upTo(Kinds - 1)), 0);
    }
    for (CBaseSoldier* hero : heroes) field.magic.HeroCastTalent(hero, On_Placed);
    for (int frame = 0; frame < 300; ++frame) {
        // Caster and target are drawn separately, so a hero may aim at itself or at its own side.
        CBaseSoldier* hero = heroes[upTo(23)];
        hero->target = heroes[upTo(23)];
        hero->mana = CBaseObject::FullMP;
        field.magic.HeroCastSkill(hero, On_FullRage);
        field.cast(hero, u16(1 + upTo(Kinds - 1)));
        field.run(100);
    }
    // Far above the 24 heroes that were placed: summons may pile up for a while, but skills that
    // summon ever more would go beyond it.
    EXPECT_LE(field.policy.GetHeroList(0).size() + field.policy.GetHeroList(1).size(), 200u);
}

INSTANTIATE_TEST_SUITE_P(, WildSpells, testing::Range(1, 7));
