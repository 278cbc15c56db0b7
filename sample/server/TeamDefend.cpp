// Bases that a team of four defends. A member's base is kept as [[building, x, y, [heroes]]], on his own square.
#include "Classes/Logic/Tools/Prices.h"
#include "sample/server/Chats.h"
#include "sample/server/City.h"
#include "sample/server/Fights.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/RoomFighters.h"
#include "sample/server/TeamRooms.h"

using sample::Client;
using sample::heroIn;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;
using sample::TeamRooms;

namespace {

constexpr int Square = 22;  // cells across each base
constexpr size_t Posts = 6, Towers = 9, InTower = 3;

// ---- buildings

Row kindOf(int building) {
    for (Row section : sample::table("TeamDefend"))
        if (number(section, "KindID") == 2) return sample::findRow(section, building);
    return nullptr;
}

bool isPost(Row info) { return number(info, "Type") == 0 && number(info, "SubType") == 10; }
int groupOf(Row info) {  // of what heroes add to it; below 0: nothing
    const int subType = number(info, "Type") == 1 ? number(info, "SubType") : 0;
    return subType == 2 ? 0 : subType == 5 ? 1 : subType == 3 ? 2 : -1;
}

int levelOf(const Json::Value& player, int building) {
    return player["teamDefend"]["levels"].get(std::to_string(building), 1).asInt();
}

// Of all kinds that can be built; messages have room for six.
std::vector<std::pair<u8, u8>> levelsOf(const Json::Value& player) {
    std::vector<std::pair<u8, u8>> levels;
    for (Row kind : sample::table("TeamDefend")->FirstChildElement("Buildings"))
        levels.emplace_back(number(kind, "Id"), levelOf(player, number(kind, "Id")));
    return levels;
}

Json::Value place(int building, int x, int y, const std::vector<int>& heroes = {}) {
    Json::Value entry(Json::arrayValue);
    for (int value : {building, x, y}) entry.append(value);
    entry.append(Json::Value(Json::arrayValue));
    for (int hero : heroes) entry[3].append(hero);
    return entry;
}

// ---- as messages have it

constexpr size_t FirstPlace = 2, FirstPost = 304, PostSize = 52, FirstTower = 616, TowerSize = 7, FirstLevel = 679,
                 PetSize = 40;

// What doesn't fit is left out: it keeps its number among posts and towers.
Json::Value baseIn(Client& client, const Message& request, size_t at) {
    Json::Value base(Json::arrayValue);
    std::map<int, int> standing;
    std::set<int> serving;
    size_t posts = 0, towers = 0;
    for (size_t i = 0; i < std::min<size_t>(request.get<u8>(at + 1), 100); ++i) {
        const size_t entry = at + FirstPlace + 3 * i;
        const int x = request.get<u8>(entry), y = request.get<u8>(entry + 1), id = request.get<u8>(entry + 2);
        Row info = sample::findRow(sample::table("Building"), id), kind = kindOf(id);
        std::vector<int> heroes;
        if (info && isPost(info) && posts < Posts)
            heroes = {request.get<u8>(at + FirstPost + PostSize * posts++ + 42)};
        else if (info && groupOf(info) >= 0 && towers < Towers)
            for (size_t n = 0, tower = at + FirstTower + TowerSize * towers++; n < InTower; ++n)
                heroes.push_back(request.get<u8>(tower + 4 + n));
        if (!info || !kind || x >= Square || y >= Square || ++standing[id] > number(kind, "LimitNumber")) continue;
        std::erase_if(heroes,
                      [&](int hero) { return heroIn(client.player(), hero).isNull() || !serving.insert(hero).second; });
        base.append(place(id, x, y, heroes));
    }
    return base;
}

void writeHero(Message& message, size_t at, size_t pet, const Json::Value& player, const Json::Value& hero, int id) {
    const Message record(sample::battleHero(player, hero, 0));
    for (size_t i = 0; i < 7; ++i) message.set<u32>(at + 4 * i, record.get<u32>(48 + 4 * i));
    message.set<u16>(at + 28, record.get<u16>(6)).set<u16>(at + 30, record.get<u16>(8));
    message.set<u64>(at + 32, record.get<u64>(32)).set<u16>(at + 40, record.get<u16>(10)).set<u8>(at + 42, u8(id));
    message.set<u8>(at + 43, record.get<u8>(20)).set<u8>(at + 44, record.get<u8>(21));
    message.set<u8>(at + 45, record.get<u8>(23)).set<u8>(at + 46, record.get<u8>(16));
    message.set<u8>(at + 47, record.get<u8>(22)).set<u16>(at + 48, record.get<u16>(30));
    message.set<u8>(pet + 13, record.get<u8>(18));
    if (!record.get<u16>(26)) return;
    message.set<u16>(pet + 4, record.get<u16>(26)).set<u16>(pet + 6, record.get<u8>(25)).set<u16>(pet + 8, u16(id));
    message.set<u8>(pet + 12, record.get<u8>(19)).set<u16>(pet + 14, record.get<u16>(28));
    message.set<u32>(pet, sample::skillExpOfPet(player, record.get<u16>(26))).set<u64>(pet + 16, record.get<u64>(40));
    message.bytes().replace(pet + 24, 16, record.bytes(), 76, 16);
}

// What its heroes add to a tower: a level for each quality of theirs.
void writeTower(Message& message, size_t at, const Json::Value& player, const Json::Value& heroes, int group) {
    constexpr int OfSkill[] = {0, 1, 36, 90, 183, 356, 629, 1060, 2095, 3728};
    std::array<int, 3> exp{};
    for (Json::ArrayIndex i = 0; i < heroes.size(); ++i) {
        const Json::Value& hero = heroIn(player, heroes[i].asInt());
        const size_t quality = size_t(number(sample::infoOfHero(hero), "Quality"));
        if (quality < exp.size())
            exp[quality] += sample::levelOfHero(hero) + OfSkill[std::clamp(sample::skillLevelOf(hero), 0, 9)];
        message.set<u8>(at + 4 + i, u8(heroes[i].asUInt()));
    }
    message.set<u8>(at + 3, u8(heroes.size()));
    for (Row bond : sample::table("BuildingBindHero")) {
        const size_t quality = size_t(number(bond, "Type2"));
        if (number(bond, "Type1") != group || quality >= exp.size()) continue;
        u8 level = 0;
        for (Row row : bond) level = u8(level + (number(row, "Exp") <= exp[quality]));
        message.set<u8>(at + quality, level);
    }
}

// firstHero: his number in a battle, where several players' heroes have the same ones; 0: it is kept.
void writeBase(Message& message, size_t at, size_t pets, const Json::Value& player, const Json::Value& member,
               int firstHero = 0) {
    size_t count = 0, posts = 0, towers = 0;
    for (const Json::Value& entry : member["team"]) {
        const size_t to = at + FirstPlace + 3 * count++;
        const int id = entry[0].asInt();
        message.set<u8>(to, u8(entry[1].asUInt())).set<u8>(to + 1, u8(entry[2].asUInt())).set<u8>(to + 2, u8(id));
        Row info = sample::findRow(sample::table("Building"), id);
        if (isPost(info) && posts < Posts) {
            const size_t post = posts++;
            const Json::Value& hero = heroIn(player, entry[3][0].asInt());
            if (!hero.isNull())
                writeHero(message, at + FirstPost + PostSize * post, pets + PetSize * post, player, hero,
                          firstHero ? firstHero + int(post) : hero["id"].asInt());
        } else if (groupOf(info) >= 0 && towers < Towers) {
            writeTower(message, at + FirstTower + TowerSize * towers++, player, entry[3], groupOf(info));
        }
    }
    message.set<u8>(at, u8(member["turns"].asUInt())).set<u8>(at + 1, u8(count));
    size_t levels = 0;
    for (const auto& [id, level] : levelsOf(player)) {
        const size_t to = at + FirstLevel + 2 * levels++;
        message.set<u8>(to, id).set<u8>(to + 1, level);
    }
}

u8 nobilityIn(const Json::Value& player) { return u8(sample::nobilityOf(sample::battlePower(player))); }

Message memberIn(u16 id, Server& server, const Json::Value& member, int firstHero = 0) {
    const std::string user = member["user"].asString();
    const Json::Value& player = server.player(user);
    Message message(id, 1000);
    message.set<i64>(16, std::stoll(user)).text(24, 31, player.get("name", "Traveller").asString());
    message.set<u8>(56, u8(member["place"].asUInt())).set<u8>(57, nobilityIn(player)).set<u8>(58, 1);
    writeBase(message, 60, 760, player, member, firstHero);
    return message.set(752, sample::headOf(server, user));
}

// ---- where it stands in the battle

Message placesOf(const Json::Value& member) {
    constexpr int Across = 4, Edge = 4;
    const int area = member["place"].asInt();
    Message message(2747, 216);
    message.set<i64>(8, std::stoll(member["user"].asString()));
    size_t count = 0;
    for (const Json::Value& entry : member["team"]) {
        int x = entry[1].asInt(), y = entry[2].asInt();
        const int width = 2 * number(sample::findRow(sample::table("Building"), entry[0].asInt()), "Lattice1");
        for (int turn = 0; turn < member["turns"].asInt(); ++turn) x = std::exchange(y, Square - x - width);
        const size_t at = 16 + 2 * count++;
        message.set<u8>(at, u8(area % Across * Square + x + Edge));
        message.set<u8>(at + 1, u8(area / Across * Square + y + Edge));
    }
    return message;
}

// Soldiers in every wave; with every third one comes who leads them.
std::vector<Message> wavesOf(Row stage) {
    constexpr int First = 120, Between = 480, Kinds = 6;
    constexpr u16 Brute = 641;
    const int waves = number(stage, "Waves"), level = number(stage, "Level"), swarm = number(stage, "Swarm");
    Message soldiers(2727, 1018), heroes(2728, 1010);
    u8 led = 0;
    for (int wave = 0; wave < waves; ++wave) {
        const u16 frame = u16(First + Between * wave);
        const size_t at = 6 + 44 * size_t(wave);
        soldiers.set<u16>(at, frame).set<u8>(at + 2, 2);
        for (size_t group = 0; group < 2; ++group) {
            const size_t to = at + 4 + 4 * group;
            soldiers.set<u8>(to, u8(1 + (wave + int(group)) % Kinds)).set<u8>(to + 1, u8(level));
            soldiers.set<u16>(to + 2, u16(swarm + wave / 2));
        }
        if (wave % 3 != 2) continue;
        const size_t leader = 6 + 94 * size_t(led++);
        heroes.set<u16>(leader, frame).set<u8>(leader + 2, 1).set<u16>(leader + 4, u16(200 + led));
        heroes.set<u16>(leader + 6, Brute).set<u8>(leader + 8, u8(3 * level)).set<u8>(leader + 9, 1);
        heroes.set<u8>(leader + 12, 1);
    }
    return {soldiers.set<u8>(4, u8(waves)), heroes.set<u8>(4, led)};
}

// ---- the rooms

struct Defences : TeamRooms {
    Defences()
        : TeamRooms({.name = "teamDefend",
                     .table = "TeamDefend",
                     .usual = "Number",
                     .elite = "Number1",
                     .entries = 2733,
                     .left = 2712,
                     .moved = 2708,
                     .ready = 2723,
                     .invitation = 2717,
                     .isDefence = true}) {}

