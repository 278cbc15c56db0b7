/*
 * Shows the tasks, offers and progress boxes of a seven-day event and sends the player's claims.
 * The static tables give the rows and Player_SevenDay holds the progress; this code joins the two
 * by TaskId each time it draws. m_day and m_tab decide what is listed: _select sets both, then
 * _refreshDay redraws the tabs, the task list and, through _refreshDays, the row of days. Claims
 * of tasks and boxes meet in _receviedBtnClick, which either asks the server or opens the payment
 * prompt. No claim changes the progress here, so a new state shows only at the next refresh.
 */
#include "Classes/UI/Main/SevenDayFrame.h"

#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_SevenDay.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Task/Player_SevenDay.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/SevenDayHandler.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "Classes/UI/Task/TaskPlace.h"
#include "platform/Track.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

// The player's progress record for a row of the table. The result can be null, and callers take
// that as a task not yet done.
static const AchievementTask* stateOf(const T_SevenDayTask& task) {
    return Player_SevenDay::m_pThis->GetSevenDayTask(task.TaskId);
}

// Tasks whose reward can be claimed come first, then open tasks, then claimed ones.
static int rank(const T_SevenDayTask& task) {
    // Gives 0 for done but not taken, 1 for no record or not done, and 2 for taken, so an
    // ascending sort yields the wanted order.
    const AchievementTask* state = stateOf(task);
    return !state || !state->done ? 1 : state->taken ? 2 : 0;
}

// Tab 0 stands for all tabs of the day. The result points at the table's own rows, and the list
// and its click handlers keep these pointers, so the rows must stay where they are.
static std::vector<const T_SevenDayTask*> tasksOf(int day, int tab) {
    std::vector<const T_SevenDayTask*> tasks;
    for (const T_SevenDayTask& task : StaticDB::GetSevenDayTaskByTypeID(day))
        if (!tab || task.DailyType == tab) tasks.push_back(&task);
    // The TaskId breaks ties, which keeps the order the same from one refresh to the next.
    std::ranges::sort(tasks, {}, [](const T_SevenDayTask* task) { return std::pair(rank(*task), task->TaskId); });
    return tasks;
}

// A macro rather than a constant, because it is joined to the string literals that follow it.
#define PAGE "MainCanvas.EveryDayTaskCanvas."
constexpr int Tabs = 4;
// Tabs count from 1 here but from 0 in the layout: tab 1 is TabCanvas_0.
static std::string tabAt(int tab) { return FormatText(PAGE "TabCanvas_%d", {tab - 1}); }

// ---- opening

void SevenDayFrame::Show() {
    RequestTargetTaskInfo();
    // The player's day can lie outside the week: 0 becomes day 1, and 9 becomes day 7.
    m_day = std::clamp(Player_SevenDay::m_pThis->GetSevenDay(), 1, Days);
    _select(m_day);
    BaseFrameTip::Show();
}

void SevenDayFrame::ShowFrame() {
    BaseFrameTip::ShowFrame();
    _fillAnew();
}

// Does nothing while the window is hidden; ShowFrame fills it anew when it appears.
void SevenDayFrame::Refresh() {
    if (IsShow()) _fillAnew();
}

// Forgets which offers were seen, so they count as news again in HasReward.
void SevenDayFrame::ResetAll() {
    m_hasSeenOffers = {};
    m_day = std::clamp(Player_SevenDay::m_pThis->GetSevenDay(), 1, Days);
}

// Opens the tab with a reward that can be claimed.
void SevenDayFrame::_select(int day) {
    m_day = day;
    // Looking at the first task is enough, since tasksOf puts claimable ones in front. If that one
    // isn't claimable, or the day has no tasks, the first tab opens.
    const auto tasks = tasksOf(day, 0);
    m_tab = !tasks.empty() && rank(*tasks.front()) == 0 ? tasks.front()->DailyType : 1;
}

void SevenDayFrame::_initUI() {
    // A layout need not have both close buttons; a handler goes only to those that exist.
    for (const char* button : {"MainCanvas.CloseImg", "FormBaseMain.ButtonClose"})
        if (GetControl(button))
            Click(button, [this] {
                NC::Notify(Track::SevenDaysClosed);
                Close(false);
            });
    for (int tab = 1; tab <= Tabs; ++tab)
        Click(
            tabAt(tab),
            [this, tab] {
                // The exchange stores the new tab and returns the former one, so a tap on the tab
                // already shown redraws nothing.
                if (std::exchange(m_tab, tab) != tab) _refreshDay();
            },
            Audio_None);
    m_days.OnClick(this, &SevenDayFrame::_clickDay);
    m_days.Bind(this, "MainCanvas.DayCanvas.DaysListBox", &SevenDayFrame::_fillDay);
    m_tasks.Bind(this, PAGE "DaysListBox", &SevenDayFrame::_fillTask);
}

