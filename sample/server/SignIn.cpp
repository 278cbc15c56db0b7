// The Diary of Stars: seven days in which players sign in. Each gives something, and all of them together something
// more.
#include "sample/server/SignIn.h"

#include "Classes/Net/NetCenter/SignHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Functions.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using enum sample::E_Kind;

namespace {

constexpr i64 Day = 86400;
constexpr int Days = 7, Needed = 5, BonusPrice = 300;

using Items = std::vector<std::pair<u16, u16>>;  // item and count
// The index is the day counted from 0, and {1, 2} means two of item 1. Signing in gives these, and
// the video gives them again.
const Items Rewards[Days] = {{{1, 2}, {3, 2}},   {{16, 2}, {21, 5}}, {{112, 3}, {1, 2}},  {{17, 2}, {3, 3}},
                             {{112, 5}, {5, 1}}, {{18, 1}, {6, 1}},  {{113, 1}, {121, 6}}};
// By day as well, but these need the purchase, and the day must be signed.
const Items Bonuses[Days] = {{{112, 2}, {17, 1}, {3, 2}},  {{121, 3}, {112, 2}, {16, 2}}, {{2, 1}, {4, 1}, {112, 3}},
                             {{113, 1}, {18, 1}, {21, 5}}, {{122, 4}, {17, 3}, {5, 1}},   {{6, 2}, {113, 1}, {19, 1}},
                             {{20, 1}, {113, 3}, {122, 5}}};
const Items Total = {{113, 2}, {19, 1}, {122, 2}};

// player["signIn"]: {first: the day on which the seven began, signed: [..], bonus: [..], late, total, bought, told: the
// day of which the player knows}. It also begins anew if the clock was set back.
Json::Value& diary(Client& client) {
    // The const access matters: a plain [] on a null value would turn it into an object, and the
    // isNull() below would not see a new player any more.
    Json::Value& diary = client.player()["signIn"];
    const i64 day = dayOf(client.server) - std::as_const(diary)["first"].asInt64();
    // Days 0 to 6 belong to the running diary. Outside them it is replaced once sendLeft() returns
    // true; until then the old one is returned with what is still untaken in it, and todayOf() can
    // give 7 or more.
    if (diary.isNull() || ((day < 0 || day >= Days) && sendLeft(client, "signIn"))) {
        // Emptying the whole value also drops total, late and bought, so the price of late days
        // starts over and the bonuses have to be bought again.
        diary = {};
        diary["first"] = dayOf(client.server);
        for (int day = 0; day < Days; ++day) diary["signed"][day] = diary["bonus"][day] = false;
    }
    return diary;
}

// Counted from 0: if the diary began on day 100 and it is day 103, today is 3.
int todayOf(Client& client) { return int(dayOf(client.server) - diary(client)["first"].asInt64()); }

// A player who has signed in may watch a video, and gets the day's things once more.
int videosLeft(Client& client) { return !today(client)["signInVideo"].asBool(); }

int countSigned(Client& client) {
    return int(std::ranges::count_if(diary(client)["signed"], [](const Json::Value& day) { return day.asBool(); }));
}

SignItemInfo itemsEntry(const Items& items) {
    SignItemInfo entry{};
    // The entry's count is both the next free place and, at the end, the number of items. A list
    // longer than the entry has room for makes at() throw.
    for (const auto& [item, count] : items) entry.items.at(entry.count++) = {item, count};
    return entry;
}

std::array<u8, Days> daysEntry(const Json::Value& days) {
    std::array<u8, Days> entry;
    for (int day = 0; day < Days; ++day) entry[size_t(day)] = days[day].asBool();
    return entry;
}

void tell(Client& client) {
    Json::Value& diary = ::diary(client);
    // The tick compares this with the current day, so the page is sent again when the day turns.
    diary["told"] = dayOf(client.server);
    Filled<MSG_RESP_SIGN_INFO> told({.seconds = u32(Day - client.server.now() % Day)});
    told->filled = diary["first"].asUInt64();
    told->today = u8(todayOf(client));
    told->signedDays = u8(countSigned(client));
    told->neededDays = Needed;
    told->gotTotal = diary["total"].asBool();
    told->signedLate = u8(diary["late"].asInt());
    told->isSigned = daysEntry(diary["signed"]);
    told->gotBonus = daysEntry(diary["bonus"]);
    for (size_t day = 0; day < Days; ++day) {
        told->rewards(day, itemsEntry(Rewards[day]));
        told->bonuses(day, itemsEntry(Bonuses[day]));
    }
    told->total(0, itemsEntry(Total));
    told->hasBought = diary["bought"].asBool();
    told->price = BonusPrice;
    client.send(told);
}

// Sends what signing, taking or buying can change. The lists of items are left out, as they stand
// fixed in the tables and tell() has sent them.
void update(Client& client) {
    const Json::Value& diary = ::diary(client);
    Filled<MSG_RESP_SIGN_INFO_UPDATE> told({.today = u8(todayOf(client)),
                                            .signedDays = u8(countSigned(client)),
                                            .gotTotal = diary["total"].asBool(),
                                            .signedLate = u8(diary["late"].asInt())});
    told->isSigned = daysEntry(diary["signed"]);
    told->gotBonus = daysEntry(diary["bonus"]);
    told->hasBought = diary["bought"].asBool();
    told->price = BonusPrice;
    client.send(told);
}

std::vector<sample::Goods> goodsOf(const Items& items) {
    std::vector<sample::Goods> goods;
    for (const auto& [item, count] : items) goods.push_back({GoodsKind::Item, item, count});
    return goods;
}
void give(Client& client, const Items& items) { present(client, goodsOf(items)); }

// What signed days have brought, and he hasn't taken.
bool hasBonus(const Json::Value& diary, int day) {
    // The purchase opens the bonuses of signed days, including those signed before it.
    return diary["bought"].asBool() && diary["signed"][day].asBool() && !diary["bonus"][day].asBool();
}
bool hasTotal(Client& client) { return !diary(client)["total"].asBool() && countSigned(client) >= Needed; }

int lateCost(int before) {
    const std::vector<int> all = sample::numbersOf(sample::table("Daily"), "CashCost");
    // The price depends on how many days were signed late before: the first late day costs the
    // first entry, the second the next. Past the end of the column the first entry applies again.
    return all[size_t(before) < all.size() ? before : 0];
}

bool sign(Client& client, int day, int kind) {
    enum { Today = 0, Missed = 1, Video = 2, Bonus = 3 };
    Json::Value& diary = ::diary(client);
    // The tables and the two lists have 7 places, so this must come before any of them is indexed.
    if (day >= Days) return false;
    const bool isSigned = diary["signed"][day].asBool();
    if (kind == Bonus) {
        if (!hasBonus(diary, day)) return false;
        // Bonuses are marked as taken before they are given, so a second request finds hasBonus()
        // false.
        diary["bonus"][day] = true;
        give(client, Bonuses[day]);
        return true;
    }
    if (kind == Video) {
        // The video repeats the reward of today alone, once it is signed, and once a day.
        if (!isSigned || day != todayOf(client) || !videosLeft(client)) return false;
        today(client)["signInVideo"] = true;
        give(client, Rewards[day]);
        return true;
    }
    // Today's kind fits today only, and the missed kind only earlier days. If today is 3, kind 0
    // takes day 3 and kind 1 takes days 0 to 2; day 3 as missed is refused, so nobody pays for a
    // day that is still free.
    if (isSigned || kind > Missed || (kind == Today ? day != todayOf(client) : day >= todayOf(client))) return false;
    if (kind == Missed) {
        // Payment is the last check, since it is the one that takes something. The cost is worked
        // out before the number of late days goes up.
        if (!pay(client, Credit, lateCost(diary["late"].asInt()), false)) return false;
        sample::addTo(diary["late"]);
    }
    diary["signed"][day] = true;
    give(client, Rewards[day]);
    // Told for days signed on time and late, but not for a bonus or a video.
    did(client, "day.signed");
    return true;
}

}  // namespace

