#include "Classes/UI/Smithy/EquipRewardFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"

void EquipRewardFrame::Show(bool gold, bool animated) {
    m_gold = gold;
    RelicPoolsFrame::Show(animated);
}

void EquipRewardFrame::_initUI() {
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) {
        _showPools(tab->getTag() ? StaticDB::GetGoldEquipList() : StaticDB::GetSilverEquipList());
    });
}

void EquipRewardFrame::_initData() { _triggerTabClick("#CanvasTabs", m_gold); }

int EquipRewardFrame::_valueOf(const T_HolyBonusPoolData& reward) const { return reward.ID; }
