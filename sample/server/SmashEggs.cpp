// Eggs that are smashed for event coins; every so many are golden.
#include "sample/server/Activities.h"
#include "sample/server/EventCoins.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"

using sample::Client;
using sample::Message;

namespace {

constexpr int Eggs = 40;

int price() { return sample::number(sample::activity(Eggs), "Price"); }
Json::Value& smashed(Client& client) { return sample::stateOfActivity(client, Eggs)["smashed"]; }
int untilGolden(Client& client) {
    const int each = sample::number(sample::activity(Eggs), "GoldenEach");
    return each - 1 - smashed(client).asInt() % each;
}
u8 look(Client& client) {
    enum : u8 { Plain = 1, Golden };
    return untilGolden(client) ? Plain : Golden;
}
bool hasNews(Client& client) { return sample::eventCoins(client) >= price(); }

}  // namespace

ACTIVITY_NEWS(40) { return hasNews(client); }

ACTIVITY(40) {
    client.send(sample::Filled<EventPrizes, 6078>(sample::prizesOf(Eggs)));
    sample::tellEventCoins(client);
    Message info = sample::eventMessage(client, 6079, 410, Eggs);
    info.set<u16>(400, u16(smashed(client).asUInt())).set<u16>(402, u16(price()));
    info.set<u16>(404, u16(untilGolden(client))).set<u8>(406, Eggs).set<u8>(408, !hasNews(client));
    client.send(info.set<u8>(409, look(client)));
}

ANSWER(6080) {
    enum : u8 { Done, TooFewCoins = 3, NoRoom };
    const auto prizes = sample::rowsOf(sample::activity(Eggs), "Prize");
    const u8 result = !hasLetterRoom(client) ? NoRoom : sample::payEventCoins(client, price()) ? Done : TooFewCoins;
    Message answer(6081, 233);
    if (result == Done) {
        const char* reward = sample::drawRow(prizes, untilGolden(client) ? "Weight" : "Golden")->Attribute("Reward");
        sample::mailReward(client, Eggs, reward);
        sample::addTo(smashed(client));
        answer.set<u8>(147, sample::putRewards(answer, 148, reward));
    }
    answer.set<u16>(4, u16(smashed(client).asUInt())).set<u16>(6, u16(untilGolden(client))).set<u8>(144, Eggs);
    answer.set<u8>(145, result).set<u8>(146, look(client)).set<u32>(228, u32(sample::eventCoins(client)));
    client.send(answer.set<u8>(232, !hasNews(client)));
}
