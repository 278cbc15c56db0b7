// War for the Forts. A war begins at each full hour and lasts half of it; four alliances fight in it, first those of
// players. Captains defend forts where no player's line-up stands, and those of alliances that nobody plays march, too.
// An alliance whose leader nobody plays has always enrolled. Other leaders choose an hour; until then their alliance
// may fight in each war, from the present one on.
// state["fortEnrolled"]: {alliance: the season of the war that it has chosen}
// state["fortWar"]: {season, over, tick: parts of the war that are paid for, next: when captains move, video: the last
//   one's number, alliances: {id: {camp, score, attack, rally}},
//   forts: {id: {owner, attacker, ends, winner, rests, armies}}, videos: {fort: [{id, ...}]},
//   users: {user: {alliance, lineups: [{heroes: [[id, cell]], fort, target, arrives}], dead: [heroes], revivals,
//   revives, attack, points, away, opens: his map}}}
// player["fortReward"], ["fortRank"]: the places of his alliance, and of himself in it, until he is paid for them
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/TerritoryHandler.h"
#include "sample/referee/Hex.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Heaps.h"
#include "sample/server/Heroes.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;
using sample::Text;

namespace {

// Runs a war of four alliances over a square of sixteen forts. It has no thread of its own: goOn,
// called at a player's tick, compares stored times with now, settles fights, lets line-ups arrive,
// sends captains out, pays points and at last calls finish. The state is shared by all through
// war(), which keeps returning the same war until finish marks it as over. The requests below
// check and change a player's line-ups, and storm decides a fight at once but stores its end, so
// that the result takes effect when the videos have been shown.
enum E_Phase { Enrolling = 1, Running = 3 };
const sample::Season s_season({{Running, 6}, {Enrolling, 6}});  // of five minutes each
constexpr int State = 36, Ground = 16, MapNumber = 1, Alliances = 4, LineUps = 3, MostHeroes = 6;
// Both in seconds: a fort that has just been taken can't be attacked for Rest, and holders get
// points once per MinutePart, which is six times a minute.
constexpr i64 Rest = 10, MinutePart = 10;

Row rules() { return sample::table("ConsortiaTerritory"); }

// ---- the map: sixteen forts in a square, with a camp in each corner

constexpr int Side = 4, Camps[] = {1, 16, 4, 13};
// Forts count from 1, row by row: fort f lies in column (f - 1) % 4 and row (f - 1) / 4, so 6 is
// in the second column of the second row.
bool isFort(int fort) { return fort >= 1 && fort <= Side * Side; }
bool isCamp(int fort) { return std::ranges::count(Camps, fort) > 0; }
bool areJoined(int a, int b) {
    const int dx = abs((a - 1) % Side - (b - 1) % Side), dy = abs((a - 1) / Side - (b - 1) / Side);
    // Neighbours share a side: 6 and 10 do, while 4 and 5 don't, as one ends a row and the other
    // begins the next. The range must be checked, because 0, a line-up without a fort, would
    // otherwise count as joined to 1.
    return isFort(a) && isFort(b) && dx + dy == 1;
}
int valueOf(int fort) {  // points for each part of a minute
    const int x = (fort - 1) % Side, y = (fort - 1) / Side;
    // The four forts in the middle, 6, 7, 10 and 11, bring 4 points, the others 2. Camps bring
    // none, so an alliance that holds just its camp doesn't score.
    return isCamp(fort) ? 0 : (x == 1 || x == 2) && (y == 1 || y == 2) ? 4 : 2;
}

// ---- the war

// The present war. It stays until its places are settled, even if no player was there at its end.
Json::Value& war(Server& server) {
    Json::Value& war = server.state["fortWar"];
    // A war that somebody joined stays even when its season has passed, until it's over. Without
    // this the next season could replace it before finish had read its places.
    return !war["alliances"].empty() && !war["over"].asBool() ? war : s_season.kept(server, war);
}
// False as soon as the war is over, even if an early victory leaves time in the phase.
bool isRunning(Server& server) { return s_season.phase(server) == Running && !war(server)["over"].asBool(); }

u32 allianceIdOf(Client& client) {
    const Json::Value* alliance = sample::allianceOf(client);
    return alliance ? (*alliance)["id"].asUInt() : 0;
}

// In season 100 this gives 100 while the war runs and 101 once it's over.
i64 nextWar(Server& server) { return s_season.number(server) + !isRunning(server); }  // or the present war
i64 warAt(Server& server, int hour) {
    constexpr int Hours = 24;
    const i64 next = nextWar(server);
    // Steps from the next war to the first one at the given hour, at most 23 later. From war 100,
    // at hour 100 % 24 = 4, hour 2 gives (2 - 4 + 24) % 24 = 22 and so war 122; hour 4 gives 100
    // itself.
    return next + (hour - next % Hours + Hours) % Hours;
}

bool hasEnrolled(Server& server, const Json::Value& alliance) {
    const std::string id = std::to_string(alliance["id"].asUInt());
    // A chosen war counts while it's still to come or running. Once it's over, nextWar has passed
    // its number and the leader can choose again.
    return !sample::isPlayed(server, sample::leaderOf(alliance)) ||
           server.state["fortEnrolled"].get(id, 0).asInt64() >= nextWar(server);
}

// This and the next two add an empty entry if there is none. Code that mustn't create one, above
// all in "users" or "alliances", has to ask isMember first, since an entry there counts as taking
// part.
Json::Value& fortOf(Server& server, int fort) { return war(server)["forts"][std::to_string(fort)]; }
Json::Value& sideOf(Server& server, u32 alliance) { return war(server)["alliances"][std::to_string(alliance)]; }
Json::Value& own(Client& client) { return war(client.server)["users"][client.user]; }
// Played means that a player has entered this war for the alliance. Captains march for the others,
// and join may replace them.
bool isPlayedHere(Server& server, const std::string& alliance) {
    return std::ranges::any_of(war(server)["users"], [&](const Json::Value& user) {
        return std::to_string(user["alliance"].asUInt()) == alliance;
    });
}

// An alliance joins the war. The strongest are in it from the start; one that nobody plays makes room for a player's.
bool join(Server& server, u32 id) {
    Json::Value& all = war(server)["alliances"];
    const std::string name = std::to_string(id);
    if (all.isMember(name)) return true;
    // Whoever enters first fills the war: up to three of the strongest alliances that have
    // enrolled, and his own in the first camp.
    if (all.empty()) {
        std::vector<std::pair<i64, std::string>> strongest;
        // The power is stored negative, so that plain ascending order puts the strongest first.
        for (const Json::Value& alliance : sample::alliances(server))
            if (alliance["id"].asUInt() != id && hasEnrolled(server, alliance))
                strongest.emplace_back(-sample::powerOf(alliance), std::to_string(alliance["id"].asUInt()));
        std::ranges::sort(strongest);
        // Camps[0] is kept for the alliance that joins, so three others at most are placed, in the
        // camps from Camps[1] on.
        for (size_t i = 0; i + 1 < Alliances && i < strongest.size(); ++i) {
            all[strongest[i].second]["camp"] = Camps[i + 1];
            fortOf(server, Camps[i + 1])["owner"] = u32(std::stoul(strongest[i].second));
        }
        all[name]["camp"] = Camps[0];
        fortOf(server, Camps[0])["owner"] = id;
        return true;
    }
    for (const std::string& other : all.getMemberNames()) {
        if (isPlayedHere(server, other)) continue;
        // The newcomer takes over the whole entry, with camp, score and attack, so the war goes on
        // as it stood.
        all[name] = all[other];
        all.removeMember(other);
        // The forts have to follow, the winner of a running fight too. Otherwise that fight would
        // later hand its fort to an alliance that is no longer in the war.
        for (Json::Value& fort : war(server)["forts"])
            for (const char* side : {"owner", "attacker", "winner"})
                if (fort[side].asUInt() == std::stoul(other)) fort[side] = id;
        return true;
    }
    // Players fight for each of the sides already, so there's no room.
    return false;
}

// ---- messages to players

bool mayFight(Client& client) {
    const Json::Value* alliance = sample::allianceOf(client);
    return alliance && isRunning(client.server) && hasEnrolled(client.server, *alliance);
}

void tellTime(Client& client) {
    Server& server = client.server;
    const bool fights = mayFight(client);
    // For a player who can't take part in the running war, the time to the next season counts and
    // not the end of this phase.
    const i64 left = s_season.phase(server) == Running && !fights ? s_season.left(server) : s_season.phaseLeft(server);
    Filled<MSG_RESP_TERRITORY_TIME> time({.isThere = 1, .seconds = u32(left)});
    time->reward = u16(client.player()["fortReward"].asUInt());
    size_t slot = 0;
    for (int hour : sample::numbersOf(rules(), "OpenAt")) {
        // The number starts from the three other sides: an hour that nobody has chosen shows 3,
        // one that two alliances have chosen shows 5.
        const Json::Value war = Json::Int64(warAt(server, hour));
        time->enrolled.at(slot++) = u16(Alliances - 1 + std::ranges::count(server.state["fortEnrolled"], war));
    }
    if (fights) client.send(time);  // first without a stage, so that the client also reminds of the next enrolment
    time->stage = fights ? Running : Enrolling;
    client.send(time);
}

void toAll(Server& server, const Message& message) {
    // Just those who have entered this war get the message; the others online have no use for the
    // forts' changes.
    for (Client* player : server.players())
        if (war(server)["users"].isMember(player->user)) player->send(message);
}

MsgTerritoryFort told(Server& server, int id) {
    // A fort that has not been touched yet reads as owner 0 and no times, which is a quiet fort
    // held by its own guard.
    const Json::Value& fort = fortOf(server, id);
    const i64 now = server.now();
    return {.id = u8(id),
            .inBattle = fort["ends"].asInt64() > now,
            .countdown = u8(std::clamp<i64>(fort["rests"].asInt64() - now, 0, 60)),
            .attacker = fort["attacker"].asUInt(),
            .owner = fort["owner"].asUInt()};
}

void tellFort(Server& server, int fort) {
    toAll(server, Filled<MSG_RESP_TERRITORY_UPDATE_FORT>({.fort = told(server, fort)}));
}

void tellScores(Client& client) {
    Filled<MSG_RESP_TERRITORY_BATTLEFIELDINFO> told;
    size_t place = 0;
    const Json::Value& all = war(client.server)["alliances"];
    for (const std::string& id : all.getMemberNames())
        told->scores(place++, {.alliance = u32(std::stoul(id)), .score = all[id]["score"].asUInt()});
    client.send(told);
}

TerritoryLineup lineUp(Server& server, const std::string& user, int index) {
    const Json::Value& kept = war(server)["users"][user]["lineups"][index];
    // 0 means that the line-up stands still. On the march at least 1 second is told, even if the
    // time is up, because the line-up has arrived only when goOn has handled it.
    const i64 arrives = kept["arrives"].asInt64();
    TerritoryLineup told{.index = u8(index),
                         .fort = u8(kept["fort"].asUInt()),
                         .target = u8(kept["target"].asUInt()),
                         .seconds = arrives ? u16(std::max<i64>(arrives - server.now(), 1)) : u16(0)};
    for (const Json::Value& entry : kept["heroes"]) {
        // The line-up keeps just a hero's id and cell. If the player no longer has the hero, the
        // base id is told as 0.
        const Json::Value* hero = sample::heroOf(server.player(user), entry[0].asInt());
        told.heroes.at(told.count++) = {.baseId = hero ? u16((*hero)["base"].asUInt()) : u16(0),
                                        .hero = u8(entry[0].asUInt()),
                                        .cell = u8(entry[1].asUInt())};
    }
    return told;
}

// The pets of a line-up's heroes.
TerritoryPetLineup petsOf(Server& server, const std::string& user, int index) {
    // A pet knows its hero but not the other way round, so the player's pets are searched for each
    // hero of the line-up. The list stops at six, the room it has.
    TerritoryPetLineup told{.index = u8(index)};
    const Json::Value& player = server.player(user);
    for (const Json::Value& hero : war(server)["users"][user]["lineups"][index]["heroes"])
        for (const std::string& pet : player["pets"].getMemberNames())
            if (player["pets"][pet]["hero"].asInt() == hero[0].asInt() && told.count < MostHeroes)
                told.pets[told.count++] = {.pet = u16(std::stoi(pet)), .hero = u8(hero[0].asUInt())};
    return told;
}

void tellLineUp(Server& server, const std::string& user, int index) {
    if (Client* client = server.online(user))
        client->send(Filled<MSG_RESP_TERRITORY_UPDATE_LINEUP>(
            {.lineup = lineUp(server, user, index), .pets = petsOf(server, user, index)}));
}

// ---- line-ups in a fight

struct Force {
    std::string user;  // "": a captain, or the fort's own guard
    // The line-up's index matters for a player's force alone. guard stays 0 except for a fort's
    // own guard; there it's the MonsterID, and the video passes it on.
    int lineup = 0, guard = 0;
    // 0 for a fort's own guard, which belongs to no side of the war.
    u32 alliance = 0;
    std::string name{};
    std::vector<std::string> heroes{};
};

// The video of a fight doesn't tell all of a pet, so heroes leave theirs at home.
std::string fighterOf(const Json::Value& player, const Json::Value& hero, int place) {
    return Message(sample::battleHero(player, hero, place, sample::Told_Levels))
        .set<u16>(offsetof(MSG_BATTLE_HERO_INFO, pet), 0)
        .bytes();
}

Force forceOf(Server& server, const std::string& user, int index) {
    const Json::Value& state = war(server)["users"][user];
    Force force{.user = user, .lineup = index, .alliance = state["alliance"].asUInt()};
    force.name = server.player(user).get("name", "Traveller").asString();
    // Cells are kept as the client sends them, 2 to 10, and a fight counts places one lower, so
    // cell 2 becomes place 1. A hero that the player no longer has is left out.
    for (const Json::Value& entry : state["lineups"][index]["heroes"])
        if (const Json::Value* hero = sample::heroOf(server.player(user), entry[0].asInt()))
            force.heroes.push_back(fighterOf(server.player(user), *hero, entry[1].asInt() - 1));
    return force;
}

Force captainOf(Server& server, u32 alliance, int fort) {
    const std::vector<std::string> folk = sample::neighbours(server);
    // The same alliance and fort lead to the same neighbour as long as the list stays the same.
    // Alliance 12 at fort 5 with 100 neighbours gives (84 + 5) % 50 = 39.
    const std::string& city = folk[(alliance * 7 + size_t(fort)) % (folk.size() / 2)];  // not the strongest
    Force force{.user = "", .alliance = alliance};
    // The name comes from the alliance's first member, while the heroes are the neighbour's.
    if (const Json::Value* all = sample::findAlliance(server, int(alliance)))
        force.name = (*(*all)["members"].begin())["name"].asString();
    // The captain brings the neighbour's first three heroes, in places 1 to 3.
    int place = 1;
    for (const Json::Value& hero : server.player(city)["heroes"])
        if (place <= 3) force.heroes.push_back(fighterOf(server.player(city), hero, place++));
    return force;
}

Force guardOf(int fort) {
    constexpr int LineUpRows = 3;
    // The more valuable forts in the middle have the second guard, the rest the first: fort 6 gets
    // 2, fort 2 gets 1.
    const int id = valueOf(fort) > 2 ? 2 : 1;
    Force force{.user = "", .guard = id};
    const Row row = sample::findRow(sample::findRow(rules(), LineUpRows, "TypeID"), id, "MonsterID");
    std::istringstream entries(row ? row->Attribute("Monster") : "");
    // An entry holds five numbers parted by commas, and entries are parted by semicolons. Without
    // a row the text is empty and so is the guard.
    for (std::string entry; std::getline(entries, entry, ';');) {
        int base = 0, level = 0, skill = 0, talent = 0, place = 0;
        sscanf(entry.c_str(), "%d,%d,%d,%d,%d", &base, &level, &skill, &talent, &place);
        // The second argument numbers the monsters from 1 in the order of the entries. The table's
        // place is 10 too high for a fight: 13 there means place 3.
        force.heroes.push_back(sample::monster(base, int(force.heroes.size()) + 1, level, skill, place - 10));
    }
    return force;
}

std::vector<Force> defendersOf(Server& server, int fort) {
    const u32 owner = fortOf(server, fort)["owner"].asUInt();
    std::vector<Force> all;
    // A fort without an owner is held by its guard alone; no player's line-up can stand there for
    // an alliance.
    if (!owner) return {guardOf(fort)};
    Json::Value& users = war(server)["users"];
    for (const std::string& user : users.getMemberNames())
        for (int i = 0; i < LineUps && users[user]["alliance"].asUInt() == owner; ++i) {
            const Json::Value& lineup = users[user]["lineups"][i];
            // A line-up keeps its old fort while it marches, so the arrival time has to be asked
            // too. It defends nothing from the moment it leaves.
            if (lineup["fort"].asInt() == fort && !lineup["arrives"].asInt64() && !lineup["heroes"].empty())
                all.push_back(forceOf(server, user, i));
        }
    // The list is thus never empty: storm has somebody to fight even if no player guards the fort.
    if (all.empty()) all.push_back(captainOf(server, owner, fort));
    return all;
}

void tellOutcome(Server& server, const Json::Value& army, size_t left, bool hasLosses) {
    enum : u8 { HasWon, HasFallen };
    constexpr u8 Unhurt = 6;
    if (left && army["isRepelled"].asBool()) return;  // it has neither won nor fallen
    if (Client* client = server.online(army["user"].asString()))
        client->send(Filled<MSG_RESP_TERRITORY_SELFARMYSTATUS>({.index = u8(army["lineup"].asUInt()),
                                                                .kind = left ? HasWon : HasFallen,
                                                                .value = hasLosses ? u8(left) : Unhurt}));
}

// What is left of an army. Fallen heroes leave the line-up once the fight has been shown.
Json::Value remaining(const Force& force) {
    Json::Value army;
    army["user"] = force.user;
    army["lineup"] = force.lineup;
    army["living"] = Json::arrayValue;
    // Offset 4 of the record holds the hero's id. keepLiving looks heroes up by the same two
    // bytes, and bury compares them with the ids in the line-up.
    for (const std::string& hero : force.heroes) army["living"].append(int(Message(hero).get<u16>(4)));
    return army;
}
void bury(Server& server, const Json::Value& army) {
    if (!war(server)["users"].isMember(army["user"].asString())) return;  // he has left his alliance meanwhile
    Json::Value& state = war(server)["users"][army["user"].asString()];
    Json::Value& lineup = state["lineups"][army["lineup"].asInt()];
    Json::Value left(Json::arrayValue);
    // Who is no longer among the living moves from the line-up to the player's dead, where he
    // waits to be revived.
    for (const Json::Value& entry : lineup["heroes"])
        std::ranges::count(army["living"], entry[0]) ? left.append(entry) : state["dead"].append(entry[0]);
    // Has to come before the line-up is replaced, as the losses show in the length of its old
    // list.
    tellOutcome(server, army, left.size(), left.size() < lineup["heroes"].size());
    lineup["heroes"] = left;
}

void keepLiving(Force& force, const sample::Healths& healths) {
    std::erase_if(force.heroes, [&](const std::string& hero) {
        // A hero that the verdict doesn't list has fallen, just like one with no health left.
        const auto health = healths.find(Message(hero).get<u16>(4));
        return health == healths.end() || !health->second.left;
    });
}

// The attackers fight one line-up after the other, until one side has nobody left or they haven't won in time: then
// those who still stand go home. The fight ends when its video has been shown.
void storm(Server& server, Force attackers, int fort) {
    constexpr i64 Pause = 4;
    Json::Value& state = fortOf(server, fort);
    // The defenders are fixed here. A line-up that reaches the fort while the videos are shown
    // stands there but doesn't join this fight.
    std::vector<Force> defenders = defendersOf(server, fort);
    // The videos of the fort's last fight are dropped, so watchers find those of the present one
    // alone.
    Json::Value& videos = war(server)["videos"][std::to_string(fort)] = Json::arrayValue;
    // Starts at 1 and not 0, so that the fight's end lies ahead of now even if no duel takes
    // place.
    i64 seconds = 1;
    const auto credit = [&](const Force& force, int beaten) {
        if (!force.alliance) return;  // a fort's own guard must not become one of the war's sides
        Json::Value& alliance = sideOf(server, force.alliance);
        sample::addTo(alliance["attack"], beaten);
        if (force.user.empty()) return;
        Json::Value& user = war(server)["users"][force.user];
        sample::addTo(user["attack"], beaten);
        // Three heroes beaten add 3 to the attack of the alliance and of the player, and 30 to the
        // player's points.
        sample::addTo(user["points"], 10 * beaten);
    };
    // Heroes may be gone since the line-up set out. An empty force is repelled without a duel.
    bool isRepelled = attackers.heroes.empty();
    for (size_t next = 0; next < defenders.size() && !isRepelled; ++next) {
        Force& defender = defenders[next];
        // Runs from 1 to 60000 and then starts at 1 again, so the number fits the 16 bits it's
        // sent in, and 0 stays free for a watcher who has seen nothing yet.
        const int id = war(server)["video"].asInt() % 60000 + 1;
        war(server)["video"] = id;
        const sample::Duel duel{.state = State,
                                .map = Ground,
                                .seed = u32(sample::dice()()),
                                .attackers = {.owner = id, .heroes = attackers.heroes},
                                .defenders = {.owner = -id, .heroes = defender.heroes}};
        const sample::Verdict verdict = sample::decide(duel);
        // A draw on time counts like a defeat: without a clear win the attackers don't go on to
        // the next defender.
        isRepelled = !verdict.won;
        if (verdict.attackers.empty()) break;  // the referee has gone, and nobody has fought
        Json::Value& video = videos.append(Json::objectValue);
        video["id"] = id;
        // The seed is kept with both sides' heroes, as a watcher is sent these and no recorded
        // course of the fight.
        video["seed"] = duel.seed;
        video["won"] = verdict.won;
        video["frames"] = verdict.frames;
        video["attacker"] = attackers.alliance;
        video["defender"] = defender.alliance;
        video["attackerName"] = attackers.name;
        video["defenderName"] = defender.name;
        video["guard"] = defender.guard;
        // Counts the present defender too: with three line-ups the first video says 3 and the last
        // 1.
        video["left"] = u32(defenders.size() - next);
        video["attackers"] = referee::hexListOf(attackers.heroes);
        video["defenders"] = referee::hexListOf(defender.heroes);
        // The verdict counts 30 frames to a second, and a pause follows each video. 900 frames
        // take 30 + 4 seconds, so the first video ends 35 seconds from now and the next begins
        // there.
        seconds += verdict.frames / 30 + Pause;
        video["ends"] = Json::Int64(server.now() + seconds);
        // Taken before keepLiving shortens the lists, because the difference is what each side has
        // beaten.
        const size_t attackersBefore = attackers.heroes.size(), defendersBefore = defender.heroes.size();
        // Only the fallen are removed. The records of those who live stay as they were, so they
        // enter the next duel with the strength they had in the first.
        keepLiving(attackers, verdict.attackers);
        keepLiving(defender, verdict.defenders);
        credit(attackers, int(defendersBefore - defender.heroes.size()));
        credit(defender, int(attackersBefore - attackers.heroes.size()));
    }
    state["attacker"] = attackers.alliance;
    state["ends"] = Json::Int64(server.now() + seconds);
    // Only noted for now. settleFort makes the winner the owner when the end has passed, so the
    // map doesn't give the result away while the videos run.
    state["winner"] = isRepelled ? state["owner"].asUInt() : attackers.alliance;
    state["armies"] = Json::arrayValue;
    // Losses are kept for players' line-ups alone. Captains and guards have nothing to lose and
    // come back whole.
    if (!attackers.user.empty()) state["armies"].append(remaining(attackers))["isRepelled"] = isRepelled;
    for (const Force& defender : defenders)
        if (!defender.user.empty()) state["armies"].append(remaining(defender));
    tellFort(server, fort);
}

// ---- marches and captains

void settleFort(Server& server, int id) {
    Json::Value& fort = fortOf(server, id);
    const i64 now = server.now();
    if (fort["ends"].asInt64() && fort["ends"].asInt64() <= now) {
        // Asked before the owner is overwritten; afterwards the two would be equal.
        const bool isTaken = fort["winner"].asUInt() != fort["owner"].asUInt();
        fort["owner"] = fort["winner"];
        fort["ends"] = 0;
        fort["attacker"] = 0;
        // A fort that was held can be attacked again at once. Only a new owner gets the ten
        // seconds of rest.
        if (isTaken) fort["rests"] = Json::Int64(now + Rest);
        // Taking the list out of the fort makes sure that it's buried once. It has to happen
        // before the loop below, which looks at who is left in the line-ups.
        for (const Json::Value& army : std::exchange(fort["armies"], Json::Value())) bury(server, army);
        Json::Value& users = war(server)["users"];
        for (const std::string& user : users.getMemberNames())
            for (int i = 0; i < LineUps; ++i) {
                Json::Value& lineup = users[user]["lineups"][i];
                const bool wasThere = lineup["fort"].asInt() == id || lineup["target"].asInt() == id;
                // Touches those who stood here or came to attack. A line-up that is on its way,
                // even to this fort, is left alone.
                if (lineup["arrives"].asInt64() || !wasThere) continue;
                // A line-up without heroes loses its place and starts from the camp when it's
                // filled again. One that still has heroes but stands at a fort its alliance
                // doesn't own, such as repelled attackers, goes back to the camp. The rest stay.
                if (lineup["heroes"].empty())
                    lineup["fort"] = 0;
                else if (lineup["fort"].asInt() == id && users[user]["alliance"].asUInt() != fort["owner"].asUInt())
                    lineup["fort"] = sideOf(server, users[user]["alliance"].asUInt())["camp"];
                lineup["target"] = 0;
                tellLineUp(server, user, i);
            }
        tellFort(server, id);
    } else if (fort["rests"].asInt64() && fort["rests"].asInt64() <= now) {
        fort["rests"] = 0;
        tellFort(server, id);
    }
}

void arrive(Server& server, const std::string& user, int index) {
    Json::Value& state = war(server)["users"][user];
    Json::Value& lineup = state["lineups"][index];
    const int target = lineup["target"].asInt();
    Json::Value& fort = fortOf(server, target);
    // Cleared first, so that this arrival isn't handled again at the next tick.
    lineup["arrives"] = 0;
    // A fight or a rest closes a fort to other alliances. Its owner's line-ups may still come in.
    const bool isClosed = fort["ends"].asInt64() || fort["rests"].asInt64();
    if (isClosed && fort["owner"].asUInt() != state["alliance"].asUInt()) {
        lineup["target"] = 0;  // others were faster: the line-up stays where it was, if that is still its alliance's
        const u32 own = state["alliance"].asUInt();
        if (lineup["fort"].asInt() && fortOf(server, lineup["fort"].asInt())["owner"].asUInt() != own)
            lineup["fort"] = sideOf(server, own)["camp"];
    } else {
        // Attackers are placed at the fort before they have won. That makes isBusy hold them for
        // the fight, and settleFort sends them back to the camp if they fail.
        lineup["fort"] = target;
        if (fort["owner"].asUInt() != state["alliance"].asUInt())
            storm(server, forceOf(server, user, index), target);
        else
            lineup["target"] = 0;
    }
    tellLineUp(server, user, index);
}

// Captains attack a fort beside one of their alliance's own.
void moveCaptains(Server& server) {
    constexpr i64 Pause = 25;
    Json::Value& war = ::war(server);
    if (server.now() < war["next"].asInt64()) return;
    // The first call just sets the clock, so captains begin 25 seconds after the war does.
    const bool isFirst = !war["next"].asInt64();
    war["next"] = Json::Int64(server.now() + Pause);
    if (isFirst) return;
    std::vector<std::pair<u32, int>> marches;
    // Looks only at alliances that nobody plays; where players fight, they decide themselves where
    // to march.
    for (const std::string& id : war["alliances"].getMemberNames())
        for (int from = 1; from <= Side * Side && !isPlayedHere(server, id); ++from)
            for (int to = 1; to <= Side * Side; ++to) {
                const u32 alliance = u32(std::stoul(id));
                const Json::Value &start = fortOf(server, from), &end = fortOf(server, to);
                // Camps are left out, so an alliance can't be driven from the map by captains.
                // Forts that fight or rest are closed to them as to players.
                const bool isFree = !end["ends"].asInt64() && !end["rests"].asInt64() && !isCamp(to);
                if (areJoined(from, to) && start["owner"].asUInt() == alliance && end["owner"].asUInt() != alliance &&
                    isFree)
                    marches.emplace_back(alliance, to);
            }
    if (marches.empty()) return;
    // One march is drawn for all alliances together. A fort that borders on two of an alliance's
    // own is in the list twice and so is twice as likely.
    const auto [alliance, fort] = marches[sample::dice()() % marches.size()];
    // With fort + 1 the choice falls on another neighbour than the one captainOf gives for
    // defending this fort.
    storm(server, captainOf(server, alliance, fort + 1), fort);
}

std::vector<std::string> standing(Server& server) {
    const Json::Value& all = war(server)["alliances"];
    std::vector<std::string> ids = all.getMemberNames();
    // The score decides, then the heroes beaten. The stable sort leaves full ties in the order of
    // the ids, so repeated calls agree.
    std::ranges::stable_sort(ids, std::greater(), [&](const std::string& id) {
        return std::pair(all[id]["score"].asInt(), all[id]["attack"].asInt());
    });
    return ids;
}

// The place counts from 0 and is sent as a rank from 1. An alliance that no longer exists is told
// without name or banner.
TerritoryConsortiaRanker ranker(Server& server, const std::string& id, size_t place) {
    const Json::Value* alliance = sample::findAlliance(server, std::stoi(id));
    const Json::Value& state = war(server)["alliances"][id];
    return {.id = u32(std::stoul(id)),
            .name = Text{alliance ? (*alliance)["name"].asString() : ""},
            .attack = state["attack"].asUInt(),
            .points = state["score"].asUInt(),
            .banner = alliance ? u8((*alliance)["banner"].asUInt()) : u8(0),
            .rank = u8(place + 1)};
}

int rankOf(const Json::Value& users, const Json::Value& user) {  // the user's rank in his alliance
    const auto deeds = [](const Json::Value& one) { return std::pair(one["points"].asInt(), one["attack"].asInt()); };
    // Counts those of the same alliance who did better. Equals share a rank: with 50, 50 and 30
    // points the ranks are 1, 1 and 3.
    return 1 + int(std::ranges::count_if(users, [&](const Json::Value& one) {
               return one["alliance"].asUInt() == user["alliance"].asUInt() && deeds(one) > deeds(user);
           }));
}

std::vector<sample::Goods> rewardFor(int place, int rank) {
    enum { OfAlliances = 5, OfMembers = 6 };
    std::vector<sample::Goods> all;
    const auto add = [&](const char* reward) {
        for (const sample::Goods& goods : sample::goods(reward)) sample::addToHeap(all, goods);
    };
    // Place 0 means that nothing is owed, and then no rows are walked at all.
    for (Row group : place ? rules() : nullptr)
        for (Row row : group) {
            const int type = number(group, "TypeID");
            // The alliance's place and the player's rank in it are rewarded separately, and a
            // player gets both. An alliance's reward needs the exact place.
            if (type == OfAlliances && number(row, "GuildRank") == place) add(row->Attribute("GuildReward"));
            if (type != OfMembers) continue;
            // The section holds the first and the last rank it's for, both included: 4 and 10
            // cover rank 10 but not 11.
            const std::vector<int> ranks = sample::numbersOf(row, "PersonalRankSection");
            if (ranks.at(0) <= rank && rank <= ranks.at(1)) add(row->Attribute("PersonalReward"));
        }
    return all;
}

// Notes a reward until the player takes it. An older one that he hasn't taken comes by letter.
void owe(Server& server, const std::string& user, int place, int rank) {
    Json::Value& player = server.player(user);
    // Read from the old place and rank, so it must come before they are overwritten below. For a
    // player who has taken his reward the place is 0 and the list is empty.
    const std::vector<sample::Goods> last = rewardFor(player["fortReward"].asInt(), player["fortRank"].asInt());
    if (!last.empty())
        send(server, user,
             {.title = "War for the Forts",
              .body = "Your alliance has kept your reward for the last war.",
              .goods = sample::written(last)});
    player["fortReward"] = place;
    player["fortRank"] = rank;
}

void finish(Server& server) {
    Json::Value& war = ::war(server);
    // True if the war's season had passed before a player's tick reached it. Rewards are still
    // noted then, but the result and the time aren't sent.
    const bool isLate = war["season"].asInt64() != s_season.number(server);
    // The standing and the result are worked out from the war's record, so this has to be done
    // before it's marked as over.
    const std::vector<std::string> best = standing(server);
    Filled<MSG_RESP_TERRITORY_RESULT> result({.isThere = 1});
    for (size_t i = 0; i < best.size(); ++i) {
        result->rankers(ranker(server, best[i], i));
        sample::noteResult(server, std::stoi(best[i]), sample::Contest_Castles, int(i) + 1);
    }
    // A copy, because once the war is over a call of war() may replace the record while the loop
    // still needs its players.
    const Json::Value users = war["users"];
    war["over"] = true;  // from here on the next war may take this one's place
    for (const std::string& user : users.getMemberNames()) {
        const auto place = std::ranges::find(best, std::to_string(users[user]["alliance"].asUInt()));
        if (place == best.end()) continue;
        owe(server, user, int(place - best.begin()) + 1, rankOf(users, users[user]));
        Client* client = server.online(user);
        if (!client || isLate) continue;
        // Who has closed the map gets the new time, with his reward in it, but not the result.
        if (!users[user]["away"].asBool()) client->send(result);
        tellTime(*client);
    }
}

// Who has left his alliance neither fights for it any more nor has a share in its place.
void dismissLeavers(Server& server) {
    Json::Value& users = war(server)["users"];
    // The names are a copy of their own, so players can be removed while the loop runs.
    for (const std::string& user : users.getMemberNames()) {
        const Json::Value* alliance = sample::allianceOf(server, user);
        if (!alliance || (*alliance)["id"].asUInt() != users[user]["alliance"].asUInt()) users.removeMember(user);
    }
}

// Forts bring points for all the time since they last did, as nobody may have been in the game meanwhile.
void payHolders(Server& server, i64 played) {
    Json::Value& war = ::war(server);
    // After 47 seconds part is 4; if it was 1 at the last call, 3 parts are due and fort 6 brings
    // 3 * 4 = 12 points. At the first call "tick" is missing and defaults to part, so nothing is
    // paid for time before it.
    const i64 part = played / MinutePart, parts = part - war.get("tick", Json::Int64(part)).asInt64();
    war["tick"] = Json::Int64(part);
    for (int fort = 1; fort <= Side * Side; ++fort)
        if (const u32 owner = fortOf(server, fort)["owner"].asUInt(); owner && parts > 0)
            sample::addTo(sideOf(server, owner)["score"], valueOf(fort) * parts);
}

void goOn(Server& server) {
    Json::Value& war = ::war(server);
    if (war["alliances"].empty() || war["over"].asBool()) return;
    // Done first, so that the steps below neither move nor reward line-ups of players who have
    // left.
    dismissLeavers(server);
    // The war's half hour passed without a tick to end it. Marches and captains are dropped, the
    // holders are paid up to the end of the playing time and the war is finished.
    if (war["season"].asInt64() != s_season.number(server)) {
        // Nobody will settle these fights any more, so their winners get the forts now, before the
        // last points are paid.
        for (Json::Value& fort : war["forts"])
            if (fort["ends"].asInt64()) fort["owner"] = fort["winner"];
        payHolders(server, s_season.playTime());
        return finish(server);
    }
    // Forts come before arrivals: a fight whose time is up is settled first, so a line-up arriving
    // in the same tick finds the fort's new owner.
    for (int fort = 1; fort <= Side * Side; ++fort) settleFort(server, fort);
    for (const std::string& user : war["users"].getMemberNames())
        for (int i = 0; i < LineUps; ++i) {
            const i64 arrives = war["users"][user]["lineups"][i]["arrives"].asInt64();
            if (arrives && arrives <= server.now()) arrive(server, user, i);
        }
    moveCaptains(server);
    // Paid after settling and marching, so the owner of this moment gets the points for the time
    // since the last tick.
    payHolders(server, s_season.played(server));
    int most = 0;
    for (const Json::Value& alliance : war["alliances"]) most = std::max(most, alliance["score"].asInt());
    // The war ends with its phase or earlier, when an alliance reaches the score for victory.
    if (s_season.phase(server) != Running || most >= number(rules(), "VictoryScore")) finish(server);
}

}  // namespace

