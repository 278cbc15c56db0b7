// The League, half-way up, and two windows of arenas that no mode opens yet.
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/UI/Arena/AnotherWorldArenaRewardForm.h"
#include "Classes/UI/Arena/CommonRewardRankForm.h"
#include "Classes/UI/Arena/LeagueNewFrame.h"
#include "desktop/studio/Shots.h"

static const Shot s_league("LeagueNewFrame", [] {
    // Set before Show, so that the window opens with this league.
    Player_League::m_pThis->SetLeagueNum(4);
    LeagueNewFrame::m_pThis->Show();
    shots::play(0.5f);
});

static const Shot s_rewardRanking("CommonRewardRankForm", [] {
    constexpr int Camps = 7;
    auto* ranking = CommonRewardRankForm::m_pThis.get();
    ranking->Show(Camps, 1, false);
    // Counted from the server's present time, so the remaining time is the same whenever the
    // picture is taken.
    ranking->SetCountDownEndTime(int(ServerNow()) + 5000);
    ranking->SetFillCallback(
        [](D_Canvas& row, const Ranked& place) { row.Text("CanvasOwn.LabelNum", "%d", place.value); });
    // Ranks 1 to 3 get three of the first item, the ranks from 4 on get one. The second item is
    // the same for all.
    ranking->SetGetItemCallback([](int rank) {
        return std::vector<TypeResInfoBig>{{5, 49, rank < 4 ? 3 : 1}, {1, 0, 1000}};
    });
    shots::play(1);
});

static const Shot s_otherWorld("AnotherWorldArenaRewardForm", [] {
    auto* rewards = AnotherWorldArenaRewardForm::m_pThis.get();
    rewards->Show(false);
    rewards->SetTitle("Rewards");
    rewards->Text("#CanvasTabs.CanvasTab1.CanvasTabTitle.Label", "Ranks");
    rewards->Text("#CanvasTabs.CanvasTab2.CanvasTabTitle.Label", "Classes");
    rewards->ranks.BindItemDatas({1, 2, 3, 4});
    rewards->sections.BindItemDatas({1, 2});
    // The rows are reached through the list only after a moment of play, which gives it time to
    // build them from the bound data. Each then gets its own title, counted from 1 while Data
    // counts from 0.
    shots::play(0.1f);
    for (int i = 0; i < 2; ++i)
        shots::need(rewards->sections.GetListBox()->Data(i))->Text("CanvasCell1.CanvasTitle.Label", "Class %d", i + 1);
});
