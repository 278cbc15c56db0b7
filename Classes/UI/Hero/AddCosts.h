#pragma once
#include "Classes/DBC/ResInfo.h"

// Several levels at once: what they cost of the same thing becomes one entry.
inline void AddCosts(std::vector<TypeResInfoBig>& sum, const std::vector<TypeResInfoBig>& costs) {
    for (const TypeResInfoBig& cost : costs) {
        const auto same = std::ranges::find_if(
            sum, [&](const TypeResInfoBig& other) { return other.kind == cost.kind && other.id == cost.id; });
        same == sum.end() ? sum.push_back(cost) : void(same->amount += cost.amount);
    }
}
