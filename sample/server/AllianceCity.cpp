/*
 * Keeps each alliance's city in alliance["city"]: founds it, builds, upgrades and moves its
 * buildings, and derives the alliance's level from the hall. Requests, the tick and the hourly
 * turn get the city through allianceCity, which founds a missing one, and changes are then
 * announced to the alliance. A building at work keeps its old level and has the end time in
 * "done"; complete clears that and raises the level, mostly called by finishWorks once the time
 * has come. Checks come before spend and spend before the change, so a refused order costs
 * nothing.
 */
#include "sample/server/AllianceCity.h"

#include "Classes/Net/NetCenter/DomainHandler.h"
#include "sample/server/Beginners.h"
#include "sample/server/Privileges.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using sample::Server;

namespace {

// These numbers go out in the news as they are, so they can't be changed on this side alone.
enum E_Operation : u8 { Moved = 0, Built = 1, Upgraded = 2, Posted = 5 };
constexpr int Ground = 72;  // cells each way

Row kindOf(int kind) { return sample::findRow(sample::table("ConsortiaHomes"), kind); }
// The table gives half the side: a Size of 2 covers 4 by 4 cells. The kind must have a row.
int sizeOf(int kind) { return 2 * kindOf(kind)->IntAttribute("Size"); }
int priceOf(Row level) { return level->IntAttribute("Upgrade_Gold"); }
bool isWall(int kind) { return kind == sample::CityWall; }

// Buildings still in their first construction count as well, so the limit can't be passed by
// ordering several at once.
int countOf(const Json::Value& city, int kind) {
    return int(std::ranges::count_if(city["buildings"],
                                     [=](const Json::Value& building) { return building["kind"] == kind; }));
}

int mostOf(const Json::Value& city, int kind) {
    // The limit comes from the best hall's finished level. A hall being upgraded allows no more
    // until the work is done.
    const int hall = sample::highestCityLevel(city, sample::CityHall);
    return sample::pairsOf(sample::cityLevel(sample::CityHall, hall), "Number_Of_Buildings")[kind];
}

bool meetsConditions(const Json::Value& city, Row level) {
    // Each pair is a kind and the level it must have reached. One building of that kind is enough,
    // and a level without conditions is always met.
    return std::ranges::all_of(sample::pairsOf(level, "Upgrade_Condition"), [&](const auto& need) {
        return sample::highestCityLevel(city, need.first) >= need.second;
    });
}

// x and y are the corner with the lowest coordinates. The building with the id in except is left
// out, so that one being moved doesn't block itself; ids start at 1, so the default 0 leaves out
// none.
bool isFree(const Json::Value& city, int kind, int x, int y, int except = 0) {
    const int size = sizeOf(kind);
    // A building of size 4 may stand at 68 at most, as it then covers 68 to 71.
    if (x < 0 || y < 0 || x + size > Ground || y + size > Ground) return false;
    return std::ranges::none_of(city["buildings"], [&](const Json::Value& other) {
        const int otherX = other["x"].asInt(), otherY = other["y"].asInt(), otherSize = sizeOf(other["kind"].asInt());
        // Two squares overlap only if they do so in both directions. Size 4 at x 10 covers 10 to
        // 13, so a neighbour at 14 touches it and is still allowed.
        return other["id"] != except && x < otherX + otherSize && otherX < x + size && y < otherY + otherSize &&
               otherY < y + size;
    });
}

Json::Value& add(Json::Value& city, int kind, int level, int x, int y) {
    int id = 1;
    // One more than the highest id in use, so ids are unique within the city whatever the order of
    // the buildings.
    for (const Json::Value& other : city["buildings"]) id = std::max(id, other["id"].asInt() + 1);
    Json::Value building;
    building["id"] = id;
    building["kind"] = kind;
    building["level"] = level;
    building["x"] = x;
    building["y"] = y;
    // Zero means that no work is going on. A caller that starts with level 0 must go on to begin,
    // which sets the time or finishes the building at once.
    building["done"] = Json::Int64(0);
    building["hero"] = 0;
    return city["buildings"].append(building);
}

// A new city is as large as the alliance has become until now.
void found(Json::Value& city, int level) {
    // These places are used without asking isFree, so whoever changes one has to keep the squares
    // apart by hand.
    constexpr struct {
        int kind, from, x, y;  // from: the level of the hall from which on the building stands
    } Plan[] = {{1, 1, 32, 32}, {6, 1, 44, 33}, {4, 1, 52, 42}, {7, 1, 42, 42}, {3, 1, 44, 23},
                {5, 2, 22, 33}, {9, 2, 33, 22}, {2, 3, 33, 44}, {4, 2, 42, 52}, {7, 2, 26, 26},
                {4, 3, 54, 20}, {7, 3, 26, 42}, {7, 4, 53, 31}, {4, 4, 14, 40}};
    // Buildings that come later are lower: in a city of level 3, those from level 1 on get level
    // 3, those from 2 get 2, those from 3 get 1, and those from 4 are missing.
    for (const auto& [kind, from, x, y] : Plan)
        if (from <= level) add(city, kind, std::max(level - from + 1, 1), x, y);
    constexpr int Walls = 8;
    // A column of eight walls at x 60, with y from 28 to 42 in steps of two.
    for (int i = 0; i < Walls; ++i) add(city, sample::CityWall, level, 60, 28 + 2 * i);
    city["next"] = 2 * level - 1;
}

// In older worlds two towers stand on others' ground, where nobody can see them.
void moveHiddenTowers(Json::Value& city) {
    constexpr int Tower = 7;
    // The new places are the ones that Plan gives to towers. A moved tower no longer matches an
    // old place, so repeating this at every access does no harm.
    constexpr struct { int x, y, newX, newY; } Moves[] = {{27, 27, 26, 26}, {42, 29, 53, 31}};
    for (Json::Value& tower : city["buildings"])
        for (const auto& [x, y, newX, newY] : Moves) {
            const bool isThere = tower["kind"] == Tower && tower["x"] == x && tower["y"] == y;
            // A tower at an old place that overlaps nothing is left alone, since it is visible
            // there.
            if (!isThere || isFree(city, Tower, x, y, tower["id"].asInt())) continue;
            tower["x"] = newX;
            tower["y"] = newY;
        }
}

i32 secondsLeft(Server& server, const Json::Value& building) {
    // Zero is kept for buildings without work. Work that is overdue but not completed yet gives 1,
    // so it isn't taken for finished.
    return building["done"].asInt64() ? std::max<i32>(building["done"].asInt64() - server.now(), 1) : 0;
}

// Overdue work counts too until complete has cleared it, which is why the hourly turn calls
// finishWorks before asking.
bool isBusy(const Json::Value& city) {
    return std::ranges::any_of(city["buildings"],
                               [](const Json::Value& building) { return building["done"].asInt64() > 0; });
}

// An alliance has the members' places and the bonuses of its hall's level.
void grow(Json::Value& alliance) {
    const int levels = int(sample::rowsOf(sample::table("Corps")->FirstChildElement()).size());
    // The alliance counts its level from 0 and the hall from 1: a hall of level 3 gives 2. With
    // ten rows in the table, a hall of level 12 gives 9, so the level always points to an existing
    // row.
    alliance["level"] = std::min(sample::highestCityLevel(alliance["city"], sample::CityHall), levels) - 1;
}

void complete(Server& server, Json::Value& alliance, Json::Value& building) {
    // The time is cleared before the announcement, so that the news says 0 seconds. The level must
    // be raised before grow, which reads it from the city.
    building["done"] = Json::Int64(0);
    sample::addTo(building["level"]);
    grow(alliance);
    sample::announceBuilding(server, alliance, building, Built);
}

// The leader's privilege counts for towers alone.
void begin(Server& server, Json::Value& alliance, Json::Value& building, Row level, E_Operation operation) {
    constexpr int Tower = 7;
    // The privilege is read from the leader's client, so it only helps while the leader is online.
    Client* leader = building["kind"] == Tower ? server.online(sample::leaderOf(alliance)) : nullptr;
    const int quicker = leader ? sample::privilege(*leader, Privilege_BuildTime) : 0;
    // The bonus is negative and shortens the time. It is applied once, at the start, so a later
    // change of the privilege doesn't move the end.
    const int seconds = sample::withBonus(level->IntAttribute("Upgrade_Time"), -quicker);
    // Work that takes no time never gets a "done"; the level rises within this call.
    if (!seconds) return complete(server, alliance, building);
    building["done"] = Json::Int64(server.now() + seconds);
    sample::announceBuilding(server, alliance, building, operation);
}

// The player's alliance, if he leads it.
Json::Value* led(Client& client) { return sample::leads(client) ? sample::allianceOf(client) : nullptr; }

void announceMany(Client& client, const Json::Value& alliance, const std::vector<const Json::Value*>& buildings,
                  E_Operation operation) {
    // One message carries all changed buildings. The wealth in it is what is left after paying, as
    // the caller has already spent the price.
    Filled<MSG_RESP_DOMAIN_BUILD_UPDATE_BROADCAST> news(
        {.user = std::stoll(client.user), .wealth = alliance["wealth"].asUInt(), .operation = operation});
    for (const Json::Value* building : buildings)
        news->buildings({.id = u16((*building)["id"].asUInt()),
                         .x = u16((*building)["x"].asUInt()),
                         .y = u16((*building)["y"].asUInt()),
                         .levelLessOne = u8((*building)["level"].asUInt() - 1),
                         .kind = u8((*building)["kind"].asUInt())});
    for (Client* member : sample::membersOnline(client.server, alliance)) member->send(news);
}

// Takes null for an unknown building. level is also set when the answer is no, so the caller may
// use it only after a yes.
bool canUpgradeWall(const Json::Value& city, const Json::Value* wall, Row& level) {
    level = wall ? sample::cityLevel(wall->get("kind", 0).asInt(), (*wall)["level"].asInt() + 1) : nullptr;
    return level && isWall((*wall)["kind"].asInt()) && meetsConditions(city, level);
}

}  // namespace