// ---- coming and going

ENTER(fortWar) {
    // Forgetting the stage makes the next tick tell the time again, which a newly connected client
    // needs.
    client.player().removeMember("fortStage");
    Json::Value& users = war(client.server)["users"];
    // With the connection, the client has lost the map.
    if (users.isMember(client.user)) users[client.user]["away"] = true;
}
TICK(fortWar) {
    // Each player's tick comes here, but the steps go by stored times, so a second call in the
    // same moment finds nothing left to do.
    goOn(client.server);
    if (client.toldPower < 0) return;
    // Packs alliance, phase and the right to fight into one number, to see at a glance whether one
    // of them has changed. Alliance 12 in phase 3 with the right to fight gives (120 + 3) * 2 + 1
    // = 247.
    const i64 stage = (i64(allianceIdOf(client)) * 10 + s_season.phase(client.server)) * 2 + mayFight(client);
    if (client.player()["fortStage"].asInt64() == stage) return;
    client.player()["fortStage"] = Json::Int64(stage);
    tellTime(client);
}
FUNCTION(Function_Forts) { return {.seconds = s_season.phaseLeft(client.server)}; }

ANSWER(3200) { tellTime(client); }

ANSWER(MSG_REQUEST_TERRITORYENROLL) {
    enum { Done, Already, NotYours, NoSuchTime };
    const Json::Value* alliance = sample::allianceOf(client);
    const std::vector<int> hours = sample::numbersOf(rules(), "OpenAt");
    const size_t slot = request.slot;  // from 1
    // The first reason that applies is told. The slot is checked before it's used as an index: it
    // counts from 1, so 0 is refused and the last one allowed equals the number of hours.
    const int result = !alliance || !sample::manages(client)   ? NotYours
                       : hasEnrolled(client.server, *alliance) ? Already
                       : !slot || slot > hours.size()          ? NoSuchTime
                                                               : Done;
    if (result == Done)
        client.server.state["fortEnrolled"][std::to_string((*alliance)["id"].asUInt())] =
            Json::Int64(warAt(client.server, hours[slot - 1]));
    client.send(Filled<MSG_RESP_TERRITORY_ENROLL>({.result = u8(result)}));
    // Sent after a refusal too, so a member with an outdated screen sees the present hours again.
    if (alliance)
        for (Client* member : sample::membersOnline(client.server, *alliance)) tellTime(*member);
}

