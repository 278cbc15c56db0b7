// Three cards, one of which is turned for nothing. Whoever does a small task gets twice what it shows.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;

namespace {

constexpr int Event = 80;
enum E_Result : u8 { Done, Over, MailboxFull = 3, Doubled = 6, Refused = 9 };

// {used, card, goods: what it shows, task: its kind, before: how often that was done, pauseEnd}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Event); }

std::vector<Row> rows(const char* name) { return sample::rowsOf(sample::activity(Event), name); }

Row taskOf(Client& client) {
    for (Row row : rows("Task"))
        if (row->IntAttribute("Kind") == state(client)["task"].asInt()) return row;
    return nullptr;
}

int progress(Client& client) {
    Row task = taskOf(client);
    if (!task) return 0;
    const i64 since = done(client, task->Attribute("Count")) - state(client)["before"].asInt64();
    return int(std::clamp<i64>(since, 0, task->IntAttribute("Goal")));
}

bool isTaskDone(Client& client) {
    Row task = taskOf(client);
    return task && progress(client) >= task->IntAttribute("Goal");
}

u32 pause(Client& client) { return u32(std::max<i64>(state(client)["pauseEnd"].asInt64() - client.server.now(), 0)); }
int draws() { return sample::activity(Event)->IntAttribute("Draws"); }
bool hasNews(Client& client) {
    return state(client)["card"].asInt() ? isTaskDone(client) : state(client)["used"].asInt() < draws();
}

void putReward(Client& client, Message& message, size_t at) {
    if (state(client)["card"].asInt()) sample::putRewards(message, at, state(client)["goods"].asString().c_str());
}

void putDraw(Client& client, Message& message, size_t at) {
    Row task = taskOf(client);
    message.set<u8>(at, u8(state(client)["used"].asUInt())).set<u8>(at + 1, u8(draws()));
    message.set<u8>(at + 2, u8(state(client)["card"].asUInt())).set<u8>(at + 3, u8(state(client)["task"].asUInt()));
    message.set<u8>(at + 4, u8(progress(client))).set<u8>(at + 5, u8(task ? task->IntAttribute("Goal") : 0));
}

void tell(Client& client) {
    Message message = sample::eventMessage(client, 6114, 421, Event);
    message.set<u32>(16, pause(client)).text(20, 383, sample::activity(Event)->Attribute("Name"));
    putReward(client, message, 404);
    message.set<u8>(412, Event).set<u8>(414, !hasNews(client));
    putDraw(client, message, 415);
    client.send(message);
}

// What lies open stays so: the answer may have been lost.
E_Result turn(Client& client, int card) {
    Json::Value& kept = state(client);
    if (kept["card"].asInt()) return Done;
    if (card < 1 || card > 3 || pause(client) || kept["used"].asInt() >= draws()) return Refused;
    std::vector<sample::Prize> prizes;
    for (Row row : rows("Reward"))
        prizes.push_back({sample::goods(row->Attribute("Reward"))[0], row->DoubleAttribute("Weight")});
    const std::vector<Row> tasks = rows("Task");
    Row task = tasks[size_t(sample::ticket(double(tasks.size())))];
    sample::addTo(kept["used"]);
    kept["card"] = card;
    kept["goods"] = sample::written({sample::draw(prizes).goods});
    kept["task"] = task->IntAttribute("Kind");
    kept["before"] = Json::Int64(done(client, task->Attribute("Count")));
    return Done;
}

}  // namespace

ACTIVITY(80) {
    Message message(6113, 498);
    const std::vector<Row> rewards = rows("Reward");
    for (size_t i = 0; i < rewards.size(); ++i)
        sample::putRewards(message, 18 + 8 * i, rewards[i]->Attribute("Reward"));
    client.send(message.set<u8>(16, Event).set<u8>(17, u8(rewards.size())));
    tell(client);
}
ACTIVITY_NEWS(80) { return hasNews(client); }

ANSWER(6115) {
    const E_Result result = turn(client, request.get<u8>(17));
    Message answer(6116, 33);
    answer.set<u32>(4, pause(client)).set<u8>(24, Event).set<u8>(25, result).set<u8>(26, !hasNews(client));
    putReward(client, answer, 16);
    putDraw(client, answer, 27);
    client.send(answer);
}

ANSWER(6117) {
    Json::Value& kept = state(client);
    const bool isDoubled = request.get<u8>(17);
    Message answer(6118, 158);
    answer.set<u8>(153, Event);
    std::vector<Goods> goods = sample::goods(kept["goods"].asString().c_str());
    if (isDoubled)
        for (Goods& one : goods) one.amount *= 2;
    E_Result result = isDoubled ? Doubled : Done;
    if (!kept["card"].asInt() || (isDoubled && !isTaskDone(client))) result = Refused;
    if (result != Refused && !sample::hasLetterRoom(client)) return client.send(answer.set<u8>(154, MailboxFull));
    if (result != Refused) {
        sample::mailReward(client, Event, sample::written(goods));
        sample::putRewards(answer, 16, sample::written(goods).c_str());
        kept["card"] = 0;
        kept["pauseEnd"] = Json::Int64(client.server.now() + sample::activity(Event)->IntAttribute("Pause"));
    }
    answer.set<u32>(4, pause(client)).set<u8>(154, result).set<u8>(155, !hasNews(client));
    client.send(answer.set<u8>(156, u8(kept["used"].asUInt())).set<u8>(157, u8(draws())));
    if (result == Refused) tell(client);  // what he saw wasn't so
}
