#pragma once
#include "Classes/Logic/Event/HeroPoker/PokerBalatro.h"

// What hero cards see of one move, and what they do about it. Chips are counted in hundredths meanwhile.
class PokerHeroAgent {
  public:
    using Cards = std::vector<const Poker_PokerCard*>;
    explicit PokerHeroAgent(PokerBalatro& rules) : m_rules(rules) {}

    void CallHeroCard(Poker_HeroCard& card, E_Poker_Condition timing);
    void CallFunctions(const T_Poker_Function& effect);  // without checking its condition
    void SeeHand();                                      // fills `held` with the cards that stay in hand
    bool Scores(size_t place) const { return scoring >> place & 1; }

    ePokerCardFormation formation{};
    bool isFirstOfItsKind = true;  // the first hand of this kind in the bout
    Poker_CardFormation values;
    u8 scoring = 0;
    std::optional<Cards> played;  // the cards that were played or discarded
    Cards held;
    const Poker_PokerCard* current = nullptr;

  private:
    bool _holds(const T_Poker_CardCondition& condition);
    bool _chance(int in);
    bool _hasSuit(const Poker_PokerCard& card, const Poker_CardCondition& suits) const;
    bool _coversSuits(const Poker_CardCondition& suits) const;
    bool _scoresFace() const;
    int _faces() const;
    void _redraw(int index);

    PokerBalatro& m_rules;
    Poker_HeroCard* m_card = nullptr;
};
