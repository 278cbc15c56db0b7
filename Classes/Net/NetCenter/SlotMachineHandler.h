#pragma once
#include "Classes/Net/Record.h"

void RequestSlotMachineInfo();
void RequestSlotMachineBuyCoins(int count, bool paid);
void RequestSlotMachinePull(u8 kind);
void RequestSlotMachineReward(u8 kind, int entry);

union MSG_RESP_SLOTMACHINE_INFO {
    RECORD(328);
    AT(8, i64 owner; u8 isOpen);
    AT(302, u16 coins);
    AT(308, i32 score; u16 rewards; u8 pulls);
    AT(320, u32 begin, end);
};

// Results: 0 done, 1 the machine has closed.
union MSG_RESP_SLOTMACHINE_BUYCOINS {
    RECORD(20);
    AT(16, u16 coins; u8 filler, result);
};

union MSG_RESP_SLOTMACHINE_PULL {
    RECORD(158);
    AT(4, i32 score);
    AT(20, u16 rewards; u8 result, filler; u16 coins);
    AT(157, u8 pulls);
};

union MSG_RESP_SLOTMACHINE_REWARD {
    RECORD(7);
    AT(4, u16 rewards; u8 result);
};
