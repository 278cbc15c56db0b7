/*
 * Works out one ordinary attack in the constructor and keeps the result in the fields, without
 * changing hit points here. TellTalents then reads the stored state.
 */
#include "battle/Blow.h"

#include "battle/CBaseObject.h"
#include "battle/SceneMagicManager.h"

T_Blow::T_Blow(SceneBattleOperation& operation, CBaseObject* attacker, CBaseObject* target) {
    // A drinking target gets a negative amount, and the state stays Attack_Hit.
    if (target->spell.Is(Buff_DrinksDamage) && !attacker->GetIgnoreDamage2Suck() && !attacker->GetGodDemonType()) {
        heals = true;
        amount = -operation.BearAttackerPower(attacker, target, 0, false);
        return;
    }
    state = operation.JudgeAttackState(attacker, target, nullptr, 0);
    amount = operation.BearAttackDamage(attacker, target, state, 0, 2);
    if (amount >= 1) {
        // The share is split off first, so defence lessens only the rest: of 100 with a share of
        // 20, 80 is lessened.
        const i64 share = attacker->spell.GetRealDamagePer(amount, 0);
        amount = operation.BearLessenDamage(attacker, target, amount - share, 0);
        real = share + attacker->spell.realDamage;
    }
    if (state) godDemon = operation.godDemon.DealGodDemon(attacker, target);
}

void T_Blow::TellTalents(CBaseObject* attacker, CBaseObject* target) const {
    if (state == Attack_Miss) {
        target->SetTalentState(On_Dodge);
        attacker->SetTalentState(On_Miss);
    }
    if (state == Attack_Critical) {
        attacker->SetTalentState(On_CriticalDealt);
        target->SetTalentState(On_CriticalTaken);
    }
}
