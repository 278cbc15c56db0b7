// A new player's first seven days: each opens tasks and offers of its own, and all tasks together fill boxes.
#include "Classes/Net/NetCenter/SevenDayHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Task;

namespace {

constexpr const char* List = "sevenDays";  // with {start: midnight before the first day, boxes: [taken], isOver}
constexpr i64 Day = 86400;
// Boxes and Offers are no counts: Boxes is the TypeID of the table list that holds the boxes, and
// Offers is the DailyType of rows that are paid for.
constexpr int Days = 7, Boxes = 8, Offers = 4;
enum E_Claim { Claim_Task = 1, Claim_Box = 2 };

// The first call fixes the start, so even asking for the day begins the week. Days turn at
// midnight, not 24 hours after that call: with a first call at second 200000 the start is 172800,
// and at 260000 it is already day 2.
int dayOf(Client& client) {
    Json::Value& start = client.player()[List]["start"];
    if (start.isNull()) start = Json::Int64(client.server.now() / Day * Day);
    return int((client.server.now() - start.asInt64()) / Day) + 1;
}

u32 secondsLeft(Client& client) { return u32(Day - client.server.now() % Day); }

bool isOffer(Row row) { return row->IntAttribute("DailyType") == Offers; }

// A day's tasks count from the beginning, but can't be claimed before that day has come.
Task taskOf(Row row) {
    // An offer gets the goal "level:1" in place of the table's Count; what it asks of the player
    // is the price, which claimTask takes.
    return {List, row->Attribute("TaskId"), isOffer(row) ? "level:1" : row->Attribute("Count"),
            row->IntAttribute("TaskNum1", 1)};
}

std::vector<Goods> itemsOf(Row row) {  // "item,amount;item,amount"
    std::vector<Goods> items;
    std::istringstream entries(row->Attribute("TaskReward"));
    Goods item{GoodsKind::Item, 0, 0};
    // An entry that lacks one of its two numbers is skipped. The item can be reused, because a
    // full match overwrites both of its fields.
    for (std::string entry; std::getline(entries, entry, ';');)
        if (sscanf(entry.c_str(), "%d,%d", &item.id, &item.amount) == 2) items.push_back(item);
    return items;
}

// Passes the row and its list's TypeID, which the callers take as the day that opens the task. The
// boxes are left out, as their TypeID of 8 is no day.
template <class F>
void forEachTask(F visit) {
    for (Row list : sample::table("NoodGuide"))
        if (const int type = list->IntAttribute("TypeID"); type != Boxes)
            for (Row row : list) visit(row, type);
}

int finished(Client& client) { return int(client.player()[List]["taken"].size()); }

AchievementTask taskEntry(Client& client, Row row) {
    return reached(client, taskOf(row)).as<AchievementTask>(row->IntAttribute("TaskId"));
}

template <class Record>
void listBoxes(Client& client, Record& told) {
    for (const Json::Value& box : client.player()[List]["boxes"]) told.boxes.at(told.boxCount++) = u8(box.asInt());
}

void tell(Client& client) {
    const int today = dayOf(client);
    // After the week the day stays at 7 and isOpen tells that it is over: on day 9 the message
    // says day 7, not open.
    Filled<MSG_RESP_TARGETTASKINFO> told({.day = std::min(today, Days)});
    told->seconds = secondsLeft(client);
    told->isOpen = today <= Days;
    told->finished = finished(client);
    listBoxes(client, *told);
    forEachTask([&](Row row, int day) {
        if (day <= today) told->tasks(taskEntry(client, row));
    });
    client.send(told);
}

// Returns whether the task was claimed. The entry is filled in for a refused claim too, but stays
// as it was if the id is unknown or its day hasn't come.
bool claimTask(Client& client, int id, MSG_RESP_GAINTARGETTASKAWARD& answer) {
    bool isDone = false;
    forEachTask([&](Row row, int day) {
        if (row->IntAttribute("TaskId") != id || day > dayOf(client)) return;
        const Task task = taskOf(row);
        const int price = isOffer(row) ? row->IntAttribute("TaskNum2") : 0;
        // The order matters: an offer is charged only once it is known to be claimable. Ordinary
        // tasks go through the same call with a price of 0.
        if (reached(client, task).isClaimable() && pay(client, sample::Credit, price, false)) {
            isDone = claim(client, task, itemsOf(row));
        }
        // Read after the claim, so that the client sees the task's new state.
        answer.entry = taskEntry(client, row);
    });
    return isDone;
}

bool claimBox(Client& client, int id) {
    Row list = sample::findRow(sample::table("NoodGuide"), Boxes, "TypeID"), box = sample::findRow(list, id, "TaskId");
    Json::Value& taken = client.player()[List]["boxes"];
    // The box must exist before its TaskNum1 is read. That number is how many tasks have to be
    // finished: a box with 10 is refused at 9.
    if (!box || std::ranges::count(taken, Json::Value(id)) || finished(client) < box->IntAttribute("TaskNum1"))
        return false;
    taken.append(id);
    give(client, itemsOf(box));
    return true;
}

}  // namespace

