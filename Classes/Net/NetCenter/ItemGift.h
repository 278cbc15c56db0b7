/*
 * Lays out what opened gifts gave as a row of lists with room for ten entries each. Every list has
 * its own count, which may stand far from it, so a list must be read with the count that its LIST
 * line names.
 */
#pragma once
#include "Classes/Net/NetCenter/HeroHandler.h"

// The contents of opened gifts. Two messages have this layout.
union MSG_RESP_GETITEM_GIFT {
    struct WIRE ResInfo {
        u16 type, filler;
        i32 amount;
    };
    RECORD(606, 2506, 2522);
    AT(4, u16 gift, left; i16 itemCount, heroCount, resourceCount);
    LIST(14, ItemInfo, 10, items, itemCount);
    LIST(56, MSG_RESP_HEROINFO_TEMPEX, 10, heroes, heroCount);
    LIST(296, ResInfo, 10, resources, resourceCount);
    AT(376, i16 eggCount);
    LIST(378, ItemInfo, 10, eggs, eggCount);
    LIST(418, ItemInfo, 10, souls, soulCount);
    // soulCount stands behind its list, not before it: the souls end at 418 + 10 * 4 = 458.
    AT(458, i16 soulCount, petCount);
    LIST(462, ItemInfo, 10, pets, petCount);
    AT(502, i16 equipCount);
    LIST(504, u16, 10, equipment, equipCount);
    AT(524, u8 chipCount, holyCount);
    LIST(526, ItemInfo, 10, holyChips, chipCount);
    LIST(566, ItemInfo, 10, holies, holyCount);
};
