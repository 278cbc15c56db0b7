#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

// A reward in the messages of events.
struct WIRE EventReward {
    u16 amount, id, number;  // number: each event has its own meaning
    u8 kind, mark;           // mark: each event has its own meaning
    TypeResInfoBig Reward() const { return {kind, id, amount}; }
    bool operator==(const EventReward&) const = default;
};
static_assert(sizeof(EventReward) == 8);

// A reward with a larger amount.
struct WIRE LargeReward {
    i32 amount;
    u16 id;
    u8 kind, filler;
    TypeResInfoBig Reward() const { return {kind, id, amount}; }
};
static_assert(sizeof(LargeReward) == 8);

// The first `count` rewards of a record, but never more than the record has room for.
template <class Reward, size_t Room>
std::vector<TypeResInfoBig> FirstRewards(const std::array<Reward, Room>& rewards, size_t count) {
    std::vector<TypeResInfoBig> first;
    for (size_t i = 0; i < std::min(count, Room); ++i) first.push_back(rewards[i].Reward());
    return first;
}

// The list of all rewards that an event can bring.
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
