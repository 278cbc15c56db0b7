/*
 * Keeps track of what the alliance has ready for the user. Answers of the server fill one record,
 * _updateWelfare counts its times down, and the Has methods derive from it whether something can
 * be taken. Handlers change the record before they tell the welfare screen, so the screen can read
 * the new state.
 */
#include "Classes/Logic/Player_Welfare.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/CountDown.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/ToastFor.h"
#include "Classes/Net/NetCenter/WelfareHandler.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

constexpr int Rewarded = 34822, BagFull = 34616;

// Instantiates my for this class here, so other sources can link to it.
template Player_Welfare* my();

static AllianceWelfare s_welfare;

AllianceWelfare& Player_Welfare::GetWelfare() { return s_welfare; }
void Player_Welfare::_clearWelfare() { s_welfare = {}; }

void Player_Welfare::_updateWelfare(float seconds) {
    CountDown(s_welfare.chestTime, seconds);
    CountDown(s_welfare.salaryTime, seconds);
}

void Player_Welfare::SetDailyActivityReward(const u8* chests) {
    // The source must hold at least three bytes, the size of the array; no length is passed.
    std::copy_n(chests, s_welfare.chests.size(), s_welfare.chests.begin());
}

bool Player_Welfare::HasDailyActivityReward() {
    // The count turns into a bool: chests 0, 2, 1 give one ready chest and true, while 1, 1, 0
    // give false.
    return std::ranges::count(s_welfare.chests, AllianceWelfare::Chest_Ready);
}

bool Player_Welfare::HasAllianceReward() {
    return s_welfare.hasChests || s_welfare.hasSalary || HasDailyActivityReward();
}

void Player_Welfare::Server_RespDomainGainWelfare(MSG_RESP_DOMAIN_GAINWELFARE* message) {
    constexpr int Share = 115037;
    if (message->result == 0 && message->isPacket)
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Share), {int{message->amount}}));
    else
        ToastFor(message->result, {{0, Rewarded}, {1, 115040}, {2, Rewarded}, {3, BagFull}, {4, 115054}});
    AllianceWelfareFrame::m_pThis->RespDomainGainWelfare(message);
}

void Player_Welfare::Server_RespDomainBroadcast(MSG_RESP_DOMAIN_BROADCAST* message) {
    s_welfare.hasChests = true;
    AllianceWelfareFrame::m_pThis->RespDomainBroadcast(message);
}

void Player_Welfare::Server_RespWorldServerDomainInfo(MSG_RESP_WORLDSERVER_DOMAININFO* message) {
    s_welfare.hasChests = message->hasChests == 1;
    SetDailyActivityReward(message->chests.data());
}

void Player_Welfare::Server_RespDomainPersonalReward(MSG_RESP_DOMAIN_CHEST_REWARD* message) {
    ToastFor(message->result, {{1, 115014}, {2, Rewarded}, {3, BagFull}});
    // Only result 0 carries a reward. Result 2 shows the Rewarded text too, yet leaves the chests
    // as they are.
    if (message->result) return;
    GainRewardPopFrame::m_pThis->Show(std::vector<TypeResInfoBig>{message->reward});
    SetDailyActivityReward(message->chests.data());
    AllianceWelfareFrame::m_pThis->RespDomainPersonalReward(message);
}

void Player_Welfare::Server_RespGuildSalaryInfo(MSG_RESP_GUILD_SALARY_INFO* message) {
    // An inactive salary leaves the old countdown running; the amount below is taken over either
    // way.
    if (message->isActive == 1) s_welfare.salaryTime = float(message->seconds);
    s_welfare.hasSalary = message->amount;
    AllianceWelfareFrame::m_pThis->RespDomainGuildSalaryInfo(message);
}
