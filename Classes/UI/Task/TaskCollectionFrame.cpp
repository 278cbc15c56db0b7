/*
 * Switches between the four pages of the tasks' window and marks the tabs where rewards wait.
 * _openPage chooses the tab of m_page, the tab's handler calls _refreshMenu, and that shows the
 * page's canvases and starts its own refresh. The checks for waiting rewards read only stored
 * data, not the controls, so GetUnclaimedTaskCompleted can use them without the window.
 * _refreshTip uses the same checks for the red dots and tells the rest of the game the result.
 */
#include "Classes/UI/Task/TaskCollectionFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_MainTask.h"
#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/DBC/StaticDB_Task.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Logic/Task/Player_MainTask.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "platform/Track.h"
#include "uitoolkit/D_ListBox.h"

constexpr int Pages = 4, AdScene = 11;

// Canvases such as "TaskCanvs_%d" belong to the page with that number.
std::string TaskCollectionFrame::_page(const char* name) const { return "MainCanvas." + FormatText(name, {m_page}); }

static void markPage(D_Control* tab, bool isChosen) {
    auto* canvas = dynamic_cast<D_Canvas*>(tab);
    if (!canvas) return;
    // Controls that a tab lacks are passed over, so tabs needn't have the same parts.
    for (const char* mark : {"bgImg", "iconHit"})
        if (D_Control* shown = canvas->GetControl(mark)) shown->setVisible(isChosen);
    for (const char* ground : {"bg", "iconImg"})
        if (D_Control* shown = canvas->GetControl(ground)) shown->setVisible(true);
}

void TaskCollectionFrame::_initUI() {
    // The tag carries the page number, which the click handler below reads back.
    ForEach("MainCanvas.MenuList.Menu_%d", 0, Pages - 1, [](D_Canvas& tab, int page) { tab.setTag(page); });
    _bindTabClick(
        "MainCanvas.MenuList",
        [this](D_Control* tab) {
            const int before = m_shownPage;
            m_page = m_shownPage = tab->getTag();
            // A click on the page that is already shown does nothing. After _openPage, before is
            // -1, so the same page is built again, but without the click sound.
            if (m_page == before) return;
            if (before >= 0) PlayClickSound();
            _refreshMenu();
        },
        false, markPage, Audio_None);
    m_achievements.Bind(this, "MainCanvas.TaskCanvs_1.TaskInfoListBox", &TaskCollectionFrame::_fillAchievement);
    // This chest is only the pattern that _initAchievementProgressPanel clones, so it stays hidden
    // itself.
    Visible("MainCanvas.BottomCanvas_Achievement.CanvasBox", false);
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
    // This must be read while the dot stands where the layout put it, because _refreshTip moves
    // the dot of the chosen tab to 0.
    if (m_readingSide.IsNew()) m_tipHome = Get("MainCanvas.MenuList.Menu_0.ImgTip")->getPositionX();
    for (const auto& [path, text] : {std::pair{"BottomCanvas_0.FinishCanvas.NameLabel", Phrase::Collect},
                                     {"RefreshTaskCanvas.TextLabel", 40092},
                                     {"RefreshTaskCanvas.OpenCanvas.Label", 34158},
                                     {"OpenRewardCanvas.TextLabel", 40087},
                                     {"OpenRewardCanvas.OpenCanvas.Label", 36155},
                                     {"BottomCanvas_3.TaskLabel", 141002},
                                     {"DesTipsBox.bkg.txt", 40701},
                                     {"MainTaskMission.TextLabel", 141005}})
        TextId(std::string("MainCanvas.") + path, text);
    const auto& titles = StaticDB::GetTaskTitles();
    _forEachCategory([&](D_Canvas& tab, int place) {
        tab.setVisible(place < int(titles.size()));
        if (!tab.isVisible()) return;
        // From here on the tag is the category's BaseKind, not its place in the row. _selType and
        // _initTitleInfo rely on that.
        tab.setTag(titles[size_t(place)].BaseKind);
        tab.TextId("Label", titles[size_t(place)].TextID);
        tab.OnClick([this](D_Control* chosen) { _selType(chosen->getTag(), true); });
    });
}

