// The lucky stall: goods at one discount, which the player can draw anew.
#pragma once
#include "Classes/Logic/Tools/Percent.h"
#include "Classes/Net/NetCenter/EventReward.h"

struct WIRE AC_LuckMallGoods {
    u16 count, id, index;  // index: the goods' number in requests
    u8 kind, filler;
    u32 price;
    u8 currency;  // 1: credit, others: event coins
    u8 isBought, filler2[2];
    bool IsForCredit() const { return currency == 1; }
    // The discount is the percentage taken off: a price of 250 at discount 20 is charged at 80
    // percent, which is 200.
    int GetPrice(int discount) const { return PercentOf(int(price), 100 - discount); }
};
// Eight goods take 128 bytes, so the shelf at offset 416 ends exactly at the info record's 544.
// Another size would shift the fields that follow a shelf in the records below.
static_assert(sizeof(AC_LuckMallGoods) == 16);
using LuckMallShelf = std::array<AC_LuckMallGoods, 8>;

union MSG_RESP_AC_TAG_LUCKMALL_INFO {
    RECORD(544, 6099);
    AT(4, u32 seconds);
    AT(16, u32 freeIn; u16 goodsPrice, discountPrice; u8 activity, state, isSeen, discount, count, mostDiscount);
    AT(416, LuckMallShelf goods);
};

union MSG_RESP_AC_LUCKMALLL_REFRESH {
    RECORD(153, 6101);
    AT(4, u8 activity, hasNewGoods, result, discount);
    // The 128 bytes of goods put freeIn at 144, coins at 148 and count at 152, the last byte of
    // the record.
    AT(16, LuckMallShelf goods; u32 freeIn, coins; u8 count);
};

union MSG_RESP_AC_LUCKMALLL_BUY {
    RECORD(289, 6103);
    AT(16, u32 coins; u8 activity, result, index, discount; LuckMallShelf goods);
    // The shelf ends at 152 here, so count needs an offset of its own.
    AT(288, u8 count);
};

enum E_LuckMallRefresh { LuckMall_FreeDiscount, LuckMall_Discount, LuckMall_Goods };
void RequestAcLuckMallReflash(int activity, E_LuckMallRefresh kind);
void RequestAcLuckMallBuy(int activity, int goods);

union MSG_REQUEST_ACLUCKMALLREFLASH {
    RECORD(19, 6100);
    AT(16, u8 activity, wantsGoods, isPaid);
};

union MSG_REQUEST_ACLUCKMALLBUY {
    RECORD(26, 6102);
    AT(24, u8 activity, goods);
};
