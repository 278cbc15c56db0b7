#pragma once
#include <list>

#include "Classes/DBC/StaticDB_Skill.h"
#include "battle/BattleTotal.h"
#include "battle/CBaseSoldier.h"
#include "battle/LastBuffer.h"
#include "battle/MagicBuffer.h"
#include "battle/SceneBattleOperation.h"

class IBaseProcessor;
class INode;
class SceneBattlePolicy;
struct Kq_Scene_Addtional;

// The occasions of a cast; a skill's Condition names one. Occasions from 9 to 19 are collected during a frame, and
// skills are cast for them at its end.
enum E_Battle_State : u8 {
    On_Attack = 0,  // also for the skills of buildings
    On_Begin = 1,   // the battle begins, or the object joins it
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
    On_EnemyEvent = 32,  // to 35: an event of the other camp
    On_EnemyHP = 48,     // the hit points of an enemy hero are within the skill's limits
    On_LowHP = 49,       // the next blow takes the hit points below the skill's limit
    On_OwnEvent = 64,    // to 67
    On_Any = 255,        // for casts by the system and the player
};

// What may happen to a camp in a frame.
constexpr int Event_Revival = 0, Event_Death = 1, Event_Healing = 2, Event_RankedDeath = 3;

// One active spell.
struct T_LastSpell {
    CBaseObject* caster = nullptr;
    CBaseObject* target = nullptr;
    const T_SkillInfo* skill = nullptr;
    i32 playId = -1;  // by which the playback knows the spell; -1: it wasn't shown
    u8 x = 0, y = 0;  // the target's cell
    u8 castCount = 0;
    u8 camp = 0;  // the camp that the spell works for
    u32 nextHeartbeat = 0, end = 0;
    std::set<u16> buffed;  // objects that have its buffs
    std::set<u16> hit;
};

