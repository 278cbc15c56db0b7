// How screens tell of a piece of equipment.
#pragma once
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"

class D_Label;
struct T_EquipBasSuit;
struct T_EquipCastEntry;

namespace EquipmentView {

// What it gives now; next: and what it will give then.
std::vector<T_HeroProperty> Attributes(const EquipmentDataInfo& piece, const EquipmentDataInfo* next = nullptr);
std::string CastText(const T_EquipCastEntry& entry, i32 value);  // "+12" or "+1.50%"
void FillCell(D_Canvas& cell, const EquipmentDataInfo& piece);   // laid out by EquipmentCell.xml

// The steps of a suit, as copies of a label, one below the other. Those that the wearer has reached stand out.
void ListSuit(D_Canvas& lines, D_Label& like, const T_EquipBasSuit* suit, Hero* wearer);

}  // namespace EquipmentView
