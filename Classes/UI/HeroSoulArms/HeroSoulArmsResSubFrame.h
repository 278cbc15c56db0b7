#pragma once
#include "Classes/UI/Hero/HeroExpUpgradeSubFrame.h"

// The points that raise soul arms: the player makes them from heroes' experience items.
class HeroSoulArmsResSubFrame : public HeroExpUpgradeSubFrame {
  public:
    static inline Single<HeroSoulArmsResSubFrame> m_pThis;
    HeroSoulArmsResSubFrame();

  private:
    bool _hasEater() const override { return true; }
    std::vector<HeroFood> _getFoods() override;
    i64 _calcNeedExpToMaxLevel() override;
    void _showExp(int add) override;
    void _refreshProperties(bool) override;
    void _playTargetEffect(u16 effect) override;
};
