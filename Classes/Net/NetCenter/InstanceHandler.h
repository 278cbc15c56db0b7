// Attackers of the player's city, with what they bring along.
#pragma once
#include "Classes/Logic/Game/GameInstanceManager.h"

union MSG_RESP_INSTANCE_HERO {
    RECORD(1024, 1833);
    AT(5, u8 wave, continues, count);
    // The list starts at 8 and may fill the message: 1016 bytes for 127 heroes leave 8 bytes for
    // each.
    LIST(8, InstanceHero, 127, heroes, count);
};

union MSG_RESP_INSTANCE_PET {
    RECORD(1024, 1858);
    AT(5, u8 count);
    LIST(6, InstancePet, 84, pets, count);
};

union MSG_RESP_INSTANCE_SOLDIER {
    RECORD(1024, 1832);
    AT(5, u8 wave, more, count);
    LIST(8, InstanceSoldiers, 254, soldiers, count);
};

union MSG_RESP_HERO_INVADE_HERO {
    RECORD(1024, 1847);
    // Takes 10 bytes, so 101 of them end at 8 + 101 * 10 = 1018, within the 1024 of the message.
    struct WIRE Invader {
        u8 id, group;
        u16 baseId, level, skillLevel, talent;
    };
    AT(4, u8 result);
    AT(6, u16 count);
    LIST(8, Invader, 101, heroes, count);
};
