// The hatching, by touches: from the hub to the letter that the ranking pays.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Evolution.h"
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "engine/Director.h"
#include "platform/PlatformImpl.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "tests/UI/TimedEvent.h"
#include "uitoolkit/D_Canvas.h"

using DragonBoard::Levels;

TEST(DragonBoard, AllSlideAndTwoEqualOnesGrowOnce) {
    using enum DragonBoard::E_Way;
    struct Case {
        DragonBoard::E_Way way;
        // CellOf turns a place on the line into a cell of the board, so one way of writing the
        // line serves all four ways.
        std::array<i8, 4> line, result;  // counted from the edge to which the dragons slide
        size_t steps;
    };
    // A dragon that has just grown doesn't grow again in the same slide: {3, 3, 3, 3} becomes two
    // 4s and not one 5. The pair nearest to the edge goes first, so {0, 2, 2, 2} gives {3, 2}. Two
    // of level 11 stay as they are. The steps count the dragons that move or merge, also one that
    // stays in its cell while another joins it, which makes two for {10, 10, 0, 0}.
    constexpr Case Cases[] = {
        {Left, {3, 3, 3, 3}, {4, 4, 0, 0}, 4},    {Right, {0, 2, 2, 2}, {3, 2, 0, 0}, 3},
        {Up, {1, 1, 2, 0}, {2, 2, 0, 0}, 3},      {Down, {11, 11, 0, 0}, {11, 11, 0, 0}, 0},
        {Left, {10, 10, 0, 0}, {11, 0, 0, 0}, 2}, {Up, {0, 0, 0, 5}, {5, 0, 0, 0}, 1},
        {Right, {2, 1, 2, 1}, {2, 1, 2, 1}, 0},
    };
    for (const Case& each : Cases) {
        // Names the number of the case in a failure's text, since all of them share the same
        // checks.
        SCOPED_TRACE(&each - Cases);
        Levels levels{}, result{};
        for (int place = 0; place < 4; ++place) {
            levels[DragonBoard::CellOf(each.way, 2, place)] = each.line[size_t(place)];
            result[DragonBoard::CellOf(each.way, 2, place)] = each.result[size_t(place)];
        }
        const DragonBoard::Slide slide = DragonBoard::Move(levels, each.way);
        EXPECT_EQ(slide.levels, result);
        EXPECT_EQ(slide.steps.size(), each.steps);
    }
    Levels full;
    full.fill(DragonBoard::Largest);
    EXPECT_FALSE(DragonBoard::CanMove(full));
    // Cells 5 and 6 are neighbours in the second row, and a single equal pair is enough for a
    // move.
    full[5] = full[6] = 4;
    EXPECT_TRUE(DragonBoard::CanMove(full));
}

namespace {

constexpr const char *Screen = "VazeriVizuruvirFrame", *Area = "#CanvasUseMian.CanvasBox";
// Row by row. A swipe to the left joins the two 1s into a 2 in cell 0, leaves 2 and 3 in their
// places and brings the 5 from cell 15 to cell 13.
constexpr Levels Usual = {1, 1, 0, 0, 2, 3, 0, 0, 0, 0, 0, 0, 4, 0, 0, 5};

// Two views of the same event meet here. state() and strength() read what the server has stored,
// info() and board() what the game has been told. A test that changes state() needs hear() or
// show() before the game knows of it.
struct Dragons : TimedEvent {
    void SetUp() override {
        game.player()["diamonds"] = 1000;
        game.enterCity();
        hear();
    }
    // Asks for the event. The first time it waits until the game has heard anything at all. Later
    // there is a record already, the wait ends at once, and the half second is what lets the new
    // answer arrive.
    void hear() {
        const u16 before = info().head.id;
        RequestAcTag(2, 177, 0);
        ASSERT_TRUE(game.runUntil([=] { return before || info().seconds; }));
        game.run(0.5f);
    }
    Json::Value& state() { return game.player()["dragons"]; }
    int strength() { return state()["strength"].asInt(); }
    // Puts a board on the server and opens the screen with it. The screen is closed meanwhile, so
    // that it starts from the new board. A shorter list leaves the other cells at 0. The last call
    // clears what was sent, so that a test counts only its own messages.
    void show(const Levels& levels = Usual) {
        VazeriVizuruvirFrame::m_pThis->Close(false);
        for (Json::ArrayIndex i = 0; i < levels.size(); ++i) state()["board"][i] = levels[i];
        hear();
        VazeriVizuruvirFrame::m_pThis->Show();
        game.run(0.5f);
        game.requests();
    }
    void give(int goods, int amount) { sample::give(*game.server->player(), {{goods, 0, amount}}); }
    void swipe(float x, float y) { game.drag(Finger::middle(game.control(Screen, Area)), {x, y}); }
    void swipeLeft() { swipe(-90, 5); }
    void click(const char* screen, const std::string& path) { game.tap(screen, path, 0.5f); }
    void tapCell(int cell) { click(Screen, std::string(Area) + ".Box" + std::to_string(cell)); }
    // Item 3 asks on a screen of its own, the others on a common one. After that, items 0 to 2
    // wait for a tap on a cell.
    void useItem(int number) {
        click(Screen, "#CanvasItem.Canvas" + std::to_string(number));
        click(number == 3 ? "VazeriVizuruvirItemUseTip2" : "AlertSimpleResUseForm", "#BtnUse");
    }
    Levels board() {
        Levels levels;
        std::memcpy(levels.data(), info().board, sizeof info().board);
        return levels;
    }
    // Counts the swipes that have reached the line, not those that the finger made.
    int moves() { return int(std::ranges::count(game.sent(), 6567)); }
    bool isVisible(const std::string& path) { return game.control(Screen, path)->isVisible(); }
    static const MSG_RESP_AC_EVOLUTION_INFO& info() { return my<Player_Evolution>()->GetEvolutionInfo(); }
};

}  // namespace

