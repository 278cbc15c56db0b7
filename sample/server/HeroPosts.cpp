// Where heroes serve: one at a house or a totem, up to three in a tower, and up to three beside a great hero.
#include "sample/server/Heroes.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

enum E_Type { City = 0, Defence = 1, Totem = 4 };
constexpr size_t Most = 3;

Json::Value* find(Client& client, int id, E_Type type) {
    for (Json::Value& building : client.player()["buildings"]) {
        if (building["id"].asInt() != id) continue;
        Row info = sample::findRow(sample::table("Building"), building["base"].asInt());
        return info && info->IntAttribute("Type") == type ? &building : nullptr;
    }
    return nullptr;
}

// Whom the player has, and who is free
bool canGo(Client& client, int hero) {
    const Json::Value* kept = sample::findHero(client, hero);
    return kept && !sample::infoOfHero(*kept)->IntAttribute("UnFight") && !sample::serves(client, hero);
}

void post(Client& client, const Message& request, u16 answer, E_Type type) {
    const int id = request.get<i32>(8), hero = request.get<i32>(12);
    Json::Value* building = find(client, id, type);
    if (!building || (hero > 0 && !canGo(client, hero))) return;
    (*building)["hero"] = std::max(hero, 0);
    client.send(Message(answer, 12).set<i32>(4, id).set<i32>(8, std::max(hero, 0)));
}

void tellTowers(Client& client, const std::vector<const Json::Value*>& towers) {
    constexpr size_t AtOnce = 10;
    for (size_t first = 0; first < towers.size(); first += AtOnce) {
        Message message(1336, 104);
        const size_t count = std::min(AtOnce, towers.size() - first);
        message.set<i32>(4, i32(count)).set<i64>(8, std::stoll(client.user));
        for (size_t i = 0; i < count; ++i) {
            const Json::Value& tower = *towers[first + i];
            const size_t at = 24 + 8 * i;
            message.set<u16>(at, u16(tower["id"].asUInt())).set<u8>(at + 4, u8(tower["bound"].size()));
            for (Json::ArrayIndex n = 0; n < tower["bound"].size(); ++n)
                message.set<u8>(at + 5 + n, u8(tower["bound"][n].asUInt()));
        }
        client.send(message);
    }
}

}  // namespace

ENTER(posts) {
    const Json::Value& player = client.player();
    std::vector<const Json::Value*> towers;
    for (const Json::Value& building : player["buildings"])
        if (!building["bound"].empty()) towers.push_back(&building);
    tellTowers(client, towers);
    Message message(4211, 1024);
    u8 count = 0;
    for (const Json::Value& hero : player["heroes"]) {
        if (hero["helpers"].empty()) continue;
        const size_t at = 24 + 10 * count++;
        message.set<u16>(at, u16(hero["id"].asUInt())).set<u8>(at + 8, u8(hero["helpers"].size()));
        for (Json::ArrayIndex n = 0; n < hero["helpers"].size(); ++n)
            message.set<u16>(at + 2 + 2 * n, u16(hero["helpers"][n].asUInt()));
    }
    client.send(message.set<u8>(5, count).set<i64>(8, std::stoll(client.user)));
}

ANSWER(1504) { post(client, request, 1505, City); }
ANSWER(1550) { post(client, request, 1551, Totem); }

ANSWER(1335) {
    Json::Value* tower = find(client, request.get<u16>(8), Defence);
    if (!tower) return;
    (*tower)["bound"] = Json::Value(Json::arrayValue);
    Json::Value& bound = (*tower)["bound"];
    for (size_t i = 0; i < std::min<size_t>(request.get<u8>(12), Most); ++i)
        if (const int hero = request.get<u8>(13 + i); canGo(client, hero)) bound.append(hero);
    tellTowers(client, {tower});
}

// A great hero's helpers come from as many camps.
ANSWER(4209) {
    constexpr int Red = 3;
    const int id = request.get<u16>(8);
    Json::Value* host = sample::findHero(client, id);
    if (!host || sample::infoOfHero(*host)->IntAttribute("Quality") != Red) return;
    (*host)["helpers"] = Json::Value(Json::arrayValue);
    std::set<int> camps;
    for (size_t i = 0; i < std::min<size_t>(request.get<u8>(16), Most); ++i) {
        const int hero = request.get<u16>(10 + 2 * i);
        if (hero == id || !canGo(client, hero)) continue;
        const int camp = sample::infoOfHero(*sample::findHero(client, hero))->IntAttribute("Race");
        if (camp <= int(Most) && camps.insert(camp).second) (*host)["helpers"].append(hero);
    }
    Message answer(4210, 14);
    answer.set<u16>(4, u16(id)).set<u8>(12, u8((*host)["helpers"].size()));
    for (Json::ArrayIndex n = 0; n < (*host)["helpers"].size(); ++n)
        answer.set<u16>(6 + 2 * n, u16((*host)["helpers"][n].asUInt()));
    client.send(answer);
}
