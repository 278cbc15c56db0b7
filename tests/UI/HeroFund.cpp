// Funds for heroes: each reward is paid once. The gift's rewards are only for players who have bought the gift.
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "Classes/UI/Event/HeroFund/HeroFundFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "tests/UI/TimedEvent.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Each test starts in the city with 40 diamonds added on the server and half a second for the game
// to hear of it. The tests change the server's player, ask for the fund again through open(), and
// then check both the screen and the player's record.
struct HeroFund : TimedEvent {
    static constexpr const char* Screen = "HeroFundFrame";
    void SetUp() override {
        game.enterCity();
        sample::change(*game.server->player(), sample::Diamonds, 40);
        game.run(0.5f);
    }
    void open() {
        // The window opens with the answer, so this waits for it. If the window is already open
        // the wait can end at once, and the half second after it leaves time for the new state to
        // arrive.
        RequestFundInfo();
        ASSERT_TRUE(game.runUntil([] { return HeroFundFrame::m_pThis->IsShow(); }));
        game.run(0.5f);
    }
    void tap(const char* screen, const std::string& path) { game.tap(screen, path, 1); }
    // Reads the player's record, not the client's bag. An item the record lacks is a null value,
    // which reads as 0.
    int has(const char* item) { return game.player()["items"][item].asInt(); }
};

}  // namespace

TEST_F(HeroFund, TasksPayOnceAndMoreWithTheGift) {
    EXPECT_TRUE(game.control("MainUIStyle1", "#HeroFund")->isVisible());
    open();
    EXPECT_FALSE(game.control(Screen, "#BtnRecevie")->IsTouchEnable());
    sample::did(*game.server->player(), "fight.won", 2);
    open();
    // Counted before the tap, so that the checks hold whatever the player owns at the start.
    const int notes = has("111"), books = has("112");
    tap(Screen, "#BtnRecevie");
    EXPECT_EQ(has("111"), notes + 5);
    GainRewardPopFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_FALSE(game.control(Screen, "#BtnRecevie")->IsTouchEnable());

    tap(Screen, "#BtnGift");
    // With answers 1000 seconds away, the line is lost before the game can hear that the gift is
    // paid for. It has to learn that afterwards without paying again.
    sample::SlowLine::seconds = 1000;
    game.tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    loseLine();
    EXPECT_EQ(game.player()["diamonds"].asInt(), 10) << "paid once";
    EXPECT_FALSE(game.control(Screen, "#BtnGift")->IsTouchEnable());
    // The task's first reward is already taken, so this tap brings only the gift's: 3 of item 112,
    // and item 111 stays at 5 more than before.
    tap(Screen, "#BtnRecevie");
    EXPECT_EQ(has("112"), books + 3);
    EXPECT_EQ(has("111"), notes + 5);
}

TEST_F(HeroFund, WhoeverAgreesLosesWhatDoesntFit) {
    // Fills up item 111, so that the task's reward of it finds no room.
    sample::giveItem(*game.server->player(), 111, 999);
    sample::did(*game.server->player(), "fight.won", 2);
    open();
    const int full = has("111");
    tap(Screen, "#BtnRecevie");
    tap("StackOverrunTipsFrame", "DetermineCanvas");
    // The reward counts as taken although the number of items stays the same.
    EXPECT_EQ(game.player()["heroFund"]["taken"]["1"].asInt(), FundReward_First);
    EXPECT_EQ(has("111"), full);
    GainRewardPopFrame::m_pThis->Close(false);
    ASSERT_TRUE(game.runUntil([] { return HeroFundFrame::m_pThis->IsShow(); }));
    EXPECT_FALSE(game.control(Screen, "#BtnRecevie")->IsTouchEnable());
}

TEST_F(HeroFund, TheOtherHeroHasTasksOfHisOwn) {
    open();
    const std::string first = game.text(Screen, "#ListTask[0].CanvasCell1.Label");
    tap(Screen, "#CanvasCar.Car2");
    EXPECT_NE(game.text(Screen, "#ListTask[0].CanvasCell1.Label"), first);
    EXPECT_EQ(game.text(Screen, "#BtnGift.LabelCount"), "60");
    HeroFundFrame::m_pThis->Close(false);
    Player_HeroFund::m_pThis->SetHeroFundTime(1);
    open();
    EXPECT_TRUE(game.runUntil([] { return !HeroFundFrame::m_pThis->IsShow(); })) << "it is over";
}

TEST_F(HeroFund, NewsLeaveTheTasksWhereTheyAre) {
    open();
    auto* tasks = HeroFundFrame::m_pThis->Get<D_ListBox>("#ListTask");
    const float top = tasks->GetViewOffset().y;
    tasks->AdjustViewAtIndex(tasks->Count() - 1);
    const float end = tasks->GetViewOffset().y;
    // If the list were too short to scroll, both offsets would be equal and the checks below would
    // prove nothing.
    ASSERT_NE(end, top);
    game.receive(sample::Filled<MSG_RESP_HEROFUND_TIPFLAG>({.hasNews = 1}));
    game.run(0.1f);
    EXPECT_EQ(tasks->GetViewOffset().y, end);
    open();
    EXPECT_EQ(tasks->GetViewOffset().y, top) << "whoever asks for the funds sees the first task";
}

TEST_F(HeroFund, WhatWaitsIsMarkedAtTheNextLoginToo) {
    constexpr float Sleep = 180;  // after this long a sleep the game logs in anew
    const auto isMarked = [&] { return game.control("MainUIStyle1", "#HeroFund.CanvasRedTip")->isVisible(); };
    EXPECT_FALSE(isMarked());
    sample::did(*game.server->player(), "fight.won", 2);
    ASSERT_TRUE(game.runUntil(isMarked));
    // The sleep is one single step of 180 seconds, not many frames. No fight is won after it, so
    // the mark must come from the new login.
    game.step(Sleep);
    game.enterCity();
    EXPECT_TRUE(game.runUntil(isMarked));
}
