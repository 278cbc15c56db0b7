#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_MiniGame_HeroCardCommon;
struct T_MiniGame_HeroCardElement;
struct T_MiniGame_HeroCardParttern;

// The book of hero card poker: the deck, the hands with their levels, and all hero cards.
class HeroCardKindFrame : public FormBase2 {
  public:
    static inline Single<HeroCardKindFrame> m_pThis;
    enum E_Tab { Tab_Deck = 1, Tab_Hands, Tab_Heroes };
    HeroCardKindFrame() : FormBase2("HeroCardKindFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(E_Tab tab);

  private:
    struct DeckCard {
        const T_MiniGame_HeroCardCommon* info;
        bool isInDeck;
        bool operator==(const DeckCard&) const = default;
    };
    using Hand = const T_MiniGame_HeroCardParttern*;
    using HeroCard = const T_MiniGame_HeroCardElement*;

    void _initUI() override;
    void _initData() override;
    void _tabClick(D_Control* tab);
    void _refresh(bool keepOffset);
    void _hear();

    void _refreshDeck();
    void _filterBy(int filter);
    void _fillFilter(D_Canvas& button, int filter);
    void _fillCard(D_Canvas& cell, const DeckCard& card);

    void _fillHand(D_Canvas& cell, Hand hand);
    void _upgrade(Hand hand);
    void _fillHero(D_Canvas& cell, HeroCard card);

    int m_tab = Tab_Deck;
    int m_filter = 0;  // 0: all cards; otherwise a card's value, or its suit times 100
    D_ListBox_Binder<int> m_filters;
    D_ListBox_Binder<DeckCard> m_deck;
    D_ListBox_Binder<Hand> m_hands;
    D_ListBox_Binder<HeroCard> m_heroes;
    std::map<u8, int> m_upgraded;  // for hands that were just improved: the level before
    bool m_isRaising = false;      // a hand's level is being raised: until the answer the shown price is out of date
};
