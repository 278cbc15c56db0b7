// The types of buffs: what each does to its holder at its start and its end, and which holders are immune.
#include "battle/BattleShow.h"
#include "battle/FormulaManager.h"
#include "battle/IBaseProcessor.h"

// Bundles what a row of the table needs to start or end one entry of a buff. It holds references
// and is built for a single call in _affectBuffer, so it must not be kept.
struct SceneMagicManager::BufferEffect {
    SceneMagicManager& magic;
    CBaseObject& holder;
    T_LastBuffer& buffer;
    i32 value;
    bool apply;   // false: the buff ends
    bool silent;  // true for a heartbeat

    T_ObjectSpellInfo& spell() const { return holder.spell; }
    // A value of 30 gives 30 at the start and -30 at the end. Negating as u32 avoids overflow for
    // the lowest i32.
    i32 change() const { return apply ? value : i32(-u32(value)); }  // its end takes back what its start has given
    u16 id() const { return holder.primaryID; }
    u16 sourceID() const { return buffer.source ? buffer.source->primaryID : 0; }
    // Null for a holder that isn't a hero; the rows that work on heroes only test this first.
    CBaseSoldier* hero() const { return holder.IsHero() ? static_cast<CBaseSoldier*>(&holder) : nullptr; }

    void setState(eObjectState state) const { apply ? spell().SetObjectState(state) : spell().UnSetObjectState(state); }
    void changeHP() const;
    void heal(i64 amount) const;
    void cut(i64 amount) const;
    void changeMaxHP() const;
    void changeHero() const;
    void changeIgnored() const;
    void link() const;
    void protect() const;
    void shield() const;
    void lendSkill() const;
};

// Describes a buff that isn't on the holder yet, for the isRefused functions.
struct SceneMagicManager::BufferRequest {
    const CBaseObject* caster;
    const T_SkillInfo* skill;
    const CBaseObject* holder;
    const T_Buffer& buffer;
};

// One row of the table. _affectBuffer uses the function affect, while _CheckAffectBuffer reads the
// fields after it. The rows are filled by position, so the order of the fields matters.
struct SceneMagicManager::BufferType {
    using Effect = const BufferEffect&;
    using Request = const BufferRequest&;
    u8 type;
    void (*affect)(Effect) = nullptr;  // null: the buff only sets its state
    // Zeros are unused slots and are skipped by the check.
    std::array<u8, 3> refusedUnder{};  // holders with buffs of these types are immune
    bool onlyHostile = false;          // holders are immune to negative values only
    bool (*isRefused)(Request) = nullptr;
};

namespace {

constexpr u8 Boss = 1;

// Of all buildings only towers can be stopped.
bool cannotBeStopped(const CBaseObject* holder) {
    // A negative targetClass can be stopped; a wall can't, whatever its building class.
    return holder->targetClass >= 0 && (holder->targetClass != BuildingType_Defence || holder->IsWall());
}

}  // namespace

