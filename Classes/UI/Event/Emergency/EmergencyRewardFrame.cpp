/*
 * Fills the two reward pages of its base class from one boss grade's item; without an item they
 * stay empty.
 */
#include "Classes/UI/Event/Emergency/EmergencyRewardFrame.h"

#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/UI/Common/WriteTexts.h"

void EmergencyRewardFrame::Show(const T_EmergencyItem* item) {
    // Lists already built belong to the former item, so they are emptied only when another is
    // given.
    if (std::exchange(m_item, item) != item) _emptyLists();
    HolyRewardInfoFrame::Show(true);
}

void EmergencyRewardFrame::_setText() {
    enum { Helping = 193024, Beating };
    WriteTexts(*this, {{"#CanvasTabs.Tab1.Text", Helping},
                       {"#CanvasTabs.Tab2.Text", Beating},
                       {"#PageCanvs1.Text", Helping},
                       {"#PageCanvs2.Text", Beating}});
}

std::vector<i32> EmergencyRewardFrame::_poolsOf(int page) const {
    if (!m_item) return {};
    // The Scrolls page takes Reward2; every other page number gets Reward1.
    const auto& pools = page == HolyLottery_Scrolls ? m_item->Reward2 : m_item->Reward1;
    return {pools.begin(), pools.end()};
}

int EmergencyRewardFrame::_valueOf(const T_HolyBonusPoolData& reward) const { return reward.ID; }
