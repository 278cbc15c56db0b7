// What a game of hero card poker is played with. PokerBalatro holds the rules; the stand-in server uses the same code.
#pragma once
#include "engine/Std.h"

// Hands, the best first. Their numbers are those of the tables.
enum ePokerCardFormation : u8 {
    Hand_FlushFive = 1,  // five of a kind, in one suit
    Hand_FlushHouse,
    Hand_FiveOfAKind,
    Hand_StraightFlush,
    Hand_FourOfAKind,
    Hand_FullHouse,
    Hand_Flush,
    Hand_Straight,
    Hand_ThreeOfAKind,
    Hand_TwoPair,
    Hand_Pair,
    Hand_HighCard,
    Hand_None,
};

// The moments at which conditions of hero cards are checked.
enum E_Poker_Condition : u8 {
    When_BoutStarts,
    When_BoutEnds,
    When_Played,      // before the played cards count
    When_CardPlayed,  // for each card that scores
    When_CardHeld,    // for each card that stays in hand
    When_Scored,
    When_BoutStarts2 = 8,
    When_BoutStarts3,
    When_BoutStarts4,
    When_Discarded,
    When_CardDiscarded,
    When_Sold = 17,
};

// Rules that hero cards and bosses switch on for a bout.
enum E_PokerRule : i16 {
    Rule_AllFaces = 16,
    Rule_SuitPairs = 31,  // suits 1 and 2 count as one, and 3 and 4
    Rule_AllScore = 50,
    Rule_Chance = 51,     // chances are so many in N, in place of one in N
    Rule_Count = 102,     // a hand scores only if so many cards are played
    Rule_DeadSuits = 103  // a bit for each suit
};

class PokerBuffer {
  public:
    i16 GetPublicData(i16 key) const {
        const auto found = m_values.find(key);
        return found == m_values.end() ? i16(0) : found->second;
    }
    void Add(i16 key, int by) { m_values[key] = i16(m_values[key] + by); }
    void SetBit(i16 key, int bit) { m_values[key] = i16(m_values[key] | 1 << bit); }
    void Clear() { m_values.clear(); }

  private:
    std::map<i16, i16> m_values;
};

struct Poker_PokerCard {
    enum E_Flag : u8 { Wild = 1, Face = 2, NoChips = 16 };
    static constexpr int Ace = 1, Jack = 11;

    u8 id, point, suit;  // point 0: the card takes no part in patterns
    u8 flags = 0;

    bool IsWild() const { return flags & Wild; }
    bool IsFace() const { return point >= Jack || flags & Face; }
    int Chips() const { return flags & NoChips ? 0 : point == Ace ? 11 : std::min<int>(point, 10); }
    // The other suit for which the card passes, or its own.
    int Twin(bool pairs) const { return pairs && suit >= 1 && suit <= 4 ? ((suit - 1) ^ 1) + 1 : suit; }
};

// The numbers that a condition accepts, up to the first 0.
struct Poker_CardCondition {
    std::array<u8, 8> parameters{};
    size_t size() const { return size_t(std::ranges::find(parameters, u8(0)) - parameters.begin()); }
    bool has(int value) const {
        return value && std::ranges::count(parameters.begin(), parameters.begin() + size(), value);
    }
};

// The variants of each condition, counted from 1.
class PokerCardCondition {
  public:
    void Add(int condition, const std::vector<i32>& parameters) {
        Poker_CardCondition& variant = m_variants[condition].emplace_back();
        for (size_t i = 0; i < std::min(parameters.size(), variant.parameters.size()); ++i)
            variant.parameters[i] = u8(parameters[i]);
    }
    void Clear() { m_variants.clear(); }
    int Count(int condition) const {
        const auto found = m_variants.find(condition);
        return found == m_variants.end() ? 0 : int(found->second.size());
    }
    // A missing condition accepts nothing.
    Poker_CardCondition GetCardCondition(int condition, int variant) const {
        return variant >= 1 && variant <= Count(condition) ? m_variants.at(condition)[size_t(variant - 1)]
                                                           : Poker_CardCondition{};
    }

  private:
    std::map<int, std::vector<Poker_CardCondition>> m_variants;
};

struct T_Poker_Function {
    u16 value;     // for the effect's own condition
    u8 condition;  // 0: once in `value` times, 1: while the card's number is `value`
    u8 function;
    i16 parameter;
};

struct T_Poker_CardCondition {
    u8 timing, condition;
    u16 value;  // a variant of the table, or a number of the card's own
    Poker_CardCondition parameters{};
    std::vector<T_Poker_Function> effects{};
};

struct Poker_HeroCard {
    u8 id = 0;
    i16 baseValue = 0;
    bool isDestroyed = false;
    std::vector<T_Poker_CardCondition> conditions{};

    // Skills with the same condition share one entry.
    void PushCardCondition(const T_Poker_CardCondition& key, const T_Poker_Function& effect) {
        const auto same = std::ranges::find_if(conditions, [&](const T_Poker_CardCondition& one) {
            return one.timing == key.timing && one.condition == key.condition && one.value == key.value;
        });
        (same == conditions.end() ? conditions.emplace_back(key) : *same).effects.push_back(effect);
    }
    void SetCondition(size_t index, u16 value, const PokerCardCondition& table) {
        if (!value || index >= conditions.size()) return;
        conditions[index].value = value;
        conditions[index].parameters = table.GetCardCondition(conditions[index].condition, value);
    }
};

// What a hand is worth at its level, before any card counts.
struct Poker_CardFormation {
    int level = 0, chips = 0, mult = 0;
};