void SevenDayFrame::_setText() {
    constexpr int Names[Tabs] = {117451, 117452, 117453, 117454};
    for (int tab = 1; tab <= Tabs; ++tab) TextId(tabAt(tab) + ".TabLab", Names[tab - 1]);
}

void SevenDayFrame::_initData() {
    // Without a running event there is nothing to fill, so the window closes before anything below
    // is read.
    if (!Player_SevenDay::m_pThis->HasSevenDayEvent()) return BaseFrameTip::Close(false);
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(StaticDB::GetSevenDayHeroID()));
    Visible(PAGE "SendHeroLabel", hero);
    if (hero) {
        const char *what = GetTextInfo(117459), *name = GetTextInfo(hero->NameID);
        // The hero's name goes after the phrase, or before it when IsArial() holds.
        Text(PAGE "SendHeroLabel", "%s %s", IsArial() ? name : what, IsArial() ? what : name);
    }
    _refreshDay();
    _refreshCumulativeCanvas();
    // Writes the time left at once instead of leaving the label empty until the next tick; zero
    // seconds have passed.
    Update(0);
}

// ---- the tasks of the day

SevenDayFrame::E_TaskStateTab SevenDayFrame::_stateOf(const T_SevenDayTask& task) const {
    const AchievementTask* state = stateOf(task);
    const Building* centre = GetMainPlayer()->GetCityCenter();
    // An offer is reached through the level of the city centre, not through its record: with
    // TaskNum1 at 5 it opens at level 5, and without a centre it stays open. Other tasks rely on
    // the record's done flag.
    const bool isReached = task.DailyType == Offers ? centre && centre->level >= task.TaskNum1 : state && state->done;
    return !isReached ? Task_Open : state && state->taken ? Task_Claimed : Task_Claimable;
}

// Tab 0 asks about the whole day. An offer counts only until its tab has been viewed for that day,
// so one the player doesn't want to buy won't keep the tip lit.
bool SevenDayFrame::_hasReward(int day, int tab) const {
    for (const T_SevenDayTask* task : tasksOf(day, tab)) {
        const AchievementTask* state = stateOf(*task);
        if (state && state->IsClaimable() && (task->DailyType != Offers || !m_hasSeenOffers[day])) return true;
    }
    return false;
}

bool SevenDayFrame::HasReward() const {
    bool any = Player_SevenDay::m_pThis->HasBox();
    // Days still to come are left out: on day 3 it looks at days 3, 2 and 1, and after the week at
    // all seven.
    for (int day = std::min(Player_SevenDay::m_pThis->GetSevenDay(), Days); day > 0; --day) any |= _hasReward(day, 0);
    return any;
}

void SevenDayFrame::_refreshDay() {
    constexpr TabNames Names = *BrownTabs.names;
    // Must come before the tips are worked out below, so that the tip of the offers goes out in
    // the same redraw that shows them.
    if (m_tab == Offers) m_hasSeenOffers[m_day] = true;
    for (int tab = 1; tab <= Tabs; ++tab) {
        Visible(tabAt(tab) + ".TabBkSelect", tab == m_tab);
        Names(*Get<D_Canvas>(tabAt(tab)), tab == m_tab);
        Visible(tabAt(tab) + ".Tip", _hasReward(m_day, tab));
    }
    m_tasks.BindItemDatas(tasksOf(m_day, m_tab));
    // The days have tips of their own, which change when offers have been seen.
    _refreshDays();
}

