// Territorial dispute: five players share a map of 12 x 12 cells for a match; four of them are neighbours until other
// players take their places. A player with 15 cells may found a country; the first country that lasts ends the match.
// A season's end ends all matches.
// state["dispute"]: {season, matches: [{players: {user: {cells: [codes], end: of his country, score, fallen:
//   [heroes], resets, attacks, won}}, next: when a neighbour moves, over, end: of the match}]}
// player["dispute"]: {heroes: [twenty], match: its number from 1, season, points, before, tells: the final record is
//   still to come, reports: [...], tasks: [claimed], held, won, fought}
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/PTerritoryHandler.h"
#include "sample/referee/Hex.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;
using sample::Server;
using sample::Text;

namespace {

enum E_Phase { Running = 1, Settling = 2 };
// Nineteen parts of play and one of settling make an hour. SettlingTime is that last part in
// seconds and has to change with it.
const sample::Season s_season({{Running, 19}, {Settling, 1}});  // of three minutes each
constexpr i64 SettlingTime = 180;
// A player's land stops growing at MostCells: his attacks are refused then, and a neighbour founds
// a country instead. CountryCells is both what it takes to found a country and what it takes to
// keep it.
constexpr int Size = 12, Players = 5, Fighters = 3, MostCells = 22, CountryCells = 15;
constexpr int Map = 62, State = 80, WonScore = 10, LostScore = 2;

Row rules() { return sample::table("PersonTerritory"); }
// The table's groups are told apart by type: 1 holds the dans, 4 the tasks.
Row group(int type) { return sample::findRow(rules(), type, "Type"); }

// ---- the map

int codeOf(int x, int y) { return y * 16 + x; }
// The row is in the upper four bits and the column in the lower four, both from 1 to 12. Cell (3,
// 2) is 35, and its neighbours are 34, 36, 19 and 51. A step over the edge gives a column or row
// of 0 or 13, which is refused here.
bool isCell(int code) { return (code & 15) >= 1 && (code & 15) <= Size && code >> 4 >= 1 && code >> 4 <= Size; }

// The code is compared as a signed number, the way firstCells and fight store it, because JsonCpp
// takes a signed and an unsigned value for different.
bool holds(const Json::Value& player, int code) { return std::ranges::count(player["cells"], Json::Value(code)) > 0; }

std::string ownerOf(const Json::Value& match, int code) {  // "": nobody's
    for (const std::string& user : match["players"].getMemberNames())
        if (holds(match["players"][user], code)) return user;
    return "";
}

// A cell can't be attacked while its country lies all around it.
bool isProtected(const Json::Value& player, int code) {
    // What lies outside the map counts as held. The corner cell 17 is protected as soon as 18 and
    // 33 belong to the same player, so a home in a corner has protected cells from the start.
    return std::ranges::all_of(std::array{code - 1, code + 1, code - 16, code + 16},
                               [&](int next) { return !isCell(next) || holds(player, next); });
}

Json::Value firstCells(int place) {
    // The upper left cells of five blocks, four wide and three high, in the corners and near the
    // middle; they don't overlap. Each gives 12 cells, so three more are needed for a country.
    constexpr int Homes[][2] = {{1, 1}, {9, 1}, {1, 10}, {9, 10}, {5, 5}};
    Json::Value cells(Json::arrayValue);
    for (int x = 0; x < 4; ++x)
        for (int y = 0; y < 3; ++y) cells.append(codeOf(Homes[place][0] + x, Homes[place][1] + y));
    return cells;
}

// An end of -1 means that there is no country. Otherwise it is the moment until which the country
// has to last.
Json::Value newPlayer(Json::Value cells) {
    Json::Value player;
    player["cells"] = std::move(cells);
    player["end"] = -1;
    player["score"] = 0;
    player["fallen"] = Json::arrayValue;
    return player;
}

// ---- matches

void finish(Server& server, Json::Value& match);

// Matches end with their season, even if nobody was online then.
Json::Value& dispute(Server& server) {
    // Old matches are finished before the state is handed to the new season. finish() reads the
    // season's number straight from the state, where it is still the old one at that point, and so
    // it must not be called after the change.
    Json::Value& last = server.state["dispute"];
    if (last["season"].asInt64() != s_season.number(server))
        for (Json::Value& match : last["matches"])
            if (!match["over"].asBool()) finish(server, match);
    return s_season.kept(server, last);
}
Json::Value& own(Client& client) { return client.player()["dispute"]; }

Json::Value* matchOf(Server& server, const std::string& user) {
    Json::Value& own = server.player(user)["dispute"];
    // Numbers begin at 1, so 0 stands for no match. They are counted anew in each season, which is
    // why a number from another season must not be used as an index.
    const int number = own["match"].asInt();
    if (!number || own["season"].asInt64() != s_season.number(server)) return nullptr;
    return &dispute(server)["matches"][number - 1];
}
Json::Value* matchOf(Client& client) { return matchOf(client.server, client.user); }

// The player takes over what a neighbour has built up.
int join(Server& server, const std::string& user) {
    // Unfinished matches are searched for a neighbour first, so a new match begins only when all
    // places are taken by players. The names are a copy, and the function returns right after it
    // has changed the members.
    Json::Value& matches = dispute(server)["matches"];
    for (Json::ArrayIndex i = 0; i < matches.size(); ++i)
        for (const std::string& one : matches[i]["players"].getMemberNames())
            if (!matches[i]["over"].asBool() && sample::isNeighbour(server, one)) {
                Json::Value& players = matches[i]["players"];
                // The cells are copied before the neighbour is removed along with them. Only the
                // land is handed on: score, fallen heroes and a country that was begun start anew.
                const Json::Value cells = players[one]["cells"];
                players.removeMember(one);
                players[user] = newPlayer(cells);
                return int(i) + 1;
            }
    Json::Value match;
    match["players"][user] = newPlayer(firstCells(0));
    const std::vector<std::string> folk = sample::neighbours(server);
    const int power = sample::battlePower(server.player(user));
    std::vector<std::pair<int, std::string>> near;
    // Sorted by the distance in power, then by name. For a player of power 1000, a neighbour of
    // 900 comes before one of 1300. The four nearest get the places 1 to 4; with fewer neighbours
    // the homes left over belong to nobody.
    for (const std::string& one : folk) near.emplace_back(abs(sample::battlePower(server.player(one)) - power), one);
    std::ranges::sort(near);
    for (int place = 1; place < Players && size_t(place) <= near.size(); ++place)
        match["players"][near[size_t(place) - 1].second] = newPlayer(firstCells(place));
    match["next"] = Json::Int64(server.now() + 60);
    matches.append(match);
    // The size after appending is the new match's number, counted from 1.
    return int(matches.size());
}

std::vector<std::string> standing(Server& server, const Json::Value& match) {  // the best first
    // A finished match is judged by the time of its end. Otherwise a country that was due at 500,
    // in a match that ended at 400, would begin to count later and change the places.
    const i64 time = match["over"].asBool() ? match["end"].asInt64() : server.now();
    std::vector<std::string> users = match["players"].getMemberNames();
    // Countries that have lasted come first, then more cells, then the higher score. With 16 cells
    // each, a score of 32 stands before one of 20. Counts are negated because the sort is
    // ascending.
    std::ranges::stable_sort(users, {}, [&](const std::string& user) {
        const Json::Value& player = match["players"][user];
        const bool hasCountry = player["end"].asInt64() > 0 && player["end"].asInt64() <= time;
        return std::tuple(!hasCountry, -int(player["cells"].size()), -player["score"].asInt(),
                          !sample::isNeighbour(server, user));  // who has only just come stands last
    });
    return users;
}

// ---- fighters

// The user's heroes who haven't fallen.
std::vector<int> heroesOf(Server& server, const std::string& user, const Json::Value& match) {
    std::vector<int> heroes;
    for (const Json::Value& hero : server.player(user)["dispute"]["heroes"])
        if (!std::ranges::count(match["players"][user]["fallen"], hero)) heroes.push_back(hero.asInt());
    // Used for those who have chosen no heroes for this mode, and also when all the chosen ones
    // have fallen: land is then defended by any of the player's heroes.
    if (heroes.empty())
        for (const Json::Value& hero : server.player(user)["heroes"]) heroes.push_back(hero["id"].asInt());
    return heroes;
}

// The level of natives: about that of the weakest player's heroes, so that a newcomer finds land, too.
int levelOfNatives(Server& server, const Json::Value& match, int row) {
    // Land lower on the map is harder, by one level a row, as long as no player's heroes are
    // weaker than that.
    int level = 5 + row;
    for (const std::string& user : match["players"].getMemberNames()) {
        if (sample::isNeighbour(server, user)) continue;
        const Json::Value& player = server.player(user);
        int levels = 0;
        for (const Json::Value& id : player["dispute"]["heroes"])
            if (const Json::Value* hero = sample::heroOf(player, id.asInt())) levels += sample::levelOfHero(*hero);
        // The sum is divided by the full number of heroes, so a hero who can't be found counts as
        // level 0. In row 8, players with an average of 6 lower the level from 13 to 6 + 2 = 8.
        level = std::min(level, std::max(levels / Rules::DisputeHeroes, 1) + row / 4);
    }
    return level;
}

// A cell has the same three defenders each time, so that a player fights those whom he has looked at.
sample::LineUp defendersOf(Server& server, const Json::Value& match, int code) {
    constexpr int Natives[] = {10, 20, 30, 40}, MostStars = 3, Place = 1;
    const std::string user = ownerOf(match, code);
    if (user.empty()) {
        sample::LineUp natives{.owner = 0};
        // The stars rise with each five levels up to the third: level 4 gives one, level 5 two,
        // and from level 10 on there are three.
        const int level = levelOfNatives(server, match, code >> 4), stars = std::min(1 + level / 5, MostStars);
        // The cell's code picks the natives. For cell 35 the indices are 35 % 4 = 3 and 36 % 4 =
        // 0, which at one star gives 41 and 11.
        for (int i = 0; i < 2; ++i)
            natives.heroes.push_back(sample::monster(Natives[(code + i) % 4] + stars, i + 1, level, 1, Place + i));
        return natives;
    }
    const std::vector<int> heroes = heroesOf(server, user, match);
    std::vector<int> chosen;
    // Each cell takes the next heroes of the list, beginning again at its front. With 20 heroes,
    // cell 35 begins at 105 % 20 = 5 and gets heroes 5, 6 and 7; cell 36 gets 8, 9 and 10. No hero
    // is picked twice, and without heroes the loop doesn't run.
    for (size_t i = 0; i < std::min<size_t>(heroes.size(), Fighters); ++i)
        chosen.push_back(heroes[(size_t(code) * Fighters + i) % heroes.size()]);
    return sample::lineUp(server.player(user), std::stoll(user), chosen, 0);
}

// Both sides remember a fight. The newest report comes first.
void report(Server& server, const std::string& user, const Json::Value& fight, bool hasAttacked) {
    constexpr Json::ArrayIndex Kept = 40;
    if (sample::isNeighbour(server, user)) return;
    Json::Value& reports = server.player(user)["dispute"]["reports"];
    Json::Value entry = fight;
    entry["attacked"] = hasAttacked;
    // The newest report gives the next id, so ids go on rising when old reports are dropped. The
    // replay and the pages of reports rely on that order.
    entry["id"] = reports.empty() ? 1 : reports[0]["id"].asInt() + 1;
    reports.insert(0, entry);
    if (reports.size() > Kept) reports.resize(Kept);
}

// The winner gets the land. Attackers who fall stay away until their player calls them back.
Json::Value fight(Server& server, Json::Value& match, const std::string& user, const sample::LineUp& attackers,
                  int code) {
    // The owner is looked up before the land changes hands; everything below needs the one who
    // held it when the attack began.
    const std::string owner = ownerOf(match, code);
    const sample::Duel duel{.state = State,
                            .map = Map,
                            .seed = u32(sample::dice()()),
                            .attackers = attackers,
                            .defenders = defendersOf(server, match, code)};
    const sample::Verdict verdict = sample::decide(duel);
    Json::Value& self = match["players"][user];
    // Only the attackers' losses are kept. Neighbours lose nobody, as no one would call their
    // heroes back.
    for (const auto& [hero, health] : verdict.attackers)
        if (!health.left && !sample::isNeighbour(server, user)) self["fallen"].append(hero);
    const int score = verdict.won ? WonScore : LostScore;
    sample::addTo(self["score"], score);
    if (verdict.won) {
        // The owner's list is built anew without the cell, and only then does the winner get it,
        // so a cell has one owner at most.
        Json::Value kept(Json::arrayValue);
        if (!owner.empty()) {
            for (const Json::Value& cell : match["players"][owner]["cells"])
                if (cell.asInt() != code) kept.append(cell);
            match["players"][owner]["cells"] = kept;
            // A country of 16 cells survives the loss of one; with 15 it drops to 14, and its time
            // has to be started again.
            if (kept.size() < CountryCells) match["players"][owner]["end"] = -1;  // the country has fallen apart
        }
        self["cells"].append(code);
    }
    // The entry holds all that a replay needs: the seed and both teams as they were in this fight,
    // whatever becomes of the heroes later.
    Json::Value entry;
    entry["seed"] = duel.seed;
    entry["won"] = verdict.won;
    entry["frames"] = verdict.frames;
    entry["score"] = score;
    entry["time"] = Json::Int64(server.now());
    entry["attacker"] = user;
    entry["defender"] = owner;
    // The heroes' bytes are kept as hex text, which JSON can hold; fillTeams turns them back.
    entry["attackers"] = referee::hexListOf(duel.attackers.heroes);
    entry["defenders"] = referee::hexListOf(duel.defenders.heroes);
    report(server, user, entry, true);
    // Natives have no owner, so nobody gets the defender's report.
    if (!owner.empty()) report(server, owner, entry, false);
    return entry;
}

// ---- the end

Row danOf(int points) {
    Row reached = nullptr;
    // Stops at the first dan that asks for too much, so the rows must be in rising order. With 0,
    // 100 and 250, a player of 180 points has the second. The result is null if even the first is
    // out of reach.
    for (Row dan = group(1)->FirstChildElement(); dan && number(dan, "Parameter") <= points;
         dan = dan->NextSiblingElement())
        reached = dan;
    return reached;
}

void finish(Server& server, Json::Value& match) {
    constexpr int Gains[] = {60, 30, 15, 0, -20}, Letter = 89;
    // The match is marked as over and given its end before the places are worked out, because
    // standing() judges a finished match by that end.
    match["over"] = true;
    // The last moment of play: the season's end less the time for settling. A match that is only
    // found in a later season gets this as its end, not the present time.
    const i64 latest = s_season.endOf(server.state["dispute"]["season"].asInt64()) - SettlingTime;
    match["end"] = Json::Int64(std::min(server.now(), latest));  // nobody may have been in the game then
    const std::vector<std::string> users = standing(server, match);
    for (size_t place = 0; place < users.size(); ++place) {
        // Neighbours get no points but keep their places: a player behind two of them is third and
        // gains 15.
        if (sample::isNeighbour(server, users[place])) continue;
        Json::Value& own = server.player(users[place])["dispute"];
        // Points don't fall below zero: 10 points on the fifth place become 0, not -10.
        const int before = own["points"].asInt(), points = std::max(before + Gains[std::min<size_t>(place, 4)], 0);
        // Points before and after, the place and the mark stay in the player's record, so the
        // result can be shown whenever he next opens the mode.
        own["before"] = before;
        own["points"] = points;
        own["place"] = int(place) + 1;
        own["tells"] = true;
        const Row dan = danOf(points);
        if (dan && dan->Attribute("Reward"))
            send(server, users[place],
                 {.type = Letter, .body = dan->Attribute("ID"), .goods = dan->Attribute("Reward")});
    }
}

// Each minute a neighbour attacks somebody; against each other strength decides.
void move(Server& server, Json::Value& match) {
    constexpr int Pause = 45;
    std::vector<std::string> folk, all = match["players"].getMemberNames();
    for (const std::string& user : all)
        if (sample::isNeighbour(server, user)) folk.push_back(user);
    // Set before the early returns, so that a match in which no neighbour can move isn't tried
    // again at every tick.
    match["next"] = Json::Int64(server.now() + Pause);
    if (folk.empty()) return;
    const std::string user = folk[sample::dice()() % folk.size()];
    Json::Value& self = match["players"][user];
    if (self["cells"].size() >= MostCells) {
        // A neighbour founds his country only when his land is full, and its time is set once;
        // setting it at each move would push the end away forever.
        if (self["end"].asInt64() < 0) self["end"] = Json::Int64(server.now() + number(rules(), "Time"));
        return;
    }
    std::vector<int> targets;
    // Collects the cells next to the neighbour's land. Outside the map he himself is put down as
    // the owner, which drops the cell. A cell that touches his land on several sides is listed as
    // often and is the more likely to be attacked.
    for (const Json::Value& cell : self["cells"])
        for (int next : {cell.asInt() - 1, cell.asInt() + 1, cell.asInt() - 16, cell.asInt() + 16}) {
            const std::string owner = isCell(next) ? ownerOf(match, next) : user;
            if (owner != user && (owner.empty() || !isProtected(match["players"][owner], next)))
                targets.push_back(next);
        }
    if (targets.empty()) return;
    const std::vector<int> heroes = heroesOf(server, user, match);
    const std::vector<int> chosen(heroes.begin(), heroes.begin() + std::min<long>(heroes.size(), Fighters));
    fight(server, match, user, sample::lineUp(server.player(user), std::stoll(user), chosen, 0),
          targets[sample::dice()() % targets.size()]);
}

void goOn(Server& server) {
    // The phase of settling ends every match that still runs, whether or not somebody has a
    // country.
    const bool isClosing = s_season.phase(server) == Settling;
    for (Json::Value& match : dispute(server)["matches"]) {
        if (match["over"].asBool()) continue;
        const bool isDecided = std::ranges::any_of(match["players"], [&](const Json::Value& player) {
            return player["end"].asInt64() > 0 && player["end"].asInt64() <= server.now();
        });
        // An end comes before a move, so nobody can break up a country in the same step in which
        // it wins. A match makes one move at most each time, however long ago the last one was.
        if (isClosing || isDecided)
            finish(server, match);
        else if (server.now() >= match["next"].asInt64())
            move(server, match);
    }
}

// ---- messages to the player

struct Progress {
    // The counts for the season's tasks: attacks made, attacks won, and the most cells held after
    // an attack.
    int fought, won, held;
};
Progress progressOf(Client& client) {
    const Json::Value& own = ::own(client);
    return {own["fought"].asInt(), own["won"].asInt(), own["held"].asInt()};
}

PTErritoryPlayer playerEntry(Client& client, const Json::Value& match, const std::string& user) {
    const Json::Value& player = match["players"][user];
    const i64 end = player["end"].asInt64();
    // The client gets the seconds that are left, not a time. A country due at 500 shows 40 at 460,
    // and still 1 when its time is up but the match hasn't been ended yet. In a finished match it
    // is 0.
    PTErritoryPlayer entry{
        .user = std::stoll(user),
        .end = end < 0 ? PTErritoryPlayer::HasNoCountry : i32(std::max<i64>(end - client.server.now(), 1)),
        .score = player["score"].asUInt(),
        .cellCount = u8(player["cells"].size())};
    if (match["over"].asBool()) entry.end = 0;
    for (Json::ArrayIndex i = 0; i < std::min<Json::ArrayIndex>(player["cells"].size(), MostCells); ++i)
        entry.cells[i].code = u8(player["cells"][i].asUInt());
    return entry;
}

// The answer to nearly everything in this mode: kind says which request is answered, and result
// how it went. With isAsked false the final record counts as not seen yet.
void tell(Client& client, int kind = 0, int result = 0, bool isAsked = true) {
    enum : u8 { Applying = 2, OnMap = 1 };
    Server& server = client.server;
    const Json::Value* match = matchOf(client);
    Json::Value& own = ::own(client);
    // A finished match is shown once more, with its settlement, as long as its final record is
    // still to come. After that the player is back at applying.
    const bool isOver = match && (*match)["over"].asBool(), tellsEnd = isOver && own["tells"].asBool();
    const bool isOnMap = match && (!isOver || tellsEnd), settles = s_season.phase(server) == Settling && !tellsEnd;
    const i64 left = s_season.phaseLeft(server);
    const auto progress = progressOf(client);
    Filled<MSG_RESP_PTERRITORY_SEASON_INFO> info({.end = i32(left),
                                                  .kind = u8(kind),
                                                  .state = isOnMap ? OnMap : Applying,
                                                  .settles = settles ? u16(left) : u16(0)});
    info->score = own["points"].asInt();
    info->oldScore = own["before"].asInt();
    info->figure = own["place"].asInt();
    info->taskProgress3 = progress.fought;
    info->taskProgress2 = u16(progress.won);
    info->taskProgress1 = u8(progress.held);
    info->result = u8(result);
    info->period = 3;
    info->hasData = true;
    if (!own["reports"].empty()) info->newestReport = own["reports"][0]["time"].asUInt();
    if (isOnMap)
        for (const std::string& user : standing(server, *match)) info->players(playerEntry(client, *match, user));
    // The heroes and resets matter only while the match runs; a final record goes without them.
    if (isOnMap && !isOver) {
        const Json::Value& self = (*match)["players"][client.user];
        info->resets = u8(self["resets"].asUInt());
        info->gripEnd = u32(s_season.left(server) + 2);  // nothing is asked from outside before the next season
        for (const Json::Value& hero : own["heroes"])
            info->heroes({.id = u16(hero.asUInt()), .hasFallen = std::ranges::count(self["fallen"], hero) > 0});
    }
    for (const Json::Value& task : own["tasks"]) info->tasks({.order = u8(task.asUInt()), .isClaimed = true});
    if (tellsEnd) {
        info->showsSettlement = true;
        // This list comes from the finished match, which the player's record still points to.
        sendRanking(client, {.type = 45});
    }
    client.send(info);
    // Only an answer that the player asked for uses up the final record. The message sent on
    // entering the game leaves it for later.
    if (isAsked && tellsEnd) own["tells"] = false;
}

}  // namespace

