// Goblins: they bring what they have offered to the player.
#include "Classes/Logic/City/Goblin.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/GoblinHandler.h"
#include "Classes/UI/Event/Goblin/GoblinEventFrame.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Line.h"

TEST(Goblins, KeepToTheirOffersUntilMidnight) {
    constexpr i64 Hour = 3600, Midnight = 20000 * 24 * Hour;
    i64 now = Midnight - 20 * Hour;
    Game game;
    game.server->now = [&now] { return now; };
    game.enterCity();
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
    ASSERT_FALSE(shown().empty());
    now += 5 * Hour;
    RequestGoblinEventInfo();
    game.run(0.5f);
    EXPECT_EQ(shown(), kept());

    now = Midnight;
    ASSERT_TRUE(game.runUntil([&] { return shown().empty(); }));
    RequestGoblinEventInfo();
    ASSERT_TRUE(game.runUntil([&] { return !shown().empty(); })) << "others come";
    EXPECT_EQ(shown(), kept());
}

TEST(Goblins, WhoeverWasSentOffAsTheLineFellSilentIsAtWork) {
    Game game;
    game.enterCity();
    game.run(1);
    const auto first = [] { return GetMainPlayer()->GetGoblinFromIndex(0); };
    ASSERT_TRUE(first());
    GoblinEventFrame::m_pThis->Show(true);
    game.run(0.5f);
    sample::SlowLine::seconds = 1000;
    game.tap("GoblinEventFrame", "#CollectList[0].CanvasCell.OptCanvas.BtnMine");
    outlastSilence(game);
    EXPECT_TRUE(game.runUntil([&] { return first() && first()->building == Goblin::Mining; }));
}
