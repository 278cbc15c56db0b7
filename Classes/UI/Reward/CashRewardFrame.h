#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class INode;
struct ResourcesBackReward;

enum E_CashRewardFrameTab : int { CashReward_SignIn = 1, CashReward_Activity, CashReward_Recovery, CashReward_Strong };

// What waits for the player each day: the reward for signing in, what he missed, and what he could do next.
class CashRewardFrame : public FormBase {
  public:
    static inline Single<CashRewardFrame> m_pThis;
    CashRewardFrame() : FormBase("CashReward.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(int tab);
    void ShowFrame() override;
    void Refresh();
    void RefreshPage1();  // the server has told something about signing in
    void Update(float seconds);
    void DealReqSign();
    void ReflashBuyType();  // the bonus was bought
    void adsSignReward();   // the video has been watched

    void Clear() { Unbuilt("CashRewardFrame::Clear"); }
    void ReflashReputation() { Unbuilt("CashRewardFrame::ReflashReputation"); }
    void Server_RespFunctionState(const char*) { Unbuilt("CashRewardFrame::Server_RespFunctionState"); }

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

    // ---- what was missed
    void _refreshPage3();
    void _bindResouceRecoveryItem(D_Canvas& row, const ResourcesBackReward& missed);
    void _recover(int kind, bool half);

    E_CashRewardFrameTab m_tab = CashReward_SignIn;
    INode* m_hand = nullptr;
    bool m_overflowWarned = false;
};
