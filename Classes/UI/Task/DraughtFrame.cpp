/*
 * Lets the player pay a bounty with soldiers. GoShow reads which kinds the bounty takes and its
 * progress, and has to do so before the screen opens, since _initData fills the list from them.
 * Taps change only m_chosen; _donate moves those numbers to m_leaving, counts them as progress at
 * once and sends them. The answer clears m_leaving, and a refusal takes the progress from the
 * board again. _refresh brings choice, labels and bars in line with the soldiers who are ready.
 */
#include "Classes/UI/Task/DraughtFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/UI/Soldier/BarracksFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr const char *Below = "CanvasMain.CanvasSelect.", *Progress = "CanvasMain.CanvasSelect.SkillCanvs.";

// May be null if there is no entry for the soldier's level, so callers test it.
static const auto* levelOf(u16 soldier) {
    return StaticDB::GetSoldierLvlInfo(u8(soldier), u8(GetMainPlayer()->GetSoldierLevel(soldier)));
}

static int worthOf(u16 soldier) {
    const auto* level = levelOf(soldier);
    return level ? level->donate_Value : 0;
}

void DraughtFrame::GoShow(u16 task) {
    const T_RewardTaskInfo* info = StaticDB::GetRewardTaskInfo(task);
    if (!info) return;
    m_kinds.clear();
    // Entries that are no number or no known soldier are dropped: "12,abc,15" leaves 12 and 15,
    // because atoi gives 0 for "abc". The later lookups of a soldier's icon rely on this test and
    // don't check for null.
    for (const std::string& kind : SplitStdStringChar(info->soilderId, ','))
        if (const int soldier = atoi(kind.c_str()); soldier > 0 && StaticDB::GetSoldierInfo(u16(soldier)))
            m_kinds.push_back(u16(soldier));
    if (m_kinds.empty()) return;
    m_task = task;
    m_chosen.clear();
    m_leaving.clear();
    // Reads m_task, so it has to come after the assignment above.
    _takeProgress();
    Show(true);
}

// If the board doesn't know the bounty yet, usual numbers are shown.
void DraughtFrame::_takeProgress() {
    constexpr int UsualProgress = 50, UsualGoal = 1000;
    auto* board = TaskCollectionFrame::m_pThis.get();
    const T_RewardTaskInfo* info = StaticDB::GetRewardTaskInfo(m_task);
    ExtBattleTask bounty{};
    const bool isKnown = board->GetNormalRewardTask(m_task, bounty);
    m_progress = isKnown ? int(bounty.progress) : UsualProgress;
    m_goal = isKnown ? board->GetNeedNum(info->Condition_Rate, info->GSLimit, false, false) : UsualGoal;
}

// Opens the barracks with the most room.
static void openBarracks() {
    // Starting at -1 lets a barracks without any room (0) still be picked. If no barracks
    // qualifies, most stays -1 and nothing opens.
    int best = 0, most = -1;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        if (!building->Is(Building_Barracks) || !building->levelInfo) continue;
        // Soldiers in training and finished ones both take room: a capacity of 100, less 10 queued
        // of size 2 and 30 ready of size 1, leaves 50.
        int room = building->levelInfo->Soldiers_Total_Number;
        if (const auto* queue = my<Player_Soldier>()->GetBuildSoldierList(id))
            for (const BuildSoldier& entry : *queue) room -= entry.count * GetSoldierSpace(entry.soldier);
        if (const auto* ready = my<Player_Soldier>()->GetCompleteSoldier(id))
            for (const auto& [soldier, count] : *ready) room -= count * GetSoldierSpace(soldier);
        // Overfilled barracks count as 0. Because of >=, the later of two equal barracks wins.
        if (std::max(room, 0) >= most) std::tie(best, most) = std::pair(int(id), std::max(room, 0));
    }
    if (most >= 0) BarracksFrame::m_pThis->Show(best);
}

