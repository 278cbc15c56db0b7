// Halls of fame for the best players of three rankings, and the announcements about them.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"

// Celebrity_Kinds is the number of rankings, not a ranking.
enum TYPE_CELEBRITY : u8 { Celebrity_Power, Celebrity_Racing, Celebrity_TopRace, Celebrity_Kinds };

// Takes 232 bytes, the last 4 of them for the head. Three from offset 16 fill the 712 bytes of the
// info record, and one from offset 32 fills the 264 of the worship answer, so a changed field here
// breaks both.
struct WIRE Celebrity {
    i64 user;
    char name[68];
    u32 value;  // the value by which the ranking sorts
    u8 place, display;
    u8 unnamed82[2];
    std::array<u8, 144> heroes;  // the player's line-up
    HeadInfo head;
    std::string Name() const { return PlainText(TextOf(name)); }
};

union MSG_RESP_CELEBRITY_INFO {
    RECORD(712, 1773);
    AT(4, u8 count, type);
    LIST(16, Celebrity, 3, celebrities, count);
};

union MSG_RESP_WORSHIP_CELEBRITY {
    RECORD(264, 1775);
    AT(4, u8 result, type);
    AT(16, i64 user);
    AT(32, Celebrity celebrity);
};

union MSG_RESP_SET_CELEBRITY_HERO {
    RECORD(160, 1777);
    AT(4, u8 result, display, type);
    AT(8, i64 user; std::array<u8, 144> heroes);
};

struct WIRE CelebrityBulletin {
    u8 unnamed0[16];
    char name[32];
    u16 number, kind;
    u8 unnamed52[12];
    std::string Name() const { return PlainText(TextOf(name)); }
};

union MSG_RESP_CELEBRITY_GMBULLETIN {
    RECORD(1024, 613);
    AT(4, i32 count);
    // The list starts at offset 0, so the first entry lies over the count. Its 16 unnamed bytes
    // cover that part, and its name begins behind it. Sixteen entries of 64 bytes fill the 1024.
    LIST(0, CelebrityBulletin, 16, bulletins, count);
};

void RequestCelebrityInfo();
void RequestWorshipCelebrity(i64 user, TYPE_CELEBRITY type);
void RequestSetCelebrityHero(TYPE_CELEBRITY type, const std::vector<u16>& heroes);

union MSG_REQUEST_WORSHIPCELEBRITY {
    RECORD(25, 1774);
    AT(8, u64 me; i64 user; TYPE_CELEBRITY type);
};

union MSG_REQUEST_SETCELEBRITYHERO {
    RECORD(30, 1776);
    AT(8, u64 me; u8 count; TYPE_CELEBRITY type);
    LIST(18, u16, 6, heroes, count);
};
