#pragma once
#include "Classes/Net/Record.h"

void RequestSlotMachineInfo();
void RequestSlotMachineBuyCoins(int count, bool paid);
void RequestSlotMachinePull(u8 paid);
void RequestSlotMachineReward(u8 kind, int bags);

struct WIRE SlotMachineGem {
    u8 id, picture;
};
struct WIRE SlotMachineGoods {
    u16 item, count;
};
struct WIRE SlotMachineLine {  // the prize for three gems in a row
    SlotMachineGoods prize;
    std::array<u8, 3> gems;
    u8 filler;
};

enum E_SlotMachine : u8 { SlotMachine_Closed, SlotMachine_Open };  // other values: the machine is shown, but pauses

union MSG_RESP_SLOTMACHINE_INFO {
    RECORD(328, 3851);
    AT(4, u32 seconds; i64 owner; E_SlotMachine state);
    AT(18, u8 gemCount);
    LIST(19, SlotMachineGem, 6, gems, gemCount);
    AT(31, u8 lineCount);
    LIST(32, SlotMachineLine, 10, lines, lineCount);
    LIST(112, SlotMachineGoods, 20, others, otherCount);  // prizes without a line of gems
    LIST(192, SlotMachineGoods, 26, bag, bagCount);       // a bag holds one of these
    AT(296, u16 pointsOfBag, price; u8 filler, bagCount; u16 coins);
    AT(308, i32 score; u16 rewards; u8 pulls, otherCount, theme);  // rewards: full bags; pulls: free ones
    AT(320, u32 begin, end);
};

// Results: 0 done, 1 the machine has closed.
union MSG_RESP_SLOTMACHINE_BUYCOINS {
    RECORD(20, 3853);
    AT(16, u16 coins; u8 filler, result);
};

union MSG_RESP_SLOTMACHINE_PULL {
    RECORD(158, 3855);
    AT(4, i32 score);
    AT(16, u16 prize);
    AT(20, u16 rewards; u8 result, filler; u16 coins; std::array<u8, 3> gems);
    AT(157, u8 pulls);
};

union MSG_RESP_SLOTMACHINE_REWARD {
    RECORD(20, 3857);
    AT(4, u16 rewards; u8 result);
    AT(16, SlotMachineGoods prize);
};

union MSG_REQUEST_SLOTMACHINEBUYCOINS {
    RECORD(19, 3852);
    AT(16, u16 count; u8 paid);
};

union MSG_REQUEST_SLOTMACHINEPULL {
    RECORD(17, 3854);
    AT(16, u8 paid);
};

union MSG_REQUEST_SLOTMACHINEREWARD {
    RECORD(20, 3856);
    AT(16, u8 kind, filler17; u16 bags);
};
