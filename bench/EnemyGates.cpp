// Enemies at the gates: 200 monsters storm the gates while the watch strikes them down. Limit: 16.6 ms a frame.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/scene/EnemyGatesScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "bench/InGame.h"

static void enemyGates(benchmark::State& state) {
    constexpr int Waves = 10, Frames = 900, BetweenStrikes = 200;
    Game& game = enterCity();
    GetDungePlayer()->CreateBattle_ThemeEnemy();
    game.enter(State_EnemyThemeBattle);
    EnemyGatesScene* gates = SceneManager::GetInstance()->GetEnemyGates();
    gates->CreateMonster(Waves);
    gates->CreateMonster(Waves);
    for (auto _ : state)
        countFrames(state, game, Frames, [&, frame = 0]() mutable {
            if (++frame % BetweenStrikes == 0) gates->PlayMagick(frame / BetweenStrikes == 3 ? 3 : 1);
        });
}
BENCHMARK(enemyGates)->Iterations(1)->Unit(benchmark::kMillisecond);