TEST_F(Dragons, ANewcomerComesFromTheHubAndMoves) {
    ActivityExNewFrame::m_pThis->Show(3, 177, false);
    game.run(2);
    click("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
    ASSERT_TRUE(VazeriVizuruvirFrame::m_pThis->IsShow());
    EXPECT_FALSE(ActivityExNewFrame::m_pThis->IsShow());
    EXPECT_EQ(game.text(Screen, "#TopRight.LabelCount"), "60/60");
    EXPECT_EQ(DragonBoard::CountOf(board()), 2);
    show();
    swipeLeft();
    game.run(1);
    EXPECT_EQ(strength(), 59);
    EXPECT_EQ(board()[0], 2) << "two eggs";
    EXPECT_EQ(board()[13], 5);
    // Six dragons become five when the eggs join, and the new one makes six again.
    EXPECT_EQ(DragonBoard::CountOf(board()), 6) << "one has hatched";
    EXPECT_EQ(game.text(Screen, "#CanvasUseMian.LabelCount"), "2");
    EXPECT_TRUE(isVisible(std::string(Area) + ".Box13.Image"));
}

TEST_F(Dragons, ASwipeWaitsForTheAnswerToTheLastOne) {
    show();
    // Moves the finger by only 10 each way.
    game.drag(Finger::middle(game.control(Screen, Area)), {10, 10});
    EXPECT_EQ(moves(), 0) << "too short";
    sample::SlowLine::seconds = 2;
    swipeLeft();
    game.run(0.5f);
    // The two eggs have merged on the screen while the answer is still two seconds away.
    EXPECT_EQ(game.control(Screen, std::string(Area) + ".Box1.Image")->isVisible(), false) << "shown at once";
    // Both swipes fall into that wait and are dropped, not kept for later.
    swipe(0, 90);
    swipeLeft();
    game.run(0.2f);
    EXPECT_EQ(moves(), 1);
    ASSERT_TRUE(game.runUntil([&] { return info().strength == 59; }));
    sample::SlowLine::seconds = 0;
    game.run(1);
    swipe(0, -90);
    game.run(1);
    EXPECT_EQ(strength(), 58);
}

TEST_F(Dragons, WhoSwipesOnASilentLineReadsThatItWaits) {
    show();
    game.server->isSilent = true;
    swipeLeft();
    // Long enough for the game to notice that no answer comes.
    game.run(6);
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(Awaited::StillWaits));
}

TEST_F(Dragons, TheSwipeAfterOneThatTheSystemTookAwayCounts) {
    show();
    const engine::Point middle = Finger::middle(game.control(Screen, Area));
    game.press(middle);
    game.move(middle + engine::Point(-90, 5));
    // The system ends the touch in place of a lifted finger. The swipe had gone far enough and has
    // counted, so with the next one 60 falls to 58. A game that still held the first finger would
    // miss the second.
    engine::Director::instance()->touches().cancelled(1, {});
    game.run(1);
    swipe(0, -90);
    game.run(1);
    EXPECT_EQ(strength(), 58);
}

