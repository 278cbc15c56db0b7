/*
 * Asks for an event's marks and their gifts, buys or claims a gift, and passes the four kinds of
 * answers to NpActivityFrame.
 */
#include "Classes/Net/NetCenter/NpActivityHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"

std::vector<TypeResInfoBig> NP_GiftInfo::Rewards() const {
    std::vector<TypeResInfoBig> all;
    // The count comes from the message, so it is capped at the size of the array: a rewardCount of
    // 12 still yields 10 rewards.
    for (size_t i = 0; i < std::min<size_t>(rewardCount, rewards.size()); ++i) {
        const GiftReward reward = rewards[i];
        all.push_back({reward.kind, reward.id, reward.amount});
    }
    return all;
}

void RequestNpMarkInfo() { sendQuestion<1970, 8>(); }
void RequestNpGiftInfo(int mark) { sendQuestion(MSG_REQUEST_NPGIFTINFO{.mark = u8(mark)}); }
void RequestNpGiftBuy(int gift) { send(MSG_REQUEST_NPGIFTBUY{.gift = u8(gift)}); }
void RequestNpGiftGain(int gift) { send(MSG_REQUEST_NPGIFTGAIN{.gift = u8(gift)}); }

RESP(1971, NpMarkInfo, NpActivityFrame);
RESP(1973, NpGiftInfo, NpActivityFrame);
RESP(1975, NpGiftBuy, NpActivityFrame);
RESP(1991, NpGiftGain, NpActivityFrame);
