// Digging for treasures, one or ten at a time; one is free now and then.
#include "sample/server/Activities.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Message;

namespace {

// Runs the digs by writing message fields at byte offsets. The activity's opening sends three
// messages: prizes, button texts, then prices with the wait. A dig request is checked and paid for
// before anything is drawn, and each reward goes both into the answer and into the list that is
// mailed. The answer is filled in last, so it carries the wait as the dig has left it.
constexpr int Field = 60, Ten = 10;
constexpr i64 FreeEach = 600;

int priceOf(int digs) { return sample::number(sample::activity(Field), digs == Ten ? "PriceOfTen" : "Price"); }
Json::Value& nextFree(Client& client) { return sample::stateOfActivity(client, Field)["free"]; }
u32 freeIn(Client& client) { return u32(std::max<i64>(nextFree(client).asInt64() - client.server.now(), 0)); }

// A count of 0 is the free dig, refused while any wait is left; other counts cost credit. Only a
// granted free dig moves the next one 600 seconds on.
bool payFor(Client& client, int digs) {
    if (digs) return pay(client, sample::Credit, priceOf(digs), false);
    if (freeIn(client)) return false;
    nextFree(client) = Json::Int64(client.server.now() + FreeEach);
    return true;
}

}  // namespace

ACTIVITY_NEWS(60) { return !freeIn(client); }

ACTIVITY(60) {
    client.send(sample::Filled<EventPrizes, 6089>(sample::prizesOf(Field)));
    Message texts(6090, 657);
    client.send(texts.text(401, 127, "One dig").text(529, 127, "Ten digs"));
    Message info(6091, 28);
    info.set<u32>(4, sample::secondsOfActivity(client)).set<u32>(16, freeIn(client));
    info.set<u16>(20, u16(priceOf(1))).set<u16>(22, u16(priceOf(Ten))).set<u8>(24, 1);
    client.send(info.set<u8>(25, Field).set<u8>(27, freeIn(client) > 0));
}

ANSWER(6092) {
    enum : u8 { Done, NoRoom = 4, Refused };
    const int digs = request.get<u8>(27);
    const bool isOffered = digs <= 1 || digs == Ten;
    // Evaluation stops at the first failure, so a full mailbox or a count such as 5 costs nothing.
    const u8 result = !hasLetterRoom(client) ? NoRoom : isOffered && payFor(client, digs) ? Done : Refused;
    Message answer(6093, 234);
    std::vector<sample::Goods> won;
    const auto treasures = sample::rowsOf(sample::activity(Field), "Prize");
    for (int dig = 0; result == Done && dig < std::max(digs, 1); ++dig) {
        const char* reward = sample::drawRow(treasures)->Attribute("Reward");
        // Rewards lie 8 bytes apart: the tenth starts at 154 + 72 = 226 and its slot ends at 234,
        // the size of the message. More than ten digs would not fit.
        sample::putRewards(answer, 154 + 8 * size_t(dig), reward);
        won.push_back(sample::goods(reward)[0]);
    }
    sample::mailPrizes(client, sample::activity(Field)->Attribute("Name"), won);
    answer.set<u32>(4, freeIn(client)).set<u8>(20, Field).set<u8>(21, result).set<u8>(22, 1);
    // Byte 23 counts the prizes won, 0 on refusal, while byte 24 repeats the digs asked for, with
    // the free one as 1.
    answer.set<u8>(23, u8(won.size())).set<u8>(24, u8(std::max(digs, 1))).set<u8>(25, freeIn(client) > 0);
    client.send(answer);
}
