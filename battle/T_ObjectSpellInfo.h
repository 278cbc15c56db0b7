#pragma once
#include "engine/Std.h"

// States that buffs set on an object, a bit each. A state stays until the last buff that set it has ended.
enum eObjectState : u64 {
    Buff_None = 0,
    Buff_Stunned = 1ull << 0,  // this and the next three: no walking, attacking or casting of skills
    Buff_Frozen = 1ull << 6,
    Buff_Asleep = 1ull << 10,
    Buff_Petrified = 1ull << 12,
    Buff_Invisible = 1ull << 1,    // seen only by objects that see the invisible
    Buff_Untouchable = 1ull << 2,  // takes no damage
    Buff_Untouchable2 = 1ull << 3,
    Buff_Guarded = 1ull << 4,  // refuses hostile buffs while its charges last
    Buff_Transformed = 1ull << 5,
    Buff_Silenced = 1ull << 14,  // this and the next three: no casting at all
    Buff_Silenced2 = 1ull << 16,
    Buff_Silenced3 = 1ull << 18,
    Buff_Silenced4 = 1ull << 37,
    Buff_DrinksDamage = 1ull << 24,  // damage heals
    Buff_Rooted = 1ull << 25,
    Buff_Disarmed = 1ull << 26,  // no ordinary attacks
    Buff_HurtByHealing = 1ull << 28,
    Buff_Charmed = 1ull << 29,  // the object's spells work for the other camp
    Buff_Lost = 1ull << 31,     // can't revive
    Buff_Immune = 1ull << 36,   // takes no hostile buffs

    Buff_CannotAct = Buff_Stunned | Buff_Frozen | Buff_Asleep | Buff_Petrified,
    Buff_CannotCast = Buff_Silenced | Buff_Silenced2 | Buff_Silenced3 | Buff_Silenced4,
};

eObjectState StateOfBuffer(int bufferType);  // Buff_None for types without one

// Servers send bonuses of any size, and any number of buffs may pile up. Sums and products wrap around, so that every
// device has the same ones.
constexpr i32 WrappingSum(i32 a, i32 b) { return i32(u32(a) + u32(b)); }
constexpr i64 ScaledBy(i64 value, i64 by, i64 whole = 100) { return i64(u64(value) * u64(by)) / whole; }

// Defences that an attacker ignores.
enum eIgnoreAttribute : u16 {
    Ignore_LessenDamage = 0x001,
    Ignore_Rebound = 0x002,
    Ignore_Invisibility = 0x004,
    Ignore_AcceptRebound = 0x008,
    Ignore_Damage2Suck = 0x010,
    Ignore_Untouchable = 0x020,
    Ignore_Untouchable2 = 0x040,
    Ignore_Dodge = 0x080,
    Ignore_Treatment = 0x100,
};

// Factors that buffs multiply.
enum eBufferPlus : u8 {
    Plus_MoveSpeed,
    Plus_LessenDamage,  // damage taken
    Plus_GainMP,
    Plus_AttackSpeed,  // the time between attacks
    Plus_EnhanceAttack,
    Plus_TreatmentHP,  // healing received
    Plus_MaxHP,
    Plus_Count
};

// Values that outlast the object's death and its revival.
struct T_ObjectSpellLasting {
    i32 revivalPercent = 0;                     // above 0: an object without hit points isn't dead yet
    i16 enhanceHP = 0;                          // percent of the maximum hit points
    u16 gainScale = 100;                        // percent of the rage gained
    std::array<i32, 3> maxDamage = {0, 0, -1};  // by buffer types 14 and 44; the greatest rebound taken, -1: any
    u8 bits = 0;
    bool canRevive = false, hasRevived = false;
    u8 marker = 0;
    u16 banishID = 0;  // the only object that can still reach this object
    u16 tauntID = 0;   // the object that this object must attack
    u16 transferCount = 0;
};

