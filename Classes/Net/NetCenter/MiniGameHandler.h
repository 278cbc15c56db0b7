// Requests of the mini-games: those of all games, then the arms race, the lantern feast and the bats' perch.
#pragma once
#include "Classes/Net/NetCenter/MiniGameRecords.h"
#include "Classes/Net/Record.h"

void RequestMiniGameCommonGiftBuy(int activity, u8 gift);
void RequestMiniGameCommonBPVipBuy(int activity);
void RequestMiniGameCommonBPReward(int activity);  // claims all reached rewards of the pass
void RequestMiniGameCommonTaskReward(int activity, u8 task, u8 type);
void RequestMiniGameCommonTaskInfo(int activity);

// The values are sent as they are, 0 to 2, so their order is part of the protocol.
enum E_ArmsRaceOrder : u8 { Order_List, Order_Publish, Order_Withdraw };

void RequestMiniGameArmsRaceBegin(bool isProtected, u8 race);
void RequestMiniGameArmsRaceEnd(u16 hits, u16 errors, u16 bonusHits, bool isProtected, bool isChanged, u8 chip);
void RequestMiniGameArmsRaceSweep();
void RequestMiniGameArmsRaceLastSweep();
void RequestMiniGameArmsRaceUpgrade(u8 chip);
void RequestMiniGameArmsRaceOrder(i64 order, E_ArmsRaceOrder operation, u8 offered, u8 wanted, u32 amount);
void RequestMiniGameArmsRaceTradeInfo(u8 refresh);
void RequestMiniGameArmsRaceOrderExchange(i64 user, i64 order, u32 amount);
void RequestMiniGameArmsRaceOrderReward();

// The caller fills in the record, while the other requests here build theirs from arguments.
void RequestMiniGameCarnivalOperate(MSG_REQUEST_CARNIVAL_GAME_OPERATE& request);

// Sent as the request's `deed`, from Bat_Pick as 1 to Bat_Sweep as 8; a new entry in the middle
// would change the meaning of those behind it.
enum E_BatOperation : u8 {
    Bat_Pick = 1,  // value: the card's key
    Bat_Shuffle,
    Bat_Revive,
    Bat_MoveOut,
    Bat_TakeBack,  // value: the column, 1 to 3
    Bat_Start,
    Bat_Story,  // claims a story's reward
    Bat_Sweep,  // value: number of plays
};
// `value` has a meaning only for the operations that describe one above.
void RequestMiniGameBatOperate(E_BatOperation operation, int value);

// The fields end at byte 18, yet the record is 28 long: the length is stated by RECORD and does
// not follow from the fields.
union MSG_REQUEST_MINIGAMECOMMONGIFTBUY {
    RECORD(28, 6582);
    AT(8, u64 me; u8 activity, gift);
};

union MSG_REQUEST_MINIGAMECOMMONBPVIPBUY {
    RECORD(24, 6584);
    AT(8, u64 me; u8 activity);
};

union MSG_REQUEST_MINIGAMECOMMONBPREWARD {
    RECORD(20, 6586);
    AT(8, u64 me; u8 activity);
};

// Here the three bytes after `me` fill the record exactly to its 19.
union MSG_REQUEST_MINIGAMECOMMONTASKREWARD {
    RECORD(19, 6588);
    AT(8, u64 me; u8 activity, task, type);
};

union MSG_REQUEST_MINIGAMECOMMONTASKINFO {
    RECORD(17, 6590);
    AT(8, u64 me; u8 activity);
};

union MSG_REQUEST_MINIGAMEARMSRACEBEGIN {
    RECORD(18, 6578);
    AT(8, u64 me; u8 isProtected, race);
};

// Three counts of two bytes from 16 and three single bytes from 22 end at 25; the rest of the 64
// carries no named field.
union MSG_REQUEST_MINIGAMEARMSRACEEND {
    RECORD(64, 6580);
    AT(8, u64 me; u16 hits, errors, bonusHits; u8 isProtected, isChanged, chip);
};

union MSG_REQUEST_MINIGAMEARMSRACEUPGRADE {
    RECORD(56, 6594);
    AT(8, u64 me; u8 chip);
};

// `filler27` stands at byte 27 and brings `amount` to 28, so that the record ends at 32. Without
// it the amount would be sent one byte too early.
union MSG_REQUEST_MINIGAMEARMSRACEORDER {
    RECORD(32, 6596);
    AT(8, u64 me; i64 order; u8 operation, offered, wanted, filler27; u32 amount);
};

union MSG_REQUEST_MINIGAMEARMSRACETRADEINFO {
    RECORD(24, 6610);
    AT(8, u64 me; u8 refresh);
};

// Both ids take 8 bytes, user at 16 and order at 24, which leaves the last 4 of the 36 to the
// amount.
union MSG_REQUEST_MINIGAMEARMSRACEORDEREXCHANGE {
    RECORD(36, 6612);
    AT(8, u64 me; i64 user, order; u32 amount);
};

// `operation` selects the game and `deed` what is done in it; `value` is signed and lies at 24.
union MSG_REQUEST_MINIGAMEBATOPERATE {
    RECORD(40, 1072);
    AT(8, u64 me; u32 operation, deed; i32 value);  // an operation that names its player, too
};
