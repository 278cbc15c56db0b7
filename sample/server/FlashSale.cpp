// Goods for tokens: a few at a time, and the others a few hours later or when he asks. A fight that is won brings a
// token.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int Sale = 171, FirstTokens = 12;
constexpr size_t Shown = 8;
constexpr i64 Pause = 4 * 3600;

// {tokens, shelf: how often it changed, changes: when, bought: {goods: how many}}
Json::Value& state(Client& client) {
    Json::Value& kept = sample::stateOfActivity(client, Sale);
    if (kept["tokens"].isNull()) kept["tokens"] = FirstTokens;
    return kept;
}

void turnShelf(Client& client) {
    sample::addTo(state(client)["shelf"]);
    state(client)["changes"] = Json::Int64(client.server.now() + Pause);
}

int left(Client& client, Row goods) {
    return goods->IntAttribute("Limit") - state(client)["bought"][goods->Attribute("Id")].asInt();
}

void put(Client& client, Message& message, size_t at, Row goods) {
    // His share is the stock: of goods without any, nobody can buy more than one at once.
    const int left = ::left(client, goods);
    message.set<u8>(at, u8(goods->IntAttribute("Id")))
        .set<u8>(at + 1, 5)
        .set<u16>(at + 2, u16(goods->IntAttribute("Amount")));
    message.set<u16>(at + 4, u16(goods->IntAttribute("Item"))).set<u16>(at + 8, u16(left));
    message.set<i16>(at + 10, i16(goods->IntAttribute("Limit"))).set<i16>(at + 12, i16(left));
}

void tellBalance(Client& client) {
    client.send(Message(6514, 406)
                    .set<u32>(4, sample::secondsOfActivity(client))
                    .text(16, 63, sample::activity(Sale)->Attribute("Name"))
                    .set<u16>(400, u16(state(client)["tokens"].asUInt()))
                    .set<u8>(402, Sale)
                    .set<u8>(404, 1));
}

void tellGoods(Client& client, bool isRefreshed) {
    std::vector<Row> goods = sample::rowsOf(sample::activity(Sale));
    std::ranges::rotate(goods, goods.begin() + i64(state(client)["shelf"].asUInt() * Shown % goods.size()));
    goods.resize(std::min(goods.size(), Shown));
    Message message(6513, 304);
    for (size_t i = 0; i < goods.size(); ++i) put(client, message, 16 + 14 * i, goods[i]);
    message.set<u8>(4, Sale).set<u8>(5, u8(goods.size())).set<u8>(6, isRefreshed);
    client.send(message.set<u32>(296, u32(state(client)["changes"].asInt64() - client.server.now())));
}

}  // namespace

ACTIVITY(171) {
    if (state(client)["changes"].asInt64() <= client.server.now()) turnShelf(client);
    tellGoods(client, false);
    tellBalance(client);
}

ANSWER(6515) {
    turnShelf(client);
    tellGoods(client, true);
}

ANSWER(6516) {
    enum : u8 { Bought, NoRoom = 3, Refused };
    const int count = request.get<u16>(22);
    Row goods = sample::findRow(sample::activity(Sale), request.get<u8>(21));
    if (!goods) return;
    const int units = count * goods->IntAttribute("Amount"), item = goods->IntAttribute("Item");
    Json::Value& kept = state(client);
    const bool isAllowed = count >= 1 && count <= left(client, goods) && count <= kept["tokens"].asInt();
    const u8 result = !isAllowed ? Refused : sample::roomForItem(client, item) < units ? NoRoom : Bought;
    if (result == Bought) {
        kept["tokens"] = kept["tokens"].asInt() - count;
        sample::addTo(kept["bought"][goods->Attribute("Id")], count);
        sample::giveItem(client, item, units);
    }
    Message answer(6517, 162);
    put(client, answer, 148, goods);
    client.send(answer.set<u16>(4, u16(kept["tokens"].asUInt())).set<u8>(6, Sale).set<u8>(7, result));
}

HEARS(flashSale) {
    if (deed != "fight.won") return;
    sample::addTo(state(client)["tokens"], count);
    tellBalance(client);
}
