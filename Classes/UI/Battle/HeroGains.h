#pragma once
#include "engine/Std.h"

class D_Canvas;
class Hero;

int LearningBonus(int pets);                         // percent; pets: which of their bonuses counts, 0: none
int LearntShare(int exp, int bonus, size_t heroes);  // what each of them gets

// What heroes have learnt in a battle, or in several at once.
struct HeroGains {
    std::vector<Hero*> heroes;  // in the order in which they are shown
    std::map<int, int> learnt;  // by the heroes' ids
    int share = 0;              // of each in one battle
    int times = 1;

    static HeroGains Of(const std::map<int, int>& learnt, int share, int times = 1);  // the best heroes first
    void FillRow(D_Canvas& cell, Hero* hero) const;  // his head, how far he is on his level, and his gain
};
