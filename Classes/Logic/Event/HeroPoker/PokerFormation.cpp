/*
 * Names the hand that up to five selected cards make and marks the cards that score.
 * GetCardFormation looks the ids up in hand, enters the cards in a Tally and lets _recognise
 * compare its counts. _findRun sets the scoring bits of flushes and straights itself, scoringOf
 * those of other hands, and the bout's rules change them last. Bit n stands for place n of the
 * selection throughout.
 */
#include "Classes/Logic/Event/HeroPoker/PokerFormation.h"

#include "Classes/Logic/Event/HeroPoker/PokerBalatro.h"

constexpr int Suits = 4, Any = 0, HighAce = 14;  // column 0 counts cards of any suit

// The number of cards for each point and suit. Row 0 has the sums of the suits; an ace also counts above the king.
struct PokerFormation::Tally {
    struct Cell {
        int count = 0;
        u8 first = 0, all = 0;  // places: of the first card, and a bit for each card
    };
    Cell cells[HighAce + 1][Suits + 1];

    // A wild card is entered in each suit's column. When suits pair up, both use the lower number:
    // suit 2 has twin 1 and goes to column 1, as suit 1 does.
    void add(const Poker_PokerCard& card, size_t place, bool pairs) {
        for (int suit = Any; suit <= Suits; ++suit) {
            if (suit != Any && !card.IsWild() && suit != std::min<int>(card.suit, card.Twin(pairs))) continue;
            add(0, suit, place);
            add(card.point, suit, place);
            if (card.point == Poker_PokerCard::Ace) add(HighAce, suit, place);
        }
    }
    void add(int point, int suit, size_t place) {
        Cell& cell = cells[point][suit];
        const u8 bit = u8(1 << place);
        if (!cell.count++) cell.first = bit;
        cell.all |= bit;
    }
    // HighAce is left out, since its row repeats the aces of row 1.
    int points(int count, int suit) const {  // number of points with exactly `count` cards
        int sum = 0;
        for (int point = 1; point < HighAce; ++point) sum += cells[point][suit].count == count;
        return sum;
    }
};

static u8 scoringOf(const std::vector<const Poker_PokerCard*>& cards, ePokerCardFormation hand) {
    constexpr ePokerCardFormation Sets[] = {Hand_FourOfAKind, Hand_ThreeOfAKind, Hand_TwoPair, Hand_Pair};
    const auto rank = [](const Poker_PokerCard& card) {
        return card.point == Poker_PokerCard::Ace ? HighAce : int(card.point);
    };
    int highest = 0;
    for (const Poker_PokerCard* card : cards) highest = std::max(highest, rank(*card));
    u8 scoring = 0;
    for (size_t place = 0; place < cards.size(); ++place) {
        const Poker_PokerCard& card = *cards[place];
        const auto same = [&](const Poker_PokerCard* other) { return other->point == card.point; };
        // Sets score only their matching cards: 7, 7, king gives bits 0 and 1, so 3. A card
        // without a point scores regardless.
        const bool scores = !card.point                      ? true
                            : hand == Hand_HighCard          ? rank(card) == highest
                            : std::ranges::count(Sets, hand) ? std::ranges::count_if(cards, same) > 1
                                                             : true;
        scoring |= u8(scores << place);
    }
    return scoring;
}

ePokerCardFormation PokerFormation::GetCardFormation(const PokerIds& ids, const PokerBalatro& rules,
                                                     u8& scoring) const {
    constexpr u8 All = (1 << MostPlayed) - 1;
    const bool pairs = rules.GetPublicBuffer(Rule_SuitPairs);
    Tally tally;
    std::vector<const Poker_PokerCard*> cards;
    scoring = 0;
    for (size_t place = 0; place < ids.size() && ids[place]; ++place) {
        const Poker_PokerCard* card = rules.GetPokerCard(ids[place]);
        // An id that isn't in hand, or comes twice, voids the selection; scoring is still 0 then.
        if (!card || std::ranges::count(cards, card)) return Hand_None;
        cards.push_back(card);
        if (card->point) tally.add(*card, place, pairs);
    }
    const ePokerCardFormation hand = _recognise(tally, scoring);
    const int wanted = rules.GetPublicBuffer(Rule_Count), dead = rules.GetPublicBuffer(Rule_DeadSuits);
    if (wanted >= 1 && int(cards.size()) != wanted) {
        scoring = 0;
        return hand;
    }
    // Sets all five bits, even for places without a card, so readers must stay below the number of
    // cards.
    if (rules.GetPublicBuffer(Rule_AllScore))
        scoring = All;
    else if (!scoring)
        scoring = scoringOf(cards, hand);
    for (size_t place = 0; place < cards.size(); ++place) {
        const Poker_PokerCard& card = *cards[place];
        // With suits paired, a dead suit takes its twin along: bit 2 stands for suit 3 and then
        // stops suit 4 too.
        const bool isDead = dead >= 1 && card.point && !card.IsWild() &&
                            (dead >> (card.suit - 1) & 1 || dead >> (card.Twin(pairs) - 1) & 1);
        if (isDead) scoring &= u8(~(1 << place));
    }
    return hand;
}

ePokerCardFormation PokerFormation::_recognise(const Tally& tally, u8& scoring) const {
    for (int suit = 1; suit <= Suits; ++suit)
        if (tally.points(5, suit)) return Hand_FlushFive;
    if (tally.points(5, Any)) return Hand_FiveOfAKind;
    // Has to come before the runs: at run length 4, four sevens of one suit would otherwise end as
    // a flush.
    if (tally.points(4, Any)) return Hand_FourOfAKind;
    for (int suit = 1; suit <= Suits; ++suit)
        if (tally.points(3, suit) && tally.points(2, suit)) return Hand_FlushHouse;
    if (const ePokerCardFormation run = _findRun(tally, scoring); run != Hand_None) return run;
    const int pairs = tally.points(2, Any);
    if (tally.points(3, Any)) return pairs ? Hand_FullHouse : Hand_ThreeOfAKind;
    return pairs == 2 ? Hand_TwoPair : pairs ? Hand_Pair : Hand_HighCard;
}

ePokerCardFormation PokerFormation::_findRun(const Tally& tally, u8& scoring) const {
    // Takes the highest suit number with enough cards, or column 0 when none has, so a plain
    // straight is looked for only without a flush.
    int suit = Suits;
    while (suit > Any && tally.cells[0][suit].count < m_runLength) --suit;
    if (tally.cells[0][suit].count < m_runLength) return Hand_None;
    int length = 0, last = 0;
    u8 run = 0, found = 0, all = 0;
    for (int point = 1; point <= HighAce; ++point) {
        const Tally::Cell& cell = tally.cells[point][suit];
        if (!cell.count) continue;
        // An ace is met at 1 and at 14: with 10, jack, queen, king and ace the run restarts at 10
        // and reaches length 5 at 14.
        if (length && point - last > m_straightGap) {
            length = 0;
            run = 0;
        }
        // Only the first card of each point joins the run, while `all` keeps the duplicates for a
        // flush.
        run |= cell.first;
        all |= cell.all;
        if (++length >= m_runLength) found = run;
        last = point;
    }
    if (!found && suit == Any) return Hand_None;
    scoring = found ? found : all;
    return suit == Any ? Hand_Straight : found ? Hand_StraightFlush : Hand_Flush;
}
