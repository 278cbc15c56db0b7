#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/UI/Battle/BattleCourseFrame.h"

enum E_DefensiveBattleStatus : int {
    Defence_None = -1,
    Defence_Prepare = 0,
    Defence_Fight = 1,
    Defence_AwaitResult = 2,
    Defence_AwaitReward = 3,
    Defence_Pause = 4,
    Defence_Reward = 5,
    Defence_Over = 6,
};

// The base of the screens over attacks on the player's own city, from their announcement to the reward. A mode sets the
// enemies and the rewards.
class CityDefenceFrame : public BattleCourseFrame {
  public:
    void Show() override;
    void ChangeStatus(E_DefensiveBattleStatus status);
    bool IsFighting() const { return IsShow() && m_status == Defence_Fight; }
    void BeginBattle();  // the enemies are on their way
    void MonsterSoldierDead(int id);
    void MonsterHeroDead(int id);
    void CheckFinishAttack();    // ends the attack if nobody is left to fight
    void RequestFinishBattle();  // tells the server the result
    void ReturnHome();

  protected:
    CityDefenceFrame(const char* layout, E_Game_State state, const BattleScreen::ClockStyle& style);
    void _beginUI() override;
    void _beginData() override;
    void _showName();
    void _endRun();  // stops all movement
    E_DefensiveBattleStatus _status() const { return m_status; }

    virtual std::string _battleName() const = 0;  // "": the name stays as it is
    virtual void _callEnemies() = 0;              // called once the player has looked around
    virtual void _showReward() = 0;
    virtual void _goOn() = 0;  // continues after the reward
    virtual void _leave() {}   // the city is shown again

  private:
    void _timeOver() override;
    void _end() override;
    void _buryMonster(int kind, int id);
    void _callAgain();

    const E_Game_State m_state;
    E_DefensiveBattleStatus m_status = Defence_None;
    bool m_areThere = false;  // the enemies of this battle have been placed
};
