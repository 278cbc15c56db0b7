// The bag: items are used, sold and exchanged, and places in it are bought.
#include "sample/server/Items.h"

#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "sample/server/City.h"
#include "sample/server/Goods.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Pets.h"
#include "sample/server/Purse.h"
#include "sample/server/SoulArms.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

// TypeId of the groups in the table KQitem. Real items stand in groups below ExchangeGroup; the
// last two hold exchange chains and steps of the bag, so infoOfItem has to leave them out.
enum { PetKind = 1, GiftKind = 2, CardKind = 4, RuneKind = 5, TowerKind = 6, ExchangeGroup = 98, PlacesGroup = 99 };

// The kind is written on the group around an item, so info must be a row still standing in its
// table, as infoOfItem returns it.
int kindOf(Row info) { return info->Parent()->ToElement()->IntAttribute("TypeId"); }
bool isOf(int kind, int item) {
    Row info = sample::infoOfItem(item);
    return info && kindOf(info) == kind;
}
bool isRune(int item) { return isOf(RuneKind, item); }

// Sends the whole count rather than a difference, which is why it also serves to correct the
// client after a refusal.
void tellCount(Client& client, int item) {
    const int count = sample::countOfItem(client, item);
    enum { Bag, RuneBag, TowerBag = 3 };
    const int bag = isRune(item) ? RuneBag : sample::isTowerItem(item) ? TowerBag : Bag;
    client.send(Filled<MSG_RESP_UPDATE_ITEM>({.item = u16(item), .count = u16(count), .kind = u16(bag)}));
}

enum E_Result : u8 { Used = 0, Sold = 1 };
void tell(Client& client, int item, int count, E_Result result) {  // before the count changes
    client.send(Filled<MSG_RESP_USE_ITEM_INFO>({.item = u16(item), .count = u16(count), .result = result}));
}

// ---- uses

constexpr std::pair<int, sample::E_Kind> Supplies[] = {
    {2, HeroClips}, {3, Honour},       {4, Money},       {5, Crystal},        {6, Merit},        {7, Credit},
    {8, Loyalty},   {60, BlueEssence}, {61, RedEssence}, {89, VictoryBadges}, {114, Reputation}, {116, RuneMoney}};

// A Use isn't told its type, so the list is searched again. The search can't fail as long as
// supply is enlisted just for types in Supplies, as s_supplies does it.
bool supply(Client& client, Row item, int count) {
    const auto* found =
        std::ranges::find(Supplies, item->IntAttribute("ItemType"), &std::pair<int, sample::E_Kind>::first);
    change(client, found->second, sample::worthOf(item, count));
    return true;
}
// Runs during static initialization, like the USE macros. emplace keeps an entry that is already
// there, so a type must not be both in Supplies and in a USE.
const bool s_supplies = [] {
    for (const auto& [type, kind] : Supplies) sample::uses().emplace(type, supply);
    return true;
}();

enum E_Use : u32 { PlainUse = 0, BatchUse = 3, OpenGift = 5, UseEgg = 7, OptionalGift = 11 };

// The effect comes first and the items go last: an effect that returns false costs nothing.
// takeItem then sends the new count, after the message about the use.
bool use(Client& client, u32 mode, int target, int item, int count) {
    Row info = sample::infoOfItem(item);
    if (!info || count < 1 || sample::countOfItem(client, item) < count) return false;
    // Gifts skip the check of the mode below. An optional gift carries the choice in target,
    // counted from 1: target 3 opens reward 2, counted from 0.
    if (kindOf(info) == GiftKind)
        return sample::openGifts(client, item, count, mode == OptionalGift ? target - 1 : sample::Dice);
    const int type = info->IntAttribute("ItemType");
    const auto known = sample::uses().find(type);
    if (known == sample::uses().end()) fprintf(stderr, "server: item %d needs a USE(%d)\n", item, type);
    // Pets' items are used with UseEgg where others have BatchUse; PlainUse suits both. Another
    // mode is refused before the effect runs.
    const bool isAsked = mode == PlainUse || mode == (kindOf(info) == PetKind ? UseEgg : BatchUse);
    if (!isAsked || known == sample::uses().end()) return false;
    if (!known->second(client, info, count)) return false;
    if (kindOf(info) != CardKind) tell(client, item, count, Used);  // the hero's own window says enough
    return sample::takeItem(client, item, count);
}

// The item from which this one is made, and how many of it. 0: none. The table has chains such as "181,5;182,5;183,1".
std::pair<int, int> sourceOf(int item) {
    for (Row group : sample::table("KQitem")) {
        if (group->IntAttribute("TypeId") != ExchangeGroup) continue;
        for (Row chain : group) {
            std::istringstream links(chain->Attribute("Item"));
            // For "181,5;182,5;183,1", item 183 gives {182, 5} and 182 gives {181, 5}. For 181
            // before is still {0, 0}, which means no source.
            std::pair<int, int> before{}, link{};
            // The separator and before move on only after the body has compared the link, so
            // before is the neighbour to the left. The failed read at the end of the text stops
            // the loop.
            for (char separator; links >> link.first >> separator >> link.second; links >> separator, before = link)
                if (link.first == item) return before;
        }
    }
    return {};
}

}  // namespace

