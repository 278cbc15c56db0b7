#pragma once
#include "Classes/Net/NetCenter/HeroPokerHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"

// The result of a fight against a boss, or of a whole game of hero card poker.
class HeroCardResultFrame : public BaseFrame2 {
  public:
    static inline Single<HeroCardResultFrame> m_pThis;
    HeroCardResultFrame() : BaseFrame2("HeroCardResultFrame.xml", Frame_Centred) {}
    using BaseFrame2::Show;
    void Show(E_HeroPokerEnd end, const MsgHeroPokerSettlement& settlement, std::function<void()> onClose);
    bool KeyBackClick() override { return bool(m_onClose); }  // a boss's reward can't be missed

  private:
    void _initUI() override;

    std::function<void()> m_onClose;  // called only when the player closes the window
};