// Visits the tasks that are reached but not claimed. The letter with leftovers and the claim both
// go through here, so they agree on what is due.
template <class F>
static void eachDueTask(Client& client, F visit) {
    const auto progress = progressOf(client);
    // The group's ID is the index: 1 for cells held, 2 for victories, 3 for attacks. Other numbers
    // are brought into that range, and 0 has no progress.
    const int counted[] = {0, progress.held, progress.won, progress.fought};
    // A copy, because the visitor may add to the claimed tasks while the loop still runs.
    const Json::Value claimed = own(client)["tasks"];
    for (Row kind : group(4))
        for (Row task : kind)
            if (counted[std::clamp(number(kind, "ID"), 0, 3)] >= number(task, "Parameter") &&
                !std::ranges::count(claimed, Json::Value(number(task, "Order"))))
                visit(task);
}

LEFTOVERS(dispute, "Territorial Dispute") {
    eachDueTask(client, [&](Row task) { left += task->Attribute("Reward"); });
}

// Tasks begin anew with each season.
static void beginSeason(Client& client) {
    Json::Value& own = ::own(client);
    if (own["season"].asInt64() == s_season.number(client.server)) return;
    // The leftovers are worked out from the counts and claimed tasks that the next line removes,
    // so they have to be sent first. Points and chosen heroes aren't removed and last beyond the
    // season.
    sendLeft(client, "dispute");
    for (const char* old : {"match", "tasks", "fought", "won", "held", "tells", "reports"}) own.removeMember(old);
    own["season"] = Json::Int64(s_season.number(client.server));
}

