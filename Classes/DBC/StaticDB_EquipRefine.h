// What the forge does to pieces of equipment beyond levels and stars.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Bag/EquipmentRules.h"
#include "xml/XmlRow.h"

// A price counted in ten thousands.
struct ForgePrice : TypeResInfoBig {
    ForgePrice(XmlValue value) : TypeResInfoBig{u16(value[0]), 0, value[1] * 10'000} {}
    ForgePrice() : TypeResInfoBig{} {}
};

struct T_EquipRefine {
    u16 ID = xml("ID");
    u8 Lv = xml("Lv");
    i32 TextID = xml("TextID");
    i16 Attribute = xml("Attribute");  // percent
    i16 Might = xml("Might");
    ForgePrice Resources = xml("Resources");
    ItemInfo Item = xml("Item").from(2);
    std::vector<ItemInfo> Return = xml("Return").from(2);
    bool IsSpecial() const { return EquipmentRules::IsSpecialRefinement(ID); }
};

// The bonus for six pieces that are all refined to a level.
struct T_EquipRefineSame {
    u8 Lv = xml("Lv");
    i32 TextID = xml("TextID");
    i16 HpBonus = xml("HpBonus");  // percent of the hero's own HP
    i16 Might = xml("Might");
};

// The next cast on a piece, by the number of earlier casts.
struct T_EquipCastLvl {
    u16 ID = xml("ID");
    u8 Lv = xml("Lv");
    i16 Might = xml("Might");
    ForgePrice Resources = xml("Resources");
    std::vector<ItemInfo> Item = xml("Item").from(2);
    std::vector<ItemInfo> Return = xml("Return").from(2);  // what is returned for all casts so far
};

// An attribute that a cast can improve.
struct T_EquipCastEntry {
    i32 ID = xml("ID");
    i32 TextID = xml("TextID");
    i32 Min = xml("Min"), Max = xml("Max");  // the range that one cast adds
    u8 EffectType = xml("EffectType");
    std::string Icon = xml("Icon");
    bool IsPercent() const { return EffectType % 10 == 1; }  // true: the values are hundredths
};

// How a piece of the highest quality is raised further.
struct T_EquipOrangeUp {
    u16 ID = xml("ID");
    u16 Quantity = xml("Quantity");  // number of further pieces of the same kind
    std::vector<ItemInfo> Item = xml("Item").from(2);
};

namespace StaticDB {

const T_EquipRefine* GetEquipRefineInfo(i32 id);
const std::map<u16, T_EquipRefine>& GetEquipRefines();
const T_EquipRefineSame* GetEquipRefineSame(u8 level);
const std::vector<T_EquipRefineSame>& GetEquipRefineSames();
const T_EquipCastLvl* GetEquipCastLvl(u8 level);
const T_EquipCastEntry* GetEquipCastEntry(i32 id);
int GetEquipCastLimit(i32 quality);  // 0: pieces of this quality can't be cast
const T_EquipOrangeUp* GetEquipOrangeUpInfo(u8 step);
int GetEquipOrangeUps();

}  // namespace StaticDB
