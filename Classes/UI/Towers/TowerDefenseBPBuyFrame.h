#pragma once
#include "Classes/UI/Common/FormBase.h"

// Sells the second track of the towers' season pass.
class TowerDefenseBPBuyFrame : public FormBase {
  public:
    static inline Single<TowerDefenseBPBuyFrame> m_pThis;
    TowerDefenseBPBuyFrame() : FormBase("TowerDefenseBPBuyFrame.xml", Frame_Centred) { m_closesAnimated = false; }

  private:
    void _initUI() override;
    void _initData() override;
    void _showPrice();
    void _buy();
};
