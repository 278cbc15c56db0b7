// The sleeper's garden, a mini-game with buried treasures: its records and requests.
#pragma once
#include "Classes/Net/NetCenter/MiniGameRecords.h"

constexpr int DreamLandRows = 5, DreamLandColumns = 6;

enum E_DreamLandOperation : u8 {
    Dream_Dig = 1,
    Dream_Leave,
    Dream_Blast,
    Dream_Collect,
    Dream_Identify,
    Dream_Claim,     // claims a page of the atlas
    Dream_Exchange,  // buys goods of the shop
    Dream_Multiply = 11,
    Dream_CollectAll,
};

// The contents of a cell.
enum E_DreamLandCell : u8 {
    Dream_Covered,
    Dream_Empty,
    Dream_Bomb,
    Dream_Exit,
    Dream_Small = 11,   // a treasure of one cell
    Dream_Square = 21,  // the first cell of a treasure of four
    Dream_Wide = 31,    // the first cell of a treasure of six
    Dream_Item = 41,    // items: 41, 42, 51, 52, 53
};

struct WIRE DreamLandCell {
    u8 content, rest;
};

struct WIRE DreamLandPage {
    u32 pieces;  // a bit for each found piece
    u8 isClaimed, number;
    u8 rest[2];
};

// The player's garden. The client keeps this record.
union MSG_RESP_AC_DREAMLAND_INFO {
    RECORD(424, 6629);
    AT(16, i32 seconds; u8 state, isSeen, flags);
    AT(24, ActivityCount plays; u8 change, purchaseCount, giftCount, pageCount, checks);
    AT(32, u32 nextPlay);
    AT(40, i32 currency, points);
    AT(68, u8 multiple);
    AT(72, DreamLandCell cells[DreamLandRows * DreamLandColumns]; ActivityGift purchases[40]; ActivityGift gifts[20]);
    LIST(252, DreamLandPage, 21, pages, pageCount);
};

union MSG_RESP_DREAMLAND_REWARD_INFO {
    RECORD(1024, 6632);
    AT(4, u8 count, mode);
    LIST(8, TypeResInfoBig, 127, rewards, count);
};

void RequestDreamLandGameOperate(E_DreamLandOperation operation, u8 row = 0, u8 column = 0, u8 value = 0,
                                 u16 count = 0);

union MSG_REQUEST_DREAMLANDGAMEOPERATE {
    RECORD(24, 6631);
    AT(8, u64 me; E_DreamLandOperation operation; u8 row, column, value; u16 count);
};
