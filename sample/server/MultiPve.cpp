// Battles for two: rooms, and rounds in which both games run no further than the server has told them. The referee
// fights along, frame by frame, and says when a round is over. Rooms live as long as somebody is in them, and the
// server runs. player["multiPve"]: {asks: when a neighbour asks him along, today: {day, used}, card: owed until he
// turns one, won: while he was away}
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/Chats.h"
#include "sample/server/Friends.h"
#include "sample/server/Heroes.h"
#include "sample/server/Mail.h"
#include "sample/server/Nearest.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Opponents.h"
#include "sample/server/Pace.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Referee.h"
#include "sample/server/RoomFighters.h"
#include "sample/server/SeasonTournament.h"
#include "sample/server/Seasons.h"
#include "sample/server/SlowLine.h"
#include "sample/server/Stages.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::heroIn;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;

// The chest is filled again with each day of ten minutes.
static const sample::Season s_days({{0, 1}}, 600);

namespace {

// Heroes in a team: teamIn demands exactly this many from a request, powerOf divides by it, and
// tellStates lists no more than this for one member.
constexpr size_t Fighters = 10;
constexpr int Rounds = 5, FramesASecond = 30, Map = 5;
// Fighters are numbered upwards from here in the order of the members, so with two full teams the
// leader's heroes are 201 to 210 and the guest's 211 to 220. play relies on no fighter having the
// number 0.
constexpr u16 FirstFighter = 201;  // above the defenders' numbers
// The values go to the game as they are. End_Round only closes a round and the battle goes on;
// finish is called with one of the other two.
enum : u8 { End_Victory = 0, End_Defeat = 1, End_Round = 3 };

struct Point {
    u16 x, y;
};

struct Card {
    sample::Goods goods;
    int chance, frame;
};

// One place in a room. While a battle runs, a member who leaves is only marked with hasLeft and
// keeps his place, because Battle::owner points into Room::members by index; finish and leave
// remove him once there is no battle.
struct Member {
    std::string user;
    std::vector<int> heroes{};
    int magic = 0;
    // isBack is false from the beginning of a battle until the member asks for another one, so it
    // tells whether he may still be looking at his report and his cards.
    bool isReady = false, hasStarted = false, hasLeft = false, isBack = true;
    // Time on the clock of now() from which he may cast again.
    double castUntil = 0;
    std::vector<Card> cards{};  // cards that the member may turn
    std::set<int> turned{};
    std::optional<u8> missed{};  // how a battle ended while the member was away
    bool isOwed = false;         // he had to leave a battle that his heroes fight on in
    // When he was last known to be there. visit keeps renewing it for members who are online and
    // for neighbours, and drops a player sixty seconds after the last renewal.
    double seen = 0;
};

struct Battle {
    // round counts from 0. told is the last frame that the games were allowed to run to; orders
    // are stamped with it, and it starts again at 0 in each round.
    int round = 0, told = 0;  // frames
    // begins is the time when waiting for a round ends, began the time when the round really
    // started, from which frames are counted.
    double begins = 0, began = 0;
    bool isRunning = false;
    // Empty until the first call of tell, which opens it with the messages of the first round.
    std::shared_ptr<sample::Siege> siege{};
    std::vector<sample::RoomFighter> fighters{};
    std::map<int, size_t> owner{};  // of each fighter: the member's place
    // Where each hero was sent in. It is kept through all rounds, so a hero can be sent in once a
    // battle, and one who is in here but not in alive has fallen.
    std::map<int, Point> placed{};
    std::map<int, int> alive{};  // hit points, after the last look
    double neighbourActs = 0;
};

struct Room {
    int id = 0;
    bool isMatched = false;         // by the server
    bool isOver = false;            // a matched battle is over: members may leave, and still turn their cards
    // Only set in rooms that ask opens. It stays set after he joins; isUnanswered looks at the
    // number of members as well.
    std::string asked{};            // the player whom a neighbour invited
    std::vector<Member> members{};  // the first member leads
    // Neighbours on their way, each with the time from which he may come in. visit takes the first
    // one and forgets the others.
    std::vector<std::pair<std::string, double>> coming{};
    std::set<std::string> removed{};  // by the leader, who may invite them again
    // visit does nothing before this time, and after a battle it also marks how long the report is
    // taken to be on the screen.
    double acts = 0;                  // when a neighbour acts next
    std::unique_ptr<Battle> battle{};
};

// A map leaves references to the other rooms valid when one is opened or erased, and the handlers
// hold on to such pointers. leave and ask can erase rooms, so look a room up again after calling
// them.
std::map<int, Room> s_rooms;
std::set<std::string> s_dropped;  // players who lost their room while they were away
// The first room gets number 1, which leaves 0 free for a join request that names no room.
int s_last = 0;

double now() { return sample::SlowLine::now(); }
i64 idOf(const std::string& user) { return std::stoll(user); }

// Members who have left are passed over, although they may still be listed during a battle. A
// player can therefore be in a new room while his heroes fight on in the old one.
Room* roomOf(const std::string& user) {
    for (auto& [id, room] : s_rooms)
        for (const Member& member : room.members)
            if (member.user == user && !member.hasLeft) return &room;
    return nullptr;
}
Member* memberOf(Room& room, const std::string& user) {
    for (Member& member : room.members)
        if (member.user == user && !member.hasLeft) return &member;
    return nullptr;
}
// A player in a room whose matched battle is over counts as free, since he only has cards to turn
// there.
bool isBusy(const std::string& user) {
    return std::ranges::any_of(s_rooms, [&](auto& each) { return !each.second.isOver && memberOf(each.second, user); });
}
void tellAll(Server& server, const Room& room, const Message& message, const std::string& but = "") {
    for (const Member& member : room.members)
        if (Client* client = member.hasLeft || member.user == but ? nullptr : server.online(member.user))
            client->send(message);
}

// ---- line-ups

// The ten heroes that a request names; nobody if the player hasn't got them, or two are of one kind.
std::vector<int> teamIn(Client& client, const RecordList<u16>& heroes) {
    std::vector<int> team;
    std::set<int> marks;
    for (size_t i = 0; i < Fighters; ++i) {
        const int id = heroes[i];
        const Json::Value& hero = heroIn(client.player(), id);
        // The same hero named twice also has the same mark twice, so this one check refuses both
        // cases. The first bad entry makes the whole team empty, never a shorter one.
        if (hero.isNull() || !marks.insert(number(sample::infoOfHero(hero), "Mark")).second) return {};
        team.push_back(id);
    }
    return team;
}

std::vector<Row> magics() { return sample::rowsOf(sample::table("Teampve")->FirstChildElement("Magic")); }
// An unknown number falls back to the first row of the table, so a member always holds a magic
// that exists. The table must have at least one row.
int magicOr(int wanted) {
    for (Row magic : magics())
        if (number(magic, "MagicID") == wanted) return wanted;
    return number(magics().front(), "MagicID");
}

Member neighbour(Server& server, const std::string& user) {
    return {
        .user = user, .heroes = sample::strongest(server.player(user), Fighters), .magic = magicOr(0), .seen = now()};
}

// What one of the team's heroes is worth, as the screen shows it for the player's own team.
i32 powerOf(const Json::Value& player, const std::vector<int>& heroes) {
    double power = 0;
    for (int id : heroes)
        if (const Json::Value* hero = sample::heroOf(player, id)) power += sample::tournament::powerOfHero(*hero);
    // The sum is divided by ten even if heroes are missing: eight heroes worth 1000 each show as
    // 800, and an empty team as 0.
    return i32(power / double(Fighters));
}

std::string neighbourFor(Server& server, const std::string& user) {
    return sample::nearestNeighbour(server, user, [](const std::string& guest) { return !isBusy(guest); });
}

// ---- the room

void tellJoined(Server& server, const Room& room, const Member& joined) {
    // Builds what one member sees of another. The newcomer's card goes to the others and theirs to
    // him, so both screens are complete after one call; if he is offline, only the others are
    // told.
    const auto card = [&](const Member& member) {
        const Json::Value& player = server.player(member.user);
        Filled<MSG_RESP_MPVE_OTHER_JOIN> told({.user = idOf(member.user), .power = powerOf(player, member.heroes)});
        told->name(player.get("name", "Traveller").asString());
        return told;
    };
    tellAll(server, room, card(joined), joined.user);
    Client* client = server.online(joined.user);
    for (const Member& member : room.members)
        if (client && member.user != joined.user && !member.hasLeft) client->send(card(member));
}

// The room is empty when it is returned, and the caller has to put in its first member, who leads,
// before anything else looks at it.
Room& open(bool isMatched) {
    Room& room = s_rooms[++s_last];
    room.id = s_last;
    room.isMatched = isMatched;
    return room;
}

// Declared here because leave has to settle a member's reward, which is worked out further down.
void keepShare(Server& server, Member& member);

// Takes the player out of the room that roomOf finds, and erases the room if nobody plays in it
// any more. With tells he hears of it himself, even if he was in no room.
void leave(Server& server, const std::string& user, bool tells) {
    Room* room = roomOf(user);
    Client* client = server.online(user);
    if (tells && client) client->send(Message(4105, 16));
    if (!room) return;
    // Has to come before hasLeft is set, because memberOf doesn't find members who have left.
    keepShare(server, *memberOf(*room, user));
    // He can't be told now, so RESUME tells him when he is back.
    if (!client) s_dropped.insert(user);
    memberOf(*room, user)->hasLeft = true;
    if (!room->isOver)
        tellAll(server, *room, Filled<MSG_RESP_MPVE_LEAVE, 4103>({.user = idOf(user), .isForGood = true}));
    // A room stays while a remaining member is online or has yet to hear how a battle ended.
    // Neighbours alone don't keep it, even in the middle of a battle.
    const bool isPlayed = std::ranges::any_of(room->members, [&](const Member& member) {
        return !member.hasLeft && (member.missed || server.online(member.user));
    });
    if (!isPlayed) {
        for (const Member& member : room->members)
            if (!member.hasLeft && !room->isOver) s_dropped.insert(member.user);
        // This ends a running battle too, and every reference into the room is dead from here on.
        // That is why visit returns at once after calling leave.
        return void(s_rooms.erase(room->id));
    }
    // During a battle the places must not move, or Battle::owner would give heroes to the wrong
    // member; finish clears them up then.
    if (!room->battle) std::erase_if(room->members, [](const Member& member) { return member.hasLeft; });
}

// ---- a round

// Around the dungeon, in its own cells
Point pointOf(int cellX, int cellY) {
    constexpr int Cells = 72, MiddleX = 1408, MiddleY = 816;
    // Cells lie as diamonds: a step along x moves 16 right and 8 up, a step along y 16 left and 8
    // up. Cell (4, 4) becomes (1408, 816 - 8 * (9 - 72)) = (1408, 1320).
    return {u16(MiddleX + 16 * (cellX - cellY)), u16(MiddleY - 8 * (cellX + cellY + 1 - Cells))};
}
bool isOnGround(int x, int y) {
    constexpr int MiddleX = 1408, MiddleY = 816, Reach = 70;
    // The ground is a diamond around the middle, measured in the same steps of 16 and 8. A point
    // 1120 to the right is 70 steps away and still on it; each division rounds down, so a few
    // pixels more are let through.
    return std::abs(x - MiddleX) / 16 + std::abs(y - MiddleY) / 8 <= Reach;
}

Row rowOf(int round) {
    Row row = sample::table("Teampve")->FirstChildElement("Battle")->FirstChildElement()->FirstChildElement();
    // Stops at the last row if the table has fewer rows than the round asks for, so a late round
    // repeats the last dungeon.
    for (int i = 0; i < round && row->NextSiblingElement(); ++i) row = row->NextSiblingElement();
    return row;
}

// Wraps a single placing in a message. The frame travels in 16 bits, which at thirty frames a
// second is enough for about 36 minutes of one round.
Message place(int object, Point at, const std::string& user, int frame, int hp, u8 kind) {
    Filled<MSG_RESP_MPVE_PLACE_OBJECT> told;
    told->places(
        {.frame = u16(frame), .user = idOf(user), .hp = hp, .object = u16(object), .x = at.x, .y = at.y, .kind = kind});
    return told;
}

// A round's dungeon: its towers, its other buildings and its heroes
std::vector<Message> dungeonOf(int round) {
    constexpr u16 Unchanged = 100;  // percent
    const Json::Value city = sample::cityOf(rowOf(round));
    // A new seed is drawn with each call. Members and referee must therefore be given the result
    // of the same call, as tellRound does.
    const Filled<MSG_RESP_MPVE_INFO> info({.seed = u32(sample::dice()()),
                                           .round = u8(round),
                                           .map = Map,
                                           .heroBonusA = Unchanged,
                                           .heroBonusB = Unchanged,
                                           .buildingBonusA = Unchanged,
                                           .buildingBonusB = Unchanged});
    Filled<MSG_RESP_MPVE_DUNGEON_TOWERS, 4133> towers;
    Filled<MSG_RESP_MPVE_DUNGEON_BASES, 4134> bases;
    Filled<MSG_RESP_MPVE_DUNGEON_HEROS, 4135> heroes;
    for (const Json::Value& building : city["buildings"]) {
        const int base = building["base"].asInt();
        const u8 x = u8(building["x"].asUInt()), y = u8(building["y"].asUInt()), id = u8(building["id"].asUInt());
        // Levels are sent counting from zero: level 1 goes out as 0, level 5 as 4, and a missing
        // level stays at 0 instead of wrapping round to 255.
        const u8 level = u8(std::max(building["level"].asInt() - 1, 0));
        if (number(sample::findRow(sample::table("Building"), base), "Type") == 1)
            towers->entries({.x = x, .y = y, .baseId = u8(base), .level = level, .id = id});
        else
            bases->entries({.x = x, .y = y, .baseId = u8(base), .level = level, .id = id});
        if (building["hero"].isNull()) continue;
        // A building names its hero counting from 1, so hero 1 is the first in the list. The
        // building's own id goes along as the hero's site.
        const Json::Value& hero = city["heroes"][building["hero"].asUInt() - 1];
        heroes->entries({.id = u8(hero["id"].asUInt()),
                         .site = id,
                         .baseId = u16(hero["base"].asUInt()),
                         .level = u16(sample::levelOfHero(hero)),
                         .skillLevel = 1});
    }
    return {info, towers, bases, heroes};
}

// Numbers the heroes of all members, fills battle.fighters and battle.owner with them, and
// describes them. It appends to both, so it may run only once in a battle; tellRound calls it in
// round 0.
std::vector<Message> fightersOf(Server& server, Room& room) {
    Battle& battle = *room.battle;
    Filled<MSG_RESP_MPVE_PLAYER_MAGIC> magic;
    for (size_t i = 0; i < room.members.size(); ++i) {
        const Member& member = room.members[i];
        // The place in the message is the place in the room, and at() throws if a room ever has
        // more members than the message has places.
        magic->users.at(i) = i32(idOf(member.user));
        magic->magics.at(i) = member.magic;
        const Json::Value& player = server.player(member.user);
        for (int number : member.heroes) {
            const Json::Value& hero = heroIn(player, number);
            if (hero.isNull()) continue;  // dismissed since the line-up was chosen
            // The number comes from how many fighters there are already, so a dismissed hero
            // leaves no gap: if the leader brings nine, his are 201 to 209 and the guest's start
            // at 210.
            const u16 id = u16(FirstFighter + battle.fighters.size());
            battle.fighters.push_back(sample::roomFighter(idOf(member.user), player, hero, id));
            battle.owner[id] = i;
        }
    }
    Filled<MSG_RESP_MPVE_SOULARMS> arms;
    Filled<MSG_RESP_MPVE_HEROADDATTR> skins;
    Filled<MSG_RESP_MPVE_PET> pets;
    Filled<MSG_RESP_MPVE_HERO> heroes;
    // The index in battle.fighters is also the index in the hero message. Arms and pets are only
    // listed for fighters who have them.
    for (size_t i = 0; i < battle.fighters.size(); ++i) {
        const sample::RoomFighter& fighter = battle.fighters[i];
        if (fighter.arms) arms->arms(*fighter.arms);
        skins->additions(fighter.skins);
        if (fighter.pet) pets->pets(*fighter.pet);
        heroes->heroes(i, fighter.hero);
    }
    return {magic, arms, skins, pets, heroes};
}

// The referee gets exactly the bytes that the members get, in the same order. Whatever changes the
// fight must go through here; a message sent with tellAll alone never reaches him, and his fight
// would part from theirs.
void tell(Server& server, const Room& room, const std::vector<Message>& messages) {
    std::string told;
    for (const Message& message : messages) {
        tellAll(server, room, message);
        told += message.bytes();
    }
    if (room.battle->siege)
        sample::tellRound(*room.battle->siege, told);
    else
        room.battle->siege = sample::openRound(told);
}

// Tells each member of his own heroes.
void tellStates(Server& server, const Room& room) {
    enum : u8 { Placed = 1, Dead = 2 };
    const Battle& battle = *room.battle;
    for (size_t i = 0; i < room.members.size(); ++i) {
        Client* client = room.members[i].hasLeft ? nullptr : server.online(room.members[i].user);
        if (!client) continue;
        Filled<MSG_RESP_MPVE_HERO_STATE> told;
        // Heroes who haven't been sent in are not listed. Of the others, those without an entry in
        // alive are told as dead, so this must run while alive still holds the last look at the
        // round before.
        for (const auto& [hero, at] : battle.placed) {
            if (battle.owner.at(hero) != i || told->count == Fighters) continue;
            told->heroes[told->count] = u16(hero);
            told->states[told->count++] = battle.alive.contains(hero) ? Placed : Dead;
        }
        client->send(told);
    }
}

// Heroes who survive a round begin the next one where they were sent in, with the hit points that they have left.
void tellRound(Server& server, Room& room) {
    Battle& battle = *room.battle;
    std::vector<Message> messages = dungeonOf(battle.round);
    // The fighters are described in the first round only; later rounds tell a new dungeon and put
    // the survivors back.
    if (!battle.round)
        for (const Message& message : fightersOf(server, room)) messages.push_back(message);
    if (battle.round) tellStates(server, room);
    // Frame 0 puts them on the field before the round runs. alive still holds what the referee saw
    // when the last round was won, so a hero left with 300 hit points starts with 300.
    for (const auto& [hero, hp] : battle.alive)
        messages.push_back(place(hero, battle.placed[hero], room.members[battle.owner[hero]].user, 0, hp, 4));
    messages.push_back(Message(4132, 16));
    tell(server, room, messages);
    battle.isRunning = false;
    // Frames are counted afresh in each round; without this, run would take the first frames of
    // the new round for old ones.
    battle.told = 0;
}

// Replaces any earlier battle and clears what members kept from it, unturned cards included.
// Whoever is owed something must have got it by then, which keepShare sees to when a member asks
// for another battle.
void begin(Server& server, Room& room) {
    constexpr double Patience = 8;
    room.battle = std::make_unique<Battle>();
    // The games get up to eight seconds to load; run starts earlier if all members report before
    // that.
    room.battle->begins = now() + Patience;
    for (Member& member : room.members) {
        member.isReady = member.hasStarted = member.isBack = false;
        member.cards.clear();
        member.turned.clear();
        member.missed.reset();
        member.castUntil = 0;
    }
    tellAll(server, room, Message(4111, 16));
    tellRound(server, room);
}

// Lets the games run up to this frame. told is set along with it, so that orders arriving from now
// on are stamped with a frame that the games know.
void step(Server& server, const Room& room, int frame) {
    room.battle->told = frame;
    tell(server, room, {Filled<MSG_RESP_MPVE_STEP>({.frame = u16(frame)})});
}

// ---- rewards

std::vector<Card> draw(const char* list, size_t count) {
    // The lists of all five rounds go into one pool. An entry reads kind, id, amount, chance,
    // frame; one that doesn't give five numbers is skipped.
    std::vector<Card> all, drawn;
    for (int round = 0; round < Rounds; ++round) {
        std::istringstream in(rowOf(round)->Attribute(list));
        for (std::string entry; std::getline(in, entry, ';');)
            if (int kind, id, amount, chance, frame;
                sscanf(entry.c_str(), "%d,%d,%d,%d,%d", &kind, &id, &amount, &chance, &frame) == 5)
                all.push_back({{kind, id, amount}, chance, frame});
    }
    while (!all.empty() && drawn.size() < count) {
        // The chances are gathered again for each card because a drawn card leaves the pool. With
        // chances 60, 30 and 10, the first card comes up in 60 of 100 draws; once it is gone, the
        // second has 30 of 40.
        std::vector<int> chances;
        for (const Card& card : all) chances.push_back(card.chance);
        const auto card = all.begin() + std::discrete_distribution<>(chances.begin(), chances.end())(sample::dice());
        drawn.push_back(*card);
        all.erase(card);
    }
    return drawn;
}

// Returns the kept value itself, so win can raise it through the reference.
Json::Value& usedToday(Client& client) {
    return s_days.keptToday(client.server, client.player()["multiPve"]["today"])["used"];
}
void tellUsed(Client& client) { client.send(Filled<MSG_RESP_MPVE_REWARD_TIMES>({.used = usedToday(client).asInt()})); }

// Cards to turn while the player has a share left today, then a single gift.
std::vector<Card> win(Client& client, Member& member) {
    constexpr size_t Cards = 6;
    // A win missed by a player who is away is noted twice, in Member::missed and here in his data.
    // Clearing it whenever a win is paid out keeps him from getting it a second time at his next
    // login.
    client.player()["multiPve"].removeMember("won");
    // Read before the count goes up: with a GoldChest of 3, wins that find 0, 1 or 2 used give six
    // cards, and the next finds 3 and gives the single gift.
    const bool hasShare = usedToday(client).asInt() < number(sample::table("Teampve"), "GoldChest");
    const std::vector<Card> rewards = hasShare ? draw("RewardA", Cards) : draw("RewardB", 1);
    sample::addTo(usedToday(client));
    if (rewards.empty()) return rewards;
    if (hasShare) {
        member.cards = rewards;
        // One of the six is put down as his free card at once, in his own data, so that it
        // outlasts the room and the server. Turning a card strikes it out; otherwise sendCard
        // mails it.
        client.player()["multiPve"]["card"] = sample::written({rewards[sample::dice()() % rewards.size()].goods});
    } else {
        sample::award(client, {rewards[0].goods});
    }
    return rewards;
}

void reward(Client& client, Member& member) {
    tellUsed(client);  // the game counts along
    Filled<MSG_RESP_MPVE_REWARD_LIST> told;
    // win raises today's count, which is why tellUsed comes before it: the game gets the old
    // number and adds this win itself.
    for (const auto& [goods, chance, frame] : win(client, member))
        told->rewards({.count = u16(goods.amount), .id = u16(goods.id), .kind = u8(goods.kind), .frame = u8(frame)});
    client.send(told);
}

// A player who can't turn his cards any more finds the free card in his mail.
void sendCard(Server& server, const std::string& user) {
    Json::Value card;
    // Taking the card out and checking for it are one step, so calling this twice sends one
    // letter.
    if (!server.player(user)["multiPve"].removeMember("card", &card)) return;
    sample::send(
        server, user,
        {.title = "Your card", .body = "You had won, and left before you could turn it.", .goods = card.asString()});
}

// Settles what a member has coming before he leaves or starts again. A missed victory is paid out
// first, which may give him cards; then, if he has turned none, the free one goes to his mail. If
// he has turned any, it is used up and nothing is sent.
void keepShare(Server& server, Member& member) {
    if (std::exchange(member.missed, std::nullopt) == End_Victory)
        server.with(member.user, [&](Client& client) { win(client, member); });
    if (member.cards.empty() || !member.turned.empty()) return;
    sendCard(server, member.user);
    member.cards.clear();
}

// ---- the battle

void tellEnd(Client& client, Member& member, u8 end) {
    if (end == End_Victory) reward(client, member);
    client.send(Filled<MSG_RESP_MPVE_BATTLE_END>({.kind = end}));
}

void finish(Server& server, Room& room, u8 end) {
    constexpr double Report = 20;
    for (Member& member : room.members) {
        member.seen = now();
        // He had to leave while his heroes fought on. Setting missed lets keepShare pay him like
        // anyone who was away, and the card goes straight to his mail because he is no longer in
        // the room to turn it.
        if (member.isOwed && end == End_Victory) {
            member.missed = end;
            keepShare(server, member);
            if (Client* client = server.online(member.user)) tellUsed(*client);
        }
        if (member.hasLeft) continue;
        if (Client* client = server.online(member.user)) {
            tellEnd(*client, member, end);
        } else if (sample::isPlayed(server, member.user)) {
            // Kept for RESUME, which tells him when he is back. The note in his data covers the
            // case that the server ends first. Neighbours whom nobody plays get neither.
            member.missed = end;
            if (end == End_Victory) server.player(member.user)["multiPve"]["won"] = true;
        }
    }
    // Destroys the battle that run is working on, so run returns straight after finish and must
    // not touch its reference again.
    room.battle = nullptr;
    room.isOver = std::exchange(room.isMatched, false);  // members can ask for another battle together
    room.acts = now() + Report;
    // Only now, with Battle::owner gone, may the places in the room move up.
    std::erase_if(room.members, [](const Member& member) { return member.hasLeft; });
}

void send(Server& server, Room& room, int hero, Point at) {
    Battle& battle = *room.battle;
    // Noted before it is told, so the hero counts as sent in even if he falls at once. He goes out
    // with 0 hit points; tellRound gives a number for survivors.
    battle.placed[hero] = at;
    tell(server, room, {place(hero, at, room.members[battle.owner[hero]].user, battle.told, 0, 4)});
}

// Neighbours keep three of theirs on the field.
void play(Server& server, Room& room) {
    constexpr double Pause = 1.5;
    constexpr int OnField = 3, Edge = 4, Side = 64;
    Battle& battle = *room.battle;
    if (now() < battle.neighbourActs) return;
    battle.neighbourActs = now() + Pause;
    for (size_t i = 0; i < room.members.size(); ++i) {
        if (server.online(room.members[i].user) || room.members[i].hasLeft) continue;
        int standing = 0, next = 0;
        for (const auto& [hero, owner] : battle.owner) {
            if (owner != i) continue;
            standing += battle.alive.contains(hero);
            // owner is sorted by number, so this finds the first hero not yet sent in; 0 means
            // that all have been.
            if (!next && !battle.placed.contains(hero)) next = hero;
        }
        // Picks a cell from (4, 4) to (4, 67), one edge of the field from (1408, 1320) to (400,
        // 816). All of these lie 63 steps from the middle, within what isOnGround allows.
        if (next && standing < OnField) send(server, room, next, pointOf(Edge, Edge + int(sample::dice()() % Side)));
    }
}

// Carries the battle on by what the clock says: it waits for a round to start, then lets the
// referee fight up to the present frame, tells that frame, and looks whether the round or the
// battle is over.
void run(Server& server, Room& room) {
    constexpr double Pause = 4;  // between rounds
    Battle& battle = *room.battle;
    if (!battle.isRunning) {
        const auto isHere = [&](const Member& member) {
            return member.hasStarted || member.hasLeft || !server.online(member.user);
        };
        // The first round starts early if everybody has loaded; later ones wait out the full
        // pause. A member who has left or is offline holds nobody up.
        if (battle.round ? now() < battle.begins : now() < battle.begins && !std::ranges::all_of(room.members, isHere))
            return;
        if (battle.round) tellRound(server, room);
        battle.isRunning = true;
        battle.began = now();
        return step(server, room, 1);
    }
    // Two seconds into a round this is 2 * 30 + 1 = 61. If calls come late, the next one catches
    // up in a single step.
    const int due = int((now() - battle.began) * FramesASecond) + 1;
    // No new frame is due, as when the other member's turn has just run this same battle.
    if (due <= battle.told) return;
    const sample::Progress progress = sample::advance(*battle.siege, due);
    battle.alive.clear();
    for (const auto& [hero, hp] : progress.fighters)  // without pets
        if (battle.owner.contains(hero)) battle.alive[hero] = hp;
    // Told after the referee has fought that far, so no order is accepted for a frame that he has
    // already passed.
    step(server, room, due);
    const bool isLast = battle.round + 1 == Rounds;
    if (progress.won && isLast) return finish(server, room, End_Victory);
    if (progress.won) {
        // Raised before it is told, so the game hears 1 after the first round. With isRunning off,
        // orders are ignored until the next round starts.
        ++battle.round;
        battle.isRunning = false;
        battle.begins = now() + Pause;
        return tellAll(server, room, Filled<MSG_RESP_MPVE_BATTLE_END>({.kind = End_Round, .detail = u8(battle.round)}));
    }
    // Looked at after victory, so a round won on the very last frame still counts as won.
    const bool isOver = due > number(sample::table("Teampve"), "Time") * FramesASecond;
    // An empty field alone is no defeat, since nobody stands there at the start either. Every hero
    // must have been sent in, save those of members who left, whom nobody sends in any more.
    const bool isBeaten = battle.alive.empty() && std::ranges::all_of(battle.owner, [&](const auto& each) {
                              return battle.placed.contains(each.first) || room.members[each.second].hasLeft;
                          });
    if (isOver || isBeaten || !progress.frame) return finish(server, room, End_Defeat);
    play(server, room);
}

// Neighbours and allies whom nobody plays come when they are invited, and get ready; a neighbour who leads begins.
void visit(Server& server, Room& room) {
    constexpr double Pause = 1, Patience = 60;
    if (room.isOver) return;
    for (Member& member : room.members) {
        if (server.online(member.user) || !sample::isPlayed(server, member.user)) member.seen = now();
        // The name is copied because leave may erase the member that holds it, and the loop can't
        // go on over a list that may have changed.
        if (now() > member.seen + Patience) return leave(server, std::string(member.user), false);
    }
    // Nobody new comes and no battle starts while a member who is online may still be at his
    // report.
    const auto looksAtCards = [&](const Member& member) { return !member.isBack && server.online(member.user); };
    if (now() < room.acts || std::ranges::any_of(room.members, looksAtCards)) return;
    // Each look does one thing at most and then waits a second, so a neighbour comes, gets ready
    // and begins one after the other.
    room.acts = now() + Pause;
    if (room.members.size() == 1 && room.isMatched) {
        const std::string guest = neighbourFor(server, room.members[0].user);
        // The time 0 has always passed, so he comes in just below, in this same call.
        if (!guest.empty()) room.coming.emplace_back(guest, 0);
    }
    if (room.members.size() == 1 && !room.coming.empty() && room.coming.front().second <= now()) {
        room.members.push_back(neighbour(server, room.coming.front().first));
        room.coming.clear();
        return tellJoined(server, room, room.members.back());
    }
    if (room.members.size() < 2) return;
    // A matched room needs nobody to press ready; it begins at the look after the second member
    // came.
    if (room.isMatched) return begin(server, room);
    // After a battle, neighbours come back one at a time. The exchange runs only for those whom
    // nobody plays, so a player's isBack stays as it is until he asks for another battle himself.
    for (Member& member : room.members)
        if (!sample::isPlayed(server, member.user) && !std::exchange(member.isBack, true))
            return tellJoined(server, room, member);
    Member &leader = room.members[0], &guest = room.members[1];
    if (!sample::isPlayed(server, leader.user) && guest.isReady) return begin(server, room);
    // From here on only a neighbour who is the guest of a player has anything to do: he gets
    // ready, and the player who leads begins.
    if (sample::isPlayed(server, guest.user) || guest.isReady) return;
    guest.isReady = true;
    tellAll(server, room, Filled<MSG_RESP_MPVE_READY>({.user = idOf(guest.user), .isReady = true}));
}

// Only sends the invitation; the guest becomes a member when he sends a join request with this
// room's number.
void invite(Client& guest, const Room& room) {
    const Member& host = room.members.front();
    const Json::Value& player = guest.server.player(host.user);
    Filled<MSG_RESP_MPVE_INVATION> told({.user = idOf(host.user)});
    told->name(player.get("name", "Traveller").asString());
    told->room = room.id;
    told->power = powerOf(player, host.heroes);
    guest.send(told);
}

bool isUnanswered(const auto& each, const std::string& user) {
    return each.second.asked == user && each.second.members.size() == 1;
}

// After his first hour some neighbour asks the player along, and waits for his answer.
void ask(Client& client) {
    constexpr i64 First = 3600, Pause = 240;
    constexpr double Forgotten = 1800;
    if (client.toldPower < 0) return;  // his login would close the room that he is asked into
    Json::Value& asks = client.player()["multiPve"]["asks"];
    const i64 time = client.server.now();
    // The first call sets the time one hour ahead and so returns below: a player first seen at
    // 10000 is asked from 13600 on, and after that no sooner than 240 seconds later.
    if (asks.isNull()) asks = Json::Int64(time + First);
    if (time < asks.asInt64() || isBusy(client.user)) return;
    asks = Json::Int64(time + Pause);
    // Clears away rooms that nobody has come back to. A room stays if a member is online, was seen
    // in the last half hour, or has a victory that he hasn't heard of.
    std::erase_if(s_rooms, [&](const auto& each) {
        return std::ranges::none_of(each.second.members, [&](const Member& member) {
            return member.missed == End_Victory || client.server.online(member.user) || now() < member.seen + Forgotten;
        });
    });
    const std::string host = neighbourFor(client.server, client.user);
    if (host.empty() || std::ranges::any_of(s_rooms, [&](const auto& each) { return isUnanswered(each, client.user); }))
        return;
    // The neighbour is the first member and so leads; visit lets him begin once the player is
    // ready.
    Room& room = open(false);
    room.asked = client.user;
    room.members.push_back(neighbour(client.server, host));
    invite(client, room);
}

}  // namespace

