// Somebody else in the same world, at a game of his own that runs in a process of its own.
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
    bool hasLeft();  // what he expected was so, or the test has failed

  private:
    int m_process = 0, m_invitation = -1;
};
