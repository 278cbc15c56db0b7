// What a spell does to one object that it touches.
#include "battle/BattleShow.h"
#include "battle/FormulaManager.h"
#include "battle/IBaseProcessor.h"
#include "battle/SceneBattleRecord.h"

// True for everything but buildings.
static bool isCreature(const CBaseObject* object) {
    // Object types are stored negated in targetClass, and -1 passes as a creature too. Any other
    // value, 0 included, makes the object a building here.
    return object->targetClass == -1 || object->targetClass == -Object_Soldier || object->targetClass == -Object_Hero;
}

// The state of one blow on its way through the stages below. _affectSpell() makes it on the stack,
// then computeValue(), judge(), defend(), share() and strike() run in that order, each relying on
// what the one before has set. It refers to the spell without owning it, so it must not outlive
// the call.
struct SceneMagicManager::Blow {
    enum Conversion : u8 {
        None,
        Drunk,  // the target drinks the damage: it heals him
        Hurts,  // the target can't bear healing: it hurts him
    };
    T_LastSpell& spell;
    const T_SkillInfo* skill;
    CBaseObject *caster, *target;
    // computeValue() divides by it, so it must be at least 1.
    int parts;  // the number of objects among which the spell divides
    Conversion conversion = None;
    int result = Attack_Hit;
    i64 value = 0;                   // before the target's defence; healing is negative
    i64 damage = 0, realDamage = 0;  // realDamage passes all defence
    i64 rebound = 0;                 // what the caster suffers of his own blow
    i64 lost = 0;                    // hit points that the target lost
    // Only the low 16 bits count and they are signed: 65535 becomes -1, which means healing.
    bool isDamage() const { return i16(skill->Enhance) > 0; }
    bool isProtectors() const { return skill->Condition == On_Protector; }
};

// Returns 0 if the target wasn't reached: then it doesn't get the spell's buffs either.
int SceneMagicManager::_affectSpell(T_LastSpell& spell, CBaseObject* caster, CBaseObject* target, int parts) {
    Blow blow{spell, spell.skill, caster, target, parts};
    const T_SkillInfo* skill = spell.skill;
    // If a rebound has killed the caster, further calls for the same spell end here, before any
    // buff is dispelled or anyone is moved. Only spells that answer a death go on.
    if (caster->GetCurrHP() < 1 && skill->Condition != On_Death) return Attack_Miss;
    if (skill->DispelEffect) DisperseBuffer(target, skill->DispelEffect);
    if (skill->Transfer && isCreature(target)) _affectTransfer(caster, target, skill);
    // The flag matters when this caster is himself the target of a blow: followUp() reads it there
    // to judge the rebound and then resets it.
    if (skill->Ignore & Ignore_AcceptRebound) caster->spell.passiveIgnore |= Ignore_AcceptRebound;
    // Dispelling and moving are done by now, so a spell with neither damage nor healing still
    // counts as a hit and its buffs can follow.
    if (!skill->Enhance) return Attack_Hit;
    // throwsBack() comes last because it has side effects: it casts a spell and uses up a
    // transfer. Healing skips both tests.
    if (blow.isDamage() && (!target->spell.IsBanish(caster->primaryID) || throwsBack(blow))) return Attack_Miss;

    computeValue(blow);
    if (!judge(blow)) return Attack_Miss;
    // Comes after judge(), so a miss brings no extra. The amount only enters the number shown;
    // suck, rebound and counter-attack work without it.
    const i64 extra = blow.isDamage() ? m_operation->godDemon.DealGodDemon(caster, target) : 0;
    defend(blow);
    // defend() has already applied the target's limits when this removes a guard or empties the
    // shield, so the change counts from strike() on.
    if (skill->PreDamage) PreDamage(nullptr, target, skill->PreDamage);
    // The damage here is what defence and rebound have left, before life lines divide it.
    if (blow.conversion != Blow::Hurts) recordSuckHP(caster, caster->SkillSuckHP(blow.damage), blow.result);
    share(blow);
    strike(blow);
    // Must come before followUp(), which may revive or remove the target; otherwise a revival
    // would be shown ahead of the hit that caused it.
    showBlow(blow, extra + blow.lost);
    followUp(blow);
    return blow.result;
}

