/*
 * Plays short battles on a SpellField and checks who stands on the field, or what a hero's spell
 * state holds, at chosen moments. A test first hands over its skill, buff and summon tables as
 * text, then places heroes, casts skills or calls field.magic directly, and lets the clock run
 * between its checks. The tables have to be set before a skill is looked up. Where chance decides,
 * the stage's random numbers are seeded anew, so that the outcome is fixed.
 */
#include "tests/battle/SpellField.h"

using Numbers = std::vector<int>;

struct SummonTest : testing::Test {
    // Gives the target the skill's buff, as if a spell of the caster had hit it.
    void give(CBaseObject* caster, CBaseObject* target, u16 skill) {
        // The spell takes its camp from the caster, so the same helper serves for a friend's heal
        // and an enemy's harm. The skill must have a row in the tables the test has set.
        T_LastSpell spell;
        spell.caster = caster;
        spell.skill = StaticDB::GetSkillInfo(skill);
        spell.camp = caster->camp;
        field.magic.AffectBuffer(caster, target, &spell);
    }
    int living(u8 camp) {
        int count = 0;
        // The summoner is in the same list, hence the test for IsSummon. A summon without hit
        // points isn't counted even if the list still holds it.
        for (const CBaseObject* hero : field.policy.GetHeroList(camp))
            count += hero->IsSummon() && hero->GetCurrHP() > 0;
        return count;
    }
    SpellField field;
};

