#include "Classes/UI/Smithy/EquipRewardFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"

void EquipRewardFrame::_setText() {
    TextId("#PageCanvs1.Text", 160414);
    TextId("#PageCanvs2.Text", 160415);
}

std::vector<i32> EquipRewardFrame::_poolsOf(int page) const {
    return page == HolyLottery_Scrolls ? StaticDB::GetGoldEquipList() : StaticDB::GetSilverEquipList();
}

int EquipRewardFrame::_valueOf(const T_HolyBonusPoolData& reward) const { return reward.ID; }
