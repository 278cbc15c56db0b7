#include "Classes/UI/Event/WorldTree/ThemeActivityRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/DBC/StaticDB_WorldTree.h"
#include "Classes/UI/Relics/HolyLook.h"
#include "Classes/UI/Reward/RewardViewFrame.h"

void ThemeActivityRewardFrame::Show(u8 boss) {
    m_boss = boss;
    RelicPoolsFrame::Show(true);
}

void ThemeActivityRewardFrame::_initData() {
    const auto& pools = StaticDB::GetThemeActivity(Theme_Bosses).pools;
    if (m_boss < pools.size()) _showPools({pools[m_boss].begin(), pools[m_boss].end()});
}

std::string ThemeActivityRewardFrame::_labelOf(const T_HolyBonusPoolData& reward) const {
    const bool isRelic = reward.RewardType == GoodsKind::Relic;
    return isRelic ? FormatText(GetTextInfo(Phrase::Lv), {1}) : RelicPoolsFrame::_labelOf(reward);
}

void ThemeActivityRewardFrame::ShowBonus(u8 boss) {
    const auto& bosses = StaticDB::GetThemeActivity(Theme_Bosses).bosses;
    std::vector<T_HolyBonusPoolData> all;
    for (u8 id : boss < bosses.size() ? bosses[boss].pools : std::vector<u8>())
        if (const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(id))
            for (const auto& [reward, entry] : pool->rewards) all.push_back(entry);
    std::ranges::stable_sort(all, std::greater(), [this](const auto& entry) { return _valueOf(entry); });
    std::vector<TypeResInfoBig> rewards;
    for (const auto& entry : all) rewards.push_back({entry.RewardType, entry.RewardID, entry.most});
    if (!rewards.empty())
        RewardViewFrame::m_pThis->Show(rewards, GetTextInfo(Phrase::WhatThereIsToWin),
                                       GetTextInfo(Phrase::YouCanWinThis));
}
