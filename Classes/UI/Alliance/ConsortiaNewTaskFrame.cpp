/*
 * Shows the alliance's tasks, the progress towards the boxes and the price of new tasks, and sends
 * the requests for boxes and new tasks. Refresh redraws it from the player's alliance data. It
 * also drives the automatic mode: once an answer has cleared m_auto.handedIn, Refresh schedules
 * the next hand-in after a short delay, until _showAutoReward ends the run. _checkValidTime and
 * _mayDoTask guard what the player starts.
 */
#include "Classes/UI/Alliance/ConsortiaNewTaskFrame.h"

#include "Classes/DBC/StaticDB_GuildTask.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskRankFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewTechFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewTechRewardFrame.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Action.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

constexpr const char* Boxes = "#CanvasDonate.CanvasRewards.CanvasItems";
constexpr i64 Patience = 2;  // seconds between two requests

static const ConsortiaTechInfo& tech() { return GetMainPlayer()->GetConsortiaMySelf()->tech; }

void ConsortiaNewTaskFrame::_initUI() {
    Click("#ButtonRank", [] { ConsortiaNewTaskRankFrame::m_pThis->Show(true); });
    Click("#CanvasDonate.ButtonReward", [] { ConsortiaNewTechRewardFrame::m_pThis->Show(true); });
    Click("#CanvasDonate.ButtonRefresh", &ConsortiaNewTaskFrame::_buyNewTasks);
    Click("#CanvasDonate.ButtonAuto", &ConsortiaNewTaskFrame::_startAuto);
    Click("#CanvasDonate.ButtonCancel", &ConsortiaNewTaskFrame::_showAutoReward);
    const auto& boxes = StaticDB::GetConsortiaTaskBoxRewards();
    size_t i = 0;
    for (D_Canvas* cell : CanvasesIn(Get<D_Canvas>(Boxes))) {
        cell->setVisible(i < boxes.size());
        if (i >= boxes.size()) continue;
        // The tag keeps the order of the box, by which _refreshProgress finds its table row again.
        // Cells beyond the table are hidden and get no tag.
        cell->setTag(boxes[i].order);
        cell->Text("Label", "%d", boxes[i].count);
        cell->OnClick([this, box = boxes[i].order](D_Control*) { _onClickButtonBox(box); }, Audio_Click);
        ++i;
    }
    m_tasks.Bind(this, "#CanvasDonate.ListBox", &ConsortiaNewTaskFrame::_fill);
}

void ConsortiaNewTaskFrame::_initData() {
    m_auto = {};
    Listen(DayBegun, &ConsortiaNewTaskFrame::Refresh);
    Listen(AllianceChanged, &ConsortiaNewTaskFrame::Refresh);
    Listen(CreditChanged, [this] { _refreshButtonRefresh(); });
    Listen(SessionResumed, [this] {  // the answer that continues the automatic mode may be lost
        // Needed only while an answer is outstanding. Between two tasks handedIn is null, and the
        // delayed call from Refresh carries the run on by itself.
        if (IsShow() && m_auto.runs && m_auto.handedIn) _showAutoReward();
    });
    Refresh();
}

// A window that still shrinks hands in nothing more.
void ConsortiaNewTaskFrame::Close(bool animated) {
    // The delayed call scheduled in Refresh tests this flag and returns if it still fires during
    // the closing animation.
    m_auto.runs = false;
    FormBase2::Close(animated);
}

