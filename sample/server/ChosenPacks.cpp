// Pack your own: packs whose contents the player chooses. Event 101 has plain packs, event 102 adds a thing that is
// drawn.
#include "Classes/Net/NetCenter/OptionalHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

// Lets a player fill a pack with things of his choice and buy it for diamonds. A request stores
// the choice, and the purchase later hands it to deliver, which reads it back, charges and clears
// it. In event 102 a drawn thing comes along; it can be drawn again for Credit, and the player may
// keep the one before. All of this meets in the state of the pack, where chosen things count from
// 0 but drawn ones from 1, with 0 for none.
constexpr int Plain = 101, WithDraw = 102;
// Redraws for one pack; buying it starts the count again.
constexpr int Draws = 5;

// A pack's {bought, chosen: [places], drawn, before: places in the pool, from 1, used}
Json::Value& state(Client& client, int activity, Row pack) {
    return sample::stateOfActivity(client, activity)[pack->Attribute("Id")];
}

// The order matters: the stored choice is a list of places in here.
std::vector<Goods> rewards(Row pack) { return sample::goods(pack->Attribute("Rewards")); }
std::vector<Goods> pool(Row pack) { return sample::goods(pack->Attribute("Drawn")); }

// The thing that comes along with the pack: its place in the pool, from 1
int drawn(Client& client, int activity, Row pack) {
    // Drawn when first asked for and then kept, so that the thing shown is the thing delivered.
    // Adding 1 leaves 0 free to mean not drawn yet, which is also how a redraw is ordered.
    Json::Value& place = state(client, activity, pack)["drawn"];
    if (!place.asInt()) place = 1 + int(sample::ticket(double(pool(pack).size())));
    return place.asInt();
}

OptionalReward rewardEntry(const Goods& goods, int key) {
    OptionalReward entry = goods;
    entry.key = u16(key);
    return entry;
}

// The first redraw costs nothing, the next ones 10, 20, 30 and 40.
int priceOfDraw(int used) { return 10 * used; }

Optional_DiscountInfo drawEntry(Client& client, int activity, Row pack) {
    // The key falls by 10 from place to place: the first in the pool has 60, the third 40.
    constexpr int Best = 60;
    const Json::Value& kept = state(client, activity, pack);
    const std::vector<Goods> all = pool(pack);
    const auto rewardAt = [&](int place) {  // from 1; 0: nothing
        return place ? rewardEntry(all[size_t(place - 1)], Best - 10 * (place - 1)) : OptionalReward{};
    };
    // This may draw the thing, so even showing a pack can change its state.
    const int now = drawn(client, activity, pack), used = kept["used"].asInt();
    return {.drawn = rewardAt(now),
            .before = rewardAt(kept["before"].asInt()),
            .price = u16(priceOfDraw(used)),
            .group = u8(pack->IntAttribute("Id")),
            .limit = Draws,
            .used = u8(used)};
}

template <class F>
void eachPack(int activity, F visit) {
    for (Row pack : sample::activity(activity)) visit(pack);
}

// Each pack goes out in a message of its own, in event 102 followed by its drawn thing; the
// message about the whole event comes last.
void tell(Client& client, int activity) {
    eachPack(activity, [&](Row pack) {
        Optional_GroupInfo group{.diamonds = u32(pack->IntAttribute("Diamonds")),
                                 .id = u8(pack->IntAttribute("Id")),
                                 .isForDiamonds = true,
                                 .limit = u8(pack->IntAttribute("Limit")),
                                 .bought = u8(state(client, activity, pack)["bought"].asUInt()),
                                 .choices = u8(pack->IntAttribute("Choices"))};
        // copy writes no closing zero, so the last byte is left out of its reach.
        sample::translated(client, pack->Attribute("Name")).copy(group.name, sizeof group.name - 1);
        for (const Goods& reward : rewards(pack)) {
            // Keys count from 1, places from 0. With more rewards than the message can hold, at
            // throws and doesn't write past the end.
            const int key = ++group.offered;
            group.rewards.at(size_t(key) - 1) = rewardEntry(reward, key);
        }
        Filled<MSG_RESP_AC_TAG_OPTIONAL_GROUPINFO> told({.activity = u8(activity)});
        told->groups(group);
        client.send(told);
        // Leaves only this pack's turn; the loop goes on.
        if (activity != WithDraw) return;
        Filled<MSG_RESP_AC_TAG_OPTIONAL_DISCOUNTINFO> draw({.activity = u8(activity)});
        draw->discounts(drawEntry(client, activity, pack));
        client.send(draw);
    });
    Filled<MSG_RESP_AC_TAG_OPTIONAL_INFO> info({.seconds = sample::secondsOfActivity(client)});
    info->activity = u8(activity);
    info->isSeen = true;
    info->kind = activity == WithDraw ? 2 : 0;
    client.send(info);
}

// Event and pack come from the player's request, so other events are turned away here. Callers
// must check for null.
Row packOf(int activity, int id) {
    return activity == Plain || activity == WithDraw ? sample::findRow(sample::activity(activity), id) : nullptr;
}

