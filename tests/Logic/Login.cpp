#include "Classes/Logic/Player.h"
#include "tests/support/Game.h"

TEST(Login, GoesFromTheFirstFrameIntoTheCity) {
    Game game;
    ASSERT_TRUE(game.enter(State_Login));
    ASSERT_TRUE(game.enter(State_Loading));
    ASSERT_TRUE(game.enter(State_HomeCity));
}

TEST(Login, TheRoleComesFromTheServer) {
    Game game;
    game.player()["name"] = "Ada";
    game.enterCity();
    EXPECT_STREQ(GetMainPlayer()->GetName(), "Ada");
}
