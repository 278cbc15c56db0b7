#include "tests/economy/Habits.h"

using sample::Message;

// Whichever of the three events has its turn: takes the free waterings or strikes, then those that battles have earned.
HABIT(worldTree) {
    const u8 turn = u8(client.player()["worldTree"]["variant"].asUInt());
    if (!turn) return asks(client, Message(6053, 24).set<u8>(21, 149));
    const Message once = Message(6501, 66).set<u8>(17, turn);
    return asks(client, once) || asks(client, Message(once).set<u8>(16, 1));
}
