// The battle of the alliances: for most of an hour each meets four others, whose members' cities its own attack.
// Those whom nobody plays fight as well, by dice that fall the same whenever somebody looks.
// state["allianceBattle"]: {season, foes: {alliance: [four others]}, paid: the season's rewards are sent,
//   users: {user: {points, beaten: [members], used, target: {user, stake}, raids: how many he has suffered,
//   reports: [{user, time, points: for holding out, percent, seen}]}}}
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Attacks.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Revivals.h"
#include "sample/server/Seasons.h"
#include "sample/server/Stakes.h"

using sample::Client;
using sample::Message;
using sample::number;
using sample::Server;
using sample::Share;
using sample::stakeOf;

namespace {

enum E_Phase { Waiting = 0, Running = 1 };
constexpr i64 Length = 3000;
const sample::Season s_season({{Running, 5}, {Waiting, 1}});  // of ten minutes each

constexpr size_t Opponents = 4;
constexpr int Rewards[] = {300, 220, 160, 120, 80};

bool isRunning(const Server& server) { return s_season.phase(server) == Running; }
i64 elapsed(const Server& server) { return isRunning(server) ? Length - s_season.phaseLeft(server) : Length; }
int most() { return number(sample::table("ConsortiaBattle")->FirstChildElement("Config"), "BattleNumberMax"); }

void pay(Server& server, const Json::Value& war);

Json::Value& war(Server& server) {
    Json::Value& war = server.state["allianceBattle"];
    const bool isNew = war["season"].asInt64() != s_season.number(server);
    if ((isNew || !isRunning(server)) && war.isMember("users") && !war["paid"].asBool()) {
        war["paid"] = true;  // first: paying looks at the war, too
        pay(server, war);
    }
    if (isNew) {
        war = Json::objectValue;
        war["season"] = Json::Int64(s_season.number(server));
    }
    return war;
}

Json::Value& own(Server& server, const std::string& user) { return war(server)["users"][user]; }

// ---- scores

std::mt19937 diceOf(const Json::Value& war, const std::string& user) {
    return std::mt19937(u32(war["season"].asInt64() * 7919 + strtoll(user.c_str(), nullptr, 10)));
}

int scoreOf(Server& server, const Json::Value& war, const std::string& user, int power) {
    if (sample::isPlayed(server, user)) return war["users"][user]["points"].asInt();
    constexpr int Least = 2;
    std::mt19937 dice = diceOf(war, user);
    const bool isOver = war["season"].asInt64() != s_season.number(server);
    int score = 0;
    for (int left = Least + int(dice() % most()); left > 0; --left) {
        const i64 when = dice() % Length;
        const int stars = int(dice() % std::size(Share));
        if (isOver || when < elapsed(server)) score += stakeOf(power) * Share[stars] / 100;
    }
    return score;
}

int scoreOf(Server& server, const Json::Value& war, const Json::Value& alliance) {
    int score = 0;
    for (const std::string& user : alliance["members"].getMemberNames())
        score += scoreOf(server, war, user, alliance["members"][user]["power"].asInt());
    return score;
}

// ---- who meets whom: other players' alliances first, then those that are about as strong

bool isPlayed(Server& server, const Json::Value& alliance) {
    return std::ranges::any_of(alliance["members"].getMemberNames(),
                               [&](const std::string& user) { return sample::isPlayed(server, user); });
}

std::vector<Json::Value*> foesOf(Server& server, const Json::Value& alliance) {
    Json::Value& known = war(server)["foes"][alliance["id"].asString()];
    std::vector<std::pair<std::tuple<bool, bool, i64>, Json::Value*>> all;
    for (Json::Value& other : sample::alliances(server))
        if (other["id"] != alliance["id"])
            all.push_back({{!isPlayed(server, other), !std::ranges::count(known, other["id"]),
                            std::abs(sample::powerOf(other) - sample::powerOf(alliance))},
                           &other});
    std::ranges::sort(all);
    all.resize(std::min(all.size(), Opponents));
    known = Json::arrayValue;
    std::vector<Json::Value*> foes;
    for (const auto& [order, other] : all) {
        known.append((*other)["id"]);
        foes.push_back(other);
    }
    return foes;
}

Json::Value* foeOf(Server& server, const Json::Value& alliance, int id) {
    for (Json::Value* foe : foesOf(server, alliance))
        if ((*foe)["id"].asInt() == id) return foe;
    return nullptr;
}

size_t foesAhead(Server& server, const Json::Value& war, const Json::Value& alliance) {
    const int score = scoreOf(server, war, alliance);
    return size_t(std::ranges::count_if(foesOf(server, alliance),
                                        [&](const Json::Value* foe) { return scoreOf(server, war, *foe) > score; }));
}
int rewardOf(Server& server, const Json::Value& war, const Json::Value& alliance) {
    return Rewards[foesAhead(server, war, alliance)];
}

void pay(Server& server, const Json::Value& war) {
    const Json::Value ended = war;
    for (const Json::Value& alliance : sample::alliances(server))
        sample::noteResult(server, alliance["id"].asInt(), sample::Contest_Border,
                           1 + int(foesAhead(server, ended, alliance)), scoreOf(server, ended, alliance));
    for (const std::string& user : ended["users"].getMemberNames()) {
        const Json::Value* alliance = sample::allianceOf(server, user);
        if (!alliance || !ended["users"][user]["points"].asInt()) continue;
        send(server, user,
             {.title = "The battle of the alliances",
              .body = "It is over. This is your share of what " + (*alliance)["name"].asString() + " has won.",
              .goods = "6,0," + std::to_string(rewardOf(server, ended, *alliance))});
    }
}

void writeFoes(Client& client, const Json::Value& alliance, Message& info, size_t at) {
    for (const Json::Value* foe : foesOf(client.server, alliance)) {
        info.set<u32>(at, (*foe)["id"].asUInt())
            .set<u32>(at + 4, u32(scoreOf(client.server, war(client.server), *foe)));
        info.set<u32>(at + 8, u32(sample::powerOf(*foe))).text(at + 12, 31, (*foe)["name"].asString());
        info.set<u8>(at + 44, u8((*foe)["banner"].asUInt()));
        at += 48;
    }
}

void sendInfo(Client& client) {
    enum { Closed = 1, TakesNoPart = 3 };
    Message info(3103, 304);
    info.set<i64>(8, std::stoll(client.user));
    const Json::Value* alliance = sample::allianceOf(client);
    if (!alliance || !isRunning(client.server)) return client.send(info.set<u8>(28, alliance ? Closed : TakesNoPart));
    const Json::Value& mine = own(client.server, client.user);
    info.set<i32>(16, scoreOf(client.server, war(client.server), *alliance)).set<i32>(20, mine["points"].asInt());
    info.set<i32>(24, rewardOf(client.server, war(client.server), *alliance)).set<u8>(29, u8(mine["used"].asUInt()));
    info.set<u8>(30, u8(std::min(mine["beaten"].size(), 10u)));
    for (Json::ArrayIndex i = 0; i < std::min(mine["beaten"].size(), 10u); ++i)
        info.set<i64>(32 + 8 * i, std::stoll(mine["beaten"][i].asString()));
    writeFoes(client, *alliance, info, 112);
    client.send(info);
}

// ---- what others do to a player

void noteRaid(Server& server, const std::string& victim, const std::string& attacker, i64 time, int percent, bool held,
              bool centreFell) {
    Json::Value& state = own(server, victim);
    Json::Value& report = state["reports"].append(Json::objectValue);
    report["user"] = attacker;
    report["time"] = Json::Int64(time);
    report["percent"] = percent | (centreFell ? 0x80 : 0);
    report["points"] = held ? stakeOf(sample::battlePower(server.player(victim))) / 4 : 0;
    sample::addTo(state["points"], report["points"].asInt());
}

// Members of the other alliances come by, some as often as he does.
void sufferRaids(Client& client, const Json::Value& alliance) {
    constexpr int Raids = 5;
    Server& server = client.server;
    Json::Value& state = own(server, client.user);
    std::mt19937 dice = diceOf(war(server), client.user);
    for (int raid = 0; raid < Raids; ++raid) {
        const i64 when = Length / (Raids + 1) * (raid + 1);
        const u32 luck = dice(), percent = dice() % 50;
        if (when > elapsed(server) || raid < state["raids"].asInt()) continue;
        state["raids"] = raid + 1;
        std::vector<std::string> folk;
        for (Json::Value* foe : foesOf(server, alliance))
            for (const auto& [user, member] : sample::folk(server, *foe)) folk.push_back(user);
        if (folk.empty()) return;
        const bool held = luck / 8 % 2;
        noteRaid(server, client.user, folk[luck % folk.size()], server.now() - (elapsed(server) - when),
                 int(percent) + (held ? 0 : 50), held, !held);
    }
}

}  // namespace

