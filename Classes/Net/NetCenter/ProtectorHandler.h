// The protectors of the heroes' camps, and the camps' stars.
#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Net/Record.h"

void RequestProtectorActivate();
void RequestProtectorUpgrade(u16 camp, u8 paid);
void RequestCampStarActivate(u16 camp, u8 star, u8 paid);
// Chooses the heroes for this battle; some take fewer.
void RequestProtectorLineup(E_Game_State battle, const std::vector<int>& heroes, int most = 16);

// The stars of a camp: its level, and the stars that are lit towards the next level.
struct CampStars {
    u8 level;
    std::array<u8, 7> lit;
    bool operator==(const CampStars&) const = default;
};

union MSG_RESP_PROTECTORS_INFO {
    RECORD(112, 4201);
    AT(4, std::array<CampStars, 5> stars; std::array<u16, 5> protectors; std::array<u8, 20> unavailable);
};

union MSG_RESP_PROTECTOR_ACTIVATE {
    RECORD(6, 4203);
    AT(5, u8 result);
};

union MSG_RESP_PROTECTOR_UPGRADE {
    RECORD(6, 4205);
    AT(4, u8 camp, result);
};

union MSG_RESP_CAMP_STAR_ACTIVATE {
    RECORD(14, 4213);
    AT(4, u8 result, camp; CampStars stars);
};

union MSG_REQUEST_PROTECTORUPGRADE {
    RECORD(11, 4204);
    AT(8, u16 camp; u8 paid);
};

union MSG_REQUEST_CAMPSTARACTIVATE {
    RECORD(12, 4212);
    AT(8, u8 camp, star, paid);
};

union MSG_REQUEST_PROTECTORLINEUP {
    RECORD(76, 4207);
    AT(8, E_Game_State battle);
    ROWS(12, i32, 16, heroes, 16);
};
