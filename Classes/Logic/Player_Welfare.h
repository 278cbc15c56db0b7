/*
 * Declares the record of alliance rewards and the class that fills and queries it. The record
 * isn't a member but is reached through GetWelfare, whose reference lets callers change it
 * directly. Messages are only declared, so users of this header needn't include the handlers.
 */
#pragma once
#include "engine/Std.h"

union MSG_RESP_DOMAIN_BROADCAST;
union MSG_RESP_DOMAIN_CHEST_REWARD;
union MSG_RESP_DOMAIN_GAINWELFARE;
union MSG_RESP_GUILD_SALARY_INFO;
union MSG_RESP_WORLDSERVER_DOMAININFO;

// What waits for the user at his alliance.
struct AllianceWelfare {
    // The server's bytes are copied into chests unchanged, so these values are part of the
    // protocol and must not be renumbered.
    enum E_Chest : u8 { Chest_Locked = 0, Chest_Taken = 1, Chest_Ready = 2 };
    float chestTime = 0, salaryTime = 0;  // seconds until he can take them again
    bool hasChests = false, hasSalary = false;
    std::array<u8, 3> chests{};  // his own
};

class Player_Welfare {
  public:
    AllianceWelfare& GetWelfare();
    void _clearWelfare();
    void _updateWelfare(float seconds);
    void SetDailyActivityReward(const u8* chests);
    bool HasDailyActivityReward();
    bool HasAllianceReward();  // anything at all

    void Server_RespDomainGainWelfare(MSG_RESP_DOMAIN_GAINWELFARE* message);
    void Server_RespDomainBroadcast(MSG_RESP_DOMAIN_BROADCAST* message);
    void Server_RespWorldServerDomainInfo(MSG_RESP_WORLDSERVER_DOMAININFO* message);
    void Server_RespDomainPersonalReward(MSG_RESP_DOMAIN_CHEST_REWARD* message);
    void Server_RespGuildSalaryInfo(MSG_RESP_GUILD_SALARY_INFO* message);
};
