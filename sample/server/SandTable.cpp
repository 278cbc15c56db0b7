// The sand table: the map, and all that is done there without a battle.
#include "sample/server/SandTable.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Days.h"
#include "sample/server/Fights.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;
using sample::Server;
using namespace sample::sand;
using enum sample::E_Kind;

// ComesBack is the wait before a finished event or monster is replaced. News is how long a chest
// or a shop stays, and half of it is the time between two surprises.
constexpr int StaminaTime = 20, ComesBack = 240, News = 420;  // seconds

// ---- the board

static const T_STL_PLOT& plotOf(int plot) { return as<T_STL_PLOT>(sample::findRow(sample::table("STL_Plot"), plot)); }
// Types above Function are counted as Function, so they share one list in plotsOf(). A number
// outside the map gives -1, which equals no kind, so handlers can pass a plot from a request
// straight in and compare the result.
int sample::sand::kindOf(int plot) {
    return plot >= 0 && plot < Plots ? std::min<int>(plotOf(plot).Type, Function) : -1;
}

// Turns a plot number into map coordinates. Plot 0 is the centre, and the rings around it are
// numbered outwards: 1 to 8 are the first ring, 9 to 24 the second.
static std::pair<int, int> placeOf(int plot) {
    int ring = 0;
    while (plot >= (2 * ring + 1) * (2 * ring + 1)) ++ring;
    if (!ring) return {Sides / 2, Sides / 2};
    // A ring has four sides of 2 * ring plots. The squares of the inner rings are subtracted to
    // get the step within this ring. Plot 5 has ring 1, side 2, step 4 and along 0, so step / side
    // picks the third side, and the place is one right of and one below the centre, counting y
    // downwards.
    const int side = 2 * ring, step = plot - (side - 1) * (side - 1), along = step % side;
    const int low = Sides / 2 - ring, high = Sides / 2 + ring;
    const std::pair<int, int> places[] = {
        {low + along, low}, {high, low + along}, {high - along, high}, {low, high - along}};
    return places[step / side];
}

// Steps from plot to plot. Plots open ring by ring, so that the straight way is always there. -1: the player can't go
// there.
static int stepsBetween(Client& client, int from, int to) {
    // The level is read once, since level() walks a whole table and the loop below asks for it at
    // each plot.
    const int reached = level(client);
    std::set<std::pair<int, int>> open;
    std::map<std::pair<int, int>, int> distance;
    for (int plot = 0; plot < Plots; ++plot)
        if (plotOf(plot).NeedLv <= reached) open.insert(placeOf(plot));
    // A breadth-first search: places leave the queue in order of distance, so the first time the
    // goal is taken out, its distance is the shortest. The start need not be open itself, but a
    // different goal must be.
    std::deque<std::pair<int, int>> queue{placeOf(from)};
    distance[queue.front()] = 0;
    while (!queue.empty()) {
        const auto at = queue.front();
        queue.pop_front();
        if (at == placeOf(to)) return distance[at];
        for (const auto& [x, y] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
            const std::pair next{at.first + x, at.second + y};
            // The distance map also marks what has been visited. emplace() reports false for a
            // place that is already there, so a place is queued once and the search ends.
            if (open.contains(next) && distance.emplace(next, distance[at] + 1).second) queue.push_back(next);
        }
    }
    return -1;
}

// Searches by the Level column and not by the row's usual key, so the argument is a player's level
// on the map.
static const T_STL_LevelExp& infoOf(int level) {
    return as<T_STL_LevelExp>(sample::findRow(sample::table("STL_LevelExp"), level, "Level"));
}
static const auto& settings() { return as<StaticDB_ST::LevelSettings>(sample::table("STL_LevelExp")); }

// The level isn't stored but worked out from the experience. The last row whose Exp is reached
// wins, so the rows must stand in rising order. Without a matching row the level is 1.
int sample::sand::level(Client& client) {
    const int exp = client.player()["sand"]["exp"].asInt();
    int reached = 1;
    for (Row row : table("STL_LevelExp"))
        if (const auto& level = as<T_STL_LevelExp>(row); level.Exp <= exp) reached = level.Level;
    return reached;
}
int sample::sand::topStamina(Client& client) { return infoOf(level(client)).MaxSP; }

// Plots of a kind are kept, because they are asked for several times a frame.
static const std::vector<int>& plotsOf(int kind) {
    // Filled at the first call and kept for the whole run, so the plot table must be loaded by
    // then. A kind that has no plots gets an empty list.
    static auto all = [] {
        std::map<int, std::vector<int>> plots;
        for (int plot = 0; plot < Plots; ++plot) plots[kindOf(plot)].push_back(plot);
        return plots;
    }();
    return all[kind];
}

