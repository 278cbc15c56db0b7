#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "battle/EndlessEffect.h"

class D_Canvas;

// The lord has reached a new level: the player chooses one of several cards. With the privilege he may have other cards
// dealt. The battle pauses meanwhile.
class TowerDefenseBoxRewardFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseBoxRewardFrame> m_pThis;
    TowerDefenseBoxRewardFrame() : FormBase2("TowerDefenseBoxRewardFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(const EffectCards& cards);  // replaces the cards if the window is open already

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _deal();
    void _take(D_Canvas& slot, int place);

    static constexpr int Slots = 5;
    EffectCards m_cards;
    bool m_isHeld = false;  // the battle is paused
};
