// How screens show a piece of equipment.
#pragma once
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"

class D_Label;
struct T_EquipBasSuit;
struct T_EquipCastEntry;

namespace EquipmentView {

// The piece's present attributes; with `next` also their values afterwards.
std::vector<T_HeroProperty> Attributes(const EquipmentDataInfo& piece, const EquipmentDataInfo* next = nullptr);
// Fills "Property1", "LabelNum1" and so on, the last attribute first; with `next` also "LabelAdd1", with the value
// afterwards or only the gain.
void ShowAttributes(D_Paths& place, const EquipmentDataInfo& piece, const EquipmentDataInfo* next = nullptr,
                    bool asGain = false);
// Fills these icons and numbers with the piece's first attributes.
void ListAttributes(D_Paths& place, const EquipmentDataInfo& piece, const char* icons, const char* numbers,
                    const char* format);
std::string CastText(const T_EquipCastEntry& entry, i32 value);  // "+12" or "+1.50%"
void FillCell(D_Canvas& cell, const EquipmentDataInfo& piece);   // laid out by EquipmentCell.xml

// Lists the steps of a suit, as copies of a label, one below the other. Steps that the wearer has reached stand out.
void ListSuit(D_Canvas& lines, D_Label& like, const T_EquipBasSuit* suit, Hero* wearer,
              engine::Color reached = {152, 88, 32});

}  // namespace EquipmentView
