#include "Classes/UI/Task/TaskCollectionFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_MainTask.h"
#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/DBC/StaticDB_Task.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Logic/Task/Player_MainTask.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "platform/Track.h"
#include "uitoolkit/D_ListBox.h"

constexpr int Pages = 4, AdScene = 11;

// Canvases such as "TaskCanvs_%d" belong to the page with that number.
std::string TaskCollectionFrame::_page(const char* name) const { return "MainCanvas." + FormatText(name, {m_page}); }

void TaskCollectionFrame::_initUI() {
    _bindTabClick("MainCanvas.MenuList", [this](D_Control* tab) {
        m_page = tab->getTag();
        _refreshMenu();
    });
    m_achievements.Bind(this, "MainCanvas.TaskCanvs_1.TaskInfoListBox", &TaskCollectionFrame::_fillAchievement);
    m_chests.OnClick(this, &TaskCollectionFrame::_onClickAchievementBox);
    m_chests.Bind(this, "MainCanvas.BottomCanvas_Achievement.Chests.ListBox", &TaskCollectionFrame::_fillChest);
    m_dailyList.Bind(this, "MainCanvas.TaskCanvs_2.CashRewardListBox", &TaskCollectionFrame::_fillDaily);

    const std::string board = "MainCanvas.TaskCanvs_0.InfoCanvs.", below = "MainCanvas.BottomCanvas_0.";
    Click(board + "GoCanvas", &TaskCollectionFrame::_doGoUp);
    Click(board + "GetCanvas", &TaskCollectionFrame::_doGetUp);
    Click(board + "NeedCanvas", &TaskCollectionFrame::_doNeedUp);
    Click(board + "btnEx", [this] { Visible("MainCanvas.DesTipsBox", true); });
    Click("MainCanvas.DesTipsBox", [this] { Visible("MainCanvas.DesTipsBox", false); });
    Click(below + "FinishCanvas", &TaskCollectionFrame::_doFinishComplete);
    Click("MainCanvas.RefreshTaskCanvas.OpenCanvas",
          [this] { AlertFrame::m_pThis->Show(Alert_RefreshTasks, {m_wait}, this); });
    Click("MainCanvas.OpenRewardCanvas.OpenCanvas",
          [] { AlertFrame::m_pThis->Show(Alert_OpenRewardTask, std::vector<int>()); });
}

void TaskCollectionFrame::_setText() {
    constexpr std::array tabs{40061, 34009, 34047, 931011};
    for (int page = 0; page < Pages; ++page)
        TextId(FormatText("MainCanvas.MenuList.Menu_%d.CanvasTabTitle.Label", {page}), tabs[page]);
    for (const auto& [path, text] : {std::pair{"BottomCanvas_0.FinishCanvas.Label", Phrase::Collect},
                                     {"RefreshTaskCanvas.TextLabel", 40092},
                                     {"RefreshTaskCanvas.OpenCanvas.Label", 34158},
                                     {"OpenRewardCanvas.TextLabel", 40087},
                                     {"OpenRewardCanvas.OpenCanvas.Label", 36155},
                                     {"BottomCanvas_3.TaskLabel", 141002},
                                     {"DesTipsBox.Label", 40701},
                                     {"MainTaskMission.TextLabel", 141005}})
        TextId(std::string("MainCanvas.") + path, text);
    const auto& titles = StaticDB::GetTaskTitles();
    auto* categories = Get<D_Canvas>("MainCanvas.BottomCanvas_1");
    for (size_t i = 0; categories && i < categories->GetControls().size(); ++i) {
        D_Control* tab = categories->GetControls()[i].get();
        tab->setVisible(i < titles.size());
        if (i >= titles.size()) continue;
        tab->setTag(titles[i].BaseKind);
        static_cast<D_Canvas*>(tab)->TextId("CanvasTabTitle.Label", titles[i].TextID);
    }
    _bindTabClick(
        "MainCanvas.BottomCanvas_1", [this](D_Control* tab) { _selType(tab->getTag(), true); }, false,
        TabPictures{"Img", "ui/res/SevenDay/tipbk_select.png", "ui/res/SevenDay/tipbk.png"});
}

void TaskCollectionFrame::_initData() {
    m_main.Reset();
    if (std::exchange(m_textsOf, GetUserId()) != GetUserId()) _writeAnew();
    VideoLoadingFrame::Offer(AdScene);
    NC::Notify(MainTaskChanged, false);
    _triggerTabClick("MainCanvas.MenuList", size_t(m_page));
}

void TaskCollectionFrame::_closeClickEvt(D_Control* control) {
    NC::Notify(Track::TasksClosed);
    FormBase::_closeClickEvt(control);
}

void TaskCollectionFrame::Close(bool animated) {
    if (!IsShow()) return;
    const bool comesBack = FrameManager::m_pThis->GetFrameIndex(this) > 0;
    FormBase::Close(animated);
    Visible("MainCanvas.DesTipsBox", false);
    if (!comesBack) m_category = 1;
}

// After a claimed chapter, the arrow points at the new chapter's tasks.
void TaskCollectionFrame::LoadFrame() {
    if (m_page == TaskPage_Main && m_main.AwaitsArrow()) m_main.Refresh(0);
}

