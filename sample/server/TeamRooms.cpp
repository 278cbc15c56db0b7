/*
 * Brings players and neighbours together in rooms, lets them fight a battle that is settled in
 * advance, and hands out the prizes. A room is opened by a leader, by the queue or for a
 * neighbour's invitation, fills up, counts down and begins; the ticks of the players who are
 * online drive all of this. When the battle begins its messages are stored in the room, and
 * replay, verdict and prize are all derived from them. Rooms and queue live in the server's JSON
 * state, while prizes shown late and players who missed a message are remembered only in the
 * object of their mode. A room is removed once no player in it is online, or when its leader
 * leaves before the battle, and references to it end there.
 */
#include "sample/server/TeamRooms.h"

#include "Classes/Net/NetCenter/TeamRoomHandler.h"
#include "sample/referee/Hex.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/Chats.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Friends.h"
#include "sample/server/Heroes.h"
#include "sample/server/Mail.h"
#include "sample/server/Nearest.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::Row;
using sample::Server;
using sample::TeamRooms;

// A reason of 0 is sent, too, when a player leaves of his own accord.
enum { Reason_Removed = 1, Reason_Gone = 2 };
constexpr int CountDown = 5, ComesAfter = 2;  // seconds

// Elite entries come back with a day of ten minutes here.
static const sample::Season s_days({{0, 1}}, 600);

// Zeroed before any constructor runs, so the modes can enter themselves from other files in
// whatever order these are initialised.
static std::array<TeamRooms*, 2> s_all;  // by Mode::isDefence
// There is one object for each value of isDefence. Both must have been constructed before of or
// leaveAll is used, as these follow the pointers unchecked.
TeamRooms::TeamRooms(const Mode& mode) : m_mode(mode) { s_all[mode.isDefence] = this; }
TeamRooms& TeamRooms::of(bool isDefence) { return *s_all[isDefence]; }

ANSWER(MSG_REQUEST_ROOMBATTLEAUTO) { TeamRooms::of(request.mode).goAtOnce(client, request.on); }

// ---- stages and entries

Row TeamRooms::groupOf(int stage) const {
    // Defence looks only into groups of this KindID, and its stages spell their key "Id" instead
    // of "ID". A stage found in no group gives null.
    constexpr int Group = 1;
    for (Row group : table(m_mode.table))
        if (!m_mode.isDefence || number(group, "KindID") == Group)
            if (findRow(group, stage, m_mode.isDefence ? "Id" : "ID")) return group;
    return nullptr;
}

Row TeamRooms::stageOf(int stage) const { return findRow(groupOf(stage), stage, m_mode.isDefence ? "Id" : "ID"); }

// Elite entries are counted by how many were used, not by how many are left. The reference lets
// bring change the count in place.
static Json::Value& eliteUsed(Client& client, const TeamRooms::Mode& mode) {
    return s_days.keptToday(client.server, client.player()[mode.name]["elite"])["used"];
}

static sample::Regrowth usualEntries(Client& client, const TeamRooms::Mode& mode) {
    Json::Value& state = client.player()[mode.name];
    Row settings = sample::table(mode.table);
    // A CD of 0 is raised to 1, so that the time between two entries is never zero.
    return {state["left"], state["since"], sample::number(settings, mode.usual),
            std::max(sample::number(settings, "CD"), 1), client.server.now()};
}

int TeamRooms::entries(Client& client, bool elite) {
    return elite ? number(table(m_mode.table), m_mode.elite) - eliteUsed(client, m_mode).asInt()
                 : usualEntries(client, m_mode).count();
}

void TeamRooms::tellEntries(Client& client, bool elite) {
    const int left = entries(client, elite);
    // For usual entries these are the seconds until the next one. For elite ones it is just 1 or
    // 0, for whether any has been used.
    const int seconds = elite ? eliteUsed(client, m_mode).asInt() > 0 : usualEntries(client, m_mode).untilNext();
    Filled<MSG_RESP_ROOM_ENTRIES, 2633> told(
        {.seconds = u32(seconds), .count = u8(std::max(left, 0)), .isElite = elite});
    told->head.id = m_mode.entries;  // the other mode's message looks the same
    client.send(told);
    // The number is noted as it is, not raised to 0 as in the message, because tick compares it
    // with entries. A raised one would differ from a negative count and be sent again at every
    // tick.
    client.player()[m_mode.name]["told"][elite] = left;
}

// A positive count gives entries and a negative one takes them. As elite entries are counted by
// use, the sign is turned there: a count of -1 raises the used ones from 1 to 2.
bool TeamRooms::bring(Client& client, bool elite, int count) {
    elite ? addTo(eliteUsed(client, m_mode), -count) : usualEntries(client, m_mode).change(count);
    tellEntries(client, elite);
    return true;
}