bool sample::hasSignedIn(Client& client) { return diary(client)["signed"][todayOf(client)].asBool(); }

LEFTOVERS(signIn, "Diary of Stars") {
    // Gathers what was earned and not taken: the bonuses of signed days if they were bought, and
    // the total from five signed days on. Unsigned days leave nothing.
    for (int day = 0; day < Days; ++day)
        if (hasBonus(diary(client), day)) left += goodsOf(Bonuses[day]);
    if (hasTotal(client)) left += goodsOf(Total);
}

ENTER(signIn) { tell(client); }
ROLE(signIn) { role.signInPage = u8(videosLeft(client)); }
ANSWER(1650) { tell(client); }
TICK(diary) {
    if (client.toldPower >= 0 && diary(client)["told"] != dayOf(client.server)) tell(client);
}

ANSWER(MSG_REQUEST_SIGNUP) {
    const int day = request.day, kind = request.kind;
    const bool isDone = sign(client, day, kind);
    // The result is 0 on success, hence the negation.
    Filled<MSG_RESP_SIGN_UP> answer({.result = !isDone});
    answer->kind = u8(kind);
    answer->videos = u8(videosLeft(client));
    client.send(answer);
    update(client);  // the player may have taken yesterday for today
}

ANSWER(MSG_REQUEST_SIGNREWARD) {
    // Kept in a variable because hasTotal() turns false as soon as the total is marked, and the
    // answer below still needs the earlier state.
    const bool isReady = hasTotal(client);
    if (isReady) {
        diary(client)["total"] = true;
        give(client, Total);
        update(client);
    }
    client.send(Filled<MSG_RESP_SIGN_REWARD>({.result = !isReady}));
}

PURCHASE(23) {
    Json::Value& diary = ::diary(client);
    // The test for an earlier purchase stands first, so a second request ends before pay() is
    // called.
    if (diary["bought"].asBool() || !pay(client, Diamonds, BonusPrice, false)) return;
    diary["bought"] = true;
    update(client);
}

FUNCTION(Function_SignIn) { return {.count = !sample::hasSignedIn(client)}; }