void TaskCollectionFrame::RefreshCollection(int page) {
    m_page = std::clamp(page, 0, Pages - 1);
    if (IsShow())
        _triggerTabClick("MainCanvas.MenuList", size_t(m_page));
    else
        Show(true);
}

void TaskCollectionFrame::SetTaskScollEnble(bool enabled) {
    if (!GetRoot()) return;
    m_main.SetScrollEnabled(enabled);
    m_achievements.GetListBox()->SetScrollEnabled(enabled);
}

// ---- pages

void TaskCollectionFrame::_refreshMenu() {
    constexpr int Weak = 10000;
    for (int page = 0; page < Pages; ++page)
        for (const char* half : {"MainCanvas.TaskCanvs_%d", "MainCanvas.BottomCanvas_%d"})
            if (D_Control* canvas = GetControl(FormatText(half, {page}))) canvas->setVisible(page == m_page);
    for (const char* panel : {"RefreshTaskCanvas", "OpenRewardCanvas", "MainTaskMission", "DesTipsBox"})
        Visible(std::string("MainCanvas.") + panel, false);
    Visible("MainCanvas.BottomCanvas_Achievement", m_page == TaskPage_Achievements);
    switch (m_page) {
        case TaskPage_Bounties:
            if (GetMainPlayer()->GetBattlePower() <= Weak) NC::Notify(Track::BeginnerSawBounties);
            RequestGoSendGetTask(StaticDB::GetRewardTaskVersion());
            SetTitle(GetTextInfo(40061));
            RefreshRewardTask();
            break;
        case TaskPage_Achievements:
            Refresh();
            NC::Notify(Track::AchievementsSeen);
            break;
        case TaskPage_Daily:
            SetTitle(GetTextInfo(34047));
            RefershCashTask();
            break;
        case TaskPage_Main:
            RefreshMainTask(0);
            break;
    }
    _refreshTip();
}

void TaskCollectionFrame::RefreshMainTask(int claimed) {
    constexpr int AllDone = 141006;
    if (!IsShow() || m_page != TaskPage_Main) return;
    auto* player = my<Player_MainTask>();
    const auto* chapter =
        player->IsMainTaskOpen() ? StaticDB::GetMainTaskChapterInfo(player->GetMainTaskChapter()) : nullptr;
    Visible("MainCanvas.MainTaskMission", !chapter);
    for (const char* half : {"TaskCanvs_%d", "BottomCanvas_%d"}) Visible(_page(half), chapter);
    SetTitle(GetTextInfo(chapter ? chapter->ChapterName : AllDone));
    if (!chapter) return;
    m_main.Refresh(claimed);
    _refreshTip();
}

// ---- rewards that can be claimed

bool TaskCollectionFrame::_hasBounty() const {
    const bool isWaiting = m_board.state == Bounty_Waits && my<Player_Timers>()->GetTimers().taskCollection > 0;
    const bool hasTask = std::ranges::any_of(m_board.tasks, [](const auto& task) { return task.second.IsClaimable(); });
    return (hasTask && !isWaiting) || m_board.chests.done > m_board.chests.taken;
}

static bool hasAchievement() {
    for (const TaskTitleInfo& title : StaticDB::GetTaskTitles())
        for (const ExtendTaskInfo* info : StaticDB::GetExtendTaskInfoList(title.BaseKind)) {
            const AchievementTask* task = Player_Achievements::m_pThis->GetAchievementTask(info->KindID);
            if (task && task->IsClaimable()) return true;
        }
    return false;
}

static bool hasAchievementBox() {
    const ExtendTaskInfo* boxes = StaticDB::GetTaskInfo(Achievement_Boxes);
    const AchievementTask* task = Player_Achievements::m_pThis->GetAchievementTask(Achievement_Boxes);
    for (size_t i = 0; boxes && task && i < boxes->levels.size(); ++i)
        if (!(Player_Achievements::m_pThis->GetAcBoxGainStatus() >> (i % 32) & 1) &&
            task->progress >= boxes->levels[i].Num)
            return true;
    return false;
}

static bool hasMainTask() {
    auto* player = my<Player_MainTask>();
    const auto& tasks = player->GetMainTasks();
    if (std::ranges::any_of(tasks, &ExtBattleTask::IsClaimable)) return true;
    return player->GetMainTaskChapter() && player->IsMainTaskOpen() &&
           std::ranges::all_of(tasks, &ExtBattleTask::taken);
}

bool TaskCollectionFrame::GetUnclaimedTaskCompleted() {
    return _hasBounty() || hasAchievement() || hasAchievementBox() ||
           Player_Achievements::m_pThis->GetRewardUncClaimedNum() || hasMainTask();
}

void TaskCollectionFrame::_refreshTip() {
    const std::array marks{_hasBounty(), hasAchievement() || hasAchievementBox(),
                           Player_Achievements::m_pThis->GetRewardUncClaimedNum() > 0, hasMainTask()};
    for (int page = 0; page < Pages; ++page)
        Visible(FormatText("MainCanvas.MenuList.Menu_%d.ImgTip", {page}), marks[page]);
    NC::Notify(TaskNewsTold, std::ranges::count(marks, true) > 0);
}
