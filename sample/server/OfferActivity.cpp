// An event's offers, from OfferActivity.xml. The tens digit of a mark's number tells how the player gets its gifts.
#include "Classes/Net/NetCenter/GiftTaskHandler.h"
#include "Classes/Net/NetCenter/NpActivityHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Text;
using enum sample::E_Kind;

namespace {

constexpr i64 Week = 7 * 86400;  // after which all offers begin anew

// A week is a whole number of 604800-second spans since the epoch, so it turns over at the same
// moment for all players, not seven days after somebody's first purchase.
i64 period(Client& client) { return client.server.now() / Week; }

// player["offers"]: {week, count: {gift: how many}}; what gifts ask for counts in a list that has the week, too
constexpr const char* Goals = "offerGoals";
// Counts of an older week read as 0 without being cleared. The const view matters: the other
// operator[] would add empty members to the player's data just by looking.
int bought(Client& client, Row gift) {
    const Json::Value& kept = std::as_const(client.player())["offers"];
    return kept["week"].asInt64() == period(client) ? kept["count"][gift->Attribute("Id")].asInt() : 0;
}

void countPurchase(Client& client, Row gift) {
    const int before = bought(client, gift);
    Json::Value& kept = client.player()["offers"];
    // All counts of the old week must go before the new week is written. Otherwise bought would
    // take them as purchases of this week, also for the gifts that are not being bought now.
    if (kept["week"].asInt64() != period(client)) kept["count"] = Json::objectValue;
    kept["week"] = Json::Int64(period(client));
    kept["count"][gift->Attribute("Id")] = before + 1;
}

template <class F>
void eachRow(Row parent, F visit) {
    for (Row row : parent) visit(row);
}

// A return inside the visit ends only that visit, so the search goes through all marks and the
// last match wins. Gift ids must therefore be unique over the whole table, not just within a mark.
Row findGift(int id) {
    Row found = nullptr;
    eachRow(sample::table("OfferActivity"), [&](Row mark) {
        if (Row gift = sample::findRow(mark, id)) found = gift;
    });
    return found;
}

// Only for gifts with a Count, which names the deed; Goal says how much of it is needed. Progress
// is kept in the list that hasNewWeek replaces each week.
sample::Task goalOf(Row gift) {
    return {Goals, gift->Attribute("Id"), gift->Attribute("Count"), gift->IntAttribute("Goal")};
}

template <class F>
void eachGivenMark(F visit) {  // whose gifts are for deeds
    // Only the first gift is asked, so a mark needs at least one gift and must not mix gifts for
    // deeds with gifts for sale.
    eachRow(sample::table("OfferActivity"), [&](Row mark) {
        if (mark->FirstChildElement()->Attribute("Count")) visit(mark);
    });
}

// One entry serves both sorts of gifts. For a deed, goal is the number of deeds and bought tells
// whether the gift was taken; for a sale, goal is the price in credit, progress stays 0 and bought
// is this week's count.
NP_GiftInfo giftEntry(Client& client, Row gift, int order) {
    const char* picture = gift->Attribute("Picture");
    const std::string offers = "http://127.0.0.1:" + std::to_string(client.server.port()) + "/offers/";
    const bool isGiven = gift->Attribute("Count");
    const sample::Reached reached = isGiven ? sample::reached(client, goalOf(gift)) : sample::Reached{};
    NP_GiftInfo entry{.title = Text{sample::translated(client, gift->Attribute("Title"))},
                      .url = Text{picture ? offers + picture + ".png" : ""},
                      .seconds = u32(Week - client.server.now() % Week),
                      .progress = u32(reached.progress),
                      .goal = u32(gift->IntAttribute(isGiven ? "Goal" : "Credit")),
                      .diamonds = u32(gift->IntAttribute("Diamonds")),
                      .bonus = u16(gift->IntAttribute("Bonus")),
                      .id = u8(gift->IntAttribute("Id")),
                      .order = u8(order),
                      .limit = u8(gift->IntAttribute("Limit")),
                      .bought = u8(isGiven ? reached.taken : bought(client, gift))};
    entry.rewardCount = sample::layGoods(entry.rewards, sample::goods(gift->Attribute("Reward")));
    return entry;
}

// Lists come in parts; the first and the last say so, and an empty one closes them.
constexpr u8 Last = 1, First = 2;

// Sends one message for each gift and an empty one at the end: three gifts make the parts First,
// 0, 0 and Last. A mark that is not in the table gets no message at all.
void tellGifts(Client& client, int id) {
    Row mark = sample::findRow(sample::table("OfferActivity"), id);
    if (!mark) return;
    int order = 0;
    eachRow(mark, [&](Row gift) {
        // Reads order before the next line raises it, so only the first gift carries First.
        Filled<MSG_RESP_NP_GIFTINFO> told({.part = order ? u8(0) : First, .mark = u8(id)});
        told->gifts(giftEntry(client, gift, ++order));
        client.send(told);
    });
    client.send(Filled<MSG_RESP_NP_GIFTINFO>({.part = Last, .mark = u8(id)}));
}

// The gift must exist, as its parent is used without a test; the caller has looked it up before.
void tellMarkOf(Client& client, int gift) {
    tellGifts(client, findGift(gift)->Parent()->ToElement()->IntAttribute("Id"));
}

// A gift without a price in this currency cannot be bought with it, and one without a Limit cannot
// be bought at all, since a missing number reads as 0. pay is the last test, so a refusal costs
// nothing, and the purchase counts only once it is paid.
bool buy(Client& client, int id, sample::E_Kind currency) {
    Row gift = findGift(id);
    const char* price = currency == Credit ? "Credit" : "Diamonds";
    if (!gift || !gift->Attribute(price) || bought(client, gift) >= gift->IntAttribute("Limit")) return false;
    const std::vector<Goods> rewards = sample::goods(gift->Attribute("Reward"));
    if (!canAward(client, rewards) || !pay(client, currency, gift->IntAttribute(price), false)) return false;
    countPurchase(client, gift);
    present(client, rewards);
    return true;
}

void answerPurchase(Client& client, int id, sample::E_Kind currency) {
    enum : u8 { Bought, TooDear, NoneLeft };
    Row gift = findGift(id);
    if (!gift) return;
    const bool isLeft = bought(client, gift) < gift->IntAttribute("Limit");
    // buy does not say why it refused. If the limit is not reached, each refusal goes out as
    // TooDear, also when the rewards cannot be awarded. The count in the answer is read after the
    // purchase and includes it.
    const u8 result = buy(client, id, currency) ? Bought : isLeft ? TooDear : NoneLeft;
    client.send(Filled<MSG_RESP_NP_GIFTBUY>({.gift = u8(id),
                                             .result = result,
                                             .limit = u8(gift->IntAttribute("Limit")),
                                             .bought = u8(bought(client, gift))}));
}

}  // namespace