void TaskCollectionFrame::_initData() {
    m_main.Reset();
    // std::exchange stores the present player and returns the former one, so the texts are written
    // anew only after a change of player.
    if (std::exchange(m_textsOf, GetUserId()) != GetUserId()) _writeAnew();
    VideoLoadingFrame::Offer(AdScene);
    NC::Notify(MainTaskChanged, false);
    _openPage();
}

void TaskCollectionFrame::_openPage() {
    // No tab has the tag -1, so the handler takes even the page shown before as a change.
    m_shownPage = -1;
    _triggerTabClick(_page("MenuList.Menu_%d"));
}

void TaskCollectionFrame::_closeClickEvt(D_Control*) {
    NC::Notify(Track::TasksClosed);
    Close(true);
    m_achievements.BindItemDatas({});  // they begin at their top again
}

void TaskCollectionFrame::Close(bool animated) {
    // Without this, closing a window that isn't open would still play the sound and reset the
    // category.
    if (!IsShow()) return;
    FormBase::Close(animated);
    Visible("MainCanvas.DesTipsBox", false);
    m_category = 1;
    PlayClickSound();
}

// After a claimed chapter, the arrow points at the new chapter's tasks.
void TaskCollectionFrame::LoadFrame() {
    if (m_page == TaskPage_Main && m_main.AwaitsArrow()) m_main.Refresh(0);
}

void TaskCollectionFrame::RefreshCollection(int page) {
    // Numbers out of range lead to the nearest page, so 7 opens page 3. m_page is set before Show
    // because _initData opens whatever page it names.
    m_page = std::clamp(page, 0, Pages - 1);
    IsShow() ? _openPage() : Show(true);
}

void TaskCollectionFrame::SetTaskScollEnble(bool enabled) {
    // The lists can't be reached before the layout is loaded.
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
    // These panels don't follow the page number, so all are hidden first. The refresh of the
    // chosen page comes later and can show its own again, as RefreshMainTask does with
    // MainTaskMission.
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
    // The chapter is null both when main tasks aren't open and when the tables have no such
    // chapter. Either way the panel MainTaskMission replaces the two halves of the page.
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
    // While the board waits and its timer runs, claimable bounties don't count, but full chests
    // still do: 3 full and 2 opened chests give true.
    const bool isWaiting = m_board.state == Bounty_Waits && my<Player_Timers>()->GetTimers().taskCollection > 0;
    const bool hasTask = std::ranges::any_of(m_board.tasks, [](const auto& task) { return task.second.IsClaimable(); });
    return (hasTask && !isWaiting) || m_board.chests.done > m_board.chests.taken;
}

static bool hasAchievement() {
    for (const TaskTitleInfo& title : StaticDB::GetTaskTitles())
        for (const ExtendTaskInfo* info : StaticDB::GetExtendTaskInfoList(title.BaseKind)) {
            // Achievements that the player has no record of are skipped.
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
    // The chapter's own reward waits once the reward of each of its tasks is taken. Single tasks
    // that can be claimed were already answered above.
    return player->GetMainTaskChapter() && player->IsMainTaskOpen() &&
           std::ranges::all_of(tasks, &ExtBattleTask::taken);
}

bool TaskCollectionFrame::GetUnclaimedTaskCompleted() {
    return _hasBounty() || hasAchievement() || hasAchievementBox() ||
           Player_Achievements::m_pThis->GetRewardUncClaimedNum() || hasMainTask();
}

void TaskCollectionFrame::_refreshTip() {
    // The order must match E_TaskPage, because the page number is the index below. Swapping two
    // entries would put the dots on the wrong tabs.
    const std::array marks{_hasBounty(), hasAchievement() || hasAchievementBox(),
                           Player_Achievements::m_pThis->GetRewardUncClaimedNum() > 0, hasMainTask()};
    for (int page = 0; page < Pages; ++page) {
        D_Control* tip = Get(FormatText("MainCanvas.MenuList.Menu_%d.ImgTip", {page}));
        tip->setVisible(marks[page]);
        // The dot moves to 0 on the chosen tab and back to its place in the layout on the others.
        tip->setPositionX(page == m_page ? 0 : m_tipHome);
    }
    // This is sent on each refresh, with true if at least one page has something to claim.
    NC::Notify(TaskNewsTold, std::ranges::count(marks, true) > 0);
}
