// Towers of the pass: six heroes fight 200 monsters. A frame must take less than 16 ms, also at four times the speed,
// and the report must show within 500 ms after the longest battle.
#include <chrono>

#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Stage.h"
#include "Classes/UI/Towers/TowerDefenseBoxRewardFrame.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "Classes/UI/Towers/TowerDefenseReportFrame.h"
#include "battle/EndlessTowerProcessor.h"
#include "bench/Measure.h"
#include "engine/Director.h"
#include "tests/support/Game.h"

namespace {

constexpr int Last = 12, Experienced = 1'000'000;  // Last: a level; Experienced: the heroes' experience

TowerDefenseMainFrame* screen() { return TowerDefenseMainFrame::m_pThis; }
EndlessTowerProcessor& battle() { return *EndlessTowerProcessor::Instance(); }

// Both benches use this one game, made on the first call and never deleted. Each has to leave it
// in a state from which begin can open a formation.
Game& pass() {
    static Game* game = [] {
        auto* made = new Game;
        made->enterCity();
        my<Player_ModeEntries>()->GoToTowerDefenseNew();
        made->enter(State_NewTowerDefence);
        made->run(1);
        // A reference into the player's data, so the level and the experience below are changed in
        // place and begin finds them.
        Json::Value& state = made->player()["passTowers"];
        state["level"] = Last;
        for (Json::Value& hero : state["heroes"]) hero["exp"] = Experienced;
        return made;
    }();
    return *game;
}

// Sets up a lineup as a player would, sends it, and returns only once the battle is under way.
// Callers can use the battle at once.
void begin(Game& game, int level) {
    screen()->OpenFormation(level);
    int site = 0;
    for (const MSG_GCS_HERO_DATA& hero : my<Player_TowerDefence>()->PrepareTDHeroList()) {
        // Sites are numbered from 1. Heroes past the full lineup still advance the number but are
        // not placed.
        const engine::Point at = StaticDB::GetTDSitexy(1, ++site);
        const int cell = SceneManager::GetInstance()->GetTDBaseScene()->GetMapCellID(int(at.x), int(at.y));
        if (site <= TowerLineup::Full) screen()->lineup.Place(hero.id, cell);
    }
    alignas(4) MSG_REQUEST_GCS_LINE_UP request{};
    request.instance = u32(level);
    request.begins = 1;
    screen()->lineup.Fill(request, 1);
    RequestTDHeroFormation(request);
    // The battle starts some frames after the request, so the game must run on until then.
    game.runUntil([] { return screen()->battle.IsFighting(); });
}

// Measured in real time, since the referee fights in a process of its own. It stays four seconds behind the player,
// however long the battle lasts.
void report(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    Game& game = pass();
    begin(game, Last);
    Clock::time_point ended;
    double fought = 0;
    for (auto _ : state)
        for (int frame = 0; !TowerDefenseReportFrame::m_pThis.Shown(); ++frame) {
            // A default time point means that the end has not been seen yet. Only the first frame
            // after the end sets it, so later frames don't shorten the measured wait.
            if (battle().IsEnd() && ended == Clock::time_point()) ended = Clock::now();
            // Read only while the battle lasts, which keeps the last value before its end.
            if (!battle().IsEnd()) fought = battle().GetBattleMSecTime() / 1000.0;
            // The box of rewards stands before the report and waits for a choice. It is tapped on
            // every 30th frame at most, not on each.
            if (frame % 30 == 0 && TowerDefenseBoxRewardFrame::m_pThis.Shown())
                game.tap("TowerDefenseBoxRewardFrame", "#CanvasList.#CanvasCard0");
            game.step();
        }
    state.counters["seconds fought"] = fought;
    state.counters["ms until the report"] = std::chrono::duration<double, std::milli>(Clock::now() - ended).count();
    // Closes the report and leaves the battle, because the next bench begins one in the same game.
    TowerDefenseReportFrame::m_pThis->Close(false);
    screen()->LeaveBattle();
}
// One iteration only: the report is still shown after the first, so the loop of a second would end
// at once.
BENCHMARK(report)->Name("the report of a long battle")->Iterations(1)->Unit(benchmark::kMillisecond);

// Fills the road with monsters who don't fall, in a battle that doesn't end.
void crowd(Game& game) {
    constexpr int Monsters = 200, Tough = 10'000;
    begin(game, 1);
    battle().SetMaxBattleTime(UINT16_MAX);
    battle().monsters.AddFailNum(10 * Monsters);
    while (battle().monsters.GetNumber() < Monsters) {
        battle().monsters.TeamWork(1);
        for (CBaseObject* monster : battle().policy.GetHeroList(Camp_Attacker)) {
            // The list holds the monsters of earlier rounds as well. One with 500 points was
            // raised to 5,000,000, which is above 1,000,000, so it isn't multiplied again.
            if (monster->GetMaxHP() > Tough * 100) continue;
            monster->SetMaxHP_A(monster->GetMaxHP() * Tough);
            // Must follow the new maximum, to which it fills the monster up.
            monster->SetCurrHP(monster->GetMaxHP());
        }
        game.run(0.1f);
    }
}

void fights(benchmark::State& state) {
    constexpr int Frames = 900;
    // The crowd is gathered on the first call only, and the run at the other speed meets the same
    // battle.
    static const bool s_crowded = (crowd(pass()), true);
    Stage::m_pThis->SetSpeedUp(int(state.range(0)), false);
    // The battle's clock has been running since the crowd gathered, so only the difference belongs
    // to these frames.
    const u32 before = battle().GetBattleMSecTime();
    std::vector<double> spent;
    int calls = 0;
    for (auto _ : state)
        for (int frame = 0; s_crowded && frame < Frames; ++frame) {
            spent.push_back(seconds([] { engine::Director::instance()->frame(1 / 60.f); }));
            calls = std::max(calls, engine::Director::instance()->renderer().drawCalls());
        }
    state.counters["monsters"] = battle().monsters.GetNumber();
    tellFrames(state, std::move(spent));
    state.counters["draw calls"] = calls;
    state.counters["seconds fought"] = (battle().GetBattleMSecTime() - before) / 1000.0;
}
BENCHMARK(fights)->ArgName("speed")->Arg(1)->Arg(4)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
