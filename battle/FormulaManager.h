#pragma once
#include "Classes/DBC/StaticDB_Skill.h"

class CBaseObject;

// The formulas for a skill's effect before the target's defence counts. Each skill names its formula.
namespace FormulaManager {

// base: the spell's value; attack and maxHP: the caster's
i64 CallFunction(u16 formula, const T_SkillInfo* skill, i64 base, i64 attack, i64 maxHP, const CBaseObject* target);
u16 CallAttackState(u16 formula, u16 state);  // formula 2 never lands a critical hit

}  // namespace FormulaManager