// A static inside the function exists from the first call on, so USE can enlist from any source
// file whatever the order in which their statics are initialized. The same holds for surcharges.
std::map<int, sample::Use>& sample::uses() {
    static std::map<int, Use> all;
    return all;
}

std::map<std::string, sample::Surcharge>& sample::surcharges() {
    static std::map<std::string, Surcharge> all;
    return all;
}

Row sample::infoOfItem(int item) {
    for (Row group : table("KQitem"))
        if (Row row = group->IntAttribute("TypeId") < ExchangeGroup ? findRow(group, item) : nullptr) return row;
    return nullptr;
}

// get returns the default without storing it, so asking for an item that was never owned leaves no
// entry in the bag.
int sample::countOfItem(Client& client, int item) {
    return client.player()["items"].get(std::to_string(item), 0).asInt();
}

// Negative when the player owns more than a stack, and 0 for an unknown item. Callers should
// compare with it rather than use it as a size.
int sample::roomForItem(Client& client, int item) {
    Row info = infoOfItem(item);
    return info ? info->IntAttribute("StackNum") - countOfItem(client, item) : 0;
}

// Also takes, with a negative count. The result stays between 0 and the limit, and what doesn't
// fit is lost without notice, so callers who mind ask roomForItem first.
void sample::giveItem(Client& client, int item, int count) {
    const int owned = countOfItem(client, item);
    // Whoever already has more than a stack keeps it: with a stack of 99, 95 and 10 more make 99,
    // but 120 and 5 more stay 120. Unknown items stop at what the u16 in tellCount can carry.
    const i64 most = std::max(owned, infoOfItem(item) ? infoOfItem(item)->IntAttribute("StackNum") : UINT16_MAX);
    client.player()["items"][std::to_string(item)] = int(std::clamp<i64>(i64{owned} + count, 0, most));
    tellCount(client, item);
}

bool sample::isTowerItem(int item) { return isOf(TowerKind, item); }

// A negative count is refused, since giveItem would turn it into a gift. Zero succeeds without a
// message.
bool sample::takeItem(Client& client, int item, int count) {
    if (count < 0 || countOfItem(client, item) < count) return false;
    if (count) giveItem(client, item, -count);
    return true;
}

// ---- at login: the bag, and the runes' own bag

// By the level of the hall from which on the city has a use for them.
static const std::map<int, std::map<int, int>> FirstItems = {
    {1, {{1, 3}, {3, 3}, {14, 1}, {16, 3}, {17, 1}, {21, 5}, {111, 20}, {112, 5}, {201, 3}, {451, 1}}},
    {2, {{55, 5}, {121, 10}, {122, 2}}},
    {3, {{7, 2}, {9, 2}, {42, 4}, {2028, 1}, {4101, 4}, {4103, 1}, {4202, 2}, {4301, 3}}},
    {4, {{181, 25}, {182, 6}, {701, 12}, {702, 3}, {711, 1}, {721, 6}, {3321, 12}, {3322, 1}}},
    {5, {{171, 24}, {172, 1}, {173, 1}, {202, 12}, {203, 2}}}};

// player["outfit"]: the last of these levels whose things he has; null in older worlds, which gave all at once
static void outfit(Client& client, void (*give)(Client& client, int item, int count)) {
    const int hall = sample::g_fillsBags ? INT_MAX : sample::highestLevel(client.player(), Base_City);
    Json::Value& given = client.player()["outfit"];
    // The map is sorted by level and given is a reference into the saved player, so each level is
    // handed out once. With given at 1 and a hall of 3, levels 2 and 3 follow.
    for (const auto& [level, items] : FirstItems) {
        if (level <= given.asInt() || level > hall) continue;
        for (const auto& [item, count] : items) give(client, item, count);
        given = level;
    }
}

static void tellBag(Client& client) {
    const Json::Value& items = client.player()["items"];
    Filled<MSG_RESP_ITEMINFO> bag;
    Filled<MSG_RESP_RUNES_INFO> runes;
    for (const std::string& item : items.getMemberNames()) {
        const int id = std::stoi(item);
        // Items that were used up stay in the list with a count of 0, so they are skipped here.
        if (!items[item].asInt() || sample::isTowerItem(id)) continue;
        const ItemInfo entry{.id = u16(id), .count = u16(items[item].asUInt())};
        isRune(id) ? runes->runes(entry) : bag->items(entry);
    }
    client.send(bag);
    client.send(runes);
}

ENTER(items) {
    // Only a player without any list of items is a newcomer. An emptied bag still has its entries
    // and gets nothing again.
    if (client.player()["items"].isNull())
        outfit(client, [](Client& newcomer, int item, int count) {
            newcomer.player()["items"][std::to_string(item)] = count;  // the client hears of the whole bag at once
        });
    tellBag(client);
}
// Brings the things of later levels once the hall has grown. Here giveItem is right, because the
// client already knows the bag and must hear of each change.
TICK(items) {
    if (client.player().isMember("outfit")) outfit(client, sample::giveItem);
}

