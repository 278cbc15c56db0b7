/*
 * Works out what a claim over several levels brings on the two tracks of a pass. Of walks each
 * track's range of levels and hands the rewards to Add, which keeps both lists sorted and merged.
 */
#include "Classes/Logic/BattlePass/PassRewards.h"

void PassRewards::Add(std::vector<TypeResInfoBig>& all, const TypeResInfoBig& reward) {
    // Sorted by the first number. That number alone would take some things of different kinds for the same.
    const auto key = [](const TypeResInfoBig& one) { return std::pair(one.kind * 10 + one.id, int(one.kind)); };
    // The kind is the second part of the key because sums can collide: kind 1 with id 12 and kind
    // 2 with id 2 both give 22, yet stay separate entries.
    const auto at = std::ranges::lower_bound(all, key(reward), {}, key);
    if (at != all.end() && key(*at) == key(reward))
        at->amount += reward.amount;
    else
        all.insert(at, reward);
}

PassRewards PassRewards::Of(const EvolutionPass& pass, const std::vector<T_EndlessBp>& levels, Claim normal,
                            Claim senior) {
    PassRewards rewards;
    for (int level = normal.first; level < normal.last; ++level) {
        // Level numbers are indices into the table, so the first level past its end already takes
        // the loop reward.
        const auto& own = level < int(levels.size()) ? levels[size_t(level)].RewardElementary : pass.LoopRewardNormal;
        if (!own.empty()) Add(rewards.normal, own[0]);
    }
    for (int level = senior.first; level < senior.last; ++level) {
        if (level < int(levels.size()))
            for (const TypeResInfoBig& reward : levels[size_t(level)].RewardHigh) Add(rewards.senior, reward);
        else if (!pass.LoopRewardSenior.empty())
            Add(rewards.senior, pass.LoopRewardSenior[0]);
    }
    return rewards;
}
