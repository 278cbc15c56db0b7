#pragma once
#include "Classes/UI/Relics/HolyRewardInfoFrame.h"

struct T_EmergencyItem;

// What the box of a boss of the night alarm may hold: for the player who found the boss, and for those who joined.
class EmergencyRewardFrame : public HolyRewardInfoFrame {
  public:
    static inline Single<EmergencyRewardFrame> m_pThis;
    using HolyRewardInfoFrame::Show;
    void Show(const T_EmergencyItem* item);

  private:
    void _initData() override { _open(HolyLottery_Credit); }
    void _setText() override;
    std::vector<i32> _poolsOf(int page) const override;
    int _valueOf(const T_HolyBonusPoolData& reward) const override;
    bool _keepsPlace() const override { return false; }

    const T_EmergencyItem* m_item = nullptr;
};