ENTER(dispute) {
    beginSeason(client);
    if (matchOf(client)) tell(client, 0, 0, false);
}
// Each player's tick drives all matches. The time kept in a match holds back further moves, so
// more players online don't make the neighbours faster.
TICK(dispute) { goOn(client.server); }
FUNCTION(Function_Dispute) { return {}; }

ANSWER(4470) {
    beginSeason(client);
    goOn(client.server);
    const bool isReady =
        client.player()["heroes"].size() >= Rules::DisputeHeroes;  // in this mode the same hero may come twice
    // Players with too few heroes are lent some, unless they are in a match already.
    if (!matchOf(client) && !isReady) sample::lendHeroes(client, Rules::DisputeHeroes);
    tell(client);
}

ANSWER(MSG_REQUEST_PTERRITORYAPPLY) {
    enum { Applied = 1, Refused = 1 };
    beginSeason(client);
    // The set drops heroes named twice, and unknown ones are left out. Either leaves fewer than
    // the number required, and the application is refused.
    std::set<int> heroes;
    for (int hero : request.heroes())
        if (findHero(client, hero)) heroes.insert(hero);
    const Json::Value* match = matchOf(client);
    // One match at a time, but after it has ended the player may apply again in the same season.
    const bool mayApply = heroes.size() == Rules::DisputeHeroes && s_season.phase(client.server) == Running &&
                          (!match || (*match)["over"].asBool());
    if (!mayApply) return tell(client, Applied, Refused);
    Json::Value& own = ::own(client);
    own["heroes"] = Json::arrayValue;
    for (int hero : heroes) own["heroes"].append(hero);
    own["match"] = join(client.server, client.user);
    // A final record that wasn't looked at belongs to the match before and lapses.
    own.removeMember("tells");
    tell(client, Applied);
}

