/*
 * Fills a screen's task list and chapter canvas, and animates a claimed task out of the list.
 * Refresh(0) rebuilds both; Refresh with a task id starts the chain _itemAction, _hideAction,
 * _listAction, _MoveListFinish, which ends in Refresh(0). m_leaving holds the leaving row and
 * doubles as the lock: unless it is Idle, further refreshes and clicks on buttons or rewards are
 * ignored. m_shown maps rows to task ids, because the player's tasks may have changed by the time
 * the claimed row is looked up.
 */
#include "Classes/UI/Task/MainTaskList.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_MainTask.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Task/Player_MainTask.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "Classes/UI/Task/TaskPlace.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "platform/Track.h"
#include "uitoolkit/D_ListBox.h"

using namespace engine;

constexpr int RewardPlaces = 5;

D_ListBox& MainTaskList::_list() const { return *m_screen->Get<D_ListBox>(m_listPath); }
void MainTaskList::SetScrollEnabled(bool enabled) { _list().SetScrollEnabled(enabled); }

void MainTaskList::Reset() {
    m_leaving = Idle;
    SetScrollEnabled(true);
}

void MainTaskList::Refresh(int claimed) {
    // Nothing is lost by skipping: _MoveListFinish refreshes from the current data.
    if (IsMoving()) return;
    if (claimed) return _itemAction(claimed);
    // The old arrow has to go first, as _pointAt keeps an existing one. Then the tasks come before
    // the chapter, so a task's button gets the arrow if one is usable.
    _removeArrow();
    // Kept during a guide, so that AwaitsArrow can turn true once the guide is over.
    if (!StepManager::m_pThis->IsGuide()) m_hasClaimedChapter = false;
    _refreshTaskListBox();
    _refreshChapterRewardCanvas();
}

void MainTaskList::Describe(D_Canvas& canvas, const ExtBattleTask& task, const T_MainTask& info) {
    canvas.Text("TaskLabel", info.GetText());
    const bool counts = info.TaskNum1 != -1 && StaticDB::GetMainTaskNumIsVisible(info.TaskType);
    canvas.Visible("TaskNumLabel", counts);
    // Progress beyond the target is capped: 12 of 10 reads "(10/10)".
    if (counts) canvas.Text("TaskNumLabel", "(%d/%d)", std::min(task.progress, info.TaskNum1), info.TaskNum1);
}

// ---- the tasks

void MainTaskList::_showRewards(D_Canvas& canvas, const std::vector<TypeResInfoBig>& rewards) {
    constexpr int AsPlain = 1;
    canvas.Rewards("CanvasItem_%d", rewards);
    // Places count from 1 and rewards from 0. The limit keeps n - 1 within the rewards: two
    // rewards fill two places, seven fill five.
    canvas.ForEach("CanvasItem_%d", 1, std::min(RewardPlaces, int(rewards.size())), [&](D_Canvas& place, int n) {
        // Copies the reward, since the callback outlives this call.
        const auto explain = [this, reward = rewards[size_t(n - 1)]](D_Control*) {
            if (!IsMoving()) ShowRewardPopInfo(reward, m_screen, AsPlain);
            return true;
        };
        ItemIn(place, true).SetCallback(explain, true);
    });
}

void MainTaskList::_refreshTaskListBox() {
    const auto& tasks = my<Player_MainTask>()->GetMainTasks();
    _list().Build(int(tasks.size()));
    m_shown.clear();
    for (size_t i = 0; i < tasks.size(); ++i) {
        // Has to stay in step with the rows, as _itemAction takes the position found here as the
        // row.
        m_shown.push_back(tasks[i].id);
        _fillTask(*_list().Data(int(i)), tasks[i]);
    }
}