// Works on a copy of the kept list, because erasing from the list itself would take plots from
// other players, whose level may be higher.
std::vector<int> sample::sand::openPlots(Client& client, int kind) {
    std::vector<int> plots = plotsOf(kind);
    std::erase_if(plots, [reached = level(client)](int plot) { return plotOf(plot).NeedLv > reached; });
    return plots;
}

// ---- the player's state

static sample::Regrowth staminaIn(Client& client, Json::Value& state) {
    // The limit depends on the level, so this is built anew for each use and not kept.
    return {state["stamina"], state["since"], topStamina(client), StaminaTime, client.server.now()};
}

// Events and monsters come back after a while, and new plots have theirs at once.
static bool regrow(Client& client, Json::Value& state) {
    // Returns whether anything was put down, so that the tick sends the lists again only when they
    // differ.
    bool hasChanged = false;
    for (const auto& [kind, name, count] : {std::tuple(Event, "events", 3), {Monsters, "monsters", 10}})
        for (int plot : openPlots(client, kind)) {
            Json::Value& entry = state[name][std::to_string(plot)];
            // An entry stays while it is unfinished, where done is missing or 0, or while its wait
            // lasts. One that was done at 1000 is replaced from 1240 on. A plot that has just
            // opened has a null entry and is filled at once.
            if (!entry.isNull() &&
                (!entry["done"].asInt64() || client.server.now() < entry["done"].asInt64() + ComesBack))
                continue;
            const int opens = plotOf(plot).NeedLv;
            // Starting from an empty object also drops the old done time, without which the new
            // entry would still count as finished.
            entry = Json::objectValue;
            // Events get an id from 1 to 3 by chance. Monsters get stronger ids with the level
            // that opens their plot: one that opens at 4 holds 4 or 5, and the clamp keeps the
            // result within 1 to 10.
            entry["id"] = kind == Event ? int(sample::dice()() % u32(count)) + 1
                                        : std::clamp(opens + int(sample::dice()() % 2), 1, count);
            // Plots 0 to 8 are the centre and the first ring, where a new player starts.
            if (kind == Monsters && plot < 9) entry["id"] = 1;
            hasChanged = true;
        }
    return hasChanged;
}

// The way to the state for nearly all code here. It sets up a new player, brings stamina up to
// date and adds wells for plots that have opened, so callers can rely on these. The ticks read the
// stored value directly instead.
Json::Value& sample::sand::of(Client& client) {
    Json::Value& state = client.player()["sand"];
    // A missing time marks a player who has no map yet. This must be asked before count() below,
    // which works on the same field. The first surprise is due after a minute.
    if (state["since"].isNull()) {
        state["exp"] = state["plot"] = 0;
        state["next"] = Json::Int64(client.server.now() + 60);
        for (int key : {71, 72, 73}) giveItem(client, key, 2);
    }
    staminaIn(client, state).count();
    // Done at each call and not just for new players, because a rise in level opens further wells.
    for (int plot : openPlots(client, Well)) {
        Json::Value& well = state["wells"][std::to_string(plot)];
        if (well.isNull()) {
            well["level"] = 1;
            well["stored"] = 20;
            well["since"] = Json::Int64(client.server.now());
        }
    }
    return state;
}

sample::Regrowth sample::sand::staminaOf(Client& client) { return staminaIn(client, of(client)); }

// ---- wells and fields

static const T_STL_BuildInfo& buildingOf(int kind) {
    return as<T_STL_BuildInfo>(sample::findRow(sample::table("BuildingSTL"), kind));
}
// Gives null when the building has no such level, which callers use to tell that it can't be
// raised further.
static const T_STL_BuildLvlInfo* yieldOf(int kind, int level) { return Nth(buildingOf(kind).levels, size_t(level)); }

// Works out the content at this moment without changing the entry. Whoever empties the building or
// changes its level must write stored and the time together, or the same seconds count twice.
static int storedIn(Server& server, const Json::Value& entry, int building, int level) {
    const T_STL_BuildLvlInfo* yield = yieldOf(building, level);
    // Fields have two times: since is when the holder took it, gathered when it was last emptied
    // or raised. The later one counts. Wells have no gathered time, which reads as 0.
    const i64 from = std::max(entry["since"].asInt64(), entry["gathered"].asInt64()), stored = entry["stored"].asInt();
    if (!yield) return int(stored);
    // The yield is per hour. With 120 an hour, 90 seconds give 90 * 120 / 3600 = 3, and fractions
    // are dropped. Multiplying first keeps short times from giving 0, and 64 bits leave room for
    // long ones.
    const i64 grown = std::max<i64>(server.now() - from, 0) * yield->Resource_Productivity / 3600;
    // What is already above the limit is kept but doesn't grow. With 500 stored and a limit of 300
    // the result stays 500.
    return int(std::min(stored + grown, std::max<i64>(yield->Resources_Stored, stored)));
}

