#include "tests/economy/Habits.h"

using sample::Message;

// Digs while there are picks, and claims the rewards for many digs.
HABIT(mineCave) {
    constexpr u8 Cave = 172;
    const auto dig = [&](u16 digs, bool isFree) {
        return asks(client, Message(6521, 24).set<u16>(20, digs).set<u8>(22, Cave).set<u8>(23, isFree));
    };
    bool hasDug = dig(1, true);
    while (dig(10, false)) hasDug = true;
    asks(client, Message(6524, 24).set<u8>(20, Cave));
    return hasDug;
}
