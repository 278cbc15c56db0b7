#pragma once
#include "Classes/UI/Common/FormBase.h"

// Raises a tower hero by one level, with the experience that all tower heroes share.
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
