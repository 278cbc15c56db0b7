// The hall of heroes and the line-ups with 500 heroes: each list opens within 100 ms, and a frame in which it scrolls
// by a row takes less than the 16 ms that there are.
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ListBox.h"

namespace {

constexpr int Heroes = 500, FirstId = 1000, Marks = 30;

struct Crowd {
    Crowd() {
        game.enterCity();
        for (int i = 0; i < Heroes; ++i) {
            auto& hero = heroes.emplace_back(std::make_unique<Hero>());
            hero->SetBaseID(u16(11 + i % Marks * 10));
            hero->id = FirstId + i;
            hero->level = 1 + i % 20;
            GetMainPlayer()->GetHeroList()[u32(hero->id)] = hero.get();
        }
    }
    static Crowd& get() {  // one for all: the game is built of singletons
        static Crowd* crowd = new Crowd;
        return *crowd;
    }
    std::vector<std::unique_ptr<Hero>> heroes;
    Game game;
};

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
        row = (row + 1) % list->Count();
    }
    state.counters["longest, ms"] = longest * 1000;
}

void openHall(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    open(state, crowd, HeroEntranceFrame::m_pThis,
         [] { HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes); });
}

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

BENCHMARK(openHall)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollHall)->Unit(benchmark::kMillisecond);
BENCHMARK(openLineUps)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollLineUps)->Unit(benchmark::kMillisecond);

}  // namespace
