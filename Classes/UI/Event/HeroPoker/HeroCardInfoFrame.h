#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "Classes/UI/Common/Cells/D_HeroCardItem.h"

// What a hero card does. The player can also move and sell the cards of his own row here.
class HeroCardInfoFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroCardInfoFrame> m_pThis;
    HeroCardInfoFrame() : AlertSimpleEmptyFrame("HeroCardInfoFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(u8 card, E_HeroCardKind kind);
    void ShowOwned(int place);  // place in the player's row, from 0
    static std::string Describe(u8 card, E_HeroCardKind kind);

  private:
    void _initUI() override;
    void _open();
    void _refresh();
    void _refreshBtn();
    void _turnTo(int place);
    void _move(int by);
    void _sell();
    int _placeOfCard() const;

    u8 m_card = 0;
    E_HeroCardKind m_kind = Card_Hero;
    int m_place = -1;  // -1: not a card of the player's row
};
