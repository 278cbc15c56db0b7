#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

class CBaseObject;

// Some heroes deal extra damage of two kinds, and have a shield of their own against all damage.
class GodDemon {
  public:
    void AddHero(CBaseObject*) { Unbuilt("GodDemon::AddHero"); }
    void DeleteHero(CBaseObject*) { Unbuilt("GodDemon::DeleteHero"); }
    void BattleCompleted() { Unbuilt("GodDemon::BattleCompleted"); }
    void RefreshGodDemonHP(int) { Unbuilt("GodDemon::RefreshGodDemonHP"); }
    i64 DealGodDemon(CBaseObject*, CBaseObject*, int) { return Unbuilt("GodDemon::DealGodDemon"); }
    i64 ModGodDemonHP(CBaseObject*, i64 damage) {
        Unbuilt("GodDemon::ModGodDemonHP");
        return damage;
    }
};
