// The teams of Season Battles with 200 heroes. They must open within 100 ms, and a frame in which the wheel turns 18
// heroes must take less than 16 ms.
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/UI/SeasonTournament/PvpHeroTeamFrame.h"
#include "bench/Crowd.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"

namespace {

// Made once by get and shared by both benches. The player's own heroes are removed first, so the
// added ones make up the whole list.
struct Crowd {
    Crowd() {
        constexpr int Heroes = 200;  // teams store a hero's id in one byte
        game.enterCity();
        GetMainPlayer()->GetHeroList().clear();
        addHeroes(Heroes, 1);
        MSG_RESP_PVP_SEASON_INFO info{};
        info.stage = PvpStage_Enrolment;
        info.session = 1;
        for (u8 i = 0; i < 18; ++i) {
            // Three groups of six: for i = 8 the place is 9, 3, 2.
            const PvpPlace place{u16(i + 1), u8(i % 6 + 1), u8(i / 6 + 1)};
            // Each place takes 4 bytes from offset 80. teamSize serves as the index and ends as
            // the count, 18.
            std::memcpy(info.bytes + 80 + 4 * info.teamSize++, &place, sizeof place);
        }
        Player_Season::m_pThis->Server_RespPvpSeasonInfo(&info);
    }
    static Crowd& get() {
        static Crowd* crowd = new Crowd;
        return *crowd;
    }
    Game game;
};

void openTeams(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    for (auto _ : state) {
        PvpHeroTeamFrame::m_pThis->Show(1);
        crowd.game.step();
        // Closing is left out of the time, but must happen so that the next round opens the screen
        // again.
        state.PauseTiming();
        PvpHeroTeamFrame::m_pThis->Close(false);
        state.ResumeTiming();
    }
}

void turnTeams(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    PvpHeroTeamFrame::m_pThis->Show(1);
    crowd.game.run(1);
    int frame = 0;
    double longest = 0;
    for (auto _ : state) {
        // Taps on frames 0, 30, 60 and so on, to keep the wheel turning. The tap itself is not
        // timed.
        if (frame++ % 30 == 0) crowd.game.tap("PvpHeroTeamFrame", "#BtnRightRotate");
        // The qualified name calls Finger's own frame, even if Game has one too.
        longest = std::max(longest, seconds([&] { crowd.game.Finger::frame(); }));
    }
    state.counters["longest, ms"] = longest * 1000;
    PvpHeroTeamFrame::m_pThis->Close(false);
}

}  // namespace

BENCHMARK(openTeams)->Unit(benchmark::kMillisecond);
BENCHMARK(turnTeams)->Unit(benchmark::kMillisecond);
