// A ring of prizes. Each spin adds to the luck, and a full measure of it brings a rare one.
#include "sample/server/Activities.h"
#include "sample/server/EventCoins.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int Table = 20, FullLuck = 100;

int price() { return sample::number(sample::activity(Table), "Price"); }
std::vector<Row> cells() { return sample::rowsOf(sample::activity(Table), "Prize"); }
std::vector<Row> chests() { return sample::rowsOf(sample::activity(Table), "Chest"); }

// {spins, luck, claimed: {"spins": true}}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Table); }
int spins(Client& client) { return state(client)["spins"].asInt(); }
bool isClaimed(Client& client, Row chest) { return state(client)["claimed"][chest->Attribute("Spins")].asBool(); }
bool isReady(Client& client, Row chest) {
    return sample::number(chest, "Spins") <= spins(client) && !isClaimed(client, chest);
}
bool hasNews(Client& client) {
    return sample::eventCoins(client) >= price() ||
           std::ranges::any_of(chests(), [&](Row chest) { return isReady(client, chest); });
}

// The cell that the light stops at, from 1.
u8 spin(Client& client) {
    const std::vector<Row> all = cells();
    int luck = state(client)["luck"].asInt();
    const bool isCertain = luck >= FullLuck;
    Row hit = sample::drawRow(all, isCertain ? "Rare" : "Weight");
    luck = sample::number(hit, "Rare") ? 0 : std::min(luck + sample::number(sample::activity(Table), "Luck"), FullLuck);
    state(client)["luck"] = luck;
    state(client)["spins"] = spins(client) + 1;
    return u8(std::ranges::find(all, hit) - all.begin() + 1);
}

void tellPrizes(Client& client) {
    Message opened(6056, 98), ring(6057, 178);
    u8 count = 0;
    for (Row chest : chests()) {
        const size_t at = 18 + 8 * size_t(count++);
        sample::putRewards(opened, at, chest->Attribute("Reward"));
        opened.set<u16>(at + 4, u16(sample::number(chest, "Spins")));
    }
    client.send(opened.set<u8>(17, count));
    size_t at = 18;
    for (Row cell : cells()) {
        sample::putRewards(ring, at, cell->Attribute("Reward"));
        ring.set<u8>(at + 7, sample::number(cell, "Rare") ? 2 : 0);
        at += 8;
    }
    client.send(ring);
}

}  // namespace

ACTIVITY_NEWS(20) { return hasNews(client); }

ACTIVITY(20) {
    tellPrizes(client);
    sample::tellEventCoins(client);
    Message info = sample::eventMessage(client, 6058, 450, Table);
    info.set<u16>(400, u16(spins(client))).set<u16>(402, u16(price())).set<u8>(404, u8(state(client)["luck"].asUInt()));
    info.set<u8>(405, Table).set<u8>(407, !hasNews(client));
    u8 reached = 0;
    for (Row chest : chests()) {
        const int needed = sample::number(chest, "Spins");
        if (needed > spins(client)) continue;
        const size_t at = 410 + 4 * size_t(reached++);
        info.set<u16>(at, u16(needed)).set<u8>(at + 2, isClaimed(client, chest));
    }
    client.send(info.set<u8>(408, reached));
}

ANSWER(6059) {
    enum : u8 { Done, TooFewCoins = 3, NoRoom };
    const int times = request.get<u8>(17) == 10 ? 10 : 1;
    const u8 result = !hasLetterRoom(client)                           ? NoRoom
                      : sample::payEventCoins(client, times * price()) ? Done
                                                                       : TooFewCoins;
    Message answer(6060, 244);
    std::vector<sample::Goods> won;
    for (int n = 0; result == Done && n < times; ++n) {
        const u8 hit = spin(client);
        answer.set<u8>(145 + size_t(n), hit);
        won.push_back(sample::goods(cells()[hit - 1u]->Attribute("Reward"))[0]);
    }
    sample::mailPrizes(client, sample::activity(Table)->Attribute("Name"), won);
    answer.set<u16>(4, u16(spins(client))).set<u8>(6, Table).set<u8>(7, result).set<u8>(144, u8(won.size()));
    answer.set<u8>(237, u8(state(client)["luck"].asUInt())).set<u8>(238, !hasNews(client));
    client.send(answer.set<u32>(240, u32(sample::eventCoins(client))));
}

ANSWER(6068) {
    enum : u8 { Done, Refused = 9 };
    Row chest = sample::findRow(sample::activity(Table), request.get<u16>(18), "Spins");
    const bool isDone = chest && chest->Attribute("Spins") && isReady(client, chest) && hasLetterRoom(client);
    Message answer(6069, 24);
    if (isDone) {
        state(client)["claimed"][chest->Attribute("Spins")] = true;
        sample::mailReward(client, Table, chest->Attribute("Reward"));
        sample::putRewards(answer, 16, chest->Attribute("Reward"));
    }
    answer.set<u8>(4, isDone ? Done : Refused).set<u8>(5, Table).set<u8>(6, !hasNews(client));
    client.send(answer.set<u16>(20, request.get<u16>(18)));
}