TEST_F(SummonTest, ComeForATimeAndGoWithTheirSummoner) {
    field.tables(R"(<s Id="1" Summons="1"/><s Id="2" Summons="2"/>)", "",
                 R"(<s ID="1" HeroID="7" LastTime="1000"/><s ID="2" HeroID="7" LastTime="90000" SummonLife="1"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    EXPECT_TRUE(field.cast(hero, 1));
    EXPECT_TRUE(field.cast(hero, 2));
    // The clock stops at 900, short of the first summon's LastTime of 1000, and then at 1100, past
    // it. The second summon has 90000 and can only go with its summoner.
    field.run(900);
    EXPECT_EQ(living(1), 2);
    field.run(200);
    EXPECT_EQ(living(1), 1);
    hero->SetCurrHP(0);
    // Without hit points the hero is dead, but it is this call that tells the others of the loss.
    // The bound summon goes at once, with no further run.
    field.magic.AffectObjectLoss(hero);
    EXPECT_EQ(living(1), 0);
}

TEST_F(SummonTest, OnlySomeComeAtEveryHeartbeat) {
    field.tables(R"(<s Id="1" Summons="1,2" MagicHeartbeatTime="100" MagicLastTime="250"/>)", "",
                 R"(<s ID="1" HeroID="7"/><s ID="2" HeroID="7" Heartbeat="1"/>)");
    EXPECT_TRUE(field.cast(field.hero(1, 5, 5), 1));
    field.run(600);
    // The row without Heartbeat brings one hero for the whole spell, the row with it brings four.
    EXPECT_EQ(living(1), 1 + 4) << "the last heartbeat comes with the end";
}

// Each hero who comes summons another one on arrival. There has to be a limit.
TEST_F(SummonTest, HaveAnEnd) {
    field.tables(R"(<s Id="1" Condition="2" Chance="100" Summons="1"/>
                    <s Id="2" Condition="8" Limit1="0" Limit2="100" CD="100" Chance="100" Summons="1"/>)",
                 "", R"(<s ID="1" HeroID="7"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    hero->SetSecondarySkillID(1, 0);
    hero->SetSecondarySkillID(2, 0);
    field.magic.HeroCastTalent(hero, On_Placed);
    // Only the first talent is started by hand; the arrivals keep the chain going until the limit
    // stops it. living() leaves out the hero who began it, so the 100 are summons alone.
    field.run(3000);
    EXPECT_EQ(living(1), 100);
}

// ---- talents

TEST_F(SummonTest, TalentsAreCastForWhatHappenedInTheFrame) {
    // Each talent adds a different power of ten to critLevel, so each decimal digit tells how
    // often one of them was cast.
    const std::pair<int, int> occasions[] = {{On_CriticalDealt, 1},
                                             {On_Healed, 10},
                                             {On_EnemyEvent + Event_Death, 100},
                                             {On_OwnEvent + Event_Healing, 1000}};
    std::string skills;
    for (const auto& [occasion, value] : occasions)
        skills += "<s Id=\"" + std::to_string(value) + "\" Mark=\"" + std::to_string(value) +
                  "\" Chance=\"100\" BufferAppend=\"2\" BufferRepeat=\"1\" Attack_Target=\"1\" BufferType=\"22\" "
                  "BufferValue=\"" +
                  std::to_string(value) + "\" Condition=\"" + std::to_string(occasion) + "\"/>";
    field.tables(skills);
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier* enemy = field.hero(0, 6, 5);
    for (const auto& [occasion, value] : occasions) hero->SetSecondarySkillID(value, 0);
    Numbers levels;
    // Talents are cast while the field runs, and the buffs stay, so each entry is a running total:
    // 1 for the critical hit, then 10 + 1000 more for the healing, then 100 for the enemy's death.
    const auto step = [&] {
        field.run(100);
        levels.push_back(hero->spell.critLevel);
    };
    hero->SetTalentState(On_CriticalDealt);
    step();
    hero->SetCurrHP(5000);
    // Negative damage heals. The hit points are lowered first to leave room for it.
    hero->DamageHP(hero, -100, 0, 0, false);
    step();
    enemy->SetCurrHP(0);
    field.magic.AffectObjectLoss(enemy);
    // The second report of the same loss must change nothing: the hundreds digit stays 1 and the
    // enemy is in field.lost once.
    field.magic.AffectObjectLoss(enemy);
    step();
    EXPECT_EQ(levels, (Numbers{1, 1011, 1111}));
    EXPECT_EQ(field.lost, std::vector<u16>{enemy->primaryID});
}

TEST_F(SummonTest, ASkillMayBeInterrupted) {
    field.tables(R"(<s Id="1" Condition="6" BufferType="22" BufferValue="5" BufferRepeat="1" Attack_Target="1"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    hero->skill = 1;
    EXPECT_FALSE(field.magic.HeroCastSkill(hero, On_FullRage)) << "it has no rage";
    // The cast is broken off when the number drawn is below the chance: 38 is below 39 but not
    // below 38. An interrupted cast still returns true and uses up the rage; only the buff is
    // missing.
    const auto castWithLuck = [&](int chance) {
        field.region.stage.randomize(0);  // the seed's first number is 38
        hero->mana = CBaseObject::FullMP;
        hero->spell.SetCastInitiative(i16(chance));
        EXPECT_TRUE(field.magic.HeroCastSkill(hero, On_FullRage));
        EXPECT_EQ(hero->mana, 0);
        return hero->spell.critLevel;
    };
    // The interrupted cast goes first, because the buff of a successful one would still show in
    // critLevel.
    EXPECT_EQ(castWithLuck(39), 0);
    EXPECT_EQ(castWithLuck(38), 5);
}

// ---- revivals

TEST_F(SummonTest, AHealedDeadHeroComesBack) {
    field.tables(
        R"(<s Id="1" BufferType="2" BufferValue="-50" BufferRepeat="1"/><s Id="2" BufferType="2" BufferValue="-30" BufferRepeat="1"/>)");
    CBaseSoldier* healer = field.hero(1, 5, 5);
    CBaseSoldier* dead = field.hero(1, 6, 5);
    dead->spell.gainScale = 30;
    dead->spell.ModifyRenasceneTimes_();
    dead->SetCurrHP(0);
    field.run(100);
    // Either buff alone would bring him back. He stops counting as dead at once, but has no hit
    // points until 1500 have passed.
    for (u16 skill : {1, 2}) give(healer, dead, skill);
    EXPECT_FALSE(dead->GetIsDead());
    field.run(1400);
    EXPECT_EQ(dead->GetCurrHP(), 0);
    field.run(100);
    // This matches the 50 of the first buff alone. The 30 of the second neither replaces it nor
    // adds to it.
    EXPECT_EQ(dead->GetCurrHP(), 5000);
    EXPECT_EQ(dead->spell.revivalPercent, 0);
    EXPECT_EQ(dead->spell.gainScale, 30) << "it was set for good when he was placed";
    EXPECT_TRUE(dead->spell.GetRenasceneTimes()) << "his loss has been counted";
}

// His talent's buff has the key of the one that kills him.
TEST_F(SummonTest, AHeroMayReviveByHisOwnTalent) {
    field.tables(R"(<s Id="1" BufferType="2" BufferValue="100"/>
                    <s Id="2" Condition="3" Chance="100" BufferType="2" BufferValue="-50" Attack_Target="1"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    hero->SetSecondarySkillID(2, 0);
    give(field.hero(0, 6, 5), hero, 1);
    EXPECT_EQ(hero->GetCurrHP(), 0);
    // The blow killed him without any run. These 1600 cover the 1500 that a revival takes in the
    // test above.
    field.run(1600);
    EXPECT_EQ(hero->GetCurrHP(), 5000);
}

// ---- copies

TEST_F(SummonTest, AreLikeTheSummonerAnEnemyOrACaptive) {
    field.tables(
        R"(<s Id="1" Summons="1"/><s Id="2" Summons="2" Cast_Range="20" Attack_Target="1"/><s Id="3" Summons="3"/>
           <s Id="4" BufferType="113" BufferValue="5" LastTime="9000"/>)",
        "", R"(<s ID="1" SummonType="1"/><s ID="2" SummonType="2"/><s ID="3" SummonType="3" HeroID="5"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    hero->baseId = 11;
    std::vector<CBaseSoldier*> enemies;
    // A copy bears the baseId of its model, so different ids show which enemy was chosen.
    for (u16 id : {21, 22, 23}) {
        enemies.push_back(field.hero(0, 8, 5));
        enemies.back()->baseId = id;
        enemies.back()->heroMark = 1;
    }
    const auto summon = [&](u16 skill) {
        // Without comparing the sizes, a summons that brings nobody would return the hero who came
        // before.
        const size_t before = field.policy.GetHeroList(1).size();
        field.region.stage.randomize(0);  // the seed's first number, 38, chooses the last of three
        field.cast(hero, skill);
        field.run(100);
        const ObjectList& heroes = field.policy.GetHeroList(1);
        return heroes.size() > before ? heroes.back()->baseId : 0;
    };
    EXPECT_EQ(summon(1), 11);
    EXPECT_EQ(summon(2), 23);
    enemies[2]->bossClass = 1;
    EXPECT_EQ(summon(2), 22) << "bosses aren't copied: the last of the others";
    EXPECT_EQ(summon(3), 0) << "nobody is dead and marked";
    // The mark has to be set while he lives. Skill 3 then finds him dead and marked, and uses him
    // up.
    give(hero, enemies[1], 4);
    enemies[1]->SetCurrHP(0);
    field.run(100);
    EXPECT_EQ(summon(3), 22) << "the mark outlives him";
    EXPECT_EQ(summon(3), 0) << "once";
}

TEST_F(SummonTest, RelicsStrengthenAHeroWhereverItIsPlaced) {
    field.tables("", R"(<b ID="2000" BufferType="23" BufferValue="7"/>)");
    StaticDB::GetSkillInfo(1);  // reads the tables
    CBaseSoldier* hero = field.hero(1, 5, 5);
    hero->owner = 9;
    hero->key = 3;
    // 22 is a buff type given directly with its value, while 2000 names a row of the buff table,
    // which holds type 23 and value 7. The foundry's 100 goes to the hero with owner 9 and key 3,
    // so critLevel becomes 10 + 100.
    field.operation.SetHolySpiritBuffer(9, 22, 10);
    field.operation.SetHolySpiritBuffer(9, 2000, 2000);
    field.operation.SetHolyFoundry(9, 3, 22, 100);
    field.magic.HeroCastTalent(hero, On_Placed);
    field.run(5000);
    EXPECT_EQ(hero->spell.critLevel, 110);
    EXPECT_EQ(hero->spell.tenacityLevel, 7);
}

TEST_F(SummonTest, AProtectorCastsThroughTheHeroAndThenWaits) {
    field.tables(
        R"(<s Id="1" Condition="7" CD="8000" BufferType="22" BufferAppend="1" BufferValue="10" BufferRepeat="1" Attack_Target="1"/>)");
    CBaseSoldier* hero = field.hero(1, 5, 5);
    CBaseSoldier protector;
    protector.type = Object_Protector;
    protector.talentSkill = 1;
    // The clock is first taken past the CD of 8000, so that the first cast can't fall into a wait
    // counted from zero.
    field.run(10000);
    const auto cast = [&] {
        // Rage is refilled before each try, so only the CD can refuse the cast.
        protector.mana = CBaseObject::FullMP;
        return field.magic.ProtectorCastSkill(&protector, hero);
    };
    EXPECT_TRUE(cast());
    EXPECT_EQ(protector.mana, 0);
    EXPECT_EQ(hero->spell.critLevel, 10);
    // At 7900 after the first cast it's too early; at exactly 8000 the protector may cast again.
    field.run(7900);
    EXPECT_FALSE(cast());
    field.run(100);
    EXPECT_TRUE(cast());
}
