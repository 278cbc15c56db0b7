#pragma once
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "battle/BattleBonus.h"
#include "battle/GodDemon.h"

class CBaseObject;
class CBaseSoldier;
class Region;

enum E_GameAttack_State : u8 { Attack_Miss = 0, Attack_Hit = 1, Attack_Critical = 2 };

// The comparison of the two sides' strength. The spread of every damage roll follows from it.
struct srt_BattleFunction {
    i32 powerGap, attackTerm, defenceTerm;
};

// The rules by which one battle object hurts another. They compute amounts; hit points change in CBaseObject::DamageHP.
// Everything is an integer, every division truncates, and every step takes the result of the one before.
//
// Camps are 0, the defenders, and 1, the attackers. Rage counts 10000 for a full bar.
class SceneBattleOperation : public BattleBonus {
  public:
    GodDemon godDemon;

    void SetCurrRegion(Region* region) { m_region = region; }
    void BattleCompleted();

    // ---- a hit, in this order
    E_GameAttack_State JudgeAttackState(CBaseObject* attacker, CBaseObject* defender, const T_SkillInfo* skill,
                                        u8 forced);
    i64 BearAttackerPower(CBaseObject* attacker, CBaseObject* defender, u8 formula, bool full);
    i64 BearDefenderPlus(CBaseObject* defender, u8 attackerCamp, i64 power);
    i64 BearAttackDamage(CBaseObject* attacker, CBaseObject* defender, E_GameAttack_State state, u8 formula,
                         u8 damageType);  // all steps above in one, and the bonus between races
    i64 JudgeCritDamage(CBaseObject* attacker, CBaseObject* defender, E_GameAttack_State state, i64 damage);
    i64 BearLessenDamage(CBaseObject* attacker, CBaseObject* defender, i64 damage, u16 ignore);

    bool Unbeatable(CBaseObject* attacker, CBaseObject* defender, const T_SkillInfo* skill);
    static bool IsRaceRepress(u8 attacker, u8 defender);
    bool IsRaceRepress(CBaseObject* attacker, CBaseObject* defender);
    bool isRepressionOn = false;  // true if races count in this battle

    // ---- rage gained by the attacker, the target and their protectors
    u16 GetAttackerDander(CBaseObject* attacker);
    u16 GetDefenderDander(CBaseObject* attacker, CBaseObject* defender);
    u16 GetAttackerProtectorDander(CBaseObject* attacker);
    u16 GetDefenderProtectorDander(CBaseObject* attacker, CBaseObject* defender);

    // ---- spread of damage rolls, per mille
    struct Spread {
        u16 up = 0, down = 0;
    };
    void BattlePlus(const srt_BattleFunction& function);
    const std::array<Spread, 2>& GetBattlePlus() const { return m_spread; }  // by the attacker's camp
    static u16 BasePlusUp(u8 camp, const srt_BattleFunction& function);
    static u16 BasePlusDown(u8 camp, const srt_BattleFunction& function);
    int GetHurtPlus(u8 attackerCamp);  // rolls once

    // ---- values of the whole battle
    void SetBattlePower(u8 camp, u32 power) {
        if (camp < 2) m_battlePower[camp] = power;
    }
    u32 GetBattlePower(u8 camp) const { return camp < 2 ? m_battlePower[camp] : 0; }
    void SetNobilityPower(i16 attacker, i16 defender);
    int GetNobilityPower(u8 camp) const { return camp < 2 ? m_nobility[camp] + 100 : 0; }  // percent
    void SetAttackerHeroBattlePower(u32 power) { m_attackerHeroPower = power; }
    u32 GetAttackerHeroBattlePower() const { return m_attackerHeroPower; }
    void SetAttackerHeroLevel(i32 level) { m_attackerHeroLevel = level; }
    i32 GetAttackerHeroLevel() const { return m_attackerHeroLevel; }
    static int GetTimetable(E_Game_State state);  // a battle's seconds; 0: the state sets no limit

    // ---- heroes as they enter
    static i32 GetHeroValue(i32 base, i32 step, u8 level, i32 extra);
    static i32 GetHeroAttack(const T_HeroInfo* hero, u8 level, i32 extra);
    static i32 GetHeroHP(const T_HeroInfo* hero, u8 level, i32 extra);
    static i32 GetHeroDamageReduce(const T_HeroInfo* hero, u8 level);
    void HeroDataPlus(CBaseObject* object, const Kq_Hero_Data* data);
    void SetPetAttack(CBaseSoldier* pet);

  private:
    Region* m_region = nullptr;
    u32 m_attackerHeroPower = 0;
    i32 m_attackerHeroLevel = 0;
    std::array<Spread, 2> m_spread;
    std::array<u32, 2> m_battlePower{};
    std::array<i32, 2> m_nobility{};
};
