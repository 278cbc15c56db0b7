// Night Watch: bases that a team of four defends. A member's base is kept as [[building, x, y, [heroes]]], on the
// member's own square.
#include "Classes/Logic/City/BuildingKinds.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/BattleHandler.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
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
using sample::Filled;
using sample::heroIn;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;
using sample::TeamRooms;

namespace {

constexpr int Square = 22;  // cells across each base
// The places that a TeamPlayer record has for heroes. Posts and towers beyond these numbers may
// stand in a base, but get no heroes.
constexpr size_t Posts = 6, Towers = 9, InTower = 3;

// ---- buildings

Row kindOf(int building) {
    // Null for a building that this mode doesn't have: baseIn() then leaves it out, and it can't
    // be improved.
    for (Row section : sample::table("TeamDefend"))
        if (number(section, "KindID") == 2) return sample::findRow(section, building);
    return nullptr;
}

// Without a row both numbers read as 0, so an unknown building is no post.
bool isPost(Row info) { return number(info, "Type") == 0 && number(info, "SubType") == 10; }
// The result is compared with Type1 in the BuildingBindHero table, so these numbers must match
// that column.
int groupOf(Row info) {  // the bonuses that heroes give this tower; below 0: none
    const int subType = number(info, "Type") == 1 ? number(info, "SubType") : 0;
    return subType == Defence_Arrows ? 0 : subType == Defence_Mortar ? 1 : subType == Defence_Chimes ? 2 : -1;
}

// Only improved kinds are stored; all others are at level 1.
int levelOf(const Json::Value& player, int building) {
    return player["teamDefend"]["levels"].get(std::to_string(building), 1).asInt();
}

// The levels of all kinds that can be built; messages have room for six.
std::vector<std::pair<u8, u8>> levelsOf(const Json::Value& player) {
    std::vector<std::pair<u8, u8>> levels;
    for (Row kind : sample::table("TeamDefend")->FirstChildElement("Buildings"))
        levels.emplace_back(number(kind, "Id"), levelOf(player, number(kind, "Id")));
    return levels;
}

Json::Value place(int building, int x, int y, const std::vector<int>& heroes = {}) {
    Json::Value entry(Json::arrayValue);
    for (int value : {building, x, y}) entry.append(value);
    // The list of heroes is added even if it stays empty, as the readers of a base take entry[3]
    // without a check.
    entry.append(Json::Value(Json::arrayValue));
    for (int hero : heroes) entry[3].append(hero);
    return entry;
}

// ---- bases as messages have them

// A building that doesn't fit is left out, but keeps its number among posts and towers.
Json::Value baseIn(Client& client, const TeamBase& sent) {
    // What the client sent is laid over the same bytes of a whole record, so that the record's own
    // accessors can read it. The rest stays 0.
    TeamPlayer member{};
    std::ranges::copy(sent, member.bytes + TeamBaseAt);
    Json::Value base(Json::arrayValue);
    // How many of each kind stand already, and which heroes have a place: a hero serves only once
    // in a base.
    std::map<int, int> standing;
    std::set<int> serving;
    size_t posts = 0, towers = 0;
    for (const auto [x, y, id] : member.buildings()) {
        Row info = sample::findRow(sample::table("Building"), id), kind = kindOf(id);
        std::vector<int> heroes;
        // The numbers move on before the building is checked, because the client lists its heroes
        // by them. If the first of two posts is left out, the second must still read heroes()[1].
        if (info && isPost(info) && posts < Posts)
            heroes = {member.heroes()[posts++].id};
        else if (info && groupOf(info) >= 0 && towers < Towers)
            for (u8 hero : member.bindings()[towers++].heroes) heroes.push_back(hero);
        // The count comes last in the condition, so buildings that fail an earlier check don't use
        // up the limit. With a LimitNumber of 2, the third that fits is left out.
        if (!info || !kind || x >= Square || y >= Square || ++standing[id] > number(kind, "LimitNumber")) continue;
        // This removes heroes the player doesn't have and those placed before. It runs after the
        // check above, so that a building left out doesn't keep its heroes from serving elsewhere.
        std::erase_if(heroes,
                      [&](int hero) { return heroIn(client.player(), hero).isNull() || !serving.insert(hero).second; });
        base.append(place(id, x, y, heroes));
    }
    return base;
}

// The id comes separately, because in a battle it is a number within the team and not the hero's
// own.
TeamHero postEntry(const MSG_BATTLE_HERO_INFO& hero, int id) {
    return {.skin = hero.skin,
            .baseId = hero.baseId,
            .talent = hero.talent,
            .runes = hero.runes,
            .topLevel = hero.topLevel,
            .id = u8(id),
            .level = hero.level,
            .skillLevel = hero.skillLevel,
            .inscriptionLevel = hero.inscriptionLevel,
            .fateLevel = hero.fateLevel,
            .protectorLevel = hero.protectorLevel,
            .soulSkill = hero.soulArms};
}

TeamPet petEntry(const Json::Value& player, const MSG_BATTLE_HERO_INFO& hero, int id) {
    // The camp's star level is told even without a pet.
    if (!hero.pet) return {.campStarLevel = hero.campStarLevel};
    return {.skillExp = sample::skillExpOfPet(player, hero.pet),
            .baseId = hero.pet,
            .level = hero.petLevel,
            .hero = u16(id),
            .superPetGrade = hero.superPetGrade,
            .campStarLevel = hero.campStarLevel,
            .talent = hero.petTalent,
            .superPetAttributes = hero.superPetAttributes,
            .add = hero.petAdd};
}

// What heroes add to their tower: a level for each quality.
TeamPlayer::Binding towerEntry(const Json::Value& player, const Json::Value& heroes, int group) {
    // isSet holds the number of heroes, so 0 means that nobody serves in this tower.
    TeamPlayer::Binding entry{.isSet = u8(heroes.size())};
    // Points for each quality. Heroes of the same quality add theirs together, each with his level
    // and what his skill's level is worth.
    std::array<int, 3> exp{};
    for (Json::ArrayIndex i = 0; i < heroes.size(); ++i) {
        const Json::Value& hero = heroIn(player, heroes[i].asInt());
        const size_t quality = size_t(number(sample::infoOfHero(hero), "Quality"));
        // Qualities from 3 on bring the tower nothing. A negative one becomes a huge size_t and
        // fails the check as well.
        if (quality < exp.size())
            exp[quality] += sample::levelOfHero(hero) + Rules::BondOfSkill(sample::skillLevelOf(hero));
        if (i < InTower) entry.heroes[i] = u8(heroes[i].asUInt());
    }
    for (Row bond : sample::table("BuildingBindHero")) {
        const size_t quality = size_t(number(bond, "Type2"));
        if (number(bond, "Type1") != group || quality >= exp.size()) continue;
        u8 level = 0;
        // The level is the number of rows whose Exp is reached: with rows at 10, 30 and 60, 45
        // points give level 2. The rows' order doesn't matter.
        for (Row row : bond) level = u8(level + (number(row, "Exp") <= exp[quality]));
        entry.levels[quality] = level;
    }
    return entry;
}

// firstHero: the first hero's number in a battle, where heroes of several players have the same ones; 0: all keep
// theirs.
TeamPlayer baseOf(const Json::Value& player, const Json::Value& member, int firstHero = 0) {
    TeamPlayer told{};
    size_t posts = 0, towers = 0;
    for (const Json::Value& entry : member["team"]) {
        const int id = entry[0].asInt();
        told.buildings({.x = u8(entry[1].asUInt()), .y = u8(entry[2].asUInt()), .baseId = u8(id)});
        Row info = sample::findRow(sample::table("Building"), id);
        if (isPost(info) && posts < Posts) {
            // The number is taken before the hero is looked up: if he is gone, his post stays
            // empty and the later ones keep their places.
            const size_t post = posts++;
            const Json::Value& hero = heroIn(player, entry[3][0].asInt());
            if (hero.isNull()) continue;
            // With firstHero 7 the hero at the third post is number 9, even if the posts before
            // his are empty.
            const int number = firstHero ? firstHero + int(post) : hero["id"].asInt();
            const MSG_BATTLE_HERO_INFO known =
                sample::heroEntry(sample::battleHero(player, hero, 0, sample::Told_Levels));
            told.heroes(post, postEntry(known, number));
            // The pet gets the same number as its hero, which is what links the two entries.
            told.pets(post, petEntry(player, known, number));
        } else if (groupOf(info) >= 0 && towers < Towers) {
            told.bindings(towers++, towerEntry(player, entry[3], groupOf(info)));
        }
    }
    // The buildings are told as they stand in the unturned square; the turns go along as a number.
    told.turns = u8(member["turns"].asUInt());
    size_t levels = 0;
    for (const auto& [id, level] : levelsOf(player)) told.levels(levels++, {.baseId = id, .level = level});
    return told;
}

// Messages that tell a player of his own base have its fields at other places.
template <class Record>
void copyBase(const TeamPlayer& from, Record& to) {
    // Places in the bytes of TeamPlayer: 60 to 751 hold the base, 760 to 999 the pets, and the
    // eight between them are not copied. These numbers must follow every change of that record's
    // layout. The target names its own places as Base and Pets.
    constexpr size_t Base = 60, BaseSize = 692, Pets = 760, PetsSize = 240;
    std::copy_n(from.bytes + Base, BaseSize, to.bytes + Record::Base);
    std::copy_n(from.bytes + Pets, PetsSize, to.bytes + Record::Pets);
}

u8 nobilityIn(const Json::Value& player) { return u8(sample::nobilityOf(sample::battlePower(player))); }

// The same record goes out under two numbers: 2704 tells of a member in the room, 2726 of one in
// the battle, where firstHero is given too.
template <u16 Id>
Message memberIn(Server& server, const Json::Value& member, int firstHero = 0) {
    const std::string user = member["user"].asString();
    const Json::Value& player = server.player(user);
    Filled<TeamPlayer, Id> told(baseOf(player, member, firstHero));
    // The key of a user must be a number written as text, as stoll throws on anything else.
    told->user = std::stoll(user);
    told->name = sample::Text{player.get("name", "Traveller").asString()};
    told->area = u8(member["place"].asUInt());
    told->nobility = nobilityIn(player);
    told->state = 1;
    told->avatar = sample::headOf(server, user);
    return told;
}

// ---- where a base stands in the battle

Message placesOf(const Json::Value& member) {
    constexpr int Across = 4, Edge = 4;
    // The members' squares lie in rows of four, numbered from 0.
    const int area = member["place"].asInt();
    Filled<MSG_RESP_TEAM_DEFEND_BATTLE_PLAYER_POS> told({.user = std::stoll(member["user"].asString())});
    size_t count = 0;
    for (const Json::Value& entry : member["team"]) {
        int x = entry[1].asInt(), y = entry[2].asInt();
        const int width = number(sample::findRow(sample::table("Building"), entry[0].asInt()), "Lattice1");
        // Each quarter turn makes the old y the new x, and 22 - x - width the new y. A building 3
        // wide at (1, 7) goes to (7, 18), then (18, 12), (12, 1) and back to (1, 7). The width is
        // subtracted because the position is a corner, and another corner takes its place after
        // the turn.
        for (int turn = 0; turn < member["turns"].asInt(); ++turn) x = std::exchange(y, Square - x - width);
        // Area 5 is the second square of the second row: (1, 7) in it becomes (22 + 1 + 4, 22 + 7
        // + 4) = (27, 33).
        told->layout.cells.at(count++) = {.x = u8(area % Across * Square + x + Edge),
                                          .y = u8(area / Across * Square + y + Edge)};
    }
    return told;
}

// Every wave has soldiers; every third one also has a hero who leads them.
std::vector<Message> wavesOf(Row stage) {
    // The first wave comes at frame 120, the next at 600, then 1080 and so on.
    constexpr int First = 120, Between = 480, Kinds = 6;
    constexpr u16 Brute = 641;
    const int waves = number(stage, "Waves"), level = number(stage, "Level"), swarm = number(stage, "Swarm");
    Filled<MSG_RESP_TEAM_DEFEND_BATTLE_SOLDIER> soldiers;
    Filled<MSG_RESP_TEAM_DEFEND_BATTLE_HERO> heroes;
    for (int wave = 0; wave < waves; ++wave) {
        // Every second wave has one soldier more in each group: with a Swarm of 4, wave 5 has 4 +
        // 5 / 2 = 6. Waves count from 0.
        const u16 frame = u16(First + Between * wave), count = u16(swarm + wave / 2);
        // The kinds go round, and each wave starts one further: wave 0 has kinds 1 and 2, wave 5
        // has 6 and 1.
        const auto group = [&](int number) {
            return MSG_RESP_TEAM_DEFEND_BATTLE_SOLDIER::Soldiers{
                .baseId = u8(1 + (wave + number) % Kinds), .level = u8(level), .count = count};
        };
        soldiers->waves({.frame = frame, .count = 2, .groups = {group(0), group(1)}});
        // Waves 2, 5, 8 and so on. Their leaders are numbered from 201, well away from the
        // players' heroes, whom battleOf() counts from 1 with six numbers for each member.
        if (wave % 3 == 2)
            heroes->waves({.frame = frame,
                           .count = 1,
                           .groups = {{.firstId = u16(201 + heroes->count),
                                       .baseId = Brute,
                                       .level = u8(3 * level),
                                       .skillLevel = 1,
                                       .count = 1}}});
    }
    return {soldiers, heroes};
}

// ---- the rooms

struct Defences : TeamRooms {
    // TeamRooms runs the rooms themselves. It gets this mode's names and numbers here, and learns
    // from the overrides below what a member's team is: a base instead of a row of heroes.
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

