#pragma once
#include "Classes/Net/Record.h"

union MSG_RESP_LEAGUE_SWEEP {
    RECORD(24);
    AT(4, i32 honor, points; u8 result, filler, leagueNum);
};

void RequestLeagueReset();
