// The dream land's board: from the hub to the treasures, what they bring, and the atlas that they fill.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandIdentifyFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandMainFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandRankFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Reward/RewardViewFrame.h"
#include "tests/UI/TimedEvent.h"

namespace {

constexpr const char *Screen = "DreamLandMainFrame", *Look = "DreamLandIdentifyFrame";
// What a cell can hold, in the numbers that the server's state and GetDreamLandGridData share.
// Empty is 1 and not 0, for 0 is what the client gives for a place it holds no valid content for.
// A treasure of several parts takes one number for each part: the four parts of a Square are
// Square to Square + 3, row by row.
enum : int { Empty = 1, Bomb, Exit, Small = 11, Square = 21, Shell = 41, Coins = 51 };

// The tests write the board they need straight into the server's state, let the client ask for it,
// and then tap the window as a player would. The board has 30 cells in rows of six, so cell 13
// lies in row 2, column 1, counted from zero.
struct DreamLand : TimedEvent {
    void SetUp() override {
        game.enterCity();
        hear();
    }
    // Asks the server for the event and waits until its end is known to the client. Once an end is
    // known that wait may be over at once, so the half second after it is what gives a later
    // answer time to arrive.
    void hear() {
        RequestAcTag(2, 181, 0);
        ASSERT_TRUE(game.runUntil([] { return player().GetActivityEndTime(Activity_DreamLand); }));
        game.run(0.5f);
    }
    // A reference into the server's own record. What a test writes here stays unknown to the
    // client until hear() or show() is called, and some tests rely on that gap.
    Json::Value& state() { return game.player()["miniGames"]["4"]["dreamLand"]; }
    int plays() { return state()["plays"].asInt(); }

    // Fills the board with these cells. All other cells are open and empty.
    struct Cell {
        int number, content;
        bool isOpen = false;
    };
    // Cells not named in the list are opened and emptied first, so that a test sees no treasure
    // but its own. A named cell is covered unless its third value is true. The number of plays is
    // left as it was.
    void set(const std::vector<Cell>& cells) {
        for (Json::ArrayIndex i = 0; i < 30; ++i) {
            state()["cells"][i] = Empty;
            state()["open"][i] = true;
        }
        for (const Cell& cell : cells) {
            state()["cells"][Json::ArrayIndex(cell.number)] = cell.content;
            state()["open"][Json::ArrayIndex(cell.number)] = cell.isOpen;
        }
        show();
    }
    // Closes the window before it asks, so that it opens again with the new state. The requests()
    // at the end drops what has been sent so far, and a test can count the messages in sent() from
    // here on.
    void show() {
        DreamLandMainFrame::m_pThis->Close(false);
        hear();
        DreamLandMainFrame::m_pThis->Show();
        game.run(0.5f);
        game.requests();
    }
    // Cells count from 0, their controls from 1: cell 7 is ImgGrid8.
    void dig(int cell) {
        game.tap(Screen, "#CanvasCenter.ImgGrid" + std::to_string(cell + 1));
        game.run(1);
    }
    void tapPiece(int number) {  // numbered in the order in which they came
        game.tap(Screen, "#CanvasCenter.Piece" + std::to_string(number));
        game.run(1);
    }
    // A cover has to be both visible and touchable. Tests therefore also use this to find out
    // whether the board still takes taps.
    bool isCovered(int cell) {
        D_Control* grid = game.control(Screen, "#CanvasCenter.ImgGrid" + std::to_string(cell + 1));
        return grid->isVisible() && grid->IsTouchEnable();
    }
    static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
};

}  // namespace

