// The seasons of battles against other players.
#pragma once
#include "Classes/Net/Record.h"

enum E_PvpApply : u8 { PvpApply_Enrol = 1, PvpApply_Battle = 2, PvpApply_Change = 4 };

union MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP {
    struct WIRE Entry {
        u16 hero;
        u8 place, team;  // from 1
    };
    RECORD(84);
    LIST(8, Entry, 18, heroes, count);
    AT(80, E_PvpApply operation; u8 count, session);
};

void RequestPvpApply(MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP* request);
