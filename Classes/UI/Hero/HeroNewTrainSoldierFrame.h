#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

struct T_SoldierInfo;

// The kinds of soldiers with their levels, and the kind that is being improved.
class HeroNewTrainSoldierFrame : public BaseSubFrame {
  public:
    static inline Single<HeroNewTrainSoldierFrame> m_pThis;
    HeroNewTrainSoldierFrame() : BaseSubFrame("HeroNewTrainSoldierFrame.xml") {}
    using BaseSubFrame::Refresh;
    void Refresh(bool keep) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _fillSoldier(D_Canvas& cell, const T_SoldierInfo& soldier);
    void _placeSpeedUp();
    void _updateSecond(float);

    std::map<int, D_Canvas*> m_cells;  // by the soldiers' kind
    std::set<int> m_locked;            // kinds that were shown as locked last: those that are open now light up
};
