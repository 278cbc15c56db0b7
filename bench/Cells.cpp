// Filling the cells of a long list, compared with making them. A screen with 60 item cells must be filled within one
// frame.
#include <benchmark/benchmark.h>

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Folders.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "uitoolkit/D_Frame.h"

using namespace engine;

namespace {

// Compares making 60 cells by cloning with filling 60 that exist already. Room starts the engine
// without a display, loads a layout with a single cell and clones it, and each bench builds its
// own Room before the timing begins. The filling benches give the cells other contents in every
// round.
constexpr int Cells = 60;

// The sample content, which lies beside the program.
struct Room {
    std::vector<Ptr<D_Control>> cells;

    explicit Room(const std::string& layout) {
        Files::instance()->setPackage(BUILD_DIR "/content");
        Files::instance()->setWritable("/tmp/");
        Files::instance()->addSearchPath(BUILD_DIR "/content/ui/ui_1024_768/");
        Director::instance()->setSurface(Size(1024, 768), false);
        Director::instance()->runWithScene(Scene::create());
        D_UI::m_pThis->Init(Director::instance()->getRunningScene());
        // The cell's layout is only named inside another one, so a small frame around it is
        // written first and then loaded.
        Files::instance()->write(
            "/tmp/BenchCells.xml",
            "<Layout Name=\"BenchCells\" W=\"100\" H=\"100\"><Custom Name=\"Cell\" W=\"90\" H=\"90\" File=\"" + layout +
                "\"/></Layout>");
        frame = D_UI::m_pThis->LoadFrame("BenchCells.xml");
        for (int i = 0; i < Cells; ++i) cells.push_back(make());
    }
    ~Room() {
        // The clones are let go before the frame they were made from, and what is still waiting
        // for release is freed last, before the next Room is built.
        cells.clear();
        D_UI::m_pThis->DestoryFrame(frame);
        drainAutoreleased();
    }
    D_Control* make() { return frame->GetControl("Cell")->Clone(); }
    D_Frame* frame;
};

void makeItems(benchmark::State& state) {
    Room room("ItemNewCanvas.xml");
    for (auto _ : state) {
        for (int i = 0; i < Cells; ++i) benchmark::DoNotOptimize(room.make());
        // The clones aren't kept, so they are freed here in each round. The measured time
        // therefore includes their release as well as their making.
        drainAutoreleased();
    }
}

void fillItems(benchmark::State& state) {
    constexpr TypeResInfoBig rewards[] = {{5, 1, 10},    {10, 0, 300}, {12, 11, 1}, {5, 4103, 2},
                                          {19, 1001, 1}, {5, 12, 7},   {1, 0, 5000}};
    Room room("ItemNewCanvas.xml");
    size_t next = 0;
    for (auto _ : state) {
        // Moves every cell on by one reward, so that none is given the same one twice running and
        // could skip the work. Cell 0 gets reward 1 in the first round and reward 2 in the second.
        ++next;
        for (int i = 0; i < Cells; ++i)
            static_cast<D_ItemNewCanvas*>(room.cells[i].get())
                ->SetTypeResInfoBig(rewards[(next + i) % std::size(rewards)]);
    }
}

void fillHeroes(benchmark::State& state) {
    // Declared before the room, so that the heroes are destroyed after the cells that were given
    // pointers to them.
    Hero heroes[4];
    Room room("HeroNewCanvas.xml");
    for (int i = 0; i < 4; ++i) heroes[i].SetBaseID(u16(11 + 10 * i));
    size_t next = 0;
    for (auto _ : state) {
        ++next;
        for (int i = 0; i < Cells; ++i)
            static_cast<D_HeroNewCanvas*>(room.cells[i].get())->SetHero(&heroes[(next + i) % 4]);
    }
}

BENCHMARK(makeItems)->Unit(benchmark::kMicrosecond);
BENCHMARK(fillItems)->Unit(benchmark::kMicrosecond);
BENCHMARK(fillHeroes)->Unit(benchmark::kMicrosecond);

}  // namespace
