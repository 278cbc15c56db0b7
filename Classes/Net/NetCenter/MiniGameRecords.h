// What the server tells of the mini-games: records of all games, then the arms race, the lantern feast and the bats'
// perch.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/Net/Record.h"

enum E_ACTIVITY_REWARD_FLAG : u8 {
    Reward_Task = 1,
    Reward_Pass = 2,
    Reward_Gift = 4,
    Reward_Own = 8,  // a game's own reward, as an order on the arms race's market
};

// A mini-game's pass, inside the game's record.
struct WIRE ActivityBattlePass {
    u32 price;  // price of the paid track, in diamonds
    i32 points;
    u8 level, vipLevel;  // rewards claimed up to these levels
    u8 isVip;
    u8 rest[5];
};

struct WIRE ActivityGift {
    u8 id, bought;
};

enum E_TaskState : u8 { Task_Open, Task_Done, Task_Claimed };

struct WIRE ActivityAchievement {
    i32 progress;
    u8 id;
    E_TaskState state;
    u8 rest[2];
};

// A number of a packed record. As a struct it can be pointed to.
struct WIRE ActivityCount {
    u16 value;
    operator u16() const { return value; }
};

// ---- records of all mini-games

union MSG_RESP_AC_GIFT_BUY {
    RECORD(265, 6583);
    AT(260, u8 activity, gift, result, count, bought);
    LIST(16, TypeResInfoBig, 30, rewards, count);
};

union MSG_RESP_AC_BP_VIP_BUY {
    RECORD(262, 6585);
    AT(256, u8 activity, result, count, flags; u16 times);
    LIST(16, TypeResInfoBig, 30, rewards, count);
};

union MSG_RESP_AC_BP_REWARD {
    RECORD(827, 6587);
    AT(4, u8 result, activity, count, vipCount);
    AT(820, i32 points; u8 level, vipLevel, isVip);
    LIST(16, TypeResInfoBig, 50, rewards, count);
    LIST(416, TypeResInfoBig, 50, vipRewards, vipCount);
};

union MSG_RESP_AC_ACHIEVEMENT_INFO {
    RECORD(1024, 6591);
    AT(4, u8 result, activity, count);
    LIST(16, ActivityAchievement, 126, tasks, count);
};

union MSG_RESP_AC_ACHIEVEMENT_REWARD {
    RECORD(257, 6589);
    AT(4, u8 result, activity, group, task);
    AT(256, u8 flags);
};

union MSG_RESP_AC_UPDATE_RES {
    RECORD(17, 6616);
    AT(4, i32 times);
    AT(16, u8 activity);
};

// ---- the arms race

struct WIRE ArmsRaceChip {
    i32 count;
    u8 id, level;  // 1 to 3
    u8 rest[2];
};

// The player's arms race. The client keeps this record.
union MSG_RESP_AC_ARMSRACE_INFO {
    RECORD(112, 6577);
    AT(4, i32 seconds);  // until the event ends
    AT(16, ActivityGift gifts[20]);
    AT(56, ArmsRaceChip chips[3]; ActivityBattlePass pass);
    AT(96, u16 items, protections; ActivityCount times);
    AT(102, u8 state, isSeen, chipCount, giftCount, hub, flags);
    AT(108, i32 sweep);  // chips of the last run, which can be won again at once; 0: none
};

union MSG_RESP_ARMSRACE_BEGIN {
    RECORD(219, 6579);
    AT(4, u8 result, isProtected, race, target);
    AT(216, u16 times; u8 count);
    LIST(16, u8, 200, cards, count);  // the chip on each card, in order
};

union MSG_RESP_ARMSRACE_END {
    RECORD(52, 6581);
    AT(4, i32 points);
    AT(16, ArmsRaceChip chips[3]; i32 sweep; u16 items, protections; u8 chip, result, chipCount, flags);
};

union MSG_RESP_ARMSRACE_SWEEP {
    RECORD(50, 6593);
    AT(4, u32 amount);
    AT(16, ArmsRaceChip chips[3]; i32 points; u16 times; u8 result, flags, chipCount, chip);
};

union MSG_RESP_ARMSRACE_UPGRADE {
    RECORD(24, 6595);
    AT(4, u8 result, flags);
    AT(16, ArmsRaceChip chip);
};

// An order of the player's own.
struct WIRE ArmsRaceOrderInfo {
    i64 id;
    i32 amount, exchanged;
    u8 offered, wanted;
    u8 rest[6];
};

