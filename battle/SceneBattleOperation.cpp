/*
 * Computes what a hit does: whether it misses or is critical, how much power the attacker brings,
 * and what the defender's reduction, a random roll and the races make of it. BattlePlus derives
 * the spread of that roll from the two sides' strength, and GetHurtPlus reads it at each roll, so
 * it has to run before the first hit. All draws come from the region's stage, so the region must
 * be set before them. The rest gives the rage for a hit and prepares the attributes of heroes and
 * pets as they enter.
 */
#include "battle/SceneBattleOperation.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "battle/BattleMode.h"
#include "battle/FormulaManager.h"
#include "battle/ParaManager.h"
#include "battle/Region.h"

// Heroes carry the negated object type as their targetClass; the rage rules below recognise them
// by it.
static constexpr i8 HeroClass = -Object_Hero;

void SceneBattleOperation::BattleCompleted() {
    m_battlePower = {};
    m_attackerHeroPower = 0;
    m_attackerHeroLevel = 0;
    m_spread = {};
    isRepressionOn = false;
    ClearBonus();
    godDemon.BattleCompleted();
}

// ---- a hit

// A miss takes one draw, everything else two, and a forced result none.
E_GameAttack_State SceneBattleOperation::JudgeAttackState(CBaseObject* attacker, CBaseObject* defender,
                                                          const T_SkillInfo* skill, u8 forced) {
    if (forced) return E_GameAttack_State(forced);
    constexpr int MostDodge = 8500;
    // Either the skill or a spell on the attacker is enough to ignore dodge.
    const bool ignoresDodge = ((skill ? skill->Ignore : 0) | attacker->spell.ignore) & Ignore_Dodge;
    // If the attacker's chance exceeds the dodge, the sum is negative and no draw can miss.
    const int dodge = WrappingSum(ignoresDodge ? 0 : defender->GetDodgeChance(), -u32(attacker->GetRoquetChance()));
    // Chances count 10000 for certain, the draw runs from 0 to 999. Dodge 3000 against 1000 leaves
    // 2000, so draws below 200 miss, which is 20%. The cap keeps misses at 85% at most.
    if (m_region->stage.randGet(1000) < std::min(dodge, MostDodge) / 10) return Attack_Miss;
    // Tenacity above the critical chance makes this negative, and the hit is then never critical.
    // The second draw is still taken, which keeps the number of draws independent of the
    // attributes.
    const int critical = i16(attacker->GetCritChance()) - i16(defender->GetTenacityChange());
    return m_region->stage.randGet(1000) < critical / 10 ? Attack_Critical : Attack_Hit;
}

static bool isUntouchable(const CBaseObject* defender, u16 ignore) {
    return (defender->spell.Is(Buff_Untouchable) && !(ignore & Ignore_Untouchable)) ||
           (defender->spell.Is(Buff_Untouchable2) && !(ignore & Ignore_Untouchable2));
}

bool SceneBattleOperation::Unbeatable(CBaseObject* attacker, CBaseObject* defender, const T_SkillInfo* skill) {
    // Without an attacker there is no spell or skill that could ignore the two buffs, so either of
    // them decides.
    if (!attacker) return isUntouchable(defender, 0);
    return isUntouchable(defender, attacker->spell.ignore | (skill ? skill->Ignore : 0));
}

i64 SceneBattleOperation::BearAttackerPower(CBaseObject* attacker, CBaseObject* defender, u8, bool full) {
    if (full && isUntouchable(defender, attacker->spell.ignore)) return 0;
    i64 power = attacker->attack;
    // Without full, the caller gets the bare attack value, with neither the untouchable test nor
    // any bonus.
    if (!full) return power;

    // The tens of the attacker's code and the last digit of the defender's code select the ratio:
    // codes 23 and 41 look up (2, 1).
    power = ScaledBy(power, ParaManager::GetAttackRatio(attacker->attackCode / 10, defender->attackCode % 10));
    power = ScaledBy(power, attacker->spell.GetEnhanceAttack(), 10000);
    // The bonus against a race counts only for defenders that have a repress value of their own.
    const bool isRepressible = defender->repress[0] || defender->repress[1];
    if (const int bonus = isRepressible ? attacker->spell.GetTargetRaceDMG(defender->race) : 0)
        power = ScaledBy(power, bonus);
    if (defender->IsHero()) {
        if (const int bonus = attacker->spell.GetTargetTypeDMG(defender->bossClass)) power = ScaledBy(power, bonus);
        const int bonus = attacker->spell.GetTargetHP_DMG(defender->GetCurrHP(), defender->GetMaxHP());
        // Here a negative value means no bonus, and 0 is a real factor that removes all power. For
        // the other bonuses 0 means none.
        if (bonus >= 0) power = ScaledBy(power, bonus);
    }
    const int final = attacker->spell.GetFinalDMG();
    return final ? ScaledBy(power, final) : power;
}

int SceneBattleOperation::GetHurtPlus(u8 camp) {
    // Attackers outside the two camps always get the neutral 1000 and take no draw.
    if (camp > 1) return 1000;
    const auto [up, down] = m_spread[camp];
    // The roll lies between 1000 - down and 1000 + up, both included. With up and down at 100, a
    // draw of 0 to 200 gives 900 to 1100.
    return std::max(m_region->stage.randGet(up + down + 1) + 1000 - down, 0);
}

