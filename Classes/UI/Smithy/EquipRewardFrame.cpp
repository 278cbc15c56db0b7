/*
 * Supplies the smithy's captions, reward pools and reward values to the inherited window; the page
 * HolyLottery_Scrolls stands for gold, and any other page gets the silver pools.
 */
#include "Classes/UI/Smithy/EquipRewardFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"

void EquipRewardFrame::_setText() {
    constexpr int Silver = 160414, Gold = 160415, Contents = 933243;
    TextId("#PageCanvs1.Text", Silver);
    TextId("#PageCanvs2.Text", Gold);
    if (GetControl("#Caption")) TextId("#Caption", Contents);
}

std::vector<i32> EquipRewardFrame::_poolsOf(int page) const {
    return page == HolyLottery_Scrolls ? StaticDB::GetGoldEquipList() : StaticDB::GetSilverEquipList();
}

int EquipRewardFrame::_valueOf(const T_HolyBonusPoolData& reward) const { return reward.ID; }
