// Screens that another screen covers, or that a login deletes, at an odd moment.
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Stage.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"
#include "Classes/UI/Campaign/RedChallengeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "sample/server/Purse.h"
#include "tests/support/Cover.h"
#include "tests/support/Game.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

using sample::Message;

namespace {

// Each test gets a fresh Game from this fixture but enters the city itself, so that it can first
// change what the server knows about the player or the time.
struct Covers : testing::Test {
    void tap(const std::string& screen, std::string_view path, float then = 0.5f) { game.tap(screen, path, then); }
    bool isShown(const char* screen) { return std::ranges::count(game.screens(), screen); }
    // What he has missed on three days is more than his bag takes, and the calendar gives way to the warning.
    void claimMissed() {
        // Days are counted as seconds divided by 86400, so this puts the last visit three days
        // back. With 997 pieces in the bag, a stack of 999 has room for just two more.
        game.player()["lastDay"] = Json::Int64(game.server->now() / 86400 - 3);
        game.player()["items"]["112"] = 997;
        game.enterCity();
        CashRewardFrame::m_pThis->Show(CashReward_Recovery);
        game.run(0.5f);
        // The wait is short on purpose: a test can go on while the calendar is still giving way to
        // the warning.
        tap("CashRewardFrame", "MainCanvas.CanvasResRecovery.ResListBox[1].ItemCanvas.PecentAll", 0.1f);
    }
    Game game;
};

}  // namespace

TEST_F(Covers, WhatFliesToThePurseArrivesWhenTheMallOpensAgain) {
    constexpr int Mall = 70;
    game.enterCity();
    sample::change(*game.server->player(), sample::Credit, 100000);
    game.run(1);
    // A failed ASSERT in here leaves the lambda, not the test that calls it.
    const auto open = [&] {
        ActivityExNewFrame::m_pThis->Show(2, Mall, false);
        game.run(0.5f);
        ActivityExBaseSubFrame::Of(Mall)->GetControl("CanvasMain.ButtonGo")->TriggerClick();
        game.run(0.5f);
        ASSERT_TRUE(isShown("LuckMallFrame"));
    };
    open();
    const int credit = GetMainPlayer()->GetCredit(), coins = LuckMallFrame::m_pThis->GetCoins();
    // The price may be taken from either purse, so a change in one of them is enough.
    const auto hasPaid = [&] {
        return credit != GetMainPlayer()->GetCredit() || coins != LuckMallFrame::m_pThis->GetCoins();
    };
    // Tries the items one after another until one has really cost something. A payment dialog may
    // or may not come up, and details that are still open are closed, or they would cover the next
    // item.
    for (int n = 1; n <= 6 && !hasPaid(); ++n) {
        tap("LuckMallFrame", "FormCanvas.LeftCanvas.Item_" + std::to_string(n) + ".Item", 0.3f);
        tap("ItemInfoPopFrame", "CanvasCommon.ComfirmBtn", 0.3f);
        if (isShown("PayAlertFrame")) tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas", 0.3f);
        if (BaseFrame* details = FrameManager::m_pThis->GetShown("ItemInfoPopFrame")) details->Close(false);
    }
    ASSERT_TRUE(hasPaid());
    // The mall must be on top before its back button can be tapped. The loop relies on the mall
    // still being among the open screens.
    while (FrameManager::m_pThis->GetTopFrame() != LuckMallFrame::m_pThis)
        FrameManager::m_pThis->GetTopFrame()->Close(false);
    // Leaves the mall soon after the purchase and opens it again, so that whatever was still on
    // its way to the purse meets a mall that was closed in between.
    tap("LuckMallFrame", "BackBtn");
    open();
}

TEST_F(Covers, ThePaymentOfWhatWasMissedLiesOverTheCalendar) {
    claimMissed();
    tap("StackOverrunTipsFrame", "DetermineCanvas", 1);
    ASSERT_TRUE(isShown("PayAlertFrame"));
    const int credit = GetMainPlayer()->GetCredit();
    // The credit can only fall if this tap reaches the payment, so the check below also tells that
    // the calendar doesn't lie over it.
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas", 1);
    EXPECT_LT(GetMainPlayer()->GetCredit(), credit);
}

