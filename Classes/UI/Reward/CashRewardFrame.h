#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/ReadingSide.h"

class D_ListBox;
class INode;
struct ResourcesBackReward;
struct T_GuideHelpInfo;
struct T_GuideHelpTypeInfo;

enum E_CashRewardFrameTab : int { CashReward_SignIn = 1, CashReward_Activity, CashReward_Recovery, CashReward_Strong };

// The kinds of advice in the growth guide.
enum E_GuideHelpTypeInfo_Type : int {
    GuideHelp_Events = 1,
    GuideHelp_EveryDay,
    GuideHelp_Together,
    GuideHelp_Treasures,
    GuideHelp_Power,
    GuideHelp_Strength,  // shown on a page of its own
};

// The Diary of Stars: the daily reward for signing in, missed rewards, and advice on what to do next.
class CashRewardFrame : public FormBase {
  public:
    static inline Single<CashRewardFrame> m_pThis;
    CashRewardFrame() : FormBase("CashReward.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(int tab);
    void ShowFrame() override;
    void Refresh();
    void RefreshPage1();  // after an answer about signing in
    void Update(float seconds);
    void DealReqSign();
    void ReflashBuyType();  // after the bonus was bought
    void adsSignReward();   // after the video was watched

    void Clear();  // before another account logs in
    void ReflashReputation();
    void Server_RespFunctionState(const char* message);

  private:
    enum E_Day { Day_View, Day_Today, Day_Missed, Day_Video };

    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _setFrameTab(E_CashRewardFrameTab tab);
    void _refreshTip();
    void _initDailyData();

    // ---- signing in
    void _initSignIn();
    void _refreshSignInfo();
    void _fillDay(D_Canvas& cell, int day);
    void _fillBonus(D_Canvas& cell, int day);
    void _placeHand(D_Control* target);
    void _refreshSignReward();
    void _updateSignRewardTime();
    E_Day _stateOf(int day) const;
    void _btnSignDayClick(int day);
    void _signLate(int day);
    void _btnSignRewardClick();
    void _btnSignClick();

    // ---- missed rewards
    void _refreshPage3();
    void _bindResouceRecoveryItem(D_Canvas& row, const ResourcesBackReward& missed);
    void _recover(int kind, bool half);

    // ---- advice
    void _initStrongView();
    void _showGuide();
    void _selType(E_GuideHelpTypeInfo_Type type);
    std::vector<int> _getSortTop(const T_GuideHelpTypeInfo& type) const;
    void _bindItemInfo(D_Canvas& row, const T_GuideHelpInfo& help, bool onTop);
    void _showGuideCount(D_Canvas& cell, const T_GuideHelpInfo& help);
    void _showGoButton(D_Canvas& cell, const T_GuideHelpInfo& help);
    void _showAwards(D_Canvas& place, const T_GuideHelpInfo& help);
    bool _isNew(const T_GuideHelpTypeInfo& type) const;
    void _reflashNew();
    D_ListBox* _getListBoxSel();
    void _itemClickEvt(D_Control* icon, const T_GuideHelpInfo& help);
    void _showPopTip(bool show);
    void _goBtnClickEvt(const T_GuideHelpInfo& help);
    void _updateNewTime(float seconds);
    void _updateTimeUI();
    const MsgFunctionState* _stateOf(const T_GuideHelpInfo& help) const;  // null: the server hasn't told the state

    E_CashRewardFrameTab m_tab = CashReward_SignIn;
    ReadingSide m_readingSide;
    float m_tipHome = 0;  // where the red dots of tabs stand that aren't chosen
    INode* m_hand = nullptr;
    bool m_overflowWarned = false;

    struct Function {
        MsgFunctionState state;
        std::optional<double> left;  // seconds until the feature opens
        D_Canvas* clock = nullptr;   // the canvas that shows `left`
    };
    std::map<u8, Function> m_functions;
    E_GuideHelpTypeInfo_Type m_guide = GuideHelp_Events;
    bool m_everyDaySeen = false;
};
