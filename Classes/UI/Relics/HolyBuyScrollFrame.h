#pragma once
#include "Classes/UI/Common/FormBase.h"

// The ways to get more scrolls for the relics' lottery.
class HolyBuyScrollFrame : public FormBase {
  public:
    static inline Single<HolyBuyScrollFrame> m_pThis;
    HolyBuyScrollFrame() : FormBase("HolyBuyScroll.xml", Frame_Centred | Frame_Still) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _leave(int shop);
};