ENTER(multiPve) {
    std::erase_if(s_rooms, [&](const auto& each) { return isUnanswered(each, client.user); });  // he has forgotten them
    // Set before leave, while he can still be found. If his heroes go on to win without him,
    // finish pays him his share.
    if (Room* room = roomOf(client.user)) memberOf(*room, client.user)->isOwed = room->battle != nullptr;
    leave(client.server, client.user, false);
    // He starts afresh, so RESUME needn't tell him later that he lost a room.
    s_dropped.erase(client.user);
    // The server has ended before he was back, or before he turned a card.
    if (Member self{.user = client.user}; client.player()["multiPve"].isMember("won")) win(client, self);
    // A win just paid out above leaves its free card in his data, and so does a card never turned;
    // both go out by mail here.
    sendCard(client.server, client.user);
    tellUsed(client);
}
// A battle that went on without the player can't be taken up in the middle; he hears now of a battle that is over.
RESUME(multiPve) {
    // Erasing the name makes sure that he hears it once.
    if (s_dropped.erase(client.user)) client.send(Message(4105, 16));
    Room* room = roomOf(client.user);
    if (!room) return;
    Member& member = *memberOf(*room, client.user);
    member.isOwed = room->battle != nullptr;
    // He leaves, but isOwed stays with his old place, so the battle can still pay him as long as
    // the other member keeps it going.
    if (member.isOwed) return leave(client.server, client.user, true);
    if (const auto end = std::exchange(member.missed, std::nullopt)) return tellEnd(client, member, *end);
    if (room->isOver || room->members.size() < 2 || !std::ranges::all_of(room->members, &Member::isBack)) return;
    tellJoined(client.server, *room, member);  // the other one may have come, or got ready, meanwhile
    const Member& guest = room->members[1];
    if (guest.isReady)
        tellAll(client.server, *room, Filled<MSG_RESP_MPVE_READY>({.user = idOf(guest.user), .isReady = true}));
}

