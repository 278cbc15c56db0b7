// Dungeons that a team of four attacks. Teams are kept as [[hero, cell]].
#include <random>

#include "Classes/Net/NetCenter/BattleHandler.h"
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"
#include "Classes/Net/NetCenter/TeamRoomHandler.h"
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
using sample::Filled;
using sample::heroIn;
using sample::Message;
using sample::Server;
using sample::TeamRooms;

namespace {

constexpr size_t Fighters = 5;  // of each player

// In a team read anywhere else, one[0] is therefore the hero and one[1] the cell.
Json::Value fighter(int hero, int cell) {
    Json::Value one(Json::arrayValue);
    one.append(hero);
    one.append(cell);
    return one;
}

// The player's own heroes, each once
Json::Value teamIn(Client& client, const RecordList<RoomFighter>& fighters) {
    // Entries past the fifth, heroes that the player does not have and cells from 9 up are dropped
    // without a word. The team may end up empty, which check refuses as HasNoTeam.
    Json::Value team(Json::arrayValue);
    std::set<int> heroes;
    for (const RoomFighter& one : fighters) {
        const int hero = one.hero, cell = one.position;
        // The insert must stay last, so that a hero counts as taken only after his entry has
        // passed the other tests. Of (7, 12) and then (7, 3) the first is dropped for its cell and
        // the second still joins.
        if (team.size() < Fighters && !heroIn(client.player(), hero).isNull() && cell < 9 && heroes.insert(hero).second)
            team.append(fighter(hero, cell));
    }
    return team;
}

// ---- where and with whom each player begins

struct Point {
    i32 x, y;
};

// A room's 6 x 6 cells lie over the dungeon's ground, whose cells a start is told in. The outer ones are at its edge,
// where no house stands.
Point startOf(int place, int fighter) {
    // Each room cell stands for a group of 3 x 3 ground cells. The clamp moves its middle inwards
    // at the edge, so that the group stays on cells 1 to 70: place 0 has its middle at 2, not 1,
    // and place 35 at 69, not 71, in both directions.
    constexpr int Across = 6, Step = 14, Edge = 1, Cells = 72, MiddleX = 1408, MiddleY = 816;
    const auto middle = [](int cell) { return std::clamp(Edge + Step * cell, 2, Cells - 3); };  // of a group of 3 x 3
    const int x = middle(place % Across) + fighter % 3 - 1;
    const int y = middle(place / Across) + fighter / 3 - 1;
    // Turns the ground cell into the slanted coordinates of a start. Place 8 with fighter 4 has x
    // = 29 and y = 15, which gives 1408 + 16 * 14 = 1632 and 816 - 8 * (45 - 72) = 1032.
    return {MiddleX + 16 * (x - y), MiddleY - 8 * (x + y + 1 - Cells)};
}

// Gathers the fighters of the whole team and then spreads them over the messages that describe
// them. Their numbers run on from one player to the next, so a battle needs a single Army for all
// its players.
struct Army {
    std::vector<sample::RoomFighter> fighters;

