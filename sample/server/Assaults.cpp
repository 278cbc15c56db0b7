#include "sample/server/Beginners.h"
#include "sample/server/City.h"
#include "sample/server/Defence.h"
#include "sample/server/Heroes.h"
#include "sample/server/Opponents.h"

using sample::Client;
using sample::Message;

void sample::beginAssault(Client& client) {
    Json::Value& fight = client.player()["fight"];
    fight["attackers"] = fight["beaten"] = Json::objectValue;
    fight["foes"] = fight["beatenHeroes"] = Json::arrayValue;
    fight["since"] = Json::Int64(client.server.now());
}

Json::Value sample::foe(int id, int base, int level) {
    Json::Value foe;
    foe["id"] = id;
    foe["base"] = base;
    foe["exp"] = expOfLevel(level);
    return foe;
}

// Each counts once, however often he is said to have fallen.
static bool areAllBeaten(const Json::Value& fight) {
    const Json::Value &attackers = fight["attackers"], &foes = fight["foes"];
    const auto hasFallen = [&](const Json::Value& foe) { return std::ranges::count(fight["beatenHeroes"], foe) > 0; };
    const auto haveFallen = [&](const std::string& soldier) {
        return fight["beaten"].get(soldier, 0).asInt() >= attackers[soldier].asInt();
    };
    const std::vector<std::string> soldiers = attackers.getMemberNames();
    return std::ranges::all_of(foes, hasFallen) && std::ranges::all_of(soldiers, haveFallen);
}

// Whoever still has his centre when the time is over has held out, too. Players may watch at four times the speed.
static bool hasHeldOut(Client& client, u32 ms) {
    constexpr u32 Limit = 180'000, MostSpeed = 4;
    const Json::Value& fight = client.player()["fight"];
    const i64 watched = client.server.now() - fight["since"].asInt64();
    if (ms < Limit || watched * MostSpeed * 1000 < Limit - 4000) return false;
    return std::ranges::none_of(client.player()["buildings"], [&](const Json::Value& building) {
        return building["base"] == int(sample::CityCentre) && std::ranges::count(fight["ruins"], building["id"]) > 0;
    });
}

bool sample::hasHeld(Client& client, u32& ms) {
    Json::Value& fight = client.player()["fight"];
    const u32 before = fight["ends"].asUInt();  // the clock runs through all battles
    fight["ends"] = ms;
    ms -= std::min(ms, before);
    return fight.isMember("attackers") && (areAllBeaten(fight) || hasHeldOut(client, ms));
}

// ---- who learns from it

// Those at their posts; without any, whoever is at home.
std::vector<int> sample::defenders(Client& client) {
    std::vector<int> posted, all;
    for (const Json::Value& hero : client.player()["heroes"]) {
        all.push_back(hero["id"].asInt());
        if (sample::serves(client, all.back())) posted.push_back(all.back());
    }
    if (all.size() > 10) all.resize(10);
    return posted.empty() ? all : posted;
}

// They share what there is to learn.
void sample::shareLesson(Client& client, const std::vector<int>& heroes, int exp) {
    std::vector<Json::Value*> pupils;
    for (Json::Value& hero : client.player()["heroes"])
        if (std::ranges::count(heroes, hero["id"].asInt())) pupils.push_back(&hero);
    if (pupils.empty() || !exp) return;
    const int share = sample::withBonus(exp, sample::beginnersBonus(client.player(), "HeroExpUp")) / int(pupils.size());
    Message lesson(1522, 1016);
    lesson.set<i32>(4, int(pupils.size()));
    for (size_t i = 0; i < pupils.size(); ++i) {
        Json::Value& hero = *pupils[i];
        hero["exp"] = hero["exp"].asInt() + share;
        const size_t at = 8 + 12 * i;
        lesson.set<u32>(at, hero["id"].asUInt()).set<i32>(at + 4, hero["exp"].asInt());
        lesson.set<i32>(at + 8, hero["topExp"].asInt());
    }
    client.send(lesson);
}