    // The result points into the room's own JSON, so it mustn't be kept after the members change.
    // It is null for somebody who isn't in the room.
    const Json::Value* memberOf(const Json::Value& room, const std::string& user) const {
        for (const Json::Value& member : room["members"])
            if (member["user"] == user) return &member;
        return nullptr;
    }
    // Tells this player of the others, not the others of him.
    void tellOthers(Client& client) {
        const Json::Value* room = roomOf(client.server, client.user);
        // The loop runs over a copy of the members, or over an empty value if there is no room.
        for (const Json::Value& member : room ? (*room)["members"] : Json::Value())
            if (member["user"] != client.user) client.send(memberIn<2704>(client.server, member));
    }
    template <u16 Id>
    Filled<MSG_RESP_TEAM_DEFEND_ENTER_ROOM, Id> roomFor(Client& client) {
        // The player must be in a room, as neither the room nor his place in it is checked.
        const Json::Value& room = *roomOf(client.server, client.user);
        const Json::Value& member = *memberOf(room, client.user);
        Filled<MSG_RESP_TEAM_DEFEND_ENTER_ROOM, Id> told({.room = room["id"].asInt(),
                                                          .area = u8(member["place"].asUInt()),
                                                          .nobility = nobilityIn(client.player()),
                                                          .stage = u16(room["stage"].asUInt())});
        copyBase(baseOf(client.player(), member), *told);
        return told;
    }
    // Changes the player's base, and tells everybody in the room.
    void change(Client& client, const std::function<void(Json::Value&)>& change,
                const std::function<Message(const Json::Value&)>& told) {
        Json::Value* room = roomOf(client.server, client.user);
        // Once the battle has begun the bases stay as they are: the request is dropped without an
        // answer.
        if (!room || !(*room)["begun"].isNull()) return;
        for (Json::Value& member : (*room)["members"]) {
            if (member["user"] != client.user) continue;
            change(member);
            // Built after the change, so that it tells the new state, and only once, as all get
            // the same message. The player himself is among them.
            const Message message = told(member);
            tellAll(client.server, *room, [&](Client& other) { other.send(message); });
        }
    }

