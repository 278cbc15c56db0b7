// What happens between a blow and the hit points: the buffs of both sides may share a blow, stop it or answer it.
#include "battle/IBaseProcessor.h"

// Limits, absorbs, divides and answers blows according to the buffs and talents of both sides. The
// functions take the damage as worked out so far and return what is left of it, or whether it was
// stopped; partners on life lines and attackers who are struck back lose their hit points right
// here. They share the buffers object, and some use up its stacks, so a second call for the same
// blow costs a second stack. A death caused here is settled here too.
static bool hasTalents(const CBaseObject* object) {
    return object && (object->type == Object_Hero || object->type == Object_Pet);
}

// ---- limits of damage

// A buff that ignores a limit may work only against some races, and only with some chance.
bool SceneMagicManager::passesCap(CBaseObject* attacker, CBaseObject* target, int cap) {
    const std::vector<i16>* conditions = buffers.GetIgnoreAttribute(attacker->primaryID, -cap);
    return conditions && std::ranges::any_of(*conditions, [=, this](i16 condition) {
               // One number holds both: 3002 is a chance of 30 against the races in bit mask 2. A
               // remainder of 0 means every race.
               const int races = condition % 100, chance = condition / 100;
               if (races && !(races & raceBit(target))) return false;
               // A chance of 0 means certain, as 100 does, and neither draws a random number. Each
               // condition gets its own draw until one succeeds.
               return chance == 0 || chance >= 100 || m_region->stage.randGet(100) < chance;
           });
}

u8 SceneMagicManager::GetIgnoreMaxDamage(CBaseObject* attacker, CBaseObject* target, bool enabled) {
    if (!attacker || !target || !enabled) return 0;
    const T_ObjectSpellInfo& spell = target->spell;
    const bool hasCap[] = {spell.maxDamage[0] > 0, spell.maxDamage[1] > 0, spell.HasDamageTop()};
    u8 passed = 0;
    // A limit is only tried if the attacker may ignore it and the target has it, so no draw is
    // wasted. Bit n of the result stands for limit n: 5 passes limits 0 and 2.
    for (int cap = 0; cap < 3; ++cap)
        if (attacker->spell.ignoreMaxDamage >> cap & 1 && hasCap[cap] && passesCap(attacker, target, cap))
            passed |= 1 << cap;
    return passed;
}

// ---- guards and shields

void SceneMagicManager::PreDamage(CBaseObject*, CBaseObject* target, u8 bufferType) {
    // The first four types lose the whole buff, while a shield is emptied and the loss noted.
    // Other types do nothing.
    switch (bufferType) {
        case 3:
        case 14:
        case 38:
        case Buffer_DamageTop:
            RemoveBuffer(target, bufferType);
            return UpdateLastBuffer(false);
        case Buffer_Shield:
            if (const i32 lost = target->DamageShield(target->GetShield())) {
                ModifyHealthShield(target->primaryID, lost);
                showShield(target, -lost);
            }
    }
}

// Only shows the loss; the shield's value isn't changed here.
void SceneMagicManager::DamageShield(CBaseObject* object, i64 amount) { showShield(object, -amount); }

bool SceneMagicManager::GetInvalidDamage(CBaseObject* object) {
    if (!object->spell.GetInvalidDamage()) return false;
    buffers.ModStack(object->primaryID, Buffer_InvalidDamage, 1);
    return true;
}

// True if a buff absorbs a killing blow.
bool SceneMagicManager::Deadliness(CBaseObject* attacker, CBaseObject* target, i64 damage, bool enabled, u8 ignore) {
    const i64 hp = target->GetHealthPoint();
    if (damage < hp || !buffers.GetDeadliness(target->primaryID)) return false;
    const i64 cap = target->GetMaxDamage(ignore | GetIgnoreMaxDamage(attacker, target, enabled), 0);
    // A blow that the cap makes survivable uses no charge: with 500 hit points, 900 damage and a
    // cap of 400 the target lives anyway.
    if (cap >= 0 && cap < hp) return false;
    buffers.PopDeadliness(target->primaryID);
    // Each absorbed blow takes one charge, and the effect stays until the last is gone.
    if (!buffers.GetDeadliness(target->primaryID)) RemoveBufferEffect(target, Buffer_Deadliness);
    return true;
}

// ---- life lines: all linked objects take the same part

