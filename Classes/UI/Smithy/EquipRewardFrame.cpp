#include "Classes/UI/Smithy/EquipRewardFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"

void EquipRewardFrame::Show(bool gold, bool animated) {
    m_gold = gold;
    ChancesFrame::Show(animated);
}

void EquipRewardFrame::_initUI() {
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { _showBox(tab->getTag()); });
}

void EquipRewardFrame::_initData() { _triggerTabClick("#CanvasTabs", m_gold); }

void EquipRewardFrame::_showBox(bool gold) {
    std::vector<Group> groups;
    for (i32 type : gold ? StaticDB::GetGoldEquipList() : StaticDB::GetSilverEquipList()) {
        const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(u16(type));
        if (!pool) continue;
        Group& group = groups.emplace_back(Group{pool->RuleWeight / 100.0, {}});
        std::vector<T_HolyBonusPoolData> rewards;
        for (const auto& [id, reward] : pool->rewards) rewards.push_back(reward);
        std::ranges::sort(rewards, std::greater(), &T_HolyBonusPoolData::ID);
        for (const T_HolyBonusPoolData& reward : rewards)
            group.rewards.push_back(
                {D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData({reward.RewardType, reward.RewardID, 1}),
                 _amountOf(reward)});
    }
    _showGroups(groups);
}
