/*
 * Lists what the places in the ranking earn, with one list for members and one for alliances. A
 * tab click passes its tag to _setListType, which binds the matching list and fills it; _fill then
 * draws a row and reads m_type to choose the title.
 */
#include "Classes/UI/Forts/TerritoryRankRewardFrame.h"

#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "uitoolkit/PartAt.h"

constexpr const char *OfMembers = "#ListReward", *OfAlliances = "#ListallianceReward";

void TerritoryRankRewardFrame::_initUI() {
    _bindTabClick("#TabList", [this](D_Control* tab) { _setListType(tab->getTag()); });
}

void TerritoryRankRewardFrame::_initData() {
    // Lets the first click pass the check for a repeated type.
    m_type = -1;
    _triggerTabClick("#TabList", 0);
}

void TerritoryRankRewardFrame::_setListType(int type) {
    if (type == m_type) return;
    m_type = type;
    Visible({{OfMembers, !type}, {OfAlliances, type}});
    m_rewards.Bind(this, type ? OfAlliances : OfMembers, &TerritoryRankRewardFrame::_fill);
    std::vector<const TerritoryReward*> rewards;
    // Bound by reference because the address outlives the loop.
    for (const auto& [key, reward] : StaticDB::GetTerritoryRewards(type)) rewards.push_back(&reward);
    m_rewards.BindItemDatas(rewards);
}

void TerritoryRankRewardFrame::_fill(D_Canvas& cell, const TerritoryReward* reward) {
    constexpr int Alliances = 101036, Members = 101037;
    constexpr u16 AllianceWealth = 25;
    const std::string ranks =
        reward->from == reward->to ? std::to_string(reward->to) : FormatText("%d-%d", {reward->from, reward->to});
    cell.TextId("LabelTitle", m_type ? Alliances : Members, ranks);
    std::vector<TypeResInfoBig> rewards = reward->rewards;
    // One reward in the alliance list makes two with the added entry, whose part then has index 1;
    // so it stays within the five drawn.
    const bool paysWealth = m_type && rewards.size() < 2;
    if (paysWealth) rewards.push_back({AllianceWealth, 0, -1});  // without a number
    cell.Rewards("ItemNodeList", FirstOf(rewards, 5));
    if (paysWealth)
        ItemIn(*PartAt<D_Canvas>(cell.Get<D_Canvas>("ItemNodeList"), rewards.size() - 1)).SetClickEnabled(false);
}