    void tellQueue(Client& client, int waiting, int marked) override {
        Filled<MSG_RESP_TEAM_DEFEND_JOIN_ROOM> told({.waiting = u8(waiting)});
        told->user = std::stoll(client.user);
        told->marked = u8(marked);
        client.send(told);
    }
    void tellEntered(Client& client, const Json::Value& room) override {
        if (room["master"] != "") return;  // members who made the room or were invited have an answer of their own
        client.send(roomFor<2703>(client));
        tellOthers(client);
    }
    void tellCame(Client& client, const Json::Value&, const Json::Value& member) override {
        client.send(memberIn<2704>(client.server, member));
    }
    Json::Value teamOf(Server& server, const std::string& neighbour) override {
        std::vector<int> heroes = sample::strongest(server.player(neighbour), 2);
        // A neighbour may have fewer than two heroes. The missing ones become 0, so that both
        // places below can be read.
        heroes.resize(2);
        Json::Value base(Json::arrayValue);
        base.append(place(Base_HeroSite, 7, 7, {heroes[0]}));
        base.append(place(Base_HeroSite, 13, 13, {heroes[1]}));
        base.append(place(Base_Tower, 13, 7));
        base.append(place(Base_Tower, 7, 13));
        base.append(place(Base_ChimeTower, 1, 1));
        base.append(place(Base_Mortar, 1, 7));
        return base;
    }
    // Counts which of the day's marks the heroes at the player's posts have. Two heroes with the
    // same mark count once, and those in towers don't count.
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
        std::vector<Message> battle{
            Filled<MSG_RESP_BATTLE_OPERATION>({.seed = u32(sample::dice()()), .bridge = sample::SceneBattle})};
        // Heroes are numbered through the whole team: the first member's from 1, the second's from
        // 7. Two members may bring the same hero, and their own ids would then clash.
        int hero = 1;
        u8 noblest = 0;  // protects the whole team
        for (const Json::Value& member : room["members"]) {
            battle.push_back(memberIn<2726>(server, member, hero));
            battle.push_back(::placesOf(member));
            // Each member uses up six numbers, however many of his posts are filled, because
            // baseOf() adds the post's number to the first.
            hero += int(Posts);
            noblest = std::max(noblest, nobilityIn(server.player(member["user"].asString())));
        }
        for (const Message& wave : wavesOf(stageOf(room["stage"].asInt()))) battle.push_back(wave);
        // The highest nobility is known only when all members have been seen, so this can't be
        // sent ahead of them.
        battle.push_back(Filled<MSG_RESP_TEAM_DEFEND_BATTLE>({.nobility = noblest}));
        return battle;
    }
    void begin(Client& client) override {
        client.send(Message(2724, 16));
        tellBattle(client);
    }
};

