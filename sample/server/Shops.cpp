// The currency shops. Their goods, prices and limits stand in the tables that their pages show.
#include "Classes/Net/NetCenter/AllianceShopHandler.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/City.h"
#include "sample/server/Diary.h"
#include "sample/server/FateDice.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

constexpr i64 Day = 86400;

// The table name does double duty: it finds the goods, and it is the key under player["shops"]
// where the purchases are counted. Changing one therefore loses sight of the counts kept so far.
struct Shop {
    u8 number;  // in requests
    const char* table;
    sample::E_Kind currency;
    int days;  // until purchases are forgotten
};
// The order matters: the role and the messages on entering pick these by index, 0 for the emblems
// and 1 for the reputation.
constexpr Shop Shops[] = {{1, "EmblemShop", VictoryBadges, 30}, {2, "PointShop", Reputation, 7}};
constexpr Shop PassShop{4, "PassShop", PassPoints, 28};  // for a season of the pass

// Periods are counted from the clock's zero, not from a player's first purchase, so they turn at
// the same moment for everyone. With 7 days a period is 604800 seconds: at 1300000 the period is
// 2, and 514400 seconds are left. Exactly at a turn secondsLeft() gives a whole period, not 0.
i64 periodOf(Client& client, int days) { return client.server.now() / (Day * days); }
int secondsLeft(Client& client, int days) { return int(Day * days - client.server.now() % (Day * days)); }

// {period, counts: by goods}; a new period begins with nothing
Json::Value& bought(Client& client, const char* shop, int days) {
    // A missing period reads as 0, so a player's first visit also starts a fresh count. The reset
    // happens on access and not by a timer, which is why purchases are to be read through here.
    // Callers must pass the same days for the same shop, or the periods differ and the counts are
    // wiped.
    Json::Value& kept = client.player()["shops"][shop];
    if (kept["period"].asInt64() != periodOf(client, days)) {
        kept["period"] = Json::Int64(periodOf(client, days));
        kept["counts"] = Json::Value(Json::objectValue);
    }
    return kept["counts"];
}

Row goodsOf(const Shop& shop, int id) {
    for (Row group : sample::table(shop.table))
        if (Row goods = sample::findRow(group, id, "ID")) return goods;
    return nullptr;
}

// Counts the rows whose Might the player's battle power reaches; each comparison adds 0 or 1. With
// Might 0, 100 and 500, a power of 300 gives rank 2.
int rankOf(Client& client) {
    int rank = 0;
    for (Row row : sample::table("Rank")) rank += row->IntAttribute("Might") <= sample::battlePower(client.player());
    return rank;
}

void tellAmount(Client& client, sample::E_Kind kind) { change(client, kind, 0); }

// Every check comes before the first change, so false means that nothing was paid or given. Price
// and units come as i64 so that products with a requested count are compared in full before they
// are narrowed to int.
bool buy(Client& client, sample::E_Kind kind, i64 price, int item, i64 units) {
    if (units < 1 || price > sample::amount(client, kind) || units > sample::roomForItem(client, item)) return false;
    change(client, kind, -int(price));
    sample::giveItem(client, item, int(units));
    return true;
}

// ---- two shelves: one for merit, new each day, where each thing is there once, and one for loyalty

std::vector<Row> meritGoods(Client& client) {
    // The shelf depends on the table and the day alone, so the answer to a purchase can build the
    // same list again and find the goods by slot.
    constexpr size_t Places = 12;
    std::vector<Row> goods;
    for (Row group : sample::table("KQitem"))
        for (Row row : group)
            if (row->IntAttribute("ShopNum") && row->IntAttribute("ShopValue")) goods.push_back(row);
    // The window moves on by 12 places a day and wraps round. With 30 goods, day 1 starts at index
    // 12, day 2 at 24 and day 3 at 36 % 30 = 6. An empty list must skip this, since the remainder
    // would divide by zero.
    if (!goods.empty())
        std::ranges::rotate(goods, goods.begin() + periodOf(client, 1) * i64{Places} % i64(goods.size()));
    // With fewer than 12 goods the shelf is just shorter; growing it would add null rows.
    goods.resize(std::min(goods.size(), Places));
    return goods;
}

