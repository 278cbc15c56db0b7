// Habits at the Well of Fates and against the Hollow King.
#include "tests/economy/Habits.h"

using sample::Message;

HABIT(prayers) {
    constexpr u32 Pray = 31;
    const Json::Value dice = client.player()["fateDice"]["held"];
    int best = 0;
    for (const std::string& kind : dice.isNull() ? Json::Value::Members{} : dice.getMemberNames())
        if (std::stoi(kind) < 20 && dice[kind].asInt()) best = std::max(best, std::stoi(kind));
    return best && asks(client, Message(1072, 40).set<u32>(16, Pray).set<i32>(20, best));
}

HABIT(strikes) { return asks(client, Message(6123, 28).set<u8>(20, 90)); }