TEST_F(Dragons, ARefusedSwipeSendsThemHomeAndTheNextOneCounts) {
    show();
    // The answer is a 6564 with 9 at offset 16, which means a refusal. The dragons that were moved
    // ahead of the answer have to go back, so cell 1 is filled again.
    game.server->answer(6567, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(6564, 212).set<u8>(16, 9));
    });
    swipeLeft();
    game.run(1);
    EXPECT_TRUE(isVisible(std::string(Area) + ".Box1.Image"));
    // Puts the server's usual answer back. Only this swipe costs strength.
    game.server->answer(6567, sample::answers().at(6567));
    swipeLeft();
    game.run(1);
    EXPECT_EQ(strength(), 59);
}

TEST_F(Dragons, AfterALostConnectionASwipeHasCountedOnce) {
    show();
    // The answer won't come within the test. The server has counted the swipe all the same, and
    // after the line is back the game has to take over that board without sending the swipe again.
    sample::SlowLine::seconds = 1000;
    swipeLeft();
    loseLine();
    EXPECT_EQ(strength(), 59);
    EXPECT_EQ(board()[0], 2);
    swipe(0, -90);
    game.run(1);
    EXPECT_EQ(strength(), 58);
}

TEST_F(Dragons, WithoutStrengthOrRoomHeIsTold) {
    // No two neighbours are equal and no cell is free, so nothing can move and a new game is
    // offered.
    show({1, 2, 1, 2, 2, 1, 2, 1, 1, 2, 1, 2, 2, 1, 2, 1});
    ASSERT_TRUE(AlertSimpleFrame::m_pThis->IsShow());
    click("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonIcon");
    EXPECT_EQ(DragonBoard::CountOf(board()), 2) << "a new board";
    // Both stand at the left edge already and differ, so the swipe would change nothing.
    show({1, 2, 0, 0});
    swipeLeft();
    EXPECT_EQ(toast(), GetTextInfo(175058));
    state()["strength"] = 0;
    // The time from which strength is regained starts now. Otherwise some could be back before the
    // swipe.
    state()["since"] = Json::Int64(now);
    show();
    swipeLeft();
    EXPECT_EQ(toast(), GetTextInfo(175070));
    EXPECT_EQ(moves(), 0);
    // One strength returns after 20 seconds.
    now += 20;
    EXPECT_TRUE(game.runUntil([&] { return game.text(Screen, "#TopRight.LabelCount") == "1/60"; }));
}

TEST_F(Dragons, WhatHelpsIsPaidForOnce) {
    show();
    click(Screen, "#CanvasItem.Canvas0");
    EXPECT_EQ(toast(), GetTextInfo(175060));
    // The goods behind the four items, three of each.
    for (int goods = 46; goods <= 49; ++goods) give(goods, 3);
    game.run(0.5f);
    useItem(0);
    EXPECT_TRUE(isVisible(std::string(Area) + ".Box0.BtnDel"));
    EXPECT_FALSE(isVisible(std::string(Area) + ".Box12.BtnDel")) << "too large";
    // While an item waits for its cell, a swipe must not move the board.
    swipeLeft();
    EXPECT_EQ(moves(), 0);
    tapCell(0);
    EXPECT_EQ(board()[0], 0);
    // A 4 is too large for this item, so the tap changes nothing and uses nothing up.
    tapCell(12);
    EXPECT_EQ(board()[12], 4);
    click(Screen, "#CanvasUseMian.BtnCancel");

    // Item 1 exchanges two cells, here the 2 in cell 4 and the 5 in cell 15. The third tap comes
    // too late to replace one of them.
    useItem(1);
    tapCell(4);
    tapCell(15);
    tapCell(12);
    EXPECT_TRUE(isVisible(std::string(Area) + ".Box15.ImgSel"));
    EXPECT_FALSE(isVisible(std::string(Area) + ".Box12.ImgSel")) << "two are chosen already";
    my<Player_Evolution>()->SetPortalNum(3);  // makes the screen draw the whole board anew
    EXPECT_TRUE(isVisible(std::string(Area) + ".Box15.ImgSel"));
    click(Screen, "#CanvasUseMian.BtnUse");
    EXPECT_EQ(board()[4], 5);
    EXPECT_EQ(board()[15], 2);
    click(Screen, "#CanvasUseMian.BtnCancel");

    useItem(2);
    tapCell(5);
    EXPECT_EQ(board()[5], 4);
    click(Screen, "#CanvasUseMian.BtnCancel");
    // Adds 10, even above the 60 at which strength stops growing by itself.
    useItem(3);
    EXPECT_EQ(strength(), 70);
    // Each item was used once, so two of three are left, in spite of the taps that were turned
    // down.
    for (int item = Dragons_FirstItem; item <= Dragons_Liquid; ++item) {
        EXPECT_EQ(DragonItemsHeld(item), 2) << item;
        EXPECT_EQ(DragonItemUses(item), 1) << item;
    }
}