// Collects the rewards that the player earned but did not claim. hasNewWeek asks for them when a
// week ends, while the old list with the progress still exists.
LEFTOVERS(offerGoals, "With thanks") {
    eachGivenMark([&](Row mark) {
        eachRow(mark, [&](Row gift) {
            if (reached(client, goalOf(gift)).isClaimable()) left += gift->Attribute("Reward");
        });
    });
}

static void tellGiven(Client& client) {
    eachGivenMark([&](Row mark) { tellGifts(client, mark->IntAttribute("Id")); });
}

// Replaces the list of deeds once a week and returns true only on that occasion. The order
// matters: what is left must be sent while the old list is there, and the new week is written
// last, because the list it stands in has just been made anew.
static bool hasNewWeek(Client& client) {
    Json::Value& player = client.player();
    if (player[Goals]["week"] == Json::Int64(period(client))) return false;
    if (!player[Goals]["week"].isNull()) sendLeft(client, Goals);
    const std::string older = Goals + std::to_string(period(client));  // older worlds had a list for each week
    // A copy, since the loop below removes the original. In week 2900 the older name would be
    // "offerGoals2900".
    const Json::Value before = player[older];
    // getMemberNames returns a list of its own, so members can be removed while the loop runs.
    for (const std::string& list : player.getMemberNames())
        if (list.starts_with(Goals)) player.removeMember(list);
    if (!before.isNull()) player[Goals] = before;
    if (before.isNull()) sample::begin(client, Goals);
    player[Goals]["week"] = Json::Int64(period(client));
    return true;
}

ENTER(offerActivity) {
    // Comes first, so that the gifts sent below show this week's progress. The result is not
    // needed, as they are sent in either case.
    hasNewWeek(client);
    client.send(Filled<MSG_RESP_NP_GIFTSTATUS>({.isOpen = 1, .icon = 1}));
    tellGiven(client);
}

RESUME(offerActivity) { tellGiven(client); }  // a payment counts here, and its page often costs the line

// Deeds count from the week's first moment, whether the player looks at the offers or not.
TICK(offerActivity) {
    if (hasNewWeek(client)) tellGiven(client);
}

// Follows the same scheme of parts as the gifts: part is chosen while order is still 0 for the
// first mark, then order rises, so places count from 1.
ANSWER(1970) {
    u8 order = 0;
    eachRow(sample::table("OfferActivity"), [&](Row mark) {
        Filled<MSG_RESP_NP_MARKINFO> told({.part = order ? u8(0) : First});
        told->marks({.title = Text{sample::translated(client, mark->Attribute("Title"))},
                     .text = Text{sample::translated(client, mark->Attribute("Text"))},
                     .id = u8(mark->IntAttribute("Id")),
                     .isHot = u8(mark->IntAttribute("Hot")),
                     .order = ++order});
        client.send(told);
    });
    client.send(Filled<MSG_RESP_NP_MARKINFO>({.part = Last}));
}

ANSWER(MSG_REQUEST_NPGIFTINFO) { tellGifts(client, request.mark); }
ANSWER(MSG_REQUEST_NPGIFTBUY) { answerPurchase(client, request.gift, Credit); }
PURCHASE(11) { answerPurchase(client, request.id, Diamonds); }
PURCHASE(12) { answerPurchase(client, request.id, Diamonds); }

// Only gifts for deeds are claimed here; others get no answer. claim runs only if canAward agrees,
// so a gift that cannot be handed over stays claimable. The mark is sent again after a refusal,
// too, which corrects an outdated screen.
ANSWER(MSG_REQUEST_NPGIFTGAIN) {
    enum : u8 { Given, Refused };
    const int id = request.gift;
    Row gift = findGift(id);
    if (!gift || !gift->Attribute("Count")) return;
    const std::vector<Goods> rewards = sample::goods(gift->Attribute("Reward"));
    const bool isGiven = canAward(client, rewards) && claim(client, goalOf(gift), {});
    if (isGiven) present(client, rewards);
    client.send(Filled<MSG_RESP_NP_GIFTGAIN>({.gift = u8(id), .result = isGiven ? Given : Refused}));
    tellMarkOf(client, id);
}

HEARS(offerActivity) {
    eachGivenMark([&](Row mark) {
        // Compares with the first gift's Count only, so all gifts of a mark must ask for the same
        // deed. Marks for other deeds are not sent again.
        if (deed == mark->FirstChildElement()->Attribute("Count")) tellGifts(client, mark->IntAttribute("Id"));
    });
}
