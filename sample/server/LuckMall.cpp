// Goods at one discount, drawn anew for event coins.
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/EventCoins.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;

namespace {

constexpr int Mall = 70, Shown = 6;
constexpr int GoodsPrice = 20, DiscountPrice = 8;
constexpr i64 FreeEach = 8 * 3600;
enum E_Currency : u8 { ForCredit = 1, ForCoins };

// {discount, free: when, shelf: [{goods, bought}]}
Json::Value& state(Client& client);

void drawDiscount(Client& client) {
    const int most = sample::activity(Mall)->IntAttribute("MostDiscount");
    state(client)["discount"] = 10 + int(sample::ticket(most - 10 + 1));
}

void drawGoods(Client& client) {
    std::vector<int> left;
    for (Row row : sample::activity(Mall)) left.push_back(row->IntAttribute("Id"));
    Json::Value shelf(Json::arrayValue);
    while (int(shelf.size()) < Shown && !left.empty()) {
        const auto one = left.begin() + i64(sample::ticket(double(left.size())));
        shelf.append(Json::objectValue)["goods"] = *one;
        left.erase(one);
    }
    state(client)["shelf"] = shelf;
}

Json::Value& state(Client& client) {
    Json::Value& kept = sample::stateOfActivity(client, Mall);
    if (kept["discount"].isNull()) {
        kept["discount"] = 0;
        drawDiscount(client);
        drawGoods(client);
    }
    return kept;
}

void putGoods(Client& client, Message& message, size_t at) {
    for (const Json::Value& place : state(client)["shelf"]) {
        Row row = sample::findRow(sample::activity(Mall), place["goods"].asInt());
        const Goods goods = sample::goods(row->Attribute("Reward"))[0];
        message.set<u16>(at, u16(goods.amount))
            .set<u16>(at + 2, u16(goods.id))
            .set<u16>(at + 4, u16(place["goods"].asUInt()));
        message.set<u8>(at + 6, u8(goods.kind)).set<u32>(at + 8, u32(row->IntAttribute("Price")));
        message.set<u8>(at + 12, row->BoolAttribute("Coins") ? ForCoins : ForCredit)
            .set<u8>(at + 13, place["bought"].asBool());
        at += 16;
    }
}

u32 freeIn(Client& client) { return u32(std::max<i64>(state(client)["free"].asInt64() - client.server.now(), 0)); }
u8 discount(Client& client) { return u8(state(client)["discount"].asUInt()); }

void tellMall(Client& client) {
    Message message(6099, 544);
    putGoods(client, message, 416);
    message.set<u32>(4, sample::secondsOfActivity(client))
        .set<u32>(16, freeIn(client))
        .set<u16>(20, GoodsPrice)
        .set<u16>(22, DiscountPrice);
    message.set<u8>(24, Mall)
        .set<u8>(26, freeIn(client) > 0)
        .set<u8>(27, discount(client))
        .set<u8>(28, u8(state(client)["shelf"].size()));
    client.send(message.set<u8>(29, u8(sample::activity(Mall)->IntAttribute("MostDiscount"))));
}

}  // namespace

ACTIVITY(70) {
    client.send(sample::prizesOf(6104, Mall));
    sample::tellEventCoins(client);
    tellMall(client);
}

ANSWER(6100) {
    enum : u8 { Done, Refused = 9 };
    const bool wantsGoods = request.get<u8>(17), isPaid = request.get<u8>(18);
    const int price = wantsGoods ? GoodsPrice : DiscountPrice;
    const bool isDone = isPaid ? sample::payEventCoins(client, price) : !freeIn(client);
    if (isDone && !isPaid) state(client)["free"] = Json::Int64(client.server.now() + FreeEach);
    if (isDone) wantsGoods ? drawGoods(client) : drawDiscount(client);
    if (isDone && !isPaid) tellMall(client);  // nothing is free any more
    Message answer(6101, 153);
    putGoods(client, answer, 16);
    answer.set<u8>(4, Mall).set<u8>(5, wantsGoods).set<u8>(6, isDone ? Done : Refused).set<u8>(7, discount(client));
    answer.set<u32>(144, freeIn(client)).set<u32>(148, u32(sample::eventCoins(client)));
    client.send(answer.set<u8>(152, u8(state(client)["shelf"].size())));
}

ANSWER(6102) {
    enum : u8 { Bought, NoRoom = 5, Refused = 9 };
    const int wanted = request.get<u8>(25);
    Json::Value* place = nullptr;
    for (Json::Value& one : state(client)["shelf"])
        if (one["goods"].asInt() == wanted) place = &one;
    u8 result = Refused;
    if (place && !(*place)["bought"].asBool()) {
        Row row = sample::findRow(sample::activity(Mall), wanted);
        const std::vector<Goods> goods = sample::goods(row->Attribute("Reward"));
        const int price = (row->IntAttribute("Price") * (100 - discount(client)) + 99) / 100;
        const auto isPaid = [&] {
            return row->BoolAttribute("Coins") ? sample::payEventCoins(client, price)
                                               : pay(client, sample::Credit, price, false);
        };
        result = !hasRoom(client, goods) ? NoRoom : isPaid() ? Bought : Refused;
        if (result == Bought) {
            (*place)["bought"] = true;
            give(client, goods);
        }
    }
    Message answer(6103, 289);
    client.send(answer.set<u32>(16, u32(sample::eventCoins(client)))
                    .set<u8>(20, Mall)
                    .set<u8>(21, result)
                    .set<u8>(22, u8(wanted)));
}
