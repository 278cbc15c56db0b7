// Posts of heroes: one at a house or a totem, up to three in a tower, and up to three beside a great hero.
#include "Classes/Net/NetCenter/OtherCityHandler.h"
#include "battle/BindHeroMessages.h"
#include "sample/server/Heroes.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// Keeps hero ids in the player's JSON: "hero" or "bound" on a building, "helpers" on the host
// hero. A request first looks up its building or host, passes each hero through canGo, writes the
// accepted ids and answers from what was stored. Requests for towers and helpers replace the whole
// list instead of adding to it. On entry the stored tower and helper lists are sent again.
enum E_Type { City = 0, Defence = 1, Totem = 4 };
constexpr size_t Most = 3;

// Returns a pointer into the player's own data, so callers change the stored building through it.
// Only the first building with the id counts: if its type differs, the result is null and the
// search stops.
Json::Value* find(Client& client, int id, E_Type type) {
    for (Json::Value& building : client.player()["buildings"]) {
        if (building["id"].asInt() != id) continue;
        Row info = sample::findRow(sample::table("Building"), building["base"].asInt());
        return info && info->IntAttribute("Type") == type ? &building : nullptr;
    }
    return nullptr;
}

// Whether the player has the hero, and the hero is free
bool canGo(Client& client, int hero) {
    const Json::Value* kept = sample::findHero(client, hero);
    return kept && !sample::number(sample::infoOfHero(*kept), "UnFight") && !sample::serves(client, hero);
}

// Houses and totems share one answer layout, so the message number is a template argument: 1505
// for a house, 1551 for a totem.
template <u16 Id>
void post(Client& client, int id, int hero, E_Type type) {
    Json::Value* building = find(client, id, type);
    // A hero of 0 or less clears the post and needs no canGo: -1 is stored and answered as 0. A
    // refused request changes nothing and gets no answer.
    if (!building || (hero > 0 && !canGo(client, hero))) return;
    (*building)["hero"] = std::max(hero, 0);
    client.send(Filled<MSG_RESP_SETHEROBASE, Id>({.building = u32(id), .hero = u32(std::max(hero, 0))}));
}

void tellTowers(Client& client, const std::vector<const Json::Value*>& towers) {
    constexpr size_t AtOnce = 10;
    // Ten towers fit in a message, so 23 towers go out as 10, 10 and 3, and an empty list sends
    // nothing. The min keeps the last subspan inside the list.
    for (size_t first = 0; first < towers.size(); first += AtOnce) {
        Filled<MSG_RESP_BUILDINGBINDHERO> told({.owner = std::stoll(client.user)});
        for (const Json::Value* tower : std::span(towers).subspan(first, std::min(AtOnce, towers.size() - first))) {
            MSG_RESP_BUILDINGBINDHERO::Binding entry{.building = u16((*tower)["id"].asUInt())};
            for (const Json::Value& hero : (*tower)["bound"]) entry.heroes.at(entry.count++) = u8(hero.asUInt());
            told->bindings(entry);
        }
        client.send(told);
    }
}

}  // namespace

ENTER(posts) {
    const Json::Value& player = client.player();
    std::vector<const Json::Value*> towers;
    // A building without "bound" reads as null here, which counts as empty and is skipped.
    for (const Json::Value& building : player["buildings"])
        if (!building["bound"].empty()) towers.push_back(&building);
    tellTowers(client, towers);
    Filled<MSG_RESP_HERO_STATIONED_INFO> told;
    told->owner = std::stoll(client.user);
    for (const Json::Value& hero : player["heroes"]) {
        if (hero["helpers"].empty()) continue;
        MSG_RESP_HERO_STATIONED_INFO::Stationed entry{.host = u16(hero["id"].asUInt())};
        for (const Json::Value& helper : hero["helpers"]) entry.heroes.at(entry.count++) = u16(helper.asUInt());
        told->hosts(entry);
    }
    // Sent even when no hero has helpers, unlike the tower messages.
    client.send(told);
}

ANSWER(MSG_REQUEST_SETHEROBASE) { post<1505>(client, request.post, request.hero, City); }
ANSWER(MSG_REQUEST_SETHEROTOTEMBASE) { post<1551>(client, request.totem, request.hero, Totem); }

ANSWER(MSG_REQUEST_BUILDINGBINDHERO) {
    Json::Value* tower = find(client, request.building, Defence);
    if (!tower) return;
    (*tower)["bound"] = Json::Value(Json::arrayValue);
    Json::Value& bound = (*tower)["bound"];
    for (const int hero : request.bound())
        if (canGo(client, hero)) bound.append(hero);
    // Goes out even if no hero was accepted, so the client sees the tower emptied.
    tellTowers(client, {tower});
}

// A great hero's helpers come from as many camps.
ANSWER(MSG_REQUEST_STATIONEDHERO) {
    constexpr int Red = 3;
    const int id = request.station;
    Json::Value* host = sample::findHero(client, id);
    if (!host || sample::number(sample::infoOfHero(*host), "Quality") != Red) return;
    (*host)["helpers"] = Json::Value(Json::arrayValue);
    std::set<int> camps;
    for (const int hero : request.heroes()) {
        if (hero == id || !canGo(client, hero)) continue;
        const int camp = sample::number(sample::infoOfHero(*sample::findHero(client, hero)), "Race");
        // Inserting fails for a camp already present, so the first hero of each camp wins: camps
        // 1, 1, 2 keep the first and third hero.
        if (camp <= int(Most) && camps.insert(camp).second) (*host)["helpers"].append(hero);
    }
    Filled<MSG_RESP_HERO_STATIONED> told({.host = u16(id)});
    for (const Json::Value& helper : (*host)["helpers"]) told->heroes.at(told->count++) = u16(helper.asUInt());
    client.send(told);
}
