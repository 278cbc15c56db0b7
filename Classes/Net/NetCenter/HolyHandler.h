// Holy relics, and what they, equipment and divinity bring into a battle.
#pragma once
#include "Classes/Logic/Hero/HolyData.h"
#include "Classes/Net/Record.h"
#include "battle/BattleBonus.h"
#include "battle/IBaseProcessor.h"
#include "battle/SceneBattleRecord.h"

enum E_HolyRequest : u32 {
    Holy_Welcome = 10,  // the guide shows them for the first time
    Holy_Collect = 11,  // the chips that have dropped since the last time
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
void RequestHolyUpGrade(int relic, bool star, const std::vector<HolyChips>& chips);  // of others, for a star
// claim: the gift for draws with scrolls; withAds: after an advertising video.
void RequestHolyDrawLottery(u8 kind, u8 count, u8 claim, u8 withAds);
void RequestHolyDrawInfo();

union MSG_RESP_HOLY_INFO {
    RECORD(1016);
    AT(6, u8 count);
    LIST(24, HolyRecord, 62, relics, count);
};

union MSG_RESP_HOLY_DROP_INFO {
    RECORD(1024);
    AT(6, u8 count);
    LIST(16, HolyDropRecord, 84, drops, count);
};

union MSG_UPDATE_HOLY_INFO {
    RECORD(1020);
    AT(4, u8 kind, isLast, count, dropCount);
    LIST(8, HolyRecord, 40, relics, count);
    LIST(648, HolyDropRecord, 31, drops, dropCount);
};

union MSG_RESP_HOLY_UPGRAGE {
    RECORD(24);
    AT(20, u8 result);
};

union MSG_RESP_HOLY_DROP_GET {
    RECORD(1024);
    AT(4, u8 isFirst, isLast, count);
    LIST(8, HolyChips, 127, chips, count);
};

union MSG_RESP_HOLY_ACTIVATE {
    RECORD(24);
    AT(4, u8 result);
    LIST(8, HolyRecord, 1, relics, 1);
};

union MSG_RESP_HOLY_CARD_INFO {
    RECORD(204);
    AT(4, i32 result; u8 operation);
    LIST(12, HolyCardInfo, 2, cards, 2);
};

union MSG_RESP_DRAW_LOTTERY {
    RECORD(92);
    AT(4, u8 result);
    AT(6, u8 count, isSilent);
    AT(88, u8 withAds, adLeft);
    LIST(8, TypeResInfoBig, 10, rewards, count);
};

union MSG_RESP_HOLY_BATTLEDATA_INFO {
    RECORD(1013);
    AT(7, u8 isFirst);
    AT(16, HolyBattleData data);
};

union MSG_RESP_EQUIP_EFFECT_BATTLEDATA_INFO {
    RECORD(1005);
    AT(7, u8 isFirst);
    AT(16, i64 owner);
    AT(1004, u8 count);
    LIST(24, EquipEffectBattleHeroData, 7, heroes, count);
};

union MSG_RESP_DIVINITY_BATTLEDATA_INFO {
    RECORD(977);
    AT(6, u8 isFirst);
    AT(16, i64 owner);
    AT(976, u8 count);
    LIST(24, DivinityBattleHeroData, 17, heroes, count);
};
