// The barracks: soldiers are trained one by one, and their kinds are improved one at a time.
#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

// player["troops"]: by barracks {ready: {soldier: count}, queue: [{soldier, count, price}], next: when the first is
// ready, or 0 as long as its training can't begin}
Json::Value& troops(Client& client, int barracks) { return client.player()["troops"][std::to_string(barracks)]; }

// Null unless the player has a barracks with this id. The answers below check this before they
// call troops, whose operator[] would create an entry for an unknown id.
const T_BuildLvlInfo* barracksLevel(Client& client, int id) {
    const auto& info = sample::as<T_BuildInfo>(sample::findRow(sample::table("Building"), Base_Barracks));
    for (const Json::Value& building : client.player()["buildings"])
        if (building["id"].asInt() == id && building["base"].asInt() == Base_Barracks)
            return Nth(info.levels, building["level"].asUInt());
    return nullptr;
}

const T_SoldierInfo& infoOf(int soldier) {
    return sample::as<T_SoldierInfo>(sample::findRow(sample::table("Soldier"), soldier));
}

// A kind that was never improved has no entry and counts as level 1. The client counts from 0, so
// the login message sends one less.
int levelOf(Client& client, int soldier) {
    return client.player()["soldierLevels"].get(std::to_string(soldier), 1).asInt();
}

const T_SoldierLvlInfo* soldierLevel(Client& client, int soldier) {
    return Nth(infoOf(soldier).levels, size_t(levelOf(client, soldier)));
}

// For one soldier, by the present levels of the barracks and of the kind; 0 if either isn't found.
// An improvement therefore shortens or lengthens what is still to be started, but not the moment
// already stored in next.
int unitSeconds(Client& client, int barracks, int soldier) {
    const T_BuildLvlInfo* level = barracksLevel(client, barracks);
    const T_SoldierLvlInfo* unit = soldierLevel(client, soldier);
    return level && unit ? Rules::TrainingSeconds(unit->BuildTime, level->Shorten_Time) : 0;
}

// True once the other kinds that this one needs are improved.
bool isKnown(Client& client, int soldier) {
    return std::ranges::all_of(infoOf(soldier).NeedLvl,
                               [&](const SoldierDepend& need) { return levelOf(client, need.id) >= need.level; });
}

// Space counts places, not heads: 10 soldiers of a kind with Space 3 take 30. Capacity is measured
// in the same places.
int readySpace(Client& client, int barracks) {
    const Json::Value& ready = troops(client, barracks)["ready"];
    int space = 0;
    for (const std::string& soldier : ready.getMemberNames())
        space += ready[soldier].asInt() * infoOf(std::stoi(soldier)).Space;
    return space;
}

int queuedSpace(Client& client, int barracks) {
    int space = 0;
    for (const Json::Value& entry : troops(client, barracks)["queue"])
        space += entry["count"].asInt() * infoOf(entry["soldier"].asInt()).Space;
    return space;
}

int capacity(Client& client, int barracks) {
    const T_BuildLvlInfo* level = barracksLevel(client, barracks);
    return level ? level->Soldiers_Total_Number : 0;
}

// Each kind has one entry, so more soldiers of a queued kind join it instead of going to the end.
// A new entry has no count or price yet; the caller has to set them. The reference is good until
// the queue is replaced.
Json::Value& queueEntry(Client& client, int barracks, int soldier) {
    Json::Value& queue = troops(client, barracks)["queue"];
    for (Json::Value& entry : queue)
        if (entry["soldier"].asInt() == soldier) return entry;
    Json::Value& entry = queue.append(Json::objectValue);
    entry["soldier"] = soldier;
    return entry;
}

// Takes one soldier from the queue. False: there was none.
bool removeQueued(Client& client, int barracks, int soldier) {
    // The queue is rebuilt without entries whose count has run out, so that its first entry is the
    // one in training. The loop works on copies, which is why each survivor is appended to left.
    Json::Value left(Json::arrayValue);
    bool removed = false;
    for (Json::Value entry : troops(client, barracks)["queue"]) {
        if (!removed && entry["soldier"].asInt() == soldier) {
            removed = true;
            sample::addTo(entry["count"], -1);
        }
        if (entry["count"].asInt() > 0) left.append(entry);
    }
    // This replaces the whole array: references to former entries are dead afterwards, while a
    // reference to the barracks' own object stays good.
    troops(client, barracks)["queue"] = left;
    return removed;
}

