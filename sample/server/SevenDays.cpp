// A new player's first seven days: each opens tasks and offers of its own, and all tasks together fill boxes.
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;
using sample::Task;

namespace {

constexpr const char* List = "sevenDays";  // with {start: midnight before the first day, boxes: [taken]}
constexpr i64 Day = 86400;
constexpr int Days = 7, Boxes = 8, Offers = 4;
enum E_Claim { Claim_Task = 1, Claim_Box = 2 };

int dayOf(Client& client) {
    Json::Value& start = client.player()[List]["start"];
    if (start.isNull()) start = Json::Int64(client.server.now() / Day * Day);
    return int((client.server.now() - start.asInt64()) / Day) + 1;
}

u32 secondsLeft(Client& client) { return u32(Day - client.server.now() % Day); }

bool isOffer(Row row) { return row->IntAttribute("DailyType") == Offers; }

// What a day asks counts from the beginning, but can't be claimed before it has come.
Task taskOf(Row row) {
    return {List, row->Attribute("TaskId"), isOffer(row) ? "level:1" : row->Attribute("Count"), row->IntAttribute("TaskNum1", 1)};
}

std::vector<Goods> itemsOf(Row row) {  // "item,amount;item,amount"
    std::vector<Goods> items;
    std::istringstream entries(row->Attribute("TaskReward"));
    Goods item{sample::ItemGoods, 0, 0};
    for (std::string entry; std::getline(entries, entry, ';');)
        if (sscanf(entry.c_str(), "%d,%d", &item.id, &item.amount) == 2) items.push_back(item);
    return items;
}

template <class F>
void forEachTask(F visit) {
    for (Row list : sample::table("NoodGuide"))
        if (const int type = list->IntAttribute("TypeID"); type != Boxes)
            for (Row row : list) visit(row, type);
}

int finished(Client& client) { return int(client.player()[List]["taken"].size()); }

u8 putBoxes(Client& client, Message& message, size_t at) {
    u8 count = 0;
    for (const Json::Value& box : client.player()[List]["boxes"]) message.set<u8>(at + count++, u8(box.asInt()));
    return count;
}

void tell(Client& client) {
    Message message(1945, 1024);
    const int today = dayOf(client);
    u8 count = 0;
    forEachTask([&](Row row, int day) {
        if (day <= today) put(message, 40 + 8 * count++, reached(client, taskOf(row)), row->IntAttribute("TaskId"));
    });
    message.set<i32>(4, std::min(today, Days)).set<u32>(16, secondsLeft(client)).set<u8>(20, today <= Days);
    message.set<u8>(23, count).set<i32>(24, finished(client)).set<u8>(38, putBoxes(client, message, 28));
    client.send(message);
}

bool claimTask(Client& client, int id, Message& answer) {
    bool isDone = false;
    forEachTask([&](Row row, int day) {
        if (row->IntAttribute("TaskId") != id || day > dayOf(client)) return;
        const Task task = taskOf(row);
        const int price = isOffer(row) ? row->IntAttribute("TaskNum2") : 0;
        if (reached(client, task).isClaimable() && pay(client, sample::Credit, price, false)) {
            isDone = claim(client, task, itemsOf(row));
        }
        put(answer, 32, reached(client, task), id);
    });
    return isDone;
}

bool claimBox(Client& client, int id) {
    Row list = sample::findRow(sample::table("NoodGuide"), Boxes, "TypeID"), box = sample::findRow(list, id, "TaskId");
    Json::Value& taken = client.player()[List]["boxes"];
    if (!box || std::ranges::count(taken, Json::Value(id)) || finished(client) < box->IntAttribute("TaskNum1")) return false;
    taken.append(id);
    give(client, itemsOf(box));
    return true;
}

}  // namespace

ENTER(sevenDays) { tell(client); }
ANSWER(1968) { tell(client); }

HEARS(sevenDays) {
    const int today = dayOf(client);
    if (today > Days) return;
    Message message(1946, 1024);
    u8 changed = 0;
    forEachTask([&](Row row, int day) {
        if (day <= today && hasChanged(client, taskOf(row)))
            put(message, 16 + 8 * changed++, reached(client, taskOf(row)), row->IntAttribute("TaskId"));
    });
    if (changed) client.send(message.set<i32>(4, today).set<u32>(8, secondsLeft(client)).set<u8>(14, changed));
}

ANSWER(1947) {
    const int kind = request.get<u8>(8), id = request.get<u8>(9), today = dayOf(client);
    Message answer(1948, 41);
    const bool done = today <= Days && (kind == Claim_Box ? claimBox(client, id) : claimTask(client, id, answer));
    answer.set<i32>(4, std::min(today, Days)).set<u32>(8, secondsLeft(client)).set<i32>(12, finished(client));
    answer.set<u8>(26, putBoxes(client, answer, 16)).set<u8>(27, done ? 0 : 2).set<u8>(28, u8(kind)).set<u8>(29, u8(id));
    client.send(answer.set<u8>(40, today <= Days));
}
