// The mine cave: the miner digs ten times and walks on, while rewards and chests fly. Limit: 16 ms a frame.
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/MineCave/ActivityExMineCaveSubFrame.h"
#include "Classes/UI/Event/MineCave/MineCaveFrame.h"
#include "bench/InGame.h"

static void tenDigs(benchmark::State& state) {
    constexpr int Cave = 172;
    Game& game = enterCity();
    RequestAcTag(2, Cave, 0);
    // The request is answered later, so the cave can be shown only once its parent screen is open.
    game.runUntil([] { return ActivityExMineCaveSubFrame::m_pThis->IsOpen(); });
    MineCaveFrame::m_pThis->Show();
    game.run(1);
    sample::Message answer(6522, 322);
    answer.set<u16>(18, 10).set<u8>(313, 20).set<u8>(314, 1).set<u8>(315, 1).set<u8>(316, 1).set<u16>(320, 50);
    // Twenty records of 8 bytes from offset 148. The last starts at 300 and ends before the fields
    // at 313. The ids go round 111, 112 and 113.
    for (size_t i = 0; i < 20; ++i)
        answer.set<u16>(148 + 8 * i, 1).set<u16>(150 + 8 * i, u16(111 + i % 3)).set<u8>(154 + 8 * i, 5);
    for (auto _ : state) {
        game.receive(answer);
        countFrames(state, game, 300, [] {});
        // 300 frames must be enough for the whole answer. If the effect still played, the next
        // round would start in the middle of this one.
        if (MineCaveFrame::m_pThis->IsEffectPlaying()) state.SkipWithError("he still digs");
    }
    MineCaveFrame::m_pThis->Close(false);
}

BENCHMARK(tenDigs)->Iterations(3)->Unit(benchmark::kMillisecond);
