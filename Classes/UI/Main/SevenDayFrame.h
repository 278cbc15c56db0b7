#pragma once
#include "Classes/UI/Common/BaseFrameTip.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_SevenDayTask;

// The first week of a new player: each day's tasks on three tabs, an offer on the fourth, and boxes for completed
// tasks.
class SevenDayFrame : public BaseFrameTip {
  public:
    static inline Single<SevenDayFrame> m_pThis;
    SevenDayFrame() : BaseFrameTip("SevenDay.xml", Frame_Centred | Frame_Mutex) {}
    void Show() override;
    void ShowFrame() override;
    void Refresh();
    bool HasReward() const;  // a task's reward or a box, or an offer that the player hasn't seen
    void Update(float seconds);
    void RefreshDailyData();  // after the end of a day
    void ResetAll();          // at login

  private:
    enum E_TaskStateTab { Task_Claimable, Task_Open, Task_Claimed };
    static constexpr int Days = 7, City = 1, Offers = 4;

    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _select(int day);
    void _refreshDay();
    void _fillTask(D_Canvas& cell, const T_SevenDayTask* task);
    E_TaskStateTab _stateOf(const T_SevenDayTask& task) const;
    void _refreshDays();
    void _fillDay(D_Canvas& cell, int day);
    bool _clickDay(int day);
    void _refreshCumulativeCanvas();
    void _receviedBtnClick(const T_SevenDayTask& task, int kind);
    bool _hasReward(int day, int tab) const;

    int m_day = 1, m_tab = 1;
    std::array<bool, Days + 1> m_hasSeenOffers{};  // by day
    float m_askAgain = 0;                          // seconds until the next request; 0: none
    D_ListBox_Binder<int> m_days;
    D_ListBox_Binder<const T_SevenDayTask*> m_tasks;
};
