// The tools that only developers open.
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/UI/Developer/EffectTest1Frame.h"
#include "Classes/UI/Developer/TestGameFrame.h"
#include "Classes/UI/Developer/TestGameShow.h"
#include "Classes/UI/Developer/TestUI.h"
#include "engine/Files.h"
#include "map/INode.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ListBox.h"

// A fixture whose constructor enters the city, so that each test starts there. The member game is
// built before the constructor's body runs, although it is declared further down.
struct DeveloperTools : testing::Test {
    DeveloperTools() { game.enterCity(); }
    // The half second lets the screen run for some frames before a test reads or touches it.
    void open(BaseFrame* screen) {
        screen->Show();
        game.run(0.5f);
    }
    bool isVisible(const std::string& screen, const char* path) { return game.control(screen, path)->isVisible(); }
    Game game;
};

TEST_F(DeveloperTools, AJoystickLeadsTheFigureAndMonstersFollow) {
    TestGameFrame* screen = TestGameFrame::m_pThis;
    open(screen);
    const engine::Point start = screen->GetRolePosition();
    // The press sets the joystick's starting point, and the move 60 to the right gives a direction
    // with no vertical part. That is why y must stay exactly as it was.
    game.press({200, 200});
    game.move({260, 200});
    game.run(1);
    const engine::Point there = screen->GetRolePosition();
    EXPECT_GT(there.x, start.x + 20);
    EXPECT_EQ(there.y, start.y);
    game.move({200, 200});  // back at its starting point the joystick has no direction
    game.run(0.5f);
    EXPECT_EQ(screen->GetRolePosition(), there);

    const int hitPoints = screen->GetHitPoints();
    // The finger is still down, so this leads the figure along y only, until the monsters cost him
    // hit points.
    game.move({200, 260});
    EXPECT_TRUE(game.runUntil([&] { return screen->GetHitPoints() < hitPoints; })) << "they catch him at the edge";
    game.lift();
    game.tap("TestGameFrame", "Close");
    EXPECT_FALSE(screen->IsShow());
    open(screen);
    EXPECT_EQ(screen->GetRolePosition(), start) << "he begins anew";
}

TEST_F(DeveloperTools, TowersShootTheMonstersThatCome) {
    constexpr const char* Show = "TestGameShow";
    TestGameShow* screen = TestGameShow::m_pThis;
    open(screen);
    NormalMap* map = screen->GetMap();
    // The place is given in the map's own units, counted from its middle, and turned into a point
    // of the scene before the tap.
    const auto touch = [&](int aside) {
        game.tap(map->GetScenePointByMapPos(map->GetMapWidth() / 2 + aside, map->GetMapHeight() / 2));
        game.run(0.5f);
    };
    game.tap(Show, "#BtnJZ");
    game.tap(Show, "#JZA6");  // a tower
    for (int aside : {-200, 200}) touch(aside);
    game.tap(Show, "#JZA8");  // a hero
    touch(0);
    // Two towers at -200 and 200 and the hero at 0 make three.
    EXPECT_EQ(screen->GetPlacedCount(), 3);
    game.tap(Show, "#Close");

    // Read after the placing, so that what was spent on it doesn't disturb the sums below.
    const int gold = screen->GetGold();
    game.tap(Show, "#AddGuai");
    EXPECT_EQ(screen->GetMonsterCount(), 5);
    ASSERT_TRUE(game.runUntil([&] { return !screen->GetMonsterCount(); }));
    // Five monsters bring 25 gold, and the upgrade below takes 100 of it again.
    EXPECT_EQ(screen->GetGold(), gold + 25);

    // The menu for placing is closed by now, so the same touch chooses the tower that stands
    // there.
    touch(-200);
    game.tap(Show, "#BtnSJ");
    EXPECT_EQ(game.text(Show, "#JZSJ.SJJZ.Lvl"), "Lv.2");
    EXPECT_EQ(screen->GetGold(), gold + 25 - 100);
    game.tap(Show, "#Close1");
    game.tap(Show, "#BtnLD");
    EXPECT_EQ(screen->GetPlacedCount(), 0);
    game.tap(Show, "#P2S");
    EXPECT_TRUE(isVisible(Show, "#BtnJZ"));
    game.tap(Show, "Exit");
    EXPECT_FALSE(screen->IsShow());
}

TEST_F(DeveloperTools, EffectsAreListedAndPlayedInAnyStateAndSize) {
    constexpr const char* Player = "EffectTest1Frame";
    EffectTest1Frame* screen = EffectTest1Frame::m_pThis;
    open(screen);
    EXPECT_EQ(game.text(Player, "ListBoxID[0].A.Lab"), "8001");
    game.tap(Player, "ListBoxID[0].A");
    game.run(0.3f);
    ASSERT_TRUE(screen->GetShownNode());
    // The typed scale multiplies the node's own one, so that has to be read before 2.5 is loaded.
    const float scale = screen->GetShownNode()->getScale();
    auto* steps = screen->Get<D_ListBox>("ListBoxEff");
    EXPECT_EQ(steps->Count(), 1);
    screen->Get<D_EditBox>("EditScale")->SetText("2.5");
    game.tap(Player, "BtnScaleLoad");
    EXPECT_FLOAT_EQ(screen->GetShownNode()->getScale(), 2.5f * scale);
    // A change of state is listed as a further step, which makes two after the first playing.
    game.tap(Player, "CanvasState.Btn6");
    EXPECT_EQ(steps->Count(), 2);
    EXPECT_EQ(screen->GetShownNode()->statusId, 6);

    screen->Get<D_EditBox>("EditID")->SetText("8999");
    game.tap(Player, "BtnReadCreate");
    EXPECT_EQ(game.text(Player, "CanvasTips.Info"), "There is no node 8999.");
    screen->Get<D_EditBox>("EditXMLPath")->SetText("/no/such/folder/");
    game.tap(Player, "BtnLoad");
    EXPECT_TRUE(isVisible(Player, "CanvasTips"));
    game.tap(Player, "Close");
    open(screen);
    EXPECT_EQ(screen->Get<D_EditBox>("EditXMLPath")->GetText(), "/no/such/folder/") << "it was saved";
}

TEST_F(DeveloperTools, AShadeStandsAtTheSideThatIsCutOut) {
    // The offset is global and has to be set before the screen opens, whose shade becomes as wide
    // as it. It would outlast this test, hence the 0 at the end. The checks between are EXPECT,
    // which go on after a failure and so reach that line.
    g_biPoneSreenOffset = 80;
    open(TestUI::m_pThis);
    EXPECT_EQ(game.control("TestUI", "#LeftImg")->getContentSize().width, 80);
    game.tap("TestUI", "#RightScreen");
    EXPECT_TRUE(isVisible("TestUI", "#RightImg"));
    EXPECT_FALSE(isVisible("TestUI", "#LeftImg"));
    game.tap("TestUI", "#LeftScreen");
    EXPECT_TRUE(isVisible("TestUI", "#LeftImg"));
    g_biPoneSreenOffset = 0;
}
