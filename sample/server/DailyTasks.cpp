// The tasks of the day. They begin anew at midnight.
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Row;
using sample::Task;

namespace {

constexpr const char* List = "daily";  // with {day}
constexpr int DoneByGoing = 1;

Task taskOf(Row row) { return {List, row->Attribute("Id"), row->Attribute("Count"), row->IntAttribute("Goal", 1)}; }

bool hasNewDay(Client& client) {
    if (client.player()[List]["day"] == dayOf(client.server)) return false;
    sample::begin(client, List);
    return hasNewDay(client.server, client.player()[List]);
}

void tell(Client& client) {
    hasNewDay(client);
    Message message(1907, 1024);
    int count = 0;
    for (Row row : sample::table("ActiveTask"))
        put(message, 16 + 8 * count++, reached(client, taskOf(row)), row->IntAttribute("Id"));
    client.send(message.set<i32>(4, count));
}

// What they ask and give, five in a message.
void describe(Client& client) {
    constexpr int AtOnce = 5, Size = 200;
    constexpr std::pair<int, size_t> Rewards[] = {{10, 132}, {4, 136}, {3, 140}, {8, 148}, {7, 152}};  // after the text
    Message message(1910, 1008);
    int count = 0;
    const auto send = [&] {
        if (count) client.send(message.set<i32>(4, count));
        message = Message(1910, 1008);
        count = 0;
    };
    for (Row row : sample::table("ActiveTask")) {
        const size_t at = 8 + Size * count++ + 32;
        message.text(at, 127, row->Attribute("Text")).set<u32>(at + 128, row->UnsignedAttribute("Goal", 1));
        for (const sample::Goods& goods : sample::goods(row->Attribute("Reward")))
            for (const auto& [kind, offset] : Rewards)
                if (kind == goods.kind) message.set<i32>(at + offset, goods.amount);
        message.set<u8>(at + 145, u8(row->IntAttribute("Order"))).set<u8>(at + 146, u8(row->IntAttribute("Id")));
        message.set<u8>(at + 147, u8(row->IntAttribute("Kind")));
        if (count == AtOnce) send();
    }
    send();
}

void tellOne(Client& client, Row row) {
    Message message(1909, 12);
    put(message, 4, reached(client, taskOf(row)), row->IntAttribute("Id"));
    client.send(message);
}

Row asked(const Message& request) { return sample::findRow(sample::table("ActiveTask"), request.get<i32>(8)); }

}  // namespace

ENTER(dailyTasks) {
    describe(client);
    tell(client);
}

TICK(dailyTasks) {
    if (client.player()[List].isMember("day") && hasNewDay(client)) tell(client);
}

HEARS(dailyTasks) {
    for (Row row : sample::table("ActiveTask"))
        if (hasChanged(client, taskOf(row))) tellOne(client, row);
}

ANSWER(1908) {
    Row row = asked(request);
    if (!row) return;
    claim(client, taskOf(row), sample::goods(row->Attribute("Reward")));
    tellOne(client, row);
}

ANSWER(1911) {
    Row row = asked(request);
    if (!row || row->IntAttribute("Kind") != DoneByGoing) return;
    finish(client, taskOf(row));
    tellOne(client, row);
}
