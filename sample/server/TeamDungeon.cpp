// Dungeons that a team of four attacks. Teams are kept as [[hero, cell]].
#include <random>

#include "sample/server/Chats.h"
#include "sample/server/Fights.h"
#include "sample/server/Heroes.h"
#include "sample/server/Invitations.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Role.h"
#include "sample/server/RoomFighters.h"
#include "sample/server/Stages.h"
#include "sample/server/TeamRooms.h"

using sample::Client;
using sample::heroIn;
using sample::Message;
using sample::Server;
using sample::TeamRooms;

namespace {

constexpr size_t Fighters = 5;  // of each player

Json::Value fighter(int hero, int cell) {
    Json::Value one(Json::arrayValue);
    one.append(hero);
    one.append(cell);
    return one;
}

// Only whom he has, each once.
Json::Value teamIn(Client& client, const Message& request, size_t first, size_t count) {
    constexpr size_t Entry = 120, Cell = 18, Room = 6;
    Json::Value team(Json::arrayValue);
    std::set<int> heroes;
    for (size_t i = 0; i < std::min<size_t>(request.get<u8>(count), Room) && team.size() < Fighters; ++i) {
        const int hero = request.get<i32>(first + Entry * i), cell = request.get<u8>(first + Entry * i + Cell);
        if (!heroIn(client.player(), hero).isNull() && cell < 9 && heroes.insert(hero).second)
            team.append(fighter(hero, cell));
    }
    return team;
}

// ---- where and with whom each player begins

struct Point {
    i32 x, y;
};

// The room's 6 x 6 cells lie over the dungeon's ground, whose cells they are told in.
Point startOf(int place, int fighter) {
    constexpr int Across = 6, Step = 13, Edge = 3, Cells = 72, MiddleX = 1408, MiddleY = 816;
    const auto inside = [](int cell) { return std::clamp(cell, 1, Cells - 2); };
    const int x = inside(Edge + Step * (place % Across) + fighter % 3 - 1);
    const int y = inside(Edge + Step * (place / Across) + fighter / 3 - 1);
    return {MiddleX + 16 * (x - y), MiddleY - 8 * (x + y + 1 - Cells)};
}

struct Army {
    std::vector<sample::RoomFighter> fighters;

    void add(i64 user, const Json::Value& player, const Json::Value& hero, Point at) {
        constexpr u16 First = 201;  // above the defenders' numbers
        constexpr size_t Room = 20;
        if (fighters.size() < Room)
            fighters.push_back(sample::roomFighter(user, player, hero, u16(First + fighters.size()), at.x, at.y));
    }
    std::vector<Message> messages(int dungeon) const {
        using sample::listed;
        using sample::RoomFighter;
        const Message info = Message(2625, 992).set<u16>(16, u16(dungeon));
        return {listed<u8>(Message(2638, 1000), fighters, &RoomFighter::pet, 40, 24),
                listed<u8>(Message(2639, 840), fighters, &RoomFighter::arms, 40, 24),
                listed<u8>(Message(2644, 832), fighters, &RoomFighter::skins, 32, 24),
                listed<u8>(info, fighters, &RoomFighter::hero, 32, 24)};
    }
};

void writeDefenders(const Json::Value& city, Message& message) {
    constexpr u8 Room = 101;
    u8 count = 0;
    for (const Json::Value& building : city["buildings"]) {
        if (building["hero"].isNull() || count == Room) continue;
        const Json::Value& hero = city["heroes"][building["hero"].asUInt() - 1];
        const size_t at = 6 + 10 * size_t(count++);
        message.set<u8>(at, u8(hero["id"].asUInt())).set<u16>(at + 2, u16(hero["base"].asUInt()));
        message.set<u8>(at + 4, u8(sample::levelOfHero(hero))).set<u16>(at + 8, u16(building["id"].asUInt()));
    }
    message.set<u8>(4, count);
}

// ---- the rooms

int powerOf(const Json::Value& player, const Json::Value& team) {
    i64 levels = 0, all = 0;
    for (const Json::Value& hero : player["heroes"]) all += sample::levelOfHero(hero);
    for (const Json::Value& one : team) levels += sample::levelOfHero(heroIn(player, one[0].asInt()));
    return int(all ? sample::battlePower(player) * levels / all : 0);
}

struct Dungeons : TeamRooms {
    Dungeons()
        : TeamRooms({.name = "teamDungeon",
                     .table = "TeamDungeon",
                     .usual = "DungeonNum",
                     .elite = "DungeonNum1",
                     .entries = 2633,
                     .left = 2611,
                     .moved = 2609,
                     .ready = 2622,
                     .invitation = 2616,
                     .isDefence = false}) {}

