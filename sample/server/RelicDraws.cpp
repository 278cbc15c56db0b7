// The relics' lottery, for credit or scrolls, and the cards that pay every day. The free draws and the cards' days come
// by the season clock.
// player["relicDraws"]: {free: when the next one is, draws: with scrolls, towards the gift of this step, from 1}
// player["relicCards"]: {card: {ends, day: the last one that was claimed}, told: the day}
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Draws.h"
#include "sample/server/Operations.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Relics.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using enum sample::E_Kind;

namespace {

// The values are both the kind in the client's request and the Type of the row in DrawSetting.
enum E_Lottery : u8 { ForCredit = 9, ForScrolls = 10 };
enum E_Refusal : u8 { Accepted = 0, NotNow = 2, NoRoom = 3, TooLittle = 5 };
constexpr int VideosADay = 2;

// ---- the lottery

Json::Value& draws(Client& client) { return client.player()["relicDraws"]; }

Row termsOf(E_Lottery lottery) { return sample::findRow(sample::table("DrawSetting"), lottery, "Type"); }

// Never negative. A player without a stored time reads as 0 and so has his free draw at once.
int secondsUntilFree(Client& client) {
    return int(std::max<i64>(draws(client)["free"].asInt64() - client.server.now(), 0));
}
int videosLeft(Client& client) { return VideosADay - today(client)["relicVideos"].asInt(); }

// A gift for a number of draws. In the file these numbers are sums, and its first two entries belong to something else.
struct Gift {
    int draws;
    Goods goods;
};
// Read once and kept, so references into the list stay valid. It must not be empty, because
// giftOf() divides by its size.
const std::vector<Gift>& gifts() {
    static const std::vector<Gift> all = [] {
        std::vector<Gift> found;
        std::istringstream entries(sample::table("DrawSetting")->Attribute("Resreward"));
        int before = 0;
        for (std::string entry; std::getline(entries, entry, ';');) {
            int reached = 0;
            Goods goods{};
            // Sums become differences: 10, 30, 60 give gifts for 10, 20 and 30 draws. An entry
            // that lacks four numbers or starts with 0 is skipped and leaves the sum before it as
            // it was.
            if (sscanf(entry.c_str(), "%d,%d,%d,%d", &reached, &goods.kind, &goods.id, &goods.amount) == 4 && reached)
                found.push_back({reached - std::exchange(before, reached), goods});
        }
        return found;
    }();
    return all;
}
int stepOf(Client& client) { return std::max(draws(client)["step"].asInt(), 1); }
// Steps count from 1 and the list from 0. A step beyond the end wraps around: with 5 gifts, step 6
// means the first again.
const Gift& giftOf(Client& client) { return gifts()[size_t(stepOf(client) - 1) % gifts().size()]; }
bool isGiftReady(Client& client) { return draws(client)["draws"].asInt() >= giftOf(client).draws; }

DRAWLOTTERY_INFO drawsEntry(Client& client) {
    const int wait = secondsUntilFree(client);
    return {.kind = ForCredit, .freeNum = !wait, .freeWaitSec = wait};
}
// The field for readiness holds the number of the step whose gift can be claimed, or 0.
MsgLoopDrawLottery giftsEntry(Client& client) {
    return {.isKnown = true,
            .ready = u8(isGiftReady(client) ? stepOf(client) : 0),
            .draws = u16(draws(client)["draws"].asUInt()),
            .step = u16(stepOf(client))};
}

// Takes the price of a draw in one of three ways: a video, the free draw or goods. Each refusal
// comes before anything is changed, so a caller who gets one has nothing to undo. Videos and free
// draws are for a single draw for credit only.
E_Refusal payFor(Client& client, E_Lottery lottery, int count, bool isFree, bool withVideo) {
    if (withVideo) {
        if (lottery != ForCredit || count != 1 || !videosLeft(client)) return NotNow;
        Json::Value& videos = today(client)["relicVideos"];
        sample::addTo(videos);
        return Accepted;
    }
    int kind = 0, id = 0, price = 0, unused = 0, wait = 0;
    sscanf(termsOf(lottery)->Attribute("itemtype"), "%d,%d,%d", &kind, &id, &price);
    // Ten draws cost ten times the price of one.
    if (!isFree) return take(client, {{kind, id, price * count}}) ? Accepted : TooLittle;
    if (lottery != ForCredit || count != 1 || secondsUntilFree(client)) return NotNow;
    sscanf(termsOf(lottery)->Attribute("ExtractType"), "%d,%d,%d", &unused, &unused, &wait);
    // The wait runs from this draw, not from the moment when it became free, so free draws don't
    // pile up.
    draws(client)["free"] = Json::Int64(client.server.now() + wait);
    return Accepted;
}

// Gives the gift for many draws. The answer shows nothing.
void claimGift(Client& client) {
    // This refers to the shared list, not to the player's state, so it still means the old gift
    // after the step has moved on below.
    const Gift& gift = giftOf(client);
    Filled<MSG_RESP_DRAW_LOTTERY> answer;
    const bool isReady = isGiftReady(client);
    if (!isReady || !sample::hasRoom(client, {gift.goods})) {
        answer->result = isReady ? NoRoom : NotNow;
        return client.send(answer);
    }
    // Draws beyond the need count towards the next gift: 13 draws with a gift at 10 leave 3.
    draws(client)["draws"] = draws(client)["draws"].asInt() - gift.draws;
    // After the last step comes the first: with 5 gifts, 5 % 5 + 1 = 1.
    draws(client)["step"] = stepOf(client) % int(gifts().size()) + 1;
    give(client, gift.goods);
    answer->isSilent = true;
    client.send(answer);
    sample::tellRelicDraws(client);
}

// ---- the cards

constexpr i64 CardDay = 86400;
// What is given at the purchase and on each day is text that sample::goods() reads: kind, id and
// amount, with semicolons between the goods.
struct Card {
    int price, discount, days;
    const char *bought, *daily;
};
// Cards are numbered from 1 in requests and in the player's state, so card 1 is at index 0.
constexpr Card Cards[] = {{150, 0, 7, "5,3388,5;5,3389,10", "5,3388,1;5,3387,6"},
                          {480, -20, 30, "5,3388,20;22,3,20;5,3390,5", "5,3388,2;5,3389,4;22,2,3"}};
enum E_Told : u8 { Asked = 0, Claimed = 1, Bought = 2 };

Json::Value& cards(Client& client) { return client.player()["relicCards"]; }
Json::Value& cardOf(Client& client, int number) { return cards(client)[std::to_string(number)]; }
// Days change at multiples of 86400 seconds of the server's clock, not a full day after the
// purchase or the last claim.
i64 cardDay(Client& client) { return client.server.now() / CardDay; }
// A card that was never bought has no end, which reads as 0 and so counts as over.
bool isRunning(Client& client, int number) { return cardOf(client, number)["ends"].asInt64() > client.server.now(); }

// Sends all cards, whatever the operation was. The end goes out as seconds that are left, with 0
// for a card that has run out or was never bought.
void tellCards(Client& client, E_Told operation) {
    Filled<MSG_RESP_HOLY_CARD_INFO> told({.operation = operation});
    for (int number = 1; number <= int(std::size(Cards)); ++number) {
        const Card& card = Cards[number - 1];
        const i64 left = cardOf(client, number)["ends"].asInt64() - client.server.now();
        HolyCardInfo entry{.price = u32(card.price),
                           .discount = card.discount,
                           .end = u32(std::max<i64>(left, 0)),
                           .isClaimed = cardOf(client, number)["day"].asInt64() == cardDay(client)};
        for (const Goods& goods : sample::goods(card.bought)) entry.bought[entry.boughtCount++] = goods;
        for (const Goods& goods : sample::goods(card.daily)) entry.daily[entry.dailyCount++] = goods;
        told->cards(size_t(number) - 1, entry);
    }
    // Any telling counts for the day, also one after a claim or a purchase, so the tick below
    // keeps quiet until the next day.
    cards(client)["told"] = Json::Int64(cardDay(client));
    client.send(told);
}

void refuseCard(Client& client) {
    constexpr int Refused = 4;
    client.send(Filled<MSG_RESP_HOLY_CARD_INFO>({.result = Refused}));
}

// All or nothing: if not everything can be awarded, nothing is given and the caller has to refuse.
bool handOver(Client& client, const char* text) {
    const std::vector<Goods> all = sample::goods(text);
    const bool hasRoom = sample::canAward(client, all);
    if (hasRoom) sample::present(client, all);
    return hasRoom;
}

}  // namespace

