/*
 * Declares the ranking form, which has one list per boss and remembers a page for each tab.
 */
#pragma once
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Only the zero has a name. Other tabs are made by casting a number, which the fixed underlying
// type allows.
enum E_WorldBossRankNewFrameTab : int { WBRank_None };  // the boss's number plus 1

// The rankings of the world bosses.
class WorldBossRankNewFrame : public FormBase2 {
  public:
    static inline Single<WorldBossRankNewFrame> m_pThis;
    WorldBossRankNewFrame() : FormBase2("WorldBossRankNewFrame.xml", Frame_Centred | Frame_Mutex) {
        m_closesAnimated = false;
    }
    using FormBase2::Show;
    void Show(E_WorldBossRankNewFrameTab tab);
    void AppendItem(const MSG_RESP_WORLDBOSS_RANKINFO* page);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillTab(D_Canvas& cell, int tab);
    void _changeTab(int tab);
    void _turnTo(int page);
    void _bindData();
    void _fillRank(D_Canvas& row, const WB_UserRankInfo& place);
    void _showOwn(const MSG_RESP_WORLDBOSS_RANKINFO& page);

    // 0 until a tab is chosen. It is also the key into m_pages, while m_lists is indexed with 1
    // less.
    int m_tab = 0;
    D_ListBox_Binder<int> m_tabs;
    std::array<D_ListBox_Binder<WB_UserRankInfo>, WB_Count> m_lists;
    std::map<int, MSG_RESP_WORLDBOSS_RANKINFO> m_pages;  // the last loaded page of each tab
};
