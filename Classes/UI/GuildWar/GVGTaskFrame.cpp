/*
 * Shows the guild war tasks under two tabs: the tab picks the groups, the group picks the tasks,
 * and each task row offers its reward. The tasks come from the tables, while the player's progress
 * is looked up by task id whenever a row or mark is drawn. A tab click passes through _changeTab
 * and a group click sets m_group, and both end in RefreshTask, which rebuilds the two lists and
 * the marks on the tabs. Claiming a reward sends a request, and the rows change when RefreshTask
 * next fills them.
 */
#include "Classes/UI/GuildWar/GVGTaskFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "Classes/UI/GuildWar/WarTabs.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "uitoolkit/D_Label.h"

constexpr const char* Tabs = "#CanvasTabs";

static Player_GVG* war() { return Player_GVG::m_pThis; }

void GVGTaskFrame::_initUI() {
    constexpr int OfNations = 133269;
    Click("#ButtonInfo", [this] {
        war()->IsGVGThorns() ? AlertSimpleDescFrame::m_pThis->Show(Phrase::Help, OfNations)
                             : NormalHelpFrame::m_pThis->Show(this, NormalHelp_GuildWarTask);
    });
    // The tag is the tab's number, which _changeTab stores and groupsOf passes to the table lookup
    // as it is.
    ForEach("#CanvasTabs.CanvasTab_%d", 1, 2, [](D_Canvas& tab, int n) { tab.setTag(n); });
    const auto choose = [this](D_Control* tab) {
        if (tab->getTag() != m_tab) PlayClickSound();
        _changeTab(tab->getTag());
    };
    _bindTabClick(Tabs, choose, false, {}, Audio_None);
    m_groups.OnClick(this, [](GVGTaskFrame* self, const T_GVG_TaskMake* group) {
        self->m_group = group->MakeId;
        // False keeps the list of groups where the player has scrolled it, since only the choice
        // within it has changed.
        self->RefreshTask(false);
    });
    m_groups.Bind(this, "CanvasMain.CanvasRight.MakeCanvas.TaskList", &GVGTaskFrame::_fillGroup);
    m_tasks.Bind(this, "CanvasMain.CanvasRight.TaskCanvas.TaskList", &GVGTaskFrame::_fillTask);
}

void GVGTaskFrame::_setText() {
    constexpr int Own = 133047, Alliances = 36000;
    TextId("#CanvasTabs.CanvasTab_1.Label", Own);
    TextId("#CanvasTabs.CanvasTab_2.Label", Alliances);
}

void GVGTaskFrame::_initData() {
    // Set before the click is triggered, so that choose finds the tag equal to m_tab and opens the
    // first tab without a sound.
    m_tab = 1;
    _triggerTabClick("#CanvasTabs.CanvasTab_1");
    RequestGVGTaskInfo();
}

void GVGTaskFrame::_changeTab(int tab) {
    m_tab = tab;
    LightWarTabs(*Get<D_Canvas>(Tabs), tab);
    // No group is chosen yet on the new tab, so RefreshTask falls back to its first one.
    m_group = -1;
    RefreshTask(true);
}

// ---- the tables list the tasks, the world tells the player's progress

static const GVGGuildTask* progressOf(const T_GVG_Task& task) {
    // The result points into the player's own list of tasks, so use it at once and do not keep it.
    // Null means that there is no entry for this task; _fillTask then shows 0 done and no button.
    const std::vector<GVGGuildTask>& all = GetGVGPlayer()->GetTasks();
    const auto found = std::ranges::find_if(all, [&](const auto& each) { return each.id == task.TaskId1; });
    return found == all.end() ? nullptr : &*found;
}

// Some tasks belong to the War of Alliances, others to the War of Nations.
static std::vector<const T_GVG_Task*> tasksOf(const T_GVG_TaskMake& group) {
    std::vector<const T_GVG_Task*> tasks;
    // The pointers lead into the group's own tasks, so the tables must outlive the lists and click
    // handlers that hold them.
    for (const T_GVG_Task& task : group.tasks)
        if (task.MapType == (war()->IsGVGThorns() ? 2 : 1)) tasks.push_back(&task);
    return tasks;
}

// True if at least one task of the group, among those for the present kind of war, is complete
// with its reward not yet taken. It drives the mark on the group and the one on its tab.
static bool waits(const T_GVG_TaskMake& group) {
    return std::ranges::any_of(tasksOf(group), [](const T_GVG_Task* task) {
        const GVGGuildTask* progress = progressOf(*task);
        return progress && progress->isComplete == 1 && !progress->isTaken;
    });
}

// Groups depend on the reward level of the present season and on the tab. A null table gives an
// empty list, and a group without tasks for this kind of war is left out, so each group returned
// has at least one task to show.
static std::vector<const T_GVG_TaskMake*> groupsOf(int tab) {
    std::vector<const T_GVG_TaskMake*> groups;
    const auto* all = war()->GetDB(GVG_Present)->GetTaskMakes(war()->GetSeason(GVG_Present).rewardLevel, tab);
    for (size_t i = 0; all && i < all->size(); ++i)
        if (!tasksOf((*all)[i]).empty()) groups.push_back(&(*all)[i]);
    return groups;
}

