/*
 * Keeps friendships, friend requests and blocked players, and tells clients about them. A player's
 * request is noted under his own "asked" and, if it is delivered, under the other's "applicants";
 * befriend clears both and enters the friendship on each side. Players answer requests themselves,
 * while the tick accepts for neighbours, the users for whom isPlayed is false. New friendships,
 * partings and applications go at once to those online; others find the result in the lists sent
 * at login.
 */
#include "sample/server/Friends.h"

#include <random>

#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/Chats.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"

using sample::Client;
using sample::Server;
using namespace sample;

namespace {

constexpr size_t PerPage = 10;

int powerOf(Server& server, const std::string& user) {
    const Json::Value* player = settle(server, user);
    return player ? battlePower(*player) : 0;
}

void tellFriends(Client& client, E_FriendList kind, const std::vector<std::string>& users) {
    // Tested at the end, the loop sends one empty page when there are no users. Otherwise 23 users
    // make pages of 10, 10 and 3, and 20 make exactly two.
    size_t first = 0;
    do {
        const size_t size = std::min(PerPage, users.size() - first);
        Filled<MSG_RESP_FRIENDLIST> page({.kind = kind});
        for (size_t i = 0; i < size; ++i) {
            const std::string& user = users[first + i];
            const Json::Value* alliance = allianceOf(client.server, user);
            if (alliance) page->banners[i] = u8((*alliance)["banner"].asUInt());
            page->friends({.name = Text{nameOf(client.server, user)},
                           .alliance = Text{alliance ? (*alliance)["name"].asString() : ""},
                           .user = std::stoll(user),
                           .power = powerOf(client.server, user),
                           .allianceId = alliance ? (*alliance)["id"].asInt() : 0,
                           .head = headOf(client.server, user)});
        }
        client.send(page);
        first += size;
    } while (first < users.size());
}

// ---- friendship

bool hasRoom(Server& server, const std::string& user) {
    return server.player(user)["friends"].size() < Player_Friends::MostFriends;
}

void forgetRequests(Server& server, const std::string& a, const std::string& b) {
    // Either may have asked the other, so both lists of both accounts are cleared. A leftover
    // under "asked" would make ask return Request_Again.
    for (const auto& [user, other] : {std::pair(a, b), std::pair(b, a)})
        for (const char* requests : {"applicants", "asked"}) server.player(user)[requests].removeMember(other);
}

void befriend(Server& server, const std::string& a, const std::string& b) {
    // Room isn't checked here: ask, answer and the tick test hasRoom before they call.
    forgetRequests(server, a, b);
    for (const auto& [user, other] : {std::pair(a, b), std::pair(b, a)}) {
        server.player(user)["friends"][other] = Json::Int64(server.now());
        server.player(user)["blocked"].removeMember(other);  // or his lines would never arrive
        Client* client = server.online(user);
        if (!client) continue;
        tellFriends(*client, FriendList_Added, {other});
        tellStatus(*client, 0, {other});
    }
}

Filled<MSG_RESP_ADDFRIENDEX> asked(const MSG_RESP_ADDFRIENDEX& result, const std::string& user) {
    Filled<MSG_RESP_ADDFRIENDEX> told(result);
    told->user = std::stoll(user);
    return told;
}

// Ends the friendship on both sides and sends each one online the other's number. This is also the
// only answer to a request to remove a friend.
void part(Server& server, const std::string& a, const std::string& b) {
    for (const auto& [user, other] : {std::pair(a, b), std::pair(b, a)}) {
        server.player(user)["friends"].removeMember(other);
        if (Client* client = server.online(user)) client->send(asked({.removes = true}, other));
    }
}

void tellApplicants(Client& client) {
    Filled<MSG_RESP_GETAPPLYFRDLIST> list;
    for (const std::string& user : client.player()["applicants"].getMemberNames())
        list->applicants({.name = Text{nameOf(client.server, user)},
                          .user = std::stoll(user),
                          .power = powerOf(client.server, user),
                          .head = headOf(client.server, user)});
    client.send(list);
}

// Enters the request on the receiver's side only; ask notes the asker's side itself. Applying
// again just renews the time, since the asker is the key.
void apply(Server& server, const std::string& from, const std::string& to) {
    server.player(to)["applicants"][from] = Json::Int64(server.now());
    if (Client* client = server.online(to)) tellApplicants(*client);
}

enum E_Request : i32 { Request_Sent = 0, Request_Nobody = 2, Request_Again = 3, Request_Returned = 4 };

E_Request ask(Client& client, const std::string& user) {
    Server& server = client.server;
    Json::Value& player = client.player();
    // Request_Nobody covers three cases: asking oneself, a user for whom settle returns nothing,
    // and a full list of one's own.
    if (user == client.user || !settle(server, user) || !hasRoom(server, client.user)) return Request_Nobody;
    if (player["asked"].isMember(user)) return Request_Again;
    if (player["friends"].isMember(user)) return Request_Sent;
    // If the other has asked first, this request is the consent. While his list is full, it is
    // noted like any other instead.
    if (player["applicants"].isMember(user) && hasRoom(server, user)) {
        befriend(server, client.user, user);
        return Request_Returned;  // they have asked each other
    }
    // Noted even when the other blocks the asker, who gets Request_Sent and doesn't learn of the
    // block. For a neighbour this note is all there is, and the tick works from it.
    player["asked"][user] = Json::Int64(server.now());
    if (isPlayed(server, user) && !blocks(server, user, client.user)) apply(server, client.user, user);
    return Request_Sent;
}

// Suggestions for new friends: other players first, then neighbours, others each time.
std::vector<std::string> recommended(Client& client) {
    Server& server = client.server;
    const Json::Value& player = client.player();
    const auto isNew = [&](const std::string& user) {
        return user != client.user && !player["friends"].isMember(user) && !player["asked"].isMember(user) &&
               !player["applicants"].isMember(user) && !blocks(server, client.user, user);
    };
    std::vector<std::string> users;
    // Online players take at most half a page, 5 of 10, and neighbours fill the rest. After 2
    // players up to 8 neighbours follow.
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
    if (!player["applicants"].isMember(user)) return tellApplicants(client);
    i32 result = Done;
    // Refusing needs no room. If both lists are full, the second check wins and 4 is told. The
    // request stays in either case and can be accepted later.
    if (!refuses && !hasRoom(server, client.user)) result = OwnListFull;
    if (!refuses && !hasRoom(server, user)) result = OtherListFull;
    if (refuses) {
        player["applicants"].removeMember(user);
        // Otherwise the refused one would still count as having asked, and his next request would
        // end in Request_Again.
        server.player(user)["asked"].removeMember(client.user);
    } else if (result == Done) {
        befriend(server, client.user, user);
    }
    Filled<MSG_RESP_DEALADDFRIENDEXAUTH> told({.result = result});
    told->user = std::stoll(user);
    told->isAnswer = true;
    client.send(told);
}

// ---- lists of contacts and of blocked players

template <u16 Id>
void tellPeople(Client& client, const std::vector<std::string>& users) {
    // Id is the number under which the same layout is sent: 1228 for recent contacts, 1232 for
    // blocked players. 40 users go out as pages of 18, 18 and 4.
    constexpr size_t Most = 18;
    size_t first = 0;
    do {
        const size_t size = std::min(Most, users.size() - first);
        Filled<MSG_RESP_RECENTCONTACT, Id> page;
        for (size_t i = 0; i < size; ++i) {
            const std::string& user = users[first + i];
            page->users({.user = std::stoll(user),
                         .power = powerOf(client.server, user),
                         .online = isHere(client.server, user),
                         .name = Text{nameOf(client.server, user)},
                         .head = headOf(client.server, user)});
        }
        client.send(page);
        first += size;
    } while (first < users.size());
}

}  // namespace