// ---- rooms

Json::Value* TeamRooms::roomOf(Server& server, const std::string& user) {
    // The pointer leads into the server's state and holds only as long as the room is there.
    // Whoever calls leave or remove in between must look the room up again.
    for (Json::Value& room : state(server)["rooms"])
        for (const Json::Value& member : room["members"])
            if (member["user"] == user) return &room;
    return nullptr;
}

std::vector<Client*> TeamRooms::playersIn(Server& server, const Json::Value& room) const {
    std::vector<Client*> players;
    for (const Json::Value& member : room["members"])
        if (Client* client = server.online(member["user"].asString())) players.push_back(client);
    return players;
}

// Members who are not online are noted in m_missing, so that resume knows that what they last saw
// of the room is out of date.
void TeamRooms::tellAll(Server& server, const Json::Value& room, const std::function<void(Client&)>& tell) {
    for (const Json::Value& member : room["members"]) {
        const std::string user = member["user"].asString();
        Client* client = server.online(user);
        client ? tell(*client) : void(m_missing.insert(user));
    }
}

Json::Value& TeamRooms::open(Server& server, int stage, const std::string& master) {
    // Ids count up from 1 and are not used again, so 0 can stand for no room. An empty master
    // means that nobody leads the room and it must begin by itself.
    const int id = state(server)["last"].asInt() + 1;
    state(server)["last"] = id;
    Json::Value& room = state(server)["rooms"][std::to_string(id)];
    room["id"] = id;
    room["stage"] = stage;
    room["master"] = master;
    room["opened"] = Json::Int64(server.now());
    room["members"] = Json::Value(Json::arrayValue);
    return room;
}

void TeamRooms::add(Server& server, Json::Value& room, const std::string& user, const Json::Value& team) {
    const auto isTaken = [&](int place) {
        return std::ranges::any_of(room["members"], [=](const Json::Value& one) { return one["place"] == place; });
    };
    Json::Value member;
    member["user"] = user;
    member["team"] = team;
    // The newcomer gets the first free place in the stage's own order. The test for null ends the
    // search, and if no place is free his stays null.
    for (int place : placesOf(room))
        if (member["place"].isNull() && !isTaken(place)) member["place"] = place;
    // He must be in the list before anyone is told, because the messages are made from the room
    // and tellAll reaches him only as a member.
    room["members"].append(member);
    tellAll(server, room,
            [&](Client& client) { client.user == user ? tellEntered(client, room) : tellCame(client, room, member); });
}

std::vector<int> TeamRooms::placesOf(const Json::Value& room) const {
    return numbersOf(stageOf(room["stage"].asInt()), m_mode.isDefence ? "DefendPos" : "AttackPos");
}

void TeamRooms::move(Client& client, int place) {
    Json::Value* room = roomOf(client.server, client.user);
    if (!room || !(*room)["begun"].isNull() || !std::ranges::count(placesOf(*room), place)) return;
    Json::Value& members = (*room)["members"];
    // This covers his own place, too, so moving to where he already stands does nothing.
    if (std::ranges::any_of(members, [=](const Json::Value& one) { return one["place"] == place; })) return;
    for (Json::Value& member : members) {
        if (member["user"] != client.user) continue;
        member["place"] = place;
        // The user takes bytes 16 to 23 and the place byte 24, hence the length of 25.
        const Message moved = Message(m_mode.moved, 25).set<i64>(16, std::stoll(client.user)).set<u8>(24, u8(place));
        tellAll(client.server, *room, [&](Client& other) { other.send(moved); });
    }
}

// A client who gets his own id here learns that he himself is out of the room.
void TeamRooms::tellLeft(Client& client, const std::string& user, int reason) const {
    client.send(Message(m_mode.left, 32).set<i64>(16, std::stoll(user)).set<i32>(28, reason));
}

void TeamRooms::remove(Server& server, Json::Value& room, const std::string& user, int reason) {
    // A leader who leaves before the battle closes the room for all. Once it has begun the others
    // fight on without him.
    const bool isClosed = room["master"] == user && room["begun"].isNull();
    // Comes before the list is rebuilt, so that the one who leaves is told as well.
    tellAll(server, room, [&](Client& client) { tellLeft(client, user, reason); });
    Json::Value left(Json::arrayValue);
    for (const Json::Value& member : room["members"])
        if (member["user"] != user) left.append(member);
    room["members"] = left;
    if (isClosed)
        for (Client* client : playersIn(server, room)) tellLeft(*client, client->user, Reason_Gone);
    // The room stays as long as one player in it is online. Neighbours alone do not keep it.
    if (!isClosed && !playersIn(server, room).empty()) return;
    // Played members who are away would lose their prize with the room, so it is mailed first.
    // mailPrize does nothing if the battle has not begun or they have been paid.
    for (const Json::Value& member : left)
        if (const std::string away = member["user"].asString(); isPlayed(server, away))
            server.with(away, [&](Client& client) { mailPrize(client, room); });
    m_battles.erase(room["told"].asString());
    // Ends the life of the room that was passed in, so neither this method nor its callers may use
    // the reference afterwards.
    state(server)["rooms"].removeMember(room["id"].asString());
}