i64 SceneMagicManager::Lifeline(CBaseObject* source, CBaseObject* holder, i64 amount, u8) {
    const int parts = buffers.GetLifeLineSize(holder->primaryID) + 1;
    // Less than one point for each part can't be divided, so the holder takes it alone. Healing is
    // negative and isn't shared either.
    if (parts == 1 || amount < std::max(parts, 2)) return amount;
    // The remainder is dropped: 100 among 3 gives 33 each. Buildings and dead partners were
    // counted as well, so their parts hit nobody.
    const i64 part = amount / parts;
    for (const auto& [id, isOwner] : buffers.GetLifeLines(holder->primaryID)) {
        CBaseObject* partner = m_policy->GetObjectFromRegion(id);
        if (partner && partner->IsBuilding()) continue;
        if (!partner || partner->GetIsDead()) {
            buffers.EraseLifeLine(holder->primaryID, id, isOwner);
            continue;
        }
        const i32 lost = partner->DamageHP(source, part, 0, GetIgnoreMaxDamage(source, partner, true), false);
        showLink(holder, partner, isOwner, lost);
        if (partner->GetCurrHP() < 1) AffectObjectLoss(partner);
    }
    return part;
}

// ---- talents that a blow calls

void SceneMagicManager::CheckDamageHP(CBaseObject* attacker, CBaseObject* target, const T_SkillInfo* skill,
                                      i64 damage) {
    if (damage <= 0) return;
    const int whole = T_ObjectSpellInfo::GetDamageTurboDigit();
    // The turbo is a fraction of whole: a fifth of it raises 1000 to 1200. The result is only an
    // estimate for the talents below, and no hit points are taken here.
    damage = ScaledBy(damage, target->spell.GetDamageTurbo() + whole, whole);
    const u8 passed = GetIgnoreMaxDamage(attacker, target, true) | (skill ? skill->Ignore2 : 0);
    if (const i64 cap = target->GetMaxDamage(passed, 0); cap >= 0) damage = std::min(damage, cap);

    // At least 1, because it is a divisor below.
    const i64 maxHP = std::max(target->GetMaxHP(), 1);
    const auto limitOf = [](const CBaseSoldier::SecondarySkill& talent) {
        const T_SkillInfo* info = StaticDB::GetSkillInfo(talent.id);
        return info ? info->Limit1 : 0;
    };
    if (hasTalents(attacker))
        for (const auto& talent : static_cast<CBaseSoldier*>(attacker)->secondarySkills) {
            if (talent.type == On_Blow) attacker->SetTalentState(On_Blow);
            // The limit is a percentage of the target's maximum: 300 of 1200 is 25, which meets a
            // limit of 25.
            if (talent.type == On_GreatBlow && ScaledBy(damage, 100, maxHP) >= limitOf(talent))
                attacker->SetTalentState(On_GreatBlow);
        }
    if (!hasTalents(target)) return;
    const auto& talents = static_cast<CBaseSoldier*>(target)->secondarySkills;
    // Tests what would be left: 300 hit points less 100 of a maximum of 1000 is 20 percent. An
    // index stays usable if a talent cast here changes the list.
    for (size_t i = 0; i < talents.size(); ++i)
        if (talents[i].type == On_LowHP && ScaledBy(target->GetCurrHP() - damage, 100, maxHP) < limitOf(talents[i]))
            HeroCastTalent(target, On_LowHP);
}

// ---- counter-attacks

void SceneMagicManager::RetortEffect(CBaseObject* attacker, CBaseObject* target, i64 damage) {
    constexpr u32 Pause = 500;  // ms
    constexpr u8 PlainFormula = 0, PlainDamage = 2;
    const auto isFighter = [](const CBaseObject* object) {
        return (object->type == Object_Soldier || object->type == Object_Hero) && object->GetCurrHP() > 0;
    };
    const int percent = target->spell.GetRetort();
    if (!percent || damage <= 0 || !isFighter(attacker) || !isFighter(target)) return;
    // The pause belongs to the target, so several attackers within 500 ms get one answer between
    // them.
    if (m_now < target->spell.lastRetort + Pause) return;
    target->spell.lastRetort = m_now;
    const i64 extra = m_operation->godDemon.DealGodDemon(target, attacker);
    const i64 answer = m_operation->BearAttackDamage(target, attacker, Attack_Hit, PlainFormula, PlainDamage);
    // The percentage is of the target's own plain attack, not of the damage suffered: 50 percent
    // of 400 is 200 before the attacker's limits.
    const i32 lost =
        attacker->DamageHP(target, ScaledBy(answer, percent), 0, GetIgnoreMaxDamage(target, attacker, true), false);
    showHit(attacker, extra + lost, 0, Attack_Hit, target->GetGodDemonType());
    if (attacker->GetCurrHP() > 0) return;
    HeroCastTalent(attacker, On_Death);
    // The talent on death may have saved the attacker, in which case he stays.
    if (!attacker->GetIsDead()) return;
    m_policy->deleteINode(attacker);  // without a rebirth, unlike other deaths
    m_processor->FightLossTotal(attacker);
}
