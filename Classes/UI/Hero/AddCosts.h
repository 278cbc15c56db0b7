#pragma once
#include "Classes/Logic/Tools/AddReward.h"

// Adds up the costs of several levels: costs of the same kind become one entry.
inline void AddCosts(std::vector<TypeResInfoBig>& sum, const std::vector<TypeResInfoBig>& costs) {
    for (const TypeResInfoBig& cost : costs) AddReward(sum, cost);
}
