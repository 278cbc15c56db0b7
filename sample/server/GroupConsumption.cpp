// Groups of three whose spending climbs two ladders: four days to form them, and then three to claim. Players lead
// groups, and some neighbours do; whoever has time joins those that are open, and spends a little all the time.
#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Friends.h"
#include "sample/server/Invitations.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;
using sample::Server;

namespace {

constexpr int Groups = 182;
constexpr u16 Invitation = 2;               // into a group, among those to rooms
constexpr u32 ClaimingTime = 3 * 3600 / 7;  // three of the hour's seven days
constexpr size_t Places = 3;
enum E_Phase : u8 { Forming = 1, Claiming };
constexpr const char* Spent[] = {"credit.spent", "diamonds.spent"};
constexpr const char* Ladders[] = {"Credit", "Diamonds"};

// What a player has claimed: {gifts: by ladder, levels: by ladder}
Json::Value& claims(Client& client) { return sample::stateOfActivity(client, Groups); }

E_Phase phase(Client& client) { return sample::secondsOfActivity(client, Groups) > ClaimingTime ? Forming : Claiming; }

i64 everSpent(Server& server, const std::string& user, size_t ladder) {
    constexpr i64 Pause = 20;
    if (!sample::isPlayed(server, user)) return server.now() / Pause * (ladder ? 1 : 3 + std::stoll(user) % 5);
    i64 spent = 0;
    server.with(user, [&](Client& client) { spent = done(client, Spent[ladder]); });
    return spent;
}

u32 spentBy(Server& server, const Json::Value& member, size_t ladder) {
    return u32(everSpent(server, member["user"].asString(), ladder) -
               member["from"][Json::ArrayIndex(ladder)].asInt64());
}

u32 spentByAll(Server& server, const Json::Value& group, size_t ladder) {
    u32 sum = 0;
    for (const Json::Value& member : group["members"]) sum += spentBy(server, member, ladder);
    return sum;
}

int step(size_t ladder) { return sample::activity(Groups)->IntAttribute(ladder ? "DiamondStep" : "CreditStep"); }

// ---- groups: {id, open, changed, members: [{user, from: what he had spent then}]}, by id; the first member leads

void add(Server& server, Json::Value& group, const std::string& user) {
    Json::Value member;
    member["user"] = user;
    for (size_t ladder : {0, 1}) member["from"].append(Json::Int64(everSpent(server, user, ladder)));
    group["members"].append(member);
    group["changed"] = Json::Int64(server.now());
}

Json::Value& found(Server& server, Json::Value& groups, const std::string& leader, bool isOpen) {
    constexpr u32 First = 501;
    const u32 id = First + groups.size();
    Json::Value& group = groups[std::to_string(id)];
    group["id"] = id;
    group["open"] = isOpen;
    add(server, group, leader);
    return group;
}

Json::Value& groups(Server& server) {
    Json::Value& groups = sample::stateOfActivity(server, Groups)["groups"];
    if (groups.empty())
        for (const std::string& leader : sample::neighbours(server))
            if (std::stoll(leader) % 3 == 0) found(server, groups, leader, true);
    return groups;
}

bool isIn(const Json::Value& group, const std::string& user) {
    return std::ranges::any_of(group["members"], [&](const Json::Value& member) { return member["user"] == user; });
}
bool isFull(const Json::Value& group) { return group["members"].size() >= Places; }
bool isInviting(const Json::Value& group) {
    return group["open"].asBool() && !group["members"].empty() && !isFull(group);
}
std::string leaderOf(const Json::Value& group) { return group["members"][0]["user"].asString(); }

bool isPlayed(Server& server, const Json::Value& group) {
    return std::ranges::any_of(group["members"], [&](const Json::Value& member) {
        return sample::isPlayed(server, member["user"].asString());
    });
}

Json::Value* groupOf(Server& server, const std::string& user) {
    for (Json::Value& group : groups(server))
        if (isIn(group, user)) return &group;
    return nullptr;
}

// ---- telling

void putGroup(Server& server, Message& message, size_t at, const Json::Value& group) {
    constexpr size_t Entry = 56;
    size_t place = at;
    for (const Json::Value& member : group["members"]) {
        const std::string user = member["user"].asString();
        message.set<i64>(place, std::stoll(user)).text(place + 8, 31, sample::nameOf(server, user));
        message.set<u32>(place + 40, spentBy(server, member, 0)).set<u32>(place + 44, spentBy(server, member, 1));
        message.set(place + 48, sample::headOf(server, user));
        place += Entry;
    }
    message.set<u32>(at + 168, group["id"].asUInt()).set<u8>(at + 172, group["open"].asBool());
}

void putClaims(Client& client, Message& message, size_t levels, size_t gifts) {
    constexpr Json::ArrayIndex Room = 20;
    for (Json::ArrayIndex ladder : {0, 1}) {
        const Json::Value& claimed = claims(client)["levels"][ladder];
        for (Json::ArrayIndex i = 0; i < std::min(claimed.size(), Room); ++i)
            message.set<u16>(levels + 40 * ladder + 2 * i, u16(claimed[i].asUInt()));
        message.set<u16>(gifts + 2 * ladder, u16(claims(client)["gifts"][ladder].asUInt()));
    }
}

void tellMembers(Server& server, const Json::Value& group, const std::string& except = "") {
    Message sync(6637, 200);
    for (size_t ladder : {0, 1}) sync.set<u32>(16 + 4 * ladder, spentByAll(server, group, ladder));
    putGroup(server, sync, 24, group);
    for (Client* client : server.players())
        if (client->user != except && isIn(group, client->user)) client->send(sync);
}

// ---- coming and going

void join(Server& server, Json::Value& group, const std::string& user) {
    add(server, group, user);
    tellMembers(server, group, user);
}

void leave(Server& server, Json::Value& group, const std::string& user) {
    Json::Value left(Json::arrayValue);
    for (const Json::Value& member : group["members"])
        if (member["user"] != user) left.append(member);
    group["members"] = left;
    tellMembers(server, group);
}

// Whoever leads his own group or is in one with players stays there.
bool isFree(Server& server, const std::string& user) {
    const Json::Value* group = groupOf(server, user);
    return !group || !isPlayed(server, *group);
}

// Groups of players don't wait for long: neighbours join them.
void fill(Client& client, Json::Value& group) {
    constexpr i64 Wait = 60;
    Server& server = client.server;
    if (!group["open"].asBool() || isFull(group) || phase(client) != Forming) return;
    if (server.now() - group["changed"].asInt64() < Wait) return;
    for (const std::string& neighbour : sample::neighbours(server))
        if (!groupOf(server, neighbour)) return join(server, group, neighbour);
}

void tell(Client& client) {
    constexpr u8 Type = 2;
    const u32 seconds = sample::secondsOfActivity(client, Groups);
    Message message(6633, 304);
    if (const Json::Value* group = groupOf(client.server, client.user)) {
        putGroup(client.server, message, 16, *group);
        for (size_t ladder : {0, 1}) message.set<u32>(208 + 4 * ladder, spentByAll(client.server, *group, ladder));
    }
    putClaims(client, message, 216, 196);
    for (size_t ladder : {0, 1}) message.set<u32>(200 + 4 * ladder, u32(step(ladder)));
    message.set<u32>(4, seconds).set<u32>(192, phase(client) == Forming ? seconds - ClaimingTime : 0);
    client.send(message.set<u8>(296, Type).set<u8>(297, phase(client)).set<u8>(298, Groups).set<u8>(299, 1));
}

template <class F>
void eachRow(const char* name, F visit) {
    for (Row row : sample::rowsOf(sample::activity(Groups), name)) visit(row);
}

std::vector<sample::Prize> giftsOf(size_t ladder) {
    std::vector<sample::Prize> gifts;
    eachRow(ladder ? "DiamondGift" : "CreditGift", [&](Row row) {
        gifts.push_back({sample::goods(row->Attribute("Reward"))[0], row->DoubleAttribute("Weight")});
    });
    return gifts;
}

void tellRewards(Client& client) {
    Message gifts(6638, 976);
    for (size_t ladder : {0, 1}) {
        const std::vector<sample::Prize> pool = giftsOf(ladder);
        for (size_t i = 0; i < pool.size(); ++i) {
            const size_t at = 16 + 480 * ladder + 12 * i;
            writeGoods(gifts, at, {pool[i].goods});
            gifts.set<i32>(at + 8, i32(pool[i].weight));
        }
        gifts.set<u8>(6 + ladder, u8(pool.size()));
    }
    client.send(gifts.set<u8>(4, 1));
    Message rows(6639, 940);
    u8 count = 0;
    eachRow("Level", [&](Row row) {
        const size_t at = 16 + 84 * size_t(count++);
        rows.set<u32>(at, u32(row->IntAttribute("Level")));
        for (size_t ladder : {0, 1})
            writeGoods(rows, at + 4 + 40 * ladder, sample::goods(row->Attribute(Ladders[ladder])));
    });
    client.send(rows.set<u8>(4, 1).set<u8>(5, 1).set<u8>(6, count));
}

// ---- finding others

void listGroups(Client& client, const std::string& wanted) {
    constexpr size_t Most = 10;
    Server& server = client.server;
    Message answer(6635, 752);
    size_t count = 0;
    for (bool ofPlayers : {true, false})
        for (const Json::Value& group : groups(server)) {
            const bool isWanted = group["id"].asString() == wanted && !group["members"].empty();
            if (wanted.empty() ? !isInviting(group) : !isWanted) continue;
            if (isPlayed(server, group) != ofPlayers || count == Most) continue;
            const std::string leader = leaderOf(group);
            const size_t at = 16 + 56 * count++;
            answer.set<u32>(at, group["id"].asUInt())
                .set<u32>(at + 4, u32(sample::battlePower(server.player(leader))))
                .set<i64>(at + 8, std::stoll(leader))
                .text(at + 16, 31, sample::nameOf(server, leader))
                .set(at + 48, sample::headOf(server, leader))
                .set<u8>(at + 52, u8(group["members"].size()));
        }
    client.send(answer.set<u8>(5, 5).set<u8>(6, u8(count)));
}

// Who isn't played comes at once, if he has time.
void invite(Client& client, const std::string& user) {
    Server& server = client.server;
    Json::Value* group = groupOf(server, client.user);
    if (!group || isFull(*group) || phase(client) != Forming || !isFree(server, user)) return;
    if (!sample::isPlayed(server, user)) {
        if (Json::Value* own = groupOf(server, user)) leave(server, *own, user);
        return join(server, *group, user);
    }
    Client* guest = server.online(user);
    if (!guest) return;
    Message invitation(2616, 88);
    invitation.set<i64>(16, std::stoll(client.user)).text(24, 31, sample::nameOf(server, client.user));
    invitation.set<i32>(56, (*group)["id"].asInt()).set<u16>(62, Invitation);
    invitation.set<i32>(64, sample::battlePower(client.player())).set(74, sample::headOf(server, client.user));
    for (size_t ladder : {0, 1}) invitation.set<u32>(80 + 4 * ladder, spentByAll(server, *group, ladder));
    guest->send(invitation);
}

// ---- what is asked for

enum E_Result : u8 { Done, Full = 4, Refused, Unknown };
enum E_Operation : u8 { Create = 1, Join, Leave, Remove, List, Ask, Open };

E_Result enter(Client& client, u32 wanted) {
    Server& server = client.server;
    Json::Value& all = groups(server);
    const std::string id = std::to_string(wanted);
    Json::Value* group = all.isMember(id) ? &all[id] : nullptr;
    for (Json::Value& other : all)
        if (!wanted && isInviting(other) && (!group || isPlayed(server, other))) group = &other;
    if (!group || (*group)["members"].empty()) return Unknown;
    if (isFull(*group)) return Full;
    join(server, *group, client.user);
    return Done;
}

E_Result operate(Client& client, const Message& request, E_Operation operation) {
    Server& server = client.server;
    Json::Value* group = groupOf(server, client.user);
    if (phase(client) != Forming || bool(group) != (operation > Join)) return Refused;
    const bool leads = group && leaderOf(*group) == client.user;
    const std::string user = std::to_string(request.get<i64>(16));
    switch (operation) {
        case Create:
            found(server, groups(server), client.user, request.get<u8>(63));
            return Done;
        case Join:
            return enter(client, request.get<u32>(56));
        case Leave:
            leave(server, *group, client.user);
            return Done;
        case Remove:
            if (!leads || !isIn(*group, user)) return Refused;
            leave(server, *group, user);
            if (Client* removed = server.online(user)) removed->send(Message(6637, 200).set<u8>(5, 1));
            return Done;
        case Open:
            if (!leads) return Refused;
            (*group)["open"] = request.get<u8>(63) > 0;
            return Done;
        default:
            return Refused;
    }
}

}  // namespace

