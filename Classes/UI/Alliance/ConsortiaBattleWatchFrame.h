#pragma once
#include "Classes/UI/Battle/SendingBattleFrame.h"

union MSG_RESP_CONSORTIA_BATTLE_RESULT;

// The screen over an attack in the Alliance Battle and the War of the camps: the player fights for points, and each
// star wins a part of them.
class ConsortiaBattleWatchFrame : public SendingBattleFrame {
  public:
    static inline Single<ConsortiaBattleWatchFrame> m_pThis;
    ConsortiaBattleWatchFrame()
        : SendingBattleFrame("ConsortiaBattleWatchNew.xml", Frame_Centred, BattleScreen::FullSeconds) {}
    void SetDamageStar(int percent, int stars);
    void Close(bool animated) override;
    void Finish();  // the result has come

  private:
    void _initUI() override;
    void _initData() override;
    void _onFight() override { Visible("CanvasDamage"); }
    void _leave() override;
    bool _hasSoldiers() const override { return true; }
    bool _canSend() const override;
    void _melt(float);
    void _showStake(int stake);

    int m_percent = 0, m_stars = 0;
    int m_stake = 0, m_shownStake = 0, m_goal = 0, m_step = 0;
};
