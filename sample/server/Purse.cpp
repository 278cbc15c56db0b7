#include "sample/server/Purse.h"

#include "Classes/Logic/Tools/Prices.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Journey.h"
#include "sample/server/Role.h"

namespace sample {

static constexpr Resource Resources[] = {
    {Money, "money", 64, 1},
    {Honour, "honour", 68, 3},
    {Crystal, "crystal", 72, 2},
    {Credit, "credit", 60, 10},
    {HeroClips, "heroClips", 112, 4},
    {AllianceWealth, "allianceWealth", 168, 0},
    {Merit, "merit", 308, 6},
    {BlueEssence, "blueEssence", 344, 8},
    {Loyalty, "loyalty", 376, 9},
    {RedEssence, "redEssence", 348, 7},
    {AlliancePoints, "alliancePoints", 612, 14},
    {VictoryBadges, "victoryBadges", 632, 15},
    {Reputation, "reputation", 680, 17},
    {RuneMoney, "runeMoney", 696, 18},
    {Diamonds, "diamonds", 756, 27},
    {GreedChips, "greedChips", 808, 37},
    {GreedAsh, "greedAsh", 804, 38},
    {PassPoints, "passPoints", 816, 45},
    {journey::Dust, "runeDust", 0, 43},  // these two are told with the towers
    {journey::Silver, "moonSilver", 0, 44},
};

std::span<const Resource> resources() { return Resources; }

static Json::Value& held(Client& client, E_Kind kind) {
    return client.player()[std::ranges::find(Resources, kind, &Resource::kind)->name];
}

int amount(Client& client, E_Kind kind) { return held(client, kind).asInt(); }

void change(Client& client, E_Kind kind, int by) {
    Json::Value& amount = held(client, kind);
    amount = int(std::clamp<i64>(i64(amount.asInt()) + by, 0, INT32_MAX));
    client.send(Message(1006, 12).set<u8>(4, kind).set<u32>(8, amount.asUInt()));
    if (kind == Reputation && by > 0) {
        constexpr u8 OfToday = 21;
        Json::Value& gained = today(client)["reputation"];
        addTo(gained, by);
        client.send(Message(1006, 12).set<u8>(4, OfToday).set<u32>(8, gained.asUInt()));
    }
    if (kind == Credit && by < 0) note(client, "credit.spent", -by);
    if (kind == Diamonds && by < 0) note(client, "diamonds.spent", -by);
}

bool pay(Client& client, E_Kind kind, int price, bool withCredit) {
    const int missing = std::max(price - amount(client, kind), 0);
    const int credit = Prices::OfResources(missing);
    if (price < 0 || (missing && (!withCredit || amount(client, Credit) < credit))) return false;
    if (credit) change(client, Credit, -credit);
    if (price) change(client, kind, -price);
    return true;
}

}  // namespace sample

ROLE(fame) { role.set<u32>(688, sample::today(client)["reputation"].asUInt()); }
