#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "battle/EndlessEffect.h"

class D_Canvas;

// The cards of an award box fly out of its button, and turn. The battle pauses until a tap, or for a minute.
class TowerDefenseCardFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseCardFrame> m_pThis;
    TowerDefenseCardFrame() : FormBase2("TowerDefenseCardFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(const EffectCards& cards);

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _deal(D_Canvas& slot, int place);
    void _take();
    void _wait(float seconds);

    static constexpr int Slots = 5;
    EffectCards m_cards;
    bool m_isHeld = false;  // the battle is paused
    float m_patience = 0;
};