// The table is built at the first call and lives until the program ends, because bufferType keeps
// pointers to its rows. A row needs a function only if setting a state isn't enough.
const std::vector<SceneMagicManager::BufferType>& SceneMagicManager::bufferTypes() {
    using E = BufferType::Effect;
    using R = BufferType::Request;
    // It captures nothing, so it converts to the plain function pointer that isRefused holds.
    static const auto stopped = [](R r) { return cannotBeStopped(r.holder); };
    static const std::vector<BufferType> s_types = {
        // ---- hit points and rage
        {Buffer_HitPoints, [](E e) { e.changeHP(); }},
        {Buffer_Rage,
         [](E e) {
             // Rage is given once, as a percentage of FullMP, and isn't taken back at the end.
             if (!e.apply || e.holder.targetClass != -Object_Hero) return;
             e.magic.showRage(&e.holder, e.holder.ModifyMP(i16(i64(CBaseObject::FullMP) * e.value / 100)));
         },
         {32},
         true},
        {13,
         [](E e) { e.changeMaxHP(); },
         {},
         false,
         [](R r) { return r.buffer.param[0] == 1 && r.holder->bossClass == Boss; }},
        {Buffer_Shield, [](E e) { e.shield(); }},

        // ---- factors and bonuses
        {1, [](E e) { e.spell().ModifyLessenDamage_(e.change(), e.apply); }},
        {5, [](E e) { e.spell().ModifyGainMP_(e.change(), e.apply); }},
        {Buffer_Speed,
         [](E e) {
             // The change is in percent: 30 reaches the screen as 0.3, and the end sends -0.3.
             e.spell().ModifyMoveSpeed(e.change(), e.apply);
             show::screen()->ModifyMoveSpeed(e.holder.GetINode(), e.change() / 100.f);
         }},
        {8,
         [](E e) {
             // With a race the bonus counts against that race only; 0 means a general attack
             // bonus.
             if (e.buffer.race)
                 e.spell().ModifyTargetRaceDMG(e.buffer.race, e.change());
             else
                 e.spell().ModifyEnhanceAttack_(e.change(), e.apply);
         }},
        {9, [](E e) { e.spell().ModifyRestoreHP_(e.change(), e.apply); }},
        {10,
         [](E e) {
             // Without a lastTime the value is added at the start and the end takes nothing back.
             if (e.buffer.lastTime)
                 e.spell().ModifyReboundDamage_A(e.change());
             else if (e.apply)
                 e.spell().ModifyReboundDamage(e.change());
         }},
        {11, [](E e) { e.spell().ModifySkillSuckHP_(e.change()); }},
        {12,
         [](E e) {
             e.spell().ModifyAttackSpeed_(e.change(), e.apply);
             show::screen()->ModifyAttackSpeed(e.holder.GetINode(), e.change() / 100.f);
         }},
        {15,
         [](E e) { e.spell().ModifyTreatmentHP(e.change(), e.apply); },
         {},
         true,
         [](R r) {
             // Either the caster or the skill can override this immunity. Values of 0 or more
             // never get here, because the row is only hostile.
             const bool isIgnored = (r.caster->spell.ignore | r.skill->Ignore) & Ignore_Treatment;
             return r.holder->spell.IsUnder(49) && !isIgnored;
         }},
        {20, [](E e) { e.spell().ModifyRoquetChance(e.change()); }, {33}, true},
        {21, [](E e) { e.spell().ModifyDodgeChange(e.change()); }, {34}, true},
        {22, [](E e) { e.spell().ModifyCritLevel(e.change()); }},
        {23, [](E e) { e.spell().ModifyTenacityLevel(e.change()); }},
        {24, [](E e) { e.spell().ModifyCritDamageLevel(e.change()); }},
        {29,
         [](E e) {
             // The sum wraps in a byte, and 128 or more is read as having gone below zero: 3 with
             // a change of -5 gives 254 and so 0, while 3 with 2 gives 5.
             const u8 bonus = u8(e.holder.rangeBonus + u32(e.change()));
             e.holder.rangeBonus = bonus < 128 ? bonus : 0;
         }},
        {54, [](E e) { e.spell().ModifyDamageTurbo(e.change()); }},
        {63, [](E e) { e.spell().SetRetort(e.apply ? i16(e.value) : 0); }},
        {64, [](E e) { e.spell().SetChangeAttr(e.buffer.race, e.change()); }},
        {93, [](E e) { e.spell().ModifyAtkRepress(i16(e.value), e.apply); }},
        {94, [](E e) { e.spell().ModifyDfdRepress(i16(e.value), e.apply); }},
        {95, [](E e) { e.spell().realDamage = WrappingSum(e.spell().realDamage, e.change()); }},
        {96, [](E e) { e.spell().ModifyRealDamagePer(e.change()); }},
        {97, [](E e) { e.spell().damagePercent += i16(e.change()); }},
        {98, [](E e) { e.spell().ModifyLessenRealDmg(e.change()); }},
        {101, [](E e) { e.spell().ModifySourceDMG(e.buffer.race, e.change()); }},
        {102, [](E e) { e.spell().ModifyTargetTypeDMG(e.buffer.race, e.change()); }},
        {103, [](E e) { e.spell().ModifyFinalDMG(e.change()); }},
        {104,
         [](E e) {
             // Other kinds than 1 have no effect here, neither at the start nor at the end.
             const auto [kind, low, high] = e.buffer.param;
             if (kind == 1) e.spell().ModifyTargetHP_DMG(low, high, e.change(), e.apply);
         }},

        // ---- caps
        {14, [](E e) { e.spell().ModifyMaxDamage_(14, e.apply ? e.value : 0); }},
        {44, [](E e) { e.spell().ModifyMaxDamage_(44, e.apply ? e.value : 0); }},
        {Buffer_AcceptRebound,
         [](E e) {
             // Several such buffs can overlap, so their values are stacked and the smallest one is
             // set anew after each start and end. Simply undoing one value would lose the caps of
             // the others.
             constexpr int Any = 65535;
             if (e.apply)
                 e.magic.buffers.PushStack(e.id(), Buffer_AcceptRebound, e.value, e.buffer.mark);
             else
                 e.magic.buffers.PopStack(e.id(), Buffer_AcceptRebound, e.value, e.buffer.mark);
             e.spell().ModifyMaxAcceptRebound(e.magic.buffers.GetStackMin(e.id(), Buffer_AcceptRebound, Any));
         }},
        {Buffer_DamageTop,
         [](E e) {
             // The same pattern as above: change the collection first, then set the cap that
             // results from it.
             if (e.apply)
                 e.magic.buffers.PushDamageTop(e.id(), e.value);
             else
                 e.magic.buffers.PopDamageTop(e.id(), e.value);
             e.spell().ModifyDamageTop(u8(e.magic.buffers.GetDamageTop(e.id())));
         }},

        // ---- what the holder can't do any more, and what protects it from that
        {4, nullptr, {17, 37, 41}, false, stopped},
        {39, nullptr, {40}, false, stopped},
        {65, nullptr, {68}, false, stopped},
        {16, nullptr, {19, 28}},
        {27, nullptr, {19, 28}},
        {25, nullptr, {26}},
        {46, nullptr, {51}},
        {47, nullptr, {48}},
        {57, nullptr, {58}},
        {56,
         [](E e) {
             // A row with its own function has to set its state itself, since _affectBuffer does
             // so only for rows without one.
             e.setState(Buff_HurtByHealing);
             e.spell().ModifySuckToDamage(i16(e.value), e.apply);
         },
         {67}},
        {61,
         [](E e) {
             // A holder who is dead when the buff ends keeps Buff_Lost, and heal refuses to revive
             // him as long as it is set.
             if (e.apply || !e.holder.GetIsDead()) e.setState(Buff_Lost);
         },
         {66}},

        // ---- guards
        {Buffer_Guard,
         [](E e) {
             // The state follows start and end, but the charges are filled only at the start. A
             // new guard thus replaces the charges left and clears guardBroken.
             e.setState(Buff_Guarded);
             if (!e.apply) return;
             e.spell().guardCharges = u8(e.value);
             e.spell().guardBroken = 0;
         },
         {18}},
        {45, [](E e) { e.changeIgnored(); }},
        {Buffer_Deadliness,
         [](E e) {
             // The buff's index tells apart several buffs of this type on one holder, so the end
             // removes the right one.
             if (e.apply)
                 e.magic.buffers.PushDeadliness(e.id(), i16(e.value), e.buffer.index);
             else
                 e.magic.buffers.EraseDeadliness(e.id(), e.buffer.index);
         }},
        {Buffer_InvalidDamage,
         [](E e) {
             // The end hands over the negated result of DelStack for this buff's index, not the
             // original value, which may have been partly used up by then.
             if (e.apply) e.magic.buffers.AddStack(e.id(), Buffer_InvalidDamage, e.value, e.buffer.index);
             e.spell().SetInvalidDamage(
                 i8(e.apply ? e.value : -e.magic.buffers.DelStack(e.id(), Buffer_InvalidDamage, e.buffer.index)));
         }},
        {Buffer_Transfer,
         [](E e) {
             if (e.apply) {
                 e.spell().SetTransferCount(u16(e.value));
                 e.magic.buffers.AddStack(e.id(), Buffer_Transfer, e.value, e.buffer.index);
             } else {
                 e.spell().SetTransferCount(u16(-e.magic.buffers.DelStack(e.id(), Buffer_Transfer, e.buffer.index)));
             }
         }},

        // ---- who the holder is, and whom it is bound to
        {Buffer_Shape,
         [](E e) {
             // The state is set only if Transformer succeeds; the end is left wholly to
             // UnTransformer.
             if (!e.apply)
                 e.magic.UnTransformer(&e.holder);
             else if (e.magic.Transformer(&e.holder, e.value))
                 e.setState(Buff_Transformed);
         }},
        {31, [](E e) { e.changeHero(); }},
        {50, [](E e) { e.link(); }},
        {55, [](E e) { e.protect(); }},
        {112,
         [](E e) {
             // Bosses never get the id. A holder who is dead at the end keeps it, and changeHP
             // goes on asking IsBanish about it.
             if (e.apply && e.holder.bossClass != Boss) e.spell().SetBanishID(e.sourceID());
             if (!e.apply && !e.holder.GetIsDead()) e.spell().SetBanishID(0);
         },
         {114},
         false,
         [](R r) { return r.holder == r.caster; }},
        {113,
         [](E e) {
             // The end clears the flag only for a living holder and only if the buff has a race;
             // otherwise the marker outlasts the buff.
             if (e.holder.bossClass) return;
             if (e.apply)
                 e.spell().SetMarkerFlag(u8(e.value));
             else if (!e.holder.GetIsDead() && e.buffer.race)
                 e.spell().SetMarkerFlag(0);
         }},
        {115,
         [](E e) {
             // A later taunt replaces an earlier one. If A taunts, then B, the end of A's buff
             // finds B's id and leaves it alone.
             if (e.apply)
                 e.spell().SetTauntID(e.sourceID());
             else if (e.spell().GetTauntID() == e.sourceID())
                 e.spell().SetTauntID(0);
         }},

        // ---- skills
        {53,
         [](E e) {
             // Cooldowns are changed once, for heroes only; the end doesn't restore them.
             if (!e.apply || !e.hero()) return;
             e.spell().ModifyCDTime(e.value);
             e.magic.ModifyCDTime(&e.holder);
         }},
        {Buffer_Interruption,
         [](E e) {
             // As with the rebound caps, overlapping buffs are stacked, but here the greatest
             // value counts.
             if (e.apply)
                 e.magic.buffers.PushStack(e.id(), Buffer_Interruption, e.value, e.buffer.mark);
             else
                 e.magic.buffers.PopStack(e.id(), Buffer_Interruption, e.value, e.buffer.mark);
             e.spell().SetCastInitiative(i16(e.magic.buffers.GetStackMax(e.id(), Buffer_Interruption, 0)));
         }},
        {90,
         [](E e) {
             if (!e.hero()) return;
             if (e.apply)
                 e.magic.buffers.PushEndowBuffer(e.id(), u16(e.value));
             else
                 e.magic.buffers.EraseEndowBuffer(e.id(), u16(e.value));
         },
         {},
         false,
         [](R r) { return !r.holder->IsHero(); }},
        {91,
         [](E e) {
             // The value is the id of the spell, cast once at the start; the end does nothing.
             if (e.apply) e.magic.CastMagicFromSystem(u16(e.value), true, &e.holder, On_Any, 0, false);
         }},
        {92, [](E e) { e.lendSkill(); }, {}, false, [](R r) { return !r.holder->IsHero(); }},
        {Buffer_FormulaDamage, [](E) {}},  // the buff hurts only at its heartbeats
    };
    return s_types;
}