    void add(i64 user, const Json::Value& player, const Json::Value& hero, Point at) {
        // A fighter's number is its index plus 201, so a full army has 201 to 220. Whoever comes
        // after the twentieth, which is four players with five heroes each, is left out.
        constexpr u16 First = 201;  // above the defenders' numbers
        constexpr size_t Room = 20;
        if (fighters.size() < Room)
            fighters.push_back(sample::roomFighter(user, player, hero, u16(First + fighters.size()), at.x, at.y));
    }
    std::vector<Message> messages(int dungeon) const {
        Filled<MSG_RESP_ROOM_DUNGEON_PET_INFO> pets;
        Filled<MSG_RESP_ROOM_DUNGEON_SOULARMS_INFO> arms;
        Filled<MSG_RESP_ROOM_DUNGEON_HEROADDATTR_INFO> skins;
        Filled<MSG_RESP_ROOM_DUNGEON_INFO> info({.dungeon = u16(dungeon)});
        // Fighters without a pet or arms have no entry in those messages, so entries cannot be
        // matched to the heroes by their index.
        for (const sample::RoomFighter& fighter : fighters) {
            if (fighter.pet) pets->pets(*fighter.pet);
            if (fighter.arms) arms->arms(*fighter.arms);
            skins->additions(fighter.skins);
            info->heroes(fighter.hero);
        }
        return {pets, arms, skins, info};
    }
};

Message defendersOf(const Json::Value& city) {
    Filled<MSG_RESP_ROOM_DUNGEON_HERO> told;
    for (const Json::Value& building : city["buildings"]) {
        // The hero's number counts from 1, so 1 means the first of the city's heroes. A building
        // without one has no defender.
        if (building["hero"].isNull()) continue;
        const Json::Value& hero = city["heroes"][building["hero"].asUInt() - 1];
        told->heroes({.id = u8(hero["id"].asUInt()),
                      .baseId = u16(hero["base"].asUInt()),
                      .level = u8(sample::levelOfHero(hero)),
                      .site = u16(building["id"].asUInt())});
    }
    return told;
}

// ---- the rooms

int powerOf(const Json::Value& player, const Json::Value& team) {
    // A team has the share of the player's battle power that its levels have in the levels of all
    // his heroes: of 10000, with 100 levels out of 200, it is 5000. The i64 sums make the product
    // 64 bits wide, and dividing last keeps the share from being rounded to 0. Without any levels
    // the power is 0.
    i64 levels = 0, all = 0;
    for (const Json::Value& hero : player["heroes"]) all += sample::levelOfHero(hero);
    for (const Json::Value& one : team) levels += sample::levelOfHero(heroIn(player, one[0].asInt()));
    return int(all ? sample::battlePower(player) * levels / all : 0);
}

// The attacking mode of TeamRooms. The base class decides when something happens, and the
// overrides here decide what the client is told and what the battle consists of. In the mode's
// record, usual and elite name attributes of the table, while the numbers from entries to
// invitation are message ids.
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

    // Needs only the member's user, team and place, so it also serves for a member who is in no
    // room yet. Without a place the position comes out as 0.
    static MSG_RESP_ROOM_ENTER_ROOM::Member memberEntry(Server& server, const Json::Value& member) {
        const std::string user = member["user"].asString();
        const Json::Value& player = server.player(user);
        return {.user = std::stoll(user),
                .team = 1,
                .position = u8(member["place"].asUInt()),
                .state = 1,
                .name = sample::Text{player.get("name", "Traveller").asString()},
                .hero = u16(heroIn(player, member["team"][0][0].asInt())["base"].asUInt()),
                .power = u32(powerOf(player, member["team"])),
                .head = sample::headOf(server, user)};
    }
    void tellRoom(Client& client, const Json::Value& room) const {
        const std::string master = room["master"].asString();
        Filled<MSG_RESP_ROOM_ENTER_ROOM> told({.room = room["id"].asInt()});
        // A room that no player leads has an empty master, on which stoll would throw.
        told->master = master.empty() ? 0 : std::stoll(master);
        told->dungeon = u16(room["stage"].asUInt());
        for (const Json::Value& member : room["members"]) told->members(memberEntry(client.server, member));
        client.send(told);
    }

    void tellQueue(Client& client, int waiting, int marked) override {
        Filled<MSG_RESP_ROOM_JOIN_ROOM> told({.waiting = u8(waiting)});
        told->marked = u8(marked);
        client.send(told);
    }
    void tellEntered(Client& client, const Json::Value& room) override {
        // The member who made the room has an answer of his own.
        if (room["master"] != client.user) tellRoom(client, room);
    }
    // The others get the whole room again, not just the newcomer, so the last argument is not
    // needed.
    void tellCame(Client& client, const Json::Value& room, const Json::Value&) override { tellRoom(client, room); }
    Json::Value teamOf(Server& server, const std::string& neighbour) override {
        Json::Value team(Json::arrayValue);
        for (int cell = 0; int hero : sample::strongest(server.player(neighbour), Fighters))
            team.append(fighter(hero, cell++));
        return team;
    }