void MainTaskList::_fillTask(D_Canvas& row, const ExtBattleTask& task) {
    const T_MainTask* info = my<Player_MainTask>()->GetMainTask(task.id);
    row.Visible("TaskInfoCanvs", info);
    if (!info) return;
    auto& canvas = *row.Get<D_Canvas>("TaskInfoCanvs");
    Tool_SetOpacity(&canvas, 255);  // a claimed task may have left the row faded, and its items small
    canvas.ForEach("CanvasItem_%d", 1, RewardPlaces, [](D_Canvas& item, int) { item.setScale(1); });
    Describe(canvas, task, *info);
    PlaceAfter(canvas.Get("TaskLabel"), canvas.Get("TaskNumLabel"), 10);
    _showRewards(canvas, info->TaskReward);

    canvas.Visible({{"ReceiveBtn", !task.taken}, {"OK", task.taken}});
    // Three cases: a done task can be claimed; an open one with a destination leads there; an open
    // one without it shows a disabled claim button.
    const bool leads = !task.done && info->Go != -1;
    canvas.TextId("ReceiveBtn.BtnLabel", leads ? Phrase::GoThere : Phrase::Claim);
    canvas.Enable("ReceiveBtn", task.done || leads);
    // Captures the id by value, as the task itself may be gone or changed when the button is
    // clicked.
    const auto click = [this, leads, id = task.id, info] {
        if (IsMoving()) return;
        PlayClickSound();
        if (!leads) return _receviedBtnClick(Claim_Task, id);
        _removeArrow();
        GoToTask(*info, m_screen);
    };
    canvas.Click("ReceiveBtn", click, Audio_None);
    // Read before _pointAt, which may set m_arrow: no arrow before and one after means that this
    // row got it.
    const bool isFirst = !m_arrow;
    if (!task.taken && (task.done || leads)) _pointAt(canvas.Get("ReceiveBtn"));
    row.setZ(isFirst && m_arrow);  // the arrow's hand reaches into the next row, so this row has to be drawn above
}

// ---- the chapter

void MainTaskList::_refreshChapterRewardCanvas() {
    auto* player = my<Player_MainTask>();
    const auto* chapter = StaticDB::GetMainTaskChapterInfo(player->GetMainTaskChapter());
    auto& canvas = *m_screen->Get<D_Canvas>(m_chapterPath);
    if (chapter) _showRewards(canvas, chapter->ChapterReward);
    const bool isTaken = player->IsChapterRewardTaken();
    // Tests taken, not done: each task's own reward has to be claimed first. An empty task list
    // passes the test too.
    const bool isReady = !isTaken && std::ranges::all_of(player->GetMainTasks(), &ExtBattleTask::taken);
    canvas.TextId("ReceiveBtn.BtnLabel", isTaken ? Phrase::Claimed : Phrase::Claim);
    canvas.Enable("ReceiveBtn", isReady);
    const auto click = [this, player] {
        if (IsMoving()) return;
        PlayClickSound();
        _receviedBtnClick(Claim_Chapter, player->GetMainTaskChapter());
    };
    canvas.Click("ReceiveBtn", click, Audio_None);
    if (isReady) _pointAt(canvas.Get("ReceiveBtn"));
}

// The id is a task's or a chapter's, depending on kind. A missing chapter entry stops both kinds
// of claim.
void MainTaskList::_receviedBtnClick(E_MainTaskClaim kind, int id) {
    auto* player = my<Player_MainTask>();
    const bool isChapter = kind == Claim_Chapter;
    const auto* chapter = StaticDB::GetMainTaskChapterInfo(player->GetMainTaskChapter());
    const T_MainTask* task = isChapter ? nullptr : player->GetMainTask(id);
    if (!chapter || (!isChapter && !task)) return;
    const std::vector<TypeResInfoBig>& rewards = isChapter ? chapter->ChapterReward : task->TaskReward;
    // ClaimUnlessStacksAreFull tests just the stacks, so full resources have to be refused here.
    if (IsPlayerRewardTypeResFull(rewards)) return;
    _removeArrow();
    // May run later, after the player's answer, so the values it uses are copied rather than
    // referenced.
    ClaimUnlessStacksAreFull(rewards, m_screen, [=, this] {
        m_hasClaimedChapter = isChapter;
        if (isChapter) NC::Notify(Track::ChapterClaimed, std::to_string(id) + "Claim");
        player->MyRequestTaskReward(kind, id);
        // In the collection, claiming the chapter closes the whole screen; a MainTaskFrame stays
        // open.
        if (isChapter && m_screen == TaskCollectionFrame::m_pThis.existing()) m_screen->Close(false);
    });
}