    const Json::Value* memberOf(const Json::Value& room, const std::string& user) const {
        for (const Json::Value& member : room["members"])
            if (member["user"] == user) return &member;
        return nullptr;
    }
    void tellOthers(Client& client) {
        const Json::Value* room = roomOf(client.server, client.user);
        for (const Json::Value& member : room ? (*room)["members"] : Json::Value())
            if (member["user"] != client.user) client.send(memberIn(2704, client.server, member));
    }
    Message roomFor(u16 id, Client& client) {
        const Json::Value& room = *roomOf(client.server, client.user);
        const Json::Value& member = *memberOf(room, client.user);
        Message message(id, 956);
        message.set<i32>(16, room["id"].asInt()).set<u8>(20, u8(member["place"].asUInt()));
        writeBase(message, 24, 716, client.player(), member);
        return message.set<u8>(21, nobilityIn(client.player())).set<u16>(22, u16(room["stage"].asUInt()));
    }
    // Changes the base of who asks, and tells all of the room.
    void change(Client& client, const std::function<void(Json::Value&)>& change,
                const std::function<Message(const Json::Value&)>& told) {
        Json::Value* room = roomOf(client.server, client.user);
        if (!room || !(*room)["begun"].isNull()) return;
        for (Json::Value& member : (*room)["members"]) {
            if (member["user"] != client.user) continue;
            change(member);
            const Message message = told(member);
            tellAll(client.server, *room, [&](Client& other) { other.send(message); });
        }
    }