void SevenDayFrame::_fillTask(D_Canvas& cell, const T_SevenDayTask* task) {
    const E_TaskStateTab state = _stateOf(*task);
    const AchievementTask* record = stateOf(*task);
    // An open task with a place to go turns its button into a way there. A Go of -1 means that it
    // has no such place.
    const bool isOffer = task->DailyType == Offers, leads = !isOffer && state == Task_Open && task->Go != -1;
    // A TaskNum2 of -1 means that the text takes one number. In an offer TaskNum2 is the price, so
    // it is kept out of the text too.
    cell.Text("TaskLabel", task->TaskNum2 == -1 || isOffer
                               ? FormatText(GetTextInfo(task->TaskName), {task->TaskNum1})
                               : FormatText(GetTextInfo(task->TaskName), {task->TaskNum1, task->TaskNum2}));
    cell.Visible("TaskFinishLabel", !isOffer && task->DailyType != City && task->TaskNum1 != -1);
    // Progress is capped at the goal, so 12 of 10 reads (10/10); a task without a record reads as
    // 0.
    cell.Text("TaskFinishLabel", "(%d/%d)", std::min(record ? record->progress : 0, task->TaskNum1), task->TaskNum1);
    cell.Rewards("CanvasItem_%d", task->TaskReward);
    const bool isForSale = isOffer && state != Task_Claimed;
    cell.Visible({{"OK", state == Task_Claimed}, {"ReceiveBtn", state != Task_Claimed}});
    for (const char* part : {"CreditBk", "CreditLabel", "lineImg"}) cell.Visible(part, isForSale);
    cell.Text("CreditLabel", "%d", 2 * task->TaskNum2);  // the usual price, which the line strikes out
    cell.Visible(
        {{"ReceiveBtn.BtnLabel", !isOffer}, {"ReceiveBtn.CreditBk", isOffer}, {"ReceiveBtn.CreditLabel", isOffer}});
    cell.TextId("ReceiveBtn.BtnLabel", leads ? Phrase::GoThere : Phrase::Claim);
    ShowPrice(cell, "ReceiveBtn.CreditLabel", task->TaskNum2, GetMainPlayer()->GetCredit(), {{255, 66, 22}});
    // The button is dead for an offer not yet reached and for an open task that leads nowhere.
    cell.Enable("ReceiveBtn", state == Task_Claimable || leads);
    cell.Click("ReceiveBtn",
               [this, leads, task] { leads ? GoToTask(*task, this) : _receviedBtnClick(*task, TargetAward_Task); });
}

// The kind tells tasks from boxes, so the DailyType of a box is never taken for that of an offer.
void SevenDayFrame::_receviedBtnClick(const T_SevenDayTask& task, int kind) {
    const bool isOffer = kind == TargetAward_Task && task.DailyType == Offers;
    // Checked before anything is sent or paid, so without room for the rewards the tap ends here.
    if (IsPlayerRewardTypeResAndItemFull(ThatNeedRoom(task.TaskReward))) return;
    NC::Notify(Track::SevenDaysClaimed);
    if (!isOffer) return Player_SevenDay::m_pThis->MyRequestGainTargetTaskAward(kind, task.TaskId);
    // The prompt gets the kind and the TaskId along with the price, so that the payment names the
    // award it is for.
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, task.TaskNum2, PayAlert_GainTargetTask, {kind, task.TaskId}, this, true);
}

// ---- the days

void SevenDayFrame::_refreshDays() {
    std::vector<int> days(Days);
    std::iota(days.begin(), days.end(), 1);
    m_days.BindItemDatas(std::move(days), true);
    // Every redraw of the days tells listeners the overall state, including the change made by
    // viewing the offers.
    NC::Notify(SevenDaysRewardTold, HasReward());
}

void SevenDayFrame::_fillDay(D_Canvas& cell, int day) {
    constexpr engine::Color Later{19, 45, 74}, Chosen{255, 255, 255}, Other{151, 192, 238};
    // A day ahead is never drawn as chosen, even if m_day was raised to 1 by the clamp.
    const bool isReached = day <= Player_SevenDay::m_pThis->GetSevenDay(), isChosen = isReached && day == m_day;
    auto* name = cell.Get<D_Label>("DayLabel");
    cell.TextId("DayLabel", Phrase::Day, day);
    name->SetColor(!isReached ? Later : isChosen ? Chosen : Other);
    const float x = float(GetFixedPos(isChosen ? 13 : 22));
    // The gap is measured from the right edge when IsArial() holds: a cell 200 wide with a name 60
    // wide and a gap of 22 puts the name at 118. The text must be set before this, because the
    // width depends on it.
    name->setPositionX(IsArial() ? float(cell._width() - name->_width()) - x : x);
    cell.Image("DayBk", isChosen ? "ui/res/SevenDay/dayselectbk.png" : "ui/res/SevenDay/daybk.png");
    cell.Visible({{"Locked", !isReached}, {"Tip", isReached && _hasReward(day, 0)}});
    cell.SetTouchEnable(isReached);
}

bool SevenDayFrame::_clickDay(int day) {
    // This may switch the tab as well, since it looks for a claimable reward again.
    _select(day);
    _refreshDay();
    return false;
}

// ---- the boxes, each at its place along the bar