    static void writeMember(Server& server, Message& message, size_t at, const Json::Value& member) {
        const std::string user = member["user"].asString();
        const Json::Value& player = server.player(user);
        message.set<i64>(at, std::stoll(user)).set<u8>(at + 8, 1).set<u8>(at + 9, u8(member["place"].asUInt()));
        message.set<u8>(at + 10, 1).text(at + 11, 32, player.get("name", "Traveller").asString());
        message.set<u16>(at + 44, u16(heroIn(player, member["team"][0][0].asInt())["base"].asUInt()));
        message.set<u32>(at + 48, u32(powerOf(player, member["team"]))).set(at + 52, sample::headOf(server, user));
    }
    void tellRoom(Client& client, const Json::Value& room) const {
        Message message(2603, 266);
        const std::string master = room["master"].asString();
        message.set<i32>(16, room["id"].asInt()).set<i64>(24, master.empty() ? 0 : std::stoll(master));
        u8 count = 0;
        for (const Json::Value& member : room["members"])
            writeMember(client.server, message, 40 + 56 * size_t(count++), member);
        client.send(message.set<u8>(32, count).set<u16>(264, u16(room["stage"].asUInt())));
    }

    void tellQueue(Client& client, int waiting, int marked) override {
        client.send(Message(2601, 17).set<u8>(5, u8(waiting)).set<u8>(16, u8(marked)));
    }
    void tellEntered(Client& client, const Json::Value& room) override {
        if (room["master"] != client.user) tellRoom(client, room);  // whoever made it has an answer of its own
    }
    void tellCame(Client& client, const Json::Value& room, const Json::Value&) override { tellRoom(client, room); }
    Json::Value teamOf(Server& server, const std::string& neighbour) override {
        Json::Value team(Json::arrayValue);
        for (int cell = 0; int hero : sample::strongest(server.player(neighbour), Fighters))
            team.append(fighter(hero, cell++));
        return team;
    }

    size_t markedIn(Client& client, const Json::Value& room) override {
        std::set<int> marks;
        for (const Json::Value& member : room["members"])
            for (const Json::Value& one : member["user"] == client.user ? member["team"] : Json::Value())
                marks.insert(sample::number(sample::infoOfHero(heroIn(client.player(), one[0].asInt())), "Mark"));
        return size_t(
            std::ranges::count_if(marksOfDay(client.server, false), [&](int mark) { return marks.contains(mark); }));
    }
    int mapOf(const Json::Value& room) override { return stageOf(room["stage"].asInt())->IntAttribute("MapID"); }
    std::vector<Message> battleOf(Server& server, const Json::Value& room) override {
        const int dungeon = room["stage"].asInt();
        const Json::Value city = sample::cityOf(stageOf(dungeon));
        Message key(4602, 12), buildings(2626, 1024), soldiers(2627, 1024), heroes(2628, 1024);
        buildings.set<u8>(5, u8(sample::writeBuildings(city, buildings)));
        soldiers.set<u16>(6, u16(sample::writeGarrisons(city, soldiers)));
        writeDefenders(city, heroes);
        Army army;
        for (const Json::Value& member : room["members"]) {
            const Json::Value& player = server.player(member["user"].asString());
            int number = 0;
            for (const Json::Value& one : member["team"])
                army.add(std::stoll(member["user"].asString()), player, heroIn(player, one[0].asInt()),
                         startOf(member["place"].asInt(), number++));
        }
        key.set<u32>(4, sample::dice()()).set<u8>(10, sample::SceneBattle);
        std::vector<Message> battle{key, buildings, soldiers, heroes};
        for (const Message& message : army.messages(dungeon)) battle.push_back(message);
        return battle;
    }
    void begin(Client& client) override { client.send(Message(2623, 16)); }  // it asks for the rest
};

Dungeons s_rooms;

// What the client calls each refusal
constexpr u8 AsCreate[] = {0, 2, 6, 4, 5, 7, 10}, AsJoin[] = {0, 2, 6, 4, 5, 7, 7}, AsAgree[] = {0, 2, 3, 5, 6, 3, 2};

}  // namespace

