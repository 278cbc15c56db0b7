// What heroes wear: equipment and runes, which share one kind of record, and inscriptions.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_EquipmentInfo;

struct T_EquipmentLvlInfo {
    u16 id = xml("Id");
    u8 kind = 0;  // 3: equipment, 5: runes
    u8 position = xml.parent()("Position");
    u8 level = xml("Lvl");
    std::array<u16, 2> skills = xml("SkillId");
    i32 Attack = xml("Attack");
    i32 Icon = xml.parent()("Icon");
    i32 Hp = xml("Hp");
    i32 Def = xml("Def");
    i32 Essence = xml("Essence");
    i32 RuneNum = xml("RuneNum");
    i32 TxtID = xml("TxtID");
    std::vector<i32> FormulaID = xml("FormulaID").pieces();
    std::vector<ItemInfo> items = xml("ItemNum").of(2);
    const T_EquipmentInfo* owner = nullptr;
};

struct T_EquipmentInfo {
    u8 position = xml("Position");
    u8 index = xml.position();
    i32 NameID = xml("NameID");
    i32 RunesType = xml("RunesType");
    std::vector<T_EquipmentLvlInfo> levels = kids();
};

struct T_InscriptionLvlInfo {
    u8 Lvl = xml("Lvl");
    i32 Attack = xml("Attack");
    i32 Hp = xml("Hp");
    i32 Crystal = xml("Crystal");
    i32 Essence = xml("Essence");
    i32 RunesCurrency = xml("RunesCurrency");
    TypeResInfoBig Item{u16(xml.has("Item") ? 5 : 0), u16(xml("Item")[0]), xml("Item")[1]};
    u16 LvlMax = xml("LvlMax");
    u16 LvlMax1 = xml("LvlMax1");
    u16 StarNeed = xml("StarNeed");
};

namespace StaticDB {

const T_EquipmentLvlInfo* GetEquipmentLvlInfo(u16 id);
const T_EquipmentLvlInfo* GetConsumeItemInfo(u16 id);  // id: of a rune (above 4000) or of equipment

const T_EquipmentLvlInfo* GetRunesLvlInfoById(u16 id);
const T_EquipmentInfo* GetRunesInfoById(u16 levelId);
const T_EquipmentInfo* GetRunesInfoByIconId(u16 icon);
u32 GetRunesChangeCurrency(i32 type, i32 level);  // does not load the table

// level: the place in the file, not the level written there.
const T_InscriptionLvlInfo* GetInscriptionLvlInfo(u8 level);
const T_InscriptionLvlInfo* GetPosyLevelInfo(u8 level);
const T_InscriptionLvlInfo* GetInscriptionLvlInfoByLvlMax(u8 cap);
const T_InscriptionLvlInfo* GetInscriptionLvlInfoByLvlMax1(u8 cap);
i32 GetInscriptionBreachLvl();  // does not load the table

}  // namespace StaticDB
