// The choice of a festival's hero among 250: it opens within 100 ms.
#include "Classes/Logic/Event/PlayerFestival.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Event/FestivalFrame.h"
#include "Classes/UI/Event/FestivalHeroSelectFrame.h"
#include "bench/InGame.h"
#include "uitoolkit/D_ListBox.h"

static void chooseHero(benchmark::State& state) {
    constexpr int Heroes = 250, FirstId = 1000, Marks = 30;
    constexpr const char* Offer = "CanvasMain.CanvasMain_2.ListBox[0].CanvasCell1.ItemCanvas1.HeroCanvs";
    Game& game = enterCity();
    static std::vector<std::unique_ptr<Hero>> heroes;
    for (int i = int(heroes.size()); i < Heroes; ++i) {
        auto& hero = heroes.emplace_back(std::make_unique<Hero>());
        hero->SetBaseID(u16(11 + i % Marks * 10));
        hero->id = FirstId + i;
        hero->level = 1 + i % 20;
        GetMainPlayer()->GetHeroList()[u32(hero->id)] = hero.get();
    }
    FestivalFrame::m_pThis->Show();
    game.run(1);
    game.tap("FestivalFrame", "CanvasMain.CanvasTabs.CanvasTab_3");
    game.run(1);
    countOpening(
        state, game, [&] { game.tap("FestivalFrame", Offer); }, [] { FestivalHeroSelectFrame::m_pThis->Close(false); });
    FestivalFrame::m_pThis->Close(false);
}
BENCHMARK(chooseHero)->Name("festival: choose among 250 heroes")->Iterations(10)->Unit(benchmark::kMillisecond);
