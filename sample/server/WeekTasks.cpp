// A week of tasks, two a day. ReturnTask.xml has them, with what the server counts.
#include "sample/server/Activities.h"
#include "sample/server/Goals.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Message;
using sample::Row;
using sample::Task;

namespace {

constexpr int Tasks = 119;
constexpr const char* List = "weekTasks";

// {begun, opened: the goal of the last box that he took}
Json::Value& state(Client& client) {
    Json::Value& kept = sample::stateOfActivity(client, Tasks);
    if (!std::exchange(kept["begun"], true).asBool()) sample::begin(client, List);
    return kept;
}

Task taskOf(Row row) {
    return {List, row->Attribute("TaskID"), row->Attribute("Count"), row->IntAttribute("Condition_Num")};
}
sample::Reached reachedOf(Client& client, Row row) { return reached(client, taskOf(row)); }

template <class F>
void eachOpenTask(Client& client, F visit) {
    const int today = sample::dayOfActivity(client, Tasks);
    for (Row row : sample::rowsOf(sample::table("ReturnTask"), "List"))
        if (row->IntAttribute("Day") <= today) visit(row);
}

int countDone(Client& client) {
    int done = 0;
    eachOpenTask(client, [&](Row row) { done += reachedOf(client, row).done; });
    return done;
}

Row nextBox(Client& client) {
    for (Row box : sample::activity(Tasks))
        if (box->IntAttribute("Goal") > state(client)["opened"].asInt()) return box;
    return nullptr;
}

bool canOpen(Client& client, Row box) { return box && countDone(client) >= box->IntAttribute("Goal"); }

void tell(Client& client) {
    constexpr int Days = 7;
    state(client);
    const int today = std::min(sample::dayOfActivity(client, Tasks), Days);
    const u32 left = sample::secondsOfActivity(client, Tasks), day = 3600 / Days;
    Message message(6193, 396);
    u8 count = 0;
    for (Row box : sample::activity(Tasks)) {
        const size_t at = 20 + 52 * size_t(count++);
        message.set<u8>(at + 48, sample::putRewards(message, at, box->Attribute("Rewards")));
        message.set<u8>(at + 49, u8(box->IntAttribute("Goal")));
    }
    std::array<size_t, Days> places{};
    eachOpenTask(client, [&](Row row) {
        const size_t n = size_t(row->IntAttribute("Day") - 1), at = 284 + 16 * n + 8 * places[n]++;
        put(message, at, reachedOf(client, row), row->IntAttribute("TaskID"));
    });
    message.set<u32>(16, today < Days ? left % day + 1 : 0).set<u8>(280, count).set<u8>(281, Tasks);
    client.send(message.set<u8>(282, u8(today)).set<u8>(283, u8(state(client)["opened"].asUInt())));
    sample::tellOpTag(client, Tasks);
}

}  // namespace

ACTIVITY_NEWS(119) {
    bool isAnyClaimable = canOpen(client, nextBox(client));
    eachOpenTask(client, [&](Row row) { isAnyClaimable |= reachedOf(client, row).isClaimable(); });
    return isAnyClaimable;
}
ACTIVITY(119) { tell(client); }

// A refusal has no answer of its own: then he is told how things stand.
ANSWER(6194) {
    enum E_Kind : u8 { TaskTaken = 1, BoxOpened = 3 };
    const int id = request.get<u16>(22);
    const bool isRunning = !sample::isOver(client, Tasks);
    Message answer(6195, 32);
    answer.set<u16>(20, u16(id)).set<u8>(24, Tasks).set<u8>(25, id ? TaskTaken : BoxOpened);
    Row box = nextBox(client), task = sample::findRow(sample::table("ReturnTask"), id, "TaskID");
    if (isRunning && !id && canOpen(client, box) && sample::hasLetterRoom(client)) {
        state(client)["opened"] = box->IntAttribute("Goal");
        sample::mailReward(client, Tasks, box->Attribute("Rewards"));
        return client.send(answer.set<u8>(28, u8(box->IntAttribute("Goal"))));
    }
    if (isRunning && id && task && task->IntAttribute("Day") <= sample::dayOfActivity(client, Tasks) &&
        claim(client, taskOf(task), {})) {
        award(client, sample::goods(task->Attribute("Reward")));
        return client.send(answer);
    }
    tell(client);
}
