// The tasks that lead a new player: an entry, and below it a list of open tasks, which folds.
#include "Classes/DBC/StaticDB_MainTask.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Task/Player_MainTask.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideHand.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "Classes/UI/Task/MainTaskFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "engine/Action.h"
#include "map/INode.h"
#include "platform/Track.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

constexpr Color ToClaim{255, 217, 37}, ToDo{214, 214, 214};

// The host is tested first because the canvas is used without a null check. Most task methods rely
// on this test before touching their controls.
bool MainUIStyleBaseFrame::_hasTaskEntry() { return _isHostShown() && Get("#MainTaskCanvas")->isVisible(); }

void MainUIStyleBaseFrame::_refreshMainTaskCanvas() {
    if (!_isHostShown()) return;
    _showEntry("#MainTaskCanvas", Player_Power::m_pThis->CheckFeatureUIOpen(Entry_MainTask, false));
    Visible("#MainTaskCanvasBody", false);
    _refreshGlow("#MainTaskCanvas");
}

// The argument is there to fit the event and is ignored; the mark follows the number of unclaimed
// completed tasks.
void MainUIStyleBaseFrame::_setMainTipVisible(bool) {
    if (_hasTaskEntry()) _refreshRedTip("#MainTaskCanvas", TaskCollectionFrame::m_pThis->GetUnclaimedTaskCompleted());
}

void MainUIStyleBaseFrame::_setTaskBoxEnabled(bool enabled) {
    if (D_Control* list = _isBuilt() ? GetControl("#TaskListBox") : nullptr) list->SetEnabled(enabled);
}

// ---- folding

void MainUIStyleBaseFrame::_refreshMainTask(bool unfold) {
    constexpr float Seconds = 0.15f, Small = 0.5f;
    // Running reward effects are stopped even if there is no entry to refresh, since folding or
    // rebuilding would pull their cells away.
    _clearMainTaskEffect();
    if (!_hasTaskEntry()) return;
    const bool isOpen = my<Player_MainTask>()->IsMainTaskOpen();
    // A request to unfold is turned into folding while the main tasks are not open, and the toggle
    // button is hidden as well.
    unfold = unfold && isOpen;
    D_Control* panel = Get("#TaskCanvas");
    // An earlier fold may still be running, and its final hide would otherwise make a freshly
    // unfolded panel vanish.
    panel->stopAllActions();
    _setMainTipVisible(true);
    Visible({{"#ButtonMainTaskToggle", isOpen},
             {"#ButtonMainTaskToggle.ImageUp", unfold},
             {"#ButtonMainTaskToggle.ImageDown", !unfold}});
    if (unfold) {
        // The panel must be visible before the list is refreshed, because _refreshMainTaskListBox
        // leaves a hidden panel alone.
        panel->setVisible(true);
        panel->setScale(Small);
        panel->runAction(act::together({act::scaleTo(Seconds, 1), act::fadeIn(Seconds)}));
        return _refreshMainTaskListBox();
    }
    // Shrinking and fading run side by side for 0.15 seconds, and the hide follows them, so the
    // panel counts as visible until the end.
    panel->runAction(
        act::sequence({act::together({act::scaleTo(Seconds, Small), act::fadeOut(Seconds)}), act::hide()}));
}

void MainUIStyleBaseFrame::_onClickButtonMainTaskToggle() {
    // Read before the refresh, which changes it.
    const bool unfolds = !Get("#TaskCanvas")->isVisible();
    _refreshMainTask(unfolds);
    if (unfolds) _hideTipBtn(false);
}

void MainUIStyleBaseFrame::_onClickMainTask(D_Control* entry) {
    NC::Notify(Track::MainTaskOpened);
    if (!_isButtonClickedToday(entry->getTag())) {
        _setButtonClickedToday(entry->getTag());
        // The day's tap is recorded first, so that this refresh works out the glow with it.
        _refreshMainTaskCanvas();
    }
    _openMainTasks();
    NC::Notify(Track::TouchedTasks);
}

