// What objects decide to do. Decisions come every sixth frame.
#include "battle/SceneMagicManager.h"
#include "tests/battle/Battlefield.h"

using F = Battlefield;

TEST(Decisions, AWallInTheWayIsAttackedFirst) {
    F field;
    const CBaseBuilding* store = field.build(F::GoldStore, 20, 20);
    // The walls fill column 15 from row 0 to 43, between the footman at 10 and the store at 20, so
    // that no gap offers a way round.
    for (int i = 0; i < 44; ++i) field.build(F::Wall, 15, i);
    field.start();
    const CBaseObject* footman = field.attack(F::Footman, 10, 21);
    // The store is already the target on arrival; the wall takes its place at the first decision,
    // and the store moves to secondTarget.
    EXPECT_EQ(footman->target, store);
    field.run(6);
    ASSERT_TRUE(footman->target);
    EXPECT_EQ(footman->target->baseId, F::Wall);
    EXPECT_EQ(footman->secondTarget, store);
    // Kept apart, because footman->target changes once the wall has fallen.
    const CBaseObject* wall = footman->target;
    // The limit of 3000 frames ends the loop even if the wall never falls.
    for (int i = 0; i < 3000 && wall->GetCurrHP() > 0; ++i) field.battle.Run();
    field.run(60);
    EXPECT_EQ(footman->target, store) << "it goes on where it wanted to";
    EXPECT_TRUE(field.runToEnd());
}

TEST(Decisions, OneTrapGoesOffAtATime) {
    F field;
    field.build(F::TownHall, 30, 30);
    field.build(F::Bomb, 10, 10);
    field.build(F::Bomb, 11, 10);
    field.start();
    CBaseObject* victim = field.attack(F::Footman, 10, 11);
    // Rooted beside both bombs, and with hit points enough for two blasts, the victim stays in
    // reach and alive, so that the second bomb has somebody to go off at.
    victim->spell.SetObjectState(Buff_Rooted);
    victim->SetMaxHP(100000);
    victim->SetCurrHP(100000);
    field.run(6);
    EXPECT_EQ(field.battle.policy.GetTrapObject().size(), 1u);
    // The loss from the first bomb alone. The later check against it proves that the second bomb
    // did harm too, and did not just vanish from the list.
    const int once = 100000 - victim->GetCurrHP();
    EXPECT_GT(once, 0);
    field.run(6);
    EXPECT_TRUE(field.battle.policy.GetTrapObject().empty());
    EXPECT_LT(victim->GetCurrHP(), 100000 - once);
}

TEST(Decisions, ShellsTakeTheirTime) {
    F field;
    field.build(F::Mortar, 20, 20);
    field.start();
    // Nine cells from the mortar, against two for the other soldier. Both are stunned so that
    // these distances hold while the shell flies.
    CBaseObject* far = field.attack(F::Footman, 11, 20);
    CBaseObject* close = field.attack(F::Footman, 18, 20);
    for (CBaseObject* soldier : {far, close}) {
        soldier->spell.SetObjectState(Buff_Stunned);
        soldier->SetMaxHP(10000);
        soldier->SetCurrHP(10000);
    }
    field.run(6);
    EXPECT_EQ(far->GetCurrHP(), 10000) << "it is in the air";
    // Twenty frames in all since the start, time enough for a shell fired at the first decision to
    // land.
    field.run(14);
    EXPECT_LT(far->GetCurrHP(), 10000);
    EXPECT_EQ(close->GetCurrHP(), 10000) << "too near to be aimed at";
}

TEST(Decisions, DefendersComeOutAndGoHome) {
    F field;
    const CBaseBuilding* barrack = field.build(F::Barrack, 20, 20);
    // The guard is put into its barrack before the start, and the long run before the intruder
    // comes lets things settle without an enemy.
    CBaseObject* guard = field.garrison(barrack, F::Footman);
    field.start();
    field.run(120);
    CBaseObject* intruder = field.attack(F::Archer, 13, 21);
    for (CBaseObject* object : {guard, intruder}) {
        object->SetMaxHP(5000);
        object->SetCurrHP(5000);
    }
    // Two decisions. The raised hit points keep both fighters alive for the checks that follow.
    field.run(12);
    EXPECT_EQ(guard->target, intruder);
    field.run(150);
    EXPECT_LT(intruder->GetCurrHP(), 5000);
    // Without the intruder the guard has nobody to fight, and 600 frames give it time to walk
    // back.
    intruder->SetCurrHP(0);
    field.run(600);
    EXPECT_FALSE(guard->target);
    // Distances to the barrack are measured in cells, so the node's cell is taken and not
    // getPosition.
    const Kq_Point_ at = field.battle.region.stage.GetNodeCellPostion(guard);
    EXPECT_LE(Distance(at, {21, 21}), 5);
}

TEST(Decisions, WhoIsStruckByADefenderTurnsToHim) {
    F field;
    field.build(F::TownHall, 20, 20);
    const CBaseObject* defender = field.defend(F::Fighter, 15, 21);
    field.start();
    CBaseObject* attacker = field.attack(F::Footman, 17, 21);
    // The attacker must outlive ten decisions under the defender's blows, or there would be no
    // target to look at. The town hall stands by as the other thing it could attack.
    attacker->SetMaxHP(50000);
    attacker->SetCurrHP(50000);
    field.run(60);
    EXPECT_EQ(attacker->target, defender);
}

TEST(Decisions, APetDiesAndRevivesWithItsMaster) {
    F field;
    field.build(F::TownHall, 30, 30);
    field.start();
    CBaseObject* master = field.attack(F::Fighter, 10, 10, F::Pet);
    ASSERT_EQ(field.battle.region.GetPetList().size(), 1u);
    // The same pointer is read after the pet's death and revival, so the pet must remain one
    // object throughout and not be replaced by a new one.
    const CBaseObject* pet = field.battle.region.GetPetList().front();
    field.run(90);
    EXPECT_LE(Distance(field.battle.region.stage.GetNodeCellPostion(pet),
                       field.battle.region.stage.GetNodeCellPostion(master)),
              8);
    master->SetCurrHP(0);
    // The master's hit points are set directly, so the pet follows at the next decision, within
    // six frames, both into death and back.
    field.run(6);
    EXPECT_TRUE(pet->GetIsDead());
    master->SetCurrHP(master->GetMaxHP());
    field.run(6);
    EXPECT_EQ(pet->GetCurrHP(), pet->GetMaxHP());
}

TEST(Decisions, WhoCannotActDoesNothing) {
    F field;
    field.build(F::TownHall, 20, 20);
    field.start();
    CBaseObject* stunned = field.attack(F::Footman, 10, 10);
    stunned->spell.SetObjectState(Buff_Stunned);
    // Taken before the first frame, so that even one step during the stun would show.
    const Kq_Point_ at = stunned->getPosition();
    field.run(120);
    EXPECT_EQ(stunned->getPosition(), at);
    stunned->spell.UnSetObjectState(Buff_Stunned);
    field.run(60);
    EXPECT_NE(stunned->getPosition(), at);
}
