// An event's boss while the user strikes him as fast as he can: 16.6 ms a frame is the limit.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/Boss/ACBossFrame.h"
#include "bench/Measure.h"
#include "engine/Director.h"
#include "tests/support/Game.h"

static void boss(benchmark::State& state) {
    constexpr int Boss = 90, Frames = 900, BetweenStrikes = 12;
    static auto& game = *new Game;  // there is one a process
    game.enterCity();
    RequestAcTag(2, Boss, 0);
    game.run(1);
    static MSG_RESP_AC_TAG_BOSS_INFO info{};
    info.seconds = 3600;
    info.activity = Boss;
    GetDungePlayer()->CreateACBossFakeBattle(73);
    ACBossFrame::m_pThis->Show(&info);
    game.run(3);
    MSG_RESP_AC_BOSS_CONSUME answer{};
    answer.activity = Boss;
    answer.reward = answer.bonus = {5, 111, 0, 5, 0};
    std::vector<double> spent;
    for (auto _ : state)
        for (int frame = 0; frame < Frames; ++frame) {
            if (frame % BetweenStrikes == 0) ACBossFrame::m_pThis->Server_RespAcBossConsume(&answer);
            spent.push_back(seconds([] { engine::Director::instance()->frame(1 / 60.f); }));
        }
    std::ranges::sort(spent);
    state.counters["ms a frame"] = 1000 * spent[spent.size() / 2];
    state.counters["ms the slowest of 100"] = 1000 * spent[spent.size() * 99 / 100];
}
BENCHMARK(boss)->Iterations(1)->Unit(benchmark::kMillisecond);
