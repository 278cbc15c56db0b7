// A layout of 500 controls, compared with parsing its file alone, and a list of 10,000 rows that scrolls.
#include <tinyxml2.h>

#include "bench/Measure.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Texture.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

using namespace engine;

namespace {

constexpr int Rows = 100;  // each has five controls

// Both parse and load take their text from here, so the ratio between them compares work on the
// same characters.
std::string layout() {
    std::string text = R"(<Layout Name="Bench" W="1000" H="700">)";
    for (int i = 0; i < Rows; ++i)
        text += R"(
    <Canvas Name="Row)" +
                std::to_string(i) +
                R"(" X="10" Y="20" W="400" H="80" Touch="1" Background="{1,ui/res/common/panel.png}">
        <Image Name="Icon" X="8" Y="8" W="64" H="64" SizeMode="0" Image="icon/item/potion.png"/>
        <Label Name="Text" X="80" Y="42" W="190" H="28" BmpFont="font_2.fnt" FSize="20" Color="93,58,29" TextAlignment="0" Text="A quest"/>
        <Label Name="Count" Right="10" Center="2" W="80" H="28" FSize="18" TextAlignment="2" Text="3/5"/>
        <Canvas Name="Claim" Right="8" Y="6" R_W="0.25" R_H="0.5" Touch="1" Background="{1,ui/res/btn/btn_nor.png}"/>
    </Canvas>)";
    return text + "</Layout>";
}

// Everything a frame needs before it can be loaded: folders, a surface and a running scene. The
// scene must run before Init, which is handed the director's running scene.
struct Stage {
    Stage() {
        char folder[] = "/tmp/bench.XXXXXX";
        // mkdtemp replaces the X's in the array itself, so the next line passes on the name of the
        // folder just made, and package and writable folder are the same.
        Files::instance()->setPackage(mkdtemp(folder));
        Files::instance()->setWritable(folder);
        Director::instance()->setSurface(Size(1024, 768), false);
        Director::instance()->runWithScene(Scene::create());
        D_UI::m_pThis->Init(Director::instance()->getRunningScene());
    }
};

// Writes a font in which every letter is the same dot.
void writeFont() {
    Image picture{8, 8, std::vector<u8>(8 * 8 * 4, 255)};
    picture.write(Files::instance()->fullPath("dot.png"));
    std::string font = "common lineHeight=30\npage id=0 file=\"dot.png\"\n";
    // Codes 32 to 126 are the printable ASCII characters, which include the digits that Filler
    // writes.
    for (int code = 32; code < 127; ++code)
        font += "char id=" + std::to_string(code) + " x=0 y=0 width=8 height=8 xoffset=0 yoffset=0 xadvance=10\n";
    Files::instance()->write("dots.fnt", font);
}

// Starts at 1 so that load, when it runs without parse before it, divides by 1 and reports plain
// seconds instead of a ratio.
double s_parseSeconds = 1;

void parse(benchmark::State& state) {
    const std::string text = layout();
    double total = 0;
    for (auto _ : state)
        total += seconds([&] {
            tinyxml2::XMLDocument document(true, tinyxml2::COLLAPSE_WHITESPACE);
            document.Parse(text.data(), text.size());
        });
    s_parseSeconds = total / state.iterations();
}

// Only LoadFrame is timed, by hand. Destroying the frame and draining come after the clock has
// been read, so they count neither in the reported time nor in the ratio.
void load(benchmark::State& state) {
    Stage stage;
    Files::instance()->write("Bench.xml", layout());
    double total = 0;
    for (auto _ : state) {
        D_Frame* frame = nullptr;
        const double once = seconds([&] { frame = D_UI::m_pThis->LoadFrame("Bench.xml"); });
        total += once;
        state.SetIterationTime(once);
        D_UI::m_pThis->DestoryFrame(frame);
        drainAutoreleased();
    }
    state.counters["times the parser"] = total / state.iterations() / s_parseSeconds;
}

// The list calls fill for a range of rows that excludes "to". The list holds a pointer to this
// object, so it must outlive the frame with the list.
struct Filler {
    D_ListBox* list;
    void fill(int from, int to) {
        for (int i = from; i < to; ++i) list->Data(i)->Text("Text", "%d", i);
    }
};

void scroll(benchmark::State& state) {
    Stage stage;
    writeFont();
    Files::instance()->write("List.xml", R"(<Layout Name="List" W="400" H="700"><ListBox Name="List" W="400" H="700">
        <Template Name="Row" W="400" H="80"><Label Name="Text" W="190" H="28" BmpFont="dots.fnt" FSize="20"/>
            <Canvas Name="Claim" X="200" W="90" H="50" Touch="1"/></Template></ListBox></Layout>)");
    D_Frame* frame = D_UI::m_pThis->LoadFrame("List.xml");
    frame->SetVisible(true);
    Filler filler{frame->Get<D_ListBox>("List")};
    filler.list->SetUseLazyMode(true);
    filler.list->Build(10000, {&filler, &Filler::fill});
    float distance = 0;
    const auto step = [&] {
        // Wraps at 700,000, which stays inside the list: 10,000 rows of 80 make 800,000, less the
        // 700 in view leaves 799,300 to scroll.
        distance = std::fmod(distance + 30, 700000.f);
        filler.list->GetTableView()->ScrollTo(distance);
        Director::instance()->frame(1 / 60.f);
    };
    // Moves 3,000 units, more than 37 rows, so the count of allocations begins when the list is
    // already scrolling and not while it builds its first rows.
    for (int i = 0; i < 100; ++i) step();
    const size_t before = g_allocations;
    for (auto _ : state) step();
    state.counters["allocations a frame"] = double(g_allocations - before) / state.iterations();
    int cells = 0;
    // A row counts as 1 if it has controls of its own and as 0 if it is empty.
    for (D_Canvas* row : filler.list->GetItems()) cells += !row->GetControls().empty();
    state.counters["rows with cells"] = cells;
    D_UI::m_pThis->DestoryFrame(frame);
}

BENCHMARK(parse);
BENCHMARK(load)->UseManualTime();
BENCHMARK(scroll);

}  // namespace