ANSWER(4473) {
    enum { Founded = 2, TooFew = 12 };
    Json::Value* match = matchOf(client);
    // Null without a running match, so the conditions below are tested only for somebody who is on
    // the map.
    Json::Value* self = match && !(*match)["over"].asBool() ? &(*match)["players"][client.user] : nullptr;
    // An end that is already set can't be set again, so asking twice doesn't change a country's
    // time. If the land shrinks below 15 cells before then, fight() clears the end.
    const bool mayFound = self && (*self)["end"].asInt64() < 0 && (*self)["cells"].size() >= CountryCells;
    if (mayFound) (*self)["end"] = Json::Int64(client.server.now() + number(rules(), "Time"));
    tell(client, Founded, mayFound ? 0 : TooFew);
}

// The player's fallen heroes come back.
ANSWER(MSG_REQUEST_PTERRITORYRESET) {
    enum { Reset = 3, Refused = 1 };
    const int ticket = request.item;
    const std::vector<int> costs = sample::numbersOf(rules(), "ResetCost");
    Json::Value* match = matchOf(client);
    if (!match || (*match)["over"].asBool()) return tell(client, Reset, Refused);
    Json::Value& self = (*match)["players"][client.user];
    // Answered as a success before anything is paid, so a needless request costs nothing.
    if (self["fallen"].empty()) return tell(client, Reset);  // nobody has to come back
    const size_t used = self["resets"].asUInt();
    const bool byTicket = request.kind == 1;
    // The resets used so far are the index of the price. With costs of 50 and 100, the first costs
    // 50, the second 100, and a third is refused. A reset by ticket isn't counted and leaves the
    // next price as it was.
    const bool isPaid = byTicket ? ticket == 5327 && take(client, {{GoodsKind::Item, ticket, 1}})
                                 : used < costs.size() && pay(client, sample::Diamonds, costs[used], false);
    if (!isPaid) return tell(client, Reset, Refused);
    if (!byTicket) self["resets"] = u32(used) + 1;
    // Reached only once it is paid for; all fallen heroes return together.
    self["fallen"] = Json::arrayValue;
    tell(client, Reset);
}

