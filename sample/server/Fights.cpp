// The client fights; it tells who falls, what is destroyed and what is robbed. Nothing counts that the battle didn't
// have, and nothing twice.
#include "sample/server/Fights.h"

#include <random>

#include "sample/server/Diary.h"
#include "sample/server/Opponents.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Outcome;
using sample::Row;
using enum sample::E_Kind;

namespace {

enum E_Loss { Loss_Soldier, Loss_Hero, Loss_Building };
enum E_Base { CityCentre = 1, MoneyMine = 4, CrystalMine = 5, MoneyStorage = 6, CrystalStorage = 7 };

// player["fight"]: {mode, id, begun, buildings: {id: {base, hp, stock, fallen, robbed}}, sent: [heroes],
//                   lost: {soldier: count}, beaten: {soldier: count}, spared: who is lost comes home}
Json::Value& fight(Client& client) { return client.player()["fight"]; }
bool isFighting(Client& client) { return !fight(client).isNull(); }

std::string listed(const Json::Value& counts) {
    std::string text;
    for (const std::string& id : counts.getMemberNames())
        text += (text.empty() ? "" : "#") + id + "," + counts[id].asString();
    return text;
}

Outcome outcomeOf(Client& client) {
    const Json::Value& state = fight(client);
    Outcome outcome{state["id"].asInt(), 0, false, 0, 0, 0, {}};
    i64 all = 0, fallen = 0;
    for (const Json::Value& building : state["buildings"]) {
        const int base = building["base"].asInt(), hp = building["hp"].asInt();
        all += hp;
        if (building["fallen"].asBool()) fallen += hp;
        if (building["fallen"].asBool() && base == CityCentre) outcome.won = true;
        const bool isMoney = base == MoneyMine || base == MoneyStorage;
        (isMoney ? outcome.money : outcome.crystal) += building["robbed"].asInt();
    }
    outcome.percent = all ? int(fallen * 100 / all) : 0;
    outcome.stars = fallen == all ? 3 : outcome.percent < 50 ? 0 : outcome.percent > 89 ? 2 : 1 + outcome.won;
    for (const Json::Value& hero : state["sent"]) outcome.heroes.push_back(hero.asInt());
    return outcome;
}

// As the client counts it: the older, the longer.
int secondsOfDeath(int level) {
    int factor = 0;
    Row revives = sample::table("HeroLevels")->NextSiblingElement("Revives");
    for (Row row = revives ? revives->FirstChildElement() : nullptr; row; row = row->NextSiblingElement())
        if (int upTo, seconds; sscanf(row->Attribute("Revive"), "%d,%d", &upTo, &seconds) == 2) {
            factor = seconds;
            if (upTo >= level) break;
        }
    return factor * level;
}

void killHero(Client& client, int id) {
    for (Json::Value& hero : client.player()["heroes"])
        if (hero["id"].asInt() == id)
            hero["revives"] = Json::Int64(client.server.now() + secondsOfDeath(sample::levelOfHero(hero)));
}

void killSoldier(Client& client, int soldier, int barracks) {
    Json::Value& ready = client.player()["troops"][std::to_string(barracks)]["ready"][std::to_string(soldier)];
    ready = std::max(ready.asInt() - 1, 0);
}

void count(Json::Value& counts, int id) {
    Json::Value& entry = counts[std::to_string(id)];
    entry = entry.asInt() + 1;
}

std::map<std::string, Message> s_results;  // the last ones, by user

}  // namespace

std::map<std::string, sample::Settler>& sample::settlers() {
    static std::map<std::string, Settler> all;
    return all;
}

