#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Tools/Saturate.h"

// For rows that show no more than so many.
inline std::vector<TypeResInfoBig> FirstOf(std::vector<TypeResInfoBig> rewards, size_t most) {
    if (rewards.size() > most) rewards.erase(rewards.begin() + ptrdiff_t(most), rewards.end());
    return rewards;
}

// Adds a reward to a list in which each kind is listed once, with its sum.
inline void AddReward(std::vector<TypeResInfoBig>& all, const TypeResInfoBig& reward) {
    const auto same = std::ranges::find_if(
        all, [&](const TypeResInfoBig& other) { return other.kind == reward.kind && other.id == reward.id; });
    if (same == all.end())
        all.push_back(reward);
    else
        AddTo(same->amount, reward.amount);
}
