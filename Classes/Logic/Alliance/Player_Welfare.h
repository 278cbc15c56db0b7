#pragma once
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/ConsortiaWelfareRecords.h"

// What the user's alliance has ready for him: chests that all earned, three for what he did himself, and his salary.
// And whether somebody there waits for his help.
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
    bool IsHelpAsked() const { return m_isHelpAsked; }  // by an ally whose pet hatches
    void SetHelpAsked(bool asked);

    // Seconds
    u32 GetChestWait() const { return u32(TimeLeft(m_nextChest)); }
    void SetChestWait(u32 seconds);
    u32 GetSalaryWait() const { return u32(TimeLeft(m_nextSalary)); }
    u32 GetSalaryLock() const;  // it can't be looked at while the day's salaries are worked out; 0: it can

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
    void _showAtHall();  // over the building

    bool m_hasChests = false, m_hasSalary = false, m_isHelpAsked = false;
    WelfareBoxes m_boxes{};
    i64 m_nextChest = 0, m_nextSalary = 0;
    MSG_RESP_GUILD_SALARY_INFO m_salary{};
};