void sample::tellRelicDraws(Client& client) {
    Filled<MSG_RESP_HOLY_DRAW_INFO> told({.hasDraws = true, .hasLadder = true});
    told->draws(0, drawsEntry(client));
    told->ladders(0, giftsEntry(client));
    client.send(told);
}

ENTER(relicDraws) {
    // Stores step 1 for a player who has none yet.
    draws(client)["step"] = stepOf(client);
    Filled<MSG_RESP_DRAWLOTTERY_INFO> told;
    told->lotteries(drawsEntry(client));
    told->loops(giftsEntry(client));
    client.send(told);
    // Makes the tick below tell the cards again, even if they were told earlier on the same day.
    cards(client)["told"] = 0;
}
ROLE(relicDraws) { role.at772 = u8(videosLeft(client)); }

ANSWER(MSG_REQUEST_HOLYDRAWLOTTERY) {
    const auto lottery = E_Lottery(request.kind);
    const int count = request.count;
    // A claim comes first because it uses neither the kind nor the count of the request.
    if (request.claim) return claimGift(client);
    if ((lottery != ForCredit && lottery != ForScrolls) || (count != 1 && count != 10)) return;
    static const std::vector<sample::Prize> forCredit = sample::prizesOf("Gem"), forScrolls = sample::prizesOf("item");
    const std::vector<sample::Prize>& prizes = lottery == ForCredit ? forCredit : forScrolls;
    const bool withVideo = request.withAds;
    // Paid before the dice are thrown: after this point nothing refuses, and all prizes are handed
    // out.
    const E_Refusal refusal = payFor(client, lottery, count, request.isFree, withVideo);
    // Made after the payment, so the number of videos left already lacks the one just used.
    Filled<MSG_RESP_DRAW_LOTTERY> answer({.withAds = withVideo, .adLeft = u8(videosLeft(client))});
    if (refusal) {
        answer->result = refusal;
        return client.send(answer);
    }
    for (int i = 0; i < count; ++i) {
        const Goods& prize = sample::draw(prizes).goods;
        award(client, {prize});  // what the bag has no room for comes by letter
        answer->rewards(prize);
    }
    // Only draws with scrolls bring the gift nearer, and ten at once count as ten.
    if (lottery == ForScrolls) sample::addTo(draws(client)["draws"], count);
    sample::tellRelicDraws(client);
    client.send(answer);
}

