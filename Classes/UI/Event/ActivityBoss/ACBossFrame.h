#pragma once
#include "Classes/Logic/Tools/CMyTimer.h"
#include "Classes/Net/NetCenter/ActivityBossHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/RunningNumber.h"

// The Hollow King, an event's boss. The player's heroes fight him for show, as long as the event lasts; each strike of
// the player's own costs a free attack or potions, and brings a reward. All players fill a pool of diamonds, which any
// strike may open.
class ACBossFrame : public BaseFrame {
  public:
    static inline Single<ACBossFrame> m_pThis;
    ACBossFrame() : BaseFrame("acboss.xml", Frame_Centred | Frame_HoldsNotices) {}
    using BaseFrame::Show;
    void Show(MSG_RESP_AC_TAG_BOSS_INFO* info);
    void ShowFrame() override;
    void Close(bool animated) override;
    void Reflash();

    void Server_RespAcBossReward(const MSG_RESP_AC_TAG_BOSS_REWARD* message) { m_rewards = *message; }
    void Server_RespAcBossConsume(const MSG_RESP_AC_BOSS_CONSUME* message);
    void Server_RespAcBossPrizeInfo(const MSG_RESP_AC_BOSS_PRIZEINFO* message);

  private:
    enum E_ACBossBattleStatus { Status_Prepare, Status_Battle, Status_BattleEnd };
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    // ---- the battle
    void _update(float seconds);
    void _changeStatus(E_ACBossBattleStatus status);
    void _showTime();
    u32 _timeLeft() const;
    bool _checkActivityValid();
    void _backToMainScene();
    void _strikeBoss(bool isGreat);

    // ---- what the player does
    void _attack();
    void _addPotions();
    void _previewRewards();

    // ---- what the player sees
    void _reflashNum();
    void _updateHistory();
    void _fly(const std::vector<TypeResInfoBig>& rewards);
    void _boxAction();
    void _showGetBox(u32 diamonds);
    void _askForPool();

    MSG_RESP_AC_TAG_BOSS_INFO* m_info = nullptr;  // the event's page owns it
    MSG_RESP_AC_TAG_BOSS_REWARD m_rewards{};
    std::deque<TypeResInfoBig> m_history;  // the last rewards, the oldest first
    E_ACBossBattleStatus m_status = Status_BattleEnd;
    float m_time = 0, m_untilAsking = 0;
    float m_poolHeight = 0;  // where the open pool stands
    float m_boxHeight = 0;   // where the pool's box stands between its jumps
    CMyTimer m_plainSpell, m_greatSpell;
    engine::Ptr<RunningNumber> m_counter;
    int m_pool = 0, m_shownPool = -1;  // -1: not known yet
    bool m_isPoolOpen = false;
};
