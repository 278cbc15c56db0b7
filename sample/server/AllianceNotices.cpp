// Alliances pay for a notice to be found. Each has one at most, and the highest price stands at the top.
#include <random>

#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Pages.h"
#include "sample/server/Table.h"

using sample::Filled;
using sample::Text;

namespace {

// In seconds, like the times from server.now() that they are added to and compared with.
constexpr i64 Hour = 3600, Lasts = 24 * Hour, Wait = Hour;  // Wait: until the next notice

int cheapest() { return sample::table("Corps")->IntAttribute("AdvConsumption"); }

// alliance["advert"] is {cost, when, power}.
void publish(sample::Server& server, Json::Value& alliance, int cost) {
    // The brackets create the notice when there is none, so a first notice and a renewal take the
    // same path. A renewal overwrites price and time, which keeps it to one notice per alliance.
    Json::Value& notice = alliance["advert"];
    notice["cost"] = cost;
    notice["when"] = Json::Int64(server.now());
}

// Published at 1000 and asked at 2800, this gives 1000 + 3600 - 2800 = 1800. From 4600 on the
// difference is zero or negative, and the result stays 0.
i64 secondsToWait(sample::Server& server, const Json::Value& alliance) {
    if (!alliance.isMember("advert")) return 0;
    return std::max<i64>(alliance["advert"]["when"].asInt64() + Wait - server.now(), 0);
}

// The result holds pointers, not copies, so use it up before the alliances change.
std::vector<const Json::Value*> notices(sample::Server& server) {
    std::vector<const Json::Value*> all;
    for (const Json::Value& alliance : sample::alliances(server))
        if (alliance.isMember("advert")) all.push_back(&alliance);
    // Stable, so notices of equal price keep the order of the alliances and don't swap between two
    // requests for pages.
    std::ranges::stable_sort(all, std::greater(), [](auto* alliance) { return (*alliance)["advert"]["cost"].asInt(); });
    return all;
}

}  // namespace

HOURLY(notices) {
    // Comes before the early return below, so notices of alliances led by players run out as well.
    if (alliance.isMember("advert") && server.now() - alliance["advert"]["when"].asInt64() >= Lasts)
        alliance.removeMember("advert");
    std::mt19937 dice = sample::diceOf(alliance, 4);
    // Only a roll divisible by 8 goes on, about one hour in eight for each alliance that gets this
    // far.
    if (sample::isPlayed(server, sample::leaderOf(alliance)) || sample::isFull(alliance) || dice() % 8) return;
    // From the cheapest price up to 450 above it, in steps of 50: a roll ending in 7 adds 350.
    const int cost = cheapest() + 50 * int(dice() % 10);
    if (sample::spend(alliance, cost)) publish(server, alliance, cost);
}

ANSWER(MSG_REQUEST_CONSORTIARECRUIMENTINFO) {
    const i32 page = request.page;
    const std::vector<const Json::Value*> all = notices(client.server);
    // The total counts all notices, not just those on the requested page.
    Filled<MSG_RESP_CONSORTIA_RECRUITMENT_INFO> answer(
        {.totalCount = i32(all.size()), .presetCost = cheapest(), .page = page});
    for (const Json::Value* one : sample::pageOf(all, page)) {
        const Json::Value& alliance = *one;
        answer->entries({.consortiaId = alliance["id"].asInt(),
                         .power = alliance["joinPower"].asInt(),
                         .name = Text{alliance["name"].asString()},
                         .cost = alliance["advert"]["cost"].asInt(),
                         .memberCount = u8(alliance["members"].size()),
                         .memberMax = u8(sample::memberLimit(alliance)),
                         .bannerId = u8(alliance["banner"].asUInt())});
    }
    if (const Json::Value* own = sample::allianceOf(client))
        answer->cooldownSeconds = u32(secondsToWait(client.server, *own));
    client.send(answer);
}

ANSWER(MSG_REQUEST_CONSORTIARECRUIMENTPUBLISH) {
    enum : u8 { Published = 0, TooDear = 2, TooCheap = 5 };
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_CONSORTIA_RECRUITMENT_PUBLISH>({.result = result}));
    };
    const int cost = request.cost;
    Json::Value* alliance = sample::allianceOf(client);
    // This must precede any use of the alliance, as the pointer can be null.
    if (!sample::leads(client)) return client.send(Filled<MSG_RESP_CONSORTIA_RESULT, 2211>({.result = 1}));
    if (cost < cheapest()) return answer(TooCheap);
    // Spending is the last test, so a refused offer costs nothing.
    if (!sample::spend(*alliance, cost)) return answer(TooDear);
    publish(client.server, *alliance, cost);
    sample::announce(client, sample::News_Treasury);
    answer(Published);
}
