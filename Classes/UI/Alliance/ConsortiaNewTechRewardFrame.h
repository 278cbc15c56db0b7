/*
 * Declares a form whose list rows are pointers to reward entries owned elsewhere, so those entries
 * must outlive the rows. The binder calls _fill to draw a row.
 */
#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_ConsortiaTaskReward;

// Rewards for members who do many of the alliance's tasks.
class ConsortiaNewTechRewardFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewTechRewardFrame> m_pThis;
    ConsortiaNewTechRewardFrame() : FormBase2("ConsortiaNewTechRewardFrame.xml", Frame_Centred) {}

  private:
    using Reward = const T_ConsortiaTaskReward*;
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& cell, Reward reward);
    D_ListBox_Binder<Reward> m_rewards;
};
