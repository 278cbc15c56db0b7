#pragma once
#include "Classes/UI/Common/FormBase.h"

// A hero of the newer tower defence learns from the common experience: one level at a time.
class TowerDefenseHeroUpgradeFrame : public FormBase {
  public:
    static inline Single<TowerDefenseHeroUpgradeFrame> m_pThis;
    TowerDefenseHeroUpgradeFrame() : FormBase("TowerDefenseHeroUpgradeFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(int hero);

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshMain();
    int m_hero = 0;
};