void DraughtFrame::_initUI() {
    Get("CanvasMain.CanvasSoldier")->SetTouchEnable(false);
    Click("CanvasMain.CanvasSoldier.BarrackCanvs", openBarracks);
    Click(std::string(Below) + "DonateCanvs", &DraughtFrame::_donate);
    m_soldiers.Bind(this, "CanvasMain.CanvasSoldier.ListBoxSoldier", &DraughtFrame::_fillSoldier);
    m_selected.Bind(this, "CanvasMain.CanvasSelect.ListBoxSoldier", &DraughtFrame::_fillChosen);
    Image(std::string(Progress) + "ImgCanvs.SkillImg", "icon/task/quest-zb.png");
}

void DraughtFrame::_setText() {
    SetTitle(GetTextInfo(40011));
    TextId("CanvasMain.CanvasSoldier.BarrackCanvs.Label", 1803);
    TextId(std::string(Below) + "DonateCanvs.Label", 40069);
    TextId(std::string(Progress) + "SkillName", 40083);
}

void DraughtFrame::_initData() {
    RequestGoSendGetTask(StaticDB::GetRewardTaskVersion());
    Listen(SoldiersChanged, &DraughtFrame::_refresh);
    // Binds a copy, so that m_kinds keeps its contents.
    m_soldiers.BindItemDatas(std::vector(m_kinds));
    _refresh();
}

void DraughtFrame::_closeClickEvt(D_Control* control) {
    // Tells _doClose that the player left by the button; it has to be set before the base class
    // starts to close.
    m_isLeaving = true;
    FormBase::_closeClickEvt(control);
}

// The board below takes no taps before.
void DraughtFrame::_doClose() {
    FormBase::_doClose();
    // The exchange resets the flag, so a later close by another way doesn't refresh the board.
    if (std::exchange(m_isLeaving, false)) TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties);
}

// The board may hear of the new progress before this answer or after it.
void DraughtFrame::RespDonated(bool isAccepted) {
    // If accepted, m_progress stays as _donate has already raised it; if refused, the advance is
    // undone by reading the board's number.
    m_leaving.clear();
    if (!isAccepted) _takeProgress();
}

void DraughtFrame::BountyChanged(u16 task) {
    if (task != m_task) return;
    _takeProgress();
    _refresh();
}

// Sums the soldier over the barracks, less those already sent: 30 and 20 ready with 15 on their
// way give 35. If the barracks drop before m_leaving is cleared, the sum can turn negative (0
// ready, 50 leaving), hence the limit at the end.
int DraughtFrame::_ready(u16 soldier) const {
    int ready = -ValueOf(m_leaving, soldier);
    for (const auto& [barracks, soldiers] : GetMainPlayer()->GetCompleteSoldiers())
        ready += std::max(ValueOf(soldiers, soldier), 0);
    return std::max(ready, 0);
}

// For example, 10 soldiers worth 3 and 5 worth 4 make 50.
int DraughtFrame::_pending() const {
    int sum = 0;
    for (const auto& [soldier, count] : m_chosen) sum += count * worthOf(soldier);
    return sum;
}

// Layouts have a cell's parts in its "ItemCanvas" or beside it.
static std::string in(D_Canvas& cell, const std::string& part) {
    return cell.GetControl(part) ? part : "ItemCanvas." + part;
}

void DraughtFrame::_fillSoldier(D_Canvas& cell, u16 soldier) {
    cell.Image(in(cell, "ImgSoldier"), StaticDB::GetSoldierInfo(soldier)->Icon_s);
    // The lookup may add an entry of 0 to m_chosen; _refresh and _donate skip such entries.
    cell.Text(in(cell, "LabelNum"), "X%d", _ready(soldier) - m_chosen[soldier]);
    cell.Text(in(cell, "LabelAdd"), FormatText(levelOf(soldier) ? "+%d" : "%d", {worthOf(soldier)}));
    D_Control* item = cell.Get("ItemCanvas");
    item->setTag(soldier);
    // Filling a cell again would otherwise append the handlers a second time.
    item->RemoveAllEvent();
    item->AppendEvent(Evt_Down, {this, &DraughtFrame::_press});
    item->AppendEvent(Evt_Keep, {this, &DraughtFrame::_keep});
    cell.Click("ItemCanvas", [this, soldier] {
        // _press clears m_isHeld when the finger goes down and _keep sets it, so the tap that ends
        // a long press doesn't choose one soldier more.
        if (!m_isHeld) _choose(soldier);
    });
}

