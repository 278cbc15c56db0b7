#include "Classes/UI/HeroRecruit/HeroRecruitPreviewFrame.h"

#include <ranges>

#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/UI/Relics/PageTabs.h"

void HeroRecruitPreviewFrame::_setText() { TextId("#PageCanvs1.Text", 31784); }

void HeroRecruitPreviewFrame::_initData() {
    MarkPageTab(*this, Get("#PageCanvs1")->getTag(), PoolTabs);
    std::vector<Group> groups;
    for (i32 type : StaticDB::GetHeroRecruitList()) {
        const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(u16(type));
        if (!pool) continue;
        Group& group = groups.emplace_back(Group{pool->RuleWeight / 100.0, {}});
        for (const auto& [id, reward] : pool->rewards | std::views::reverse)  // the greatest heroes first
            if (reward.RewardType == GoodsKind::Hero)
                group.rewards.push_back(
                    {{.id = id, .kind = ItemCell_Hero}, _amountOf(reward), {GoodsKind::Hero, id, 1}});
    }
    _showGroups(groups);
}
