// The war of two powers: whoever has chosen a side in time fights for an hour against those who hold the other side's
// nine castles. Neighbours hold them, too, and whoever is beaten leaves his castle for the rest of the war.
// state["powerWar"]: {season, scores: {side: points}, beaten: {user: true},
//   users: {user: {side, enrolments, used, grade, target: {user, stake}}}}
#include "sample/server/Attacks.h"
#include "sample/server/Fights.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Revivals.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::number;
using sample::Server;

namespace {

enum E_Stage { Enrolling = 1, Running = 2, Over = 3 };
const sample::Season s_season({{Enrolling, 2}, {Running, 9}, {Over, 1}});  // of five minutes each
constexpr int Castles = 9;
constexpr int Share[] = {0, 50, 70, 100};  // percent of the stake, by stars

sample::Row rules() { return sample::table("PowerWar")->FirstChildElement(); }
int stakeOf(int power) { return std::clamp(power / 20, 20, 500); }

Json::Value& war(Server& server) { return s_season.kept(server, server.state["powerWar"]); }
Json::Value& own(Client& client) { return war(client.server)["users"][client.user]; }

int sideOf(Server& server, const std::string& user) {
    const std::vector<std::string> all = sample::neighbours(server);
    const auto neighbour = std::ranges::find(all, user);
    if (neighbour != all.end()) return 1 + int(neighbour - all.begin()) % 2;
    return war(server)["users"][user]["side"].asInt();
}

// The strongest hold the first one.
std::vector<std::string> defendersOf(Server& server, int side, int castle) {
    std::vector<std::pair<int, std::string>> all;
    for (const std::string& user : sample::everybody(server))
        if (sideOf(server, user) == side) all.emplace_back(-sample::battlePower(server.player(user)), user);
    std::ranges::sort(all);
    std::vector<std::string> defenders;
    for (size_t i = 0; i < all.size(); ++i)
        if (int(i * Castles / all.size()) == castle - 1 && !war(server)["beaten"].isMember(all[i].second))
            defenders.push_back(all[i].second);
    return defenders;
}

void tell(Client& client) {
    constexpr size_t Sides = 48, Size = 40;
    Server& server = client.server;
    const Json::Value& mine = own(client);
    const i32 left = i32(s_season.phaseLeft(server));
    Message info(4451, 136);
    info.set<i32>(20, left).set<i32>(24, left).set<u8>(32, u8(s_season.phase(server)));
    info.set<u8>(33, u8(mine["side"].asUInt())).set<u8>(35, u8(mine["used"].asUInt()));
    info.set<u32>(36, mine["grade"].asUInt()).set<i32>(40, mine["enrolments"].asInt());
    for (int side : {1, 2}) {
        const size_t at = Sides + Size * size_t(side - 1);
        info.set<u8>(at, u8(side)).set<u8>(at + 2, 50);
        info.set<i64>(at + 8, war(server)["scores"][std::to_string(side)].asInt64());
        for (int castle = 1; castle <= Castles; ++castle)
            info.set<u8>(at + 14 + 2 * size_t(castle), u8(castle))
                .set<u8>(at + 15 + 2 * size_t(castle), !defendersOf(server, side, castle).empty());
    }
    client.send(info);
}

}  // namespace

ANSWER(4450) { tell(client); }

// The first choice is free. Who changes his mind pays for it.
ANSWER(4452) {
    enum { Chosen, Refused };
    const int side = request.get<u8>(68);
    Json::Value& mine = own(client);
    const int price = mine["side"].asInt() ? number(rules(), "Defect") : 0;
    const bool mayChoose = s_season.phase(client.server) == Enrolling && (side == 1 || side == 2) &&
                           side != mine["side"].asInt() && pay(client, sample::Credit, price, false);
    if (mayChoose) {
        mine["side"] = side;
        mine["enrolments"] = mine["enrolments"].asInt() + 1;
    }
    client.send(Message(4453, 24).set<u8>(21, mayChoose ? Chosen : Refused));
    tell(client);
}

ANSWER(4454) {
    constexpr size_t PageSize = 10, First = 24, Size = 48;
    const int castle = request.get<u8>(16), side = own(client)["side"].asInt();
    const size_t page = request.get<u8>(17);
    Message answer(4455, 504);
    answer.set<u8>(16, u8(castle)).set<u8>(17, u8(page));
    if (!side || s_season.phase(client.server) != Running) return client.send(answer);
    const std::vector<std::string> all = defendersOf(client.server, 3 - side, castle);
    u8 count = 0;
    for (size_t i = page * PageSize; i < all.size() && count < PageSize; ++i) {
        const Json::Value& player = client.server.player(all[i]);
        const size_t at = First + Size * count++;
        answer.set<i64>(at, std::stoll(all[i])).set<u32>(at + 8, sample::headOf(player));
        answer.set<i32>(at + 12, sample::battlePower(player));
        answer.text(at + 16, 31, player.get("name", "Traveller").asString());
    }
    client.send(answer.set<u8>(18, u8(all.size())).set<u8>(19, count));
}

// ---- an attack

ANSWER(4459) {
    enum { Begun, Closed, HasNoSide, Gone, NoAttacks, NotNow };
    Server& server = client.server;
    const std::string user = std::to_string(request.get<i64>(16));
    const auto refuse = [&](u8 reason) { client.send(Message(4460, 45).set<u8>(40, reason)); };
    Json::Value& mine = own(client);
    const int side = mine["side"].asInt();
    if (s_season.phase(server) != Running) return refuse(Closed);
    if (!side) return refuse(HasNoSide);
    if (mine["used"].asInt() >= number(rules(), "BN")) return refuse(NoAttacks);
    if (!server.state["players"].isMember(user) || sideOf(server, user) != 3 - side ||
        war(server)["beaten"].isMember(user))
        return refuse(Gone);
    if (request.get<u8>(24) && !sample::reviveAll(client)) return refuse(NotNow);
    Json::Value city = server.player(user);
    for (Json::Value& building : city["buildings"]) building["stored"] = 0;
    const int stake = stakeOf(sample::battlePower(city));
    mine["target"]["user"] = user;
    mine["target"]["stake"] = stake;
    client.send(Message(4460, 45).set<i64>(24, std::stoll(user)).set<i32>(32, stake));
    startFight(client, "powerWar", int(std::stoll(user)), city);
    client.player()["fight"]["refunds"] = true;
    sample::tellCity(client, user);
}

// One that outlasts the war is worth nothing.
FIGHT(powerWar) {
    constexpr int PerReputation = 10;
    Json::Value& mine = own(client);
    const Json::Value target = mine["target"];
    const bool counts = s_season.phase(client.server) == Running && !target.isNull();
    result = Message(4462, 32);
    result.set<u8>(16, u8(outcome.stars)).set<u8>(17, counts).set<u32>(24, mine["grade"].asUInt());
    if (!counts) return;
    mine.removeMember("target");
    const int points = target["stake"].asInt() * Share[outcome.stars] / 100, reputation = points / PerReputation;
    if (outcome.stars) {
        mine["used"] = mine["used"].asInt() + 1;
        mine["grade"] = mine["grade"].asInt() + outcome.stars;
        war(client.server)["beaten"][target["user"].asString()] = true;
        Json::Value& score = war(client.server)["scores"][mine["side"].asString()];
        score = Json::Int64(score.asInt64() + points);
        change(client, sample::Reputation, reputation);
    }
    result.set<i32>(20, points).set<u32>(24, mine["grade"].asUInt()).set<i32>(28, reputation);
}
