/*
 * Shows what a guardian may bring, in two ways. Show opens this screen, which has a list for each
 * guardian and makes only the chosen one visible; ShowBonus leaves this screen alone and opens
 * RewardViewFrame with the prizes of his full gauge. Both take the guardian as an index from 0 and
 * read the data of Theme_Bosses.
 */
#include "Classes/UI/Event/WorldTree/ThemeActivityRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/DBC/StaticDB_WorldTree.h"
#include "Classes/UI/Relics/HolyLook.h"
#include "Classes/UI/Reward/RewardViewFrame.h"
#include "uitoolkit/D_ScrollViewEx.h"

void ThemeActivityRewardFrame::Show(u8 boss) {
    // Set before the screen opens, because _initData chooses the list by it.
    m_boss = boss;
    RelicPoolsFrame::Show(true);
}

// The layout counts from 1, so guardian 0 has "#List_1".
static std::string listOf(u8 boss) { return FormatText("#List_%d", {boss + 1}); }

void ThemeActivityRewardFrame::_initData() {
    const auto& pools = StaticDB::GetThemeActivity(Theme_Bosses).pools;
    for (u8 boss = 0; boss < 3; ++boss) Visible(listOf(boss), boss == m_boss);
    auto* list = Get<D_ScrollViewEx>(listOf(m_boss));
    // A list that is already filled is not filled again, so its pools are not added twice.
    if (_isFilled(*list)) return list->ReflashView();
    if (m_boss < pools.size())
        _showPools(*list, {pools[m_boss].begin(), pools[m_boss].end()},
                   {.columns = 8, .isOneByOne = false, .isUnderTitle = true});
}

std::string ThemeActivityRewardFrame::_labelOf(const T_HolyBonusPoolData& reward) const {
    const bool isRelic = reward.RewardType == GoodsKind::Relic;
    return isRelic ? FormatText(GetTextInfo(Phrase::Lv), {1}) : RelicPoolsFrame::_labelOf(reward);
}

void ThemeActivityRewardFrame::ShowBonus(u8 boss) {
    const auto& bosses = StaticDB::GetThemeActivity(Theme_Bosses).bosses;
    std::vector<T_HolyBonusPoolData> all;
    // A guardian out of range has no pools, which leaves the list empty and opens no window.
    for (u8 id : boss < bosses.size() ? bosses[boss].pools : std::vector<u8>())
        if (const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(id))
            for (const auto& [reward, entry] : pool->rewards)
                if (_isListed(entry)) all.push_back(entry);
    // The highest value comes first, and entries of equal value keep the order of their pools.
    // Negative values never get here, as _isListed turns them away.
    std::ranges::stable_sort(all, std::greater(), [this](const auto& entry) { return _valueOf(entry); });
    std::vector<TypeResInfoBig> rewards;
    for (const auto& entry : all) rewards.push_back({entry.RewardType, entry.RewardID, entry.most});
    if (!rewards.empty())
        RewardViewFrame::m_pThis->Show(rewards, GetTextInfo(Phrase::WhatThereIsToWin),
                                       GetTextInfo(Phrase::YouCanWinThis));
}
