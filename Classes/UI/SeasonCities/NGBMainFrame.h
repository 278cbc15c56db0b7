#pragma once
#include "Classes/UI/SeasonCities/NGBFrame.h"

class D_Canvas;

// The main screen of the season battle: today's opponents of the player's alliance, the score, and the ways to fight.
class NGBMainFrame : public NGBFrame {
  public:
    static inline Single<NGBMainFrame> m_pThis;
    NGBMainFrame() : NGBFrame("NGBMainFrame.xml") {}
    void Show() override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh() override;
    void _showDays() override;
    bool _mayExchange() const override;
    void _fillSide(D_Canvas& panel, int side);
    void _EntranceAnimation(bool plays);
};
