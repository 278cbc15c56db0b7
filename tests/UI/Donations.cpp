// A bounty that is paid in soldiers, and the board of notices.
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/UI/Event/Notices/NewActivityFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Task/DraughtFrame.h"
#include "Classes/UI/Task/RewardAllFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "sample/server/SlowLine.h"
#include "sample/server/Table.h"
#include "tests/support/Game.h"

// Hangs up a board with the given bounties. It is written into the server's state first, and then
// the matching part of the greeting is handed to the running game, which otherwise wouldn't learn
// of the change. The board lasts for another 3000 seconds.
static void hang(Game& game, std::initializer_list<int> bounties) {
    Json::Value& board = game.player()["board"];
    board["state"] = 1;
    board["until"] = Json::Int64(game.server->now() + 3000);
    for (int bounty : bounties) board["tasks"].append(bounty);
    for (const sample::Message& one : game.server->greeting("1001", {"troops", "bounties"})) game.receive(one);
    game.run(1);
}

TEST(Donations, CoinsForABountyAreGivenOnce) {
    constexpr int Roof = 14;
    Game game;
    game.enterCity();
    game.player()["money"] = 12000;
    hang(game, {Roof});
    // Both requests leave before the game runs on, so the second can't know of the first one's
    // answer. 12000 - 7000 = 5000 coins are taken, the price of one donation.
    for (int i = 0; i < 2; ++i) RequestDonateresourcetask(Roof);
    game.run(1);
    EXPECT_EQ(game.player()["money"].asInt(), 7000);
    EXPECT_TRUE(TaskCollectionFrame::m_pThis->GetRewardTasks().tasks.at(Roof).IsClaimable());
}

TEST(Bounties, AVideoFinishesOneInPlaceOfCredit) {
    constexpr u16 Fights = 1;
    Game game;
    game.enterCity();
    hang(game, {Fights});
    // Kept for the comparison at the end: the video must leave the credit as it is.
    const int credit = game.player()["credit"].asInt();
    RequestSpeedBattlTaskByAds(Fights);
    game.run(1);
    const RewardTasks& board = TaskCollectionFrame::m_pThis->GetRewardTasks();
    EXPECT_TRUE(board.tasks.at(Fights).IsClaimable());
    EXPECT_EQ(board.finishedNow, 1);
    EXPECT_EQ(game.player()["credit"].asInt(), credit);
}

TEST(Bounties, ClaimedTogetherAreShownOnceTheyAreGiven) {
    constexpr u16 Spell = 6, Sweeps = 10, Debt = 4;
    Game game;
    game.enterCity();
    // Two of the three bounties are done. Debt isn't, and serves as the one whose news must not
    // open the screen.
    for (u16 done : {Spell, Sweeps}) game.player()["bounties"]["done"][std::to_string(done)] = true;
    hang(game, {Spell, Sweeps, Debt});
    // The server stays silent on the claim, so that the test can send the answers itself and
    // choose their order.
    game.server->answer(1917, nullptr);
    TaskCollectionFrame::m_pThis->GetAllDayReward();
    // Builds the message with a list of one bounty: the count at offset 8, the bounty at 12 and
    // its two flags behind it.
    const auto news = [](u16 bounty, bool isTaken) {
        return sample::Message(1916, 168)
            .set<u8>(5, 1)
            .set<i32>(8, 1)
            .set<u16>(12, bounty)
            .set<u8>(14, isTaken)
            .set<u8>(15, isTaken);
    };
    // News of a bounty that nobody has claimed arrives while the claim is still waiting. It must
    // not pass for its answer.
    game.receive(news(Debt, false));
    EXPECT_FALSE(RewardAllFrame::m_pThis->IsShow());
    // Offset 16 begins a second list of the same form, with its count, then the bounty at 20 and
    // the flags at 22 and 23. So one message gives both bounties.
    game.receive(news(Spell, true).set<i32>(16, 1).set<u16>(20, Sweeps).set<u8>(22, 1).set<u8>(23, 1));
    for (u16 given : {Spell, Sweeps}) EXPECT_TRUE(TaskCollectionFrame::m_pThis->GetRewardTasks().tasks.at(given).taken);
    EXPECT_TRUE(game.runUntil([] { return RewardAllFrame::m_pThis->IsShow(); }));
}