// True if the player must hear of his room anew.
bool TeamRooms::resume(Client& client) {
    for (bool elite : {false, true}) tellEntries(client, elite);  // he may have paid meanwhile
    // Erasing also tells whether he was noted, so he is brought up to date once and not at each
    // return.
    const bool wasMissing = m_missing.erase(client.user);
    Json::Value* room = roomOf(client.server, client.user);
    if (!room && wasMissing) tellLeft(client, client.user, Reason_Gone);
    if (!room) return false;
    // The battle began while he was away. The exchange clears the note, so that the start is sent
    // a single time.
    if (std::exchange((*room)["missed"][client.user], false).asBool()) begin(client);
    return wasMissing && (*room)["begun"].isNull();
}

// Changes nothing about rooms or queue, so callers can ask first and a refused player stays where
// he is. Fine is 0, which lets them write the refusal as a condition.
TeamRooms::Refusal TeamRooms::check(Client& client, int stage, const Json::Value& team) {
    Row row = stageOf(stage);
    if (!row || row->IntAttribute("IsClose")) return IsClosed;
    if (team.empty()) return HasNoTeam;
    if (battlePower(client.player()) < row->IntAttribute("BattlePower")) return IsWeak;
    return entries(client, isElite(stage)) < 1 ? HasNoEntries : Fine;
}

TeamRooms::Refusal TeamRooms::create(Client& client, int stage, const Json::Value& team) {
    if (const Refusal refusal = check(client, stage, team)) return refusal;
    const Json::Value* before = roomOf(client.server, client.user);
    // The id is copied because leaveAll may remove the room and leave the pointer dangling.
    const std::string fought = before ? (*before)["id"].asString() : "";
    leaveAll(client);
    Json::Value &room = open(client.server, stage, client.user), &rooms = state(client.server)["rooms"];
    // The old room still exists if other players are in it. The link leads them to the new one
    // through roomAgain.
    if (rooms.isMember(fought)) rooms[fought]["next"] = room["id"];
    add(client.server, room, client.user, team);
    return Fine;
}

bool TeamRooms::isOpen(Server& server, const std::string& id) const {
    // isMember has to come first, as indexing the state with an unknown id would create an empty
    // room.
    if (!state(server)["rooms"].isMember(id)) return false;
    const Json::Value& room = state(server)["rooms"][id];
    return room["begins"].isNull() && room["members"].size() && room["members"].size() < Places;
}

// Gives the id of the room that a teammate opened after the shared battle, or 0 if there is none,
// it is no longer open or it is for another stage.
int TeamRooms::roomAgain(Client& client) {
    const Json::Value* fought = roomOf(client.server, client.user);
    const int next = fought ? (*fought)["next"].asInt() : 0;
    const std::string key = std::to_string(next);
    return isOpen(client.server, key) && state(client.server)["rooms"][key]["stage"] == (*fought)["stage"] ? next : 0;
}

TeamRooms::Refusal TeamRooms::agree(Client& client, int id, const Json::Value& team) {
    const std::string key = std::to_string(id);
    // A member who was removed cannot come back until he is invited again, which clears the note.
    if (!isOpen(client.server, key) || state(client.server)["rooms"][key]["removed"].isMember(client.user))
        return IsGone;
    if (const Refusal refusal = check(client, state(client.server)["rooms"][key]["stage"].asInt(), team))
        return refusal;
    leaveAll(client);
    // Leaving may have removed this very room, for instance if he led it himself. It is therefore
    // tested again and looked up by its id, not through an older reference.
    if (!isOpen(client.server, key)) return IsGone;
    add(client.server, state(client.server)["rooms"][key], client.user, team);
    return Fine;
}

// The battle may have begun just before the server hears that he leaves.
void TeamRooms::leave(Client& client) {
    unqueue(client);
    Json::Value* room = roomOf(client.server, client.user);
    if (!room) return;
    // Must come before remove: the prize needs the room, and his team in it, which may both be
    // gone afterwards.
    mailPrize(client, *room);
    remove(client.server, *room, client.user, 0);
}

