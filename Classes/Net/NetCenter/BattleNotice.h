// Opponents who have attacked the player lately.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"

struct WIRE BattleNotice {
    std::array<char, 32> name;
    i32 power;
    i32 secondsAgo;
    i64 user;
    HeadInfo head;
    u8 filler[4];

    // Compares the filler bytes too, so two notices that look alike can be unequal.
    bool operator==(const BattleNotice&) const = default;
    std::string Name() const { return PlainText(TextOf(name)); }
};

// Ten notices of 56 bytes reach the end: 8 + 10 * 56 = 568.
union MSG_RESP_BATTLEEMAILNOTICE {
    RECORD(568, 1114);
    AT(4, i32 count);
    LIST(8, BattleNotice, 10, notices, count);
};
