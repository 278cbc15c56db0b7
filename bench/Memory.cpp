// What an evening leaves in memory: the pictures in the graphics chip's and the game's own heap, in the city, home from
// a large battle, after a hundred screens, and when the phone has said that its memory runs short. A phone bears 400 to
// 600 MB for everything, of which some 90 are code, libraries and the phone's own layer.
#include "bench/Measure.h"
#include "desktop/studio/Shots.h"
#include "desktop/studio/StagedBattle.h"
#include "desktop/Surface.h"
#include "engine/Gl.h"
#include "engine/Texture.h"
#include "platform/NativeEntries.h"
#include "tests/support/Game.h"

namespace {

void evening(benchmark::State& state) {
    constexpr int Width = 1280, Height = 720;
    constexpr size_t Screens = 100;
    Game game;
    engine::gl::offscreen = true;
    Surface surface;  // without one there are no pictures, only their sizes
    if (!surface.open(Width, Height, true)) return state.SkipWithError("there is no OpenGL");
    renderer::init(Width, Height);
    const auto tell = [&](const std::string& when) {
        constexpr double Megabyte = 1 << 20;
        state.counters["MB of pictures, " + when] = double(engine::Texture::bytes()) / Megabyte;
        state.counters["MB of heap, " + when] = double(g_held) / Megabyte;
    };
    for (auto _ : state) {
        game.enterCity();
        game.run(5);
        tell("1 in the city");
        staged::crowd(300);
        game.run(15);
        staged::end();
        game.run(2);
        tell("2 after a battle");
        const std::vector<std::string> all = shots::pictures("");
        for (size_t i = 0; i < Screens; ++i) {
            const std::string& screen = all[i * all.size() / Screens];
            shots::open(screen);
            shots::play(0.5f);
            shots::close(screen);
        }
        tell("3 after 100 screens");
        renderer::lowMemory();
        game.run(5);  // closed screens go in a quiet moment
        tell("4 when memory runs short");
    }
}

BENCHMARK(evening)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
