#pragma once
#include "battle/CBaseSoldier.h"

// The extra damage of some heroes, of two kinds, and their own shield against all damage. The shield is full again some
// time after the last blow.
class GodDemon {
  public:
    // Where a hero's values lie among its attributes. The first five attributes have a value for each of the two kinds.
    enum Attribute : i32 {
        Attack = 0,
        Defence = 2,
        Penetration = 4,
        DamagePercent = 6,
        DefencePercent = 8,
        ShieldHP = 10,
        ShieldPercent = 11,  // the share of a blow that the shield takes
        RefillDelay = 12,    // ms
    };

    void AddHero(CBaseObject* hero);
    void BattleCompleted() { m_heroes.clear(); }
    void RefreshGodDemonHP();                                             // each frame
    static i64 DealGodDemon(CBaseObject* attacker, CBaseObject* target);  // after an ordinary hit
    static i64 ModGodDemonHP(CBaseObject* object, i64 damage);            // returns what the shield lets through
    static i64 CalcDamage(const CBaseObject* attacker, const CBaseObject* target, int kind);

  private:
    std::vector<CBaseSoldier*> m_heroes;
};
