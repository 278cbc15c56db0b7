#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

class D_ListBox;
struct BattlePassTask;
struct T_BPTask;

// The tasks of the season pass: those of the day, those of four stages, and the last ones.
class BPTaskFrame : public BaseSubFrame {
  public:
    static inline Single<BPTaskFrame> m_pThis;
    BPTaskFrame() : BaseSubFrame("BPTaskFrame.xml") {}
    void Refresh() override;
    void Close(bool animated) override;
    void PlayGetReward();
    int GetTab() const { return m_tab; }
    static void DoGo(int place);  // closes the pass and opens the place where a task is done

  private:
    void _initUI() override;
    void _initData() override;
    void _selectTab(int tab);
    void _showTabs();
    void _showTasks(bool isGuided);
    D_ListBox* _shownTasks();
    void _showTask(D_Canvas& row, const T_BPTask& task, const BattlePassTask& state);
    void _claim(int task);

    int m_tab = 0;
    int m_claimedTask = -1, m_claimedTab = -1;
};