// A player is in one team at a time, also where he was asked into the other mode's.
void TeamRooms::leaveAll(Client& client) {
    for (TeamRooms* mode : s_all) mode->leave(client);
}

void TeamRooms::quit(Client& client) {
    // Taken before he leaves. If he was in a room, remove has told him already; otherwise he is
    // told here, so that his client gets an answer in both cases.
    const bool isIn = roomOf(client.server, client.user);
    leave(client);
    if (!isIn) tellLeft(client, client.user, 0);
}

bool TeamRooms::kick(Client& client, const std::string& user) {
    Json::Value* room = roomOf(client.server, client.user);
    const bool may = room && (*room)["master"] == client.user && user != client.user && (*room)["begun"].isNull();
    // Equal pointers mean that both are in the same room.
    if (!may || roomOf(client.server, user) != room) return false;
    (*room)["removed"][user] = true;
    remove(client.server, *room, user, Reason_Removed);
    return true;
}

// Only the leader can start the countdown, and only once, since begins is set from then on.
void TeamRooms::ready(Client& client) {
    Json::Value* room = roomOf(client.server, client.user);
    if (!room || (*room)["master"] != client.user || !(*room)["begins"].isNull()) return;
    countDown(client.server, *room);
}

// ---- neighbours

std::string TeamRooms::neighbourFor(Server& server, const Json::Value& room, const std::string& user) const {
    // Whoever is in the room or was removed from it is passed over. Callers take an empty name to
    // mean that no neighbour is left.
    return nearestNeighbour(server, user, [&](const std::string& guest) {
        return !room["removed"].isMember(guest) &&
               std::ranges::none_of(room["members"], [&](auto& one) { return one["user"] == guest; });
    });
}

void TeamRooms::tellInvitation(Client& client, const std::string& from, const Json::Value& room) const {
    const Json::Value& player = client.server.player(from);
    // The two modes differ in the length of the card, but the fields written here lie at the same
    // offsets in both.
    Message card(m_mode.invitation, m_mode.isDefence ? 78 : 88);
    card.set<i64>(16, std::stoll(from)).text(24, 31, player.get("name", "Traveller").asString());
    card.set<i32>(56, room["id"].asInt()).set<u16>(60, u16(room["stage"].asUInt()));
    client.send(card.set<i32>(64, battlePower(player)).set(74, headOf(client.server, from)));
}

void TeamRooms::invite(Client& client, const std::string& user) {
    Json::Value* room = roomOf(client.server, client.user);
    if (!room || (*room)["master"] != client.user || (*room)["members"].size() >= Places) return;
    std::vector<std::string> guests{user};
    // No user means the whole alliance: its members who are online and its neighbours.
    if (user.empty()) {
        guests.clear();
        if (Json::Value* alliance = allianceOf(client)) {
            for (const Client* member : membersOnline(client.server, *alliance)) guests.push_back(member->user);
            for (const auto& [one, member] : folk(client.server, *alliance)) guests.push_back(one);
        }
    }
    for (const std::string& guest : guests) {
        if (guest == client.user || blocks(client.server, guest, client.user)) continue;
        if (Client* other = client.server.online(guest)) {
            (*room)["asked"][guest] = Json::Int64(client.server.now());
            (*room)["removed"].removeMember(guest);
            tellInvitation(*other, client.user, *room);
        } else if (!isPlayed(client.server, guest) && !roomOf(client.server, guest)) {
            Json::Value coming;
            coming["user"] = guest;
            // Neighbours come one after another, two seconds apart: if nobody is on the way yet,
            // the first comes at now + 2, the next at now + 4 and so on.
            coming["when"] = Json::Int64(client.server.now() + ComesAfter * (1 + i64((*room)["coming"].size())));
            (*room)["coming"].append(coming);
        }
    }
}