void SevenDayFrame::_refreshCumulativeCanvas() {
    constexpr int Glow = 376, Finished = 117460, Drawn = 5;  // further boxes look like the last of the layout
    auto* player = Player_SevenDay::m_pThis.get();
    const auto& boxes = StaticDB::GetSevenDayTaskByTypeID(SevenDay_Boxes);
    auto& canvas = *Get<D_Canvas>("MainCanvas.CumulativeCanvas");
    // The table's last box is taken as the end of the bar. The minimum of 1 keeps the division
    // below from dividing by zero.
    const int last = boxes.empty() ? 1 : std::max(boxes.back().TaskNum1, 1), finished = player->GetSevenDayFinished();
    if (IsArial())
        Text(PAGE "CumulativeNumLabel", "%d %s", finished, GetTextInfo(Finished));
    else
        Text(PAGE "CumulativeNumLabel", "%s %d", GetTextInfo(Finished), finished);
    auto& bar = *canvas.Get<D_ProgressEx>("FinishTaskProgress");
    bar.SetMaximum(last);
    bar.SetContentValue(std::min(finished, last));
    // Counts at least the boxes of the layout, so that with three boxes in the table the fourth
    // and fifth are still visited and hidden.
    const int count = std::max(int(boxes.size()), Drawn);
    // Clones stay in the canvas, so each is made only once. Seven boxes add BoxCanvas_6 and
    // BoxCanvas_7.
    for (int n = Drawn + 1; n <= count; ++n)
        if (const std::string name = FormatText("BoxCanvas_%d", {n}); !canvas.GetControl(name))
            canvas.Append(canvas.Get(FormatText("BoxCanvas_%d", {Drawn}))->Clone(), name);
    canvas.ForEach("BoxCanvas_%d", 1, count, [&](D_Canvas& cell, int n) {
        cell.setVisible(n <= int(boxes.size()));
        // Must precede the lookup below, as there is no table row for a spare box.
        if (n > int(boxes.size())) return;
        const T_SevenDayTask& box = boxes[n - 1];
        const bool isTaken = player->IsSevenDayBoxTaken(box.TaskId), isReady = finished >= box.TaskNum1 && !isTaken;
        // Centres the box on its share of the bar: with the bar at 100 and 400 wide, a box for 10
        // of 40 tasks that is 60 wide goes to 100 + 100 - 30 = 170.
        cell.setPositionX(bar.getPositionX() + bar._width() * box.TaskNum1 / last - cell._width() / 2);
        cell.Text("FinishBoxNum", "%d", box.TaskNum1);
        cell.Visible({{"ImgOK", isTaken}, {"ItemImg", true}});
        const T_ItemInfo* first = box.TaskReward.empty() ? nullptr : CItemMgr::GetItemDBInfo(box.TaskReward[0].id);
        if (first) cell.Image("ItemImg", first->icon.data());
        // Cells are reused, so the former glow is stopped first; otherwise a box would go on
        // glowing after its claim.
        cell.Get("ItemImg")->StopUIEffect();
        if (isReady) cell.Get("ItemImg")->PlayUIEffect(Glow);
        // A box that isn't ready, or is already taken, shows its first reward instead of claiming.
        // The handler refers to the table's row, not to a copy.
        cell.Click("ItemImg", [this, &box, isReady] {
            if (isReady) return _receviedBtnClick(box, TargetAward_Box);
            if (!box.TaskReward.empty()) ShowRewardPopInfo(box.TaskReward[0], this, 1);
        });
    });
}

// ---- time

void SevenDayFrame::Update(float seconds) {
    constexpr int TimeLeft = 1906;
    constexpr float Gap = 10;
    // While the window is hidden the wait for the next request stands still too.
    if (!IsShow()) return;
    const float left = Player_SevenDay::m_pThis->GetSevenDayTime();
    TextId(PAGE "SurpleTimeCanvas.SurpleTimeTip", TimeLeft);
    // Rounded up, so that 0.4 seconds still count as 1 and zero appears only at the end.
    Text(PAGE "SurpleTimeCanvas.SurpleTimeLabel", FormatTimeLeft(u32(std::ceil(left))));
    PlaceAfter(Get(PAGE "SurpleTimeCanvas.SurpleTimeTip"), Get(PAGE "SurpleTimeCanvas.SurpleTimeLabel"), Gap);
    if (CountDown(m_askAgain, seconds)) RequestTargetTaskInfo();
}

// Waits for a random time, so that not all players ask the server at once.
void SevenDayFrame::RefreshDailyData() {
    // Gives 3 to 6 seconds; Update counts them down and then sends the request.
    if (IsShow()) m_askAgain = 3 + 3 * float(rand()) / float(RAND_MAX);
}
