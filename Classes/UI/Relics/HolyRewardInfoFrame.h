#pragma once
#include "Classes/UI/Relics/RelicPoolsFrame.h"

enum E_HolyLotteryFrameType : int { HolyLottery_Credit = 9, HolyLottery_Scrolls = 10 };

// The prizes of the relics' lottery, and their chances.
class HolyRewardInfoFrame : public RelicPoolsFrame {
  public:
    static inline Single<HolyRewardInfoFrame> m_pThis;
    HolyRewardInfoFrame() : RelicPoolsFrame("HolyRewardInfo.xml") {}
    using RelicPoolsFrame::Show;
    void Show(E_HolyLotteryFrameType page);

  protected:
    virtual std::vector<i32> _poolsOf(int page) const;

  private:
    void _initUI() override;
    void _initData() override;
    void _open(int page);
    E_HolyLotteryFrameType m_page = HolyLottery_Credit;
};
