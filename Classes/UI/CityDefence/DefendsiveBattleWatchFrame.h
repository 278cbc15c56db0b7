#pragma once
#include "Classes/UI/CityDefence/CityDefenceFrame.h"

union MSG_RESP_INSTANCE_REWARD;
union MSG_RESP_INSTANCE_STATUS;

// The screen over City Defence: monsters attack the city, battle after battle, until a level is held or the city falls.
class DefendsiveBattleWatchFrame : public CityDefenceFrame {
  public:
    static inline Single<DefendsiveBattleWatchFrame> m_pThis;
    DefendsiveBattleWatchFrame()
        : CityDefenceFrame("DefensiveBattleWatchFrame.xml", State_DefensiveBattle, {.isCut = true, .growth = 0.3f}) {}
    void RespInstanceStatus(const MSG_RESP_INSTANCE_STATUS* message);
    void RespInstanceReward(const MSG_RESP_INSTANCE_REWARD* message);

  private:
    void _initData() override;
    std::string _battleName() const override;
    void _callEnemies() override;
    void _showReward() override;
    void _goOn() override;
    void _report(bool isHeld);

    struct Drawn {
        int kind = -1, amount = 0;
    } m_card;                      // kind -1: no card
    std::map<int, int> m_rewards;  // of all battles, by kind
    bool m_continues = false;
};
