// What the shop sells for credit besides buildings: full stores, protection, horns.
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Stores.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

Json::Value& hornsToday(Client& client) { return today(client, "horns")["count"]; }

// The price of a pack that fills all stores and is sold once; 0: none. Row "3,1,60,5": the third costs 60.
int priceOfPack(int wanted) {
    // In "3,1,60,5" the id is 3, the 1 is skipped and the price is 60; sscanf returns 2 because a
    // skipped number isn't counted.
    for (Row type : sample::rowsOf(sample::table("Shop_config"), "Type"))
        for (Row row : type) {
            int id = 0, price = 0;
            const char* pack = row->Attribute("Buy_GiftBag");
            if (pack && sscanf(pack, "%d,%*d,%d", &id, &price) == 2 && id == wanted) return price;
        }
    return 0;
}

// A pack brings as much as all stores hold. What they have no room for comes by letter. player["shopPacks"] has a bit
// for each pack that was bought.
void buyPack(Client& client, int id) {
    const int price = priceOfPack(id);
    Json::Value& bought = client.player()["shopPacks"];
    // Pack 3 has bit 4. The shift is made only for an id that the table prices, so a number made
    // up by the client never reaches it.
    const u32 bit = price ? 1u << (id - 1) : 0;
    // Payment comes last: an unknown pack or one already bought costs nothing.
    if (!price || bought.asUInt() & bit || !pay(client, Credit, price, false)) return;
    bought = bought.asUInt() | bit;
    std::vector<sample::Goods> rest;
    for (const auto& [kind, reward] : {std::pair(Money, GoodsKind::Money), {Crystal, GoodsKind::Crystal}}) {
        // The room has to be read before change() fills it. If the stores hold 1000 and have room
        // for 300, then 300 go in and 700 are left for the letter.
        const int room = sample::room(client, kind == Money), left = sample::storage(client, kind == Money) - room;
        change(client, kind, room);
        if (left > 0) rest.push_back({reward, 0, left});
    }
    if (rest.empty()) return;
    send(client.server, client.user,
         {.title = "A year of plenty", .body = "Your stores had no room for this.", .goods = sample::written(rest)});
}

// All or nothing: an amount below 1 or above the room is neither cut down nor charged.
void fillStore(Client& client, bool withMoney, int amount) {
    if (amount < 1 || amount > sample::room(client, withMoney)) return;
    if (pay(client, Credit, Prices::OfResources(amount), false)) change(client, withMoney ? Money : Crystal, amount);
}

// Read through as_const, so that asking doesn't add an empty entry to the player's state; a
// missing one counts as 0. The u8 has room for the bits of packs 1 to 8.
u8 packsOf(Client& client) { return u8(std::as_const(client.player())["shopPacks"].asUInt()); }

u32 secondsProtected(Client& client) {
    // Without the lower bound of 0, a protection that has run out would turn into a huge unsigned
    // number.
    return u32(std::max<i64>(std::as_const(client.player())["protected"].asInt64() - client.server.now(), 0));
}

}  // namespace

ROLE(shopPacks) { role.shopStatus = packsOf(client); }

ROLE(horns) { role.cashGood34 = u16(hornsToday(client).asUInt()); }

// Despite the field's name, this is the time that remains in seconds, not the moment at which
// protection ends.
ROLE(protection) { role.protectEndTime = secondsProtected(client); }

// Coins or crystal are bought, as much as there is room for, or a pack.
ANSWER(MSG_REQUEST_FILLSTORAGECREDIT) {
    enum { Coins, Dew, Packs };
    const int kind = request.kind, value = request.amount;
    // The value is a pack's id for Packs and an amount otherwise. The answer below is the same
    // whether or not the purchase succeeded: it carries just the packs bought so far.
    kind == Packs ? buyPack(client, value) : fillStore(client, kind == Coins, value);
    client.send(Filled<MSG_RESP_FILLSTORAGECREDIT>({.status = packsOf(client)}));
}

ANSWER(MSG_REQUEST_BUILDINGSHOPING) {
    constexpr int Protection = 5;
    Row goods = sample::findRow(sample::table("Shop_config"), Protection, "Type");
    goods = goods ? goods->FirstChildElement() : nullptr;
    // The entry counts from 0 among the children of the first row. One past the end leaves null,
    // which is answered with result 1.
    for (int i = request.entry; goods && i > 0; --i) goods = goods->NextSiblingElement();
    int price = 0, hours = 0;
    const bool isPaid = goods && sscanf(goods->Attribute("Buy_Protect"), "%d,%d", &price, &hours) == 2 &&
                        pay(client, Credit, price, false);
    if (!isPaid) return client.send(Filled<MSG_RESP_BUILDINGSHOPING>({.result = 1}));
    Json::Value& until = client.player()["protected"];
    // New hours are added to protection that still runs, or start now if it has ended. With 2
    // hours left, buying 24 gives 26, and the answer says 93600 seconds.
    until = Json::Int64(std::max(until.asInt64(), client.server.now()) + 3600 * hours);
    client.send(Filled<MSG_RESP_BUILDINGSHOPING>({.seconds = i32(until.asInt64() - client.server.now())}));
}

ANSWER(MSG_REQUEST_BUYSHOPITEMEX) {
    enum : u8 { Bought, Refused };
    const int goods = request.goods, count = request.count;
    Row shelf = sample::table("ItemShop")->FirstChildElement("CashShop"), row = sample::findRow(shelf, goods);
    // Only horns are sold here, and a count is taken whole or refused: with 3 bought today and a
    // DayMax of 5, asking for 3 more fails. A count above 0 also keeps the price from turning
    // negative.
    const bool isLeft =
        row && goods == ItemId_Horn && count > 0 && hornsToday(client).asInt() + count <= row->IntAttribute("DayMax");
    // Room is checked before pay(), so that the player isn't charged for horns he can't hold.
    const bool isSold = isLeft && sample::roomForItem(client, goods) >= count &&
                        pay(client, Credit, count * row->IntAttribute("Value"), false);
    if (isSold) {
        sample::addTo(hornsToday(client), count);
        giveItem(client, goods, count);
    }
    Filled<MSG_RESP_BUY_SHOPITEMEX> told({.goods = u16(goods)});
    // Read after the purchase was added, so it includes the horns just sold; a refusal reports the
    // unchanged count.
    told->bought = u16(hornsToday(client).asUInt());
    told->result = isSold ? Bought : Refused;
    client.send(told);
}
