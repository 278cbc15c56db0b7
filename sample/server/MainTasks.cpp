// The tasks that lead a new player. What counts for them is read off what is kept of him, so nothing has to report.
#include "sample/server/Goods.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

// player["mainTasks"]: {chapter, isTaken: its own reward, progress: by task, taken: by task}
Json::Value& mainTasks(Client& client) {
    Json::Value& state = client.player()["mainTasks"];
    if (state["chapter"].isNull()) state["chapter"] = 1;
    return state;
}

Row chapterOf(Client& client) {
    Row chapter = sample::table("LeadTask")->FirstChildElement();
    for (int left = mainTasks(client)["chapter"].asInt(); chapter && left > 1; --left)
        chapter = chapter->NextSiblingElement();
    return chapter;
}

// ---- what is counted, by a task's type; `of` is its second number

int buildingLevel(Client& client, int of) {
    int level = 0;
    for (const Json::Value& building : client.player()["buildings"])
        if (building["base"].asInt() == of) level = std::max(level, building["level"].asInt());
    return level;
}

int buildings(Client& client, int of) {
    return int(std::ranges::count_if(client.player()["buildings"],
                                     [=](const Json::Value& building) { return building["base"].asInt() == of; }));
}

int stagesWon(Client& client, int) { return int(client.player()["campaign"]["stars"].size()); }

int soldiersReady(Client& client, int) {
    int count = 0;
    for (const Json::Value& barracks : client.player()["troops"])
        for (const Json::Value& ready : barracks["ready"]) count += ready.asInt();
    return count;
}

int soldierLevel(Client& client, int of) { return client.player()["soldierLevels"][std::to_string(of)].asInt(); }

constexpr int (*Counters[])(Client&, int) = {buildingLevel, buildings, stagesWon, soldiersReady, soldierLevel};

int goalOf(Row task) { return task->IntAttribute("TaskNum1"); }

// What was once reached stays: soldiers may fall.
bool count(Client& client) {
    Json::Value& progress = mainTasks(client)["progress"];
    Row chapter = chapterOf(client);
    bool hasChanged = false;
    for (Row task = chapter ? chapter->FirstChildElement() : nullptr; task; task = task->NextSiblingElement()) {
        Json::Value& reached = progress[task->Attribute("TaskId")];
        const int now = Counters[task->IntAttribute("TaskType") - 1](client, task->IntAttribute("TaskNum2"));
        const int counted = std::min(now, goalOf(task));
        if (!reached.isNull() && counted <= reached.asInt()) continue;
        reached = counted;
        hasChanged = true;
    }
    return hasChanged;
}

void tell(Client& client) {
    const Json::Value& state = mainTasks(client);
    Row chapter = chapterOf(client);
    if (!chapter) return;
    Message message(1745, 1024);
    u8 tasks = 0;
    for (Row task = chapter->FirstChildElement(); task; task = task->NextSiblingElement()) {
        const char* id = task->Attribute("TaskId");
        const int at = 16 + 8 * tasks++, reached = state["progress"][id].asInt();
        message.set<i32>(at, reached).set<u16>(at + 4, u16(task->IntAttribute("TaskId")));
        message.set<u8>(at + 6, reached >= goalOf(task)).set<u8>(at + 7, state["taken"].isMember(id));
    }
    client.send(
        message.set<u16>(4, u16(state["chapter"].asInt())).set<u8>(6, state["isTaken"].asBool()).set<u8>(7, tasks));
}

// ---- rewards

bool claimTask(Client& client, int id) {
    Json::Value& state = mainTasks(client);
    Row chapter = chapterOf(client), task = chapter ? sample::findRow(chapter, id, "TaskId") : nullptr;
    const std::string key = std::to_string(id);
    if (!task || state["taken"].isMember(key) || state["progress"][key].asInt() < goalOf(task)) return false;
    state["taken"][key] = true;
    give(client, sample::goods(task->Attribute("TaskReward")));
    return true;
}

bool claimChapter(Client& client) {
    Json::Value& state = mainTasks(client);
    Row chapter = chapterOf(client);
    if (!chapter || state["isTaken"].asBool()) return false;
    for (Row task = chapter->FirstChildElement(); task; task = task->NextSiblingElement())
        if (!state["taken"].isMember(task->Attribute("TaskId"))) return false;
    give(client, sample::goods(chapter->Attribute("ChapterReward")));
    if (!chapter->NextSiblingElement()) {
        state["isTaken"] = true;
        return true;
    }
    state["chapter"] = state["chapter"].asInt() + 1;
    state.removeMember("progress");
    state.removeMember("taken");
    count(client);
    return true;
}

}  // namespace

ENTER(mainTasks) {
    count(client);
    tell(client);
}

TICK(mainTasks) {
    if (count(client)) tell(client);
}

ANSWER(1746) {
    const int id = request.get<i32>(8);
    const bool isChapter = request.get<u8>(12);
    const bool done = isChapter ? claimChapter(client) : claimTask(client, id);
    client.send(Message(1747, 10).set<i32>(4, id).set<u8>(8, done ? 0 : 2).set<u8>(9, isChapter));
    if (done && isChapter) tell(client);
}