FUNCTION(25) {
    if (!sample::allianceOf(client)) return {.state = 0};
    return {.state = u8(isRunning(client.server) ? 1 : 2), .seconds = s_season.phaseLeft(client.server)};
}

TICK(allianceBattle) { war(client.server); }

ANSWER(3100) {
    client.send(Message(3101, 33)
                    .set<i64>(8, std::stoll(client.user))
                    .set<u32>(28, u32(s_season.phaseLeft(client.server)))
                    .set<u8>(32, isRunning(client.server)));
}

ANSWER(3102) {
    const Json::Value* alliance = sample::allianceOf(client);
    if (alliance && isRunning(client.server)) sufferRaids(client, *alliance);
    sendInfo(client);
}

ANSWER(3115) {
    constexpr u8 NoRanking = 4;
    Message info(3116, 224);
    info.set<i64>(8, std::stoll(client.user));
    const Json::Value* alliance = sample::allianceOf(client);
    if (!alliance || isRunning(client.server)) return client.send(info.set<u8>(28, NoRanking));
    info.set<i32>(16, scoreOf(client.server, war(client.server), *alliance));
    info.set<i32>(20, own(client.server, client.user)["points"].asInt());
    writeFoes(client, *alliance, info, 32);
    client.send(info);
}

// ---- rankings of members; those of the last season are asked for between two

