// What Funds for heroes pay for deeds, and what holidays give away.
#include "sample/server/Table.h"
#include "tests/economy/Habits.h"

using sample::Message;

HABIT(heroFunds) {
    constexpr u32 Claim = 1;
    bool hasClaimed = false;
    for (u8 fund : {1, 2}) hasClaimed |= asks(client, Message(1992, 13).set<u32>(8, Claim).set<u8>(12, fund));
    return hasClaimed;
}

HABIT(holidays) {
    bool hasTaken = false;
    for (sample::Row row : sample::table("Holidays"))
        hasTaken |= asks(client, Message(6107, 9).set<u8>(8, u8(sample::number(row, "Id"))));
    return hasTaken;
}
