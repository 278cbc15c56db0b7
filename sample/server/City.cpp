// The city: its buildings are made, upgraded, moved and emptied here, by the rules of the game's own tables.
#include "sample/server/City.h"

#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "sample/server/BattlePass.h"
#include "sample/server/Beginners.h"
#include "sample/server/Diary.h"
#include "sample/server/FirstCharge.h"
#include "sample/server/Goblins.h"
#include "sample/server/Items.h"
#include "sample/server/Pets.h"
#include "sample/server/Privileges.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Stores.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

// The row of a building's level, from 1; null: there is none
Row levelOf(int base, int level) {
    return sample::findRow(sample::findRow(sample::table("Building"), base), level, "Lvl");
}

// With item set, amount counts pieces of that item, and kind plays no part in paying or giving
// back.
struct Price {
    sample::E_Kind kind;
    int amount;
    int item = 0;  // in place of the kind
};

bool pay(Client& client, const Price& price, bool withCredit) {
    if (price.item) return takeItem(client, price.item, price.amount);
    return pay(client, price.kind, price.amount, withCredit);
}
void giveBack(Client& client, const Price& price, int amount) {
    price.item ? giveItem(client, price.item, amount) : change(client, price.kind, amount);
}

Price priceOf(Client& client, Row level) {
    // The loop returns in its first round: one item is the whole price of such a level, and its
    // gold and crystal aren't read.
    for (const auto& [item, count] : sample::pairsOf(level, "Upgrade_item")) return {Money, count, item};
    // The pets' discount starts with level 2. What is priced as level 1, a new building or the
    // clearing of a tree, costs the full amount.
    const int off = level->IntAttribute("Lvl") > 1 ? petBonus(client.player(), sample::BuildingPrice) : 0;
    const int money = level->IntAttribute("Upgrade_Gold"), crystal = level->IntAttribute("Upgrade_Crystal");
    return money ? Price{Money, Prices::PercentOff(money, off)} : Price{Crystal, Prices::PercentOff(crystal, off)};
}

// ---- buildings: {id, base, level, x, y, done: when its work ends, stored, since: when that was counted}

Json::Value* find(Client& client, int id) {
    // The result points into the player's own array. erase() replaces that array, so look the
    // building up again after any step that can finish a clearing.
    for (Json::Value& building : client.player()["buildings"])
        if (building["id"].asInt() == id) return &building;
    return nullptr;
}

// 0 means that no work is going on. Work that is due but not yet completed still counts 1 second:
// done at 1000 and now 1005 gives max(-5, 1) = 1.
i32 secondsLeft(Client& client, const Json::Value& building) {
    return building["done"].asInt64() ? std::max<i32>(building["done"].asInt64() - client.server.now(), 1) : 0;
}

int storedAt(i64 time, const Json::Value& building) {
    if (building.isMember("hero")) return building["hero"].asInt();  // the hero at this post
    constexpr int Hour = 3600;
    Row level = levelOf(building["base"].asInt(), building["level"].asInt());
    const int hourly = level ? level->IntAttribute("Resource_Productivity") : 0;
    if (!hourly) return 0;
    // Whole units only: 600 an hour for 90 seconds gives 90 * 600 / 3600 = 15. Dividing the
    // seconds first would give 0 for less than an hour.
    const i64 gained = (time - building["since"].asInt64()) * hourly / Hour;
    return int(std::min<i64>(building["stored"].asInt() + gained, level->IntAttribute("Resources_Stored")));
}

// Must run before the level changes: storedAt() applies the present level to all the time since
// the last count, so the old hours would be counted at the new rate.
void settle(i64 time, Json::Value& building) {
    building["stored"] = storedAt(time, building);
    building["since"] = Json::Int64(time);
}

