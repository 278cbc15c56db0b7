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

  protected:
    virtual std::vector<u16> _poolsOf(int page) const;              // each with a chance of its own
    virtual int _valueOf(const T_HolyBonusPoolData& reward) const;  // the highest comes first

  private:
    void _initUI() override;
    void _initData() override;
    void _showPools(int page);
    E_HolyLotteryFrameType m_page = HolyLottery_Credit;
};
