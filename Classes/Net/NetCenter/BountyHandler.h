// What the server tells of the board of bounties.
#pragma once
#include "Classes/Net/NetCenter/ItemHandler.h"

enum E_Bounty : u16 { Bounty_Closed = 0, Bounty_Open = 1, Bounty_Waits = 2, Bounty_Unknown = 0xffff };

union MSG_RESP_EXTBATTLETASKINFO {
    RECORD(1024, 1914);
    AT(4, u16 state; i16 count; u64 stamp; i16 finishedNow);
    AT(20, i32 seconds; u32 power);
    LIST(28, ExtBattleTask, 124, tasks, count);
};

union MSG_RESP_REMAINTIMETASKAWARD {
    RECORD(12, 1922);
    AT(4, u16 task);
    AT(8, u32 seconds);
};

struct WIRE BountyExtra {
    u16 count, item;
    u32 filler;
};

union MSG_RESP_BATTLETASK_EXREWARD {
    RECORD(45, 1964);
    AT(44, u8 count);
    LIST(4, BountyExtra, 5, items, count);
};
