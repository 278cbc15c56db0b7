#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// Equipment for one of the hero's slots: all pieces that fit and that no hero wears, the best first.
class HeroEquipWearFrame : public FormBase {
  public:
    static inline Single<HeroEquipWearFrame> m_pThis;
    HeroEquipWearFrame() : FormBase("HeroEquipWearFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(int slot, Hero* hero);

  private:
    void _initUI() override;
    void _initData() override;
    void _fillPiece(D_Canvas& cell, int id);
    bool _inspect(int id);
    void _wear(int id);

    int m_slot = 1;
    Hero* m_hero = nullptr;
    D_ListBox_Binder<int> m_pieces;
};
