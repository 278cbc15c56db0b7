#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "Classes/UI/Common/Cells/D_HeroCardItem.h"

// What a card does. Those of his own row he can also move and sell here.
class HeroCardInfoFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroCardInfoFrame> m_pThis;
    HeroCardInfoFrame() : AlertSimpleEmptyFrame("HeroCardInfoFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(u8 card, E_HeroCardKind kind);
    void ShowOwned(int place);  // of his hero cards, from 0
    static std::string Describe(u8 card, E_HeroCardKind kind);

  private:
    void _initUI() override;
    void _open();
    void _refresh();
    void _refreshBtn();
    void _turnTo(int place);
    void _move(int by);
    void _sell();

    u8 m_card = 0;
    E_HeroCardKind m_kind = Card_Hero;
    int m_place = -1;  // -1: not of his row
};
