#pragma once
#include "engine/Std.h"

// A gift that somebody left in a chat. The first players who take it share it.
struct T_SnatchGiftBag {
    i64 sender = 0, id = 0;
    u8 channel = 0;
    bool isTaken = false;  // true: the player has taken a share

    bool IsSame(const T_SnatchGiftBag& other) const {
        return std::tie(sender, id, channel) == std::tie(other.sender, other.id, other.channel);
    }
    bool operator==(const T_SnatchGiftBag&) const = default;
};
