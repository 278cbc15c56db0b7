#pragma once
#include "Classes/DBC/StaticDB_Equipment.h"

class Hero;

// How far a hero's inscription has come. Halfway it is broken through, and the levels count anew from there.
struct Inscription {
    enum Phase { First, Breach, Second, Highest };
    explicit Inscription(const Hero& hero);

    const T_InscriptionLvlInfo *now, *next;  // null: not begun, and nothing above it
    Phase phase;
    static int Shown(int level);  // counted from the breakthrough, once that lies behind
    static std::vector<TypeResInfoBig> CostsOf(const T_InscriptionLvlInfo& level);  // kind 0: by player resource type
    static i64 HeldOf(const TypeResInfoBig& cost);
};