// An object with transfers left casts the same spell instead of taking it.
bool SceneMagicManager::throwsBack(const Blow& blow) {
    CBaseObject* target = blow.target;
    // Nobody throws back his own spell, and a skill with any flag set is taken as usual.
    if (target == blow.caster || !target->spell.GetTransferCount() || blow.skill->flags) return false;
    if (!CastMagicFromSystem(blow.skill->Id, true, target, On_Any, 0, false)) return false;
    // Reached only if the cast succeeded, so a failed one costs no transfer. The counter and the
    // buff's stack are changed together to keep them in step.
    target->spell.Transfer();
    buffers.ModStack(target->primaryID, Buffer_Transfer, 1);
    return true;
}

// The value before the target's defence counts.
void SceneMagicManager::computeValue(Blow& b) {
    const T_SkillInfo* skill = b.skill;
    const i64 base = b.isDamage() ? m_operation->BearAttackDamage(b.caster, b.target, Attack_Hit, skill->FormulaID,
                                                                  skill->DamageType)
                                  : m_operation->BearAttackerPower(b.caster, b.target, skill->FormulaID, false);
    const i64 whole =
        FormulaManager::CallFunction(skill->FormulaID, skill, base, b.caster->attack, b.caster->GetMaxHP(), b.target);
    // The fixed part is added before dividing: a whole of 900 with DamageValue 100 and 4 parts
    // gives 250 each. The bonus for the target's buffs comes after that, so it differs from target
    // to target.
    b.value = TargetBufferDamagePlus(b.target, skill, (whole + skill->DamageValue) / b.parts);

    const bool ignoresDrinking = (b.caster->spell.ignore | skill->Ignore) & Ignore_Damage2Suck;
    const bool canDrink = b.target->spell.Is(Buff_DrinksDamage) && !ignoresDrinking && !b.caster->GetGodDemonType();
    // Turning the sign is enough to make healing of it: 250 becomes -250, which judge() can't let
    // miss and strike() passes on as a gain. isDamage() stays true, since it reads the skill, so
    // later code must look at the conversion.
    if (b.isDamage() && b.value > 0 && canDrink) {
        b.conversion = Blow::Drunk;
        b.value = -b.value;
        showHit(b.target, 0, b.spell.playId, Attack_Hit);
    }
    // The value keeps its sign for now. While it is negative judge() lets it land without a test,
    // and defend() then turns it into damage.
    if (!b.isDamage() && b.target->spell.Is(Buff_HurtByHealing)) b.conversion = Blow::Hurts;
}

// Decides whether the blow lands, and whether it is critical. False for a miss.
bool SceneMagicManager::judge(Blow& b) {
    // The target's talents and buffs answer before the hit is judged, so they also run for a blow
    // that then misses.
    if (b.value > 0) {
        HeroCastTalent(b.target, On_Hit);
        EndowBuffer(b.target, b.caster, On_Hit);
    }
    // What isn't judged keeps Attack_Hit and can neither miss nor be critical: healing, casters of
    // type Object_Magic and protectors' spells. A value of exactly 0 is judged.
    if (b.value >= 0 && b.caster->type != Object_Magic && !b.isProtectors())
        b.result = m_operation->JudgeAttackState(b.caster, b.target, b.skill, 0);
    if (b.result != Attack_Miss) return true;
    showHit(b.target, 0, b.spell.playId, Attack_Miss);
    b.target->SetTalentState(On_Dodge);
    b.caster->SetTalentState(On_Miss);
    return false;
}

// Splits the value into damage, realDamage and rebound. If 200 of 1000 are real, defence works on
// 800; should it leave 500, a cap of 400 and a rebound of 100 make the target lose 300 + 200, plus
// the caster's own real damage. Healing leaves at the first test below 1.
void SceneMagicManager::defend(Blow& b) {
    // The formula may replace a critical result, so what judge() found isn't final; the damage,
    // the display and the talents in followUp() use the new one.
    if (b.result == Attack_Critical) b.result = FormulaManager::CallAttackState(b.skill->FormulaID, b.result);
    if (b.conversion == Blow::Hurts) b.value = b.target->spell.GetSuckToDamage(-b.value);
    b.damage = m_operation->JudgeCritDamage(b.caster, b.target, E_GameAttack_State(b.result), b.value);
    if (b.damage < 1) return;
    // Returns while realDamage is still 0, so not even that part gets through.
    if (m_operation->Unbeatable(b.caster, b.target, b.skill)) {
        b.damage = 0;
        return;
    }
    b.realDamage = b.caster->spell.GetRealDamagePer(b.damage, b.skill->RealDamage);
    b.damage = m_operation->BearLessenDamage(b.caster, b.target, b.damage - b.realDamage, b.skill->Ignore);
    // Added after the defence, so this part isn't lessened and remains even if nothing else does.
    b.realDamage += b.caster->spell.realDamage;
    if (b.damage < 1) return;
    // A negative cap means that there is no limit, while 0 is a real limit and stops all ordinary
    // damage.
    if (const i64 cap = b.target->GetMaxDamage(passedCaps(b), 0); cap >= 0) b.damage = std::min(b.damage, cap);
    const bool ignoresRebound = (b.caster->spell.ignore | b.skill->Ignore) & Ignore_Rebound;
    if (b.caster == b.target || b.conversion == Blow::Hurts || ignoresRebound) return;
    b.rebound = b.target->spell.GetReboundDamage(b.damage);
    b.damage -= b.rebound;
}

