/*
 * Claims the rewards of tasks 1 to 8 first and that of the current chapter last, and tells whether
 * one of the claims succeeded.
 */
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "tests/economy/Habits.h"

using sample::Filled;
using sample::Message;

HABIT(mainTasks) {
    constexpr int MostTasks = 8;
    bool any = false;
    for (int task = 1; task <= MostTasks; ++task) any |= asks(client, Filled<MSG_REQUEST_MAINTASKAWARD>({.id = task}));
    // A player without a kept chapter reads as 0 and is treated as being in chapter 1.
    const int chapter = std::max(client.player()["mainTasks"]["chapter"].asInt(), 1);
    // The request stands before any, or a successful task would keep the chapter from being
    // claimed.
    return asks(client, Filled<MSG_REQUEST_MAINTASKAWARD>({.id = chapter, .kind = 1})) || any;
}