// ---- the client's requests

Row sample::cityLevel(int kind, int level) { return findRow(kindOf(kind), level, "Lvl"); }

Json::Value& sample::allianceCity(Server&, Json::Value& alliance) {
    constexpr int Highest = 5;
    Json::Value& city = alliance["city"];
    // The alliance's level counts from 0, the city's from 1: level 2 founds a city of level 3, and
    // level 9 one of level 5, the highest there is.
    if (city.isNull()) found(city, std::min(alliance["level"].asInt() + 1, Highest));
    moveHiddenTowers(city);
    return city;
}

void sample::finishWorks(Server& server, Json::Value& alliance) {
    // Going through allianceCity founds a missing city, so a caller that doesn't want that must
    // look for it first. complete neither adds nor removes buildings, so the loop can go on after
    // it.
    for (Json::Value& building : allianceCity(server, alliance)["buildings"])
        if (building["done"].asInt64() && building["done"].asInt64() <= server.now())
            complete(server, alliance, building);
}

// The pointer leads into the city itself, so changes through it are kept. An unknown id gives
// null.
Json::Value* sample::findCityBuilding(Json::Value& city, int id) {
    for (Json::Value& building : city["buildings"])
        if (building["id"] == id) return &building;
    return nullptr;
}

int sample::highestCityLevel(const Json::Value& city, int kind) {
    // Stays 0 if the city has no such building, so any condition that asks for level 1 or more
    // fails.
    int highest = 0;
    for (const Json::Value& building : city["buildings"])
        if (building["kind"] == kind) highest = std::max(highest, building["level"].asInt());
    return highest;
}

