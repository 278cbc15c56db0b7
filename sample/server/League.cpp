// The League: ten towers, each with the cities of four neighbours, who grow stronger from tower to tower. Heroes alone
// fight there. Nobody loses anything, but a hero who falls has had enough for the day.
// player["league"]: {day, towers: won, best, swept: for so many points, boxes: taken, changes: of the opponent, points}
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/LeagueHandler.h"
#include "sample/server/Attacks.h"
#include "sample/server/Days.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Leftovers.h"
#include "sample/server/LineUps.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Filled;
using sample::number;

namespace {

constexpr int Changes = 5, State = 21;

Json::Value& league(Client& client) { return today(client, "league"); }
int won(Client& client) { return league(client)["towers"].asInt(); }
sample::Row rules() { return sample::table("LeagueRank"); }

void climb(Client& client, int towers) {
    league(client)["towers"] = towers;
    league(client)["best"] = std::max(league(client)["best"].asInt(), towers);
}

int pay(Client& client, int points) {
    sample::addTo(league(client)["points"], points);
    change(client, sample::Reputation, points);
    return points;
}

int payTower(Client& client, int tower) {
    return pay(client, Prices::ForLeagueTower(tower, u32(sample::battlePower(client.player()))));
}

// The player's battle if it is one of the League; else null
const Json::Value& fight(Client& client) {
    const Json::Value& player = client.player();
    return player["fight"]["mode"] == "league" ? player["fight"] : Json::Value::nullSingleton();
}

// An opponent at this tower, but not the last one again
std::string defender(Client& client, int tower) {
    const std::vector<std::string> all = sample::neighbours(client.server);
    const size_t each = all.size() / Rules::LeagueTowers, first = each * size_t(tower - 1);
    const std::string last = fight(client)["foe"].asString();
    size_t place = first + sample::dice()() % each;
    if (all[place] == last) place = first + (place - first + 1) % each;
    return all[place];
}

std::vector<int> team(Client& client) {
    std::vector<int> heroes = sample::sentLineUp(client, State);
    std::erase_if(heroes, [&](int id) {
        const Json::Value* hero = findHero(client, id);
        return !hero || isSpent(client, *hero);
    });
    return heroes;
}

}  // namespace

ROLE(league) {
    const Json::Value& state = league(client);
    role.leagueNumber = u8(won(client));
    role.leagueRefreshes = u8(Changes - state["changes"].asInt());
    role.leaguePoints = state["points"].asUInt();
    role.leagueSwept = state["swept"].asBool();
    role.leagueBoxes = u8(state["boxes"].asUInt());
    role.leagueBest = u8(state["best"].asUInt());
}

FUNCTION(Function_League) { return {.count = Rules::LeagueTowers - won(client)}; }

// ---- a battle. Before it begins the player can look for another opponent, some times a day.

ANSWER(MSG_REQUEST_LEAGUEPLAYER) {
    constexpr i64 Nobody = -1;
    const int tower = request.stage;
    const std::vector<int> heroes = team(client);
    const int changes = league(client)["changes"].asInt() + !fight(client).isNull();
    if (tower != won(client) + 1 || tower > Rules::LeagueTowers || heroes.empty() || changes > Changes)
        return client.send(Filled<MSG_RESP_LEAGUEPLAYER>({.opponent = Nobody}));
    league(client)["changes"] = changes;
    const std::string user = defender(client, tower);
    client.send(Filled<MSG_RESP_LEAGUEPLAYER>({.opponent = std::stoll(user)}));
    const Json::Value city = sample::withoutStores(client.server.player(user));
    startFight(client, "league", tower, city);
    fightWith(client, heroes);
    client.player()["fight"]["foe"] = user;
    sample::tellOpponent(client, user);
}

FIGHT(league) {
    constexpr int Enough = 50;  // percent of the city
    for (int id : outcome.fallen)
        if (Json::Value* hero = findHero(client, id)) (*hero)["spent"] = dayOf(client.server);
    if (outcome.percent < Enough || outcome.id <= won(client)) return;
    climb(client, won(client) + 1);  // a fight over midnight wins the new day's first tower
    recordIn(result).leaguePoints = u16(payTower(client, outcome.id));
}

// ---- once a day the player passes the next tower without a fight, and further towers while he is stronger than their
// cities

static void tellSweep(Client& client) {
    client.send(
        Filled<MSG_RESP_LEAGUE_SWEEP>({.points = league(client)["swept"].asInt(), .leagueNum = u8(won(client))}));
}

ANSWER(1677) {
    constexpr u8 Refused = 1;
    const int limit = number(rules(), "AutoAtk"), power = sample::battlePower(client.player());
    if (league(client)["swept"].asBool() || won(client) >= limit)
        return client.send(Filled<MSG_RESP_LEAGUE_SWEEP>({.result = Refused}));
    const std::vector<std::string> all = sample::neighbours(client.server);
    int points = 0;
    const auto isWeaker = [&](int tower) {
        const size_t strongest = all.size() / Rules::LeagueTowers * size_t(tower) - 1;
        return sample::battlePower(client.server.player(all[strongest])) <= power;
    };
    do {
        climb(client, won(client) + 1);
        points += payTower(client, won(client));
    } while (won(client) < limit && isWeaker(won(client) + 1));
    league(client)["swept"] = points;
    tellSweep(client);
}

// ---- an item begins the climb anew, with all heroes. The boxes stay as they are.

ANSWER(1675) {
    constexpr int FreshStart = 2232;
    constexpr u8 Refused = 1;
    const auto isSpent = [&](const Json::Value& hero) { return sample::isSpent(client, hero); };
    const bool hasBegun = won(client) || std::ranges::any_of(client.player()["heroes"], isSpent);
    if (!hasBegun || !sample::takeItem(client, FreshStart, 1))
        return client.send(Filled<MSG_RESP_LEAGUE_RESET>({.result = Refused}));
    league(client)["towers"] = league(client)["changes"] = 0;
    for (Json::Value& hero : client.player()["heroes"]) hero.removeMember("spent");
    client.send(Filled<MSG_RESP_LEAGUE_RESET>());
}

// ---- boxes: the highest open box also brings the rewards of those below it

static int towersFor(int box) { return number(rules(), ("Reward" + std::to_string(box)).c_str()); }

// What is in the boxes that the player hasn't taken yet, up to this one. 0: it is closed, or taken
static int pointsUpTo(Client& client, int box) {
    constexpr int Boxes = 3;
    if (box > Boxes || league(client)["best"].asInt() < towersFor(box)) return 0;
    int points = 0;
    for (int each = league(client)["boxes"].asInt() + 1; each <= box; ++each)
        points += Prices::ForLeagueBox(towersFor(each), u32(sample::battlePower(client.player())));
    return points;
}

LEFTOVERS(league, "League") {
    int points = 0;
    for (int box : {1, 2, 3}) points = std::max(points, pointsUpTo(client, box));
    if (points) left += sample::Goods{GoodsKind::Reputation, 0, points};
}

// What a day has left comes at midnight.
TICK(league) { league(client); }

ANSWER(MSG_REQUEST_LEAGUEREWARD) {
    constexpr u8 Refused = 1;
    const int box = request.box, points = pointsUpTo(client, box);
    if (!points) return client.send(Filled<MSG_RESP_LEAGUE_REWARD>({.result = Refused}));
    league(client)["boxes"] = box;
    client.send(Filled<MSG_RESP_LEAGUE_REWARD>({.points = u32(pay(client, points)), .boxes = u8(box)}));
}