void MainUIStyleBaseFrame::_openMainTasks() {
    _removeTaskHand();
    TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Main);
    // The list folds because the collection now shows the same tasks.
    _refreshMainTask(false);
}

// ---- the list: all tasks are cells in a single row of the list box, the first task at the top

void MainUIStyleBaseFrame::_refreshMainTaskListBox() {
    if (!_hasTaskEntry()) return;
    _setMainTipVisible(true);
    auto* box = Get<D_ListBox>("#TaskListBox");
    if (!Get("#TaskCanvas")->isVisible() || !box) return;
    // The box needs a single row, built on first use; later refreshes reuse it and its cells.
    if (!box->Count()) box->Build(1);
    D_Canvas& cells = *box->Data(0);
    // Hides the template and any cells left from a longer list. Those needed are shown again when
    // they are filled.
    for (D_Control* cell : cells.GetControls()) cell->setVisible(false);

    auto* player = my<Player_MainTask>();
    const auto& tasks = player->GetMainTasks();
    // Counts the tasks whose reward was not taken. The loop below reads that many from the front
    // of the list, so untaken tasks have to stand before taken ones.
    const int waiting = int(std::ranges::count(tasks, 0, &ExtBattleTask::taken));
    float y = 0;
    // Heights add up from the bottom, so the last task is placed first at y 0 and the first task
    // ends up on top. A task without data takes no room.
    for (int i = waiting - 1; i >= 0; --i)
        if (const T_MainTask* info = player->GetMainTask(tasks[i].id)) y += _fillTaskCell(cells, i, y, &tasks[i], info);
    if (!waiting) y = _fillTaskCell(cells, 0, 0, nullptr, nullptr);
    // The size is set after the loop, when the sum of the cell heights is known.
    cells.setContentSize({float(cells._width()), y});
    box->SetViewSize(cells.getContentSize());

    constexpr float Least = 0.5f;
    D_Control* ground = GetControl("#MainTaskCanvas.ImgBk");  // some layouts put the list's ground into the entry
    if (!ground) ground = Get("#TaskCanvas.ImgBk");
    // Anchored at its top left corner, the ground shrinks from below and stays aligned with the
    // top of the list.
    ground->setAnchor({0, 1});
    // In a box 400 high, tasks of 300 scale the ground to 0.75. Tasks of 100 would give 0.25 and
    // are held at 0.5, tasks of 600 at 1.
    ground->setScaleY(std::clamp(y / float(box->_height()), Least, 1.f));
}

// Returns the cell's height. Without a task, the cell tells that the chapter's reward is ready.
float MainUIStyleBaseFrame::_fillTaskCell(D_Canvas& cells, int number, float y, const ExtBattleTask* task,
                                          const T_MainTask* info) {
    constexpr int ChapterDone = 141001;
    const std::string name = std::to_string(number);
    // Cells are named by their place in the list, so a refresh finds and refills them; only new
    // places clone the template.
    auto* cell = dynamic_cast<D_Canvas*>(cells.GetControl(name));
    if (!cell) {
        cell = static_cast<D_Canvas*>(cells.Get<D_Canvas>("TaskInfoCanvs")->Clone());
        cells.Append(cell, name);
    }
    cell->setVisible(true);
    cell->setPosition(0, y);
    const bool isDone = task && task->done;
    // The tag carries the id of a finished task to the click handler; 0 stands for an unfinished
    // one or the chapter's cell.
    cell->setTag(isDone ? task->id : 0);
    cell->OnClick([this](D_Control* cell) { _mainTaskRewardClick(cell->getTag()); }, Audio_None);
    cell->Visible({{"TaskNumLabel", false}, {"Reward", isDone}});
    task ? MainTaskFrame::Describe(*cell, *task, *info) : cell->TextId("TaskLabel", ChapterDone);

    const float scale = D_UI::m_pThis->GetFixedScale(), below = (task ? 25 : 5) * scale,
                around = (task ? 54 : 40) * scale;
    auto& text = *cell->Get<D_Label>("TaskLabel");
    text.SetColor(isDone ? ToClaim : ToDo);
    // Measured after the text was set, since the height depends on it. At scale 1 a task text 40
    // high is centered at 25 + 20 = 45 in a cell of 40 + 54 = 94; the chapter's cell gives 25 and
    // 80.
    const float height = text.getFontContentSize().height;
    text.setPositionY(below + height / 2);
    cell->setContentSize({float(cell->_width()), height + around});
    return height + around;
}

