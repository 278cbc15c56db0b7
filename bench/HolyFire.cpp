// Holy Fire for an alliance of 75 members. Its cities along the road must scroll at 60 frames a second, and the plan of
// its defence must open within 100 ms, including the server's work.
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/HolyFire/HolyFireThirdAtkOptFrame.h"
#include "Classes/UI/SeasonCities/NGBCityDefenseFrame.h"
#include "bench/Measure.h"
#include "sample/server/Alliance.h"
#include "sample/server/Neighbours.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Sets up one game and its server with two alliances of 75, and steers the event by a clock that
// the benches set. wait() moves this clock and plays until the client has reached the phase a
// bench needs. One bench then opens the plan of the defence, and the other scrolls along the road
// of the other alliance.
constexpr int Own = 2, Other = 3;

struct Crowds {
    Crowds() {
        constexpr i64 Hour = 3600;
        // This clock doesn't tick: it gives the last full hour plus later, and moves when wait()
        // changes that. The lambda holds this, so the object must stay alive and in place as long
        // as the server asks for the time; get() never deletes it.
        game.server->now = [this, begun = time(nullptr) / Hour * Hour] { return begun + later; };
        game.enterCity();
        RequestJoinConsortia(Own, 0);
        game.runUntil([] { return my<Player_NGB>()->GetNGBInfo().alliance > 0; });
        const std::vector<std::string> people = sample::neighbours(*game.server);
        for (int id : {Own, Other}) {
            Json::Value& members = (*sample::findAlliance(*game.server, id))["members"];
            // Keeps the members the alliance already has and fills up to 75. New ids are 60200 + i
            // for alliance 2 and 60300 + i for alliance 3, so they can't meet while i stays below
            // 100.
            for (int i = int(members.size()); i < 75; ++i) {
                Json::Value& one = members[std::to_string(60'000 + 100 * id + i)];
                one["name"] = "Traveller " + std::to_string(i);
                one["like"] = people[size_t(i) % people.size()];
                one["power"] = 1000 + i;
                one["avatar"] = 11;
            }
        }
    }
    // Setting the clock changes nothing in the client by itself, so the condition should ask for
    // the client's own state.
    void wait(i64 seconds, const std::function<bool()>& begun) {
        later = seconds;
        game.runUntil(begun);
        game.run(1);
    }
    static Crowds& get() {
        static Crowds* crowds = new Crowds;
        return *crowds;
    }
    i64 later = 5;
    Game game;
};

void openDefence(benchmark::State& state) {
    Crowds& crowds = Crowds::get();
    crowds.wait(80, [] { return my<Player_NGB>()->GetNGBInfo().phase == NGB_Arrangement; });
    for (auto _ : state) {
        NGBCityDefenseFrame::m_pThis->Show(true);
        // This wait is part of the time, so the server's answer counts too. Ten listed players are
        // enough, and the test for null covers the steps before the list can be found.
        const bool isFilled = crowds.game.runUntil([&] {
            const auto* list =
                dynamic_cast<D_ListBox*>(crowds.game.control("NGBCityDefenseFrame", "#CanvasBottom.ListPlayer"));
            return list && list->Count() >= 10;
        });
        // SkipWithError doesn't leave a range-for loop, so the bench has to return by itself.
        if (!isFilled) return state.SkipWithError("nobody is listed");
        state.PauseTiming();
        NGBCityDefenseFrame::m_pThis->Close(false);
        crowds.game.run(0.1f);
        state.ResumeTiming();
    }
}

void scrollCities(benchmark::State& state) {
    Crowds& crowds = Crowds::get();
    crowds.wait(2430, [] { return Player_HolyFire::m_pThis->GetStage() == HolyFire_Plunder; });
    MsgFlameGuildInfo alliance{};
    alliance.alliance = Other;
    HolyFireThirdAtkOptFrame::m_pThis->Show(alliance);
    const char* screen = "HolyFireThirdAtkOptFrame";
    const bool isFilled = crowds.game.runUntil([&] {
        // 75 members counted from 0 end at 74. Once this one is visible, scrolling can begin.
        const D_Control* last = crowds.game.control(screen, "List[0].Frame.b_74");
        return last && last->isVisible();
    });
    if (!isFilled) return state.SkipWithError("the road is empty");
    auto* view = dynamic_cast<D_ListBox*>(crowds.game.control(screen, "List"));
    double longest = 0;
    int x = 0;
    for (auto _ : state) {
        // 40 a frame make 200 frames for the whole way, then the view jumps back to the start:
        // 7960 + 40 gives 0.
        x = (x + 40) % 8000;
        longest = std::max(longest, seconds([&] {
                               view->AdjustViewOffset({float(-x), 0});
                               crowds.game.step(1 / 60.f);
                           }));
    }
    state.counters["longest, ms"] = longest * 1000;
    HolyFireThirdAtkOptFrame::m_pThis->Close(false);
}

}  // namespace

// In this order the shared clock goes forward, from 80 to 2430 seconds after the hour. The other
// way round it would jump back.
BENCHMARK(openDefence)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollCities)->Unit(benchmark::kMillisecond);
