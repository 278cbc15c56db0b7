/*
 * Shows the tasks of one tab at a time, with their progress and the buttons to go to them or claim
 * them. Refresh redraws the top, the tabs and the tasks, while _selectTab redraws just the last
 * two. Both work from m_tab, which also decides which of two lists is visible. A claim notes its
 * task and tab and sends a request; PlayGetReward later uses these notes to find the row, plays
 * the effect there and then refreshes the whole pass.
 */
#include "Classes/UI/BattlePass/BPTaskFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/BattlePass/BPTop.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Task/TaskPlace.h"
#include "engine/Action.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

// Tabs run from 0 to LastTab: 0 is the day, 1 to 4 are the stages and 5 is the last group. Tasks
// is the number of rows built in each list, so further tasks would not be shown.
constexpr int LastTab = 5, Tasks = 5;
static bool isStage(int tab) { return tab > 0 && tab < LastTab; }
constexpr const char *Plain = "#ListViewReward0", *OfStages = "#ListViewReward1";  // the tasks
static Player_BattlePass& pass() { return *Player_BattlePass::m_pThis.get(); }

// The three buttons above: tasks of the day, of the stages, and the last ones. The stages have tabs of their own below.
static const std::pair<const char*, int> s_groups[] = {
    {"#CanvasTabs.BtnStage0", 0}, {"#CanvasTabs.BtnStage1", 1}, {"#CanvasTabs.BtnStage2", LastTab}};

void BPTaskFrame::_initUI() {
    BindPassTop(*this, false);
    for (const auto& [button, tab] : s_groups) Click(button, [this, tab = tab] { _selectTab(tab); });
    auto* stages = Get<D_ListBox>("#ListTabs");
    // One cell for each stage: cell i belongs to tab i + 1, here and in _showTabs.
    stages->Build(LastTab - 1);
    for (int i = 0; i < stages->Count(); ++i) stages->Data(i)->Click("CavnasTab", [this, i] { _selectTab(i + 1); });
    for (const char* list : {Plain, OfStages}) Get<D_ListBox>(list)->Build(Tasks);
}

void BPTaskFrame::_initData() { Refresh(); }

// Goes back to the tasks of the day, so the next opening does not start on the tab left behind.
void BPTaskFrame::Close(bool animated) {
    m_tab = 0;
    BaseSubFrame::Close(animated);
}

void BPTaskFrame::Refresh() {
    if (!IsShow()) return;
    ShowPassTop(*this);
    _showTabs();
    _showTasks(m_tab == 0 && !pass().GetBPInfo().isGuideDone);
}

void BPTaskFrame::_selectTab(int tab) {
    constexpr int Locked = 128058;
    // The present tab is sorted out first and gives no message. With 2 stages open, tabs 1 and 2
    // can be chosen and 3 and 4 are refused; tabs 0 and 5 are never locked.
    if (tab == m_tab || Refuse(isStage(tab) && pass().GetBPInfo().stages < tab, Locked)) return;
    m_tab = tab;
    _showTabs();
    _showTasks(false);
}

void BPTaskFrame::_showTabs() {
    constexpr int FirstStage = 128050;
    const engine::Color chosen = IsArial() ? engine::Color{152, 88, 32} : engine::Color{255, 251, 226};
    const TabPictures group{"ImageBg", "ui/res/BattlePass/BP_13.png", "ui/res/BattlePass/BP_14.png",
                            TabNames{chosen, {134, 86, 56}, true}},
        stage{"ImageBkg", "ui/res/BattlePass/BP_22.png", "ui/res/BattlePass/BP_23.png",
              TabNames{chosen, {85, 44, 11}, true}};
    for (const auto& [button, tab] : s_groups) {
        // The middle button carries tab 1 but stands for all stages, so it is lit on tab 3 too.
        const bool isChosen = tab == m_tab || (isStage(tab) && isStage(m_tab));
        bool waits = pass().IsBPTasRedByType(tab);
        // Adds the marks of stages 2 to 4 to the middle button; for the other two buttons the loop
        // does not run.
        for (int other = 2; isStage(tab) && other < LastTab; ++other) waits |= pass().IsBPTasRedByType(other);
        auto& canvas = *Get<D_Canvas>(button);
        group(&canvas, isChosen);
        canvas.Visible("ImageRed", waits);
    }
    auto* stages = Get<D_ListBox>("#ListTabs");
    stages->setVisible(isStage(m_tab));
    for (int i = 0; i < stages->Count(); ++i) {
        const int tab = i + 1;
        auto& cell = *stages->Data(i)->Get<D_Canvas>("CavnasTab");
        cell.TextId("Label", FirstStage + i);
        stage(&cell, tab == m_tab);
        cell.Visible("ImageRed", pass().IsBPTasRedByType(tab));
        for (const char* ground : {"ImageBkg", "ImageNormal", "ImageSelected"})  // layouts have the first or the others
            if (D_Control* part = cell.GetControl(ground)) part->SetGray(pass().GetBPInfo().stages < tab);
    }
}

