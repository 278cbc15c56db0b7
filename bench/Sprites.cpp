// 5,000 sprites of one sheet: steps and draws without a surface, compared with a plain loop that writes the same
// vertices.
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/Director.h"
#include "engine/Sprite.h"

using namespace engine;

namespace {

constexpr int Count = 5000;
constexpr int Columns = 100;

// Set by plainLoop and read by scene, so plainLoop has to run first. If a filter leaves it out,
// the divisor stays 1 and the ratio is simply the scene's nanoseconds.
double s_plainNanoseconds = 1;

// Runs the frames, and returns the time of one.
double measure(benchmark::State& state, const std::function<void(int frame)>& step) {
    const auto start = std::chrono::steady_clock::now();
    int frame = 0;
    // Frames count from 1, and the count afterwards equals the iterations, which makes it the
    // divisor for the mean.
    for (auto _ : state) step(++frame);
    return std::chrono::duration<double, std::nano>(std::chrono::steady_clock::now() - start).count() / frame;
}

// Lays the sprites out in rows of 100, all shifted by 0 to 6 units depending on the frame. With i
// = 250 and frame = 8, x is 50 * 12 + 1 = 601 and y is 2 * 14 = 28.
Point placeOf(int i, int frame) { return Point(i % Columns * 12 + frame % 7, i / Columns * 14); }

// The data that each sprite has: a place, a rotation and scale, a part of the sheet, and a colour.
struct PlainSprite {
    Point position, right = {10, 0}, up = {0, 10};
    Rect part;
    Color color;
    u8 opacity = 255;
};

// Writes four vertices per sprite with no bounds check, so vertices must already hold four times
// as many elements as sprites.
void writePlainly(const std::vector<PlainSprite>& sprites, Size sheet, std::vector<Vertex>& vertices) {
    Vertex* vertex = vertices.data();
    for (const PlainSprite& s : sprites) {
        // The position is the centre: at (100, 50) with the default sides, the corners run from
        // (95, 45) to (105, 55).
        const Point low = s.position - s.right / 2 - s.up / 2;
        const auto color = vertexColor(s.color, s.opacity);
        const float left = s.part.minX() / sheet.width, right = s.part.maxX() / sheet.width;
        const float top = s.part.minY() / sheet.height, bottom = s.part.maxY() / sheet.height;
        *vertex++ = {low.x, low.y, color, left, bottom};
        *vertex++ = {low.x + s.right.x, low.y + s.right.y, color, right, bottom};
        *vertex++ = {low.x + s.up.x, low.y + s.up.y, color, left, top};
        *vertex++ = {low.x + s.right.x + s.up.x, low.y + s.right.y + s.up.y, color, right, top};
    }
}

void plainLoop(benchmark::State& state) {
    std::vector<PlainSprite> sprites(Count);
    for (int i = 0; i < Count; ++i) sprites[i].part = Rect(i % 10 * 10, 0, 10, 10);
    std::vector<Vertex> vertices(Count * 4);
    s_plainNanoseconds = measure(state, [&](int frame) {
        for (int i = 0; i < Count; ++i) sprites[i].position = placeOf(i, frame);
        writePlainly(sprites, {100, 100}, vertices);
        // Nothing reads the vertices, so without these two calls the compiler could drop the
        // writes that are being timed.
        benchmark::DoNotOptimize(vertices.data());
        benchmark::ClobberMemory();
    });
}

void scene(benchmark::State& state, bool moves) {
    Director& director = *Director::instance();
    director.setSurface(Size(1280, 720), false);
    director.runWithScene(Scene::create());
    Ptr<Texture> sheet = Texture::createTarget(100, 100);
    std::vector<Sprite*> sprites;
    for (int i = 0; i < Count; ++i) {
        sprites.push_back(Sprite::create(sheet, Rect(i % 10 * 10, 0, 10, 10)));
        sprites.back()->setPosition(placeOf(i, 0));
        director.getRunningScene()->addChild(sprites.back());
    }
    const double nanoseconds = measure(state, [&](int frame) {
        // With moves false the condition fails at once, so only the director's frame is timed.
        for (int i = 0; moves && i < Count; ++i) sprites[i]->setPosition(placeOf(i, frame));
        director.frame(1 / 60.f);
    });
    state.counters["times the plain loop"] = nanoseconds / s_plainNanoseconds;
    state.counters["draw calls"] = director.renderer().drawCalls();
}

BENCHMARK(plainLoop);
BENCHMARK_CAPTURE(scene, still, false);
BENCHMARK_CAPTURE(scene, moving, true);

}  // namespace
