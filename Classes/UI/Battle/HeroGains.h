#pragma once
#include "engine/Std.h"

class D_Canvas;
class Hero;

int LearningBonus(int pets);                         // percent; pets: which bonus of the pets counts, 0: none
int LearntShare(int exp, int bonus, size_t heroes);  // exp for each hero

// The exp that heroes got in a battle, or in several at once.
struct HeroGains {
    std::vector<Hero*> heroes;  // in the order in which they are shown
    std::map<int, int> learnt;  // by the heroes' ids
    int share = 0;              // exp of each hero in one battle
    int times = 1;

    static HeroGains Of(const std::map<int, int>& learnt, int share, int times = 1);  // sorts the best heroes first
    void FillRow(D_Canvas& cell, Hero* hero) const;  // shows the hero's head, the progress of his level, and his exp
};
