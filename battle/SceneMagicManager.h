#pragma once
#include "Classes/DBC/StaticDB_Skill.h"
#include "battle/BattleTotal.h"
#include "battle/Kq_Point_.h"
#include "battle/LastBuffer.h"
#include "battle/MagicBuffer.h"
#include "battle/SceneBattleOperation.h"

class IBaseProcessor;
class INode;
class SceneBattlePolicy;
struct HolyBattleData;

// The occasions of a cast; a skill's Condition names one. Those from 9 to 19 come up during a frame and are cast for at
// its end.
enum E_Battle_State : u8 {
    On_Attack = 0,  // also the skills of buildings
    On_Begin = 1,   // of the battle, or of the object's part in it
    On_Placed = 2,
    On_Death = 3,
    On_Kill = 4,
    On_Hit = 5,
    On_FullRage = 6,
    On_Protector = 7,
    On_Frame = 8,  // every frame, while the caster's hit points are within the skill's limits
    On_CriticalDealt = 9,
    On_Dodge = 10,
    On_Revival = 11,
    On_CriticalTaken = 12,
    On_Miss = 13,
    On_Healed = 14,
    On_Shielded = 15,
    On_SkillCast = 16,
    On_GreatBlow = 17,
    On_Blow = 18,
    On_SpellBlow = 19,
    On_EnemyEvent = 32,  // to 35: an E_CampEvent of the other camp
    On_EnemyHP = 48,     // some enemy hero's hit points are within the skill's limits
    On_LowHP = 49,       // the next blow takes the hit points below the skill's limit
    On_OwnEvent = 64,    // to 67
    On_Any = 255,        // what the system and the player cast
};

enum E_CampEvent : u8 { Event_Revival = 0, Event_Death = 1, Event_Healing = 2, Event_RankedDeath = 3 };

// One active spell.
struct T_LastSpell {
    CBaseObject* caster = nullptr;
    CBaseObject* target = nullptr;
    const T_SkillInfo* skill = nullptr;
    i32 playId = -1;  // by which the playback knows it; -1 when it wasn't shown
    u8 x = 0, y = 0;  // the target's cell
    u8 castCount = 0;
    u8 camp = 0;  // that it works for
    u8 hitCount = 0;
    u32 nextHeartbeat = 0, end = 0;
    std::set<u16> buffed;  // who has got its buffs
    std::set<u16> hit;
};

// The spell engine of one battle: what the player casts, the skills and talents of heroes, pets and buildings, what the
// system casts, and the buffs they all leave behind. Times are milliseconds of the battle's clock; every random draw
// comes from the region's stage, so the order of things is part of the rules.
//
// Its files: SceneMagicManager.cpp casts, _Targets chooses who is touched, _Damage says what a blow does, _Hooks what
// comes between a blow and the hit points, _Buffers keeps buffs, _Talents heroes' skills, _Summons who comes and comes
// back. What each type of buff does stands in BufferTypes.cpp.
class SceneMagicManager {
  public:
    BattleTotal total;
    MagicBuffer buffers;

    void SetOperationHandle(IBaseProcessor* processor);
    void UpdateCurrTime(u32 ms) { m_now = ms; }
    u32 now() const { return m_now; }
    void BattleBegin() { reset(); }
    void EndBattle() { reset(); }
    void BattleCompleted() { reset(); }

    // ---- each frame
    void UpdateMagic();
    void Update();

    // ---- the player's spells: ten at a time
    static constexpr int SlotCount = 10;
    void InitMagicPlayer();
    bool CastMagicFromPlayer(INode* node, u16 skill, const Kq_Point_* cell, u8 camp, int first);
    void StopMagicFromPlayer(INode* node, u16 skill);
    void SetMagicPostion(u8 slot, u16 x, u16 y);
    Kq_Point_ GetMagicPosition(u8 slot);
    CBaseSoldier* GetMagic(u8 slot);  // null while the slot is free
    u16 PlayerCastMagic(u16 baseId, u8 level, u16 x, u16 y);

