/*
 * Turns pairs of kind and count into die rewards, leaving out empty counts and unknown kinds, then
 * sorts them.
 */
#include "Classes/UI/Event/FateDice/WonDice.h"

#include "Classes/DBC/StaticDB_PandoraDice.h"

std::vector<TypeResInfoBig> WonDice(const std::vector<std::pair<int, int>>& dice) {
    std::vector<TypeResInfoBig> rewards;
    for (const auto& [kind, count] : dice)
        if (count > 0 && StaticDB::GetPandoraDice(kind)) rewards.push_back({GoodsKind::FateDie, u16(kind), count});
    // False sorts before true, so ids up to LastPrayerDie lead; the negated id puts higher ids
    // first within each group.
    std::ranges::stable_sort(rewards, {},
                             [](const TypeResInfoBig& one) { return std::pair(one.id > LastPrayerDie, -one.id); });
    return rewards;
}
