#include "tests/battle/Battlefield.h"

// Of the address sanitizer; missing in builds without it
extern "C" [[gnu::weak]] int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t),
                                                                       void (*)(const volatile void*));

static int s_allocations = 0;

// A frame must never wait for memory, on whatever phone.
TEST(Battles, TakeNoMemoryWhileNobodyIsMadeAndNothingIsCast) {
    if (!__sanitizer_install_malloc_and_free_hooks) GTEST_SKIP();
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
            object->SetMaxHP(INT32_MAX);
            object->SetCurrHP(INT32_MAX);
        }
    }
    field.run(900);  // lists reach their size
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++s_allocations; },
                                              [](const volatile void*) {});
    field.run(900);
    EXPECT_EQ(s_allocations, 0);
    EXPECT_TRUE(attackers.front()->target) << "they still fight";
}
