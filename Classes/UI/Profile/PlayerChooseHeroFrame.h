#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// Chooses up to six heroes for the player's card, in order.
class PlayerChooseHeroFrame : public FormBase {
  public:
    static inline Single<PlayerChooseHeroFrame> m_pThis;
    PlayerChooseHeroFrame() : FormBase("PlayerChooseHeroFrameNew.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _fillHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);
    void _confirm();

    D_ListBox_Binder<Hero*> m_heroes;
    std::vector<int> m_chosen;  // ids of heroes
};
