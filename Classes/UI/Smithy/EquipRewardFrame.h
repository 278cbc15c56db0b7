#pragma once
#include "Classes/UI/Relics/RelicPoolsFrame.h"

// The contents of the smithy's chests, with their chances.
class EquipRewardFrame : public RelicPoolsFrame {
  public:
    static inline Single<EquipRewardFrame> m_pThis;
    EquipRewardFrame() : RelicPoolsFrame("EquipRewardFrame.xml") {}
    using RelicPoolsFrame::Show;
    void Show(bool gold, bool animated = true);

  private:
    void _initUI() override;
    void _initData() override;
    int _valueOf(const T_HolyBonusPoolData& reward) const override;
    bool m_gold = false;
};
