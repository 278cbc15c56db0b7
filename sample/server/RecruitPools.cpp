// The altar's pools that are open for a time. One event follows the other; HeroEvents.xml has what they bring.
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "sample/server/Draws.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Chance;
using sample::Client;
using sample::Filled;
using sample::Row;
using sample::Text;
using enum sample::E_Kind;

namespace {

// These go to the client as numbers in the answer's result, so their order must not change.
enum E_Result : u8 { Success, Closed, TooPoor, HeroesFull, BagFull };
enum E_Reward : u8 { DrawnHero = 5, DrawnSouls = 11 };

// Callers use the element without a test for null, so each name asked for needs its element in
// HeroEvents.
Row event(const char* name) { return sample::table("HeroEvents")->FirstChildElement(name); }

// In seconds. Days must be above 0, as the functions below divide by the length.
i64 length(Row event) { return event->IntAttribute("Days") * 86400; }
// Runs are counted from time 0, not from a start date, so events of equal length change together.
// With 7 days, or 604800 seconds, a remainder of 604000 leaves 800; the result is never 0.
int secondsLeft(Client& client, Row event) { return int(length(event) - client.server.now() % length(event)); }

// What the player has done in this event; the next one begins with nothing.
Json::Value& progress(Client& client, Row event) {
    // A reference into the player's own data, so what callers write through it stays with the
    // player.
    Json::Value& progress = client.player()["heroEvents"][event->Name()];
    const Json::Int64 number = client.server.now() / length(event);
    // A player without progress has no number yet and comes in here too. The old run is wiped only
    // if sendLeft returns true; otherwise it stays as it is, and the next call tries again.
    if (progress["number"] != number && sendLeft(client, event->Name())) {
        progress = Json::objectValue;
        // Only the number and the gift are set. All other members, such as points, claimed, pool
        // or taken, are missing in a new run and read as 0, false or empty.
        progress["number"] = number;
        progress["held"] = event->IntAttribute("Gift");
    }
    return progress;
}

// Keys count the rows from 1, so the third Hero row has key 3. rewardEntry and tellChances both
// send this key, which ties a chance to its reward; reordering the rows renumbers them.
std::vector<Chance> poolOf(Row event) {
    std::vector<Chance> pool;
    for (Row row : sample::rowsOf(event, "Hero"))
        pool.push_back({row->IntAttribute("Id"), row->DoubleAttribute("Weight"), row->IntAttribute("Souls"),
                        int(pool.size() + 1)});
    return pool;
}

// The field is an integer but carries the bits of a float: 3600 seconds go out as 0x45610000. The
// answers to draws send plain whole seconds instead.
PoolTime timeLeft(Client& client, Row event) { return {std::bit_cast<u32>(float(secondsLeft(client, event)))}; }

// A row without souls stands for the hero himself, amount 1; a row with 20 souls is told as 20 of
// that hero's souls.
PoolReward rewardEntry(const Chance& chance) {
    return {.amount = u16(std::max(chance.souls, 1)),
            .id = u16(chance.hero),
            .key = u16(chance.key),
            .kind = u8(chance.souls ? GoodsKind::HeroSoul : GoodsKind::Hero)};
}

// The same record goes out under two message numbers, which Id selects. Weights are cut to whole
// numbers for the client: 2.5 is told as 2.
template <u16 Id>
void tellChances(Client& client, Row event) {
    Filled<MSG_RESP_HEROAC_PROBABILITY, Id> told;
    for (const Chance& chance : poolOf(event)) told->chances({.key = u16(chance.key), .weight = u16(chance.weight)});
    told->text(sample::translated(client, event->Attribute("Text")));
    client.send(told);
}

// Sends the answer with what the caller has filled in so far. Callers return with it before they
// take a payment or give anything.
template <class Record>
void refuse(Client& client, Filled<Record>& answer, E_Result why) {
    answer->result = why;
    client.send(answer);
}

// Writes draws into an answer: heroes that join, and other rewards.
template <class Record>
void drawInto(Client& client, Record& answer, Row event, int draws, bool asCards) {
    // Room and payment must be settled before this, as nothing here can refuse.
    const std::vector<Chance> pool = poolOf(event);
    for (int i = 0; i < draws; ++i) {
        const Chance& chance = sample::draw(pool);
        // Souls are given as souls even if cards were asked for; asCards only changes what becomes
        // of a whole hero.
        if (!chance.souls && !asCards) {
            answer.heroes(sample::heroEntry(client, sample::addHero(client, chance.hero)));
            continue;
        }
        chance.souls ? sample::giveSouls(client, chance.hero, chance.souls) : sample::giveCard(client, chance.hero);
        answer.rewards({.souls = u16(chance.souls),
                        .turned = u16(chance.hero),
                        .hero = u16(chance.hero),
                        .kind = chance.souls ? DrawnSouls : DrawnHero});
    }
    answer.draws = u8(draws);
    sample::noteDraws(client, draws);
}

// The client's number for a draw. One more asks for cards in place of heroes.
enum E_Draw { One = 0, FromLottery = 2, Ten = 10 };
struct Order {
    int draws;
    bool asCards;
};
// Halving and doubling drops the lowest bit, which is the wish for cards: 11 becomes 10 and means
// ten draws as cards, 0 means one draw as a hero. 2 and 3 match neither and give no order, so the
// lottery must be sorted out before this is called.
std::optional<Order> orderOf(int code) {
    if (code / 2 * 2 != One && code / 2 * 2 != Ten) return {};
    return Order{code < Ten ? 1 : 10, code % 2 == 1};
}

// Heroes need a free place for each draw, even if some of the draws turn out to be souls, since
// the outcome isn't known yet.
bool hasRoom(Client& client, Row event, const Order& order) {
    return order.asCards ? sample::hasRoomForCards(client, poolOf(event), order.draws)
                         : sample::heroPlaces(client) >= order.draws;
}

// ---- for hero coins

void tellLimited(Client& client) {
    Row limited = event("Limited");
    Filled<MSG_RESP_HEROAC_INFO> info({.seconds = timeLeft(client, limited), .sellsCoins = true});
    info->cardsRoom = 1;
    // Price and Coins are sent in one byte each, so they can't go above 255 in HeroEvents.
    info->price = u8(limited->IntAttribute("Price"));
    info->coinCount = u8(limited->IntAttribute("Coins"));
    info->coinPrice = limited->IntAttribute("CoinPrice");
    for (const Chance& chance : poolOf(limited)) info->rewards(rewardEntry(chance));
    tellChances<6219>(client, limited);
    client.send(info);
}

// ---- ten at once

void tellLottery(Client& client) {
    Row lottery = event("Lottery");
    const u32 price = u32(lottery->IntAttribute("Price"));
    Filled<MSG_RESP_HEROLOTTERY_INFO> info({.seconds = timeLeft(client, lottery), .value = price, .price = price});
    info->payKind = u8(lottery->IntAttribute("PaidWith"));
    client.send(info);
}

void drawLottery(Client& client, bool asCards) {
    enum { WithCredit = 1 };
    Row lottery = event("Lottery");
    const int price = lottery->IntAttribute("Price");
    Filled<MSG_RESP_HEROLOTTERY_GET> answer({.seconds = {u32(secondsLeft(client, lottery))}});
    // Room is tested before the payment, so a refusal costs nothing.
    if (!hasRoom(client, lottery, {10, asCards})) return refuse(client, answer, asCards ? BagFull : HeroesFull);
    // The price is for all ten draws together, unlike that of the other pools, which is multiplied
    // by the number of draws. Any PaidWith other than 1 takes hero pennies.
    const bool isPaid = lottery->IntAttribute("PaidWith") == WithCredit
                            ? pay(client, Credit, price, false)
                            : sample::takeItem(client, ItemId_HeroPenny, price);
    if (!isPaid) return refuse(client, answer, TooPoor);
    const std::vector<Chance> pool = poolOf(lottery);
    for (int i = 0; i < 10; ++i) {
        // Only the hero of the drawn row counts here; its souls are not looked at.
        const int hero = sample::draw(pool).hero;
        if (asCards) {
            sample::giveCard(client, hero);
            answer->cards({.hero = u16(hero)});
        } else {
            answer->heroes(sample::heroEntry(client, sample::addHero(client, hero)));
        }
    }
    sample::noteDraws(client, 10);
    client.send(answer);
}

// ---- for the event's own things

// Each cycle of points opens every box once.
int timesReached(int points, int threshold, int cycle) {
    // A box with threshold 50 in a cycle of 200 opens at 50, 250 and 450 points: 49 gives 0, 50
    // gives 1, and 449 gives 1 + 399 / 200 = 2.
    return points < threshold ? 0 : 1 + (points - threshold) / cycle;
}

// Boxes count from 0. One that was never claimed has no entry and reads as 0.
int timesClaimed(const Json::Value& done, int box) { return done["claimed"].get(Json::ArrayIndex(box), 0).asInt(); }
// How often the box can still be claimed: reached three times and claimed once leaves 2. The last
// Box row sets the cycle, so it must be the one with the most points.
int timesReady(Client& client, Row box, int place) {
    Row extraction = event("Extraction");
    const Json::Value& done = progress(client, extraction);
    const int cycle = extraction->LastChildElement("Box")->IntAttribute("Points");
    return timesReached(done["points"].asInt(), box->IntAttribute("Points"), cycle) - timesClaimed(done, place);
}

std::vector<ExtractionBox> boxEntries(Client& client) {
    std::vector<ExtractionBox> boxes;
    for (Row box : sample::rowsOf(event("Extraction"), "Box")) {
        // The size is read before the new entry is added, so it is the row's index from 0, the
        // same place under which claims are counted.
        const bool isReady = timesReady(client, box, int(boxes.size())) > 0;
        ExtractionBox& entry = boxes.emplace_back();
        entry.claimable = isReady;
        entry.threshold = u16(box->IntAttribute("Points"));
        entry.count = sample::layGoods(entry.rewards, sample::goods(box->Attribute("Reward")));
    }
    return boxes;
}

void tellExtraction(Client& client) {
    Row extraction = event("Extraction");
    const Json::Value& done = progress(client, extraction);
    Filled<MSG_RESP_HEROEXTRACTION_INFO> info({.seconds = timeLeft(client, extraction),
                                               .held = done["held"].asUInt(),
                                               .points = done["points"].asUInt(),
                                               .price = u16(extraction->IntAttribute("Price"))});
    info->title(sample::translated(client, extraction->Attribute("Title")));
    for (const Chance& chance : poolOf(extraction)) info->rewards(rewardEntry(chance));
    for (const ExtractionBox& box : boxEntries(client)) info->boxes.at(info->boxCount++) = box;
    tellChances<6218>(client, extraction);
    client.send(info);
}

// ---- ten at a time, as often as the pool allows; and one basket afterwards

Row infinitePool(int id) { return sample::findRow(event("Infinite"), id); }

// Pools that are offered: tables until the player has taken a draw, then baskets until one is bought.
std::vector<Row> offeredPools(Client& client) {
    // The reference is const so that reading a missing member doesn't create it; other functions
    // test with isMember whether there are drawn or saved heroes.
    const Json::Value& done = progress(client, event("Infinite"));
    std::vector<Row> pools;
    if (done["bought"].asBool()) return pools;
    const char* name = done["taken"].asBool() ? "Basket" : "Pool";
    // While no pool is chosen all tables are offered; once pool 2 is chosen, only the row with Id
    // 2 is. Baskets are not filtered.
    for (Row pool : sample::rowsOf(event("Infinite"), name))
        if (done["taken"].asBool() || !done["pool"].asInt() || done["pool"] == pool->IntAttribute("Id"))
            pools.push_back(pool);
    return pools;
}

HeroInfinitePool poolEntry(Client& client, Row pool) {
    HeroInfinitePool entry{.id = u8(pool->IntAttribute("Id")),
                           .kind = u8(pool->IntAttribute("Kind")),
                           .totalDraws = u8(pool->IntAttribute("Draws")),
                           .usedDraws = u8(progress(client, event("Infinite"))["used"].asUInt()),
                           .creditPrice = u32(pool->IntAttribute("Credit")),
                           .diamondPrice = u32(pool->IntAttribute("Diamonds")),
                           .title = Text{sample::translated(client, pool->Attribute("Title"))}};
    // All values share one flat list: first id and amount of each reward, then the heroes' ids. A
    // reward of 5 pieces of item 21 and the heroes 7 and 9 give 21, 5, 7, 9.
    const auto add = [&](int value) { entry.values.at(entry.valueCount++) = u16(value); };
    for (const sample::Goods& item : sample::goods(pool->Attribute("Reward"))) {
        add(item.id);
        add(item.amount);
    }
    for (int hero : sample::numbersOf(pool, "Heroes")) add(hero);
    return entry;
}

template <class Record>
void listOfferedPools(Client& client, Record& told) {
    for (Row pool : offeredPools(client)) told.pools.at(told.poolCount++) = poolEntry(client, pool);
}

// Heroes that a pool can bring, all with the same chance: those of its list, or in a free pool all others.
std::vector<Chance> heroesOf(Row pool) {
    // Commas on both sides keep hero 1 from being found in 12 or 31. The attribute must exist,
    // even if empty, and hold no spaces between the numbers.
    const std::string listed = "," + std::string(pool->Attribute("Heroes")) + ",";
    const bool leavesOut = pool->IntAttribute("Kind") == 1;
    std::vector<Chance> heroes;
    for (Row hero : sample::table("Hero")) {
        const bool isListed = listed.find("," + std::to_string(hero->IntAttribute("Id")) + ",") != listed.npos;
        // In a pool of Kind 1 the list names the heroes to leave out, and those with probability 0
        // are left out as well. In other pools a listed hero counts whatever his probability.
        if (isListed != leavesOut && (!leavesOut || hero->IntAttribute("probability")))
            heroes.push_back({hero->IntAttribute("Id"), 1});
    }
    return heroes;
}

// Places without a hero stay 0, so a table that was never drawn becomes ten zeros.
TenHeroes tenEntry(const Json::Value& heroes) {
    TenHeroes ten{};
    for (Json::ArrayIndex i = 0; i < heroes.size(); ++i) ten.at(i) = u16(heroes[i].asUInt());
    return ten;
}

void tellInfinite(Client& client) {
    Row infinite = event("Infinite");
    const Json::Value& done = progress(client, infinite);
    const std::vector<Row> pools = offeredPools(client);
    Filled<MSG_RESP_HEROINFINITE_INFO> info({.seconds = u32(secondsLeft(client, infinite))});
    info->title(sample::translated(client, infinite->Attribute("Title")));
    info->open = !pools.empty();
    info->chosen = done["pool"].asInt() != 0 && !done["taken"].asBool();
    // 2 if a table is saved, 1 if there is only a drawn one, 0 if there is none. Saving keeps the
    // drawn table too, so saved has to be asked first.
    info->drawState = done.isMember("saved") ? 2 : done.isMember("drawn") ? 1 : 0;
    for (Row pool : pools) {
        Filled<MSG_RESP_HEROINFINITE_TEXT> told;
        told->text(sample::translated(client, pool->Attribute("Text")));
        told->pool = u8(pool->IntAttribute("Id"));
        client.send(told);
    }
    listOfferedPools(client, *info);
    info->drawn = tenEntry(done["drawn"]);
    info->saved = tenEntry(done["saved"]);
    client.send(info);
}

// Sells a basket, the last thing that the event offers.
void sellBasket(Client& client, Row basket) {
    enum : u8 { Bought, TooPoor, NoRoom };
    // A basket with a price in diamonds is paid in diamonds; only without one does the price in
    // credit count.
    const int diamonds = basket->IntAttribute("Diamonds"), credit = basket->IntAttribute("Credit");
    const auto things = sample::goods(basket->Attribute("Reward"));
    const bool hasRoom = std::ranges::all_of(
        things, [&](const sample::Goods& item) { return sample::roomForItem(client, item.id) >= item.amount; });
    // pay is reached only if there is room, so a full bag costs nothing.
    const bool isPaid =
        hasRoom && (diamonds ? pay(client, Diamonds, diamonds, false) : pay(client, Credit, credit, false));
    if (isPaid) {
        give(client, things);
        // Must be set before the pools are listed below: after a purchase that list is empty,
        // after a refusal it shows the baskets again.
        progress(client, event("Infinite"))["bought"] = true;
    }
    Filled<MSG_RESP_HEROINFINITE_GEMGIFTBUY> answer({.result = isPaid    ? Bought
                                                               : hasRoom ? TooPoor
                                                                         : NoRoom,
                                                     .isOver = isPaid,
                                                     .open = true});
    listOfferedPools(client, *answer);
    answer->lacksDiamonds = diamonds > 0;
    client.send(answer);
}

// Tables have no Reward, which tells them from baskets; a table's id therefore gives null here
// even while it is on offer.
Row offeredBasket(Client& client, int id) {
    const std::vector<Row> pools = offeredPools(client);
    const auto found = std::ranges::find(pools, id, [](Row pool) { return pool->IntAttribute("Id"); });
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
    Filled<MSG_RESP_HEROINFINITE_CHOOSE> answer(
        {.open = true, .pool = u8(id), .operation = u8(choice), .totalDraws = u8(draws)});
    // Only pools of Kind 1 count their draws. With Draws at 3, a request that finds 3 used is
    // refused before the pool or the last table is touched.
    if (choice == DrawTen && pool->IntAttribute("Kind") == 1) {
        if (done["used"].asInt() >= draws) {
            answer->result = NoDrawsLeft;
            return client.send(answer);
        }
        sample::addTo(done["used"]);
    }
    // From now on this is the only table that offeredPools returns, until the draw is taken.
    done["pool"] = id;
    if (choice == DrawTen) {
        // The new ten replace those drawn last; a saved table stays as it was.
        done["drawn"] = Json::arrayValue;
        const std::vector<Chance> heroes = heroesOf(pool);
        for (int i = 0; i < 10; ++i) done["drawn"].append(sample::draw(heroes).hero);
    } else if (done.isMember("drawn")) {
        done["saved"] = done["drawn"];
    }
    // done isn't const here, and reading a missing "saved" through it would create the member,
    // which tellInfinite would then report as a saved table.
    answer->heroes = tenEntry(std::as_const(done)[choice == SaveTen ? "saved" : "drawn"]);
    answer->usedDraws = u8(done["used"].asUInt());
    client.send(answer);
}

}  // namespace

