/*
 * Lists the lottery's rewards pool by pool, on two tabs. Show remembers the wanted page, _initData
 * clicks the matching tab, and the click handler passes that tab's tag to _showPools. There the
 * pools of the page are looked up, sorted by _valueOf and given to the base class to draw.
 * Subclasses can change which pools appear and how rewards rank by overriding _poolsOf and
 * _valueOf.
 */
#include "Classes/UI/HolyRelic/HolyRewardInfoFrame.h"

#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/UI/HolyRelic/HolyLook.h"

void HolyRewardInfoFrame::Show(E_HolyLotteryFrameType page) {
    // Must be set before the base's Show, since _initData picks the tab from it.
    m_page = page;
    ChancesFrame::Show(true);
}

void HolyRewardInfoFrame::_initUI() {
    ChancesFrame::_initUI();
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { _showPools(tab->getTag()); });
}

void HolyRewardInfoFrame::_initData() {
    ChancesFrame::_initData();
    // Turns the page into a tab index from 0: HolyLottery_Scrolls gives 10 - 9 = 1.
    _triggerTabClick("#CanvasTabs", size_t(m_page - HolyLottery_Credit));
}

std::vector<u16> HolyRewardInfoFrame::_poolsOf(int page) const {
    const auto& pools = page == HolyLottery_Scrolls ? StaticDB::GetHeroHolyItemList() : StaticDB::GetHeroHolyGemList();
    return {pools.begin(), pools.end()};
}

int HolyRewardInfoFrame::_valueOf(const T_HolyBonusPoolData& reward) const {
    // For chips and whole relics RewardID is a key of the relic table, otherwise of the item
    // table. An unknown id ranks as 0, so last.
    if (reward.RewardType == Reward_HolyChips || reward.RewardType == Reward_HolyRelic) {
        const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(reward.RewardID);
        return relic ? relic->Quality : 0;
    }
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(reward.RewardID);
    return item ? item->Quality : 0;
}

void HolyRewardInfoFrame::_showPools(int page) {
    std::vector<Group> groups;
    for (u16 type : _poolsOf(page)) {
        const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(type);
        if (!pool) continue;
        std::vector<const T_HolyBonusPoolData*> rewards;
        for (const auto& [id, reward] : pool->rewards) rewards.push_back(&reward);
        // Rewards of equal value keep the order they have in the pool.
        std::ranges::stable_sort(rewards, std::greater(), [this](const auto* reward) { return _valueOf(*reward); });
        // RuleWeight counts hundredths of a percent: 1250 becomes 12.5.
        Group& group = groups.emplace_back(Group{pool->RuleWeight / 100.0, {}});
        for (const T_HolyBonusPoolData* reward : rewards)
            group.rewards.push_back(
                {D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData({reward->RewardType, reward->RewardID, 1}),
                 _amountOf(*reward)});
    }
    _showGroups(groups);
}
