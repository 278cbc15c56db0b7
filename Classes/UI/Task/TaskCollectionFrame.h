#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Task/DailyTask.h"
#include "Classes/UI/Task/MainTaskList.h"
#include "Classes/UI/Task/RewardTasks.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct ExtendTaskInfo;
struct TaskTitleInfo;

enum E_TaskPage : int { TaskPage_Bounties, TaskPage_Achievements, TaskPage_Daily, TaskPage_Main };

// All that the user is asked to do, on four pages: the board of bounties, achievements, the rewards of the day and the
// main tasks. Shown or not, it knows what waits to be claimed.
class TaskCollectionFrame : public FormBase {
  public:
    static inline Single<TaskCollectionFrame> m_pThis;
    TaskCollectionFrame() : FormBase("TaskCollection.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Close(bool animated) override;
    void LoadFrame() override;

    void RefreshCollection(int page);  // shows it there
    int GetTab() const { return m_page; }
    bool GetUnclaimedTaskCompleted();
    void SetTaskScollEnble(bool enabled);

    // ---- told by the player's model
    void Refresh();                     // the achievements
    void RefershCashTask();             // the rewards of the day
    void RefreshMainTask(int claimed);  // 0: nothing was claimed
    void SetClaimedMainTask(int id) { m_claimedChapter = id; }
    int GetClaimedMainTask() const { return m_claimedChapter; }  // the last chapter whose reward was taken

    // ---- the board of bounties
    void SetExtBattletaskInfo(const MSG_RESP_EXTBATTLETASKINFO* message);
    void UpdateBattleTaskInfo(const MSG_RESP_UPDATEBATTLETASK* message);
    void RemainTimeTaskAward(const MSG_RESP_REMAINTIMETASKAWARD* message);
    void NoticeBrandEffect();  // the city's notice board shows how it stands
    void Update();             // once a second, while the board counts down
    void RefreshRewardTask();
    bool GetNormalRewardTask(u16 id, ExtBattleTask& task) const;
    int GetNeedNum(const std::string& formula, int cap, bool perTask, bool perTime) const;
    int GetAmount(const std::string& text, int cap) const;  // a number, or a formula
    bool CanUseRefreshCDCard() const;
    int GetRefreshWait() const { return m_wait; }  // seconds
    const RewardTasks& GetRewardTasks() const { return m_board; }
    void ForgetBoard() { m_board = {}; }  // it was the former player's

    void GetAllDayReward();
    void DoQuickFinishTask(int task);
    void DoQuickFinishTaskByAds();
    void SetFinishedByAds() { m_board.finishesNow = true; }
    void DoRefreshbattletask();
    void DoDonateResource(int task);
    void DoGoOpenRewardTask();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _refreshMenu();
    void _refreshTip();
    bool _hasBounty() const;
    std::string _page(const char* name) const;  // of the page that is shown

    // ---- achievements
    void _selType(int category, bool rebuild);
    void _initTaskInfoListBox(int category, bool rebuild);
    void _fillAchievement(D_Canvas& cell, const ExtendTaskInfo* achievement, int row);
    void _receiverClick(const ExtendTaskInfo* achievement, int row);
    void _initTitleInfo();
    void _initAchievementProgressPanel();
    void _onClickAchievementBox(int box);

    // ---- rewards of the day
    void _fillDaily(D_Canvas& cell, int row);

    // ---- the board
    void _rest();
    void _fillCard(D_Canvas& card, int place);
    void _showLock(D_Canvas& card, int place);
    void _selectOneItemUp(u16 task);
    void _confirmSelectItem();
    void _refreshChests();
    void _getFinishGiftImage(int chest);
    void _doGoUp();
    void _doGetUp();
    void _doFinishComplete();
    void _doNeedUp();
    void _donateResource(const T_RewardTaskInfo& info);
    void _donateShards(const T_RewardTaskInfo& info);
    int _goalOf(const T_RewardTaskInfo& info) const;
    void _claimedAll(const MSG_RESP_UPDATEBATTLETASK& message);

    int m_page = TaskPage_Bounties, m_category = 1;
    int m_claimedChapter = 0;
    int m_claimedBox = 0;  // a chest of the achievements, from 1; until it is open
    i64 m_textsOf = 0;     // the user whose texts are shown
    D_ListBox_Binder<const ExtendTaskInfo*> m_achievements;
    D_ListBox_Binder<int> m_dailyList;
    std::vector<DailyTask> m_daily;
    MainTaskList m_main{this, "MainCanvas.TaskCanvs_3.TaskListBox", "MainCanvas.BottomCanvas_3"};
    RewardTasks m_board;
    int m_wait = 0;
};
