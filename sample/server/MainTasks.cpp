// The chapters of tasks that lead a new player.
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Presents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using sample::Task;

namespace {

// The same name marks the player's entry here and the list that the tasks and sample::begin refer
// to.
constexpr const char* List = "mainTasks";  // with {chapter, isTaken: the last chapter's own reward}

Json::Value& state(Client& client) {
    Json::Value& state = client.player()[List];
    if (state["chapter"].isNull()) state["chapter"] = 1;
    return state;
}

// Chapters count from 1, in the order of the table: chapter 3 is two steps after the first. Past
// the last one the result is null.
Row chapterOf(Client& client) {
    Row chapter = sample::table("LeadTask")->FirstChildElement();
    for (int left = state(client)["chapter"].asInt(); chapter && left > 1; --left)
        chapter = chapter->NextSiblingElement();
    return chapter;
}

Task taskOf(Row row) {
    return {List, row->Attribute("TaskId"), row->Attribute("Count"), row->IntAttribute("TaskNum1", 1)};
}

template <class F>
void forEach(Client& client, F visit) {
    Row chapter = chapterOf(client);
    for (Row row : chapter) visit(row);
}

void tell(Client& client) {
    Filled<MSG_RESP_MAIN_TASK_INFO> told(
        {.chapter = u16(state(client)["chapter"].asInt()), .isTaken = state(client)["isTaken"].asBool()});
    forEach(client, [&](Row row) {
        told->tasks(reached(client, taskOf(row)).as<ExtBattleTask>(row->IntAttribute("TaskId")));
        // Called for its effect only: without it the next HEARS would send the same list again.
        hasChanged(client, taskOf(row));  // it is no news any more
    });
    client.send(told);
}

// Searches the current chapter alone, so tasks of other chapters are refused.
bool claimTask(Client& client, int id) {
    Row chapter = chapterOf(client), row = chapter ? sample::findRow(chapter, id, "TaskId") : nullptr;
    if (!row || !claim(client, taskOf(row), {})) return false;
    award(client, sample::goods(row->Attribute("TaskReward")));  // a full bag mustn't block the chapter
    return true;
}

bool claimChapter(Client& client, int id) {
    Row chapter = chapterOf(client);
    if (!chapter || state(client)["chapter"].asInt() != id || state(client)["isTaken"].asBool()) return false;
    bool isFinished = true;
    // Each task's reward must have been taken; having reached its count isn't enough.
    forEach(client, [&](Row row) { isFinished &= reached(client, taskOf(row)).taken; });
    if (!isFinished) return false;
    // Either way a second claim fails: after chapter 3 the state says 4 and the id no longer
    // matches, while the last chapter stays and is barred by isTaken.
    if (chapter->NextSiblingElement()) {
        sample::begin(client, List);
        state(client)["chapter"] = id + 1;
    } else {
        state(client)["isTaken"] = true;
    }
    // The row was fetched before the state moved on, so this is still the reward of the finished
    // chapter.
    award(client, sample::goods(chapter->Attribute("ChapterReward")));
    return true;
}

}  // namespace

ENTER(mainTasks) { tell(client); }

HEARS(mainTasks) {
    bool isNews = false;
    // No short cut at the first change: hasChanged must run for every task, or the others would
    // count as news again next time.
    forEach(client, [&](Row row) { isNews |= hasChanged(client, taskOf(row)); });
    if (isNews) tell(client);
}

ANSWER(MSG_REQUEST_MAINTASKAWARD) {
    const int id = request.id;
    const bool isChapter = request.kind;
    const bool done = isChapter ? claimChapter(client, id) : claimTask(client, id);
    client.send(Filled<MSG_RESP_MAIN_TASK_REWARD>({.id = id, .result = done ? u8(0) : u8(2), .kind = isChapter}));
    // The next chapter brings other tasks, so the whole list follows the answer.
    if (done && isChapter) tell(client);
}
