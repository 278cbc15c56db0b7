#include "tests/economy/Habits.h"

using sample::Message;

HABIT(mainTasks) {
    constexpr int MostTasks = 8;
    bool any = false;
    for (int task = 1; task <= MostTasks; ++task) any |= asks(client, Message(1746, 13).set<i32>(8, task));
    const int chapter = std::max(client.player()["mainTasks"]["chapter"].asInt(), 1);
    return asks(client, Message(1746, 13).set<i32>(8, chapter).set<u8>(12, 1)) || any;
}
