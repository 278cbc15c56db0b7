#pragma once
#include "Classes/UI/Common/FormBase.h"

// Sells levels of the towers' pass, and shows what they bring.
class TowerDefenseBuyLvFrame : public FormBase {
  public:
    static inline Single<TowerDefenseBuyLvFrame> m_pThis;
    TowerDefenseBuyLvFrame() : FormBase("TowerDefenseBuyLvFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _choose(int levels);  // as many as are sold
    void _refresh();
    int m_levels = 1;
};
