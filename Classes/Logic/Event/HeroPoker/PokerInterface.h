#pragma once
#include "Classes/Logic/Event/HeroPoker/PokerBalatro.h"
#include "Classes/Logic/Tools/Single.h"

struct MsgHeroPokerGame;

// The client's rules, kept in step with what the server tells of the game: what has left the hand between two records
// was played or discarded, what is new in it was dealt.
class PokerInterface : public PokerBalatro {
  public:
    static inline Single<PokerInterface> m_This;
    PokerInterface();

    void StartGame(u32 seed);  // 0: the seed stays
    void StartBout();          // with all that has happened in it
    void LoadLibrary();
    void LoadHeroCards();
    void LoadCash();
    void Move(bool isDiscard);
    void BuyHeroCard();

  private:
    static PokerIds _gone();  // from the hand
};