void DraughtFrame::_fillChosen(D_Canvas& cell, u16 soldier) {
    cell.Image(in(cell, "ImgSoldier"), StaticDB::GetSoldierInfo(soldier)->Icon_s);
    cell.Text(in(cell, "LabelNum"), "X%d", m_chosen[soldier]);
    for (const std::string& path : {std::string("ItemCanvas"), in(cell, "ImgCancel")}) {
        cell.Get(path)->SetTouchEnable(true);
        cell.Click(path, [this, soldier] { _takeBack(soldier); });
    }
}

void DraughtFrame::_refresh() {
    std::vector<u16> chosen;
    for (auto& [soldier, count] : m_chosen) {
        // Soldiers may have gone since they were chosen: 20 chosen with 12 left become 12. This
        // has to happen before _pending is read below.
        count = std::min(count, _ready(soldier));
        if (count) chosen.push_back(soldier);
    }
    // Updates just the numbers in cells that exist at present, without binding the list anew.
    for (int i = 0; i < m_soldiers.Count(); ++i)
        if (D_Canvas* cell = m_soldiers.GetCellByIndex(i)) {
            const u16 soldier = m_soldiers.GetItemCellData(i);
            cell->Text(in(*cell, "LabelNum"), "X%d", _ready(soldier) - m_chosen[soldier]);
        }
    Grey(std::string(Below) + "DonateCanvs.BkgImg", chosen.empty());
    // Moves the vector away, so the test for an empty choice has to come before.
    m_selected.BindItemDatas(std::move(chosen), true);
    const std::string bars = Progress;
    const int reached = m_progress + _pending();
    for (const auto& [bar, value] : {std::pair("ProAll", m_progress), {"ProNow", reached}}) {
        auto* progressBar = Get<D_ProgressEx>(bars + bar);
        // At least 1, so that a goal of 0 gives the bar a usable range.
        progressBar->SetMaximum(std::max(m_goal, 1));
        // The bar stops at the goal while the label doesn't: 980 and 50 pending show a full bar
        // and "1030/1000".
        progressBar->SetContentValue(std::min(value, m_goal));
    }
    Text(bars + "ExpNumLabel", "%d/%d", reached, m_goal);
    Text(bars + "ExpAddNumLabel", "+%d", _pending());
}

void DraughtFrame::_choose(u16 soldier) {
    enum { GoalReached = 40079, NoMore = 40076 };
    // Tested before the soldier is added, so the last one may pass the goal: at 990 of 1000, one
    // worth 15 is accepted and makes 1005.
    if (Refuse(m_progress + _pending() >= m_goal, GoalReached)) return;
    if (Refuse(m_chosen[soldier] >= _ready(soldier), NoMore)) return;
    ++m_chosen[soldier];
    _refresh();
}

void DraughtFrame::_keep(D_Control* cell) {
    // A finger that scrolls the list is not a long press on a soldier.
    if (m_soldiers.GetListBox()->IsMoved()) return;
    m_isHeld = true;
    _choose(u16(cell->getTag()));
}

void DraughtFrame::_takeBack(u16 soldier) {
    m_chosen[soldier] = std::max(m_chosen[soldier] - 1, 0);
    _refresh();
}

// A message holds five kinds of soldiers; the others stay chosen.
void DraughtFrame::_donate() {
    constexpr size_t Most = 5;
    constexpr int NobodyChosen = 40077;
    std::vector<DonateSoldier> soldiers;
    // Taken before the loop sets the sent numbers to 0. With seven kinds worth 10 each in total,
    // 70 before and 20 after add 50 to the progress.
    const int before = _pending();
    for (auto& [soldier, count] : m_chosen) {
        if (!count || soldiers.size() == Most) continue;
        soldiers.push_back({.soldier = soldier, .count = u16(count)});
        // Empties the choice and books it as leaving in one step, so _ready stops offering these
        // soldiers before the server answers. The message entry above has to copy the count first.
        m_leaving[soldier] += std::exchange(count, 0);
    }
    // With nobody chosen the loop has changed nothing, so returning here needs no undoing.
    if (Refuse(soldiers.empty(), NobodyChosen)) return;
    m_progress += before - _pending();
    RequestDonatesoldiertask(m_task, int(soldiers.size()), soldiers.data());
    _refresh();
}
