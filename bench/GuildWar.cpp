// The world of the guild war with 500 plots held and 100 marches: how long it takes to open, and a frame from farthest
// away while the view moves.
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "bench/Measure.h"
#include "engine/Director.h"
#include "tests/support/Game.h"

static void fill(Game& game, int camp) {
    constexpr int Lots = 500, Marches = 100, Foe = 3;
    for (int i = 0; i < Lots; ++i)
        game.receive(sample::Message(4305, 979)
                         .set<u32>(16, u32(camp + i % 25 + i / 25 * 180))
                         .set<i32>(20, i % 2 ? Foe : 2)
                         .set<u8>(34, 1)
                         .set<u8>(976, 1));
    for (int i = 0; i < Marches; ++i)
        game.receive(sample::Message(4306, 52)
                         .set<u8>(17, 1)
                         .set<i32>(24, Foe)
                         .set<u32>(28, u32(camp + i % 10))
                         .set<u32>(40, u32(camp + 180 * 12 + i))
                         .set<u32>(44, 900)
                         .set<u8>(48, 1));
}

static void war(benchmark::State& state) {
    Game game;
    game.server->now = [clock = game.server->now] { return clock() + 2400; };
    game.enterCity();
    RequestJoinConsortia(2, 0);
    game.runUntil([] { return Player_GVG::m_pThis->GetSeason(GVG_Present).hasSignedUp; });
    state.counters["seconds to open"] = seconds([&] {
        Player_GVG::m_pThis->GotoGVGWorld();
        game.runUntil([] { return GetGVGPlayer()->CanMsgExcute(); });
    });
    fill(game, GetGVGPlayer()->GetSelfGuildLotID());
    game.run(1);
    NormalMap* map = GetGVGPlayer()->GetWorldScene()->GetMapLayer();
    map->SetZoomScale(0, 0);
    double worst = 0;
    int x = map->GetMapWidth() / 2;
    for (auto _ : state) {
        map->CameraMoveTo(x += 20, map->GetMapHeight() / 2, 0);
        worst = std::max(worst, seconds([] { engine::Director::instance()->frame(1 / 60.f); }));
    }
    state.counters["worst frame"] = worst;
    state.counters["marches"] = double(GetGVGPlayer()->GetWorldScene()->GetPathCount());
}
BENCHMARK(war)->Name("world of the guild war")->Iterations(200)->Unit(benchmark::kMicrosecond);
