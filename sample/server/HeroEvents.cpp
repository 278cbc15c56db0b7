// The altar's pools that are open for a time. One event follows the other; HeroEvents.xml has what they bring.
#include <sstream>

#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Chance;
using sample::Client;
using sample::Message;
using sample::Row;
using enum sample::E_Kind;

namespace {

// One item serves both altars: the limited pool always costs these coins, the lottery costs them
// unless it is paid with credit, and purchase 21 brings them.
constexpr int HeroCoin = 2234;
enum E_Result : u8 { Success, Closed, TooPoor, HeroesFull, BagFull };
// Two sets of codes in one enum: DrawnHero and DrawnSouls mark what a draw brought, SoulStones and
// Hero mark what a pool lists. Souls have the same number in both.
enum E_Reward : u8 { DrawnHero = 5, DrawnSouls = 11, SoulStones = 11, Hero = 12 };

// Callers use the result unchecked, so HeroEvents.xml must have an element for each name asked for
// here.
Row event(const char* name) { return sample::table("HeroEvents")->FirstChildElement(name); }

// In seconds, and used as a divisor below, so Days must not be 0.
i64 length(Row event) { return event->IntAttribute("Days") * 86400; }
// Events repeat back to back, counted from time 0. With a length of 86400 and now at 90000, the
// second round is 3600 seconds old and 82800 are left. The result is never 0: at the border a full
// length is left.
int secondsLeft(Client& client, Row event) { return int(length(event) - client.server.now() % length(event)); }

// What the player has done in this event; the next one begins with nothing.
Json::Value& progress(Client& client, Row event) {
    Json::Value& progress = client.player()["heroEvents"][event->Name()];
    const Json::Int64 number = client.server.now() / length(event);
    // The number of the round tells whether the stored progress is still good. A new player has no
    // number, which differs as well, so the first call also sets up the record and its starting
    // gift.
    if (progress["number"] != number) {
        progress = Json::objectValue;
        progress["number"] = number;
        progress["held"] = event->IntAttribute("Gift");
    }
    return progress;
}

// A row without Souls brings the hero himself. The key is the row's place counted from 1, and it
// ties the entries of listPool to those of chancesOf.
std::vector<Chance> poolOf(Row event) {
    std::vector<Chance> pool;
    for (Row row : sample::rowsOf(event, "Hero"))
        pool.push_back({row->IntAttribute("Id"), row->DoubleAttribute("Weight"), row->IntAttribute("Souls"),
                        int(pool.size() + 1)});
    return pool;
}

// Writes 8 bytes for each chance: amount, hero, key, kind. A hero himself has souls 0 and is
// listed with amount 1.
void listPool(Message& message, size_t at, const std::vector<Chance>& pool) {
    for (const Chance& chance : pool) {
        message.set<u16>(at, u16(std::max(chance.souls, 1)))
            .set<u16>(at + 2, u16(chance.hero))
            .set<u16>(at + 4, u16(chance.key));
        message.set<u8>(at + 6, chance.souls ? SoulStones : Hero);
        at += 8;
    }
}

Message chancesOf(u16 id, Row event) {
    Message message(id, 720);
    const std::vector<Chance> pool = poolOf(event);
    // Pairs of key and weight take 4 bytes each, so 50 fit between 4 and the text at 204. A weight
    // loses its fraction here: 2.5 is told as 2.
    for (size_t i = 0; i < pool.size(); ++i)
        message.set<u16>(4 + 4 * i, u16(pool[i].key)).set<u16>(6 + 4 * i, u16(pool[i].weight));
    return message.text(204, 511, event->Attribute("Text")).set<u8>(716, u8(pool.size()));
}

// Draws into an answer: heroes that join, and what comes besides.
void drawInto(Client& client, Message& answer, Row event, int draws, bool asCards, size_t counts, size_t rewards,
              size_t heroes) {
    // The last three parameters are offsets in the answer, because the two messages that use this
    // differ in layout. Callers check room and take payment first; nothing is refused here.
    const std::vector<Chance> pool = poolOf(event);
    // Heroes and other rewards go into separate lists, so each needs its own counter. Ten rewards
    // of 8 bytes from 12 end at 92, where the heroes of message 6097 begin, and ten heroes of 24
    // bytes end at its size, 332.
    u8 joined = 0, others = 0;
    for (int i = 0; i < draws; ++i) {
        const Chance& chance = sample::draw(pool);
        // Souls stay souls even when cards were asked for; asCards changes only what happens to a
        // whole hero.
        if (!chance.souls && !asCards) {
            sample::writeHero(client, answer, heroes + 24 * joined++, sample::addHero(client, chance.hero));
            continue;
        }
        const size_t at = rewards + 8 * others++;
        chance.souls ? sample::giveSouls(client, chance.hero, chance.souls) : sample::giveCard(client, chance.hero);
        answer.set<u16>(at, u16(chance.souls)).set<u16>(at + 2, u16(chance.hero)).set<u16>(at + 4, u16(chance.hero));
        answer.set<u8>(at + 6, chance.souls ? DrawnSouls : DrawnHero);
    }
    // Three bytes in a row: all draws, rewards, heroes. Of ten draws with four heroes they are 10,
    // 6, 4.
    answer.set<u8>(counts, u8(draws)).set<u8>(counts + 1, others).set<u8>(counts + 2, joined);
    did(client, "hero.drawn", draws);
}

// What a request asks for; one more where the heroes are to come as cards.
enum E_Draw { One = 0, FromLottery = 2, Ten = 10 };
// A decoded request: how many draws, and whether heroes come as cards.
struct Order {
    int draws;
    bool asCards;
};
std::optional<Order> orderOf(int code) {
    // Dividing and multiplying by 2 drops the lowest bit, which carries asCards. So 0 and 1 mean
    // one draw, 10 and 11 mean ten, and the odd ones bring cards. Everything else gives an empty
    // result.
    if (code / 2 * 2 != One && code / 2 * 2 != Ten) return {};
    return Order{code < Ten ? 1 : 10, code % 2 == 1};
}

// Asked before any payment, when nobody knows what the draws will bring. For heroes it therefore
// wants a free place for each draw, even if some turn out to be souls.
bool hasRoom(Client& client, Row event, const Order& order) {
    return order.asCards ? sample::hasRoomForCards(client, poolOf(event), order.draws)
                         : sample::heroPlaces(client) >= order.draws;
}

// ---- for hero coins

void tellLimited(Client& client) {
    Row limited = event("Limited");
    const std::vector<Chance> pool = poolOf(limited);
    const int coinPrice = limited->IntAttribute("CoinPrice");
    Message info(6095, 680);
    info.set<float>(4, float(secondsLeft(client, limited)))
        .set<u32>(8, 1)
        .set<u8>(268, 1)
        .set<u8>(269, u8(limited->IntAttribute("Price")));
    info.set<u8>(271, u8(pool.size())).set<u8>(273, u8(limited->IntAttribute("Coins"))).set<i32>(676, coinPrice);
    // Entries of 8 bytes from 276 leave room for 50 before the coin price at 676.
    listPool(info, 276, pool);
    client.send(chancesOf(6219, limited));
    client.send(info);
}

// ---- ten at once

void tellLottery(Client& client) {
    Row lottery = event("Lottery");
    const u32 price = u32(lottery->IntAttribute("Price"));
    Message info(6109, 276);
    info.set<float>(4, float(secondsLeft(client, lottery))).set<u32>(8, price).set<u32>(12, price);
    client.send(info.set<u8>(274, u8(lottery->IntAttribute("PaidWith"))));
}

// Has its own loop instead of drawInto, since this answer has one list for cards and another for
// heroes, and a request fills just one of them.
void drawLottery(Client& client, bool asCards) {
    enum { WithCredit = 1 };
    Row lottery = event("Lottery");
    const int price = lottery->IntAttribute("Price");
    Message answer(6110, 332);
    answer.set<i32>(4, secondsLeft(client, lottery));
    // Room is checked before payment, so a refusal costs nothing.
    if (!hasRoom(client, lottery, {10, asCards})) return client.send(answer.set<u8>(8, asCards ? BagFull : HeroesFull));
    const bool isPaid = lottery->IntAttribute("PaidWith") == WithCredit ? pay(client, Credit, price, false)
                                                                        : sample::takeItem(client, HeroCoin, price);
    if (!isPaid) return client.send(answer.set<u8>(8, TooPoor));
    const std::vector<Chance> pool = poolOf(lottery);
    for (int i = 0; i < 10; ++i) {
        // Only the hero of the chance is used, so a row with Souls would still bring a whole hero
        // here.
        const int hero = sample::draw(pool).hero;
        if (asCards) {
            sample::giveCard(client, hero);
            answer.set<u16>(16 + 8 * i, u16(hero));
        } else {
            sample::writeHero(client, answer, 92 + 24 * i, sample::addHero(client, hero));
        }
    }
    did(client, "hero.drawn", 10);
    // The count of ten goes to byte 10 for cards and to byte 11 for heroes; the other stays unset.
    client.send(answer.set<u8>(asCards ? 10 : 11, 10));
}

// ---- for the event's own things

constexpr size_t Boxes = 456, BoxSize = 88;

// Each cycle of points opens every box once.
int timesReached(int points, int threshold, int cycle) {
    // With a threshold of 30 and a cycle of 100, a box is reached at 30, 130 and 230 points: 229
    // points give 1 + 199 / 100 = 2, and 230 give 3.
    return points < threshold ? 0 : 1 + (points - threshold) / cycle;
}

void listBoxes(Client& client, Message& message, size_t at, u8& count) {
    Row extraction = event("Extraction");
    const Json::Value& done = progress(client, extraction);
    // The last box closes the cycle, so the boxes must stand in rising order of Points and there
    // must be at least one.
    const int cycle = extraction->LastChildElement("Box")->IntAttribute("Points");
    for (Row box = extraction->FirstChildElement("Box"); box; box = box->NextSiblingElement("Box"), at += BoxSize) {
        // count serves as the box's index into claimed and ends as the number of boxes, so callers
        // hand it in as 0. A box never claimed has no entry and reads as 0.
        const int threshold = box->IntAttribute("Points"), claimed = done["claimed"].get(count++, 0).asInt();
        const auto rewards = sample::goods(box->Attribute("Reward"));
        // The flag is set while the box was reached more often than claimed. Rounds that were
        // skipped stay open until the event ends.
        message.set<u16>(at, timesReached(done["points"].asInt(), threshold, cycle) > claimed)
            .set<u16>(at + 2, u16(threshold));
        message.set<u8>(at + 5, writePackedGoods(message, at + 8, rewards));
    }
}

void tellExtraction(Client& client) {
    Row extraction = event("Extraction");
    const Json::Value& done = progress(client, extraction);
    const std::vector<Chance> pool = poolOf(extraction);
    Message info(6210, 808);
    info.set<float>(4, float(secondsLeft(client, extraction)))
        .set<u32>(8, done["held"].asUInt())
        .set<u32>(12, done["points"].asUInt());
    info.set<u16>(16, u16(extraction->IntAttribute("Price"))).set<u8>(21, u8(pool.size()));
    info.text(24, 31, extraction->Attribute("Title"));
    listPool(info, 56, pool);
    u8 boxes = 0;
    // Must run before byte 22 is written below, because it fills in boxes. Four boxes of 88 bytes
    // from 456 reach the message's end at 808.
    listBoxes(client, info, Boxes, boxes);
    client.send(chancesOf(6218, extraction));
    client.send(info.set<u8>(22, boxes));
}

// ---- ten at a time, as often as the pool allows; and one basket afterwards

Row infinitePool(int id) { return sample::findRow(event("Infinite"), id); }

// Tables until one of them stays, then baskets until one is bought.
std::vector<Row> offeredPools(Client& client) {
    // Progress passes through three stages: taken is unset, then taken, then bought. The last
    // offers nothing.
    const Json::Value& done = progress(client, event("Infinite"));
    std::vector<Row> pools;
    if (done["bought"].asBool()) return pools;
    const char* name = done["taken"].asBool() ? "Basket" : "Pool";
    // Before the first choice every table is offered; after it only the chosen one, whose id is in
    // done["pool"]. Baskets are all offered.
    for (Row pool : sample::rowsOf(event("Infinite"), name))
        if (done["taken"].asBool() || !done["pool"].asInt() || done["pool"] == pool->IntAttribute("Id"))
            pools.push_back(pool);
    return pools;
}

void listInfinitePool(Client& client, Message& message, size_t at, Row pool) {
    message.set<u8>(at, u8(pool->IntAttribute("Id"))).set<u8>(at + 1, u8(pool->IntAttribute("Kind")));
    message.set<u8>(at + 2, u8(pool->IntAttribute("Draws")))
        .set<u8>(at + 3, u8(progress(client, event("Infinite"))["used"].asUInt()));
    message.set<u32>(at + 4, u32(pool->IntAttribute("Credit"))).set<u32>(at + 8, u32(pool->IntAttribute("Diamonds")));
    message.text(at + 12, 31, pool->Attribute("Title"));
    // Counts the values written, not the things: a reward takes two, id and amount, a hero one.
    // Two rewards and three heroes make 7. From 44 up to the count at 244 there is room for 100.
    u8 count = 0;
    const auto add = [&](int value) { message.set<u16>(at + 44 + 2 * count++, u16(value)); };
    for (const sample::Goods& item : sample::goods(pool->Attribute("Reward"))) {
        add(item.id);
        add(item.amount);
    }
    // Baskets may have no Heroes, and a null pointer must not reach the string.
    std::istringstream heroes(pool->Attribute("Heroes") ? pool->Attribute("Heroes") : "");
    for (std::string hero; std::getline(heroes, hero, ',');) add(std::stoi(hero));
    message.set<u8>(at + 244, count);
}

// Their count, and they themselves
void listOfferedPools(Client& client, Message& message, size_t countAt, size_t at) {
    const std::vector<Row> pools = offeredPools(client);
    message.set<u8>(countAt, u8(pools.size()));
    // Each record takes 248 bytes. In message 6169 two of them fill 44 to 540, where the drawn
    // heroes begin.
    for (Row pool : pools) {
        listInfinitePool(client, message, at, pool);
        at += 248;
    }
}

// Whom it can bring, all alike: its own heroes, or in a free one all but those left out.
std::vector<Chance> heroesOf(Row pool) {
    // Commas on both sides make whole numbers match: without them 12 would be found inside 112.
    const std::string listed = "," + std::string(pool->Attribute("Heroes")) + ",";
    const bool leavesOut = pool->IntAttribute("Kind") == 1;
    std::vector<Chance> heroes;
    for (Row hero : sample::table("Hero")) {
        const bool isListed = listed.find("," + std::to_string(hero->IntAttribute("Id")) + ",") != listed.npos;
        // For Kind 1 the list names the exceptions, and heroes with probability 0 are left out
        // too. For other kinds the list names exactly who can come, whatever their probability.
        if (isListed != leavesOut && (!leavesOut || hero->IntAttribute("probability")))
            heroes.push_back({hero->IntAttribute("Id"), 1});
    }
    return heroes;
}

void listTen(Message& message, size_t at, const Json::Value& heroes) {
    // Null counts as an empty array, so a player who has drawn or saved nothing needs no special
    // case.
    for (Json::ArrayIndex i = 0; i < heroes.size(); ++i) message.set<u16>(at + 2 * i, u16(heroes[i].asUInt()));
}

void tellInfinite(Client& client) {
    Row infinite = event("Infinite");
    const Json::Value& done = progress(client, infinite);
    Message info(6169, 588);
    info.set<u32>(4, u32(secondsLeft(client, infinite))).text(8, 31, infinite->Attribute("Title"));
    const std::vector<Row> pools = offeredPools(client);
    info.set<u8>(40, !pools.empty()).set<u8>(41, done["pool"].asInt() != 0 && !done["taken"].asBool());
    // Saving keeps the drawn ten as well, so saved has to be asked first.
    info.set<u8>(43, done.isMember("saved") ? 2 : done.isMember("drawn") ? 1 : 0);
    for (Row pool : pools)
        client.send(
            Message(6175, 805).text(4, 799, pool->Attribute("Text")).set<u8>(804, u8(pool->IntAttribute("Id"))));
    listOfferedPools(client, info, 42, 44);
    listTen(info, 540, done["drawn"]);
    listTen(info, 564, done["saved"]);
    client.send(info);
}

// The last thing that the hosts offer
void sellBasket(Client& client, Row basket) {
    enum : u8 { Bought, TooPoor, NoRoom };
    const int diamonds = basket->IntAttribute("Diamonds"), credit = basket->IntAttribute("Credit");
    const auto things = sample::goods(basket->Attribute("Reward"));
    // Each thing is checked by itself before payment, so one that doesn't fit stops the whole
    // sale.
    const bool hasRoom = std::ranges::all_of(
        things, [&](const sample::Goods& item) { return sample::roomForItem(client, item.id) >= item.amount; });
    // A price in diamonds comes first; credit is asked only when Diamonds is 0.
    const bool isPaid =
        hasRoom && (diamonds ? pay(client, Diamonds, diamonds, false) : pay(client, Credit, credit, false));
    if (isPaid) {
        give(client, things);
        progress(client, event("Infinite"))["bought"] = true;
    }
    Message answer(6180, 586);
    answer.set<u8>(4, isPaid ? Bought : hasRoom ? TooPoor : NoRoom).set<u8>(5, isPaid).set<u8>(6, 1);
    // Listed after bought is set: a sale leads to an empty list, a refusal shows the baskets
    // again.
    listOfferedPools(client, answer, 7, 8);
    client.send(answer.set<u8>(585, diamonds > 0));
}

Row offeredBasket(Client& client, int id) {
    const std::vector<Row> pools = offeredPools(client);
    const auto found = std::ranges::find(pools, id, [](Row pool) { return pool->IntAttribute("Id"); });
    // Looks only among what is offered now, so a basket can't be had before ten heroes are taken,
    // nor twice. Reward tells a basket from a table.
    return found != pools.end() && (*found)->Attribute("Reward") ? *found : nullptr;
}

void tellAll(Client& client) {
    tellLimited(client);
    tellLottery(client);
    tellExtraction(client);
    tellInfinite(client);
}

// Draws ten heroes, or keeps those drawn last.
enum E_Choice { DrawTen = 1, SaveTen = 2 };
void choose(Client& client, Row pool, int choice) {
    enum { NoDrawsLeft = 4 };
    Json::Value& done = progress(client, event("Infinite"));
    const int id = pool->IntAttribute("Id"), draws = pool->IntAttribute("Draws");
    Message answer(6171, 30);
    answer.set<u8>(24, 1).set<u8>(25, u8(id)).set<u8>(26, u8(choice)).set<u8>(28, u8(draws));
    // Only tables of Kind 1 count their draws. With Draws at 5 the sixth request is refused before
    // anything changes, so the last ten remain.
    if (choice == DrawTen && pool->IntAttribute("Kind") == 1) {
        if (done["used"].asInt() >= draws) return client.send(answer.set<u8>(29, NoDrawsLeft));
        sample::addTo(done["used"]);
    }
    // From here on the player is bound to this table: offeredPools hides the others, and message
    // 6170 accepts no other until the next event.
    done["pool"] = id;
    if (choice == DrawTen) {
        // A new ten replaces the drawn ones but leaves the saved ones alone, so the player can go
        // on drawing without losing a good set.
        done["drawn"] = Json::arrayValue;
        const std::vector<Chance> heroes = heroesOf(pool);
        for (int i = 0; i < 10; ++i) done["drawn"].append(sample::draw(heroes).hero);
    } else if (done.isMember("drawn")) {
        // A copy, which later draws don't touch. Saving again overwrites the earlier ten.
        done["saved"] = done["drawn"];
    }
    listTen(answer, 4, done[choice == SaveTen ? "saved" : "drawn"]);
    client.send(answer.set<u8>(27, u8(done["used"].asUInt())));
}

}  // namespace