// Invited neighbours come, but leave a place for players who were asked, too. Into a room that stays empty two come by
// themselves, so that friends find a place.
void TeamRooms::fill(Server& server, Json::Value& room) {
    constexpr Json::ArrayIndex Wanderers = 3;
    constexpr i64 Shown = 180;  // seconds that an invitation can be seen
    // A player is awaited while he is online, not yet in this room and asked less than 180 seconds
    // ago. The room then counts as full at three members.
    const bool isAwaited = std::ranges::any_of(room["asked"].getMemberNames(), [&](const std::string& user) {
        return server.online(user) && roomOf(server, user) != &room &&
               server.now() < room["asked"][user].asInt64() + Shown;
    });
    const Json::ArrayIndex places = isAwaited ? Wanderers : Places;
    if (!room["begins"].isNull() || room["members"].size() >= places) return;
    std::vector<std::string> arrived;
    Json::Value coming(Json::arrayValue);
    // Splits the list into those whose time has come and those still on their way, who are kept
    // for a later tick.
    for (const Json::Value& guest : room["coming"])
        guest["when"].asInt64() <= server.now() ? arrived.push_back(guest["user"].asString())
                                                : void(coming.append(guest));
    room["coming"] = coming;
    const bool isLed = room["master"] != "";
    // The wait grows with the room: one more may come 4 seconds after opening if there is one
    // member, 8 seconds with two and 12 with three.
    const i64 next = room["opened"].asInt64() + 2 * ComesAfter * i64(room["members"].size());
    if (arrived.empty() && room["members"].size() < (isLed ? Wanderers : Places) && server.now() >= next)
        arrived.push_back(neighbourFor(server, room, room["members"][0]["user"].asString()));
    // The size is tested anew for each guest, as every add changes it. A guest who finds the room
    // full does not try again, since he is off the list already.
    for (const std::string& user : arrived)
        if (!user.empty() && room["members"].size() < places && !roomOf(server, user) && settle(server, user))
            add(server, room, user, teamOf(server, user));
    // With a leader the full room waits for him to call ready.
    if (!isLed && room["members"].size() == Places) countDown(server, room);
}

// Setting begins also closes the room: isOpen turns newcomers away, fill stops, and tick starts
// the battle when the time is reached.
void TeamRooms::countDown(Server& server, Json::Value& room) {
    room["begins"] = Json::Int64(server.now() + CountDown);
    tellAll(server, room, [&](Client& member) { member.send(Message(m_mode.ready, 17).set<u8>(16, CountDown)); });
}

// Once the player has won, neighbours ask him along every few minutes, into a room that begins by itself before long.
void TeamRooms::ask(Client& client) {
    // After a request at 1000 the room is kept until 1170 at least, and the next request comes at
    // 1300 at the earliest.
    constexpr i64 Pause = 300, Open = 170;
    Server& server = client.server;
    Json::Value& own = client.player()[m_mode.name];
    Json::Value& rooms = state(server)["rooms"];
    const i64 now = server.now(), asked = own.get("asked", Json::Int64(now)).asInt64();
    if (const std::string room = own["askedTo"].asString(); now >= asked + Open && !room.empty()) {
        // If a player has come, the room is his and only the note is dropped. A room that is
        // already gone counts as empty, and removing it again does nothing.
        if (playersIn(server, rooms.get(room, {})).empty()) rooms.removeMember(room);
        own.removeMember("askedTo");
    }
    // The first tick only starts the clock, so the first request comes a whole pause later.
    if (own["asked"].isNull()) own["asked"] = Json::Int64(now);
    const int stage = own["stage"].asInt();
    const bool isFree = !roomOf(server, client.user) && !state(server)["queue"].isMember(client.user);
    if (now < asked + Pause || !isFree || !own["claimed"].asUInt() || !stageOf(stage)) return;
    own["asked"] = Json::Int64(now);
    Json::Value& room = open(server, stage, "");
    const std::string host = neighbourFor(server, room, client.user);
    if (!host.empty()) add(server, room, host, teamOf(server, host));
    // Noted even if no host was found, so that the empty room is cleared away later.
    own["askedTo"] = room["id"].asString();
    if (!host.empty()) tellInvitation(client, host, room);
}

// ---- the queue: a place is taken every second

TeamRooms::Refusal TeamRooms::queue(Client& client, int stage, const Json::Value& team) {
    if (const Refusal refusal = check(client, stage, team)) return refusal;
    leaveAll(client);
    Json::Value& place = state(client.server)["queue"][client.user] = Json::objectValue;
    place["stage"] = stage;
    place["team"] = team;
    place["since"] = Json::Int64(client.server.now());
    // Served at once, so that the player hears of his place without waiting for a tick.
    serveQueue(client);
    return Fine;
}

void TeamRooms::unqueue(Client& client) { state(client.server)["queue"].removeMember(client.user); }

// The wish alone opens no room. serveQueue goes ahead of time once all the players it has gathered
// for the stage want it.
void TeamRooms::goAtOnce(Client& client, bool wants) {
    Json::Value& queue = state(client.server)["queue"];
    if (!queue.isMember(client.user)) return client.send(Filled<MSG_RESP_ROOM_BATTLE_AUTO>({.result = 1}));
    queue[client.user]["goes"] = wants;
    client.send(Filled<MSG_RESP_ROOM_BATTLE_AUTO>({.on = wants, .count = wants}));
}

