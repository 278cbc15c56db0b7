#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_MultiPveReward;

// All rewards that the cards of a Battle for two can bring.
class MultiPveRewardFrame : public FormBase {
  public:
    static inline Single<MultiPveRewardFrame> m_pThis;
    MultiPveRewardFrame() : FormBase("MultiPveReward.xml", Frame_Centred | Frame_Mutex) {}
    static bool Shows(const T_MultiPveReward& reward);  // false for kinds that are never listed

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _fill(D_Canvas& cell, int place);
    D_ListBox_Binder<int> m_rewards;  // places in the table
};
