// The other players that a new world has: each a little stronger than the one before, none like another.
#include "sample/server/Neighbours.h"

#include "sample/server/Days.h"
#include "sample/server/Nearest.h"
#include "sample/server/Opponents.h"

namespace {

constexpr int First = 9001, Count = 40;
constexpr int Plan = 2;  // counts the ways in which cities were laid out: those of older worlds are built anew
constexpr const char* Names[] = {"Wick", "Bramble", "Tallow", "Moth", "Cinder", "Fern", "Pebble", "Otter"};
constexpr const char* Places[] = {"Hollow", "Ford", "Mill", "Gate", "Hill"};

void build(Json::Value& player, int n) {
    constexpr int HighestCentre = 8;
    sample::found(player, {1 + n * HighestCentre / Count, 1 + 2 * n, 30 + n}, u32(First + n));
    player["plan"] = Plan;
}

void make(Json::Value& player, int n) {
    player["name"] = std::string(Names[n % std::size(Names)]) + " of " + Places[n / std::size(Names)];
    build(player, n);
    player["honour"] = 40 * n;
}

// Overnight his mines make up for what was robbed.
void fillStores(Json::Value& player, int n) {
    for (const auto& [kind, each] : {std::pair("money", 1500), {"crystal", 1300}})
        player[kind] = std::max(player[kind].asInt(), each * (n + 2));
}

}  // namespace

std::vector<std::string> sample::neighbours(Server& server) {
    std::vector<std::string> all;
    for (int n = 0; n < Count; ++n) {
        all.push_back(std::to_string(First + n));
        Json::Value& player = server.player(all.back());
        if (player.isNull()) make(player, n);
        if (player["plan"] != Plan) build(player, n);
        if (hasNewDay(server, player["stores"])) fillStores(player, n);
    }
    return all;
}

bool sample::isNeighbour(Server& server, const std::string& user) {
    static const std::vector<std::string> all = neighbours(server);
    return std::ranges::count(all, user) > 0;
}

std::string sample::nearestNeighbour(Server& server, const std::string& user,
                                     const std::function<bool(const std::string&)>& suits) {
    const int power = battlePower(server.player(user));
    std::string nearest;
    int distance = INT_MAX;
    for (const std::string& one : neighbours(server)) {
        const int away = std::abs(battlePower(server.player(one)) - power);
        if (away < distance && suits(one)) distance = away, nearest = one;
    }
    return nearest;
}

// Runs first at each login, because other greetings look for neighbours.
ENTER(_neighbours) { sample::neighbours(client.server); }