EACH_STEP(multiPve) {
    constexpr int Slow = 200, Fast = 30;
    // Comes before the room is looked up, because it may erase rooms.
    ask(client);
    Room* room = roomOf(client.user);
    // A new day's count is held back during a battle and its report, because the game adds the win
    // itself then.
    const bool isFree = !room || (!room->battle && now() >= room->acts);  // no report counts along
    if (isFree && sample::begins(client.player()["multiPve"], [&] { usedToday(client); })) tellUsed(client);
    // Both members of a room get here, so a room may be looked at twice in one turn. The frames
    // already told and the times in the room keep it from doing the same thing twice. The room may
    // be gone afterwards.
    if (room) room->battle ? run(client.server, *room) : visit(client.server, *room);
    const bool isFighting =
        std::ranges::any_of(s_rooms, [](const auto& each) { return each.second.battle != nullptr; });
    sample::g_pause = isFighting ? Fast : Slow;
}

// ---- the room

ANSWER(MSG_REQUEST_MPVE_CREATE_ROOM) {
    constexpr u8 HasNoTeam = 3;
    // Checked before leave, so a refused request doesn't cost him the room that he is in.
    const std::vector<int> team = teamIn(client, request.heroes());
    if (team.empty()) return client.send(Filled<MSG_RESP_MPVE_CREATE_ROOM>({.result = HasNoTeam}));
    leave(client.server, client.user, false);
    Room& room = open(false);
    room.members.push_back({.user = client.user, .heroes = team, .magic = magicOr(request.magic)});
    Filled<MSG_RESP_MPVE_CREATE_ROOM> created({.isLeader = true});
    created->room = room.id;
    client.send(created);
}

