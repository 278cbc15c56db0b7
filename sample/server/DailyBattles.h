#pragma once
#include "sample/server/Server.h"

namespace sample {

// A mode's battles of the day. Those that are bought besides come last, and stay until they are fought.
struct DailyBattles {
    Json::Value &fought, &bought;  // fought: today; bought: not fought yet
    int aDay;
    int left() const { return std::max(aDay - fought.asInt(), 0) + bought.asInt(); }
    void fight() { fought.asInt() < aDay ? addTo(fought) : addTo(bought, -1); }
};

}  // namespace sample
