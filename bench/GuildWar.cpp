// War of Alliances: the map with 500 held plots and 100 marches. Measures how long the map takes to open, and a frame
// while the view moves, zoomed out completely. Then the list of an alliance's 500 plots, and 50 chat lines that come in
// over the map.
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"
#include "bench/Measure.h"
#include "engine/Director.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ScrollViewEx.h"

// Plays one game from joining an alliance to the chat, and measures each stage on the way. The
// world is opened before plots and marches are sent, and their numbers count from the alliance's
// own camp. The plots go half to the foe for the map, then all to Own for the list. These stages
// end up as counters in seconds, while the library's own time covers the frames that scroll.
constexpr i32 Own = 2, Foe = 3;

static void join(Game& game) {
    // The capture copies the server's old clock before it is replaced, so the new one can build on
    // it and run 2400 seconds ahead.
    game.server->now = [clock = game.server->now] { return clock() + 2400; };
    game.enterCity();
    RequestJoinConsortia(Own, 0);
    game.runUntil([] { return Player_GVG::m_pThis->GetSeason(GVG_Present).hasSignedUp; });
}

// Returns once the client may handle the war's messages, so the time the caller takes includes the
// wait for that.
static void open(Game& game) {
    Player_GVG::m_pThis->GotoGVGWorld();
    game.runUntil([] { return GetGVGPlayer()->CanMsgExcute(); });
}

static void hold(Game& game, i32 other) {  // every second plot belongs to the other alliance
    constexpr int Lots = 500;
    const int camp = GetGVGPlayer()->GetSelfGuildLotID();
    // Twenty runs of 25 neighbouring lots, the runs 180 apart: i = 27 gives camp + 182. Odd i go
    // to the other alliance, so passing Own gives all 500 to one owner.
    for (int i = 0; i < Lots; ++i)
        game.receive(sample::Message(4305, 979)
                         .set<u32>(16, u32(camp + i % 25 + i / 25 * 180))
                         .set<i32>(20, i % 2 ? other : Own)
                         .set<u8>(34, 1)
                         .set<u8>(976, 1));
}

static void march(Game& game) {
    constexpr int Marches = 100;
    const int camp = GetGVGPlayer()->GetSelfGuildLotID();
    // Ten marches share each of the ten lots from the camp on, but the second lot is different for
    // each: i = 37 has camp + 7 and camp + 2197.
    for (int i = 0; i < Marches; ++i)
        game.receive(sample::Message(4306, 52)
                         .set<u8>(17, 1)
                         .set<i32>(24, Foe)
                         .set<u32>(28, u32(camp + i % 10))
                         .set<u32>(40, u32(camp + 180 * 12 + i))
                         .set<u32>(44, 900)
                         .set<u8>(48, 1));
}

static double frame() {
    return seconds([] { engine::Director::instance()->frame(1 / 60.f); });
}

// Takes the plots back from the foe first, so that the list has all 500 to show. A second of play
// goes before each tap, in which the button it needs can appear.
static double listPlots(Game& game) {
    hold(game, Own);
    GVGConsortiaFrame::m_pThis->Show(true);
    for (const char* button :
         // The list of level 1 fields.
         {"#CanvasTabs.CanvasTab_2", "#TypeListBox[5].CanvasCell1"}) {
        game.run(1);
        game.tap("GVGConsortiaFrame", button);
    }
    game.run(1);
    // The taps have already brought up the list; what counts here is a Refresh with all the plots,
    // and a frame.
    const double time = seconds([] { GVGConsortiaFrame::m_pThis->Refresh(); }) + frame();
    GVGConsortiaFrame::m_pThis->Close(false);
    return time;
}

static double hearLines(Game& game) {  // one line a frame
    constexpr i64 Speaker = 9004;
    constexpr u32 Lines = 50;
    GVGChatFrame::m_pThis->DoExpand(true, GVGChatTab_World);
    game.run(1);
    double worst = 0;
    for (u32 line = 1; line <= Lines; ++line) {
        game.receive(sample::Message(4330, 928)
                         .set<u8>(5, 1)
                         .set<u8>(7, 1)
                         .set<i64>(8, Speaker)
                         .set<u32>(16, line)
                         .text(26, 31, "Somebody")
                         .text(58, 127, "Line " + std::to_string(line) + std::string(line % 90, 'm')));
        worst = std::max(worst, frame());
    }
    return worst;
}

static void war(benchmark::State& state) {
    Game game;
    join(game);
    state.counters["seconds to open"] = seconds([&] { open(game); });
    hold(game, Foe);
    march(game);
    game.run(1);
    NormalMap* map = GetGVGPlayer()->GetWorldScene()->GetMapLayer();
    const float zoom = map->GetZoomScale();
    map->SetZoomScale(0, 0);
    double worst = 0;
    int x = map->GetMapWidth() / 2;
    for (auto _ : state) {
        // 200 rounds of 20 move the view by 4000, starting in the middle of the map.
        map->CameraMoveTo(x += 20, map->GetMapHeight() / 2, 0);
        worst = std::max(worst, frame());
    }
    state.counters["worst frame"] = worst;
    state.counters["marches"] = double(GetGVGPlayer()->GetWorldScene()->GetPathCount());
    // The list and the chat are measured at the zoom the map opened with.
    map->SetZoomScale(zoom, 0);
    state.counters["seconds to list plots"] = listPlots(game);
    // Like the counts of marches and lines, this shows whether the times belong to a full world:
    // they would look better if messages had not been taken.
    state.counters["plots"] = double(GetGVGPlayer()->GetGuildLotInfoByType(1).size());
    state.counters["worst frame with chat"] = hearLines(game);
    const auto* chat = dynamic_cast<D_ScrollViewEx*>(game.control("GVGChatFrame", "#ScrollViewWorld"));
    state.counters["lines"] = double(chat->GetContent()->GetControls().size());
}
BENCHMARK(war)->Name("world of the guild war")->Iterations(200)->Unit(benchmark::kMicrosecond);