// The table that the player kept, or saw last, comes as cards.
LEFTOVERS(Infinite, event("Infinite")->Attribute("Title")) {
    const Json::Value& done = progress(client, event("Infinite"));
    // Once a draw is taken both tables are gone, so nothing is left over. Heroes for whom cardOf
    // gives 0 are passed over.
    for (const Json::Value& hero : done[done.isMember("saved") ? "saved" : "drawn"])
        if (const int card = sample::cardOf(hero.asInt())) left += sample::Goods{GoodsKind::Item, card, 1};
}
// Adds the reward once for each opening not yet claimed, so a box that is ready twice gives it
// twice. place goes up once per row, in step with the claims.
LEFTOVERS(Extraction, event("Extraction")->Attribute("Title")) {
    for (int place = 0; Row box : sample::rowsOf(event("Extraction"), "Box"))
        for (int times = timesReady(client, box, place++); times > 0; --times) left += box->Attribute("Reward");
}
// Called for its side effect: when a run is over, progress hands out what is left and begins the
// next one, even if the player opens nothing. The names are a copy, so the data may change during
// the loop. Each saved name must still have its element in HeroEvents.
TICK(heroEvents) {
    for (const std::string& name : client.player()["heroEvents"].getMemberNames())
        progress(client, event(name.c_str()));
}

