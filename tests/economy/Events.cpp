// Habits at the Well of Fates and against the Hollow King.
#include "Classes/Net/NetCenter/ActivityBossHandler.h"
#include "Classes/Net/Operation.h"
#include "tests/economy/Habits.h"

using sample::Filled;
using sample::Message;

// Prays with the highest kind of dice below 20 that the player holds.
HABIT(prayers) {
    constexpr u32 Pray = 31;
    // A player without dice has null here, which gives an empty list and leaves best at 0, so
    // nothing is asked.
    const Json::Value dice = client.player()["fateDice"]["held"];
    int best = 0;
    for (const std::string& kind : dice.isNull() ? Json::Value::Members{} : dice.getMemberNames())
        if (std::stoi(kind) < 20 && dice[kind].asInt()) best = std::max(best, std::stoi(kind));
    return best && asks(client, Filled<MSG_REQUEST_OPERATION>({.operation = Pray, .numbers = {best}}));
}

HABIT(strikes) { return asks(client, Filled<MSG_REQUEST_ACBOSSCONSUME>({.activity = 90})); }