std::array<u32, 2> sample::spentForGroup(Server& server, const std::string& user) {
    if (const Json::Value* group = groupOf(server, user))
        for (const Json::Value& member : (*group)["members"])
            if (member["user"] == user) return {spentBy(server, member, 0), spentBy(server, member, 1)};
    return {};
}

ACTIVITY(182) {
    tellRewards(client);
    tell(client);
}

ANSWER(6634) {
    const auto operation = E_Operation(request.get<u8>(60));
    if (operation == List) return listGroups(client, request.text(24, 31));
    if (operation == Ask) return tell(client);
    Message answer(6635, 752);
    answer.set<u8>(4, operate(client, request, operation)).set<u8>(5, operation);
    if (const Json::Value* group = groupOf(client.server, client.user)) putGroup(client.server, answer, 576, *group);
    client.send(answer);
}

// Everybody who plays is asked; otherwise one of the others comes.
static void inviteAlliance(Client& client) {
    Server& server = client.server;
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    bool isAnyoneHere = false;
    for (const Client* member : sample::membersOnline(server, *alliance)) {
        if (member->user == client.user) continue;
        invite(client, member->user);
        isAnyoneHere = true;
    }
    for (const auto& [user, member] : sample::folk(server, *alliance)) {
        if (isAnyoneHere) return;
        isAnyoneHere = sample::isHere(server, user) && !groupOf(server, user);
        if (isAnyoneHere) invite(client, user);
    }
}

