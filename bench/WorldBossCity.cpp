// The copy of the city that is laid out against a world boss, with 400 buildings: it opens within half a second, and a
// row of 40 walls follows the finger at 60 frames a second.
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

// From the arrow beside a wall along the whole meadow
void drawWalls(benchmark::State& state) {
    constexpr int Y = 40, First = 2, Last = 82, Size = 2;  // cells
    city().open();
    city().run(1);
    WorldBossOnePlayer* copy = GetWorldBossOnePlayer();
    ModifyableMap* map = SceneManager::GetInstance()->GetWorldBossOneScene()->GetMap();
    double longest = 0;
    size_t walls = 0;
    for (auto _ : state) {
        copy->RemoveAllBuilding();
        for (const BuildingNode& kind : copy->GetWaitingBuildings())
            if (kind.baseId == Wall) copy->SelectKind(kind.key());
        const size_t waiting = copy->GetWaitingBuildings().back().buildings.size();
        copy->AddBuilding(First, Y);
        copy->SelectKind(0);
        const AreaInfo& area = map->GetAreaInfo(0);
        const engine::Point arrow = map->GetMapPositionByCell(0, First, Y, false) +
                                    engine::Point(1.5f * area.cellWidth, -2.5f * area.cellHeight);
        map->events.touchDown(int(arrow.x), int(arrow.y));
        for (int x = First; x <= Last; x += Size) {
            const engine::Point finger = map->GetMapPositionByCell(0, x, Y, true);
            longest = std::max(longest, seconds([&] {
                                   map->events.editTouchMove(int(finger.x), int(finger.y));
                                   city().Finger::frame();
                               }));
        }
        map->events.editTouchUp(0, 0);
        walls = waiting - copy->GetWaitingBuildings().back().buildings.size();
    }
    state.counters["walls"] = double(walls);
    state.counters["longest frame, ms"] = longest * 1000;
    city().leave();
}

BENCHMARK(openCopy)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(drawWalls)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
