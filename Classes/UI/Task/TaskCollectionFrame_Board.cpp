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
#include "Classes/Logic/Tools/ShakeChest.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Bag/ItemInfoPopFrame2.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/PlainReward.h"
#include "Classes/UI/Task/BountyRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

// Draws the page of bounties from m_board: two rows of five cards, the panel of the chosen bounty,
// and three chests below. RefreshRewardTask is the way in; it settles which part of the page shows
// and fills the cards, the panel and the chests only when the board is visible. A tap on a card
// changes the selection and repaints just the marks and the panel, while a tap on a chest claims
// it or tells what it holds. Cards find their bounties by position in m_board.tasks, so the order
// of that container is the order on the screen.
constexpr int Rows = 2, InARow = 5, Chests = 3;
constexpr engine::Color White{255, 255, 255}, Dim{166, 166, 166};

// A formula goes first, then Client_Num, and Condition_Num only when Client_Num is zero. The
// result can be -1 when GetNeedNum can't read the formula.
int TaskCollectionFrame::_goalOf(const T_RewardTaskInfo& info) const {
    if (!info.Condition_Rate.empty()) return GetNeedNum(info.Condition_Rate, info.GSLimit, false, false);
    return info.Client_Num ? info.Client_Num : info.Condition_Num;
}

// Brings the page in line with m_board. It may be called at any time: while the screen is hidden
// only the red dot is told, and on another page only the tip is refreshed.
void TaskCollectionFrame::RefreshRewardTask() {
    constexpr int NeededCentre = 3;
    // updates the red dot on the main screen
    if (!IsShow()) return NC::Notify(TaskNewsTold, GetUnclaimedTaskCompleted());
    if (m_page != TaskPage_Bounties) return _refreshTip();
    const Building* centre = GetMainPlayer()->GetCityCenter();
    // A centre of level 2 locks the bounties and level 3 opens them. Without a centre to look at,
    // nothing is locked.
    const bool isLocked = centre && centre->level < NeededCentre;
    // Exactly one of the three views shows: the opening canvas, the board, or the wait for a new
    // one. A locked player gets the opening canvas whatever state the server sent.
    const bool opens = isLocked || m_board.state == Bounty_Closed, board = !opens && m_board.isBoardShown;
    Visible({{"MainCanvas.TaskCanvs_0", board},
             {"MainCanvas.BottomCanvas_0", board},
             {"MainCanvas.OpenRewardCanvas", opens},
             {"MainCanvas.RefreshTaskCanvas", !opens && !board}});
    // The canvas stays visible for a locked player, but can't be pressed.
    Enable("MainCanvas.OpenRewardCanvas.OpenCanvas", !isLocked);
    _refreshTip();
    // Writes the remaining time now, without waiting for the next tick. At zero Update would close
    // an open board, so a mere refresh must not call it then.
    if (my<Player_Timers>()->GetTimers().taskCollection > 0) Update();
    if (!board) return;

    // Counts bounties whose reward was taken; one that is done but unclaimed doesn't move the
    // chests' bar yet.
    m_board.finished = int(std::ranges::count_if(m_board.tasks, [](const auto& task) { return task.second.taken; }));
    const auto known = std::ranges::find_if(
        m_board.tasks, [](const auto& task) { return StaticDB::GetRewardTaskInfo(task.first) != nullptr; });
    // A selection of 0 means none. The first bounty with known data is then chosen, so the panel
    // has something to show.
    if (!m_board.selected && known != m_board.tasks.end()) m_board.selected = known->first;
    // The rows have to exist before _forEachCard asks the list for them.
    Get<D_ListBox>("MainCanvas.TaskCanvs_0.ListRow")->Build(Rows);
    _forEachCard([this](D_Canvas& card, int place) { _fillCard(card, place); });
    _confirmSelectItem();
    _refreshChests();
}

// Places count from 1 across the rows: the third card of the second row is 1 * 5 + 3 = 8.
void TaskCollectionFrame::_forEachCard(const std::function<void(D_Canvas& card, int place)>& visit) {
    auto& rows = *Get<D_ListBox>("MainCanvas.TaskCanvs_0.ListRow");
    for (int row = 0; row < Rows; ++row)
        rows.Data(row)->ForEach("ListRow.CanvasItem_%d", 1, InARow,
                                [&](D_Canvas& card, int n) { visit(card, row * InARow + n); });
}

