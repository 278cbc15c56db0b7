// The world of the guild war with 500 plots held and 100 marches: how long it takes to open, and a frame from farthest
// away while the view moves. Then the list of an alliance's 500 plots, and 50 chat lines that come in over the map.
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"
#include "bench/Measure.h"
#include "engine/Director.h"
#include "tests/support/Game.h"

constexpr i32 Own = 2, Foe = 3;

static void join(Game& game) {
    game.server->now = [clock = game.server->now] { return clock() + 2400; };
    game.enterCity();
    RequestJoinConsortia(Own, 0);
    game.runUntil([] { return Player_GVG::m_pThis->GetSeason(GVG_Present).hasSignedUp; });
}

static void open(Game& game) {
    Player_GVG::m_pThis->GotoGVGWorld();
    game.runUntil([] { return GetGVGPlayer()->CanMsgExcute(); });
}

static void hold(Game& game, i32 other) {  // every second plot is the other's
    constexpr int Lots = 500;
    const int camp = GetGVGPlayer()->GetSelfGuildLotID();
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

static void war(benchmark::State& state) {
    Game game;
    join(game);
    state.counters["seconds to open"] = seconds([&] { open(game); });
    hold(game, Foe);
    march(game);
    game.run(1);
    NormalMap* map = GetGVGPlayer()->GetWorldScene()->GetMapLayer();
    map->SetZoomScale(0, 0);
    double worst = 0;
    int x = map->GetMapWidth() / 2;
    for (auto _ : state) {
        map->CameraMoveTo(x += 20, map->GetMapHeight() / 2, 0);
        worst = std::max(worst, frame());
    }
    state.counters["worst frame"] = worst;
    state.counters["marches"] = double(GetGVGPlayer()->GetWorldScene()->GetPathCount());
}
BENCHMARK(war)->Name("world of the guild war")->Iterations(200)->Unit(benchmark::kMicrosecond);

static void plots(benchmark::State& state) {
    Game game;
    join(game);
    open(game);
    hold(game, Own);
    GVGConsortiaFrame::m_pThis->Show(true);
    for (const char* button :
         {"#CanvasTabs.Tab2", "CanvasMain.CanvasRight.CanvsLot.TypeListBox[5].CanvasCell1"}) {  // fields of level 1
        game.run(1);
        game.tap("GVGConsortiaFrame", button);
    }
    game.run(1);
    for (auto _ : state) {
        GVGConsortiaFrame::m_pThis->Refresh(false);
        frame();
    }
    state.counters["plots"] = double(GetGVGPlayer()->GetGuildLotInfoByType(1).size());
}
BENCHMARK(plots)->Name("plots of an alliance")->Iterations(20)->Unit(benchmark::kMillisecond);

static void chat(benchmark::State& state) {
    constexpr i64 Speaker = 9004;
    Game game;
    join(game);
    open(game);
    GVGChatFrame::m_pThis->DoExpand(true, GVGChatTab_World);
    game.run(1);
    double worst = 0;
    u32 line = 0;
    for (auto _ : state) {
        game.receive(sample::Message(4330, 928)
                         .set<u8>(5, 1)
                         .set<u8>(7, 1)
                         .set<i64>(8, Speaker)
                         .set<u32>(16, ++line)
                         .text(26, 31, "Somebody")
                         .text(58, 127, "Line " + std::to_string(line) + std::string(line % 90, 'm')));
        worst = std::max(worst, frame());
    }
    state.counters["worst frame"] = worst;
}
BENCHMARK(chat)->Name("chat over the guild war's map")->Iterations(50)->Unit(benchmark::kMicrosecond);
