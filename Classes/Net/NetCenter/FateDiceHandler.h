// Well of Fates: five dice lie in the well and strengthen every hero.
#pragma once
#include "Classes/Net/Record.h"

struct WIRE FateDice {
    i32 kind, count;
};
using FateSlots = std::array<i32, 5>;  // the kinds of dice in the well; 0: an empty place

union MSG_RESP_FATE_DICE_INFO {
    RECORD(444, 3370);
    AT(4, u16 count);
    LIST(24, FateDice, 50, dice, count);
    AT(424, FateSlots slots);
};

union MSG_RESP_FATE_DICE_SYNC {
    RECORD(65, 3371);
    AT(4, FateSlots slots; FateDice first);
    ROWS(24, FateDice, 5, dice, 5);  // the dice that have changed
    AT(64, u8 flag);
};

union MSG_RESP_FATE_DICE_SET_SUIT {
    RECORD(28, 3372);
    AT(4, u8 result);
    AT(8, FateSlots slots);
};

union MSG_RESP_FATE_DICE_PRAY {
    RECORD(652, 3373);
    AT(4, u8 result);
    AT(6, u16 prayed; u8 hasFailed, count);
    AT(332, FateDice first, second);
    LIST(332, FateDice, 40, results, count);
};

union MSG_RESP_CHANGE_GREED_ASH {
    RECORD(8, 3374);
    AT(4, i32 result);
};

union MSG_RESP_FATE_DICE_2_GREED_ASH {
    RECORD(6, 3376);
    AT(4, u16 result);
};

union MSG_RESP_SHOP_FATE_DICE_INFO {
    RECORD(1024, 3377);
    AT(4, u8 count, isAll);
    LIST(16, FateDice, 126, goods, count);
};

void RequestFateDice2Ash(const std::vector<FateDice>& dice);  // ten kinds at most
void RequestPrayer(int die, int wanted = 0);                  // wanted: prays until this die has come
void RequestFateSlot(int slot, int die);                      // die 0: takes the slot's die out
void RequestBuyAsh(int units);

union MSG_REQUEST_FATEDICE2ASH {
    RECORD(92, 3375);
    AT(8, u32 count);
    LIST(12, FateDice, 10, dice, count);
};
