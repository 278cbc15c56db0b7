// The busy home city, on the sample content and with the stand-in server: the time of a frame without a surface, and
// the memory that an idle minute keeps.
#include <malloc.h>

#include "Classes/Logic/Player/PlayerBase.h"
#include "bench/ManyBuildings.h"
#include "bench/Measure.h"
#include "engine/Director.h"
#include "tests/support/Game.h"

namespace {

constexpr double FrameTime = 1 / 30.0;

void busyCity(benchmark::State& state) {
    Game game;
    Json::Value& buildings = game.player()["buildings"];
    constexpr int Wall = 34, Tower = 8;
    // The city hall comes first.
    for (int base = 1; base <= 7; ++base) addBuildings(buildings, base, 1, 1, 8 * base, 40, 0);
    addBuildings(buildings, Wall, 70, 3, 5, 5, 1);
    addBuildings(buildings, Tower, 10, 3, 8, 12, 6);
    game.enterCity();
    game.run(300);  // by then all people have come out, and all pictures have been shown

    game.requests();  // frees the test server's list of requests, which isn't the city's memory
    const size_t held = mallinfo2().uordblks;
    double spent = 0;
    int frames = 0;
    for (auto _ : state) {
        spent += seconds([&] { game.run(60); });
        frames += int(60 / FrameTime);
        game.requests();
    }
    state.counters["buildings"] = GetMainPlayer()->GetBuildingCount();
    state.counters["draw calls"] = engine::Director::instance()->renderer().drawCalls();
    state.counters["part of a frame"] = spent / frames / FrameTime;
    state.counters["bytes more a minute"] = (double(mallinfo2().uordblks) - double(held)) / double(state.iterations());
}

// All iterations together take less than half an hour, after which an idle player is signed out.
BENCHMARK(busyCity)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