// Trees (101 to 106), rocks (107 to 109) and bushes (110 to 113) that stand there until the player clears them.
constexpr struct {
    // found() plants this list in a new city, and MSG_REQUEST_DELBUILDING clears only bases that
    // occur in it. A base taken out altogether could no longer be cleared in older cities.
    int base, x, y;
} Wild[] = {{101, 13, 23}, {102, 15, 17}, {104, 11, 19}, {110, 15, 27}, {103, 19, 11}, {107, 23, 13}, {104, 27, 7},
            {105, 29, 9},  {112, 33, 15}, {101, 37, 5},  {108, 43, 13}, {106, 51, 17}, {111, 49, 23}, {105, 53, 23},
            {104, 55, 27}, {101, 53, 33}, {109, 55, 41}, {102, 51, 47}, {110, 43, 51}, {104, 47, 53}, {105, 41, 55},
            {103, 35, 51}, {113, 31, 47}, {101, 27, 53}, {107, 23, 51}, {106, 17, 45}, {112, 13, 39}, {104, 7, 35},
            {105, 5, 29},  {111, 9, 27},  {103, 3, 47},  {101, 7, 55},  {102, 55, 5},  {104, 59, 11}, {108, 19, 59}};

void found(Client& client) {
    constexpr struct {
        // Ids follow the order of adding. These nine get 1 to 9; without the tower the later ids
        // are all one lower, which shifts what clear() finds under the trees.
        int base, x, y;
    } Start[] = {{Base_City, 27, 27},         {Base_Altar, 37, 27},       {Base_Barracks, 37, 35},
                 {Base_MoneyMine, 27, 37},    {Base_CrystalMine, 19, 19}, {Base_MoneyStore, 27, 19},
                 {Base_CrystalStore, 35, 19}, {Base_Tower, 45, 27},       {Base_Storehouse, 19, 37}};
    Json::Value& player = client.player();
    const bool isGuided = client.server.guides;
    if (isGuided) player["guide"][0] = player["guide"][1] = Json::Int64(0);
    if (isGuided) player["guide"][2] = client.server.state["guests"].size() > 1;
    for (const auto& [base, x, y] : Start)  // guided players build the tower themselves
        if (base != Base_Tower || !isGuided) addBuilding(client, base, x, y);
    const std::pair<int, int> posts[] = {{44, 20}, {21, 30}};  // together they guard the mines and the middle
    int hero = 0;
    // The returned reference is used at once to post heroes 1 and 2. With "hero" set, storedAt()
    // answers the hero's number instead of a stock.
    for (const auto& [x, y] : posts) addBuilding(client, Base_HeroSite, x, y)["hero"] = ++hero;
    for (int i = 0; i < 8; ++i) addBuilding(client, Base_Wall, 46, 34 + 2 * i);
    for (const auto& [base, x, y] : Wild) addBuilding(client, base, x, y);
    player["money"] = player["crystal"] = 4000;
    player["credit"] = 300;
}

void complete(Client& client, Json::Value& building) {
    // A mine produces more from then on, even while the player is away.
    const i64 since = building["since"].asInt64(), done = building["done"].asInt64();
    // The old level's output is counted up to the end of the work, not to the tick that notices
    // it. With since 100, done 500 and now 900 it settles at 500, and the new level earns from
    // there. Work finished early, at 300, settles at 300. A since later than done isn't turned
    // back.
    settle(std::min(std::max(since, done), client.server.now()), building);
    building["done"] = Json::Int64(0);
    // Raised only after settle(), which needs the old level. A new building waits at level 0 and
    // becomes 1 here.
    sample::addTo(building["level"]);
    client.send(Filled<MSG_RESP_BUILDCOMPLETE>({.id = building["id"].asUInt()}));
    if (building["base"] != Base_Firecracker)
        did(client, "building.upgraded");  // it can be sold and set again without end
}

// Copies the others into a new array that takes the old one's place. References and pointers to
// buildings are dead afterwards; only ids last.
void erase(Client& client, int id) {
    Json::Value left(Json::arrayValue);
    for (const Json::Value& building : client.player()["buildings"])
        if (building["id"].asInt() != id) left.append(building);
    client.player()["buildings"] = left;
}