static void sendRanking(Client& client, const Message& request, u16 id) {
    enum { TakesNoPart = 3 };
    constexpr size_t PageSize = 10, Last = 255;
    constexpr u8 OwnPage = 255;
    Message answer(id, 640);
    const int wanted = request.get<i32>(16);
    const Json::Value* alliance = sample::allianceOf(client);
    const bool isOwn = alliance && (*alliance)["id"].asInt() == wanted;
    const Json::Value* ranked = isOwn || !alliance ? alliance : foeOf(client.server, *alliance, wanted);
    if (!ranked) return client.send(answer.set<i32>(16, wanted).set<u8>(20, TakesNoPart));
    const Json::Value& members = (*ranked)["members"];
    std::vector<std::pair<int, std::string>> all;
    for (const std::string& user : members.getMemberNames())
        all.emplace_back(-scoreOf(client.server, war(client.server), user, members[user]["power"].asInt()), user);
    std::ranges::sort(all);
    all.resize(std::min(all.size(), Last));
    const auto write = [&](size_t at, size_t place) {
        const auto& [score, user] = all[place];
        const Json::Value& member = members[user];
        answer.set<i64>(at, std::stoll(user)).text(at + 8, 31, member["name"].asString());
        answer.set<i32>(at + 40, member["power"].asInt()).set<i32>(at + 44, -score);
        answer.set<u32>(at + 48, member["avatar"].asUInt()).set<u16>(at + 52, u16(place + 1));
    };
    const size_t mine = size_t(std::ranges::find(all, client.user, &std::pair<int, std::string>::second) - all.begin());
    size_t page = request.get<u8>(20);
    if (page == OwnPage) page = mine < all.size() ? mine / PageSize : 0;
    answer.set<i32>(16, wanted).set<u8>(21, u8(page)).set<u8>(22, u8(all.size()));
    for (size_t i = 0; i < PageSize && page * PageSize + i < all.size(); ++i) write(24 + 56 * i, page * PageSize + i);
    if (mine < all.size()) write(584, mine);
    client.send(answer);
}

ANSWER(3104) { sendRanking(client, request, 3105); }
ANSWER(3117) { sendRanking(client, request, 3118); }

ANSWER(3106) {
    enum { Closed = 1, TakesNoPart = 3 };
    constexpr size_t Room = 20;
    const Json::Value* alliance = sample::allianceOf(client);
    const Json::Value* foe = alliance ? foeOf(client.server, *alliance, request.get<i32>(16)) : nullptr;
    if (!foe || !isRunning(client.server))
        return client.send(Message(3107, 984).set<u8>(20, foe ? Closed : TakesNoPart));
    const std::vector<std::string> users = (*foe)["members"].getMemberNames();
    for (size_t first = 0; first < users.size(); first += Room) {
        const size_t count = std::min(Room, users.size() - first);
        Message part(3107, 984);
        part.set<u8>(21, u8(count)).set<u8>(22, first + count == users.size());
        for (size_t i = 0; i < count; ++i) {
            const Json::Value& member = (*foe)["members"][users[first + i]];
            part.set<i64>(24 + 48 * i, std::stoll(users[first + i])).text(32 + 48 * i, 31, member["name"].asString());
            part.set<u32>(64 + 48 * i, member["power"].asUInt());
        }
        client.send(part);
    }
}

