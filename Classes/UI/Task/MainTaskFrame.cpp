#include "Classes/UI/Task/MainTaskFrame.h"

#include "Classes/DBC/StaticDB_MainTask.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Res.h"
#include "Classes/Logic/Tool_Edition.h"
#include "Classes/Logic/Tool_Effect.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/BattlePass/BPTaskFrame.h"
#include "engine/Action.h"
#include "localdata/LocalFileManager.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

constexpr int ToClaim = 34049, Claimed = 34218, ToGo = 40060;

D_ListBox* MainTaskFrame::_list() { return Get<D_ListBox>("MainCanvs.TaskCanvas.TaskListBox"); }

void MainTaskFrame::_initUI() {
    FormBase::_initUI();
    TextId("TitleLabel", 919001);
    TextId("MainCanvs.ChapterRewardCanvas.TaskLabel", 141002);
}

void MainTaskFrame::_initData() {
    FormBase::_initData();
    m_leaving = Idle;
    _list()->SetScrollEnabled(true);
    Refresh(0);
    LocalFileManager::s_pInstance->LoadCommonLoaclData();
}

void MainTaskFrame::_closeClickEvt(D_Control* control) {
    if (m_leaving != Idle) return;
    NC::Notify(4059);
    FormBase::_closeClickEvt(control);
}

void MainTaskFrame::Close(bool animated) {
    FormBase::Close(animated);
    NC::Notify(4269, true);
}

void MainTaskFrame::Refresh(int claimed) {
    if (!IsShow() || m_leaving != Idle) return;
    if (claimed) return _itemAction(claimed);
    if (const auto* chapter = StaticDB::GetMainTaskChapterInfo(my<Player_MainTask>()->GetMainTaskChapter()))
        TextId("MainCanvs.TitleCanvas.TitleLabel", chapter->ChapterName);
    _refreshTaskListBox();
    _refreshChapterRewardCanvas();
}

void MainTaskFrame::Describe(D_Canvas& canvas, const ExtBattleTask& task, const T_MainTask& info) {
    canvas.Text("TaskLabel", info.GetText());
    const bool counts = info.TaskNum1 != -1 && StaticDB::GetMainTaskNumIsVisible(info.TaskType);
    canvas.Visible("TaskNumLabel", counts);
    if (counts) canvas.Text("TaskNumLabel", "(%d/%d)", std::min(task.progress, info.TaskNum1), info.TaskNum1);
}

// ---- the tasks

void MainTaskFrame::_refreshTaskListBox() {
    const auto& tasks = my<Player_MainTask>()->GetMainTasks();
    D_ListBox& list = *_list();
    list.Build(int(tasks.size()));
    m_shown.clear();
    for (size_t i = 0; i < tasks.size(); ++i) {
        m_shown.push_back(tasks[i].id);
        _fillTask(*list.Data(int(i)), tasks[i]);
    }
}

void MainTaskFrame::_fillTask(D_Canvas& row, const ExtBattleTask& task) {
    const T_MainTask* info = my<Player_MainTask>()->GetMainTask(task.id);
    row.Visible("TaskInfoCanvs", info);
    if (!info) return;
    auto& canvas = *row.Get<D_Canvas>("TaskInfoCanvs");
    Tool_SetOpacity(&canvas, 255);  // a claim may have left it faded, and its items small
    for (D_Control* item : canvas.Get<D_Canvas>("CanvasItems")->GetControls()) item->setScale(1);
    Describe(canvas, task, *info);
    auto& text = *canvas.Get<D_Label>("TaskLabel");
    const float aside = text.getFontContentSize().width + 10 * D_UI::m_pThis->GetFixedScale();
    canvas.GetControl("TaskNumLabel")->setPositionX(text.getPosition().x + (IsArial() ? -aside : aside));
    canvas.Rewards("CanvasItems", info->TaskReward, {.gap = 6});

    canvas.Visible({{"ReceiveBtn", !task.taken}, {"OK", task.taken}});
    const bool leads = !task.done && info->Go != -1;
    canvas.TextId("ReceiveBtn.Label", leads ? ToGo : ToClaim);
    canvas.Enable("ReceiveBtn", task.done || leads);
    canvas.Click("ReceiveBtn", [this, leads, id = task.id, go = info->Go] {
        if (m_leaving != Idle) return;
        leads ? BPTaskFrame::DoGo(go) : _claim(Claim_Task, id);
    });
}

// ---- the chapter

void MainTaskFrame::_refreshChapterRewardCanvas() {
    auto* player = my<Player_MainTask>();
    const auto* chapter = StaticDB::GetMainTaskChapterInfo(player->GetMainTaskChapter());
    auto& canvas = *Get<D_Canvas>("MainCanvs.ChapterRewardCanvas");
    if (chapter) canvas.Rewards("CanvasItems", chapter->ChapterReward, {.gap = 6});
    const bool isTaken = player->IsChapterRewardTaken();
    canvas.TextId("ReceiveBtn.Label", isTaken ? Claimed : ToClaim);
    canvas.Enable("ReceiveBtn", !isTaken && std::ranges::all_of(player->GetMainTasks(), &ExtBattleTask::taken));
    canvas.Click("ReceiveBtn", [this, player] {
        if (m_leaving == Idle) _claim(Claim_Chapter, player->GetMainTaskChapter());
    });
}

void MainTaskFrame::_claim(E_MainTaskClaim kind, int id) {
    auto* player = my<Player_MainTask>();
    const bool isChapter = kind == Claim_Chapter;
    const auto* chapter = StaticDB::GetMainTaskChapterInfo(player->GetMainTaskChapter());
    const T_MainTask* task = isChapter ? nullptr : player->GetMainTask(id);
    if (!chapter || (!isChapter && !task)) return;
    if (IsPlayerRewardTypeResAndItemFull(isChapter ? chapter->ChapterReward : task->TaskReward)) return;
    if (isChapter) NC::Notify(4057, std::to_string(id) + "Claim");
    player->MyRequestTaskReward(kind, id);
}

// ---- a claimed task: its rewards pop, the rest of it fades, the others close up

void MainTaskFrame::_itemAction(int task) {
    const auto row = std::ranges::find(m_shown, task);
    if (row == m_shown.end()) return Refresh(0);
    m_leaving = int(row - m_shown.begin());
    _list()->SetScrollEnabled(false);
    D_Canvas* canvas = _list()->Data(m_leaving);
    const auto& items = canvas->Get<D_Canvas>("TaskInfoCanvs.CanvasItems")->GetControls();
    for (D_Control* item : items) {
        item->setAnchor({0.5f, 0.5f});
        Tool_scaleAction(item, 1);
    }
    canvas->runAction(act::sequence({act::delay(1), act::call(this, &MainTaskFrame::_hideAction)}));
}

void MainTaskFrame::_hideAction() {
    D_Canvas* row = m_leaving < _list()->Count() ? _list()->Data(m_leaving) : nullptr;
    if (!row) return _MoveListFinish();
    row->runAction(
        act::sequence({act::during(0.2f, [row](float progress) { Tool_SetOpacity(row, u8(255 * (1 - progress))); }),
                       act::call(this, &MainTaskFrame::_listAction)}));
}

void MainTaskFrame::_listAction() {
    Tool_listAction(_list(), m_leaving, 0.2f, {this, &MainTaskFrame::_MoveListFinish});
}

void MainTaskFrame::_MoveListFinish() {
    m_leaving = Idle;
    Refresh(0);
    _list()->SetScrollEnabled(true);
}
