// A full alliance with 50 members, 500 applicants and 1,000 log lines, and the 50 members of an opposing alliance. The
// first page of each list must show within 100 ms, including the server's work.
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaBattleMemberNewFrame.h"
#include "Classes/UI/Alliance/ConsortiaLogFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMemberFrame.h"
#include "bench/Measure.h"
#include "sample/server/Alliance.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Builds one large alliance on the test server and times how long a list takes from Show until its
// box holds ten rows. The constructor sets the server's clock, founds the alliance through a
// request and waits until the player is in it, because there is no record to fill before that. The
// benches share this one game through get() and do their measuring in open(). The bench of the
// opponents must first wait for a valid battle and fill up the other alliance.
struct FullAlliance {
    FullAlliance() {
        constexpr i64 Hour = 3600;  // at the start of an hour the alliances fight
        // The shift is worked out once, so the clock runs on normally from one minute past the
        // hour. At 1,500 seconds into an hour the shift is 60 - 1500 = -1440, and the server's
        // clock starts at second 60 of that hour.
        game.server->now = [shift = 60 - time(nullptr) % Hour] { return time(nullptr) + shift; };
        game.enterCity();
        game.server->player()->player()["money"] = 1'000'000;
        RequestCreateConsortia("Lamp Lighters", "Hello", 1, 0, true);
        game.runUntil([] { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); });
        Json::Value& alliance = *sample::allianceOf(*game.server->player());
        for (int i = 0; i < 500; ++i) fill(alliance["applicants"][std::to_string(50'000 + i)], i);
        // Starts at the number of members already there, so that the total comes to 50 and no
        // existing record is overwritten. The size is read once, since each fill adds an entry.
        for (int i = int(alliance["members"].size()); i < 50; ++i)
            fill(alliance["members"][std::to_string(60'000 + i)], i);
        for (int i = 0; i < 1000; ++i)
            sample::writeLog(*game.server, alliance, sample::Log_Joined, "Member " + std::to_string(i));
    }
    void fill(Json::Value& one, int i) {
        one["name"] = "Traveller " + std::to_string(i);
        one["power"] = 1000 + i;
        one["avatar"] = 11;
        one["when"] = Json::Int64(game.server->now());
    }
    static FullAlliance& get() {  // one for all benches, since the game is built of singletons
        static FullAlliance* alliance = new FullAlliance;
        return *alliance;
    }
    Game game;
};

template <class Show>
void open(benchmark::State& state, const char* frame, const char* list, Show show) {
    Game& game = FullAlliance::get().game;
    for (auto _ : state) {
        show();
        const auto isFilled = [&] {
            // The cast gives null while the control is missing or is no list box, which counts as
            // not filled yet.
            const auto* box = dynamic_cast<D_ListBox*>(game.control(frame, list));
            return box && box->Count() >= 10;
        };
        if (!game.runUntil(isFilled)) return state.SkipWithError("the list stays empty");
        // Closing the screen and letting the game settle isn't part of the time to open it.
        state.PauseTiming();
        Screens::Get(frame)->Close(false);
        game.run(0.1f);
        state.ResumeTiming();
    }
}

void openMembers(benchmark::State& state) {
    open(state, "ConsortiaNewMemberFrame", "#ListBox", [] { ConsortiaNewMemberFrame::m_pThis->Show(-1, false); });
}
void openLog(benchmark::State& state) {
    open(state, "ConsortiaLogFrame", "CanvasMain.CanvasLogs.ListView", [] { ConsortiaLogFrame::m_pThis->Show(1); });
}
void openApplicants(benchmark::State& state) {
    open(state, "ConsortiaLogFrame", "CanvasMain.CanvasRequest.ListBox", [] { ConsortiaLogFrame::m_pThis->Show(2); });
}
void openOpponents(benchmark::State& state) {
    FullAlliance& own = FullAlliance::get();
    Player_ConsortiaBattle* battle = Player_ConsortiaBattle::m_pThis;
    battle->MyRequestConsortiaBattleTime();
    if (!own.game.runUntil([=] { return battle->IsConsortiaBattleValid(); })) return state.SkipWithError("no battle");
    const ConsortiaBattleOpponentConsortia foe = battle->GetInfo().opponents()[0];
    Json::Value& members = (*sample::findAlliance(*own.game.server, int(foe.id)))["members"];
    // The library may call this bench several times. Once the foe has 50 members the loop adds
    // nothing more.
    for (int i = int(members.size()); i < 50; ++i) own.fill(members[std::to_string(70'000 + i)], i);
    open(state, "ConsortiaBattleMemberNewFrame", "#CanvasMain.ListMember",
         [&] { ConsortiaBattleMemberNewFrame::m_pThis->Show(foe.id); });
}

BENCHMARK(openMembers)->Unit(benchmark::kMillisecond);
BENCHMARK(openOpponents)->Unit(benchmark::kMillisecond);
BENCHMARK(openLog)->Unit(benchmark::kMillisecond);
BENCHMARK(openApplicants)->Unit(benchmark::kMillisecond);

}  // namespace
