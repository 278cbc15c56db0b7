#pragma once
#include "Classes/UI/Common/FormBase2.h"

// A mini-game of the infinity realm: twelve boxes lie under cards, and the player turns cards until three boxes are
// equal.
class InfinityRealmMiniGameFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmMiniGameFrame> m_pThis;
    InfinityRealmMiniGameFrame() : FormBase2("InfinityRealmMiniGameFrame.xml", Frame_Centred) {}
    void FlopEffects(int card, int box);  // the server has turned the card
    void BeginAnew();                     // after all data came anew, because an answer may have been lost
    bool IsTurning() const { return m_turning > 0; }

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _cardClick(int card);
    void _checkFinish();
    void _delayCloseCallback();

    bool m_isOver = false;
    int m_turning = 0;  // cards that the player has tapped and that don't show their boxes yet
};
