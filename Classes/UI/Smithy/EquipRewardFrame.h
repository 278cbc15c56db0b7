#pragma once
#include "Classes/UI/HeroRecruit/ChancesFrame.h"

// The contents of the smithy's chests, with their chances.
class EquipRewardFrame : public ChancesFrame {
  public:
    static inline Single<EquipRewardFrame> m_pThis;
    EquipRewardFrame() : ChancesFrame("EquipRewardFrame.xml") {}
    using ChancesFrame::Show;
    void Show(bool gold, bool animated = true);

  private:
    void _initUI() override;
    void _initData() override;
    void _showBox(bool gold);
    bool m_gold = false;
};
