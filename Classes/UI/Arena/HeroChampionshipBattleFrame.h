#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "map/INode.h"

enum E_HeroChampionshipBattleStatus : int {
    ChampionshipBattle_None = -1,
    ChampionshipBattle_WaitHero,
    ChampionshipBattle_Prepare,
    ChampionshipBattle_Battle,
    ChampionshipBattle_WaitReward,
    ChampionshipBattle_End,
};

// The screen over a battle of the championship, which the player only watches. At its end it shows the stars from the
// server.
class HeroChampionshipBattleFrame : public BaseFrame {
  public:
    static inline Single<HeroChampionshipBattleFrame> m_pThis;
    HeroChampionshipBattleFrame() : BaseFrame("HeroChampionshipBattle.xml") {}
    void Close(bool animated) override;
    void Update(float seconds);
    void ChangeStatus(E_HeroChampionshipBattleStatus status);
    void FinishAttack();  // one side has won
    void RespReport();    // the server has sent the result

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showSides();
    void _sendHero();
    void _beginBattle();
    void _showProtector();
    void _pushBuff(int magic, u8 camp);
    void _stopWatching();
    void _exit();
    void _showDetails();
    void _showBattleEnd();
    void _showResultEffect(int result, int stars, int starsBefore);
    void _playStars(int effect, int action, std::initializer_list<std::array<int, 4>> numbers = {});

    E_HeroChampionshipBattleStatus m_status = ChampionshipBattle_None;
    float m_left = 0;    // seconds left of the status
    int m_entering = 0;  // the camp whose heroes come next
    int m_effects = 0;   // running effects that show the result
    engine::Ptr<INode> m_caster;
};