ENTER(heroEvents) { tellAll(client); }

ANSWER(6094) { tellLimited(client); }
ANSWER(6209) { tellExtraction(client); }
ANSWER(6168) { tellInfinite(client); }

ANSWER(MSG_REQUEST_HEROACGET) {
    const int code = request.draw;
    // 2 and 3 belong to the lottery, which has its own price and answer.
    if (code / 2 * 2 == FromLottery) return drawLottery(client, code % 2 == 1);
    Row limited = event("Limited");
    const auto order = orderOf(code);
    Filled<MSG_RESP_HEROAC_GET> answer({.seconds = {u32(secondsLeft(client, limited))}});
    if (!order) return refuse(client, answer, Closed);
    if (!hasRoom(client, limited, *order)) return refuse(client, answer, order->asCards ? BagFull : HeroesFull);
    // The last of the tests, because it takes the coins: with a price of 5, ten draws cost 50.
    if (!sample::takeItem(client, ItemId_HeroPenny, limited->IntAttribute("Price") * order->draws))
        return refuse(client, answer, TooPoor);
    drawInto(client, *answer, limited, order->draws, order->asCards);
    client.send(answer);
}

ANSWER(MSG_REQUEST_HEROEXTRAATIONGET) {
    Row extraction = event("Extraction");
    const auto order = orderOf(request.draw);
    Json::Value& done = progress(client, extraction);
    Filled<MSG_RESP_HEROEXTRACTION_GET> answer({.seconds = {u32(secondsLeft(client, extraction))}});
    // The order may be empty and is refused only below, so it must not be read here without the
    // test.
    const int price = order ? extraction->IntAttribute("Price") * order->draws : 0;
    if (!order) return refuse(client, answer, Closed);
    if (!hasRoom(client, extraction, *order)) return refuse(client, answer, order->asCards ? BagFull : HeroesFull);
    // This test keeps held from falling below 0.
    if (done["held"].asInt() < price) return refuse(client, answer, TooPoor);
    done["held"] = done["held"].asInt() - price;
    sample::addTo(done["points"], order->draws * extraction->IntAttribute("Points"));
    drawInto(client, *answer, extraction, order->draws, order->asCards);
    tellExtraction(client);  // the player's points may open boxes
    answer->points = done["points"].asUInt();
    answer->held = done["held"].asUInt();
    client.send(answer);
}