std::vector<Row> loyaltyGoods() { return sample::rowsOf(sample::table("ItemShop")->FirstChildElement("ScoreShop")); }

// The day whose goods the player sees
Json::Value& shownDay(Client& client) { return client.player()["shops"]["day"]; }
// Also true for a player who has not been shown a shelf yet, as the missing day reads as 0.
bool isYesterdays(Client& client) { return shownDay(client).asInt64() != periodOf(client, 1); }

void tellShelves(Client& client) {
    Filled<MSG_RESP_SHOPITEMINFO> told;
    // Noting the day here keeps the tick from sending the shelves again until the next day.
    shownDay(client) = Json::Int64(periodOf(client, 1));
    const Json::Value& sold = bought(client, "merit", 1);
    for (u8 slot = 0; Row goods : meritGoods(client)) {
        // What counts as bought is that the slot has a key, whatever its value.
        told->goods(
            {.item = u16(goods->IntAttribute("Id")), .slot = slot, .bought = sold.isMember(std::to_string(slot))});
        ++slot;
    }
    for (u8 slot = 0; Row goods : loyaltyGoods())
        told->scoreGoods({.item = u16(goods->IntAttribute("Id")), .slot = slot++});
    client.send(told);
}

// The message has one layout under several ids, one for each shop that uses it, so the id is a
// template argument.
template <u16 Id>
void tellPurchases(Client& client, const Shop& shop) {
    Filled<MSG_RESP_SHOP_REPUTATION_INFO, Id> told;
    // The keys are goods ids written as text, hence the stoi below; any other key in the counts
    // would make it throw.
    const Json::Value& counts = bought(client, shop.table, shop.days);
    for (const std::string& goods : counts.getMemberNames())
        told->purchases({.goods = u32(std::stoi(goods)), .units = counts[goods].asInt()});
    client.send(told);
}

}  // namespace

ANSWER(2512) { tellShelves(client); }

// The Wickmaker's shops take other currencies than starlight.
static u8 openShops(Client& client) {
    constexpr u8 All = 15;
    return sample::highestLevel(client.player(), Base_Storehouse) ? All : 0;
}

HEARS(shops) {
    // Sent after any upgrade, whichever building it was; openShops() looks at the storehouse
    // itself.
    if (deed == "building.upgraded") client.send(Filled<MSG_RESP_ITEM_SHOP_OPEN>({.open = openShops(client)}));
}

ROLE(shops) {
    role.itemShops = openShops(client);
    role.emblemTime = u32(secondsLeft(client, Shops[0].days));
    role.reputationTime = secondsLeft(client, Shops[1].days);
}

// Newcomers can buy a little in every shop.
ENTER(shops) {
    // Just a missing amount is filled in, so a player who has spent down to 0 gets nothing here at
    // the next visit.
    for (const char* currency : {"merit", "reputation", "victoryBadges", "loyalty"})
        if (client.player()[currency].isNull()) client.player()[currency] = 120;
    tellShelves(client);
    tellPurchases<2537>(client, Shops[0]);
    tellPurchases<2531>(client, Shops[1]);
}

TICK(shops) {
    if (isYesterdays(client)) tellShelves(client);
}

