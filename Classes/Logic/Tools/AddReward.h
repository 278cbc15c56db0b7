#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Tools/Saturate.h"

// Adds a reward to a list in which each kind is listed once, with its sum.
inline void AddReward(std::vector<TypeResInfoBig>& all, const TypeResInfoBig& reward) {
    const auto same = std::ranges::find_if(
        all, [&](const TypeResInfoBig& other) { return other.kind == reward.kind && other.id == reward.id; });
    if (same == all.end())
        all.push_back(reward);
    else
        AddTo(same->amount, reward.amount);
}