INVITE(2) { user.empty() ? inviteAlliance(client) : invite(client, user); }

// The others see at once what he spends, and he sees who joins.
TICK(groups) {
    Json::Value* group = groupOf(client.server, client.user);
    if (!group) return;
    fill(client, *group);
    const i64 spent = done(client, Spent[0]) + done(client, Spent[1]);
    for (Json::Value& member : (*group)["members"]) {
        if (member["user"] != client.user || member["told"] == Json::Int64(spent)) continue;
        member["told"] = Json::Int64(spent);
        tellMembers(client.server, *group, client.user);
    }
}

OPERATION(56) {
    enum : u8 { Given, NotYet, ClaimedBefore, NoRoom };
    const int kind = request.get<i32>(sample::Number1), level = request.get<i32>(sample::Number2);
    if (kind < 1 || kind > 4) return;
    const bool isGift = kind <= 2;
    const Json::ArrayIndex ladder = Json::ArrayIndex(kind - 1) % 2;
    Json::Value &gifts = claims(client)["gifts"][ladder], &claimed = claims(client)["levels"][ladder];
    std::vector<Goods> rewards;
    const Json::Value* group = groupOf(client.server, client.user);
    const int reached = group ? int(spentByAll(client.server, *group, ladder)) / step(ladder) : 0;
    u8 result = phase(client) == Claiming && reached >= (isGift ? gifts.asInt() + 1 : level) ? Given : NotYet;
    if (!isGift && std::ranges::any_of(claimed, [=](const Json::Value& one) { return one.asInt() == level; }))
        result = ClaimedBefore;
    if (result == Given) {
        Row row = isGift ? nullptr : sample::findRow(sample::activity(Groups), level, "Level");
        if (!isGift && !row) return;
        rewards =
            isGift ? std::vector{sample::draw(giftsOf(ladder)).goods} : sample::goods(row->Attribute(Ladders[ladder]));
        if (!hasRoom(client, rewards)) result = NoRoom;
    }
    Message answer(6636, 264);
    if (result == Given) {
        give(client, rewards);
        if (isGift) sample::addTo(gifts);
        if (!isGift) claimed.append(level);
        answer.set<u8>(5, writeGoods(answer, 16, rewards));
    }
    putClaims(client, answer, 176, 256);
    answer.set<u8>(4, result).set<u8>(6, Groups).set<u8>(7, u8(kind));
    client.send(answer.set<u8>(260, 1).set<u8>(261, phase(client)).set<u16>(262, u16(level)));
}
