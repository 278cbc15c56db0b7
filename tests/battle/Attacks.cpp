// What a blow does besides its damage.
#include "tests/battle/Battlefield.h"

using F = Battlefield;

namespace {

struct AttackTest : testing::Test {
    // Both start at half of their hit points, so a test can see loss as well as healing. Without
    // damage reduction and critical level, a blow depends on the attack of 1000 and its own
    // variation.
    AttackTest() {
        field.build(F::TownHall, 30, 30);
        attacker = field.defend(F::Fighter, 20, 20);
        field.start();
        target = field.attack(F::Footman, 21, 20);
        for (CBaseObject* object : {attacker, target}) {
            object->SetMaxHP(100000);
            object->SetCurrHP(50000);
            object->attack = 1000;
            object->damageReduction = 0;
        }
        attacker->critLevel = 0;
    }
    void strike() { field.battle.DealAttackDamage(attacker, target, {21, 20}, false, false); }
    // Negative if the object was healed. It counts from the 50000 set in the constructor.
    static int lost(const CBaseObject* object) { return 50000 - object->GetCurrHP(); }

    F field;
    CBaseObject *attacker, *target;
};

}  // namespace

TEST_F(AttackTest, ABlowVariesByATenth) {
    for (int i = 0; i < 40; ++i) {
        // Refilled each time, so that blows don't add up.
        target->SetCurrHP(50000);
        strike();
        EXPECT_GE(lost(target), 900);
        EXPECT_LE(lost(target), 1100);
    }
}

TEST_F(AttackTest, APartOfTheDamageComesBack) {
    target->spell.ModifyReboundDamage_A(50);
    strike();
    EXPECT_GT(lost(attacker), 0);
    // At 50 both lose the same; the 1 allows for rounding.
    EXPECT_NEAR(lost(attacker), lost(target), 1);
    attacker->spell.ModifyIgnoreAttribute(Ignore_Rebound, true);
    const int before = lost(attacker);
    strike();
    EXPECT_EQ(lost(attacker), before);
}

TEST_F(AttackTest, SomeDrinkTheDamage) {
    target->spell.SetObjectState(Buff_DrinksDamage);
    strike();
    // The drinker gains exactly the attack of 1000, without the variation of a tenth.
    EXPECT_EQ(lost(target), -1000);
    attacker->spell.ModifyIgnoreAttribute(Ignore_Damage2Suck, true);
    strike();
    EXPECT_GT(lost(target), -1000);
}

TEST_F(AttackTest, WhoRisesAgainRisesOnce) {
    target->spell.ModifyRenascence_(true);
    // With one hit point left, any blow is deadly.
    target->SetCurrHP(1);
    strike();
    EXPECT_EQ(target->GetCurrHP(), target->GetMaxHP());
    target->SetCurrHP(1);
    strike();
    EXPECT_TRUE(target->GetIsDead());
    EXPECT_FALSE(attacker->target);
}

TEST_F(AttackTest, ABanishedTargetIsForgotten) {
    target->spell.SetBanishID(7);  // only the object with this id can reach the target
    // Set by hand, so that the check below can see it cleared.
    attacker->target = target;
    strike();
    EXPECT_EQ(lost(target), 0);
    EXPECT_FALSE(attacker->target);
}

TEST_F(AttackTest, BlowsGiveRage) {
    attacker->mana = 0;
    strike();
    EXPECT_GT(attacker->mana, 0);
}
