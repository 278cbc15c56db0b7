// Digging for treasures, one or ten at a time; a single dig is free now and then.
#include "Classes/Net/NetCenter/TreasureHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;

namespace {

// Sells digs out of the prize rows of one activity and mails what they bring. Opening the activity
// sends the prizes, the button texts, the prices and the wait for a free dig. A dig request passes
// the mailbox check, then payFor, then one draw for each dig. The only state kept is the time of
// the next free dig, from which the wait, the news mark and the right to a free dig are all worked
// out.
constexpr int Field = 60, Ten = 10;
constexpr i64 FreeEach = 600;

int priceOf(int digs) { return sample::number(sample::activity(Field), digs == Ten ? "PriceOfTen" : "Price"); }
Json::Value& nextFree(Client& client) { return sample::stateOfActivity(client, Field)["free"]; }
// A player who has never dug for free has null here, which reads as 0, so the wait is 0. The clamp
// comes before the cast, as a time gone by would wrap to a huge u32.
u32 freeIn(Client& client) { return u32(std::max<i64>(nextFree(client).asInt64() - client.server.now(), 0)); }

// Zero digs asks for the free one: taken at 1000, it sets the next to 1600, and a try at 1200
// fails with 400 seconds to go.
bool payFor(Client& client, int digs) {
    if (digs) return pay(client, sample::Credit, priceOf(digs), false);
    if (freeIn(client)) return false;
    nextFree(client) = Json::Int64(client.server.now() + FreeEach);
    return true;
}

}  // namespace

ACTIVITY_NEWS(60) { return !freeIn(client); }

ACTIVITY(60) {
    client.send(Filled<EventPrizes, 6089>(sample::prizesOf(Field)));
    Filled<MSG_RESP_AC_TAG_TREASURE_TEXT> texts;
    texts->one(sample::translated(client, "One dig"));
    texts->ten(sample::translated(client, "Ten digs"));
    client.send(texts);
    Filled<MSG_RESP_AC_TAG_TREASURE_INFO> info({.seconds = sample::secondsOfActivity(client)});
    info->freeIn = freeIn(client);
    info->price = u16(priceOf(1));
    info->priceOfTen = u16(priceOf(Ten));
    info->hasFree = true;
    info->activity = Field;
    info->isSeen = freeIn(client) > 0;
    client.send(info);
}

ANSWER(MSG_REQUEST_ACTREASUREBEGIN) {
    if (!sample::activity(Field)) return;
    enum : u8 { Done, NoRoom = 4, Refused };
    const int digs = request.count;
    const bool isOffered = digs <= 1 || digs == Ten;
    // The order matters: payFor takes credit or uses up the free dig, so it runs only once there
    // is room for the letter and the count is one on offer.
    const u8 result = !hasLetterRoom(client) ? NoRoom : isOffered && payFor(client, digs) ? Done : Refused;
    Filled<MSG_RESP_AC_TREASURE_BEGIN> answer;
    std::vector<sample::Goods> won;
    const auto treasures = sample::rowsOf(sample::activity(Field), "Prize");
    for (int dig = 0; result == Done && dig < std::max(digs, 1); ++dig) {
        won.push_back(sample::goods(sample::drawRow(treasures)->Attribute("Reward"))[0]);
        answer->rewards(won.back());
    }
    sample::mailPrizes(client, sample::activity(Field)->Attribute("Name"), won);
    answer->freeIn = freeIn(client);
    answer->activity = Field;
    answer->result = result;
    answer->hasFree = true;
    answer->digs = u8(std::max(digs, 1));
    answer->isSeen = freeIn(client) > 0;
    client.send(answer);
}
