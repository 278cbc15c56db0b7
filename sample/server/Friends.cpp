#include "sample/server/Friends.h"

#include <random>

#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/Chats.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"

using sample::Client;
using sample::Message;
using sample::Server;
using namespace sample;

namespace {

enum : u8 { List_Page = 0, List_Added = 2, List_Recommended = 4 };
constexpr Json::ArrayIndex MostFriends = 90, MostBlocked = 60;
constexpr size_t PerPage = 10;

std::string userAt(const Message& request, size_t offset) { return std::to_string(request.get<i64>(offset)); }

std::vector<std::string> usersAt(const Message& request, size_t offset, size_t count, size_t most) {
    std::vector<std::string> users;
    for (size_t i = 0; i < std::min(count, most); ++i) users.push_back(userAt(request, offset + 8 * i));
    return users;
}

int powerOf(Server& server, const std::string& user) {
    const Json::Value* player = settle(server, user);
    return player ? battlePower(*player) : 0;
}

void tellFriends(Client& client, u8 kind, const std::vector<std::string>& users) {
    constexpr size_t Entry = 88;
    size_t first = 0;
    do {
        const size_t size = std::min(PerPage, users.size() - first);
        Message page(1205, 906);
        page.set<u8>(4, u8(size)).set<u8>(5, kind);
        for (size_t i = 0; i < size; ++i) {
            const std::string& user = users[first + i];
            const size_t at = 16 + Entry * i;
            page.text(at, 31, nameOf(client.server, user)).set<i64>(at + 64, std::stoll(user));
            page.set<i32>(at + 72, powerOf(client.server, user)).set<u32>(at + 80, headOf(client.server, user));
            const Json::Value* alliance = allianceOf(client.server, user);
            if (!alliance) continue;
            page.text(at + 32, 31, (*alliance)["name"].asString()).set<i32>(at + 76, (*alliance)["id"].asInt());
            page.set<u8>(896 + i, u8((*alliance)["banner"].asUInt()));
        }
        client.send(page);
        first += size;
    } while (first < users.size());
}

// ---- friendship

void befriend(Server& server, const std::string& a, const std::string& b) {
    for (const auto& [user, other] : {std::pair(a, b), std::pair(b, a)}) {
        Json::Value& player = server.player(user);
        player["friends"][other] = Json::Int64(server.now());
        player["applicants"].removeMember(other);
        player["asked"].removeMember(other);
        Client* client = server.online(user);
        if (!client) continue;
        tellFriends(*client, List_Added, {other});
        tellStatus(*client, 0, {other});
    }
}

void part(Server& server, const std::string& a, const std::string& b) {
    for (const auto& [user, other] : {std::pair(a, b), std::pair(b, a)}) {
        server.player(user)["friends"].removeMember(other);
        if (Client* client = server.online(user))
            client->send(Message(1222, 32).set<i32>(4, 1).set<i64>(24, std::stoll(other)));
    }
}

void tellApplicants(Client& client) {
    constexpr size_t Entry = 48, Most = 20;
    Message list(1226, 1024);
    size_t count = 0;
    for (const std::string& user : client.player()["applicants"].getMemberNames()) {
        if (count == Most) break;
        const size_t at = 24 + Entry * count++;
        list.text(at, 31, nameOf(client.server, user)).set<i64>(at + 32, std::stoll(user));
        list.set<i32>(at + 40, powerOf(client.server, user)).set<u32>(at + 44, headOf(client.server, user));
    }
    client.send(list.set<i32>(16, i32(count)));
}

void apply(Server& server, const std::string& from, const std::string& to) {
    server.player(to)["applicants"][from] = Json::Int64(server.now());
    if (Client* client = server.online(to)) tellApplicants(*client);
}

enum E_Request : i32 { Request_Sent = 0, Request_Nobody = 2, Request_Again = 3 };

E_Request ask(Client& client, const std::string& user) {
    Server& server = client.server;
    Json::Value& player = client.player();
    if (user == client.user || !settle(server, user) || player["friends"].size() >= MostFriends) return Request_Nobody;
    if (player["asked"].isMember(user)) return Request_Again;
    if (player["friends"].isMember(user)) return Request_Sent;
    if (player["applicants"].isMember(user)) {
        befriend(server, client.user, user);
        return Request_Sent;
    }
    player["asked"][user] = Json::Int64(server.now());
    if (isPlayed(server, user) && !blocks(server, user, client.user)) apply(server, client.user, user);
    return Request_Sent;
}

E_Request askAndTell(Client& client, const std::string& user) {
    const E_Request result = ask(client, user);
    client.send(Message(1222, 32).set<i32>(8, result).set<i64>(24, std::stoll(user)));
    return result;
}

// Other people at a game first, then neighbours, others each time.
std::vector<std::string> recommended(Client& client) {
    Server& server = client.server;
    const Json::Value& player = client.player();
    const auto isNew = [&](const std::string& user) {
        return user != client.user && !player["friends"].isMember(user) && !player["asked"].isMember(user) &&
               !player["applicants"].isMember(user) && !blocks(server, client.user, user);
    };
    std::vector<std::string> users;
    for (Client* other : server.players())
        if (isNew(other->user) && users.size() < PerPage / 2) users.push_back(other->user);
    std::vector<std::string> others = neighbours(server);
    std::mt19937 dice(u32(server.now()));
    std::ranges::shuffle(others, dice);
    for (const std::string& user : others)
        if (isNew(user) && users.size() < PerPage) users.push_back(user);
    return users;
}

void answer(Client& client, const std::string& user, bool refuses) {
    enum : i32 { Done = 0, OwnListFull = 3, OtherListFull = 4 };
    Server& server = client.server;
    Json::Value& player = client.player();
    if (!player["applicants"].isMember(user)) return;
    i32 result = Done;
    if (!refuses && player["friends"].size() >= MostFriends) result = OwnListFull;
    if (!refuses && server.player(user)["friends"].size() >= MostFriends) result = OtherListFull;
    if (refuses) {
        player["applicants"].removeMember(user);
        server.player(user)["asked"].removeMember(client.user);
    } else if (result == Done) {
        befriend(server, client.user, user);
    }
    client.send(Message(1224, 36).set<i32>(4, result).set<i64>(24, std::stoll(user)).set<u8>(34, 1));
}

// ---- people by their ids: contacts, and those who are kept away

void tellPeople(Client& client, u16 id, const std::vector<std::string>& users) {
    constexpr size_t Entry = 56, Most = 18;
    size_t first = 0;
    do {
        const size_t size = std::min(Most, users.size() - first);
        Message page(id, 1024);
        for (size_t i = 0; i < size; ++i) {
            const std::string& user = users[first + i];
            const size_t at = 16 + Entry * i;
            page.set<i64>(at, std::stoll(user)).set<i32>(at + 8, powerOf(client.server, user));
            page.set<u8>(at + 12, isHere(client.server, user)).text(at + 16, 31, nameOf(client.server, user));
            page.set<u32>(at + 48, headOf(client.server, user));
        }
        client.send(page.set<i16>(4, i16(size)));
        first += size;
    } while (first < users.size());
}

}  // namespace

