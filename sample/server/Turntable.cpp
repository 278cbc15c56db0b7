// The turntable: a ring of prizes. Each spin adds to the luck, and a full measure of it brings a rare one.
#include "Classes/Net/NetCenter/TruntableHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/EventCoins.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// Turns event coins into spins of a prize ring and counts the spins towards chests. A spin request
// pays first, then calls spin for each turn, which draws a cell and saves the luck and the spin
// count, and the prizes go out by mail. Chests open by the total of spins and are collected
// through a request of their own. Both requests and the activity page read the same saved state,
// so their answers are filled in after it has changed.
constexpr int Table = 20, FullLuck = 100;

int price() { return sample::number(sample::activity(Table), "Price"); }
std::vector<Row> cells() { return sample::rowsOf(sample::activity(Table), "Prize"); }
std::vector<Row> chests() { return sample::rowsOf(sample::activity(Table), "Chest"); }

// {spins, luck, claimed: {"spins": true}}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Table); }
int spins(Client& client) { return state(client)["spins"].asInt(); }
bool isClaimed(Client& client, Row chest) { return state(client)["claimed"][chest->Attribute("Spins")].asBool(); }
// A chest for 10 spins is ready from the tenth spin on and stays so until it is claimed.
bool isReady(Client& client, Row chest) {
    return sample::number(chest, "Spins") <= spins(client) && !isClaimed(client, chest);
}
bool hasNews(Client& client) {
    return sample::eventCoins(client) >= price() ||
           std::ranges::any_of(chests(), [&](Row chest) { return isReady(client, chest); });
}

// The cell at which the light stops, from 1.
u8 spin(Client& client) {
    const std::vector<Row> all = cells();
    int luck = state(client)["luck"].asInt();
    // Judged by the luck from before this spin: the spin that fills the measure still draws by
    // Weight, and the next one draws by Rare.
    const bool isCertain = luck >= FullLuck;
    Row hit = sample::drawRow(all, isCertain ? "Rare" : "Weight");
    // A rare cell empties the luck, even when an ordinary draw hits it. Otherwise the luck grows
    // up to the cap: with a Luck of 15, 90 becomes 100 and not 105.
    luck = sample::number(hit, "Rare") ? 0 : std::min(luck + sample::number(sample::activity(Table), "Luck"), FullLuck);
    state(client)["luck"] = luck;
    state(client)["spins"] = spins(client) + 1;
    // The row drawn is looked up in the same list it was drawn from, so its place there is the
    // cell: the first row gives 1.
    return u8(std::ranges::find(all, hit) - all.begin() + 1);
}

EventReward rewardOf(Row row) { return sample::goods(row->Attribute("Reward")).front(); }

void tellPrizes(Client& client) {
    Filled<MSG_RESP_AC_TAG_TRUNTABLE_COUNTREWARD> opened;
    for (Row chest : chests()) {
        EventReward reward = rewardOf(chest);
        // For a chest the number field carries the spins needed, in place of the amount of the
        // reward.
        reward.number = u16(sample::number(chest, "Spins"));
        opened->chests.at(opened->count++) = reward;
    }
    client.send(opened);
    Filled<MSG_RESP_AC_TAG_TRUNTABLE_GRIDREWARD> ring;
    for (size_t place = 0; Row cell : cells()) {
        EventReward reward = rewardOf(cell);
        reward.mark = sample::number(cell, "Rare") ? 2 : 0;
        ring->prizes.at(place++) = reward;
    }
    client.send(ring);
}

}  // namespace

ACTIVITY_LEFTOVERS(20) {
    for (Row chest : chests())
        if (isReady(client, chest)) left += chest->Attribute("Reward");
}
ACTIVITY_NEWS(20) { return hasNews(client); }

ACTIVITY(20) {
    tellPrizes(client);
    sample::tellEventCoins(client);
    Filled<MSG_RESP_AC_TAG_TRUNTABLE_INFO> info({.seconds = sample::secondsOfActivity(client, Table)});
    info->spins = u16(spins(client));
    info->price = u16(price());
    info->luck = u8(state(client)["luck"].asUInt());
    info->activity = Table;
    info->isSeen = !hasNews(client);
    // Only chests already reached are listed, claimed or not; the others are known to the client
    // from tellPrizes.
    for (Row chest : chests())
        if (const int needed = sample::number(chest, "Spins"); needed <= spins(client))
            info->chests.at(info->chestCount++) = {.spins = u16(needed), .isClaimed = isClaimed(client, chest)};
    client.send(info);
}

ANSWER(MSG_REQUEST_ACTRUNTABLEBEGIN) {
    if (!sample::activity(Table)) return;
    enum : u8 { Done, TooFewCoins = 3, NoRoom };
    // Any count but 10 is played as a single spin, so the price and the loop below see just 1 or
    // 10.
    const int times = request.spins == 10 ? 10 : 1;
    // Room for the letter is checked first, since payEventCoins takes the coins for all the spins
    // at once.
    const u8 result = !hasLetterRoom(client)                           ? NoRoom
                      : sample::payEventCoins(client, times * price()) ? Done
                                                                       : TooFewCoins;
    Filled<MSG_RESP_AC_TRUNTABLE_BEGIN> answer;
    std::vector<sample::Goods> won;
    for (int n = 0; result == Done && n < times; ++n) {
        const u8 hit = spin(client);
        answer->hits(hit);
        // The hit counts from 1, hence the step back. The rows are read afresh here and must come
        // in the same order as in spin.
        won.push_back(sample::goods(cells()[hit - 1u]->Attribute("Reward"))[0]);
    }
    sample::mailPrizes(client, sample::activity(Table)->Attribute("Name"), won);
    answer->spins = u16(spins(client));
    answer->activity = Table;
    answer->result = result;
    answer->luck = u8(state(client)["luck"].asUInt());
    answer->isSeen = !hasNews(client);
    answer->coins = u32(sample::eventCoins(client));
    client.send(answer);
}

ANSWER(MSG_REQUEST_ACTRUNTABLEGAIN) {
    enum : u8 { Done, Refused = 9 };
    Row chest = sample::findRow(sample::activity(Table), request.spins, "Spins");
    // The Spins attribute is tested before isReady, because isClaimed uses its text as a key. The
    // activity's row holds prize cells as well as chests.
    const bool isDone = chest && chest->Attribute("Spins") && isReady(client, chest) && hasLetterRoom(client);
    Filled<MSG_RESP_AC_TRUNTABLE_GAIN> answer;
    if (isDone) {
        // The claim is kept under the text of Spins, the same key that isClaimed reads, so a
        // second request for this chest is refused.
        state(client)["claimed"][chest->Attribute("Spins")] = true;
        sample::mailReward(client, Table, chest->Attribute("Reward"));
        answer->reward = rewardOf(chest);
    }
    answer->result = isDone ? Done : Refused;
    answer->activity = Table;
    answer->isSeen = !hasNews(client);
    // Set after rewardOf, whose amount it replaces: as in tellPrizes, the number names the chest
    // by its spins, also on refusal.
    answer->reward.number = request.spins;
    client.send(answer);
}