// A field stores experience and no level, so raising its level means raising exp.
static int levelOfField(const Json::Value& entry) { return buildingOf(Field).LevelByExp(entry["exp"].asUInt())->level; }

// Fields belong to the server and not to a player, and are created when first asked for. Callers
// must check that the plot is a field, as this makes an entry for whatever number it gets.
Json::Value& sample::sand::field(Server& server, int plot) {
    Json::Value& entry = server.state["sandFields"][std::to_string(plot)];
    if (entry.isNull()) {
        const std::vector<std::string> folk = neighbours(server);
        // Neighbouring plot numbers share an owner in groups of five: with three neighbours, plots
        // 20 to 24 give 4 % 3 and go to the second one. Owners are kept as text but must be
        // numbers, since they are later read with stoll, hence "0" when there is nobody.
        entry["owner"] = folk.empty() ? "0" : folk[size_t(plot / 5) % folk.size()];
        // Dated back by the whole protection, so a fresh field can be attacked at once.
        entry["since"] = Json::Int64(server.now() - Protection);
        entry["stored"] = entry["exp"] = 0;
    }
    return entry;
}

// Field ids in messages are the plot number plus this, so plot 12 is field 7012. plotOfField()
// turns them back and gives -1 for others, which kindOf() in turn refuses.
constexpr i64 FirstField = 7000;

int sample::sand::plotOfField(i64 id) {
    return id >= FirstField && id < FirstField + Plots ? int(id - FirstField) : -1;
}

// The entry depends on who is told: the content is given to the owner, while others get 0.
MSG_RESP_SANDTABLEPVPFIELD_TEMP sample::sand::fieldEntry(Client& client, int plot) {
    const Json::Value& entry = field(client.server, plot);
    const bool isOwn = entry["owner"].asString() == client.user;
    // For fields of others the difference of the two protections is added to the time held. The
    // client then sees ProtectionThere less that sum, which is Protection less the true time, so
    // both countdowns end together.
    const i64 held = std::max<i64>(client.server.now() - entry["since"].asInt64(), 0) +
                     (isOwn ? 0 : ProtectionThere - Protection);  // the client reckons with a longer protection
    return {.id = FirstField + plot,
            .owner = std::stoll(entry["owner"].asString()),
            .held = u32(held),
            .storage = isOwn ? storedIn(client.server, entry, Field, levelOfField(entry)) : 0,
            .exp = entry["exp"].asInt(),
            .plot = u8(plot)};
}

static void tellField(Client& client, int plot) {
    Filled<MSG_RESP_UPDATESANDTABLEOWNERINFO> changed;
    changed->field = fieldEntry(client, plot);
    client.send(changed);
}

// What the field has gathered goes to its former holder.
void sample::sand::takeField(Server& server, int plot, const std::string& owner) {
    Json::Value& entry = field(server, plot);
    const std::string former = entry["owner"].asString();
    // The content must be worked out before owner, time and exp change below, since all of it
    // depends on the old values. The old gathered time may stay, because the new since is later.
    const int stored = storedIn(server, entry, Field, levelOfField(entry));
    // Paid out just to players that are played here; for a neighbour the content is dropped.
    if (isPlayed(server, former)) server.with(former, [=](Client& holder) { change(holder, BlueEssence, stored); });
    entry["owner"] = owner;
    entry["since"] = Json::Int64(server.now());
    entry["stored"] = 0;
    // Each change of holder adds experience, so a field that is fought over can rise in level.
    sample::addTo(entry["exp"]);
    for (Client* client : server.players()) {
        Filled<MSG_RESP_UPDATESANDTABLEESSENCE> taken;
        taken->field = FirstField + plot;
        taken->owner = std::stoll(owner);
        client->send(taken);
        // Sent per player, since the entry differs between the new owner and the others.
        tellField(*client, plot);
    }
}

// ---- telling

void sample::sand::tell(Client& client) {
    Json::Value& state = of(client);
    // Remembers the stamina the client knows, so that the tick tells it again once it has grown
    // past this.
    state["told"] = state["stamina"];
    client.send(
        Filled<MSG_RESP_SP_INFO>({.seconds = staminaOf(client).untilNext(),
                                  .bought = today(client.server, client.player()["sandToday"])["bought"].asUInt(),
                                  .stamina = u16(state["stamina"].asUInt()),
                                  .exp = state["exp"].asUInt(),
                                  .plot = u16(state["plot"].asUInt()),
                                  .blueEssence = u32(amount(client, BlueEssence)),
                                  .redEssence = u32(amount(client, RedEssence)),
                                  .canQuickUp = level(client) < settings().BuyLevel}));
}

template <class Record>
static void tellEntries(Client& client, const Json::Value& entries, int kind) {
    Filled<Record> told;
    for (int plot : openPlots(client, kind)) {
        const Json::Value& entry = entries[std::to_string(plot)];
        // The message has room for 16 entries, so further plots are left out.
        if (entry.isNull() || told->count == 16) continue;
        told->entries[size_t(told->count++)] = {
            .plot = i16(plot), .id = u16(entry["id"].asUInt()), .state = entry["done"].asInt64() > 0};
    }
    client.send(told);
}