ANSWER(3119) {
    constexpr Json::ArrayIndex Room = 10;
    Message answer(3120, 892);
    Json::Value& reports = own(client.server, client.user)["reports"];
    u8 count = 0;
    u16 held = 0;
    for (const Json::Value& report : reports) held += report["points"].asInt() > 0;
    for (Json::ArrayIndex i = reports.size(); i > 0 && count < Room; --i) {  // the newest first
        Json::Value& report = reports[i - 1];
        const size_t at = 8 + 88 * count++;
        const std::string user = report["user"].asString();
        for (const Json::Value& alliance : sample::alliances(client.server)) {
            if (!alliance["members"].isMember(user)) continue;
            answer.text(at, 31, alliance["name"].asString());
            answer.text(at + 32, 31, alliance["members"][user]["name"].asString());
            answer.set<u8>(at + 82, u8(alliance["banner"].asUInt()));
        }
        answer.set<i32>(at + 72, i32(client.server.now() - report["time"].asInt64()));
        answer.set<u32>(at + 76, report["points"].asUInt()).set<u8>(at + 80, u8(report["percent"].asUInt()));
        answer.set<u8>(at + 81, report["seen"].asBool());
        report["seen"] = true;
    }
    answer.set<u8>(4, 1).set<u8>(5, count).set<u16>(888, held).set<u16>(890, u16(reports.size() - held));
    client.send(answer);
}

// ---- an attack

ANSWER(3108) {
    enum { Begun, Closed, TakesNoPart = 3, Gone = 4, Beaten = 5, NoChallenges = 6, NotNow = 7 };
    Server& server = client.server;
    const std::string user = std::to_string(request.get<i64>(16));
    const auto refuse = [&](u8 reason) { client.send(Message(3109, 29).set<u8>(28, reason)); };
    const Json::Value* alliance = sample::allianceOf(client);
    if (!isRunning(server)) return refuse(Closed);
    if (!alliance) return refuse(TakesNoPart);
    Json::Value& mine = own(server, client.user);
    if (mine["used"].asInt() >= most()) return refuse(NoChallenges);
    const std::vector<Json::Value*> foes = foesOf(server, *alliance);
    if (std::ranges::none_of(foes, [&](const Json::Value* foe) { return (*foe)["members"].isMember(user); }))
        return refuse(Gone);
    if (std::ranges::count(mine["beaten"], Json::Value(user))) return refuse(Beaten);
    const Json::Value* target = sample::settle(server, user);
    if (!target) return refuse(Gone);
    if (request.get<u8>(24) && !sample::reviveAll(client)) return refuse(NotNow);
    Json::Value city = *target;
    for (Json::Value& building : city["buildings"]) building["stored"] = 0;
    const int stake = stakeOf(sample::battlePower(city));
    mine["target"]["user"] = user;
    mine["target"]["stake"] = stake;
    client.send(Message(3109, 29).set<i64>(16, std::stoll(user)).set<i32>(24, stake));
    startFight(client, "allianceBattle", int(std::stoll(user)), city);
    client.player()["fight"]["refunds"] = true;
    sample::tellOpponent(client, user);
}

// One that outlasts its season is worth nothing.
FIGHT(allianceBattle) {
    Json::Value& mine = own(client.server, client.user);
    const Json::Value target = mine["target"];
    const bool counts = isRunning(client.server) && !target.isNull();
    result = Message(3110, 24);
    result.set<u8>(16, u8(outcome.stars)).set<u8>(17, counts);
    if (!counts) return;
    mine.removeMember("target");
    const int points = target["stake"].asInt() * Share[outcome.stars] / 100;
    result.set<i32>(20, points);
    sample::addTo(mine["points"], points);
    if (outcome.stars) {
        sample::addTo(mine["used"]);
        mine["beaten"].append(target["user"]);
    }
    const std::string user = target["user"].asString();
    if (sample::isPlayed(client.server, user))
        noteRaid(client.server, user, client.user, client.server.now(), outcome.percent, !outcome.stars, outcome.won);
    did(client, "allianceBattle.fought");
}

// The rally brings all challenges back, but nobody is beaten twice.
USE(50) {
    Json::Value& mine = own(client.server, client.user);
    if (count != 1 || !isRunning(client.server) || !mine["used"].asInt()) return false;
    mine["used"] = 0;
    return true;
}
