#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

// A spell that is sold in the endless tower.
struct T_EndlessMagic {
    i32 ID = xml("ID");
    i32 Price = xml("Price");  // in diamonds
};

namespace StaticDB {

inline const T_EndlessMagic* GetEndlessMagic(int /*id*/) { return Unbuilt("StaticDB::GetEndlessMagic"); }

}  // namespace StaticDB