TEST_F(Covers, TheCalendarComesBackFromAWarningThatIsClosedAtOnce) {
    claimMissed();
    ASSERT_TRUE(isShown("StackOverrunTipsFrame"));
    // Hardly more than a tenth of a second has passed since the claim, so the calendar may still
    // be on its way out when the warning is closed.
    Stage::m_pThis->onBackKey();
    game.run(1);
    EXPECT_TRUE(isShown("CashRewardFrame"));
}

TEST_F(Covers, TheLineUpStaysOnceTheWarningHasGone) {
    // This makes 1,728,000,000 seconds, exactly 20,000 days, so the clock stands at the start of a
    // day whenever the test runs.
    game.server->now = [] { return i64(12) * 3600 * 40'000; };  // the Red Challenge has just begun
    game.player()["items"]["112"] = 999;                        // a full stack of the challenge's reward
    game.enterCity();
    RedChallengeFrame::m_pThis->Show(true);
    tap("RedChallengeFrame", "MainCanvs.CanvasInfo.CanvasButtons.Challenge");
    tap("StackOverrunTipsFrame", "DetermineCanvas", 1);
    // The full stack brings up the warning first. Once it is confirmed, the line-up has to open
    // and still be there a second later.
    EXPECT_TRUE(game.control("RedChallengeFrame", "HeroTeamCanvs")->isVisible());
}

TEST_F(Covers, TheBagComesBackOnTheTabThatWasTapped) {
    game.enterCity();
    game.run(1);
    // It opens on the shop and the tap then leads to the bag. After the cover the bag's list must
    // be back, not the page it was opened with.
    ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, false);
    game.run(0.5f);
    tap("ItemEntranceFrame", "CanvasLeft.ListBoxTabs[0].CanvasCell1");
    ASSERT_TRUE(game.control("BagFrameNew", "#ListBox")->IsVisibleEx());
    coverForAMoment(game);
    EXPECT_TRUE(game.control("BagFrameNew", "#ListBox")->IsVisibleEx());
}

TEST_F(Covers, TheBagRisesFromBelowAWindow) {
    game.enterCity();
    game.run(1);
    ItemEntranceFrame::m_pThis->Show(ItemEntrance_Bag, false);
    CampRankNewFrame::m_pThis->Show(CampRank_Plain, false);
    game.run(0.5f);
    // The window of the ranking now lies over the bag. This second call must bring the same screen
    // up from below it and switch it to the shop.
    ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, true);
    game.run(0.5f);
    EXPECT_EQ(FrameManager::m_pThis->GetFrameIndex(ItemEntranceFrame::m_pThis), 0);
    EXPECT_TRUE(game.control("ItemShopMeritSub", "#ListBox")->IsVisibleEx());
    // Closing it must uncover the ranking, which shows that the ranking was kept and not closed
    // when the bag rose.
    ItemEntranceFrame::m_pThis->Close(false);
    EXPECT_TRUE(isShown("CampRankNewFrame"));
}

TEST_F(Covers, TheShopsComeBackWithTheFirst) {
    game.enterCity();
    game.run(1);
    ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, false);
    // Moves on from the page it was opened with. Unlike a tapped tab, this choice is not kept:
    // after the cover the merit shop is back.
    ItemEntranceFrame::m_pThis->ShowChangeSubFrame(ItemChange_Badges);
    game.run(0.5f);
    ShopFrame::m_pThis->Show();
    game.run(0.5f);
    ShopFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_TRUE(game.control("ItemShopMeritSub", "#ListBox")->IsVisibleEx());
}

TEST_F(Covers, TheRunesComeBackWithTheFirstKind) {
    const std::string tab = "CanvasMain.CanvasHead.BtnTab_2";
    const auto isChosen = [&] { return game.control("BagSparFrame", tab + ".ImgSelected_2")->IsVisibleEx(); };
    game.enterCity();
    game.run(1);
    ItemEntranceFrame::m_pThis->Show(ItemEntrance_Runes, false);
    game.run(0.5f);
    // The second tab must not be chosen at the start, or the last check would prove nothing about
    // the way back.
    ASSERT_FALSE(isChosen());
    tap("BagSparFrame", tab);
    ASSERT_TRUE(isChosen());
    coverForAMoment(game);
    // The tapped kind is forgotten under the cover, while the bag in the test above keeps its
    // tapped tab.
    EXPECT_FALSE(isChosen());
}

