/*
 * Fills a page of hero chances from the static pool tables: each pool of the recruit list that has
 * a table row becomes a group with its weight as a percentage and its hero rewards.
 */
#include "Classes/UI/HeroRecruit/HeroRecruitPreviewFrame.h"

#include <ranges>

#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/UI/Relics/PageTabs.h"
#include "uitoolkit/D_ScrollViewEx.h"

void HeroRecruitPreviewFrame::_setText() { TextId("#PageCanvs1.Text", 31784); }

void HeroRecruitPreviewFrame::_initData() {
    D_Control* tab = Get("#PageCanvs1");
    MarkPageTab(*this, tab->getTag(), PoolTabs);
    tab->SetTouchEnable(false);  // there is no other page
    auto* list = Get<D_ScrollViewEx>("#InfoList1");
    // A filled list is only redrawn, so the groups aren't collected again.
    if (_isFilled(*list)) return list->ReflashView();
    std::vector<Group> groups;
    for (i32 type : StaticDB::GetHeroRecruitList()) {
        const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(u16(type));
        if (!pool) continue;
        // RuleWeight counts hundredths of a percent: 250 becomes 2.5.
        Group& group = groups.emplace_back(Group{pool->RuleWeight / 100.0, {}});
        for (const auto& [id, reward] : pool->rewards | std::views::reverse)  // the greatest heroes first
            if (reward.RewardType == GoodsKind::Hero)
                group.rewards.push_back({{}, _amountOf(reward), {GoodsKind::Hero, id, 0}});
    }
    _showGroups(*list, groups);
}
