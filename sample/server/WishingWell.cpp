// The wishing well. A theme lasts ten minutes, and the box needs two to ripen.
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/Items.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Presents.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;

namespace {

constexpr int Penny = 42, BoxPlaces = 5, OwnChoice = 3, Soul = 3, SoulGoods = 11;
constexpr i64 Ripens = 120;
const sample::Season s_themes({{1, 1}, {2, 1}, {OwnChoice, 1}}, 600);

Row table() { return sample::table("WishingWell"); }
Row chances() { return sample::table("WishingWellChances"); }
int themeId(Client& client) { return s_themes.phase(client.server); }
Row theme(Client& client) { return sample::findRow(table(), themeId(client)); }

// player["well"]: {ripe: when, box: [{type, id, count}], today: {day, wishes}}
Json::Value& state(Client& client) { return client.player()["well"]; }
Json::Value& box(Client& client) { return state(client)["box"]; }
Json::Value& wishes(Client& client) { return s_themes.keptToday(client.server, state(client)["today"])["wishes"]; }
u32 ripeIn(Client& client) {
    return box(client).empty() ? 0 : u32(std::max<i64>(state(client)["ripe"].asInt64() - client.server.now(), 0));
}
bool isRipe(Client& client) { return !box(client).empty() && !ripeIn(client); }

int priceOf(int wishes) { return wishes == 0 ? 0 : sample::number(table(), wishes == 1 ? "SecondTime" : "ThirdTime"); }

void tellTheme(Client& client) {
    Row row = theme(client);
    const i64 left = s_themes.phaseLeft(client.server), end = client.server.now() + left;
    Message message(3601, 176);
    message.set<u32>(4, ripeIn(client)).set<u32>(12, u32(left));
    const int leading = sample::number(row, "Leading");
    int place = 0;
    for (Row item = row->FirstChildElement(); item && place < 10; item = item->NextSiblingElement(), ++place)
        message.set<u16>(place < leading ? 40 + 2 * size_t(place) : 20 + 2 * size_t(place - leading),
                         u16(sample::number(item, "Mark")));
    message.set<u8>(60, u8(place - std::min(place, leading))).set<u8>(61, u8(std::min(place, leading)));
    message.set<u8>(62, u8(themeId(client))).set<u8>(63, u8(wishes(client).asUInt()));
    message.text(64, 31, row->Attribute("Title")).text(96, 31, row->Attribute("Subtitle"));
    message.set<u32>(128, sample::eventTime(client.server.now() - 1)).set<u32>(132, sample::eventTime(end));
    u8 count = 0;
    for (const Json::Value& one : box(client)) {
        const size_t at = 136 + 6 * size_t(count++);
        message.set<u16>(at, u16(one["id"].asUInt())).set<u16>(at + 2, u16(one["type"].asUInt()));
        message.set<u16>(at + 4, u16(one["count"].asUInt()));
    }
    client.send(message.set<u8>(167, count).set<i64>(168, std::stoll(client.user)));
}

Json::Value* placeFor(Client& client, int type, int id) {
    for (Json::Value& one : box(client))
        if (one["type"] == type && one["id"] == id) return &one;
    if (box(client).size() >= BoxPlaces) return nullptr;
    Json::Value& added = box(client).append(Json::objectValue);
    added["type"] = type;
    added["id"] = id;
    return &added;
}

}  // namespace

ANSWER(3600) {
    constexpr u8 WholeText = 3, OfWell = 1;
    client.send(
        Message(3863, 784).set<u8>(4, OfWell).set<u8>(5, WholeText).text(16, 767, chances()->Attribute("Text")));
    tellTheme(client);
}

ANSWER(3602) {
    constexpr u8 Refused = 1;
    const int made = wishes(client).asInt(), mark = request.get<u16>(24);
    Row wish = request.get<u32>(20) == u32(themeId(client)) ? sample::findRow(theme(client), mark, "Mark") : nullptr;
    Message answer(3603, 17);
    const bool isOffered = wish && made < sample::number(table(), "TotalTime") && !isRipe(client);
    const int type = sample::number(wish, "Type"), id = sample::number(wish, type == Soul ? "SoulId" : "PropId");
    Json::Value* place =
        isOffered && sample::countOfItem(client, Penny) >= priceOf(made) ? placeFor(client, type, id) : nullptr;
    if (!place) return client.send(answer.set<u8>(16, Refused));
    sample::takeItem(client, Penny, priceOf(made));
    wishes(client) = made + 1;
    const int gifts = sample::number(sample::drawRow(sample::rowsOf(chances(), "Gifts")), "Count");
    const int times = sample::number(sample::drawRow(sample::rowsOf(chances(), "Times")), "Count");
    const int amount = sample::number(wish, "BaseNum");
    sample::addTo((*place)["count"], amount * gifts * times);
    if (!ripeIn(client)) state(client)["ripe"] = Json::Int64(client.server.now() + Ripens);
    answer.set<u32>(4, u32(id)).set<u8>(8, u8(type)).set<u8>(9, u8(amount)).set<u8>(10, u8(gifts));
    client.send(answer.set<u8>(11, u8(times)).set<u32>(12, ripeIn(client)));
}

ANSWER(3604) {
    enum : u8 { Taken, Refused };
    std::vector<Goods> goods;
    for (const Json::Value& one : box(client))
        goods.push_back({one["type"] == Soul ? SoulGoods : sample::ItemGoods, one["id"].asInt(), one["count"].asInt()});
    const bool isTaken = isRipe(client) && hasRoom(client, goods);
    if (isTaken) {
        box(client) = Json::arrayValue;
        give(client, goods);
    }
    client.send(Message(3605, 5).set<u8>(4, isTaken ? Taken : Refused));
}
