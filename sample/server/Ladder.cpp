// The arena's ladder: whoever beats somebody above him changes places with him. Neighbours stand on it from the start.
// state["ladder"]: {order: [users, the best first], paid: the last day for which ranks were paid}
// player["racing"]: {left: attempts, since: when that was, day, refreshes, added: today's, foes: [users on offer],
//   team: [{hero, site}], reports: [{user, attacked, won, change, time}], owed: a rank,
//   fight: {foe, video, seed, isFriendly, begun, team: [{hero, site}],
//     places: {hero: [x, y, site]}, frames: that the client has fought}}
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/LineUps.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::battleHero;
using sample::Client;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;

namespace {

constexpr int Day = 86400, Roads = 3;
constexpr size_t TeamSize = 6, OnOffer = 5, KeptReports = 3;

int setting(const char* name) { return sample::number(sample::table("RankingNew"), name); }
Json::Value& racing(const Server& server, const std::string& user) {
    return const_cast<Server&>(server).player(user)["racing"];
}
Json::Value& racing(Client& client) { return client.player()["racing"]; }

// ---- ranks, from 1

i64 settlementOf(const Server& server) { return (server.now() - setting("StartingTime") * 60) / Day; }

Json::Value& ladder(Server& server) {
    Json::Value& ladder = server.state["ladder"];
    if (!ladder.isNull()) return ladder;
    const std::vector<std::string> weakestFirst = sample::neighbours(server);
    for (auto user = weakestFirst.rbegin(); user != weakestFirst.rend(); ++user) ladder["order"].append(*user);
    ladder["paid"] = Json::Int64(settlementOf(server));
    return ladder;
}

int rankOf(Server& server, const std::string& user) {
    const Json::Value& order = ladder(server)["order"];
    for (Json::ArrayIndex i = 0; i < order.size(); ++i)
        if (order[i] == user) return int(i) + 1;
    return 0;
}

int join(Client& client) {
    if (const int rank = rankOf(client.server, client.user)) return rank;
    ladder(client.server)["order"].append(client.user);
    return rankOf(client.server, client.user);
}

// Whoever went away in the middle of one fights no more, and whoever only prepares for one can be attacked.
bool isInDuel(Server& server, const std::string& user) {
    const Json::Value& fight = racing(server, user)["fight"];
    return server.online(user) && fight["begun"].asBool();
}

bool isOpen(const Server& server) {
    const i64 second = server.now() % Day;
    return second < setting("StartingTime") * 60 || second > setting("EndTime") * 60;
}

// ---- attempts come back one by one

sample::Regrowth attempts(Client& client) {
    Json::Value& state = racing(client);
    return {state["left"], state["since"], setting("MaxNum"), setting("AddTime"), client.server.now()};
}

Json::Value& todays(Client& client) {
    Json::Value& state = racing(client);
    if (hasNewDay(client.server, state)) state["refreshes"] = state["added"] = 0;
    return state;
}

// ---- teams

Json::Value placed(int hero, int site) {
    Json::Value place;
    place["hero"] = hero;
    place["site"] = site;
    return place;
}

// Who has set up nobody is defended by his best heroes, one of a kind.
Json::Value teamOf(const Json::Value& player) {
    if (const Json::Value& set = player["racing"]["team"]; !set.empty()) return set;
    std::vector<const Json::Value*> heroes;
    for (const Json::Value& hero : player["heroes"]) heroes.push_back(&hero);
    std::ranges::stable_sort(heroes, std::greater(),
                             [](const Json::Value* hero) { return sample::levelOfHero(*hero); });
    Json::Value team(Json::arrayValue);
    std::set<int> marks;
    for (const Json::Value* hero : heroes) {
        if (team.size() == TeamSize || !marks.insert(number(sample::infoOfHero(*hero), "Mark")).second) continue;
        team.append(placed((*hero)["id"].asInt(), int(team.size()) % Roads));
    }
    return team;
}

sample::LineUp lineUp(const Json::Value& player, const std::string& user, const Json::Value& team) {
    sample::LineUp side{.owner = std::stoll(user)};
    for (const Json::Value& place : team)
        if (const Json::Value* hero = sample::heroOf(player, place["hero"].asInt()))
            side.heroes.push_back(battleHero(player, *hero, place["site"].asInt()));
    return side;
}

// ---- what the ladder shows

void writeOpponent(Server& server, const std::string& user, Message& message, size_t at) {
    const Json::Value& player = server.player(user);
    message.set<i64>(at, std::stoll(user)).set<i32>(at + 8, sample::battlePower(player));
    message.set<i32>(at + 12, rankOf(server, user)).text(at + 20, 31, player.get("name", "Traveller").asString());
    u8 count = 0;
    for (const Json::Value& place : teamOf(player)) {
        const Json::Value* hero = sample::heroOf(player, place["hero"].asInt());
        if (!hero) continue;
        const size_t entry = at + 52 + 18 * count;
        for (Json::ArrayIndex i = 0; i < std::min((*hero)["runes"].size(), 4u); ++i)
            message.set<u16>(entry + 2 * i, u16((*hero)["runes"][i].asUInt()));
        message.set<u16>(entry + 8, u16((*hero)["base"].asUInt())).set<u8>(entry + 10, u8(sample::levelOfHero(*hero)));
        message.set<u8>(entry + 11, u8(place["site"].asUInt())).set<u8>(entry + 12, u8(sample::skillLevelOf(*hero)));
        message.set<u16>(entry + 14, u16(sample::talentOf(*hero)));
        message.set<u8>(entry + 16, u8((*hero)["inscription"].asUInt()));
        if (!count++) message.set<u16>(at + 16, u16((*hero)["base"].asUInt()));
    }
    message.set<u8>(at + 18, count);
}

void writeReports(Client& client, Message& message) {
    const Json::Value& reports = racing(client)["reports"];
    for (Json::ArrayIndex i = 0; i < reports.size(); ++i) {
        const Json::Value& report = reports[i];
        const size_t at = 840 + 56 * i;
        message.set<u32>(at, report["video"].asUInt()).set<u32>(at + 4, report["attacked"].asBool());
        message.set<u32>(at + 8, u32(client.server.now() - report["time"].asInt64()));
        message.set<i32>(at + 16, report["change"].asInt()).set<u8>(at + 52, report["won"].asBool());
        message.text(at + 20, 31, client.server.player(report["user"].asString()).get("name", "").asString());
    }
    message.set<u8>(34, u8(reports.size()));
}

// Their faces and battle powers. Duels that can be seen again know their other side by the video's number.
void tellHeads(Client& client) {
    constexpr size_t First = 24, Size = 24;
    Message heads(1074, 1008);
    u8 count = 0;
    const auto add = [&](const std::string& user, u32 video) {
        const Json::Value& player = client.server.player(user);
        const size_t at = First + Size * count++;
        heads.set<i64>(at, video ? 0 : std::stoll(user)).set<u32>(at + 8, video);
        heads.set(at + 12, sample::headOf(player)).set<i32>(at + 16, sample::battlePower(player));
    };
    for (const Json::Value& foe : racing(client)["foes"]) add(foe.asString(), 0);
    for (const Json::Value& report : racing(client)["reports"])
        add(report["user"].asString(), report["video"].asUInt());
    client.send(heads.set<u8>(16, count));
}

void tellFront(Client& client) {
    constexpr u8 Best = 3;
    Message front(1771, 296);
    const Json::Value& order = ladder(client.server)["order"];
    for (u8 i = 0; i < Best; ++i) {
        const std::string user = order[i].asString();
        const Json::Value& player = client.server.player(user);
        const size_t at = 16 + 56 * i;
        front.text(at, 31, player.get("name", "Traveller").asString()).set<i64>(at + 40, std::stoll(user));
        front.set(at + 48, sample::headOf(player));
    }
    client.send(front.set<u8>(4, Best));
}

void tellDefence(Client& client) {
    Message defence(1756, 688);
    i32 count = 0;
    for (const Json::Value& place : racing(client)["team"])
        if (const Json::Value* hero = sample::heroOf(client.player(), place["hero"].asInt())) {
            const size_t at = 16 + 112 * count++;
            defence.set<u16>(at + 8, u16((*hero)["base"].asUInt()));
            defence.set<u8>(at + 10, u8(sample::levelOfHero(*hero) - 1));
            defence.set<u8>(at + 11, u8(place["site"].asUInt())).set<u8>(at + 12, 1);
            defence.set<u16>(at + 14, u16(sample::talentOf(*hero)));
            const Message record(battleHero(client.player(), *hero, 0));  // with his pet
            defence.set<u16>(at + 24, record.get<u16>(26)).set<u16>(at + 26, record.get<u16>(26));
            defence.set<u8>(at + 13, record.get<u8>(19)).bytes().replace(at + 58, 8, record.bytes(), 40, 8);
        }
    client.send(defence.set<i32>(4, count).set<i64>(8, std::stoll(client.user)));
}

// Some of those who stand around him; the next one above always.
void chooseFoes(Client& client) {
    constexpr int Above = 10, Below = 5;
    const int rank = join(client), last = int(ladder(client.server)["order"].size());
    std::vector<int> ranks;
    for (int other = std::max(rank - Above, 1); other <= std::min(rank + Below, last); ++other)
        if (other != rank && other != rank - 1) ranks.push_back(other);
    std::ranges::shuffle(ranks, sample::dice());
    if (rank > 1) ranks.insert(ranks.begin(), rank - 1);
    Json::Value& foes = racing(client)["foes"] = Json::Value(Json::arrayValue);
    for (size_t i = 0; i < std::min(ranks.size(), OnOffer); ++i)
        foes.append(ladder(client.server)["order"][ranks[i] - 1]);
}

void tell(Client& client) {
    const int rank = join(client), left = attempts(client).count();
    if (racing(client)["foes"].empty()) chooseFoes(client);
    tellFront(client);
    tellHeads(client);
    tellDefence(client);
    Message info(1751, 1008);
    info.set<i64>(8, std::stoll(client.user)).set<i32>(16, rank);
    const i64 rests = setting("StartingTime") * 60 - client.server.now() % Day;
    info.set<i32>(20, i32(rests < 0 ? rests + Day : rests));  // until ranks are paid
    info.set<i32>(24, attempts(client).untilNext());
    info.set<u8>(29, u8(left)).set<u8>(30, u8(std::max(setting("ItemAddMax") - todays(client)["added"].asInt(), 0)));
    info.set<u8>(31, u8(std::max(setting("FreeRefresh") - todays(client)["refreshes"].asInt(), 0)));
    u8 count = 0;
    for (const Json::Value& foe : racing(client)["foes"])
        writeOpponent(client.server, foe.asString(), info, 40 + 160 * count++);
    writeReports(client, info);
    client.send(info.set<u8>(35, count));
}

// ---- rewards, once a day: the rank counts that he has when the ladder begins to rest

void settle(Server& server) {
    const i64 due = settlementOf(server);
    Json::Value& all = ladder(server);
    if (all["paid"].asInt64() >= due) return;
    all["paid"] = Json::Int64(due);
    for (Json::ArrayIndex i = 0; i < all["order"].size(); ++i)
        racing(server, all["order"][i].asString())["owed"] = int(i) + 1;
}

Row rowOfRank(int type, const char* attribute, int rank) {
    Row last = nullptr;
    Row row = sample::findRow(sample::table("RankingNew"), type, "Type")->FirstChildElement();
    for (; row && row->IntAttribute(attribute) <= rank; row = row->NextSiblingElement()) last = row;
    return last;
}

void payRank(Client& client) {
    const int rank = racing(client)["owed"].asInt();
    if (!rank) return;
    const std::vector<sample::Goods> reward = sample::goods(rowOfRank(2, "RankPrizeId", rank)->Attribute("RankPrize"));
    if (!hasRoom(client, reward)) return;  // later
    racing(client)["owed"] = 0;
    give(client, reward);
    client.send(Message(1753, 108).set<i32>(16, rank));
}

// ---- duels

void report(Server& server, const std::string& user, const std::string& other, bool attacked, bool won, int change,
            const Json::Value& video) {
    Json::Value entry;
    entry["video"] = video;
    entry["user"] = other;
    entry["attacked"] = attacked;
    entry["won"] = won;
    entry["change"] = change;
    entry["time"] = Json::Int64(server.now());
    Json::Value& reports = racing(server, user)["reports"];
    Json::Value kept(Json::arrayValue);
    kept.append(entry);
    for (Json::ArrayIndex i = 0; i < std::min<size_t>(reports.size(), KeptReports - 1); ++i) kept.append(reports[i]);
    reports = kept;
}

void changePlaces(Client& client, const std::string& foe) {
    Json::Value& order = ladder(client.server)["order"];
    const int own = rankOf(client.server, client.user), theirs = rankOf(client.server, foe);
    order[own - 1].swap(order[theirs - 1]);
    for (const std::string& user : {client.user, foe})
        if (Client* online = client.server.online(user))
            online->send(Message(1715, 8).set<i32>(4, rankOf(client.server, user)));
}

void begin(Client& client, const std::string& foe, bool isFriendly) {
    constexpr u8 Arena = 2;
    Json::Value& fight = racing(client)["fight"] = Json::objectValue;
    fight["foe"] = foe;
    fight["seed"] = Json::UInt(sample::dice()());
    fight["isFriendly"] = isFriendly;
    Json::Value& videos = ladder(client.server)["videos"];
    fight["video"] = videos = videos.asInt() + 1;  // under that number the client keeps it
    const bool isJudged = !isFriendly;
    client.send(Message(4602, 12).set<u32>(4, fight["seed"].asUInt()).set<u8>(8, isJudged).set<u8>(10, Arena));
}

void sendTeam(Client& client, const sample::LineUp& side, bool attacks) {
    constexpr size_t First = 24, Size = 92;
    Message team(2022, 944);
    for (size_t i = 0; i < side.heroes.size(); ++i) team.bytes().replace(First + Size * i, Size, side.heroes[i]);
    client.send(team.set<u8>(4, attacks).set<u8>(5, u8(side.heroes.size())).set<u8>(6, attacks));
}

// His own heroes, each once, and one of a kind
Json::Value sentTeam(Client& client) {
    constexpr int Racing = 11;
    Json::Value team(Json::arrayValue);
    std::set<int> marks;
    for (int id : sample::sentLineUp(client, Racing))
        if (const Json::Value* hero = sample::heroOf(client.player(), id))
            if (team.size() < TeamSize && marks.insert(number(sample::infoOfHero(*hero), "Mark")).second)
                team.append(placed(id, int(team.size()) % Roads));
    return team;
}

// Has he won? Where he has put each of them, he tells once the battle runs. Who leaves before its end has lost.
bool judge(Client& client) {
    constexpr int Racing = 11, Patience = 60;  // frames that may still be on their way
    const Json::Value& fight = racing(client)["fight"];
    const std::string foe = fight["foe"].asString();
    const Json::Value &own = client.player(), &theirs = client.server.player(foe);
    sample::Duel duel{.state = Racing, .seed = fight["seed"].asUInt()};
    for (const Json::Value& placed : fight["team"]) {
        const Json::Value& place = fight["places"][placed["hero"].asString()];
        const Json::Value* hero = place.isNull() ? nullptr : sample::heroOf(own, placed["hero"].asInt());
        if (!hero) continue;
        duel.attackers.heroes.push_back(battleHero(own, *hero, place[2].asInt()));
        duel.attackers.places.emplace_back(place[0].asInt(), place[1].asInt());
    }
    if (duel.attackers.heroes.empty()) return false;
    duel.defenders = lineUp(theirs, foe, teamOf(theirs));
    duel.attackers.owner = std::stoll(client.user);
    duel.attackers.power = client.toldPower;
    duel.defenders.power = sample::battlePower(theirs);
    const sample::Verdict verdict = decide(duel);
    sample::answers().at(1084)(client, Message(verdict.deeds));
    return verdict.won && fight["frames"].asInt() + Patience >= verdict.frames;
}

}  // namespace