// Cleared trees and rocks sometimes hide starlight.
void clear(Client& client, int id) {
    // The id decides, not chance: 21 hides 2 credit, 22 hides none, and cancelling and starting
    // again changes nothing.
    const int found = id % 3 == 0 ? 2 : 0;
    if (found) change(client, Credit, found);
    erase(client, id);
    client.send(Filled<MSG_RESP_DELBUILDCOMPLETE>({.id = u32(id), .gain = found}));
    did(client, "land.cleared");
}

// After a clearing, the building that was passed in is gone, so callers mustn't touch it again.
void finish(Client& client, Json::Value& building) {
    building["clearing"].asBool() ? clear(client, building["id"].asInt()) : complete(client, building);
}

int priceOfFinishing(Client& client, const Json::Value& building) {
    constexpr int GoblinsHut = 6;
    const int seconds = secondsLeft(client, building);
    Row info = sample::findRow(sample::table("Building"), building["base"].asInt());
    return info && info->IntAttribute("Type") == GoblinsHut ? sample::priceOfGoblinsTime(seconds)
                                                            : Prices::OfBuildingTime(seconds);
}

// ---- what a player may build

int highestLevel(Client& client, int base) { return sample::highestLevel(client.player(), base); }

// The city centre's last level that speaks of a building says how many of it are allowed.
bool hasPlace(Client& client, int base) {
    // Later levels overwrite earlier ones, and silent levels keep the last number. If level 1
    // allows 2 and level 3 allows 4, a centre at level 2 allows 2. What no reached level mentions
    // stays at 0 and can't be built.
    int most = 0, count = 0;
    for (int level = 1; level <= highestLevel(client, Base_City); ++level)
        if (const auto numbers = sample::pairsOf(levelOf(Base_City, level), "Number_Of_Buildings");
            numbers.contains(base))
            most = numbers.at(base);
    for (const Json::Value& building : client.player()["buildings"]) count += sample::countedAs(building) == base;
    return count < most;
}

bool isAllowed(Client& client, Row level) {
    // Each pair is a base and the level it must have reached. A running upgrade doesn't count yet,
    // and a row without conditions is allowed.
    return std::ranges::all_of(sample::pairsOf(level, "Upgrade_Condition"), [&](const auto& condition) {
        return highestLevel(client, condition.first) >= condition.second;
    });
}

// When all builders are busy, credit finishes the cheapest work to free one.
struct Builder {
    // Null while a builder is free. Otherwise it points into the player's array and lasts only
    // until that work is finished.
    Json::Value* busyWith = nullptr;
    int price = 0;
    bool isClearing = false;  // only if nobody does anything else: the price that the game shows leaves clearing out
};

Builder nextBuilder(Client& client) {
    constexpr int FirstBuilders = 2;
    Builder cheapest;
    int busy = 0;
    for (Json::Value& building : client.player()["buildings"]) {
        if (!building["done"].asInt64()) continue;
        ++busy;
        const int price = priceOfFinishing(client, building);
        // Read through const, because the plain operator[] would write an empty "clearing" into
        // each busy building that lacks one.
        const bool isClearing = std::as_const(building)["clearing"].asBool();
        // Pairs compare the flag first, so (false, 50) comes before (true, 5): a clearing is
        // picked only if nothing else is being done.
        const bool isNext = std::pair(isClearing, price) < std::pair(cheapest.isClearing, cheapest.price);
        // The first busy building is taken without comparing, since nothing would come before the
        // blank Builder's false and 0.
        if (!cheapest.busyWith || isNext) cheapest = {&building, price, isClearing};
    }
    const int builders = FirstBuilders + client.player()["builders"].asInt() + privilege(client, Privilege_Builders) +
                         chargePrivilege(client, "Privilege1") + passPrivilege(client, "privilege5");
    return busy < builders ? Builder() : cheapest;
}

