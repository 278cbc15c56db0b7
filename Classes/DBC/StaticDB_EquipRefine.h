// What refining does to pieces of equipment.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_EquipRefine {
    u16 ID = xml("ID");
    u8 Lv = xml("Lv");
    i32 TextID = xml("TextID");
    i16 Attribute = xml("Attribute");  // percent
    i16 Might = xml("Might");
};

// For six pieces that are all refined to a level.
struct T_EquipRefineSame {
    u8 Lv = xml("Lv");
    i32 TextID = xml("TextID");
    i16 HpBonus = xml("HpBonus");  // percent of the hero's own HP
    i16 Might = xml("Might");
};

namespace StaticDB {

const T_EquipRefine* GetEquipRefineInfo(i32 id);
const T_EquipRefineSame* GetEquipRefineSame(u8 level);

}  // namespace StaticDB
