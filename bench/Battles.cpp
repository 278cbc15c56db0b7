// Battles of three minutes without a display: 100 buildings, and 200, 400 or 800 units that fight to the end.
#include "bench/Measure.h"
#include "tests/battle/Battlefield.h"

namespace {

// Lets units storm a base for 180 seconds of battle at 30 frames a second and sets the processor
// time against that span. Each iteration builds a new battlefield, and only the calls of Run are
// timed. Health is multiplied so that the fight goes on to the last frame instead of fading out.
constexpr int Seconds = 180;

void strengthen(CBaseObject* object, int factor) {
    object->SetMaxHP_A(object->GetMaxHP() * factor);
    object->SetCurrHP(object->GetMaxHP());
}

// Six rows of buildings with walls on both sides
void build(Battlefield& field) {
    using F = Battlefield;
    constexpr F::E_Building Kinds[] = {F::ArrowTower, F::GoldStore, F::Mortar, F::CrystalStore, F::Chaser, F::Whirl};
    for (int i = 0; i < 36; ++i) field.build(Kinds[i % 6], 11 + i % 6 * 4, 11 + i / 6 * 4);
    for (int i = 0; i < 32; ++i)
        for (int x : {8, 35}) field.build(F::Wall, x, 6 + i);
}

void fight(benchmark::State& state) {
    const int units = state.range(0);
    double total = 0;
    int battles = 0, fallen = 0, busiest = 0;
    for (auto _ : state) {
        Battlefield field;
        build(field);
        field.start();
        // The factor grows with the number of units, 20 for 200 and 80 for 800, so that a larger
        // army doesn't flatten the base sooner.
        for (CBaseObject* building : field.battle.region.GetBuildingList()) strengthen(building, units / 10);
        const size_t buildings = field.battle.region.GetBuildingList().size();
        for (int i = 0; i < units; ++i) {
            // Odd units stand 36 cells further right, so both sides are attacked. Unit 7 comes to
            // x = 1 + 2 + 36 = 39 and y = 2 + 1 = 3.
            const int x = 1 + i % 5 + (i % 2) * 36, y = 2 + i / 5 % 40;
            strengthen(field.attack(Battlefield::E_Soldier(1 + i % 4), x, y), 1000);
        }
        total += seconds([&] {
            for (int frame = 0; frame < Seconds * 30; ++frame) {
                const size_t before = g_allocations;
                field.battle.Run();
                // Counts a frame once, however many allocations it makes.
                busiest += g_allocations > before;
            }
        });
        fallen = buildings - field.battle.region.GetBuildingList().size();
        ++battles;
    }
    const double each = total / battles;
    state.counters["times real time"] = Seconds / each;
    state.counters["ns a frame and unit"] = each * 1e9 / (Seconds * 30) / units;
    state.counters["buildings fallen"] = fallen;
    state.counters["frames that allocate"] = double(busiest) / battles;
}

BENCHMARK(fight)->Arg(200)->Arg(400)->Arg(800)->Unit(benchmark::kMillisecond);

}  // namespace
