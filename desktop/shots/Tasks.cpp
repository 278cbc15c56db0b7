#include "Classes/UI/BattlePass/BPAlertFrame.h"
#include "Classes/UI/BattlePass/BPGetRewardFrame.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/Task/RewardAllFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "desktop/Shots.h"

template <E_TaskPage Page>
static void collection() {
    TaskCollectionFrame::m_pThis->RefreshCollection(Page);
}

template <E_BPSubShowType Tab>
static void pass() {
    BPSubFrame::m_pThis->Show();
    shots::play(0.1f);  // until the tabs have appeared
    BPSubFrame::m_pThis->Sel(Tab);
    shots::play(0.2f);  // until the tab's content has appeared
}

static const Shot s_shots[] = {
    {"TaskCollectionFrame", collection<TaskPage_Main>},
    {"TaskCollectionFrame.bounties", collection<TaskPage_Bounties>},
    {"TaskCollectionFrame.achievements", collection<TaskPage_Achievements>},
    {"TaskCollectionFrame.daily", collection<TaskPage_Daily>},
    {"RewardAllFrame",
     [] {
         RewardAllFrame::m_pThis->RefreshGetAllReward({1, 4, 6});
     }},
    {"BPSubFrame", pass<BPTab_Rewards>},
    {"BPRewardFrame", pass<BPTab_Rewards>},
    {"BPTaskFrame", pass<BPTab_Tasks>},
    {"BPShopFrame", pass<BPTab_Shop>},
    {"BPAlertFrame", [] { BPAlertFrame::m_pThis->Show(BPAlert_LevelUp, nullptr); }},
    {"BPGetRewardFrame",
     [] {
         BPGetRewardFrame::m_pThis->Show({{1, 0, 2000}, {5, 16, 2}}, {{{5, 17, 1}}, {{10, 0, 10}}});
     }},
};
