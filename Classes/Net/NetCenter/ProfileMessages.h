/*
 * Lays out a player's profile and the heroes shown in it, with each hero as 68 raw bytes.
 */
#pragma once
#include "Classes/Net/Record.h"

struct WIRE ProfileHero {
    std::array<u8, 68> bytes;
};

union MSG_RESP_PLAYER_PROFILE {
    /* Has no id of its own; the handler that reads it names 1077. */
    RECORD(440);
    AT(16, std::array<u16, 6> heroIds);
    AT(28, std::array<ProfileHero, 6> heroes);
    AT(436, u8 heroCount);
};

union MSG_RESP_PLAYER_PROFILE_HERO {
    RECORD(428);
    AT(4, u8 result, count);
    LIST(6, u16, 6, heroIds, count);
    LIST(20, ProfileHero, 6, heroes, count);
};
