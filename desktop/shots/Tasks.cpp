/*
 * Shows the task collection, the reward list and the battle pass on chosen pages. Most pictures
 * open a frame, pick a page and let a little time pass so that its content can appear. The bounty
 * board needs more: it waits for the server's own board and then replaces it with an invented one,
 * while the city centre has a borrowed level.
 */
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/UI/BattlePass/BPAlertFrame.h"
#include "Classes/UI/BattlePass/BPGetRewardFrame.h"
#include "Classes/UI/BattlePass/BPRewardFrame.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/Task/RewardAllFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_ListBox.h"

// The page is a template argument so that collection<Page> is a function without parameters, which
// the table can take directly.
template <E_TaskPage Page>
static void collection() {
    TaskCollectionFrame::m_pThis->RefreshCollection(Page);
}

// The board of a city that is large enough for it, with finished and claimed bounties, and a full chest.
static void board() {
    constexpr ExtBattleTask Tasks[] = {{1, 1, 0, 0},  {3, 4, 1, 0},     {2, 6, 1, 1},
                                       {5, 10, 1, 1}, {3000, 14, 0, 0}, {0, 900, 1, 0}};
    // The level the city centre gets for the time of the picture.
    constexpr int NeededCentre = 3;
    MSG_RESP_EXTBATTLETASKINFO message{};
    message.state = Bounty_Open;
    // Six here, taken from the array so that it always agrees with the bytes copied below.
    message.count = std::size(Tasks);
    message.seconds = 3000;
    message.power = 2000;
    std::memcpy(message.bytes + 28, Tasks, sizeof Tasks);
    Building* centre = shots::need(GetMainPlayer()->GetCityCenter());
    // Writes 3 and keeps the real level in one step. The last line puts it back, so nothing in
    // between may return early, or the city would keep the wrong level.
    const auto level = std::exchange(centre->level, NeededCentre);
    TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties);
    shots::play(0.3f);  // until the server has told its own board
    // Had this come before the wait, the server's answer could have replaced the invented board.
    TaskCollectionFrame::m_pThis->SetExtBattletaskInfo(&message);
    shots::play(0.2f);
    centre->level = level;
}

// Opens the pass and selects one tab. Selecting at once would come too early, as the tabs need a
// moment to appear.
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
    {"TaskCollectionFrame.board", board},
    {"TaskCollectionFrame.achievements", collection<TaskPage_Achievements>},
    {"TaskCollectionFrame.daily", collection<TaskPage_Daily>},
    {"RewardAllFrame",
     [] {
         RewardAllFrame::m_pThis->RefreshGetAllReward({1, 4, 6});
     }},
    {"BPSubFrame", pass<BPTab_Rewards>},
    {"BPRewardFrame", pass<BPTab_Rewards>},
    {"BPRewardFrame.end",
     [] {
         // The list is looked up in the rewards tab, so the tab has to be open first.
         pass<BPTab_Rewards>();
         auto* levels = BPRewardFrame::m_pThis->Get<D_ListBox>("#ListViewItems");
         // The smallest offset is the far end of the list, where the last levels are.
         levels->AdjustViewOffset(levels->GetTableView()->minContainerOffset());
         BPRewardFrame::m_pThis->Update(0);  // the game does it once a real second
         shots::play(0.2f);
     }},
    {"BPTaskFrame", pass<BPTab_Tasks>},
    {"BPShopFrame", pass<BPTab_Shop>},
    {"BPAlertFrame", [] { BPAlertFrame::m_pThis->Show(BPAlert_LevelUp, nullptr); }},
    {"BPGetRewardFrame",
     [] {
         BPGetRewardFrame::m_pThis->Show({{1, 0, 2000}, {5, 16, 2}}, {{{5, 17, 1}}, {{10, 0, 10}}});
     }},
};