ENTER(teamDungeon) { s_rooms.enterGame(client); }
TICK(teamDungeon) { s_rooms.tick(client); }
ROLE(teamDungeon) {
    role.teamDungeonRewards = s_rooms.claimed(client);
    role.teamDungeonEntries = u8(std::max(s_rooms.entries(client, true), 0));
}
USE(58) { return s_rooms.bring(client, false, count); }
USE(97) { return s_rooms.bring(client, true, count); }
INVITE(0) { s_rooms.invite(client, user); }
SHOWN(teamDungeon) { return s_rooms.finish(client); }

static const bool s_talks =
    sample::roomChats().emplace(5, [](Client& client, const Message& line) { s_rooms.say(client, line); }).second;

ANSWER(2612) {
    const int dungeon = request.get<u16>(48);
    const u8 isAgain = request.get<u8>(776);
    const Json::Value team = teamIn(client, request, 52, 51);
    const int shared = isAgain ? s_rooms.roomAgain(client) : 0;
    const u8 refusal = AsCreate[shared ? s_rooms.check(client, dungeon, team) : s_rooms.create(client, dungeon, team)];
    Message answer(2613, 32);
    answer.set<u8>(4, refusal).set<u8>(5, isAgain).set<u16>(22, u16(dungeon));
    if (refusal) return client.send(answer);
    const Json::Value room = *s_rooms.roomOf(client.server, client.user);
    Json::Value own = shared ? Json::Value() : room["members"][0];
    own["user"] = client.user;
    own["team"] = team;
    Message record(std::string(56, '\0'));
    Dungeons::writeMember(client.server, record, 0, own);
    answer.set<i32>(16, shared ? shared : room["id"].asInt()).set<u8>(20, 1).set<u8>(21, record.get<u8>(9));
    client.send(answer.set<u16>(24, record.get<u16>(44)).set<u32>(28, record.get<u32>(48)));
    if (shared) s_rooms.agree(client, shared, team);  // the answer has led him out of the battle
}

ANSWER(2600) {
    const auto refusal = s_rooms.queue(client, request.get<u16>(48), teamIn(client, request, 52, 51));
    if (refusal) client.send(Message(2601, 17).set<u8>(4, AsJoin[refusal]));
}

ANSWER(2617) {
    const int room = request.get<i32>(48);
    const u8 refusal = AsAgree[s_rooms.agree(client, room, teamIn(client, request, 56, 55))];
    client.send(Message(2618, 22).set<u8>(4, refusal).set<i32>(16, room).set<u16>(20, request.get<u16>(52)));
}

ANSWER(2602) { s_rooms.unqueue(client); }
ANSWER(2610) { s_rooms.quit(client); }
ANSWER(2621) { s_rooms.ready(client); }

ANSWER(2619) {
    s_rooms.kick(client, std::to_string(request.get<i64>(16)));
    client.send(Message(2620, 16));
}

ANSWER(2608) { s_rooms.move(client, request.get<u8>(16)); }

ANSWER(2604) {
    const std::string user = std::to_string(request.get<i64>(16));
    const Json::Value* room = s_rooms.roomOf(client.server, client.user);
    Message answer(2605, 1024);
    answer.set<u8>(4, 1);
    u8 count = 0;
    for (const Json::Value& member : room ? (*room)["members"] : Json::Value()) {
        if (member["user"] != user) continue;
        const Json::Value& player = client.server.player(user);
        answer.set<u8>(4, 0).set<i64>(16, std::stoll(user));
        const int power = powerOf(player, member["team"]) / std::max<int>(int(member["team"].size()), 1);
        for (const Json::Value& one : member["team"]) {
            const Json::Value& hero = heroIn(player, one[0].asInt());
            const size_t at = 36 + 120 * size_t(count++);
            answer.set<u32>(at, u32(power)).set<u16>(at + 4, u16(hero["base"].asUInt()));
            answer.set<u8>(at + 10, u8(one[1].asUInt()));
            answer.set<u16>(at + 28, Message(sample::battleHero(player, hero, 0)).get<u16>(26));
        }
    }
    client.send(answer.set<u8>(24, count));
}

ANSWER(2636) { s_rooms.tellBattle(client); }

ANSWER(2645) {
    Message marks(2646, 28);
    size_t at = 16;
    for (bool isDefence : {false, true})
        for (u16 mark : TeamRooms::marksOfDay(client.server, isDefence)) {
            marks.set<u16>(at, mark);
            at += 2;
        }
    client.send(marks);
}