ANSWER(MSG_REQUEST_MPVE_JOIN) {
    enum : u8 { IsGone = 3, HasNoTeam = 4 };
    const int id = request.room;
    const auto answer = [&](const MSG_RESP_MPVE_JOIN& result, int room) {
        Filled<MSG_RESP_MPVE_JOIN> told(result);
        told->user = idOf(client.user);
        told->room = room;
        client.send(told);
    };
    const std::vector<int> team = teamIn(client, request.heroes());
    if (team.empty()) sample::lendHeroes(client, int(Fighters));
    // Only a request without a room number needs a team at once. Someone invited may join with an
    // empty one, and READY then refuses him until he has chosen.
    if (team.empty() && !id)
        return answer({.result = HasNoTeam}, id);  // an invited player chooses his team in the room
    leave(client.server, client.user, false);
    Room* room = nullptr;
    // Takes a room with one member waiting and no battle: the one with the number asked for or,
    // for 0, a matched one. If several fit, the newest is kept, as the loop runs on to the end.
    for (auto& [number, other] : s_rooms)
        if (!other.battle && other.members.size() == 1 && !other.removed.contains(client.user) &&
            (id ? number == id : other.isMatched))
            room = &other;
    if (!room && id) return answer({.result = IsGone}, id);
    // Nobody is waiting, so he opens a matched room and leads it; visit brings in a neighbour if
    // no player joins before.
    if (!room) room = &open(true);
    room->members.push_back({.user = client.user, .heroes = team, .magic = magicOr(request.magic)});
    room->acts = now() + 1;
    answer({.isLeader = room->members.size() == 1}, room->id);
    if (room->members.size() == 2) tellJoined(client.server, *room, room->members.back());
}