Defences s_rooms;

// What the client calls each refusal of the rooms
constexpr u8 AsCreate[] = {0, 2, 4, 5, 6, 9, 9}, AsJoin[] = {0, 2, 4, 5, 6, 7, 7}, AsAgree[] = {0, 2, 4, 5, 6, 7, 2};

// ---- better buildings: {building, until}

Json::Value& improving(Client& client) { return client.player()["teamDefend"]["improving"]; }
i64 secondsLeft(Client& client) { return std::max<i64>(improving(client)["until"].asInt64() - client.server.now(), 0); }
u8 finishImproving(Client& client) {
    // The number is read first, as removing the entry takes it away. Both the tick and the paid
    // speedup end here, so a level rises in one place only.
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
    // Must come before the message, which reads the level after it was raised.
    const u8 building = finishImproving(client);
    client.send(Filled<MSG_RESP_TEAM_DEFEND_LEVELUP_COMPLETE>(
        {.building = building, .level = u8(levelOf(client.player(), building))}));
}
ROLE(teamDefend) {
    role.teamDefendRewards = s_rooms.claimed(client);
    // A number below 0 would turn into a large one as u8: -1 into 255.
    role.teamDefendEntries = u8(std::max(s_rooms.entries(client, true), 0));
    role.teamDefendLevelUp = u8(improving(client)["building"].asUInt());
    role.teamDefendLevelUpValue = u32(secondsLeft(client));
    size_t place = 0;
    for (const auto& [id, level] : levelsOf(client.player())) role.teamDefendLevels(place++, {id, level});
}
USE(64) { return s_rooms.bring(client, false, count); }
USE(98) { return s_rooms.bring(client, true, count); }
SHOWN(teamDefend) { return s_rooms.finish(client); }