TEST_F(DreamLand, ANewcomerDigsUpABoardAndTakesTheExit) {
    ActivityExNewFrame::m_pThis->Show(3, 181, false);
    game.run(2);
    game.tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
    game.run(1);
    EXPECT_EQ(game.text(Screen, "#LabelPhysical"), "40/40");
    // Stays -1 if the board has no exit. The ASSERT_GE below must come before the exit is used,
    // since -1 % 6 is -1 and would become column 255 as a u8.
    int exit = -1;
    for (int cell = 0; cell < 30; ++cell) {
        const int content = state()["cells"][Json::ArrayIndex(cell)].asInt();
        if (content == Exit) exit = cell;
        // The content was read from the server's state beforehand, so the client's grid is
        // compared with something it had no part in.
        dig(cell);
        EXPECT_FALSE(isCovered(cell)) << cell;
        EXPECT_EQ(player().GetDreamLandGridData(cell / 6, cell % 6), content);
    }
    // Thirty digs at one play each leave 10 of the 40. Now that some are missing, the time label
    // is shown as well.
    EXPECT_EQ(game.text(Screen, "#LabelPhysical"), "10/40");
    EXPECT_TRUE(game.control(Screen, "#LabelPhysicalTime")->isVisible());
    ASSERT_GE(exit, 0);
    RequestDreamLandGameOperate(Dream_Leave, u8(exit / 6), u8(exit % 6));
    game.run(1);
    EXPECT_TRUE(GainRewardPopFrame::m_pThis->IsShow()) << "what he left lying";
    EXPECT_GT(state()["currency"].asInt(), 0);
    // Leaving through the exit brings a new board, and each of its cells is covered again.
    for (int cell = 0; cell < 30; ++cell) EXPECT_TRUE(isCovered(cell)) << cell;
}

// The Square lies on cells 0, 1, 6 and 7, which are rows 0 and 1 of columns 0 and 1. It can't be
// touched until cell 7, its last part, has been dug up.
TEST_F(DreamLand, ATreasureIsLookedAtInFourSteps) {
    set({{0, Square, true}, {1, Square + 1, true}, {6, Square + 2, true}, {7, Square + 3}});
    EXPECT_FALSE(game.control(Screen, "#CanvasCenter.Piece0")->IsTouchEnable()) << "a part is still covered";
    dig(7);
    // Written on the server before hear(), so that the client asks for the state after the change.
    state()["checks"] = 0b0101;
    hear();
    tapPiece(0);
    ASSERT_TRUE(DreamLandIdentifyFrame::m_pThis->IsShow());
    // Each tap reveals the result of one step. The image is checked before the tap too, or a
    // result that was visible from the start would pass.
    for (int step = 1; step <= 4; ++step) {
        EXPECT_FALSE(game.control(Look, "CanvasMain.ImgResult" + std::to_string(step))->isVisible());
        game.tap(Look, "CanvasClick");
        game.run(1);
        EXPECT_TRUE(game.control(Look, "CanvasMain.ImgResult" + std::to_string(step))->isVisible());
    }
    hear();
    EXPECT_FALSE(game.control(Look, "CanvasClose")->isVisible()) << "other news are no refusal";
    game.requests();
    // The look is finished, so the next tap asks for the treasure. Three quick taps must still
    // send a single message.
    for (int i = 0; i < 3; ++i) game.tap(Look, "CanvasClick");
    EXPECT_EQ(std::ranges::count(game.sent(), 6631), 1);
    game.run(1);
    EXPECT_FALSE(DreamLandIdentifyFrame::m_pThis->IsShow());
    EXPECT_GE(state()["currency"].asInt(), 2 * 4 * 3);
    EXPECT_EQ(player().GetDreamLandGridData(0, 0), Empty);
}

// The bomb at cell 7 is in row 1, column 1. Cells 0 and 14 touch it at opposite corners and open.
// Cell 15 is in row 2, column 3, two columns away, and stays covered. The bomb is the one thing
// lying open, which makes it Piece0.
TEST_F(DreamLand, ABombOpensWhatLiesAroundItForNothing) {
    set({{7, Bomb, true}, {0, Shell}, {14, Coins}, {15, Empty}});
    tapPiece(0);
    // All 40 plays are still there: neither the bomb nor the cells it opened used one.
    EXPECT_EQ(plays(), 40);
    EXPECT_FALSE(isCovered(0));
    EXPECT_FALSE(isCovered(14));
    EXPECT_TRUE(isCovered(15));
    EXPECT_EQ(player().GetDreamLandGridData(1, 1), Empty);
}