ANSWER(4104) { leave(client.server, client.user, true); }

ANSWER(MSG_REQUEST_MPVE_KICK) {
    Room* room = roomOf(client.user);
    const std::string user = std::to_string(request.user);
    // Only the leader may remove somebody, not himself, and not during a battle, when
    // Battle::owner depends on the places.
    if (!room || room->battle || room->members[0].user != client.user || user == client.user) return;
    if (!memberOf(*room, user)) return;
    // Sent while the guest is still a member, so that he hears it as well. His share must also be
    // settled before his place is erased.
    tellAll(client.server, *room, Filled<MSG_RESP_MPVE_LEAVE, 4109>({.user = idOf(user)}));
    keepShare(client.server, *memberOf(*room, user));
    room->removed.insert(user);
    std::erase_if(room->members, [&](const Member& member) { return member.user == user; });
    if (!client.server.online(user)) s_dropped.insert(user);
}

ANSWER(MSG_REQUEST_MPVE_INVITE_FRIEND) {
    enum : u8 { IsGone = 1, IsBusy = 3 };
    Room* room = roomOf(client.user);
    const std::string user = std::to_string(request.user);
    const auto answer = [&](u8 result) {
        Filled<MSG_RESP_MPVE_INVITE_FRD> told({.result = result});
        told->user = request.user;
        client.send(told);
    };
    if (!room || room->battle || room->members.size() > 1) return answer(IsGone);
    if (user == client.user || isBusy(user)) return answer(IsBusy);
    answer(0);
    // An invitation lifts an earlier removal, so JOIN lets him in again.
    room->removed.erase(user);
    // The answer has gone out already, so the one who invites hears the same whether he is blocked
    // or not.
    if (sample::blocks(client.server, user, client.user)) return;
    if (Client* guest = client.server.online(user))
        invite(*guest, *room);
    else if (!sample::isPlayed(client.server, user) && sample::settle(client.server, user))
        room->coming.emplace_back(user, now() + 2);
}

