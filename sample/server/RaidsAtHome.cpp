// A neighbour robs the city of a player who stays away long. player["home"]: when the player was last seen there
#include "sample/server/Beginners.h"
#include "sample/server/Fights.h"
#include "sample/server/Friends.h"
#include "sample/server/Nearest.h"

using sample::Client;
using sample::Message;
using sample::Server;

// The robber sends the requests that players send. He gets his losses back at once, and keeps what he takes.
static void attack(Server& server, const std::string& robber, const std::string& user) {
    Json::Value &player = server.player(robber), after = player;
    after["protected"] = player["money"] = player["crystal"] = 0;
    server.with(robber, [&](Client& client) {
        sample::answers().at(1017)(client, Message(1017, 36).set<i64>(16, std::stoll(user)));
        sample::sendAll(client);
    });
    server.with(robber, [](Client& client) { sample::answers().at(1019)(client, Message(1019, 36)); });
    for (const char* kind : {"money", "crystal"}) sample::addTo(after[kind], player[kind].asInt64());
    player = after;
}

// The raid is fought now: if the server's clock went back for it, other players' seasons and days would begin anew.
static void raid(Client& client, const std::string& robber, i64 when) {
    const i64 now = client.server.now();
    Json::Value& player = client.player();
    const Json::ArrayIndex before = player["attacks"].size();
    attack(client.server, robber, client.user);
    if (player["attacks"].size() == before) return;  // the referee has gone, or takes too long
    player["attacks"][before]["time"] = player["mails"][0]["time"] = Json::Int64(when);
    if (player["protected"].asInt64() > now) sample::addTo(player["protected"], when - now);
}

// A raid comes before the player is told how his city stands, hence the name.
ENTER(_raids) {
    constexpr int Hour = 3600, Soonest = 2 * Hour, Latest = 24 * Hour;
    Server& server = client.server;
    Json::Value& player = client.player();
    const i64 now = server.now(), seen = std::exchange(player["home"], Json::Int64(now)).asInt64();
    const i64 open = std::max<i64>(seen, player["protected"].asInt64());
    if (!seen || now < open + Soonest || sample::isLeftInPeace(player)) return;
    const i64 when = open + Soonest + sample::dice()() % (Latest - Soonest);
    if (when > now) return;
    const std::string last = player["mails"].empty() ? "" : player["mails"][0]["user"].asString();
    const auto suits = [&](const std::string& user) {
        return user != last && !sample::areClose(server, client.user, user);
    };
    const std::string robber = sample::nearestNeighbour(server, client.user, suits);
    if (!robber.empty()) raid(client, robber, when);
}

// The time is noted rarely, since each change saves the whole state.
TICK(raids) {
    constexpr int Often = 600;
    if (client.toldPower < 0) return;  // the player is still logging in
    Json::Value& home = client.player()["home"];
    if (client.server.now() > home.asInt64() + Often) home = Json::Int64(client.server.now());
}
