// The rules of Hero poker, which the game and the server share.
#include "Classes/Logic/Event/HeroPoker/PokerBalatro.h"

#include "tests/support/Package.h"

namespace {

enum E_Suit : u8 { Sun = 1, Flame, Leaf, Drop };
constexpr u8 Ace = 1, Jack = 11, Queen = 12, King = 13;

struct PokerRules : testing::Test {
    PokerRules() {
        conditions.Add(2, {Sun});
        conditions.Add(3, {Hand_Flush, Hand_Straight});
        conditions.Add(14, {Sun, Leaf});
        for (i32 point : {5, 9, 12}) conditions.Add(1, {point});
    }
    // Deals these cards, each as {point, suit, flags}. Their ids begin at 1.
    void deal(std::vector<std::array<u8, 3>> cards) {
        rules.ClsPokerLibrary();
        std::vector<u8> ids;
        for (const auto& [point, suit, flags] : cards) {
            ids.push_back(u8(ids.size() + 1));
            rules.SetPokerLibrary({ids.back(), point, suit, flags});
        }
        rules.BoutStart(3, 1000);
        rules.DealPokerCard(ids);
    }
    // Adds a hero card whose effect comes at a certain time, always or under a condition.
    void help(E_Poker_Condition when, u8 effect, i16 parameter, u8 condition = 0, u16 value = 1) {
        Poker_HeroCard card{.id = 1};
        card.PushCardCondition({u8(when), condition, value, conditions.GetCardCondition(condition, value)},
                               {1, 0, effect, parameter});
        rules.SetHeroCard(card);
    }
    i64 play(PokerIds ids = {1, 2, 3, 4, 5}) {
        const i64 before = rules.Score();
        rules.PlayPokerCard(ids, [](ePokerCardFormation) { return Poker_CardFormation{1, 10, 2}; });
        return rules.Score() - before;
    }
    PokerCardCondition conditions;
    PokerBalatro rules{conditions};
};

}  // namespace

TEST_F(PokerRules, HandsAreKnownAndOnlyTheirCardsScore) {
    const struct {
        ePokerCardFormation hand;
        u8 scoring;
        std::vector<std::array<u8, 3>> cards;
    } cases[] = {
        {Hand_Straight, 31, {{Ace, 1}, {2, 2}, {3, 3}, {4, 4}, {5, 1}}},
        {Hand_Straight, 31, {{10, 1}, {Jack, 2}, {Queen, 3}, {King, 4}, {Ace, 1}}},
        {Hand_HighCard, 8, {{Jack, 1}, {Queen, 2}, {King, 3}, {Ace, 4}, {2, 1}}},
        {Hand_FlushFive, 31, {{7, 2}, {7, 2}, {7, 2}, {7, 2}, {7, 2}}},
        {Hand_FiveOfAKind, 31, {{7, 2}, {7, 1}, {7, 2}, {7, 2}, {7, 2}}},
        {Hand_FlushHouse, 31, {{7, 2}, {7, 2}, {7, 2}, {9, 2}, {9, 2}}},
        {Hand_StraightFlush, 31, {{7, 3}, {8, 3}, {9, 3}, {10, 3}, {6, 3}}},
        {Hand_Flush, 31, {{2, 3}, {8, 3}, {9, 3}, {10, 3}, {6, 1, Poker_PokerCard::Wild}}},
        {Hand_FourOfAKind, 30, {{King, 1}, {4, 1}, {4, 2}, {4, 3}, {4, 4}}},
        {Hand_Pair, 18, {{2, 1}, {King, 2}, {5, 3}, {7, 3}, {King, 4}}},
        {Hand_TwoPair, 27, {{2, 1}, {2, 2}, {5, 3}, {7, 3}, {7, 4}}},
    };
    for (const auto& [hand, scoring, cards] : cases) {
        u8 found = 0;
        deal(cards);
        EXPECT_EQ(rules.TestCardFormation({1, 2, 3, 4, 5}, found), hand);
        EXPECT_EQ(found, scoring) << int(hand);
    }
    u8 found = 0;
    for (const std::vector<u8>& wrong : {std::vector<u8>{}, {1, 1}, {1, 99}, {1, 2, 3, 4, 5, 6}})
        EXPECT_EQ(rules.TestCardFormation(wrong, found), Hand_None);
}

