#pragma once
#include "Classes/UI/Common/FormBase.h"

// Sells levels of the towers' season pass, and shows their rewards.
class TowerDefenseBuyLvFrame : public FormBase {
  public:
    static inline Single<TowerDefenseBuyLvFrame> m_pThis;
    TowerDefenseBuyLvFrame() : FormBase("TowerDefenseBuyLvFrame.xml", Frame_Centred) { m_closesAnimated = false; }

  private:
    void _initUI() override;
    void _initData() override;
    void _choose(int levels);  // levels: limited to what is sold
    void _refresh();
    int m_levels = 1;
};
