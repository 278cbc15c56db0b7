#include "tests/support/Game.h"

TEST(Login, GoesFromTheFirstFrameIntoTheCity) {
    Game game;
    ASSERT_TRUE(game.enter(State_Login));
    ASSERT_TRUE(game.enter(State_Loading));
    ASSERT_TRUE(game.enter(State_HomeCity));
}
