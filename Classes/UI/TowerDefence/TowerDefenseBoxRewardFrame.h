#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "battle/EndlessEffect.h"

class D_Canvas;

// The lord has risen: one of some cards can be taken. Those with the privilege may have others dealt. The battle stands
// still meanwhile.
class TowerDefenseBoxRewardFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseBoxRewardFrame> m_pThis;
    TowerDefenseBoxRewardFrame() : FormBase2("TowerDefenseBoxRewardFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(const EffectCards& cards);  // others, when it is on screen already

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _deal();
    void _take(D_Canvas& slot, int place);

    static constexpr int Slots = 5;
    EffectCards m_cards;
    bool m_isHeld = false;  // the battle
};
