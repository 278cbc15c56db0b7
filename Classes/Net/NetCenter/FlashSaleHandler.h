// The night market: goods for tokens, a few at a time.
#pragma once
#include "Classes/Net/Record.h"

struct WIRE FlashSale_GroupInfo {
    static constexpr u16 NoLimit = 65535;
    u8 id, kind;
    u16 amount, item, filler;
    u16 left;                     // what this player may still buy, or NoLimit
    i16 stock, stockLeft;         // -1: no limit
    int Most(int balance) const;  // how many the player can buy at once; 0: no limit but his balance
};
static_assert(sizeof(FlashSale_GroupInfo) == 14);

union MSG_RESP_AC_TAG_FLASHSALE_INFO {
    RECORD(406, 6514);
    AT(4, u32 seconds);
    TEXT(16, 384, name);
    AT(400, u16 balance; u8 activity, state, isSeen);
};

union MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO {
    RECORD(304, 6513);
    AT(4, u8 activity, count, isRefreshed);
    AT(16, std::array<FlashSale_GroupInfo, 20> goods; u32 changesIn, opensIn);
};

union MSG_RESP_AC_FLASHSALE_BUY {
    RECORD(162, 6517);
    AT(4, u16 balance; u8 activity, result);
    AT(144, u32 opensIn; FlashSale_GroupInfo goods);
};

void RequestFlashSaleRefresh(int activity);
void RequestFlashSaleBuy(int activity, int goods, int count);

union MSG_REQUEST_FLASHSALEREFRESH {
    RECORD(17, 6515);
    AT(8, u64 me; u8 activity);
};

union MSG_REQUEST_FLASHSALEBUY {
    RECORD(24, 6516);
    AT(8, u64 me; u8 filler16[4], activity, goods; u16 count);
};
