// Goblins: they bring what they have offered to the player.
#include "Classes/Logic/City/Goblin.h"

#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/GoblinHandler.h"
#include "Classes/UI/Event/Goblin/GoblinEventFrame.h"
#include "map/INode.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Line.h"

TEST(Goblins, KeepToTheirOffersUntilMidnight) {
    constexpr i64 Hour = 3600, Midnight = 20000 * 24 * Hour;
    // The day is four hours old. Two steps of five hours lead to 14:00, so both checks still fall
    // on the same day.
    i64 now = Midnight - 20 * Hour;
    Game game;
    game.server->now = [&now] { return now; };
    game.enterCity();
    // This and kept() give the same kind of map, from slot to event: here as the game shows the
    // goblins, there as the server has saved them. So the two can be compared directly.
    const auto shown = [] {
        std::map<int, int> events;
        for (const auto& [slot, goblin] : GetMainPlayer()->GetGoblins()) events[int(slot)] = goblin->baseId;
        return events;
    };
    const auto kept = [&game] {
        std::map<int, int> events;
        for (const Json::Value& goblin : game.player()["goblins"]["all"])
            events[goblin["slot"].asInt()] = goblin["event"].asInt();
        return events;
    };
    const std::map<int, int> offers = shown();
    ASSERT_FALSE(offers.empty());
    now += 5 * Hour;
    RequestGoblinEventInfo();
    game.run(0.5f);
    EXPECT_EQ(shown(), kept());
    now += 5 * Hour;
    // A new login makes the server tell its goblins again, which would show if it drew new ones.
    reconnect(game);
    game.run(0.5f);
    EXPECT_EQ(shown(), offers) << "they stay all day";

    now = Midnight;
    // At midnight the game has to clear the old offers by itself. New ones are asked for after
    // that, so the two steps can't be mixed up.
    ASSERT_TRUE(game.runUntil([&] { return shown().empty(); }));
    RequestGoblinEventInfo();
    ASSERT_TRUE(game.runUntil([&] { return !shown().empty(); })) << "others come";
    EXPECT_EQ(shown(), kept());
    EXPECT_NE(shown(), offers);
}

TEST(Goblins, WhoeverWasSentOffAsTheLineFellSilentIsAtWork) {
    Game game;
    game.enterCity();
    game.run(1);
    const auto first = [] { return GetMainPlayer()->GetGoblinFromIndex(0); };
    ASSERT_TRUE(first());
    GoblinEventFrame::m_pThis->Show(true);
    game.run(0.5f);
    // The answer to the order would take far longer than the game waits, so the line counts as
    // dead although the order has gone out.
    sample::SlowLine::seconds = 1000;
    game.tap("GoblinEventFrame", "#CollectList[0].CanvasCell.OptCanvas.BtnMine");
    outlastSilence(game);
    // The server has carried out the order, so the state after the new login shows the goblin at
    // work without a second tap.
    EXPECT_TRUE(game.runUntil([&] { return first() && first()->building == Goblin::Mining; }));
}

// The server removes a tent as soon as it is emptied.
TEST(Goblins, WhatATentYieldsCanBeReadBeforeItGoes) {
    constexpr int Tent = 900, Base = 61;
    Game game;
    // Tent and goblin are written into the server's state before the login, so they reach the game
    // together with the city.
    Json::Value tent, goblin;
    tent["id"] = Tent;
    tent["base"] = Base;
    tent["x"] = tent["y"] = 10;
    tent["level"] = 1;
    game.player()["buildings"].append(tent);
    goblin["building"] = Tent;
    goblin["event"] = 1;
    game.player()["goblins"]["all"].append(goblin);
    game.player()["goblins"]["next"] = Json::Int64(game.server->now() + 3600);
    game.enterCity();
    ASSERT_TRUE(GetMainPlayer()->GetBuilding(Tent));
    // The pointer holds the picture, so it can still be looked at when the building is gone.
    const engine::Ptr<INode> picture = GetMainPlayer()->GetBuilding(Tent)->node;
    ASSERT_TRUE(picture);
    const float full = picture->getScale();
    RequestGoblinReceive(Tent, 1, 0, 1);
    ASSERT_TRUE(game.runUntil([] { return !GetMainPlayer()->GetBuilding(Tent); }));
    // The player's data has lost the tent by now, but its picture stays at full size for at least
    // this long, so the yield can be read. Within the next second it goes.
    game.run(0.7f);
    EXPECT_TRUE(picture->getParent());
    EXPECT_EQ(picture->getScale(), full);
    game.run(1);
    EXPECT_FALSE(picture->getParent());
}