ANSWER(MSG_REQUEST_HEROEXTRAATIONCLAIM) {
    Json::Value& done = progress(client, event("Extraction"));
    const int place = request.box - 1;
    Row box = event("Extraction")->FirstChildElement("Box");
    for (int i = 0; box && i < place; ++i) box = box->NextSiblingElement("Box");
    // The client counts boxes from 1, so 0 gives place -1. A number past the last row ends the
    // walk above with null.
    if (place < 0 || !box || timesReady(client, box, place) < 1)
        return client.send(Filled<MSG_RESP_HEROEXTRACTION_CLAIM>({.result = 2}));
    // Counted before the entries are built, so the answer shows the box as it is after the claim.
    done["claimed"][Json::ArrayIndex(place)] = timesClaimed(done, place) + 1;
    award(client, sample::goods(box->Attribute("Reward")));
    Filled<MSG_RESP_HEROEXTRACTION_CLAIM> answer({.chosen = u8(place + 1)});
    for (const ExtractionBox& one : boxEntries(client)) answer->boxes.at(answer->boxCount++) = one;
    client.send(answer);
}

ANSWER(MSG_REQUEST_HEROINFINITECHOOSE) {
    const Json::Value& done = progress(client, event("Infinite"));
    Row pool = infinitePool(request.pool);
    const bool isChosen = pool && done["pool"] == pool->IntAttribute("Id");
    // Only a pool of Kind 1 can be begun here, and only while no other is chosen. The rest are
    // first chosen through PURCHASE(22).
    const bool isFree = pool && pool->IntAttribute("Kind") == 1 && !done["pool"].asInt();
    if (!done["taken"].asBool() && (isChosen || isFree)) return choose(client, pool, request.operation);
    client.send(Filled<MSG_RESP_HEROINFINITE_CHOOSE>({.open = !done["taken"].asBool(), .result = 1}));
}