std::vector<std::string> sample::friendsOf(Server& server, const std::string& user) {
    return server.player(user)["friends"].getMemberNames();
}

// Neighbours have their hours.
bool sample::isHere(Server& server, const std::string& user) {
    if (isPlayed(server, user)) return server.online(user) != nullptr;
    return (u64(server.now()) / 3600 + u64(std::stoll(user)) * 7) % 3 == 0;
}

void sample::tellStatus(Client& client, int kind, const std::vector<std::string>& users) {
    constexpr size_t Entry = 24, PerMessage = 40;
    constexpr u8 Offline = 255;
    Server& server = client.server;
    const Json::Value &received = client.player()["received"], &sent = heartsToday(server, client.user)["sent"];
    size_t first = 0;
    do {
        const size_t size = std::min(PerMessage, users.size() - first);
        Message page(1209, 977);
        for (size_t i = 0; i < size; ++i) {
            const std::string& user = users[first + i];
            const size_t at = 16 + Entry * i;
            const bool here = isHere(server, user);
            const i64 seen = here ? server.now()
                                  : std::as_const(server.state)["players"][user]
                                        .get("seen", Json::Int64(server.now() - std::stoll(user) % 20 * 3600))
                                        .asInt64();
            page.set<i64>(at, std::stoll(user))
                .set<u8>(at + 8, here ? 0 : Offline)
                .set<u8>(at + 10, sent.isMember(user));
            page.set<u8>(at + 11, u8(received[user].asUInt())).set<u32>(at + 12, u32(seen));
            const auto [credit, diamonds] = spentForGroup(server, user);
            page.set<u32>(at + 16, credit).set<u32>(at + 20, diamonds);
        }
        first += size;
        client.send(page.set<u16>(4, u16(kind)).set<i16>(6, i16(size)).set<u8>(976, first >= users.size()));
    } while (first < users.size());
}

