#pragma once
#include "Classes/UI/Common/FormBase.h"

// An alliance's rewards for the days that it has won in the season battle.
class NGBRewardFrame : public FormBase {
  public:
    static inline Single<NGBRewardFrame> m_pThis;
    NGBRewardFrame() : FormBase("NGBRewardFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _setRewardType(int division);
};
