// Whoever buys diamonds on one day of the event after the other gets more each time.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int Charge = 148;

// {done: so many groups, last: the day on which he got the last one}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Charge); }
bool hasCharged(Client& client) { return state(client)["last"].asInt() == sample::dayOfActivity(client, Charge); }

void tell(Client& client) {
    state(client)["told"] = sample::dayOfActivity(client, Charge);
    Message groups(6189, 536);
    u8 count = 0;
    for (Row row : sample::activity(Charge)) {
        const size_t at = 16 + 52 * size_t(count++);
        groups.set<u8>(at + 48, sample::putRewards(groups, at, row->Attribute("Rewards")));
        groups.set<u8>(at + 49, count).set<u8>(at + 50, count <= state(client)["done"].asInt());
    }
    client.send(groups.set<u8>(5, count));
    Message message = sample::eventMessage(client, 6190, 404, Charge);
    message.text(144, 255, sample::activity(Charge)->Attribute("Text")).set<u8>(400, Charge);
    client.send(message.set<u8>(401, sample::isOver(client, Charge)).set<u8>(402, 1).set<u8>(403, hasCharged(client)));
}

}  // namespace

ACTIVITY(148) { tell(client); }

// The next day begins while he looks at it.
TICK(dailyCharge) {
    const Json::Value& told = state(client)["told"];
    if (!told.isNull() && told != sample::dayOfActivity(client, Charge)) tell(client);
}

HEARS(dailyCharge) {
    if (deed != "diamonds.bought" || sample::isOver(client, Charge) || hasCharged(client)) return;
    const int done = state(client)["done"].asInt();
    Row row = sample::activity(Charge)->FirstChildElement();
    for (int n = 0; n < done && row; ++n) row = row->NextSiblingElement();
    if (!row) return;
    state(client)["done"] = done + 1;
    state(client)["last"] = sample::dayOfActivity(client, Charge);
    sample::mailReward(client, Charge, row->Attribute("Rewards"));
    client.send(Message(6191, 232).set<u8>(5, u8(done + 1)));
}
