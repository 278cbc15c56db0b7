// Holy relics, and what they, equipment and divinity bring into a battle.
#pragma once
#include "Classes/Net/Record.h"
#include "battle/BattleBonus.h"
#include "battle/IBaseProcessor.h"
#include "battle/SceneBattleRecord.h"

// withAds: after an advertising video.
void RequestHolyDrawLottery(u8 kind, u8 count, u8 value, u8 withAds);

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
