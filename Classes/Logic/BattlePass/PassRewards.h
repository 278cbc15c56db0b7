#pragma once
#include "Classes/DBC/StaticDB_Evolution.h"

// The rewards for levels of a pass. Levels beyond the pass's table bring the same reward again and again.
struct PassRewards {
    std::vector<TypeResInfoBig> normal, senior;  // each reward once, in the order of kinds

    struct Claim {
        int first, last;  // levels, from 0; `last` itself isn't included
    };
    static PassRewards Of(const EvolutionPass& pass, const std::vector<T_EndlessBp>& levels, Claim normal,
                          Claim senior);
    static void Add(std::vector<TypeResInfoBig>& all, const TypeResInfoBig& reward);
};