// The seconds that the work takes. Nothing if it isn't allowed or can't be paid.
std::optional<i32> startWork(Client& client, int base, int level, bool withCredit) {
    Row next = levelOf(base, level);
    if (!next) return {};
    if (!isAllowed(client, next)) return {};
    // 0 seconds is a valid answer and means done at once. Only the empty optional is a refusal, so
    // callers must tell the two apart.
    const i32 seconds = sample::secondsToBuild(client, base, level);
    const Price price = priceOf(client, next);
    const int missing = price.item ? 0 : std::max(price.amount - amount(client, price.kind), 0);
    const int credit = seconds ? nextBuilder(client).price : 0;
    // Checked before anything is taken, because the payment below isn't undone if no builder can
    // be freed. Credit must cover both together: with 1000 needed and 600 held, the price of the
    // missing 400 plus the builder's.
    if (credit && (!withCredit || amount(client, Credit) < Prices::OfResources(missing) + credit)) return {};
    if (!pay(client, price, withCredit)) return {};
    // This may finish a clearing and so replace the buildings array: callers must look their
    // building up again. If all builders are busy but the cheapest work costs 0 to finish, it can
    // free one even without withCredit.
    if (seconds) sample::findBuilder(client, withCredit);
    return seconds;
}

}  // namespace

Json::Value& sample::addBuilding(Client& client, int base, int x, int y) {
    Json::Value& all = client.player()["buildings"];
    int id = 1;
    // One above the highest id in use: 1, 2 and 5 are followed by 6. Gaps aren't filled, but the
    // highest id is given anew once its building is gone.
    for (const Json::Value& other : all) id = std::max(id, other["id"].asInt() + 1);
    Json::Value building;
    building["id"] = id;
    building["base"] = base;
    // Needs the base to be set already, since place() looks up the size by it.
    place(building, x, y);
    building["level"] = 1;
    building["done"] = Json::Int64(0);
    building["since"] = Json::Int64(client.server.now());
    return all.append(building);
}

void sample::tellBuilding(Client& client, const Json::Value& building) {
    // Levels go out counted from 0. A building under construction, at level 0 here, becomes -1,
    // which this unsigned field carries as 4294967295.
    client.send(Filled<MSG_RESP_CREATEBUILD>({.baseId = building["base"].asUInt(),
                                              .level = u32(building["level"].asInt() - 1),
                                              .id = building["id"].asUInt(),
                                              .seconds = secondsLeft(client, building),
                                              .x = u16(building["x"].asUInt()),
                                              .y = u16(building["y"].asUInt())}));
}

bool sample::findBuilder(Client& client, bool withCredit) {
    const Builder next = nextBuilder(client);
    if ((next.price && !withCredit) || !pay(client, Credit, next.price, false)) return false;
    if (next.busyWith) finish(client, *next.busyWith);
    return true;
}

// Buildings stay on the ground, wherever a request puts them.
void sample::place(Json::Value& building, int x, int y) {
    constexpr int Ground = 72;  // cells each way
    Row info = findRow(table("Building"), building["base"].asInt());
    // Keeps the far edge on the ground too: Size 2 takes 4 cells, so 72 - 4 = 68 is the last
    // place. The lower bound of 0 keeps the later unsigned casts right.
    const int last = Ground - (info ? 2 * info->IntAttribute("Size") : 0);
    building["x"] = std::clamp(x, 0, last);
    building["y"] = std::clamp(y, 0, last);
}

// Help for beginners counts in their own city alone.
i32 sample::secondsToBuild(Client& client, int base, int level, bool isForTeam) {
    const Json::Value& player = client.player();
    // The percentages are added up and capped at 100 below: 50, 40 and 20 make 110, which counts
    // as 100.
    const int quicker = (isForTeam ? 0 : beginnersBonus(player, "buildUp")) + privilege(client, Privilege_BuildTime) +
                        petBonus(player, BuildingTime) + chargePrivilege(client, "Privilege2");
    Row row = levelOf(base, level);
    return row ? withBonus(row->IntAttribute("Upgrade_Time"), -std::min(quicker, 100)) : 0;
}