void GVGTaskFrame::RefreshTask(bool hasOtherGroups) {
    if (!IsShow()) return;
    // Both tabs are marked, not just the open one, so that a reward waiting on the other tab can
    // be seen.
    for (int tab = 1; tab <= 2; ++tab)
        Visible(FormatText("#CanvasTabs.CanvasTab_%d.IsCanWorshipImg", {tab}),
                std::ranges::any_of(groupsOf(tab), [](const auto* group) { return waits(*group); }));
    const std::vector<const T_GVG_TaskMake*> groups = groupsOf(m_tab);
    auto chosen = std::ranges::find_if(groups, [this](const auto* group) { return group->MakeId == m_group; });
    // An earlier choice survives if its group is still listed. With no groups at all, chosen is
    // the end of the list and must not be read, which is why each use below asks groups.empty()
    // first.
    if (chosen == groups.end()) chosen = groups.begin();
    // Must be settled before the lists are bound, because _fillGroup compares it with each group
    // to pick the colour and the selection picture.
    m_group = groups.empty() ? -1 : (*chosen)->MakeId;
    m_groups.BindItemDatas(std::vector(groups), !hasOtherGroups);
    m_groups.HighlightItemCell(groups.empty() ? -1 : int(chosen - groups.begin()));
    m_tasks.BindItemDatas(groups.empty() ? std::vector<const T_GVG_Task*>{} : tasksOf(**chosen));
}

void GVGTaskFrame::_fillGroup(D_Canvas& cell, const T_GVG_TaskMake* group) {
    constexpr engine::Color Chosen{255, 235, 187}, Other{92, 54, 23};
    cell.TextId("Name", group->TaskName);
    cell.Get<D_Label>("Name")->SetColor(group->MakeId == m_group ? Chosen : Other);
    cell.Visible("BkSelImg", group->MakeId == m_group);
    cell.Visible("RedIocn", waits(*group));
}

static std::string describe(const T_GVG_Task& task) {
    const auto [city, parameter] = task.TaskNum2;
    // Unless both a city and a parameter are given, the text takes TaskNum1 alone. With both, a
    // city that the tables do not know gives an empty text, and _fillTask then leaves out the
    // count too.
    if (!city || !parameter) return FormatText(GetTextInfo(u32(task.TaskDes)), {task.TaskNum1});
    const BattlePalacesMapCity* info = war()->GetDB(GVG_Present)->GetCityData(city);
    return info ? FormatText(GetTextInfo(u32(task.TaskDes)),
                             {task.TaskNum1, parameter, GetTextInfo(u32(info->CityName))})
                : "";
}

void GVGTaskFrame::_fillTask(D_Canvas& cell, const T_GVG_Task* task) {
    constexpr size_t Rewards = 6;
    const GVGGuildTask* progress = progressOf(*task);
    const bool isTaken = progress && progress->isTaken, isDone = progress && progress->isComplete == 1;
    // The server tells at once when a task is done, but its progress only when the screen opens.
    const int done = isDone ? task->TaskNum1 : progress ? int(std::min<u32>(progress->done, u32(task->TaskNum1))) : 0;
    const bool hasPoints = task->TaskNum3 > 0;  // then the task's name has less room
    cell.Visible({{"Name", !hasPoints}, {"Name2", hasPoints}, {"ShelfName", hasPoints}});
    const std::string text = describe(*task);
    // With a goal of 10, a record of 7 reads (7/10) and one of 12 is cut to (10/10). A complete
    // task reads (10/10) even if its record still says 7.
    cell.Text(hasPoints ? "Name2" : "Name", text.empty() ? "" : FormatText("%s(%d/%d)", {text, done, task->TaskNum1}));
    if (hasPoints)
        cell.Text("ShelfName", "%s(%d/%d)", FormatText(GetTextInfo(u32(task->TaskCon)), {task->TaskNum3}),
                  std::min(GetGVGPlayer()->GetTaskPoints(), task->TaskNum3), task->TaskNum3);
    for (size_t i = 0; i < Rewards; ++i) {
        const std::string place = "ItemNewCanvas" + std::to_string(i);
        // Places beyond the rewards are hidden: with two rewards, places 0 and 1 are shown and 2
        // to 5 are not.
        cell.Visible(place, i < task->TaskReward.size());
        if (i < task->TaskReward.size()) cell.Get<D_ItemNewCanvas>(place)->SetTypeResInfoBig(task->TaskReward[i]);
    }
    for (D_Control* stars : cell.Get<D_Canvas>("StarCanvs")->GetControls())
        stars->setVisible(stars->getTag() == task->TaskLv);
    // A task without a progress entry shows neither control. One with an entry shows the button
    // until the reward is taken, but it can be pressed only when the task is complete.
    cell.Visible({{"OK", isTaken}, {"Btn", progress && !isTaken}});
    cell.Enable("Btn", isDone);
    cell.Click("Btn", [this, task] {
        if (!IsPlayerRewardTypeResFull(task->TaskReward))
            ClaimUnlessStacksAreFull(
                task->TaskReward, this, [id = u16(task->TaskId1)] { RequestGVGTaskGetReward(id); }, Question_Shrinking);
    });
}
