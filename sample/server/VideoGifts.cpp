// The day's gifts for watching videos; the first one is free.
#include "sample/server/Days.h"
#include "sample/server/Presents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

// player["videoGifts"]: {day, taken: {index}}
Json::Value& taken(Client& client) { return today(client, "videoGifts")["taken"]; }

void put(Client& client, Message& message, size_t at, Row gift, int index) {
    const sample::Goods reward = sample::goods(gift->Attribute("Reward")).front();
    message.set<u16>(at, u16(reward.amount)).set<u16>(at + 2, u16(reward.id)).set<u8>(at + 4, u8(reward.kind));
    message.set<u8>(at + 5, u8(gift->IntAttribute("Level")))
        .set<u8>(at + 6, taken(client).isMember(std::to_string(index)));
}

}  // namespace

ANSWER(1985) {
    Row gifts = sample::table("VideoGifts");
    Message message(1986, 377);
    u8 count = 0;
    for (Row gift = gifts->FirstChildElement(); gift; gift = gift->NextSiblingElement(), ++count)
        put(client, message, 312 + 8 * size_t(count), gift, count);
    client.send(message.text(56, 255, gifts->Attribute("Name")).set<u8>(376, count));
}

ANSWER(1988) {
    const int index = request.get<u8>(8);
    Row gift = sample::table("VideoGifts")->FirstChildElement();
    for (int i = 0; gift && i < index; ++i) gift = gift->NextSiblingElement();
    const bool isGiven = gift && !taken(client).isMember(std::to_string(index)) &&
                         sample::hasRoom(client, sample::goods(gift->Attribute("Reward")));
    Message answer(1989, 16);
    answer.set<u8>(4, !isGiven).set<u8>(5, u8(index));
    if (isGiven) {
        taken(client)[std::to_string(index)] = true;
        present(client, sample::goods(gift->Attribute("Reward")));
        put(client, answer, 8, gift, index);
    }
    client.send(answer);
}
