#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum E_CampPopFrameTab : int { CampPop_Buy, CampPop_Sell, CampPop_Reward };

// Spells that help once against the camps' boss, and what a rank in his season has brought.
class CampPopFrame : public BaseFrame {
  public:
    static inline Single<CampPopFrame> m_pThis;
    CampPopFrame() : BaseFrame("CampPopNew.xml", Frame_Centred) {}
    virtual void Show(E_CampPopFrameTab tab, int buff);  // buff: the one that is held; 0: none is chosen

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _fillOffers();
    void _fillHeld();
    void _buy();

    E_CampPopFrameTab m_tab = CampPop_Buy;
    int m_buff = 0;
};