// Returns null for a type without a row. The array covers all 256 values of a u8, so no range
// check is needed.
const SceneMagicManager::BufferType* SceneMagicManager::bufferType(u8 type) {
    static const auto s_byType = [] {
        std::array<const BufferType*, 256> types{};
        for (const BufferType& row : bufferTypes()) types[row.type] = &row;
        return types;
    }();
    return s_byType[type];
}

// Starts or ends one entry of a buff. The row's function goes first; without one, the state that
// StateOfBuffer gives for the type is set or cleared. A type with neither is only shown.
void SceneMagicManager::_affectBuffer(CBaseObject* holder, T_LastBuffer& buffer, size_t entry, bool apply,
                                      bool silent) {
    const u8 type = buffer.types[entry];
    const BufferEffect effect{*this, *holder, buffer, buffer.values[entry], apply, silent};
    // A heartbeat is shown as type 0, and only a speed buff sends its change along.
    showBuffer(holder, buffer, silent ? 0 : type, apply, type == Buffer_Speed ? i16(effect.change()) : i16(0));
    const BufferType* row = bufferType(type);
    if (row && row->affect)
        row->affect(effect);
    else if (const eObjectState state = StateOfBuffer(type))
        effect.setState(state);
}

// All entries of a buff are checked before the first one takes effect.
bool SceneMagicManager::_CheckAffectBuffer(CBaseObject* caster, const T_SkillInfo* skill, CBaseObject* holder,
                                           const T_Buffer& buffer, size_t entry) {
    const BufferType* row = bufferType(buffer.types[entry]);
    // Types without a row are never refused, nor are values of 0 or more where only hostile ones
    // count.
    if (!row || (row->onlyHostile && buffer.values[entry] >= 0)) return true;
    for (u8 type : row->refusedUnder)
        if (type && holder->spell.IsUnder(type)) return false;
    return !row->isRefused || !row->isRefused({caster, skill, holder, buffer});
}

