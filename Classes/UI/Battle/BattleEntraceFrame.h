#pragma once
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/GameFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum BattleEntraceTab : int {  // the numbers are the ids of the tabs' texts
    EntraceTab_Battles = 2303,
    EntraceTab_Duels = 60315,
    EntraceTab_Together = 34644,
    EntraceTab_Seasons = 2302,
    EntraceTab_Alliance = 34645,
};

// The hall of battle modes. The first tap on a card chooses it, the second one enters its mode by the mode's Entrance.
// The cards come from kq_data/GuideHelp.xml.
class BattleEntraceFrame : public FormBase2 {
  public:
    static inline Single<BattleEntraceFrame> m_pThis;
    BattleEntraceFrame() : FormBase2("BattleEntraceFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(BattleEntraceTab tab, bool allianceOnly);
    // Opens the hall with the function's card chosen.
    void ShowActivity(int function, BattleEntraceTab tab = EntraceTab_Alliance);
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    static bool _isShowThorns();  // the War of Nations takes the place of the War of Alliances

    const MsgFunctionState* GetFuncState(u8 function) const;  // null: the server hasn't sent it
    bool KnowsFunctions() const { return !m_states.empty(); }
    void RespFunctionState(const char* message);
    void Reflash(int function);              // the function's data has changed
    D_Control* TouchActivity(int function);  // scrolls to the card and returns it; null: the tab doesn't have it
    D_Control* GetEnterButton();             // of the chosen card; null: no card is chosen

  private:
    void _initUI() override;
    void _closeClickEvt(D_Control* control) override;
    void _initData() override;

    // ---- tabs
    void _fillTab(D_Canvas& cell, int tab);
    void _highlightTab(D_Canvas& cell, int);
    void _dimTab(D_Canvas& cell, int);
    bool _clickTab(D_Canvas& cell, int tab, int position);
    void _showCards(int type);
    bool _hasAllianceTab() const;

    // ---- cards
    void _fillCard(D_Canvas& cell, const T_EntraceInfo* card);
    void _fillEntry(D_Canvas& entry, const T_EntraceInfo& card, int slot);
    void _stateManage(D_Canvas& entry, const T_EntraceInfo& card, int slot);
    void _showCountDown(D_Canvas& entry, int function);
    void _onClickEntry(D_Canvas& entry);
    void _select(D_Canvas* entry);
    void _refreshCanvasBottomUI();
    void _refreshBossUI();
    void _updateBossTime();
    void _updateBattleTime();
    void _updateFlameTime();
    void _updateSeasonTime();
    void _showActivityTime(int text, float left);
    void _updataConstroiaTime();
    void _refreshCards();

    // ---- time
    void _updateTime(float seconds);
    void _updateTimeUI();
    u32 _secondsLeft(int function) const;

    D_ListBox_Binder<int> m_tabs;
    D_ListBox_Binder<const T_EntraceInfo*> m_cards;
    int m_tab = EntraceTab_Battles;
    bool m_allianceOnly = false;
    D_Canvas* m_selected = nullptr;  // the chosen entry, whose tag is its function
    std::string m_wants;             // what it still needs, if it is closed
    std::map<int, MsgFunctionState> m_states;
    std::map<int, double> m_secondsLeft;
    std::map<int, D_Canvas*> m_countDowns;  // the entries that show a countdown
};
