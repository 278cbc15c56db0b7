// The day's gifts for watching videos; the first one is free.
#include "Classes/Net/NetCenter/GiftTaskHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// player["videoGifts"]: {day, taken: {index}}
Json::Value& taken(Client& client) { return today(client, "videoGifts")["taken"]; }

// Both answers below describe a gift through this. It shows only the first good of the row's
// Reward, while a claim presents them all, so Reward must name at least one.
VD_Reward_Info giftEntry(Client& client, Row gift, int index) {
    const sample::Goods reward = sample::goods(gift->Attribute("Reward")).front();
    return {.count = u16(reward.amount),
            .item = u16(reward.id),
            .kind = u8(reward.kind),
            .level = u8(gift->IntAttribute("Level")),
            .isClaimed = taken(client).isMember(std::to_string(index))};
}

}  // namespace

ANSWER(MSG_REQUEST_GIFTADSLISTINFO) {
    Row gifts = sample::table("VideoGifts");
    Filled<MSG_RESP_VDTASKINFO> told;
    told->title(sample::translated(client, gifts->Attribute("Name")));
    for (Row gift : gifts) {
        // The count serves as the gift's index before it grows, so a gift is known by its place in
        // the table: moving rows would move the day's claims to other gifts.
        told->rewards.at(told->count) = giftEntry(client, gift, told->count);
        ++told->count;
    }
    client.send(told);
}

ANSWER(MSG_REQUEST_GIFTADSITEM) {
    const int index = request.index;
    Row gift = sample::table("VideoGifts")->FirstChildElement();
    // Past the last row the walk ends at null, and the request is refused.
    for (int i = 0; gift && i < index; ++i) gift = gift->NextSiblingElement();
    const bool isGiven = gift && !taken(client).isMember(std::to_string(index));
    Filled<MSG_RESP_VDTASKREWARD_GAIN> answer({.result = !isGiven, .index = u8(index)});
    if (isGiven) {
        // Marked before giftEntry builds the reward, so that the answer shows the gift as claimed.
        taken(client)[std::to_string(index)] = true;
        present(client, sample::goods(gift->Attribute("Reward")));
        answer->reward = giftEntry(client, gift, index);
    }
    client.send(answer);
}