    // ---- casting
    bool CastMagicFromSystem(u16 skill, bool show, CBaseObject* caster, int state, i16 chance, bool ignoreControl);
    bool CastMagicFromHero(CBaseObject* caster, u16 skill, bool show, bool = false);
    bool CheckCastMagic(const T_SkillInfo* skill, CBaseObject* caster, int state, bool ignoreControl);
    static bool CanCastMagic(CBaseObject* caster, const T_SkillInfo* skill);
    static u32 GetHeroSpellID(const CBaseObject* caster, u16 skill);  // the key of a caster's spell
    u8 GetSpellTouchTimes(u32 key) const;
    bool GetSpellCooldown(u32 key, const T_SkillInfo* skill) const;
    void SetSpellTouchTimes(CBaseObject* caster, u32 key, const T_SkillInfo* skill);
    void ModifyCDTime(CBaseObject* hero);
    void CastSpell(T_LastSpell* spell);
    void EndSpell(CBaseObject* caster, CBaseObject* target, int skill);
    void RemoveSpell(u32 key);

    // ---- whom a spell touches, and what it does to them
    void AffectSpell(CBaseObject* caster, CBaseObject* target, Kq_Point_ centre, T_LastSpell* spell);
    void AffectObjectLoss(CBaseObject* object);
    static i64 TargetBufferDamagePlus(CBaseObject* target, const T_SkillInfo* skill, i64 value);

    // ---- between a blow and the hit points; ordinary attacks pass here too
    u8 GetIgnoreMaxDamage(CBaseObject* attacker, CBaseObject* target, bool enabled);
    void PreDamage(CBaseObject* source, CBaseObject* target, u8 bufferType);
    i64 Lifeline(CBaseObject* source, CBaseObject* holder, i64 amount, u8 = 0);  // the holder's part
    void CheckDamageHP(CBaseObject* attacker, CBaseObject* target, const T_SkillInfo* skill, i64 damage);
    bool GetInvalidDamage(CBaseObject* object);
    bool Deadliness(CBaseObject* attacker, CBaseObject* target, i64 damage, bool enabled, u8 ignore);
    void RetortEffect(CBaseObject* attacker, CBaseObject* target, i64 damage);
    i64 ModGodDemonHP(CBaseObject* object, i64 damage) { return m_operation->godDemon.ModGodDemonHP(object, damage); }
    void ModifyHealthShield(u16 id, i64 damage) { buffers.ModifyHealthShield(id, damage); }
    void DamageShield(CBaseObject* object, i64 amount);  // shows it

    // ---- buffs
    void AffectBuffer(CBaseObject* caster, CBaseObject* target, T_LastSpell* spell);
    void CastBufferFromBuilding(CBaseObject* building, CBaseObject* target, u16 skill);
    void EndowBuffer(CBaseObject* holder, CBaseObject* attacker, int state);
    void UpdateLastBuffer(bool heartbeats);
    void RemoveBuffer(CBaseObject* holder, u8 type);
    void RemoveSpellBuffer(CBaseObject* source, u16 skill);
    void RemoveSpellBuffer(u16 holder, i32 mark, bool firstOnly);
    void RemoveBufferEffect(CBaseObject* holder, u8 type);  // only what is shown
    void ClearObjectBuffer(CBaseObject* object);
    bool CheckSkillMark(CBaseObject* holder, i32 mark) const;
    u16 GetBufferIndex() { return m_bufferIndex++; }

    // ---- heroes' skills and talents
    bool HeroCastSkill(CBaseObject* hero, int state);
    bool HeroCastTalent(CBaseObject* object, int state);
    void DealCastTalent();
    bool ProtectorCastSkill(CBaseObject* protector, CBaseObject* target);
    bool GetDeadTalentIndex(u16 id) const;
    void SetDeadTalentIndex(u16 id);
    void SetMagicState(u8 camp, int state);  // On_EnemyEvent + an E_CampEvent
    void ResetMagicState() { m_campEvents = {}; }
    void HolySpiritBuffer(CBaseObject* hero);
    void HolyFoundryBuffer(CBaseObject* hero);
    void HolyFoundrySkill(CBaseSoldier* hero);

    // ---- who comes, and who comes back
    void SummonCaptive(CBaseSoldier* captive, CBaseSoldier* source);
    void PushRevivalNode(CBaseObject* object);
    void DelRevivalNode(CBaseObject* object);
    bool Transformer(CBaseObject* object, int heroId);
    bool UnTransformer(CBaseObject* object);

  private:
    void reset();

    IBaseProcessor* m_processor = nullptr;
    SceneBattleOperation* m_operation = nullptr;
    u32 m_now = 0;
    u16 m_bufferIndex = 0;
    std::array<u16, 2> m_campEvents{};  // of this frame, by camp: a bit for each E_CampEvent
};
