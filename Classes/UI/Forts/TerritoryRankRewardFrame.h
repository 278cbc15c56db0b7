#pragma once
#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rewards of each place in the War for the Forts, for members and for alliances.
class TerritoryRankRewardFrame : public FormBase {
  public:
    static inline Single<TerritoryRankRewardFrame> m_pThis;
    TerritoryRankRewardFrame() : FormBase("TerritoryRewardFrame.xml", Frame_Centred) {}
    using FormBase::Show;

  private:
    void _initUI() override;
    void _initData() override;
    void _setListType(int type);
    void _fill(D_Canvas& cell, const TerritoryReward* reward);
    D_ListBox_Binder<const TerritoryReward*> m_rewards;
    int m_type = -1;  // 0: rewards for members
};