ENTER(heroEvents) { tellAll(client); }

ANSWER(6094) { tellLimited(client); }
ANSWER(6209) { tellExtraction(client); }
ANSWER(6168) { tellInfinite(client); }

ANSWER(6096) {
    const int code = request.get<u8>(8);
    // Codes 2 and 3 belong to the lottery and must leave before orderOf, which knows only single
    // draws and tens.
    if (code / 2 * 2 == FromLottery) return drawLottery(client, code % 2 == 1);
    Row limited = event("Limited");
    const auto order = orderOf(code);
    Message answer(6097, 332);
    answer.set<i32>(4, secondsLeft(client, limited));
    if (!order) return client.send(answer.set<u8>(8, Closed));
    if (!hasRoom(client, limited, *order)) return client.send(answer.set<u8>(8, order->asCards ? BagFull : HeroesFull));
    // The last check, because it takes the coins. Ten draws cost ten times Price, without a
    // discount.
    if (!sample::takeItem(client, HeroCoin, limited->IntAttribute("Price") * order->draws))
        return client.send(answer.set<u8>(8, TooPoor));
    drawInto(client, answer, limited, order->draws, order->asCards, 9, 12, 92);
    client.send(answer);
}

ANSWER(6211) {
    Row extraction = event("Extraction");
    const auto order = orderOf(request.get<u8>(8));
    // Unlike hero coins, what pays here lies in the event's progress and is gone when the next
    // round begins.
    Json::Value& done = progress(client, extraction);
    Message answer(6212, 344);
    answer.set<i32>(4, secondsLeft(client, extraction));
    const int price = order ? extraction->IntAttribute("Price") * order->draws : 0;
    if (!order) return client.send(answer.set<u8>(16, Closed));
    if (!hasRoom(client, extraction, *order))
        return client.send(answer.set<u8>(16, order->asCards ? BagFull : HeroesFull));
    if (done["held"].asInt() < price) return client.send(answer.set<u8>(16, TooPoor));
    done["held"] = done["held"].asInt() - price;
    // Points grow with each draw paid for, whatever it brings: at 5 Points, ten draws add 50.
    sample::addTo(done["points"], order->draws * extraction->IntAttribute("Points"));
    drawInto(client, answer, extraction, order->draws, order->asCards, 17, 24, 104);
    tellExtraction(client);  // its boxes may open
    client.send(answer.set<u32>(8, done["points"].asUInt()).set<u32>(12, done["held"].asUInt()));
}

