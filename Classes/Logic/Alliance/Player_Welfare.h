#pragma once
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/ConsortiaWelfareRecords.h"

// What the player's alliance has ready to be claimed: chests that all members earned, three chests for the player's own
// deeds, and the salary. Also whether a member waits for help.
class Player_Welfare {
  public:
    static inline Single<Player_Welfare> m_pThis;
    bool HasReward() const { return m_hasChests || m_hasSalary || HasDailyActivityReward(); }
    bool HasChests() const { return m_hasChests; }
    void SetHasChests(bool has);
    bool HasDailyActivityReward() const { return std::ranges::count(m_boxes, Box_Ready); }
    u8 GetBox(int number) const { return m_boxes[number - 1]; }  // from 1 on
    void SetDailyActivityReward(const WelfareBoxes& boxes);
    bool HasSalary() const { return m_hasSalary; }
    const MSG_RESP_GUILD_SALARY_INFO& GetSalary() const { return m_salary; }
    bool IsHelpAsked() const { return m_isHelpAsked; }  // by a member whose pet hatches
    void SetHelpAsked(bool asked);

    // Seconds
    u32 GetChestWait() const { return u32(TimeLeft(m_nextChest)); }
    void SetChestWait(u32 seconds);
    u32 GetSalaryWait() const { return u32(TimeLeft(m_nextSalary)); }
    u32 GetSalaryLock() const;  // until salaries can be looked at: they are worked out once a day; 0: now

    static u16 GetSalaryResource(u8 kind);  // 0: there is no such kind
    bool HasRoomForSalary() const;

    void Server_RespDomainGuildChest(MSG_RESP_DOMAIN_GUILDCHEST* message);
    void Server_RespDomainGainWelfare(MSG_RESP_DOMAIN_GAINWELFARE* message);
    void Server_RespDomainBroadcast(MSG_RESP_DOMAIN_BROADCAST* message);
    void Server_RespWorldServerDomainInfo(MSG_RESP_WORLDSERVER_DOMAININFO* message);
    void Server_RespDomainPersonalReward(MSG_RESP_DOMAIN_CHEST_REWARD* message);
    void Server_RespDomainGuildSalaryInfo(MSG_RESP_GUILD_SALARY_INFO* message);
    void Server_RespDomainGuildSalaryReward(MSG_RESP_GUILD_SALARY_REWARD* message);

  private:
    void _showAtHall();  // shows over the alliance's hall that something can be claimed

    bool m_hasChests = false, m_hasSalary = false, m_isHelpAsked = false;
    WelfareBoxes m_boxes{};
    i64 m_nextChest = 0, m_nextSalary = 0;
    MSG_RESP_GUILD_SALARY_INFO m_salary{};
};
