/*
 * Works out a second damage that follows a hero's ordinary hit, and drains and refills the heroes'
 * own shields. AddHero gives a hero its type, without which it neither deals this damage nor has
 * the shield. DealGodDemon adds up both kinds, applies the cap and the shields, and takes the rest
 * from the target's hit points. ModGodDemonHP restarts the timer that RefreshGodDemonHP counts
 * down.
 */
#include "battle/GodDemon.h"

#include "battle/SceneMagicManager.h"

static i64 valueOf(const CBaseObject* object, int attribute) { return i32(object->GetGodDemonAttr(attribute)); }

void GodDemon::AddHero(CBaseObject* object) {
    auto* hero = static_cast<CBaseSoldier*>(object);
    if (std::ranges::find(m_heroes, hero) != m_heroes.end()) return;
    hero->SetGodDemonType(1);  // without a type no attribute can be read
    if (valueOf(hero, Attack) < valueOf(hero, Attack + 1)) hero->SetGodDemonType(2);
    hero->SetGodDemonHP(i32(valueOf(hero, ShieldHP)));
    m_heroes.push_back(hero);
}

void GodDemon::RefreshGodDemonHP() {
    std::erase_if(m_heroes, [](const CBaseSoldier* hero) { return hero->layer == CBaseObject::LeavingLayer; });
    for (CBaseSoldier* hero : m_heroes)
        if (!hero->GetIsDead() && hero->godDemonTimer && !--hero->godDemonTimer)
            hero->SetGodDemonHP(i32(valueOf(hero, ShieldHP)));
}

i64 GodDemon::CalcDamage(const CBaseObject* attacker, const CBaseObject* target, int kind) {
    const int k = kind - 1;
    if (k < 0 || !attacker->GetGodDemonType()) return 0;
    // Unlike all else, the defence has no sign.
    const u32 defence = target->GetGodDemonAttr(Defence + k),
              percent = target->GetGodDemonAttr(DefencePercent + k) + 100;
    // With attack 500 and DamagePercent 20 against defence 200, DefencePercent 50 and Penetration
    // 120, the defence grows to 300, of which 180 is left, and 120 percent of 320 gives 384. An
    // attacker with a type deals at least 1.
    const i64 left = std::max<i64>(i64(u64(defence) * percent / 100) - valueOf(attacker, Penetration + k), 0);
    return std::max<i64>(ScaledBy(valueOf(attacker, DamagePercent + k) + 100, valueOf(attacker, Attack + k) - left), 1);
}

i64 GodDemon::DealGodDemon(CBaseObject* attacker, CBaseObject* target) {
    if (!attacker->IsHero() || attacker->IsSummon()) return 0;
    i64 damage = CalcDamage(attacker, target, 1) + CalcDamage(attacker, target, 2);
    if (!damage) return 0;

    if (const i32 cap = target->spell.maxDamage[1]; cap > 0) damage = std::min<i64>(damage, cap);
    damage -= target->UseShield(damage);
    damage = std::min<i64>(ModGodDemonHP(target, damage), target->GetCurrHP());
    if (damage <= 0) return 0;
    target->SetCurrHP(i32(target->GetCurrHP() - damage));
    target->magic->total.ModifyTotal(target, Total_DamageTaken, i32(damage));
    target->magic->total.ModifyTotal(attacker, Total_DamageDealt, i32(damage));
    return damage;
}

i64 GodDemon::ModGodDemonHP(CBaseObject* object, i64 damage) {
    if (!object->GetGodDemonType()) return damage;
    const i64 share = ScaledBy(damage, std::min<i64>(valueOf(object, ShieldPercent), 100));
    // A blow of 1000 with a ShieldPercent of 40 asks for 400; a shield that holds 250 takes 250
    // and lets 750 through.
    const i64 taken = std::clamp<i64>(share, 0, object->GetGodDemonHP());
    object->SetGodDemonHP(i32(object->GetGodDemonHP() - taken));
    // Even a blow on an empty shield starts the delay afresh.
    object->SetGodDemonTimer(int(valueOf(object, RefillDelay) / 1000));
    return damage - taken;
}
