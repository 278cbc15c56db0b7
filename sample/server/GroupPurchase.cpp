// Bought together: a pack brings more, the more players buy it. Neighbours buy, too.
#include "Classes/Net/NetCenter/GpurchaseHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

// Repeated as a literal in the ACTIVITY macros below.
constexpr int Purchase = 180;

// The player's packs: {pack: up to which tier he has claimed}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Purchase); }

// What all players share: {season, buyers: {pack: how many}}. Bonuses of earlier weeks may still be due.
Json::Value& shared(sample::Server& server) {
    Json::Value& all = server.state["groupPurchase"];
    const i64 run = sample::runOfActivity(server, Purchase);
    // A new run starts a new record with an empty list of buyers. Earlier runs are still read
    // through recordOf().
    if (all["season"].asInt64() != run) sample::beginRecord(all, run, {"buyers"});
    return all;
}

// The cheaper a pack, the more neighbours buy it: one comes every ten minutes.
u32 buyers(Client& client, Row pack) {
    constexpr i64 Week = 7 * 86400, Pause = 600;
    // The run that the player's own state belongs to, which may be older than the shared one. In
    // that case its week is over and counts in full, so bonuses still due are measured by the
    // final number of buyers.
    const i64 run = state(client)["run"].asInt64();
    const Json::Value& all = shared(client.server);
    const i64 passed = all["season"] == Json::Int64(run) ? Week - sample::secondsOfActivity(client, Purchase) : Week;
    // After three hours 10800 / 600 = 18 neighbours have come, if there are that many. Divided by
    // the pack's number, pack 1 has 18 of them and pack 2 has 9. Real buyers are added to that.
    const i64 joined = std::min<i64>(passed / Pause, i64(sample::neighbours(client.server).size()));
    return u32(joined / pack->IntAttribute("Id")) +
           sample::recordOf(all, run)["buyers"][pack->Attribute("Id")].asUInt();
}

GPurchaseInfo packEntry(Client& client, Row pack) {
    // Null means not bought, 0 bought without a bonus claimed yet. Testing the number alone would
    // confuse the two, as null also reads as 0.
    const Json::Value claimed = state(client).get(pack->Attribute("Id"), Json::nullValue);
    GPurchaseInfo entry{.id = u8(pack->IntAttribute("Id")),
                        .isBought = !claimed.isNull(),
                        .diamonds = u32(pack->IntAttribute("Diamonds")),
                        .claimed = claimed.asUInt(),
                        .buyers = buyers(client, pack)};
    entry.rewardCount = sample::layGoods(entry.rewards, sample::goods(pack->Attribute("Rewards")));
    for (Row tier : pack)
        entry.tiers.at(entry.tierCount++) = {.bonus = sample::goods(tier->Attribute("Reward")).at(0),
                                             .buyers = u32(tier->IntAttribute("Buyers"))};
    return entry;
}

std::vector<Goods> bonuses(Client& client, Row pack) {
    std::vector<Goods> open;
    const Json::Value claimed = state(client).get(pack->Attribute("Id"), Json::nullValue);
    // A pack not bought has no bonuses: the loop then runs over a null row. Otherwise the tiers
    // above the last claim and within the present number are open: claimed at 10 with 25 buyers
    // now, goals of 10, 20 and 30 leave just 20.
    for (Row tier : claimed.isNull() ? nullptr : pack)
        if (const u32 goal = u32(tier->IntAttribute("Buyers")); goal > claimed.asUInt() && goal <= buyers(client, pack))
            open.push_back(sample::goods(tier->Attribute("Reward"))[0]);
    return open;
}

bool hasNews(Client& client) {
    for (Row pack : sample::activity(Purchase))
        if (!bonuses(client, pack).empty()) return true;
    return false;
}

void tell(Client& client) {
    Filled<MSG_RESP_AC_TAG_GPURCHASE_INFO> told(
        {.seconds = sample::secondsOfActivity(client, Purchase), .owner = std::stoull(client.user)});
    for (Row pack : sample::activity(Purchase)) told->packs.at(told->count++) = packEntry(client, pack);
    told->activity = Purchase;
    told->isSeen = !hasNews(client);
    client.send(told);
}

// Buying and claiming are answered with the same record under different message numbers, hence the
// parameter.
template <u16 Id>
void answerWith(Client& client, Row pack, u8 result) {
    client.send(Filled<MSG_RESP_GPURCHASE_BUY, Id>({.pack = packEntry(client, pack), .result = result}));
}

}  // namespace

ACTIVITY_LEFTOVERS(180) {
    for (Row pack : sample::activity(Purchase)) left += bonuses(client, pack);
}
ACTIVITY_NEWS(180) { return hasNews(client); }
ACTIVITY(180) {
    Filled<MSG_RESP_AC_TAG_GPURCHASE_TEXT> texts;
    texts->text(sample::translated(client, sample::activity(Purchase)->Attribute("Text")));
    for (Row pack : sample::activity(Purchase))
        texts->names({.pack = u8(pack->IntAttribute("Id")),
                      .name = sample::Text{sample::translated(client, pack->Attribute("Name"))}});
    client.send(texts);
    tell(client);
}

ANSWER(MSG_REQUEST_GPURCHASEBUY) {
    enum : u8 { Bought, NoRoom = 5, Refused = 9 };
    Row pack = sample::findRow(sample::activity(Purchase), request.pack);
    if (!pack) return;
    const char* id = pack->Attribute("Id");
    const bool isNew = !state(client).isMember(id);
    // Checked before paying, because the pack's goods come by mail.
    if (!sample::hasLetterRoom(client)) return answerWith<6625>(client, pack, NoRoom);
    // The order matters: a pack bought before ends the condition before pay() can charge for it
    // again.
    if (!isNew || !pay(client, sample::Diamonds, pack->IntAttribute("Diamonds"), false)) {
        tell(client);  // the player saw an old state: an answer was lost
        return answerWith<6625>(client, pack, Refused);
    }
    // Marks the pack as bought; from now on bonuses() considers its tiers.
    state(client)[id] = 0;
    sample::addTo(shared(client.server)["buyers"][id]);
    sample::mailReward(client, Purchase, pack->Attribute("Rewards"));
    // One more buyer may open a tier for anyone who has the pack, so all players get the new
    // numbers. The purchase must be counted by then.
    for (Client* other : client.server.players()) tell(*other);
    answerWith<6625>(client, pack, Bought);
}

ANSWER(MSG_REQUEST_GPURCHASEREWARD) {
    enum : u8 { Claimed, NoRoom = 4, Refused = 9 };
    Row pack = sample::findRow(sample::activity(Purchase), request.pack);
    if (!pack) return;
    const std::vector<Goods> open = bonuses(client, pack);
    const u8 result = open.empty() ? Refused : hasRoom(client, open) ? Claimed : NoRoom;
    if (result == Refused) tell(client);  // the player saw an old state: an answer was lost
    if (result == Claimed) {
        // Stores the number of buyers rather than a tier's goal. All goals up to it are in the
        // list being given, so only higher ones can open later. The list was made before, so this
        // line doesn't shorten it.
        state(client)[pack->Attribute("Id")] = buyers(client, pack);
        give(client, open);
        tell(client);  // the event's mark may go away
    }
    answerWith<6627>(client, pack, result);
}