// What doesn't fit would be lost.
TEST(Bounties, TheirChestsWaitForRoomAndTellWhatTheyBrought) {
    constexpr u16 Claim = 1917, Candle = 17, Bounties[] = {1, 4, 6, 10};
    Game game;
    // 999 leave no room for another Candle. The number is set before enterCity, so that the game
    // knows it from the login.
    game.player()["items"][std::to_string(Candle)] = 999;
    game.enterCity();
    GetMainPlayer()->GetCityCenter()->level = 3;
    for (u16 bounty : Bounties) game.player()["bounties"]["taken"][std::to_string(bounty)] = true;
    hang(game, {1, 4, 6, 10});
    // Tells whether a tap on the chests sends a claim. What was sent before the tap is dropped
    // first, so the answer concerns this tap alone and the function can be used twice.
    const auto claims = [&] {
        TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties);
        game.run(0.5f);
        game.sent();
        game.tap("TaskCollectionFrame", "MainCanvas.BottomCanvas_0.FinishCanvas");
        game.run(1);
        return std::ranges::count(game.sent(), Claim) > 0;
    };
    EXPECT_FALSE(claims());
    EXPECT_TRUE(TaskCollectionFrame::m_pThis->IsShow());
    // Tells the game that it holds a single Candle. Now the chests have room and the same tap must
    // send the claim.
    game.receive(sample::Message(2501, 10).set<u16>(4, Candle).set<u16>(6, 1));
    EXPECT_TRUE(claims());
    EXPECT_TRUE(game.runUntil([] { return GainRewardPopFrame::m_pThis->IsShow(); }));
}

TEST(Donations, SoldiersLeaveTheirBarracksForABounty) {
    constexpr int Road = 13, Barracks = 3;
    constexpr const char* Screen = "DraughtFrame";
    Game game;
    game.enterCity();
    std::string barracks;
    // Troops are kept under the id of their building, not under its kind, so the id has to be
    // looked up.
    for (const Json::Value& building : game.player()["buildings"])
        if (building["base"].asInt() == Barracks) barracks = std::to_string(building["id"].asInt());
    ASSERT_NE(barracks, "");
    // Nine soldiers are ready, on which the numbers below rest.
    game.player()["troops"][barracks]["ready"]["1"] = 9;
    hang(game, {Road});
    DraughtFrame::m_pThis->GoShow(Road);
    game.run(1);
    // Each tap chooses one soldier.
    for (int i = 0; i < 3; ++i) {
        game.tap(Screen, "CanvasMain.CanvasSoldier.ListBoxSoldier[0].CanvasCell1.ItemCanvas");
        game.run(0.5f);
    }
    EXPECT_EQ(game.text(Screen, "CanvasMain.CanvasSelect.SkillCanvs.ExpNumLabel"), "3/12");
    game.tap(Screen, "CanvasMain.CanvasSelect.DonateCanvs");
    game.run(1);
    EXPECT_EQ(game.player()["troops"][barracks]["ready"]["1"].asInt(), 6);
    // The figure was a choice before and is the bounty's progress now. So it stays at 3/12 while
    // the number still to be added falls to +0.
    EXPECT_EQ(game.text(Screen, "CanvasMain.CanvasSelect.SkillCanvs.ExpNumLabel"), "3/12");
    EXPECT_EQ(game.text(Screen, "CanvasMain.CanvasSelect.SkillCanvs.ExpAddNumLabel"), "+0");

    // Soldiers on their way to a bounty can't be sent twice. Refused soldiers come back.
    sample::SlowLine::seconds = 1;
    // An empty 1925 counts as a refusal. It comes after a second.
    game.server->answer(
        1924, [](sample::Client& client, const sample::Message&) { client.send(sample::Message(1925, 1024)); });
    for (int i = 0; i < 2; ++i) {
        game.tap(Screen, "CanvasMain.CanvasSoldier.ListBoxSoldier[0].CanvasCell1.ItemCanvas");
        game.run(0.2f);
    }
    game.tap(Screen, "CanvasMain.CanvasSelect.DonateCanvs");
    // Shorter than the second that the line takes, so the checks see the soldiers on their way: 6
    // - 2 = 4 are left and 3 + 2 = 5 are counted. The refusal turns both back to 6 and 3.
    game.run(0.2f);
    constexpr const char* Ready = "CanvasMain.CanvasSoldier.ListBoxSoldier[0].CanvasCell1.ItemCanvas.LabelNum";
    EXPECT_EQ(game.text(Screen, Ready), "X4");
    EXPECT_EQ(game.text(Screen, "CanvasMain.CanvasSelect.SkillCanvs.ExpNumLabel"), "5/12");
    EXPECT_TRUE(game.runUntil([&] { return game.text(Screen, Ready) == "X6"; }));
    EXPECT_EQ(game.text(Screen, "CanvasMain.CanvasSelect.SkillCanvs.ExpNumLabel"), "3/12");

    // Another server may tell the bounty's progress after the answer.
    sample::SlowLine::seconds = 0;
    // This answer accepts one soldier: a count of one, then the barracks, the kind of soldier and
    // the number. No news of the bounty follows, so the screen has to reach 4/12 from the answer
    // alone.
    game.server->answer(1924, [&](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(1925, 1024)
                        .set<i16>(4, 1)
                        .set<u16>(6, u16(std::stoi(barracks)))
                        .set<u16>(8, 1)
                        .set<u16>(10, 1));
    });
    game.tap(Screen, "CanvasMain.CanvasSoldier.ListBoxSoldier[0].CanvasCell1.ItemCanvas");
    game.run(0.2f);
    game.tap(Screen, "CanvasMain.CanvasSelect.DonateCanvs");
    game.run(1);
    EXPECT_EQ(game.text(Screen, Ready), "X5");
    EXPECT_EQ(game.text(Screen, "CanvasMain.CanvasSelect.SkillCanvs.ExpNumLabel"), "4/12");
}

