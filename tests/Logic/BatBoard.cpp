/*
 * Deals small layouts to a board and checks which cards are free, where a taken card lands on the
 * perch, and how a trio vanishes while the rest can be set aside and taken back.
 */
#include "Classes/Logic/Event/MiniGame/BatBoard.h"

#include <gtest/gtest.h>

// Packs a card's place into one number: key(2, 5, 5) is 20505. Keys stay distinct while x and y
// are below 100.
static int key(int layer, int x, int y) { return layer * 10000 + x * 100 + y; }

TEST(BatBoard, CardsAreFreeOnceNothingLiesOnThem) {
    BatBoard board;
    board.Deal({{1, 1, 4, 4}, {1, 1, 6, 4}, {2, 2, 5, 5}, {1, 3, 4, 4}});
    const auto isFree = [&](int card) { return board.GetCards().at(card).IsFree(); };
    EXPECT_TRUE(isFree(key(3, 4, 4)));
    EXPECT_FALSE(isFree(key(2, 5, 5))) << "a corner covers it";
    EXPECT_FALSE(isFree(key(1, 4, 4)));
    board.Take(key(3, 4, 4), 6);
    EXPECT_TRUE(isFree(key(2, 5, 5)));
    EXPECT_FALSE(isFree(key(1, 4, 4)));
    board.Take(key(2, 5, 5), 6);
    EXPECT_TRUE(isFree(key(1, 4, 4)) && isFree(key(1, 6, 4)));
}

TEST(BatBoard, EqualCardsStandTogetherAndThreeVanish) {
    BatBoard board;
    std::vector<MsgSheepCardInfo> cards;
    for (u8 i = 0; const u8 kind : {3, 3, 5, 7, 3}) cards.push_back({kind, 1, u8(2 * i++), 0});
    board.Deal(cards);
    for (int x : {0, 2, 4, 6}) board.Take(key(1, x, 0), 6);
    EXPECT_FALSE(board.RemoveThree());
    EXPECT_EQ(board.Take(key(1, 8, 0), 4), std::nullopt) << "no room";
    EXPECT_EQ(board.GetCards().size(), 1u) << "and it stays where it is";
    // The perch holds 3, 3, 5, 7, so the third 3 goes in at index 2, behind its equals.
    // RemoveThree then finds the trio at index 0.
    EXPECT_EQ(board.Take(key(1, 8, 0), 6), 2u);
    EXPECT_EQ(board.RemoveThree(), 0u);
    EXPECT_EQ(board.GetPerch(), (std::vector<u8>{5, 7}));
    board.MoveAside();
    EXPECT_TRUE(board.GetPerch().empty());
    EXPECT_EQ(board.TakeBack(1, 6), 0u);
    EXPECT_EQ(board.TakeBack(2, 6), std::nullopt) << "two cards fill two columns";
    EXPECT_FALSE(board.IsEmpty());
}
