#pragma once
#include "Classes/UI/Common/FormBase.h"

// The main screen of the championship: the player's results, and the way to his line-up, his battles and the ranking.
class HeroChampionshipFrame : public FormBase {
  public:
    static inline Single<HeroChampionshipFrame> m_pThis;
    HeroChampionshipFrame() : FormBase("HeroChampionship.xml", Frame_Centred) {}
    void Update(float seconds);
    void RespHeroChampionshipInfo();  // the server has sent the player's results
    void RewardTaken();
    void RefreshDailyData();  // asks the server again in a moment

  private:
    enum E_Battle { Battle_NotOpen, Battle_NotNow, Battle_NoMore, Battle_Fight, Battle_UseItem, Battle_Buy };
    static E_Battle _battle(bool isTimed);  // isTimed: the status still has time
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _placeRewards();
    void _showTier();
    void _showCamps();
    void _showReward();
    void _showBattleButton();
    void _showTime();
    void _editLineUp();
    void _fight();

    float m_refreshDelay = 0;  // seconds until the server is asked; 0: not at all
};