// GetIgnoreMaxDamage() may draw a random number, so it is called again each time.
u8 SceneMagicManager::passedCaps(const Blow& b) {
    // A protector's blow gets no exemptions from the caster's buffs, only those of the skill
    // itself.
    return GetIgnoreMaxDamage(b.caster, b.target, !b.isProtectors()) | b.skill->Ignore2;
}

// Life lines take their share of the damage; a target may also be spared all of it.
void SceneMagicManager::share(Blow& b) {
    if (b.skill->Azimuth == AnyDirection)
        buffers.PushLightning(b.spell.caster->primaryID, b.skill->Id, b.target->primaryID);
    // The partners lose their parts inside this call, and what comes back is the holder's own: 900
    // with two partners leaves 300. Real damage isn't shared.
    b.damage = Lifeline(b.caster, b.target, b.damage);
    if (SceneBattleRecord* record = m_processor->GetRecord())
        record->R_BattleDamage(*m_processor, b.caster, b.target, b.damage, b.skill->Id);
    CheckDamageHP(b.caster, b.target, b.skill, b.damage + b.realDamage);
    // The sum is tested first because GetInvalidDamage() uses up a stack, which a blow of nothing
    // must not cost. Partners on life lines have already paid by now.
    if (b.damage + b.realDamage > 0 && GetInvalidDamage(b.target)) b.damage = b.realDamage = 0;
}

// If a buff absorbs the killing blow, lost stays 0 and the target keeps its hit points.
void SceneMagicManager::strike(Blow& b) {
    if (Deadliness(b.caster, b.target, b.damage + b.realDamage, !b.isProtectors(), b.skill->Ignore2)) return;
    // When the target's own buff has turned healing into harm or harm into healing, the target is
    // named as the source instead of the caster.
    const bool isOwnDoing =
        (b.conversion == Blow::Hurts && b.damage > 0) || (b.conversion == Blow::Drunk && b.damage < 0);
    b.lost = b.target->DamageHP(isOwnDoing ? b.target : b.caster, b.damage, b.realDamage, passedCaps(b), false);
}

void SceneMagicManager::showBlow(const Blow& b, i64 lost) {
    const bool isPlainHealing = !b.isDamage() && b.conversion == Blow::None;
    // A result of 0 looks like what was intended: healing that gains nothing appears as healing,
    // an attack that was stopped appears as a hit of 0. The early return also means that healing
    // brings no rage.
    if (lost < 0 || (lost == 0 && (isPlainHealing || b.conversion == Blow::Drunk)))
        return showHeal(b.target, -lost, b.spell.playId);
    showHit(b.target, lost, b.spell.playId, b.result, b.caster->GetGodDemonType());
    if (b.conversion != Blow::Hurts) gainRage(b.caster, b.target);
    m_processor->CalculateResource(b.target);
}

void SceneMagicManager::gainRage(CBaseObject* attacker, CBaseObject* target) {
    if (target->targetClass != -Object_Hero || !m_processor->EnragesTheHurt()) return;
    showRage(target, i16(target->AddMP(m_operation->GetDefenderDander(attacker, target))));
    m_processor->AddProtectorMP(target, m_operation->GetDefenderProtectorDander(attacker, target));
}

void SceneMagicManager::followUp(Blow& b) {
    CBaseObject *caster = b.caster, *target = b.target;
    // Suck is a percentage of the hit points really lost: 400 lost at 25 give 100.
    if (b.lost > 0 && b.skill->Suck && isCreature(target) && caster != target)
        suckHP(caster, target, b.lost * b.skill->Suck / 100, b.spell.playId);
    // The roles are swapped here: the target strikes and the caster suffers, so the limits and
    // exemptions are looked up the other way round.
    if (b.rebound > 0 && !b.isProtectors() && isCreature(caster)) {
        const bool isWhole = (target->spell.ignore | target->spell.passiveIgnore) & Ignore_AcceptRebound;
        const i32 taken = caster->ReboundDamageHP(target, b.rebound, GetIgnoreMaxDamage(target, caster, true), isWhole);
        if (taken > 0) showHit(caster, taken, b.spell.playId, Attack_Hit);
    }
    // Must come before AffectObjectLoss(): a target that this blow killed has no hit points and
    // can't answer, but after a rebirth it could.
    RetortEffect(caster, target, b.damage);
    AffectObjectLoss(target);
    if (b.damage + b.realDamage > 0) caster->SetTalentState(On_SpellBlow);
    if (b.result == Attack_Critical) {
        caster->SetTalentState(On_CriticalDealt);
        target->SetTalentState(On_CriticalTaken);
    }
    target->spell.ResetPassiveIgnore();
}

