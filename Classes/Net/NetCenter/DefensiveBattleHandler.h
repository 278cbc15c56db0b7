#pragma once
#include "Classes/Net/Record.h"

void RequestHeroBattleInfo();
void RequestInstanceStart(u16 battle);
void RequestInstanceClean(u16 battle);  // the heroes who learn from it are those of the kept line-up

union MSG_RESP_INSTANCE_CLEAN {
    RECORD(8);
    AT(4, u8 result);
    AT(6, u16 battle);
};
