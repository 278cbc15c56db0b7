#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

// A reward as the messages of events carry it.
struct WIRE EventReward {
    u16 amount, id, number;  // number: what it means is the event's own
    u8 kind, mark;           // mark: likewise
    TypeResInfoBig Reward() const { return {kind, id, amount}; }
    bool operator==(const EventReward&) const = default;
};
static_assert(sizeof(EventReward) == 8);

// Where amounts are larger.
struct WIRE LargeReward {
    i32 amount;
    u16 id;
    u8 kind, filler;
    TypeResInfoBig Reward() const { return {kind, id, amount}; }
};
static_assert(sizeof(LargeReward) == 8);

// The first of a record's rewards, as cells take them: never more than it has room for.
template <class Reward, size_t Room>
std::vector<TypeResInfoBig> FirstRewards(const std::array<Reward, Room>& rewards, size_t count) {
    std::vector<TypeResInfoBig> first;
    for (size_t i = 0; i < std::min(count, Room); ++i) first.push_back(rewards[i].Reward());
    return first;
}

// All that can be won in an event, as it is looked at.
union EventPrizes {
    RECORD(498, 6078, 6089, 6104);
    AT(17, u8 count);
    LIST(18, EventReward, 60, prizes, count);
    std::vector<TypeResInfoBig> Rewards() const {
        std::vector<TypeResInfoBig> all;
        for (const EventReward prize : prizes()) all.push_back(prize.Reward());
        return all;
    }
};
