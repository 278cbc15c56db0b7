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
    void _initData() override;
    void _open(int page);
    virtual std::vector<i32> _poolsOf(int page) const;
    virtual bool _keepsPlace() const { return true; }  // false: each visit begins at the list's top

  private:
    void _initUI() override;
    int m_page = HolyLottery_Credit;
};