// A shell is worth 5. Under the second multiple a dig takes 10 plays, from 40 to 30, and the same
// shell is worth 50. The multiple can't be raised while something dug up still lies on the board;
// once the shell is collected, it can.
TEST_F(DreamLand, TheMultipleScalesWhatIsDugUpUnderIt) {
    set({{0, Shell}, {1, Shell}});
    game.tap(Screen, "#CanvasMultiple2");
    game.run(1);
    EXPECT_TRUE(game.control(Screen, "#CanvasMultiple2.ImgSelect")->isVisible());
    dig(0);
    EXPECT_EQ(plays(), 30);
    EXPECT_EQ(game.text(Screen, "#CanvasCenter.Piece0.LableRewardNum"), "50");
    game.tap(Screen, "#CanvasMultiple3");
    game.run(1);
    EXPECT_EQ(toast(), GetTextInfo(195353)) << "it would be worth more";
    EXPECT_TRUE(game.control(Screen, "#CanvasMultiple2.ImgSelect")->isVisible());
    tapPiece(0);
    EXPECT_EQ(state()["currency"].asInt(), 50);
    // The reward window must be gone before the board is tapped again.
    GainRewardPopFrame::m_pThis->Close(false);
    game.run(0.5f);
    game.tap(Screen, "#CanvasMultiple3");
    game.run(1);
    // The 30 plays left don't pay for a dig under the third multiple. The refusal costs nothing
    // and leaves the cell covered.
    dig(1);
    EXPECT_EQ(toast(), GetTextInfo(195357));
    EXPECT_TRUE(isCovered(1));
    EXPECT_EQ(plays(), 30);
}

TEST_F(DreamLand, WithoutPlaysNothingIsAsked) {
    set({{0, Shell}});
    state()["plays"] = 0;
    // 57 seconds of the wait for the next play have passed already. The five added below make 62,
    // and by then the label must show the new play.
    state()["playsSince"] = Json::Int64(now - 57);
    show();
    dig(0);
    EXPECT_EQ(toast(), GetTextInfo(195354));
    // The client refuses by itself: the toast comes without any message to the server.
    EXPECT_EQ(std::ranges::count(game.sent(), 6631), 0);
    now += 5;
    EXPECT_TRUE(game.runUntil([&] { return game.text(Screen, "#LabelPhysical") == "1/40"; }));
}

// Any answer may be lost. Each request counts once, and the board can still be touched.
TEST_F(DreamLand, ALostConnectionLeavesTheBoardAsItIs) {
    set({{0, Coins}, {1, Exit, true}, {2, Small, true}});
    // The delay is far longer than the test runs, so the answer can't arrive before the line is
    // lost. The server has handled the request all the same, which is why one play is gone. Each
    // loss below sets the delay anew.
    sample::SlowLine::seconds = 1000;
    dig(0);
    loseLine();
    EXPECT_FALSE(isCovered(0));
    EXPECT_EQ(plays(), 39);

    // Piece0 is the exit and Piece1 the small treasure, in the order in which set() listed them.
    // The coins dug up above came later and don't shift these numbers.
    tapPiece(1);
    // The four steps of the look are tapped on a quick line. The fifth tap asks for the treasure,
    // and its answer is the one to be lost.
    for (int i = 0; i < 4; ++i) game.tap(Look, "CanvasClick");
    sample::SlowLine::seconds = 1000;
    game.tap(Look, "CanvasClick");
    loseLine();
    // The window may have closed by itself or may wait for the player. Both are allowed, as long
    // as it is gone afterwards and the treasure has left the board.
    if (DreamLandIdentifyFrame::m_pThis->IsShow()) game.tap(Look, "CanvasClose");
    game.run(1);
    EXPECT_FALSE(DreamLandIdentifyFrame::m_pThis->IsShow());
    EXPECT_EQ(player().GetDreamLandGridData(0, 2), Empty);
    RewardViewFrame::m_pThis->Close(false);  // the player has seen what the treasure is worth

    const int before = state()["currency"].asInt();
    sample::SlowLine::seconds = 1000;
    tapPiece(0);
    loseLine();
    EXPECT_EQ(state()["currency"].asInt(), before);
    // A fully covered board shows that the exit was taken, although its answer never came.
    for (int cell = 0; cell < 30; ++cell) EXPECT_TRUE(isCovered(cell)) << cell;
}

TEST_F(DreamLand, ARefusedExitLeavesTheBoardTouchable) {
    set({{0, Coins}, {1, Exit, true}});
    // Changed behind the client's back, without hear(). The client still shows an exit at cell 1,
    // and the server refuses it.
    state()["cells"][1] = Empty;
    tapPiece(0);
    EXPECT_TRUE(isCovered(0));
}