static void tellMap(Client& client) {
    Server& server = client.server;
    // The alliances are read through a const reference, so a lookup below can't add a side to the
    // war.
    const Json::Value &own = ::own(client), &all = war(server)["alliances"];
    Filled<MSG_RESP_TERRITORY_ENTER> entered({.isThere = 1});
    entered->map = MapNumber;
    entered->rally = u8(all[std::to_string(allianceIdOf(client))]["rally"].asUInt());
    entered->revivals = u8(own["revivals"].asUInt());
    entered->interval = 5;
    entered->nextRevival = u32(std::max<i64>(own["revives"].asInt64() - server.now(), 0));
    for (const std::string& id : all.getMemberNames()) {
        const Json::Value* one = sample::findAlliance(server, std::stoi(id));
        entered->alliances({.id = u32(std::stoul(id)),
                            .name = Text{one ? (*one)["name"].asString() : ""},
                            .banner = one ? u8((*one)["banner"].asUInt()) : u8(0),
                            .camp = u8(all[id]["camp"].asUInt())});
    }
    for (int fort = 1; fort <= Side * Side; ++fort) entered->forts(told(server, fort));
    client.send(entered);
}

ANSWER(3204) {
    enum { NotEnrolled = 1, NoWar = 2 };
    Server& server = client.server;
    const Json::Value* alliance = sample::allianceOf(client);
    const auto refuse = [&](u8 reason) { client.send(Filled<MSG_RESP_TERRITORY_ENTER>({.result = reason})); };
    if (!alliance || !hasEnrolled(server, *alliance)) return refuse(NotEnrolled);
    // Asked before join adds the alliance. Only a new one changes the owners of forts and makes
    // the map worth sending to the others.
    const bool isNew = !war(server)["alliances"].isMember(std::to_string(allianceIdOf(client)));
    // The war must be running before join is called, which would otherwise place alliances in a
    // war that is over.
    if (!isRunning(server) || !join(server, allianceIdOf(client))) return refuse(NoWar);
    sample::lendAwakened(client, MostHeroes);
    Json::Value& own = ::own(client);
    // A player who has come over from another alliance starts afresh; line-ups, dead and points of
    // the old one don't come along.
    if (own["alliance"].asUInt() != allianceIdOf(client)) own = Json::objectValue;
    own["alliance"] = allianceIdOf(client);
    own["away"] = false;
    // Lets the first request for the scores send forts and line-ups once more, when the client's
    // map is ready to take them.
    own["opens"] = true;
    // Naming the member is enough to create it, so the record has three line-ups even before one
    // is set.
    for (int i = 0; i < LineUps; ++i) own["lineups"][i]["fort"];

    tellTime(client);
    tellMap(client);
    for (Client* player : server.players()) {  // the other players see the new owners of forts
        const bool isThere = war(server)["users"].isMember(player->user) && !::own(*player)["away"].asBool();
        if (isNew && player != &client && isThere) tellMap(*player);
    }

    Filled<MSG_RESP_TERRITORY_LINEUP_PETINFO> pets;
    Filled<MSG_RESP_TERRITORY_LINEUP> lineups({.isThere = 1});
    // Stops when the message's list is full, however many have fallen.
    for (const Json::Value& hero : own["dead"])
        if (lineups->deadCount < lineups->dead.size()) lineups->dead[lineups->deadCount++] = u8(hero.asUInt());
    for (int i = 0; i < LineUps; ++i) {
        lineups->lineups(lineUp(server, client.user, i));
        pets->lineups(petsOf(server, client.user, i));
    }
    client.send(pets);
    client.send(lineups);
    tellScores(client);
}

