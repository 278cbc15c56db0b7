// The layout editor with 300 buildings and 300 walls: whatever is done with them, a frame without its drawing takes
// less than 4 ms, and so less than an eighth of the time that there is at 30 frames a second.
#include "Classes/Logic/EditPlayer.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/scene/EditScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"

namespace {

struct Editor : Game {
    Editor() {
        constexpr int Wall = 34, Tower = 31, Tree = 101;
        add(Tower, 10, 10, 0, 0, 4);
        add(Tree, 20, 10, 44, 0, 2);
        add(Wall, 30, 10, 0, 44, 2);
        enterCity();
        run(20);
        GetMainPlayer()->CreateEditMap();
        run(5);
        requests();
    }
    void add(int base, int columns, int rows, int x, int y, int distance) {
        Json::Value& all = player()["buildings"];
        for (int i = 0; i < columns * rows; ++i) {
            Json::Value building;
            building["level"] = 1;
            building["id"] = 1000 + int(all.size());
            building["base"] = base;
            building["x"] = x + i % columns * distance;
            building["y"] = y + i / columns * distance;
            all.append(building);
        }
    }
    void frame() override {
        const double took = seconds([&] { step(); });
        longest = std::max(longest, took);
        total += took;
        ++frames;
    }
    void report(benchmark::State& state) {
        state.counters["buildings"] = double(GetEditPlayer()->GetBuildingList().size());
        state.counters["a frame, ms"] = total / frames * 1000;
        state.counters["longest, ms"] = longest * 1000;
    }
    engine::Point placeOf(int base) {
        const Building* building = GetEditPlayer()->GetBuildingByBaseId(u16(base));
        return GetEditScene()->GetMap()->GetScenePoint(building->x + 1, building->y + 1);
    }
    double longest = 0, total = 0;
    int frames = 0;
};

Editor& editor() {  // one for all: the game is built of singletons
    static Editor* editor = new Editor;
    editor->longest = editor->total = editor->frames = 0;
    return *editor;
}

void dragBuildings(benchmark::State& state) {
    Editor& city = editor();
    for (auto _ : state) {
        const engine::Point at = city.placeOf(31);
        city.tap(at);
        city.frame();
        city.drag(at, {160, 90}, 30);
        city.frame();
    }
    city.report(state);
}

void takeAllAway(benchmark::State& state) {
    Editor& city = editor();
    for (auto _ : state) {
        GetEditPlayer()->RemoveAllBuilding();
        city.frame();
        GetEditPlayer()->RestBuidPos();
        city.frame();
    }
    city.report(state);
}

BENCHMARK(dragBuildings)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK(takeAllAway)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
