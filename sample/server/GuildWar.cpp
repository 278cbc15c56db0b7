#include "sample/server/GuildWar.h"

#include <cmath>
#include <cstring>
#include <fstream>

#include "Folders.h"
#include "sample/server/Alliance.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Heroes.h"
#include "sample/server/Opponents.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Server;
using namespace sample::war;

namespace {

enum E_Phase { SignUp = 0, Running = 1, PerKind = 10 };
const sample::Season s_season(
    {{SignUp, 2}, {Running, 8}, {PerKind + SignUp, 2}, {PerKind + Running, 8}});  // of 3 minutes
constexpr i64 Length = 1440, Step = 3;

// ---- the map

struct Map {  // by plot
    std::vector<u16> cities;
    std::vector<u8> nations;
};

Map readAlliances() {
    Map map{std::vector<u16>(180 * 180 + 1), {}};
    for (sample::Row state = sample::table("HugeWorld")->FirstChildElement(); state;
         state = state->NextSiblingElement())
        for (sample::Row floor = state->FirstChildElement(); floor; floor = floor->NextSiblingElement())
            map.cities.at(size_t(sample::number(floor, "ID"))) = u16(sample::number(floor, "CityId"));
    return map;
}

Map readNations() {
    Map map{std::vector<u16>(220 * 220 + 1), std::vector<u8>(220 * 220 + 1)};
    std::ifstream file(BUILD_DIR "/content/kq_data/HugeWorld2.data");
    std::string line;
    for (int row = 0; std::getline(file, line); ++row) {
        char* at = line.data();
        const auto next = [&] { return size_t(std::strtoul(at + (at != line.data()), &at, 10)); };  // past a separator
        while (row == 2 && *at && *at != '\r') {
            const auto nation = u8(next());
            do map.nations.at(next()) = nation;
            while (*at == ',');
        }
        while (row == 4 && *at && *at != '\r') {
            const size_t lot = next();
            map.cities.at(lot) = u16(next());
            at += std::strcspn(at, "|\r");
        }
    }
    return map;
}

// Each is read when it is first needed: it would take longer than all else at a login.
const Map& mapOf(E_Kind kind) {
    if (kind == Nations) {
        static const Map nations = readNations();
        return nations;
    }
    static const Map alliances = readAlliances();
    return alliances;
}

sample::Row cityRow(E_Kind kind, int city) {
    static std::map<std::pair<int, int>, sample::Row> rows;
    const auto [row, isNew] = rows.try_emplace({kind, city});
    if (isNew) row->second = sample::findRow(sample::table(kind == Nations ? "City2" : "City"), city, "CityId");
    return row->second;
}

// Capitals and gates belong to a nation, never to an alliance.
bool isNational(E_Kind kind, int lot) {
    const int type = typeOf(kind, cityAt(kind, lot));
    return type >= 6 && type <= 9;
}

bool isLarge(E_Kind kind, int lot) {
    const int type = typeOf(kind, cityAt(kind, lot));
    return type > 1 && type != 10;
}

// A large city covers what lies around it.
int mainOf(const World& world, int lot) {
    const Grid grid = gridOf(world.kind);
    const auto [x, y] = grid.xy(lot);
    for (int dy = -1; dy <= 1; ++dy)
        for (int dx = -1; dx <= 1; ++dx)
            if (const int near = grid.at(x + dx, y + dy); near && isLarge(world.kind, near)) return near;
    return lot;
}

// ---- alliances

// Camps lie close enough that they meet: on rings around the middle, or in their nation.
int campOf(E_Kind kind, size_t place, int alliance) {
    constexpr int Apart = 12;
    const Grid grid = gridOf(kind);
    if (kind == Nations) {
        constexpr int Seats[][2] = {{110, 110}, {75, 75}, {145, 75}, {75, 145}, {145, 145}};
        constexpr int Around[][2] = {{7, -3}, {-7, 3}, {3, 7}, {-3, -7}, {0, 12}, {12, 0}, {-12, 0}, {0, -12}};
        const auto& seat = Seats[alliance % 5];
        const auto& by = Around[size_t(alliance / 5) % std::size(Around)];
        return grid.at(seat[0] + by[0] - 1, seat[1] + by[1] - 1);
    }
    std::vector<std::array<int, 3>> places;
    for (int y = -3; y <= 3; ++y)
        for (int x = -3; x <= 3; ++x)
            if (x || y) places.push_back({x * x + y * y, x, y});
    std::ranges::sort(places);
    const auto& at = places[place % places.size()];
    return grid.at(90 + at[1] * Apart, 90 + at[2] * Apart);
}

void settle(Server& server, World& world) {
    constexpr int Stocks[] = {0, 20000, 20000, 5000};
    size_t place = 0;
    for (const Json::Value& alliance : sample::alliances(server)) {
        const int id = alliance["id"].asInt();
        Side& side = world.sides[id];
        side.camp = campOf(world.kind, place++, id);
        for (int kind : {Food, Water, Stone}) side.resources[kind] = Stocks[kind];
        Lot& camp = world.lots[side.camp];
        camp.owner = id;
        side.lots = {side.camp};
        if (world.kind == Nations) camp.nation = camp.home = mapOf(Nations).nations[size_t(side.camp)];
    }
    for (int id = 1; world.kind == Nations && id < int(mapOf(Nations).cities.size()); ++id)
        if (const int type = cityAt(Nations, id) ? typeOf(Nations, cityAt(Nations, id)) : 0; type == 6 || type == 7)
            world.lots[id].nation = world.lots[id].home = mapOf(Nations).nations[size_t(id)];
}

void take(World& world, int id, int alliance, i64 now) {
    constexpr i64 Safe = 120;
    Lot& lot = world.lots[id];
    if (lot.owner) std::erase(world.sides[lot.owner].lots, id);
    lot.owner = isNational(world.kind, id) ? 0 : alliance;
    lot.troops.clear();
    lot.changed = now;
    lot.safeUntil = now + Safe;
    lot.nation = world.lots[world.sides[alliance].camp].nation;
    if (lot.owner)
        world.sides[alliance].lots.push_back(id);
    else
        lot.home = lot.nation;
}

bool isCamp(const World& world, int lot) {
    const Grid grid = gridOf(world.kind);
    return std::ranges::any_of(world.sides, [&](const auto& side) { return grid.areNear(side.second.camp, lot, 1); });
}

// Those whom nobody plays send somebody to what lies beside their own.
void plan(Server& server, World& world, int alliance, Side& side) {
    constexpr size_t Most = 160;
    constexpr int AtOnce = 5;
    if (std::ranges::count(world.marches, alliance, &March::alliance) >= AtOnce || side.lots.size() > Most) return;
    const Grid grid = gridOf(world.kind);
    const int from = side.lots[world.dice() % side.lots.size()], reach = from == side.camp ? 2 : 1;
    const auto [x, y] = grid.xy(from);
    const int near = grid.at(x + int(world.dice() % 3 - 1) * reach, y + int(world.dice() % 3 - 1) * reach);
    const int target = near ? mainOf(world, near) : 0;
    if (!cityAt(world.kind, target) || isCamp(world, near)) return;
    if (isOurs(world, alliance, target) || isSafe(world, target)) return;
    const auto lot = world.lots.find(target);
    const u8 nation = lot == world.lots.end() ? u8(0) : lot->second.nation;
    if (world.kind == Nations && !protection(world)[2] && nation == world.lots[side.camp].nation) return;
    send(server, world, {.alliance = alliance, .from = side.camp, .to = target});
}

// ---- battles

int guardLevel(const World& world, int lot) {
    return sample::number(cityRow(world.kind, cityAt(world.kind, lot)), "NpcPower");
}

// The referee decides the players' own; among the others the dice do.
bool wins(Server& server, World& world, const March& march) {
    constexpr int Battle = 60;
    const Lot& lot = world.lots[march.to];
    if (march.user.empty()) return int(world.dice() % 100) < (lot.owner || lot.nation ? 45 : 80);
    std::vector<int> heroes;
    for (const auto& [hero, fighter] : world.fighters[march.user])
        if (fighter.team == march.team) heroes.push_back(hero);
    sample::Duel duel{.state = Battle, .seed = u32(world.dice())};
    duel.attackers = sample::lineUp(server.player(march.user), std::stoll(march.user), heroes, 1);
    const int level = std::max(1, guardLevel(world, march.to));
    for (int i = 0; i < std::min(1 + level / 5, 3); ++i)
        duel.defenders.heroes.push_back(sample::monster(10011 + 10 * i, i + 1, level, 1, i + 1));
    const sample::Verdict verdict = sample::decide(duel);
    return verdict.frames ? verdict.won : !heroes.empty();
}

void tire(World& world, const March& march, int by) {
    const i64 rest = sample::number(sample::table("City"), "StrengthTime");
    for (auto& [hero, fighter] : world.fighters[march.user]) {
        if (fighter.team != march.team) continue;
        fighter.strength = std::max(fighter.strength - by, 0);
        if (!fighter.strength) fighter.restUntil = world.at + rest;
    }
}

void arrive(Server& server, World& world, const March& march) {
    Lot& lot = world.lots[march.to];
    Team* team = march.user.empty() ? nullptr : &world.teams[march.user][march.team];
    const bool isOwn = isOurs(world, march.alliance, march.to);
    if (team) team->isAway = false;
    if (march.type == Return || (march.type == Garrison && !isOwn)) {
        if (team) team->at = world.sides[march.alliance].camp;
        if (march.type == Garrison && team)
            send(server, world,
                 {.alliance = march.alliance,
                  .team = march.team,
                  .user = march.user,
                  .type = Return,
                  .from = march.to,
                  .to = team->at});
        return;
    }
    if (march.type == Garrison || isOwn) {
        if (team) {
            team->at = march.to;
            lot.troops.emplace_back(march.user, march.team);
            lot.changed = world.at;
            tellSettled(server, world, march);
        }
        return tellLots(server, world, {march.to});
    }
    const int former = lot.owner;
    const bool isTaken = lot.safeUntil <= world.at && wins(server, world, march);
    const auto troops = lot.troops;
    if (isTaken) {
        take(world, march.to, march.alliance, world.at);
        for (const auto& [user, number] : troops) {
            const int alliance = world.teams[user][number].alliance;
            send(server, world,
                 {.alliance = alliance,
                  .team = number,
                  .user = user,
                  .type = Return,
                  .from = march.to,
                  .to = world.sides[alliance].camp});
        }
    }
    lot.changed = world.at;
    tellLots(server, world, {march.to});
    if (isTaken) tellOwners(server, world, march.to, former);
    if (!team) return;
    const char* cost = isTaken ? "StrengthW" : "StrengthL";
    tire(world, march, sample::numbersOf(sample::table("City"), cost).at(0));
    send(server, world,
         {.alliance = march.alliance,
          .team = march.team,
          .user = march.user,
          .type = Return,
          .from = march.to,
          .to = world.sides[march.alliance].camp});
}

// What it brings about is told once those who look on have seen it arrive: the world lags up to a step behind.
bool isUnderWay(const World& world, const March& march) {
    return march.end + (march.type == Return ? 0 : Step + 1) > world.at;
}

void catchUp(Server& server, World& world) {
    const i64 now = std::min<i64>(server.now(), world.begin + Length);
    while (world.at + Step <= now) {
        world.at += Step;
        const auto due =
            std::ranges::partition(world.marches, [&](const March& march) { return isUnderWay(world, march); });
        const std::vector<March> arrived(due.begin(), due.end());
        world.marches.erase(due.begin(), due.end());
        for (const March& march : arrived) arrive(server, world, march);
        for (auto& [alliance, side] : world.sides)
            if (world.dice() % 5 == 0) plan(server, world, alliance, side);
    }
}

}  // namespace

