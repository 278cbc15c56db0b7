// Another player in the same world, whose game runs in a process of its own.
//   Visitor visitor([](Game& game) { ... });  // before the test's game
//   Game game;
//   visitor.come(game);
//   EXPECT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
#pragma once
#include "tests/support/Game.h"

class Visitor {
  public:
    explicit Visitor(void (*plays)(Game& game));
    ~Visitor();
    void come(const Game& game);
    bool hasLeft();  // true once the visitor's game has ended; fails the test if an expectation of the visitor failed

  private:
    int m_process = 0, m_invitation = -1;
};
