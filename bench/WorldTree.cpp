// The world tree: ten visitors in a row go by. Limit: 16.6 ms a frame.
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeMainFrame.h"
#include "bench/InGame.h"

static void worldTree(benchmark::State& state) {
    constexpr int Frames = 900, BetweenNews = 150;
    Game& game = enterCity();
    auto info = std::make_unique<MSG_RESP_AC_WORLDTREE_INFO>();
    info->seconds = 3'000;
    info->owner = 1;
    info->activity = 149;
    info->variant = Theme_WorldTree;
    info->watererCount = u8(info->waterers.size());
    // The number lives on between calls, so each telling brings visitors with new numbers: with
    // ten, 1 to 10 first and then 11 to 20.
    auto tell = [&, number = 0u]() mutable {
        for (WORLDTREE_USERINFO& one : info->waterers) one.number = ++number;
        ActivityExWorldTreeSubFrame::m_pThis->Server_RespWorldTreeInfo(info.get());
    };
    tell();
    WorldTreeMainFrame::m_pThis->Show();
    for (auto _ : state)
        countFrames(state, game, Frames, [&, frame = 0]() mutable {
            // Over 900 frames news comes at 150, 300 and so on, six times.
            if (++frame % BetweenNews == 0) tell();
        });
    // Without this check, a tree that failed to open would pass for a very fast one.
    if (!WorldTreeMainFrame::m_pThis->IsShow()) state.SkipWithError("the tree is not shown");
    WorldTreeMainFrame::m_pThis->Close(false);
}
BENCHMARK(worldTree)->Iterations(1)->Unit(benchmark::kMillisecond);