// The initializer does the work: as the program starts, it enlists the function that passes lines
// of chat number 6 to the rooms.
static const bool s_talks =
    sample::enlist(sample::roomChats(), 6, [](Client& client, const auto& line) { s_rooms.say(client, line); });

// Only for a player who is in a room. He gets the room with his own base first, then a message for
// each other member.
static void tellRoom(Client& client) {
    const Json::Value& room = *s_rooms.roomOf(client.server, client.user);
    const Json::Value& member = *s_rooms.memberOf(room, client.user);
    Filled<MSG_RESP_TEAM_DEFEND_AGREE_INVITE> told;
    told->room = room["id"].asInt();
    // A room may have no master. His name is empty then, and stoll would throw on it.
    told->master = room["master"] == "" ? 0 : std::stoll(room["master"].asString());
    told->area = u8(member["place"].asUInt());
    told->nobility = nobilityIn(client.player());
    told->stage = u16(room["stage"].asUInt());
    copyBase(baseOf(client.player(), member), *told);
    client.send(told);
    s_rooms.tellOthers(client);
}

RESUME(teamDefend) {
    if (s_rooms.resume(client)) tellRoom(client);
}

static void enter(Client& client, int id, const Json::Value& base) {
    // The rooms' refusal is turned into this answer's own number: 6 becomes 2 here, but 9 when a
    // room is created and 7 for the queue. 0 means success in all three tables.
    const u8 refusal = AsAgree[s_rooms.agree(client, id, base)];
    if (!refusal) return tellRoom(client);
    Filled<MSG_RESP_TEAM_DEFEND_AGREE_INVITE> told({.result = refusal});
    told->room = id;
    client.send(told);
}

