#include "Classes/Net/NetCenter/GiftHandler.h"

#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Net/Message.h"

std::vector<TypeResInfoBig> TriggerGiftSubInfo::all() const {
    std::vector<TypeResInfoBig> all;
    for (size_t i = 0; i < std::min<size_t>(rewardCount, rewards.size()); ++i) {
        const PackReward reward = rewards[i];
        all.push_back({reward.kind, reward.id, reward.amount});
    }
    return all;
}

std::vector<TriggerGiftSubInfo> TriggerGiftInfo::Rows() const {
    return {rows.begin(), rows.begin() + std::min<size_t>(rowCount, rows.size())};
}

void RequestTriggerGiftInfo() { send<1950, 8>(); }
void RequestTriggerGiftBuy(int pack, int button) { send<1952, 11>(put<8, u16>(pack), put<10, u8>(button)); }
void RequestTriggerGiftLack(int id, int lack) { send<1956, 13>(put<8, u32>(id), put<12, u8>(lack), unanswered); }
void RequestOpTagSignIn(int entry) { send<6146, 21>(put<20, u8>(entry)); }

RESP(1951, TriggerGiftInfo, Player_TriggerGift);
RESP(1953, TriggerGiftBuy, Player_TriggerGift);
RESP(1955, TriggerGiftUpdate, Player_TriggerGift);
