#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Tools/Saturate.h"

// Each thing is listed once, with all there is of it.
inline void AddReward(std::vector<TypeResInfoBig>& all, const TypeResInfoBig& reward) {
    const auto same = std::ranges::find_if(
        all, [&](const TypeResInfoBig& other) { return other.kind == reward.kind && other.id == reward.id; });
    if (same == all.end())
        all.push_back(reward);
    else
        AddTo(same->amount, reward.amount);
}
