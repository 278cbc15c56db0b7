#pragma once
#include "Classes/DBC/StaticDB_Equipment.h"

class Hero;

// The level of a hero's inscription. Halfway comes a breakthrough, after which the shown levels begin again.
struct Inscription {
    enum Phase { First, Breach, Second, Highest };
    explicit Inscription(const Hero& hero);

    const T_InscriptionLvlInfo *now, *next;  // null: not begun, and no higher level
    Phase phase;
    // the level as players see it: counted from the breakthrough once the hero has passed it
    static int Shown(int level);
    static std::vector<TypeResInfoBig> CostsOf(const T_InscriptionLvlInfo& level);  // kind 0: a player resource
    static i64 HeldOf(const TypeResInfoBig& cost);
};
