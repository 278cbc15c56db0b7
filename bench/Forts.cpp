// War for the Forts: a valley with 50 forts and 100 lines between them. Measures how long a fort's menu takes to open,
// and a frame while the view moves.
#include <filesystem>
#include <fstream>

#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Forts/Ty_UI_Fort.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ScrollView.h"

using sample::Message;

namespace {

// Writes the valley's map as XML into the game's folder, joins an alliance, and feeds the client
// the messages that start the war, hand out the forts and set the line-ups. Both benches share the
// screen that then appears, through War::get(). Each calls it before its loop, so the long set-up
// isn't in the times.
constexpr int Columns = 10, Rows = 5, Number = 9, HearthAndHome = 2;

std::string valley() {
    std::string forts, lines;
    int count = 0;
    // Ten forts to a row, 160 apart, and the rows 240 apart: fort 23 is in column 3 of row 2, at
    // (560, 600).
    const auto at = [](int fort) { return engine::Point(80 + fort % Columns * 160, 120 + fort / Columns * 240); };
    const auto join = [&](int from, int to) {
        // The grid would give 45 lines to the right, 40 down and 36 aslant, 121 in all. The cap
        // drops the last 21, so the forts of the bottom row aren't joined with each other.
        if (++count > 100) return;
        lines += FormatText("<L Id0=\"%d\" Id1=\"%d\">", {from + 1, to + 1});
        // Nine points include both ends, hence the division by 8: from fort 0 to fort 1, x goes
        // 80, 100 and so on up to 240.
        for (int i = 0; i < 9; ++i) {
            const engine::Point point = at(from) + (at(to) - at(from)) * (float(i) / 8);
            lines += FormatText("<P XX=\"%d\" YY=\"%d\"/>", {int(point.x), int(point.y)});
        }
        lines += "</L>";
    };
    for (int fort = 0; fort < Columns * Rows; ++fort) {
        forts += FormatText("<F ID=\"%d\" Type=\"2\" Show=\"%d\" X=\"%d\" Y=\"%d\"/>",
                            {fort + 1, 2 + fort % 3, int(at(fort).x), int(at(fort).y)});
        // Without the test of the column, fort 9 would be joined to fort 10, which begins the next
        // row.
        if (fort % Columns + 1 < Columns) join(fort, fort + 1);
        if (fort / Columns + 1 < Rows) join(fort, fort + Columns);
        if (fort % Columns + 1 < Columns && fort / Columns + 1 < Rows) join(fort, fort + Columns + 1);
    }
    return "<S><Map width=\"4\" height=\"3\" FileName=\"ui/res/territory/ground%d_%d.jpg\"/><Block>" + forts +
           "</Block><Line>" + lines + "</Line></S>";
}

struct War {
    War() {
        const std::string folder = game.folder() + "/data/ui/ui_1024_768";
        std::filesystem::create_directories(folder);
        // The temporary stream closes at the end of this statement, so the file is complete before
        // the game enters the city. Its number must be the one that the map message carries at
        // byte 25.
        std::ofstream(folder + FormatText("/Stronghold_%d.xml", {Number})) << valley();
        game.enterCity();
        RequestJoinConsortia(HearthAndHome, 0);
        game.runUntil([] { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); });
        ConsortiaTerritoryMgr::m_pThis->OnTYEnterForeground();
        game.receive(Message(3201, 34).set<u64>(8, 1).set<u32>(16, 1700).set<u8>(24, Territory_Running));
        Message map(3205, 796), lineups(3206, 876);
        map.set<u64>(8, 1).set<u8>(25, Number).set<u8>(27, 1).set<u8>(28, Columns * Rows).set<u32>(36, HearthAndHome);
        // A fort's record has 12 bytes: first the ID from the XML, and the alliance at byte 8.
        // Fifty of them fill the message exactly, as 196 + 12 * 50 = 796.
        for (u8 fort = 0; fort < Columns * Rows; ++fort)
            map.set<u8>(196 + 12 * fort, fort + 1).set<u32>(204 + 12 * fort, HearthAndHome);
        lineups.set<u64>(8, 1).set<u8>(16, 3);
        for (u8 i = 0; i < 3; ++i)
            lineups.set<u8>(18 + 152 * i, i)
                .set<u8>(19 + 152 * i, i + 1)
                .set<u8>(22 + 152 * i, 1)
                .set<u8>(38 + 152 * i, i + 1);
        game.receive(map);
        game.receive(lineups);
        game.runUntil([] { return TerritoryFrame::m_pThis->IsShow(); });
        game.run(1);
    }
    static War& get() {
        static War* war = new War;
        return *war;
    }
    Game game;
};

void openMenu(benchmark::State& state) {
    War& war = War::get();
    double longest = 0;
    for (auto _ : state)
        longest = std::max(longest, seconds([&] {
                               // IDs start at 1, so this is the last fort, 50.
                               TerritoryFrame::m_pThis->GetFort(Columns * Rows)->GetWidget()->TriggerClick();
                               war.game.step();
                           }));
    // In seconds: the unit given at registration applies to the library's own times, not to
    // counters.
    state.counters["longest"] = longest;
}

void scroll(benchmark::State& state) {
    War& war = War::get();
    auto* map = static_cast<D_ScrollView*>(war.game.control("TerritoryFrame", "MapCanvas"));
    double longest = 0;
    float x = 0;
    for (auto _ : state) {
        // The view swings between x = 200 and x = 1000, by at most 20 a frame (400 * 0.05). 300
        // frames make a little over two full swings.
        map->CameraMoveTo({600 + 400 * std::sin(x += 0.05f), 600});
        longest = std::max(longest, seconds([&] { war.game.step(1 / 60.f); }));
    }
    state.counters["longest"] = longest;
}

BENCHMARK(openMenu)->Name("menu of a fort")->Iterations(50)->Unit(benchmark::kMicrosecond);
BENCHMARK(scroll)->Name("a valley that moves")->Iterations(300)->Unit(benchmark::kMicrosecond);

}  // namespace