ANSWER(MSG_REQUEST_MPVE_CHANGE_LINE) {
    Room* room = roomOf(client.user);
    const std::vector<int> team = teamIn(client, request.heroes());
    if (!room || room->battle || team.empty()) return;
    Member& member = *memberOf(*room, client.user);
    member.heroes = team;
    member.magic = magicOr(request.magic);
    tellAll(
        client.server, *room,
        Filled<MSG_RESP_MPVE_CHANGE_LINE>({.user = i32(idOf(client.user)), .power = powerOf(client.player(), team)}));
}

ANSWER(4145) {
    if (Room* room = roomOf(client.user)) tellAll(client.server, *room, Message(4146, 16), client.user);
}

ANSWER(MSG_REQUEST_MPVE_READY) {
    enum : u8 { NobodyIsThere = 1, IsGone = 2, IsntReady = 4, HasNoTeam = 6 };
    Room* room = roomOf(client.user);
    const i64 user = idOf(client.user);
    const auto refuse = [&](u8 why) { client.send(Filled<MSG_RESP_MPVE_READY>({.user = user, .result = why})); };
    if (!room || room->battle) return refuse(IsGone);
    Member& member = *memberOf(*room, client.user);
    if (member.heroes.empty()) return refuse(HasNoTeam);
    // The guest's request only sets or clears his mark. The leader has none: his request begins
    // the battle, provided that the guest is there and ready.
    if (&member != &room->members[0]) {
        member.isReady = request.isReady == 1;
        return tellAll(client.server, *room, Filled<MSG_RESP_MPVE_READY>({.user = user, .isReady = member.isReady}));
    }
    if (room->members.size() < 2) return refuse(NobodyIsThere);
    if (!room->members[1].isReady) return refuse(IsntReady);
    begin(client.server, *room);
}

