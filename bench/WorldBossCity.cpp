// The copy of the city that is laid out against a world boss opens with 400 buildings within half a second.
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"
#include "bench/ManyBuildings.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"

namespace {

constexpr int Wall = 34, Tower = 8;

struct City : Game {
    City() {
        Json::Value& buildings = player()["buildings"];
        addBuildings(buildings, Tower, 10, 10, 0, 0, 4);
        addBuildings(buildings, Wall, 30, 10, 0, 44, 2);
        enterCity();
        run(20);
    }
    double open() {
        return seconds([this] {
            GameLogic::m_pThis->SetGameState(State_WorldBossActivity);
            Finger::frame();
        });
    }
    void leave() {
        GameStateMgr::GoHome();
        run(1);
    }
};

City& city() {  // one for all: the game is built of singletons
    static City* city = new City;
    return *city;
}

void openCopy(benchmark::State& state) {
    double longest = 0;
    for (auto _ : state) {
        longest = std::max(longest, city().open());
        state.counters["buildings"] = double(GetWorldBossOnePlayer()->GetBuildingList().size());
        city().leave();
    }
    state.counters["longest, ms"] = longest * 1000;
}

BENCHMARK(openCopy)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
