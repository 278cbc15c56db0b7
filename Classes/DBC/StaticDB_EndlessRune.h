#pragma once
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

// What the levels of all runes together bring, from this step on.
struct T_EndlessRuneUp {
    i32 LvNum = xml("LvNum");
    i32 NameID = xml("NameID");
    i32 Attack = xml("Attack");
    i32 ItemNum = xml("ItemNum");  // what the next level of a rune costs
    i32 RowNumber = xml.position();
};

struct EndlessResonance {
    i32 TypeNum = xml("TypeNum"), LevelMax = xml("LevelMax");  // runes, and levels of each
    std::vector<T_EndlessRuneUp> steps = kids();
};

namespace StaticDB {

const T_EndlessRune* GetEndlessRune(int id, int level);
const EndlessResonance& GetEndlessResonance();
const T_EndlessRuneUp* GetEndlessRuneUpInfo(int level, bool next);  // the step that is reached, or the one after

}  // namespace StaticDB