// Everything that spells, buffs and talents have changed on one battle object. What a buff adds at its start it takes
// away at its end, with the opposite value.
//
// Factors are read per ten thousand; all other percentages are per hundred.
class T_ObjectSpellInfo : public T_ObjectSpellLasting {
  public:
    void clear();   // as for a new object
    void clear_();  // keeps what T_ObjectSpellLasting holds
    void ClearBufferStack() { m_stateCounts = {}; }

    // ---- states
    u64 states = 0;
    bool Is(u64 anyOf) const { return states & anyOf; }
    bool IsUnder(int bufferType) const { return states & StateOfBuffer(bufferType); }
    void SetObjectState(eObjectState state);
    void UnSetObjectState(eObjectState state);
    void PushBufferStack(eObjectState state);
    bool PopBufferStack(eObjectState state);  // true if no buff sets the state any more
    static u8 GetLog2(eObjectState state);    // index of the state's counter

    // ---- factors
    bool CalcBufferPlus(eBufferPlus index, i16 value, bool add);
    bool CalcBufferSpeed(eBufferPlus index, i16 value, bool add, bool direction);
    int GetBufferPlus(i64* value, eBufferPlus index) const;  // also scales `value` unless it is null
    void ModifyMoveSpeed(i16 value, bool add) { CalcBufferSpeed(Plus_MoveSpeed, value, add, true); }
    void ModifyAttackSpeed_(i16 value, bool add) { CalcBufferSpeed(Plus_AttackSpeed, value, add, false); }
    void ModifyLessenDamage_(i16 value, bool add) { CalcBufferPlus(Plus_LessenDamage, value, add); }
    void ModifyGainMP_(i16 value, bool add) { CalcBufferPlus(Plus_GainMP, value, add); }
    void ModifyEnhanceAttack_(i16 value, bool add) { CalcBufferPlus(Plus_EnhanceAttack, value, add); }
    void ModifyTreatmentHP(i16 value, bool add) { CalcBufferPlus(Plus_TreatmentHP, value, add); }
    void ModifyMaxHP(i16 value, bool add) { CalcBufferPlus(Plus_MaxHP, value, add); }
    int GetMoveSpeed() const { return GetBufferPlus(nullptr, Plus_MoveSpeed); }
    int GetLessenDamage() const { return GetBufferPlus(nullptr, Plus_LessenDamage); }
    int GetGainMP() const { return GetBufferPlus(nullptr, Plus_GainMP); }
    int GetAttackSpeed() const { return GetBufferPlus(nullptr, Plus_AttackSpeed); }
    int GetEnhanceAttack() const { return GetBufferPlus(nullptr, Plus_EnhanceAttack); }
    int GetTreatmentHP() const { return GetBufferPlus(nullptr, Plus_TreatmentHP); }
    void ModifyEnhanceHP(i16 value) { enhanceHP += value; }
    int GetEnhanceHP() const;  // percent
    i64 GetEnhanceHP(i64 hp) const;

    // ---- healing, and damage that comes back
    void ModifyRestoreHP_(i16 value, bool) { m_restoreHP += value; }
    int GetRestoreHP() const { return std::min<int>(m_restoreHP, 100); }
    void ModifySkillSuckHP_(i16 value) { m_skillSuckHP += value; }
    int GetSkillSuckHP() const { return std::clamp<int>(m_skillSuckHP, -100, 100); }
    void ModifySuckToDamage(i16 value, bool add) { m_suckToDamage += add ? value : -value; }
    i64 GetSuckToDamage(i64 amount) const { return m_suckToDamage < 1 ? 0 : ScaledBy(amount, m_suckToDamage); }
    void ModifyReboundDamage(i16 value) { m_rebound[0] += value; }  // for the next hit only
    void ModifyReboundDamage_A(i16 value) { m_rebound[1] += value; }
    void ModifyReboundDamage_2(i16 value) { m_rebound[2] += value; }
    i64 GetReboundDamage(i64 damage);
    void ModifyMaxAcceptRebound(int value) { maxDamage[2] = value; }
    i64 GetAcceptRebound(i64 damage) const;
    void SetRetort(i16 value);  // the strongest value counts
    int GetRetort() const { return m_retort; }

