/*
 * Lays out the messages about hero looks and declares their senders. Lists hold a fixed number of
 * places, of which count tells how many are filled. Requests begin their fields at byte 8, answers
 * at byte 4 or later.
 */
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Net/Record.h"

enum UseSkinMode : int { UseSkin_Wear = 0, UseSkin_Try = 1 };

void RequestHeroSkinUpgrade(int skin);
void RequestHeroSkinExchange(int skin, int count);
void RequestUseHeroSkin(int skinOrItem, UseSkinMode mode, int mark);  // 0: takes the look off

// A look that the player owns.
struct WIRE MSG_RESP_HEROSKIN_TEMP {
    i32 seconds;  // seconds left, if the look is limited
    u16 skin;
    u8 worn, limited;
};

union MSG_RESP_HEROSKIN_INFO {
    RECORD(1024, 3351);
    AT(4, i16 count);
    // 125 looks of 8 bytes from byte 24 fill the record exactly: 24 + 1000 = 1024.
    LIST(24, MSG_RESP_HEROSKIN_TEMP, 125, skins, count);
};

union MSG_RESP_UPDATE_HEROSKIN {
    RECORD(1024, 3356);
    AT(4, u8 operation, count);  // operation 2: these looks are gone
    // Starting at byte 8 leaves room for two more looks than the full list has: 8 + 127 * 8 =
    // 1024.
    LIST(8, MSG_RESP_HEROSKIN_TEMP, 127, skins, count);
};

struct WIRE HeroLook {
    u16 hero, look;  // look: a hero of the hero table
};

union MSG_RESP_UPDATE_HEROIDVIASKIN {
    RECORD(1016, 3357);
    AT(4, u8 count);
    LIST(6, HeroLook, 252, heroes, count);
};

union MSG_RESP_HEROSKIN_EXCHANGE {
    RECORD(8, 3353);
    AT(7, u8 refused);
};

union MSG_RESP_USE_HEROSKIN {
    RECORD(6, 3355);
    AT(4, u8 result, result2);
};

union MSG_RESP_NEW_HEROSKINUP {
    RECORD(8, 2165);
    AT(4, u16 skin; u8 result, level);
};

union MSG_RESP_NEW_HEROSKINUP_INFO {
    RECORD(1024, 2166);
    AT(4, u16 count, isLast);
    // Decides who receives the levels: the user's own looks or the chosen player.
    AT(16, i64 owner);
    LIST(24, HeroSkinLvlInfo, 250, skins, count);
};

union MSG_REQUEST_HEROSKINUPGRADE {
    RECORD(10, 2164);
    AT(8, u16 skin);
};

union MSG_REQUEST_HEROSKINEXCHANGE {
    RECORD(11, 3352);
    AT(8, u16 skin; u8 count);
};

union MSG_REQUEST_USEHEROSKIN {
    RECORD(14, 3354);
    // filler9 takes byte 9, so skinOrItem starts at byte 10 and mark ends the record at 14.
    AT(8, u8 mode, filler9; u16 skinOrItem, mark);
};
