// The page of bounties: the board's cards, the chosen bounty, and the chests for completed bounties.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Bag/ItemInfoPopFrame2.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Task/BountyRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr int Cards = 10, Chests = 3, Glow = 310;
constexpr u16 ExtraFinish = 53;  // an item that allows one more quick finish

int TaskCollectionFrame::_goalOf(const T_RewardTaskInfo& info) const {
    if (!info.Condition_Rate.empty()) return GetNeedNum(info.Condition_Rate, info.GSLimit, false, false);
    return info.Client_Num ? info.Client_Num : info.Condition_Num;
}

void TaskCollectionFrame::RefreshRewardTask() {
    constexpr int NeededCentre = 3;
    // updates the red dot on the main screen
    if (!IsShow()) return NC::Notify(TaskNewsTold, GetUnclaimedTaskCompleted());
    if (m_page != TaskPage_Bounties) return _refreshTip();
    const Building* centre = GetMainPlayer()->GetCityCenter();
    const bool isLocked = centre && centre->level < NeededCentre;
    const bool opens = isLocked || m_board.state == Bounty_Closed, board = !opens && m_board.isBoardShown;
    Visible({{"MainCanvas.TaskCanvs_0", board},
             {"MainCanvas.BottomCanvas_0", board},
             {"MainCanvas.OpenRewardCanvas", opens},
             {"MainCanvas.RefreshTaskCanvas", !opens && !board}});
    Enable("MainCanvas.OpenRewardCanvas.OpenCanvas", !isLocked);
    _refreshTip();
    if (my<Player_Timers>()->GetTimers().taskCollection > 0) Update();
    if (!board) return;

    m_board.finished = int(std::ranges::count_if(m_board.tasks, [](const auto& task) { return task.second.taken; }));
    const auto known = std::ranges::find_if(
        m_board.tasks, [](const auto& task) { return StaticDB::GetRewardTaskInfo(task.first) != nullptr; });
    if (!m_board.selected && known != m_board.tasks.end()) m_board.selected = known->first;
    Get<D_Canvas>("MainCanvas.TaskCanvs_0")->ForEach("CanvasItem_%d", 1, Cards, [this](D_Canvas& card, int n) {
        _fillCard(card, n);
    });
    _confirmSelectItem();
    _refreshChests();
}

void TaskCollectionFrame::_fillCard(D_Canvas& card, int place) {
    constexpr int Finished = 40097, Thousand = 1000, Ready = 604;
    const int count = int(m_board.tasks.size());
    const auto at = place <= count ? std::next(m_board.tasks.begin(), place - 1) : m_board.tasks.end();
    const T_RewardTaskInfo* info = at == m_board.tasks.end() ? nullptr : StaticDB::GetRewardTaskInfo(at->first);
    card.setVisible(info);
    card.Visible({{"Lock", false}, {"Task", info}});
    card.StopUIEffect();
    if (place == count + 1) return _showLock(card, place);
    if (!info) return;

    const ExtBattleTask& task = at->second;
    const int goal = _goalOf(*info);
    card.Visible("BkChoose", task.id == m_board.selected);
    card.Image("Task.ImgIcon", "icon/task/%s.png", info->ImageIcon);
    card.ForEach("Task.Star_%d", 1, 3, [&](D_Canvas& star, int n) { star.setVisible(n <= info->QuestLevel); });
    if (task.done)
        card.TextId("Task.LabelName", task.taken ? Phrase::Claimed : Finished);
    else if (goal >= Thousand)
        card.Text("Task.LabelName", "%dk/%dk", task.progress / Thousand, goal / Thousand);
    else
        card.Text("Task.LabelName", "%d/%d", task.progress, goal);
    card.SetGray(task.taken);
    card.Visible("ImgTip", task.IsClaimable());
    if (task.IsClaimable()) card.PlayUIEffect(Ready);
    card.OnClick([this, id = task.id](D_Control*) { _selectOneItemUp(id); });
}

// A locked card tells the battle power that opens one more bounty.
void TaskCollectionFrame::_showLock(D_Canvas& card, int place) {
    const int power = StaticDB::GetRTOpenPower(u8(place - 1));
    card.setVisible(power >= 1);
    card.Visible({{"Lock", power >= 1}, {"Task", false}, {"BkChoose", false}, {"ImgTip", false}});
    card.SetGray(false);
    card.Text("Lock.LiLabel", "%d", power);
    card.OnClick([power](D_Control*) { MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(40600), {power})); });
}

void TaskCollectionFrame::_selectOneItemUp(u16 task) {
    if (std::exchange(m_board.selected, task) != task) RefreshRewardTask();
}

// ---- the chosen bounty

