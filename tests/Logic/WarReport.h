#pragma once
#include "sample/server/Referee.h"
#include "tests/support/Game.h"

// One side of a battle of the War of Alliances, as the server tells it to whoever watches its report.
inline sample::Message WarReport(bool attacks, int level) {
    constexpr size_t First = 56, Size = 96;
    sample::Message message(4355, 640);
    for (size_t i = 0; i < 2; ++i) {
        const std::string hero = sample::monster(17, int(i) + 1, level, 1, int(i) + 1);
        message.bytes().replace(First + Size * i, 26, hero, 0, 26);
        message.set<u16>(First + Size * i + 2, 100);  // the hero's strength
    }
    message.set<u32>(4, 5).set<i64>(16, 9002).set<u8>(633, 1).set<u8>(634, 2);
    return message.set<u8>(638, attacks).set<u8>(639, !attacks);
}