// ---- attacks

// Both teams of a fight, from the fight's entry.
template <class Record>
static void fillTeams(Record& record, const Json::Value& fight) {
    for (const Json::Value& hero : fight["defenders"])
        record.defenders(sample::heroEntry(referee::bytesOf(hero.asString())));
    for (const Json::Value& hero : fight["attackers"])
        record.attackers(sample::heroEntry(referee::bytesOf(hero.asString())));
}

static bool isFull(Client& client, const Json::Value& match) {
    return match["players"][client.user]["cells"].size() >= MostCells;
}

ANSWER(MSG_REQUEST_PTERRITORYATTACKPRE) {
    enum { Shown, Closed };
    const int code = request.cell;
    const Json::Value* match = matchOf(client);
    Filled<MSG_RESP_PTERRITORY_ATTACK_PRE> answer;
    answer->cell = u8(code);
    // A player whose land is full can attack no more, but may still look at who defends his own
    // cells.
    if (!match || (*match)["over"].asBool() || !isCell(code) ||
        (isFull(client, *match) && ownerOf(*match, code) != client.user)) {
        answer->result = Closed;
        return client.send(answer);
    }
    // The fight calls the same function, so the player meets those he is shown here, unless the
    // match changes in between.
    const sample::LineUp defenders = defendersOf(client.server, *match, code);
    answer->defender = defenders.owner;
    for (const std::string& hero : defenders.heroes) answer->heroes(sample::heroEntry(hero));
    client.send(answer);
}

