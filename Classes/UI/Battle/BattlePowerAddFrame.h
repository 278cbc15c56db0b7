#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/RunningNumber.h"

class D_Label;
struct T_NobilityInfo;

// Tells that the player's battle power has grown, and shows his new badge if that has raised his rank. The window
// closes by itself.
class BattlePowerAddFrame : public BaseFrame {
  public:
    static inline Single<BattlePowerAddFrame> m_pThis;
    BattlePowerAddFrame() : BaseFrame("BattlePowerAdd.xml", Frame_Centred | Frame_HoldsNotices) {}
    void SetBattlePower(int gain);  // called after the player's power was changed
    static void ShowRise();         // tells what the player has gained meanwhile
    void ShowMsg(const std::string& text);
    void Show() override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showRank(const T_NobilityInfo* rank);
    void _showPower(int power);
    void _playRankUp();
    void _FadePlayCompleted();
    void _playEnd(int);
    void _closeSoon();
    void _CloseFun() { Close(false); }

    static constexpr int NoEffect = -1;
    std::deque<D_Label*> m_lines;  // the oldest first
    RunningNumber m_power;
    int m_target = 0, m_shownPower = 0;  // both are kept when the window closes
    int m_effect = NoEffect;             // effect of a new rank, while it plays
};
