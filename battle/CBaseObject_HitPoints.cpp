/*
 * Changes hit points, shield and rage, and keeps them within their limits. Damage and healing both
 * go through DamageHP(), where a negative amount heals. A blow is first raised by buffs, then
 * lessened and capped, then met by the shield, and only the rest reaches the hit points. The
 * functions return what really changed, not what was asked for, and callers rely on that for
 * totals and display.
 */
#include "Classes/Logic/scene/ActionPlayer.h"
#include "battle/CBaseObject.h"
#include "battle/SceneMagicManager.h"

// The limits that a blow may ignore, a bit each.
enum : u8 { Past_Cap = 1, Past_SecondCap = 2, Past_DamageTop = 4 };

static constexpr u8 ShieldBuffer = 59;

void CBaseObject::SetMaxHP_A(i32 value) {
    SetMaxHP(value);
    backupHP = m_maxHP;
}

i32 CBaseObject::AddShield(i32 value) {
    const i32 old = m_shield;
    // With a maximum of 1000 and a shield of 900, adding 300 returns 100. A negative value takes
    // shield away, and a shield set above the maximum is cut down to it.
    SetShield(i32(std::clamp<i64>(i64(m_shield) + value, 0, m_maxHP)));
    return m_shield - old;
}

i32 CBaseObject::DamageShield(i64 value) {
    if (value < 1 || !m_shield || m_hp < 1) return 0;
    const i32 used = i32(std::min<i64>(m_shield, value));
    m_shield -= used;
    return used;
}

// ---- damage

static i64 smallerCap(i64 cap, i64 other) { return other >= 1 && (cap < 0 || other < cap) ? other : cap; }

// Limits below 1 count as absent. `mode` holds further limits to ignore, and if it isn't 0, the
// limit is for a sum that includes real damage.
i64 CBaseObject::GetMaxDamage(u8 passed, u8 mode) const {
    constexpr i64 None = -1;
    passed |= mode;
    i64 cap = None;
    if (!(passed & Past_Cap)) cap = smallerCap(cap, spell.maxDamage[0]);
    if (!(passed & Past_SecondCap)) cap = smallerCap(cap, spell.maxDamage[1]);
    // Must come before the damage top, which isn't lessened. With caps of 500 and 300, a reduction
    // of 50 and mode 1, the first cap is skipped and 250 remains; a top of 200 would then win.
    if (mode && cap >= 1) cap = std::max<i64>(cap - spell.GetLessenRealDmg(), 0);
    if (!(passed & Past_DamageTop) && spell.HasDamageTop())
        cap = smallerCap(cap, spell.GetDamageTop(std::max(m_maxHP, backupHP), 0));
    return cap;
}

i32 CBaseObject::DamageHP(CBaseObject* attacker, i64 damage, i64 realDamage, u8 passed, bool force) {
    // `force` lets a change reach an object that has no hit points left.
    if ((!damage && realDamage < 1) || (m_hp <= 0 && !force)) return 0;
    const bool isHealing = damage < 0 && realDamage < 1;
    const i32 change = isHealing ? heal(damage, force) : hurt(damage, realDamage, passed);
    if (change > 0) {
        // What the shield took is no longer in `change`, so it isn't counted here.
        magic->total.ModifyTotal(this, Total_DamageTaken, change);
        magic->total.ModifyTotal(attacker ? attacker : this, Total_DamageDealt, change);
    }
    if (change < 0) magic->total.ModifyTotal(attacker, Total_Healing, change);
    SetCurrHP(i32(u32(m_hp) - u32(change)));
    return change;
}

i32 CBaseObject::heal(i64 damage, bool force) {
    constexpr u8 HealedTalent = 14;
    // Both values are normally negative, so the larger one is the smaller healing: at 900 of 1000
    // hit points, -300 becomes -100.
    const i64 change = std::max(ScaledBy(damage, spell.GetTreatmentHP(), 10000), i64(m_hp) - m_maxHP);
    if (change < 0 && !force) {
        SetTalentState(HealedTalent);
        magic->SetMagicState(camp, int(On_EnemyEvent) + Event_Healing);
    }
    return i32(change);
}

