#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Event/Lottery/LotteryFrame.h"

// A tree with wishes on its ribbons. Shaken, it sways and lets one of them go.
class WishTreeFrame : public LotteryFrame {
  public:
    static inline Single<WishTreeFrame> m_pThis;
    WishTreeFrame() : LotteryFrame("WishTree.xml", "FormCanvas.Time") {}
    void Grant(int ribbon, const TypeResInfoBig& wish);
    void Reflash() {  // a swaying tree shows it when it stands still
        if (!m_isSwaying) LotteryFrame::Reflash();
    }

  private:
    Told _event() const override;
    void _initUI() override;
    void _initData() override;
    void _showRibbons();
    void _showPrices();
    void _touchRibbon(int ribbon);
    void _shake();
    void _renew();
    bool _hasWishes() const;
    bool m_isSwaying = false;
};
