// A week with two tasks a day. ReturnTask.xml has them, and the deeds that the server counts for them.
#include "Classes/Net/NetCenter/OpTagHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Goals.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Filled;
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

// A week that is over has had all its days.
int dayOf(Client& client) {
    constexpr int Days = 7;
    const bool isOver = state(client)["run"] != Json::Int64(sample::runOfActivity(client.server, Tasks));
    return isOver ? Days : sample::dayOfActivity(client, Tasks);
}

template <class F>
void eachOpenTask(Client& client, F visit) {
    const int today = dayOf(client);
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
    Filled<MSG_RESP_OP_TAG_TASK_DATA> told({.seconds = today < Days ? left % day + 1 : 0});
    for (Row row : sample::activity(Tasks)) {
        OP_TaskBox& box = told->boxes.at(told->boxCount++);
        box.rewardCount = layGoods(box.rewards, sample::goods(row->Attribute("Rewards")));
        box.goal = u8(row->IntAttribute("Goal"));
    }
    std::array<size_t, Days> places{};
    eachOpenTask(client, [&](Row row) {
        const size_t n = size_t(row->IntAttribute("Day") - 1);
        const sample::Reached now = reachedOf(client, row);
        told->tasks[n].at(places[n]++) = {.progress = u32(now.progress),
                                          .id = u16(row->IntAttribute("TaskID")),
                                          .isDone = now.done,
                                          .isTaken = now.taken};
    });
    told->activity = Tasks;
    told->days = u8(today);
    told->opened = u8(state(client)["opened"].asUInt());
    client.send(told);
    sample::tellOpTag(client, Tasks);
}

}  // namespace

// The tasks count from the week's first moment, whether the player has looked at them or not.
TICK(weekTasks) { state(client); }

// Some tasks ask for what he has from before, such as heroes: they are owed only to whoever did others that week.
static bool didAnything(Client& client) {
    bool did = false;
    eachOpenTask(client, [&](Row row) {
        const bool isDeed = strchr(row->Attribute("Count"), '.');
        did |= isDeed && reachedOf(client, row).progress;
    });
    return did;
}

ACTIVITY_LEFTOVERS(119) {
    if (!didAnything(client)) return;
    for (Row box; canOpen(client, box = nextBox(client)); state(client)["opened"] = box->IntAttribute("Goal"))
        left += box->Attribute("Rewards");
    eachOpenTask(client, [&](Row row) {
        if (reachedOf(client, row).isClaimable()) left += row->Attribute("Reward");
    });
}
ACTIVITY_NEWS(119) {
    bool isAnyClaimable = canOpen(client, nextBox(client));
    eachOpenTask(client, [&](Row row) { isAnyClaimable |= reachedOf(client, row).isClaimable(); });
    return isAnyClaimable;
}
ACTIVITY(119) { tell(client); }

// A refusal has no answer of its own: the player is told how things stand.
ANSWER(MSG_REQUEST_OPTAGTASK) {
    if (!sample::activity(Tasks)) return;
    enum E_Kind : u8 { TaskTaken = 1, BoxOpened = 3 };
    const int id = request.task;
    const bool isRunning = !sample::isOver(client, Tasks);
    Filled<MSG_RESP_OP_TAG_TASK_UPDATE> answer({.activity = Tasks, .kind = id ? TaskTaken : BoxOpened});
    answer->task = u16(id);
    Row box = nextBox(client), task = sample::findRow(sample::table("ReturnTask"), id, "TaskID");
    if (isRunning && !id && canOpen(client, box) && sample::hasLetterRoom(client)) {
        state(client)["opened"] = box->IntAttribute("Goal");
        sample::mailReward(client, Tasks, box->Attribute("Rewards"));
        answer->opened = u8(box->IntAttribute("Goal"));
        return client.send(answer);
    }
    if (isRunning && id && task && task->IntAttribute("Day") <= sample::dayOfActivity(client, Tasks) &&
        claim(client, taskOf(task), {})) {
        award(client, sample::goods(task->Attribute("Reward")));
        return client.send(answer);
    }
    tell(client);
}
