/*
 * Lays out the records about soldiers: how many a barracks has, what it trains, the levels of
 * soldiers, and batches over several barracks. Lists have a fixed room and a count that tells how
 * many entries are valid. A batch nests two such lists, groups of barracks with items in them, and
 * uses the same groups in the request and in its answer.
 */
#pragma once
#include "Classes/Net/Record.h"

// The soldiers that all barracks are to train, by barracks.
struct SoldierBatchCreate {
    struct Item {
        u16 soldier, count;
    };
    u16 barracks;
    std::vector<Item> items;
};

// `paid`: the premium currency that makes up for missing resources was charged.
void RequestCreateSoldier(int barracks, int soldier, u8 count, u8 paid);
void RequestCancelSoldier(int barracks, int soldier);
void RequestBuildSoldierInfo(int barracks);
void RequestUpgradeSoldier(int soldier);
void RequestSpeedSoldier(int barracks);
// Names no soldier, as MSG_RESP_SOLDIERLEVEL has a place for just one that is being upgraded.
void RequestSpeedUpgradeSoldier();
void RequestDeleteSoldier(int building, int soldier);
// Sends at most eight barracks with 20 kinds of soldiers each; what exceeds that is left out. With
// barracksOnly the items are not sent at all.
void RequestCreateSoldierBatch(const std::vector<SoldierBatchCreate>& plan, bool paid, bool barracksOnly);

struct WIRE SoldierCount {
    u16 soldier, count;
};

union MSG_RESP_SOLDIERINFO {
    RECORD(1024, 1401);
    AT(4, u16 barracks; u8 justFinished, last; i64 owner; i32 count);
    // 20 + 251 * 4 = 1024, so the list fills the record to its end.
    LIST(20, SoldierCount, 251, soldiers, count);
};

// The soldiers that a barracks has left after a battle.
union MSG_RESP_BATTLESOLDIERINFO {
    RECORD(1024, 1419);
    AT(4, u16 barracks);
    AT(8, i64 owner; i32 count);
    LIST(20, SoldierCount, 251, soldiers, count);
};

struct WIRE QueuedSoldier {
    u16 soldier, count;
    i32 seconds;
};

union MSG_RESP_BUILDSOLDIERINFO {
    RECORD(1024, 1409);
    AT(4, i32 barracks, count);
    // 126 entries of 8 bytes end at 1020; one more would not fit in 1024.
    LIST(12, QueuedSoldier, 126, soldiers, count);
};

union MSG_RESP_CREATESOLDIER {
    RECORD(17, 1404);
    AT(4, i32 barracks, soldier, seconds; u8 count);
};

// A soldier is finished, cancelled or dismissed.
union MSG_RESP_SOLDIER_OF_BARRACKS {
    // Three records share this layout, so only their number tells what happened to the soldier.
    RECORD(12, 1406, 1407, 1417);
    AT(4, i32 barracks, soldier);
};

struct WIRE BatchItem {
    // 16 bits of seconds reach 65535, a little over 18 hours; QueuedSoldier has 32 bits.
    u16 soldier, count, seconds;
};

// 20 items of 6 bytes and 4 more bytes make 124 for a group. Changing either number moves the
// fields behind the groups in both batch records.
struct WIRE BatchGroup {
    std::array<BatchItem, 20> items;
    u16 barracks;
    u8 count, filler;
};

union MSG_RESP_CREATESOLDIER_BATCH {
    RECORD(1004, 1421);
    LIST(4, BatchGroup, 8, groups, groupCount);
    // Eight groups of 124 bytes from 4 on end at 996, where the price begins.
    AT(996, i32 price; u8 groupCount, failed, filler, mode);  // 0: queued, 1: finished at once
};

struct WIRE SoldierLevel {
    u16 soldier;
    u8 level, filler;  // level: counts from 0
};

union MSG_RESP_SOLDIERLEVEL {
    RECORD(1024, 1410);
    AT(8, i64 owner);
    AT(24, i32 seconds; i16 upgrading; u16 count);
    // 32 + 248 * 4 = 1024.
    LIST(32, SoldierLevel, 248, levels, count);
};

union MSG_RESP_UPGRADESOLDIER {
    RECORD(12, 1412);
    AT(4, i32 soldier, seconds);
};

union MSG_RESP_UPGRADESOLDIERCOMPLETE {
    RECORD(8, 1413);
    AT(4, i32 soldier);
};

union MSG_REQUEST_CREATESOLDIER_BATCH {
    RECORD(1003, 1420);
    // The groups begin at 8 here, not at 4 as in the answer, so the count is at 1000.
    AT(8, std::array<BatchGroup, 8> groups; u8 count, paid, barracksOnly);
};

struct WIRE DonatedSoldier {
    u16 barracks, soldier, count;
};

union MSG_RESP_DONATESOLDIERTASK {
    RECORD(1024, 1925);
    AT(4, i16 count);
    LIST(6, DonatedSoldier, 169, soldiers, count);
};

union MSG_REQUEST_CREATESOLDIER {
    RECORD(18, 1403);
    AT(8, i32 barracks, soldier; u8 count, paid);
};

union MSG_REQUEST_CANCELSOLDIER {
    RECORD(16, 1405);
    AT(8, i32 barracks, soldier);
};

union MSG_REQUEST_BUILDSOLDIERINFO {
    RECORD(12, 1408);
    AT(8, i32 barracks);
};

union MSG_REQUEST_UPGRADESOLDIER {
    RECORD(12, 1411);
    AT(8, i32 soldier);
};

union MSG_REQUEST_SPEEDSOLDIER {
    RECORD(12, 1414);
    AT(8, i32 barracks);
};

union MSG_REQUEST_DELETESOLDIER {
    RECORD(16, 1416);
    AT(8, i32 building, soldier);
};
