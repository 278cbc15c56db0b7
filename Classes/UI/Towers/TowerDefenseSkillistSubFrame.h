#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_TDEffectInfo;

// The effects that a battle of the Towers of the pass can bring, and the heroes whom they awaken.
class TowerDefenseSkillistSubFrame : public BaseSubFrame {
  public:
    static inline Single<TowerDefenseSkillistSubFrame> m_pThis;
    TowerDefenseSkillistSubFrame() : BaseSubFrame("TowerDefenseSkillListSubFrame.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
    void _fillCell(D_Canvas& cell, const T_TDEffectInfo* skill);
    bool _clickCell(D_Canvas& cell, const T_TDEffectInfo* skill);
    D_ListBox_Binder<const T_TDEffectInfo*> m_skills;
};