void sample::sand::tellEvents(Client& client) {
    const Json::Value state = of(client);
    tellEntries<MSG_RESP_SANDTABLEVENT>(client, state["events"], Event);
    tellEntries<MSG_RESP_SANDTABLEECTYPE>(client, state["monsters"], Monsters);
}

static void tellWells(Client& client) {
    const Json::Value& state = of(client);
    Filled<MSG_RESP_SANDTABLEBUILDINFO> told;
    for (int plot : openPlots(client, Well)) {
        const Json::Value& well = state["wells"][std::to_string(plot)];
        if (told->count == 16) break;
        told->entries[size_t(told->count++)] = {.plot = i16(plot),
                                                .level = u8(well["level"].asUInt()),
                                                .storage = storedIn(client.server, well, Well, well["level"].asInt())};
    }
    client.send(told);
}

// Gives experience. A player who rises finds new plots.
void sample::sand::learn(Client& client, int exp) {
    Json::Value& state = of(client);
    const int before = level(client);
    sample::addTo(state["exp"], exp);
    if (level(client) == before) return;
    // A rise fills stamina to the new limit, but more than that is kept: 130 stays 130 when the
    // limit is 120.
    state["stamina"] = std::max(state["stamina"].asInt(), topStamina(client));
    regrow(client, of(client));
    tellWells(client);
    tellEvents(client);
}

// ---- surprises: chests, shops and hidden events

static i64 left(Client& client, const Json::Value& thing) {
    return std::max<i64>(thing["until"].asInt64() - client.server.now(), 0);
}

// Depends on how many slots are open and not on which one: 100 for the first, then 200, then 400.
static u32 priceOfSlot(int opened) { return 100u << opened; }

// An opened slot is kept as a pair of item and count; one that is still null is told as closed.
// After its time the chest is told as gone, though its entry remains until the next one replaces
// it.
static ChestInfo chestEntry(Client& client) {
    const Json::Value& chest = of(client)["chest"];
    ChestInfo told{.plot = chest.isNull() ? i16(-1) : i16(chest["plot"].asInt()),
                   .state = left(client, chest) ? ChestInfo::Closed : ChestInfo::Gone,
                   .prices = {priceOfSlot(0), priceOfSlot(1), priceOfSlot(2)},
                   .seconds = u32(left(client, chest))};
    for (Json::ArrayIndex i = 0; i < 3; ++i)
        if (const Json::Value& slot = chest["slots"][i]; !slot.isNull())
            told.slots[i] = {.isOpen = 1, .item = u16(slot[0].asUInt()), .count = u16(slot[1].asUInt())};
    return told;
}

static std::vector<RandomShopItem> shopEntries(Client& client) {
    const Json::Value& shop = of(client)["shop"];
    std::vector<RandomShopItem> entries;
    if (!left(client, shop)) return entries;
    for (const Json::Value& goods : shop["goods"])
        entries.push_back({.id = u16(goods["id"].asUInt()),
                           .item = u16(goods["item"].asUInt()),
                           .count = u16(goods["count"].asUInt()),
                           .currency = u16(goods["currency"].asUInt()),
                           .price = goods["price"].asUInt(),
                           .isSold = goods["sold"].asBool()});
    return entries;
}

static void tellChest(Client& client) { client.send(Filled<MSG_RESP_UPDATECHESTINFO>({.chest = chestEntry(client)})); }

static void tellShop(Client& client) {
    Filled<MSG_RESP_UPDATERANDOMSHOPINFO> told({.seconds = u32(left(client, of(client)["shop"]))});
    for (const RandomShopItem& entry : shopEntries(client)) told->goods.at(size_t(told->count++)) = entry;
    client.send(told);
}

using Trigger = MSG_RESP_SANDTABLEADVANCEDEVENT_TRIGGER;

