/*
 * Checks how the game waits for its package, how the back key closes screens, and how a new map
 * takes the old one's place. Each test has a game of its own and moves it on with run. The seconds
 * given there decide how far a wait or a transition has come when the test looks.
 */
#include "Classes/Stage.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "engine/Files.h"
#include "tests/support/Game.h"

TEST(Stage, TheGameBeginsOnceItsPackageIsThere) {
    Game game;
    engine::Files::instance()->setPackage(game.folder() + "/package");
    game.run(0.5f);
    EXPECT_FALSE(GameLogic::m_pThis->IsInitFinished());
    EXPECT_TRUE(std::ranges::count(game.platform.calls, "IsExpansionFilesExisted(1)")) << "the platform fetches it";
    engine::Files::instance()->setPackage(game.folder() + "/content");
    EXPECT_TRUE(game.enter(State_Login));
}

TEST(Stage, TheBackKeyClosesTheTopScreenAndThenAsksWhetherToQuit) {
    Game game;
    game.enterCity();
    const auto press = [&] {
        engine::Director::instance()->keys().back();
        game.run(1);
        return game.screens().back();
    };
    game.tap("MainUIStyle1", "#ShopCanvs");
    ASSERT_EQ(game.screens().back(), "ShopFrame");
    EXPECT_EQ(press(), "ChatFrame");  // the chat, folded up over the city
    EXPECT_EQ(press(), "ExitFrame");
    EXPECT_EQ(press(), "ChatFrame");
}

TEST(Stage, ANewMapTakesTheOldOnesPlaceWhenTheTransitionEnds) {
    Game game;
    game.enterCity();
    struct Entered : engine::Ref {
        int times = 0;
        void note() { ++times; }
    } entered;
    const engine::Ptr<engine::Node> map = engine::Node::create();
    // The transition ends after 0.3 and by 0.5 seconds: no call at the first look, exactly one at
    // the second.
    Stage::m_pThis->ReplaceMap(map, {&entered, &Entered::note});
    game.run(0.3f);
    EXPECT_EQ(entered.times, 0);
    game.run(0.2f);
    EXPECT_EQ(entered.times, 1);
    EXPECT_EQ(Stage::m_pThis->getChildren(), std::vector<engine::Node*>{map.get()});
}