ANSWER(3207) {
    // The line-ups stay and go on fighting; just the map is closed. The check keeps own() from
    // adding a player who never entered.
    if (war(client.server)["users"].isMember(client.user)) own(client)["away"] = true;
}

// The client asks for the scores as soon as its map is open. Until then it has taken no changes.
ANSWER(3249) {
    Server& server = client.server;
    tellScores(client);
    const bool isThere = war(server)["users"].isMember(client.user);
    // The mark is taken away while it's read, so later requests get the scores alone.
    if (!isThere || !std::exchange(own(client)["opens"], false).asBool()) return;
    for (int fort = 1; fort <= Side * Side; ++fort)
        client.send(Filled<MSG_RESP_TERRITORY_UPDATE_FORT>({.fort = told(server, fort)}));
    for (int i = 0; i < LineUps; ++i) tellLineUp(server, client.user, i);
}

ANSWER(3222) {
    enum { Done, None = 2 };
    Json::Value& place = client.player()["fortReward"];
    const std::vector<sample::Goods> reward = rewardFor(place.asInt(), client.player()["fortRank"].asInt());
    const int result = reward.empty() ? None : Done;
    if (!result) {
        // The place is cleared before the goods are given, so the reward can't be taken a second
        // time. The list was worked out above and no longer needs it.
        place = 0;
        present(client, reward);
    }
    client.send(Filled<MSG_RESP_TERRITORY_REWARD>({.result = u8(result)}));
    if (result) tellTime(client);
}