// ---- hit points

void SceneMagicManager::BufferEffect::changeHP() const {
    // The value is a percentage of the buff's attackPower for Base_Attack, otherwise of the
    // maximum hit points. Positive values hurt and negative ones heal: -10 with a maximum of 2000
    // gives -200 and calls heal(200).
    enum Base : u8 { Base_MaxHPOnce = 0, Base_Attack = 1, Base_Cut = 3 };
    const u8 base = buffer.param[0];
    // The end of the buff gives nothing back, and Base_MaxHPOnce also ignores heartbeats.
    if (!apply || !spell().IsBanish(sourceID()) || (base == Base_MaxHPOnce && silent)) return;
    const bool isAlive = holder.GetCurrHP() > 0;
    // Only Base_MaxHPOnce reaches a dead holder, for whom heal prepares a revival.
    if (base != Base_MaxHPOnce && !isAlive) return;
    i64 amount = i64(base == Base_Attack ? buffer.attackPower : holder.GetMaxHP()) * value / 100;
    // Healing turns into damage for a living holder in this state: -200 is passed on as 200, and
    // the result runs through the damage branches below.
    const bool isConverted = amount < 0 && isAlive && spell().Is(Buff_HurtByHealing);
    if (isConverted) amount = spell().GetSuckToDamage(-amount);
    if (amount < 0) return heal(-amount);
    if (amount == 0) return;
    if (base == Base_Cut) return cut(amount);
    magic.showHit(&holder, holder.DamageHP(buffer.source, amount, 0, 0, false), buffer.playId, Attack_Hit);
    magic.m_processor->CalculateResource(&holder);
}

