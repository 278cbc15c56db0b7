// The hall of heroes, the line-ups and the codex, with 500 heroes and 200 relics. Each list must open within 100 ms,
// and a frame that scrolls it by a row must take less than 16 ms.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "bench/Crowd.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Opens and scrolls long lists in one game that the benches share. A bench either hands its screen
// to open(), which times showing it and one step, or shows the screen first and hands its list to
// scroll(), which goes through it row by row. Crowd fills the game's tables and adds the player's
// heroes once, before the first measurement.
constexpr int Heroes = 500, FirstId = 1000;
// Totals, not additions: the loops in fillTables() stop adding when a table has this many entries.
constexpr size_t Relics = 200, CodexHeroes = 250;

// Adds more heroes and relics than the sample world has.
void fillTables() {
    // The getters give the game's own tables as const. The cast lets the bench write into them,
    // and what it adds stays there for the benches that follow.
    auto& relics = const_cast<std::map<u16, T_HeroHolyInfo>&>(StaticDB::GetHeroHolyInfos());
    for (u16 id = 100; relics.size() < Relics; ++id) {
        // Copies relics 1 to 9 in turn: id 100 becomes a copy of relic 2, as 100 % 9 is 1. The
        // sources must exist, because operator[] would otherwise put in an empty one.
        relics[id] = relics[u16(1 + id % 9)];
        // The copy still carries the id of its source.
        relics[id].MarkId = id;
    }
    auto& pages = const_cast<std::map<u16, T_HeroManualInfo>&>(StaticDB::GetHeroManual());
    // Heroes that have a page already keep it, and a new page gets nothing but its Id here. If the
    // table has too few heroes, there will be fewer than 250 pages.
    for (const auto& [id, hero] : StaticDB::GetHeroInfos())
        if (pages.size() < CodexHeroes && !pages.contains(id)) pages[id].Id = id;
    Player_Holy::m_pThis->Clear();
}

struct Crowd {
    Crowd() {
        game.enterCity();
        fillTables();
        addHeroes(Heroes, FirstId);
    }
    static Crowd& get() {  // one for all benches, since the game is built of singletons
        static Crowd* crowd = new Crowd;
        return *crowd;
    }
    Game game;
};

// Closing is left out of the time but has to happen in each round; otherwise the next show() would
// find the screen already open.
template <class Show>
void open(benchmark::State& state, Crowd& crowd, BaseFrame* screen, Show show) {
    for (auto _ : state) {
        show();
        crowd.game.step();
        state.PauseTiming();
        screen->Close(false);
        state.ResumeTiming();
    }
}

// Each round moves the list to the next row and runs a step; after the last row it starts again at
// the top. The library reports the mean, so the counter keeps the slowest round, the one to hold
// against the 16 ms.
void scroll(benchmark::State& state, Crowd& crowd, const std::string& frame, const char* path) {
    auto* list = dynamic_cast<D_ListBox*>(crowd.game.control(frame, path));
    int row = 0;
    double longest = 0;
    for (auto _ : state) {
        const double took = seconds([&] {
            list->AdjustViewAtIndex(row);
            crowd.game.step();
        });
        longest = std::max(longest, took);
        // max() avoids a division by zero when the list is empty.
        row = (row + 1) % std::max(list->Count(), 1);
    }
    state.counters["longest, ms"] = longest * 1000;
}

void openHall(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    open(state, crowd, HeroEntranceFrame::m_pThis,
         [] { HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes); });
}

// The entrance frame is what gets shown, but the list of heroes is looked up in HeroNewListFrame.
// Half a second of play before that keeps the opening out of the times for scrolling.
void scrollHall(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes);
    crowd.game.run(0.5f);
    scroll(state, crowd, "HeroNewListFrame", "CanvasMain.ListBoxHeroes");
}

void openLineUps(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    open(state, crowd, HeroTeamFrame::m_pThis, [] { HeroTeamFrame::m_pThis->Show(0, nullptr); });
}

void scrollLineUps(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    crowd.game.run(0.5f);
    scroll(state, crowd, "HeroTeamFrame", "ListBoxHero");
}

void openRelics(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    open(state, crowd, HeroEntranceFrame::m_pThis,
         [] { HeroEntranceFrame::m_pThis->Show(Entrance_Relics, Train_Heroes); });
}

// As in the hall, the list is found in another frame than the one shown, here in HolyFrame.
void scrollRelics(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    HeroEntranceFrame::m_pThis->Show(Entrance_Relics, Train_Heroes);
    crowd.game.run(0.5f);
    scroll(state, crowd, "HolyFrame", "#Items");
}

// The tab is a template argument, so that each tab can be registered below as a bench of its own.
template <ManualTab Tab>
void openCodex(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    open(state, crowd, ManualFrane::m_pThis, [] { ManualFrane::m_pThis->Show(Tab, -1, false, -1); });
}

void scrollCodex(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    ManualFrane::m_pThis->Show(Manual_Heroes, -1, false, -1);
    crowd.game.run(0.5f);
    scroll(state, crowd, "ManualHeroListFrame", "CanvasMain.ListBoxHeroes");
}

// No number of iterations is set, so the library picks it and may call a bench several times with
// more and more rounds. The world isn't built again for that, since Crowd::get() keeps it.
BENCHMARK(openRelics)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollRelics)->Unit(benchmark::kMillisecond);
BENCHMARK(openCodex<Manual_Heroes>)->Unit(benchmark::kMillisecond);
BENCHMARK(openCodex<Manual_HeroSkins>)->Unit(benchmark::kMillisecond);
BENCHMARK(openCodex<Manual_Relics>)->Unit(benchmark::kMillisecond);
BENCHMARK(openCodex<Manual_TalentRunes>)->Unit(benchmark::kMillisecond);
BENCHMARK(openCodex<Manual_PetTalents>)->Unit(benchmark::kMillisecond);
BENCHMARK(openCodex<Manual_SoulArms>)->Unit(benchmark::kMillisecond);
BENCHMARK(openCodex<Manual_BuildSkins>)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollCodex)->Unit(benchmark::kMillisecond);
BENCHMARK(openHall)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollHall)->Unit(benchmark::kMillisecond);
BENCHMARK(openLineUps)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollLineUps)->Unit(benchmark::kMillisecond);

}  // namespace