ANSWER(MSG_REQUEST_TEAMDEFENDCREATEROOM) {
    const int stage = request.stage;
    const u8 isAgain = request.isAgain;
    const Json::Value base = baseIn(client, request.base);
    // The room in which a team mate already goes again, or 0 if this player is the first.
    const int shared = isAgain ? s_rooms.roomAgain(client) : 0;
    // If there is such a room, the player is only checked at this point and enters it at the end.
    // Otherwise his own room is created right away.
    const u8 refusal = AsCreate[shared ? s_rooms.check(client, stage, base) : s_rooms.create(client, stage, base)];
    Filled<MSG_RESP_TEAM_DEFEND_ENTER_ROOM, 2714> told;
    if (!refusal) told = s_rooms.roomFor<2714>(client);
    // Set after the assignment above, which replaces the whole message.
    told->result = refusal;
    told->isAgain = isAgain;
    client.send(told);
    if (refusal || !isAgain) return;
    // The answer has led the player out of the battle. Who goes again first leads, which only the room tells.
    shared ? enter(client, shared, base) : tellRoom(client);
}

ANSWER(MSG_REQUEST_TEAMDEFENDJOINROOM) {
    const u8 refusal = AsJoin[s_rooms.queue(client, request.stage, baseIn(client, request.base))];
    // Only a refusal is answered here. For a player who waits, tellQueue() fills the same message.
    if (!refusal) return;
    Filled<MSG_RESP_TEAM_DEFEND_JOIN_ROOM> told({.result = refusal});
    told->user = std::stoll(client.user);
    client.send(told);
}

ANSWER(MSG_REQUEST_TEAMDEFENDAGREEINVITEPLAYER) { enter(client, request.room, baseIn(client, request.base)); }

