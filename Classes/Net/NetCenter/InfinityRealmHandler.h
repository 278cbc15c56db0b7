// The infinity realm.
#pragma once
#include "Classes/Logic/Battle/SceneBattleBridge.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/CellHero.h"
#include "Classes/Net/NetCenter/MiniGameRecords.h"

// A hero of the user with whom he explores it.
struct WIRE RealmMate {
    u8 place;
    u16 baseId, talent, pet, topLevel;
    u8 level, protectorLevel;
    u8 filler[9];
};
static_assert(sizeof(RealmMate) == 20);

union MSG_RESP_IR_SEASON_INFO {
    RECORD(1000);
    AT(20, i32 seconds);  // until the season ends
    AT(28, std::array<u32, 2> resources; u8 filler28[8]; u32 thirdResource);
    AT(104, u8 isLocked);  // the team can't be changed now
    AT(688, std::array<CellHero, 6> team);
    AT(712, ActivityGift gifts[20]; ActivityBattlePass pass);
    LIST(801, RealmMate, 6, mates, mateCount);
    AT(980, u32 matesPower, filler980; u8 mateCount);
    AT(994, u8 giftCount);
};

union MSG_RESP_IR_UPDATE_LINE_UP {
    RECORD(40);
    AT(4, u8 result);
    AT(16, std::array<CellHero, 6> team);
};

union MSG_REQUEST_IR_UPDATE_LINE_UP {
    RECORD(36);
    AT(8, std::array<CellHero, 6> heroes; u8 count);
};

// What a team does on its way. The rest of the record belongs to the operation.
union MSG_REQUEST_IR_OPERATE {
    RECORD(256);
    AT(243, u8 operation);
    AT(248, u8 goods);  // their place in the shop, from 1
};

// One side of a battle there, with what is left of those who have fought before.
union MSG_RESP_IR_BATTLE_RESULT {
    RECORD(936);
    AT(5, u8 value, count, attacks, isFirst, isLast; u16 bonus);  // bonus: per ten thousand, on all attributes
    AT(24, i64 team; u32 seed);
    LIST(36, MSG_BATTLE_HERO_INFO, 9, heroes, count);
    AT(864, std::array<MsgGeneralData, 9> health);
};

void RequestInfinityRealmLineUp(MSG_REQUEST_IR_UPDATE_LINE_UP& request);
void RequestInfinityRealmOperate(MSG_REQUEST_IR_OPERATE& request);