ANSWER(MSG_REQUEST_MPVE_ROOM_RESTART) {
    enum : u8 { HasNoTeam = 3, IsGone = 5 };
    Room* room = roomOf(client.user);
    const std::vector<int> team = teamIn(client, request.heroes());
    const auto answer = [&](const MSG_RESP_MPVE_ROOM_RESTART& result, int id) {
        Filled<MSG_RESP_MPVE_ROOM_RESTART> told(result);
        told->user = idOf(client.user);
        told->room = id;
        client.send(told);
    };
    if (team.empty()) return answer({.result = HasNoTeam}, 0);
    // His room has gone meanwhile. He gets a new one that he leads alone, and its number goes out
    // together with IsGone.
    if (!room) {
        room = &open(false);
        room->members.push_back({.user = client.user});
    }
    Member& member = *memberOf(*room, client.user);
    // Before anything is reset: if he hasn't turned a card, the free one is mailed now, since
    // begin will clear the cards.
    keepShare(client.server, member);
    member.heroes = team;
    member.magic = magicOr(request.magic);
    member.isBack = true;
    // After a matched battle the two go on as in a room of their own: no stranger is matched into
    // it, and the guest has to get ready.
    room->isMatched = room->isOver = false;
    room->acts = now() + 2;
    const bool isAlone = room->members.size() < 2;
    answer({.result = isAlone ? u8(IsGone) : u8(0), .isLeader = &member == &room->members[0]}, room->id);
    // The members see each other again only when the last of them is back, because the other one
    // may still be at his report.
    if (!isAlone && std::ranges::all_of(room->members, &Member::isBack)) tellJoined(client.server, *room, member);
}