TEST_F(PokerRules, WhatIsSwitchedOnAtABoutsStartChangesWhichHandsCount) {
    const struct {
        u8 effect;
        i16 parameter;
        ePokerCardFormation hand;
        u8 scoring;
        std::vector<std::array<u8, 3>> cards;
    } cases[] = {
        {28, 4, Hand_Flush, 15, {{2, 1}, {5, 1}, {9, 1}, {Jack, 1}, {King, 2}}},
        {28, 4, Hand_StraightFlush, 15, {{2, 1}, {3, 1}, {4, 1}, {5, 1}, {King, 2}}},
        {35, 2, Hand_Straight, 31, {{2, 1}, {4, 2}, {6, 3}, {8, 4}, {10, 1}}},
        {31, 0, Hand_Flush, 31, {{2, 1}, {5, 2}, {9, 1}, {Jack, 2}, {King, 1}}},
        {50, 0, Hand_Pair, 31, {{2, 1}, {2, 2}, {9, 1}, {Jack, 2}, {King, 3}}},
        {102, 3, Hand_Pair, 0, {{2, 1}, {2, 2}, {9, 1}, {Jack, 2}, {King, 3}}},
        {103, 1, Hand_Pair, 2, {{2, 1}, {2, 2}, {9, 1}, {Jack, 2}, {King, 3}}},
    };
    for (const auto& [effect, parameter, hand, scoring, cards] : cases) {
        u8 found = 0;
        rules.ClsHeroCard();
        help(When_BoutStarts, effect, parameter);
        deal(cards);
        EXPECT_EQ(rules.TestCardFormation({1, 2, 3, 4, 5}, found), hand) << int(effect);
        EXPECT_EQ(found, scoring) << int(effect);
    }
}

TEST_F(PokerRules, AHandScoresItsCardsTimesTheMultiplierAndHeroCardsAddToBoth) {
    const std::vector<std::array<u8, 3>> sevens = {{7, Sun}, {7, Flame}, {2, Leaf}, {King, Drop}, {9, Drop}, {3, Sun}};
    const struct {
        i64 score;
        E_Poker_Condition when;
        u8 effect;
        i16 parameter;
        u8 condition;
        u16 value;
    } cases[] = {
        {2 * 24, When_Scored, 0, 0, 0, 1},       {2 * 29, When_Scored, 1, 500, 0, 1},  // five chips
        {6 * 24, When_Scored, 2, 400, 0, 1},     {4 * 24, When_Scored, 3, 200, 0, 1},
        {2 * 24, When_Scored, 3, 200, 3, 1},      // for flushes and straights
        {5 * 24, When_CardPlayed, 2, 300, 2, 1},  // for each sun in the scoring hand
        {2 * 38, When_CardPlayed, 25, 0, 0, 1},   // the scoring cards count twice
        {5 * 24, When_CardHeld, 2, 300, 2, 1},    // for the sun in hand
        {5 * 24, When_Scored, 47, 100, 0, 1},     // by the lowest card in hand
        {3 * 24, When_Scored, 2, 100, 6, 1},      // because this is the first pair of the bout
        {3 * 24, When_Scored, 2, 100, 14, 1},     // because the hand holds suns and leaves
    };
    for (const auto& [score, when, effect, parameter, condition, value] : cases) {
        rules.ClsHeroCard();
        help(when, effect, parameter, condition, value);
        deal(sevens);
        EXPECT_EQ(play(), score) << int(when) << ' ' << int(effect) << ' ' << int(condition);
        EXPECT_EQ(rules.PlaysLeft(), 5);
        EXPECT_EQ(rules.GetHand(), std::set<u8>{6});
    }
}

TEST_F(PokerRules, BothSidesDrawTheSameNumbers) {
    PokerBalatro other(conditions);
    for (PokerBalatro* side : {&rules, &other}) {
        Poker_HeroCard gambler{.id = 1};
        gambler.PushCardCondition({When_BoutStarts, 0, 2}, {3, 0, 5, 1});  // a chance of two kinds
        gambler.PushCardCondition({When_BoutStarts, 1, 1}, {1, 0, 0, 0});
        gambler.PushCardCondition({When_BoutStarts2, 0, 1}, {1, 0, 61, 2});  // another variant of the second condition
        side->SetRandomSeed(77);
        side->SetHeroCard(gambler);
    }
    std::set<i16> drawn;
    for (i16 bout = 1; bout < 30; ++bout) {
        rules.BoutStart(bout, 100);
        other.BoutStart(bout, 100);
        ASSERT_EQ(rules.GetHeroCard()[0].baseValue, other.GetHeroCard()[0].baseValue);
        drawn.insert(rules.GetHeroCard()[0].baseValue);
    }
    EXPECT_EQ(drawn, (std::set<i16>{5, 9, 12}));
}

TEST_F(PokerRules, WhatCannotBeDoneChangesNothing) {
    help(When_BoutStarts, 11, -9);
    help(When_BoutStarts, 12, -9);
    deal({{7, 1}, {7, 2}, {2, 3}});
    EXPECT_EQ(rules.PlaysLeft(), 1) << "there is always one";
    EXPECT_EQ(rules.DiscardsLeft(), 0);
    rules.ForgoPokerCard({1});
    EXPECT_EQ(rules.GetHand().size(), 3u);
    EXPECT_EQ(play({1, 1}), 0);
    EXPECT_EQ(play({9}), 0);
    EXPECT_GT(play({1, 2}), 0);
    EXPECT_EQ(play({3}), 0);
    EXPECT_FALSE(rules.AdjustHeroCard(1, 2));
    EXPECT_FALSE(rules.SellHeroCard(2));
    EXPECT_TRUE(rules.SellHeroCard(0));
    for (int i = 0; i < 9; ++i) rules.BuyHeroCard({.id = 2});
    EXPECT_EQ(rules.GetHeroCard().size(), 5u);
}
