/*
 * Shows a list of rewards handed over by the caller, one item cell for each, and replaces the list
 * of the last call.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmRewardFrame.h"

#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

void InfinityRealmRewardFrame::_initUI() {
    Click("#BtnClose", [this] { Close(false); });
    m_rewards.Bind(this, "#ListBoxItems", &InfinityRealmRewardFrame::_fill);
}

void InfinityRealmRewardFrame::Show(std::vector<TypeResInfoBig> rewards) {
    // The bool picks the inherited overload, which opens the window.
    Show(true);
    m_rewards.HighlightItemCell(-1);
    m_rewards.BindItemDatas(rewards);
}

void InfinityRealmRewardFrame::_fill(D_Canvas& cell, const TypeResInfoBig& reward) {
    cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetTypeResInfoBig(reward);
}
