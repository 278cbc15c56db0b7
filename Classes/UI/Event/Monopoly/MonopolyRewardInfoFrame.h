#pragma once
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/UI/Relics/PageTabs.h"
#include "Classes/UI/Relics/RelicPoolsFrame.h"

// The relics that dumplings draw.
class MonopolyRewardInfoFrame : public RelicPoolsFrame {
  public:
    static inline Single<MonopolyRewardInfoFrame> m_pThis;
    MonopolyRewardInfoFrame() : RelicPoolsFrame("MonopolyRewardInfo.xml") {}

  private:
    void _initData() override {
        _showPools(StaticDB::GetMonopolyConfig().HolySpirit);
        if (D_Control* tab = GetControl(PageTabs[0])) MarkPageTab(*this, tab->getTag(), PoolTabs);
    }
};
