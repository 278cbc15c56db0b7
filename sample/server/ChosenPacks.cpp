// Packs whose contents the player chooses: 101 plain ones, 102 those with something that is drawn and comes along.
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;

namespace {

constexpr int Plain = 101, WithDraw = 102;
constexpr int Draws = 5;

// {pack: {bought, chosen: [places], drawn, before: places in the pool, from 1, used}}
Json::Value& state(Client& client, int activity, Row pack) {
    return sample::stateOfActivity(client, activity)[pack->Attribute("Id")];
}

std::vector<Goods> rewards(Row pack) { return sample::goods(pack->Attribute("Rewards")); }
std::vector<Goods> pool(Row pack) { return sample::goods(pack->Attribute("Drawn")); }

// The place in the pool of what comes along, from 1
int drawn(Client& client, int activity, Row pack) {
    Json::Value& place = state(client, activity, pack)["drawn"];
    if (!place.asInt()) place = 1 + int(sample::ticket(double(pool(pack).size())));
    return place.asInt();
}

void putReward(Message& message, size_t at, const Goods& goods, int key) {
    message.set<u16>(at, u16(goods.amount))
        .set<u16>(at + 2, u16(goods.id))
        .set<u16>(at + 4, u16(key))
        .set<u8>(at + 6, u8(goods.kind));
}

void putDraw(Client& client, Message& message, size_t at, int activity, Row pack) {
    constexpr int Best = 60;
    const Json::Value& kept = state(client, activity, pack);
    const std::vector<Goods> all = pool(pack);
    const std::array places{drawn(client, activity, pack), kept["before"].asInt()};
    for (size_t i : {0, 1})
        if (const int place = places[i])
            putReward(message, at + 8 * i, all[size_t(place - 1)], Best - 10 * (place - 1));
    const int used = kept["used"].asInt();
    message.set<u16>(at + 16, u16(10 * used))
        .set<u8>(at + 18, u8(pack->IntAttribute("Id")))
        .set<u8>(at + 19, Draws)
        .set<u8>(at + 20, u8(used));
}

template <class F>
void eachPack(int activity, F visit) {
    for (Row pack : sample::activity(activity)) visit(pack);
}

void tell(Client& client, int activity) {
    eachPack(activity, [&](Row pack) {
        Message message(6131, 832);
        const std::vector<Goods> all = rewards(pack);
        for (size_t i = 0; i < all.size(); ++i) putReward(message, 48 + 8 * i, all[i], int(i) + 1);
        message.set<u32>(20, u32(pack->IntAttribute("Diamonds"))).text(26, 15, pack->Attribute("Name"));
        message.set<u8>(42, u8(pack->IntAttribute("Id"))).set<u8>(43, 1).set<u8>(44, u8(pack->IntAttribute("Limit")));
        message.set<u8>(45, u8(state(client, activity, pack)["bought"].asUInt()))
            .set<u8>(46, u8(pack->IntAttribute("Choices")));
        client.send(message.set<u8>(47, u8(all.size())).set<u8>(4, u8(activity)).set<u8>(6, 1));
        if (activity != WithDraw) return;
        Message draw(6181, 236);
        putDraw(client, draw, 16, activity, pack);
        client.send(draw.set<u8>(4, u8(activity)).set<u8>(5, 1));
    });
    Message info(6132, 408);
    info.set<u32>(4, sample::secondsOfActivity(client)).set<u8>(400, u8(activity)).set<u8>(402, 1);
    client.send(info.set<u8>(403, activity == WithDraw ? 2 : 0));
}

Row packOf(int activity, int id) {
    return activity == Plain || activity == WithDraw ? sample::findRow(sample::activity(activity), id) : nullptr;
}

// What he chose and has paid for
void deliver(Client& client, int activity, int id) {
    enum : u8 { Bought, Over = 2, TooPoor = 4 };
    Row pack = packOf(activity, id);
    if (!pack) return;
    Json::Value& kept = state(client, activity, pack);
    std::vector<Goods> goods;
    const std::vector<Goods> all = rewards(pack);
    for (const Json::Value& place : kept["chosen"]) goods.push_back(all[place.asUInt()]);
    if (activity == WithDraw && !goods.empty()) {
        const int place = kept["keepsOld"].asBool() ? kept["before"].asInt() : drawn(client, activity, pack);
        goods.push_back(pool(pack)[size_t(place - 1)]);
    }
    const bool isOpen =
        !goods.empty() && kept["bought"].asInt() < pack->IntAttribute("Limit") && hasRoom(client, goods);
    const u8 result = !isOpen                                                                ? Over
                      : pay(client, sample::Diamonds, pack->IntAttribute("Diamonds"), false) ? Bought
                                                                                             : TooPoor;
    if (result == Bought) {
        const int before = kept["bought"].asInt();
        kept = Json::objectValue;
        kept["bought"] = before + 1;
        present(client, goods);
    }
    Message answer(6135, 258);
    if (activity == WithDraw) putDraw(client, answer, 224, activity, pack);
    answer.set<u8>(4, u8(activity)).set<u8>(5, u8(id)).set<u8>(6, u8(kept["bought"].asUInt()));
    client.send(answer.set<u8>(256, result).set<u8>(257, activity == WithDraw ? 2 : 0));
}

}  // namespace

