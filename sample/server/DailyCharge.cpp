// Day after day: each further day of the event on which the player buys diamonds brings more.
#include "Classes/Net/NetCenter/ContinuousHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/Notice.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

constexpr int Charge = 148;

// {done: number of rewards, last: the day of the last reward}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Charge); }
// The day of the last reward is compared with the event's present day, so several purchases on one
// day bring one reward.
bool hasCharged(Client& client) { return state(client)["last"].asInt() == sample::dayOfActivity(client, Charge); }

void tell(Client& client) {
    // Remembers for which day the page was sent. The tick compares it with the present day, and
    // leaves players alone who haven't been sent the page yet.
    state(client)["told"] = sample::dayOfActivity(client, Charge);
    Filled<MSG_RESP_AC_TAG_CONTINUOUSCHARGE_GROUPINFO> groups;
    for (Row row : sample::activity(Charge)) {
        ContinuousCharge_GroupInfo& group = groups->groups.at(groups->count++);
        group.rewardCount = layGoods(group.rewards, sample::goods(row->Attribute("Rewards")));
        // The count has already grown at this point, so ids begin at 1. With two rewards done,
        // groups 1 and 2 are marked and group 3 isn't.
        group.id = groups->count;
        group.isDone = groups->count <= state(client)["done"].asInt();
    }
    client.send(groups);
    Filled<MSG_RESP_AC_TAG_CONTINUOUSCHARGE_INFO> told(
        {.seconds = sample::secondsOfActivity(client, Charge), .owner = std::stoull(client.user)});
    told->text(sample::translated(client, sample::activity(Charge)->Attribute("Text")));
    told->activity = Charge;
    told->state = sample::isOver(client, Charge);
    told->isSeen = true;
    told->hasCharged = hasCharged(client);
    client.send(told);
}

}  // namespace

ACTIVITY(148) { tell(client); }

// The event's next day may begin while the player looks at its page.
TICK(dailyCharge) {
    const Json::Value& told = state(client)["told"];
    if (!told.isNull() && told != sample::dayOfActivity(client, Charge)) tell(client);
}

HEARS(dailyCharge) {
    if (deed != "diamonds.bought" || sample::isOver(client, Charge) || hasCharged(client)) return;
    const auto days = sample::rowsOf(sample::activity(Charge));
    // Counts rewards and not days in a row: purchases on days 1 and 4 bring the first and the
    // second reward. When all rows are used up, nothing more happens.
    const u32 done = state(client)["done"].asUInt();
    if (done >= days.size()) return;
    state(client)["done"] = done + 1;
    state(client)["last"] = sample::dayOfActivity(client, Charge);
    // The old count is the index of the row, as rows begin at 0, while the client's groups begin
    // at 1. With one reward done, days[1] is mailed and group 2 is updated.
    sample::mailReward(client, Charge, days[done]->Attribute("Rewards"));
    client.send(Filled<MSG_RESP_AC_CONTINUOUSCHARGE_UPDATE>({.group = u8(done + 1)}));
}