static void openShop(Client& client) {
    // Item, count, currency and the price of one piece. The currency numbers must be among those
    // known to the purchase handler below, which looks them up with at().
    constexpr std::array<std::array<u32, 4>, 8> Goods{{{71, 2, 4, 200},
                                                       {72, 1, 4, 800},
                                                       {73, 1, 6, 15},
                                                       {86, 1, 2, 60},
                                                       {1, 2, 2, 80},
                                                       {3, 2, 1, 20},
                                                       {2, 1, 6, 10},
                                                       {5, 1, 5, 900}}};
    Json::Value& shop = of(client)["shop"] = Json::objectValue;
    shop["until"] = Json::Int64(client.server.now() + News);
    std::vector<size_t> order(Goods.size());
    std::iota(order.begin(), order.end(), 0);
    // Shuffling the indices and taking the first six of eight keeps the same goods from being
    // offered twice.
    std::ranges::shuffle(order, sample::dice());
    // Ids begin at a number taken from the clock, so a late request for goods of an older shop
    // normally finds none. The highest is 5999 * 10 + 6 = 59996, which still fits the 16 bits of
    // the message.
    const int first = int(client.server.now() % 6000) * 10;
    for (int i = 0; i < 6; ++i) {
        const auto& [item, count, currency, price] = Goods[order[size_t(i)]];
        Json::Value& goods = shop["goods"].append(Json::objectValue);
        goods["id"] = first + i + 1;
        goods["item"] = item;
        goods["count"] = count;
        goods["currency"] = currency;
        goods["price"] = price;
    }
    tellShop(client);
    client.send(Filled<Trigger>({.flags = Trigger::Shop}));
}

// A shop that is still open goes only if the player wants another one.
static void offerShop(Client& client) {
    if (!left(client, of(client)["shop"])) return openShop(client);
    of(client)["isShopOffered"] = true;
    client.send(Filled<Trigger>({.flags = Trigger::Shop, .value = 1}));
}

static void trigger(Client& client) {
    Json::Value& state = of(client);
    // Marked first, so that the same hidden event can't be set off again and turnUp() may place
    // another.
    state["fixed"]["done"] = true;
    client.send(Filled<MSG_RESP_UPDATEADVANCEDEVENT>({.plot = i16(state["fixed"]["plot"].asInt()), .isDone = true}));
    if (sample::dice()() % 2) return offerShop(client);
    state["buff"] = int(sample::dice()() % 2) + 1;
    client.send(Filled<Trigger>({.flags = Trigger::Buff, .value = u8(state["buff"].asUInt())}));
}

// A chest or a hidden event turns up on a plot of monsters or events.
static void turnUp(Client& client) {
    Json::Value& state = of(client);
    std::vector<int> plots = openPlots(client, Monsters);
    for (int plot : openPlots(client, Event)) plots.push_back(plot);
    std::ranges::shuffle(plots, sample::dice());
    // Surprises are due every 210 seconds while a chest lasts 420. A chest laid at 0 is still
    // there at 210, so that round goes to a hidden event, and at 420 a new chest may come.
    state["next"] = Json::Int64(client.server.now() + News / 2);
    if (!left(client, state["chest"])) {
        state["chest"] = Json::objectValue;
        state["chest"]["plot"] = plots.front();
        state["chest"]["until"] = Json::Int64(client.server.now() + News);
        return tellChest(client);
    }
    // One hidden event waits at a time. An unfinished one has no end and blocks the next until the
    // player sets it off.
    if (!state["fixed"].isNull() && !state["fixed"]["done"].asBool()) return;
    state["fixed"]["plot"] = plots.back();
    state["fixed"]["done"] = false;
    client.send(Filled<MSG_RESP_UPDATEADVANCEDEVENT>({.plot = i16(plots.back())}));
}

TICK(sand) {
    Json::Value& kept = client.player()["sand"];
    // Nothing is pushed until the client has asked for the map. That request also goes through
    // of(), so the state is set up before the tick reads it directly.
    if (!kept["isTold"].asBool()) return;
    if (regrow(client, kept)) tellEvents(client);
    if (client.server.now() >= kept["next"].asInt64()) turnUp(client);
    // Told when stamina has grown since the last tell(), and held back while the player fights on
    // the map.
    if (staminaIn(client, kept).count() > kept["told"].asInt() && !sample::isFighting(client, "sand")) tell(client);
}

// A neighbour takes back what players hold, once it isn't protected any more.
TICK(sandFields) {
    constexpr i64 Patience = 900;
    Server& server = client.server;
    // The names are a copy, so takeField() may change the fields during the loop. Each player's
    // tick looks after that player's own fields.
    for (const std::string& plot : server.state["sandFields"].getMemberNames()) {
        const Json::Value& entry = server.state["sandFields"][plot];
        // Counts from since, which gathering and upgrading leave alone, so neither of them lets a
        // player hold a field longer.
        if (entry["owner"].asString() != client.user || server.now() < entry["since"].asInt64() + Patience) continue;
        const std::vector<std::string> folk = sample::neighbours(server);
        if (!folk.empty()) takeField(server, std::stoi(plot), folk[sample::dice()() % folk.size()]);
    }
}

// A client that enters anew knows nothing of the map, so the tick stays silent until it asks
// again.
ENTER(sand) { client.player()["sand"].removeMember("isTold"); }

// ---- the player opens the map