MSG_RESP_DOMAIN_BUILDINFO_TEMP sample::cityBuildingEntry(Server& server, const Json::Value& building) {
    // The time is sent as seconds left, which doesn't depend on the player's clock. Levels go out
    // one lower: 1 as 0, while the 0 of a first construction wraps round to 255.
    return {.time = secondsLeft(server, building),
            .x = u16(building["x"].asUInt()),
            .y = u16(building["y"].asUInt()),
            .id = u16(building["id"].asUInt()),
            .kind = u8(building["kind"].asUInt()),
            .levelLessOne = u8(building["level"].asInt() - 1),
            .hero = u16(building["hero"].asUInt())};
}

void sample::announceBuilding(Server& server, const Json::Value& alliance, const Json::Value& building, int operation) {
    announce(server, alliance, News_Building, leaderOf(alliance), [&](AllianceNews& news) {
        news.buildingA = u16(building["x"].asUInt());
        news.buildingB = u16(building["y"].asUInt());
        news.building = u16(building["id"].asUInt());
        news.buildingC = u8(building["kind"].asUInt());
        news.buildingD = u8(building["level"].asInt() - 1);
        news.operation = u8(operation);
        news.buildingE = u16(building["hero"].asUInt());
        news.buildingTime = secondsLeft(server, building);
    });
}

