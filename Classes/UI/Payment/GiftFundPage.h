#pragma once
#include "Classes/UI/Payment/GiftPage.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct Fund;
struct T_FundInfo;
struct T_FundRewardInfo;

// The growth funds: each stage's gifts for everybody, and for buyers.
class GiftFundPage : public GiftPage {
  public:
    static inline Single<GiftFundPage> m_pThis;
    GiftFundPage() : GiftPage("GrowthFundCanvas", 0) {}
    void RefrshReward();  // after an answer about a fund

  private:
    void Init() override;
    void Fill() override;
    void _fillFund(D_Canvas& cell, int fund);
    void _select(int fund);
    bool _isReached(const Fund& fund, const T_FundRewardInfo& stage) const;
    void _fillStage(D_Canvas& row, const T_FundRewardInfo* stage);
    void _drawWay(D_Canvas& row, const T_FundRewardInfo& stage);
    void _claimPaid(int stage);
    void _buy();

    D_ListBox_Binder<int> m_funds;
    D_ListBox_Binder<const T_FundRewardInfo*> m_stages;
    int m_fund = 0, m_target = 0;  // the stage to reach next, or the last one
};