// ---- its rankings: everybody, and those who are as noble as the user

RANKING(4) {
    std::vector<sample::Ranked> all;
    for (const Json::Value& user : ladder(client.server)["order"]) {
        const Json::Value& player = client.server.player(user.asString());
        const int power = sample::battlePower(player);
        all.push_back({.name = player.get("name", "Traveller").asString(),
                       .secondName = "",
                       .user = std::stoll(user.asString()),
                       .value = power,
                       .secondValue = sample::nobilityOf(power),
                       .head = sample::headOf(player)});
    }
    return all;
}

RANKING(5) {
    std::vector<sample::Ranked> all = ranking4(client, request);
    const int own = sample::nobilityOf(sample::battlePower(client.player()));
    std::erase_if(all, [=](const sample::Ranked& one) { return one.secondValue != own; });
    return all;
}

ROLE(racing) { role.racingUsed = u8(setting("MaxNum") - attempts(client).count()); }

ENTER(racing) {
    racing(client).removeMember("fight");  // one that was left alone has brought nothing
    tellDefence(client);
}

TICK(racing) {
    settle(client.server);
    payRank(client);
}

FUNCTION(1) { return {.state = isOpen(client.server), .count = attempts(client).count()}; }

ANSWER(1750) {
    enum { Show, Free, Paid };
    const u8 kind = request.get<u8>(56);
    const bool hasFree = todays(client)["refreshes"].asInt() < setting("FreeRefresh");
    if (kind == Free && hasFree) sample::addTo(todays(client)["refreshes"]);
    const bool isPaid = kind == Paid && pay(client, sample::Credit, setting("PayRefreshPrice"), false);
    if ((kind == Free && hasFree) || isPaid) chooseFoes(client);
    tell(client);
}