// Shared by the full fill and by a tap, so both colour a name alike. Being chosen outranks being
// done.
static void markCard(D_Canvas& card, bool isChosen, bool isDone) {
    constexpr engine::Color Chosen{90, 207, 49}, Done{126, 90, 44};
    card.Visible("BkChoose", isChosen);
    card.Get<D_Label>("LabelName")->SetColor(isChosen ? Chosen : isDone ? Done : White);
}

void TaskCollectionFrame::_fillCard(D_Canvas& card, int place) {
    constexpr int Finished = 40097, Thousand = 1000, Ready = 604;
    const int count = int(m_board.tasks.size());
    // Places start at 1 and the container at 0, hence the step back. A place past the last bounty
    // gets the end iterator and so no info.
    const auto at = place <= count ? std::next(m_board.tasks.begin(), place - 1) : m_board.tasks.end();
    const T_RewardTaskInfo* info = at == m_board.tasks.end() ? nullptr : StaticDB::GetRewardTaskInfo(at->first);
    card.setVisible(info);
    for (const char* part : {"ImgIcon", "LabelName"}) card.Visible(part, info);
    // The same card may have shown a lock before, so the lock's parts are hidden first; _showLock
    // turns them on again.
    for (const char* part : {"ImgIcon1", "LiLabel", "OpenLabel"}) card.Visible(part, false);
    card.HideLeftovers({"OneStarCanvas", "TwoStarCanvas", "ThreeStarCanvas", "ImgTip"});
    card.Get("Bk")->ResetEffectTags({});
    // Only the place right after the last bounty can show a lock: with six bounties it is the
    // seventh, and places eight to ten stay hidden.
    if (place == count + 1) return _showLock(card, place);
    if (!info) return;

    const ExtBattleTask& task = at->second;
    const int goal = _goalOf(*info);
    markCard(card, task.id == m_board.selected, task.done);
    card.Get<D_Label>("LabelName")->SetBmpFont(task.done ? "font_2.fnt" : "font_1.fnt");
    card.Image("ImgIcon", "icon/task/%s.png", info->ImageIcon);
    // Any QuestLevel other than 1 or 2 shows three stars.
    card.Visible(info->QuestLevel == 1 ? "OneStarCanvas" : info->QuestLevel == 2 ? "TwoStarCanvas" : "ThreeStarCanvas");
    // A done bounty shows a word instead of numbers. From a goal of 1000 on, both numbers are cut
    // to whole thousands, so 1999 of 5000 reads 1k/5k.
    if (task.done)
        card.TextId("LabelName", task.taken ? Phrase::Claimed : Finished);
    else if (goal >= Thousand)
        card.Text("LabelName", "%dk/%dk", task.progress / Thousand, goal / Thousand);
    else
        card.Text("LabelName", "%d/%d", task.progress, goal);
    if (D_Control* dot = card.GetControl("ImgTip")) dot->setVisible(task.IsClaimable());
    if (task.IsClaimable()) card.Get("Bk")->ResetEffectTags({Ready});
    // Keeps the id rather than the place, because the bounty at a place can change when the server
    // sends a new board.
    card.OnClick([this, id = task.id](D_Control*) { _selectOneItemUp(id); });
}

// A locked card tells the battle power that opens one more bounty.
void TaskCollectionFrame::_showLock(D_Canvas& card, int place) {
    constexpr int Open = 36155;
    // The power is looked up by the number of bounties already there: place 7 comes after six, so
    // 6 is passed.
    const int power = StaticDB::GetRTOpenPower(u8(place - 1));
    // A power below 1 means there is no further bounty to open, and the card stays hidden.
    card.setVisible(power >= 1);
    card.Visible({{"ImgIcon1", true}, {"LiLabel", true}, {"OpenLabel", true}, {"BkChoose", false}});
    card.TextId("OpenLabel", Open);
    card.Text("LiLabel", "%d", power);
    card.OnClick([power](D_Control*) { MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(40600), {power})); });
}

