#pragma once
#include "Classes/Logic/Player/My.h"

class Hero;
union MSG_RESP_AUTOHEROUPGRADE;
union MSG_RESP_HEROTOPLV_UPGRADE;
union MSG_RESP_HERO_AWAKE;
union MSG_RESP_MOSTERAWARDHEROEXP;
union MSG_RESP_UPGRADEHERO;
union MSG_RESP_UPGRADEHEROSTAR;
union MSG_RESP_UPGRADE_HEROEXP;
union MSG_RESP_UPGRADE_HEROSKILLEXP;

// How the player's heroes grow: levels, stars, awakening and the levels at the top.
class Player_HeroGrowth {
  public:
    void Server_RespUpgradeHero(MSG_RESP_UPGRADEHERO* message);
    void Server_RespUpgradeHeroStar(MSG_RESP_UPGRADEHEROSTAR* message);
    void Server_RespHeroAwake(MSG_RESP_HERO_AWAKE* message);
    void Server_RespAutoHeroUpgrade(MSG_RESP_AUTOHEROUPGRADE* message);
    void Server_RespHeroTopLvUpgrade(MSG_RESP_HEROTOPLV_UPGRADE* message);
    void Server_RespHeroTopLvAutoUpgrade(MSG_RESP_HEROTOPLV_UPGRADE* message);
    void UpgradeHeroExp(const MSG_RESP_UPGRADE_HEROEXP* message);
    void UpgradeHeroSkillExp(const MSG_RESP_UPGRADE_HEROSKILLEXP* message);
    void Server_RespMosterAwardHeroExp(MSG_RESP_MOSTERAWARDHEROEXP* message);

    void ClearDefensiveHeroAddExpMap();
    void ReflashHeroTower();
    void _reFlashCanPromotion();
    void _setCanPromotion(bool can);
    bool GetCanPromotion();
    bool IsHeroCanPeakLevel();
    bool IsCanDevour(Hero* hero);  // true if the hero may be consumed to strengthen another

    void _countLevels();  // counts heroes by level for the analytics: once a day, then sends one group a second
    void _sendLevelCount();
    void _resetGrowth();
};
