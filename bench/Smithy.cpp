// The smithy and its forge with 3,000 pieces. Limit: 100 ms to open each list.
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"

namespace {

// The ids run from 1000 to 3999, and openForge opens with the first of them.
constexpr u16 Pieces = 3000, FirstId = 1000;

// Hands each piece to the handler for the server's updates, once. Both benches then share the full
// bag.
Game& furnished() {
    static Game* game = [] {
        auto* made = new Game;
        made->enterCity();
        for (u16 i = 0; i < Pieces; ++i) {
            MSG_UPDATE_EQUIPMENT_INFO message{};
            // The fourth value mixes six thousands with five last digits, 30 kinds in all: i = 7
            // gives id 1007 and 2003.
            message.piece = {
                u32(i % 900), 0, u16(FirstId + i), u16((1 + i % 6) * 1000 + 1 + i % 5), 0, u8(i % 2), 0, {}};
            my<Player_Equipment>()->Server_RespUpdateEquipmentInfo(&message);
        }
        return made;
    }();
    return *game;
}

// Times the opening and the first frame, but not the closing. show is a plain function pointer, so
// the lambdas passed here must capture nothing.
template <class Screen>
void open(benchmark::State& state, void (*show)()) {
    Game& game = furnished();
    for (auto _ : state) {
        show();
        game.step();
        state.PauseTiming();
        Screen::m_pThis->Close(false);
        state.ResumeTiming();
    }
}

void openSmithy(benchmark::State& state) {
    open<EquipStorageFrame>(state, [] { EquipStorageFrame::m_pThis->Show(EquipStorage_Equipment, false); });
}
void openForge(benchmark::State& state) {
    open<EquipForgeFrame>(state, [] { EquipForgeFrame::m_pThis->Show(FirstId, nullptr); });
}

BENCHMARK(openSmithy)->Unit(benchmark::kMillisecond);
BENCHMARK(openForge)->Unit(benchmark::kMillisecond);

}  // namespace
