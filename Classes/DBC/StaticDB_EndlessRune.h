#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

// A level of a rune of the endless tower; its group holds what all levels share.
struct T_EndlessRune {
    i32 ID = xml.parent()("ID");
    i32 NameID = xml.parent()("NameID");
    i32 TxtID = xml("TxtID");
    float TxtNum = xml("TxtNum");  // the number in that text
    std::vector<i32> SkillId = xml("SkillId");
    i32 Type = xml.parent()("Type");
    i32 LvNum = xml("LvNum");
    std::string Icon = xml.parent()("Icon");
};

namespace StaticDB {

inline const T_EndlessRune* GetEndlessRune(int /*id*/, int /*level*/) { return Unbuilt("StaticDB::GetEndlessRune"); }

}  // namespace StaticDB