void ConsortiaNewTaskFrame::Refresh() {
    constexpr int TasksToday = 116805;
    constexpr float Breath = 0.6f;
    if (!IsShow()) return;
    _refreshProgress();
    TextId("#CanvasDonate.LabelTip", TasksToday, tech().tasksToday, StaticDB::GetConsortiaTaskPersonLimit());
    _refreshButtonRefresh();
    std::vector<Task> tasks;
    for (u32 id : std::array(tech().tasks))
        if (Task task = StaticDB::GetConsortiaTaskInfo(u16(id))) tasks.push_back(task);
    m_tasks.BindItemDatas(tasks);
    // New data lifts the pause between requests: with both times at 0, the next click needn't wait
    // for Patience to pass.
    m_lastTask = m_lastBox = 0;
    D_Control* cancel = Get("#CanvasDonate.ButtonCancel");
    // The cancel button merely carries the delayed call. Stopping the old one first keeps one call
    // pending at most: two refreshes 0.2 s apart lead to a single hand-in, 0.6 s after the second.
    cancel->stopAllActions();
    if (m_auto.runs && !m_auto.handedIn)
        cancel->runAction(engine::act::sequence(
            {engine::act::delay(Breath), engine::act::call([this] { _autoRequestTaskReward(); })}));
    // Comes after the list is bound, because it looks through the bound tasks for one that can be
    // handed in.
    _refreshButtonAuto();
}

void ConsortiaNewTaskFrame::_fill(D_Canvas& cell, Task task) {
    // The meaning of the pair depends on the type: item id and count for items, minimum level and
    // count for runes, shape and minimum quality for equipment. For equipment, then, "count" is a
    // quality.
    const auto [what, count] = task->TaskConsume;
    auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    switch (task->TaskType) {
        case ConsortiaTask_Item:
            item->SetItem(u16(what), {.count = count, .ownedCount = CItemMgr::m_pThis->GetItemNumByID(u16(what))});
            item->SetPlusVisible(false);
            break;
        case ConsortiaTask_Posy:
        case ConsortiaTask_Rune:
            item->SetUnknowRune(task->TaskType == ConsortiaTask_Rune, count);
            item->ShowRuneLevel(what);
            break;
        case ConsortiaTask_Equip:
            item->SetUnknowEquip(what, count, 1);
            break;
    }
    item->SetClickEnabled(task->TaskType == ConsortiaTask_Item);
    cell.ForEach("CanvasItems.CanvasItem%d", 0, 2, [&](D_Canvas& place, int n) {
        place.setVisible(size_t(n) < task->Reward.size());
        // Leaves before Reward[n] is read, as a task may have fewer rewards than the row has
        // places.
        if (size_t(n) >= task->Reward.size()) return;
        auto* reward = place.Get<D_ItemNewCanvas>("ItemNewCanvas");
        reward->SetTypeResInfoBig(task->Reward[n], false);
        reward->SetQualityVisible(false);
        place.Text("Label", "%d", task->Reward[n].amount);
    });
    // Rune and equipment tasks stay enabled even if the player has nothing suitable; _choose finds
    // that out after the click and tells him.
    cell.Enable("Button", task->TaskType != ConsortiaTask_Item || _hasItems(task));
    // Keeps the player from handing in by hand between the automatic requests.
    if (m_auto.runs) cell.Get("Button")->SetTouchEnable(false);
    cell.Click("Button", [this, task] { _requestDonate(task); });
}

// Each box takes an equal part of the bar, whatever number of points leads to it.
void ConsortiaNewTaskFrame::_refreshProgress() {
    constexpr float Part = 1 / 7.0f;
    const u32 points = tech().taskPoints;
    const auto& boxes = StaticDB::GetConsortiaTaskBoxRewards();
    // Finds the first box not reached yet, which requires the table to be sorted by rising count.
    // A box whose count equals the points is reached.
    const auto next = std::ranges::find_if(boxes, [=](const auto& box) { return u32(box.count) > points; });
    float progress = 1;
    if (next != boxes.end()) {
        const int reached = int(next - boxes.begin()), last = reached ? boxes[reached - 1].count : 0;
        // With boxes at 10 and 30 points and 20 points earned, one box is reached and half the way
        // to the next is done: (1 + 10 / 20) / 7, about 0.21. Part is fixed, so it fits a table of
        // seven boxes. Past the last box the bar is full.
        progress = Part * (float(reached) + float(int(points) - last) / float(next->count - last));
    }
    Get<D_ProgressEx>("#CanvasDonate.CanvasRewards.Progress")->SetPlanValue(progress);
    Text("#CanvasDonate.CanvasRewards.Label", "%d", points);
    for (D_Canvas* cell : CanvasesIn(Get<D_Canvas>(Boxes))) {
        const T_ConsortiaTaskReward* box = StaticDB::GetConsortiaTaskBoxReward(u16(cell->getTag()));
        if (!box) continue;
        // boxTaken is the highest order taken, not a set of flags: at 3, the boxes of order 1 to 3
        // are shown open.
        const bool isTaken = tech().boxTaken >= box->order;
        cell->Visible({{"Image", !isTaken}, {"ImageOpen", isTaken}});
        Tool_PlayBoxShakeAnim(cell, !isTaken && tech().boxReady == 1 && points >= u32(box->count));
    }
}

