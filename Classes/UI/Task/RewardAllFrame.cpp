/*
 * Adds up the rewards of several claimed bounties and shows the totals in one window of at most
 * ten places. RefreshGetAllReward gathers the sums, opens the window if it is closed, fills the
 * places and has _arrange centre them. _arrange calculates from m_places, the positions that
 * _setText stored, so these must be filled before the first refresh. A touch on an item reward
 * leads to _explain, which fills a small panel inside the same window.
 */
#include "Classes/UI/Task/RewardAllFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/PlainReward.h"
#include "Classes/UI/Task/BountyRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"

constexpr int Places = 10;

void RewardAllFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screens below
    Click("CanvasFrame.ExitBtn", [this] {
        Close(false);
        TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties);
    });
    Click("ItemInfoAlert.CanvasFrame.CloseImg", [this] { Visible("ItemInfoAlert", false); });
    HideLeftovers({"CanvasFrame.BoxCa"});
}

void RewardAllFrame::_setText() {
    TextId("CanvasFrame.ExitBtn.Label", 1);
    // _arrange moves these same controls, so reading them on every call would store moved places
    // as the layout's own.
    if (!m_readingSide.IsNew()) return;
    m_places.clear();
    ForEach("CanvasFrame.AllItem.CanvasItem_%d", 1, Places,
            [this](D_Canvas& place, int) { m_places.push_back(place.getPosition()); });
}

// Up to three rewards stand in a row between the two of the layout, up to six in rows of three. Each place lies halfway
// between two of the layout's, counted from 0.
void RewardAllFrame::_arrange(size_t count) {
    using Between = std::pair<size_t, size_t>;
    static const std::vector<Between> Rows[] = {{}, {{0, 9}}, {{1, 6}, {3, 8}}, {{0, 6}, {2, 7}, {3, 9}}},
                                      OfThree = {{0, 1}, {2, 2}, {3, 4}, {5, 6}, {7, 7}, {8, 9}};
    ForEach("CanvasFrame.AllItem.CanvasItem_%d", 1, Places, [&](D_Canvas& place, int n) {
        const size_t i = size_t(n) - 1;
        const std::vector<Between>& few = count < std::size(Rows) ? Rows[count] : OfThree;
        // With 2 rewards, the first stands halfway between places 1 and 6 and the second between 3
        // and 8. The pair {i, i} gives a place its own position back, which restores the layout
        // for 7 or more rewards.
        const Between between = count <= OfThree.size() && i < few.size() ? few[i] : Between{i, i};
        place.setPosition((m_places[between.first] + m_places[between.second]) * 0.5f);
    });
}

void RewardAllFrame::RefreshGetAllReward(const std::vector<u16>& tasks) {
    constexpr u16 Chime = 1042;
    std::vector<TypeResInfoBig> sums;
    for (u16 task : tasks) {
        const T_RewardTaskInfo* info = StaticDB::GetRewardTaskInfo(task);
        // An id without an entry in the tables adds nothing, and the other bounties still count.
        if (!info) continue;
        for (const TypeResInfoBig& reward : RewardsOf(*info)) AddReward(sums, reward);
    }
    // If the window is already open, only its contents change and the screens below are left
    // alone.
    if (!IsShow()) {
        FrameManager::m_pThis->PopToMain();
        if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->Pause();
        Show();
    }
    ForEach("CanvasFrame.AllItem.CanvasItem_%d", 1, Places, [&](D_Canvas& place, int n) {
        place.setVisible(n <= int(sums.size()));
        // Leaving here keeps hidden places from reading past the end of sums.
        if (!place.isVisible()) return;
        const TypeResInfoBig& reward = sums[size_t(n) - 1];
        place.HideLeftovers({"HeroSoulCanvas", "PetCanvas", "EggCanvs", "HeroCanvs", "ItemCanvs", "Ex"});
        place.Visible({{"ResCanvs", true}, {"LabelNum", true}});
        place.Image("ResCanvs.ImgIcon", PictureOf(reward));
        place.Text("LabelNum", "x%d", reward.amount);
        // Only items can be explained, because _explain looks its id up among the items.
        place.SetTouchEnable(reward.kind == GoodsKind::Item);
        // The id is copied into the handler, since sums no longer exists when the click comes.
        place.OnClick([this, item = reward.id](D_Control*) { _explain(item); });
    });
    Visible({{"CanvasFrame.ExitBtn", true}, {"ItemInfoAlert", false}});
    _arrange(sums.size());
    AudioManager::m_pThis->PlayEffect(Chime);
}

void RewardAllFrame::_explain(u16 item) {
    const T_ItemInfo* info = StaticDB::GetItemDBInfo(item);
    if (!info) return;
    auto& panel = *Get<D_Canvas>("ItemInfoAlert");
    panel.setVisible(true);
    panel.TextId("CanvasFrame.TitleLabel", Phrase::WhatItIs);
    panel.TextId("CanvasFrame.CanvasMain.NameLabel", info->NameId);
    panel.Text("CanvasFrame.CanvasMain.TipLabel", CItemMgr::GetItemDesc(item, 1));
    panel.Get<D_ItemNewCanvas>("#ItemNewCanvas")->SetItemInfo(item);
    engine::IntervalAction* grow = engine::act::scaleBy(0.1f, 1.06f);
    // The growth is relative, so a touch during an earlier run would otherwise start from a partly
    // grown panel and leave it too large.
    panel.stopAllActions();
    panel.setScale(1);
    panel.runAction(engine::act::sequence({grow, grow->reverse()}));
}