static void tellAll(Client& client) {
    Json::Value& state = of(client);
    // Comes before the lists are sent, so that the client doesn't see monsters and events whose
    // wait is already over as finished.
    regrow(client, state);
    // Without a hidden event the client gets plot -1 and the mark for done.
    const Json::Value& fixed = state["fixed"];
    Filled<MSG_RESP_SANDTABLEADVANCEDEVENT> first({.user = std::stoll(client.user),
                                                   .fixedPlot = fixed.isNull() ? i16(-1) : i16(fixed["plot"].asInt()),
                                                   .isFixedDone = fixed.isNull() || fixed["done"].asBool()});
    first->hasChest = left(client, state["chest"]) > 0;
    first->chest = chestEntry(client);
    first->buff = u16(state["buff"].asUInt());
    first->shopSeconds = u32(left(client, state["shop"]));
    for (const RandomShopItem& entry : shopEntries(client)) first->shop.at(first->shopCount++) = entry;
    client.send(first);
    tellBoss(client);
    tellAttacks(client);
    tellWells(client);
    tellEvents(client);
    // Comes last and notes the stamina told, from which the tick goes on.
    tell(client);
}

static void tellFields(Client& client) {
    Filled<MSG_RESP_SANDTABLEPVPFIELD> told;
    for (int plot = 0; plot < Plots; ++plot)
        if (kindOf(plot) == Field && told->count < 20) told->fields(fieldEntry(client, plot));
    client.send(told);
}

ANSWER(MSG_REQUEST_SANDTABLEINFO) {
    of(client)["isTold"] = true;
    tellAll(client);
}
ANSWER(MSG_REQUEST_SANDTABLEPVPFIELD) { tellFields(client); }

ANSWER(MSG_REQUEST_SANDTABLEOWNERINFO) {
    const int plot = request.plot;
    // This request names the plot itself, unlike those for gathering and upgrading, which carry a
    // field id.
    if (kindOf(plot) != Field) return;
    const std::string owner = field(client.server, plot)["owner"].asString();
    const Json::Value& player = client.server.player(owner);
    Filled<MSG_RESP_SANDTABLEOWNERINFO> told({.user = std::stoll(owner)});
    told->name(player.get("name", "Traveller").asString());
    told->avatar = sample::headOf(player);
    client.send(told);
}

// A player who can't walk so far is told the old place.
ANSWER(MSG_REQUEST_MOVEPLOTPOINT) {
    Json::Value& state = of(client);
    const int to = request.plot;
    // The range is checked before the search, which works with places on the map. A result of 0
    // means the player stands there already, and -1 that there is no way; both leave everything as
    // it was.
    const int steps = to >= 0 && to < Plots ? stepsBetween(client, state["plot"].asInt(), to) : -1;
    if (steps > 0 && steps <= state["stamina"].asInt()) {
        // One point of stamina for each step.
        staminaOf(client).change(-steps);
        state["plot"] = to;
    }
    tell(client);
}

static const T_STL_BuySP& stamina() { return as<T_STL_BuySP>(sample::table("STL_BuySP")); }

// Buys stamina. The price rises with the purchases of the day: after two, the third entry is asked
// for, and a null price ends it. The level sets a second limit. pay() stands last, so nothing is
// taken when a limit is reached.
ANSWER(2114) {
    Json::Value& bought = sample::today(client.server, client.player()["sandToday"])["bought"];
    const auto* price = Nth(stamina().prices, bought.asUInt() + 1);
    if (price && bought.asInt() < infoOf(level(client)).BuySP && sample::pay(client, Credit, price->NeedGems, false)) {
        sample::addTo(bought);
        staminaOf(client).change(stamina().RestoreSP);
    }
    tell(client);
}

static int videosLeft(Client& client) {
    constexpr int OfStamina = 8;
    const int aDay = number(sample::findRow(sample::table("AdReward"), OfStamina, "ID"), "AdsNum");
    // Kept from going below 0, because the result is sent as an unsigned byte, where -1 would show
    // as 255.
    return std::max(aDay - sample::today(client)["staminaVideos"].asInt(), 0);
}
ROLE(staminaVideos) { role.actionEnergyAds = u8(videosLeft(client)); }

ANSWER(MSG_REQUEST_SANDTABLESPNUMBYADS) {
    if (!videosLeft(client))
        return client.send(Filled<MSG_RESP_SP_INFO>({.kind = MSG_RESP_SP_INFO::OfVideo, .result = 1}));
    // Counted before the answer is built, so that the videos told are those that remain after this
    // one.
    sample::addTo(sample::today(client)["staminaVideos"]);
    staminaOf(client).change(stamina().RestoreSP);
    client.send(Filled<MSG_RESP_SP_INFO>({.stamina = u16(staminaOf(client).count()),
                                          .kind = MSG_RESP_SP_INFO::OfVideo,
                                          .videos = u8(videosLeft(client))}));
}

USE(63) {
    // Tests the stamina before the gain, so a use just below 4000 still gives its full worth.
    if (staminaOf(client).count() >= 4000) return false;
    staminaOf(client).change(sample::worthOf(item, count));
    tell(client);
    return true;
}