// Until the guide has explained the tasks, only the first one is shown, as a finished task. Who taps the tabs sees all.
void BPTaskFrame::_showTasks(bool isGuided) {
    static const std::vector<BattlePassTask> none;
    const auto* listed = pass().GetBPExtTaskByIndex(m_tab);
    // A copy, because the guide's task may replace the list below and the player's own data must
    // stay as it is.
    std::vector<BattlePassTask> tasks = listed ? *listed : none;
    if (isGuided) {
        const int first = StaticDB::GetBPTaskSettings().AppointTask;
        const T_BPTask* task = pass().GetBPTaskById(m_tab, first);
        // If the first task is not found, the row stays hidden, as the loop below looks it up in
        // the same way.
        tasks = {{task ? task->Condition_Num : 1, u16(first), 1, 0, 0}};
    }
    Visible({{Plain, !isStage(m_tab)}, {OfStages, isStage(m_tab)}});
    D_ListBox* rows = _shownTasks();
    for (int i = 0; i < rows->Count(); ++i) {
        // Rows beyond the list are hidden, and so is one whose task is unknown; the rows after it
        // do not move up.
        const T_BPTask* task = i < int(tasks.size()) ? pass().GetBPTaskById(m_tab, tasks[i].id) : nullptr;
        rows->Data(i)->setVisible(task);
        if (task) _showTask(*rows->Data(i), *task, tasks[i]);
    }
}

D_ListBox* BPTaskFrame::_shownTasks() { return Get<D_ListBox>(isStage(m_tab) ? OfStages : Plain); }

void BPTaskFrame::_showTask(D_Canvas& row, const T_BPTask& task, const BattlePassTask& state) {
    constexpr int Go = 37217;
    // At least 1, so that the division for the bar cannot be by zero. A progress of 3 with a goal
    // of 4 fills 0.75 of it.
    const int goal = std::max(task.Condition_Num, 1);
    row.Text("LabelNum", "%d", task.BpExp);
    row.TextId("LabelInfo", task.TextID, task.Condition_Num);
    row.Text("Pross.LabelBar", "%d/%d", state.progress, goal);
    row.Get<D_ProgressEx>("Pross.LoadingBar")->SetPlanValue(float(state.progress) / float(goal));
    // One button takes the other's place once the task is done. After the claim BtnGet stays
    // visible and its label says so.
    row.Visible({{"BtnGo", !state.done}, {"BtnGet", state.done}});
    row.Enable("BtnGo", task.GO);
    row.TextId("BtnGo.Label", Go);
    row.Enable("BtnGet", state.IsClaimable());
    row.TextId("BtnGet.Label", state.taken ? Phrase::Claimed : Phrase::Claim);
    // The handlers copy the numbers they need and so hold no reference to task after this method
    // returns.
    row.Click("BtnGo", [place = task.GO] { DoGo(place); });
    row.Click("BtnGet", [this, id = task.TaskID] { _claim(id); });
    // PlayGetReward recognises the claimed row by this tag.
    row.setTag(task.TaskID);
}

void BPTaskFrame::DoGo(int place) { GoToPlace(place, {.caller = BPSubFrame::m_pThis, .table = Table_Pass}); }

// ---- claims

void BPTaskFrame::_claim(int task) {
    // Noted before either request goes out, since the guide's branch returns early.
    m_claimedTask = task;
    m_claimedTab = m_tab;
    const bool isGuided = !pass().GetBPInfo().isGuideDone && StepManager::m_pThis->GetCurrent() == Guide_BattlePass;
    if (isGuided && m_tab == 0) return RequestBPTask(0, task, 0);  // the guide's task
    // The second argument is the group, not the tab: tabs 1 to 4 give 1, tab 5 gives 2 and tab 0
    // gives 0.
    RequestBPTask(task, isStage(m_tab) ? 1 : m_tab == LastTab ? 2 : 0, 0);
}

void BPTaskFrame::PlayGetReward() {
    constexpr int Taken = 443;
    constexpr float DrawnFor = 920;  // width of a row
    const auto refresh = [] { BPSubFrame::m_pThis->Refresh(); };
    if (!IsShow() || m_tab != m_claimedTab) return refresh();  // the player has opened another tab by now
    D_ListBox* rows = _shownTasks();
    for (int i = 0; i < rows->Count(); ++i) {
        D_Canvas* row = rows->Data(i);
        // A hidden row keeps the tag of the task it last showed, so the tag alone is not enough.
        if (row->getTag() != m_claimedTask || !row->isVisible()) continue;
        _stopUIEffect(row);
        const int light = _playUIEffect(Taken, row);
        // Fits the effect to the row: a row 1380 wide scales it by 1.5.
        if (engine::Node* node = UIEffectPlayer::GetInstance()->getChild(light))
            node->setScale(float(row->_width()) / DrawnFor);
        // Cancels a refresh still waiting on this row, so that one is left. The delay lets the
        // effect be seen before the rows are redrawn.
        row->stopAllActions();
        return void(row->runAction(act::sequence({act::delay(0.3f), act::call(refresh)})));
    }
}
