#pragma once
#include "Classes/Logic/Tools/AddReward.h"

// Several levels at once: what they cost of the same thing becomes one entry.
inline void AddCosts(std::vector<TypeResInfoBig>& sum, const std::vector<TypeResInfoBig>& costs) {
    for (const TypeResInfoBig& cost : costs) AddReward(sum, cost);
}
