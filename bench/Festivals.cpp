// Choosing a festival's hero among 250. Limit: 100 ms to open the choice.
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"
#include "Classes/UI/Event/Festival/FestivalHeroSelectFrame.h"
#include "bench/Crowd.h"
#include "bench/InGame.h"
#include "uitoolkit/D_ListBox.h"

// Shows the festival screen on CanvasTab_3 and leaves it open, so that a round times just the tap
// on the first offer's hero slot and the step after it. The chooser is closed between rounds,
// untimed, so each tap has to open it again.
static void chooseHero(benchmark::State& state) {
    constexpr const char* Offer = "CanvasMain.CanvasMain_2.ListBox[0].CanvasCell1.ItemCanvas1.HeroCanvs";
    Game& game = enterCity();
    addHeroes(250, 1000);
    FestivalFrame::m_pThis->Show();
    game.run(1);
    game.tap("FestivalFrame", "CanvasMain.CanvasTabs.CanvasTab_3");
    game.run(1);
    countOpening(
        state, game, [&] { game.tap("FestivalFrame", Offer); }, [] { FestivalHeroSelectFrame::m_pThis->Close(false); });
    FestivalFrame::m_pThis->Close(false);
}
BENCHMARK(chooseHero)->Name("festival: choose among 250 heroes")->Iterations(10)->Unit(benchmark::kMillisecond);
