#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Opens during a battle of the Towers of the pass: the heroes with the stars that they have gained, and the chosen
// effects.
class TowerDefenseHeroInfoFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseHeroInfoFrame> m_pThis;
    explicit TowerDefenseHeroInfoFrame(std::string layout = "TowerDefenseHeroInfoFrame.xml")
        : FormBase2(std::move(layout), Frame_Centred) {}

  protected:
    void _beginData() override;
};