i64 SceneBattleOperation::BearDefenderPlus(CBaseObject* defender, u8 attackerCamp, i64 power) {
    const i64 roll = GetHurtPlus(attackerCamp);
    // The defender's value is the share that gets through, so a higher one means more damage. A
    // value of 8000 and a roll of 950 give 7600, and 500 power becomes 380.
    return ScaledBy(power, defender->getDamage_Reduce() * roll / 1000, 10000);
}

i64 SceneBattleOperation::BearAttackDamage(CBaseObject* attacker, CBaseObject* defender, E_GameAttack_State state,
                                           u8 formula, u8 damageType) {
    if (!attacker || !defender || state == Attack_Miss) return 0;
    // A building without an attack value can hurt by a share of the target's maximum hit points
    // instead. That way takes no roll and skips the defender's share, so it has to test for
    // untouchable targets itself.
    const int hpPercent = attacker->attack || !attacker->buildLevel ? 0 : attacker->buildLevel->Attack_Percent;
    i64 damage;
    if (hpPercent)
        damage = isUntouchable(defender, attacker->spell.ignore) ? 0 : ScaledBy(defender->GetMaxHP(), hpPercent);
    else
        damage = BearDefenderPlus(defender, attacker->camp, BearAttackerPower(attacker, defender, formula, true));
    damage = JudgeCritDamage(attacker, defender, state, damage);

    if (isRepressionOn) {
        // Both adjustments can apply to one hit, since races 4 and 5 repress each other. A gain of
        // 20 scales the damage to 120%, and a loss of 10 then scales that result to 90%.
        const u16 gain = attacker->repress[0] + attacker->spell.GetAtkRepress();
        if (gain && IsRaceRepress(attacker, defender)) damage = ScaledBy(damage, gain + 100);
        const u16 loss = defender->repress[1] + defender->spell.GetDfdRepress();
        if (loss && IsRaceRepress(defender, attacker)) damage = ScaledBy(damage, 100 - loss);
    }
    const int bonus = attacker->spell.GetSourceDMG(damageType);
    return bonus ? ScaledBy(damage, bonus) : damage;
}

i64 SceneBattleOperation::JudgeCritDamage(CBaseObject* attacker, CBaseObject*, E_GameAttack_State state, i64 damage) {
    if (state == Attack_Miss) return 0;
    return state == Attack_Critical ? ScaledBy(damage, attacker->GetCritDamage(), 10000) : damage;
}

// A bonus of the attacker and a reduction of the defender cancel each other out.
i64 SceneBattleOperation::BearLessenDamage(CBaseObject* attacker, CBaseObject* defender, i64 damage, u16 ignore) {
    const int factor = WrappingSum(attacker->spell.damagePercent * 100, defender->spell.GetLessenDamage());
    const bool ignoresReduction = (attacker->spell.ignore | ignore) & Ignore_LessenDamage;
    // Ignoring a reduction matters only if the sum is one. A damagePercent of 20 and a defender
    // value of 7000 give 9000, so 90% gets through, or everything if the reduction is ignored. A
    // sum above 10000 still raises the damage.
    return factor < 10000 && ignoresReduction ? damage : ScaledBy(damage, factor, 10000);
}

// 1 represses 2, 2 represses 3, 3 represses 1; 4 and 5 repress all others.
bool SceneBattleOperation::IsRaceRepress(u8 attacker, u8 defender) {
    // Race 0 means none: it neither represses nor is repressed.
    if (!attacker || !defender || attacker == defender) return false;
    // The remainder closes the circle: 3 % 3 + 1 is 1. Races above 5 repress nobody.
    return attacker >= 4 ? attacker <= 5 : defender == attacker % 3 + 1;
}

bool SceneBattleOperation::IsRaceRepress(CBaseObject* attacker, CBaseObject* defender) {
    return IsRaceRepress(attacker->race, defender->race);
}

// ---- rage

static bool isHero(const CBaseObject* object) { return object && object->targetClass == HeroClass; }

// Only heroes gain rage. At 10000 for a full bar, 1500 is 15%.
u16 SceneBattleOperation::GetAttackerDander(CBaseObject* attacker) { return isHero(attacker) ? 1500 : 0; }

u16 SceneBattleOperation::GetDefenderDander(CBaseObject* attacker, CBaseObject* defender) {
    if (!isHero(defender)) return 0;
    // A hero hit by anything but a hero gains just 1%, so soldiers and buildings fill his bar
    // slowly.
    return isHero(attacker) ? 1500 : 100;
}

u16 SceneBattleOperation::GetAttackerProtectorDander(CBaseObject* attacker) { return isHero(attacker) ? 3000 : 0; }

u16 SceneBattleOperation::GetDefenderProtectorDander(CBaseObject* attacker, CBaseObject* defender) {
    if (!isHero(defender)) return 0;
    return isHero(attacker) ? 1000 : 100;
}

// ---- the whole battle