    // ---- damage dealt and taken
    void ModifyDamageTop(u8 percent) { m_damageTop = std::min<u8>(percent, 100); }
    bool HasDamageTop() const { return m_damageTop; }
    i64 GetDamageTop(i64 base, i64 damage) const;
    void ModifyMaxDamage_(int bufferType, int value);
    void ModifyDamageTurbo(i16 value) { m_damageTurbo += value; }
    void ResetDamageTurbo() { m_damageTurbo = 0; }
    i16 GetDamageTurbo() const { return i16(m_damageTurbo); }
    static int GetDamageTurboDigit() { return 100; }
    void ModifyRealDamagePer(i16 value) { m_realDamagePer += value; }
    i64 GetRealDamagePer(i64 damage, i16 extra) const;
    void ModifyLessenRealDmg(int value) { m_lessenRealDamage = WrappingSum(m_lessenRealDamage, value); }
    int GetLessenRealDmg() const { return std::max(m_lessenRealDamage, 0); }
    i32 realDamage = 0;     // added to every blow, past all reduction
    i16 damagePercent = 0;  // pierces the target's reduction

    // The percentages below are 0 when they change nothing.
    void ModifyFinalDMG(int value);
    int GetFinalDMG() const { return m_finalDamage ? m_finalDamage + 100 : 0; }
    void ModifySourceDMG(u16 mask, i16 value);
    int GetSourceDMG(u16 source) const;
    void ModifyTargetTypeDMG(u16 mask, i16 value);
    int GetTargetTypeDMG(u16 type) const;
    void ModifyTargetRaceDMG(u16 mask, i16 value);
    int GetTargetRaceDMG(u16 race) const;
    void ModifyTargetHP_DMG(i16 low, i16 high, i16 value, bool add);
    i16 GetTargetHP_DMG(i64 hp, i64 maxHP) const;  // -1 when it changes nothing
    void ModifyAtkRepress(i16 value, bool add) { m_attackRepress += add ? value : -value; }
    void ModifyDfdRepress(i16 value, bool add) { m_defenceRepress += add ? value : -value; }
    int GetAtkRepress() const { return std::max<int>(m_attackRepress, 0); }
    int GetDfdRepress() const { return std::max<int>(m_defenceRepress, 0); }

    // ---- chances, per ten thousand
    i32 roquetChance = 0, dodgeChance = 0, critLevel = 0, tenacityLevel = 0, critDamageLevel = 0;
    void ModifyRoquetChance(int value) { modifyChance(roquetChance, value); }
    void ModifyDodgeChange(int value) { modifyChance(dodgeChance, value); }
    void ModifyCritLevel(int value) { modifyChance(critLevel, value); }
    void ModifyTenacityLevel(int value) { modifyChance(tenacityLevel, value); }
    void ModifyCritDamageLevel(int value) { critDamageLevel = WrappingSum(critDamageLevel, value); }
    static bool CheckIntValue(int value, int delta) { return delta < 0 ? value >= -300000 : value <= 300000; }
    static bool CheckShortValue(i16 value, i16 delta) { return delta < 0 ? value >= -30000 : value <= 30000; }
    void SetChangeAttr(u16 mask, i16 value);
    int GetChangeAttr(u8 index) const;

    // ---- limits and effects that this object ignores, by buffer type
    u16 ignore = 0;
    u8 ignoreMaxDamage = 0;  // limits by buffer types 14, 44 and 60
    u8 passiveIgnore = 0;    // only for the present blow
    void ModifyIgnore(int bufferType, bool on);
    // The bit in `ignore`, or 0, -1 or -2 for a bit in `ignoreMaxDamage`.
    static std::optional<i16> IgnoreKey(int bufferType);
    void ModifyIgnoreAttribute(u16 mask, bool on);
    void ModifyIgnoreMaxDamage(u8 mask, bool on);
    void ResetPassiveIgnore() { passiveIgnore = 0; }