std::vector<std::string> sample::usersIn(const RecordList<i64>& ids) {
    std::vector<std::string> users;
    for (i64 id : ids) users.push_back(std::to_string(id));
    return users;
}

std::vector<std::string> sample::friendsOf(Server& server, const std::string& user) {
    return server.player(user)["friends"].getMemberNames();
}

bool sample::areClose(Server& server, const std::string& one, const std::string& other) {
    // One side is enough for friends, as befriend and part change both. Allies are found by
    // comparing addresses, so allianceOf must return the same object for all members; the null
    // check keeps two users without an alliance from passing as allies.
    const Json::Value* alliance = allianceOf(server, one);
    return server.player(one)["friends"].isMember(other) || (alliance && alliance == allianceOf(server, other));
}

// Neighbours have their hours, and stay a while where they have spoken.
static i64 neighbourSeen(const Server& server, const std::string& user) {
    // A neighbour is here one hour in three, shifted by the user's number. User 7 at 10:30: 7 % 3
    // = 1 and (10 + 1) % 3 = 2, so the hour began at 8:00 and ended at 10 - 2 + 1 = 9:00. At 11:00
    // away is 0 again.
    constexpr i64 Hour = 3600, Stays = 600;
    const i64 now = server.now(), away = (now / Hour + std::stoll(user) % 3) % 3;  // hours since theirs began
    const i64 left = away ? (now / Hour - away + 1) * Hour : now;
    const Json::Value& spoke = server.state["players"][user]["spoke"];
    // Words at 10:25 hold user 7 until 10:35: at 10:30 the result is cut to now, which isHere
    // takes for present, and at 10:40 it is 10:35, the time last seen.
    return std::min(std::max(left, spoke.asInt64() + Stays), now);
}

