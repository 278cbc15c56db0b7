// The rankings of the ladder and of the race for the top, and the best players whom others salute.
#include "sample/server/Rankings.h"
#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Arena/RacingRankFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaIntegralFrame.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"

// Opens the ranking screens and checks which lists, names and salutes they show. Some lists come
// from the sample server on request; others are built here byte by byte and handed to
// game.receive(), to bring an answer late, empty or with an entry that must not be shown. The city
// is entered once in SetUp, after the clock has been set, and the clock then stands still. The
// salute tests check the client's memory of the day as well as what it sends.
struct LadderRankings : testing::Test {
    void SetUp() override {
        // Second 60 of a season of 3600 seconds. The cast makes the lambda return an i64.
        game.server->now = [] { return i64(3600) * 480'000 + 60; };
        game.enterCity();
    }
    Game game;
};

// A member of an alliance whom nobody plays gets his city at the first look.
TEST_F(LadderRankings, LookingAtSomebodyMovesNobody) {
    constexpr i64 Member = 9101;
    sample::Client& client = *game.server->player();
    // Calls the server's own list maker without a request, so the count doesn't depend on what the
    // client has loaded.
    const auto places = [&] { return sample::rankings().at(0)(client, {}).size(); };
    const size_t before = places();
    RequestPlayerInformation(Member);
    // The member's record must exist before the places are counted again, or an unchanged count
    // would prove nothing.
    ASSERT_TRUE(game.runUntil([&] { return game.server->state["players"].isMember(std::to_string(Member)); }));
    EXPECT_EQ(places(), before);
}

TEST_F(LadderRankings, TheBestOfEachHallCanBeSaluted) {
    // The first entry spells out std::tuple, from which the type of the whole list is deduced; the
    // second can then be a plain pair of braces.
    for (const auto& [tab, page, hall] : {std::tuple(Rank_Racing, "RacingRankSubFrame", Celebrity_Racing),
                                          {Rank_TopRace, "TopRankSubFrame", Celebrity_TopRace}}) {
        SCOPED_TRACE(page);
        RankEntranceFrame::m_pThis->Show(tab);
        game.run(2);
        EXPECT_FALSE(game.text(page, "CanvasMain.CanvasBody.Canvas1.LabelName").empty());
        game.tap(page, "CanvasMain.CanvasBody.Canvas1.BtnShowInfo");
        game.run(0.5f);
        EXPECT_TRUE(Player_Rank::m_pThis->IsWorshipped(hall));
    }
}

// He has saluted on another device.
TEST_F(LadderRankings, ARefusedSaluteWasTheDaysOnlyOne) {
    constexpr u16 Salute = 1774;
    // The refusal repeats the type of the request in byte 5, so that the client can tell which
    // hall it is for.
    game.server->answer(Salute, [](sample::Client& client, const sample::Message& request) {
        client.send(
            sample::Message(1775, 264).set<u8>(4, 1).set<u8>(5, request.as<MSG_REQUEST_WORSHIPCELEBRITY>().type));
    });
    RankEntranceFrame::m_pThis->Show(Rank_Racing);
    game.run(2);
    for (int tap = 0; tap < 2; ++tap) {
        game.tap("RacingRankSubFrame", "CanvasMain.CanvasBody.Canvas1.BtnShowInfo");
        game.run(0.5f);
    }
    // The first tap is refused and must still use up the day's salute, so the second tap sends
    // nothing.
    EXPECT_EQ(std::ranges::count(game.sent(), Salute), 1);
    EXPECT_TRUE(Player_Rank::m_pThis->IsWorshipped(Celebrity_Racing));
}

TEST_F(LadderRankings, AnEmptyListSaysSoOnItsOwnTab) {
    const auto choose = [&](const char* tab) {
        game.tap("RacingRankFrame", tab);
        game.run(0.5f);
    };
    RacingRankFrame::m_pThis->Show(true);
    game.run(1);
    // Both tabs are visited so that the list arrives for a tab that has been opened but is now
    // hidden. It may not show the empty notice on the first tab, yet the second must have it when
    // chosen.
    choose("CanvasMain.CanvasTabs.Tab2");
    choose("CanvasMain.CanvasTabs.Tab1");
    game.receive(sample::Message(1011, 1008).set<u32>(4, 5));  // an empty list for the second tab
    game.run(0.1f);
    EXPECT_FALSE(game.control("RacingRankFrame", "CanvasMain.CanvasEmpty")->isVisible());
    choose("CanvasMain.CanvasTabs.Tab2");
    EXPECT_TRUE(game.control("RacingRankFrame", "CanvasMain.CanvasEmpty")->isVisible());
}

TEST_F(LadderRankings, TheLadderComesThoughOtherTabsWereTappedMeanwhile) {
    sample::SlowLine::seconds = 1;
    {
        const int button = 0;
        // Awaited covers just the call of Show. The taps on the tabs below come after its end and
        // aren't made under it.
        const Awaited asks(&button);
        RacingRankFrame::m_pThis->Show(true);
    }
    game.run(0.2f);
    for (const char* tab : {"CanvasMain.CanvasTabs.Tab2", "CanvasMain.CanvasTabs.Tab1"}) {
        game.tap("RacingRankFrame", tab);
        game.run(0.2f);
    }
    // The last request leaves about 0.4 seconds after the first and each answer takes one, so
    // three seconds are enough for the whole queue.
    game.run(3);
    EXPECT_FALSE(game.control("RacingRankFrame", "CanvasMain.LabelLoading")->isVisible());
}

TEST_F(LadderRankings, WhoHasLeftTheWarLeavesNoGapAmongItsAlliances) {
    constexpr u32 ByPoints = 34;
    GVGConsortiaIntegralFrame::m_pThis->Show(true);
    game.run(1);
    sample::Message page(1011, 1008);
    page.set<u32>(4, ByPoints).set<i32>(20, 2).set<u8>(1002, 2);
    // Entries are 96 bytes long and start at 24, so the second begins at 120. It alone has a value
    // at its offset 72; the first has none and must disappear, which moves Hearth up to rank 1.
    page.text(24 + 32, 31, "Gone").text(120 + 32, 31, "Hearth").set<i32>(120 + 72, 7);
    page.set<i32>(984, 2);  // the place of the player's own alliance
    game.receive(page);
    game.run(0.5f);
    EXPECT_EQ(game.text("GVGConsortiaIntegralFrame", "#ListBox[0].CanvasCell1.LabelName"), "Hearth");
    EXPECT_EQ(game.text("GVGConsortiaIntegralFrame", "#ListBox[0].CanvasCell1.LabelRank"), "1");
    const char* own = "CanvasMain.CanvasSelf.CanvasCell.LabelName";
    EXPECT_EQ(game.text("GVGConsortiaIntegralFrame", own), "Hearth");
    // Now the own alliance is third, a place that the earlier page doesn't hold. Its name must be
    // kept and not be looked up by place again.
    game.receive(sample::Message(1011, 1008).set<u32>(4, ByPoints).set<i32>(16, 1).set<i32>(20, 12).set<i32>(984, 3));
    game.run(0.5f);
    EXPECT_EQ(game.text("GVGConsortiaIntegralFrame", own), "Hearth") << "somebody has passed it meanwhile";
}

TEST_F(LadderRankings, TheLadderIsListedWholeAndByNobility) {
    RacingRankFrame::m_pThis->Show(true);
    game.run(1.5f);
    const char* first = "CanvasMain.CanvasSub1.ListViewItems[0].CanvasCell1.RacingRankCellCanvas.CanvasMain.LabelName";
    EXPECT_FALSE(game.text("RacingRankFrame", first).empty());
    game.tap("RacingRankFrame", "CanvasMain.CanvasTabs.Tab2");
    game.run(1);
    // Each tab has its own canvas, and choosing one must also hide the other, or the lists would
    // lie on top of each other.
    EXPECT_TRUE(game.control("RacingRankFrame", "CanvasMain.CanvasSub2")->isVisible());
    EXPECT_FALSE(game.control("RacingRankFrame", "CanvasMain.CanvasSub1")->isVisible());
}
