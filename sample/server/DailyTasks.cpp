// The tasks of the day. They begin anew at midnight.
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Notice.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using sample::Task;

namespace {

// Both the key of the player's record and the name by which the leftovers are sent, so
// LEFTOVERS(daily) has to bear the same name.
constexpr const char* List = "daily";  // with {day}
// The only kind of task that the client may declare finished by itself; requests for other kinds
// are dropped without an answer.
constexpr int DoneByGoing = 1;

Task taskOf(Row row) { return {List, row->Attribute("Id"), row->Attribute("Count"), row->IntAttribute("Goal", 1)}; }

// Starts the list anew if its day is over, and returns true just that once. The old day is copied
// first; a player without one has no yesterday and gets no letter. The leftovers have to be sent
// before the list begins anew, since they are worked out from the progress in it.
bool hasNewDay(Client& client) {
    const Json::Value day = client.player()[List]["day"];
    if (day == dayOf(client.server)) return false;
    if (!day.isNull()) sendLeft(client, List);
    sample::begin(client, List);
    return hasNewDay(client.server, client.player()[List]);
}

AchievementTask taskEntry(Client& client, Row row) {
    return reached(client, taskOf(row)).as<AchievementTask>(row->IntAttribute("Id"));
}

void tell(Client& client) {
    // The day is checked before any progress is read, so that yesterday's progress isn't shown as
    // today's.
    hasNewDay(client);
    Filled<MSG_RESP_ACTIVETASKINFO> told;
    for (Row row : sample::table("ActiveTask")) told->tasks(taskEntry(client, row));
    client.send(told);
}

// What the tasks ask and give, five in a message.
void describe(Client& client) {
    constexpr int AtOnce = 5;
    Filled<MSG_RESP_ACTIVETASKCOMMENT> page;
    for (Row row : sample::table("ActiveTask")) {
        std::map<int, i32> rewards;
        // Kinds that a reward doesn't name read as 0 from the map below. If a kind came twice, its
        // last amount would stand.
        for (const sample::Goods& goods : sample::goods(row->Attribute("Reward"))) rewards[goods.kind] = goods.amount;
        MSG_RESP_ACTIVETASKCOMMENT_TEMP task{.goal = row->UnsignedAttribute("Goal", 1),
                                             .credit = rewards[GoodsKind::Credit],
                                             .heroClips = rewards[GoodsKind::HeroClips],
                                             .honour = rewards[GoodsKind::Honour],
                                             .order = u8(row->IntAttribute("Order")),
                                             .id = u8(row->IntAttribute("Id")),
                                             .kind = E_ActiveTask(row->IntAttribute("Kind")),
                                             .blueEssence = rewards[GoodsKind::BlueEssence],
                                             .redEssence = rewards[GoodsKind::RedEssence]};
        // One byte less than the field is copied. The rest of the entry is zero from its
        // initialisation, so a text that is cut off still ends with a zero.
        sample::translated(client, row->Attribute("Text")).copy(task.text, sizeof task.text - 1);
        page->comments(task);
        if (page->count < AtOnce) continue;
        client.send(page);
        page = {};
    }
    // Sends the remainder: 12 tasks go out as 5, 5 and 2, while 10 tasks leave an empty page that
    // isn't sent.
    if (page->count) client.send(page);
}

void tellOne(Client& client, Row row) {
    client.send(Filled<MSG_RESP_UPDATEACTIVETASK>({.task = taskEntry(client, row)}));
}

Row rowOf(int task) { return sample::findRow(sample::table("ActiveTask"), task); }

}  // namespace

LEFTOVERS(daily, "Daily rewards") {
    // Only rewards that were earned but not fetched are added; unfinished tasks leave nothing.
    for (Row row : sample::table("ActiveTask"))
        if (reached(client, taskOf(row)).isClaimable()) left += row->Attribute("Reward");
}

ENTER(dailyTasks) {
    describe(client);
    tell(client);
}

TICK(dailyTasks) {
    // Without a day the list hasn't been begun yet; entering the game does that, not the tick.
    if (client.player()[List].isMember("day") && hasNewDay(client)) tell(client);
}

HEARS(dailyTasks) {
    for (Row row : sample::table("ActiveTask"))
        if (hasChanged(client, taskOf(row))) tellOne(client, row);
}

ANSWER(MSG_REQUEST_GAINACTIVETASKAWARD) {
    Row row = rowOf(request.task);
    if (!row) return;
    claim(client, taskOf(row), sample::goods(row->Attribute("Reward")));
    // The task is sent back whether or not the claim went through, so the client shows the state
    // that the server has.
    tellOne(client, row);
}

ANSWER(MSG_REQUEST_COMPLETEACTIVETASK) {
    Row row = rowOf(request.task);
    if (!row || row->IntAttribute("Kind") != DoneByGoing) return;
    finish(client, taskOf(row));
    tellOne(client, row);
}
