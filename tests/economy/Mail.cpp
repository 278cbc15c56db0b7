#include "sample/server/Rankings.h"
#include "tests/economy/Habits.h"

using sample::Message;

HABIT(letters) { return asks(client, Message(1132, 9)); }

HABIT(celebrities) {
    const auto best = sample::rankings().at(0)(client, Message(1010, 32));
    return asks(client, Message(1774, 25).set<i64>(16, best.front().user));
}