// ---- requests. What is refused is followed by the true count: the client may have taken some already.

ANSWER(MSG_REQUEST_USEITEM) {
    const int target = request.target;
    const u32 mode = u32(request.use);
    const sample::Used items = sample::usedIn(request.used());
    // Heroes, pets and soul arms are asked first; the one that returns true has dealt with the
    // whole request. Otherwise each item is used by itself, and a refused one doesn't stop the
    // rest.
    if (sample::feedHero(client, mode, target, items) || sample::feedPet(client, mode, target, items) ||
        sample::feedSoulArms(client, mode, items))
        return;
    for (const auto& [item, count] : items) {
        if (!use(client, mode, target, item, count)) tellCount(client, item);
    }
}

ANSWER(MSG_REQUEST_SELLITEM) {
    // Indexed by SellType. Type 0 means not for sale and is refused below, so the first entry
    // merely fills the place: type 2 pays Crystal.
    constexpr sample::E_Kind Currencies[] = {Money, Money, Crystal, Honour, HeroClips, RedEssence, BlueEssence};
    const int item = request.item, count = request.count;
    Row info = sample::infoOfItem(item);
    const int type = info ? info->IntAttribute("SellType") : 0, value = info ? info->IntAttribute("SellValue") : 0;
    const bool isForSale = type > 0 && type < int(std::size(Currencies)) && value > 0;
    if (!isForSale || count < 1 || sample::countOfItem(client, item) < count) return tellCount(client, item);
    tell(client, item, count, Sold);
    sample::takeItem(client, item, count);
    // Multiplied in 64 bits and capped, so a large sale can't overflow into a negative price.
    change(client, Currencies[type], int(std::min<i64>(i64{value} * count, INT32_MAX)));
}

ANSWER(MSG_REQUEST_ITEMEXCHANGE) {
    enum : u8 { Done = 0, Refused = 1, NoRoom = 4 };
    const int wanted = request.item, count = request.count;
    const auto answer = [&](u8 result) { client.send(Filled<MSG_RESP_ITEM_EXCHANGE>({.result = result})); };
    const auto [source, needed] = sourceOf(wanted);
    // An unknown item has room 0, so asking for one or more of it ends here as NoRoom, before the
    // missing source is looked at.
    if (count > sample::roomForItem(client, wanted)) return answer(NoRoom);
    if (!source || count < 1) return answer(Refused);
    std::vector<sample::Goods> cost{{GoodsKind::Item, source, needed}};
    for (const auto& [name, surcharge] : sample::surcharges())
        for (const sample::Goods& more : surcharge(sample::infoOfItem(source))) cost.push_back(more);
    // Up to here the cost is for one wanted item, surcharges included. Two of 183 from the chain
    // above need 10 of 182.
    for (sample::Goods& each : cost) each.amount *= count;
    if (!take(client, cost)) return answer(Refused);
    sample::giveItem(client, wanted, count);
    answer(Done);
}

// Each step of the bag has a price of its own. Steps that cost nothing are there from the start.
ANSWER(MSG_REQUEST_ADDITEMGRID) {
    const int wanted = request.slots;
    Json::Value& bought = client.player()["bagPlaces"];
    Row steps = sample::findRow(sample::table("KQitem"), PlacesGroup, "TypeId");
    int free = 0, price = 0;
    // The last free step wins, so the table has to list its steps in rising order of Name.
    for (Row step : steps)
        if (!step->IntAttribute("CostCash")) free = step->IntAttribute("Name");
    const int places = free + bought.asInt();
    // Sums the steps passed. With 20 places free, steps 25 for 10 and 30 for 20, and none bought,
    // 10 more places cost 30.
    for (Row step : steps) {
        const int reached = step->IntAttribute("Name");
        if (reached > places && reached <= places + wanted) price += step->IntAttribute("CostCash");
    }
    const bool isWhole = sample::findRow(steps, places + wanted, "Name");  // a part of a step has no price
    // pay stands last so that nothing is charged for a refused request. A wanted of 0 or less
    // reaches no step and fails on the price.
    if (!isWhole || !price || !pay(client, Credit, price, false)) return;
    sample::addTo(bought, wanted);
    client.send(Filled<MSG_RESP_ADDITEMGRID>({.extra = u16(bought.asUInt()), .added = u16(wanted)}));
}

// ---- items with an effect of their own

USE(55) {
    Json::Value& places = client.player()["heroPlaces"];
    const int most = sample::table("Hero")->IntAttribute("MaxChargeHeroNum"), added = sample::worthOf(item, count);
    // All or nothing: if the places don't all fit, false keeps the items in the bag. The sum is
    // made in 64 bits because worthOf can return INT32_MAX.
    if (places.asInt() + i64{added} > most) return false;
    sample::addTo(places, added);
    client.send(Filled<MSG_RESP_ADDHEROGRID>({.unlocked = u8(places.asUInt()), .added = u8(added)}));
    return true;
}