TEST_F(Dragons, WhatIsPutAwayBeforeTheAnswerCanBeUsedAgain) {
    show();
    give(49, 3);
    game.run(0.5f);
    useItem(2);
    // The choice is put away while the answer is still on its way. The item takes effect
    // nevertheless, and its second use must not be blocked by the first.
    sample::SlowLine::seconds = 2;
    tapCell(5);
    click(Screen, "#CanvasUseMian.BtnCancel");
    ASSERT_TRUE(game.runUntil([&] { return board()[5] == 4; }));
    sample::SlowLine::seconds = 0;
    useItem(2);
    tapCell(0);
    EXPECT_EQ(board()[0], 2);
}

TEST_F(Dragons, AnAchievementPaysOnceAndAnotherIsShown) {
    state()["hatched"]["3"] = 1;
    show();
    const int item = StaticDB::GetAllEvolutionAchievement().at(1).Award[0].id;
    const int before = sample::countOfItem(*game.server->player(), item);
    // The list runs backwards: achievement 1 stands in row 13.
    const auto icon = [](int id) { return "#ListAchievement[" + std::to_string(14 - id) + "].CanvasCell1.ImgIcon"; };
    click(Screen, icon(1));
    EXPECT_TRUE(GainRewardPopFrame::m_pThis->IsShow());
    GainRewardPopFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_EQ(sample::countOfItem(*game.server->player(), item), before + 3);
    // The second tap must not pay again. It opens the screen with what a further achievement asks
    // for.
    click(Screen, icon(1));
    EXPECT_EQ(game.text("VazeriVizuruvirRewardFrame", "#CanvasMain.CanvalLabel.Label2"), "4");
    EXPECT_EQ(sample::countOfItem(*game.server->player(), item), before + 3);
}

