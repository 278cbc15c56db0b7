#pragma once
#include "xml/XmlRow.h"

// A spell of the endless journey.
struct T_EndlessMagic {
    i32 ID = xml("ID");
    i32 Tpye = xml("Tpye");
    i32 NameID = xml("NameID");
    i32 SkillId = xml("SkillId");
    i32 TextID = xml("TextID");
    i32 Price = xml("Price");  // in diamonds
    std::string Icon = xml("Icon");
};

namespace StaticDB {

const T_EndlessMagic* GetEndlessMagic(int id);

}  // namespace StaticDB