LEFTOVERS(sevenDays, "First week") {
    // Counts as if the player had claimed all that he could, so boxes that this would have filled
    // are added too: with 18 claimed and 3 claimable tasks, a box that needs 20 is included.
    // Offers stay out, since they would have to be paid for.
    int done = finished(client);
    forEachTask([&](Row row, int) {
        if (isOffer(row) || !reached(client, taskOf(row)).isClaimable()) return;
        left += itemsOf(row);
        ++done;
    });
    const Json::Value& taken = client.player()[List]["boxes"];
    for (Row box : sample::findRow(sample::table("NoodGuide"), Boxes, "TypeID"))
        if (done >= box->IntAttribute("TaskNum1") &&
            !std::ranges::count(taken, Json::Value(box->IntAttribute("TaskId"))))
            left += itemsOf(box);
}

TICK(sevenDays) {
    Json::Value& isOver = client.player()[List]["isOver"];  // null until he is greeted, which is after the first tick
    if (!isOver.isBool() || isOver.asBool() || dayOf(client) <= Days) return;
    // Set before sending, so that later ticks return early and the leftovers go out once.
    isOver = true;
    sendLeft(client, List);
}

ENTER(sevenDays) {
    Json::Value& isOver = client.player()[List]["isOver"];
    // For a new player dayOf gives 1, so this becomes false and TICK may later close the week.
    // True keeps TICK from sending anything for a week that had ended before.
    if (isOver.isNull()) isOver = dayOf(client) > Days;  // an older world: that week is long gone
    tell(client);
}
ANSWER(1968) { tell(client); }

HEARS(sevenDays) {
    const int today = dayOf(client);
    if (today > Days) return;
    Filled<MSG_RESP_UPDATETARGETTASK> told({.day = today, .seconds = secondsLeft(client)});
    forEachTask([&](Row row, int day) {
        // The day is compared first, so hasChanged isn't asked about tasks of days to come.
        if (day <= today && hasChanged(client, taskOf(row))) told->tasks(taskEntry(client, row));
    });
    if (told->count) client.send(told);
}

ANSWER(MSG_REQUEST_GAINTARGETTASKAWARD) {
    const int kind = request.kind, id = request.id, today = dayOf(client);
    Filled<MSG_RESP_GAINTARGETTASKAWARD> answer(
        {.day = std::min(today, Days), .seconds = secondsLeft(client), .kind = u8(kind), .task = u8(id)});
    // After the seventh day neither claim is tried. A kind other than Claim_Box is handled as a
    // task.
    const bool done = today <= Days && (kind == Claim_Box ? claimBox(client, id) : claimTask(client, id, *answer));
    answer->result = done ? 0 : 2;
    // Filled in after the claim, so the count and the boxes include what was just taken.
    answer->finished = finished(client);
    answer->isOpen = today <= Days;
    listBoxes(client, *answer);
    client.send(answer);
}