void ConsortiaNewTaskFrame::_onClickButtonBox(u16 order) {
    const T_ConsortiaTaskReward& box = *StaticDB::GetConsortiaTaskBoxReward(order);
    const bool isReached = tech().taskPoints >= u32(box.count) && tech().boxReady == 1;
    // A box that can't be opened now, or was opened before, shows its contents instead.
    if (!isReached || tech().boxTaken >= order)
        return ItemInfoPopFrame::m_pThis->Show(box.rewards, ItemInfoPop_Item, 0);
    if (ServerNow() - m_lastBox < Patience) return;
    m_lastBox = ServerNow();
    // The request doesn't name a box, so the clicked one decides only whether it is sent.
    RequestConsortiaGetTaskReward();
}

void ConsortiaNewTaskFrame::_refreshButtonRefresh() {
    if (!IsShow()) return;
    const bool isDone = tech().tasksToday >= StaticDB::GetConsortiaTaskPersonLimit();
    ShowPrice(*this, "#CanvasDonate.ButtonRefresh.LabelNum", StaticDB::GetConsortiaTaskRefreshPrice(),
              GetMainPlayer()->GetCredit(), {.enough = {245, 250, 255}});
    Enable("#CanvasDonate.ButtonRefresh", !m_auto.runs);
    // When the day's tasks are done the button looks grey but still takes clicks, so that
    // _buyNewTasks can tell the reason. The automatic mode really disables it.
    Grey("#CanvasDonate.ButtonRefresh.ImageBg", m_auto.runs || isDone);
}

// Only state 0 lets the player act. States 1 and 2 give a message, 3 and 4 also remove this window
// and the technology window if that is shown, and other values refuse silently.
bool ConsortiaNewTaskFrame::_checkValidTime() {
    constexpr int Resting = 116760, Over = 116812;
    const u32 state = tech().state;
    if (Refuse(state == 1 || state == 2, Resting)) return false;
    if (Refuse(state == 3 || state == 4, Over)) {
        if (BaseFrame* technology = ConsortiaNewTechFrame::m_pThis.Shown())
            FrameManager::m_pThis->PopFrame(technology, true, true);
        FrameManager::m_pThis->PopFrame(this, true, true);
    }
    return state == 0;
}

bool ConsortiaNewTaskFrame::_mayDoTask() {
    constexpr int Closed = 116811, EnoughForToday = 116759;
    // The order matters: the first obstacle ends the chain, so the player gets one message at
    // most. The pause comes last and is silent: after a request at second 100, the next is
    // possible from 102 on, or sooner if Refresh has reset the time.
    return _checkValidTime() && !Refuse(!tech().boxReady, Closed) &&
           !Refuse(tech().tasksToday >= StaticDB::GetConsortiaTaskPersonLimit(), EnoughForToday) &&
           ServerNow() - m_lastTask >= Patience;
}

void ConsortiaNewTaskFrame::_buyNewTasks() {
    constexpr int Closed = 116811, EnoughForToday = 116759;
    if (!_checkValidTime() || Refuse(!tech().boxReady, Closed)) return;
    if (i64(GetMainPlayer()->GetCredit()) < StaticDB::GetConsortiaTaskRefreshPrice())
        return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    if (!Refuse(tech().tasksToday >= StaticDB::GetConsortiaTaskPersonLimit(), EnoughForToday))
        RequestConsortiaTaskRefresh();
}