// This damage passes all defence.
void SceneMagicManager::BufferEffect::cut(i64 amount) const {
    // A limit in percent from 1 to 99; other values mean no limit. With 30, a holder at 310 of
    // 1000 is spared, but one at 309 is hit, as the division drops the fraction.
    const u8 below = buffer.param[1];
    // Bosses are spared, and so are holders of the same camp as the source.
    if (holder.bossClass == Boss || (buffer.source && buffer.source->camp == holder.camp)) return;
    if (magic.GetInvalidDamage(&holder)) return;
    if (below && below < 100 && i64(holder.GetCurrHP()) * 100 / std::max(holder.GetMaxHP(), 1) > below) return;
    // A probability of 0 or of 100 and more always hits, without a roll. Moving this check changes
    // how many random numbers the stage draws.
    if (buffer.probability && buffer.probability < 100 && magic.m_region->stage.randGet(100) >= buffer.probability)
        return;
    // Limited to what is left, so hit points never fall below zero here: 500 against 120 takes
    // 120.
    const i32 lost = i32(std::min<i64>(amount, holder.GetCurrHP()));
    holder.SetCurrHP(holder.GetCurrHP() - lost);
    magic.m_processor->CalculateResource(&holder);
    magic.showHit(&holder, lost, buffer.playId, Attack_Hit);
}