// ---- building

bool sample::buildInCity(Server& server, Json::Value& alliance, int kind, int x, int y) {
    Json::Value& city = allianceCity(server, alliance);
    // The kind comes from the request and may not exist, so it is looked up before its first
    // level.
    const Row level = kindOf(kind) ? cityLevel(kind, 1) : nullptr;
    if (!level || countOf(city, kind) >= mostOf(city, kind) || !meetsConditions(city, level)) return false;
    // Paying is the last check; after it nothing can refuse the building any more.
    if (!isFree(city, kind, x, y) || !spend(alliance, priceOf(level))) return false;
    // Starts at level 0, so that complete makes it 1 just as it raises any other building.
    begin(server, alliance, add(city, kind, 0, x, y), level, Built);
    return true;
}

bool sample::upgradeInCity(Server& server, Json::Value& alliance, int id) {
    Json::Value& city = allianceCity(server, alliance);
    Json::Value* building = findCityBuilding(city, id);
    const Row level = building ? cityLevel((*building)["kind"].asInt(), (*building)["level"].asInt() + 1) : nullptr;
    // Null stands for an unknown building as well as for one at its highest level. A building at
    // work must finish before its next upgrade.
    if (!level || (*building)["done"].asInt64() || !meetsConditions(city, level)) return false;
    // Only one upgrade that takes time can be started while nothing else is at work. Those without
    // a time in the table may go on beside it.
    if (level->IntAttribute("Upgrade_Time") && isBusy(city)) return false;
    if (!spend(alliance, priceOf(level))) return false;
    begin(server, alliance, *building, level, Upgraded);
    return true;
}

ANSWER(MSG_REQUEST_DOMAINBUILDINGINFO) {
    constexpr Json::ArrayIndex Room = 60;
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    Json::Value& city = sample::allianceCity(client.server, *alliance);
    // Finishes overdue work first, so that the pages show the levels as they are now.
    sample::finishWorks(client.server, *alliance);
    sample::tellCityHeroes(client, city);
    const Json::Value& buildings = city["buildings"];
    // 130 buildings make three pages, starting at 0, 60 and 120. Only the third is marked as the
    // last, as 120 + 60 reaches 130.
    for (Json::ArrayIndex first = 0; first < buildings.size(); first += Room) {
        Filled<MSG_RESP_DOMAIN_BUILDINFO> page({.isLast = first + Room >= buildings.size()});
        for (Json::ArrayIndex i = first; i < std::min(buildings.size(), first + Room); ++i)
            page->buildings(sample::cityBuildingEntry(client.server, buildings[i]));
        page->user = std::stoull(client.user);
        client.send(page);
    }
}

ANSWER(MSG_REQUEST_DOMAINCREATEBUILD) {
    constexpr int New = -1;
    const int building = request.building;
    Json::Value* alliance = led(client);
    if (!alliance) return;
    // Any other number is the id of a building to upgrade. A refusal gets no answer here, as the
    // results aren't used.
    if (building == New)
        sample::buildInCity(client.server, *alliance, request.kind, request.x, request.y);
    else
        sample::upgradeInCity(client.server, *alliance, building);
}

// Two seconds of work cost one of the treasury.
ANSWER(MSG_REQUEST_DOMAINSPEEDBUILDING) {
    Json::Value* alliance = led(client);
    Json::Value* building =
        alliance ? sample::findCityBuilding(sample::allianceCity(client.server, *alliance), request.building) : nullptr;
    const i32 seconds = building ? secondsLeft(client.server, *building) : 0;
    // Odd seconds are rounded up: 61 cost 31, and the last one still costs 1. A building without
    // work has 0 seconds, so nothing is paid or raised.
    if (seconds && sample::spend(*alliance, (seconds + 1) / 2)) complete(client.server, *alliance, *building);
}

// A building's time is over by the player's clock.
ANSWER(MSG_REQUEST_DOMAINCHECKBUILDING) {
    constexpr i64 Late = 2;  // clocks differ a little
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    Json::Value* building = sample::findCityBuilding(sample::allianceCity(client.server, *alliance), request.building);
    if (!building) return;
    const i64 done = (*building)["done"].asInt64();
    // Work with up to two seconds to go is completed early. In other cases the news below repeats
    // the building's real state with the seconds left, which sets the player's screen right.
    if (done && done <= client.server.now() + Late) return complete(client.server, *alliance, *building);
    sample::announceBuilding(client.server, *alliance, *building, Built);
}

