// Funds: each stage gives something to everybody, and much more to those who have paid.
#include "Classes/Net/NetCenter/FundHandler.h"
#include "sample/server/City.h"
#include "sample/server/Diary.h"
#include "sample/server/Operations.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using enum sample::E_Kind;

namespace {

enum E_Answer : u8 { Given, TooEarly = 2, NoRoom = 5 };

// player["funds"]: {id: {bought, free, paid: the last stage that was claimed, told: the last that was reached}}
Json::Value& kept(Client& client, Row fund) { return client.player()["funds"][fund->Attribute("Type")]; }

bool isReached(Client& client, Row fund, Row stage) {
    constexpr int Dungeons = 2;
    // Kept as text, because the dungeon fund uses it as the key of a campaign stage, where one
    // star is enough. Other funds read it as a city level.
    const char* goal = stage->Attribute("Parameter1");
    if (fund->IntAttribute("Type") != Dungeons) return sample::highestLevel(client.player(), Base_City) >= atoi(goal);
    return client.player()["campaign"]["stars"].get(goal, 0).asInt() > 0;
}

// Counts from the first stage and stops at the first one not reached, so the count is also the
// number of the last stage that can be claimed.
int reached(Client& client, Row fund) {
    int stages = 0;
    for (Row stage = fund->FirstChildElement(); stage && isReached(client, fund, stage);
         stage = stage->NextSiblingElement())
        ++stages;
    return stages;
}

Fund fundEntry(Client& client, Row fund) {
    const Json::Value& state = kept(client, fund);
    return {.id = u8(fund->IntAttribute("Type")),
            .isBought = state["bought"].asBool(),
            .reached = u16(reached(client, fund)),
            .claimed = u16(state["free"].asInt()),
            .claimedPaid = u16(state["paid"].asInt())};
}

template <class F>
void eachFund(F visit) {
    for (Row fund : sample::table("Fund")) visit(fund);
}

void update(Client& client, Row fund) { client.send(Filled<MSG_RESP_FUND_SYNC>({.fund = fundEntry(client, fund)})); }

// Gives the rewards of all stages up to this one, so that none is passed over.
E_Answer claimStage(Client& client, Row fund, int last) {
    Json::Value& state = kept(client, fund);
    // One request serves both rows, the free one first. With free at 3, paid at 0 and last at 5,
    // it gives free stages 4 and 5; the same request again gives paid stages 1 to 5 if the fund is
    // bought, and a third one TooEarly.
    const bool isFree = state["free"].asInt() < last;
    Json::Value& claimed = state[isFree ? "free" : "paid"];
    if (last > reached(client, fund) || claimed.asInt() >= last || (!isFree && !state["bought"].asBool()))
        return TooEarly;
    std::vector<Goods> rewards;
    int number = 0;
    // Stages are numbered from 1 in table order, the same order in which reached counts them.
    for (Row stage : fund)
        if (++number > claimed.asInt() && number <= last)
            for (const Goods& one : sample::goods(stage->Attribute(isFree ? "FreeReward" : "PayReward")))
                rewards.push_back(one);
    // Room is checked for all rewards together and before the claim is noted, so after NoRoom the
    // same stages can be claimed again.
    if (!sample::canAward(client, rewards)) return NoRoom;
    claimed = last;
    present(client, rewards);
    return Given;
}

}  // namespace

ENTER(funds) {
    Filled<MSG_RESP_FUND_INFO> told;
    eachFund([&](Row fund) { told->funds(fundEntry(client, fund)); });
    client.send(told);
}

OPERATION(45) {
    Row fund = sample::findRow(sample::table("Fund"), numbers[0], "Type");
    if (!fund) return;
    client.send(Filled<MSG_RESP_FUND_REWARD>({.result = claimStage(client, fund, numbers[1])}));
    update(client, fund);
}

PURCHASE(38) {
    // Paying stands last in the condition, so an unknown fund or one already bought costs nothing.
    // Stages reached before the purchase can be claimed afterwards, as "paid" still stands at 0.
    Row fund = sample::findRow(sample::table("Fund"), request.id, "Type");
    if (!fund || kept(client, fund)["bought"].asBool() || !pay(client, Diamonds, fund->IntAttribute("Pay"), false))
        return;
    kept(client, fund)["bought"] = true;
    client.send(Filled<MSG_RESP_FUND_REWARD>({.isPurchase = true}));
    update(client, fund);
}

HEARS(funds) {
    if (deed != "building.upgraded" && deed != "fight.won") return;
    eachFund([&](Row fund) {
        Json::Value& told = kept(client, fund)["told"];
        // Most fights reach no new stage, so an update goes out only when the count differs from
        // the last one told. A missing entry reads as 0.
        if (told.asInt() == reached(client, fund)) return;
        told = reached(client, fund);
        update(client, fund);
    });
}
