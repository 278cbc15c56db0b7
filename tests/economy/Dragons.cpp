#include "Classes/Net/NetCenter/EvolutionHandler.h"
#include "tests/economy/Habits.h"

using sample::Filled;
using sample::Message;

// Slides the dragons round and round while they have strength, and claims what that has earned.
HABIT(dragons) {
    constexpr u8 Ways[] = {1, 4, 1, 4, 2, 3};
    bool hasMoved = false;
    for (u8 way : Ways) hasMoved |= asks(client, Filled<MSG_REQUEST_EVOLUTIONGAMEOPERATE>({.operation = way}));
    asks(client, Filled<MSG_REQUEST_EVOLUTIONBUYGIFT>({.gift = 1}));
    asks(client, Message(6568, 8));
    for (u8 achievement = 1; achievement < 15; ++achievement)
        asks(client, Filled<MSG_REQUEST_EVOLUTIONACHIEVE>({.achievement = achievement}));
    return hasMoved;
}
