#pragma once
#include "Classes/Net/Record.h"

void RequestHeroBattleInfo();
void RequestInstanceStart(u16 battle);
void RequestInstanceClean(u16 battle);  // the heroes who learn from it are those of the kept line-up

union MSG_RESP_INSTANCE_CLEAN {
    struct WIRE Reward {
        u16 kind, filler;
        i32 amount;
    };
    RECORD(88);
    AT(4, u8 result);
    AT(6, u16 battle; std::array<Reward, 10> rewards);
};
