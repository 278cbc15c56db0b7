// The lucky stall: goods at one discount. Event coins draw others, or another discount.
#include "Classes/Logic/Tools/Percent.h"
#include "Classes/Net/NetCenter/LuckMallHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/EventCoins.h"
#include "sample/server/Mail.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

constexpr int Mall = 70, Shown = 6;
// Both are in event coins, for drawing new goods or a new discount.
constexpr int GoodsPrice = 20, DiscountPrice = 8;
constexpr i64 FreeEach = 8 * 3600;
enum E_Currency : u8 { ForCredit = 1, ForCoins };

// {discount, free: when, shelf: [{goods, bought}]}
Json::Value& state(Client& client);

void drawDiscount(Client& client) {
    const int most = sample::activity(Mall)->IntAttribute("MostDiscount");
    // With a MostDiscount of 50 this is 10 plus a ticket out of 41, so 10 to 50 percent, both ends
    // included.
    state(client)["discount"] = 10 + int(sample::ticket(most - 10 + 1));
}

void drawGoods(Client& client) {
    std::vector<int> left;
    for (Row row : sample::activity(Mall)) left.push_back(row->IntAttribute("Id"));
    Json::Value shelf(Json::arrayValue);
    // Each drawn row leaves the list, so nothing lies on the shelf twice. With fewer than six rows
    // the shelf is just shorter.
    while (int(shelf.size()) < Shown && !left.empty()) {
        const auto one = left.begin() + i64(sample::ticket(double(left.size())));
        shelf.append(Json::objectValue)["goods"] = *one;
        left.erase(one);
    }
    // Replaces the whole shelf, and with it the marks of what was bought.
    state(client)["shelf"] = shelf;
}

Json::Value& state(Client& client) {
    Json::Value& kept = sample::stateOfActivity(client, Mall);
    if (kept["discount"].isNull()) {
        // Has to be set before the draws: they call state() themselves, and while the discount is
        // still null that would begin the first draw again without end.
        kept["discount"] = 0;
        drawDiscount(client);
        drawGoods(client);
    }
    return kept;
}

LuckMallShelf shelf(Client& client) {
    LuckMallShelf all{};
    size_t count = 0;
    for (const Json::Value& place : state(client)["shelf"]) {
        Row row = sample::findRow(sample::activity(Mall), place["goods"].asInt());
        // The stall shows only the first goods of a Reward, while a purchase mails the Reward as a
        // whole.
        const Goods goods = sample::goods(row->Attribute("Reward"))[0];
        all.at(count++) = {.count = u16(goods.amount),
                           .id = u16(goods.id),
                           .index = u16(place["goods"].asUInt()),
                           .kind = u8(goods.kind),
                           .price = u32(row->IntAttribute("Price")),
                           .currency = row->BoolAttribute("Coins") ? ForCoins : ForCredit,
                           .isBought = place["bought"].asBool()};
    }
    return all;
}

// 0 means that a free draw is waiting, as it also is before the first one, when "free" isn't there
// yet.
u32 freeIn(Client& client) { return u32(std::max<i64>(state(client)["free"].asInt64() - client.server.now(), 0)); }
u8 discount(Client& client) { return u8(state(client)["discount"].asUInt()); }

void tellMall(Client& client) {
    Filled<MSG_RESP_AC_TAG_LUCKMALL_INFO> told(
        {.freeIn = freeIn(client),
         .goodsPrice = GoodsPrice,
         .discountPrice = DiscountPrice,
         .activity = Mall,
         .isSeen = freeIn(client) > 0,
         .discount = discount(client),
         .count = u8(state(client)["shelf"].size()),
         .mostDiscount = u8(sample::activity(Mall)->IntAttribute("MostDiscount"))});
    told->seconds = sample::secondsOfActivity(client);
    told->goods = shelf(client);
    client.send(told);
}

}  // namespace

ACTIVITY_NEWS(70) { return !freeIn(client); }
ACTIVITY(70) {
    client.send(Filled<EventPrizes, 6104>(sample::prizesOf(Mall)));
    sample::tellEventCoins(client);
    tellMall(client);
}

ANSWER(MSG_REQUEST_ACLUCKMALLREFLASH) {
    if (!sample::activity(Mall)) return;
    enum : u8 { Done, Refused = 9 };
    const bool wantsGoods = request.wantsGoods, isPaid = request.isPaid;
    const int price = wantsGoods ? GoodsPrice : DiscountPrice;
    // A paid draw takes its coins right here, so everything below only has to look at isDone.
    const bool isDone = isPaid ? sample::payEventCoins(client, price) : !freeIn(client);
    // Goods and discount share this one time: whoever draws a discount for free waits eight hours
    // for free goods too.
    if (isDone && !isPaid) state(client)["free"] = Json::Int64(client.server.now() + FreeEach);
    if (isDone) wantsGoods ? drawGoods(client) : drawDiscount(client);
    // Comes after the new time and the draw, since tellMall() reads both from the state.
    if (isDone && !isPaid) tellMall(client);  // nothing is free any more
    // A refusal carries the shelf, discount and coins as well, as they stand.
    Filled<MSG_RESP_AC_LUCKMALLL_REFRESH> answer(
        {.activity = Mall, .hasNewGoods = wantsGoods, .result = isDone ? Done : Refused, .discount = discount(client)});
    answer->goods = shelf(client);
    answer->freeIn = freeIn(client);
    answer->coins = u32(sample::eventCoins(client));
    answer->count = u8(state(client)["shelf"].size());
    client.send(answer);
}

ANSWER(MSG_REQUEST_ACLUCKMALLBUY) {
    if (!sample::activity(Mall)) return;
    enum : u8 { Bought, NoRoom = 5, Refused = 9 };
    const int wanted = request.goods;
    Json::Value* place = nullptr;
    // Points into the saved shelf, not to a copy, so that the mark set below lasts.
    for (Json::Value& one : state(client)["shelf"])
        if (one["goods"].asInt() == wanted) place = &one;
    u8 result = Refused;
    if (place && !(*place)["bought"].asBool()) {
        Row row = sample::findRow(sample::activity(Mall), wanted);
        // The discount is the part taken off, for coins and credit alike: a price of 200 at 30
        // percent off is 70 percent of it, 140.
        const int price = PercentOf(row->IntAttribute("Price"), 100 - discount(client));
        const auto isPaid = [&] {
            return row->BoolAttribute("Coins") ? sample::payEventCoins(client, price)
                                               : pay(client, sample::Credit, price, false);
        };
        // The goods come by letter, so room for one is checked before isPaid() runs and takes
        // anything. A payment that fails ends as Refused.
        result = !hasLetterRoom(client) ? NoRoom : isPaid() ? Bought : Refused;
        if (result == Bought) {
            (*place)["bought"] = true;
            sample::mailReward(client, Mall, row->Attribute("Reward"));
        }
    }
    client.send(Filled<MSG_RESP_AC_LUCKMALLL_BUY>(
        {.coins = u32(sample::eventCoins(client)), .activity = Mall, .result = result, .index = u8(wanted)}));
}