int sample::countedAs(const Json::Value& building) {
    const int base = building["base"].asInt();
    Row info = findRow(table("Building"), base);
    return info ? info->IntAttribute("DependBaseId", base) : 0;
}

int sample::highestLevel(const Json::Value& player, int base) {
    int highest = 0;
    for (const Json::Value& building : player["buildings"])
        if (building["base"].asInt() == base) highest = std::max(highest, building["level"].asInt());
    return highest;
}

ENTER(city) {
    if (client.player()["buildings"].empty()) found(client);
    constexpr int AtOnce = 63;
    // Shows the player's resources in his stores, filling one store after the other.
    std::map<int, int> purse{{Base_MoneyStore, amount(client, Money)}, {Base_CrystalStore, amount(client, Crystal)}};
    // Takes from the purse as it goes, so call it once for each building, in order: 5000 money
    // over two stores of 3000 shows as 3000 and 2000.
    const auto held = [&](const Json::Value& building) {
        const auto left = purse.find(building["base"].asInt());
        if (left == purse.end()) return storedAt(client.server.now(), building);
        const int part = std::min(left->second, sample::capacity(building));
        left->second -= part;
        return part;
    };
    const Json::Value& all = client.player()["buildings"];
    // 100 buildings go out as 63 and 37, with "last" set on the second message. Testing first == 0
    // sends one message even for an empty list.
    for (Json::ArrayIndex first = 0; first == 0 || first < all.size(); first += AtOnce) {
        const Json::ArrayIndex end = std::min(all.size(), first + AtOnce);
        Filled<MSG_RESP_BUILDINFO> told({.last = end == all.size(), .owner = std::stoll(client.user)});
        for (Json::ArrayIndex i = first; i < end; ++i) {
            const Json::Value& building = all[i];
            told->buildings({.seconds = secondsLeft(client, building),
                             .stored = held(building),
                             .x = u16(building["x"].asUInt()),
                             .y = u16(building["y"].asUInt()),
                             .id = u16(building["id"].asUInt()),
                             .baseId = u8(building["base"].asUInt()),
                             .level = i8(building["level"].asInt() - 1)});
        }
        client.send(told);
    }
}

ROLE(city) { role.payState = u8(client.player()["builders"].asUInt()); }

TICK(city) {
    // clear() replaces the array that this loop walks through, so its ids wait until the loop is
    // over. Completing changes a building in place.
    std::vector<int> cleared;
    for (Json::Value& building : client.player()["buildings"]) {
        if (!building["done"].asInt64() || building["done"].asInt64() > client.server.now()) continue;
        building["clearing"].asBool() ? cleared.push_back(building["id"].asInt()) : complete(client, building);
    }
    for (int id : cleared) clear(client, id);
}