void TaskCollectionFrame::_confirmSelectItem() {
    enum { ResourceDonation = 110, ShardDonation = 10902 };
    constexpr int Donate = 36056;
    const auto found = m_board.tasks.find(m_board.selected);
    const T_RewardTaskInfo* info = found == m_board.tasks.end() ? nullptr : StaticDB::GetRewardTaskInfo(found->first);
    auto& panel = *Get<D_Canvas>("MainCanvas.TaskCanvs_0.InfoCanvs");
    panel.setVisible(info);
    if (!info) return;
    const ExtBattleTask& task = found->second;
    panel.TextId("NameLabel", info->NameID);
    panel.TextId("MinuteLabel", info->TextId, std::max(_goalOf(*info), 0));
    panel.Rewards("CanvasItems", RewardsOf(*info), {.gap = 8});

    Visible("MainCanvas.DesTipsBox", false);
    panel.Visible(
        {{"btnEx", info->Client_Num}, {"GetCanvas", task.done}, {"GoCanvas", !task.done}, {"NeedCanvas", !task.done}});
    panel.TextId("GetCanvas.Label", task.taken ? Phrase::Claimed : Phrase::Collect);
    panel.Enable("GetCanvas", !task.taken);
    panel.TextId("GoCanvas.Label",
                 info->MakeId == ResourceDonation || info->TaskId == ShardDonation ? Donate : Phrase::GoThere);

    const int most = StaticDB::GetRTQuickFinishNum();
    const bool isLeft = m_board.finishedNow < most;
    panel.Grey("NeedCanvas", !info->UseCash || (!isLeft && !CItemMgr::m_pThis->CanUseItem(ExtraFinish)));
    panel.Text("NeedCanvas.LabelCount", "%d/%d", m_board.finishedNow, most);
    panel.Visible("NeedCanvas.LabelCount", !Player_GameSystem::m_pThis->IsBattlePassVIP());
    panel.TextId("NeedCanvas.Label", 40062);
}

// ---- chests

static std::array<u16, Chests> goalsOf(const T_RewardTaskCompleteInfo& info) {
    return {info.FistReward, info.SecondReward, info.ThirdReward};
}

void TaskCollectionFrame::_refreshChests() {
    const T_RewardTaskCompleteInfo* info = StaticDB::GetRewardTaskCompleteInfo(m_board.chests.id);
    auto& panel = *Get<D_Canvas>("MainCanvas.BottomCanvas_0");
    panel.Visible({{"GiftCanvas", info}, {"FinishCanvas", info}});
    if (!info) return;
    const auto goals = goalsOf(*info);
    const int last = std::max<int>(std::ranges::max(goals), 1);
    auto& bar = *panel.Get<D_ProgressEx>("GiftCanvas.pro2");
    bar.SetMaximum(last);
    bar.SetContentValue(std::min(m_board.finished, last));
    panel.ForEach("GiftCanvas.Chest_%d", 1, Chests, [&](D_Canvas& chest, int n) {
        const bool isOpened = m_board.chests.taken >= n, isReady = m_board.chests.done >= n && !isOpened;
        chest.setVisible(goals[n - 1]);
        chest.setPositionX(bar.getPositionX() + bar._width() * goals[n - 1] / last - chest._width() / 2);
        chest.Image("QiImage", FormatText(isOpened ? "ui/res/dunge/box%d_open.png" : "ui/res/dunge/box%d.png", {n}));
        chest.Text("FinishLabel", "%d/%d", std::min<int>(m_board.finished, goals[n - 1]), goals[n - 1]);
        Tool_PlayBoxShakeAnim(chest.Get("QiImage"), isReady);
        isReady ? void(chest.PlayUIEffect(Glow)) : chest.StopUIEffect();
        chest.OnClick([this, n](D_Control*) { _getFinishGiftImage(n); });
    });
    panel.Enable("FinishCanvas", m_board.chests.done > m_board.chests.taken);
}

static ItemInfoPopFrame_ItemInfo entryOf(const TypeResInfoBig& reward) {
    return {reward.kind == GoodsKind::Item ? GiftKind_Item : i32(reward.kind), i32(reward.amount), reward.id};
}

// Claims a full chest, or shows the content of any other. Besides its own reward, a chest may bring one of several
// others.
void TaskCollectionFrame::_getFinishGiftImage(int chest) {
    const T_RewardTaskCompleteInfo* info = StaticDB::GetRewardTaskCompleteInfo(m_board.chests.id);
    if (!info) return;
    if (m_board.chests.done >= chest && m_board.chests.taken < chest) return _doFinishComplete();
    const std::vector<TypeResInfoBig> rewards = RewardsOf(*info, chest - 1, chest);
    if (rewards.size() > 1) {
        std::vector<ItemInfoPopFrame_ItemInfo> entries;
        for (const TypeResInfoBig& reward : rewards) entries.push_back(entryOf(reward));
        return ItemInfoPopFrame2::m_pThis->Show(entries.front(), {entries.begin() + 1, entries.end()});
    }
    GainRewardPopFrame::m_pThis->Show(rewards);
    GainRewardPopFrame::m_pThis->setTitleText(Phrase::Rewards);
}
