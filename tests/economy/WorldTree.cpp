#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/WorldTreeHandler.h"
#include "tests/economy/Habits.h"

using sample::Filled;
using sample::Message;

// Whichever of the three events has its turn: takes the free waterings or strikes, then those that battles have earned.
HABIT(worldTree) {
    const u8 turn = u8(client.player()["worldTree"]["variant"].asUInt());
    if (!turn) return asks(client, Filled<MSG_REQUEST_ACTAG>({.activity = 149}));
    const Message once = Filled<MSG_REQUEST_WORLDTREEPOUR>({.mode = u8(turn)});
    return asks(client, once) || asks(client, Message(once).set<u8>(16, 1));
}