ANSWER(MSG_REQUEST_CREATEBUILDING) {
    // A negative id asks for a new building, any other for an upgrade of the one that has it.
    const int id = request.building;
    const bool withCredit = request.paid;
    if (id < 0) {
        const int base = request.baseId;
        const auto seconds = hasPlace(client, base) ? startWork(client, base, 1, withCredit) : std::nullopt;
        if (!seconds) return;
        Json::Value& building = addBuilding(client, base, request.x, request.y);
        const bool isNextOffered = base == Base_Wall;  // completing a wall offers the next one
        // From level 0, complete() raises it to 1, at the end of the work or, for a wall, a few
        // lines on.
        if (*seconds || isNextOffered) building["level"] = 0;
        if (*seconds) building["done"] = Json::Int64(client.server.now() + *seconds);
        tellBuilding(client, building);
        // complete() reports the upgrade itself, the other branch has to do it here. Either way
        // the client was told of the building first and knows its id.
        if (!*seconds) isNextOffered ? complete(client, building) : did(client, "building.upgraded");
        return;
    }
    Json::Value* building = find(client, id);
    if (!building || (*building)["done"].asInt64()) return;
    // Copied now, as the pointer may not outlive startWork(). This building has no work of its
    // own, so it can't be the one that is cleared meanwhile.
    const int level = (*building)["level"].asInt();
    const auto seconds = startWork(client, (*building)["base"].asInt(), level + 1, withCredit);
    building = find(client, id);  // finishing another building may have moved this one in memory
    if (!seconds) return;
    settle(client.server.now(), *building);
    if (*seconds)
        (*building)["done"] = Json::Int64(client.server.now() + *seconds);
    else
        (*building)["level"] = level + 1;
    tellBuilding(client, *building);
    if (!*seconds) did(client, "building.upgraded");
}

ANSWER(MSG_REQUEST_MOVEBUILD) {
    Json::Value* building = find(client, request.building);
    if (!building) return;
    sample::place(*building, request.x, request.y);
    Filled<MSG_RESP_MOVEBUILD> told({.x = u16((*building)["x"].asUInt()), .y = u16((*building)["y"].asUInt())});
    told->building = u32(request.building);
    client.send(told);
}

// Cancels a building's work. Half of the price comes back.
ANSWER(MSG_REQUEST_CANCELBUILD) {
    const int id = request.building;
    Json::Value* building = find(client, id);
    if (!building || !(*building)["done"].asInt64()) return;
    const bool isClearing = (*building)["clearing"].asBool();
    // The level that was being paid for: 1 for a clearing and for a new building (0 + 1), 4 for an
    // upgrade from 3.
    const int level = isClearing ? 1 : (*building)["level"].asInt() + 1;
    const Price price = priceOf(client, levelOf((*building)["base"].asInt(), level));
    // The price is worked out anew, at the present discount, and halved downwards: 37 of 75,
    // nothing of a single item.
    giveBack(client, price, price.amount / 2);
    (*building)["done"] = Json::Int64(0);
    (*building)["clearing"] = false;
    // Level 0 was never finished, so nothing stays. A cancelled upgrade or clearing leaves the
    // building as it was.
    if ((*building)["level"].asInt() == 0) erase(client, id);
    client.send(Filled<MSG_RESP_CANCELBUILD>({.building = u32(id)}));
}

// A tower becomes another kind at once.
ANSWER(MSG_REQUEST_CHANGEBUILDING) {
    Json::Value* building = find(client, request.building);
    if (!building || (*building)["done"].asInt64()) return;
    Row now = levelOf((*building)["base"].asInt(), (*building)["level"].asInt());
    // Pairs of a base and the level that the tower gets there. Kinds not listed for its present
    // level are refused.
    const auto kinds = sample::pairsOf(now, "Building_Evolution");
    const auto kind = kinds.find(request.baseId);
    if (kind == kinds.end()) return;
    const auto [base, level] = *kind;
    if (!pay(client, Money, levelOf(base, level)->IntAttribute("Upgrade_Gold"), true)) return;
    (*building)["base"] = base;
    (*building)["level"] = level;
    client.send(
        Filled<MSG_RESP_CHANGEBUILDING>({.id = u32(request.building), .baseId = u32(base), .level = u32(level - 1)}));
    did(client, "building.upgraded");
}