ANSWER(MSG_REQUEST_BUYSHOPITEM) {
    const std::vector<Row> goods = meritGoods(client);
    const size_t slot = request.goods;
    Json::Value& sold = bought(client, "merit", 1);
    // A slot has meaning only for the day whose shelf was shown. Between the turn of the day and
    // the next tick the same slot would name other goods, so such a request is refused and gets
    // the new shelf.
    if (!isYesterdays(client) && slot < goods.size() && !sold.isMember(std::to_string(slot))) {
        // A slot is sold as one lot, while ShopValue is the price of a single unit: ShopNum 5 at
        // 20 costs 100 merit.
        const int item = goods[slot]->IntAttribute("Id"), units = goods[slot]->IntAttribute("ShopNum");
        if (buy(client, Merit, i64{units} * goods[slot]->IntAttribute("ShopValue"), item, units)) {
            sold[std::to_string(slot)] = 1;
            return;
        }
    }
    // Every refusal ends here: instead of an error code the client gets the true balance and
    // shelf.
    tellAmount(client, Merit);
    tellShelves(client);
}

ANSWER(MSG_REQUEST_BUYBEST3SHOPITEM) {
    const std::vector<Row> goods = loyaltyGoods();
    const size_t slot = request.goods;
    if (slot < goods.size()) {
        // Value is the price of a unit, not of a pack: Number 10 bought 3 times is 30 units, and
        // at Value 5 costs 150. A count of 0 gives 0 units, which buy() refuses.
        const i64 units = i64{goods[slot]->IntAttribute("Number", 1)} * request.count;
        if (buy(client, Loyalty, units * goods[slot]->IntAttribute("Value"), goods[slot]->IntAttribute("Id"), units))
            return;
    }
    tellAmount(client, Loyalty);
}

ANSWER(MSG_REQUEST_BUYSHOPITEMPUBLIC) {
    enum : u8 { Bought = 0, NotForSale = 1, TooDear = 3 };
    const u16 id = request.goods, count = request.count;
    const int number = request.shop;
    if (number == sample::DiceStore) return sample::buyInDiceStore(client, id, count);
    const auto other = std::ranges::find(Shops, number, &Shop::number);
    // The pass's shop stands outside the array and is compared first. An unknown number leaves
    // null, and then, as with unknown goods, the request gets no answer.
    const Shop* shop = number == PassShop.number ? &PassShop : other != std::end(Shops) ? other : nullptr;
    Row goods = shop ? goodsOf(*shop, id) : nullptr;
    if (!goods) return;
    // A refusal sends the balance ahead of the result.
    const auto answer = [&](u8 result) {
        if (result) tellAmount(client, shop->currency);
        client.send(Filled<MSG_RESP_BUY_SHOP_ITEM_PUBLIC>(
            {.result = result, .shop = shop->number, .goods = id, .units = count}));
    };
    Json::Value& counts = bought(client, shop->table, shop->days);
    // The limit is in purchases, not in units, and 0 means none. With a limit of 10 and 8 bought,
    // 3 more make 11 and are refused, while 2 pass.
    const int limit = goods->IntAttribute("LimitNum"), before = counts.get(std::to_string(id), 0).asInt();
    if ((limit && before + count > limit) || rankOf(client) < goods->IntAttribute("RankLimit"))
        return answer(NotForSale);
    const i64 price = i64{goods->IntAttribute("Value")} * count;
    // buy() would refuse this too, but without saying why. Checked here, lack of money gets its
    // own code, and what buy() still refuses is a matter of units or room.
    if (price > sample::amount(client, shop->currency)) return answer(TooDear);
    const sample::Goods what = sample::goods(goods->Attribute("ItemID")).at(0);
    if (!buy(client, shop->currency, price, what.id, i64{what.amount} * count)) return answer(NotForSale);
    // Written after the purchase has succeeded, so a refused one does not use up the limit.
    counts[std::to_string(id)] = before + count;
    answer(Bought);
}

