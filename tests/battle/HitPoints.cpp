/*
 * Follows hit points, rage and the extra damage of god demons through their limits. Damage passes
 * caps, percentages and shields before it reaches the hit points, and the calls return what really
 * changed: a loss is positive, healing negative. The processor holds the totals in which both
 * sides of a blow are counted, so the fighters are tied to one.
 */
#include "battle/IBaseProcessor.h"

namespace {

// A hero with 1000 of 1000 hit points that strikes itself, unless told otherwise.
struct Fighter : CBaseSoldier {
    explicit Fighter(IBaseProcessor& battle, u16 id = 51) {
        type = Object_Hero;
        baseId = 100;
        // Totals are kept by this number, so two fighters in one battle need different ones.
        primaryID = id;
        // The fighter points into the battle, which must therefore outlive it.
        magic = &battle.magic;
        SetMaxHP_A(1000);
        SetCurrHP(1000);
    }
};

}  // namespace

TEST(HitPoints, LoseDamageInTheOrderOfItsLimits) {
    struct Case {
        const char* what;
        std::function<void(CBaseObject&)> prepare;
        i64 damage, realDamage;
        // A set of bits: 1 passes the first cap and 4 the cap by percentage. The second cap still
        // holds when 1 is given.
        u8 passed;
        i32 lost;
    };
    const auto firstCap = [](CBaseObject& o) { o.spell.maxDamage[0] = 300; };
    const auto bothCaps = [](CBaseObject& o) {
        o.spell.maxDamage[0] = 300;
        o.spell.maxDamage[1] = 200;
    };
    // With both caps, 500 is cut to 300, the real 100 makes it 400, and the second cap leaves 200.
    // The 50% counts for both kinds: 120 becomes 180. Lessening takes a flat 30 from the real 20,
    // which stops at 0. Negative real damage is set against the ordinary kind, but does nothing
    // where that is 0.
    const std::vector<Case> cases = {
        {"plain", [](CBaseObject&) {}, 400, 50, 0, 450},
        {"no more than there is", [](CBaseObject&) {}, 4000, 0, 0, 1000},
        {"a cap", firstCap, 500, 0, 0, 300},
        {"a cap that is passed", firstCap, 500, 0, 1, 500},
        {"real damage comes on top of the first cap", firstCap, 500, 100, 0, 400},
        {"but not of the second", bothCaps, 500, 100, 0, 200},
        {"the second alone", bothCaps, 500, 0, 1, 200},
        {"a tenth of the greatest hit points", [](CBaseObject& o) { o.spell.ModifyDamageTop(10); }, 500, 0, 0, 100},
        {"which is passed", [](CBaseObject& o) { o.spell.ModifyDamageTop(10); }, 500, 0, 4, 500},
        {"half as much again", [](CBaseObject& o) { o.spell.ModifyDamageTurbo(50); }, 100, 20, 0, 180},
        {"less real damage", [](CBaseObject& o) { o.spell.ModifyLessenRealDmg(30); }, 100, 20, 0, 100},
        {"weakened real damage", [](CBaseObject&) {}, 100, -20, 0, 80},
        {"which may heal", [](CBaseObject&) {}, 100, -200, 0, -100},
        {"but not alone", [](CBaseObject&) {}, 0, -200, 0, 0},
        {"a shield", [](CBaseObject& o) { o.SetShield(100); }, 250, 0, 0, 150},
        {"a shield that holds", [](CBaseObject& o) { o.SetShield(300); }, 250, 0, 0, 0},
    };
    IBaseProcessor battle;
    for (const Case& one : cases) {
        // A new fighter for each case, so that caps and shields do not carry over.
        Fighter fighter(battle);
        one.prepare(fighter);
        EXPECT_EQ(fighter.DamageHP(nullptr, one.damage, one.realDamage, one.passed, false), one.lost) << one.what;
        EXPECT_EQ(fighter.GetCurrHP(), 1000 - one.lost) << one.what;
    }
}

TEST(HitPoints, ComeBackUpToTheGreatest) {
    IBaseProcessor battle;
    Fighter fighter(battle), healer(battle, 52);
    fighter.SetCurrHP(800);
    // Negative damage heals. Only 200 were missing, so 200 is returned and credited to the healer,
    // not 1000.
    EXPECT_EQ(fighter.DamageHP(&healer, -1000, 0, 0, false), -200);
    EXPECT_TRUE(fighter.GetTalentState(14));
    EXPECT_EQ(battle.magic.total.GetTotal(52, Total_Healing), 200);

    fighter.SetCurrHP(500);
    fighter.spell.ModifyTreatmentHP(-50, true);
    // Half of the healing is lost: 50 come back.
    EXPECT_EQ(fighter.restore(100), -50);
    fighter.spell.ModifyTreatmentHP(50, false);
    fighter.spell.SetObjectState(Buff_HurtByHealing);
    fighter.spell.ModifySuckToDamage(200, true);
    // The state turns healing into damage, and the 200% doubles it. A negative restore below is
    // plain damage and is not doubled.
    EXPECT_EQ(fighter.restore(100), 200);
    EXPECT_EQ(fighter.restore(-50), 50);
    fighter.spell.SetObjectState(Buff_DrinksDamage);
    EXPECT_EQ(fighter.restore(-50), -50);

    fighter.SetCurrHP(0);
    fighter.spell.ModifyRestoreHP_(100, true);
    // The dead are not healed, in spite of the bonus; the last argument of DamageHP lifts that
    // rule.
    EXPECT_EQ(fighter.restoreHP(100), 0);
    EXPECT_EQ(fighter.DamageHP(nullptr, -100, 0, 0, false), 0);
    EXPECT_EQ(fighter.DamageHP(nullptr, -100, 0, 0, true), -100);
}

