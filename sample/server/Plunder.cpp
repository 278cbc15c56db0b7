// Rewards for robbing several cities in a day. player["plunders"]: {day, times, taken: a bit for each gift}
#include "sample/server/Plunder.h"

#include "Classes/Net/NetCenter/PlunderHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Presents.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;

static Json::Value& plunders(Client& client) { return today(client, "plunders"); }

// Reading a missing count as a number gives 0, so a day without robberies needs no entry.
int sample::plundersToday(Client& client) { return plunders(client)["times"].asInt(); }

ROLE(plunders) {
    role.plunders = u32(sample::plundersToday(client));
    role.plunderGifts = u8(plunders(client)["taken"].asUInt());
}

HEARS(plunders) {
    // One event can stand for several robberies: with times at 2 and a count of 3, 5 is stored.
    if (deed == "city.robbed") plunders(client)["times"] = sample::plundersToday(client) + count;
}

static std::vector<sample::Row> gifts() {
    return sample::rowsOf(sample::findRow(sample::table("Plunder"), 2, "TypeID"));
}
static bool isWaiting(Client& client, size_t gift) {
    // The size check has to come first, because the last condition indexes the row. The shift
    // binds tighter than the bitwise and: with taken at 5, gift 1 gives 2 & 1 = 0 and is still to
    // be had, while gift 2 gives 1 and is gone.
    return gift < gifts().size() && !(plunders(client)["taken"].asUInt() >> gift & 1) &&
           sample::plundersToday(client) >= gifts()[gift]->IntAttribute("ActivityNum");
}
static std::vector<sample::Goods> contents(size_t gift) {
    std::vector<sample::Goods> goods;
    for (const auto& [item, amount] : sample::pairsOf(gifts()[gift], "ActivityReward"))
        goods.push_back({GoodsKind::Item, item, amount});
    return goods;
}

LEFTOVERS(plunders, "Raids") {
    for (size_t gift = 0; gift < gifts().size(); ++gift)
        if (isWaiting(client, gift)) left += contents(gift);
}

// What a day has left comes at midnight.
TICK(plunders) { plunders(client); }

ANSWER(MSG_REQUEST_PLUNDERREWARD) {
    enum : u8 { Given = 1, Refused = 2 };
    // Requests count gifts from 1. A 0 wraps round to the largest size_t, which isWaiting refuses
    // by its size check.
    const size_t gift = size_t(request.gift) - 1;
    // Kept in a variable, because isWaiting turns false once the bit below is set, and the answer
    // still needs the result.
    const bool isGiven = isWaiting(client, gift);
    if (isGiven) {
        // Gift 3 of the request has index 2, so a taken of 1 becomes 1 | 4 = 5.
        plunders(client)["taken"] = plunders(client)["taken"].asUInt() | 1u << gift;
        present(client, contents(gift));
    }
    Filled<MSG_RESP_PLUNDER_REWARD> answer({.state = isGiven ? Given : Refused});
    answer->taken = u8(plunders(client)["taken"].asUInt());
    answer->times = sample::plundersToday(client);
    client.send(answer);
}