ANSWER(1754) {
    Json::Value team(Json::arrayValue);
    std::set<int> marks;
    for (size_t i = 0; i < std::min<size_t>(request.get<u8>(116), TeamSize); ++i) {
        const int id = request.get<u16>(16 + 18 * i), site = request.get<u8>(19 + 18 * i);
        const Json::Value* hero = sample::heroOf(client.player(), id);
        if (!hero || site >= Roads || !marks.insert(number(sample::infoOfHero(*hero), "Mark")).second) continue;
        team.append(placed(id, site));
    }
    if (!team.empty()) racing(client)["team"] = team;
    join(client);
    tellDefence(client);
}

ANSWER(1760) {
    enum { Fine, Fighting, NoAttempts, Stale, Closed };
    const std::string foe = std::to_string(request.get<i64>(16));
    const Json::Value& foes = racing(client)["foes"];
    const u16 refusal = !isOpen(client.server)                            ? Closed
                        : std::ranges::count(foes, Json::Value(foe)) == 0 ? Stale
                        : attempts(client).count() < 1                    ? NoAttempts
                        : isInDuel(client.server, foe)                    ? Fighting
                                                                          : Fine;
    if (refusal) return client.send(Message(1761, 32).set<u16>(4, refusal));
    begin(client, foe, false);
    const int video = racing(client)["fight"]["video"].asInt();
    client.send(Message(1761, 32).set<i64>(16, std::stoll(foe)).set<i32>(24, video));
}