void TeamRooms::serveQueue(Client& client) {
    Server& server = client.server;
    Json::Value& queue = state(server)["queue"];
    if (!queue.isMember(client.user)) return;
    Json::Value& place = queue[client.user];
    // A place just taken has no seen yet, which reads as 0, so its waiting time starts now.
    const i64 seen = std::exchange(place["seen"], Json::Int64(server.now())).asInt64();
    if (server.now() > seen + 1)
        place["since"] = place["seen"];  // a player who was away finds no room before he has logged in
    const int stage = place["stage"].asInt();
    std::vector<std::string> players;
    i64 since = server.now();
    int marked = 0;
    for (const std::string& user : queue.getMemberNames()) {
        // Players for the same stage are gathered, as many as a room holds. Those who are not
        // online keep their entry but are left out.
        if (!server.online(user) || queue[user]["stage"] != stage || players.size() == Places) continue;
        players.push_back(user);
        since = std::min(since, queue[user]["since"].asInt64());
        marked += queue[user]["goes"].asBool();
    }
    // Each second of waiting counts like one more player: two players of whom one has waited a
    // second make 3. A player alone has a full team after three seconds.
    const int waiting = int(std::min<i64>(i64(players.size()) + server.now() - since, Places));
    if (waiting < int(Places) && marked < int(players.size())) {
        // The client is told only when the number changes, not at each tick.
        if (queue[client.user]["told"] == waiting) return;
        queue[client.user]["told"] = waiting;
        return tellQueue(client, waiting, marked);
    }
    Json::Value& room = open(server, stage, "");
    for (const std::string& user : players) {
        // A copy, because the next line deletes the entry it comes from.
        const Json::Value team = queue[user]["team"];
        queue.removeMember(user);
        add(server, room, user, team);
    }
    // The places that only waiting has filled go to neighbours.
    while (room["members"].size() < Places) {
        const std::string user = neighbourFor(server, room, room["members"][0]["user"].asString());
        if (user.empty()) break;  // no neighbour is left
        add(server, room, user, teamOf(server, user));
    }
    countDown(server, room);
}

// ---- the battle

bool TeamRooms::isDoubleTime(i64 time) const {
    // The periods are seconds of the day, as in "3600,7200;72000,75600". Both ends are excluded,
    // so 3601 is within the first and 7200 is not.
    const i64 second = time % 86400;
    std::istringstream periods(table(m_mode.table)->Attribute("Doubletime"));
    for (std::string period; std::getline(periods, period, ';');)
        if (i64 begin, end; sscanf(period.c_str(), "%ld,%ld", &begin, &end) == 2 && begin < second && second < end)
            return true;
    return false;
}

void TeamRooms::begin(Server& server, Json::Value& room) {
    const bool elite = isElite(room["stage"].asInt());
    room["begun"] = Json::Int64(server.now());
    std::string told;
    // battleOf is called this once. Its messages are joined, and kept as hex because the state is
    // JSON text; tellBattle and judge work from this copy.
    for (const Message& message : battleOf(server, room)) told += message.bytes();
    room["told"] = referee::hexOf(told);
    m_battles[room["told"].asString()] = watch(mapOf(room), told);
    for (const Json::Value& member : room["members"]) {
        const std::string user = member["user"].asString();
        if (!isPlayed(server, user)) continue;
        // Whoever is not online gets the start of the battle from resume.
        room["missed"][user] = !server.online(user);
        // A late result from an earlier battle must not be shown at the end of this one.
        for (TeamRooms* mode : s_all) mode->m_late.erase(user);
        server.with(user, [&](Client& client) {  // whoever is away pays, too, as he has his share
            client.player().removeMember("watched");
            bring(client, elite, -1);
            begin(client);
        });
    }
}

void TeamRooms::tellBattle(Client& client) {
    const Json::Value* room = roomOf(client.server, client.user);
    if (!room) return;
    const std::string told = referee::bytesOf((*room)["told"].asString());
    u16 length = 0;
    // Each message starts with its own length, so the joined bytes can be cut again: with lengths
    // of 40 and 60 the cuts are at 0 and 40, and the loop ends at 100.
    for (size_t at = 0; at + sizeof length < told.size(); at += length) {
        std::memcpy(&length, &told[at], sizeof length);
        client.send(Message(told.substr(at, length)));
    }
}

// True if a played member has been away for more than a minute. When he was seen is noted once a minute.
static bool isLost(Server& server, const std::string& user) {
    // Seen may be up to a minute old while he is still here, so 120 seconds after it he has been
    // gone for at least 60.
    constexpr i64 Patience = 120;
    return sample::isPlayed(server, user) && !server.online(user) &&
           server.now() > server.player(user)["seen"].asInt64() + Patience;
}