    void tellQueue(Client& client, int waiting, int marked) override {
        Message message(2701, 17);
        message.set<u8>(5, u8(waiting)).set<i64>(8, std::stoll(client.user));
        client.send(message.set<u8>(16, u8(marked)));
    }
    void tellEntered(Client& client, const Json::Value& room) override {
        if (room["master"] != "") return;  // who made it or was invited has an answer of its own
        client.send(roomFor(2703, client));
        tellOthers(client);
    }
    void tellCame(Client& client, const Json::Value&, const Json::Value& member) override {
        client.send(memberIn(2704, client.server, member));
    }
    Json::Value teamOf(Server& server, const std::string& neighbour) override {
        enum { Arrows = 8, Frost = 32, Mortar = 33, Post = 15 };
        std::vector<int> heroes = sample::strongest(server.player(neighbour), 2);
        heroes.resize(2);
        Json::Value base(Json::arrayValue);
        base.append(place(Post, 7, 7, {heroes[0]}));
        base.append(place(Post, 13, 13, {heroes[1]}));
        base.append(place(Arrows, 13, 7));
        base.append(place(Arrows, 7, 13));
        base.append(place(Mortar, 1, 1));
        base.append(place(Frost, 1, 7));
        return base;
    }
    size_t markedIn(Client& client, const Json::Value& room) override {
        std::set<int> marks;
        for (const Json::Value& entry : (*memberOf(room, client.user))["team"])
            if (isPost(sample::findRow(sample::table("Building"), entry[0].asInt())))
                marks.insert(number(sample::infoOfHero(heroIn(client.player(), entry[3][0].asInt())), "Mark"));
        const auto day = marksOfDay(client.server, true);
        return size_t(std::ranges::count_if(day, [&](int mark) { return marks.contains(mark); }));
    }
    int mapOf(const Json::Value& room) override { return number(stageOf(room["stage"].asInt()), "MapID"); }
    std::vector<Message> battleOf(Server& server, const Json::Value& room) override {
        std::vector<Message> battle{Message(4602, 12).set<u32>(4, sample::dice()()).set<u8>(10, sample::SceneBattle)};
        int hero = 1;
        u8 noblest = 0;  // protects them all
        for (const Json::Value& member : room["members"]) {
            battle.push_back(memberIn(2726, server, member, hero));
            battle.push_back(::placesOf(member));
            hero += int(Posts);
            noblest = std::max(noblest, nobilityIn(server.player(member["user"].asString())));
        }
        for (const Message& wave : wavesOf(stageOf(room["stage"].asInt()))) battle.push_back(wave);
        battle.push_back(Message(2725, 20).set<u8>(18, noblest));
        return battle;
    }
    void begin(Client& client) override {
        client.send(Message(2724, 16));
        tellBattle(client);
    }
};

Defences s_rooms;

// What the client calls each refusal
constexpr u8 AsCreate[] = {0, 2, 4, 5, 6, 9, 9}, AsJoin[] = {0, 2, 4, 5, 6, 7, 7}, AsAgree[] = {0, 2, 4, 5, 6, 7, 2};

// ---- better buildings: {building, until}

Json::Value& improving(Client& client) { return client.player()["teamDefend"]["improving"]; }
i64 secondsLeft(Client& client) { return std::max<i64>(improving(client)["until"].asInt64() - client.server.now(), 0); }
u8 finishImproving(Client& client) {
    const int building = improving(client)["building"].asInt();
    client.player()["teamDefend"]["levels"][std::to_string(building)] = levelOf(client.player(), building) + 1;
    client.player()["teamDefend"].removeMember("improving");
    return u8(building);
}

}  // namespace

