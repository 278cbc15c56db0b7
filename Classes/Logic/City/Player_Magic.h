#pragma once
#include "Classes/Logic/Player/My.h"

struct PayInfo;
union MSG_RESP_MAGIC;
union MSG_RESP_MAGICINFO;
union MSG_RESP_UPGRADEMAGIC;

// Spells: their levels, of which one is raised at a time, and the finished spells that wait for a battle.
class Player_Magic {
  public:
    void UpgradeMagic(int magic);
    void SpeedUpgradeMagic();
    void BuyMagicProps(int magic);
    void SoldMagicProps(int magic);
    void UsingMagicCompleted(int magic);  // after a battle that cast the spell: one is used up

    int GetMagicLevel(int magic);
    bool IsMagicExist(int magic);             // true once the server has told the spell's level
    const std::vector<i32>& GetMagicProps();  // in the order in which the spells were bought
    int GetMagicPropKinds();
    int GetUpgradeMagicId();  // -1: no spell is being upgraded
    float GetUpgradeMagicTime();
    PayInfo GetBuyMagicPropsPayInfo(int magic);
    PayInfo GetUpgradeMagicPropsPayInfo(int magic);

    void Server_RespMagicInfo(MSG_RESP_MAGICINFO* message);
    void Server_RespUpgradeMagic(MSG_RESP_UPGRADEMAGIC* message);
    void Server_RespUpgradeMagicCompleted(MSG_RESP_MAGIC* message);
    void Server_RespBuyMagicProps(MSG_RESP_MAGIC* message);
    void Server_RespSoldMagicProps(MSG_RESP_MAGIC* message);

    void _prosHouseUpdate(float seconds);
    void _resetMagic();
};