OPERATION(34) { tellCards(client, Asked); }

OPERATION(35) {
    const int number = numbers[0];
    // The number is checked first, since it becomes an index into the cards below.
    if (number < 1 || number > int(std::size(Cards)) || !isRunning(client, number)) return refuseCard(client);
    Json::Value& day = cardOf(client, number)["day"];
    // The goods are handed over in the last of the checks, and the day is noted only after that. A
    // player without room can therefore try again on the same day.
    if (day.asInt64() == cardDay(client) || !handOver(client, Cards[number - 1].daily)) return refuseCard(client);
    day = Json::Int64(cardDay(client));
    tellCards(client, Claimed);
}

PURCHASE(33) {
    const int number = request.id;
    // A running card can't be bought again or made longer; it has to end first.
    if (number < 1 || number > int(std::size(Cards)) || isRunning(client, number)) return refuseCard(client);
    const Card& card = Cards[number - 1];
    // The diamonds are compared before the goods are handed over, and paid after it, so a lack of
    // room costs nothing.
    if (amount(client, Diamonds) < card.price || !handOver(client, card.bought)) return refuseCard(client);
    pay(client, Diamonds, card.price, false);
    // Forgets the day of the last claim too, so the new card's daily goods can be had at once.
    cardOf(client, number) = Json::objectValue;
    // A card for 7 days ends 7 * 86400 = 604800 seconds from now, at the same time of day.
    cardOf(client, number)["ends"] = Json::Int64(client.server.now() + card.days * CardDay);
    tellCards(client, Bought);
}

// The cards are told after each login, and when their next day begins.
TICK(relicCards) {
    if (client.toldPower < 0 || cards(client)["told"].asInt64() == cardDay(client)) return;
    tellCards(client, Asked);
}
