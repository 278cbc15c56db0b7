/*
 * Turns reward pools from the tables into the groups that ChancesFrame shows. Derived classes can
 * change the ranking, the selection and the labels through _valueOf, _isListed and _labelOf, which
 * _showPools calls for the rewards.
 */
#include "Classes/UI/Relics/RelicPoolsFrame.h"

#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/UI/Relics/HolyLook.h"

int RelicPoolsFrame::_valueOf(const T_HolyBonusPoolData& reward) const {
    if (reward.RewardType == GoodsKind::RelicChip || reward.RewardType == GoodsKind::Relic) {
        const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(reward.RewardID);
        return relic ? relic->Quality : -1;
    }
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(reward.RewardID);
    return item ? item->Quality : -1;
}

void RelicPoolsFrame::_showPools(D_ScrollViewEx& list, const std::vector<i32>& pools, const PoolGrid& grid) {
    std::vector<Group> groups;
    for (i32 type : pools) {
        const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(u16(type));
        if (!pool) continue;
        std::vector<const T_HolyBonusPoolData*> rewards;
        for (const auto& [id, reward] : pool->rewards)
            if (_isListed(reward)) rewards.push_back(&reward);
        // A pool whose rewards were all filtered out is dropped, but one that is empty in the
        // table still gets its group.
        if (rewards.empty() && !pool->rewards.empty()) continue;
        // Ranks 2, 4, 4 become 4, 4, 2; equal ones keep the pool's order.
        std::ranges::stable_sort(rewards, std::greater(), [this](const auto* reward) { return _valueOf(*reward); });
        // RuleWeight is in hundredths: 250 gives 2.5.
        Group& group = groups.emplace_back(Group{pool->RuleWeight / 100.0, {}});
        for (const T_HolyBonusPoolData* reward : rewards)
            group.rewards.push_back({{}, _labelOf(*reward), {reward->RewardType, reward->RewardID, 0}});
    }
    _showGroups(list, groups, grid);
}
