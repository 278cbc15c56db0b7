/*
 * Plays the home city as a whole game, in which requests from the client are answered by a server
 * that the tests can look into. Each test enters the city, sends requests or touches the screen,
 * lets time pass with run() or step(), and then compares what the client, or the server, holds.
 * Money and building counts are taken beforehand, so the checks are about differences and not
 * about the starting state.
 */
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/FloatingGain.h"
#include "Classes/Logic/scene/LabelManager.h"
#include "Classes/Logic/scene/ProgressManager.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "engine/Director.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

namespace {

Building* ofKind(u16 baseId) { return GetMainPlayer()->GetBuildingByBaseId(baseId); }
enum E_Base : u16 { CityCentre = 1, HeroAltar = 2, MoneyMine = 4, Wall = 34, Firecracker = 41, RoundTree = 101 };

}  // namespace

TEST(HomeCity, IsBuiltUpAndKeptByTheServer) {
    Game game;
    // A fatal failure inside a helper leaves just the helper; this macro ends the test as well,
    // before it goes on without a city. The other tests enter the same way.
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    PlayerBase* player = GetMainPlayer();
    const int buildings = player->GetBuildingCount(), money = player->GetMoney();
    Building* centre = player->GetCityCenter();
    ASSERT_TRUE(centre);

    player->MoveEndGameObject(centre, 20, 22);
    RequestUpgradeBuilding(centre->id, 0);
    game.run(1);
    // The price is taken when the work begins, the level comes when it ends: busy after a second,
    // done within 32.
    EXPECT_FALSE(centre->idle);
    EXPECT_EQ(player->GetMoney(), money - 760);
    game.run(31);
    EXPECT_TRUE(centre->idle);
    EXPECT_EQ(centre->level, 2);

    RequestCreateBuilding(MoneyMine, 10, 60, 0);
    game.run(1);
    // A building counts from the moment it is ordered, not when it is finished.
    EXPECT_EQ(player->GetBuildingCount(), buildings + 1);

    // The server's own list, in which the city centre comes first. It must have the move, the new
    // level and the new mine without being asked to save.
    const Json::Value& kept = game.server->player()->player()["buildings"];
    EXPECT_EQ(static_cast<int>(kept.size()), buildings + 1);
    EXPECT_EQ(std::pair(kept[0]["x"].asInt(), kept[0]["y"].asInt()), std::pair(20, 22));
    EXPECT_EQ(kept[0]["level"].asInt(), 2);
}

TEST(HomeCity, WhatCannotBePaidIsNotBuilt) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    Building* altar = ofKind(HeroAltar);
    // Just the server's purse is emptied; the client still shows its money, so the refusal has to
    // hold on the server's side.
    game.server->player()->player()["money"] = 0;
    RequestUpgradeBuilding(altar->id, 0);
    game.run(1);
    EXPECT_TRUE(altar->idle);
    EXPECT_EQ(altar->level, 1);
}

TEST(HomeCity, AMineIsEmptiedIntoThePurse) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    // The output is given per hour, and 120 seconds are a thirtieth of one. The 5 allow for
    // rounding and for the time the request takes.
    const int money = GetMainPlayer()->GetMoney(), hourly = ofKind(MoneyMine)->levelInfo->Resource_Productivity;
    for (int second = 0; second < 120; ++second) game.step(1);
    RequestGainresBuilding(ofKind(MoneyMine)->id);
    game.run(1);
    EXPECT_NEAR(GetMainPlayer()->GetMoney(), money + hourly / 30, 5);
}

TEST(HomeCity, ATouchGathersWhatItsSignPromises) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    for (int second = 0; second < 300; ++second) game.step(1);
    Building* mine = ofKind(MoneyMine);
    // Without a stored amount there would be no sign to touch.
    ASSERT_GT(mine->stored, 0);
    const int money = GetMainPlayer()->GetMoney(), crystal = GetMainPlayer()->GetCrystal();
    const engine::Node* sign = mine->node->getChildByTag(Bubble_Collect);
    ASSERT_TRUE(sign && sign->isVisible());
    // Touches the middle of the sign, worked out from its size and turned into a point on the
    // screen.
    game.tap(sign->toWorld({sign->getContentSize().width / 2, sign->getContentSize().height / 2}));
    game.run(1);
    EXPECT_GT(GetMainPlayer()->GetMoney(), money);
    EXPECT_EQ(GetMainPlayer()->GetCrystal(), crystal);
}

TEST(HomeCity, ATreeIsClearedForAPrice) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    PlayerBase* player = GetMainPlayer();
    const int buildings = player->GetBuildingCount(), money = player->GetMoney();
    Building* tree = ofKind(RoundTree);
    ASSERT_TRUE(tree);
    RequestDelBuilding(tree->id, 0);
    game.run(1);
    // The tree stays, busy, until the clearing is done; the price is gone at once.
    EXPECT_FALSE(tree->idle);
    EXPECT_EQ(player->GetMoney(), money - 300);
    game.run(25);
    EXPECT_EQ(player->GetBuildingCount(), buildings - 1);
}

