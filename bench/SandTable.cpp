// The Sand Table with buildings on all its 81 plots. A frame in which the map scrolls must take less than 16 ms, and
// the way to a tapped plot must be drawn within 50 ms.
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/scene/PuzzleScene.h"
#include "bench/Measure.h"
#include "map/NormalMap.h"
#include "tests/support/Game.h"

namespace {

// The last of the 81 plots, which count from 0.
constexpr int Corner = 80;

// Made on the first call and kept until the program ends, so both benches use one game. The
// player's values are written before enterCity, so that he enters with them.
Game& table() {
    static Game* game = [] {
        auto* made = new Game;
        Json::Value& state = made->player()["sand"];
        state["since"] = 1;
        state["exp"] = 10'000'000;
        state["stamina"] = 100;
        made->enterCity();
        GetMainPlayer()->SetBattlePower(1000);
        my<Player_ModeEntries>()->GoToPuzzle();
        made->enter(State_SandTable);
        // The table can be used only when its player takes messages. Two more seconds let the
        // scene settle.
        made->runUntil([] { return GetPuzzlePlayer()->CanMsgExcute(); });
        made->run(2);
        return made;
    }();
    return *game;
}

void scrolling(benchmark::State& state) {
    Game& game = table();
    NormalMap* map = GetPuzzlePlayer()->GetScene()->GetMapLayer();
    std::vector<double> spent;
    int x = 0;
    for (auto _ : state) {
        // Moves 24 units a frame and starts again from the left at the map's width.
        x = (x + 24) % map->GetMapWidth();
        map->CameraMoveTo(x, map->GetMapHeight() / 2, 0);
        spent.push_back(seconds([&] { game.step(); }));
    }
    // Looks at the last plot alone: 81 if it has a field, otherwise 0.
    state.counters["plots"] = GetPuzzlePlayer()->GetField(Corner) ? Corner + 1 : 0;
    tellFrames(state, std::move(spent));
}
BENCHMARK(scrolling)->Name("the map scrolls")->Iterations(500);

void way(benchmark::State& state) {
    table();
    double worst = 0;
    for (auto _ : state) {
        // Drops the last pick outside the timed part, so each round has to find the way anew.
        GetPuzzlePlayer()->Pick(-1);
        worst = std::max(worst, seconds([] { GetPuzzlePlayer()->PickUpMapCell(Corner); }));
    }
    state.counters["ms at worst"] = 1000 * worst;
}
BENCHMARK(way)->Name("the way to the farthest plot")->Iterations(50);

}  // namespace