ANSWER(1766) {
    enum { Fine, NoDefence, Away };
    const std::string foe = std::to_string(request.get<i64>(16));
    Message answer(1767, 876);
    if (!client.server.state["players"].isMember(foe) || client.server.player(foe)["heroes"].empty())
        return client.send(answer.set<u8>(15, NoDefence));
    begin(client, foe, true);
    writeOpponent(client.server, foe, answer, 24);
    client.send(answer.set(16, sample::headOf(client.server.player(foe))));
}

static void tellBeginning(Client& client) {
    const Json::Value& fight = racing(client)["fight"];
    const std::string foe = fight["foe"].asString();
    const Json::Value& theirs = client.server.player(foe);
    sendTeam(client, lineUp(client.player(), client.user, fight["team"]), true);
    sendTeam(client, lineUp(theirs, foe, teamOf(theirs)), false);
    client.send(Message(1763, 8));
}

// An attempt counts from the moment when the battle begins.
ANSWER(1762) {
    Json::Value& fight = racing(client)["fight"];
    if (fight.isNull() || fight["begun"].asBool()) return;
    fight["begun"] = true;
    if (!fight["isFriendly"].asBool()) attempts(client).change(-1);
    fight["team"] = sentTeam(client);
    tellBeginning(client);
}

// The client's word for the result doesn't count.
ANSWER(1764) {
    const Json::Value fight = racing(client)["fight"];
    if (!fight["begun"].asBool() || fight["isFriendly"].asBool()) return void(racing(client).removeMember("fight"));
    const std::string foe = fight["foe"].asString();
    const bool won = judge(client);
    if (won) did(client, "duel.won");
    racing(client).removeMember("fight");
    const int own = join(client), theirs = rankOf(client.server, foe), risen = won ? std::max(own - theirs, 0) : 0;
    std::istringstream prize(rowOfRank(3, "EachId", own)->Attribute("EachPrize"));
    int kind, ifWon, ifLost;
    char comma;
    prize >> kind >> comma >> ifWon >> comma >> ifLost;
    give(client, sample::Goods{kind, 0, won ? ifWon : ifLost});
    if (risen) changePlaces(client, foe);
    report(client.server, client.user, foe, true, won, risen, fight["video"]);
    report(client.server, foe, client.user, false, !won, -risen, fight["video"]);
    chooseFoes(client);
}

// A pass brings an attempt: simple ones only some each day, golden ones always.
USE(49) {
    const bool isGolden = number(item, "Data");
    const int left = attempts(client).count(), added = todays(client)["added"].asInt();
    if (count != 1 || left >= setting("MaxNum") || (!isGolden && added >= setting("ItemAddMax"))) return false;
    if (!isGolden) racing(client)["added"] = added + 1;
    attempts(client).change(1);
    client.send(Message(1759, 8).set<i32>(4, left + 1));
    return true;
}

// The client fights along, and tells from where each hero has set out.
OPERATIONS(ladder) {
    constexpr size_t First = 32, Size = 8;
    constexpr u8 Site = 15;
    Json::Value& fight = racing(client)["fight"];
    if (fight.isNull() || !fight["begun"].asBool()) return;
    sample::addTo(fight["frames"], request.get<u8>(30));
    for (size_t at = First; at + Size <= request.bytes().size(); at += Size) {
        Json::Value& place = fight["places"][std::to_string(request.get<u16>(at))];
        if (!place.isNull()) continue;
        for (int number :
             {int(request.get<i16>(at + 2)), int(request.get<i16>(at + 4)), request.get<u8>(at + 6) & Site})
            place.append(number);
    }
}
