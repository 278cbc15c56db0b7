#pragma once
#include "Classes/Logic/Event/HeroPoker/PokerFormation.h"
#include "battle/KqRandom.h"

// The rules of one game of hero card poker: bouts against bosses, in which cards are dealt, discarded and played, while
// hero cards change what counts. The same seed and the same moves give the same game at client and server.
class PokerBalatro {
  public:
    explicit PokerBalatro(const PokerCardCondition& conditions) : m_conditions(conditions) {}

    // ---- a game
    void SetRandomSeed(u32 seed) { m_random.randomize(m_seed = seed); }
    u32 GetRandomSeed() const { return m_seed; }
    void GameStart();
    void ClsPokerLibrary() { m_library.clear(); }
    void SetPokerLibrary(const Poker_PokerCard& card) { m_library.push_back(card); }
    void SetBaseNum(u8 slots, u8 plays, u8 discards);
    void SetCash(i32 cash) { m_cash = cash; }

    // ---- a bout. A boss's effects are set before, and switched on when the bout starts.
    void SetBossEffect(u8 function, i16 parameter) { m_bossEffects.push_back({0, 0, function, parameter}); }
    void BoutStart(i16 key, i64 target);
    void BoutEnd();
    void DealPokerCard(const std::vector<u8>& ids);
    void SetForgoCardList(const std::vector<u8>& ids);
    void SetPlayCardList(const std::vector<u8>& ids);
    void SetGameInfo(int plays, int discards);
    void ForgoPokerCard(const PokerIds& ids);
    bool PlayPokerCard_C(const PokerIds& ids);  // without a score, which the server has counted
    bool PlayPokerCard(const PokerIds& ids, const std::function<Poker_CardFormation(ePokerCardFormation)>& valuesOf);

    // ---- hero cards, from left to right
    const std::vector<Poker_HeroCard>& GetHeroCard() const { return m_heroCards; }
    void ClsHeroCard() { m_heroCards.clear(); }
    void SetHeroCard(const Poker_HeroCard& card) { m_heroCards.push_back(card); }
    bool BuyHeroCard(const Poker_HeroCard& card);  // false: all places are taken
    bool AdjustHeroCard(size_t one, size_t other);
    bool SellHeroCard(size_t index);
    void PopDestroyedHeroCards();

    // ---- the state of the game
    ePokerCardFormation TestCardFormation(const std::vector<u8>& ids, u8& scoring) const;
    const Poker_PokerCard* GetPokerCard(u8 id) const;  // null: the card isn't in hand
    i16 GetPublicBuffer(E_PokerRule rule) const { return m_rules.GetPublicData(rule); }
    const std::set<u8>& GetHand() const { return m_hand; }
    const std::set<u8>& GetDrawPile() const { return m_drawPile; }
    const std::vector<u8>& GetForgone() const { return m_forgone; }
    const std::vector<u8>& GetPlayed() const { return m_played; }
    int PlaysLeft() const { return m_playsLeft; }
    int DiscardsLeft() const { return m_discardsLeft; }
    i64 Target() const { return m_target; }
    i64 Score() const { return m_score; }   // of the present bout
    i64 Chips() const { return m_chips; }   // of the last hand, in hundredths
    double Mult() const { return m_mult; }  // multiplier of the last hand, as a whole number
    int Bonus() const { return m_bonus; }   // money that hero cards have earned in the bout

  private:
    friend class PokerHeroAgent;
    void _boutReset();
    void _run(class PokerHeroAgent& agent, E_Poker_Condition timing);
    void _leaveHand(const PokerIds& ids, std::vector<u8>& to);

    const PokerCardCondition& m_conditions;
    u32 m_seed = 0;
    KqRandom m_random;
    PokerFormation m_formation;
    PokerBuffer m_rules;
    std::vector<Poker_PokerCard> m_library;
    std::map<u8, Poker_PokerCard> m_cards;  // cards of this bout, by id
    std::set<u8> m_drawPile, m_hand;
    std::vector<u8> m_forgone, m_played;
    std::vector<Poker_HeroCard> m_heroCards;
    std::vector<T_Poker_Function> m_bossEffects;
    u8 m_slots = 5, m_basePlays = 6, m_baseDiscards = 4;
    int m_boutPlays = 6, m_boutDiscards = 4, m_bonusPlays = 0, m_bonusDiscards = 0;
    int m_playsLeft = 0, m_discardsLeft = 0, m_bonus = 0;
    i32 m_cash = 0;
    i64 m_target = 0, m_score = 0, m_chips = 0;
    double m_mult = 0;
};
