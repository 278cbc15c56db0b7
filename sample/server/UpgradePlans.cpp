// Upgrade plans for players who have fallen behind: each once, in the first two weeks.
#include "Classes/Net/NetCenter/UpgradePlanHandler.h"
#include "sample/server/Heroes.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using enum sample::E_Kind;

namespace {

// player["plans"]: {until, bought: a bit for each}
void tell(Client& client) {
    const Json::Value& plans = client.player()["plans"];
    const i64 seconds = plans["until"].asInt64() - client.server.now();
    // Once the time has run out, the difference is negative; the clamp keeps it from wrapping in
    // the u32.
    Filled<MSG_RESP_UPGRADE_INFO> told({.isOpen = seconds > 0, .seconds = u32(std::max<i64>(seconds, 0))});
    told->bought = u8(plans["bought"].asUInt());
    client.send(told);
}

template <class F>
void eachEntry(Row plan, const char* name, F visit) {
    // Entries lie two levels down: the plan's row holds sections, and these hold the rows of the
    // given name.
    for (Row section : plan)
        for (Row entry : sample::rowsOf(section, name)) visit(entry);
}

std::vector<Goods> goodsOf(Row plan) {
    std::vector<Goods> goods;
    const auto add = [&](const char* name, int kind, const char* id) {
        eachEntry(plan, name, [&](Row row) {
            goods.push_back({kind, row->IntAttribute(id), row->IntAttribute("Num")});
        });
    };
    add("Item", GoodsKind::Item, "ItemId");
    add("Pet", GoodsKind::Pet, "PetId");
    return goods;
}

void addHeroes(Client& client, Row plan) {
    Filled<MSG_RESP_HEROINFOEX> told;
    told->owner = std::stoll(client.user);
    eachEntry(plan, "Hero", [&](Row row) {
        const int id = sample::addHero(client, row->IntAttribute("HeroId"))["id"].asInt();
        Json::Value& hero = *sample::findHero(client, id);
        // A hero's level is kept as experience, so it is set before heroEntry describes the hero
        // to the client.
        hero["exp"] = sample::expOfLevel(row->IntAttribute("Lv"));
        told->heroes(heroEntry(client, hero));
    });
    client.send(told);
}

enum E_Result : u8 { Done, TooStrong, BoughtBefore = 6, NoRoom = 8, TooPoor, NoHeroPlaces = 11 };

// Every check comes before pay, which is the last step that can refuse. After it the plan is
// marked as bought and everything is handed over, so a refusal leaves the player without loss or
// gain.
E_Result start(Client& client, int type) {
    Row plan = sample::findRow(sample::table("Upgrade"), type, "Type");
    if (!plan) return BoughtBefore;
    Json::Value& plans = client.player()["plans"];
    // Each plan has one bit: type 3 gives 1 << 2 = 4. Types must start at 1, and as tell sends the
    // bits in a u8, only types up to 8 show there.
    const u32 bought = plans["bought"].asUInt(), bit = 1u << (type - 1);
    // A plan whose time is over gets the same answer as one bought before, and so does an unknown
    // type above.
    if (bought & bit || plans["until"].asInt64() < client.server.now()) return BoughtBefore;
    if (sample::battlePower(client.player()) >= plan->IntAttribute("PowerMiss")) return TooStrong;
    const std::vector<Goods> goods = goodsOf(plan);
    if (!sample::hasRoom(client, goods)) return NoRoom;
    const int opened = plan->IntAttribute("HeroSpace");
    // The places the plan itself opens count too: with a HeroLimit of 50 and a HeroSpace of 10, a
    // player needs 40 already.
    if (sample::heroPlaces(client) + opened < plan->IntAttribute("HeroLimit")) return NoHeroPlaces;
    if (!pay(client, Diamonds, plan->IntAttribute("Price"), false)) return TooPoor;
    plans["bought"] = bought | bit;
    Json::Value& places = client.player()["heroPlaces"];
    sample::addTo(places, opened);
    // Sent after the addition, so unlocked is the new total. The places are opened before the
    // heroes arrive.
    client.send(Filled<MSG_RESP_ADDHEROGRID>({.unlocked = u8(places.asUInt()), .added = u8(opened)}));
    addHeroes(client, plan);
    present(client, goods);
    return Done;
}

}  // namespace

ENTER(upgradePlans) {
    constexpr i64 TwoWeeks = 14 * 86400;
    Json::Value& until = client.player()["plans"]["until"];
    // Set only on the first entry, so coming back later does not lengthen the two weeks.
    if (until.isNull()) until = Json::Int64(client.server.now() + TwoWeeks);
    tell(client);
}

ANSWER(6203) { tell(client); }

ANSWER(MSG_REQUEST_UPGRADESTART) {
    const E_Result result = start(client, request.plan);
    client.send(Filled<MSG_RESP_UPGRADE_START>({.result = u8(result)}));
    // Comes after start, so the client sees the new bit at once; after a refusal it gets the state
    // unchanged.
    tell(client);
}