// The first answer is lost with the line. The second one comes while another screen covers the ranking.
TEST_F(Covers, ARankingGetsItsPage) {
    constexpr u16 Ask = 1010;
    game.enterCity();
    game.run(1);
    // The server takes the question and stays silent, so the ranking is still without its page
    // when the line is taken up.
    game.server->answer(Ask, [](sample::Client&, const Message&) {});
    CampRankNewFrame::m_pThis->Show(CampRank_Plain, false);
    game.run(0.5f);
    // Clears away what was sent so far, so that the count below finds only a question asked again
    // after the line was taken up.
    game.sent();
    takeUpLine(game);
    game.run(0.5f);
    EXPECT_TRUE(std::ranges::count(game.sent(), Ask));
    ShopFrame::m_pThis->Show();
    game.run(0.5f);
    // The answer is made by hand and arrives while the shop covers the ranking. The 12 at byte 104
    // is the value that the player's own cell must show once the shop is closed.
    game.receive(Message(1011, 1008)
                     .set<u32>(4, 7)
                     .set<i32>(20, 1)
                     .text(24, 31, "Ada")
                     .set<i32>(24 + 80, 12)
                     .set<i32>(984, 1)
                     .set<u8>(1002, 1));
    game.run(0.5f);
    ShopFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_EQ(game.text("CampRankNewFrame", "CanvasMain.CanvasListBox.CanvasSelfCell.LabelValue1"), "12");
}

// The player gains battle power again while the new badge appears.
TEST_F(Covers, ThePlateOfTheBattlePowerGoes) {
    game.enterCity();
    game.run(2);
    const auto rises = [&](int power) { game.receive(Message(1006, 12).set<i32>(4, 4).set<i32>(8, power)); };
    // Each moment lets the second gain fall into another stage of the plate's appearance, from
    // just after its start to more than two seconds later.
    for (float moment : {0.1f, 0.5f, 0.8f, 1.2f, 2.4f}) {
        // From the second round on this is a drop from 1020, so that the step to 1010 is a gain
        // again. The ten seconds let an earlier plate go.
        rises(990);
        game.run(10);
        rises(1010);
        EXPECT_TRUE(BattlePowerAddFrame::m_pThis->IsShow());
        game.run(moment);
        rises(1020);
        game.run(10);
        EXPECT_FALSE(BattlePowerAddFrame::m_pThis->IsShow()) << moment;
    }
}

// The X of a window doesn't work while the window plays an effect.
TEST_F(Covers, ALoginTakesTheSoulArmsAwayWhileTheyGlow) {
    // The building is added to the server's data before the login, which is what brings it into
    // the game.
    Json::Value& house = game.player()["buildings"].append(Json::objectValue);
    house["id"] = house["base"] = 78;
    house["level"] = 1;
    game.enterCity();
    game.run(1);
    HeroSoulArmsFrame::m_pThis->ShowResOnly(true);
    game.run(1);
    // Sets the state by hand instead of waiting for a real effect, so the window is certain to be
    // busy when the login comes.
    HeroSoulArmsFrame::m_pThis->SetEffectPlaying(true);
    // Three minutes of sleep make the game log in again. The login must remove the window even
    // though its own X wouldn't work now.
    game.step(180);
    game.enterCity();
    EXPECT_FALSE(HeroSoulArmsFrame::m_pThis->IsShow());
    // The tap on the main screen shows that nothing of the old window is left that would catch the
    // touch.
    tap("MainUIStyle1", "#ShopCanvs");
    EXPECT_TRUE(isShown("ShopFrame"));
}

TEST_F(Covers, WhatEndsUnderABattleLeavesItAlone) {
    constexpr const char* Battle = "CampBattleFrame";
    game.enterCity();
    game.run(1);
    ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, false);
    game.run(0.5f);
    // The change of state opens the battle over the shop, which stays open beneath it.
    GameLogic::m_pThis->SetGameState(State_RedChallenge);
    game.run(0.5f);
    ASSERT_TRUE(isShown(Battle));
    // Ends a screen that isn't on top. It must leave the list of frames, where an index of -1
    // means absent, without uncovering or closing what lies above it.
    FrameManager::m_pThis->EndScreen(ItemEntranceFrame::m_pThis);
    EXPECT_TRUE(isShown(Battle));
    EXPECT_EQ(FrameManager::m_pThis->GetFrameIndex(ItemEntranceFrame::m_pThis), -1);
}
