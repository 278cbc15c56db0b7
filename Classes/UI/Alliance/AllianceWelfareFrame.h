#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

union MSG_RESP_DOMAIN_BROADCAST;
union MSG_RESP_DOMAIN_CHEST_REWARD;
union MSG_RESP_DOMAIN_GAINWELFARE;
union MSG_RESP_DOMAIN_GUILDCHEST;
union MSG_RESP_GUILD_SALARY_INFO;
union MSG_RESP_GUILD_SALARY_REWARD;

// What the alliance gives its members.
class AllianceWelfareFrame : public BaseFrame {
  public:
    static inline Single<AllianceWelfareFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool) { UnbuiltScreen("AllianceWelfareFrame::Show"); }
    void RespFunctionState(const char*) { Unbuilt("AllianceWelfareFrame::RespFunctionState"); }
    void RespDomainGuildChest(MSG_RESP_DOMAIN_GUILDCHEST*) { Unbuilt("AllianceWelfareFrame::RespDomainGuildChest"); }
    void RespDomainGainWelfare(MSG_RESP_DOMAIN_GAINWELFARE*) { Unbuilt("AllianceWelfareFrame::RespDomainGainWelfare"); }
    void RespDomainBroadcast(MSG_RESP_DOMAIN_BROADCAST*) { Unbuilt("AllianceWelfareFrame::RespDomainBroadcast"); }
    void RespDomainPersonalReward(MSG_RESP_DOMAIN_CHEST_REWARD*) {
        Unbuilt("AllianceWelfareFrame::RespDomainPersonalReward");
    }
    void RespDomainGuildSalaryInfo(MSG_RESP_GUILD_SALARY_INFO*) {
        Unbuilt("AllianceWelfareFrame::RespDomainGuildSalaryInfo");
    }
    void RespGuildSalaryReward(MSG_RESP_GUILD_SALARY_REWARD*) {
        Unbuilt("AllianceWelfareFrame::RespGuildSalaryReward");
    }
};
