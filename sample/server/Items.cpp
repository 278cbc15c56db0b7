// The bag: items are used and sold, and places in it are bought.
#include "sample/server/Items.h"

#include "sample/server/Heroes.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Row;
using enum sample::E_Kind;

namespace {

Json::Value& countOf(Client& client, int item) { return client.player()["items"][std::to_string(item)]; }

// What is used, and for how much of it
enum E_ItemType { HonorItem = 3, MoneyItem = 4, CrystalItem = 5 };
enum E_Use : u32 { PlainUse = 0, BatchUse = 3 };

bool use(Client& client, u32 mode, Row info, int count) {
    const int worth = info->IntAttribute("Data") * count;
    if (mode != PlainUse && mode != BatchUse) return false;
    const int type = info->IntAttribute("ItemType");
    if (type != MoneyItem && type != CrystalItem) return false;
    change(client, type == MoneyItem ? Money : Crystal, worth);
    return true;
}

}  // namespace

Row sample::infoOfItem(int item) {
    for (Row group = table("KQitem")->FirstChildElement(); group; group = group->NextSiblingElement())
        if (Row row = group->IntAttribute("TypeId") < 90 ? findRow(group, item) : nullptr) return row;
    return nullptr;
}

int sample::countOfItem(Client& client, int item) { return countOf(client, item).asInt(); }

void sample::giveItem(Client& client, int item, int count) {
    Json::Value& owned = countOf(client, item);
    owned = owned.asInt() + count;
    client.send(Message(2501, 10).set<u16>(4, u16(item)).set<u16>(6, u16(owned.asUInt())));
}

bool sample::takeItem(Client& client, int item, int count) {
    if (countOf(client, item).asInt() < count) return false;
    if (count) giveItem(client, item, -count);
    return true;
}

ENTER(items) {
    constexpr int MostInMessage = 252;
    Json::Value& items = client.player()["items"];
    if (items.isNull())
        for (const auto& [item, count] : {std::pair{"1", 3},
                                          {"3", 3},
                                          {"16", 3},
                                          {"17", 1},
                                          {"21", 5},
                                          {"111", 20},
                                          {"112", 5},
                                          {"121", 10},
                                          {"171", 24},
                                          {"172", 1}})
            items[item] = count;
    Message message(2500, 1024);
    u16 count = 0;
    for (const std::string& item : items.getMemberNames()) {
        if (!items[item].asInt() || count == MostInMessage) continue;
        message.set<u16>(16 + 4 * count, u16(std::stoi(item))).set<u16>(18 + 4 * count, u16(items[item].asUInt()));
        ++count;
    }
    client.send(message.set<u16>(4, count));
}

ANSWER(2504) {
    const int target = request.get<i32>(8);
    const u32 mode = request.get<u32>(12);
    sample::Used items;
    for (int i = 0; i < std::min<int>(request.get<u16>(16), 5); ++i)
        items.emplace_back(request.get<u16>(18 + 4 * i), request.get<u16>(20 + 4 * i));
    if (sample::feedHero(client, mode, target, items)) return;
    for (const auto& [item, count] : items) {
        Row info = sample::infoOfItem(item);
        if (info && countOf(client, item).asInt() >= count && use(client, mode, info, count)) takeItem(client, item, count);
    }
}

ANSWER(2505) {
    const int item = request.get<u16>(8), count = request.get<u16>(10);
    Row info = sample::infoOfItem(item);
    if (info && takeItem(client, item, count)) change(client, Money, info->IntAttribute("SellValue") * count);
}

ANSWER(2518) {
    constexpr int Price = 4;
    const int wanted = request.get<u16>(8);
    if (!pay(client, Credit, Price * wanted, false)) return;
    Json::Value& places = client.player()["bagPlaces"];
    places = places.asInt() + wanted;
    client.send(Message(2519, 8).set<u16>(4, u16(places.asUInt())).set<u16>(6, u16(wanted)));
}