ANSWER(6213) {
    Row extraction = event("Extraction");
    Json::Value& done = progress(client, extraction);
    // The request counts boxes from 1, so 0 becomes -1 and is refused below.
    const int place = request.get<u8>(8) - 1, cycle = extraction->LastChildElement("Box")->IntAttribute("Points");
    Row box = extraction->FirstChildElement("Box");
    // Walking past the last box leaves null, which is refused as well.
    for (int i = 0; box && i < place; ++i) box = box->NextSiblingElement("Box");
    // This runs before place is checked, so max keeps a negative number from becoming a huge
    // index.
    const int claimed = done["claimed"].get(Json::ArrayIndex(std::max(place, 0)), 0).asInt();
    Message answer(6214, 360);
    if (place < 0 || !box || timesReached(done["points"].asInt(), box->IntAttribute("Points"), cycle) <= claimed)
        return client.send(answer.set<u8>(4, 2));
    // One claim opens a box once. If it was reached three times, it takes three requests.
    done["claimed"][Json::ArrayIndex(place)] = claimed + 1;
    award(client, sample::goods(box->Attribute("Reward")));
    u8 count = 0;
    // The list is made after the claim, so the flags in the answer are already the new ones.
    listBoxes(client, answer, 8, count);
    client.send(answer.set<u8>(5, count).set<u8>(6, u8(place + 1)));
}