ANSWER(2171) {
    // Buys the experience that is missing for BuyLevel. At least 1 point per diamond keeps the
    // division from failing, and a part is charged in full: 250 missing at 100 each cost (250 +
    // 99) / 100 = 3. With nothing missing the request is refused and nothing is paid.
    const int each = std::max(settings().ExpPrice, 1),
              missing = infoOf(settings().BuyLevel).Exp - of(client)["exp"].asInt();
    const bool isPaid = missing > 0 && sample::pay(client, Diamonds, (missing + each - 1) / each, false);
    client.send(Filled<MSG_RESP_SAND_TABLE_LEVEL_QUICKUP>({.result = !isPaid}));
    if (!isPaid) return;
    learn(client, missing);
    tell(client);
}

// ---- gathering and building

ANSWER(MSG_REQUEST_GAINSANDTABLEBUILDRES) {
    const int plot = request.plot;
    Json::Value& wells = of(client)["wells"];
    // Asking with isMember() matters, because indexing with [] would create an empty well for
    // whatever plot the request names.
    if (!wells.isMember(std::to_string(plot))) return;
    Json::Value& well = wells[std::to_string(plot)];
    // Paid out before stored and since are reset, since the amount is worked out from both.
    sample::change(client, BlueEssence, storedIn(client.server, well, Well, well["level"].asInt()));
    well["stored"] = 0;
    well["since"] = Json::Int64(client.server.now());
    client.send(Filled<MSG_RESP_GAINSANDTABLEBUILDRES>({.plot = plot}));
}

ANSWER(MSG_REQUEST_UPGRADESANDTABLEBUILDING) {
    const int plot = request.plot;
    Json::Value& wells = of(client)["wells"];
    if (!wells.isMember(std::to_string(plot))) return;
    Json::Value& well = wells[std::to_string(plot)];
    const int now = well["level"].asInt();
    // A well can't rise above the player's own level. The null then skips the payment, and the
    // answer tells the unchanged well.
    const T_STL_BuildLvlInfo* next = now < level(client) ? yieldOf(Well, now + 1) : nullptr;
    if (next && sample::pay(client, RedEssence, int(next->cost), false)) {
        // What has gathered is fixed at the old level before the level changes. Otherwise the
        // whole time since the last visit would count at the new yield.
        well["stored"] = storedIn(client.server, well, Well, now);
        well["since"] = Json::Int64(client.server.now());
        sample::addTo(well["level"]);
        learn(client, 10);
    }
    client.send(Filled<MSG_RESP_UPGRADESANDTABLERESBUILD>(
        {.plot = plot,
         .storage = storedIn(client.server, well, Well, well["level"].asInt()),
         .level = u8(well["level"].asUInt())}));
    tell(client);
}

ANSWER(MSG_REQUEST_COLLECTPVPFIELD) {
    const int plot = plotOfField(request.field);
    if (kindOf(plot) != Field) return;
    Json::Value& entry = field(client.server, plot);
    const bool isOwn = entry["owner"].asString() == client.user;
    const int stored = isOwn ? storedIn(client.server, entry, Field, levelOfField(entry)) : 0;
    if (stored) {
        sample::change(client, BlueEssence, stored);
        entry["stored"] = 0;
        // Sets gathered and not since, so the time held, on which protection and the neighbours'
        // patience depend, runs on.
        entry["gathered"] = Json::Int64(client.server.now());
    }
    Filled<MSG_RESP_COLLECTPVPFIELD> answer({.result = !stored});
    answer->field = fieldEntry(client, plot);
    client.send(answer);
}

ANSWER(MSG_REQUEST_UPDATEPVPFIELD) {
    enum { Done, TooLittle, Refused };
    const int plot = plotOfField(request.field);
    if (kindOf(plot) != Field) return;
    Json::Value& entry = field(client.server, plot);
    const int now = levelOfField(entry);
    const T_STL_BuildLvlInfo* next = now < level(client) ? yieldOf(Field, now + 1) : nullptr;
    // Ownership and the next level are tested before pay(), so a refused request costs nothing.
    // Done is 0, and it implies that next isn't null, which the block below relies on.
    const int result = entry["owner"].asString() != client.user || !next         ? Refused
                       : sample::pay(client, RedEssence, int(next->cost), false) ? Done
                                                                                 : TooLittle;
    if (!result) {
        entry["stored"] = storedIn(client.server, entry, Field, now);
        entry["gathered"] = Json::Int64(client.server.now());
        // Lifts the experience to what the next level needs, and max() keeps it from falling.
        entry["exp"] = std::max(entry["exp"].asUInt(), next->UpExp);
    }
    Filled<MSG_RESP_UPDATE_PVPFIELD> answer({.result = result});
    answer->field = fieldEntry(client, plot);
    client.send(answer);
}

// ---- events, chest and shop

