#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

void RequestBattlePassInfo();
void RequsetNewBPInfo();
void RequsetBPLevelBuy(int levels, int pass);       // pass 1: the tower defence's pass
void RequestBPStarReward(int daily, int pass);      // daily 0: all rewards of the reached levels
void RequestBPTask(int task, int group, int pass);  // the stage is read from the screen's tab

struct WIRE BattlePassTask {
    i32 progress;
    u16 id;  // 0: an empty place
    u8 done, taken;
    i32 value;
    bool IsClaimable() const { return done && !taken; }
};

// The player's season pass. The client keeps this record.
union MSG_RESP_NEW_BATTLE_PASS_INFO {
    RECORD(436, 3920);
    AT(4, u32 seconds);  // until the season ends
    AT(8, i64 user);
    AT(16, i32 season, exp; u8 state, freeLevel, goldLevel, diamondLevel, isDailyTaken);  // levels: claimed up to
    AT(30, u8 hasGold, hasDiamond, isGuideDone, stages);
    AT(36, i32 goldPrice);
    AT(48, u16 levelsLeft);  // levels that may still be bought
    AT(52, i32 diamondPrice);
    ROWS(64, BattlePassTask, 30, tasks, 30);  // five tasks of each group
    AT(424, u8 isReduced, offersFrame);       // both about the diamond track
    AT(428, i32 reducedPrice);
};

union MSG_RESP_BATTLE_PASS_STAR_REWARD {
    RECORD(813, 3905);
    AT(4, u8 result, freeLevel, goldLevel, count);
    AT(808, u8 isDaily, isDailyTaken, diamondLevel, hasLevels, isTowerDefence);
    LIST(8, TypeResInfoBig, 100, rewards, count);
};

union MSG_RESP_BATTLE_PASS_LEVEL_BUY {
    RECORD(18, 3918);
    AT(4, u16 exp, levelsLeft);
    AT(16, u8 result, pass);
};

union MSG_RESP_BATTLE_PASS_TASK_REWARD {
    RECORD(15, 3907);
    AT(4, u8 result);
    AT(8, i32 task; u8 group, stage, pass);
};

union MSG_RESP_BATTLE_PASS_BUY_VIP {
    RECORD(7, 3913);
    AT(6, u8 has);
};

union MSG_RESP_BATTLE_PASS_BUY_SVIP {
    RECORD(7, 3916);
    AT(6, u8 has);
};

union MSG_RESP_BATTLE_PASS_CRYSTALDIAMOND_BUY {
    RECORD(9, 3926);
    AT(6, u8 result, track, has);
};

struct WIRE BPShopItemInfo {
    u16 item, limit, bought;  // limit 0: none
    u8 kind, key;
    u16 points, diamonds;  // the item's price
    bool operator==(const BPShopItemInfo&) const = default;
};

union MSG_RESP_BP_SHOP_INFO {
    RECORD(1024, 3928);
    AT(4, u8 count, isFirst);
    AT(16, u8 isOpen);
    LIST(20, BPShopItemInfo, 83, goods, count);
};

union MSG_REQUEST_BATTLEPASSINFO {
    RECORD(56, 3900);
    AT(8, u64 me; i32 edition);
};

union MSG_REQUEST_BPSTARREWARD {
    RECORD(16, 3904);
    AT(8, i32 daily, pass);
};

union MSG_REQUEST_BPTASK {
    RECORD(16, 3906);
    AT(8, i32 task; u8 isGuided, group, stage, pass);
};

union MSG_REQUEST_BPLEVELBUY {
    RECORD(24, 3917);
    AT(8, u64 me; u16 levels; u8 pass);
};
