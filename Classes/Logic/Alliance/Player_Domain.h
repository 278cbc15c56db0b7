#pragma once
#include "Classes/Logic/Player/My.h"

struct MSG_RESP_DOMAIN_BUILDINFO_TEMP;
struct MSG_RESP_GUILD_HERO_INFO_TEMP;
union MSG_RESP_DOMAIN_BUFFERINFO;
union MSG_RESP_DOMAIN_BUFFER_UPGRADE;
union MSG_RESP_DOMAIN_BUILDINFO;
union MSG_RESP_DOMAIN_BUILD_UPDATE_BROADCAST;
union MSG_RESP_DOMAIN_BUY_BUFFER;
union MSG_RESP_DOMAIN_OPERATEBUILD;
union MSG_RESP_GUILD_DEFEND_GET_REWARD;
union MSG_RESP_GUILD_DONATE_NUM;
union MSG_RESP_GUILD_HERO_INFO;

// What only the alliance's leader may do in the Domain.
enum E_ConsortiaOpt {
    Alliance_MoveBuildings = 0,
    Alliance_UpgradeBlessing = 1,
    Alliance_Upgrade = 2,
    Alliance_Build = 3,
    Alliance_Recruit = 4,
    Alliance_Promote = 5,
    Alliance_PostHeroes = 6,
    Alliance_Defend = 7,
};

// What the player knows of the Domain, the city of the alliance, from anywhere. ConsortiaPlayer is the city itself,
// while the player is there.
class Player_Domain {
  public:
    void _clearDomain();
    void _updateDomain(float seconds);
    void refreshConsortiaDailyData();
    bool HaveConsortiaAuthority(E_ConsortiaOpt operation);

    // ---- buildings and heroes
    const std::vector<MSG_RESP_DOMAIN_BUILDINFO_TEMP>& GetDomainBuildingData();  // with the time that is left now
    const std::vector<MSG_RESP_GUILD_HERO_INFO_TEMP>& GetGuildHeroInfo();
    void Server_RespDomainBuildinfo(MSG_RESP_DOMAIN_BUILDINFO* message);
    void Server_RespDomainOperateBuild(MSG_RESP_DOMAIN_OPERATEBUILD* message);
    void Server_RespDomainBuildUpdateBroadcast(MSG_RESP_DOMAIN_BUILD_UPDATE_BROADCAST* message);
    void Server_RespGuildHeroInfo(MSG_RESP_GUILD_HERO_INFO* message);

    // True if the player has ticked away the question before the treasury's money is spent.
    bool BuildsWithoutAsking();
    void BuildWithoutAsking();

    // ---- stars that the player gives to the alliance's heroes
    void SetGuildDonation(int left, int seconds);
    int GetGuildDonationNum();     // donations left
    float GetGuildDonationTime();  // seconds until there are new donations
    void MyRequestGuildDonate(u8 kind, u16 hero, u16 value);
    void Server_RespGuildDonateNum(MSG_RESP_GUILD_DONATE_NUM* message);

    // ---- the Domain's defence: the level up to which the player has been rewarded
    void SetGuildDefendLevel(u16 level);
    u16 GetGuildDefendLevel();
    void Server_RespGuildDefendGetReward(MSG_RESP_GUILD_DEFEND_GET_REWARD* message);

    // ---- blessings
    const std::map<i32, float>& GetDomainBuffs();  // seconds by id
    float GetDomainBuffSurplusTime(int buff);
    void Server_RespDomainBufferInfo(MSG_RESP_DOMAIN_BUFFERINFO* message);
    void Server_RespDomainBuyBuffer(MSG_RESP_DOMAIN_BUY_BUFFER* message);
    void Server_RespDomainBuffUpgrade(MSG_RESP_DOMAIN_BUFFER_UPGRADE* message);
};