// ---- the map

int sample::war::cityAt(E_Kind kind, int lot) {
    const Map& map = mapOf(kind);
    return lot < 1 || lot >= int(map.cities.size()) ? 0 : map.cities[size_t(lot)];
}
int sample::war::attributeOf(E_Kind kind, int city, const char* attribute) {
    return number(cityRow(kind, city), attribute);
}
int sample::war::typeOf(E_Kind kind, int city) { return attributeOf(kind, city, "CityType"); }
int sample::war::distanceLimit() { return number(table("City"), "DistanceLimit"); }

bool sample::war::isOurs(const World& world, int alliance, int lot) {
    const auto found = world.lots.find(lot);
    if (found == world.lots.end()) return false;
    if (!isNational(world.kind, lot)) return found->second.owner == alliance;
    return found->second.nation && found->second.nation == world.lots.at(world.sides.at(alliance).camp).nation;
}

int sample::war::secondsOf(E_Kind kind, int from, int to, bool isOutward) {
    const auto [x, y] = gridOf(kind).xy(from);
    const auto [tx, ty] = gridOf(kind).xy(to);
    const Row rules = table("City");
    const double distance = std::hypot(x - tx, y - ty);
    const int pace = int(std::max<double>(number(rules, "TimeB"),
                                          number(rules, "TimeB") + (distance - 5) * number(rules, "TimeA") / 100.0));
    const int seconds = int(distance * pace);
    return isOutward ? std::max(seconds, 1) : std::max(seconds * number(rules, "ReturnTime") / 100, 5);
}

