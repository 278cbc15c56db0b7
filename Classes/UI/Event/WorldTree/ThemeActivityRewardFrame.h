#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/UI/Relics/RelicPoolsFrame.h"

// What strikes at a guardian of the relics may bring, and what his full gauge does.
class ThemeActivityRewardFrame : public RelicPoolsFrame {
  public:
    static inline Single<ThemeActivityRewardFrame> m_pThis;
    ThemeActivityRewardFrame() : RelicPoolsFrame("ThemeActivityReward.xml") {
        _setTrait(Frame_Form | Frame_HoldsNotices, false);
    }
    void Show(u8 boss);
    void ShowBonus(u8 boss);

  private:
    void _initData() override;
    bool _isListed(const T_HolyBonusPoolData& reward) const override { return _valueOf(reward) >= 0; }
    std::string _labelOf(const T_HolyBonusPoolData& reward) const override;
    u8 m_boss = 0;
};
