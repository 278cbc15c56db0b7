#pragma once
#include "xml/XmlRow.h"

// A level of a rune of the endless journey; its group holds what all levels share.
struct T_EndlessRune {
    i32 ID = xml.parent()("ID");
    i32 NameID = xml.parent()("NameID");
    i32 TxtID = xml("TxtID");
    float TxtNum = xml("TxtNum");  // the number in the rune's text
    std::vector<i32> SkillId = xml("SkillId");
    i32 Type = xml.parent()("Type");
    i32 LvNum = xml("LvNum");
    std::string Icon = xml.parent()("Icon");
};

// A step of the sum of all runes' levels, and what it brings.
struct T_EndlessRuneUp {
    i32 LvNum = xml("LvNum");
    i32 NameID = xml("NameID");
    i32 Attack = xml("Attack");
    i32 ItemNum = xml("ItemNum");  // price of a rune's next level
    i32 RowNumber = xml.position();
};

struct EndlessResonance {
    i32 TypeNum = xml("TypeNum"), LevelMax = xml("LevelMax");  // TypeNum: number of runes; LevelMax: levels of each
    std::vector<T_EndlessRuneUp> steps = kids();
};

namespace StaticDB {

const T_EndlessRune* GetEndlessRune(int id, int level);
const EndlessResonance& GetEndlessResonance();
// The step that `level` has reached, or with `next` the one after.
const T_EndlessRuneUp* GetEndlessRuneUpInfo(int level, bool next);

}  // namespace StaticDB
