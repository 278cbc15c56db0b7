// World Boss: the copy of the city that the player arranges against the boss. It must open within half a second with
// 400 buildings. A frame in which a row of walls across the city follows the finger must take less than 16 ms.
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/WorldBossOneScene.h"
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

City& city() {  // one for all benches, since the game is built of singletons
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

void drawWalls(benchmark::State& state) {
    constexpr int Longest = 32, X = 40, Y = 66;  // cells; a wall takes two
    city().open();
    city().run(1);
    WorldBossOnePlayer* player = GetWorldBossOnePlayer();
    player->RemoveAllBuilding();
    player->AddBuilding(BuildingNode{Wall, 1, {}}.key(), X, Y);
    ModifyableMap* map = SceneManager::GetInstance()->GetWorldBossOneScene()->GetMap();
    const AreaInfo& area = map->GetAreaInfo(0);
    const engine::Point arrow =
        map->GetMapPositionByCell(0, X, Y, false) + engine::Point(1.5f * area.cellWidth, 0.5f * area.cellHeight);
    map->events.touchDown(int(arrow.x), int(arrow.y));
    const auto standing = [&] {
        return std::ranges::count_if(player->GetBuildingList(), [](const auto& entry) { return entry.second->node; });
    };
    double longest = 0;
    ptrdiff_t walls = 0;
    int frame = 0;
    for (auto _ : state) {
        const int length = Longest - frame++ % 2;
        const engine::Point finger = map->GetMapPositionByCell(0, X, Y - 2 * length, true);
        longest = std::max(longest, seconds([&] {
                               map->events.editTouchMove(int(finger.x), int(finger.y));
                               city().step(1 / 60.f);
                           }));
        walls = std::max(walls, standing());
    }
    state.counters["walls"] = double(walls);
    state.counters["longest, ms"] = longest * 1000;
    city().leave();
}

BENCHMARK(drawWalls)->Unit(benchmark::kMillisecond);
BENCHMARK(openCopy)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
