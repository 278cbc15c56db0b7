// Relics, and what they, equipment and divinity bring into a battle.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "battle/RelicRecords.h"

enum E_HolyRequest : u32 {
    Holy_Welcome = 10,  // the guide shows the relics for the first time
    Holy_Collect = 11,  // collects the chips that have dropped since the last time
    Holy_Activate = 12,
    Holy_Cards = 34,
    Holy_ClaimCard = 35,
};
struct HolyChips {
    u32 relic;
    i32 count;
};

void RequestHoly(E_HolyRequest request, u16 value = 0);
void RequestHolyCardInfo();
void RequestHolyUpGrade(int relic, bool star, const std::vector<HolyChips>& chips);  // chips: of other relics
// claim: the gift for draws with scrolls; withAds: after an advertising video.
void RequestHolyDrawLottery(u8 kind, u8 count, u8 claim, u8 withAds);
void RequestHolyDrawInfo();

// A relic in the server's messages.
struct HolyRecord {
    u16 id;
    u8 level;  // 0: the relic isn't activated yet
    u8 star;
    u16 stacks;  // how often the relic's passive effect counts
    u8 filler[6];
    u32 amount;  // the relic's chips
};
static_assert(sizeof(HolyRecord) == 16);

struct HolyDropRecord {
    i32 id, first, second;
};

// A card that pays out every day for a while.
struct HolyCardInfo {
    u32 price;  // in diamonds
    i32 discount;
    u32 end;  // server time; in messages the seconds that are left
    TypeResInfoBig bought[5], daily[5];
    u8 boughtCount, dailyCount, filler, isClaimed;

    bool IsRunning() const;
    bool IsClaimed() const { return IsRunning() && isClaimed == 1; }
    std::vector<TypeResInfoBig> GetBought() const { return {bought, bought + std::min<int>(boughtCount, 5)}; }
    std::vector<TypeResInfoBig> GetDaily() const { return {daily, daily + std::min<int>(dailyCount, 5)}; }
};
static_assert(sizeof(HolyCardInfo) == 96);

union MSG_RESP_HOLY_INFO {
    RECORD(1016, 3360);
    AT(6, u8 count);
    LIST(24, HolyRecord, 62, relics, count);
};

union MSG_RESP_HOLY_DROP_INFO {
    RECORD(1024, 3361);
    AT(6, u8 count);
    LIST(16, HolyDropRecord, 84, drops, count);
};

union MSG_UPDATE_HOLY_INFO {
    RECORD(1020, 3362);
    AT(4, u8 kind, isLast, count, dropCount);
    LIST(8, HolyRecord, 40, relics, count);
    LIST(648, HolyDropRecord, 31, drops, dropCount);
};

union MSG_RESP_HOLY_UPGRAGE {
    RECORD(24, 3364);
    AT(20, u8 result);
};

union MSG_RESP_HOLY_DROP_GET {
    RECORD(1024, 3365);
    AT(4, u8 isFirst, isLast, count);
    LIST(8, HolyChips, 127, chips, count);
};

union MSG_RESP_HOLY_ACTIVATE {
    RECORD(24, 3366);
    AT(4, u8 result);
    ROWS(8, HolyRecord, 1, relics, 1);
};

union MSG_RESP_HOLY_CARD_INFO {
    RECORD(204, 3367);
    AT(4, i32 result; u8 operation);
    ROWS(12, HolyCardInfo, 2, cards, 2);
};

union MSG_RESP_DRAW_LOTTERY {
    RECORD(92, 2535);
    AT(4, u8 result);
    AT(6, u8 count, isSilent);
    AT(88, u8 withAds, adLeft);
    LIST(8, TypeResInfoBig, 10, rewards, count);
};

union MSG_RESP_HOLY_DRAW_INFO {
    RECORD(26, 2536);
    AT(4, u8 hasDraws, hasLadder);
    ROWS(8, DRAWLOTTERY_INFO, 1, draws, 1);
    ROWS(20, MsgLoopDrawLottery, 1, ladders, 1);
};

union MSG_RESP_HOLY_BATTLEDATA_INFO {
    RECORD(1013, 2017);
    AT(7, u8 isFirst);
    AT(16, HolyBattleData data);
};

union MSG_RESP_EQUIP_EFFECT_BATTLEDATA_INFO {
    RECORD(1005, 2019);
    AT(7, u8 isFirst);
    AT(16, i64 owner);
    AT(1004, u8 count);
    LIST(24, EquipEffectBattleHeroData, 7, heroes, count);
};

union MSG_RESP_DIVINITY_BATTLEDATA_INFO {
    RECORD(977, 2021);
    AT(6, u8 isFirst);
    AT(16, i64 owner);
    AT(976, u8 count);
    LIST(24, DivinityBattleHeroData, 17, heroes, count);
};

union MSG_REQUEST_HOLYUPGRADE {
    RECORD(816, 3363);
    AT(8, u16 relic; u8 star, count);
    LIST(16, HolyChips, 100, chips, count);
};

union MSG_REQUEST_HOLYDRAWLOTTERY {
    RECORD(16, 2534);
    AT(8, u8 kind, count, isFree, filler11, claim, withAds);
};
