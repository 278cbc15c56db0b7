// The board of bounties.
#pragma once
#include "Classes/Net/Record.h"

struct WIRE DonateSoldier {
    // The filler comes first, so name the fields when filling one in: {3, 20} would put 3 into the
    // filler and 20 into soldier.
    u16 filler = 0, soldier, count;
};

void RequestGainbattletaskaward(u16 task, bool all);
void RequestSpeedbattletask(u16 task);
void RequestRefreshbattletask();
void RequestDonateresourcetask(u16 task);
void RequestDonatesoldiertask(u16 task, int count, const DonateSoldier* soldiers);
void RequestBattletaskguide();
void RequestGoSendGetTask(i16 version);
void RequestSpeedBattlTaskByAds(u16 task);

enum E_Bounty : u16 { Bounty_Closed = 0, Bounty_Open = 1, Bounty_Waits = 2, Bounty_Unknown = 0xffff };

struct WIRE ExtBattleTask {
    i32 progress;
    u16 id;
    u8 done, taken;  // taken: the reward is claimed
    // Done 1 and taken 0 can be claimed; once taken is 1 the task stays done but no longer counts.
    bool IsClaimable() const { return done && !taken; }
};

union MSG_RESP_EXTBATTLETASKINFO {
    RECORD(1024, 1914);
    AT(4, u16 state; i16 count; u64 stamp; i16 finishedNow);
    AT(20, i32 seconds; u32 power);
    // 124 tasks of 8 bytes end at 28 + 124 * 8 = 1020, within the record's 1024.
    LIST(28, ExtBattleTask, 124, tasks, count);
};

union MSG_RESP_UPDATEBATTLETASK {
    RECORD(1024, 1916);
    AT(4, u8 kind, count, passKind);
    // 8 + 127 * 8 = 1024, so the list can fill the record.
    LIST(8, ExtBattleTask, 127, tasks, count);
    // The same bytes as `tasks`, read as a fixed 20 rows that do not follow `count`.
    ROWS(8, ExtBattleTask, 20, bounties, 20);  // kind 0: the changed bounty first, then those claimed with it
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
    // The count comes after its list, which takes 4 to 44: five entries of 8 bytes.
    AT(44, u8 count);
    LIST(4, BountyExtra, 5, items, count);
};

union MSG_REQUEST_GAINBATTLETASKAWARD {
    RECORD(12, 1917);
    // Wider than a task id so that -1 stays apart from them.
    AT(8, i32 task);  // -1: all that are finished
};

union MSG_REQUEST_SPEEDBATTLETASK {
    RECORD(10, 1920);
    AT(8, u16 task);
};

union MSG_REQUEST_DONATERESOURCETASK {
    RECORD(10, 1923);
    AT(8, u16 task);
};

union MSG_REQUEST_DONATESOLDIERTASK {
    RECORD(42, 1924);
    AT(8, u16 task, count);
    // Five entries of 6 bytes: 12 + 5 * 6 = 42.
    LIST(12, DonateSoldier, 5, donated, count);
};

union MSG_REQUEST_GOSENDGETTASK {
    RECORD(10, 1927);
    AT(8, i16 version);
};

union MSG_REQUEST_SPEEDBATTLTASKBYADS {
    // The task ends at 10; the eleventh byte has no field but belongs to the message's size.
    RECORD(11, 1984);
    AT(8, u16 task);
};
