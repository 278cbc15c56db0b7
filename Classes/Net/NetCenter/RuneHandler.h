// Runes and inscriptions: what heroes wear, how runes are forged, and how they become rune money. Also hallows, whose
// requests the server doesn't answer.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

enum E_InlayAction : int { Inlay_Put, Inlay_Take, Inlay_Replace };

// costs: crystal, blue essence and rune money, and the items that replace what is missing; null: the plain price.
void RequestUpgradePosy(int hero, int paid, bool withItems, const std::vector<TypeResInfoBig>* costs);
void RequestInlayHeroPosy(int action, int hero, int rune, int slot);  // slot: from 1
void RequestComposeHeroPosy(int first, u16 second);
void RequestMeltingHeroPosy(int first, int second);
void RequestExchangeRunes(int first, const std::vector<int>& runes, int third);
void RequestUpgradeRunes(int rune, int count);                             // raises the runes by one level
void RequestUpgradeRunesEx(int rune, const std::vector<ItemInfo>& runes);  // makes one rune from lower ones
void RequestChangeRunes(const std::vector<ItemInfo>& runes);               // turns runes into rune money

void RequestHallowInfo();
void RequestHallowEquip(u8 first, u8 count, const u8* values);
void RequestHallowLevelUp(u8 hallow);
void RequestHallowUnlock(u8 hallow);
void RequestHallowEquipByHero(u8 first, u8 second, u8 third);
void RequestHallowResRecycle();

union MSG_RESP_UPGRADEPOSYLEVEL {
    RECORD(12, 1534);
    AT(4, u32 hero, level);
};

union MSG_RESP_INLAYHEROPOSY {
    RECORD(24, 1530);
    AT(4, i32 action; u32 hero, rune; i32 slot, refused);
};

union MSG_RESP_COMPOSEHEROPOSY {
    RECORD(8, 1532);
    AT(4, i32 result);
};

union MSG_RESP_SMELTHEROPOSY {
    RECORD(8, 1537);
    AT(4, i32 result);
};

union MSG_RESP_EXCHANGE_RUNES {
    RECORD(13, 1564);
    AT(12, u8 result);
};

union MSG_RESP_UPGRADE_RUNES {
    RECORD(13, 1566);
    AT(12, u8 result);
};

union MSG_RESP_UPGRADE_RUNES_EX {
    RECORD(95, 1575);
    AT(94, u8 result);
};

union MSG_RESP_EXCHANGE_RUNES_MONEY {
    RECORD(13, 1568);
    AT(4, u32 money);
    AT(12, u8 result);
};

union MSG_REQUEST_UPGRADEPOSY {
    RECORD(428, 1533);
    AT(8, i32 hero, crystal, blueEssence, runeMoney; u8 filler24[400], itemCount, paid, withItems);
    LIST(24, ItemInfo, 100, items, itemCount);
};

union MSG_REQUEST_INLAYHEROPOSY {
    RECORD(24, 1529);
    AT(8, i32 action, hero, rune, slot);
};

union MSG_REQUEST_COMPOSEHEROPOSY {
    RECORD(12, 1531);
    AT(8, u16 first, second);
};

union MSG_REQUEST_MELTINGHEROPOSY {
    RECORD(12, 1536);
    AT(8, u16 first, second);
};

union MSG_REQUEST_EXCHANGERUNES {
    RECORD(24, 1563);
    AT(8, i32 first; u8 filler12[8]; i32 third);
    ROWS(12, u16, 4, runes, 4);
};

union MSG_REQUEST_UPGRADERUNES {
    RECORD(16, 1565);
    AT(8, i32 rune, count);
};

union MSG_REQUEST_UPGRADERUNESEX {
    RECORD(56, 1574);
    AT(8, u16 rune, count; u8 filler12[40], runeCount);
    LIST(12, ItemInfo, 10, runes, runeCount);
};

union MSG_REQUEST_CHANGERUNES {
    RECORD(212, 1567);
    AT(8, u32 count);
    LIST(12, ItemInfo, 50, runes, count);
};

union MSG_REQUEST_HALLOWEQUIP {
    RECORD(16, 2902);
    AT(8, u8 first, count);
    LIST(10, u8, 6, all, count);
};

union MSG_REQUEST_HALLOWLEVELUP {
    RECORD(9, 2904);
    AT(8, u8 hallow);
};

union MSG_REQUEST_HALLOWUNLOCK {
    RECORD(9, 2906);
    AT(8, u8 hallow);
};

union MSG_REQUEST_HALLOWEQUIPBYHERO {
    RECORD(12, 2908);
    AT(8, u8 first, second, third);
};
