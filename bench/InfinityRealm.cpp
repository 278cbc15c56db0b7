// The infinity realm: a thousand reports must be listed within 100 ms of their last part, and a frame in which a layer
// is searched must take less than 16 ms.
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/UI/InfinityRealm/InfinityRealmBattleReportFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "bench/InGame.h"

namespace {

// Hands messages made on the spot straight to the client's handlers and times the work that
// follows. The first bench delivers the reports in parts, and counts the handling of the last part
// together with the step after it. The second starts a search again at intervals and records the
// time of each step in between.
void reports(benchmark::State& state) {
    constexpr int Reports = 1000, InPart = 22;
    Game& game = enterCity();
    InfinityRealmBattleReportFrame* screen = InfinityRealmBattleReportFrame::m_pThis;
    screen->Show(true);
    game.run(1);
    double worst = 0;
    for (auto _ : state) {
        double last = 0;
        for (int from = 0; from < Reports; from += InPart) {
            MSG_RESP_IR_BATTLE_REPORT part{};
            // 1000 reports make 46 parts: 45 full ones, and a last one of 10 that starts at 990.
            // The first part carries Part_First and the last Part_Last; a single part would carry
            // both.
            part.count = u8(std::min(InPart, Reports - from));
            part.flags = u8((from ? 0 : Part_First) | (from + InPart >= Reports ? Part_Last : 0));
            for (int i = 0; i < part.count; ++i) {
                // The first field falls by one from row to row, across the parts too: i = 3 in the
                // second part gives 1'700'000'000 - 25.
                const MsgIRReportInfo row{u32(1'700'000'000 - from - i), 104, 1, 40, 40, {"Moth of Hollow"}};
                std::memcpy(part.bytes + 16 + sizeof row * size_t(i), &row, sizeof row);
            }
            // Each part overwrites this, so after the loop it holds the time of the last part
            // alone.
            last = seconds([&] { screen->RespInfinityRealmReportInfo(part); });
        }
        worst = std::max(worst, last + seconds([&] { game.step(); }));
    }
    state.counters["ms at worst"] = 1000 * worst;
    screen->Close(false);
}
BENCHMARK(reports)->Name("a thousand reports")->Iterations(20);

void searching(benchmark::State& state) {
    constexpr int Search = 90;  // frames
    Game& game = enterCity();
    MSG_RESP_IR_SEASON_INFO season{};
    season.user = GetUserId();
    season.phase = Player_InfinityRealm::Phase_Exploring;
    season.seconds = season.phaseSeconds = 3000;
    season.stamina = 100;
    season.layer = 1;
    season.team.id = 1;
    season.team.hasSetOut = 1;
    season.team.members[0].user = GetUserId();
    std::vector<double> spent;
    int frame = 0;
    for (auto _ : state) {
        // 900 rounds make ten searches. Starting one falls into the library's own time but not
        // into spent, from which tellFrames gets its figures.
        if (frame++ % Search == 0) {
            Player_InfinityRealm::m_pThis->Server_RespInfinityRealmSrasonInfo(&season);
            InfinityRealmExploreFrame::m_pThis->Show(1);
            // A step between showing the screen and tapping, so that the button is there to be
            // tapped.
            game.step();
            game.tap("InfinityRealmExploreFrame", "#CanvasCenter.CanvasExplore.BtnExplore");
        }
        spent.push_back(seconds([&] { game.step(); }));
    }
    tellFrames(state, std::move(spent));
}
BENCHMARK(searching)->Name("a search")->Iterations(900);

}  // namespace
