#pragma once
#include "Classes/UI/Battle/HeroGains.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The exp that each hero got in a battle.
class BattleReportHeroExpFrame : public FormBase2 {
  public:
    static inline Single<BattleReportHeroExpFrame> m_pThis;
    BattleReportHeroExpFrame() : FormBase2("BattleReportHeroExpFrame.xml", Frame_Centred) {}
    void SetFillData(HeroGains gains) { m_gains = std::move(gains); }  // call it before Show

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& cell, Hero* hero) { m_gains.FillRow(cell, hero); }
    HeroGains m_gains;
    D_ListBox_Binder<Hero*> m_list;
};