TEST_F(DreamLand, HeIsToldThatAGiftHasCome) {
    constexpr int Exchanged = 1964;
    show();
    RequestMiniGameCommonGiftBuy(Activity_DreamLand, 1);
    game.run(0.5f);
    EXPECT_EQ(toast(), GetTextInfo(Exchanged));
    // A gift may lift the plays above the usual 40: ten are added to a full count.
    EXPECT_EQ(game.text(Screen, "#LabelPhysical"), "50/40");
}

TEST_F(DreamLand, OnTheLastDayWhatLiesOpenIsCollectedAndNothingElse) {
    set({{0, Shell, true}, {1, Shell}});
    DreamLandMainFrame::m_pThis->Close(false);
    // Moves the clock 3540 seconds on, to the event's last stretch, while the window is closed.
    // The show() after it is the first to see the end phase.
    now += 3600 - 60;
    show();
    // The open shell has paid its 5 without a tap. The covered one at cell 1 has paid nothing.
    EXPECT_EQ(state()["currency"].asInt(), 5);
    EXPECT_TRUE(game.control(Screen, "#CanvasEnd")->isVisible());
    EXPECT_FALSE(game.control(Screen, "#BtnGift")->isVisible());
    game.requests();
    dig(1);
    EXPECT_EQ(std::ranges::count(game.sent(), 6631), 0);
    // Sent directly, past the window that no longer digs, to see that the server refuses as well.
    // Row 0, column 1 is cell 1.
    RequestDreamLandGameOperate(Dream_Dig, 0, 1);
    game.run(1);
    EXPECT_EQ(plays(), 40);
}

TEST_F(DreamLand, AWholePageOfTheAtlasPaysOnce) {
    // Each bit is one piece of a page. 0x1ff has all nine bits set, so page 1 is complete; 0x1fe
    // lacks the lowest, so page 2 isn't. The red tip must therefore go out once page 1 has been
    // claimed.
    state()["pieces"]["1"] = 0x1ff;
    state()["pieces"]["2"] = 0x1fe;
    show();
    EXPECT_TRUE(game.control(Screen, "#CanvasAtlas.CanvasRedTip")->isVisible());
    game.tap(Screen, "#CanvasAtlas");
    game.run(1);
    const char* reward = "CanvasMain.ListViewReward[0].CanvasCell1.ItemCanvas";
    game.tap("DreamLandAtlasFrame", reward);
    game.run(1);
    EXPECT_TRUE(state()["claimed"]["1"].asBool());
    EXPECT_TRUE(game.control("DreamLandAtlasFrame", "CanvasMain.ListViewReward[0].CanvasCell1.ImgHook")->isVisible());
    EXPECT_FALSE(game.control(Screen, "#CanvasAtlas.CanvasRedTip")->isVisible());
    game.requests();
    game.tap("DreamLandAtlasFrame", reward);
    EXPECT_EQ(std::ranges::count(game.sent(), 6631), 0);
}

TEST_F(DreamLand, TheShopSellsUpToItsLimitWhatHisShellsPay) {
    constexpr const char* Shop = "EventShopFrame";
    const auto cell = [](int place) { return "Main.ListBox[0].A_" + std::to_string(place); };
    // Buys as many as the shop allows at once. The limit and the purse both bound that number, and
    // the two calls below meet one each.
    const auto buyMost = [&](int place) {
        game.tap(Shop, cell(place));
        game.run(1);
        game.tap("ItemBatchBuyPopFrame", "CanvasInfo.tomaxBtn");
        game.tap("ItemBatchBuyPopFrame", "CanvasInfo.ComfirmBtn");
        game.run(1);
    };
    state()["currency"] = 320;
    state()["bought"]["1"] = 2;
    show();
    game.tap(Screen, "#CanvasLeft.BtnMaual");
    game.run(1);
    // Two of ten are bought, and the label shows the eight that are left.
    EXPECT_EQ(game.text(Shop, cell(1) + ".Num2"), "8/10");
    EXPECT_TRUE(game.control(Shop, cell(3) + ".Flag")->isVisible());
    buyMost(1);
    // 320 shells would pay for ten at 30 each, but the limit leaves eight: 240 are spent and 80
    // remain.
    EXPECT_EQ(state()["currency"].asInt(), 320 - 8 * 30);
    EXPECT_EQ(state()["bought"]["1"].asInt(), 10);
    GainRewardPopFrame::m_pThis->Close(false);
    game.run(1);
    EXPECT_EQ(game.text(Shop, "Main.Res.Label"), "80");
    EXPECT_FALSE(game.control(Shop, cell(1))->IsTouchEnable());
    buyMost(2);
    EXPECT_EQ(state()["currency"].asInt(), 20) << "one was all that he could pay";
    GainRewardPopFrame::m_pThis->Close(false);
    game.run(1);
    game.tap(Shop, cell(2));
    game.run(0.5f);
    // With 20 shells left not even one can be paid for, so the tap gives a toast instead of the
    // window for the amount.
    EXPECT_FALSE(ItemBatchBuyPopFrame::m_pThis->IsShow());
    EXPECT_NE(toast().find(GetTextInfo(901609)), std::string::npos) << toast();
}

