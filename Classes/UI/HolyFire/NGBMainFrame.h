#pragma once
#include "Classes/UI/HolyFire/NGBFrame.h"

class D_Canvas;

// The hub of the alliances' season: whom his alliance meets today, how they stand, and what he can do about it.
class NGBMainFrame : public NGBFrame {
  public:
    static inline Single<NGBMainFrame> m_pThis;
    NGBMainFrame() : NGBFrame("NGBMainFrame.xml") {}
    void Show() override;

  private:
    void _initUI() override;
    void _refresh() override;
    void _fillSide(D_Canvas& panel, int side);
    void _EntranceAnimation();
};