TEST(HitPoints, AreCountedForBothSides) {
    IBaseProcessor battle;
    Fighter attacker(battle), target(battle, 52);
    target.DamageHP(&attacker, 300, 0, 0, false);
    EXPECT_EQ(battle.magic.total.GetTotal(51, Total_DamageDealt), 300);
    EXPECT_EQ(battle.magic.total.GetTotal(52, Total_DamageTaken), 300);
}

TEST(HitPoints, NeverTurnNegative) {
    CBaseObject object;
    object.SetMaxHP(-1);
    // A negative maximum is replaced by the largest value there is.
    EXPECT_EQ(object.GetMaxHP(), INT32_MAX);
    object.SetMaxHP(100);
    // AddShield returns what was really added. The shield ends at the 100 hit points, so the calls
    // give 70 and 30.
    EXPECT_EQ(object.AddShield(70) + object.AddShield(70), 100);
}

TEST(Rage, FillsByItsGainAndStopsWhenFull) {
    CBaseObject object;
    object.mana = 9000;
    object.spell.ModifyGainMP_(50, true);
    // The gain makes 4500 of 3000, but only 1000 fit below the full 10000.
    EXPECT_EQ(object.AddMP(3000), 1000);
    EXPECT_TRUE(object.getMPFull());
    EXPECT_EQ(object.AddMP(1), 0);
    // ModifyMP leaves the gain out and stops at 0 and 10000, whereas AddMP turns 100 into 150.
    EXPECT_EQ(object.ModifyMP(-20000), -10000);
    EXPECT_EQ(object.AddMP(100), 150);
    EXPECT_EQ(object.ModifyMP(30000), 9850);
}

TEST(GodDemons, DealExtraDamageOfTwoKinds) {
    IBaseProcessor battle;
    Fighter attacker(battle), target(battle, 52);
    attacker.SetGodDemonAttr(GodDemon::Attack, 100);
    attacker.SetGodDemonAttr(GodDemon::Penetration, 10);
    attacker.SetGodDemonAttr(GodDemon::DamagePercent, 50);
    target.SetGodDemonAttr(GodDemon::Defence, 20);
    target.SetGodDemonAttr(GodDemon::DefencePercent, 100);
    GodDemon layer;
    // Neither fighter has been added to the layer yet, so nothing is dealt.
    EXPECT_EQ(layer.DealGodDemon(&attacker, &target), 0);
    layer.AddHero(&attacker);
    layer.AddHero(&target);
    EXPECT_EQ(layer.CalcDamage(&attacker, &target, 1), 105);  // 150% of 100 - (40 - 10)
    EXPECT_EQ(layer.CalcDamage(&attacker, &target, 2), 1);    // the least damage
    target.SetShield(6);
    // Both kinds together are 105 + 1 = 106, of which the ordinary shield takes 6.
    EXPECT_EQ(layer.DealGodDemon(&attacker, &target), 100);
    EXPECT_EQ(target.GetCurrHP(), 900);
}

TEST(GodDemons, HaveAShieldThatRefills) {
    IBaseProcessor battle;
    Fighter hero(battle);
    hero.SetGodDemonAttr(GodDemon::ShieldHP, 100);
    hero.SetGodDemonAttr(GodDemon::ShieldPercent, 50);
    hero.SetGodDemonAttr(GodDemon::RefillDelay, 2000);
    GodDemon layer;
    layer.AddHero(&hero);
    // The shield takes half of a blow, here 30, as long as it lasts. Of 400 it should take 200 but
    // has 70 left, so 330 get through.
    EXPECT_EQ(hero.DamageHP(nullptr, 60, 0, 0, false), 30);
    EXPECT_EQ(hero.DamageHP(nullptr, 400, 0, 0, false), 330);  // the shield had 70 left
    // The delay of 2000 lasts 60 refreshes. Nothing comes back during the first 59, and the last
    // one fills the shield at once.
    for (int i = 0; i < 59; ++i) layer.RefreshGodDemonHP();
    EXPECT_EQ(hero.GetGodDemonHP(), 0);
    layer.RefreshGodDemonHP();
    EXPECT_EQ(hero.GetGodDemonHP(), 100);
}
