// Three cards: the player turns one of them for free. A small task doubles its gift.
#include "Classes/Net/NetCenter/FreeLotteryHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

constexpr int Event = 80;
enum E_Result : u8 { Done, Over, MailboxFull = 3, Doubled = 6, Refused = 9 };

// {used, card, goods: what the card shows, task: its kind, before: how often the task was done before, pauseEnd}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Event); }

std::vector<Row> rows(const char* name) { return sample::rowsOf(sample::activity(Event), name); }

Row taskOf(Client& client) {
    // Null when no row has the kept kind, so callers must check before they read the goal.
    for (Row row : rows("Task"))
        if (row->IntAttribute("Kind") == state(client)["task"].asInt()) return row;
    return nullptr;
}

int progress(Client& client) {
    Row task = taskOf(client);
    if (!task) return 0;
    // Only deeds since the card was turned count, within 0 and the goal. With 12 as "before" and a
    // goal of 5, a counter of 15 gives 3, and 20 gives 5. A negative goal would break std::clamp,
    // whose upper bound may not lie below the lower.
    const i64 since = done(client, task->Attribute("Count")) - state(client)["before"].asInt64();
    return int(std::clamp<i64>(since, 0, task->IntAttribute("Goal")));
}

bool isTaskDone(Client& client) {
    Row task = taskOf(client);
    return task && progress(client) >= task->IntAttribute("Goal");
}

// Cut off at 0 before the cast, or a pause that is over would become a huge unsigned number.
u32 pause(Client& client) { return u32(std::max<i64>(state(client)["pauseEnd"].asInt64() - client.server.now(), 0)); }
int draws() { return sample::activity(Event)->IntAttribute("Draws"); }
// An open card is news once its task is done; without one, any draw left is news, even while the
// pause runs.
bool hasNews(Client& client) {
    return state(client)["card"].asInt() ? isTaskDone(client) : state(client)["used"].asInt() < draws();
}

EventReward shown(Client& client) {
    // The card decides, not the goods: a gain sets "card" to 0 but leaves the old goods in the
    // state.
    if (!state(client)["card"].asInt()) return {};
    return sample::goods(state(client)["goods"].asString().c_str()).front();
}

FreeLotteryDraw drawEntry(Client& client) {
    Row task = taskOf(client);
    return {.used = u8(state(client)["used"].asUInt()),
            .allowed = u8(draws()),
            .card = u8(state(client)["card"].asUInt()),
            .task = u8(state(client)["task"].asUInt()),
            .progress = u8(progress(client)),
            .goal = u8(task ? task->IntAttribute("Goal") : 0)};
}

void tell(Client& client) {
    Filled<MSG_RESP_AC_TAG_FREELOTTERY_INFO> told({.seconds = sample::secondsOfActivity(client, Event),
                                                   .owner = std::stoll(client.user),
                                                   .pause = pause(client)});
    told->name(sample::translated(client, sample::activity(Event)->Attribute("Name")));
    told->reward = shown(client);
    told->activity = Event;
    told->isSeen = !hasNews(client);
    told->draw = drawEntry(client);
    client.send(told);
}

// The player turns a card. A card that lies open already is told again, because the answer may have been lost.
E_Result turn(Client& client, int card) {
    Json::Value& kept = state(client);
    if (kept["card"].asInt()) return Done;
    // Card 0 stands for "none open", so it can't be turned. All refusals come before the first
    // change to the state.
    if (card < 1 || card > 3 || pause(client) || kept["used"].asInt() >= draws()) return Refused;
    std::vector<sample::Prize> prizes;
    for (Row row : rows("Reward"))
        prizes.push_back({sample::goods(row->Attribute("Reward"))[0], row->DoubleAttribute("Weight")});
    const std::vector<Row> tasks = rows("Task");
    // The ticket is cut to a whole index, so it must stay below the number of tasks, and the table
    // needs at least one.
    Row task = tasks[size_t(sample::ticket(double(tasks.size())))];
    sample::addTo(kept["used"]);
    kept["card"] = card;
    // The prize is settled now and kept as text, so telling it again or gaining it later reads the
    // same goods and draws nothing.
    kept["goods"] = sample::written({sample::draw(prizes).goods});
    kept["task"] = task->IntAttribute("Kind");
    // Read from the same counter that progress reads, so a new task starts at 0 however often it
    // was done before.
    kept["before"] = Json::Int64(done(client, task->Attribute("Count")));
    return Done;
}

}  // namespace

ACTIVITY(80) {
    Filled<MSG_RESP_AC_TAG_FREELOTTERY_REWARD> told({.activity = Event});
    for (Row row : rows("Reward")) told->rewards(sample::goods(row->Attribute("Reward")).front());
    client.send(told);
    tell(client);
}
// A card whose task is done is worth twice as much.
ACTIVITY_LEFTOVERS(80) {
    // No open card leaves nothing. An open one adds its goods once, and a second time if
    // isTaskDone adds its 1.
    for (int times = state(client)["card"].asInt() ? 1 + isTaskDone(client) : 0; times > 0; --times)
        left += state(client)["goods"].asCString();
}
ACTIVITY_NEWS(80) { return hasNews(client); }

ANSWER(MSG_REQUEST_ACFREELOTTERYGET) {
    if (!sample::activity(Event)) return;
    // The turn comes first, since pause, reward and news below are read from the state that it
    // changes.
    const E_Result result = turn(client, request.card);
    Filled<MSG_RESP_AC_FREELOTTERY_GET> answer({.pause = pause(client)});
    answer->reward = shown(client);
    answer->activity = Event;
    answer->result = result;
    answer->isSeen = !hasNews(client);
    answer->draw = drawEntry(client);
    client.send(answer);
}

ANSWER(MSG_REQUEST_ACFREELOTTERYGAIN) {
    if (!sample::activity(Event)) return;
    Json::Value& kept = state(client);
    const bool isDoubled = request.isDoubled;
    Filled<MSG_RESP_AC_FREELOTTERY_GAIN> answer({.activity = Event});
    std::vector<Goods> goods = sample::goods(kept["goods"].asString().c_str());
    if (isDoubled)
        for (Goods& one : goods) one.amount *= 2;
    E_Result result = isDoubled ? Doubled : Done;
    // Doubling is the client's wish and holds only if the task is done here too. The plain gift
    // needs just an open card.
    if (!kept["card"].asInt() || (isDoubled && !isTaskDone(client))) result = Refused;
    // Checked before anything is mailed or cleared: with a full mailbox the card stays open and
    // can be gained later.
    if (result != Refused && !sample::hasLetterRoom(client)) {
        answer->result = MailboxFull;
        return client.send(answer);
    }
    if (result != Refused) {
        sample::mailReward(client, Event, sample::written(goods));
        answer->reward = goods.front();
        kept["card"] = 0;
        // The pause runs from the gain, not from the turn. With a Pause of 600, a gain at 1000
        // lets the next card be turned from 1600 on.
        kept["pauseEnd"] = Json::Int64(client.server.now() + sample::activity(Event)->IntAttribute("Pause"));
    }
    answer->pause = pause(client);
    answer->result = result;
    answer->isSeen = !hasNews(client);
    answer->used = u8(kept["used"].asUInt());
    answer->allowed = u8(draws());
    client.send(answer);
    if (result == Refused) tell(client);  // the player's screen was out of date
}
