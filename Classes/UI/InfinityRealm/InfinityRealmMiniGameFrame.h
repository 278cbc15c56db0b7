#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Twelve boxes lie under cards. The user turns them until three are equal.
class InfinityRealmMiniGameFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmMiniGameFrame> m_pThis;
    InfinityRealmMiniGameFrame() : FormBase2("InfinityRealmMiniGameFrame.xml", Frame_Centred) {}
    void FlopEffects(int card, int box);  // the server has turned it
    void BeginAnew();                     // all was told anew: an answer may have been lost
    bool IsTurning() const { return m_turning > 0; }

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _cardClick(int card);
    void _checkFinish();
    void _delayCloseCallback();

    bool m_isOver = false;
    int m_turning = 0;  // cards that he has tapped and the server hasn't turned yet
};