ENTER(teamDefend) { s_rooms.enterGame(client); }
TICK(teamDefend) {
    s_rooms.tick(client);
    if (improving(client).isNull() || secondsLeft(client)) return;
    const u8 building = finishImproving(client);
    client.send(Message(2738, 6).set<u8>(4, building).set<u8>(5, u8(levelOf(client.player(), building))));
}
ROLE(teamDefend) {
    role.teamDefendRewards = s_rooms.claimed(client);
    role.teamDefendEntries = u8(std::max(s_rooms.entries(client, true), 0));
    role.teamDefendLevelUp = u8(improving(client)["building"].asUInt());
    role.teamDefendLevelUpValue = u32(secondsLeft(client));
    size_t place = 0;
    for (const auto& [id, level] : levelsOf(client.player())) role.teamDefendLevels(place++, {id, level});
}
USE(64) { return s_rooms.bring(client, false, count); }
USE(98) { return s_rooms.bring(client, true, count); }
SHOWN(teamDefend) { return s_rooms.finish(client); }

static const bool s_talks =
    sample::roomChats().emplace(6, [](Client& client, const Message& line) { s_rooms.say(client, line); }).second;

static void enter(Client& client, int id, const Json::Value& base) {
    Message answer(2719, 968);
    const u8 refusal = AsAgree[s_rooms.agree(client, id, base)];
    answer.set<u8>(4, refusal).set<i32>(16, id);
    if (refusal) return client.send(answer);
    const Json::Value& room = *s_rooms.roomOf(client.server, client.user);
    const Json::Value& member = *s_rooms.memberOf(room, client.user);
    answer.set<i64>(24, room["master"] == "" ? 0 : std::stoll(room["master"].asString()))
        .set<u8>(32, u8(member["place"].asUInt()))
        .set<u8>(33, nobilityIn(client.player()));
    writeBase(answer, 36, 728, client.player(), member);
    client.send(answer.set<u16>(34, u16(room["stage"].asUInt())));
    s_rooms.tellOthers(client);
}

