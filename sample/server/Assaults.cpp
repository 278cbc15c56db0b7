#include "sample/server/Beginners.h"
#include "sample/server/City.h"
#include "sample/server/Defence.h"
#include "sample/server/Heroes.h"

using sample::Client;
using sample::Message;

// Whoever still has his centre when the time is over has held out, too.
static bool hasHeldOut(Client& client, const Json::Value& seen, u32 ms) {
    constexpr u32 Limit = 180'000;
    return ms >= Limit && std::ranges::none_of(client.player()["buildings"], [&](const Json::Value& building) {
               return building["base"] == int(sample::CityCentre) &&
                      std::ranges::count(seen["fell"], building["id"]) > 0;
           });
}

bool sample::hasHeld(Client& client, u32& ms) {
    Json::Value& fight = client.player()["fight"];
    const Json::Value& seen = fight["seen"];
    const u32 now = seen["ms"].asUInt(), before = fight["ends"].asUInt();  // the clock runs through all attacks
    fight["ends"] = now;
    ms = now - std::min(now, before);
    return seen["came"].asBool() && (!seen["left"].asInt() || hasHeldOut(client, seen, ms));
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
        sample::addTo(hero["exp"], share);
        const size_t at = 8 + 12 * i;
        lesson.set<u32>(at, hero["id"].asUInt()).set<i32>(at + 4, hero["exp"].asInt());
        lesson.set<i32>(at + 8, hero["topExp"].asInt());
    }
    client.send(lesson);
}
