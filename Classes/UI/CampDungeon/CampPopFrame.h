#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum E_CampPopFrameTab : int { CampPop_Buy, CampPop_Sell, CampPop_Reward };

// Sells spells that help once against the camps' boss, and shows the reward for the player's rank in the boss's season.
class CampPopFrame : public BaseFrame {
  public:
    static inline Single<CampPopFrame> m_pThis;
    CampPopFrame() : BaseFrame("CampPopNew.xml", Frame_Centred) {}
    virtual void Show(E_CampPopFrameTab tab, int buff);  // buff: the spell that the player has chosen; 0: none

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillOffers();
    void _fillHeld();
    void _buy();

    E_CampPopFrameTab m_tab = CampPop_Buy;
    int m_buff = 0;
};