i32 CBaseObject::hurt(i64 damage, i64 realDamage, u8 passed) {
    // The bonus is a part of `whole`: 20 of 100 turns 1000 into 1200. It comes first, so the
    // reductions and limits below apply to the raised damage.
    if (const int turbo = spell.GetDamageTurbo(); turbo >= 1) {
        const int whole = spell.GetDamageTurboDigit();
        damage = ScaledBy(damage, turbo + whole, whole);
        realDamage = ScaledBy(realDamage, turbo + whole, whole);
    }
    if (realDamage >= 1) realDamage = std::max<i64>(realDamage - spell.GetLessenRealDmg(), 0);

    if (const i64 cap = GetMaxDamage(passed, 0); cap >= 0) damage = std::min(damage, cap);
    i64 total = damage + realDamage;
    // The first cap binds ordinary damage only. With that cap at 500, damage 800 and real damage
    // 200 make 700, which the remaining limits may still lower.
    if (realDamage >= 1) {
        const i64 cap = GetMaxDamage(passed, Past_Cap);
        if (cap >= 0) total = std::min(total, cap);
    }
    total -= UseShield(total);
    total = magic->ModGodDemonHP(this, total);
    // A blow can't take more than is left, so the totals don't count overkill.
    return i32(std::min<i64>(total, m_hp));
}

i32 CBaseObject::UseShield(i64 damage) {
    const i32 used = DamageShield(damage);
    if (!used) return 0;
    magic->ModifyHealthShield(primaryID, used);
    magic->DamageShield(this, used);
    // The buffer stands for the shield, so it goes once the last point is used.
    if (!m_shield) magic->RemoveBuffer(this, ShieldBuffer);
    return used;
}

i32 CBaseObject::ReboundDamageHP(CBaseObject* attacker, i64 amount, u8 passed, bool raw) {
    return DamageHP(attacker, raw ? amount : spell.GetAcceptRebound(amount), 0, passed, false);
}

// ---- healing

i32 CBaseObject::restore(i64 value) {
    if (!value) return 0;
    const bool heals = value > 0 ? !spell.Is(Buff_HurtByHealing) : spell.Is(Buff_DrinksDamage);
    const i64 amount = value > 0 && !heals ? spell.GetSuckToDamage(value) : std::abs(value);
    // The object is its own attacker here, so the totals are credited to it. Buffs can turn
    // healing into harm and harm into healing, which is why the sign is chosen anew.
    const i32 change = DamageHP(this, heals ? -amount : amount, 0, 0, false);
    if (heals && change < 0) ActionPlayer::GetInstance()->ModifyHp(GetINode(), -change, 0, nullptr, 0);
    if (!heals && change >= 1) ActionPlayer::GetInstance()->HurtNode(GetINode(), change, 0, 1, Attack_Plain);
    return change;
}

i32 CBaseObject::restoreHP(i64 value) {
    return value <= 0 || GetIsDead() ? 0 : restore(ScaledBy(value, spell.GetRestoreHP()));
}

i32 CBaseObject::SkillSuckHP(i64 value) {
    return value <= 0 || GetIsDead() ? 0 : restore(ScaledBy(value, spell.GetSkillSuckHP()));
}

// ---- rage

u16 CBaseObject::AddMP(u16 value) {
    if (getMPFull()) return 0;
    // At 9500 rage, a value of 400 with a factor of 15000 would give 600, but only 500 fits.
    const u16 gain = u16(std::min<i64>(i64(value) * spell.GetGainMP() / 10000, FullMP - mana));
    mana += gain;
    return gain;
}

i16 CBaseObject::ModifyMP(i16 value) {
    const int change = std::clamp<int>(value, -mana, FullMP - mana);
    mana += change;
    return i16(change);
}