bool sample::isHere(Server& server, const std::string& user) {
    if (isPlayed(server, user)) return server.online(user) != nullptr;
    const i64 now = server.now();
    return neighbourSeen(server, user) >= now;
}

void sample::tellStatus(Client& client, int kind, const std::vector<std::string>& users) {
    constexpr size_t PerMessage = 40;
    Server& server = client.server;
    const Json::Value &received = client.player()["received"], &sent = heartsToday(server, client.user)["sent"];
    size_t first = 0;
    do {
        const size_t size = std::min(PerMessage, users.size() - first);
        Filled<MSG_RESP_FRIENDSTATUS> page({.kind = u16(kind)});
        for (size_t i = 0; i < size; ++i) {
            const std::string& user = users[first + i];
            const bool here = isHere(server, user);
            const i64 seen = here                     ? server.now() + 60  // a time ahead reads "here now"
                             : isPlayed(server, user) ? server.player(user)["seen"].asInt64()
                                                      : neighbourSeen(server, user);
            const auto [credit, diamonds] = spentForGroup(server, user);
            page->friends({.user = std::stoll(user),
                           .online = here ? u8(0) : MSG_RESP_FRIENDSTATUS_TEMP::Offline,
                           .sent = sent.isMember(user),
                           .received = u8(received[user].asUInt()),
                           .lastSeen = u32(seen),
                           .consumption = credit,
                           .consumption2 = diamonds});
        }
        first += size;
        // By now first counts this page too, so 80 users end with the second page. An empty list
        // sends one page, marked as the last.
        page->isLast = first >= users.size();
        client.send(page);
    } while (first < users.size());
}

// ---- the login, and what happens afterwards

ENTER(friends) {
    tellFriends(client, FriendList_Page, friendsOf(client.server, client.user));
    tellStatus(client, 0, friendsOf(client.server, client.user));
    if (!client.player()["applicants"].empty()) tellApplicants(client);
    if (!client.player()["blocked"].empty()) tellPeople<1232>(client, client.player()["blocked"].getMemberNames());
}

