#pragma once
#include "Classes/UI/Common/FormBase.h"

// Opens during a battle of the Towers of the pass: the heroes with the stars that they have gained, and the chosen
// effects.
class TowerDefenseHeroInfoFrame : public FormBase {
  public:
    static inline Single<TowerDefenseHeroInfoFrame> m_pThis;
    explicit TowerDefenseHeroInfoFrame(std::string layout = "TowerDefenseHeroInfoFrame.xml")
        : FormBase(std::move(layout), Frame_Centred | Frame_ShadeCloses | Frame_Refreshes) {}

  protected:
    void _beginData() override;
};
