// The layout editor with 300 buildings and 300 walls. Whatever the player does there, a frame without its drawing must
// take less than 4 ms, about an eighth of a frame at 30 frames a second.
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/City/Player_EditMap.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/scene/EditScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "bench/ManyBuildings.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"

namespace {

constexpr double Limit = 0.004;  // seconds

struct Editor : Game {
    Editor() {
        constexpr int Wall = 34, Tower = 8, Tree = 101;
        Json::Value& buildings = player()["buildings"];
        addBuildings(buildings, Tower, 10, 10, 0, 0, 4);
        addBuildings(buildings, Tree, 14, 15, 42, 0, 2);
        addBuildings(buildings, Wall, 30, 10, 0, 44, 2);
        enterCity();
        run(20);
        my<Player_EditMap>()->CreateEditMap();
        run(5);
        requests();
    }
    void frame() override {
        const double took = seconds([&] { Finger::frame(); });  // only the game's frame, without the server's work
        longest = std::max(longest, took);
        late += took > Limit;
        total += took;
        ++frames;
    }
    void report(benchmark::State& state) {
        state.counters["buildings"] = double(GetEditPlayer()->GetBuildingList().size());
        state.counters["a frame, ms"] = total / frames * 1000;
        state.counters["longest, ms"] = longest * 1000;
        state.counters["frames over 4 ms"] = late;
    }
    // Scrolls the building to the middle of the screen, so that there is room to drag it.
    engine::Point show(const Building* building) {
        ModifyableMap* map = SceneManager::GetInstance()->GetEditScene()->GetMap();
        const engine::Point at = map->GetMapPositionByCell(0, building->x + 1, building->y + 1, true);
        map->CameraMoveTo(int(at.x), int(at.y), 0);
        return map->GetScenePoint(building->x + 1, building->y + 1);
    }
    double longest = 0, total = 0;
    int frames = 0, late = 0;
};

Editor& editor() {  // one for all benches, since the game is built of singletons
    static Editor* editor = new Editor;
    editor->longest = editor->total = editor->frames = editor->late = 0;
    return *editor;
}

// Drags each building out of its row onto the meadow, and back.
void dragBuildings(benchmark::State& state) {
    constexpr int Row = 36, Away = 12;  // cells
    Editor& city = editor();
    const Building* tower = nullptr;
    for (const auto& [id, building] : GetEditPlayer()->GetBuildingList())
        if (building->x == Row && building->y == Row) tower = building;
    int moved = 0;
    for (auto _ : state) {
        const int x = tower->x, by = x > Row + 2 ? -Away : Away;
        const engine::Point at = city.show(tower);
        city.tap(at);
        city.run(0.5f);
        city.drag(at,
                  SceneManager::GetInstance()->GetEditScene()->GetMap()->GetScenePoint(x + by + 1, tower->y + 1) - at,
                  30);
        city.frame();
        moved += tower->x != x;
    }
    city.report(state);
    state.counters["moved"] = moved;
}

void takeAllAway(benchmark::State& state) {
    Editor& city = editor();
    GetEditPlayer()->SaveCurHomeLayout();
    for (auto _ : state) {
        GetEditPlayer()->RemoveAllBuilding();
        city.frame();
        GetEditPlayer()->LoadHomeLayout(GetEditPlayer()->GetHomeLayoutIndex());
        city.frame();
    }
    city.report(state);
}

BENCHMARK(dragBuildings)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK(takeAllAway)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