// The client has no table of the pass's shop, so all goods are sent, and again when its season turns.
static void tellPassShop(Client& client) {
    // The tick compares this with the current period, so the shop is sent once per season and not
    // on each tick.
    client.player()["shops"]["season"] = Json::Int64(periodOf(client, PassShop.days));
    Filled<MSG_RESP_BP_SHOP_INFO> told({.isFirst = 1});
    told->isOpen = 1;
    const Json::Value& counts = bought(client, PassShop.table, PassShop.days);
    for (Row row : sample::table(PassShop.table)->FirstChildElement()) {
        const sample::Goods goods = sample::goods(row->Attribute("ItemID")).at(0);
        const int id = row->IntAttribute("ID");
        // The bought count is looked up under the same ID text that a purchase writes, so both
        // must go on using the ID column.
        told->goods({.item = u16(goods.id),
                     .limit = u16(row->IntAttribute("LimitNum")),
                     .bought = u16(counts.get(std::to_string(id), 0).asUInt()),
                     .kind = u8(goods.kind),
                     .key = u8(id),
                     .points = u16(row->IntAttribute("Value"))});
    }
    client.send(told);
}

ENTER(passShop) { tellPassShop(client); }

TICK(passShop) {
    if (client.player()["shops"]["season"].asInt64() != periodOf(client, PassShop.days)) tellPassShop(client);
}

// ---- the alliance's shop takes two currencies at once

// The shop is as high as the market of the alliance's city; some goods are there before the market is built.
static int allianceShopLevel(Client& client) {
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return 1;
    return std::max(sample::highestCityLevel(sample::allianceCity(client.server, *alliance), sample::CityMarket), 1);
}

ENTER(alliance_shop) {
    Filled<MSG_RESP_GUILD_SHOP_DB> told;
    const Json::Value& counts = bought(client, "alliance", 1);
    for (const std::string& goods : counts.getMemberNames())
        told->purchases({.id = u16(std::stoi(goods)), .count = u16(counts[goods].asUInt())});
    client.send(told);
}

ANSWER(MSG_REQUEST_ALLIANCESHOPLEVEL) {
    client.send(Filled<MSG_RESP_GUILD_SHOP_LEVEL>({.level = u8(allianceShopLevel(client))}));
}

ANSWER(MSG_REQUEST_GUILDSHOPBUY) {
    enum : i16 { Bought = 0, NotForSale = 1, TooDear = 3 };
    const int id = request.goods, count = request.count;
    Row goods = nullptr;
    // Takes the goods from the first group that the level opens and that has the id; after that
    // the remaining groups are passed over.
    for (Row group : sample::table("ItemShop")->FirstChildElement("Consortia"))
        if (!goods && group->IntAttribute("Building") <= allianceShopLevel(client)) goods = sample::findRow(group, id);
    Json::Value& counts = bought(client, "alliance", 1);
    const int before = counts.get(std::to_string(id), 0).asInt();
    // Reports the count including this purchase when it succeeded, and the old count otherwise. It
    // works from the value read before, so it does not matter whether the new one is stored yet.
    const auto answer = [&](i16 result) {
        const int now = before + (result ? 0 : count);
        Filled<MSG_RESP_GUILD_SHOP_BUY> told({.result = result, .goods = u16(id)});
        told->bought = u16(now);
        client.send(told);
    };
    int item = 0, units = 0;
    // Item holds "item,units" for one purchase: "1005,10" bought 3 times gives 30 of item 1005.
    if (goods) sscanf(goods->Attribute("Item"), "%d,%d", &item, &units);
    // Here a limit of 0 sells nothing, unlike LimitNum in the shops above, where it lifts the
    // limit.
    const bool isLeft = goods && count > 0 && before + count <= goods->IntAttribute("limited");
    if (!isLeft || i64{units} * count > sample::roomForItem(client, item)) return answer(NotForSale);
    const i64 wealth = i64{goods->IntAttribute("UnitPrice")} * count,
              points = i64{goods->IntAttribute("UnitPrice1")} * count;
    // Both balances are checked before either is touched, so a player short of one currency does
    // not lose the other.
    if (wealth > sample::amount(client, AllianceWealth) || points > sample::amount(client, AlliancePoints))
        return answer(TooDear);
    change(client, AllianceWealth, -int(wealth));
    change(client, AlliancePoints, -int(points));
    sample::giveItem(client, item, units * count);
    counts[std::to_string(id)] = before + count;
    answer(Bought);
}