// ---- the war

int sample::war::status(const Server& server, E_Kind kind) {
    constexpr int Over = 2;
    const int phase = s_season.phase(server);
    return phase / PerKind == kind ? phase % PerKind == Running ? 0 : 1 : Over;
}
bool sample::war::isOn(const Server& server, E_Kind kind) { return s_season.phase(server) / PerKind == kind; }

i64 sample::war::left(const Server& server, E_Kind kind) {
    const i64 left = s_season.phaseLeft(server);
    return isOn(server, kind) || s_season.phase(server) % PerKind == Running ? left : left + Length;
}

World* sample::war::present(Server& server) {
    static std::map<std::string, World> worlds;  // by a mark that its server remembers
    const int phase = s_season.phase(server);
    if (phase % PerKind != Running) return nullptr;
    Json::Value& mark = server.state["guildWar"];
    const auto kind = E_Kind(phase / PerKind);
    const i64 number = s_season.number(server) * 2 + kind;
    if (!mark.isString() || !worlds.contains(mark.asString()))
        mark = std::to_string(sample::dice()()) + std::to_string(worlds.size());
    World& world = worlds[mark.asString()];
    if (world.number != number) {
        world = {};
        world.kind = kind;
        world.number = number;
        world.begin = world.at = server.now() + s_season.phaseLeft(server) - Length;
        world.dice.seed(u32(number) * 7919);
        ::settle(server, world);
    }
    return &world;
}