// Dead objects revive later, with the hit points (percent) of the strongest such buff.
void SceneMagicManager::BufferEffect::heal(i64 amount) const {
    // Healing is negative damage, so DamageHP returns a negative loss, which is turned round for
    // showing.
    if (holder.GetCurrHP() > 0) {
        const i32 lost = holder.DamageHP(buffer.source, -amount, 0, 0, false);
        return magic.showHeal(&holder, -lost, buffer.playId);
    }
    // Zero means that no revival is waiting. A value of -30 sets 30 and queues the holder; -50
    // later only raises it to 50, and -20 is ignored.
    i32& percent = spell().revivalPercent;
    if (spell().Is(Buff_Lost) || -i64(value) <= percent) return;
    const bool isFirst = !percent;
    percent = i32(-u32(value));
    // Only the first such buff queues the holder and counts as healing; a second node would queue
    // him twice.
    if (!isFirst) return;
    holder.lastAttackTime = magic.m_now;
    magic.PushRevivalNode(&holder);
    // ModifyTotal expects healing as a negative amount. Without a source the holder himself gets
    // the credit.
    magic.total.ModifyTotal(buffer.source ? buffer.source : &holder, Total_Healing, i32(-amount));
}

void SceneMagicManager::BufferEffect::changeMaxHP() const {
    const bool isFactor = buffer.param[0] == 1, isFromPlacement = buffer.skill && buffer.skill->Condition == On_Placed;
    if (isFactor && holder.bossClass == Boss) return;
    // A bonus given at the placement stays for good, so a revival doesn't give it again.
    if (apply ? &holder == magic.m_revived && (!buffer.skill || isFromPlacement) : isFromPlacement) return;

    // The old factor must be read before it changes below. Wounded holders are reduced to their
    // hit points without it: 600 at 120 percent gives 500, which the new factor then enhances.
    const int old = spell().GetEnhanceHP();
    const i64 plain =
        holder.GetCurrHP() < holder.GetMaxHP() && old > 0 ? i64(holder.GetCurrHP()) * 100 / old : holder.GetCurrHP();
    if (isFactor)
        spell().ModifyMaxHP(change(), apply);
    else
        spell().ModifyEnhanceHP(change());
    const auto enhanced = [this](i64 hp) { return i32(std::min<i64>(spell().GetEnhanceHP(hp), INT32_MAX)); };
    // Keeps the maximum from before the first change. Each new maximum is worked out from it, so
    // buffs don't pile up on already enhanced values.
    if (!holder.backupHP) holder.backupHP = holder.GetMaxHP();
    holder.SetMaxHP(enhanced(holder.backupHP));
    // Only the start of a positive buff raises the current hit points. In all other cases they are
    // merely cut to the new maximum.
    if (apply && value > 0) holder.SetCurrHP(enhanced(plain));
    holder.SetCurrHP(std::min(holder.GetCurrHP(), holder.GetMaxHP()));
    if (!apply || (buffer.skill && !isFromPlacement)) magic.showMaxHP(&holder);
}

