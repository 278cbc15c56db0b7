#include "Classes/Logic/Building.h"
#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "tests/support/Game.h"

namespace {

Building* ofKind(u16 baseId) { return GetMainPlayer()->GetBuildingByBaseId(baseId); }
enum E_Base : u16 { CityCentre = 1, HeroAltar = 2, MoneyMine = 4, PropRoom = 25, RoundTree = 101 };

}  // namespace

TEST(HomeCity, IsBuiltUpAndKeptByTheServer) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    Player* player = GetMainPlayer();
    const int buildings = player->GetBuildingCount(), money = player->GetMoney();
    Building* centre = player->GetCityCenter();
    ASSERT_TRUE(centre);

    player->MoveEndGameObject(centre, 20, 22);
    RequestUpgradeBuilding(centre->id, 0);
    game.run(1);
    EXPECT_FALSE(centre->idle);
    EXPECT_EQ(player->GetMoney(), money - 760);
    game.run(31);
    EXPECT_TRUE(centre->idle);
    EXPECT_EQ(centre->level, 2);

    RequestCreateBuilding(PropRoom, 10, 60, 0);
    game.run(1);
    EXPECT_EQ(player->GetBuildingCount(), buildings + 1);

    const Json::Value& kept = game.server->player()->player()["buildings"];
    EXPECT_EQ(static_cast<int>(kept.size()), buildings + 1);
    EXPECT_EQ(std::pair(kept[0]["x"].asInt(), kept[0]["y"].asInt()), std::pair(20, 22));
    EXPECT_EQ(kept[0]["level"].asInt(), 2);
}

TEST(HomeCity, WhatCannotBePaidIsNotBuilt) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    Building* altar = ofKind(HeroAltar);
    game.server->player()->player()["money"] = 0;
    RequestUpgradeBuilding(altar->id, 0);
    game.run(1);
    EXPECT_TRUE(altar->idle);
    EXPECT_EQ(altar->level, 1);
}

TEST(HomeCity, AMineIsEmptiedIntoThePurse) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    const int money = GetMainPlayer()->GetMoney();
    for (int second = 0; second < 1200; ++second) game.step(1);
    RequestGainresBuilding(ofKind(MoneyMine)->id);
    game.run(1);
    EXPECT_NEAR(GetMainPlayer()->GetMoney(), money + 350 / 3, 2);
}

TEST(HomeCity, ATreeIsClearedForAPrice) {
    Game game;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    Player* player = GetMainPlayer();
    const int buildings = player->GetBuildingCount(), money = player->GetMoney();
    Building* tree = ofKind(RoundTree);
    ASSERT_TRUE(tree);
    RequestDelBuilding(tree->id, 0);
    game.run(1);
    EXPECT_FALSE(tree->idle);
    EXPECT_EQ(player->GetMoney(), money - 300);
    game.run(25);
    EXPECT_EQ(player->GetBuildingCount(), buildings - 1);
}