// What strengthens one side weakens the other.
static i64 seenFrom(u8 camp, i64 advantage) { return camp ? advantage : -advantage; }

u16 SceneBattleOperation::BasePlusUp(u8 camp, const srt_BattleFunction& f) {
    // Equal sides get 10000 / 100 = 100, a roll of up to 10% above normal. With a defenceTerm of
    // 600 and an attackTerm of 500, camp 1 gets (1000 + 1000 + 10000) / 100 = 120 and camp 0 gets
    // 80.
    const i64 up = seenFrom(camp, f.defenceTerm) * 10 / 6 + seenFrom(camp, f.attackTerm) * 2 + 10000;
    return u16(std::clamp<i64>(up / 100, 0, 2200));
}

u16 SceneBattleOperation::BasePlusDown(u8 camp, const srt_BattleFunction& f) {
    // The stronger side rolls less far down: a powerGap of 90 gives camp 1 100 - 20 = 80 and camp
    // 0 120. The limit of 300 keeps the lowest roll at 70%.
    return u16(std::clamp<i64>(100 - seenFrom(camp, f.powerGap) * 10 / 45, 0, 300));
}

void SceneBattleOperation::BattlePlus(const srt_BattleFunction& function) {
    // Until this runs, and again after BattleCompleted, both spreads are 0 and each roll is
    // exactly 1000.
    for (u8 camp : {0, 1}) m_spread[camp] = {BasePlusUp(camp, function), BasePlusDown(camp, function)};
}

void SceneBattleOperation::SetNobilityPower(i16 attacker, i16 defender) {
    // Only the side with the higher value gets a bonus, the size of its lead: 5 against 3 gives
    // the attackers 2 and the defenders 0.
    m_nobility = {std::max(defender - attacker, 0), std::max(attacker - defender, 0)};
}

int SceneBattleOperation::GetTimetable(E_Game_State state) { return BattleMode::Of(state).seconds; }

// ---- heroes as they enter

i32 SceneBattleOperation::GetHeroValue(i32 base, i32 step, u8 level, i32 extra) {
    // Level 1 has the bare base, and level 0 is treated like it, so the subtraction can't wrap.
    // Base 100 with step 10 is 140 at level 5, plus the extra.
    return base + extra + step * u8((level ? level : 1) - 1);
}

i32 SceneBattleOperation::GetHeroAttack(const T_HeroInfo* hero, u8 level, i32 extra) {
    return GetHeroValue(hero->Attack, hero->Attack_Grow, level, extra);
}

i32 SceneBattleOperation::GetHeroHP(const T_HeroInfo* hero, u8 level, i32 extra) {
    return GetHeroValue(hero->HP, hero->HP_Grow, level, extra);
}

i32 SceneBattleOperation::GetHeroDamageReduce(const T_HeroInfo* hero, u8 level) {
    return GetHeroValue(hero->Damage_Reduce, hero->Defanse_Grow, level, 0);
}

void SceneBattleOperation::HeroDataPlus(CBaseObject* object, const Kq_Hero_Data* data) {
    if (!object || !data) return;
    const SrtHolySpiritAttribute holy = GetHolySpiritAttribute(object->owner);
    const auto& add = data->add;
    // Adds to what the object already has, so its base values must be set before, and a second
    // call would add everything again.
    object->SetMaxHP_A(WrappingSum(object->GetMaxHP(), WrappingSum(add[0], holy.hp)));
    // Has to follow the new maximum, so that the hero enters with full hit points.
    object->SetCurrHP(object->GetMaxHP());
    object->attack += u32(add[1]) + u32(holy.attack);
    const auto raise = [&](i32& value, i32 own, i32 relics) { value = WrappingSum(value, WrappingSum(own, relics)); };
    raise(object->tenacityLevel, add[2], holy.tenacity);
    raise(object->critDamageLevel, add[3], holy.critDamage);
    raise(object->dodge, add[4], holy.dodge);
    raise(object->roquet, add[5], holy.roquet);
    raise(object->critLevel, add[6], holy.crit);

    const GodDemonInfo* attributes = GetGodDemonData(object->owner, object->key);
    // Many heroes end here; whatever applies to all of them belongs above this line.
    if (!attributes) return;
    for (size_t i = 0; i < attributes->size(); ++i) object->SetGodDemonAttr(i, (*attributes)[i]);
    godDemon.AddHero(object);
    // The record is used up by the hero who enters. It goes last, because attributes still points
    // to it above.
    DelGodDemonData(object->owner, object->key);
}

void SceneBattleOperation::SetPetAttack(CBaseSoldier* pet) {
    if (pet->type != Object_Pet || !pet->link) return;
    const T_PetInfo* info = StaticDB::GetPetInfo(pet->baseId);
    if (!info) return;
    // Mixes a share of the pet's own attack with a share of the linked object's: 200 at 150% and
    // 1000 at 20% give 300 + 200 = 500. The result replaces the attack it was computed from, so
    // call this once, after the linked object has its final attack.
    pet->attack = i64(pet->attack) * info->P_Additional / 100 + i64(pet->link->attack) * info->H_Additional / 100;
}
