#pragma once
#include "Classes/Net/NetCenter/SavingBankHandler.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The levels of the saving bank and what each brings; the player's level is marked.
class AlertSavingBankFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<AlertSavingBankFrame> m_pThis;
    AlertSavingBankFrame() : AlertSimpleEmptyFrame("AlertSavingBankFrame.xml") {}
    void Show(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& cell, const SavingRewardInfo& level);
    D_ListBox_Binder<SavingRewardInfo> m_levels;
};
