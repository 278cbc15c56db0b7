// What gifts hold, and the items that stand for heroes.
#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_HeroInfo;

// How a gift gives what it holds.
enum E_GiftTip : u8 { GiftTip_OneByChance = 1, GiftTip_Certain = 2, GiftTip_All = 3, GiftTip_Choice = 4 };

enum E_GiftKind : i32 {  // of its contents; others are resources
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
    bool Whether = false;                             // several may be opened at once
    bool Openbag = false;                             // its contents may be looked at before
    u8 Tiptype = 0;                                   // E_GiftTip
    i32 Unchanged = 0, Change = 0;                    // places in the bag for the first, and for each further one
    i32 Herospace = 0, Eggspace = 0, EquipSpace = 0;  // room for each
    i32 GiftNum = 0;
    i32 probability = 0;  // of all contents together
    std::vector<T_GiftItem> items;

    bool IsViewable() const { return Openbag && !items.empty(); }
};

namespace StaticDB {

const T_GiftInfo* GetGiftInfo(u16 id);
const std::map<u16, u16>& GetHeroItems();      // by hero
const T_HeroInfo* GetItemMatchHero(u16 item);  // of several heroes the one with the highest id

}  // namespace StaticDB
