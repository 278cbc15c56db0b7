#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

// A reward as the messages of events carry it.
struct WIRE EventReward {
    u16 amount, id, filler;
    u8 kind, filler2;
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