// Runs for each player, so a room with several of them is served several times over. The steps
// therefore go by times and notes in the room, not by the number of calls.
void TeamRooms::tick(Client& client) {
    Server& server = client.server;
    for (bool elite : {false, true})
        if (entries(client, elite) != client.player()[m_mode.name]["told"][elite].asInt()) tellEntries(client, elite);
    serveQueue(client);
    ask(client);
    Json::Value* room = roomOf(server, client.user);
    if (!room || !(*room)["begun"].isNull()) return;
    // One lost member is removed and the tick ends there, because remove replaces the list under
    // this loop and may delete the room.
    for (const Json::Value& member : (*room)["members"])
        if (const std::string user = member["user"].asString(); isLost(server, user))
            return remove(server, *room, user, Reason_Gone);
    fill(server, *room);
    // Comes after fill, which may have started the countdown. A battle that has begun was already
    // sorted out above, so it does not begin twice.
    if (!(*room)["begins"].isNull() && (*room)["begins"].asInt64() <= server.now()) begin(server, *room);
}

// Settles the battle at the first call and keeps the verdict in the room, so that all its players
// get the same one.
void TeamRooms::judge(Json::Value& room) {
    if (!room["won"].isNull()) return;
    std::shared_ptr<Siege>& battle = m_battles[room["told"].asString()];
    // The battle can be rebuilt from the stored bytes if it is not in memory.
    if (!battle) battle = watch(mapOf(room), referee::bytesOf(room["told"].asString()));
    const Course course = courseOf(*battle);
    battle = nullptr;
    room["won"] = m_mode.isDefence ? course.stands : course.won;
    // Frames become seconds at 30 each: 2700 frames end the battle 90 seconds after it began.
    room["ended"] = Json::Int64(room["begun"].asInt64() + course.frames / 30);
}

// Players only watch these battles, so ending one early changes nothing.
bool TeamRooms::finish(Client& client) {
    const bool hasBegunAnother = !client.player()["fight"].isNull() || !client.player()["watched"].isNull();
    // extract takes the late result out in any case, so it is dropped if he has begun another
    // battle meanwhile.
    if (const auto late = m_late.extract(client.user); late && !hasBegunAnother) {
        client.send(late.mapped());
        return true;
    }
    Json::Value* room = roomOf(client.server, client.user);
    if (!room || (*room)["begun"].isNull() || (*room)["paid"][client.user].asBool()) return false;
    // Must come before prizeOf, which reads when the battle ended to see whether rewards are
    // doubled.
    judge(*room);
    const Prize prize = prizeOf(client, *room, (*room)["won"].asBool());
    award(client, prize.goods);
    client.send(prize.result);
    return true;
}

// A player who went away in the middle of a battle finds in his mail what his heroes have won.
void TeamRooms::mailPrize(Client& client, Json::Value& room) {
    if (room["begun"].isNull() || room["paid"][client.user].asBool()) return;
    judge(room);
    const Prize prize = prizeOf(client, room, room["won"].asBool());
    const std::string goods = written(prize.goods);
    // He saw the battle begin but is away now. The result is kept for finish, while the goods go
    // by mail; finish then awards nothing more.
    if (!client.server.online(client.user) && !room["missed"][client.user].asBool())
        m_late.insert_or_assign(client.user, prize.result);  // he may be back before his battle ends
    // A lost battle brings no goods and so no mail.
    if (!goods.empty())
        send(client.server, client.user,
             {.title = "Won without you", .body = "Your heroes have fought on with the others.", .goods = goods});
}

// Starts afresh: he leaves his room, with his prize mailed if its battle had begun, and old notes
// are dropped. resume, in contrast, keeps him in it.
void TeamRooms::enterGame(Client& client) {
    leave(client);
    m_missing.erase(client.user);
    m_late.erase(client.user);
    for (bool elite : {false, true}) tellEntries(client, elite);
}

std::array<u16, 3> TeamRooms::marksOfDay(const Server& server, bool isDefence) {
    constexpr i64 Marks = 9;
    // Each day moves on by three of the nine marks, and defence is one day ahead. On day 0 the
    // dungeon has 1, 3, 5 and defence 4, 6, 8; on day 1 they are 4, 6, 8 and 7, 9, 2.
    const i64 first = server.now() / 86400 * 3 + 3 * isDefence;
    return {u16(1 + first % Marks), u16(1 + (first + 2) % Marks), u16(1 + (first + 4) % Marks)};
}

