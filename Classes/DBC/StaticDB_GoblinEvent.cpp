/*
 * Loads what goblins offer, how many events go with a number of building queues, and the two
 * numbers from which the price of time is worked out.
 */
#include "Classes/DBC/StaticDB_GoblinEvent.h"

#include "Classes/DBC/Table.h"

struct T_GoblinEventNumInfo {
    u8 threshold, count;
};

static Table<&T_GoblinEvent::ListId> s_events;
static std::vector<T_GoblinEventNumInfo> s_counts;
static u32 s_secondsPerCredit = 1, s_leastCredit = 0;

static DataFile _loadGoblinEventInfo("kq_data/GoblinEvent.xml", [](XmlRow root) {
    s_counts = root("GoblinEvent").of(2);
    const std::vector<i32> price = root("SpeedUpCash");
    // At least 1, because GoblinTimeExchange divides by it.
    if (price.size() == 2) s_secondsPerCredit = std::max(price[0], 1), s_leastCredit = price[1];
    s_events.read(root);
});

const T_GoblinEvent* StaticDB::GetGoblinEventInfo(u16 id) { return _loadGoblinEventInfo(s_events)[id]; }

u8 StaticDB::GetGoblinEventNum(int buildingQueues) {
    u8 most = 0;
    // The entries may be in any order; if no threshold is reached, the result is 0.
    for (const T_GoblinEventNumInfo& entry : s_counts)
        if (entry.threshold <= buildingQueues) most = std::max(most, entry.count);
    return most;
}

int StaticDB::GoblinTimeExchange(int seconds) {
    // Adding almost 1 rounds up: with 60 seconds per credit and a least credit of 5, 90 seconds
    // give 5 + 1.5 + 0.9999, cut to 7.
    return int(float(s_leastCredit) + (float(seconds) / float(s_secondsPerCredit) + 0.9999f));
}
