// Funds for heroes with as many tasks as there is room for, and a holiday with all its rewards. Limit: 100 ms.
#include "Classes/Logic/Event/HolidayGift/Player_HolidayGift.h"
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "Classes/UI/Event/HeroFund/HeroFundFrame.h"
#include "Classes/UI/Event/HolidayGift/HolidayGiftFrame.h"
#include "bench/InGame.h"
#include "uitoolkit/D_ListBox.h"

using sample::Message;

namespace {

// Builds the server's messages byte by byte, hands them to the client, and times how long the
// screens that show them take to open. Both benches use the one game of enterCity() and write
// rewards of 8 bytes, with the item at byte 4. The bench of the funds also checks that its tasks
// were listed.
void putReward(Message& message, size_t at, u16 item) {
    message.set<i32>(at, 5).set<u16>(at + 4, item).set<u8>(at + 6, 5);
}

void heroFunds(benchmark::State& state) {
    constexpr u8 Tasks = 20, Gifts = 3;
    Game& game = enterCity();
    for (u8 fund : {1, 2}) {
        Message message(1993, 820);
        message.set<u32>(8, 30).set<u16>(12, u16(2 * fund + 1)).set<u8>(14, fund).set<u8>(816, Tasks);
        for (u8 task = 0; task < Tasks; ++task) {
            // A task's record has 40 bytes, so twenty of them end at 16 + 800 = 816, where their
            // count stands.
            const size_t at = 16 + 40 * size_t(task);
            message.set<u16>(at, 9).set<u8>(at + 2, u8(1 + task % 9)).set<u8>(at + 36, Gifts);
            // Four rewards reach from byte 4 of the record up to the count of gifts at byte 36.
            // Their items are 111, 112, 113 and 111 again.
            for (size_t i = 0; i <= Gifts; ++i) putReward(message, at + 4 + 8 * i, u16(111 + i % 3));
        }
        game.receive(message);
    }
    game.run(0.3f);
    countOpening(
        state, game, [] { HeroFundFrame::m_pThis->Show(); }, [] { HeroFundFrame::m_pThis->Close(false); });
    // countOpening closed the screen after its last round, so it is shown again to count the
    // tasks. A missing or short list makes the run an error, since its times would be too good.
    HeroFundFrame::m_pThis->Show();
    const auto* tasks = dynamic_cast<D_ListBox*>(game.control("HeroFundFrame", "#ListTask"));
    if (!tasks || tasks->Count() < Tasks) state.SkipWithError("some are missing");
    HeroFundFrame::m_pThis->Close(false);
}

void holiday(benchmark::State& state) {
    constexpr u8 Rewards = 6;
    Game& game = enterCity();
    Message message(6106, 702);
    message.set<u32>(4, 3000).set<u8>(8, 3).set<u8>(9, 1).set<u8>(10, 1).set<u8>(11, Rewards).set<u8>(701, 1);
    // Six rewards end at 652 + 48 = 700, so they don't touch the value at byte 701.
    for (size_t i = 0; i < Rewards; ++i) putReward(message, 652 + 8 * i, u16(111 + i % 3));
    game.receive(message);
    game.run(0.3f);
    countOpening(
        state, game, [] { HolidayGiftFrame::m_pThis->Show(); }, [] { HolidayGiftFrame::m_pThis->Close(false); });
}

BENCHMARK(heroFunds)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(holiday)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