// ---- the arrow

void MainTaskList::_pointAt(D_Control* button) {
    constexpr int Arrow = 20103, LastWithArrow = 5;
    // The first caller wins, and from chapter 6 on there is no arrow.
    if (m_arrow || my<Player_MainTask>()->GetMainTaskChapter() > LastWithArrow) return;
    m_arrow = StepManager::m_pThis->IsGuide() ? nullptr : NodeManager::GetInstance()->GetNode(Arrow, 1);
    if (!m_arrow) return;
    // The middle of the button: 120 by 40 gives (60, 20).
    m_arrow->setPosition(button->_width() / 2, button->_height() / 2);
    m_arrow->Play(0);
    m_arrow->PlayWithoutMap();
    m_arrow->setAnchor({});
    button->addChild(m_arrow);
}

bool MainTaskList::AwaitsArrow() const {
    return m_hasClaimedChapter && !m_arrow && !IsMoving() && !StepManager::m_pThis->IsGuide();
}

void MainTaskList::_removeArrow() {
    // Detaches the arrow from its button before the pointer is dropped; otherwise the button would
    // keep showing it.
    if (m_arrow) m_arrow->removeFromParent();
    m_arrow = nullptr;
}

// ---- a claimed task: its rewards light up, the row fades, and the rows below move up

void MainTaskList::_itemAction(int task) {
    constexpr float Lower = 3;
    // With a pop of 0.5 seconds the wait is 0.31, with 1 second 0.61.
    const float popped = 0.6f * m_pop + 0.01f;  // the rewards are gone by then
    const auto found = std::ranges::find(m_shown, task);
    if (found == m_shown.end()) return;
    const int leaving = int(found - m_shown.begin());
    // m_leaving is not set yet, so this Refresh isn't blocked.
    if (!_list().Data(leaving)->getParent()) return Refresh(0);  // a row out of sight wouldn't move
    // From here on the list counts as moving, until Reset.
    m_leaving = leaving;
    SetScrollEnabled(false);
    PlayRewardFlyEffect(_list(), m_leaving, Lower);
    D_Canvas* row = _list().Data(m_leaving);
    row->ForEach("TaskInfoCanvs.CanvasItem_%d", 1, RewardPlaces,
                 [this](D_Canvas& item, int) { Tool_scaleAction(&item, m_pop); });
    // Runs on the row itself, which is why a row without a parent was turned away above.
    row->runAction(act::sequence({act::delay(popped), act::call([this] { _hideAction(); })}));
}

void MainTaskList::_hideAction() {
    // The list may have become shorter during the wait; then there is no row to fade, and the
    // chain ends early.
    D_Canvas* row = m_leaving < _list().Count() ? _list().Data(m_leaving) : nullptr;
    if (!row) return _MoveListFinish();
    // Fades over 0.2 seconds: at half the time the opacity is 127. The rows below move only after
    // that.
    row->runAction(
        act::sequence({act::during(0.2f, [row](float progress) { Tool_SetOpacity(row, u8(255 * (1 - progress))); }),
                       act::call([this] { _listAction(); })}));
}

void MainTaskList::_listAction() {
    if (!IsMoving()) return _MoveListFinish();  // the screen was closed and opened again meanwhile
    Tool_listAction(&_list(), m_leaving, 0.2f, {this, &MainTaskList::_MoveListFinish});
}

void MainTaskList::_MoveListFinish() {
    // Has to precede Refresh, which does nothing while a row is leaving.
    Reset();
    Refresh(0);
}
