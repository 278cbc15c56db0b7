/*
 * Revives, for one price, the fallen heroes who stand at a building, and tells the client who they
 * were.
 */
#include "sample/server/Revivals.h"

#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "sample/server/Purse.h"

using sample::Client;

// Only those who stand at a post can fight.
static bool isPosted(Client& client, int hero) {
    return std::ranges::any_of(client.player()["buildings"], [hero](const Json::Value& building) {
        return building.isMember("hero") && building["hero"].asInt() == hero;
    });
}

i64 sample::readyAt(const Json::Value& hero) {
    // Without "ready" both values are "revives", and so is the result.
    return std::min(hero["revives"].asInt64(), hero.get("ready", hero["revives"]).asInt64());
}

bool sample::reviveAll(Client& client) {
    const i64 now = client.server.now();
    std::vector<Json::Value*> fallen;
    for (Json::Value& hero : client.player()["heroes"])
        if (hero["revives"].asInt64() > now && isPosted(client, hero["id"].asInt())) fallen.push_back(&hero);
    // Heroes who are still away but ready by readyAt are revived along with the others, at no
    // cost.
    const auto paid = std::ranges::count_if(fallen, [=](const Json::Value* hero) { return readyAt(*hero) > now; });
    // Pays before anything changes: a refusal leaves all of them fallen.
    if (!pay(client, Credit, Prices::OfRevivals(int(paid)), false)) return false;
    Filled<MSG_RESP_HERO_AUTORELIVE> told;
    for (Json::Value* hero : fallen) {
        (*hero)["revives"] = 0;
        told->heroes(u16((*hero)["id"].asUInt()));
    }
    client.send(told);
    return true;
}