void TaskCollectionFrame::_selectOneItemUp(u16 task) {
    // The exchange stores the new choice and returns the old one, so a second tap on the same card
    // does nothing.
    if (std::exchange(m_board.selected, task) == task) return;
    const int count = int(m_board.tasks.size());
    _forEachCard([&](D_Canvas& card, int place) {
        // The lock card and the hidden ones have no bounty behind them; stepping on would run past
        // the end of the container.
        if (place > count) return;
        const ExtBattleTask& shown = std::next(m_board.tasks.begin(), place - 1)->second;
        markCard(card, shown.id == task, shown.done);
    });
    _confirmSelectItem();
}

// ---- the chosen bounty

static float scaleOf(const TypeResInfoBig& reward) {
    return reward.kind == GoodsKind::Money  ? 1.1f
           : reward.kind == GoodsKind::Hero ? 1.25f
           : reward.kind == GoodsKind::Item ? 1.4f
                                            : 1;
}

// Two pictures that a tap explains.
static void showRewards(D_Canvas& panel, const std::vector<TypeResInfoBig>& rewards) {
    constexpr std::pair<const char*, const char*> Slots[] = {{"OneGiftImage", "OneLabel"},
                                                             {"TwoGiftImage", "TwoLabel"}};
    for (size_t i = 0; i < std::size(Slots); ++i) {
        const auto& [picture, number] = Slots[i];
        // The first slot shows the first reward and the second slot the last, so of three rewards
        // the middle one is left out. With a single reward the second slot gets null.
        const TypeResInfoBig* shown = i >= rewards.size() ? nullptr : i ? &rewards.back() : &rewards.front();
        ShowPlainReward(panel, picture, number, shown, TaskCollectionFrame::m_pThis);
        if (shown) panel.Get(picture)->setScale(scaleOf(*shown));
    }
}

// Fills the panel for m_board.selected, after a full refresh as well as after a tap. Without a
// known bounty the panel is hidden and the rest is skipped.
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
    // Keeps a goal of -1 from an unreadable formula out of the text.
    panel.TextId("MinuteLabel", info->TextId, std::max(_goalOf(*info), 0));
    showRewards(panel, RewardsOf(*info));

    Visible("MainCanvas.DesTipsBox", false);
    panel.Visible(
        {{"btnEx", info->Client_Num}, {"GetCanvas", task.done}, {"GoCanvas", !task.done}, {"NeedCanvas", !task.done}});
    panel.TextId("GetCanvas.NameLabel", task.taken ? Phrase::Claimed : Phrase::Collect);
    // Once claimed, the button stays in view as a label that can't be pressed.
    panel.Enable("GetCanvas", !task.taken);
    panel.TextId("GoCanvas.NameLabel",
                 info->MakeId == ResourceDonation || info->TaskId == ShardDonation ? Donate : Phrase::GoThere);

    const int most = StaticDB::GetRTQuickFinishNum();
    const bool isLeft = m_board.finishedNow < most;
    // A card counts only when the finishes are used up. With 5 of 5 used, a usable card keeps the
    // button lit and shows its picture; without a card the button turns grey.
    const bool takesCard = info->UseCash && !isLeft && CItemMgr::m_pThis->CanUseItem(ItemId_TaskCard);
    panel.Grey("NeedCanvas", !info->UseCash || (!isLeft && !takesCard));
    if (D_Control* card = panel.GetControl("NeedCanvas.BgImage2")) card->setVisible(takesCard);
    panel.Text("NeedCanvas.NameLabel", "%d/%d", m_board.finishedNow, most);
    panel.Get<D_Label>("NeedCanvas.NameLabel")->SetColor(info->UseCash && isLeft ? White : Dim);
    // The count gives way to the card's picture, and a battle pass VIP doesn't see it at all.
    panel.Visible("NeedCanvas.NameLabel", !takesCard && !Player_GameSystem::m_pThis->IsBattlePassVIP());
}

// ---- chests

static std::array<u16, Chests> goalsOf(const T_RewardTaskCompleteInfo& info) {
    return {info.FistReward, info.SecondReward, info.ThirdReward};
}