void sample::startFight(Client& client, const std::string& mode, int id, const Json::Value& city) {
    s_results.erase(client.user);
    Json::Value& state = fight(client) = Json::objectValue;
    state["mode"] = mode;
    state["id"] = id;
    for (const Json::Value& building : city["buildings"]) {
        Json::Value& entry = state["buildings"][building["id"].asString()];
        entry["base"] = building["base"];
        entry["hp"] = hitPoints(building);
        entry["stock"] = building["stored"].asInt();
    }
    constexpr u8 ToldByLosses = 0, SceneBattle = 1;
    client.send(
        Message(4602, 12).set<u32>(4, std::random_device()()).set<u8>(8, ToldByLosses).set<u8>(10, SceneBattle));
    Message heroes(1044, 1024);
    u16 count = 0;
    for (const Json::Value& hero : client.player()["heroes"])
        heroes.set<u16>(6 + 2 * count++, u16(hero["id"].asUInt()));
    client.send(heroes.set<u16>(4, count));
}

void sample::teach(Client& client, const std::vector<int>& heroes, int exp, Message& result) {
    u8 count = 0;
    for (Json::Value& hero : client.player()["heroes"]) {
        if (count == 10 || !std::ranges::count(heroes, hero["id"].asInt())) continue;
        hero["exp"] = hero["exp"].asInt() + exp;
        result.set<u8>(544 + count, u8(hero["id"].asUInt())).set<i32>(556 + 4 * count, hero["exp"].asInt());
        ++count;
    }
    result.set<u8>(6, count).set<i32>(12, exp * count);
}

// A battle that was left alone brings nothing.
ENTER(fights) { client.player().removeMember("fight"); }

// The result may have been lost with the silent connection. The game knows one that it has seen.
RESUME(fights) {
    if (const auto found = s_results.find(client.user); found != s_results.end()) client.send(found->second);
}

ANSWER(2009) {
    if (isFighting(client)) fight(client)["begun"] = true;
}

ANSWER(2007) {
    if (isFighting(client)) fight(client)["sent"].append(request.get<i32>(8));
}

ANSWER(2000) {
    if (!isFighting(client)) return;
    const int kind = request.get<i32>(12), id = request.get<i32>(16);
    const bool isSpared = fight(client)["spared"].asBool();
    if (kind == Loss_Soldier && !isSpared) killSoldier(client, id, request.get<i32>(8));
    if (kind == Loss_Hero && !isSpared) killHero(client, id);
    if (kind != Loss_Building) count(fight(client)["lost"], id);
}

ANSWER(2001) {
    if (!isFighting(client)) return;
    const int kind = request.get<i32>(12);
    Json::Value& buildings = fight(client)["buildings"];
    const std::string building = std::to_string(request.get<i32>(8));
    if (kind == Loss_Building && buildings.isMember(building)) buildings[building]["fallen"] = true;
    if (kind != Loss_Building) count(fight(client)["beaten"], request.get<i32>(16));
}

ANSWER(2008) {
    constexpr int Room = 32;
    if (!isFighting(client)) return;
    for (int i = 0; i < std::clamp(request.get<i32>(8), 0, Room); ++i) {
        const std::string id = std::to_string(request.get<u32>(12 + 8 * i));
        Json::Value& buildings = fight(client)["buildings"];
        if (!buildings.isMember(id)) continue;
        const i64 robbed = buildings[id]["robbed"].asInt64() + std::max(request.get<i32>(16 + 8 * i), 0);
        buildings[id]["robbed"] = int(std::min<i64>(robbed, buildings[id]["stock"].asInt()));
    }
}

ANSWER(1019) {
    if (!isFighting(client)) return;
    const Json::Value state = fight(client);
    const Outcome outcome = outcomeOf(client);
    client.player().removeMember("fight");
    Message result(1020, 724);
    result.set<u8>(4, u8(outcome.percent | (outcome.won ? 0x80 : 0)));
    result.set<i32>(20, outcome.money).set<i32>(24, outcome.crystal);
    result.text(32, 511, listed(state["beaten"]) + ";" + listed(state["lost"]) + ";");
    if (outcome.money) change(client, Money, outcome.money);
    if (outcome.crystal) change(client, Crystal, outcome.crystal);
    const auto settler = sample::settlers().find(state["mode"].asString());
    if (settler != sample::settlers().end() && state["begun"].asBool()) settler->second(client, outcome, result);
    if (outcome.stars) did(client, "fight.won");
    client.send(result);
    s_results.insert_or_assign(client.user, result);
}
