// Battle of Cards: the player's cards and chests, and the battles.
#pragma once
#include "Classes/Net/Record.h"

struct WIRE UCBoxInfo {
    u16 slot;     // from 1
    u16 grade;    // how many victories the chest holds; 0: there is no chest
    u32 seconds;  // until the chest can be opened
};
struct WIRE UCCardInfo {
    u16 card, level;
    u32 copies;  // copies of the card, towards its next level
};

union MSG_RESP_UNEARTHLY_VRELL_INFO {
    RECORD(464, 3670);
    AT(4, u32 progress);  // the highest stage that was won
    AT(16, u8 boxCount, cardCount);
    LIST(24, UCBoxInfo, 5, boxes, boxCount);
    LIST(64, UCCardInfo, 50, cards, cardCount);
};
union MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX {
    RECORD(96, 3671);
    AT(4, u8 result, cardCount);
    AT(8, u16 box);
    LIST(16, UCCardInfo, 10, cards, cardCount);
};
union MSG_RESP_UNEARTHLY_VRELL_Upgrade {
    RECORD(16, 3672);
    AT(4, u8 result);
    AT(8, UCCardInfo card);
};
union MSG_RESP_UNEARTHLY_VRELL_BATTLE {
    RECORD(76, 3674);
    enum E_Result : u8 { Begins = 0, TooFewCards = 3 };
    AT(4, u8 result, cardCount);
    AT(8, u32 kind);
    LIST(12, UCCardInfo, 8, cards, cardCount);
};

void RequestUnearthlyUpgrade(u16 card);
void RequestUnearthlyBattle(u32 kind, const std::vector<i32>& cards);
void RequestUnearthlyBattleResult(bool isWon);

union MSG_REQUEST_UNEARTHLYBATTLE {
    RECORD(48, 3673);
    AT(8, u32 kind);
    AT(44, u8 count);
    LIST(12, u32, 8, cards, count);
};

union MSG_REQUEST_UNEARTHLYBATTLERESULT {
    RECORD(16, 3675);
    AT(12, u8 isWon);
};
