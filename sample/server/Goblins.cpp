// Goblins come by with offers, a few at a time. They go and look for goods, or put up a tent that yields them.
#include "sample/server/Goblins.h"

#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/GoblinHandler.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Items.h"
#include "sample/server/Nobility.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

// Offering and Mining stand in the same field as the id of a goblin's tent, so they are negative
// to differ from the ids, which are above 0.
constexpr int AtOnce = 3, Offering = -1, Mining = -2;
constexpr i64 BetweenVisits = 4 * 3600;

// player["goblins"]: {all: [{slot, event, building, done}], next: when others come, day}
Json::Value& goblins(Client& client) { return client.player()["goblins"]["all"]; }

Row eventOf(const Json::Value& goblin) {
    return sample::findRow(sample::table("GoblinEvent"), goblin["event"].asInt(), "ListId");
}

// The pointer leads into the stored list and must not be used after visit or forget has changed
// that list.
Json::Value* find(Client& client, int slot) {
    for (Json::Value& goblin : goblins(client))
        if (goblin["slot"].asInt() == slot) return &goblin;
    return nullptr;
}

int secondsLeft(Client& client, const Json::Value& goblin) {
    return int(std::max<i64>(goblin["done"].asInt64() - client.server.now(), 0));
}

// Goblins who weren't sent off leave at the end of the day. In its course, others take the places that are free.
void visit(Client& client) {
    Json::Value& kept = client.player()["goblins"];
    const i64 now = client.server.now();
    const bool isNewDay = hasNewDay(client.server, kept);
    // Between visits the list stays as it is, unless a day has begun.
    if (!isNewDay && kept["next"].asInt64() > now) return;
    Json::Value stay(Json::arrayValue);
    for (const Json::Value& goblin : goblins(client))
        if (!isNewDay || goblin["building"].asInt() != Offering) stay.append(goblin);
    const int events = int(sample::rowsOf(sample::table("GoblinEvent")).size());
    // Fills the lowest free slots until three goblins are there: with slots 0 and 2 taken, the
    // newcomer gets 1.
    for (int slot = 0; int(stay.size()) < AtOnce && slot < 5; ++slot) {
        if (std::ranges::any_of(stay, [&](const Json::Value& goblin) { return goblin["slot"].asInt() == slot; }))
            continue;
        Json::Value goblin;
        goblin["slot"] = slot;
        // The event follows from the time and the slot, so it moves on by one every four hours and
        // neighbouring slots differ if there is more than one event. With 12 events, period 100000
        // and slot 2 give 100002 % 12 = 6, so event 7. The table needs at least one event, with
        // ids that run from 1.
        goblin["event"] = int((now / BetweenVisits + slot) % events) + 1;
        goblin["building"] = Offering;
        stay.append(goblin);
    }
    kept["all"] = stay;
    kept["next"] = Json::Int64(now + BetweenVisits);
}

GoblinEventInfo goblinEntry(Client& client, const Json::Value& goblin) {
    return {.building = goblin["building"].asInt(),
            .slot = u8(goblin["slot"].asInt()),
            .event = u16(goblin["event"].asInt()),
            .time = secondsLeft(client, goblin)};
}

void tell(Client& client) {
    // Has to come first: it leaves the next visit in the future, so the difference below can't be
    // negative and wrap around as an unsigned number.
    visit(client);
    const i64 next = client.player()["goblins"]["next"].asInt64() - client.server.now();
    Filled<MSG_RESP_GOBLIN_EVENT_INFO> told({.seconds = u32(next)});
    for (const Json::Value& goblin : goblins(client)) told->events(goblinEntry(client, goblin));
    client.send(told);
}

// The yield grows with the player's nobility, as the client shows it.
void reward(Client& client, Row event, int times, MSG_RESP_GOBLIN_RECEIVE& told) {
    enum { Coins = 1, Dew = 2, Items = 9 };
    const int bonus = sample::number(sample::nobilityOf(client), "GoblinAdd");
    // The bonus is in percent and is cut to a whole number before doubling: 150 with a bonus of 15
    // gives 172, and 344 for two times.
    const auto raised = [=](int amount) { return times * int(amount + amount / 100. * bonus); };
    const int type = event->IntAttribute("Type"), amount = raised(event->IntAttribute("BaseYield"));
    told.type = u16(type);
    told.amount = amount;
    // Coins and dew end here with the base yield. Other types bring the items of the event, each
    // raised in the same way.
    if (type == Coins || type == Dew) return change(client, type == Coins ? Money : Crystal, amount);
    for (const auto& [id, count] : sample::pairsOf(event, "Item")) {
        const int each = raised(count);
        sample::giveItem(client, id, each);
        told.items({.id = u16(id), .count = u16(each)});
    }
}

void forget(Client& client, int slot) {
    Json::Value& all = goblins(client);
    for (Json::ArrayIndex i = 0; i < all.size(); ++i) {
        Json::Value gone;
        // Returns at once, as the removal shifts the entries behind it.
        if (all[i]["slot"].asInt() == slot) return void(all.removeIndex(i, &gone));
    }
}

