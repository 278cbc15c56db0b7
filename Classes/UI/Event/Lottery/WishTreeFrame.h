#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Event/EventEnd.h"
#include "Classes/UI/Event/Lottery/LotteryFrame.h"

// A tree with wishes on its ribbons. When the player shakes it, it sways and drops one wish. It closes when the event
// ends.
class WishTreeFrame : public LotteryFrame {
  public:
    static inline Single<WishTreeFrame> m_pThis;
    WishTreeFrame() : LotteryFrame("WishTree.xml", "FormCanvas.Time") {}
    void Grant(int ribbon, const TypeResInfoBig& wish);
    void Reflash() {  // while the tree sways, the new state waits until it stands still
        if (!m_isSwaying) LotteryFrame::Reflash();
    }

  private:
    Told _event() const override;
    void _update(float seconds) override;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showRibbons();
    void _showPrices();
    void _touchRibbon(int ribbon);
    void _shake();
    void _renew();
    void _send(D_Canvas& ribbon, const TypeResInfoBig& wish);
    bool _hasWishes() const;
    bool m_isSwaying = false;
    std::vector<int> m_flights;  // effects that carry the last wish to the letters
    EventEnd m_end;
};
