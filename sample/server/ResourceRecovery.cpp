// What players missed on days on which they didn't come: half of it is free, all of it costs starlight.
#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using enum sample::E_Kind;

namespace {

// Caps a single absence as well as the sum over several absences, as both are cut to it.
constexpr int MostDays = 3;

// What a player gets for each missed day
struct Missed {
    // Serves as the key in player["missed"] too, and plus one as the ID in the price table. So
    // kinds must differ, and a changed number would lose the days already stored.
    u8 kind;
    std::vector<Goods> goods;
};
const Missed All[] = {{0, {{1, 0, 400}, {2, 0, 300}}}, {1, {{5, 112, 4}}}};

// Resources grow with the city.
int amountOf(Client& client, const Goods& one, int times) {
    // Resources are multiplied by the square of the city's level: 400 for 2 days at level 3 make
    // 400 * 2 * 9 = 7200. Items grow with the days alone.
    const int level = sample::highestLevel(client.player(), Base_City);
    return one.amount * times * (one.kind == GoodsKind::Item ? 1 : level * level);
}

// Creates the entry when it isn't there yet. It is null then and reads as 0 days.
Json::Value& timesOf(Client& client, int kind) { return client.player()["missed"][std::to_string(kind)]; }

void tell(Client& client) {
    Filled<MSG_RESP_RESOURCEBACK_INFO> told;
    for (const Missed& missed : All) {
        const int times = timesOf(client, missed.kind).asInt();
        // A kind without missed days is left out, so the message may have no bundles at all.
        if (!times) continue;
        ResourcesBackReward bundle{.kind = missed.kind, .times = u8(times)};
        for (const Goods& one : missed.goods) {
            const int amount = amountOf(client, one, times);
            if (one.kind == GoodsKind::Item) {
                bundle.item = u16(one.id);
                bundle.items = u16(amount);
            } else {
                (one.kind == GoodsKind::Money ? bundle.money : bundle.crystal) = u32(amount);
            }
        }
        told->bundles(bundle);
    }
    client.send(told);
}

}  // namespace

ENTER(recovery) {
    const Json::Int64 today = dayOf(client.server);
    Json::Value& last = client.player()["lastDay"];
    // With the last visit on day 10 and today 14, days 11 to 13 were missed: 14 - 10 - 1 = 3. A
    // second visit on the same day gives -1, which counts as nothing, as does the first visit
    // ever.
    const int missed = last.isNull() ? 0 : int(std::min<i64>(today - last.asInt64() - 1, MostDays));
    // "last" refers to the player's record, so it may change only after the missed days are
    // counted.
    last = today;
    if (missed > 0)
        for (const Missed& one : All)
            timesOf(client, one.kind) = std::min(timesOf(client, one.kind).asInt() + missed, MostDays);
    tell(client);
}

// A player who is there past midnight doesn't miss the new day.
TICK(recovery) {
    Json::Value& last = client.player()["lastDay"];
    if (last.asInt64() == dayOf(client.server) - 1) last = dayOf(client.server);
}

ANSWER(1670) { tell(client); }

ANSWER(MSG_REQUEST_GETRESOURCERECOVERY) {
    enum { Half = 0, Done = 0, NoCredit = 2, Gone = 3 };
    const int mode = request.mode, kind = request.kind;
    const int times = timesOf(client, kind).asInt();
    const auto answer = [&](u8 result) {
        Filled<MSG_RESP_RESOURCEBACK_GET> told({.result = result});
        told->kind = u8(kind);
        client.send(told);
    };
    const auto missed = std::ranges::find(All, kind, &Missed::kind);
    // Must come before the table is read, as the row is used without a test.
    if (!times || missed == std::end(All)) return answer(Gone);
    sample::Row row = sample::findRow(sample::table("ResourceRecovery"), kind + 1, "ID");
    // Payment is the last check, so a refused request costs nothing.
    if (mode != Half && !pay(client, Credit, times * row->IntAttribute("SingleCash"), false)) return answer(NoCredit);
    std::vector<Goods> goods = missed->goods;
    for (Goods& one : goods) one.amount = amountOf(client, one, times) / (mode == Half ? 2 : 1);
    present(client, goods);
    // Half or all, the days are used up: whoever takes the free half can't buy the other one
    // later.
    timesOf(client, kind) = 0;
    answer(Done);
}