// The player gets what he has chosen, and pays for it.
void deliver(Client& client, int activity, int id) {
    // The numbers are part of the message. Over also stands for a pack without a choice and for
    // things that can't be awarded.
    enum : u8 { Bought, Over = 2, TooPoor = 4 };
    Row pack = packOf(activity, id);
    if (!pack) return;
    Json::Value& kept = state(client, activity, pack);
    std::vector<Goods> goods;
    const std::vector<Goods> all = rewards(pack);
    // The places were checked against the rewards when the choice was stored.
    for (const Json::Value& place : kept["chosen"]) goods.push_back(all[place.asUInt()]);
    if (activity == WithDraw && !goods.empty()) {
        // "keepsOld" is only set when there is an earlier thing, so the place is at least 1 here.
        const int place = kept["keepsOld"].asBool() ? kept["before"].asInt() : drawn(client, activity, pack);
        goods.push_back(pool(pack)[size_t(place - 1)]);
    }
    const bool isOpen =
        !goods.empty() && kept["bought"].asInt() < pack->IntAttribute("Limit") && canAward(client, goods);
    // The order protects the player: pay is only reached when the pack is open and its contents
    // can be awarded.
    const u8 result = !isOpen                                                                ? Over
                      : pay(client, sample::Diamonds, pack->IntAttribute("Diamonds"), false) ? Bought
                                                                                             : TooPoor;
    if (result == Bought) {
        const int before = kept["bought"].asInt();
        // Only the number bought survives. The next pack needs a new choice and a new draw, and
        // its redraws start at no cost again. The goods were gathered above, so clearing doesn't
        // touch them.
        kept = Json::objectValue;
        kept["bought"] = before + 1;
        present(client, goods);
    }
    Filled<MSG_RESP_AC_OPTIONAL_UPDATE> answer({.result = result, .kind = activity == WithDraw ? u8(2) : u8(0)});
    // After a purchase this already draws the thing for the next pack.
    if (activity == WithDraw) answer->discount = drawEntry(client, activity, pack);
    answer->activity = u8(activity);
    answer->group = u8(id);
    answer->bought = u8(kept["bought"].asUInt());
    client.send(answer);
}

}  // namespace

ACTIVITY(101) { tell(client, Plain); }
ACTIVITY(102) { tell(client, WithDraw); }

ANSWER(MSG_REQUEST_AC_OPTIONAL_GET) {
    enum : u8 { Taken, Refused = 9 };
    const int activity = request.activity, id = request.group;
    Row pack = packOf(activity, id);
    if (!pack) return;
    const int offered = int(rewards(pack).size());
    // A set, so that naming a thing twice doesn't count twice: keys 3, 3, 1 become places 0 and 2,
    // which is too few where three are to be chosen.
    std::set<int> chosen;
    for (size_t i = 0; i < std::min<size_t>(request.count, request.keys.size()); ++i)
        if (const int key = request.keys[i]; key >= 1 && key <= offered) chosen.insert(key - 1);
    const bool isWhole = int(chosen.size()) == pack->IntAttribute("Choices");
    Json::Value& kept = state(client, activity, pack);
    // The old choice goes even if the new one is refused; the pack then can't be bought until a
    // whole choice arrives.
    kept["chosen"] = Json::Value(Json::arrayValue);
    if (isWhole)
        for (int place : chosen) kept["chosen"].append(place);
    Filled<MSG_RESP_AC_OPTIONAL_GET> answer(
        {.result = isWhole ? Taken : Refused, .activity = u8(activity), .group = u8(id)});
    answer->bought = u8(kept["bought"].asUInt());
    client.send(answer);
}

ANSWER(MSG_REQUEST_ACDISCOUNTINFO) {
    const int activity = request.activity, id = request.group;
    Row pack = packOf(activity, id);
    if (!pack) return;
    Json::Value& kept = state(client, activity, pack);
    // Without an earlier thing the wish is ignored, since deliver would find nothing at place 0.
    kept["keepsOld"] = request.discount && kept["before"].asInt();
    client.send(Filled<MSG_RESP_AC_OPTIONAL_CHOOSE>({.activity = u8(activity), .group = u8(id)}));
}

// The id names the event and the part the pack; deliver drops pairs it doesn't know.
PURCHASE(52) { deliver(client, request.id, request.part); }

ANSWER(MSG_REQUEST_BUYDISCOUNTGIFT) {}  // nothing to do: packs are paid for in diamonds, above

ANSWER(MSG_REQUEST_REFRESHGIFT) {
    enum : u8 { Drawn, Refused = 9 };
    const int activity = request.activity, id = request.group;
    Row pack = packOf(activity, id);
    if (!pack || activity != WithDraw) return;
    Json::Value& kept = state(client, activity, pack);
    const int used = kept["used"].asInt();
    // pay comes last, so that a player without redraws left isn't charged.
    const bool isDone = used < Draws && pay(client, sample::Credit, priceOfDraw(used), false);
    if (isDone) {
        // The present thing has to be saved before the 0 orders a new one, which drawEntry then
        // draws for the answer. With place 4 drawn, 4 becomes the earlier thing, and whatever was
        // kept before it is lost.
        kept["before"] = drawn(client, activity, pack);
        kept["drawn"] = 0;
        kept["used"] = used + 1;
    }
    client.send(Filled<MSG_RESP_AC_OPTIONAL_REFRESH>(
        {.discount = drawEntry(client, activity, pack), .activity = u8(activity), .result = isDone ? Drawn : Refused}));
}
