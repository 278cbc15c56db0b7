#pragma once
#include "Classes/UI/Common/FormBase2.h"

// The attributes of a tower hero, and the effects of his talents.
class TowerDefenseDetailsAdditionFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseDetailsAdditionFrame> m_pThis;
    TowerDefenseDetailsAdditionFrame() : FormBase2("TowerDefenseDetailsAdditionFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int hero);

  private:
    void _initData() override;
    int m_hero = 0;
};
