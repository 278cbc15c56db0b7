/*
 * Plays a war for the plots of a world map, in steps of three seconds that are made up for when
 * somebody asks for the world. present picks the world of the season's phase or replaces it with a
 * new one, and catchUp brings it up to the server's clock. send puts a march on the list, catchUp
 * takes it off when it is due, and arrive decides whether it settles in, fights or turns back.
 * Plots change hands through take, which keeps a plot's owner and the alliances' lists of plots in
 * agreement.
 */
#include "sample/server/GuildWar.h"

#include <cmath>
#include <cstring>
#include <fstream>

#include "Folders.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/Functions.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Heroes.h"
#include "sample/server/Kept.h"
#include "sample/server/Nobility.h"
#include "sample/server/Opponents.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Server;
using namespace sample::war;

namespace {

// A phase holds both the kind of war and its state: phase / 10 is the kind and phase % 10 is
// SignUp or Running. So 11 is the running war of kind 1, and 10 the sign-up before it.
enum E_Phase { SignUp = 0, Running = 1, PerKind = 10 };
const sample::Season s_season(
    {{SignUp, 2}, {Running, 8}, {PerKind + SignUp, 2}, {PerKind + Running, 8}});  // of 3 minutes
// Both in seconds. Length must equal the running phase above, 8 units of 3 minutes or 1440
// seconds, because present derives a war's beginning from it.
constexpr i64 Length = 1440, Step = 3;

// ---- the map

struct Map {  // by plot
    std::vector<u16> cities;
    std::vector<u8> nations;
    std::map<int, std::pair<int, int>> gates{};  // by gate: the two nations that it joins
    std::vector<int> starts{};                   // where alliances live at first
};

// A line a plot: as a document they would fill thirty megabytes.
Map readAlliances() {
    Map map{std::vector<u16>(180 * 180 + 1), {}};
    std::ifstream file(BUILD_DIR "/content/kq_data/HugeWorld.xml");
    // The starred numbers are read but not counted, so a plot's line gives 2. Other lines are
    // passed over, and a plot without a line keeps city 0.
    constexpr const char* Plot = R"(<F ID="%d" LocalX="%*d" LocalY="%*d" CityId="%d")";
    int plot = 0, city = 0;
    for (std::string line; std::getline(file, line);)
        if (sscanf(line.c_str(), Plot, &plot, &city) == 2) map.cities.at(size_t(plot)) = u16(city);
    return map;
}

// What a row means depends on its number: row 1 lists the starts, row 2 the nations' plots, row 4
// the cities and gates. Row 4 has to come after row 1, because it asks the starts whether an empty
// plot keeps its city.
Map readNations() {
    Map map{std::vector<u16>(220 * 220 + 1), std::vector<u8>(220 * 220 + 1)};
    std::ifstream file(BUILD_DIR "/content/kq_data/HugeWorld2.data");
    std::string line;
    for (int row = 0; std::getline(file, line); ++row) {
        char* at = line.data();
        // Reads the number at the cursor and leaves the cursor behind it. Except at the line's
        // beginning one character is skipped first, whichever it is.
        const auto next = [&] { return size_t(std::strtoul(at + (at != line.data()), &at, 10)); };  // past a separator
        while (row == 1 && *at && *at != '\r') map.starts.push_back(int(next()));
        while (row == 2 && *at && *at != '\r') {
            // A nation is followed by its plots, with commas between them; another character ends
            // the group. From 1:5,6;2:7 plots 5 and 6 get nation 1 and plot 7 gets nation 2.
            const auto nation = u8(next());
            do map.nations.at(next()) = nation;
            while (*at == ',');
        }
        while (row == 4 && *at && *at != '\r') {
            const size_t lot = next();
            map.cities.at(lot) = u16(next());
            const std::string rest(at, std::strcspn(at, "|\r"));
            int one = 0, other = 0;
            // The last field but one; any field may be empty.
            const size_t group = rest.rfind('/', rest.rfind('/') - 1);
            // group is the slash before the last field but one. A rest that ends with /1,2/ makes
            // a gate between nations 1 and 2; if that field is empty, sscanf doesn't find two
            // numbers.
            if (group != rest.npos && sscanf(rest.c_str() + group, "/%d,%d", &one, &other) == 2)
                map.gates[int(lot)] = {one, other};
            const bool isEmpty = rest.ends_with("/0.000/0.000//");  // the map's own mark for a plot without a city
            if (isEmpty && !std::ranges::count(map.starts, int(lot))) map.cities[lot] = 0;
            at += rest.size();
        }
    }
    return map;
}

// A map is read when it is first needed, because reading takes longer than the rest of a login.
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

bool isLarge(E_Kind kind, int lot) {
    const int type = typeOf(kind, cityAt(kind, lot));
    return type > 1 && type != 10;
}

// A nation's capital.
bool isSeat(E_Kind kind, int lot) {
    const int type = typeOf(kind, cityAt(kind, lot));
    return type == 6 || type == 7;
}

// The large city that covers this plot, or the plot itself.
int mainOf(const World& world, int lot) {
    const Grid grid = gridOf(world.kind);
    const auto [x, y] = grid.xy(lot);
    // A large city stands in the middle of nine plots, so looking one step around finds it from
    // its edge as well as from its centre. A near of 0 is no plot and is passed over.
    for (int dy = -1; dy <= 1; ++dy)
        for (int dx = -1; dx <= 1; ++dx)
            if (const int near = grid.at(x + dx, y + dy); near && isLarge(world.kind, near)) return near;
    return lot;
}

// ---- alliances

// The camp of an alliance. Camps lie close enough to meet: on rings around the middle, or in the alliance's nation.
int seatOf(const World& world, size_t place, const Json::Value& alliance) {
    constexpr int Apart = 12;
    const Grid grid = gridOf(world.kind);
    if (world.kind == Nations) {
        constexpr int All = 5;
        const Map& map = mapOf(Nations);
        // Nation 4 tries 4, 5, 1, 2 and 3 in turn. A start counts as free while lots has no entry
        // for it, which works because settle enters a camp before it asks for the next one.
        for (int n = 0; n < All; ++n)  // a full nation's alliances go to the next one
            for (int lot : map.starts)
                if (map.nations.at(size_t(lot)) == (nationFor(alliance) - 1 + n) % All + 1 && !world.lots.contains(lot))
                    return lot;
    }
    std::vector<std::array<int, 3>> places;
    // The 48 offsets are sorted by squared distance, then by x and y, so the places nearest the
    // middle are given first. Place 0 has the offset (-1, 0) and lies 12 plots from the middle, at
    // 78, 90.
    for (int y = -3; y <= 3; ++y)
        for (int x = -3; x <= 3; ++x)
            if (x || y) places.push_back({x * x + y * y, x, y});
    std::ranges::sort(places);
    const auto& at = places[place % places.size()];
    return grid.at(90 + at[1] * Apart, 90 + at[2] * Apart);
}

// Sets up the war's first state: a camp, stocks and one plot for each alliance. In the nations'
// war the capitals are entered too, held by the nation in whose land they lie; nationalSeat
// searches the lots and so depends on these entries.
void settle(Server& server, World& world) {
    constexpr int Stocks[] = {0, 20000, 20000, 5000};
    size_t place = 0;
    for (const Json::Value& alliance : sample::alliances(server)) {
        const int id = alliance["id"].asInt();
        Side& side = world.sides[id];
        side.camp = seatOf(world, place++, alliance);
        for (int kind : {Food, Water, Stone}) side.resources[kind] = Stocks[kind];
        Lot& camp = world.lots[side.camp];
        camp.owner = id;
        side.lots = {side.camp};
        if (world.kind == Nations) camp.nation = camp.home = mapOf(Nations).nations[size_t(side.camp)];
    }
    for (int id = 1; world.kind == Nations && id < int(mapOf(Nations).cities.size()); ++id)
        if (isSeat(Nations, id)) world.lots[id].nation = world.lots[id].home = mapOf(Nations).nations[size_t(id)];
}

// The capital of the nation that a plot belongs to; 0: none.
int nationalSeat(const World& world, int lot) {
    // The match goes by the land on the map, not by who holds the capital at the moment. The kind
    // is tested first, so that an alliances' war doesn't load the nations' map.
    if (world.kind != Nations || lot < 1 || lot >= int(mapOf(Nations).nations.size())) return 0;
    for (const auto& [id, entry] : world.lots)
        if (isSeat(Nations, id) && mapOf(Nations).nations[size_t(id)] == mapOf(Nations).nations[size_t(lot)]) return id;
    return 0;
}

// The bonus that an alliance has from its nation's capital, in percent.
enum E_Buff { Buff_March = 1, Buff_Production };
int buffOf(const World& world, int alliance, E_Buff kind) {
    const int seat = nationalSeat(world, world.sides.at(alliance).camp);
    return seat ? attributeOfPair(world.kind, cityOf(world, seat), "CountryBuff", kind) : 0;
}

bool isCamp(const World& world, int lot) {
    const Grid grid = gridOf(world.kind);
    return std::ranges::any_of(world.sides, [&](const auto& side) { return grid.areNear(side.second.camp, lot, 1); });
}

// Alliances that nobody plays attack plots beside their own. They leave a third of the room to players, and without
// players they give up plots to make room for the next ones.
void plan(Server& server, World& world, int alliance, Side& side) {
    constexpr int AtOnce = 5, Patience = 60, Field = 1, Scenery = 10;
    if (side.lots.empty() || std::ranges::count(world.marches, alliance, &March::alliance) >= AtOnce) return;
    const Grid grid = gridOf(world.kind);
    // From the camp the step is two plots, because the plots next to a camp count as part of it
    // and are turned down by isCamp below.
    const int from = side.lots[world.dice() % side.lots.size()], reach = from == side.camp ? 2 : 1;
    // Two thirds without fractions: with a limit of 30 the alliance stops attacking at 20 plots,
    // as 20 * 3 reaches 30 * 2. From then on a plain field may be marked instead, and catchUp
    // hands it over to nobody 60 seconds later.
    if (int(side.lots.size()) * 3 >= limitOf(world, alliance) * 2) {
        const bool hasPlayers = std::ranges::any_of(world.teams, [=](const auto& teams) {
            return world.entered.contains(teams.first) && teams.second.contains(1) &&
                   teams.second.at(1).alliance == alliance;
        });
        i64& abandoned = world.lots[from].abandoned;
        if (!hasPlayers && !abandoned && from != side.camp && typeOf(world.kind, cityAt(world.kind, from)) == Field)
            abandoned = world.at + Patience;
        return;
    }
    const auto [x, y] = grid.xy(from);
    // For a remainder of 0 the subtraction wraps round in unsigned arithmetic, and the cast to int
    // makes it -1, so the steps are -1, 0 or 1 times reach. If there is no plot, target is 0 and
    // its missing city ends the attempt.
    const int near = grid.at(x + int(world.dice() % 3 - 1) * reach, y + int(world.dice() % 3 - 1) * reach);
    const int target = near ? mainOf(world, near) : 0;
    if (!cityAt(world.kind, target) || typeOf(world.kind, cityAt(world.kind, target)) == Scenery) return;
    if (isCamp(world, near)) return;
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

// A line-up for a battle, with its heroes as the battle's replay has them.
Half halfOf(Server& server, World& world, const std::string& user, int alliance, int team) {
    Half half{.user = user, .name = sample::nameOf(server, user), .alliance = alliance};
    std::vector<std::pair<int, int>> heroes;  // by place
    for (const auto& [hero, fighter] : world.fighters[user])
        if (fighter.team == team) heroes.emplace_back(fighter.place, hero);
    std::ranges::sort(heroes);
    const HeroBonus nobility = sample::bonusOfNobility(server.player(user), Nobility_GuildWar);
    for (const auto& [place, id] : heroes) {
        const Json::Value* hero = sample::heroOf(server.player(user), id);
        if (!hero) continue;
        MSG_BATTLE_HERO_INFO record = sample::heroEntry(sample::battleHero(server.player(user), *hero, place));
        for (size_t i = 0; i < nobility.size(); ++i) record.skin[i] += nobility[i];
        record.protectorLevel = 0;
        half.heroes.emplace_back(reinterpret_cast<const char*>(&record), sizeof record);
        half.strengths.push_back(world.fighters[user][id].strength);
    }
    return half;
}

// Makes the guards from the plot and its table row alone, so that a plot gets the same ones again.
// Plot 6 at level 9 has 1 + 9 / 4 = 3 guards, from places 2, 3 and 0 of the list. They also stand
// in for attackers whom nobody plays.
Half guardsOf(const World& world, int lot, int alliance) {
    Half half{.alliance = alliance};
    constexpr int Animals[] = {40008, 40004, 40002, 40006}, Guards[] = {41, 11, 51, 31};
    const int level = std::max(1, guardLevel(world, lot));
    const bool isField = typeOf(world.kind, cityAt(world.kind, lot)) == 1;
    for (int i = 0; i < std::min(1 + level / 4, 4); ++i) {
        const int place = (i + lot) % 4;
        half.heroes.push_back(sample::monster(isField ? Animals[place] : Guards[place], i + 1, level, 1, i + 1));
        half.strengths.push_back(sample::number(sample::table("City"), "Strength"));
    }
    return half;
}

// Takes the next id from the last battle before the oldest is dropped, so ids keep growing
// although the list stops at 300.
void keep(World& world, Battle battle) {
    constexpr size_t Most = 300;
    battle.id = world.battles.empty() ? 1 : world.battles.back().id + 1;
    if (world.battles.size() >= Most) world.battles.erase(world.battles.begin());
    world.battles.push_back(std::move(battle));
}

// The referee decides battles in which players take part; dice decide the others.
bool wins(Server& server, World& world, const March& march) {
    constexpr int Fight = 60;
    const Lot& lot = world.lots[march.to];
    if (march.user.empty() && lot.troops.empty()) return int(world.dice() % 100) < (lot.owner || lot.nation ? 45 : 80);
    Battle battle{.seed = u32(world.dice()), .time = world.at};
    battle.lot = march.to;
    battle.hp = attributeOf(world.kind, cityOf(world, march.to), "CityHp");
    battle.attacker = march.user.empty() ? guardsOf(world, march.to, march.alliance)
                                         : halfOf(server, world, march.user, march.alliance, march.team);
    battle.defender = guardsOf(world, march.to, lot.owner);
    if (!lot.troops.empty()) {
        const auto& [user, team] = lot.troops[0];  // at a gate or a seat, which no alliance owns, they fight for theirs
        battle.defender = halfOf(server, world, user, world.teams[user][team].alliance, team);
    }
    const sample::Verdict verdict = sample::decide({.state = Fight,
                                                    .seed = battle.seed,
                                                    .attackers = {.owner = 1, .heroes = battle.attacker.heroes},
                                                    .defenders = {.heroes = battle.defender.heroes}});
    for (const auto& [half, healths] :
         {std::pair(&battle.attacker, &verdict.attackers), {&battle.defender, &verdict.defenders}})
        for (const auto& [hero, health] : *healths)
            if (!health.left) half->fallen.insert(hero);
    // A verdict without frames decides nothing; then the attacker wins if he brought at least one
    // hero.
    battle.isWon = verdict.frames ? verdict.won : !battle.attacker.heroes.empty();
    keep(world, battle);
    return battle.isWon;
}

// Tires a line-up's heroes after a battle. The lost strength is divided among them, as reports show it.
void tire(World& world, const std::string& user, int team, bool defends, bool hasWon) {
    // The table has the attacker's loss first and the defender's second, and defends picks one as
    // 0 or 1. A loss of 50 shared by 3 heroes costs each 50 / 3 = 16. An empty line-up causes no
    // division by zero, because the loop divides only for a fighter of this team.
    const int sum = sample::numbersOf(sample::table("City"), hasWon ? "StrengthW" : "StrengthL").at(defends);
    const i64 rest = sample::number(sample::table("City"), "StrengthTime");
    std::map<int, Fighter>& fighters = world.fighters[user];
    const auto count = std::ranges::count_if(fighters, [=](const auto& entry) { return entry.second.team == team; });
    for (auto& [hero, fighter] : fighters) {
        if (fighter.team != team) continue;
        fighter.strength = std::max(fighter.strength - sum / int(count), 0);
        if (!fighter.strength) fighter.restUntil = world.at + rest;
    }
}

// Tells the alliances' members what they have lost or won. Members whom nobody plays now and then mark a plot in the
// chat.
void report(Server& server, World& world, const March& march, bool isTaken) {
    const int former = world.lots[march.to].owner;
    const bool isCity = typeOf(world.kind, cityAt(world.kind, march.to)) > 1;
    const std::string lot = std::to_string(march.to);
    const auto tell = [&](int alliance, E_News type, const std::string& about) {
        say(server, world,
            {.channel = News, .alliance = alliance, .kind = 2, .type = type, .name = about, .text = lot});
    };
    if (former) {
        const E_News ofCity = isTaken ? News_CityFallen : News_CityAttacked;
        const E_News ofPlot = isTaken ? News_Lost : News_Attacked;
        tell(former, isCity ? ofCity : ofPlot, isTaken ? "0" : "1");  // 1: the city has held out
    }
    if (!isTaken) return;
    world.points[march.user] += march.user.empty() ? 0 : attributeOf(world.kind, cityOf(world, march.to), "CityPoint");
    if (!march.user.empty()) {
        server.with(march.user, [&](sample::Client& client) { countDeed(client, world, Task_Taken); });
        return tell(march.alliance, News_Taken, sample::nameOf(server, march.user));
    }
    const Json::Value* alliance = world.dice() % 8 ? nullptr : sample::findAlliance(server, march.alliance);
    if (!alliance) return;
    for (const std::string& user : (*alliance)["members"].getMemberNames())
        if (!sample::isPlayed(server, user))
            return say(server, world,
                       {.channel = ToAlliance,
                        .alliance = march.alliance,
                        .kind = 2,
                        .user = user,
                        .name = (*alliance)["members"][user]["name"].asString(),
                        .text = lot});
}

void sendHome(Server& server, World& world, const March& march) {
    if (march.user.empty()) return;
    world.teams[march.user][march.team].isEntrusted = false;  // first, because players hear it with the march
    send(server, world,
         {.alliance = march.alliance,
          .team = march.team,
          .user = march.user,
          .type = Return,
          .from = march.to,
          .to = world.sides[march.alliance].camp});
}

// The plot gets another owner, or none, and the line-ups that held it go home.
void handOver(Server& server, World& world, int id, int alliance) {
    // Copied, because take clears the plot's troops. The alliance is looked up for each line-up,
    // since at a gate or a seat they may come from different alliances of one nation.
    const auto troops = world.lots[id].troops;
    take(world, id, alliance);
    for (const auto& [user, team] : troops)
        sendHome(server, world, {.alliance = world.teams[user][team].alliance, .team = team, .user = user, .to = id});
}

// A march turns back without a battle: a report says that the plot was safe. If there is no room for another plot, the
// player hears it at once.
void turnBack(Server& server, World& world, const March& march) {
    constexpr u8 WasSafe = 3, NoRoom = 5;
    Lot& lot = world.lots[march.to];
    sample::Client* client = server.online(march.user);
    // The plot is still safe or the alliance has no room. If both are true, the player gets the
    // report about safety, because the first branch requires that the safe time is over. A player
    // who is offline hears nothing about missing room.
    if (lot.safeUntil <= world.at && client)
        client->send(sample::Filled<MSG_RESP_GVG_OPERATE_LINE>({.result = NoRoom}));
    else if (lot.safeUntil > world.at && !march.user.empty())
        keep(world, {.time = world.at,
                     .lot = march.to,
                     .reason = WasSafe,
                     .attacker = halfOf(server, world, march.user, march.alliance, march.team)});
    lot.changed = world.at;
    tellLots(server, world, {march.to});
    sendHome(server, world, march);
}

// Settles a march at its end. A line-up joins the garrison of a plot that its side holds, while a
// garrison march whose plot was lost meanwhile goes home. After a fight the attacker goes home
// even if he has won, so a plot that was just taken has no troops.
void arrive(Server& server, World& world, const March& march) {
    Lot& lot = world.lots[march.to];
    Team* team = march.user.empty() ? nullptr : &world.teams[march.user][march.team];
    if (team) team->isAway = false;
    if (march.type == Return) {
        if (team) team->at = world.sides[march.alliance].camp;
        return;
    }
    if (isOurs(world, march.alliance, march.to)) {
        const int most = attributeOf(world.kind, cityAt(world.kind, march.to), "DefNum");
        if (team && most && int(lot.troops.size()) >= most) return sendHome(server, world, march);
        if (team) {
            team->at = march.to;
            lot.troops.emplace_back(march.user, march.team);
            lot.changed = world.at;
            tellSettled(server, world, march);
        }
        return tellLots(server, world, {march.to});
    }
    if (march.type == Garrison) return sendHome(server, world, march);
    if (lot.safeUntil > world.at || !hasRoom(world, march.alliance, march.to)) return turnBack(server, world, march);
    const int former = lot.owner;
    const bool isTaken = wins(server, world, march);
    // Kept because handOver empties the plot's list while the defenders are still needed below.
    // The order of the calls matters: wins notes the strengths from before the battle, tire lowers
    // them, and report reads the former owner, whom handOver replaces.
    const auto troops = lot.troops;
    if (team) tire(world, march.user, march.team, false, isTaken);
    if (!troops.empty()) tire(world, troops[0].first, troops[0].second, true, !isTaken);
    report(server, world, march, isTaken);
    if (isTaken) {
        handOver(server, world, march.to, march.alliance);
    } else if (!troops.empty()) {
        const auto& [user, number] = troops[0];  // the defenders' remaining strength
        const int alliance = world.teams[user][number].alliance;
        tellSettled(server, world, {.alliance = alliance, .team = number, .user = user, .to = march.to});
    }
    lot.changed = world.at;
    tellLots(server, world, {march.to});
    if (isTaken) tellOwners(server, world, march.to, former);
    sendHome(server, world, march);
}

// A march's effects are told only when players have seen it arrive, because the world lags up to a step behind.
bool isUnderWay(const World& world, const March& march) {
    // An attack with end 100 is still under way at 102 and arrives at 105, since 100 + 4 has to be
    // reached. A return arrives at the first step that reaches its end.
    return march.end + (march.type == Return ? 0 : Step + 1) > world.at;
}

// Pays the war's harvest. Clients add it by themselves; a moment later they get the true stocks.
void harvest(Server& server, World& world) {
    // passed has to hit Harvest exactly, so Harvest must be a multiple of Step. catchUp comes to
    // each moment once, which keeps the harvest from being paid twice. The true stocks follow two
    // steps, or 6 seconds, later.
    const i64 passed = world.at - world.begin;
    for (auto& [alliance, side] : world.sides) {
        if (passed == Harvest + 2 * Step) tellStocks(server, world, alliance);
        if (passed != Harvest) continue;
        const float share = float(buffOf(world, alliance, Buff_Production)) * 0.01f + 1;
        for (int kind : {Food, Water, Stone}) {
            int made = 0;
            for (int lot : side.lots) made += attributeOfPair(world.kind, cityOf(world, lot), "ResType", kind);
            side.resources[kind] += int(float(made) * share);
        }
    }
}

void settleSeats(Server& server, World& world) {
    for (auto& [id, lot] : world.lots) {
        if (!lot.heldUntil || lot.heldUntil > world.at) continue;
        lot.heldUntil = 0;
        lot.home = lot.nation;
        lot.changed = world.at;
        tellLots(server, world, {id});
    }
}

// The player's line-ups leave the map.
void withdraw(Server& server, World& world, const std::string& user) {
    // Forgets marches, garrison places and teams but leaves the fighters, so tired heroes stay
    // tired if the player comes back with another alliance. Plots remain with the alliance that
    // owns them.
    std::erase_if(world.marches, [&](const March& march) { return march.user == user; });
    std::vector<int> left;
    for (auto& [id, lot] : world.lots) {
        const size_t troops = std::erase_if(lot.troops, [&](const auto& troop) { return troop.first == user; });
        if (!troops && lot.lord != user) continue;
        if (lot.lord == user) lot.lord.clear();
        lot.changed = world.at;
        left.push_back(id);
    }
    world.teams.erase(user);
    tellLots(server, world, left);
}

// Who has left his alliance fights for it no longer.
void dismissLeavers(Server& server, World& world) {
    // The names are collected first, because withdraw erases from the teams that the loop walks
    // through. Team 1 speaks for the others, as muster gives all three the same alliance.
    std::vector<std::string> leavers;
    for (const auto& [user, teams] : world.teams) {
        const Json::Value* alliance = sample::allianceOf(server, user);
        if (!alliance || (teams.contains(1) && teams.at(1).alliance != (*alliance)["id"].asInt()))
            leavers.push_back(user);
    }
    for (const std::string& user : leavers) withdraw(server, world, user);
}

void catchUp(Server& server, World& world) {
    dismissLeavers(server, world);
    const i64 now = std::min<i64>(server.now(), world.begin + Length);
    // Stops less than a step behind the clock: from 30 with a clock of 38 it plays 33 and 36. The
    // cap on now ends the war after Length, however late somebody asks.
    while (world.at + Step <= now) {
        world.at += Step;
        std::vector<int> left;
        for (const auto& [id, lot] : world.lots)
            if (lot.abandoned && lot.abandoned <= world.at) left.push_back(id);
        for (int id : left) {
            const int former = world.lots[id].owner;
            handOver(server, world, id, 0);
            tellLots(server, world, {id});
            tellOwners(server, world, id, former);
        }
        const auto due =
            std::ranges::partition(world.marches, [&](const March& march) { return isUnderWay(world, march); });
        // Due marches are copied and erased before they are played out, because arrive sends
        // line-ups home and so adds to the same list.
        const std::vector<March> arrived(due.begin(), due.end());
        world.marches.erase(due.begin(), due.end());
        for (const March& march : arrived) arrive(server, world, march);
        settleSeats(server, world);
        harvest(server, world);
        for (auto& [alliance, side] : world.sides)
            if (world.dice() % 5 == 0) plan(server, world, alliance, side);
    }
}

// Plays a war to its end, and gives its prizes once.
void finish(Server& server, World& world) {
    // The flag is set before the last steps are played, so a second call returns at once. A
    // negative number marks a world without a war.
    if (world.number < 0 || std::exchange(world.isSettled, true)) return;
    catchUp(server, world);
    awardPrizes(server, world);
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
int sample::war::attributeOfPair(E_Kind kind, int city, const char* attribute, int key) {
    const std::map<int, int> pairs = pairsOf(cityRow(kind, city), attribute);
    return pairs.contains(key) ? pairs.at(key) : 0;
}
int sample::war::typeOf(E_Kind kind, int city) { return attributeOf(kind, city, "CityType"); }
// Types 6 to 9 are held by nations. take gives such plots no owner and enters them in no
// alliance's lots, so they need no room there, and isOurs compares nations instead.
bool sample::war::isNational(E_Kind kind, int lot) {
    const int type = typeOf(kind, cityAt(kind, lot));
    return type >= 6 && type <= 9;
}
// The last two digits of a city are its level, and the plot's own level counts when it is higher:
// city 203 on a plot of level 5 becomes 205. A camp gives 400 plus its level, whatever city the
// map has there.
int sample::war::cityOf(const World& world, int id) {
    constexpr int Camp = 400;
    const int city = cityAt(world.kind, id);
    const auto lot = world.lots.find(id);
    const auto side = lot == world.lots.end() ? world.sides.end() : world.sides.find(lot->second.owner);
    if (side != world.sides.end() && side->second.camp == id) return Camp + lot->second.level;
    return !city || lot == world.lots.end() ? city : city / 100 * 100 + std::max(city % 100, lot->second.level);
}
int sample::war::distanceLimit() { return number(table("City"), "DistanceLimit"); }

bool sample::war::isOurs(const World& world, int alliance, int lot) {
    const auto found = world.lots.find(lot);
    if (found == world.lots.end()) return false;
    if (!isNational(world.kind, lot)) return found->second.owner == alliance;
    return found->second.nation && found->second.nation == world.lots.at(world.sides.at(alliance).camp).nation;
}

// pace is the seconds for one plot: TimeB up to a distance of 5, and TimeA hundredths more for
// each plot beyond. With TimeB 10 and TimeA 50 a distance of 9 gives 10 + 4 * 50 / 100 = 12, so
// 108 seconds. The way back takes ReturnTime percent of that, but at least 5 seconds.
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

// The time that a march takes, as a share of the usual one. The client reckons alike: by the talents of the war's
// nobility, and between cities by the bonus of the nation's capital.
static float paceOf(sample::Client& client, const World& world, const March& march) {
    constexpr int MarchesFaster = 34, Field = 1;
    const int less = sample::talentsOfNobility(client.player(), Nobility_GuildWar)[MarchesFaster];
    const auto isCity = [&](int lot) { return typeOf(world.kind, cityOf(world, lot)) != Field; };
    const int buff = isCity(march.from) && isCity(march.to) ? buffOf(world, march.alliance, Buff_March) : 0;
    return (1 - float(less) / 100.f) * (1 - float(buff) * 0.01f);
}

// The stops of a way. Between nations it leads through one or two gates, which the alliance's own nation must hold.
static std::vector<int> stopsOf(const World& world, int alliance, int from, int to) {
    if (world.kind != Nations) return {from, to};
    const Map& map = mapOf(Nations);
    const int start = map.nations.at(size_t(from)), end = map.nations.at(size_t(to));
    const auto beyond = [&](int gate, int nation) {  // 0: the gate doesn't lead out of this nation
        const auto& [one, other] = map.gates.at(gate);
        return one == nation ? other : other == nation ? one : 0;
    };
    if (start == end || (map.gates.contains(to) && beyond(to, start))) return {from, to};
    std::vector<int> best, held;
    for (const auto& gate : map.gates)
        if (isOurs(world, alliance, gate.first)) held.push_back(gate.first);
    int shortest = 0;
    // A single held gate that joins both nations ends the search at once, without comparing
    // lengths; pairs of gates are compared by the time of the whole way. If no held gates connect
    // the nations, best stays empty, and callers must expect that.
    for (int first : held) {
        const int middle = beyond(first, start);
        if (middle == end) return {from, first, to};
        for (int second : held) {
            if (!middle || beyond(second, middle) != end) continue;
            const int length = secondsOf(Nations, from, first, true) + secondsOf(Nations, first, second, true) +
                               secondsOf(Nations, second, to, true);
            if (!best.empty() && length >= shortest) continue;
            best = {from, first, second, to};
            shortest = length;
        }
    }
    return best;
}

Way sample::war::wayTo(const World& world, int alliance, int from, int to) {
    constexpr int Rested = 50;  // seconds of a march that cost no strength
    const Row rules = table("City");
    Way way{.stops = stopsOf(world, alliance, from, to)};
    way.stops.erase(std::unique(way.stops.begin(), way.stops.end()), way.stops.end());  // the way may start at a gate
    for (size_t i = 0; i + 1 < way.stops.size(); ++i) {
        const int seconds = secondsOf(world.kind, way.stops[i], way.stops[i + 1], true);
        // Costs are reckoned leg by leg. With a StrengthMoveCost of 10 a leg of 60 seconds costs
        // 6, while two legs of 45 seconds cost no strength, because neither exceeds 50.
        way.water += seconds * number(rules, "MoveResCost");
        way.strength += seconds > Rested ? seconds / number(rules, "StrengthMoveCost") : 0;
    }
    return way;
}

int sample::war::scoreOf(const World& world, int alliance, bool imperial) {
    constexpr int Imperial = 3;
    const auto side = world.sides.find(alliance);
    int score = 0;
    for (int lot : side == world.sides.end() ? std::vector<int>{} : side->second.lots)
        if (!imperial || typeOf(world.kind, cityAt(world.kind, lot)) == Imperial)
            score += attributeOf(world.kind, cityOf(world, lot), "CityPoint");
    return score;
}

int sample::war::limitOf(const World& world, int alliance) {
    int limit = 0;
    for (int lot : world.sides.at(alliance).lots) limit += attributeOf(world.kind, cityOf(world, lot), "CityMax");
    return std::min(limit, number(table("City"), "GuildCityMax"));
}

bool sample::war::hasRoom(const World& world, int alliance, int lot) {
    return isNational(world.kind, lot) || int(world.sides.at(alliance).lots.size()) < limitOf(world, alliance);
}

// An alliance of 0 gives the plot up. The old owner's list is cleared before the new one is
// filled, so the plot isn't listed twice. Line-ups are just forgotten here, which is why handOver
// copies them first and sends them home.
void sample::war::take(World& world, int id, int alliance) {
    constexpr i64 Safe = 120;
    Lot& lot = world.lots[id];
    if (lot.owner) std::erase(world.sides[lot.owner].lots, id);
    lot.owner = isNational(world.kind, id) ? 0 : alliance;
    lot.troops.clear();
    lot.lord.clear();
    lot.abandoned = 0;
    lot.changed = world.at;
    lot.safeUntil = alliance ? world.at + Safe : 0;
    lot.nation = alliance ? world.lots[world.sides[alliance].camp].nation : u8(0);
    if (lot.owner) return world.sides[alliance].lots.push_back(id);
    if (!alliance) return;
    if (!isSeat(world.kind, id)) {
        lot.home = lot.nation;
        return;
    }
    lot.safeUntil = 0;  // others may fight for the seat until it is held
    // A nation that wins its own home back needs no holding time, so heldUntil is cleared.
    // Otherwise settleSeats completes the change when this time has passed, unless another capture
    // has overwritten it.
    lot.heldUntil = lot.home == lot.nation ? 0 : world.at + attributeOf(world.kind, cityOf(world, id), "HoldTime");
}

// ---- the war

int sample::war::status(const Server& server, E_Kind kind) {
    constexpr int Over = 2;
    const int phase = s_season.phase(server);
    // 0 means that the war runs, 1 that its sign-up is open and 2 that the other kind has its
    // turn. Phase 11 gives 0 for kind 1 and 2 for kind 0.
    return phase / PerKind == kind ? phase % PerKind == Running ? 0 : 1 : Over;
}
bool sample::war::isOn(const Server& server, E_Kind kind) { return s_season.phase(server) / PerKind == kind; }

// Seconds until this kind's phase ends or, during the other kind's turn, until this one's sign-up
// opens. With 100 seconds of the other's sign-up left, its whole war is still to come: 100 + 1440
// = 1540.
i64 sample::war::left(const Server& server, E_Kind kind) {
    const i64 left = s_season.phaseLeft(server);
    return isOn(server, kind) || s_season.phase(server) % PerKind == Running ? left : left + Length;
}

static sample::FunctionState stateOf(const Server& server, E_Kind kind) {
    return {.state = u8(isOn(server, kind) ? 1 : 2), .seconds = left(server, kind)};
}
FUNCTION(Function_GuildWar) { return stateOf(client.server, Alliances); }
FUNCTION(Function_NationsWar) { return stateOf(client.server, Nations); }

// Counts both kinds in one row: season 7 gives 14 plus the kind. present and enlisted tell by this
// number whether what they have belongs to the current war or to an earlier one.
i64 sample::war::numberOf(const Server& server, E_Kind kind) { return s_season.number(server) * 2 + kind; }

Json::Value& sample::war::enlisted(Client& client, E_Kind kind) {
    Json::Value& entry = client.player()["war"][kind == Nations ? "nations" : "alliances"];
    const i64 number = numberOf(client.server, kind);
    if (entry["number"] != Json::Int64(number)) {
        entry = Json::objectValue;
        entry["number"] = Json::Int64(number);
    }
    return entry;
}

static std::map<std::string, World> s_worlds;  // by a mark that the server remembers

// A mark in the state leads to the live world in memory. If the mark is unknown, as after a
// restart, a new one is made and the world is restored from its stored copy; without a copy it
// starts empty.
static World& worldOf(Server& server) {
    Json::Value& kept = server.state["guildWar"];
    if (!kept.isObject()) kept = Json::objectValue;
    if (const auto known = s_worlds.find(kept["mark"].asString()); known != s_worlds.end()) return known->second;
    kept["mark"] = std::to_string(sample::dice()()) + std::to_string(s_worlds.size());
    return s_worlds[kept["mark"].asString()] = kept.isMember("world") ? restored(kept["world"]) : World{};
}

KEPT(guildWar) {
    if (server.state.isMember("guildWar")) server.state["guildWar"]["world"] = stored(worldOf(server));
}

World* sample::war::present(Server& server) {
    World& world = worldOf(server);
    const int phase = s_season.phase(server);
    if (phase % PerKind != Running) {
        finish(server, world);
        return nullptr;
    }
    const auto kind = E_Kind(phase / PerKind);
    const i64 number = numberOf(server, kind);
    if (world.number == number) return &world;
    World last = std::exchange(world, World{});
    world.kind = kind;
    world.number = number;
    // The beginning is reckoned back from the clock: with 1000 of 1440 seconds left the war began
    // 440 seconds ago, and catchUp then plays the 146 steps that fit into them.
    world.begin = world.at = server.now() + s_season.phaseLeft(server) - Length;
    world.dice.seed(u32(number) * 7919);
    ::settle(server, world);
    finish(server, last);  // it may not have been played to its end
    return &world;
}

World* sample::war::running(Server& server) {
    World* world = present(server);
    if (world) catchUp(server, *world);
    return world;
}

// Seconds left of three protections, by the world's own time. After 300 seconds they are 0, 180
// and 420 in the alliances' war, and 0, 180 and 0 in the nations' war.
std::array<i64, 3> sample::war::protection(const World& world) {
    const i64 passed = std::max<i64>(world.at - world.begin, 0);
    const auto rest = [=](i64 until) { return std::max<i64>(until - passed, 0); };
    return {rest(240), rest(480), rest(world.kind == Nations ? 240 : 720)};
}

// A plot that was taken is safe for a while. All cities are safe in the war's first minutes, by their kind; woods
// always.
bool sample::war::isSafe(const World& world, int lot) {
    enum { Imperial = 3, Town, Capital, Wood = 10 };
    const int type = typeOf(world.kind, cityAt(world.kind, lot));
    const auto found = world.lots.find(lot);
    if (type == Wood || (found != world.lots.end() && found->second.safeUntil > world.at)) return true;
    const std::array<i64, 3> safe = protection(world);
    // Type 4 goes by the first protection, type 5 by the second, type 3 and those from 6 on by the
    // third. Types below 3 have none.
    return type >= Imperial && safe[type == Town ? 0 : type == Capital ? 1 : 2] > 0;
}

// A player who has changed his alliance begins at the new one's camp.
static void muster(Server& server, World& world, const std::string& user, int alliance) {
    constexpr int Teams = 3;
    if (world.teams[user][1].alliance == alliance) return;
    withdraw(server, world, user);
    for (int team = 1; team <= Teams; ++team)
        world.teams[user][team] = {.at = world.sides[alliance].camp, .alliance = alliance};
}

// Makes the line-ups once and returns them as they are afterwards, though the alliance is checked
// on each call. If the player chose no heroes for this war, all who can fight are considered.
const std::map<int, Fighter>& sample::war::fightersOf(World& world, Client& client) {
    constexpr size_t Teams = 3, Each = 5;
    if (const Json::Value* alliance = allianceOf(client))
        muster(client.server, world, client.user, (*alliance)["id"].asInt());
    std::map<int, Fighter>& fighters = world.fighters[client.user];
    if (!fighters.empty()) return fighters;
    std::vector<std::pair<int, int>> heroes;
    const Json::Value& chosen = enlisted(client, world.kind)["heroes"];
    for (const Json::Value& hero : client.player()["heroes"])
        if (!number(infoOfHero(hero), "UnFight") &&
            (!chosen.size() || std::ranges::find(chosen, hero["id"]) != chosen.end()))
            heroes.emplace_back(-levelOfHero(hero), hero["id"].asInt());
    // Levels were negated, so the highest comes first and, among equals, the lowest id. Of two
    // forms with the same mark the one with the higher level is therefore kept.
    std::ranges::sort(heroes);
    std::set<int> marks;  // of two forms of a hero only one can be in a line-up
    std::erase_if(heroes, [&](const auto& entry) {
        return !marks.insert(number(infoOfHero(*heroOf(client.player(), entry.second)), "Mark")).second;
    });
    for (size_t i = 0; i < std::min(heroes.size(), Teams * Each); ++i) {
        // With 15 heroes or more the first five form team 1 and the next five team 2. Fewer are
        // dealt in turn to keep the teams even: 7 heroes go to teams 1, 2, 3, 1, 2, 3, 1, at
        // places 1, 1, 1, 2, 2, 2, 3.
        const size_t team = heroes.size() >= Teams * Each ? i / Each : i % Teams,
                     place = heroes.size() >= Teams * Each ? i % Each : i / Teams;
        fighters[heroes[i].second] = {
            .team = int(team) + 1, .place = int(place) + 1, .strength = number(table("City"), "Strength")};
    }
    // These heroes wait until the player arranges them.
    for (size_t i = Teams * Each; i < heroes.size() && chosen.size(); ++i)
        fighters[heroes[i].second] = {.strength = number(table("City"), "Strength")};
    return fighters;
}

// Starts a march at the world's time and tells of it. It checks neither room nor safety and takes
// no water or strength; arrive judges the plot at the end, when it may have changed hands.
void sample::war::send(Server& server, World& world, March march) {
    march.id = ++world.lastMarch;
    std::vector<int> stops = wayTo(world, march.alliance, march.from, march.to).stops;
    if (stops.empty()) stops = {march.from, march.to};  // the gates were lost: home leads some path
    for (size_t i = 1; i + 1 < stops.size(); ++i) march.gates[i - 1] = stops[i];
    const bool isOutward = march.type != Return;
    float pace = 1;
    if (!march.user.empty()) server.with(march.user, [&](Client& client) { pace = paceOf(client, world, march); });
    march.end = world.at;
    for (size_t i = 0; i + 1 < stops.size(); ++i) {
        const int plain = secondsOf(world.kind, stops[i], stops[i + 1], isOutward);
        // Rounded up leg by leg: 101 seconds at a pace of 0.72 are 72.72 and become 73. A leg
        // lasts at least 1 second, or 5 on the way home.
        march.end += std::max(int(std::ceil(float(plain) * pace)), isOutward ? 1 : 5);
    }
    if (!march.user.empty()) world.teams[march.user][march.team].isAway = true;
    world.marches.push_back(march);
    tellMarch(server, world, march);
}
