// Offers of an event: see OfferActivity.xml. The tens of a mark's number tell how its gifts are had.
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;
using enum sample::E_Kind;

namespace {

constexpr i64 Week = 7 * 86400;  // then all is new

i64 period(Client& client) { return client.server.now() / Week; }

// player["offers"]: {week, count: {gift: how many}}
int bought(Client& client, Row gift) {
    const Json::Value& kept = std::as_const(client.player())["offers"];
    return kept["week"].asInt64() == period(client) ? kept["count"][gift->Attribute("Id")].asInt() : 0;
}

void countPurchase(Client& client, Row gift) {
    const int before = bought(client, gift);
    Json::Value& kept = client.player()["offers"];
    if (kept["week"].asInt64() != period(client)) kept["count"] = Json::objectValue;
    kept["week"] = Json::Int64(period(client));
    kept["count"][gift->Attribute("Id")] = before + 1;
}

template <class F>
void eachRow(Row parent, F visit) {
    for (Row row : parent) visit(row);
}

Row findGift(int id) {
    Row found = nullptr;
    eachRow(sample::table("OfferActivity"), [&](Row mark) {
        if (Row gift = sample::findRow(mark, id)) found = gift;
    });
    return found;
}

sample::Task goalOf(Client& client, Row gift) {
    return {"offerGoals" + std::to_string(period(client)), gift->Attribute("Id"), gift->Attribute("Count"), gift->IntAttribute("Goal")};
}

void putGift(Client& client, Message& message, size_t at, Row gift, int order) {
    const std::vector<Goods> rewards = sample::goods(gift->Attribute("Reward"));
    const char* picture = gift->Attribute("Picture");
    message.text(at, 31, gift->Attribute("Title"));
    if (picture) message.text(at + 32, 255, "http://127.0.0.1:" + std::to_string(client.server.port()) + "/offers/" + picture + ".png");
    writePackedGoods(message, at + 288, rewards);
    const bool isGiven = gift->Attribute("Count");
    const sample::Reached reached = isGiven ? sample::reached(client, goalOf(client, gift)) : sample::Reached{};
    message.set<u32>(at + 368, u32(Week - client.server.now() % Week)).set<u32>(at + 372, u32(reached.progress));
    message.set<u32>(at + 376, u32(gift->IntAttribute(isGiven ? "Goal" : "Credit"))).set<u32>(at + 380, u32(gift->IntAttribute("Diamonds")));
    message.set<u16>(at + 384, u16(gift->IntAttribute("Bonus"))).set<u8>(at + 386, u8(gift->IntAttribute("Id"))).set<u8>(at + 388, u8(order));
    message.set<u8>(at + 389, u8(gift->IntAttribute("Limit"))).set<u8>(at + 390, u8(isGiven ? reached.taken : bought(client, gift)));
    message.set<u8>(at + 391, u8(rewards.size()));
}

// Lists come in parts; the first and the last say so, and an empty one closes them.
constexpr u8 Last = 1, First = 2;

void tellGifts(Client& client, int id) {
    Row mark = sample::findRow(sample::table("OfferActivity"), id);
    if (!mark) return;
    int order = 0;
    eachRow(mark, [&](Row gift) {
        Message message(1973, 791);
        putGift(client, message, 4, gift, order + 1);
        client.send(message.set<u8>(788, 1).set<u8>(789, order++ ? 0 : First).set<u8>(790, u8(id)));
    });
    client.send(Message(1973, 791).set<u8>(789, Last).set<u8>(790, u8(id)));
}

void tellMarkOf(Client& client, int gift) { tellGifts(client, findGift(gift)->Parent()->ToElement()->IntAttribute("Id")); }

bool buy(Client& client, int id, sample::E_Kind currency) {
    Row gift = findGift(id);
    const char* price = currency == Credit ? "Credit" : "Diamonds";
    if (!gift || !gift->Attribute(price) || bought(client, gift) >= gift->IntAttribute("Limit")) return false;
    const std::vector<Goods> rewards = sample::goods(gift->Attribute("Reward"));
    if (!hasRoom(client, rewards) || !pay(client, currency, gift->IntAttribute(price), false)) return false;
    countPurchase(client, gift);
    present(client, rewards);
    return true;
}

void answerPurchase(Client& client, int id, sample::E_Kind currency) {
    enum : u8 { Bought, Refused };
    Row gift = findGift(id);
    if (!gift) return;
    const u8 result = buy(client, id, currency) ? Bought : Refused;
    client.send(Message(1975, 90).set<u8>(4, u8(id)).set<u8>(5, result).set<u8>(6, u8(gift->IntAttribute("Limit"))).set<u8>(7, u8(bought(client, gift))));
}

}  // namespace

ENTER(offerActivity) { client.send(Message(1969, 6).set<u8>(4, 1).set<u8>(5, 1)); }

ANSWER(1970) {
    u8 order = 0;
    eachRow(sample::table("OfferActivity"), [&](Row mark) {
        Message message(1971, 882);
        message.text(4, 31, mark->Attribute("Title")).text(36, 255, mark->Attribute("Text"));
        message.set<u8>(292, u8(mark->IntAttribute("Id"))).set<u8>(293, u8(mark->IntAttribute("Hot"))).set<u8>(294, ++order);
        client.send(message.set<u8>(880, 1).set<u8>(881, order == 1 ? First : 0));
    });
    client.send(Message(1971, 882).set<u8>(881, Last));
}

ANSWER(1972) { tellGifts(client, request.get<u8>(8)); }
ANSWER(1974) { answerPurchase(client, request.get<u8>(8), Credit); }
PURCHASE(11) { answerPurchase(client, request.get<i32>(20), Diamonds); }
PURCHASE(12) { answerPurchase(client, request.get<i32>(20), Diamonds); }

ANSWER(1990) {
    enum : u8 { Given, Refused };
    const int id = request.get<u8>(8);
    Row gift = findGift(id);
    if (!gift || !gift->Attribute("Count")) return;
    const std::vector<Goods> rewards = sample::goods(gift->Attribute("Reward"));
    const bool isGiven = hasRoom(client, rewards) && claim(client, goalOf(client, gift), {});
    if (isGiven) present(client, rewards);
    client.send(Message(1991, 6).set<u8>(4, u8(id)).set<u8>(5, isGiven ? Given : Refused));
    tellMarkOf(client, id);
}

HEARS(offerActivity) {
    eachRow(sample::table("OfferActivity"), [&](Row mark) {
        Row gift = mark->FirstChildElement();
        if (gift->Attribute("Count") && deed == gift->Attribute("Count")) tellGifts(client, mark->IntAttribute("Id"));
    });
}