void add(Client& client, int barracks, int soldier, int count) {
    Json::Value& ready = troops(client, barracks)["ready"][std::to_string(soldier)];
    sample::addTo(ready, count);
    did(client, "soldier.trained", count);
}

// from is the moment when the training begins, and next becomes the moment when one soldier is
// done. With an empty queue next keeps its old value, so look at the queue before you rely on it.
void startNext(Client& client, int barracks, i64 from) {
    Json::Value& state = troops(client, barracks);
    if (!state["queue"].empty())
        state["next"] = Json::Int64(from + unitSeconds(client, barracks, state["queue"][0]["soldier"].asInt()));
}

// Tells that a soldier is finished (1407), cancelled (1406) or dismissed (1417).
template <u16 Id>
void tell(Client& client, int barracks, int soldier) {
    client.send(Filled<MSG_RESP_SOLDIER_OF_BARRACKS, Id>({.barracks = barracks, .soldier = soldier}));
}

// Moves finished soldiers into their barracks. As long as it is full, the next one's training doesn't begin.
void train(Client& client, int barracks) {
    Json::Value& state = troops(client, barracks);
    // Catches up on all the time since the last call, one soldier a turn. With next at 100, 30
    // seconds for each and the clock at 170, soldiers finish at 100, 130 and 160, and next becomes
    // 190.
    while (!state["queue"].empty()) {
        const int soldier = state["queue"][0]["soldier"].asInt();
        const bool isFull = readySpace(client, barracks) + infoOf(soldier).Space > capacity(client, barracks);
        // Room is checked before the clock, so a full barracks loses the progress of the soldier
        // in training. Once there is room, he begins anew from the present moment.
        if (isFull) return void(state["next"] = 0);
        if (!state["next"].asInt64()) startNext(client, barracks, client.server.now());
        if (state["next"].asInt64() > client.server.now()) return;
        removeQueued(client, barracks, soldier);
        add(client, barracks, soldier, 1);
        // Counts from the moment when the last one was finished, not from now, or the time between
        // two ticks would be lost.
        startNext(client, barracks, state["next"].asInt64());
        tell<1407>(client, barracks, soldier);
    }
}

void completeResearch(Client& client) {
    // A research must be under way. Its end is read by the callers; removing it here is what
    // allows the next one to begin.
    const int soldier = client.player()["research"]["soldier"].asInt();
    client.player()["soldierLevels"][std::to_string(soldier)] = levelOf(client, soldier) + 1;
    client.player().removeMember("research");
    client.send(Filled<MSG_RESP_UPGRADESOLDIERCOMPLETE>({.soldier = soldier}));
    did(client, "soldier.improved");
}

std::vector<int> allBarracks(Client& client) {
    std::vector<int> ids;
    for (const Json::Value& building : client.player()["buildings"])
        if (building["base"].asInt() == Base_Barracks) ids.push_back(building["id"].asInt());
    return ids;
}

void tellReady(Client& client, int barracks, bool isLast) {
    const Json::Value& ready = troops(client, barracks)["ready"];
    Filled<MSG_RESP_SOLDIERINFO> told({.barracks = u16(barracks), .last = isLast, .owner = std::stoll(client.user)});
    for (const std::string& soldier : ready.getMemberNames())
        told->soldiers({.soldier = u16(std::stoi(soldier)), .count = u16(ready[soldier].asUInt())});
    client.send(told);
}

// Until the first entry of the queue is ready, with all its soldiers.
int secondsOfFirst(Client& client, int barracks) {
    const Json::Value& state = troops(client, barracks);
    const int unit = unitSeconds(client, barracks, state["queue"][0]["soldier"].asInt());
    const i64 next = state["next"].asInt64();
    // The first soldier is partly trained, the others take their full time. With 30 seconds for
    // each, 4 in the entry and 10 left for the first, it is 3 * 30 + 10 = 100. As long as he waits
    // for room, next is 0 and the entry takes 120. The queue must not be empty.
    return unit * (state["queue"][0]["count"].asInt() - 1) +
           (next ? int(std::max<i64>(next - client.server.now(), 0)) : unit);
}

int secondsOf(Client& client, int barracks) {
    int seconds = 0;
    const Json::Value& queue = troops(client, barracks)["queue"];
    for (Json::ArrayIndex i = 0; i < queue.size(); ++i)
        seconds += i ? queue[i]["count"].asInt() * unitSeconds(client, barracks, queue[i]["soldier"].asInt())
                     : secondsOfFirst(client, barracks);
    return seconds;
}