ANSWER(6170) {
    const Json::Value& done = progress(client, event("Infinite"));
    Row pool = infinitePool(request.get<u8>(8));
    // A chosen table can be used again without paying, also one that was bought. A first choice is
    // possible here only for Kind 1; others start with purchase 22.
    const bool isChosen = pool && done["pool"] == pool->IntAttribute("Id");
    const bool isFree = pool && pool->IntAttribute("Kind") == 1 && !done["pool"].asInt();
    if (!done["taken"].asBool() && (isChosen || isFree)) return choose(client, pool, request.get<u8>(9));
    client.send(Message(6171, 30).set<u8>(24, !done["taken"].asBool()).set<u8>(29, 1));
}

// Takes one draw, and the tables are cleared until the next event.
ANSWER(6172) {
    enum { TooManyHeroes = 1, TooManyCards = 2 };
    Json::Value& done = progress(client, event("Infinite"));
    // Copied, not referenced: both sets are removed from the progress below, before these heroes
    // are handed out.
    const Json::Value heroes = done[request.get<u8>(9) == 1 ? "saved" : "drawn"];
    const bool asCards = request.get<u8>(10) == 1;
    Message answer(6173, 746);
    answer.set<u8>(5, asCards);
    if (done["taken"].asBool() || heroes.empty()) return client.send(answer.set<u8>(4, 2));
    if (!asCards && sample::heroPlaces(client) < int(heroes.size()))
        return client.send(answer.set<u8>(4, TooManyHeroes).set<u8>(745, 1));
    // Ten draws can bring the same hero more than once. If he is there three times, his card needs
    // room for three.
    const bool fit = std::ranges::all_of(heroes, [&](const Json::Value& hero) {
        return sample::roomForItem(client, sample::cardOf(hero.asInt())) >= std::ranges::count(heroes, hero);
    });
    if (asCards && !fit) return client.send(answer.set<u8>(4, TooManyCards).set<u8>(745, 1));
    // Set before the pools are listed, so that the answer already offers the baskets instead of
    // the tables.
    done["taken"] = true;
    for (const char* table : {"drawn", "saved"}) done.removeMember(table);
    listOfferedPools(client, answer, 7, 8);
    answer.set<u8>(6, offeredPools(client).empty());
    for (Json::ArrayIndex i = 0; i < heroes.size(); ++i) {
        if (asCards)
            sample::giveCard(client, heroes[i].asInt());
        else
            sample::writeHero(client, answer, 504 + 24 * i, sample::addHero(client, heroes[i].asInt()));
    }
    did(client, "hero.drawn", int(heroes.size()));
    client.send(answer.set<u8>(744, asCards ? 0 : u8(heroes.size())));
}

