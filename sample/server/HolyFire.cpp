// The holy fire: within an hour the members of an alliance climb a mountain of flames, arrange what defends them, and
// rob the members of others. Whom nobody plays does so by dice that fall the same whenever somebody looks.
// state["holyFire"]: {season, paid: the season's rewards are sent, users: {user: {difficulty, level: the next one,
//   fires, lent: a hero, climbed and robbed: {attacks, used: [heroes]}, target and prize: of his last
//   robbery, places: {building: [x, y]}, posts: {building: hero}, reports: [{id, user, time, held, lost, battle}],
//   raids: how many he has suffered}}}
#include "sample/server/HolyFire.h"

#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Chats.h"
#include "sample/server/City.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Guards.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Heroes.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;

namespace {

enum E_Stage { Climb = 1, Rest = 2, Defence = 3, Plunder = 4, Between = 6, Closed = 7 };
const sample::Season s_season({{Climb, 5}, {Rest, 1}, {Defence, 2}, {Plunder, 3}, {Between, 1}});  // of five minutes
constexpr i64 ClimbLength = 1500, PlunderLength = 900;
constexpr int FirstAlly = 10'000, Posts = 7;

int stageOf(const Server& server) { return s_season.phase(server); }
Row rules() { return sample::table("FlameDungen"); }
Row difficulty(int id) { return sample::findRow(rules(), id, "HardId"); }
Row levelOf(int difficulty, int id) {
    Row hard = ::difficulty(difficulty);
    return hard ? sample::findRow(hard, id) : nullptr;
}

void pay(Server& server, const Json::Value& season);

Json::Value& season(Server& server) {
    Json::Value& season = server.state["holyFire"];
    const bool isNew = season["season"].asInt64() != s_season.number(server);
    if ((isNew || stageOf(server) == Between) && season.isMember("users") && !season["paid"].asBool()) {
        season["paid"] = true;  // first: paying looks at it, too
        pay(server, season);
    }
    if (isNew) {
        season = Json::objectValue;
        season["season"] = Json::Int64(s_season.number(server));
    }
    return season;
}

Json::Value& own(Server& server, const std::string& user) {
    Json::Value& state = season(server)["users"][user];
    if (state["level"].isNull()) state["level"] = 1;
    return state;
}
// What he has done in the present stage.
Json::Value& deeds(Server& server, const std::string& user) {
    return own(server, user)[stageOf(server) == Plunder ? "robbed" : "climbed"];
}
int attacksLeft(Server& server, const std::string& user) {
    const int most = number(rules(), stageOf(server) == Plunder ? "Robberies" : "Attacks");
    return std::max(most - deeds(server, user)["attacks"].asInt(), 0);
}

// ---- fires

int firesOf(Server& server, const std::string& user) {
    const Json::Value& now = season(server);
    const int won = now["users"][user]["fires"].asInt();  // less what was robbed since
    if (sample::isPlayed(server, user)) return std::max(won, 0);
    constexpr u32 Least = 40, Spread = 160;
    std::mt19937 dice(u32(now["season"].asInt64() * 7919 + std::stoll(user)));
    const i64 all = Least + dice() % Spread;
    const i64 passed = stageOf(server) == Climb ? ClimbLength - s_season.phaseLeft(server) : ClimbLength;
    return std::max(int(all * passed / ClimbLength) + won, 0);
}

int firesOf(Server& server, const Json::Value& alliance) {
    int fires = 0;
    for (const std::string& user : alliance["members"].getMemberNames()) fires += firesOf(server, user);
    return fires;
}

Row gains(int type) {
    for (Row group : sample::table("NewFlame"))
        if (number(group, "Type") == type) return group;
    return nullptr;
}

// The highest that the alliance's fires reach.
Row blessingOf(Server& server, const Json::Value* alliance) {
    constexpr int Blessings = 2;
    const int fires = alliance ? firesOf(server, *alliance) : 0;
    Row reached = gains(Blessings)->FirstChildElement();
    for (Row row : gains(Blessings))
        if (number(row, "FlameNum") <= fires) reached = row;
    return reached;
}

void pay(Server& server, const Json::Value& ended) {
    const Json::Value season = ended;
    std::vector<std::pair<int, int>> order;  // fires and id of all alliances
    for (const Json::Value& alliance : sample::alliances(server))
        order.emplace_back(-firesOf(server, alliance), alliance["id"].asInt());
    std::ranges::sort(order);
    for (size_t i = 0; i < order.size(); ++i)
        sample::noteResult(server, order[i].second, sample::Contest_Flame, int(i) + 1);
    for (const std::string& user : season["users"].getMemberNames()) {
        constexpr int Most = 400, Step = 30, Least = 60;
        const Json::Value* alliance = sample::allianceOf(server, user);
        if (!alliance || !sample::isPlayed(server, user) || !season["users"][user]["climbed"]["attacks"].asInt())
            continue;
        const auto place = std::ranges::find(order, (*alliance)["id"].asInt(), &std::pair<int, int>::second);
        const int rank = int(place - order.begin());
        send(server, user,
             {.title = "The holy fire has burnt down",
              .body = (*alliance)["name"].asString() + " has come in as number " + std::to_string(rank + 1) +
                      ". This is your share.",
              .goods = "6,0," + std::to_string(std::max(Most - Step * rank, Least))});
    }
}

// ---- heroes that members lend to each other

int allyId(const std::string& user) { return FirstAlly + int(std::stoll(user) % 50'000); }

// Whom nobody plays lends his strongest one.
const Json::Value* lentBy(Server& server, const std::string& user) {
    if (!server.state["players"].isMember(user)) return nullptr;
    const Json::Value& player = server.player(user);
    if (sample::isPlayed(server, user)) return sample::heroOf(player, own(server, user)["lent"].asInt());
    const Json::Value* best = nullptr;
    for (const Json::Value& hero : player["heroes"])
        if (!best || sample::levelOfHero(hero) > sample::levelOfHero(*best)) best = &hero;
    return best;
}

std::string recordOf(Server& server, const std::string& user, const Json::Value& hero, int id, int site) {
    Message record(sample::battleHero(server.player(user), hero, 0));
    return record.set<u16>(2, u16(site)).set<u16>(4, u16(id)).bytes();
}

// By the id that the client knows him by: null when he isn't there.
std::string recordOf(Client& client, int id, int site = 0) {
    if (id <= FirstAlly) {
        const Json::Value* hero = sample::heroOf(client.player(), id);
        return hero ? recordOf(client.server, client.user, *hero, id, site) : "";
    }
    const Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return "";
    for (const std::string& user : (*alliance)["members"].getMemberNames())
        if (const Json::Value* hero = allyId(user) == id && user != client.user ? lentBy(client.server, user) : nullptr)
            return recordOf(client.server, user, *hero, id, site);
    return "";
}

bool isUsed(Client& client, int hero) {
    return std::ranges::count(deeds(client.server, client.user)["used"], Json::Value(hero)) > 0;
}

bool defends(Client& client, int hero) {
    return std::ranges::count(own(client.server, client.user)["posts"], Json::Value(hero)) > 0;
}

void tellAllies(Client& client, const Json::Value& alliance) {
    constexpr size_t First = 16, Size = 42, Room = 24;
    std::vector<std::pair<std::string, const Json::Value*>> lent;
    for (const std::string& user : alliance["members"].getMemberNames())
        if (const Json::Value* hero = user == client.user ? nullptr : lentBy(client.server, user))
            lent.emplace_back(user, hero);
    for (size_t from = 0; from == 0 || from < lent.size(); from += Room) {
        Message part(2426, 1024);
        const size_t count = std::min(Room, lent.size() - from);
        for (size_t i = 0; i < count; ++i) {
            const auto& [user, hero] = lent[from + i];
            const size_t at = First + Size * i;
            const int id = allyId(user);
            part.set<u16>(at + 32, u16((*hero)["base"].asUInt())).set<u16>(at + 34, u16(sample::talentOf(*hero)));
            part.set<u16>(at + 36, u16((*hero)["topLevel"].asUInt()))
                .set<u8>(at + 38, u8(sample::levelOfHero(*hero)))
                .set<u8>(at + 39, !isUsed(client, id))
                .set<u16>(at + 40, u16(id));
        }
        client.send(part.set<u8>(4, from + Room >= lent.size()).set<u8>(5, u8(count)).set<u8>(6, !from));
    }
}

// ---- what defends a member: his posts, and towers that the alliance's fires pay for

Json::Value fortOf(Server& server, const std::string& user) {
    constexpr int Middle = 33, Pitch = 6, Columns = 5, Towers = 1;
    const Json::Value& player = server.player(user);
    Json::Value fort, &buildings = fort["buildings"];
    const Json::Value& places = own(server, user)["places"];
    const auto build = [&](int base, int level) {
        // Row by row, but for the four places that the centre takes
        constexpr int Centre = Columns * Columns / 2;
        const int n = int(buildings.size());
        int cell = n ? n - 1 : Centre;
        for (int taken : {Centre, Centre + 1, Centre + Columns, Centre + Columns + 1}) cell += n && cell >= taken;
        Json::Value& building = buildings.append(Json::objectValue);
        building["id"] = n + 1;
        building["base"] = base;
        building["level"] = std::max(level, 1);
        const Json::Value& place = places[std::to_string(n + 1)];
        building["x"] = place.isNull() ? Middle + Pitch * (cell % Columns - Columns / 2) : place[0].asInt();
        building["y"] = place.isNull() ? Middle + Pitch * (cell / Columns - Columns / 2) : place[1].asInt();
    };
    const int centre = sample::highestLevel(player, sample::CityCentre);
    build(sample::CityCentre, centre);
    for (int post = 0; post < Posts; ++post) build(sample::HeroPost, std::min(centre, 5));
    const Json::Value* alliance = sample::allianceOf(server, user);
    const int fires = alliance ? firesOf(server, *alliance) : 0;
    for (Row row : gains(Towers))
        for (int i = 0; number(row, "FlameNum") <= fires && i < number(row, "BuildNum"); ++i)
            build(number(row, "BuildId"), number(row, "BuildLevel"));
    return fort;
}

// The records of those at their posts. Whom nobody plays posts his first ones.
std::vector<std::string> guardsOf(Server& server, const std::string& user) {
    constexpr size_t Own = 6;
    std::vector<std::string> guards;
    if (!sample::isPlayed(server, user)) {
        for (const Json::Value& hero : server.player(user)["heroes"])
            if (guards.size() < Own)
                guards.push_back(recordOf(server, user, hero, hero["id"].asInt(), int(guards.size()) + 2));
        return guards;
    }
    server.with(user, [&](Client& client) {
        const Json::Value& posts = own(server, user)["posts"];
        for (const std::string& building : posts.getMemberNames())
            if (std::string record = recordOf(client, posts[building].asInt(), std::stoi(building)); !record.empty())
                guards.push_back(record);
    });
    return guards;
}

void tellGuards(Client& client, const std::vector<std::string>& guards, i64 owner, u8 purpose) {
    constexpr size_t First = 224, Size = 92, Room = 8;
    Message message(2427, 1024);
    u8 count = 0;
    for (const std::string& guard : guards)
        if (count < Room) message.bytes().replace(First + Size * count++, Size, guard);
    client.send(message.set<u8>(6, count).set<u8>(7, purpose).set<i64>(16, owner));
}

void tellFort(Client& client, const std::string& user) {
    constexpr size_t First = 24, Size = 16;
    const std::vector<std::string> guards = guardsOf(client.server, user);
    tellGuards(client, guards, std::stoll(user), 0);
    std::map<int, int> posted;
    for (const std::string& guard : guards) posted[Message(guard).get<u16>(2)] = Message(guard).get<u16>(4);
    Message message(2438, 1024);
    u8 count = 0;
    const Json::Value fort = fortOf(client.server, user);
    for (const Json::Value& building : fort["buildings"]) {
        const size_t at = First + Size * count++;
        const int id = building["id"].asInt();
        message.set<i32>(at + 4, posted.contains(id) ? posted[id] : 0);
        message.set<u16>(at + 8, u16(building["x"].asUInt())).set<u16>(at + 10, u16(building["y"].asUInt()));
        message.set<u16>(at + 12, u16(id)).set<u8>(at + 14, u8(building["base"].asUInt()));
        message.set<u8>(at + 15, u8(building["level"].asUInt() - 1));
    }
    message.set<u8>(4, 1).set<u8>(6, count).set<u8>(7, 1).set<i64>(8, std::stoll(client.user));
    client.send(message.set<i64>(16, std::stoll(user)));
}

// ---- whom he can rob: the alliances with most fires

std::vector<Json::Value*> targetsOf(Client& client) {
    constexpr size_t Most = 6;
    std::vector<std::pair<int, Json::Value*>> all;
    for (Json::Value& alliance : sample::alliances(client.server))
        if (!alliance["members"].isMember(client.user)) {
            const bool isPlayed =
                std::ranges::any_of(alliance["members"].getMemberNames(),
                                    [&](const std::string& user) { return sample::isPlayed(client.server, user); });
            all.emplace_back(isPlayed ? INT_MIN : -firesOf(client.server, alliance), &alliance);
        }
    std::ranges::sort(all);
    all.resize(std::min(all.size(), Most));
    std::vector<Json::Value*> targets;
    for (const auto& [order, alliance] : all) targets.push_back(alliance);
    return targets;
}

void tellTargets(Client& client) {
    constexpr size_t First = 16, Size = 44;
    Message message(2429, 1024);
    u8 count = 0;
    for (const Json::Value* alliance : targetsOf(client)) {
        const size_t at = First + Size * count++;
        message.set<i32>(at, (*alliance)["id"].asInt()).text(at + 4, 31, (*alliance)["name"].asString());
        message.set<u32>(at + 36, u32(firesOf(client.server, *alliance)))
            .set<i32>(at + 40, (*alliance)["banner"].asInt());
    }
    client.send(message.set<u8>(4, count).set<u8>(5, 1).set<u8>(6, 1));
}

// ---- the overview

void tell(Client& client, u8 kind, u8 result = 0, const std::string& ally = "") {
    constexpr u8 NoDifficulty = 255;
    Server& server = client.server;
    const Json::Value* alliance = sample::allianceOf(client);
    const Json::Value& mine = own(server, client.user);
    const int power = sample::battlePower(client.player()), chosen = mine["difficulty"].asInt();
    u8 open = 0;
    for (Row hard : rules()) open += power >= number(hard, "Power");
    Message info(2425, 212);
    info.set<u8>(4, result).set<u8>(5, chosen ? u8(chosen) : NoDifficulty).set<u16>(6, u16(mine["lent"].asUInt()));
    info.set<u32>(16, u32(s_season.number(server) * 2 + (stageOf(server) == Plunder)))
        .set<u32>(20, u32(s_season.phaseLeft(server)));
    const int stage = alliance ? stageOf(server) : int(Closed);  // it is none of his business
    info.set<u8>(24, open).set<u8>(25, kind).set<u8>(26, u8(stage)).set<u8>(27, alliance != nullptr);
    info.set<u8>(29, u8(attacksLeft(server, client.user))).set<u16>(30, u16(firesOf(server, client.user)));
    info.set<u16>(32, u16(mine["level"].asUInt()));
    info.set<u32>(36, alliance ? u32(firesOf(server, *alliance)) : 0);
    if (!ally.empty()) info.bytes().replace(120, ally.size(), ally);
    client.send(info);
}

void sync(Client& client) {
    Message message(2437, 1024);
    u8 count = 0;
    for (const Json::Value& hero : deeds(client.server, client.user)["used"])
        message.set<u16>(30 + 2 * count++, u16(hero.asUInt()));
    const Json::Value* alliance = sample::allianceOf(client);
    message.set<u8>(4, u8(attacksLeft(client.server, client.user)))
        .set<u32>(16, u32(firesOf(client.server, client.user)))
        .set<u32>(20, alliance ? u32(firesOf(client.server, *alliance)) : 0);
    message.set<u16>(24, u16(own(client.server, client.user)["level"].asUInt()));
    client.send(message.set<u8>(29, count));
    if (alliance) tellAllies(client, *alliance);
}

// What a stage needs, once it has begun.
void tellStage(Client& client) {
    if (!sample::allianceOf(client)) return;
    if (stageOf(client.server) < Between) {
        sync(client);
        tellGuards(client, guardsOf(client.server, client.user), std::stoll(client.user), 0);
    }
    if (stageOf(client.server) == Defence) tellFort(client, client.user);
    if (stageOf(client.server) == Plunder) tellTargets(client);
}

Json::Value told(Client& client) {
    const Json::Value* alliance = sample::allianceOf(client);
    return std::to_string(stageOf(client.server)) + (alliance ? (*alliance)["id"].asString() : "-");
}

// ---- what others do to him

// lost: nothing if he has held out
void noteRaid(Server& server, const std::string& victim, const std::string& robber, i64 time, std::optional<int> lost,
              const std::string& battle, int video) {
    Json::Value& state = own(server, victim);
    state["fires"] = state["fires"].asInt() - lost.value_or(0);
    Json::Value& report = state["reports"].append(Json::objectValue);
    report["id"] = video;
    report["user"] = robber;
    report["time"] = Json::Int64(time);
    report["held"] = !lost;
    report["lost"] = lost.value_or(0);
    report["battle"] = battle;
}

// The more of his posts are manned, the more of them turn back.
void sufferRaids(Client& client) {
    constexpr int Raids = 3, Percent = 8;
    Server& server = client.server;
    Json::Value& state = own(server, client.user);
    std::mt19937 dice(u32(s_season.number(server) * 7919 + std::stoll(client.user)));
    const i64 passed = PlunderLength - s_season.phaseLeft(server);
    for (int raid = 0; raid < Raids; ++raid) {
        const i64 when = PlunderLength / (Raids + 1) * (raid + 1);
        const u32 who = dice(), luck = dice() % (Posts + 1);
        if (when > passed || raid < state["raids"].asInt()) continue;
        state["raids"] = raid + 1;
        std::vector<std::string> folk;
        for (Json::Value* alliance : targetsOf(client))
            for (const auto& [user, member] : sample::folk(server, *alliance)) folk.push_back(user);
        if (folk.empty()) return;
        std::optional<int> lost;
        if (luck >= state["posts"].size()) lost = firesOf(server, client.user) * Percent / 100;
        noteRaid(server, client.user, folk[who % folk.size()], server.now() - (passed - when), lost, "", 0);
    }
}

}  // namespace

FUNCTION(23) {
    const bool isOpen = sample::allianceOf(client) && stageOf(client.server) < Between;
    return {.state = u8(isOpen ? 1 : 2), .seconds = s_season.phaseLeft(client.server)};
}

ENTER(holyFire) {
    constexpr u8 Silent = 4;
    tell(client, Silent);
    client.player()["fireTold"] = told(client);
    tellStage(client);
}

TICK(holyFire) {
    constexpr u8 Silent = 4;
    season(client.server);
    if (client.toldPower < 0 || client.player()["fireTold"] == told(client)) return;
    client.player()["fireTold"] = told(client);
    tell(client, Silent);
    tellStage(client);
}

ANSWER(2423) {
    enum { Overview, ChooseDifficulty, Lend, Ally };
    constexpr u8 Refused = 1;
    const u8 kind = request.get<u8>(8);
    const int hard = request.get<u8>(9), hero = request.get<u16>(10);
    Json::Value& mine = own(client.server, client.user);
    const bool climbs = stageOf(client.server) == Climb && sample::allianceOf(client);
    if (stageOf(client.server) == Plunder) sufferRaids(client);
    if (kind == Ally) {
        const std::string record = recordOf(client, hero);
        return tell(client, kind, record.empty() ? Refused : 0, record);
    }
    if (kind == ChooseDifficulty) {
        Row row = difficulty(hard);
        const bool may = climbs && !mine["difficulty"].asInt() && row &&
                         sample::battlePower(client.player()) >= number(row, "Power");
        if (may) mine["difficulty"] = hard;
        return tell(client, kind, may ? 0 : Refused);
    }
    if (kind == Lend) {
        const bool may = climbs && !mine["lent"].asInt() && sample::heroOf(client.player(), hero) &&
                         !isUsed(client, hero) && !defends(client, hero);
        if (may) mine["lent"] = hero;
        tell(client, kind, may ? 0 : Refused);
        for (Client* ally : client.server.players())
            if (may && ally->toldPower >= 0 && sample::allianceOf(*ally) == sample::allianceOf(client)) sync(*ally);
        return;
    }
    tell(client, Overview);
}

ANSWER(2430) {
    constexpr size_t First = 24, Size = 56, Room = 17;
    Server& server = client.server;
    const int id = request.get<i32>(16);
    const Json::Value* alliance = sample::findAlliance(server, id);
    if (!alliance) return client.send(Message(2431, 1024).set<i32>(4, id).set<u8>(18, 1));
    const Json::Value& members = (*alliance)["members"];
    const std::vector<std::string> users = members.getMemberNames();
    for (size_t first = 0; first < users.size(); first += Room) {
        Message part(2431, 1024);
        const size_t count = std::min(Room, users.size() - first);
        for (size_t i = 0; i < count; ++i) {
            const size_t at = First + Size * i;
            const std::string& user = users[first + i];
            const std::string& like = members[user]["like"].isNull() ? user : members[user]["like"].asString();
            part.set<i64>(at, std::stoll(user)).text(at + 8, 31, members[user]["name"].asString());
            part.set<u32>(at + 44, u32(firesOf(server, user)));
            part.set<u8>(at + 50, u8(std::max(sample::highestLevel(server.player(like), sample::CityCentre) - 1, 0)));
            part.set<u32>(at + 52, members[user]["avatar"].asUInt());
        }
        client.send(part.set<i32>(4, id).set<u8>(17, u8(count)).set<u8>(18, first + count == users.size()));
    }
}

// ---- the defence

ANSWER(2439) {
    constexpr u8 Copy = 100;
    const std::string user = std::to_string(request.get<i64>(16));
    const Json::Value* alliance = sample::allianceOf(client);
    const bool isKnown = alliance && (*alliance)["members"].isMember(user) && sample::settle(client.server, user);
    if (isKnown && request.get<u8>(24) == Copy && stageOf(client.server) == Defence) {
        Json::Value& places = own(client.server, client.user)["places"] = Json::objectValue;
        const Json::Value fort = fortOf(client.server, user);
        for (const Json::Value& building : fort["buildings"]) {
            places[building["id"].asString()].append(building["x"]);
            places[building["id"].asString()].append(building["y"]);
        }
        return tellFort(client, client.user);
    }
    tellFort(client, isKnown ? user : client.user);
}

// Whom the stage's end interrupts sends what he has moved a little later.
void sample::arrangeFire(Client& client, const std::map<int, std::pair<int, int>>& places) {
    constexpr i64 Grace = 10;
    const int stage = stageOf(client.server);
    const bool isLate = stage == Plunder && s_season.phaseLeft(client.server) > PlunderLength - Grace;
    if (stage != Defence && !isLate) return;
    Json::Value& kept = own(client.server, client.user)["places"] = Json::objectValue;
    for (const auto& [building, place] : places) {
        kept[std::to_string(building)].append(place.first);
        kept[std::to_string(building)].append(place.second);
    }
}

ANSWER(2434) {
    constexpr int FirstPost = 2;
    constexpr u8 Refused = 1;
    const int building = request.get<i32>(16), hero = request.get<i32>(20);
    Json::Value& mine = own(client.server, client.user);
    Message answer(2435, 116);
    answer.set<i32>(16, building).set<i32>(20, hero);
    const bool isPost = building >= FirstPost && building < FirstPost + Posts;
    const std::string record = hero > 0 ? recordOf(client, hero, building) : "";
    if (stageOf(client.server) != Defence || !isPost || (hero > 0 && record.empty()) || mine["lent"].asInt() == hero)
        return client.send(answer.set<u8>(4, Refused));
    Json::Value& posts = mine["posts"];
    for (const std::string& other : posts.getMemberNames())
        if (posts[other].asInt() == hero) posts.removeMember(other);
    posts.removeMember(std::to_string(building));
    if (hero > 0) posts[std::to_string(building)] = hero;
    if (!record.empty()) answer.bytes().replace(24, record.size(), record);
    client.send(answer);
}

// ---- battles

static std::vector<int> sentHeroes(Client& client, const Message& request) {
    constexpr size_t First = 32, Size = 92, Room = 7, Own = 6;
    std::vector<int> heroes;
    size_t mine = 0, allies = 0;
    for (size_t i = 0; i < std::min<size_t>(request.get<u8>(24), Room); ++i) {
        const int hero = request.get<u16>(First + Size * i + 4);
        const bool isFree = !isUsed(client, hero) && !defends(client, hero) &&
                            own(client.server, client.user)["lent"].asInt() != hero && !recordOf(client, hero).empty();
        const bool hasRoom = hero > FirstAlly ? allies++ < 1 : mine++ < Own;
        if (isFree && hasRoom && !std::ranges::count(heroes, hero)) heroes.push_back(hero);
    }
    return heroes;
}

namespace {
struct Target {
    i64 id = 0;
    u8 kind = 0;  // 1: a player
    int reward = 0;
    Json::Value city{};
    std::vector<std::string> guards{};
};
}  // namespace

static void begin(Client& client, const std::string& mode, const std::vector<int>& heroes, const Target& target) {
    constexpr size_t First = 48, Size = 92;
    constexpr u32 FirstBlessing = 17;  // of Magic.xml
    Server& server = client.server;
    const int report = int(server.state["reports"].asInt() + 1);
    client.player()["report"] = server.state["reports"] = report;
    startFight(client, mode, int(target.id), target.city);
    fightWith(client, heroes);
    sample::tellOutpost(client, target.city);
    tellGuards(client, target.guards, target.id, 101);
    Message answer(2433, 1024);
    u8 count = 0;
    for (int hero : heroes) answer.bytes().replace(First + Size * count++, Size, recordOf(client, hero));
    answer.set<i32>(4, report).set<i64>(8, std::stoll(client.user)).set<i64>(16, target.id);
    answer.set<u16>(28, u16(target.reward)).set<u8>(31, count).set<u8>(32, target.kind);
    if (target.kind) {
        const std::string user = std::to_string(target.id);
        const auto blessing = [&](const Json::Value* alliance) {
            return FirstBlessing + u32(number(blessingOf(server, alliance), "BuffLevel"));
        };
        answer.set<u32>(40, blessing(sample::allianceOf(client)));
        answer.set<u32>(44, blessing(sample::allianceOf(server, user)));
    }
    client.send(answer);
}

ANSWER(2432) {
    enum { NotNow = 1, Gone = 3, TakesNoPart = 4, NoAttacks = 6 };
    Server& server = client.server;
    const auto refuse = [&](u8 reason) { client.send(Message(2433, 1024).set<u8>(30, reason)); };
    const int stage = stageOf(server);
    if (!sample::allianceOf(client)) return refuse(TakesNoPart);
    if (stage != Climb && stage != Plunder) return refuse(NotNow);
    if (!attacksLeft(server, client.user)) return refuse(NoAttacks);
    const std::vector<int> heroes = sentHeroes(client, request);
    if (heroes.empty()) return refuse(Gone);
    if (stage == Climb) {
        const Json::Value& mine = own(server, client.user);
        const int level = mine["level"].asInt(), hard = mine["difficulty"].asInt();
        Row row = levelOf(hard, level);
        if (!row) return refuse(NotNow);
        Target target{.id = level};
        target.city =
            sample::outpost({number(row, "Centre"), number(row, "Heroes"), 50}, u32(100 * hard + level), 1 + level / 3);
        for (const Json::Value& building : target.city["buildings"])
            if (!building["hero"].isNull()) {
                const Json::Value& hero = target.city["heroes"][building["hero"].asUInt() - 1];
                Message guard(sample::battleHero(target.city, hero, 0));
                target.guards.push_back(guard.set<u16>(2, u16(building["id"].asUInt())).bytes());
            }
        return begin(client, "holyFire", heroes, target);
    }
    const std::string user = std::to_string(request.get<i64>(16));
    if (!sample::settle(server, user)) return refuse(Gone);  // his city is made on the first visit
    const Json::Value* alliance = sample::allianceOf(server, user);
    if (!alliance || (*alliance)["members"].isMember(client.user)) return refuse(Gone);
    Target target{.id = std::stoll(user), .kind = 1};
    const int percent = number(blessingOf(server, sample::allianceOf(client)), "RobPercent");
    target.reward = firesOf(server, user) * percent / 100;
    target.city = fortOf(server, user);
    target.city["heroes"] = server.player(user)["heroes"];
    target.guards = guardsOf(server, user);
    own(server, client.user)["prize"] = target.reward;
    own(server, client.user)["target"] = user;
    begin(client, "fireRobbery", heroes, target);
    client.player()["fight"]["spared"] = false;  // who falls there has to be revived
}

// In the stage in which it began, even if it has outlasted that.
static void spend(Json::Value& done, const sample::Outcome& outcome) {
    sample::addTo(done["attacks"]);
    for (int hero : outcome.heroes) done["used"].append(hero);
}

static void win(Client& client, int fires, Message& result) {
    Json::Value& mine = own(client.server, client.user);
    sample::addTo(mine["fires"], fires);
    result.set<i32>(20, fires);
    did(client, "holyFire.won");
}

FIGHT(holyFire) {
    constexpr size_t Room = 5;
    constexpr int All = 100;
    Json::Value& mine = own(client.server, client.user);
    Row row = levelOf(mine["difficulty"].asInt(), outcome.id);
    if (!row) return;  // a new season has begun
    spend(mine["climbed"], outcome);
    if (outcome.percent == All && outcome.id == mine["level"].asInt()) {
        win(client, number(row, "FlameNum"), result);
        mine["level"] = outcome.id + 1;
        const std::vector<sample::Goods> rewards = sample::goods(row->Attribute("TaskReward"));
        award(client, rewards);
        result.set<u8>(599, writeGoods(result, 600, rewards, Room));
    }
    sync(client);
}

FIGHT(fireRobbery) {
    constexpr int All = 100, Words = 143;
    Json::Value& mine = own(client.server, client.user);
    if (!mine.isMember("target")) return;  // a new season has begun
    spend(mine["robbed"], outcome);
    std::optional<int> prize;
    if (outcome.percent == All) prize = mine["prize"].asInt();
    noteRaid(client.server, mine["target"].asString(), client.user, client.server.now(), prize, result.text(32, Words),
             client.player()["report"].asInt());
    if (prize) win(client, *prize, result);
    sync(client);
}

// ---- reports, and rankings

ANSWER(4331) {
    constexpr u8 OfTheFire = 3;
    constexpr size_t First = 16, Size = 240, Room = 4;
    if (request.get<u8>(16) != OfTheFire) return sample::war::tellReports(client, request.get<u8>(16));
    if (stageOf(client.server) == Plunder) sufferRaids(client);
    const Json::Value& reports = own(client.server, client.user)["reports"];
    const Json::ArrayIndex all = reports.size();
    for (Json::ArrayIndex from = 0; from == 0 || from < all; from += Room) {
        Message part(2440, 1024);
        u8 count = 0;
        for (Json::ArrayIndex i = from; i < std::min<Json::ArrayIndex>(from + Room, all); ++i) {
            const Json::Value& report = reports[i];
            const std::string user = report["user"].asString();
            const size_t at = First + Size * count++;
            part.set<u32>(at, report["id"].asUInt())
                .set<i32>(at + 4, i32(client.server.now() - report["time"].asInt64()))
                .set<i64>(at + 8, std::stoll(user));
            part.text(at + 16, 31, sample::nameOf(client.server, user)).text(at + 80, 143, report["battle"].asString());
            part.set<u8>(at + 224, report["held"].asBool()).set<u8>(at + 225, 1);
            part.set<u16>(at + 226, u16(report["lost"].asUInt()));
            part.set(at + 228, sample::headOf(client.server, user));
        }
        client.send(part.set<u8>(4, count).set<u8>(5, from + Room >= all).set<u8>(6, from == 0));
    }
}

RANKING(19) {
    std::vector<sample::Ranked> all = sample::ranked(client.server, [&](const sample::Contender& one) {
        return sample::Score{sample::allianceOf(client.server, one.user) ? firesOf(client.server, one.user) : 0};
    });
    for (sample::Ranked& one : all) one.secondValue = one.value;
    return all;
}

RANKING(20) {
    std::vector<sample::Ranked> all;
    for (const Json::Value& alliance : sample::alliances(client.server))
        all.push_back({.name = alliance["name"].asString(),
                       .user = alliance["members"].isMember(client.user) ? std::stoll(client.user) : 0,
                       .secondValue = firesOf(client.server, alliance),
                       .banner = u8(alliance["banner"].asUInt()),
                       .thirdValue = alliance["id"].asInt()});
    std::ranges::stable_sort(all, std::greater(), &sample::Ranked::secondValue);
    return all;
}
