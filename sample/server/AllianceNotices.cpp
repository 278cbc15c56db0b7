// Alliances that pay to be found: each may have one notice, and whoever pays most stands at the top.
#include <random>

#include "sample/server/Alliance.h"
#include "sample/server/Table.h"

using sample::Message;

namespace {

constexpr i64 Hour = 3600, Lasts = 24 * Hour, Wait = Hour;  // until the next one

int cheapest() { return sample::table("Corps")->IntAttribute("AdvConsumption"); }

// alliance["advert"] is {cost, when, power}.
void publish(sample::Server& server, Json::Value& alliance, int cost) {
    Json::Value& notice = alliance["advert"];
    notice["cost"] = cost;
    notice["when"] = Json::Int64(server.now());
}

i64 secondsToWait(sample::Server& server, const Json::Value& alliance) {
    if (!alliance.isMember("advert")) return 0;
    return std::max<i64>(alliance["advert"]["when"].asInt64() + Wait - server.now(), 0);
}

std::vector<const Json::Value*> notices(sample::Server& server) {
    std::vector<const Json::Value*> all;
    for (const Json::Value& alliance : sample::alliances(server))
        if (alliance.isMember("advert")) all.push_back(&alliance);
    std::ranges::stable_sort(all, std::greater(), [](auto* alliance) { return (*alliance)["advert"]["cost"].asInt(); });
    return all;
}

}  // namespace

HOURLY(notices) {
    if (alliance.isMember("advert") && server.now() - alliance["advert"]["when"].asInt64() >= Lasts)
        alliance.removeMember("advert");
    std::mt19937 dice = sample::diceOf(alliance, 4);
    if (sample::isPlayed(server, sample::leaderOf(alliance)) || sample::isFull(alliance) || dice() % 8) return;
    const int cost = cheapest() + 50 * int(dice() % 10);
    if (sample::spend(alliance, cost)) publish(server, alliance, cost);
}

ANSWER(2372) {
    constexpr int PageSize = 10, First = 40, Size = 52;
    const i32 page = request.get<i32>(20);
    const std::vector<const Json::Value*> all = notices(client.server);
    Message answer(2373, 560);
    int count = 0;
    for (int i = 0; i < int(all.size()); ++i) {
        if (page < 0 || i / PageSize != page) continue;
        const Json::Value& alliance = *all[i];
        const size_t at = First + Size * count++;
        answer.set<i32>(at, alliance["id"].asInt()).set<i32>(at + 4, alliance["joinPower"].asInt());
        answer.text(at + 8, 31, alliance["name"].asString()).set<i32>(at + 40, alliance["advert"]["cost"].asInt());
        answer.set<u8>(at + 44, u8(alliance["members"].size())).set<u8>(at + 45, u8(sample::memberLimit(alliance)));
        answer.set<u8>(at + 46, u8(alliance["banner"].asUInt()));
    }
    if (const Json::Value* own = sample::allianceOf(client))
        answer.set<u32>(20, u32(secondsToWait(client.server, *own)));
    answer.set<i32>(16, i32(all.size())).set<i32>(24, cheapest()).set<i32>(28, page).set<u8>(33, u8(count));
    client.send(answer);
}

ANSWER(2370) {
    enum : u8 { Published = 0, TooDear = 2, TooCheap = 5 };
    const auto answer = [&](u8 result) { client.send(Message(2371, 8).set<u8>(4, result)); };
    const int cost = request.get<i32>(24);
    Json::Value* alliance = sample::allianceOf(client);
    if (!sample::leads(client)) return client.send(Message(2211, 8).set<u32>(4, 1));  // only leaders may
    if (cost < cheapest()) return answer(TooCheap);
    if (!sample::spend(*alliance, cost)) return answer(TooDear);
    publish(client.server, *alliance, cost);
    sample::announce(client, sample::News_Treasury);
    answer(Published);
}
