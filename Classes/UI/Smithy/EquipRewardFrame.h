/*
 * Adapts the relics' reward window to the smithy: the gold flag picks the page to show, and the
 * overrides supply its texts, pools and values.
 */
#pragma once
#include "Classes/UI/Relics/HolyRewardInfoFrame.h"

// The contents of the smithy's chests, with their chances.
class EquipRewardFrame : public HolyRewardInfoFrame {
  public:
    static inline Single<EquipRewardFrame> m_pThis;
    void Show(bool gold) { HolyRewardInfoFrame::Show(gold ? HolyLottery_Scrolls : HolyLottery_Credit); }

  private:
    void _setText() override;
    std::vector<i32> _poolsOf(int page) const override;
    int _valueOf(const T_HolyBonusPoolData& reward) const override;
    bool _keepsPlace() const override { return false; }
};