// Returns nothing if any part of the request is wrong; a team isn't put right by leaving a hero
// out.
static std::optional<sample::LineUp> attackersOf(Client& client, const Json::Value& match,
                                                 const MSG_REQUEST_PTERRITORY_ATTACK& request) {
    sample::LineUp team{.owner = std::stoll(client.user)};
    const Json::Value &all = own(client)["heroes"], &fallen = match["players"][client.user]["fallen"];
    std::set<int> heroes, places;
    for (const auto& [id, place, _] : request.heroes()) {
        const Json::Value* hero = sample::heroOf(client.player(), id);
        const bool isFree = std::ranges::count(all, Json::Value(id)) && !std::ranges::count(fallen, Json::Value(id));
        // A hero has to be the player's, chosen for this match and not fallen, on a place below 9.
        // The two sets refuse a hero or a place that is named twice.
        if (!hero || !isFree || place >= 9 || !heroes.insert(id).second || !places.insert(place).second) return {};
        team.heroes.push_back(sample::battleHero(client.player(), *hero, place));
    }
    // An attack needs at least one hero and allows no more than three.
    if (team.heroes.empty() || request.count > Fighters) return {};
    return team;
}

ANSWER(MSG_REQUEST_PTERRITORY_ATTACK) {
    enum { Protected = 19, Refused = 25 };
    const int code = request.cell;
    Json::Value* match = matchOf(client);
    Filled<MSG_RESP_PTERRITORY_ATTACK> answer;
    const auto refuse = [&](u8 reason) {
        answer->result = reason;
        client.send(answer);
    };
    if (!match || (*match)["over"].asBool() || !isCell(code)) return refuse(Refused);
    const std::string owner = ownerOf(*match, code);
    if (owner == client.user || isFull(client, *match)) return refuse(Refused);
    // Land without an owner can't be protected, so the question is asked only where there is one.
    if (!owner.empty() && isProtected((*match)["players"][owner], code)) return refuse(Protected);
    const std::optional<sample::LineUp> team = attackersOf(client, *match, request);
    if (!team) return refuse(Refused);
    // From here on the match is changed: land, score and fallen heroes. All refusals have to come
    // before.
    const Json::Value entry = fight(client.server, *match, client.user, *team, code);
    Json::Value& own = ::own(client);
    sample::addTo(own["fought"]);
    sample::addTo(own["won"], entry["won"].asBool());
    // Keeps the highest number: after 15 cells, a fall to 13 leaves 15, and a task once reached
    // stays reached.
    own["held"] = std::max(own["held"].asInt(), int((*match)["players"][client.user]["cells"].size()));
    fillTeams(*answer, entry);
    // Natives are sent as defender 0.
    answer->defender = owner.empty() ? 0 : std::stoll(owner);
    answer->seed = entry["seed"].asUInt();
    answer->hasWon = entry["won"].asBool();
    answer->score = i16(entry["score"].asInt());
    client.send(answer);
}