// The player takes one of the draws, and the tables are cleared until the next event.
ANSWER(MSG_REQUEST_HEROINFINITEGETREWARD) {
    enum { TooManyHeroes = 1, TooManyCards = 2 };
    Json::Value& done = progress(client, event("Infinite"));
    // A copy, since the tables are removed below before the heroes are given out.
    const Json::Value heroes = std::as_const(done)[request.draw == 1 ? "saved" : "drawn"];
    const bool asCards = request.asCards == 1;
    const auto refuse = [&](u8 why, bool tells) {
        Filled<MSG_RESP_HEROINFINITE_GETREWARD> answer({.result = why, .asCards = asCards});
        answer->tells = tells;
        client.send(answer);
    };
    if (done["taken"].asBool() || heroes.empty()) return refuse(2, false);
    if (!asCards && sample::heroPlaces(client) < int(heroes.size())) return refuse(TooManyHeroes, true);
    // Each hero needs room for as many cards as he has places in the table: drawn three times, he
    // needs room for 3.
    const bool fit = std::ranges::all_of(heroes, [&](const Json::Value& hero) {
        return sample::roomForItem(client, sample::cardOf(hero.asInt())) >= std::ranges::count(heroes, hero);
    });
    if (asCards && !fit) return refuse(TooManyCards, true);
    // Set before offeredPools is asked, so the answer already lists the baskets, and isOver is
    // true only if there are none.
    done["taken"] = true;
    for (const char* table : {"drawn", "saved"}) done.removeMember(table);
    Filled<MSG_RESP_HEROINFINITE_GETREWARD> answer({.asCards = asCards, .isOver = offeredPools(client).empty()});
    listOfferedPools(client, *answer);
    for (const Json::Value& hero : heroes) {
        if (asCards)
            sample::giveCard(client, hero.asInt());
        else
            answer->heroes(sample::heroEntry(client, sample::addHero(client, hero.asInt())));
    }
    // Draws are noted when they are taken, not in choose, so tables that the player passed over
    // don't count.
    sample::noteDraws(client, int(heroes.size()));
    client.send(answer);
}

