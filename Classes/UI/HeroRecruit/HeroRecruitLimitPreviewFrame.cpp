/*
 * Lists what a limited pool or the extraction can bring and how likely it is. Show keeps the pool,
 * then _initData joins its rewards to its chances by key, gathers rewards of equal weight into
 * groups and passes them with their percentages to _showGroups of the base.
 */
#include "Classes/UI/HeroRecruit/HeroRecruitLimitPreviewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "uitoolkit/D_ScrollViewEx.h"

void HeroRecruitLimitPreviewFrame::Show(E_HeroFrameRecruitNewTab pool) {
    // Set before Show(true), since _initData chooses texts, chances and rewards by it.
    m_pool = pool;
    Show(true);
}

static T_ItemCustomData cellOf(const PoolReward& reward) {
    if (reward.kind == GoodsKind::Hero) return {.id = reward.id, .kind = ItemCell_Hero};
    return {.id = reward.id,
            .count = reward.amount,
            .kind = reward.kind == GoodsKind::HeroSoul ? ItemCell_HeroSoul : ItemCell_Item};
}

void HeroRecruitLimitPreviewFrame::_initData() {
    constexpr int LimitedPool = 2472;
    auto* pools = my<Player_HeroPools>();
    const bool isLimited = m_pool == Recruit_Limited;
    const auto& chances = isLimited ? pools->GetHeroAcProbability() : pools->GetHeroExtraAtionProbability();
    const std::string title(isLimited ? GetTextInfo(LimitedPool) : pools->GetHeroExtraAtion().title());
    GetControl("#T") ? Text("#T", title) : SetTitle(title);
    ScrollText("#LabelTip", std::string(chances.text()));

    std::map<u16, T_ItemCustomData> rewards;  // by key
    for (const PoolReward& reward : isLimited ? pools->GetHeroACInfo().rewards() : pools->GetHeroExtraAtion().rewards())
        rewards[reward.key] = cellOf(reward);
    std::map<u16, Group> groups;  // by weight
    double total = 0;
    for (const PoolChance& chance : chances.chances()) {
        const auto reward = rewards.find(chance.key);
        // A weight counts even if no reward has its key, so the other percentages stay shares of
        // the whole pool.
        total += chance.weight;
        groups[chance.weight].percent += chance.weight;
        if (reward != rewards.end()) groups[chance.weight].rewards.push_back({reward->second, ""});
    }
    // The map is ordered by the weight of a single chance, not by the group's sum. Weights 10, 10
    // and 80 give a total of 100: first the group of 10 with 20 percent, then that of 80 with 80,
    // each raised by 0.005.
    std::vector<Group> sorted;  // the rarest first
    for (auto& [weight, group] : groups) {
        group.percent = total ? group.percent * 100 / total + 0.005 : 0;  // no chance reads as none
        sorted.push_back(std::move(group));
    }
    _showGroups(*Get<D_ScrollViewEx>("#List"), sorted, {.isOneByOne = false});
}
