/*
 * Lets 24 buildings and 60 soldiers fight until their lists have grown, then counts the
 * allocations during a second run of the same length, which must be none.
 */
#include "tests/support/Allocations.h"
#include "tests/battle/Battlefield.h"

// A frame must never wait for memory, on any phone.
TEST(Battles, TakeNoMemoryWhileNobodyIsMadeAndNothingIsCast) {
    using F = Battlefield;
    F field;
    for (int i = 0; i < 24; ++i)
        field.build(std::array{F::ArrowTower, F::Mortar, F::Chaser, F::Whirl}[i % 4], 12 + i % 6 * 4, 12 + i / 6 * 4);
    field.start();
    for (int i = 0; i < 60; ++i) field.attack(F::E_Soldier(1 + i % 4), 2 + i % 8, 5 + i / 2);
    const ObjectList &towers = field.battle.region.GetBuildingList(),
                     &attackers = field.battle.region.GetSoldiersList();
    for (const ObjectList* objects : {&towers, &attackers}) {
        for (CBaseObject* object : *objects) {
            // With this many hit points nobody should fall, so the second run has as many fighters
            // as the first.
            object->SetMaxHP(INT32_MAX);
            object->SetCurrHP(INT32_MAX);
        }
    }
    field.run(900);  // meanwhile all lists grow to their full size
    EXPECT_EQ(allocationsDuring([&] { field.run(900); }), 0);
    EXPECT_TRUE(attackers.front()->target) << "they still fight";
}
