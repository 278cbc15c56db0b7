/*
 * Declares the hero trial's form of the city defence screen: it supplies its own enemy request,
 * texts, reward display and exits through the hooks of CityDefenceFrame, and takes the result and
 * the reward as two separate messages.
 */
#pragma once
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/UI/CityDefence/CityDefenceFrame.h"

// The screen over a Hero Trial: a hero attacks the city with his band.
class HeroBattleWatchFrame : public CityDefenceFrame {
  public:
    static inline Single<HeroBattleWatchFrame> m_pThis;
    HeroBattleWatchFrame()
        : CityDefenceFrame("HeroBattleWatchFrameNew.xml", State_HeroTrial, BattleScreen::FullSeconds) {}
    void Close(bool animated) override;
    void RespHeroBattleResult(const MSG_RESP_HERO_INVADE_RESULT* message);
    void RespHeroBattleReward(const MSG_RESP_HERO_INVADE_REWARD* message);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    std::string _battleName() const override;
    void _callEnemies() override { RequestHeroBattleHero(); }
    void _showReward() override;
    void _goOn() override { _endRun(); }
    void _leave() override;
    void _showResult(bool isWon);
    void _endWithoutReward();
    void _fillReward();

    // The braces value-initialise the message, so its fields aren't indeterminate before a reward
    // is stored.
    MSG_RESP_HERO_INVADE_REWARD m_reward{};
    bool m_isWon = false;
};
