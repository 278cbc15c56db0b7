#include "tests/economy/Habits.h"

using sample::Message;

// Slides the dragons round and round while they have strength, and claims what that has earned.
HABIT(dragons) {
    constexpr u8 Ways[] = {1, 4, 1, 4, 2, 3};
    bool hasMoved = false;
    for (u8 way : Ways) hasMoved |= asks(client, Message(6567, 24).set<u8>(16, way));
    asks(client, Message(6571, 9).set<u8>(8, 1));
    asks(client, Message(6568, 8));
    for (u8 achievement = 1; achievement < 15; ++achievement) asks(client, Message(6570, 9).set<u8>(8, achievement));
    return hasMoved;
}
