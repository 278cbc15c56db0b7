#pragma once
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Pet/PetPage.h"

// Raises an ordinary pet by a level, for cards and crystal.
class HeroPetTrainUpgradeNormalSubFrame : public PetPage {
  public:
    static inline Single<HeroPetTrainUpgradeNormalSubFrame> m_pThis;
    HeroPetTrainUpgradeNormalSubFrame() : PetPage("HeroPetTrainUpgradeNormalSubFrame.xml") {}
    void Refresh(bool) override;

  private:
    void _initUI() override;
    void _fillCell(D_Canvas& row, const T_HeroProperty& data, D_HeroPropertyListBox::TextKind kind);
    void _upgrade();

    int m_nextHolderShare = 0;  // the share of its hero's attack that the pet gets at the next level
};