void tellQueue(Client& client, int barracks) {
    const Json::Value& state = troops(client, barracks);
    if (state["queue"].empty()) return;
    Filled<MSG_RESP_BUILDSOLDIERINFO> told({.barracks = barracks});
    for (const Json::Value& entry : state["queue"]) {
        const int soldier = entry["soldier"].asInt(), units = entry["count"].asInt();
        // count is still 0 for the first entry, the one in training, and grows with each that is
        // added.
        const int seconds =
            told->count ? units * unitSeconds(client, barracks, soldier) : secondsOfFirst(client, barracks);
        told->soldiers({.soldier = u16(soldier), .count = u16(units), .seconds = seconds});
    }
    client.send(told);
}

}  // namespace

// Named to run after the city's greeting, because soldiers live in its buildings.
ENTER(troops) {
    const std::vector<int> all = allBarracks(client);
    for (int barracks : all) {
        // Training is caught up first, so that both reports below include what was finished while
        // the player was away.
        train(client, barracks);
        tellReady(client, barracks, barracks == all.back());
        tellQueue(client, barracks);
    }
    Filled<MSG_RESP_SOLDIERLEVEL> told;
    const Json::Value& research = client.player()["research"];
    told->owner = std::stoll(client.user);
    // -1 says that no kind is being improved.
    told->upgrading = research.isNull() ? -1 : i16(research["soldier"].asInt());
    if (!research.isNull()) told->seconds = int(research["done"].asInt64() - client.server.now());
    for (Row soldier : sample::table("Soldier")) {
        const int id = sample::as<T_SoldierInfo>(soldier).Id;
        told->levels({.soldier = u16(id), .level = u8(levelOf(client, id) - 1)});
    }
    client.send(told);
}

TICK(troops) {
    for (int barracks : allBarracks(client)) train(client, barracks);
    const Json::Value& research = client.player()["research"];
    if (!research.isNull() && research["done"].asInt64() <= client.server.now()) completeResearch(client);
}

// Adds soldiers to a yard's queue. Returns the seconds that their training takes. Who cancels them gets back what each
// has cost, the least if the price has changed.
static int enqueue(Client& client, int barracks, int soldier, int count) {
    // Has to be read before queueEntry, which may append an entry. The clock is started just for a
    // queue that was empty; otherwise next belongs to the soldier already in training.
    const bool wasEmpty = troops(client, barracks)["queue"].empty();
    Json::Value& entry = queueEntry(client, barracks, soldier);
    // Used unchecked: callers have made sure that the kind has a row for its level.
    const int price = soldierLevel(client, soldier)->BuildCrystal;
    // Soldiers of a kind share one price. If some were queued at 50 and more come at 40, each
    // gives back 40; if more come at 60, it stays at 50.
    entry["price"] = std::min(entry.get("price", price).asInt(), price);
    sample::addTo(entry["count"], count);
    if (wasEmpty) startNext(client, barracks, client.server.now());
    return count * unitSeconds(client, barracks, soldier);
}

ANSWER(MSG_REQUEST_CREATESOLDIER) {
    const int barracks = request.barracks, soldier = request.soldier, count = request.count;
    if (!barracksLevel(client, barracks)) return;
    const T_SoldierLvlInfo* unit = soldierLevel(client, soldier);
    // Only the queue counts here, not the soldiers who are ready. A full barracks can still take a
    // full queue, which then waits in train.
    const int room = capacity(client, barracks) - queuedSpace(client, barracks);
    if (!unit || !count || count * infoOf(soldier).Space > room || !isKnown(client, soldier)) return;
    // Payment is the last condition, so a refused order costs nothing.
    if (!pay(client, Crystal, unit->BuildCrystal * count, request.paid)) return;
    client.send(Filled<MSG_RESP_CREATESOLDIER>({.barracks = barracks,
                                                .soldier = soldier,
                                                .seconds = enqueue(client, barracks, soldier, count),
                                                .count = u8(count)}));
}