ANSWER(2702) { s_rooms.unqueue(client); }
ANSWER(2711) { s_rooms.quit(client); }
ANSWER(2722) { s_rooms.ready(client); }
ANSWER(MSG_REQUEST_TEAMDEFENDCHANGEPOSITION) { s_rooms.move(client, request.area); }
ANSWER(MSG_REQUEST_TEAMDEFENDINVITEPLAYER) { s_rooms.invite(client, ""); }
ANSWER(MSG_REQUEST_INVITETEAMDEFEND) { s_rooms.invite(client, std::to_string(request.user)); }

ANSWER(MSG_REQUEST_TEAMDEFENDKICKPLAYER) {
    const i64 user = request.user;
    // The client takes 0 for success, hence the negation.
    Filled<MSG_RESP_TEAM_DEFEND_KICK_PLAYER> told({.result = !s_rooms.kick(client, std::to_string(user))});
    told->user = user;
    client.send(told);
}

ANSWER(MSG_REQUEST_TEAMDEFENDCHANGERATATE) {
    // Four quarters are a full turn, so 5 is the same as 1. placesOf() turns the buildings by this
    // number when the battle is laid out.
    const u8 turns = request.quarters % 4;
    s_rooms.change(
        client, [=](Json::Value& member) { member["turns"] = turns; },
        [&](const Json::Value&) {
            return Filled<MSG_RESP_TEAM_DEFEND_CHANGE, 2710>({.user = std::stoll(client.user), .value = turns});
        });
}

ANSWER(MSG_REQUEST_TEAMDEFENDCHANGEBUILDING) {
    const Json::Value base = baseIn(client, request.base);
    // If nothing in the request fits, the old base stays, rather than leaving the player with
    // none.
    if (base.empty()) return;
    // The functions may refer to local values, as change() calls them before it returns. The
    // second one sees the member with his new base.
    s_rooms.change(
        client, [&](Json::Value& member) { member["team"] = base; },
        [&](const Json::Value& member) {
            Filled<MSG_RESP_TEAM_DEFEND_CHANGE_BUILDING> told({.user = std::stoll(client.user)});
            copyBase(baseOf(client.player(), member), *told);
            return told;
        });
}

ANSWER(MSG_REQUEST_TEAMDEFENDBUILDINGLEVELUP) {
    const int building = request.baseId, next = levelOf(client.player(), building) + 1;
    // Null if the building is already at its top level, or isn't one of this mode.
    Row level = sample::findRow(kindOf(building), next, "Lv");
    Filled<MSG_RESP_TEAM_DEFEND_LEVELUP> told({.building = u8(building)});
    std::vector<sample::Goods> price;
    // Need lists pairs of kind and amount: "3,500;4,20" asks for 500 of kind 3 and 20 of kind 4.
    // Pairs that can't be read, or with an amount of 0, are left out.
    std::istringstream needs(level ? level->Attribute("Need") : "");
    for (std::string need; std::getline(needs, need, ';');)
        if (int kind, amount; sscanf(need.c_str(), "%d,%d", &kind, &amount) == 2 && amount)
            price.push_back({kind, 0, amount});
    // The payment comes last, so a request that fails one of the other checks costs nothing.
    if (!level || !improving(client).isNull() || !sample::pay(client, price, request.paid)) {
        told->result = 1;
        return client.send(told);
    }
    improving(client)["building"] = building;
    const i32 seconds = sample::secondsToBuild(client, building, next, true);
    // The end is kept as a date and not as a remaining time, so the work goes on while the player
    // is away.
    improving(client)["until"] = Json::Int64(client.server.now() + seconds);
    told->seconds = seconds;
    client.send(told);
}

ANSWER(2736) {
    // The price follows from the seconds left by the server's own clock; the request has no say in
    // it.
    const bool isPaid = !improving(client).isNull() &&
                        sample::pay(client, sample::Credit, Prices::OfBuildingTime(int(secondsLeft(client))), false);
    if (!isPaid) return client.send(Filled<MSG_RESP_TEAM_DEFEND_LEVELUP_SPEEDUP>({.result = 1}));
    const u8 building = finishImproving(client);
    client.send(Filled<MSG_RESP_TEAM_DEFEND_LEVELUP_SPEEDUP>(
        {.building = building, .level = u8(levelOf(client.player(), building))}));
}
