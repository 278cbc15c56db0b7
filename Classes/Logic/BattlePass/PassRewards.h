#pragma once
#include "Classes/DBC/StaticDB_Evolution.h"

// What levels of a pass have brought; those beyond its table bring the same again and again.
struct PassRewards {
    std::vector<TypeResInfoBig> normal, senior;  // each thing once, in the order of kinds

    struct Claim {
        int first, last;  // levels, from 0; the last one isn't among them
    };
    static PassRewards Of(const EvolutionPass& pass, const std::vector<T_EndlessBp>& levels, Claim normal,
                          Claim senior);
    static void Add(std::vector<TypeResInfoBig>& all, const TypeResInfoBig& reward);
};