ANSWER(MSG_REQUEST_CANCELSOLDIER) {
    const int barracks = request.barracks, soldier = request.soldier;
    if (!barracksLevel(client, barracks)) return;
    // A copy, because removeQueued replaces the queue, while the former head and the price are
    // still needed below.
    const Json::Value before = troops(client, barracks)["queue"];
    if (!removeQueued(client, barracks, soldier)) return;
    const Json::Value& queue = troops(client, barracks)["queue"];
    // The clock restarts if another kind has moved to the front. If soldiers of the first kind
    // remain, next stays, and one of them takes over the progress.
    if (!queue.empty() && queue[0]["soldier"] != before[0]["soldier"]) startNext(client, barracks, client.server.now());
    // The search finds an entry for certain: removeQueued would have returned false without one.
    const auto cancelled =
        std::ranges::find(before, soldier, [](const Json::Value& entry) { return entry["soldier"].asInt(); });
    change(client, Crystal, cancelled->get("price", soldierLevel(client, soldier)->BuildCrystal).asInt());
    tell<1406>(client, barracks, soldier);
}

// All of a barracks at once.
ANSWER(MSG_REQUEST_SPEEDSOLDIER) {
    const int barracks = request.barracks;
    if (!barracksLevel(client, barracks)) return;
    Json::Value& state = troops(client, barracks);
    if (state["queue"].empty()) return;
    // Here ready and queued soldiers are added, because all of them have to live in the barracks
    // at once.
    if (readySpace(client, barracks) + queuedSpace(client, barracks) > capacity(client, barracks)) return;
    if (!pay(client, Credit, Prices::OfTrainingTime(secondsOf(client, barracks)), false)) return;
    Filled<MSG_RESP_SOLDIERINFO> told(
        {.barracks = u16(barracks), .justFinished = true, .owner = std::stoll(client.user)});
    // Empties the queue and goes through what it held. next keeps its old value, which does no
    // harm: enqueue sets it when it starts from an empty queue.
    for (const Json::Value& entry : std::exchange(state["queue"], Json::Value(Json::arrayValue))) {
        add(client, barracks, entry["soldier"].asInt(), entry["count"].asInt());
        told->soldiers({.soldier = u16(entry["soldier"].asInt()), .count = u16(entry["count"].asInt())});
    }
    client.send(told);
}

// ---- many barracks at once: groups of up to 20 kinds for up to 8 of them

namespace {

constexpr Json::ArrayIndex Kinds = BatchGroup{}.items.size();
enum E_Mode : u8 { Queue, AtOnce };

using Told = Filled<MSG_RESP_CREATESOLDIER_BATCH>;
using Request = MSG_REQUEST_CREATESOLDIER_BATCH;

struct Order {
    int barracks, soldier, count, seconds = 0;
};

Told answer(const std::vector<Order>& orders, E_Mode mode) {
    Told told({.mode = mode});
    BatchGroup group{};
    // Neighbouring orders for the same barracks share a group. It is closed when the next order is
    // for another barracks, when it is full or at the end: 23 orders for one barracks give groups
    // of 20 and 3.
    for (size_t i = 0; i < orders.size(); ++i) {
        const auto& [barracks, soldier, count, seconds] = orders[i];
        group.barracks = u16(barracks);
        group.items.at(group.count++) = {u16(soldier), u16(count), u16(seconds)};
        const bool isFull = group.count == group.items.size();  // a request may name a barracks twice
        if (i + 1 < orders.size() && orders[i + 1].barracks == barracks && !isFull) continue;
        // The exchange also leaves an empty group for the orders that follow.
        told->groups(std::exchange(group, {}));
    }
    return told;
}

void refuse(Client& client) { client.send(Told({.failed = true})); }

// Either everybody is paid for and finds room, or nobody is queued.
void queueAll(Client& client, const Request& request) {
    // The first pass just checks and adds up. Nothing is changed before everything has passed and
    // is paid for, so each refusal leaves the player as he was.
    std::vector<Order> orders;
    // Summed by barracks over all groups. Two groups that need 60 each for the same barracks with
    // room for 100 would pass one by one, but fail together.
    std::map<int, int> space;
    int price = 0;
    for (size_t i = 0; i < std::min<size_t>(request.count, request.groups.size()); ++i) {
        const BatchGroup& group = request.groups[i];
        for (size_t kind = 0; kind < std::min<size_t>(group.count, group.items.size()); ++kind) {
            const Order order{group.barracks, group.items[kind].soldier, group.items[kind].count};
            const T_SoldierLvlInfo* unit = soldierLevel(client, order.soldier);
            if (!unit || !order.count || !isKnown(client, order.soldier) || !barracksLevel(client, order.barracks))
                return refuse(client);
            space[order.barracks] += order.count * infoOf(order.soldier).Space;
            price += order.count * unit->BuildCrystal;
            orders.push_back(order);
        }
    }
    for (const auto& [barracks, needed] : space)
        if (queuedSpace(client, barracks) + needed > capacity(client, barracks)) return refuse(client);
    if (orders.empty() || !pay(client, Crystal, price, request.paid)) return refuse(client);
    for (Order& order : orders) order.seconds = enqueue(client, order.barracks, order.soldier, order.count);
    client.send(answer(orders, Queue));
}

// From the head of each queue, the entries that find room as a whole.
void finishAll(Client& client, const Request& request) {
    std::vector<Order> finished;
    int seconds = 0;
    for (size_t group = 0; group < std::min<size_t>(request.count, request.groups.size()); ++group) {
        const int barracks = request.groups[group].barracks;
        if (!barracksLevel(client, barracks)) continue;
        if (std::ranges::count(finished, barracks, &Order::barracks)) continue;  // a request may name a barracks twice
        // These soldiers move in at once, so the room is measured against those who are ready, not
        // against the queue.
        int room = capacity(client, barracks) - readySpace(client, barracks);
        const Json::Value& queue = troops(client, barracks)["queue"];
        // With at most Kinds entries from a barracks, its part of the answer fits into one group.
        for (Json::ArrayIndex i = 0; i < std::min<Json::ArrayIndex>(queue.size(), Kinds); ++i) {
            const int soldier = queue[i]["soldier"].asInt(), count = queue[i]["count"].asInt();
            // Stops at the first entry that is too big, even if a later one would fit: with room
            // for 50 and entries of 30, 30 and 10, one is finished.
            if ((room -= count * infoOf(soldier).Space) < 0) break;
            seconds += i ? count * unitSeconds(client, barracks, soldier) : secondsOfFirst(client, barracks);
            finished.push_back({barracks, soldier, count});
        }
    }
    if (finished.empty() || !pay(client, Credit, Prices::OfTrainingTime(seconds), false)) return refuse(client);
    for (const auto& [barracks, soldier, count, _] : finished) {
        // finished holds copies of the numbers, so it doesn't matter that each call replaces the
        // queue.
        for (int i = 0; i < count; ++i) removeQueued(client, barracks, soldier);
        add(client, barracks, soldier, count);
        // Whoever is now at the head begins from the present moment. With several finished
        // entries, the last of these calls is the one that counts.
        startNext(client, barracks, client.server.now());
    }
    Told told = answer(finished, AtOnce);
    told->price = Prices::OfTrainingTime(seconds);
    client.send(told);
}

}  // namespace