// Another player's order on the market.
struct WIRE ArmsRaceTradeInfo {
    u64 user;
    char name[32];
    i64 id;
    u32 amount;  // amount that is still for sale
    u8 rest[4];
    u8 offered, wanted;
    u8 more[6];
    u32 head;
    u8 last[4];
};

union MSG_RESP_ARMSRACE_ORDER {
    RECORD(120, 6597);
    AT(4, u8 result, orderCount, chipCount);
    LIST(24, ArmsRaceOrderInfo, 3, orders, orderCount);
    AT(96, ArmsRaceChip chips[3]);
};

union MSG_RESP_ARMSRACE_TRADEINFO {
    RECORD(1024, 6611);
    AT(4, u8 result, count);
    LIST(16, ArmsRaceTradeInfo, 14, orders, count);
};

union MSG_RESP_ARMSRACE_ORDER_EXCHANGE {
    RECORD(976, 6613);
    AT(4, u8 result);
    AT(6, u8 count);
    AT(16, ArmsRaceChip chips[3]);
    LIST(40, ArmsRaceTradeInfo, 13, orders, count);
};

struct WIRE ArmsRaceOrderReward {
    i32 amount;
    u8 rest[4];
    u8 given, got;  // chips
    u8 more[14];
};

union MSG_RESP_ARMSRACE_ORDER_REWARD {
    RECORD(1024, 6615);
    AT(4, u8 result, chipCount, count);
    AT(16, ArmsRaceChip chips[3]);
    LIST(48, ArmsRaceOrderReward, 40, rewards, count);
};

// ---- the lantern feast

constexpr int CarnivalSide = 7;  // boxes in a row, and rows

struct WIRE CarnivalCell {
    u16 dish;  // 0: none
    u8 state;  // 0 open, 1 locked, 2 covered: only an equal dish may come here
    u8 rest;
};

struct WIRE CarnivalDishTarget {
    u16 dishes[2];
    u8 count, id;
    u8 secondReward;
    u8 rest;
    u16 firstReward;
    u8 more[2];
};

struct WIRE CarnivalPlace {
    u8 row, column;  // 255: none
};

// The player's lantern feast. The client keeps this record.
union MSG_RESP_AC_CARNIVAL_INFO {
    RECORD(540, 6617);
    AT(4, i32 seconds);  // until the event ends
    AT(16, u8 state, isSeen, targetCount, flags; ActivityCount energy);
    AT(24, u32 refresh);  // when the targets change; 0: never
    AT(31, u8 change; ActivityBattlePass pass);
    LIST(48, ActivityAchievement, 30, tasks, taskCount);
    AT(288, CarnivalDishTarget targets[3]; CarnivalCell cells[CarnivalSide * CarnivalSide]; u8 taskCount);
    AT(532, CarnivalPlace first, second; u8 target);
};

union MSG_REQUEST_CARNIVAL_GAME_OPERATE {
    RECORD(25, 6619);
    AT(8, u64 me; u8 operation; CarnivalPlace first, second; u8 target);
};

// ---- the bats' perch

// A card lies in a layer, from 1 at the bottom, at half cards; from x = 81 on it belongs to a pile beside the board.
struct WIRE MsgSheepCardInfo {
    u8 kind, layer, x, y;
    int Key() const { return layer * 10000 + x * 100 + y; }
};

// The player's game at the bats' perch. The client keeps this record.
union MSG_RESP_AC_TAG_SHEEP_INFO {
    RECORD(216, 6640);
    AT(4, i32 seconds);  // until the event ends
    AT(16, ActivityGift gifts[20]; ActivityBattlePass pass;
       u32 score, resultScore, revivalNum, shuffleNum, moveOutNum, nextPlayTime);
    AT(96, u8 outCards[3][30], slotCards[7], state, giftCount, flags, activityId);  // cards end with a 0
    AT(198, u8 tabId, isSeen; ActivityCount playNum; u8 freeRevival, freeShuffle, freeMoveOut, storyGot[11]);
};

union MSG_RESP_AC_SHEEP_CARD_INFO {
    RECORD(1024, 6641);
    AT(4, u8 level, count, isFirst, isLast);
    LIST(16, MsgSheepCardInfo, 252, cards, count);
};

union MSG_RESP_AC_SHEEP_OPERATE {
    RECORD(58, 6642);
    AT(4, u32 value);
    AT(16, u32 score, resultScore, revivalNum, shuffleNum, moveOutNum; u8 flags, freeRevival, freeShuffle, freeMoveOut;
       u32 nextPlayTime; u16 playNum; u8 storyGot[10], result, operation);
};