// ---- for diamonds

PURCHASE(21) {
    enum { Bought, TooFewDiamonds = 2 };
    Row limited = event("Limited");
    const bool paid = pay(client, Diamonds, limited->IntAttribute("CoinPrice"), false);
    if (paid) award(client, {{sample::ItemGoods, HeroCoin, limited->IntAttribute("Coins")}});
    client.send(Message(6197, 5).set<u8>(4, paid ? Bought : TooFewDiamonds));
}

PURCHASE(22) {
    Json::Value& done = progress(client, event("Infinite"));
    const int id = request.get<i32>(20);
    // Baskets and tables share this purchase. The basket is tried first, and its price is taken in
    // sellBasket.
    if (Row basket = offeredBasket(client, id)) return sellBasket(client, basket);
    Row pool = infinitePool(id);
    // The conditions stop at the first that holds, so pay runs only for a table, and only while
    // none is chosen. This pays for the table once; later tens come through 6170.
    if (!pool || pool->Attribute("Reward") || done["pool"].asInt() ||
        !pay(client, Diamonds, pool->IntAttribute("Diamonds"), false))
        return;
    choose(client, pool, DrawTen);
}

ANSWER(6179) {
    Row basket = offeredBasket(client, request.get<u8>(8));
    // Baskets for credit are bought here. One with a price in diamonds is left to purchase 22.
    if (basket && !basket->IntAttribute("Diamonds")) sellBasket(client, basket);
}
