// The map editor with the 48,400 cells of the War of Nations, all painted and all owned. A frame must take less than 16
// ms while the map scrolls, zoomed in or out completely. A touch of the widest brush must show within 100 ms.
#include "Classes/UI/Developer/MapEdit.h"

#include "bench/InGame.h"
#include "uitoolkit/D_EditBox.h"

namespace {

// 220 x 220 gives the 48,400 cells. The editor gets the same number as text below, so the two must
// change together.
constexpr int Side = 220;

void type(const char* box, const char* text) { MapEdit::m_pThis->Get<D_EditBox>(box)->SetText(text); }

// Builds the editor on the first call and hands the same game to every later one, so the benches
// here share one painted map and whatever they change on it.
Game& editor() {
    static Game* made = nullptr;
    if (made) return *made;
    made = &enterCity();
    MapEdit::m_pThis->Show();
    made->run(0.3f);
    for (const char* box : {"#EditX", "#EditY"}) type(box, "220");
    made->tap("MapEdit", "#Refresh");
    made->tap("MapEdit", "#PrimaryLotFilling");
    auto& nations = StaticDB_Thorns::m_pThis->GetMapEdit_NationList();
    // Cells are numbered from 1, and their nations run from 1 to 5: cell 1 gets 2, cell 5 gets 1.
    // The list must be complete before the tap on #ReadList.
    for (i32 cell = 1; cell <= Side * Side; ++cell) nations[cell] = 1 + cell % 5;
    made->tap("MapEdit", "#ReadList");
    return *made;
}

void scrolling(benchmark::State& state, float zoom) {
    Game& game = editor();
    MapEdit* screen = MapEdit::m_pThis;
    const engine::Point middle = StaticDB_Thorns::m_pThis->GetMapEdit_MapXML().GetCellPoint(Side / 2, Side / 2);
    screen->GetMap()->SetZoomScale(zoom, 0);
    std::vector<double> spent;
    for (auto _ : state) {
        // The number of frames so far sets the distance: frame 10 looks 240 units right of the
        // middle. Only the step after the move is timed.
        screen->MoveTo(middle + engine::Point(float(spent.size() * 24), 0));
        spent.push_back(seconds([&] { game.step(1 / 60.f); }));
    }
    state.counters["cells"] = double(StaticDB_Thorns::m_pThis->GetMapEdit_LandList().size());
    tellFrames(state, std::move(spent));
}
BENCHMARK_CAPTURE(scrolling, near, 1.f)->Name("the map editor scrolls")->Iterations(200);
BENCHMARK_CAPTURE(scrolling, far, 0.f)->Name("the map editor scrolls, from farthest away")->Iterations(200);

void brush(benchmark::State& state) {
    Game& game = editor();
    MapEdit* screen = MapEdit::m_pThis;
    game.tap("MapEdit", "#Smear");
    game.tap("MapEdit", "#ListBox[0].ItemCanvas.Item1.Touch");
    // A range of 99 covers 98 cells on either side of the middle, thus 197 x 197. Around cell 110
    // that is 12 to 208, inside the map.
    type("#EditRange", "99");  // the widest brush: 38,809 cells
    screen->MoveTo(StaticDB_Thorns::m_pThis->GetMapEdit_MapXML().GetCellPoint(Side / 2, Side / 2));
    double shown = 0, kept = 0;
    for (auto _ : state) {
        // Touch and release are timed apart, and each keeps its worst round, because the limit
        // concerns the slowest touch and not the mean.
        shown = std::max(shown, seconds([&] {
                             game.press(screen->GetScreenPoint(Side / 2, Side / 2));
                             game.step();
                         }));
        kept = std::max(kept, seconds([&] {
                            game.lift();
                            game.step();
                        }));
    }
    state.counters["ms until it shows"] = 1000 * shown;
    state.counters["ms to keep it"] = 1000 * kept;
}
BENCHMARK(brush)->Name("a touch of the map editor's widest brush")->Iterations(10);

}  // namespace
