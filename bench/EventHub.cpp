// The hub with sixty events, and its calendar. Both must show within 100 ms of the last answer, including the server's
// work.
#include "Classes/UI/Event/ActivityExCalendarFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Replaces the test server's answer to the hub's request with sixty events, then times opening the
// hub and opening the calendar. The three types take turns, so each has twenty events, and the hub
// counts as shown once the rows of its first type are there. The calendar lists all types and gets
// a single frame to show them; if rows are missing after it, the bench fails.
constexpr int Events = 60, Cake = 130;
constexpr u8 Types[] = {2, 3, 5};  // types of events that the calendar shows

// Sends the hub's own events, and others in addition.
void tellMany(sample::Client& client, const sample::Message&) {
    constexpr int AtOnce = 12;
    const i64 now = client.server.now();
    client.send(sample::Message(6051, 184).set<u8>(144, 1).set<u8>(146, 2));
    for (int first = 0; first < Events; first += AtOnce) {
        // Twelve records of 80 bytes after a head of 20 make the 980 bytes. Five such messages
        // carry the sixty events, and only the last has byte 17 set.
        sample::Message message(6052, 980);
        for (int i = 0; i < AtOnce; ++i) {
            const size_t at = 20 + 80 * size_t(i);
            // Event 0 takes the id that the hub is opened with. The others get 11 to 69, so no id
            // appears twice and each fits into its byte.
            const int event = first + i, id = event ? 10 + event : Cake;
            message.text(at, 63, "Event " + std::to_string(event))
                .set<u8>(at + 64, Types[size_t(event) % std::size(Types)]);
            // The times lie five hours and a minute before now and three days after it, so that
            // now falls between them.
            message.set<u8>(at + 65, u8(id)).set<u32>(at + 68, u32(now - 5 * 3600 - 60)).set<u8>(at + 76, 2);
            message.set<u32>(at + 72, u32(now + 3 * 86400));
        }
        client.send(message.set<u8>(16, AtOnce).set<u8>(17, first + AtOnce == Events));
    }
}

void open(benchmark::State& state) {
    static Game* game = new Game;
    game->enterCity();
    game->server->answer(6050, tellMany);
    const auto rows = [](const char* screen, const char* path) {
        const auto* list = dynamic_cast<D_ListBox*>(game->control(screen, path));
        return list ? list->Count() : 0;
    };
    double hub = 0, calendar = 0;
    for (auto _ : state) {
        // Keeps the slowest of the ten rounds, since the limit is meant for each opening. The
        // library's own figure is an average that also includes closing the screens.
        hub = std::max(
            hub, seconds([&] {
                ActivityExNewFrame::m_pThis->Show(Types[0], Cake, false);
                game->runUntil([&] { return rows("ActivityExNewFrame", "ListBox") >= Events / int(std::size(Types)); });
            }));
        calendar = std::max(calendar, seconds([&] {
                                ActivityExCalendarFrame::m_pThis->Show(false);
                                game->step(1 / 60.f);
                            }));
        if (rows("ActivityExCalendarFrame", "CanvasMain.ListBox") < Events)
            return state.SkipWithError("some are missing");
        ActivityExCalendarFrame::m_pThis->Close(false);
        ActivityExNewFrame::m_pThis->Close(false);
        game->run(0.2f);
    }
    state.counters["hub, ms"] = hub * 1000;
    state.counters["calendar, ms"] = calendar * 1000;
}

}  // namespace

BENCHMARK(open)->Name("sixty events")->Iterations(10)->Unit(benchmark::kMillisecond);
