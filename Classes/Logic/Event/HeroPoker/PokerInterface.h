#pragma once
#include "Classes/Logic/Event/HeroPoker/PokerBalatro.h"
#include "Classes/Logic/Tools/Single.h"

struct MsgHeroPokerGame;

// The client's side of hero card poker: its rules, kept in step with what the server tells. A card that has left the
// hand between two records was played or discarded, a new card was dealt.
class PokerInterface : public PokerBalatro {
  public:
    static inline Single<PokerInterface> m_This;
    PokerInterface();

    void StartGame(u32 seed);  // 0: keeps the present seed
    void StartBout();          // with everything that has already happened in the bout
    void LoadLibrary();
    void LoadHeroCards();
    void LoadCash();
    void Move(bool isDiscard);
    void BuyHeroCard();

  private:
    static PokerIds _gone();  // the cards that have left the hand
};
