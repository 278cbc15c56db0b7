#include "Classes/UI/Reward/SignRewardInfoFrame.h"

#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/SignHandler.h"

void SignRewardInfoFrame::Show(int day) {
    m_day = day;
    Show(true);
}

void SignRewardInfoFrame::_setText() {
    constexpr int WhatItIs = 42063;
    FormBase::_setText();
    TextId("TitleLabel", WhatItIs);
}

void SignRewardInfoFrame::_initData() {
    constexpr u16 Item = 5;
    FormBase::_initData();
    std::vector<TypeResInfoBig> rewards;
    for (const ItemInfo& item : GetMainPlayer()->GetSignInfo().rewards()[m_day].List())
        rewards.push_back({Item, item.id, item.count});
    Rewards("#ListBoxItem", rewards, {.gap = 12, .centred = true});
}
