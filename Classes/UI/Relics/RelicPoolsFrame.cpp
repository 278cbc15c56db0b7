#include "Classes/UI/Relics/RelicPoolsFrame.h"

#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/UI/Relics/HolyLook.h"

int RelicPoolsFrame::_valueOf(const T_HolyBonusPoolData& reward) const {
    if (reward.RewardType == GoodsKind::RelicChip || reward.RewardType == GoodsKind::Relic) {
        const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(reward.RewardID);
        return relic ? relic->Quality : 0;
    }
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(reward.RewardID);
    return item ? item->Quality : 0;
}

void RelicPoolsFrame::_showPools(const std::vector<i32>& pools) {
    std::vector<Group> groups;
    for (i32 type : pools) {
        const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(u16(type));
        if (!pool) continue;
        std::vector<const T_HolyBonusPoolData*> rewards;
        for (const auto& [id, reward] : pool->rewards) rewards.push_back(&reward);
        std::ranges::stable_sort(rewards, std::greater(), [this](const auto* reward) { return _valueOf(*reward); });
        Group& group = groups.emplace_back(Group{pool->RuleWeight / 100.0, {}});
        for (const T_HolyBonusPoolData* reward : rewards) {
            const TypeResInfoBig one{reward->RewardType, reward->RewardID, 1};
            group.rewards.push_back(
                {D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData(one), _labelOf(*reward), one});
        }
    }
    _showGroups(groups);
}