    // Counts how many of the day's three marks the player's own heroes in this room bear. The set
    // makes two heroes with the same mark count once, and the other members' teams are passed
    // over. prizeOf skips as many entries at the front of an elite reward list.
    size_t markedIn(Client& client, const Json::Value& room) override {
        std::set<int> marks;
        for (const Json::Value& member : room["members"])
            for (const Json::Value& one : member["user"] == client.user ? member["team"] : Json::Value())
                marks.insert(sample::number(sample::infoOfHero(heroIn(client.player(), one[0].asInt())), "Mark"));
        return size_t(
            std::ranges::count_if(marksOfDay(client.server, false), [&](int mark) { return marks.contains(mark); }));
    }
    int mapOf(const Json::Value& room) override { return stageOf(room["stage"].asInt())->IntAttribute("MapID"); }
    // Must run once for each battle, because the seed is drawn here. TeamRooms keeps the bytes,
    // and both shows and judges the battle from them; a second call would describe another battle.
    std::vector<Message> battleOf(Server& server, const Json::Value& room) override {
        const int dungeon = room["stage"].asInt();
        const Json::Value city = sample::cityOf(stageOf(dungeon));
        Filled<MSG_RESP_ROOM_DUNGEON_BUILDING> buildings;
        for (const EctypeBuilding& building : sample::buildingEntries(city)) buildings->buildings(building);
        Filled<MSG_RESP_ECTYPESOLDIER, 2627> soldiers;
        for (const auto& garrison : sample::garrisonEntries(city)) soldiers->garrisons(garrison);
        Army army;
        for (const Json::Value& member : room["members"]) {
            const Json::Value& player = server.player(member["user"].asString());
            // Counts the member's own fighters for startOf. They start in the order of the team,
            // whatever cells they were given.
            int number = 0;
            for (const Json::Value& one : member["team"])
                army.add(std::stoll(member["user"].asString()), player, heroIn(player, one[0].asInt()),
                         startOf(member["place"].asInt(), number++));
        }
        const Filled<MSG_RESP_BATTLE_OPERATION> key({.seed = u32(sample::dice()()), .bridge = sample::SceneBattle});
        std::vector<Message> battle{key, buildings, soldiers, defendersOf(city)};
        for (const Message& message : army.messages(dungeon)) battle.push_back(message);
        return battle;
    }
    void begin(Client& client) override { client.send(Message(2623, 16)); }  // the client then asks for the rest
};

Dungeons s_rooms;

// What the client calls each refusal of the rooms
constexpr u8 AsCreate[] = {0, 2, 6, 4, 5, 7, 10}, AsJoin[] = {0, 2, 6, 4, 5, 7, 7}, AsAgree[] = {0, 2, 3, 5, 6, 3, 2};

}  // namespace

ENTER(teamDungeon) { s_rooms.enterGame(client); }
// resume returns true only if the player has a room, so the pointer can be followed.
RESUME(teamDungeon) {
    if (s_rooms.resume(client)) s_rooms.tellRoom(client, *s_rooms.roomOf(client.server, client.user));
}
TICK(teamDungeon) { s_rooms.tick(client); }
ROLE(teamDungeon) {
    role.teamDungeonRewards = s_rooms.claimed(client);
    // A negative rest would wrap in a u8, -1 becoming 255.
    role.teamDungeonEntries = u8(std::max(s_rooms.entries(client, true), 0));
}
USE(58) { return s_rooms.bring(client, false, count); }
USE(97) { return s_rooms.bring(client, true, count); }
INVITE(0) { s_rooms.invite(client, user); }
SHOWN(teamDungeon) { return s_rooms.finish(client); }

// The constant is there for its initialiser, which enlists the room chat during static
// initialisation.
static const bool s_talks =
    sample::enlist(sample::roomChats(), 5, [](Client& client, const auto& line) { s_rooms.say(client, line); });

