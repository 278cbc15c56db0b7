/*
 * Keeps what a player owns of each kind in Resources and tells the client of changes. change
 * limits, stores and sends an amount, then does what follows from it: reputation counts for the
 * day, spent credit earns loyalty, and spent diamonds are noted. pay checks the whole price before
 * it calls change, so its payments have the same effects.
 */
#include "sample/server/Purse.h"

#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Journey.h"
#include "sample/server/Role.h"

namespace sample {

using Role = MSG_DBSERVER_ROLEINFO;
static constexpr Resource Resources[] = {
    {Money, "money", &Role::money, 1},
    {Honour, "honour", &Role::honorPoint, 3},
    {Crystal, "crystal", &Role::crystal, 2},
    {Credit, "credit", &Role::credit, 10},
    {HeroClips, "heroClips", &Role::heroClip, 4},
    {AllianceWealth, "allianceWealth", &Role::consortiaWealth, 0},
    {Merit, "merit", &Role::meritWealth, 6},
    {BlueEssence, "blueEssence", &Role::blueEssence, 8},
    {Loyalty, "loyalty", &Role::consumptiveScore, 9},
    {RedEssence, "redEssence", &Role::redEssence, 7},
    {AlliancePoints, "alliancePoints", &Role::guildIntegral, 14},
    {VictoryBadges, "victoryBadges", &Role::victoryBadge, 15},
    {Reputation, "reputation", &Role::reputation, 17},
    {RuneMoney, "runeMoney", &Role::runesMoney, 18},
    {Diamonds, "diamonds", &Role::diamond, 27},
    {GreedChips, "greedChips", &Role::greedChip, 37},
    {GreedAsh, "greedAsh", &Role::greedAsh, 38},
    {PassPoints, "passPoints", &Role::battlePassIntegral, 45},
    {journey::Dust, "runeDust", nullptr, 43},  // these two are told with the towers
    {journey::Silver, "moonSilver", nullptr, 44},
};

std::span<const Resource> resources() { return Resources; }

static Json::Value& held(Client& client, E_Kind kind) {
    // The result of the search is used at once, so every kind asked for needs a row in Resources.
    return client.player()[std::ranges::find(Resources, kind, &Resource::kind)->name];
}

Message amountMessage(u8 kind, i32 amount) {
    Filled<MSG_RESP_UPDATEMONEY> told({.kind = kind});
    told->value = amount;
    return told;
}

int amount(Client& client, E_Kind kind) { return held(client, kind).asInt(); }

void change(Client& client, E_Kind kind, int by) {
    Json::Value& amount = held(client, kind);
    // The sum is formed in 64 bits, then limited: 2147483000 and 1000 more give 2147483647 instead
    // of overflowing.
    amount = int(std::clamp<i64>(i64(amount.asInt()) + by, 0, INT32_MAX));
    client.send(amountMessage(kind, amount.asInt()));
    if (kind == Reputation && by > 0) {
        constexpr u8 OfToday = 21;
        Json::Value& gained = today(client)["reputation"];
        addTo(gained, by);
        client.send(amountMessage(OfToday, gained.asInt()));
    }
    if (kind == Credit && by < 0) {
        constexpr int ForOne = 10;  // starlight spent for a point of loyalty, in one payment or in many
        // Loyalty follows from the total, so small payments add up: after 95 spent, 7 more lead
        // from 9 points to 10. The earlier value must be read before the note.
        const auto earned = [&] { return int(done(client, "credit.spent") / ForOne); };
        const int before = earned();
        note(client, "credit.spent", -by);
        change(client, Loyalty, earned() - before);
    }
    if (kind == Diamonds && by < 0) note(client, "diamonds.spent", -by);
}

bool pay(Client& client, E_Kind kind, int price, bool withCredit) {
    // With 30 held and a price of 50, 20 are missing and credit pays for them. The full price is
    // then taken, and change stops at 0.
    const int missing = std::max(price - amount(client, kind), 0);
    const int credit = Prices::OfResources(missing);
    if (price < 0 || (missing && (!withCredit || amount(client, Credit) < credit))) return false;
    if (credit) change(client, Credit, -credit);
    if (price) change(client, kind, -price);
    return true;
}

}  // namespace sample

ROLE(fame) { role.reputationDay = sample::today(client)["reputation"].asUInt(); }
