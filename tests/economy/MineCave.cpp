#include "Classes/Net/NetCenter/MineCaveHandler.h"
#include "tests/economy/Habits.h"

using sample::Filled;
using sample::Message;

// Digs while there are picks, and claims the rewards for many digs.
HABIT(mineCave) {
    constexpr u8 Cave = 172;
    const auto dig = [&](u16 digs, bool isFree) {
        return asks(client,
                    Filled<MSG_REQUEST_MINECAVEDIG>({.digs = u16(digs), .activity = Cave, .isFree = u8(isFree)}));
    };
    bool hasDug = dig(1, true);
    while (dig(10, false)) hasDug = true;
    asks(client, Filled<MSG_REQUEST_MINECAVEREWARD>({.activity = Cave}));
    return hasDug;
}