    // ---- casting
    u16 currSpell = 0;  // the skill being cast
    void SetCurrSpell(u16 skill) { currSpell = skill; }
    void SetCastInitiative(i16 chance) { m_castInitiative = u8(chance); }
    int GetCastInitiative() const { return m_castInitiative; }
    void ResetCastInitiative() { m_castInitiative = 0; }
    void ModifyCDTime(int ms) { m_cooldown += ms / 100; }
    void ResetCDTime() { m_cooldown = 0; }
    int GetCDTime() const { return m_cooldown * 100; }

    // ---- flags and counters
    void SetBit(u8 number) { bits |= number < 8 ? 1 << number : 0; }
    void UnsetBit(u8 number) { bits &= number < 8 ? ~(1 << number) : 0xff; }
    bool GetBit(u8 number) const { return number < 8 && bits >> number & 1; }
    void ModifyRenascence_(bool on) { canRevive = on; }
    bool GetRenascence() const { return canRevive; }
    void ModifyRenasceneTimes_() { hasRevived = true; }
    bool GetRenasceneTimes() const { return hasRevived; }
    bool GetTrigger(u8 limit) const { return !limit || m_triggerCount < limit; }
    void TriggerCountInc() { m_triggerCount += m_triggerCount < 255; }
    void SetInvalidDamage(i8 hits);
    bool GetInvalidDamage();  // uses up one of the hits that do no damage
    void SetBanishID(u16 id) { banishID = id; }
    bool IsBanish(u16 id) const { return !banishID || banishID == id; }  // true if the object `id` can reach this one
    void SetMarkerFlag(u8 value) { marker = value; }
    void SetTauntID(u16 id) { tauntID = id; }
    u16 GetTauntID() const { return tauntID; }
    void SetTransferCount(u16 count) { transferCount += count; }
    u16 GetTransferCount() const { return transferCount; }
    void Transfer() { transferCount -= transferCount > 0; }

    // The guard against hostile buffs: how many it can still refuse, and when the last one broke it.
    u8 guardCharges = 0;
    i32 guardBroken = 0;
    u32 lastRetort = 0;  // time of the last retort

  private:
    static constexpr i64 One = 65536;  // factors are fixed-point numbers with 16 binary places
    struct T_BufPrmInfo {
        i16 low, high, bonus;  // low, high: percent of the target's hit points; bonus: percent of the damage
    };

    static void modifyChance(i32& chance, int delta) {
        if (CheckIntValue(chance, delta)) chance = WrappingSum(chance, delta);
    }
    int reading(eBufferPlus index) const;

    std::array<i64, Plus_Count> m_plus = {One, One, One, One, One, One, One};
    std::array<u8, Plus_Count> m_plusCounts = {};
    std::array<u8, 48> m_stateCounts = {};
    i16 m_restoreHP = 0, m_skillSuckHP = 0, m_suckToDamage = 0, m_cooldown = 0;
    std::array<i16, 3> m_rebound = {};
    u16 m_damageTurbo = 0, m_finalDamage = 0;
    u8 m_damageTop = 0, m_triggerCount = 0, m_castInitiative = 0, m_retort = 0, m_invalidDamage = 0;
    i16 m_realDamagePer = 0, m_attackRepress = 0, m_defenceRepress = 0;
    i32 m_lessenRealDamage = 0;
    std::array<i16, 4> m_sourceDamage = {}, m_targetTypeDamage = {};
    std::array<i16, 5> m_targetRaceDamage = {};
    std::array<i16, 3> m_changeAttributes = {};
    std::vector<T_BufPrmInfo> m_hpBands;
};