// ---- line-ups

static bool isBusy(Client& client, int index) {  // on the march, or fighting
    const Json::Value& lineup = own(client)["lineups"][index];
    // The fort's fight counts for attackers and defenders alike, so nobody changes a line-up whose
    // losses are still to be taken off.
    return lineup["arrives"].asInt64() || fortOf(client.server, lineup["fort"].asInt())["ends"].asInt64();
}

static bool isGreat(const Json::Value* hero) {
    // A missing hero is simply not great, so callers can pass on the result of heroOf unchecked.
    return hero && Rules::IsGreat(sample::levelOfHero(*hero), number(sample::infoOfHero(*hero), "Awake"));
}

ANSWER(3208) {
    enum : u8 { Done, Changed = 5, Fights = 8 };
    const auto asked = request.as<MSG_REQUEST_TERRITORY_SET_LINEUP>();
    const u8 index = asked.index;
    const auto refuse = [&](u8 reason) {
        client.send(Filled<MSG_RESP_TERRITORY_SET_LINEUP>({.result = reason, .index = index}));
    };
    // "alliance" is written when a player enters the war, so its absence shows that he hasn't.
    if (!own(client).isMember("alliance") || index >= LineUps || !isRunning(client.server)) return refuse(Changed);
    if (isBusy(client, index)) return refuse(Fights);
    Json::Value& own = ::own(client);
    Json::Value heroes(Json::arrayValue);
    std::set<int> chosen, cells;
    // Starts with the heroes of his other line-ups, so that no hero can stand in two of them.
    for (int i = 0; i < LineUps; ++i)
        if (i != index)
            for (const Json::Value& entry : own["lineups"][i]["heroes"]) chosen.insert(entry[0].asInt());
    for (size_t i = 0; i < std::min<size_t>(asked.count, MostHeroes); ++i) {
        const int id = asked.heroes[i].hero, cell = asked.heroes[i].cell;
        // A hero must be great, alive and not chosen yet, and have a cell from 2 to 10 to himself.
        // insert returns false for a second one, which catches duplicates within the request too.
        const bool isFree = isGreat(sample::heroOf(client.player(), id)) &&
                            !std::ranges::count(own["dead"], Json::Value(id)) && chosen.insert(id).second &&
                            cell >= 2 && cell <= 10 && cells.insert(cell).second;
        // One wrong entry refuses the whole request. The new list is stored after the loop, so the
        // old line-up stays as it was.
        if (!isFree) return refuse(Changed);
        Json::Value entry(Json::arrayValue);
        entry.append(id);
        entry.append(cell);
        heroes.append(entry);
    }
    if (heroes.empty()) return refuse(Changed);
    Json::Value& lineup = own["lineups"][index];
    lineup["heroes"] = heroes;
    // A line-up that is new, or lost everybody in a fight, begins at the camp. Others keep their
    // fort when their heroes change.
    if (!lineup["fort"].asInt()) lineup["fort"] = sideOf(client.server, own["alliance"].asUInt())["camp"];
    const TerritoryLineup told = lineUp(client.server, client.user, index);
    client.send(Filled<MSG_RESP_TERRITORY_SET_LINEUP>({.index = index, .count = told.count, .heroes = told.heroes}));
}

