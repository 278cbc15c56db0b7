// For benches that play: the game without a display, and how long its frames and screens take.
#pragma once
#include "bench/Measure.h"
#include "tests/support/Game.h"

inline Game& enterCity() {
    static auto* game = new Game;  // one game in each process
    game->enterCity();
    return *game;
}

template <class F>
void countFrames(benchmark::State& state, Game& game, int frames, F eachFrame) {
    std::vector<double> spent;
    for (int frame = 0; frame < frames; ++frame) {
        spent.push_back(seconds([&] { game.step(1 / 60.f); }));
        eachFrame();
    }
    tellFrames(state, std::move(spent));
}

template <class Open, class Close>
void countOpening(benchmark::State& state, Game& game, Open open, Close close) {
    double slowest = 0;
    for (auto _ : state) {
        slowest = std::max(slowest, seconds([&] {
                               open();
                               game.step();
                           }));
        close();
        game.run(0.5f);
    }
    state.counters["ms until it stands"] = 1000 * slowest;
}
