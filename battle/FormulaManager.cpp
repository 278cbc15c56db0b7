#include "battle/FormulaManager.h"

#include "engine/Log.h"

i64 FormulaManager::CallFunction(u16, const T_SkillInfo*, i64, i64, i64, const CBaseObject*) {
    return Unbuilt("FormulaManager::CallFunction");
}
u16 FormulaManager::CallAttackState(u16, u16) { return Unbuilt("FormulaManager::CallAttackState"); }
