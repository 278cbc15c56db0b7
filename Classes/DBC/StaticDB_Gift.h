// What gifts contain, and the items that stand for heroes.
#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_HeroInfo;

// How a gift gives its contents.
enum E_GiftTip : u8 { GiftTip_OneByChance = 1, GiftTip_Certain = 2, GiftTip_All = 3, GiftTip_Choice = 4 };

enum E_GiftKind : i32 {  // kinds of contents; other numbers are resources
    GiftKind_Hero = 5,
    GiftKind_Item = 6,
    GiftKind_PetEgg = 12,
    GiftKind_HeroSoul = 13,
    GiftKind_Pet = 14,
    GiftKind_Equip = 17,
    GiftKind_HolyChip = 18,
    GiftKind_Holy = 19,
};

struct T_GiftInfo {
    u16 GiftId = 0;
    bool Whether = false;                             // true: several can be opened at once
    bool Openbag = false;                             // true: the contents can be looked at before
    u8 Tiptype = 0;                                   // E_GiftTip
    i32 Unchanged = 0, Change = 0;                    // places in the bag: for the first gift, and for each further one
    i32 Herospace = 0, Eggspace = 0, EquipSpace = 0;  // the room that heroes, eggs and equipment need
    i32 GiftNum = 0;
    i32 probability = 0;  // the sum over all contents
    std::vector<T_GiftItem> items;

    bool IsViewable() const { return Openbag && !items.empty(); }
};

namespace StaticDB {

const T_GiftInfo* GetGiftInfo(u16 id);
const std::map<u16, u16>& GetHeroItems();      // by hero
const T_HeroInfo* GetItemMatchHero(u16 item);  // if several heroes match, the one with the highest id

}  // namespace StaticDB