// When a player goes again, a teammate may have opened the next room already. Then he is only
// checked here, and joins that room after the answer has gone out. Otherwise create opens one of
// his own.
ANSWER(MSG_REQUEST_CREATEROOM) {
    const int dungeon = request.dungeon;
    const u8 isAgain = request.again;
    const Json::Value team = teamIn(client, request.team());
    const int shared = isAgain ? s_rooms.roomAgain(client) : 0;
    // Both calls give 0 for Fine, and the table turns their result into the client's number: a 2
    // goes out as 6.
    const u8 refusal = AsCreate[shared ? s_rooms.check(client, dungeon, team) : s_rooms.create(client, dungeon, team)];
    Filled<MSG_RESP_ROOM_CREATE_ROOM> told({.result = refusal, .isAgain = isAgain});
    told->dungeon = u16(dungeon);
    if (refusal) return client.send(told);
    // There is a room in both cases: create has just put him into one, and roomAgain gives an id
    // only to a player who is still in the room where he fought.
    const Json::Value room = *s_rooms.roomOf(client.server, client.user);
    // In his own new room he is the first member. In a shared one he has no entry yet, so one is
    // made up, and his position is told as 0.
    Json::Value own = shared ? Json::Value() : room["members"][0];
    own["user"] = client.user;
    own["team"] = team;
    const MSG_RESP_ROOM_ENTER_ROOM::Member member = Dungeons::memberEntry(client.server, own);
    told->room = shared ? shared : room["id"].asInt();
    told->team = member.team;
    told->position = member.position;
    told->hero = member.hero;
    told->power = member.power;
    client.send(told);
    // The answer has led the player out of the battle. Who goes again first leads, which only the room tells.
    if (shared)
        s_rooms.agree(client, shared, team);
    else if (isAgain)
        s_rooms.tellRoom(client, room);
}

ANSWER(MSG_REQUEST_JOINROOM) {
    // Only a refusal is answered here. Otherwise queue has already sent him the state of the queue
    // or his room.
    const auto refusal = s_rooms.queue(client, request.dungeon, teamIn(client, request.team()));
    if (refusal) client.send(Filled<MSG_RESP_ROOM_JOIN_ROOM>({.result = AsJoin[refusal]}));
}

ANSWER(MSG_REQUEST_TEAMDUNGEONAGREEINVITE) {
    // agree tells the player of the room while adding him, so this answer follows the room's
    // message.
    const u8 refusal = AsAgree[s_rooms.agree(client, request.room, teamIn(client, request.team()))];
    Filled<MSG_RESP_ROOM_AGREE_INVITE> told({.invitation = request.room, .dungeon = request.dungeon});
    told->result = refusal;
    client.send(told);
}

ANSWER(2602) { s_rooms.unqueue(client); }
ANSWER(2610) { s_rooms.quit(client); }
ANSWER(2621) { s_rooms.ready(client); }

// kick itself checks that the asker leads the room and that the battle has not begun.
ANSWER(MSG_REQUEST_ROOMKICKPLAYER) {
    s_rooms.kick(client, std::to_string(request.user));
    client.send(Message(2620, 16));
}

ANSWER(MSG_REQUEST_TEAMDUNGEONCHANGEPOS) { s_rooms.move(client, request.position); }

// Only members of the asker's own room can be looked at. The result stays 1 if he has no room or
// the user is not in it.
ANSWER(MSG_REQUEST_ROOMPLAYERLINEUP) {
    const std::string user = std::to_string(request.user);
    const Json::Value* room = s_rooms.roomOf(client.server, client.user);
    Filled<MSG_RESP_ROOM_PLAYER_LINEUP> told({.result = 1});
    for (const Json::Value& member : room ? (*room)["members"] : Json::Value()) {
        if (member["user"] != user) continue;
        const Json::Value& player = client.server.player(user);
        told->result = 0;
        told->user = std::stoll(user);
        // The team's power is split evenly, 5000 among five heroes being 1000 each. The max avoids
        // a division by zero for an empty team.
        const int power = powerOf(player, member["team"]) / std::max<int>(int(member["team"].size()), 1);
        for (const Json::Value& one : member["team"]) {
            const Json::Value& hero = heroIn(player, one[0].asInt());
            told->fighters({.power = u32(power),
                            .hero = u16(hero["base"].asUInt()),
                            .cell = u8(one[1].asUInt()),
                            .pet = sample::heroEntry(sample::battleHero(player, hero, 0)).pet});
        }
    }
    client.send(told);
}

// The messages come from the room's stored bytes, so asking twice shows the same battle.
ANSWER(2636) { s_rooms.tellBattle(client); }

ANSWER(2645) {
    client.send(Filled<MSG_RESP_TEAM_HEROMARK_INFO>({.dungeon = TeamRooms::marksOfDay(client.server, false),
                                                     .defence = TeamRooms::marksOfDay(client.server, true)}));
}