ANSWER(3237) {}  // the client knows its pets already
ANSWER(MSG_REQUEST_TERRITORYUPDATELINEUP) {
    if (request.lineup < LineUps && own(client).isMember("alliance"))
        tellLineUp(client.server, client.user, request.lineup);
}

ANSWER(MSG_REQUEST_TERRITORYMOVE) {
    enum : u8 { Done, Refused = 5 };
    const u8 index = request.lineup, target = request.fort;
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_TERRITORY_MOVE>({.result = result, .index = index, .target = target}));
    };
    if (index >= LineUps || !own(client).isMember("alliance")) return answer(Refused);
    Json::Value& lineup = own(client)["lineups"][index];
    const bool isOwn = fortOf(client.server, target)["owner"].asUInt() == own(client)["alliance"].asUInt();
    // A foreign camp can't be attacked, while a line-up may march back to its own.
    const bool isBarred = !isOwn && isCamp(target);  // at other forts a late line-up turns back by itself
    // A march leads to the next fort only, and areJoined also turns away numbers that aren't
    // forts. Whether the target is free is decided by arrive, as that may change on the way.
    if (!isRunning(client.server) || lineup["heroes"].empty() || isBusy(client, index) || isBarred ||
        !areJoined(lineup["fort"].asInt(), target))
        return answer(Refused);
    lineup["target"] = target;
    // The old fort is kept until then, so a line-up that is turned back has a place to return to.
    lineup["arrives"] = Json::Int64(client.server.now() + Rules::FortMarch);
    answer(Done);
}

