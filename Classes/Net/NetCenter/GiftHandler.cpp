/*
 * Sends the requests about packs and sign-in days, routes the pack answers to Player_TriggerGift,
 * and copies the used entries of a pack's fixed arrays into vectors.
 */
#include "Classes/Net/NetCenter/GiftHandler.h"

#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Net/Message.h"

std::vector<TypeResInfoBig> TriggerGiftSubInfo::all() const {
    std::vector<TypeResInfoBig> all;
    // The count comes with the record, so the array's size caps it: 9 would still give six
    // rewards, 0 an empty vector.
    for (size_t i = 0; i < std::min<size_t>(rewardCount, rewards.size()); ++i) {
        const PackReward reward = rewards[i];
        all.push_back({reward.kind, reward.id, reward.amount});
    }
    return all;
}

std::vector<TriggerGiftSubInfo> TriggerGiftInfo::Rows() const {
    // The same cap for rows: no more than six are copied.
    return {rows.begin(), rows.begin() + std::min<size_t>(rowCount, rows.size())};
}

void RequestTriggerGiftInfo() { send<1950, 8>(); }
void RequestTriggerGiftBuy(int pack, int button) {
    send(MSG_REQUEST_TRIGGERGIFTBUY{.pack = u16(pack), .button = u8(button)});
}
void RequestTriggerGiftLack(int id, int lack) {
    send(MSG_REQUEST_TRIGGERGIFTLACK{.id = id, .lack = u8(lack)}, unanswered);
}
void RequestOpTagSignIn(int entry) { send(MSG_REQUEST_OPTAGSIGNIN{.entry = u8(entry)}); }

RESP(1951, TriggerGiftInfo, Player_TriggerGift);
RESP(1953, TriggerGiftBuy, Player_TriggerGift);
RESP(1955, TriggerGiftUpdate, Player_TriggerGift);
