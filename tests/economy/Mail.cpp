/*
 * Two daily habits: asking for the letters, and worshipping the user at the top of the first
 * ranking, which mustn't be empty.
 */
#include "Classes/Net/NetCenter/CelebrityHandler.h"
#include "sample/server/Rankings.h"
#include "tests/economy/Habits.h"

using sample::Filled;
using sample::Message;

HABIT(letters) { return asks(client, Message(1132, 9)); }

HABIT(celebrities) {
    const auto best = sample::rankings().at(0)(client, {});
    return asks(client, Filled<MSG_REQUEST_WORSHIPCELEBRITY>({.user = i64(best.front().user)}));
}
