// The night market: a few goods for tokens, and others after a few hours or when the player asks. A won fight brings a
// token.
#include "Classes/Net/NetCenter/FlashSaleHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// Sells goods for tokens from a table that is shown eight goods at a time. The handlers share one
// JSON record per player, fetched by state(): his tokens, how often the shelf has turned, when it
// turns next and what he has bought. Opening the activity turns the shelf first if its time has
// come, then tells goods and balance. A purchase is checked, paid, sent by letter and answered
// with the stock and balance that remain.
constexpr int Sale = 171, FirstTokens = 12;
constexpr size_t Shown = 8;
constexpr i64 Pause = 4 * 3600;

// {tokens, shelf: how often it changed, changes: when, bought: {goods: how many}}
Json::Value& state(Client& client) {
    Json::Value& kept = sample::stateOfActivity(client, Sale);
    // Tests for null and not for zero: a player who has spent his last token keeps 0 and doesn't
    // get the first twelve again.
    if (kept["tokens"].isNull()) kept["tokens"] = FirstTokens;
    return kept;
}

void turnShelf(Client& client) {
    sample::addTo(state(client)["shelf"]);
    // Counted from now, so a turn that the player asks for also starts the four hours afresh.
    state(client)["changes"] = Json::Int64(client.server.now() + Pause);
}

int left(Client& client, Row goods) {
    return goods->IntAttribute("Limit") - state(client)["bought"][goods->Attribute("Id")].asInt();
}

FlashSale_GroupInfo goodsEntry(Client& client, Row goods) {
    // What the player may still buy. Goods without a stock are sold one at a time.
    const int left = ::left(client, goods);
    return {.id = u8(goods->IntAttribute("Id")),
            .kind = GoodsKind::Item,
            .amount = u16(goods->IntAttribute("Amount")),
            .item = u16(goods->IntAttribute("Item")),
            .left = u16(left),
            .stock = i16(goods->IntAttribute("Limit")),
            .stockLeft = i16(left)};
}

void tellBalance(Client& client) {
    Filled<MSG_RESP_AC_TAG_FLASHSALE_INFO> told({.seconds = sample::secondsOfActivity(client)});
    told->name(sample::translated(client, sample::activity(Sale)->Attribute("Name")));
    told->balance = u16(state(client)["tokens"].asUInt());
    told->activity = Sale;
    told->isSeen = true;
    client.send(told);
}

void tellGoods(Client& client, bool isRefreshed) {
    std::vector<Row> goods = sample::rowsOf(sample::activity(Sale));
    // With 20 goods and a shelf of 2, the start is 2 * 8 % 20 = 16: goods 17 to 20 come first and,
    // as rotate wraps round, 1 to 4 follow.
    std::ranges::rotate(goods, goods.begin() + i64(state(client)["shelf"].asUInt() * Shown % goods.size()));
    goods.resize(std::min(goods.size(), Shown));
    Filled<MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO> told({.activity = Sale, .isRefreshed = isRefreshed});
    for (Row one : goods) told->goods[told->count++] = goodsEntry(client, one);
    // Unsigned, so both callers make sure beforehand that the change still lies ahead.
    told->changesIn = u32(state(client)["changes"].asInt64() - client.server.now());
    client.send(told);
}

}  // namespace

ACTIVITY(171) {
    // A new player has no time yet, which reads as 0, so his first visit turns the shelf as well.
    if (state(client)["changes"].asInt64() <= client.server.now()) turnShelf(client);
    tellGoods(client, false);
    tellBalance(client);
}

ANSWER(MSG_REQUEST_FLASHSALEREFRESH) {
    if (!sample::activity(Sale)) return;
    turnShelf(client);
    tellGoods(client, true);
}

ANSWER(MSG_REQUEST_FLASHSALEBUY) {
    enum : u8 { Bought, NoRoom = 3, Refused };
    const int count = request.count;
    Row goods = sample::findRow(sample::activity(Sale), request.goods);
    if (!goods) return;
    // One token buys one lot: a count of 3 with an Amount of 5 costs 3 tokens and brings 15 units.
    const int units = count * goods->IntAttribute("Amount"), item = goods->IntAttribute("Item");
    Json::Value& kept = state(client);
    const bool isAllowed = count >= 1 && count <= left(client, goods) && count <= kept["tokens"].asInt();
    // Without room for a letter nothing is taken, since tokens and stock change just for Bought.
    const u8 result = !isAllowed ? Refused : sample::hasLetterRoom(client) ? Bought : NoRoom;
    if (result == Bought) {
        kept["tokens"] = kept["tokens"].asInt() - count;
        sample::addTo(kept["bought"][goods->Attribute("Id")], count);
        sample::mailReward(client, Sale, sample::written({{GoodsKind::Item, item, units}}));
    }
    Filled<MSG_RESP_AC_FLASHSALE_BUY> answer(
        {.balance = u16(kept["tokens"].asUInt()), .activity = Sale, .result = result});
    answer->goods = goodsEntry(client, goods);
    client.send(answer);
}

HEARS(flashSale) {
    if (deed != "fight.won" || !sample::activity(Sale)) return;
    sample::addTo(state(client)["tokens"], count);
    tellBalance(client);
}