// A goblin's tent stands in the city like any building, and is gone once it was emptied.
int putUp(Client& client, int base, int x, int y, int seconds) {
    Json::Value& tent = addBuilding(client, base, x, y);
    // At level 0 with a time in done, the tent waits like a building under construction until done
    // is cleared.
    tent["level"] = 0;
    tent["done"] = Json::Int64(client.server.now() + seconds);
    tellBuilding(client, tent);
    return tent["id"].asInt();
}

bool pullDown(Client& client, int id) {
    Json::Value& all = client.player()["buildings"];
    for (Json::ArrayIndex i = 0; i < all.size(); ++i) {
        // A building whose time is still set isn't removed, even if the id fits.
        if (all[i]["id"].asInt() != id || all[i]["done"].asInt64()) continue;
        Json::Value gone;
        all.removeIndex(i, &gone);
        client.send(Filled<MSG_RESP_DELETEBUILDING>({.id = u32(id)}));
        return true;
    }
    return false;
}

// Credit may finish a tent at once, so only the tent itself knows whether it is ready.
bool isReady(Client& client, const Json::Value& goblin, bool isTent) {
    // A goblin without a tent is ready by his own clock. For a tent the goblin's time is ignored,
    // and a cleared done in the building decides.
    if (!isTent) return !secondsLeft(client, goblin);
    return std::ranges::any_of(client.player()["buildings"], [&](const Json::Value& building) {
        return building["id"] == goblin["building"] && !building["done"].asInt64();
    });
}

}  // namespace

// Every begun stretch of time costs one, on top of the lowest price. With "60,5" in the table, 61
// seconds cost 5 + 2 = 7. The defaults hold for numbers that the text lacks.
int sample::priceOfGoblinsTime(int seconds) {
    int each = 1, least = 0;  // least: the lowest price
    sscanf(table("GoblinEvent")->Attribute("SpeedUpCash"), "%d,%d", &each, &least);
    return least + (seconds + each - 1) / each;
}

ENTER(goblins) { tell(client); }
ANSWER(1349) { tell(client); }

ANSWER(MSG_REQUEST_GOBLINEVENTTRIGGER) {
    const int slot = request.slot;
    const bool isTent = request.isHut;
    Json::Value* goblin = find(client, slot);
    Filled<MSG_RESP_GOBLIN_EVENT_TRIGGER> told({.slot = u8(slot)});
    told->isHut = isTent;
    Row event = goblin ? eventOf(*goblin) : nullptr;
    // Just a goblin who still offers can be sent, so a repeated request is refused. A builder is
    // needed for a tent alone, and is looked for last.
    if (!event || (*goblin)["building"].asInt() != Offering || (isTent && !sample::findBuilder(client, request.paid))) {
        told->result = 1;
        return client.send(told);
    }
    // The tent and the goblin get the same duration. putUp tells of the building before the answer
    // below names its id.
    const int seconds = event->IntAttribute("ProductionTime");
    (*goblin)["building"] =
        isTent ? putUp(client, event->IntAttribute("BuildingId"), request.x, request.y, seconds) : Mining;
    (*goblin)["done"] = Json::Int64(client.server.now() + seconds);
    told->building = (*goblin)["building"].asInt();
    told->seconds = seconds;
    client.send(told);
}

ANSWER(MSG_REQUEST_GOBLINRECEIVE) {
    // Whatever the client asks for becomes once or twice, and twice has its own price.
    const int building = request.building, times = std::clamp<int>(request.times, 1, 2);
    const bool isTent = request.isHut;
    // Starts out as a refusal, which is sent at the end unless a goblin is found, ready and paid
    // for.
    Filled<MSG_RESP_GOBLIN_RECEIVE> told({.result = 1, .isHut = isTent});
    told->building = building;
    for (const Json::Value& goblin : goblins(client)) {
        // The id must be above 0, or a request with -1 or -2 would match goblins that have no
        // tent.
        const bool isMeant = isTent ? goblin["building"].asInt() == building && building > 0
                                    : goblin["slot"].asInt() == request.slot && goblin["building"].asInt() == Mining;
        if (!isMeant || !isReady(client, goblin, isTent)) continue;
        Row event = eventOf(goblin);
        // Copied now, because forget removes the goblin that this reference leads to.
        const int slot = goblin["slot"].asInt();
        if (times == 2 && !pay(client, Credit, event->IntAttribute("DoubleCash"), false)) break;
        reward(client, event, times, *told);
        told->result = 0;
        told->slot = u8(slot);
        client.send(told);
        forget(client, slot);
        if (isTent) pullDown(client, building);
        // The loop must not go on, since forget has changed the list it walks over.
        return;
    }
    client.send(told);
}

ANSWER(MSG_REQUEST_GOBLINSPEED) {
    Json::Value* goblin = find(client, request.slot);
    const int left = goblin ? secondsLeft(client, *goblin) : 0;
    // Just goblins at work without a tent are hurried here. An absent goblin has no time left and
    // ends here as well, before the pointer is used.
    if (!left || (*goblin)["building"].asInt() != Mining) return;
    if (!pay(client, Credit, sample::priceOfGoblinsTime(left), false)) return;
    (*goblin)["done"] = Json::Int64(client.server.now());
    // His time is now up, but he stays in the list as Mining until the player collects the yield.
    client.send(Filled<MSG_RESP_GOBLIN_EVENT_UPDATA>({.event = goblinEntry(client, *goblin)}));
}