TEST_F(Dragons, PacksAreBoughtAsOftenAsTheySay) {
    show();
    click(Screen, "#BtnGift");
    game.run(1);
    const auto cell = [](int row) { return "#List[" + std::to_string(row) + "].CanvasCell1."; };
    // The pack can be had once. The second tap must neither add to the two traps nor cost
    // anything.
    for (int i = 0; i < 2; ++i) click("VazeriVizuruvirGiftFrame", cell(0) + "Btn");
    EXPECT_EQ(DragonItemsHeld(Dragons_Trap), 2);
    EXPECT_EQ(game.text("VazeriVizuruvirGiftFrame", cell(0) + "Num"), "0/1");
    click("VazeriVizuruvirGiftFrame", cell(2) + "Btn");
    // The question whether to pay may or may not appear, and the test has to get through in both
    // cases.
    if (PayAlertFrame::m_pThis.Shown()) click("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    EXPECT_EQ(DragonItemsHeld(Dragons_Trap), 5);
    // The pack costs 20 of the 1000 diamonds and brings three more traps.
    EXPECT_EQ(game.player()["diamonds"].asInt(), 980);
    click("VazeriVizuruvirGiftFrame", cell(1) + "AdsBtn");
    // Takes the platform's part and reports that the video has been watched to its end.
    PlatformImpl::getInstance()->onRewardedVideoAdShowFinished(20);
    game.run(1);
    EXPECT_EQ(state()["gifts"]["2"].asInt(), 1);
}

TEST_F(Dragons, ThePassPaysWhatItShows) {
    constexpr const char* Pass = "VazeriVizuruvirBPFrame";
    state()["points"] = 100;  // enough for three levels of the pass
    show();
    EXPECT_TRUE(isVisible("#BtnBp.CanvasRedTip"));
    click(Screen, "#BtnBp");
    game.run(1);
    game.requests();
    // No time passes between the taps, so they all come before the first answer. One claim may go
    // out.
    for (int i = 0; i < 3; ++i) game.tap(Pass, "#BtnGetAll");
    EXPECT_EQ(std::ranges::count(game.sent(), 6568), 1);
    game.run(1);
    EXPECT_EQ(info().normalClaimed, 3);
    EXPECT_EQ(info().seniorClaimed, 0);
    click("VazeriVizuruvirBPGetFrame", "#BtnList.BtnGoldBuy");
    click("VazeriVizuruvirBPBuyFrame", "#BtnGoldBuy");
    if (PayAlertFrame::m_pThis.Shown()) click("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(1);
    EXPECT_EQ(info().hasPass, 1);
    // The pass costs 60 diamonds. It opens the second row for the levels reached before, so the
    // next claim brings all three.
    EXPECT_EQ(game.player()["diamonds"].asInt(), 940);
    click(Pass, "#BtnGetAll");
    game.run(1);
    EXPECT_EQ(info().seniorClaimed, 3);
    click("VazeriVizuruvirBPGetFrame", "#BtnList.BtnOk");
    click(Pass, "#BtnGetAll");
    EXPECT_EQ(toast(), GetTextInfo(160397));
}

TEST_F(Dragons, ARefusedClaimCanBeTriedAgain) {
    constexpr const char* Pass = "VazeriVizuruvirBPFrame";
    state()["points"] = 100;
    show();
    click(Screen, "#BtnBp");
    game.run(1);
    game.requests();
    // The server stays silent and the test sends the refusal by hand. The game must then stop
    // waiting, or the second tap would send nothing.
    game.server->answer(6568, nullptr);
    click(Pass, "#BtnGetAll");
    sample::Message refusal(6564, 212);
    refusal.set<u8>(16, 9);
    game.receive(refusal);
    game.run(0.5f);
    click(Pass, "#BtnGetAll");
    EXPECT_EQ(std::ranges::count(game.sent(), 6568), 2);
}

TEST_F(Dragons, OnTheDayOfRestTheBoardIsClosedAndRanksArePaid) {
    state()["best"] = 90'000;
    show();
    const auto letters = game.player()["letters"].size();
    // The playing time is over after this, and the screen changes by itself.
    now += 3000;
    ASSERT_TRUE(game.runUntil([&] { return isVisible("#CanvasUseMian.CanvasEnd"); }));
    game.run(1);
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
    EXPECT_FALSE(isVisible("#BtnGift"));
    game.requests();
    swipeLeft();
    // Sent past the screen, which would hold a swipe back: the server has to refuse it as well, so
    // the strength stays at 60.
    RequestEvolutionGameOperate(Dragons_Left);
    game.run(0.5f);
    EXPECT_EQ(strength(), 60);
    click(Screen, "#BtnRank");
    game.run(1);
    EXPECT_EQ(game.text("VazeriVizuruvirRankFrame", "#SeasonRank.CanvasSelf.LabelRank"), "1");
    EXPECT_EQ(game.text("VazeriVizuruvirRankFrame", "#SeasonRank.CanvasSelf.LabelNum"), "90000");
    // The next season begins. It wipes the best result, but must not pay the old one a second
    // time.
    now += 600;
    game.run(1);
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
    EXPECT_EQ(state()["best"].asInt(), 0) << "a new season";
}

TEST_F(Dragons, WhatTheServerTellsIsTakenAsItComes) {
    show();
    sample::Message message(6564, 212);
    // Values beyond what the event knows, to see that the screen can draw them and take a swipe on
    // them.
    message.set<u32>(4, 90'000).set<u8>(54, 255).set<u8>(200, 255).set<u8>(58, 1).set<u16>(18, 5);
    // The bytes run from 120 to 255. From the second one, 129, they are larger than an i8 can
    // hold.
    for (size_t i = 0; i < 16; ++i) message.set<u8>(140 + i, u8(120 + 9 * i));
    game.receive(message);
    game.run(1);
    swipeLeft();
    game.run(1);
    // With 9 at offset 16 the message is a refusal, and the strength of 77 in it must not be taken
    // over.
    message.set<u8>(16, 9).set<u16>(18, 77);
    game.receive(message);
    game.run(0.5f);
    EXPECT_NE(info().strength, 77) << "of an unknown state";
}
