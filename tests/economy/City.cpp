// The city of a thrifty player, who gathers, builds the cheapest first, and trains soldiers with what is left.
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "sample/server/Table.h"
#include "tests/economy/Habits.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::Row;

namespace {

// MoneyMine is 4 and CrystalMine 5. The habits below rely on the order: what is below Wall gets
// built and upgraded, and what is from FirstWild on gets cleared away.
enum E_Building { CityCentre = 1, Barracks = 3, MoneyMine, CrystalMine, Wall = 34, FirstWild = 101 };

// Gold and crystal are simply added up. 0 means that there is no such level, or that it is free.
int priceOf(int base, int level) {
    Row row = sample::findRow(sample::findRow(sample::table("Building"), base), level, "Lvl");
    return row ? row->IntAttribute("Upgrade_Gold") + row->IntAttribute("Upgrade_Crystal") : 0;
}

// The id is that of the building to upgrade, or -1 for a new one.
Message build(int base, int id) { return Message(1300, 24).set<i32>(8, base).set<i32>(12, id); }

// The request for a new building, at a place without neighbours.
Message found(Client& client, int base) {
    // A place is free if each building is at least 6 cells away in x or in y. With one at (10,
    // 10), (15, 12) is taken and (16, 12) is free.
    constexpr int Margin = 5, Cells = 60, Distance = 6;
    const auto isFree = [&](int x, int y) {
        return std::ranges::none_of(client.player()["buildings"], [=](const Json::Value& other) {
            return std::max(std::abs(other["x"].asInt() - x), std::abs(other["y"].asInt() - y)) < Distance;
        });
    };
    for (int y = Margin; y < Cells; ++y)
        for (int x = Margin; x < Cells; ++x)
            if (isFree(x, y)) return build(base, -1).set<u16>(16, u16(x)).set<u16>(18, u16(y));
    // No place was free, so the request goes out without coordinates.
    return build(base, -1);
}

// Collects the ids first, so that callers can send requests that change the list of buildings.
template <class Wanted>
std::vector<int> idsOf(Client& client, Wanted wanted) {
    std::vector<int> ids;
    for (const Json::Value& building : client.player()["buildings"])
        if (wanted(building["base"].asInt())) ids.push_back(building["id"].asInt());
    return ids;
}

}  // namespace

HABIT(buildings) {
    // The map sorts by price, so the cheapest wish is asked first. Of several wishes at the same
    // price only the first stays, and upgrades are entered before new buildings.
    std::map<int, Message> wishes;  // by price; a city centre counts a quarter, because it opens the way to more
    for (const Json::Value& building : client.player()["buildings"]) {
        const int base = building["base"].asInt(), price = priceOf(base, building["level"].asInt() + 1);
        // Left out are buildings without a further level and those whose done is set.
        if (base < Wall && price && !building["done"].asInt64())
            wishes.emplace(base == CityCentre ? price / 4 : price, build(base, building["id"].asInt()));
    }
    for (Row row : sample::table("Building"))
        if (const int base = row->IntAttribute("Id"); base < Wall)
            wishes.emplace(priceOf(base, 1), found(client, base));
    bool any = false;
    for (const auto& [price, wish] : wishes) any |= asks(client, wish);
    return any;
}

HABIT(mines) {
    bool any = false;
    for (int mine : idsOf(client, [](int base) { return base == MoneyMine || base == CrystalMine; })) {
        // Compares the stores themselves, so that a visit counts only if something was really
        // gathered.
        const int before = client.player()["money"].asInt() + client.player()["crystal"].asInt();
        asks(client, Filled<MSG_REQUEST_GAINRESBUILDING>({.building = mine}));
        any |= client.player()["money"].asInt() + client.player()["crystal"].asInt() > before;
    }
    return any;
}

HABIT(soldiers) {
    constexpr int Militia = 1;
    bool any = false;
    for (int barracks : idsOf(client, [](int base) { return base == Barracks; })) {
        // One soldier for each 2000 crystal, but from 1 to 20: 9000 crystal give 4, and 500 still
        // give 1. If the server refuses the batch, a single soldier is tried.
        const u8 count = u8(std::clamp(client.player()["crystal"].asInt() / 2000, 1, 20));
        for (u8 batch : {count, u8(1)})
            if (asks(client, Filled<MSG_REQUEST_CREATESOLDIER>(
                                 {.barracks = barracks, .soldier = Militia, .count = u8(batch)}))) {
                any = true;
                break;
            }
    }
    return any;
}

HABIT(wilderness) {
    constexpr int Comfortable = 1500;
    // Below this sum nothing is cleared, so that the money stays for buildings.
    if (client.player()["money"].asInt() < Comfortable) return false;
    // One clearing a visit is enough.
    for (int wild : idsOf(client, [](int base) { return base >= FirstWild; }))
        if (asks(client, Filled<MSG_REQUEST_DELBUILDING>({.building = wild}))) return true;
    return false;
}