// Draws one of the items that the player's screen shows, from "item,count;item,count".
static sample::Goods draw(const char* items, size_t skipped) {
    constexpr size_t Shown = 4;
    std::vector<sample::Goods> all;
    std::istringstream in(items ? items : "");
    for (std::string entry; std::getline(in, entry, ';');)
        if (int id, count; sscanf(entry.c_str(), "%d,%d", &id, &count) == 2)
            all.push_back({GoodsKind::Item, id, count});
    if (all.empty()) return {};
    // At least one entry is left to draw from. Of ten entries with two skipped, the draw is among
    // the third to the sixth; of three with five skipped, only the last remains.
    skipped = std::min(skipped, all.size() - 1);
    return all[skipped + sample::dice()() % std::min(Shown, all.size() - skipped)];
}

// Marks the player as paid and notes his progress, but does not hand out the goods: finish awards
// them and mailPrize sends them. Callers must therefore test paid first and use the result.
TeamRooms::Prize TeamRooms::prizeOf(Client& client, Json::Value& room, bool won) {
    const int stage = room["stage"].asInt();
    Row row = stageOf(stage);
    std::vector<Goods> goods;
    Filled<MSG_RESP_ROOM_DUNGEON_RESULT> result({.stage = u16(stage), .won = won});
    result->isDefence = m_mode.isDefence;
    Json::Value& state = client.player()[m_mode.name];
    room["paid"][client.user] = true;
    if (won) {
        // One bit for each Mark, so 3 gives 8. The mask keeps the shift within the 32 bits.
        const u32 flag = 1u << (number(row, "Mark") & 31);
        int isSoul = 0, id = 0, count = 0;
        const char* first = row->Attribute("FirstReward");
        // The first reward is given once for each Mark and must consist of three numbers: whether
        // it is a soul, the id and the count.
        if (first && !(state["claimed"].asUInt() & flag) && sscanf(first, "%d,%d,%d", &isSoul, &id, &count) == 3) {
            goods.push_back({isSoul ? GoodsKind::HeroSoul : GoodsKind::Item, id, count});
            result->hasFirstReward = true;
            result->firstReward = u16(id);
            result->firstCount = u16(count);
            result->isSoul = u8(isSoul);
        }
        state["claimed"] = state["claimed"].asUInt() | flag;
        state["stage"] = stage;
        // Counts the time when the battle ended, not when the prize is fetched, so waiting gains
        // nothing.
        const int times = isDoubleTime(room["ended"].asInt64()) ? 2 : 1, points = number(row, "Reward1") * times;
        Goods item = draw(row->Attribute("Reward"), isElite(stage) ? markedIn(client, room) : 0);
        item.amount *= times;
        goods.push_back({GoodsKind::Reputation, 0, points});
        if (item.id) goods.push_back(item);
        result->points = u16(points);
        result->item = u32(item.id);
        result->itemCount = u16(item.amount);
        result->isMarked = times > 1;
        did(client, "team.won");
    }
    result->claimed[m_mode.isDefence] = state["claimed"].asUInt();
    return {result, goods};
}

// The line goes to the sender, too, but not to members who block him.
void TeamRooms::say(Client& client, const MSG_REQUEST_SOCIAL_CHAT& line) {
    Json::Value* room = roomOf(client.server, client.user);
    if (!room) return;
    Filled<MSG_REQUEST_SOCIAL_CHAT_CS> heard({.sender = std::stoll(client.user)});
    heard->channel = line.channel;
    heard->kind = line.kind;
    heard->name(nameOf(client.server, client.user));
    const std::string text = line.text();
    heard->text(text);
    // In a line of this kind the text is the number of one of the sender's heroes, whose card is
    // then sent along.
    const Json::Value* hero = heard->kind == ChatLine_Hero ? findHero(client, atoi(text.c_str())) : nullptr;
    if (hero) heard->hero = heroCard(client.player(), *hero);
    heard->avatar = headOf(client.server, client.user);
    tellAll(client.server, *room, [&](Client& member) {
        if (!blocks(client.server, member.user, client.user)) member.send(heard);
    });
}

// Unlike a written line, speech does not go back to the one who spoke.
void TeamRooms::speak(Client& client, const MSG_RESP_VOICECHATEX& piece) {
    const Json::Value* room = roomOf(client.server, client.user);
    if (!room) return;
    const Filled heard = spokenBy(client, piece);
    for (Client* member : playersIn(client.server, *room))
        if (member != &client && !blocks(client.server, member->user, client.user)) member->send(heard);
}

ANSWER(1052) {
    const auto piece = request.as<MSG_RESP_VOICECHATEX>();
    // Both modes share this message, and its channel tells which mode's room is meant.
    TeamRooms::of(piece.channel == Voice_TeamDefend).speak(client, piece);
}