// The spell engine of one battle: what the player casts, the skills and talents of heroes, pets and buildings, what the
// system casts, and the buffs that all of these leave behind. Times are milliseconds of the battle's clock. Every
// random draw comes from the region's stage, so the order of things is part of the rules.
//
// Its files: SceneMagicManager.cpp casts, _Targets chooses who is touched, _Damage says what a blow does, _Hooks what
// comes between a blow and the hit points, _Buffers keeps buffs, _Talents heroes' skills, _Summons summons and
// revivals, _Show shows all this. What each type of buff does stands in BufferTypes.cpp.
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

    // ---- the player's spells: ten at once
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

    // ---- the targets of a spell, and its effect on them
    void AffectSpell(CBaseObject* caster, CBaseObject* target, Kq_Point_ centre, T_LastSpell* spell);
    void AffectObjectLoss(CBaseObject* object);
    i64 TargetBufferDamagePlus(CBaseObject* target, const T_SkillInfo* skill, i64 value);

    // ---- between a blow and the hit points; ordinary attacks pass here too
    u8 GetIgnoreMaxDamage(CBaseObject* attacker, CBaseObject* target, bool enabled);
    void PreDamage(CBaseObject* source, CBaseObject* target, u8 bufferType);
    i64 Lifeline(CBaseObject* source, CBaseObject* holder, i64 amount, u8 = 0);  // the holder's share of the damage
    void CheckDamageHP(CBaseObject* attacker, CBaseObject* target, const T_SkillInfo* skill, i64 damage);
    bool GetInvalidDamage(CBaseObject* object);
    bool Deadliness(CBaseObject* attacker, CBaseObject* target, i64 damage, bool enabled, u8 ignore);
    void RetortEffect(CBaseObject* attacker, CBaseObject* target, i64 damage);
    i64 ModGodDemonHP(CBaseObject* object, i64 damage) { return m_operation->godDemon.ModGodDemonHP(object, damage); }
    void ModifyHealthShield(u16 id, i64 damage) { buffers.ModifyHealthShield(id, damage); }
    void DamageShield(CBaseObject* object, i64 amount);  // only shows it

    // ---- buffs
    void AffectBuffer(CBaseObject* caster, CBaseObject* target, T_LastSpell* spell);
    void CastBufferFromBuilding(CBaseObject* building, CBaseObject* target, u16 skill);
    void EndowBuffer(CBaseObject* holder, CBaseObject* attacker, int state);
    void UpdateLastBuffer(bool heartbeats);
    void RemoveBuffer(CBaseObject* holder, u8 type);
    void RemoveSpellBuffer(CBaseObject* source, u16 skill);
    void RemoveSpellBuffer(u16 holder, i32 mark, bool firstOnly);
    void RemoveBufferEffect(CBaseObject* holder, u8 type);  // only on the screen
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
    void SetMagicState(u8 camp, int state);  // On_EnemyEvent + an event
    void ResetMagicState() { m_campEvents = {}; }
    void HolySpiritBuffer(CBaseObject* hero);
    void HolyFoundryBuffer(CBaseObject* hero);
    void HolyFoundrySkill(CBaseSoldier* hero);

    // ---- summons and revivals
    static bool IsSpecialSummon(u16 skill, int depth);
    void SummonCaptive(CBaseSoldier* captive, CBaseSoldier* source);
    void PushRevivalNode(CBaseObject* object);
    void DelRevivalNode(CBaseObject* object);
    bool Transformer(CBaseObject* object, int heroId);
    bool UnTransformer(CBaseObject* object);

  private:
    enum E_TargetType : u8 { Target_Enemies = 0, Target_Own = 1, Target_Both = 2 };
    enum E_CastType : u8 {
        Cast_OnSelf = 0,
        Cast_AroundSelf = 1,
        Cast_AtTarget = 2,
        Cast_Shaped = 3,
        Cast_AtPlace = 4,    // on the place where the target stood
        Cast_AtTargets = 5,  // on a new target each time
    };
    static constexpr u8 AnyDirection = 5;  // an Azimuth, for spells that leap from one object to the next

    void reset();
    static u8 getEnemyCamp(u8 camp) { return camp != 1; }
    static u8 raceBit(const CBaseObject* object);  // 0: the object's race doesn't matter

    // ---- casting
    struct T_DelayedSpell {
        T_LastSpell spell;
        u32 due;
    };
    struct T_SpellTouchTime {
        u16 cooldownEnd = 0;  // tenths of a second
        u8 count = 0;
        bool isInside = false;  // the skill was cast because the caster's hit points came within its limits
    };
    void moveSlot(CBaseSoldier& slot, Kq_Point_ cell);
    bool isEnemyHeroWithinLimits(const CBaseObject* caster, const T_SkillInfo* skill);
    bool comesWithinLimits(const CBaseObject* caster, const T_SkillInfo* skill);
    bool isLucky(const T_SkillInfo* skill, i16 chance);
    static bool hasTarget(const T_SkillInfo* skill);
    CBaseObject* findTarget(CBaseObject* caster, const T_SkillInfo* skill, u8 camp);
    CBaseObject* chooseTarget(CBaseObject* caster, const T_SkillInfo* skill);
    static u8 targetCamp(const T_SkillInfo* skill, u8 ownCamp, u8 anyCamp);
    Kq_Point_ cellOf(const CBaseObject* object, Kq_Point_ from) const;  // of a building the cell nearest to `from`
    void launch(u32 key, T_LastSpell spell);
    void stopCasting(CBaseObject* caster);
    static bool isHere(const CBaseObject* object);  // true for an object that lives and isn't leaving
    void updateDelayed();
    void updateSpells();

    // ---- targets
    struct Shape;
    struct Candidate;
    static bool isInBeam(const Shape& shape, Kq_Point_ place, Kq_Point_ cell);
    static bool isInShape(const Shape& shape, Kq_Point_ place, Kq_Point_ cell);
    bool AoeCastRange(const T_LastSpell& spell, const CBaseObject* caster, const CBaseObject* object,
                      Kq_Point_ centre) const;
    bool isInRange(const T_SkillInfo* skill, const CBaseObject* object, Kq_Point_ centre) const;
    i64 rankOf(const CBaseObject* object, u8 favorite, Kq_Point_ centre) const;
    void addCandidate(std::vector<Candidate>& list, u8 favorite, CBaseObject* object, Kq_Point_ centre);
    void addCandidates(std::vector<Candidate>& list, const T_LastSpell& spell, CBaseObject* caster, u8 camp,
                       Kq_Point_ centre);
    static bool isWantedHero(const T_SkillInfo* skill, const CBaseObject* hero);
    std::vector<CBaseObject*> choose(T_LastSpell& spell, CBaseObject* caster, CBaseObject* first, Kq_Point_ centre);
    static bool canTouch(const T_LastSpell& spell, const CBaseObject* caster, const CBaseObject* target);
    void touch(T_LastSpell& spell, CBaseObject* caster, CBaseObject* target, int parts);
    CBaseObject* protectorOf(const CBaseObject* caster, const CBaseObject* target, const T_SkillInfo* skill);
    bool Lightning(T_LastSpell* spell);

    // ---- damage
    struct Blow;
    int _affectSpell(T_LastSpell& spell, CBaseObject* caster, CBaseObject* target, int parts);
    bool throwsBack(const Blow& blow);
    void computeValue(Blow& blow);
    bool judge(Blow& blow);
    void defend(Blow& blow);
    u8 passedCaps(const Blow& blow);
    void share(Blow& blow);
    void strike(Blow& blow);
    void showBlow(const Blow& blow, i64 lost);
    void followUp(Blow& blow);
    void gainRage(CBaseObject* attacker, CBaseObject* target);
    void suckHP(CBaseObject* caster, const CBaseObject* target, i64 amount, i32 playId);
    void _affectTransfer(CBaseObject* caster, CBaseObject* target, const T_SkillInfo* skill);
    bool renew(CBaseObject* object);
    bool hasBuffer(const CBaseObject* object, int typeOrMark) const;
    bool passesCap(CBaseObject* attacker, CBaseObject* target, int cap);

    // ---- buffs
    struct BufferEffect;
    struct BufferRequest;
    struct BufferType;
    struct BuffersInUse;
    struct StackingBuffers {
        std::list<T_LastBuffer> buffers;
        std::map<i32, int> counts;  // of all buffs of a mark, including those that aren't in `buffers`
    };
    struct Ignition {
        CBaseObject* object;
        u16 skill;  // the skill to cast; 0: the object's buffs of the mark end
        i32 mark;
    };
    template <class F>
    void eachBuffer(u16 holder, F visit);
    int countMark(u16 holder, i32 mark) const;  // counts buffs that pile up
    bool hasMark(u16 holder, i32 mark) const;
    bool isGuarded(CBaseObject* target, const T_LastSpell& spell);
    void addBuffer(CBaseObject* caster, CBaseObject* target, T_LastSpell& spell, const T_BufferInfo& info);
    void addBuffer(CBaseObject* caster, CBaseObject* target, T_LastSpell& spell, const T_Buffer& wanted);
    T_LastBuffer makeBuffer(CBaseObject* caster, CBaseObject* target, const T_LastSpell& spell, const T_Buffer& wanted);
    void addExclusive(CBaseObject* caster, CBaseObject* target, const T_LastSpell& spell, const T_Buffer& wanted,
                      i32 key);
    void addStacking(CBaseObject* caster, CBaseObject* target, const T_LastSpell& spell, const T_Buffer& wanted);
    void affect(CBaseObject* holder, T_LastBuffer& buffer, bool apply);
    void updateBuffer(CBaseObject* holder, bool isDead, T_LastBuffer& buffer, bool heartbeats,
                      StackingBuffers* stacking);
    void DealHeartbeat(CBaseObject* holder, T_LastBuffer& buffer);
    void renewGuard(CBaseObject* holder, T_LastBuffer& buffer, size_t entry);
    void ignite(CBaseObject* caster, CBaseObject* target, const T_BufferInfo& info);
    void updateIgnitions();
    void forgetBuffs(CBaseObject* holder);
    void removeAllBuffs(CBaseObject* holder);
    void DisperseBuffer(CBaseObject* target, u16 mask);

    static const std::vector<BufferType>& bufferTypes();
    static const BufferType* bufferType(u8 type);
    void _affectBuffer(CBaseObject* holder, T_LastBuffer& buffer, size_t entry, bool apply, bool silent);
    static bool _CheckAffectBuffer(CBaseObject* caster, const T_SkillInfo* skill, CBaseObject* holder,
                                   const T_Buffer& buffer, size_t entry);
    void _affectHeartbeat(CBaseObject* holder, T_LastBuffer& buffer, i32 value);

    // ---- heroes' skills and talents
    bool castWithTrigger(const T_SkillInfo* skill, CBaseObject* caster, int state, bool ignoreControl);
    bool isInterrupted(CBaseSoldier* hero, const T_SkillInfo* skill);
    bool castTalents(CBaseSoldier* hero, int state);
    void castForEvents(CBaseObject* hero);
    void applyForGood(CBaseObject* hero, T_LastBuffer buffer);
    void applyRelic(CBaseObject* hero, const SrtHolySpiritBuffer* relic, bool mayNameBuffers);

    // ---- summons and revivals
    static constexpr u16 NoHeroID = 65535;
    struct TimedSummon {
        u32 end;
        u16 summoner;
        bool diesWithSummoner;
    };
    void CastSummon(T_LastSpell& spell);
    void summon(T_LastSpell& spell, const T_SummonInfo& info);
    bool mayComeOneMore();
    CBaseSoldier* summonerOf(CBaseObject* caster);
    CBaseSoldier* modelOf(const T_LastSpell& spell, const T_SummonInfo& info, CBaseSoldier* summoner);
    Kq_Point_ summonPlace(const T_SummonInfo& info, CBaseSoldier* summoner);
    static std::vector<Kq_Scene_Addtional> summonAdditions(u8 camp, const T_SummonInfo& info,
                                                           const CBaseSoldier* model);
    void finishSummon(CBaseSoldier* hero, const T_SummonInfo& info, const CBaseSoldier* summoner,
                      const CBaseSoldier* model);
    void dismiss(u16 id);
    template <class F>
    void dismissIf(F isOver);
    void updateSummons();
    void ReclaimSummonHero(CBaseSoldier* dead);
    void updateRevivals();
    bool revive(CBaseObject* object);
    void forgetSkills(CBaseSoldier* hero);

    // ---- showing and recording
    i32 showCast(const T_LastSpell& spell, bool show);  // returns the play id
    void showLasting(const T_LastSpell& spell);
    void showHeartbeat(const T_LastSpell& spell);
    void showSpellEnd(CBaseObject* caster, CBaseObject* target, int skill);
    void showHit(CBaseObject* target, i64 amount, i32 playId, int result, u8 godDemonType = 0);
    void showHeal(CBaseObject* target, i64 amount, i32 playId,
                  const CBaseObject* source = nullptr);  // whose life it was
    void showRage(CBaseObject* object, i16 gain);
    void showShield(CBaseObject* holder, i64 change);
    void showRevival(CBaseObject* object);
    void showMaxHP(CBaseObject* object);
    void showLink(CBaseObject* holder, CBaseObject* partner, bool isOwner, i32 lost);
    void showBuffer(CBaseObject* holder, const T_LastBuffer& buffer, u8 type, bool isAdded, i16 speed = 0);
    void showShape(CBaseObject* object, u16 heroId, bool isChanged);
    void recordSuckHP(CBaseObject* caster, i32 lost, int result);
    void emptyRage(CBaseObject* object);

    IBaseProcessor* m_processor = nullptr;
    SceneBattleOperation* m_operation = nullptr;
    Region* m_region = nullptr;
    SceneBattlePolicy* m_policy = nullptr;
    u32 m_now = 0;

    std::unique_ptr<std::array<CBaseSoldier, SlotCount>> m_slots;
    // Spells set off other spells. These limits end the chain, whatever the data say: a level takes some 2.5 KB of a
    // stack that has 1 MB on phones.
    static constexpr int DeepestCast = 200, MostCastsInFrame = 2000;
    int m_castDepth = 0, m_castsInFrame = 0;
    std::map<u32, T_DelayedSpell> m_delayed;  // by GetHeroSpellID, like the next two
    std::map<u32, std::shared_ptr<T_LastSpell>> m_spells;
    std::map<u32, T_SpellTouchTime> m_uses;

    std::map<u16, std::map<i32, T_LastBuffer>> m_exclusive;  // by the holder, and the type or mark
    std::map<u16, StackingBuffers> m_stacking;
    std::vector<Ignition> m_ignitions;
    u16 m_bufferIndex = 0;
    int m_buffersInUse = 0;

    std::vector<u16> m_deadTalents;     // objects whose death was dealt with in this frame
    std::array<u16, 2> m_campEvents{};  // of this frame, by camp: a bit for each event

    std::map<u16, TimedSummon> m_summons;
    std::vector<u16> m_summoned;  // all summoned heroes who live
    int m_summoning = 0;          // summons in progress
    std::vector<CBaseObject*> m_revivals;
    const CBaseObject* m_revived = nullptr;  // the reviving object, while its placement talents are cast
};