ANSWER(MSG_REQUEST_CREATESOLDIER_BATCH) {
    request.barracksOnly ? finishAll(client, request) : queueAll(client, request);
}

ANSWER(MSG_REQUEST_DELETESOLDIER) {
    const int barracks = request.building, soldier = request.soldier;
    if (!barracksLevel(client, barracks)) return;
    Json::Value& ready = troops(client, barracks)["ready"];
    const std::string kind = std::to_string(soldier);
    // get doesn't create an entry for a kind that isn't there, as ready[kind] would. A dismissed
    // soldier gives nothing back.
    if (ready.get(kind, 0).asInt() < 1) return;
    sample::addTo(ready[kind], -1);
    tell<1417>(client, barracks, soldier);
}

ANSWER(MSG_REQUEST_UPGRADESOLDIER) {
    const int soldier = request.soldier;
    const T_SoldierLvlInfo* level = soldierLevel(client, soldier);
    // The address tells whether this is the last row, beyond which there is nothing to improve. A
    // second research is refused as long as the first is stored.
    if (!level || level == &infoOf(soldier).levels.back() || !client.player()["research"].isNull()) return;
    if (!pay(client, Money, level->UpgradeMoney, true)) return;
    const int seconds = level->UpgradeTime;
    client.player()["research"]["soldier"] = soldier;
    // The end is stored instead of the duration, so the research goes on while the player is away,
    // and the tick compares it with the clock.
    client.player()["research"]["done"] = Json::Int64(client.server.now() + seconds);
    client.send(Filled<MSG_RESP_UPGRADESOLDIER>({.soldier = soldier, .seconds = seconds}));
}

ANSWER(1415) {
    const Json::Value& research = client.player()["research"];
    if (research.isNull()) return;
    // A research that has run out but hasn't been completed by a tick yet would give a negative
    // time, hence the lower bound of 0.
    const int seconds = int(std::max<i64>(research["done"].asInt64() - client.server.now(), 0));
    if (pay(client, Credit, Prices::OfBuildingTime(seconds), false)) completeResearch(client);
}