ANSWER(MSG_REQUEST_PTERRITORYREPORT) {
    constexpr size_t Page = 10;
    constexpr int Natives = 194736;
    const u32 from = request.from;
    const bool isOlder = request.isOlder;
    std::vector<Json::Value> page;
    for (const Json::Value& report : own(client)["reports"]) {
        const u32 id = report["id"].asUInt();
        // Without a starting id all reports qualify, and the newest ten are sent.
        if (!from || (isOlder ? id < from : id > from)) page.push_back(report);
    }
    // Reports are listed from the newest, so the nearest newer ones are at the end. From id 20
    // with 40 reports, 40 to 21 qualify, and 30 to 21 are kept. For older ones the first ten are
    // already the nearest.
    if (page.size() > Page && from && !isOlder)
        page.erase(page.begin(), page.end() - Page);  // keeps the reports nearest to the ones shown
    page.resize(std::min(page.size(), Page));
    Filled<MSG_RESP_PTERRITORY_REPORT> answer;
    for (const Json::Value& report : page) {
        const bool hasAttacked = report["attacked"].asBool();
        // The opponent is whichever side the player wasn't on. An empty name means natives, for
        // whom a number is sent instead of a name.
        const std::string other = report[hasAttacked ? "defender" : "attacker"].asString();
        answer->reports(
            {.id = report["id"].asUInt(),
             .score = hasAttacked ? report["score"].asInt() : 0,
             .time = report["time"].asInt(),
             .opponent = Text{other.empty() ? std::to_string(Natives)
                                            : client.server.player(other).get("name", "Traveller").asString()},
             .hasAttacked = hasAttacked,
             .isRobot = other.empty(),
             .outcome = report["won"].asBool(),
             .secondOutcome = 1});
    }
    client.send(answer);
}

