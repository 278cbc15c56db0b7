// Midnight: the players' day begins anew, yesterday's ranking is rewarded, and players who were away for long are
// welcomed.
#include "sample/server/Days.h"

#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Rankings.h"

using sample::Client;
using sample::Filled;
using sample::Message;

namespace {

// Day is in seconds, LongAway in days, as beginDay returns them.
constexpr i64 Day = 86400, LongAway = 7;  // days
constexpr const char* Last = "rankedDay";

void callOutTheFirst(Client& client) {
    const sample::Ranked first = sample::rankings().at(0)(client, {}).front();
    client.send(Message(613, 64).set<i32>(4, 1).text(16, 31, first.name).set<u16>(48, 1));
}

void welcomeBack(Client& client) {
    constexpr sample::Goods Gifts[] = {{10, 0, 100}, {5, 21, 10}, {5, 112, 5}};
    Filled<MSG_RESP_PUSHUSER_REWARD> told;
    told->title(translated(client, "The lamp is still burning"));
    told->comment(translated(client, "You were away for a while. This was kept for you."));
    for (const sample::Goods& gift : Gifts) told->rewards(gift);
    client.send(told);
    // The gifts come from the same list that the message shows, so the two can't differ.
    award(client, {std::begin(Gifts), std::end(Gifts)});
}

}  // namespace

// Whole division: second 86399 is still day 0, and second 86400 begins day 1.
Json::Int64 sample::dayOf(const Server& server) { return server.now() / Day; }

bool sample::hasNewDay(const Server& server, Json::Value& kept) {
    // A record without a day differs from any number, so a new record counts as a new day. The day
    // is written at once, and a second call returns false.
    if (kept["day"] == dayOf(server)) return false;
    kept["day"] = dayOf(server);
    return true;
}

Json::Value& sample::today(const Server& server, Json::Value& kept) {
    if (kept["day"] != dayOf(server)) kept = Json::objectValue;
    // The day is set again because a record that has just been emptied has lost it.
    kept["day"] = dayOf(server);
    return kept;
}
Json::Value& sample::today(Client& client, const char* name) {
    Json::Value& kept = client.player()[name];
    const bool isOver = kept.isObject() && kept["day"] != dayOf(client.server);
    // If the leftovers can't be sent, yesterday's record is returned as it is. Its day stays old,
    // so the next call tries again and nothing is lost.
    return isOver && !sendLeft(client, name) ? kept : today(client.server, kept);
}

bool sample::firstToday(Client& client, const char* deed) { return !std::exchange(today(client)[deed], true).asBool(); }

// Returns how many days have passed; 0 for a new player, too.
static Json::Int64 beginDay(Client& client) {
    Json::Value& last = client.player()[Last];
    const Json::Int64 today = dayOf(client.server);
    // The new day is stored while the old one is taken out, so the ranks are paid once a day. A
    // last day of 19000 on day 19007 gives 7, just enough for a welcome.
    const Json::Value before = std::exchange(last, today);
    if (before.isNull() || before == today) return 0;
    sample::payDailyRanks(client);
    return today - before.asInt64();
}

ENTER(days) {
    if (beginDay(client) >= LongAway) welcomeBack(client);
}

TICK(days) {
    if (client.toldPower < 0 || client.player()[Last] == dayOf(client.server)) return;
    const i64 now = client.server.now();
    // The remainder is the number of seconds since midnight.
    client.send(Filled<MSG_RESP_INITDAILYDATA>({.time = now, .clock = now % Day}));
    // The result isn't needed here: the welcome belongs to entering the game.
    beginDay(client);
    callOutTheFirst(client);
    sample::answers().at(6166)(client, Message(6166, 16));  // the client has closed what was open until midnight
}