TEST(Notices, OnlyPagesOfTheWebOpen) {
    constexpr const char *Screen = "NewActivityFrame", *Go = "CanvasInfo.CanvasContent.OkBtn";
    Game game;
    // The first name contains a format sign, which has to appear as it is written. Its address is
    // a local file and gets no button, while the second one leads to the web.
    game.server->pages["/events"] =
        "<R><ActivityReport><array><Name>100%s</Name><TaskID>2</TaskID><Url>file:///etc/passwd</Url></array>"
        "<array><Name>B</Name><TaskID>2</TaskID><Url>https://example.org/</Url></array></ActivityReport></R>";
    game.enterCity();
    // The notices are fetched in the background, so the screen may open only when both are there.
    ASSERT_TRUE(game.runUntil([] { return StaticDB::GetActivityInfos().size() == 2; }));
    game.run(1);
    NewActivityFrame::m_pThis->Show(true);
    game.run(1);
    EXPECT_EQ(game.text(Screen, "CanvasInfo.CanvasContent.CanvasTitle.LabelTitle"), "100%s");
    EXPECT_FALSE(game.control(Screen, Go)->isVisible());
    game.tap(Screen, "CanvasInfo.CanvasLeft.ActivityListBox[1].CanvasCell1.ItemCanvas");
    game.run(1);
    EXPECT_TRUE(game.control(Screen, Go)->isVisible());
}

TEST(Notices, TheWholeBoardIsInTheLanguageOfTheLastLogin) {
    constexpr int Arabic = 15;
    Game game;
    game.player()["language"] = Arabic;
    // Called for what it does on the server: a login after which the player's language is in
    // force. The messages themselves aren't needed.
    game.server->greeting("1001", {"board"});
    const std::string page = sample::sitePages().at("/events")(*game.server, "/events");
    // Without comments in the page the search below would succeed on an empty one too.
    ASSERT_NE(page.find("<Comment>"), page.npos);
    // The texts of the table itself must be gone, each replaced by its translation.
    for (sample::Row row : sample::table("ActivityNotices"))
        for (const char* text : {"Name", "Time", "Comment", "RewardComment"})
            EXPECT_EQ(page.find(row->Attribute(text)), page.npos) << row->Attribute(text);
}
