// Talents of the endless journey, and when its waves come.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// A level of a talent; its group holds what all levels share. Level 0 holds the price of the first level.
struct T_EndlessTalent {
    i32 Name = xml.parent()("Name"), Describe = xml.parent()("Describe");
    i32 Value = xml("Value");                                 // the number in the talent's text
    std::map<i32, i32> PreTalent = xml("PreTalent").from(2);  // levels of other talents that the next level needs
    std::vector<TypeResInfoBig> CostItem = xml("CostItem").from(3);  // price of the next level
    std::string Icon = xml.parent()("Icon");
    i32 Parameter = xml("Parameter");
};

namespace StaticDB {

const T_EndlessTalent* GetEndlessTalent(int talent, int level);
int GetNextEndelseeWaveTime(int difficulty, int combination, int wave);  // ms; 0: there is no such wave
std::vector<XmlRow> GetEndlessTalentGroups(XmlRow root);  // of the file; they stand in lists or by themselves

}  // namespace StaticDB