ANSWER(MSG_REQUEST_PTERRITORYATTACKREPLAY) {
    constexpr u8 Gone = 1;
    const u32 id = request.report;
    Filled<MSG_RESP_PTERRITORY_BATTLE_REPALY> answer;
    answer->report = id;
    const Json::Value& reports = own(client)["reports"];
    const auto found = std::ranges::find_if(reports, [=](const Json::Value& one) { return one["id"].asUInt() == id; });
    // Only the newest 40 reports are kept, so the client may ask for one that has been dropped.
    if (found == reports.end()) {
        answer->result = Gone;
        return client.send(answer);
    }
    const Json::Value& entry = *found;
    const std::string defender = entry["defender"].asString();
    fillTeams(*answer, entry);
    answer->seed = entry["seed"].asUInt();
    answer->attacker = std::stoll(entry["attacker"].asString());
    answer->defender = defender.empty() ? 0 : std::stoll(defender);
    // The entry says whether the attacker won, and the player may have been on either side. If he
    // was attacked and the attacker lost, both values are false, they are equal, and he has won.
    answer->hasWon = entry["won"].asBool() == entry["attacked"].asBool();
    client.send(answer);
}

// ---- tasks and rankings

ANSWER(MSG_REQUEST_PTERRITORYTASKREWARD) {
    enum { Done, Refused, NoRoom = 24 };
    const int order = request.order;
    // Stays so unless the task turns out to be due, which covers unknown orders, unreached tasks
    // and those already claimed.
    int result = Refused;
    eachDueTask(client, [&](Row task) {
        if (number(task, "Order") != order) return;
        const std::vector<sample::Goods> reward = sample::goods(task->Attribute("Reward"));
        result = hasRoom(client, reward) ? Done : NoRoom;
        // Done is zero, so this leaves only when there is no room. The task isn't marked then and
        // can be claimed later.
        if (result) return;
        own(client)["tasks"].append(order);
        give(client, reward);
    });
    Filled<MSG_RESP_PTERRITORY_TASK_REWARD> answer({.result = u8(result)});
    answer->task = {.order = u8(order), .isClaimed = true};
    client.send(answer);
}

// One line of a ranking: the score is the second value and the number of cells goes into the flag.
// The banner appears as soon as a country is founded, even before it has lasted.
static sample::Ranked entryOf(Server& server, const Json::Value& match, const std::string& user) {
    const Json::Value& player = match["players"][user];
    return {.name = server.player(user).get("name", "Traveller").asString(),
            .secondName = "",
            .user = std::stoll(user),
            .secondValue = player["score"].asInt(),
            .head = sample::headOf(server.player(user)),
            .flag = u8(player["cells"].size()),
            .banner = player["end"].asInt64() > 0};
}

static std::vector<sample::Ranked> matchRanking(Client& client) {
    std::vector<sample::Ranked> all;
    const Json::Value* match = matchOf(client);
    if (!match) return all;
    // The places are those of standing(), by which finish() gives out the points.
    for (const std::string& user : standing(client.server, *match)) all.push_back(entryOf(client.server, *match, user));
    return all;
}
RANKING(40) { return matchRanking(client); }
RANKING(45) { return matchRanking(client); }

// All players who fight in this season, each with the best of his matches.
RANKING(39) {
    std::vector<sample::Ranked> all;
    for (const Json::Value& match : dispute(client.server)["matches"])
        for (const std::string& user : match["players"].getMemberNames())
            all.push_back(entryOf(client.server, match, user));
    // The highest score comes first, so the pass below keeps each player's best match and drops
    // the rest. Of 62 and 40 points for the same player, 62 stays.
    std::ranges::stable_sort(all, std::greater(), &sample::Ranked::secondValue);
    std::set<i64> listed;
    std::erase_if(all, [&](const sample::Ranked& one) { return !listed.insert(one.user).second; });
    return all;
}

RANKING(38) {
    // Neighbours have no points of their own and get 25 for each step of their number: the fourth
    // has 100.
    std::vector<sample::Ranked> all = sample::ranked(client.server, [](const sample::Contender& one) {
        return sample::Score{one.neighbour ? one.neighbour * 25 : one.player["dispute"]["points"].asInt()};
    });
    for (sample::Ranked& one : all) {
        const Row dan = danOf(one.value);
        one.secondValue = one.value;
        // Players below the first dan get 0.
        one.flag = dan ? u8(number(dan, "ID")) : 0;
    }
    return all;
}
static const sample::WholeRankings s_whole({39, 40});