TEST_F(DreamLand, TheRankingShowsHimWithHisPoints) {
    set({{0, Empty}});
    dig(0);
    game.tap(Screen, "#CanvasLeft.BtnRank");
    game.run(1);
    const std::string own = "CanvasMain.DreamLandRankCellCanvas.CanvasMain.CanvasInfo.CanvasLabel.LabelValue1";
    // One dig makes one point, even in an empty cell.
    EXPECT_EQ(game.text("DreamLandRankFrame", own), "1");
}

TEST_F(DreamLand, AfterANewLoginTheBoardIsTheSame) {
    set({{0, Coins}, {1, Shell}});
    dig(0);
    logInAgain(game);
    hear();
    DreamLandMainFrame::m_pThis->Show();
    game.run(1);
    EXPECT_EQ(player().GetDreamLandGridData(0, 0), Coins);
    EXPECT_TRUE(isCovered(1));
    EXPECT_EQ(plays(), 39);
}

TEST_F(DreamLand, WhatTheServerTellsIsTakenAsItComes) {
    show();
    // The content of cell i is the byte at 72 + 2 * i. The values set here are out of range on
    // purpose, and the client has to read them without leaving its board.
    sample::Message info(6629, 424);
    info.set<i32>(16, 200'000).set<u8>(26, 7).set<u8>(28, 255).set<u8>(29, 255).set<u8>(27, 255);
    // Parts whose treasure would lie beside the board.
    for (size_t i = 0; i < 30; ++i) info.set<u8>(72 + 2 * i, u8(36 - i));
    game.receive(info);
    game.run(1);
    EXPECT_EQ(toast(), GetTextInfo(39025));
    EXPECT_EQ(player().GetDreamLandInfo().nextPlay, 0u);
    EXPECT_EQ(player().GetDreamLandGridData(5, 0), 0);
    // Rows and columns must be checked separately. A flat index would take row 0, column 6 for
    // cell 6, which was sent as 36 - 6 = 30.
    EXPECT_EQ(player().GetDreamLandGridData(0, 6), 0);
    EXPECT_EQ(player().GetDreamLandGridData(-1, 0), 0);

    // The first three cells become 20, 25 and 29, the others 1. None of them is a part of the
    // Square, whose numbers are 21 to 24; 20 and 25 lie just beside that range.
    for (size_t i = 0; i < 30; ++i) info.set<u8>(72 + 2 * i, i < 3 ? u8(20 + 5 * i - i / 2) : 1);
    game.receive(info);
    game.run(0.5f);
    EXPECT_FALSE(player().IsDreamLandGridRewardGetAll(Dream_Square));
    // Byte 78 is cell 3, since 72 + 2 * 3 = 78. A single cell with 21 is enough to turn the answer
    // to true.
    game.receive(info.set<u8>(78, 21));
    game.run(0.5f);
    EXPECT_TRUE(player().IsDreamLandGridRewardGetAll(Dream_Square));

    sample::Message nothing(6632, 1024);
    game.receive(nothing.set<u8>(4, 200).set<u8>(5, 4));
    game.run(0.5f);
    EXPECT_FALSE(GainRewardPopFrame::m_pThis->IsShow());
}
