/*
 * Turns a skill's signed percent into an amount, taken from the spell's value, the caster's attack
 * or hit points, or the target's hit points, depending on the formula number.
 */
#include "battle/FormulaManager.h"

#include "battle/CBaseObject.h"

// Rounds up.
static i64 percentUp(i64 amount, int percent) {
    const i64 product = ScaledBy(amount, percent, 1);
    return product / 100 + (product % 100 > 0);
}

i64 FormulaManager::CallFunction(u16 formula, const T_SkillInfo* skill, i64 base, i64 attack, i64 maxHP,
                                 const CBaseObject* target) {
    const int percent = i16(skill->Enhance);
    switch (formula) {
        case 1:
        case 3:
            return percentUp(base, percent);
        case 2:
            return percentUp(target->GetMaxHP(), percent);
        case 4:
            return percentUp(attack, percent);
        case 5:
            return percentUp(maxHP, percent);
        // The formulas on current and lost hit points cut fractions off instead of rounding up: 10
        // percent of 995 gives 99, not 100.
        case 6:
            return i64(target->GetCurrHP()) * percent / 100;
        case 7:
            return (i64(target->GetMaxHP()) - target->GetCurrHP()) * percent / 100;
        default:
            return 0;
    }
}

u16 FormulaManager::CallAttackState(u16 formula, u16 state) { return formula == 2 && state == 2 ? 1 : state; }
