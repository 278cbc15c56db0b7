// A battle on the screen: 200 units fight among 100 buildings, or against a whole team's 400, and no unit falls.
// Measures a frame's time without the graphics driver, and what a frame draws and allocates.
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Stage.h"
#include "battle/SceneBattleProcessor.h"
#include "bench/Measure.h"
#include "desktop/studio/StagedBattle.h"
#include "engine/Director.h"
#include "map/NormalMap.h"
#include "tests/support/Game.h"

namespace {

constexpr int Frames = 900;

Game& meet(int walls) {  // the fight, made once for all speeds
    static Game& game = *new Game;
    static int met = -1;
    if (std::exchange(met, walls) == walls) return game;
    Game::state() == State_AttackCity ? staged::end() : game.enterCity();
    staged::crowd(walls);
    SceneManager::GetInstance()->GetCurMap()->SetZoomScale(0, 0);  // zoomed out completely
    game.run(15);  // by then all units fight, and all pictures have been shown
    return game;
}

u32 battleTime() { return SceneBattleProcessor::Instance()->GetBattleTimeMS(); }

void fights(benchmark::State& state) {
    Game& game = meet(int(state.range(1)));
    Stage::m_pThis->SetSpeedUp(int(state.range(0)), false);
    game.run(1);
    const u32 before = battleTime();

    std::vector<double> spent;
    spent.reserve(Frames);
    int calls = 0, quiet = 0, allocating = 0;
    for (auto _ : state)
        for (int frame = 0; frame < Frames; ++frame) {
            const size_t allocated = g_allocations;
            g_largestAllocation = 0;
            spent.push_back(seconds([] { engine::Director::instance()->frame(1 / 60.f); }));
            calls = std::max(calls, engine::Director::instance()->renderer().drawCalls());
            if (g_largestAllocation >= sizeof(engine::Node)) continue;  // a new node: somebody has joined the battle
            ++quiet;
            allocating += g_allocations > allocated;
        }
    tellFrames(state, std::move(spent));
    state.counters["seconds fought"] = (battleTime() - before) / 1000.0;
    state.counters["draw calls"] = calls;
    state.counters["quiet frames"] = quiet;
    state.counters["of them allocate"] = allocating;
}

BENCHMARK(fights)
    ->ArgNames({"speed", "walls"})
    ->Args({1, 0})
    ->Args({4, 0})
    ->Args({1, 300})
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

}  // namespace
