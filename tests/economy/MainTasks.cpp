#include "tests/economy/Habits.h"

using sample::Message;

HABIT(mainTasks) {
    bool any = false;
    const Json::Value progress = client.player()["mainTasks"]["progress"];
    for (const std::string& task : progress.getMemberNames())
        any |= asks(client, Message(1746, 13).set<i32>(8, std::stoi(task)));
    return asks(client, Message(1746, 13).set<u8>(12, 1)) || any;
}
