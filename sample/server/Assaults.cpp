#include "sample/server/Beginners.h"
#include "sample/server/City.h"
#include "sample/server/CityDefence.h"
#include "sample/server/Heroes.h"

using sample::Client;

// A city whose centre stands when the time is over has held out, too.
static bool hasHeldOut(Client& client, const Json::Value& seen, u32 ms) {
    constexpr u32 Limit = 179'000;  // the screen's clock may be a second ahead after an absence
    return ms >= Limit && std::ranges::none_of(client.player()["buildings"], [&](const Json::Value& building) {
               return building["base"] == int(Base_City) && std::ranges::count(seen["fell"], building["id"]) > 0;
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

// ---- experience for the defending heroes

// The heroes at their posts; without any, all heroes at home.
std::vector<int> sample::defenders(Client& client) {
    std::vector<int> posted, all;
    for (const Json::Value& hero : client.player()["heroes"]) {
        all.push_back(hero["id"].asInt());
        if (sample::serves(client, all.back())) posted.push_back(all.back());
    }
    if (all.size() > 10) all.resize(10);
    return posted.empty() ? all : posted;
}

// The heroes share the experience.
void sample::shareLesson(Client& client, const std::vector<int>& heroes, int exp) {
    std::vector<Json::Value*> pupils;
    for (Json::Value& hero : client.player()["heroes"])
        if (std::ranges::count(heroes, hero["id"].asInt())) pupils.push_back(&hero);
    if (pupils.empty() || !exp) return;
    const int share = sample::withBonus(exp, sample::beginnersBonus(client.player(), "HeroExpUp")) / int(pupils.size());
    sample::Filled<MSG_RESP_MOSTERAWARDHEROEXP> lesson;
    for (Json::Value* hero : pupils) {
        sample::addTo((*hero)["exp"], share);
        lesson->awards(
            {.hero = (*hero)["id"].asUInt(), .exp = (*hero)["exp"].asInt(), .topExp = (*hero)["topExp"].asInt()});
    }
    client.send(lesson);
}