void SceneMagicManager::BufferEffect::shield() const {
    if (!apply) {
        // Takes away what EraseHealthShield returns for this buff, and shows only what
        // DamageShield reports as lost.
        const i32 left = magic.buffers.EraseHealthShield(id(), buffer.index);
        if (const i32 lost = holder.DamageShield(left)) magic.showShield(&holder, -lost);
        return;
    }
    // A percentage of the maximum: 20 of 5000 gives 1000. Anything that comes to less than 1 adds
    // no shield.
    const i64 amount = i64(holder.GetMaxHP()) * value / 100;
    if (value < 1 || amount < 1) return;
    const i32 added = holder.AddShield(i32(std::min<i64>(amount, INT32_MAX)));
    // Stores what AddShield really added, not the amount asked for, so the end doesn't take more
    // than the start gave.
    magic.buffers.PushHealthShield(id(), buffer.index, added);
    magic.showShield(&holder, added);
    holder.SetTalentState(On_Shielded);
}

// ---- who the holder is, and whom it is bound to

void SceneMagicManager::BufferEffect::changeHero() const {
    // The value is the id of the new hero. The change is for good, as the end returns here, and
    // unknown ids and buildings are left alone.
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(value));
    if (!apply || !hero || holder.IsBuilding()) return;
    auto& soldier = static_cast<CBaseSoldier&>(holder);
    // The old natural skills are found through baseId, so they must go before it is overwritten
    // below.
    if (const T_HeroInfo* old = StaticDB::GetHeroInfo(holder.baseId))
        for (i16 skill : old->Natural) soldier.DelSecondarySkillID(skill);
    magic.Transformer(&holder, value);
    for (i16 skill : hero->Natural)
        if (skill) soldier.SetSecondarySkillID(skill, 0);
    holder.baseId = hero->Id;
    show::screen()->HeroShapeshift(holder.GetINode(), hero->Id);
}

void SceneMagicManager::BufferEffect::changeIgnored() const {
    const std::optional<i16> key = T_ObjectSpellInfo::IgnoreKey(value);
    // Packs two fields into one number: race 7 and probability 30 give 3007. Start and end compute
    // it alike, so the end finds its entry.
    const i16 condition = buffer.race + buffer.probability * 100;  // see GetIgnoreMaxDamage
    if (!key) return;
    if (apply)
        magic.buffers.PushIgnoreAttribute(id(), *key, condition);
    else if (!magic.buffers.EraseIgnoreAttribute(id(), *key, condition))
        return;
    // At the end this is reached only if the entry was still there, so nothing is taken back that
    // was already gone.
    spell().ModifyIgnore(value, apply);
}

void SceneMagicManager::BufferEffect::link() const {
    const CBaseObject* source = buffer.source;
    // An object can't be linked with itself, and pets can't be the source.
    if (!source || source == &holder || source->type == Object_Pet) return;
    // Within one camp the direction is reversed, from holder to source. The end must work out the
    // same pair as the start, or the line wouldn't be found.
    const bool isForeign = buffer.camp != holder.camp;  // true: the holder takes part of the source's damage
    const u16 from = isForeign ? sourceID() : id(), to = isForeign ? id() : sourceID();
    if (apply)
        magic.buffers.PushLifeLine(from, to, isForeign);
    else
        magic.buffers.EraseLifeLine(from, to, isForeign);
}

// One of source and holder takes the blows that are meant for the other.
void SceneMagicManager::BufferEffect::protect() const {
    const CBaseObject* source = buffer.source;
    if (!source || source == &holder || source->type == Object_Pet || holder.type == Object_Pet) return;
    // With a value and within one camp, the source takes the holder's blows; otherwise the holder
    // takes those of the source.
    const bool isBySource = value && buffer.camp == holder.camp;
    const u16 from = isBySource ? id() : sourceID(), to = isBySource ? sourceID() : id();
    if (apply)
        magic.buffers.PushRedirection(from, to);
    else
        magic.buffers.EraseRedirection(from, to);
}