// The caster is his own source. If healing hurts him, the gain turns into a loss, and a change of
// 0 isn't shown.
void SceneMagicManager::suckHP(CBaseObject* caster, const CBaseObject* target, i64 amount, i32 playId) {
    const bool isHurt = caster->spell.Is(Buff_HurtByHealing);
    const i32 lost = caster->DamageHP(caster, isHurt ? caster->spell.GetSuckToDamage(amount) : -amount, 0, 0, false);
    if (lost > 0) showHit(caster, lost, playId, Attack_Hit);
    if (lost < 0) showHeal(caster, -lost, playId, target);
}

// ---- what depends on the target's buffs

static constexpr int LastTypeWithState = 69;

// The bonuses don't add up, only one counts: with matching buffs of 20 and 50, 1000 becomes 1500.
// Healing is returned unchanged.
i64 SceneMagicManager::TargetBufferDamagePlus(CBaseObject* target, const T_SkillInfo* skill, i64 value) {
    int bonus = 0;
    for (size_t i = 0; i < skill->TargetBuffer.size(); ++i) {
        const int more = i16(skill->TargetBufferValue[i]);
        // The first entry counts even if it is negative, so a buff can lower the damage; a later
        // one has to beat the value found so far. TargetBufferValue must be as long as
        // TargetBuffer.
        if ((i == 0 || more > bonus) && hasBuffer(target, skill->TargetBuffer[i])) bonus = more;
    }
    return value <= 0 ? value : ScaledBy(value, 100 + bonus);
}

// True if the object has a buff of this type or mark.
bool SceneMagicManager::hasBuffer(const CBaseObject* object, int typeOrMark) const {
    constexpr int LastType = 1000;
    if (typeOrMark > LastType) return hasMark(object->primaryID, typeOrMark);
    if (typeOrMark == Buffer_Shield && object->GetShield() > 0) return true;
    // IsUnder() is only asked about types up to 69. Those above, up to 1000, give false unless the
    // shield test has already answered.
    return typeOrMark <= LastTypeWithState && object->spell.IsUnder(typeOrMark);
}

// ---- other effects of a spell

void SceneMagicManager::_affectTransfer(CBaseObject* caster, CBaseObject* target, const T_SkillInfo* skill) {
    enum { LeapToTarget = 2, PullTarget = 3 };
    CBaseObject* moved = skill->Transfer == LeapToTarget ? caster : target;
    const CBaseObject* to = moved == caster ? target : caster;
    if (skill->Transfer != LeapToTarget && skill->Transfer != PullTarget) return;
    // Whoever leaps goes on to attack the object he reached, while a pulled object forgets its
    // targets.
    moved->target = moved->secondTarget = moved == caster ? target : nullptr;
    moved->x = to->x;
    moved->y = to->y;
    for (u8 camp : {0, 1}) m_policy->ClearTargetObject(camp, moved);
    const Kq_Point_ place = moved->getPosition();
    show::screen()->SetNodePosiont(moved->GetINode(), place.x, place.y, moved->facing);
}

void SceneMagicManager::AffectObjectLoss(CBaseObject* object) {
    if (!object->GetIsDead() || GetDeadTalentIndex(object->primaryID)) return;
    HeroCastTalent(object, On_Death);
    m_processor->FightLoss(object);
    // Talents on death and FightLoss() may have brought the object back, so it is asked again. A
    // rebirth in renew() keeps the node, but the loss is still reported to the processor.
    if (!object->GetIsDead()) return;
    if (!renew(object)) m_policy->deleteINode(object);
    m_processor->FightLossTotal(object);
}

// An object with a rebirth comes back at once with all its hit points, one time.
bool SceneMagicManager::renew(CBaseObject* object) {
    if (!object->spell.GetRenascence()) return false;
    object->spell.ModifyRenascence_(false);
    object->SetCurrHP(object->GetMaxHP());
    showRevival(object);
    return true;
}