// ---- the battle

ANSWER(4125) {
    // run waits for this from each member who is online before it starts the first round.
    if (Room* room = roomOf(client.user)) memberOf(*room, client.user)->hasStarted = true;
}

ANSWER(MSG_REQUEST_MPVE_PLACE_OBJECT) {
    Room* room = roomOf(client.user);
    if (!room || !room->battle || !room->battle->isRunning) return;
    Battle& battle = *room->battle;
    Member& member = *memberOf(*room, client.user);
    for (const BattleOperationPlace& order : request.places()) {
        const int object = order.object;
        const Point at{order.x, order.y};
        if (!isOnGround(at.x, at.y)) continue;
        const auto owner = battle.owner.find(object);
        const bool isOwn = owner != battle.owner.end() && &room->members[owner->second] == &member;
        // placed outlasts the round, so a hero who has fallen can't be sent in again, and a
        // survivor can't be moved.
        if (order.kind == order.Hero && isOwn && !battle.placed.contains(object))
            send(client.server, *room, object, at);
        // Only the magic chosen for this battle is cast, and not before its time is up. That time
        // runs on from one round to the next.
        if (order.kind != order.Spell || object != member.magic || now() < member.castUntil) continue;
        for (Row magic : magics())
            if (number(magic, "MagicID") == object) member.castUntil = now() + number(magic, "MagicCD");
        // Unlike a hero, a spell isn't noted in the battle; it is only told to members and
        // referee, at the last frame that was told.
        tell(client.server, *room, {place(object, at, client.user, battle.told, 0, order.Spell)});
    }
}

ANSWER(MSG_REQUEST_MPVE_QUICK_CHAT) {
    Room* room = roomOf(client.user);
    if (!room) return;
    tellAll(
        client.server, *room,
        Filled<MSG_RESP_MPVE_QUICK_CHAT>({.user = idOf(client.user), .value = request.value, .kind = request.kind}));
}

// Turns a card; the first card is free.
ANSWER(4119) {
    const auto answer = [&](int card) { client.send(Filled<MSG_RESP_MPVE_REWARD>({.reward = i8(card)})); };
    Room* room = roomOf(client.user);
    Member* member = room ? memberOf(*room, client.user) : nullptr;
    std::vector<int> left;
    for (int i = 0; member && i < int(member->cards.size()); ++i)
        if (!member->turned.contains(i)) left.push_back(i);
    // Empty as well if he is in no room or has no cards, so below this line the member is known to
    // exist.
    if (left.empty()) return answer(-1);
    const std::vector<int> costs = sample::numbersOf(sample::table("Teampve"), "Consume");
    const size_t turned = member->turned.size();
    // The price goes by how many he has turned, not by which card: with costs of 0 and 10 the
    // first is free, the second costs 10 and the third nothing again.
    const int price = turned < costs.size() ? costs[turned] : 0;  // the rest is free
    if (price > 0 && !sample::pay(client, sample::Credit, price, false)) return answer(-1);
    // Chance picks among the cards left, so the game learns from the answer which one to show.
    const int card = left[sample::dice()() % left.size()];
    member->turned.insert(card);
    // With the first turn the free card is used up and won't be mailed later; on further turns
    // there is nothing left to remove.
    client.player()["multiPve"].removeMember("card");
    sample::award(client, {member->cards[size_t(card)].goods});
    answer(card);
}