ANSWER(2125) {
    Json::Value& state = of(client);
    // The event is looked up where the player stands, not by a plot from the request, so the
    // player must have walked there.
    Json::Value& event = state["events"][state["plot"].asString()];
    if (event["id"].isNull() || event["done"].asInt64()) return tellEvents(client);
    const auto& info =
        as<T_STL_Event>(sample::findRow(sample::table("STL_Event")->FirstChildElement(), event["id"].asInt()));
    // The event asks for one piece of an item. If the player has none, the event stays open and
    // the client gets the list again.
    if (!info.Id || !sample::takeItem(client, info.Condition_Item, 1)) return tellEvents(client);
    // Starts the wait after which regrow() puts a new event here.
    event["done"] = Json::Int64(client.server.now());
    Filled<MSG_RESP_GETCURRENTEVENT> got;
    for (const ItemInfo& item : info.Item) {
        sample::award(client, {sample::goods(item)});
        got->items({.id = item.id, .count = item.count});
    }
    sample::change(client, RedEssence, 30);
    client.send(got);
    learn(client, 25);
    tellEvents(client);
    tell(client);
}

ANSWER(MSG_REQUEST_ADVANCEDEVENTTRIGGER) {
    enum { Fixed, NewChest, OldChest, NewShop = 4 };
    Json::Value& state = of(client);
    const int kind = request.kind, plot = request.plot;
    // The plot asked for must be both that of the hidden event and the one the player stands on.
    if (kind == Fixed && !state["fixed"].isNull() && !state["fixed"]["done"].asBool() &&
        plot == state["fixed"]["plot"].asInt() && plot == state["plot"].asInt())
        trigger(client);
    // The offer is cleared before the shop opens, so one offer gives one new shop, in place of the
    // one that was open.
    if (kind == NewShop && state["isShopOffered"].asBool()) {
        state["isShopOffered"] = false;
        openShop(client);
    }
}

ANSWER(MSG_REQUEST_CHESTOPEN) {
    constexpr int Finds[] = {71, 72, 73, 86, 1, 2, 3, 5};
    Json::Value& chest = of(client)["chest"];
    const int slot = request.slot;
    int opened = 0;
    // Slots that are still null aren't counted, so opening the third slot first still makes the
    // next price 200.
    for (const Json::Value& one : chest["slots"]) opened += !one.isNull();
    const int item = Finds[sample::dice()() % std::size(Finds)];
    Filled<MSG_RESP_CHESTOPEN> answer({.slot = u8(slot)});
    // The order matters: the slot number is tested before it is used as an index, and pay() comes
    // last, so that no essence is taken when the chest is gone, the slot is open or there is no
    // room.
    if (slot > 2 || !left(client, chest) || !chest["slots"][slot].isNull() || sample::roomForItem(client, item) < 1 ||
        !sample::pay(client, BlueEssence, int(priceOfSlot(opened)), false)) {
        answer->result = 1;
        client.send(answer);
        return tell(client);
    }
    chest["slots"][slot][0] = item;
    chest["slots"][slot][1] = 1;
    sample::giveItem(client, item, 1);
    answer->item = u16(item);
    answer->count = 1;
    client.send(answer);
    // Two slots were open before this one, so the chest is now empty. Ending its time lets
    // turnUp() lay the next.
    if (opened == 2) chest["until"] = 0;
}

// The player is told the shop and the money anew, whatever comes of the purchase.
ANSWER(MSG_REQUEST_RANDOMSHOPBUYITEM) {
    const std::map<int, sample::E_Kind> currencies{
        {1, RedEssence}, {2, BlueEssence}, {4, Money}, {5, Crystal}, {6, Credit}};
    for (Json::Value& goods : of(client)["shop"]["goods"]) {
        // Goods are found by id, so those of a replaced shop match nothing, and goods already sold
        // or a closed shop are passed over.
        if (goods["id"].asInt() != request.goods || goods["sold"].asBool() || !left(client, of(client)["shop"]))
            continue;
        const int count = goods["count"].asInt(), item = goods["item"].asInt();
        const sample::E_Kind currency = currencies.at(goods["currency"].asInt());
        const bool isReplaceable = currency == Money || currency == Crystal;  // starlight makes up for what is missing
        // Room is checked before paying, so the player doesn't pay for what can't be taken. The
        // price is per piece: 2 at 200 cost 400.
        if (sample::roomForItem(client, item) < count ||
            !sample::pay(client, currency, count * goods["price"].asInt(), isReplaceable))
            continue;
        sample::giveItem(client, item, count);
        goods["sold"] = true;
    }
    // A change by 0 leaves the amounts as they are. The two essences aren't in this list because
    // tell() carries them.
    for (sample::E_Kind kind : {Money, Crystal, Credit}) sample::change(client, kind, 0);
    tellShop(client);
    tell(client);
}
