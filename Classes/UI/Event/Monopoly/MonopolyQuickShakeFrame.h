#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Event/Monopoly/MonopolyBonuses.h"

// Rolls ten dice at once, again and again, and adds up what they bring.
class MonopolyQuickShakeFrame : public FormBase2 {
  public:
    static inline Single<MonopolyQuickShakeFrame> m_pThis;
    MonopolyQuickShakeFrame() : FormBase2("MonopolyQuickShakeFrame.xml", Frame_Centred) {}
    void Close(bool animated) override;
    void Server_RespAcMonopolyShakeDice(const MSG_RESP_MONOPOLY_ROLL& roll);

  private:
    void _initUI() override;
    void _initData() override;
    void _updateTimer(float seconds);
    void _startTimer();
    void _stopTimer();
    bool _endOnLastDay();
    void _pause();
    void _refresh();

    std::map<int, int> m_items;  // by kind
    int m_rounds = 0;
    BonusValues m_bonuses, m_heroBonuses;
    float m_countdown = 0;
    bool m_isPaused = false;
};
