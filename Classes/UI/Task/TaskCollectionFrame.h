#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/ReadingSide.h"
#include "Classes/UI/Task/DailyTask.h"
#include "Classes/UI/Task/MainTaskList.h"
#include "Classes/UI/Task/RewardTasks.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct ExtendTaskInfo;
struct TaskTitleInfo;

enum E_TaskPage : int { TaskPage_Bounties, TaskPage_Achievements, TaskPage_Daily, TaskPage_Main };

// The player's tasks, on four pages: the board of bounties, achievements, daily rewards and main tasks. Even while it
// is closed, it counts the rewards that wait to be claimed.
class TaskCollectionFrame : public FormBase {
  public:
    static inline Single<TaskCollectionFrame> m_pThis;
    TaskCollectionFrame() : FormBase("TaskCollection.xml", Frame_Centred | Frame_Mutex) { m_closesAnimated = false; }
    using FormBase::Show;
    void Close(bool animated) override;
    void LoadFrame() override;

    void RefreshCollection(int page);  // updates the page, and opens it
    int GetTab() const { return m_page; }
    bool GetUnclaimedTaskCompleted();
    void SetTaskScollEnble(bool enabled);

    // ---- called by the player's data
    void Refresh();                     // updates the achievements
    void RefershCashTask();             // updates the daily rewards
    void RefreshMainTask(int claimed);  // 0: nothing was claimed
    void SetClaimedMainTask(int id) { m_claimedChapter = id; }
    int GetClaimedMainTask() const { return m_claimedChapter; }  // the last chapter whose reward was claimed

    // ---- the board of bounties
    void SetExtBattletaskInfo(const MSG_RESP_EXTBATTLETASKINFO* message);
    void UpdateBattleTaskInfo(const MSG_RESP_UPDATEBATTLETASK* message);
    void RemainTimeTaskAward(const MSG_RESP_REMAINTIMETASKAWARD* message);
    void NoticeBrandEffect();  // shows the state of the bounties at the city's notice board
    void Update();             // once a second, while the board's time runs
    void RefreshRewardTask();
    bool GetNormalRewardTask(u16 id, ExtBattleTask& task) const;
    int GetNeedNum(const std::string& formula, int cap, bool perTask, bool perTime) const;
    int GetAmount(const std::string& text, int cap) const;  // text: a number, or a formula
    bool CanUseRefreshCDCard() const;
    int GetRefreshWait() const { return m_wait; }  // seconds
    const RewardTasks& GetRewardTasks() const { return m_board; }
    void ForgetBoard() { m_board = {}; }  // before another account logs in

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
    void _openPage();
    void _refreshMenu();
    void _refreshTip();
    bool _hasBounty() const;
    std::string _page(const char* name) const;  // path of a control on the present page

    // ---- achievements
    void _forEachCategory(const std::function<void(D_Canvas& tab, int place)>& fill);
    void _selType(int category, bool rebuild);
    void _initTaskInfoListBox(int category, bool rebuild);
    void _fillAchievement(D_Canvas& cell, const ExtendTaskInfo* achievement, int row);
    void _receiverClick(const ExtendTaskInfo* achievement, int row);
    void _initTitleInfo();
    void _initAchievementProgressPanel();
    void _fillChest(D_Canvas& chest, int box);
    void _onClickAchievementBox(int box);

    // ---- rewards of the day
    void _fillDaily(D_Canvas& cell, int row);

    // ---- the board
    void _rest();
    void _forEachCard(const std::function<void(D_Canvas& card, int place)>& visit);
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
    int m_shownPage = -1;  // -1: a page opens by itself
    ReadingSide m_readingSide;
    float m_tipHome = 0;  // where the red dots of tabs stand that aren't chosen
    int m_claimedChapter = 0;
    int m_claimedBox = 0;  // the achievements' chest that is being claimed, from 1; 0: none
    i64 m_textsOf = 0;     // the player whose texts are shown
    D_ListBox_Binder<const ExtendTaskInfo*> m_achievements;
    D_ListBox_Binder<int> m_dailyList;
    std::vector<DailyTask> m_daily;
    MainTaskList m_main{this, "MainCanvas.TaskCanvs_3.TaskListBox", "MainCanvas.BottomCanvas_3"};
    RewardTasks m_board;
    int m_wait = 0;
};