ANSWER(MSG_REQUEST_TERRITORYRALLY) {
    const u8 fort = request.fort;
    Server& server = client.server;
    const Json::Value* alliance = sample::allianceOf(client);
    // Fort 0 takes the call back. The player's alliance is read through as_const so that the
    // lookup doesn't create the member by which others tell whether he has entered.
    const bool mayCall = alliance && sample::manages(client) && (!fort || isFort(fort)) &&
                         std::as_const(own(client))["alliance"].asUInt() == allianceIdOf(client);
    if (!mayCall) return client.send(Filled<MSG_RESP_TERRITORY_RALLY>({.result = 1}));
    sideOf(server, allianceIdOf(client))["rally"] = fort;
    for (Client* member : sample::membersOnline(server, *alliance))
        member->send(Filled<MSG_RESP_TERRITORY_RALLY>({.fort = fort}));
}

ANSWER(MSG_REQUEST_TERRITORYFORTINFO) {
    Filled<MSG_RESP_TERRITORY_FORTINFO> info;
    for (int fort = 1; fort <= Side * Side; ++fort) {
        if (isCamp(fort)) continue;
        const Json::Value& videos = war(client.server)["videos"][std::to_string(fort)];
        // The end of a fight is set even if no duel took place, so the videos are asked too before
        // the first one is read.
        const bool inBattle = fortOf(client.server, fort)["ends"].asInt64() && !videos.empty();
        size_t heroes = 0;
        // Adds up all the line-ups here, or counts the captain or guard who would defend the fort
        // if it were attacked now.
        for (const Force& force : defendersOf(client.server, fort)) heroes += force.heroes.size();
        info->forts({.id = u8(fort),
                     .attackers = inBattle ? u8(videos[0]["attackers"].size()) : u8(0),
                     .defenders = u8(heroes)});
    }
    client.send(info);
}

// ---- fallen heroes. A number of revivals is free; each of these takes time to come back.

static void tellRevivals(Client& client) {
    const i64 left = own(client)["revives"].asInt64() - client.server.now();
    Filled<MSG_RESP_TERRITORY_REBIRTHINFO> told({.revivals = u8(own(client)["revivals"].asUInt())});
    told->nextRevival = u32(std::max<i64>(left, 0));
    client.send(told);
}

ANSWER(MSG_REQUEST_TERRITORYRESPAWNHERO) {
    // The first number is how many revivals are free, the second how many seconds one takes to
    // come back.
    const std::vector<int> free = sample::numbersOf(rules(), "RespawnSet");
    Json::Value& own = ::own(client);
    const int hero = request.hero, used = own["revivals"].asInt();
    const bool isPaid = request.paid;
    Json::Value left(Json::arrayValue);
    for (const Json::Value& dead : own["dead"])
        if (dead.asInt() != hero) left.append(dead);
    const bool isDead = left.size() != own["dead"].size();
    // Payment is tried last, so nobody pays for a hero who isn't dead. A paid revival leaves the
    // number of free ones alone.
    const bool revives =
        isDead && (isPaid ? pay(client, sample::Credit, number(rules(), "RespawnPurchase"), false) : used < free.at(0));
    if (revives) own["dead"] = left;
    if (revives && !isPaid) {
        own["revivals"] = used + 1;
        // The clock starts with the first one used. Later ones wait their turn and don't push the
        // running time back.
        if (!used) own["revives"] = Json::Int64(client.server.now() + free.at(1));
    }
    Filled<MSG_RESP_TERRITORY_REBIRTHHERO> answer({.result = !revives});
    for (const Json::Value& dead : own["dead"]) answer->dead(u8(dead.asUInt()));
    client.send(answer);
    tellRevivals(client);
}

