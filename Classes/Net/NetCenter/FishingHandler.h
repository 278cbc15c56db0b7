// The long line, a fishing game: its records and requests.
#pragma once
#include "Classes/Net/NetCenter/MiniGameRecords.h"

// What a dive uses up. `amounts` are the rewards from Reward_Plays on.
struct WIRE FishingStock {
    i32 amounts[5], horns;
};
struct WIRE FishingFree {
    u8 uses[5];
};

// The player's fishing game. The client keeps this record.
union MSG_RESP_AC_TAG_DIVE_FISH_INFO {
    RECORD(140, 6643);
    AT(4, i32 seconds);  // until the event ends
    AT(16, ActivityGift gifts[20]; ActivityBattlePass pass; u32 nextPlayTime);
    AT(76, u8 state, giftCount, flags, map, hubKind);
    AT(82, u8 hub, isSeen, isUnderWay);  // isUnderWay: a dive was interrupted
    AT(85, u8 lineLevel, hookLevel, weightLevel; FishingFree free; u8 freeTickets);
    AT(96, FishingStock stock; i32 tickets, currency, points);
};

struct WIRE FishCount {
    u32 element;
    i32 count;
};

// A dive begins.
union MSG_RESP_AC_DIVE_FISH_OPERATE {
    RECORD(464, 6645);
    AT(4, u8 result);
    AT(6, u8 map, sea);  // sea: 0 or 1
    AT(16, i32 seconds; FishingStock stock; FishingFree free; u8 protections, hasTips, hasLight);
    AT(52, u8 lineLevel, hookLevel, weightLevel);
    AT(56, u8 count);
    LIST(64, FishCount, 50, forced, count);  // fish that must swim in this sea, with their numbers
};

struct WIRE MsgGEThreeData {
    i32 isNew, element, count;
    bool operator==(const MsgGEThreeData&) const = default;
};

union MSG_RESP_AC_DIVE_FISH_OPERATE_RESULT {
    RECORD(648, 6647);
    AT(4, u8 result, count, hasPass, multiplier);
    AT(16, i32 depth, tickets, currency, points; u32 baseCurrency, basePoints; u16 usedTickets);
    AT(42, u8 isRecord, freeTickets, flags);
    LIST(48, MsgGEThreeData, 50, caught, count);
};

union MSG_RESP_AC_DIVE_FISH_UPGRADE {
    RECORD(24, 6648);
    AT(4, u8 result, gear, level, flags);
    AT(16, i32 currency, points);
};

union MSG_RESP_AC_DIVE_FISH_REWARD {
    RECORD(134, 6649);
    AT(16, i32 currency, points);
    AT(104, u16 starReward; u8 hasAllFish, hasAllSundries; u16 slots[10]; u8 result, kind);
    AT(131, u8 slotCount);
    AT(133, u8 flags);
};

struct WIRE FishKind {
    i32 element, isClaimed;
};

union MSG_RESP_AC_DIVE_FISH_KIND {
    RECORD(820, 6650);
    AT(4, u16 starReward; u8 hasAllFish, hasAllSundries);
    AT(817, u8 count, isFirst, isLast);
    LIST(16, FishKind, 100, kinds, count);
};

union MSG_REQUEST_AC_DIVE_FISH_OPERATE {
    RECORD(24, 6644);
    AT(16, u8 way, items[3]; u16 horn; u8 multiplier, goesOn);  // items: of rewards 70, 71 and 72
};

union MSG_REQUEST_AC_DIVE_FISH_OPERATE_RESULT {
    RECORD(424, 6646);
    AT(416, u32 depth; u16 tickets; u8 count);
    LIST(16, FishCount, 50, caught, count);
};

enum E_FishReward : int { FishReward_Kinds = 1, FishReward_Stars = 2, FishReward_Wheel = 4, FishReward_All = 5 };

void RequestMiniGameFishOperate(MSG_REQUEST_AC_DIVE_FISH_OPERATE& request);
void RequestMiniGameFishOperateResult(u32 depth, const std::vector<u8>& caught);
void RequestMiniGameFishOperateResult(MSG_REQUEST_AC_DIVE_FISH_OPERATE_RESULT& request);
void RequestMiniGameFishReward(E_FishReward kind, int value);
void RequestMiniGameFishUpgrade(int gear, int level);
