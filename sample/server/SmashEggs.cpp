// Eggs that are smashed for event coins. After a number of plain ones comes a golden one.
#include "Classes/Net/NetCenter/SmashEggHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/EventCoins.h"
#include "sample/server/Goods.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"

using sample::Client;
using sample::Filled;

namespace {

constexpr int Eggs = 40;

int price() { return sample::number(sample::activity(Eggs), "Price"); }
Json::Value& smashed(Client& client) { return sample::stateOfActivity(client, Eggs)["smashed"]; }
// GoldenEach is the length of a round, and the result counts down to 0, which means that the next
// egg is golden. With 10, nothing smashed yet gives 9, nine smashed give 0, and ten give 9 again.
// GoldenEach has to be above zero, since it is a divisor.
int untilGolden(Client& client) {
    const int each = sample::number(sample::activity(Eggs), "GoldenEach");
    return each - 1 - smashed(client).asInt() % each;
}
E_EggLook look(Client& client) { return untilGolden(client) ? Egg_Plain : Egg_Golden; }
bool hasNews(Client& client) { return sample::eventCoins(client) >= price(); }

}  // namespace

ACTIVITY_NEWS(40) { return hasNews(client); }

ACTIVITY(40) {
    client.send(Filled<EventPrizes, 6078>(sample::prizesOf(Eggs)));
    sample::tellEventCoins(client);
    Filled<MSG_RESP_AC_TAG_SMASHEGG_INFO> info({.smashed = u16(smashed(client).asUInt()),
                                                .price = u16(price()),
                                                .untilGolden = u16(untilGolden(client)),
                                                .activity = Eggs,
                                                .isSeen = !hasNews(client),
                                                .look = look(client)});
    info->seconds = sample::secondsOfActivity(client, Eggs);
    client.send(info);
}

ANSWER(MSG_REQUEST_ACSMASHEGGBEGIN) {
    if (!sample::activity(Eggs)) return;
    enum : u8 { Done, TooFewCoins = 3, NoRoom };
    const auto prizes = sample::rowsOf(sample::activity(Eggs), "Prize");
    // The letter room comes first because the prize travels by mail: with no room, the short
    // circuit leaves the coins untouched.
    const u8 result = !hasLetterRoom(client) ? NoRoom : sample::payEventCoins(client, price()) ? Done : TooFewCoins;
    Filled<MSG_RESP_AC_SMASHEGG_BEGIN> answer;
    if (result == Done) {
        // Plain and golden eggs draw from the same rows with different weights. The choice has to
        // be made before addTo below raises the count, which moves untilGolden on to the next egg.
        const char* reward = sample::drawRow(prizes, untilGolden(client) ? "Weight" : "Golden")->Attribute("Reward");
        sample::mailReward(client, Eggs, reward);
        sample::addTo(smashed(client));
        for (const sample::Goods& one : sample::goods(reward)) answer->rewards(one);
    }
    // After a success, the fields from here on describe the next egg and the coins that are left;
    // after a refusal, nothing has moved.
    answer->smashed = u16(smashed(client).asUInt());
    answer->untilGolden = u16(untilGolden(client));
    answer->activity = Eggs;
    answer->result = result;
    answer->look = look(client);
    answer->coins = u32(sample::eventCoins(client));
    answer->isSeen = !hasNews(client);
    client.send(answer);
}