void TaskCollectionFrame::_refreshChests() {
    constexpr u16 Glow = 310;
    const T_RewardTaskCompleteInfo* info = StaticDB::GetRewardTaskCompleteInfo(m_board.chests.id);
    auto& panel = *Get<D_Canvas>("MainCanvas.BottomCanvas_0");
    panel.Visible({{"GiftCanvas", info}, {"FinishCanvas", info}});
    if (!info) return;
    const auto goals = goalsOf(*info);
    // At least 1, so that the bar has a length even when all goals are zero.
    const int last = std::max<int>(std::ranges::max(goals), 1);
    auto& bar = *panel.Get<D_ProgressEx>("GiftCanvas.pro2");
    bar.SetMaximum(last);
    // The bar stops at the last goal, while the labels below show the full count: 12 finished with
    // a last goal of 10 fills the bar and reads 12/10.
    bar.SetContentValue(std::min(m_board.finished, last));
    auto& track = *panel.Get<D_Canvas>("GiftCanvas");
    constexpr std::array labels{"OneFinishLabel", "TwoFinishLabel", "ThreeFinishLabel"};
    for (int n = 1; n <= Chests; ++n) {
        const int goal = goals[n - 1];
        // Taken and done are counts of chests. With taken 1 and done 2, the first chest is open,
        // the second is ready and the third is neither.
        const bool isOpened = m_board.chests.taken >= n, isReady = m_board.chests.done >= n && !isOpened;
        const std::string chest = FormatText("QiImage%d", {n});
        track.Image(chest, FormatText(isOpened ? "ui/res/dunge/box%d_open.png" : "ui/res/domain/box%d.png", {n}));
        // A goal of zero means the chest isn't in use: its picture is grey and its label hidden.
        track.Grey(chest, !goal);
        // Chests that aren't ready take taps too, since _getFinishGiftImage then tells what is
        // inside.
        track.Get(chest)->SetTouchEnable(true);
        track.Click(chest, [this, n] { _getFinishGiftImage(n); });
        ShakeChest(*track.Get(chest), isReady);
        track.Get(FormatText("bgk%d", {n}))->ResetEffectTags(isReady ? std::vector{Glow} : std::vector<u16>());
        track.Visible(labels[n - 1], goal);
        track.Text(labels[n - 1], "%d/%d", m_board.finished, goal);
        track.Get<D_Label>(labels[n - 1])->SetColor(m_board.chests.done >= n ? White : Dim);
    }
    panel.Enable("FinishCanvas", m_board.chests.done > m_board.chests.taken);
}

static ItemInfoPopFrame_ItemInfo entryOf(const TypeResInfoBig& reward) {
    // Items have their own kind number in this window; the other kinds pass theirs on unchanged.
    return {reward.kind == GoodsKind::Item ? GiftKind_Item : i32(reward.kind), i32(reward.amount), reward.id};
}

// Claims a full chest. Besides its own reward, a chest may bring one of several others: of these, a tap tells before.
void TaskCollectionFrame::_getFinishGiftImage(int chest) {
    constexpr int NotYet = 38001;
    const T_RewardTaskCompleteInfo* info = StaticDB::GetRewardTaskCompleteInfo(m_board.chests.id);
    if (!info) return;
    // The tapped chest only has to be one of the ready ones; _doFinishComplete then deals with all
    // of them together.
    if (m_board.chests.done >= chest && m_board.chests.taken < chest) return _doFinishComplete();
    // The range from chest - 1 to chest covers this chest alone: for the second it runs from 1 to
    // 2.
    const std::vector<TypeResInfoBig> rewards = RewardsOf(*info, chest - 1, chest);
    if (rewards.size() < 2) return ShowMsg(NotYet);
    std::vector<ItemInfoPopFrame_ItemInfo> entries;
    for (const TypeResInfoBig& reward : rewards) entries.push_back(entryOf(reward));
    // The window takes the first reward separately and the remaining ones as a list.
    ItemInfoPopFrame2::m_pThis->Show(entries.front(), {entries.begin() + 1, entries.end()});
}
