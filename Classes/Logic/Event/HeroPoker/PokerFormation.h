#pragma once
#include "Classes/Logic/Event/HeroPoker/PokerCards.h"

class PokerBalatro;

constexpr size_t MostPlayed = 5;
using PokerIds = std::array<u8, MostPlayed>;  // in the order of the selection; 0: no further card

// Finds out which hand some cards make, and which of the cards score: a bit for each place.
class PokerFormation {
  public:
    ePokerCardFormation GetCardFormation(const PokerIds& ids, const PokerBalatro& rules, u8& scoring) const;

    void BoutStart() { *this = {}; }
    void SetRunLength(u8 length) { m_runLength = length ? length : 5; }
    void SetStraightGap(u8 gap) { m_straightGap = gap ? gap : 1; }
    void Count(ePokerCardFormation formation) { m_played.insert(formation); }
    bool WasPlayed(ePokerCardFormation formation) const { return m_played.contains(formation); }

  private:
    struct Tally;
    ePokerCardFormation _recognise(const Tally& tally, u8& scoring) const;
    ePokerCardFormation _findRun(const Tally& tally, u8& scoring) const;

    // m_runLength: cards of a flush or a straight; m_straightGap: between two points of a straight
    u8 m_runLength = 5, m_straightGap = 1;
    std::set<ePokerCardFormation> m_played;  // hands of this bout
};