// ---- coming in, and what happens meanwhile

ENTER(friends) {
    tellFriends(client, List_Page, friendsOf(client.server, client.user));
    tellStatus(client, 0, friendsOf(client.server, client.user));
    if (!client.player()["applicants"].empty()) tellApplicants(client);
    if (!client.player()["blocked"].empty()) tellPeople(client, 1232, client.player()["blocked"].getMemberNames());
}

// Neighbours take a moment to answer. Once a day one of them asks himself, and friends send their hearts.
TICK(friends) {
    constexpr int Answers = 6, FirstVisit = 120, Day = 86400;
    Server& server = client.server;
    Json::Value& player = client.player();
    player["seen"] = Json::Int64(server.now() / 60 * 60);
    const Json::Value asked = player["asked"];
    for (const std::string& user : asked.getMemberNames())
        if (!isPlayed(server, user) && server.now() - asked[user].asInt64() >= Answers)
            befriend(server, client.user, user);
    if (!player.isMember("callers")) player["callers"] = Json::Int64(server.now() + FirstVisit - Day);
    if (server.now() - player["callers"].asInt64() < Day) return;
    player["callers"] = Json::Int64(server.now());
    for (const std::string& user : friendsOf(server, client.user))
        if (!isPlayed(server, user)) sendHeart(server, user, client.user);
    for (const std::string& user : recommended(client)) {
        if (isPlayed(server, user)) continue;
        return apply(server, user, client.user);
    }
}

// ---- what is asked

ANSWER(1208) {
    enum : u32 { Friends = 0, Recommended = 4, Invited = 5 };
    const u32 kind = request.get<u32>(8);
    if (kind == Recommended) return tellFriends(client, List_Recommended, recommended(client));
    const bool isListed = kind != Friends && kind != Invited;
    tellStatus(client, int(kind),
               isListed ? usersAt(request, 24, request.get<u16>(12), 90) : friendsOf(client.server, client.user));
}

ANSWER(1221) {
    const std::string user = userAt(request, 24);
    if (request.get<u32>(8) == 0) return void(askAndTell(client, user));
    if (client.player()["friends"].isMember(user)) part(client.server, client.user, user);
}

ANSWER(1248) {
    for (const std::string& user : usersAt(request, 8, request.get<u8>(88), PerPage)) ask(client, user);
    client.send(Message(1222, 32));
}

ANSWER(1225) { tellApplicants(client); }
ANSWER(1223) { answer(client, userAt(request, 24), request.get<u32>(8)); }
ANSWER(1247) {
    for (const std::string& user : usersAt(request, 16, request.get<u8>(176), PerPage))
        answer(client, user, request.get<u32>(8));
}

ANSWER(1227) { tellPeople(client, 1228, usersAt(request, 24, request.get<u32>(8), 60)); }
ANSWER(1231) { tellPeople(client, 1232, client.player()["blocked"].getMemberNames()); }

ANSWER(1229) {
    const std::string user = userAt(request, 24);
    const bool removes = request.get<u32>(8);
    Json::Value& blocked = client.player()["blocked"];
    if (user == client.user || !settle(client.server, user) || (!removes && blocked.size() >= MostBlocked)) return;
    if (removes) {
        blocked.removeMember(user);
    } else {
        blocked[user] = Json::Int64(client.server.now());
        client.player()["applicants"].removeMember(user);
        if (client.player()["friends"].isMember(user)) part(client.server, client.user, user);
    }
    Message done(1230, 64);
    done.set<i32>(8, removes).set<i32>(12, powerOf(client.server, user)).set<i64>(24, std::stoll(user));
    client.send(done.text(32, 31, nameOf(client.server, user)));
}