// ---- for diamonds

PURCHASE(21) {
    enum : u8 { Bought, TooFewDiamonds = 2 };
    Row limited = event("Limited");
    const bool paid = pay(client, Diamonds, limited->IntAttribute("CoinPrice"), false);
    if (paid) award(client, {{GoodsKind::Item, ItemId_HeroPenny, limited->IntAttribute("Coins")}});
    client.send(Filled<MSG_RESP_HEROAC_BUY>({.result = paid ? Bought : TooFewDiamonds}));
}

PURCHASE(22) {
    Json::Value& done = progress(client, event("Infinite"));
    const int id = request.id;
    // The id may name a basket or a table; offeredBasket gives null for a table, which is then
    // handled below.
    if (Row basket = offeredBasket(client, id)) return sellBasket(client, basket);
    Row pool = infinitePool(id);
    // pay stands last, so diamonds are taken only if the pool exists, is no basket and none was
    // chosen before. A paid pool is drawn from at once.
    if (!pool || pool->Attribute("Reward") || done["pool"].asInt() ||
        !pay(client, Diamonds, pool->IntAttribute("Diamonds"), false))
        return;
    choose(client, pool, DrawTen);
}

ANSWER(MSG_REQUEST_HEROINFINITEGEMGIFBUY) {
    Row basket = offeredBasket(client, request.pool);
    // Baskets that cost diamonds are sold only through PURCHASE(22).
    if (basket && !basket->IntAttribute("Diamonds")) sellBasket(client, basket);
}
