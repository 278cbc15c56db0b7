#pragma once
#include "Classes/UI/HeroRecruit/ChancesFrame.h"

enum E_HolyLotteryFrameType : int { HolyLottery_Credit = 9, HolyLottery_Scrolls = 10 };

// What the relics' lottery holds, and how likely it comes.
class HolyRewardInfoFrame : public ChancesFrame {
  public:
    static inline Single<HolyRewardInfoFrame> m_pThis;
    HolyRewardInfoFrame() : ChancesFrame("HolyRewardInfo.xml") {}
    using ChancesFrame::Show;
    void Show(E_HolyLotteryFrameType page);

  private:
    void _initUI() override;
    void _initData() override;
    void _showPools(int page);
    E_HolyLotteryFrameType m_page = HolyLottery_Credit;
};
