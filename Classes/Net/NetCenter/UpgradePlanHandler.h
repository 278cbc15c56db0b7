/*
 * Lays out the messages of the upgrade plans and declares the two requests.
 */
#pragma once
#include "Classes/Net/Record.h"

union MSG_RESP_UPGRADE_INFO {
    RECORD(28, 6204);
    AT(4, i32 isOpen; u32 seconds);
    AT(24, u8 bought);  // a bit for each plan
};

union MSG_RESP_UPGRADE_START {
    RECORD(5, 6206);
    AT(4, u8 result);
};

void RequestUpgradeInfo();
void RequestUpgradeStart(int plan);

union MSG_REQUEST_UPGRADESTART {
    RECORD(40, 6205);
    // filler16 covers offsets 16 to 35, which puts plan at 36.
    AT(8, u64 me; u8 filler16[20], plan);
};