ACTIVITY(101) { tell(client, Plain); }
ACTIVITY(102) { tell(client, WithDraw); }

ANSWER(6133) {
    enum : u8 { Taken, Refused = 9 };
    const int activity = request.get<u8>(16), id = request.get<u8>(17), count = request.get<u8>(18);
    Row pack = packOf(activity, id);
    if (!pack) return;
    const int offered = int(rewards(pack).size());
    std::set<int> chosen;
    for (int i = 0; i < std::min(count, 10); ++i)
        if (const int key = request.get<u8>(19 + size_t(i)); key >= 1 && key <= offered) chosen.insert(key - 1);
    const bool isWhole = int(chosen.size()) == pack->IntAttribute("Choices");
    Json::Value& kept = state(client, activity, pack);
    kept["chosen"] = Json::Value(Json::arrayValue);
    if (isWhole)
        for (int place : chosen) kept["chosen"].append(place);
    Message answer(6134, 30);
    answer.set<u8>(4, isWhole ? Taken : Refused).set<u8>(5, u8(activity)).set<u8>(6, u8(id));
    client.send(answer.set<u8>(26, u8(kept["bought"].asUInt())));
}

ANSWER(6184) {
    const int activity = request.get<u8>(16), id = request.get<u8>(17);
    Row pack = packOf(activity, id);
    if (!pack) return;
    Json::Value& kept = state(client, activity, pack);
    kept["keepsOld"] = request.get<u8>(18) && kept["before"].asInt();
    client.send(Message(6185, 7).set<u8>(5, u8(activity)).set<u8>(6, u8(id)));
}

PURCHASE(52) { deliver(client, request.get<i32>(20), request.get<i32>(24)); }

ANSWER(6186) {}  // all of these are paid for in diamonds, above

ANSWER(6182) {
    enum : u8 { Drawn, Refused = 9 };
    const int activity = request.get<u8>(16), id = request.get<u8>(17);
    Row pack = packOf(activity, id);
    if (!pack || activity != WithDraw) return;
    Json::Value& kept = state(client, activity, pack);
    const int used = kept["used"].asInt();
    const bool isDone = used < Draws && pay(client, sample::Credit, 10 * used, false);
    if (isDone) {
        kept["before"] = drawn(client, activity, pack);
        kept["drawn"] = 0;
        kept["used"] = used + 1;
    }
    Message answer(6183, 40);
    putDraw(client, answer, 16, activity, pack);
    client.send(answer.set<u8>(38, u8(activity)).set<u8>(39, isDone ? Drawn : Refused));
}