void MainUIStyleBaseFrame::_mainTaskRewardClick(int done) {
    // A touch counts only if the list box regards it as a click.
    if (!Get<D_ListBox>("#TaskListBox")->IsClicked()) return;
    // Tag 0 has nothing to claim, so the task collection opens instead.
    if (!done) return _openMainTasks();
    auto* player = my<Player_MainTask>();
    const T_MainTask* info = player->GetMainTask(done);
    // No request is sent while the reward would not fit, so the task stays claimable.
    if (info && !IsPlayerRewardTypeResAndItemFull(info->TaskReward)) player->MyRequestTaskReward(Claim_Task, done);
}

// ---- a claimed reward flies into the bag

void MainUIStyleBaseFrame::_playMainTaskEffect(u32 task) {
    constexpr int Flight = 161, Arrival = 208;
    _clearMainTaskEffect();
    auto* box = _hasTaskEntry() ? Get<D_ListBox>("#TaskListBox") : nullptr;
    D_Control* bag = GetControl("#BagHouseBtnCanvas");
    // The effect needs a cell to start from and the bag to fly to. If either can't be seen or
    // found, it is left out.
    if (!box || !box->Count() || !Get("#TaskCanvas")->isVisible() || !bag) return;
    Get("#TaskCanvas")->stopAllActions();
    for (D_Control* cell : box->Data(0)->GetControls()) {
        // Hidden cells may still carry the id of an earlier task, so visibility is tested along
        // with the tag.
        if (!cell->isVisible() || cell->getTag() != int(task)) continue;
        auto* effects = UIEffectPlayer::GetInstance();
        D_Control* reward = static_cast<D_Canvas*>(cell)->Get("Reward");
        const int flight = effects->PlayEffect(Flight, bag->getParent(), reward, {}, 0, bag);
        effects->AddTexture(flight, "ui/res/mainnew/taskreward.png", 0.5f * D_UI::m_pThis->GetFixedScale());
        // Both effects are remembered, so that _clearMainTaskEffect can stop them before the next
        // one starts or the list folds.
        m_taskEffects = {flight, effects->PlayEffect(Arrival, bag)};
        return;
    }
}

void MainUIStyleBaseFrame::_clearMainTaskEffect() {
    // The list is emptied first, which makes repeated calls harmless.
    for (int effect : std::exchange(m_taskEffects, {})) UIEffectPlayer::GetInstance()->StopEffect(effect);
}

// ---- in the first chapters a hand points at a reward that can be claimed

void MainUIStyleBaseFrame::_checkShowTaskHand() {
    constexpr int LastWithHand = 5;
    constexpr Point Tip(36, 36);
    // A guide or an open pop-up has priority over the hand. Chapter 5 is the last that gets one,
    // and at least one task must be claimable.
    const bool isWanted = _hasTaskEntry() && !StepManager::m_pThis->IsGuide() && !FrameManager::m_pThis->IsShowPop() &&
                          my<Player_MainTask>()->GetMainTaskChapter() <= LastWithHand &&
                          std::ranges::any_of(my<Player_MainTask>()->GetMainTasks(), &ExtBattleTask::IsClaimable);
    if (!isWanted) return _removeTaskHand();
    // The hand stays once it is shown; without this test a repeated check would stack another on
    // top.
    if (m_taskHand) return;
    D_Control& entry = *Get("#MainTaskTip");
    m_taskHand = GuideHand(entry.toWorld(Tip)).Show(entry, Tip);
}

void MainUIStyleBaseFrame::_removeTaskHand() {
    // The pointer is cleared after the removal, so that a later check can show a new hand.
    if (m_taskHand) m_taskHand->removeFromParent();
    m_taskHand = nullptr;
}