ANSWER(2713) {
    const int stage = request.get<u16>(50);
    const u8 isAgain = request.get<u8>(49);
    const Json::Value base = baseIn(client, request, 52);
    const int shared = isAgain ? s_rooms.roomAgain(client) : 0;
    const u8 refusal = AsCreate[shared ? s_rooms.check(client, stage, base) : s_rooms.create(client, stage, base)];
    Message answer = refusal ? Message(2714, 956) : s_rooms.roomFor(2714, client);
    client.send(answer.set<u8>(4, refusal).set<u8>(5, isAgain));
    if (shared && !refusal) enter(client, shared, base);  // the answer has led him out of the battle
}

ANSWER(2700) {
    const u8 refusal = AsJoin[s_rooms.queue(client, request.get<u16>(50), baseIn(client, request, 52))];
    if (refusal) client.send(Message(2701, 17).set<u8>(4, refusal).set<i64>(8, std::stoll(client.user)));
}

ANSWER(2718) { enter(client, request.get<i32>(48), baseIn(client, request, 56)); }

ANSWER(2702) { s_rooms.unqueue(client); }
ANSWER(2711) { s_rooms.quit(client); }
ANSWER(2722) { s_rooms.ready(client); }
ANSWER(2707) { s_rooms.move(client, request.get<u8>(16)); }
ANSWER(2715) { s_rooms.invite(client, ""); }
ANSWER(2739) { s_rooms.invite(client, std::to_string(request.get<i64>(16))); }

ANSWER(2720) {
    const i64 user = request.get<i64>(16);
    client.send(Message(2721, 24).set<u8>(4, !s_rooms.kick(client, std::to_string(user))).set<i64>(16, user));
}

ANSWER(2709) {
    const u8 turns = request.get<u8>(16) % 4;
    s_rooms.change(
        client, [=](Json::Value& member) { member["turns"] = turns; },
        [&](const Json::Value&) { return Message(2710, 25).set<i64>(16, std::stoll(client.user)).set<u8>(24, turns); });
}

ANSWER(2705) {
    const Json::Value base = baseIn(client, request, 16);
    if (base.empty()) return;
    s_rooms.change(
        client, [&](Json::Value& member) { member["team"] = base; },
        [&](const Json::Value& member) {
            Message message(2706, 956);
            writeBase(message, 24, 716, client.player(), member);
            return message.set<i64>(16, std::stoll(client.user));
        });
}

ANSWER(2734) {
    const int building = request.get<u8>(16), next = levelOf(client.player(), building) + 1;
    Row level = kindOf(building) ? kindOf(building)->FirstChildElement() : nullptr;
    while (level && number(level, "Lv") != next) level = level->NextSiblingElement();
    Message answer(2735, 20);
    answer.set<u8>(5, u8(building));
    std::vector<sample::Goods> price;
    std::istringstream needs(level ? level->Attribute("Need") : "");
    for (std::string need; std::getline(needs, need, ';');)
        if (int kind, amount; sscanf(need.c_str(), "%d,%d", &kind, &amount) == 2 && amount)
            price.push_back({kind, 0, amount});
    if (!level || !improving(client).isNull() || !sample::pay(client, price, request.get<u8>(17)))
        return client.send(answer.set<u8>(4, 1));
    improving(client)["building"] = building;
    const i32 seconds = sample::secondsToBuild(client, building, next, true);
    improving(client)["until"] = Json::Int64(client.server.now() + seconds);
    client.send(answer.set<i32>(16, seconds));
}

ANSWER(2736) {
    Message answer(2737, 7);
    const bool isPaid = !improving(client).isNull() &&
                        sample::pay(client, sample::Credit, Prices::OfBuildingTime(int(secondsLeft(client))), false);
    if (!isPaid) return client.send(answer.set<u8>(4, 1));
    const u8 building = finishImproving(client);
    client.send(answer.set<u8>(5, building).set<u8>(6, u8(levelOf(client.player(), building))));
}
