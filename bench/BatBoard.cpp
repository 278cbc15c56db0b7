// A board of the bat game with 300 cards is to stand within 100 ms of its last message.
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/MiniGame/MiniGameBatMainFrame.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"

namespace {

// Deals a board in two messages and times the second one. The first 252 cards arrive while the
// timer is paused; then the remaining 48 are received and frames are stepped until the game holds
// all 300. The run fails unless exactly as many controls on the canvas are visible. The card count
// travels in one byte, so a message can't hold more than 255.
constexpr int Cards = 300, InOne = 252;

// Some of the cards, ten layers of thirty each.
sample::Message cardsFrom(int first, int count) {
    sample::Message message(6641, u16(16 + 4 * count));
    message.set<u8>(4, 1).set<u8>(5, u8(count)).set<u8>(6, !first).set<u8>(7, first + count == Cards);
    for (int i = 0; i < count; ++i) {
        const int card = first + i, at = 16 + 4 * i;
        // Card 37, for example, gets 1 + 37 % 12 = 2 and layer 1 + 37 / 30 = 2. Its place is 4 + 2
        // * 1 = 6 and 2 * (6 % 5) = 2, so the thirty cards of a layer all lie apart.
        message.set<u8>(size_t(at), u8(1 + card % 12)).set<u8>(size_t(at + 1), u8(1 + card / 30));
        message.set<u8>(size_t(at + 2), u8(4 + 2 * (card % 6))).set<u8>(size_t(at + 3), u8(2 * (card / 6 % 5)));
    }
    return message;
}

void dealsBats(benchmark::State& state) {
    Game game;
    game.enterCity();
    RequestAcTag(2, 183, 1);
    game.runUntil([] { return Player_MiniGame::m_pThis->GetBPData(Activity_Bat); });
    MiniGameBatMainFrame::m_pThis->Show();
    game.run(1);
    const auto* body = MiniGameBatMainFrame::m_pThis->Get<D_Canvas>("CanvasMain.CanvasBody");
    for (auto _ : state) {
        state.PauseTiming();
        game.receive(cardsFrom(0, InOne));
        game.run(0.1f);
        state.ResumeTiming();
        game.receive(cardsFrom(InOne, Cards - InOne));
        while (Player_MiniGame::m_pThis->GetBatCards().size() != Cards) game.step();
        const auto shown =
            std::ranges::count_if(body->GetControls(), [](const auto& card) { return card->isVisible(); });
        if (shown != Cards) return state.SkipWithError("the board isn't there");
    }
}

BENCHMARK(dealsBats)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