TEST(HomeCity, AFirecrackerIsSoldForHalfOfItsPrice) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    // The first building is the city centre. It is raised in the server's data alone, before the
    // request for the trap arrives there.
    game.server->player()->player()["buildings"][0]["level"] = 4;
    RequestCreateBuilding(Firecracker, 10, 60, 0);
    game.run(25);
    const Building* trap = ofKind(Firecracker);
    ASSERT_TRUE(trap && trap->idle);
    EXPECT_EQ(game.player()["diary"]["building.upgraded"].asInt(), 0) << "or sales would do every such task";
    // Taken after the trap was paid for, so that only the sale counts. It brings 600, half of
    // 1200.
    const int money = GetMainPlayer()->GetMoney();
    RequestDelBuilding(trap->id, 0);
    game.run(1);
    EXPECT_FALSE(ofKind(Firecracker));
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money + 600);
}

TEST(HomeCity, OneWallFollowsTheOther) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    SelfScene* city = GetSelfScene();
    const int walls = GetMainPlayer()->GetBuildingNumByID(Wall);
    ASSERT_TRUE(my<Player_Building>()->CreateBuilding(Wall));
    for (int built = 1; built <= 2; ++built) {
        // Confirms the wall on offer. CreateBuilding() is called just once before the loop, so the
        // second round relies on the offer that the first one left.
        city->DoBuildingCreate();
        game.run(1);
        EXPECT_EQ(GetMainPlayer()->GetBuildingNumByID(Wall), walls + built);
        EXPECT_TRUE(city->IsOnBuilding()) << "the next one is offered";
    }
}

// The main screen's icons lie over the map, but must leave the button for refusing free.
TEST(HomeCity, ANewBuildingCanBeRefusedWhereverItStands) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    game.run(1);
    SelfScene* city = GetSelfScene();
    // Taps the button for refusing, which lies on the same canvas as the one for confirming, and
    // tells whether the offer is gone. The half seconds let the screen settle before and after the
    // tap.
    const auto refuse = [&] {
        game.run(0.5f);
        game.tap(static_cast<D_Canvas*>(city->GetConfirmButton()->getParent())->GetControl("btn_cancel"));
        game.run(0.5f);
        return !city->IsOnBuilding();
    };
    const int last = city->GetMap()->GetAreaInfo(0).cellsX - 6;
    // First a place that the city chooses, then the four corners of the area, where the buttons
    // would come closest to the edges. The same last cell serves for both axes.
    for (const auto& [x, y] : {std::pair(-1, -1), {2, 2}, {2, last}, {last, 2}, {last, last}}) {
        city->TestAddBuilding(MoneyMine, 0, x, y);
        EXPECT_TRUE(refuse()) << "at " << x << ", " << y;
    }
    const engine::Size window = engine::Director::instance()->getWinSize();
    for (const engine::Point corner : {engine::Point(0.2f, 0.2f), {0.2f, 0.8f}, {0.8f, 0.2f}, {0.8f, 0.8f}}) {
        city->TestAddBuilding(MoneyMine, 0, -1, -1);
        game.run(0.5f);
        // The drag has to begin on the building, or it would move the map. drag() takes a distance
        // as its second argument, so the start is subtracted from the goal.
        const engine::Point from = city->GetMap()->GetMovingNode()->toWorld({0, 10});
        game.drag(from, engine::Point(corner.x * window.width, corner.y * window.height) - from);
        EXPECT_TRUE(refuse()) << "dropped at " << corner.x << ", " << corner.y;
    }
}

TEST(HomeCity, TheBackKeyPutsABuildingDownAndAsksWhetherToQuit) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    my<Player_Building>()->CreateBuilding(Wall);
    // A single press has to do both: drop the offered wall and open the question.
    engine::Director::instance()->keys().back();
    game.run(1);
    EXPECT_EQ(game.screens().back(), "ExitFrame");
    EXPECT_FALSE(GetSelfScene()->IsOnBuilding());
}

TEST(HomeCity, AGainIsSeenAfterOneThatHasFadedAway) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    ShowFloatingGain(ofKind(MoneyMine)->node, 5, {});
    // Two seconds are enough for the label to fade and go back to the manager. Create() may hand
    // out that same label, which must not still be transparent.
    game.run(2);
    EXPECT_EQ(LabelManager::m_pThis->Create()->getOpacity(), 255);
}

// Battles and the city use the same bars.
TEST(HomeCity, ABarThatABattleHasHiddenIsSeenOverABuilding) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    D_ProgressEx* hidden = ProgressManager::m_pThis->CreateEx(10, 10);
    // The bar is hidden before it is given back, so the next to receive it would get it hidden
    // unless that is undone.
    hidden->setVisible(false);
    ProgressManager::m_pThis->DestoryEx(hidden);
    const Building* centre = GetMainPlayer()->GetCityCenter();
    RequestUpgradeBuilding(centre->id, 0);
    // Looked up anew with each call, because the bar appears only once the upgrade has begun.
    // Until then there is none, and runUntil() goes on.
    const auto bar = [&] { return Bubble::BarOf(centre->node, Bubble_Progress); };
    ASSERT_TRUE(game.runUntil(bar));
    EXPECT_TRUE(bar()->isVisible());
}
