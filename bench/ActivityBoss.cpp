// The Hollow King while the player strikes him as fast as he can. Limit: 16.6 ms a frame.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/ActivityBoss/ACBossFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "bench/InGame.h"

// Opens the boss's fake battle and measures 900 frames of it, while every twelfth call of the
// lambda, from call 0 on, hands the same prepared answer to the boss frame, as if the server had
// replied to a strike.
static void boss(benchmark::State& state) {
    constexpr int Boss = 90, Hero = 73, Frames = 900, BetweenStrikes = 12;
    Game& game = enterCity();
    RequestAcTag(2, Boss, 0);
    game.run(1);
    // Static, so that the address given to Show stays valid after this function returns.
    static MSG_RESP_AC_TAG_BOSS_INFO info{};
    info.seconds = 3600;
    info.activity = Boss;
    GetDungePlayer()->CreateACBossFakeBattle(Hero);
    ACBossFrame::m_pThis->Show(&info);
    game.run(3);
    MSG_RESP_AC_BOSS_CONSUME answer{};
    answer.activity = Boss;
    answer.reward = answer.bonus = {5, 111, 0, 5, 0};
    const auto battleTime = [] { return SceneBattleProcessor::Instance()->GetBattleTimeMS(); };
    // Read after the setup, so that the counter tells only how much battle time passes during the
    // measured frames.
    const u32 before = battleTime();
    for (auto _ : state)
        countFrames(state, game, Frames, [&, frame = 0]() mutable {
            if (frame++ % BetweenStrikes == 0) ACBossFrame::m_pThis->Server_RespAcBossConsume(&answer);
        });
    state.counters["seconds fought"] = (battleTime() - before) / 1000.0;
}
BENCHMARK(boss)->Iterations(1)->Unit(benchmark::kMillisecond);
