// Packs that bring the more the more players buy them. Neighbours buy, too.
#include "sample/server/Activities.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;

namespace {

constexpr int Purchase = 180;

// What he has: {pack: up to which tier he has claimed}; all share {pack: so many players have bought it}.
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Purchase); }

// The cheaper a pack, the more neighbours buy it: one comes every ten minutes.
u32 buyers(Client& client, Row pack) {
    constexpr i64 Week = 7 * 86400, Pause = 600;
    const i64 passed = Week - sample::secondsOfActivity(client, Purchase);
    const i64 joined = std::min<i64>(passed / Pause, i64(sample::neighbours(client.server).size()));
    const Json::Value players = sample::stateOfActivity(client.server, Purchase)[pack->Attribute("Id")];
    return u32(joined / pack->IntAttribute("Id")) + players.asUInt();
}

void putPack(Client& client, Message& message, size_t at, Row pack) {
    const Json::Value claimed = state(client).get(pack->Attribute("Id"), Json::nullValue);
    const u8 rewards = writeGoods(message, at + 12, sample::goods(pack->Attribute("Rewards")));
    u8 tiers = 0;
    for (Row tier : pack) {
        const size_t place = at + 60 + 12 * size_t(tiers++);
        writeGoods(message, place, sample::goods(tier->Attribute("Reward")), 1);
        message.set<u32>(place + 8, u32(tier->IntAttribute("Buyers")));
    }
    message.set<u8>(at, u8(pack->IntAttribute("Id"))).set<u8>(at + 1, tiers).set<u8>(at + 2, rewards);
    message.set<u8>(at + 3, !claimed.isNull()).set<u32>(at + 8, u32(pack->IntAttribute("Diamonds")));
    message.set<u32>(at + 180, claimed.asUInt()).set<u32>(at + 184, buyers(client, pack));
}

std::vector<Goods> bonuses(Client& client, Row pack) {
    std::vector<Goods> open;
    const Json::Value claimed = state(client).get(pack->Attribute("Id"), Json::nullValue);
    for (Row tier : claimed.isNull() ? nullptr : pack)
        if (const u32 goal = u32(tier->IntAttribute("Buyers")); goal > claimed.asUInt() && goal <= buyers(client, pack))
            open.push_back(sample::goods(tier->Attribute("Reward"))[0]);
    return open;
}

bool hasNews(Client& client) {
    for (Row pack : sample::activity(Purchase))
        if (!bonuses(client, pack).empty()) return true;
    return false;
}

void tell(Client& client) {
    Message message = sample::eventMessage(client, 6623, 960, Purchase);
    u8 count = 0;
    for (Row pack : sample::activity(Purchase)) putPack(client, message, 16 + 188 * size_t(count++), pack);
    client.send(message.set<u8>(956, count).set<u8>(957, Purchase).set<u8>(958, !hasNews(client)));
}

void answerWith(Client& client, u16 id, Row pack, u8 result) {
    Message answer(id, 205);
    putPack(client, answer, 16, pack);
    client.send(answer.set<u8>(204, result));
}

}  // namespace

ACTIVITY_NEWS(180) { return hasNews(client); }
ACTIVITY(180) {
    Message texts(6622, 745);
    u8 count = 0;
    for (Row pack : sample::activity(Purchase)) {
        const size_t at = 400 + 68 * size_t(count++);
        texts.set<u8>(at, u8(pack->IntAttribute("Id"))).text(at + 4, 63, pack->Attribute("Name"));
    }
    client.send(texts.text(16, 383, sample::activity(Purchase)->Attribute("Text")).set<u8>(740, count));
    tell(client);
}

ANSWER(6624) {
    enum : u8 { Bought, NoRoom = 5, Refused = 9 };
    Row pack = sample::findRow(sample::activity(Purchase), request.get<u8>(20));
    if (!pack) return;
    const char* id = pack->Attribute("Id");
    const bool isNew = !state(client).isMember(id);
    if (!sample::hasLetterRoom(client)) return answerWith(client, 6625, pack, NoRoom);
    if (!isNew || !pay(client, sample::Diamonds, pack->IntAttribute("Diamonds"), false)) {
        tell(client);  // he saw an old state: an answer was lost
        return answerWith(client, 6625, pack, Refused);
    }
    state(client)[id] = 0;
    Json::Value& all = sample::stateOfActivity(client.server, Purchase)[id];
    all = all.asUInt() + 1;
    sample::mailReward(client, Purchase, pack->Attribute("Rewards"));
    for (Client* other : client.server.players()) tell(*other);
    answerWith(client, 6625, pack, Bought);
}

ANSWER(6626) {
    enum : u8 { Claimed, NoRoom = 4, Refused = 9 };
    Row pack = sample::findRow(sample::activity(Purchase), request.get<u8>(20));
    if (!pack) return;
    const std::vector<Goods> open = bonuses(client, pack);
    const u8 result = open.empty() ? Refused : hasRoom(client, open) ? Claimed : NoRoom;
    if (result == Refused) tell(client);  // he saw an old state: an answer was lost
    if (result == Claimed) {
        state(client)[pack->Attribute("Id")] = buyers(client, pack);
        give(client, open);
        tell(client);  // there may be no news any more
    }
    answerWith(client, 6627, pack, result);
}