// Neighbours take a moment to answer. Once a day a neighbour asks for friendship, and friends send their hearts.
TICK(friends) {
    constexpr int Answers = 6, FirstVisit = 120, Day = 86400;
    Server& server = client.server;
    Json::Value& player = client.player();
    // Cut to whole minutes, 125 becoming 120, so the kept value changes once a minute and not at
    // each tick.
    player["seen"] = Json::Int64(server.now() / 60 * 60);
    // A copy, because befriend removes entries from the kept list while the loop runs.
    const Json::Value asked = player["asked"];
    // A neighbour asked at 100 agrees from 106 on. While the player's own list is full, the
    // request waits.
    for (const std::string& user : asked.getMemberNames())
        if (!isPlayed(server, user) && server.now() - asked[user].asInt64() >= Answers && hasRoom(server, client.user))
            befriend(server, client.user, user);
    // Dated back by a day less 120 seconds, so the test below first lets the visits through two
    // minutes from now.
    if (!player.isMember("callers")) player["callers"] = Json::Int64(server.now() + FirstVisit - Day);
    if (server.now() - player["callers"].asInt64() < Day) return;
    // Noted before the visits, so a day without anybody to suggest counts too. The next is due
    // 86400 seconds later, not at midnight.
    player["callers"] = Json::Int64(server.now());
    for (const std::string& user : friendsOf(server, client.user))
        if (!isPlayed(server, user)) sendHeart(server, user, client.user);
    for (const std::string& user : recommended(client)) {
        if (isPlayed(server, user)) continue;
        return apply(server, user, client.user);
    }
}

// ---- the player's requests

ANSWER(MSG_REQUEST_FRIENDSTATUS) {
    const int kind = request.kind;
    if (kind == Status_Recommend) return tellFriends(client, FriendList_Recommended, recommended(client));
    const bool isListed = kind != Status_Friends && kind != Status_Invite;
    tellStatus(client, kind, isListed ? usersIn(request.users()) : friendsOf(client.server, client.user));
}

ANSWER(MSG_REQUEST_ADDFRIEND) {
    const std::string user = std::to_string(request.user);
    if (!request.removes) return client.send(asked({.status = ask(client, user)}, user));
    if (client.player()["friends"].isMember(user)) part(client.server, client.user, user);
}

ANSWER(MSG_REQUEST_BATCHADDFRIEND) {
    for (const std::string& user : usersIn(request.users())) ask(client, user);
    client.send(Filled<MSG_RESP_ADDFRIENDEX>());
}

ANSWER(1225) { tellApplicants(client); }

// Where more have asked than the list holds, others move up.
static void answerAll(Client& client, const std::vector<std::string>& users, bool refuses) {
    constexpr Json::ArrayIndex Shown = 20;
    // Taken before the answers, which shorten the list. With 25 applicants and 20 answered, the
    // remaining 5 are sent afterwards.
    const bool hidesSome = client.player()["applicants"].size() > Shown;
    for (const std::string& user : users) answer(client, user, refuses);
    if (hidesSome) tellApplicants(client);
}
ANSWER(MSG_REQUEST_DEALADDFRIENDEXAUTH) { answerAll(client, {std::to_string(request.user)}, request.refuses); }
ANSWER(MSG_REQUEST_BATCHDEALADDFRIENDEXAUTH) { answerAll(client, usersIn(request.users()), request.refuses); }

ANSWER(MSG_REQUEST_RECENTCONTACT) { tellPeople<1228>(client, usersIn(request.users())); }
ANSWER(1231) { tellPeople<1232>(client, client.player()["blocked"].getMemberNames()); }

ANSWER(MSG_REQUEST_ADDBLACKLIST) {
    const std::string user = std::to_string(request.user);
    const bool removes = request.removes;
    Json::Value& blocked = client.player()["blocked"];
    // These cases end without an answer. The limit holds only for blocking, so a full list can
    // still be shortened.
    if (user == client.user || !settle(client.server, user) ||
        (!removes && blocked.size() >= Player_Friends::MostBlocked))
        return;
    forgetRequests(client.server, client.user, user);  // later ones aren't taken for repeated ones
    if (removes) {
        blocked.removeMember(user);
    } else {
        blocked[user] = Json::Int64(client.server.now());
        // Blocking ends a friendship just as befriend lifts a block, so nobody stays in both
        // lists.
        if (client.player()["friends"].isMember(user)) part(client.server, client.user, user);
    }
    Filled<MSG_RESP_ADDBLACKLIST> done({.removes = removes, .power = powerOf(client.server, user)});
    done->user = std::stoll(user);
    done->name(nameOf(client.server, user));
    client.send(done);
}