TICK(alliance_city) {
    // Asks for the city first because finishWorks would found one.
    if (Json::Value* alliance = sample::allianceOf(client); alliance && alliance->isMember("city"))
        sample::finishWorks(client.server, *alliance);
}

// ---- moving, and walls by the row

// A building is moved. Where it can't stand it goes back, also on the screen of the leader who moved it.
ANSWER(MSG_REQUEST_DOMAINMOVEBUILD) {
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    Json::Value& city = sample::allianceCity(client.server, *alliance);
    Json::Value* building = sample::findCityBuilding(city, request.building);
    if (!building) return;
    const int x = request.x, y = request.y;
    // The building's own id is left out of the check, so it may be shifted by a cell onto ground
    // it already covers.
    if (sample::leads(client) && isFree(city, (*building)["kind"].asInt(), x, y, (*building)["id"].asInt())) {
        (*building)["x"] = x;
        (*building)["y"] = y;
    }
    sample::announceBuilding(client.server, *alliance, *building, Moved);
}

ANSWER(MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE) {
    Json::Value* alliance = led(client);
    if (!alliance) return;
    Json::Value& city = sample::allianceCity(client.server, *alliance);
    const bool moves = request.operation == Moved;
    std::vector<const Json::Value*> changed;
    int price = 0;
    for (const auto& [id, x, y, filler] : request.buildings()) {
        Json::Value* building = sample::findCityBuilding(city, id);
        // A building named twice counts once; otherwise a wall would be paid for and raised twice.
        if (!building || std::ranges::count(changed, building)) continue;
        Row level = nullptr;
        if (moves) {
            // Limits the corner so that the whole building stays on the ground: with size 4 a wish
            // for 71 becomes 68.
            const int last = Ground - sizeOf((*building)["kind"].asInt());
            (*building)["x"] = std::min<int>(x, last);
            (*building)["y"] = std::min<int>(y, last);
        } else if (canUpgradeWall(city, building, level)) {
            // Only adds up here. The levels wait for the payment below, so either all these walls
            // are raised or none is.
            price += priceOf(level);
        } else {
            continue;
        }
        changed.push_back(building);
    }
    // Moves come here with a price of 0. Buildings that don't qualify were passed over above and
    // don't stop the others.
    if (changed.empty() || !sample::spend(*alliance, price)) return;
    if (!moves)
        for (const Json::Value* wall : changed) {
            // changed holds pointers for reading only, so each wall is looked up again by its id.
            // It rises at once, without begin or any building time.
            Json::Value& raised = *sample::findCityBuilding(city, (*wall)["id"].asInt());
            sample::addTo(raised["level"]);
        }
    announceMany(client, *alliance, changed, moves ? Moved : Upgraded);
}

// ---- alliances whose leader nobody plays build, too

HOURLY(city) {
    Json::Value& city = sample::allianceCity(server, alliance);
    sample::finishWorks(server, alliance);
    grow(alliance);  // in older worlds only the hall did
    // A leader who is played decides alone. Otherwise the city does one work at a time.
    if (sample::isPlayed(server, sample::leaderOf(alliance)) || isBusy(city)) return;
    constexpr int Reserve = 500;
    Json::Value* cheapest = nullptr;
    // Keeps 500 in the treasury: with a wealth of 2000 only upgrades up to 1500 come into
    // question, and below 500 none that costs anything.
    int least = alliance["wealth"].asInt() - Reserve;
    for (Json::Value& building : city["buildings"]) {
        const Row level = sample::cityLevel(building["kind"].asInt(), building["level"].asInt() + 1);
        if (!level || !meetsConditions(city, level) || priceOf(level) > least) continue;
        // The limit sinks to each price found, so the cheapest is left at the end; among equal
        // prices the last one wins.
        least = priceOf(level);
        cheapest = &building;
    }
    // upgradeInCity checks everything again and pays, so the rules are the same as for a leader's
    // own order.
    if (cheapest) sample::upgradeInCity(server, alliance, (*cheapest)["id"].asInt());
}
