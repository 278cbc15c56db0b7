/*
 * Lists the player's tasks with their progress and rewards, and counts down to the next set.
 * Opening the screen requests the tasks, and Refresh builds the rows from what
 * ActivityExForgeSubFrame holds. A finished task is claimed by a click on one of its rewards; an
 * unfinished one has a button that leads to where it is done.
 */
#include "Classes/UI/Event/Forge/ForgeTaskFrame.h"

#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/EventPlaces.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"
#include "Classes/UI/Event/Forge/ForgeMainFrame.h"
#include "uitoolkit/D_ProgressEx.h"

static ActivityExForgeSubFrame& forge() { return *ActivityExForgeSubFrame::m_pThis.get(); }

void ForgeTaskFrame::_initUI() { m_rows.Bind(this, "#ListBox", &ForgeTaskFrame::_fillTask); }

void ForgeTaskFrame::_setText() {
    if (D_Control* caption = GetControl("#L")) PlaceAfter(caption, Get("#Time"), 5);
}

void ForgeTaskFrame::_initData() {
    Listen(SecondPassed, &ForgeTaskFrame::_update);
    Listen(SessionResumed, [] { RequestAcForgeTaskInfo(0, 0); });  // the answer may be lost
    // What is already known is shown at once, without waiting for the answer to the request below.
    Refresh();
    RequestAcForgeTaskInfo(0, 0);
}

// If the player goes to where a task is done, the event's other screens close, too.
void ForgeTaskFrame::Close(bool animated) {
    FormBase2::Close(animated);
    // m_leaves is set only while _go runs, so an ordinary close leaves the other screens open. The
    // exchange clears it before they are closed.
    if (!std::exchange(m_leaves, false)) return;
    ForgeMainFrame::m_pThis->Close(false);
    ActivityExNewFrame::m_pThis->Close(false);
}

void ForgeTaskFrame::Refresh() {
    constexpr int Done = 181003;
    if (!IsShow()) return;
    const MSG_RESP_ACFORGE_TASKINFO& info = forge().GetTaskInfo();
    // Tasks stored for another user are not shown. The time is then hidden, too, which also keeps
    // _update from counting.
    const bool isOwn = info.user == GetUserId();
    std::vector<Task> tasks;
    // A task that the table does not know is left out.
    if (isOwn)
        for (const ForgeTaskProgress one : info.tasks())
            if (const T_ForgeTask* task = StaticDB::GetForgeTask(one.task)) tasks.push_back({task, one.progress});
    // This must come before the rows are bound, because the tasks are moved away there and their
    // number would no longer be known.
    Visible({{"#Time", isOwn}, {"#Num", isOwn}, {"#Emp", isOwn && tasks.empty()}});
    m_rows.BindItemDatas(std::move(tasks));
    TextId("#Num", Done, int(info.done), int(StaticDB::GetForgeConfig().TaskLimit));
    _update(0);
}

void ForgeTaskFrame::_update(float) {
    if (!IsShow() || !Get("#Time")->isVisible()) return;
    const u32 left = u32(TimeLeft(forge().GetTaskEndTime()));
    Visible("#Time", left);  // until other tasks come
    // With the label hidden, the check at the top stops the following ticks, so the request goes
    // out once and not every second. Refresh shows the label again.
    if (!left) return RequestAcForgeTaskInfo(0, 0);
    Text("#Time", FormatTimeLeft(left));
}

void ForgeTaskFrame::_fillTask(D_Canvas& row, const Task& task) {
    constexpr int Glow = 405;
    const auto& [what, progress] = task;
    const bool isDone = progress >= what->Num;
    row.TextId("Txt", what->TaskText, what->Num);
    // Progress beyond the goal is cut off: 12 of 10 reads "10/10".
    row.Text("Pro.Num", "%d/%d", std::min(progress, what->Num), what->Num);
    auto& bar = *row.Get<D_ProgressEx>("Pro.P");
    // A goal of 0 would otherwise give the bar an empty range.
    bar.SetMaximum(std::max(what->Num, 1));
    bar.SetContentValue(std::min(progress, what->Num));
    row.Visible({{"Txt_Ok", isDone}, {"Go", !isDone}});
    row.Click("Go", [this, group = int(what->group)] { _go(group); });
    row.ForEach("A_%d", 1, 3, [&](D_Canvas& place, int n) {
        D_ItemNewCanvas& cell = ItemIn(place, true);
        const bool isGiven = size_t(n) <= what->TaskReward.size();
        // The glow is taken away first, and the callback below as well, so that a cell filled
        // before for a finished task does not keep them for an unfinished one.
        cell.ResetEffectTags({});
        place.setVisible(isGiven);
        if (!isGiven) return;
        cell.SetTypeResInfoBig(what->TaskReward[size_t(n - 1)]);
        cell.SetCallback({}, false);
        if (!isDone) return;
        cell.ResetEffectTags({Glow});
        cell.SetClickEnabled(true);
        // The ID is copied, because the callback runs long after the reference to the task has
        // ended. Any of the rewards claims the whole task.
        cell.SetCallback([id = what->TaskID](D_Control*) { return RequestAcForgeTaskInfo(1, id), true; }, true);
    });
}

void ForgeTaskFrame::_go(int group) {
    static const std::map<int, EventPlace> Places{
        {1, Place_Raids},      {2, Place_Raids},         {3, Place_Campaign}, {4, Place_Recruiting},
        {5, Place_IdleRace},   {6, Place_Talents},       {7, Place_Heroes},   {8, Place_FirstSkill},
        {9, Place_OpenTrial},  {10, Place_AllianceShop}, {11, Place_Chests},  {12, Place_Equipment},
        {13, Place_Equipment}, {14, Place_Equipment},
    };
    // A group without an entry does nothing, and the screen stays open.
    const auto place = Places.find(group);
    if (place == Places.end()) return;
    // If Go closes this screen, Close finds the flag set and closes the event's other screens as
    // well. If it does not, the flag is cleared afterwards, so that a later close is an ordinary
    // one.
    m_leaves = true;
    place->second.Go(this);
    m_leaves = false;
}