World* sample::war::running(Server& server) {
    World* world = present(server);
    if (world) catchUp(server, *world);
    return world;
}

std::array<i64, 3> sample::war::protection(const World& world) {
    const i64 passed = std::max<i64>(world.at - world.begin, 0);
    const auto rest = [=](i64 until) { return std::max<i64>(until - passed, 0); };
    return {rest(240), rest(480), rest(world.kind == Nations ? 240 : 720)};
}

// What was taken is so for a while, and in the first minutes all of a kind. Woods can't be held at all.
bool sample::war::isSafe(const World& world, int lot) {
    enum { Imperial = 3, Town, Capital, Wood = 10 };
    const int type = typeOf(world.kind, cityAt(world.kind, lot));
    const auto found = world.lots.find(lot);
    if (type == Wood || (found != world.lots.end() && found->second.safeUntil > world.at)) return true;
    const std::array<i64, 3> safe = protection(world);
    return type >= Imperial && safe[type == Town ? 0 : type == Capital ? 1 : 2] > 0;
}

// Whoever has changed his alliance begins at the camp of the new one.
static void muster(World& world, const std::string& user, int alliance) {
    constexpr int Teams = 3;
    if (world.teams[user][1].alliance == alliance) return;
    std::erase_if(world.marches, [&](const March& march) { return march.user == user; });
    for (auto& [id, lot] : world.lots)
        std::erase_if(lot.troops, [&](const auto& troop) { return troop.first == user; });
    for (int team = 1; team <= Teams; ++team)
        world.teams[user][team] = {.at = world.sides[alliance].camp, .alliance = alliance};
}

const std::map<int, Fighter>& sample::war::fightersOf(World& world, Client& client) {
    constexpr size_t Teams = 3, Each = 5;
    if (const Json::Value* alliance = allianceOf(client)) muster(world, client.user, (*alliance)["id"].asInt());
    std::map<int, Fighter>& fighters = world.fighters[client.user];
    if (!fighters.empty()) return fighters;
    std::vector<std::pair<int, int>> heroes;
    for (const Json::Value& hero : client.player()["heroes"])
        if (!number(infoOfHero(hero), "UnFight")) heroes.emplace_back(-levelOfHero(hero), hero["id"].asInt());
    std::ranges::sort(heroes);
    for (size_t i = 0; i < std::min(heroes.size(), Teams * Each); ++i) {
        const size_t team = heroes.size() >= Teams * Each ? i / Each : i % Teams,
                     place = heroes.size() >= Teams * Each ? i % Each : i / Teams;
        fighters[heroes[i].second] = {
            .team = int(team) + 1, .place = int(place) + 1, .strength = number(table("City"), "Strength")};
    }
    return fighters;
}

void sample::war::send(Server& server, World& world, March march) {
    march.id = ++world.lastMarch;
    if (!march.end) march.end = world.at + secondsOf(world.kind, march.from, march.to, march.type != Return);
    if (!march.user.empty()) world.teams[march.user][march.team].isAway = true;
    world.marches.push_back(march);
    tellMarch(server, world, march);
}
