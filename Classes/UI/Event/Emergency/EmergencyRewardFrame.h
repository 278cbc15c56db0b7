#pragma once
#include "Classes/UI/HolyRelic/HolyRewardInfoFrame.h"

struct T_EmergencyItem;

// What the box of a boss may hold: for whoever has found him, and for those who have joined.
class EmergencyRewardFrame : public HolyRewardInfoFrame {
  public:
    static inline Single<EmergencyRewardFrame> m_pThis;
    using HolyRewardInfoFrame::Show;
    void Show(const T_EmergencyItem* item);

  private:
    void _setText() override;
    std::vector<i32> _poolsOf(int page) const override;
    int _valueOf(const T_HolyBonusPoolData& reward) const override;

    const T_EmergencyItem* m_item = nullptr;
};