ANSWER(MSG_REQUEST_TERRITORYBUYRESPAWN) {
    // The number counts revivals used, so buying some lowers it.
    Json::Value& used = own(client)["revivals"];
    const int count = request.count;
    // No more can be bought than were used, which keeps the number from falling below 0. The
    // credit is taken after that check.
    const bool isPaid = count && count <= used.asInt() &&
                        pay(client, sample::Credit, number(rules(), "RespawnPurchase") * count, false);
    if (isPaid) used = used.asInt() - count;
    client.send(Filled<MSG_RESP_TERRITORY_REBIRTHNUM_BUY>({.result = !isPaid}));
    tellRevivals(client);
}

ANSWER(3247) {
    Json::Value& own = ::own(client);
    // Gives back one revival per request and starts the time for the next from now.
    if (own["revivals"].asInt() && own["revives"].asInt64() <= client.server.now()) {
        sample::addTo(own["revivals"], -1);
        own["revives"] = Json::Int64(client.server.now() + sample::numbersOf(rules(), "RespawnSet").at(1));
    }
    tellRevivals(client);
}

// ---- fights that are watched

static std::vector<MSG_BATTLE_HERO_INFO> recordsOf(const Json::Value& side) {  // from the referee's form
    std::vector<MSG_BATTLE_HERO_INFO> heroes;
    // storm has kept the heroes as hex text, since a JSON record can't hold raw bytes reliably;
    // here they become battle records again.
    for (const Json::Value& hero : side) heroes.push_back(sample::heroEntry(referee::bytesOf(hero.asString())));
    return heroes;
}

static TerritoryHero fighter(const MSG_BATTLE_HERO_INFO& hero) {
    return {.id = u8(hero.id),
            .baseId = hero.baseId,
            .level = hero.level,
            .skillLevel = hero.skillLevel,
            .talent = hero.talent,
            .runes = hero.runes,
            .inscriptionLevel = hero.inscriptionLevel,
            .position = u8(hero.place),
            .fateLevel = hero.fateLevel,
            .protectorLevel = hero.protectorLevel,
            .topLevel = hero.topLevel,
            .campStarLevel = hero.campStarLevel,
            .soulArms = sample::armsWithSkill(hero)};
}

ANSWER(3123) {}
ANSWER(MSG_REQUEST_TERRITORYWATCH) {
    const int fort = request.fort, after = request.video;
    Filled<MSG_RESP_TERRITORY_WATCHEX> answer({.fort = u8(fort), .isFinal = true});
    const bool isOver = !fortOf(client.server, fort)["ends"].asInt64();
    const Json::Value& videos = war(client.server)["videos"][std::to_string(fort)];
    // Sends the first video after the one last seen, so a client walks through a fight by asking
    // with the number it got.
    for (const Json::Value& video : videos) {
        // A new watcher begins with the present fight.
        const bool isPast = !after && video["ends"].asInt64() <= client.server.now();
        if (video["id"].asInt() <= after || isPast) continue;
        answer->count = 1;
        TerritoryBattleVideoEx& told = answer->video;
        told.attacker = video["attacker"].asUInt();
        told.defender = video["defender"].asUInt();
        told.id = u16(video["id"].asUInt());
        told.seed = video["seed"].asUInt();
        told.attackerName(video["attackerName"].asString());
        told.defenderName(video["defenderName"].asString());
        told.npcLineup = u8(video["guard"].asUInt());
        told.attackersLeft = 1;
        told.defendersLeft = u8(video["left"].asUInt());
        Filled<MSG_RESP_TERRITORY_WATCH_HEROADDATTR> bonuses;
        bonuses->skins.video = told.id;
        // The skin is written at the present count before the hero is added, so both end up at the
        // same index in their two messages.
        for (const MSG_BATTLE_HERO_INFO& hero : recordsOf(video["attackers"])) {
            bonuses->skins.attackers.at(told.attackerCount).add = hero.skin;
            told.attackers(fighter(hero));
        }
        for (const MSG_BATTLE_HERO_INFO& hero : recordsOf(video["defenders"])) {
            bonuses->skins.defenders.at(told.defenderCount).add = hero.skin;
            told.defenders(fighter(hero));
        }
        client.send(bonuses);
        return client.send(answer);
    }
    // Reached when no video is left for this watcher. It tells him whether the fight is over or he
    // just has to wait for its end.
    answer->hasEnded = isOver;
    client.send(answer);
}

// ---- rankings

ANSWER(MSG_REQUEST_TERRITORYCONSORTIARANK) {
    const std::vector<std::string> best = standing(client.server);
    Filled<MSG_RESP_TERRITORY_CONSORTIA_RANK> answer;
    for (size_t i = 0; i < best.size(); ++i) answer->rankers(ranker(client.server, best[i], i));
    client.send(answer);
}

ANSWER(MSG_REQUEST_TERRITORYBATTLEFIELDRANK) {
    constexpr size_t PageSize = 10;
    struct Member {
        std::string user, name;
        u32 alliance;
        int attack, points;
    };
    Server& server = client.server;
    // 0 asks for the player's own alliance.
    const u32 asked = u32(request.alliance), alliance = asked ? asked : allianceIdOf(client);
    const size_t page = request.page;
    const auto membersOf = [&](u32 id) {
        std::vector<Member> members;
        if (const Json::Value* all = sample::findAlliance(server, int(id)))
            for (const std::string& user : (*all)["members"].getMemberNames()) {
                const Json::Value& state = war(server)["users"];
                // Members who haven't entered the war are listed as well, with zeros.
                const bool isHere = state.isMember(user);
                members.push_back({user, (*all)["members"][user]["name"].asString(), id,
                                   isHere ? state[user]["attack"].asInt() : 0,
                                   isHere ? state[user]["points"].asInt() : 0});
            }
        // Ordered like rankOf, by points and then by heroes beaten. Here equals get ranks one
        // after the other, as a list needs.
        std::ranges::stable_sort(members, std::greater(),
                                 [](const Member& one) { return std::pair(one.points, one.attack); });
        return members;
    };
    const std::vector<Member> members = membersOf(alliance), allies = membersOf(allianceIdOf(client));
    Filled<MSG_RESP_TERRITORY_BATTLEFIELD_RANK> answer({.page = u16(page), .total = u16(members.size())});
    const std::vector<std::string> best = standing(server);
    for (size_t i = 0; i < best.size(); ++i) answer->alliances(ranker(server, best[i], i));
    const auto told = [&](const Member& member) {
        // Asked first, so that server.player isn't called for a member without a record; he is
        // shown with an empty head.
        const bool isKnown = server.state["players"].isMember(member.user);
        return TerritorySelfRanker{.user = std::stoll(member.user),
                                   .name = Text{member.name},
                                   .attack = u32(member.attack),
                                   .points = u32(member.points),
                                   .head = isKnown ? sample::headOf(server.player(member.user)) : HeadInfo{},
                                   .alliance = member.alliance};
    };
    // Pages count from 0: with 14 members page 1 holds entries 10 to 13, sent at places 0 to 3. A
    // page past the end is empty.
    for (size_t i = page * PageSize; i < std::min(members.size(), (page + 1) * PageSize); ++i)
        answer->rankers(i - page * PageSize, told(members[i]));
    const auto self = std::ranges::find(allies, client.user, &Member::user);  // his place, whichever list he looks at
    if (self != allies.end()) {
        answer->own = told(*self);
        answer->ownRank = u16(self - allies.begin() + 1);
    }
    client.send(answer);
}