// Something wild is cleared away. A trap is sold for half of its price.
ANSWER(MSG_REQUEST_DELBUILDING) {
    Json::Value* building = find(client, request.building);
    if (!building || (*building)["done"].asInt64()) return;
    const int base = (*building)["base"].asInt();
    if (base == Base_Firecracker) {
        const Price price = priceOf(client, levelOf(base, 1));
        giveBack(client, price, price.amount / 2);
        erase(client, request.building);
        return client.send(Filled<MSG_RESP_DELETEBUILDING>({.id = u32(request.building)}));
    }
    if (std::ranges::none_of(Wild, [base](const auto& wild) { return wild.base == base; })) return;
    // A clearing takes its price and time from the level 1 row. "done" is set even for 0 seconds,
    // so the next tick clears it.
    const auto seconds = startWork(client, base, 1, request.paid);
    if (!seconds) return;
    building = find(client, request.building);
    (*building)["clearing"] = true;
    (*building)["done"] = Json::Int64(client.server.now() + *seconds);
    client.send(Filled<MSG_RESP_DELETEBUILDING>({.id = u32(request.building), .seconds = *seconds}));
}

// Work is finished at once, for nothing in its last minutes.
ANSWER(MSG_REQUEST_SPEEDBUILD) {
    Json::Value* building = find(client, request.building);
    if (!building || !(*building)["done"].asInt64()) return;
    if (pay(client, Credit, priceOfFinishing(client, *building), false)) finish(client, *building);
}

// Another builder is bought.
ANSWER(1328) {
    constexpr const char* Builders[] = {"Thread1", "Thread2", "Thread3"};
    Json::Value& bought = client.player()["builders"];
    // The number already bought picks the price: with one bought, "Thread2" is next, and after
    // three there is no more to buy.
    if (bought.asUInt() >= std::size(Builders)) return;
    if (!pay(client, Credit, sample::table("Building")->IntAttribute(Builders[bought.asUInt()]), false)) return;
    bought = bought.asUInt() + 1;
    client.send(Filled<MSG_RESP_ADDBUILDINGQUEUE>({.queues = bought.asUInt()}));
}

// What doesn't fit into the stores stays in the mine.
ANSWER(MSG_REQUEST_GAINRESBUILDING) {
    Json::Value* building = find(client, request.building);
    // What storedAt() gives for a hero's post is the hero's number, which mustn't be paid out.
    if (!building || building->isMember("hero")) return;
    const bool isMoney = (*building)["base"].asInt() == Base_MoneyMine;
    settle(client.server.now(), *building);
    // With 500 held and room for 300, 300 are gathered and 200 stay.
    const int held = (*building)["stored"].asInt(), gain = std::min(held, room(client, isMoney));
    (*building)["stored"] = held - gain;
    if (gain) change(client, isMoney ? Money : Crystal, gain);
    if (gain) did(client, isMoney ? "money.gathered" : "crystal.gathered", gain);
    client.send(Filled<MSG_RESP_GAINRESBUILDING>({.id = u32(request.building), .left = held - gain}));
}

// Many walls are upgraded at once, for one price.
ANSWER(MSG_REQUEST_UPGRADEWALL) {
    std::map<u16, Row> levels;
    Price price{Money, 0};
    for (const u16 id : request.walls()) {
        const Json::Value* wall = find(client, id);
        Row next =
            wall && (*wall)["base"].asInt() == Base_Wall ? levelOf(Base_Wall, (*wall)["level"].asInt() + 1) : nullptr;
        // emplace() comes last, so only walls with an allowed next level get in, and a wall that
        // is named twice is paid for once.
        if (!next || !isAllowed(client, next) || !levels.emplace(id, next).second) continue;
        const Price one = priceOf(client, next);
        price = {one.kind, price.amount + one.amount};
    }
    // All or nothing: if the sum can't be paid, no wall rises and the answer lists none. Walls
    // rise here at once, without a builder.
    if (!pay(client, price.kind, price.amount, request.paid)) levels.clear();
    Filled<MSG_RESP_UPGRADEWALL> told;
    for (const auto& [id, level] : levels) {
        (*find(client, id))["level"] = level->IntAttribute("Lvl");
        told->walls(id);
    }
    client.send(told);
    if (told->count) did(client, "building.upgraded", told->count);
}