void SceneMagicManager::BufferEffect::lendSkill() const {
    CBaseSoldier* borrower = hero();
    const u16 skill = u16(value);
    if (!borrower) return;
    if (!apply) {
        // The skill is taken away only if EraseEndowSkill agrees, so a skill that other buffs lend
        // or the hero owned before can stay.
        if (magic.buffers.EraseEndowSkill(id(), skill)) borrower->DelSecondarySkillID(skill);
    } else if (magic.buffers.PushEndowSkill(id(), skill) == 1 && !borrower->FindSecondarySkillID(skill)) {
        // Notes that the skill was added by lending; a hero who already had it gets neither the
        // flag nor the skill again.
        magic.buffers.SetEndowFlag(id(), skill);
        borrower->SetSecondarySkillID(skill, 0);
    }
}

// ---- type 99: each heartbeat hurts like a spell

void SceneMagicManager::_affectHeartbeat(CBaseObject* holder, T_LastBuffer& buffer, i32 value) {
    // Works out the amount by the skill's formula, lets states of the holder turn damage into
    // healing or the reverse, and then applies what caps, rebound and links leave over.
    const T_SkillInfo* skill = buffer.skill;
    if (!value || !skill) return;
    // A probability of 0 always takes effect and draws no random number.
    if (buffer.probability && m_region->stage.randGet(100) >= buffer.probability) return;
    i64 whole = FormulaManager::CallFunction(skill->FormulaID, skill, buffer.attackPower, value, 0, holder) +
                skill->DamageValue;
    // Defence counts only if the buff asks for it and still has a source.
    if (buffer.param[0] == 1 && buffer.source) whole = m_operation->BearLessenDamage(buffer.source, holder, whole, 0);
    whole = TargetBufferDamagePlus(holder, skill, whole);

    // The two cases exclude each other, since one needs a positive value and the other a negative
    // one. A skill can forbid drinking by its Ignore flags.
    const bool isDrunk = value > 0 && holder->spell.Is(Buff_DrinksDamage) && !(skill->Ignore & Ignore_Damage2Suck);
    const bool isConverted = value < 0 && holder->spell.Is(Buff_HurtByHealing);
    if (isDrunk) {
        showHit(holder, 0, buffer.playId, Attack_Hit);
        whole = -whole;
    }
    if (isConverted) whole = holder->spell.GetSuckToDamage(-whole);

    i64 damage = whole, realDamage = 0;
    // Healing skips this block, so talents, invulnerability and caps concern only damage.
    if (whole >= 1) {
        HeroCastTalent(holder, On_Hit);
        if (m_operation->Unbeatable(nullptr, holder, skill)) {
            damage = 0;
        } else {
            // 300 with a RealDamage of 40 is split into 120 real and 180 ordinary damage. Cap and
            // rebound lessen only the ordinary part; the limit of 100 keeps that part from turning
            // negative.
            realDamage = whole * std::min<int>(skill->RealDamage, 100) / 100;
            damage = whole - realDamage;
            // A negative cap means that there is none, while 0 blocks all ordinary damage.
            if (const i64 cap = holder->GetMaxDamage(skill->Ignore2, 0); cap >= 0) damage = std::min(damage, cap);
            if (!(skill->Ignore & Ignore_Rebound)) damage -= holder->spell.GetReboundDamage(damage);
        }
    }
    damage = Lifeline(buffer.source, holder, damage);
    i32 lost = 0;
    // If the effect was turned round, the holder counts as his own source, so the caster isn't
    // named for it.
    CBaseObject* source = buffer.source && !isDrunk && !isConverted ? buffer.source : holder;
    // If Deadliness returns true, DamageHP is skipped and lost stays 0, which is still shown as a
    // hit.
    if (!Deadliness(nullptr, holder, damage, skill->Condition != On_Protector, skill->Ignore2))
        lost = holder->DamageHP(source, damage, realDamage, skill->Ignore2, false);
    if (lost < 0) {
        showHeal(holder, -lost, buffer.playId);
    } else {
        m_processor->CalculateResource(holder);
        showHit(holder, lost, buffer.playId, Attack_Hit);
    }
    AffectObjectLoss(holder);
}
