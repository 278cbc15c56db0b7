// The fishing game: from the hub through a dive to its catch, and what the catch is good for.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Fishing.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingKindFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingMainFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingResultForm.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingTruntableFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingUpFrame.h"
#include "tests/UI/TimedEvent.h"

namespace {

// Plays the fishing event by tapping through its screens, and compares what they show with the
// player's JSON record. A dive leads from the main screen to the dive screen and on to the result
// form, which offers tickets and the way back. Tests that need a certain state write it into the
// record, and hear() then asks for the event again so that the client learns of it. Time is moved
// by changing now, apart from the seconds that the game runs. Some tests send requests past the
// screens, to see what the server refuses.
constexpr const char *Main = "MiniGameFishingMainFrame", *Dive = "MiniGameFishingFrame";

struct Fishing : TimedEvent {
    // The event's data are requested before the main screen is shown, so that it opens with them.
    void SetUp() override {
        game.enterCity();
        hear();
        MiniGameFishingMainFrame::m_pThis->Show();
        game.run(1);
    }
    // Once the client has data from an earlier call, the wait can end at once. The half second
    // after it then gives the new answer time to arrive.
    void hear() {
        RequestAcTag(2, 184, 1);
        ASSERT_TRUE(game.runUntil([] { return player().GetBPData(Activity_Fishing); }));
        game.run(0.5f);
    }
    Json::Value& state() { return game.player()["miniGames"]["6"]["fishing"]; }
    // A reward that was never given is missing in the record and reads as 0.
    int held(int reward) { return state()["held"][std::to_string(reward)].asInt(); }
    // Writes the amount, starts playsSince afresh at the present time and lets the client hear of
    // both.
    void own(int reward, int amount) {
        state()["held"][std::to_string(reward)] = amount;
        state()["playsSince"] = Json::Int64(now);
        hear();
    }
    bool isDiving() { return MiniGameFishingFrame::m_pThis->IsShow(); }
    // The dive screen opens some time after the tap, so this waits for it. A failed ASSERT leaves
    // only this helper, and the test that called it goes on.
    void dive() {
        game.tap(Main, "#Btn_1");
        ASSERT_TRUE(game.runUntil([&] { return isDiving(); }));
    }
    static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
};

}  // namespace

TEST_F(Fishing, ANewcomerDivesAndIsPaidForWhatHeCaught) {
    // SetUp() has opened the main screen already. It is closed here so that the way through the
    // hub is tested too.
    MiniGameFishingMainFrame::m_pThis->Close(false);
    ActivityExNewFrame::m_pThis->Show(3, 184, false);
    game.run(2);
    game.tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
    game.run(1);
    EXPECT_EQ(game.text(Main, "CanvasTop.CanvasTimes.Label"), "5/5");
    const int pearls = held(73);
    // The first dive takes one of the five, so left starts at 4. After an empty fifth dive left is
    // 0, and the assertion below ends the test instead of trying a sixth.
    for (int left = 4;; --left) {  // dives until a fish bites
        dive();
        ASSERT_TRUE(game.runUntil([] { return MiniGameFishingResultForm::m_pThis->IsShow(); }));
        EXPECT_EQ(held(68), left);
        if (!state()["last"]["caught"].empty()) break;
        ASSERT_TRUE(left);
        game.run(1);
        game.tap("MiniGameFishingResultForm", "CanvasButtons.ButtonExit");
        game.run(1);
    }
    int worth = 0;  // by the table that the screen shows
    // An entry holds the kind at index 1 and the number at index 2. A kind worth 3 that was caught
    // twice adds 6.
    for (const Json::Value& one : state()["last"]["caught"])
        worth += StaticDB::GetMiniGameFishingInfo().elements.at(u8(one[1].asInt()))->Currency * one[2].asInt();
    EXPECT_EQ(held(73), pearls + worth);
    EXPECT_EQ(game.text("MiniGameFishingResultForm", "CanvasTop.CanvasItem1.Label"), std::to_string(worth));
    game.run(1);
    game.tap("MiniGameFishingResultForm", "CanvasButtons.ButtonExit");
    game.run(1);
    EXPECT_FALSE(isDiving());
    dive();
}

TEST_F(Fishing, TheGroundFillsTheViewOnASlowMachineToo) {
    constexpr float Slow = 1 / 12.f;
    dive();
    game.run(2);
    // Gives the right edge of a control in world coordinates, so that controls with different
    // parents can be compared.
    const auto edgeOf = [&](const char* path) {
        engine::Node* node = game.control(Dive, path);
        return node->toWorld({node->getContentSize().width, 0}).x;
    };
    while (isDiving() && !MiniGameFishingResultForm::m_pThis->IsShow()) {
        game.step(Slow);
        // The ground has to reach the right edge of the view in each frame. One unit is allowed:
        // with the view's edge at 1280, 1279.5 passes and 1278 fails.
        ASSERT_GE(edgeOf("CanvasContainer.Image"), edgeOf("CanvasUI") - 1);
    }
}

TEST_F(Fishing, TicketsAddToADiveOnceWhatIsShown) {
    dive();
    ASSERT_TRUE(game.runUntil([] { return MiniGameFishingResultForm::m_pThis->IsShow(); }));
    game.run(1);
    // Read after the dive itself has been paid, so the difference below is what the tickets add.
    const int pearls = held(73);
    game.tap("MiniGameFishingResultForm", "CanvasButtons.ButtonTicket");
    game.run(1);
    // The promised amount is read before the tap that accepts it.
    const std::string more = game.text("MiniGameFishingResultTicketForm", "CanvasMain.CanvasItem1.LabelAdd");
    game.tap("MiniGameFishingResultTicketForm", "CanvasMain.Button");
    game.run(1);
    EXPECT_EQ("(+" + std::to_string(held(73) - pearls) + ")", more);
    EXPECT_EQ(held(75), 0);
    EXPECT_FALSE(game.control("MiniGameFishingResultForm", "CanvasButtons.ButtonTicket")->isVisible());
    game.tap("MiniGameFishingResultForm", "FormBaseMain.ButtonClose");
    game.run(1);
    EXPECT_FALSE(isDiving());
    EXPECT_TRUE(MiniGameFishingMainFrame::m_pThis->IsShow()) << "only the dive ends with its result";
    EXPECT_GT(game.control(Main, "Main.Canvas.CanvasCat")->runningActions(), 0) << "the cat nods again";
}

TEST_F(Fishing, GivingUpBringsNothingAndClosingTheQuestionGoesOn) {
    dive();
    // The handler is called directly, without a button as its sender.
    MiniGameFishingFrame::m_pThis->OnClickButtonClose(nullptr);  // as the back key does, while the hook is thrown
    game.run(3);
    EXPECT_EQ(game.text(Dive, "CanvasUI.CanvasProgress.Canvas.Label"), "0m") << "it waits for him";
    game.tap("AlertSimpleFrame", "CanvasBaseMain.ButtonClose");
    game.run(1);
    game.tap(Dive, "CanvasTop.ButtonClose");
    game.run(1);
    game.tap("AlertSimpleFrame", "CanvasBaseMain.ButtonClose");
    // Closing the question with its own close button means going on. Only the button tapped
    // further below gives the dive up.
    game.run(1);
    EXPECT_TRUE(isDiving());
    game.tap(Dive, "CanvasTop.ButtonClose");
    game.run(1);
    game.tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonIcon");
    game.run(1);
    EXPECT_FALSE(isDiving());
    EXPECT_FALSE(MiniGameFishingResultForm::m_pThis->IsShow());
    EXPECT_EQ(held(73), 0);
    // Nothing of the dive remains in the record that could be taken up again.
    EXPECT_TRUE(state()["dive"].isNull());
}

// The answer to a dive's start or end is lost. The dive is paid for once, and counts once.
TEST_F(Fishing, ALostConnectionCountsADiveOnce) {
    // The answer is held back for far longer than the test runs, so the connection is lost before
    // it comes.
    sample::SlowLine::seconds = 1000;
    game.tap(Main, "#Btn_1");
    loseLine();
    ASSERT_TRUE(game.runUntil([&] { return isDiving(); }));
    EXPECT_EQ(held(68), 4);
    game.run(3);
    sample::SlowLine::seconds = 1000;
    // Waits for the server's record, not for the screen: the dive has been paid there while the
    // client doesn't know it yet.
    ASSERT_TRUE(game.runUntil([&] { return !state()["last"].isNull(); }));
    const int pearls = held(73);
    loseLine();
    EXPECT_TRUE(MiniGameFishingResultForm::m_pThis->IsShow());
    // The end is settled again after the reconnection, and must not be paid a second time.
    EXPECT_EQ(held(73), pearls);
}

TEST_F(Fishing, TheServerTakesNoMoreThanGearAndSeaAllow) {
    struct Case {
        const char* what;
        u32 depth;
        std::vector<u8> caught;
    };
    const Case cases[] = {
        {"deeper than the line", 7000, {}},   {"more than the hook holds", 5000, std::vector<u8>(7, 1)},
        {"a fish of the depths", 5000, {11}}, {"a rare one that wasn't there", 5000, {16}},
        {"nothing known", 5000, {99}},
    };
    for (const Case& each : cases) {
        // Each case costs a dive, so the stock is filled up again before it.
        own(68, 5);
        dive();
        // The result is sent directly, in place of the one that the dive screen would send when
        // the dive ends.
        RequestMiniGameFishOperateResult(each.depth, each.caught);
        game.run(1);
        EXPECT_FALSE(isDiving()) << each.what;
        EXPECT_EQ(held(73), 0) << each.what;
        EXPECT_EQ(toast(), GetTextInfo(44023));
    }
}

TEST_F(Fishing, GearCostsWhatItSaysAndNeedsOtherGear) {
    own(73, 100);
    game.tap(Main, "#Item_1");
    game.run(1);
    const auto button = [](int gear) { return "CanvasMain.A_" + std::to_string(gear) + ".Btn"; };
    EXPECT_FALSE(game.control("MiniGameFishingUpFrame", button(3))->isVisible()) << "the line comes first";
    const int price = std::stoi(game.text("MiniGameFishingUpFrame", button(2) + ".N"));
    // No answer comes between the three taps, so the client can't know yet that the first one was
    // enough. At a price of 30, 70 must be left and not 10.
    game.server->isSilent = true;
    for (int i = 0; i < 3; ++i) game.tap("MiniGameFishingUpFrame", button(2));
    game.server->isSilent = false;
    game.run(1);
    EXPECT_EQ(player().GetFishGearLevel(Gear_Line), 2);
    EXPECT_EQ(held(73), 100 - price);
    EXPECT_TRUE(game.control("MiniGameFishingUpFrame", button(3))->isVisible());
}

TEST_F(Fishing, TheBookPaysEachKindOnceAndOpensBoxes) {
    // The kinds are entered as false, which leaves their reward open to be claimed.
    for (int kind : {1, 2, 9}) state()["kinds"][std::to_string(kind)] = false;
    hear();
    game.tap(Main, "#ButtonBook");
    game.run(1);
    EXPECT_EQ(game.text("MiniGameFishingKindFrame", "#N_3"), "5");
    int worth = 0;
    for (u8 kind : {1, 2, 9}) worth += StaticDB::GetMiniGameFishingInfo().elements.at(kind)->StarRewards[0].amount;
    // One tap on a single cell pays for all three kinds, so the sum is expected.
    game.tap("MiniGameFishingKindFrame", "#List_1[0].CanvasCell1");
    game.run(1);
    EXPECT_EQ(held(73), worth);
    game.tap("MiniGameFishingKindFrame", "#List_3[0].CanvasCell1.Item");
    game.run(1);
    EXPECT_EQ(player().GetFishStarReward().claimed, 1);
    EXPECT_TRUE(game.control("MiniGameFishingKindFrame", "#List_3[0].CanvasCell1.Item.ImgOpen")->isVisible());
}

TEST_F(Fishing, TheWheelStopsAtWhatComesByLetter) {
    // The gear is written before own(), whose request brings both changes to the client.
    for (int gear : {1, 2, 3}) state()["gear"][std::to_string(gear)] = 2;
    own(73, 250);
    const auto letters = [&] { return game.player()["letters"].size(); };
    const auto before = letters();
    game.tap(Main, "#ButtonModule");
    game.run(1);
    game.tap("MiniGameFishingTruntableFrame", "#Go_10");
    game.run(1);
    EXPECT_EQ(held(73), 50);
    EXPECT_EQ(letters(), before + 1);
    // The button stays locked while the wheel turns, and is free again when it has stopped.
    EXPECT_FALSE(game.control("MiniGameFishingTruntableFrame", "#Go_1")->IsTouchEnable());
    ASSERT_TRUE(game.runUntil([&] { return game.control("MiniGameFishingTruntableFrame", "#Go_1")->IsTouchEnable(); }));
    // The server names places that the wheel lacks. The wheel has to stop all the same.
    game.receive(
        sample::Message(6649, 134).set<i32>(16, 50).set<u16>(108, 99).set<u16>(110, 0).set<u8>(129, 4).set<u8>(131, 2));
    game.run(1);
    EXPECT_TRUE(game.control("MiniGameFishingTruntableFrame", "#Go_1")->IsTouchEnable());
}

TEST_F(Fishing, OnTheLastDayAndWithoutHooksHeIsToldAndPaysNothing) {
    own(68, 0);
    EXPECT_FALSE(game.control(Main, "#Btn_1")->IsTouchEnable());
    own(68, 5);
    // A round of the event lasts 3600 seconds here, and its last minute stands for the last day.
    now += 3600 - 60;
    MiniGameFishingMainFrame::m_pThis->Close(false);
    hear();
    own(68, 5);
    MSG_REQUEST_AC_DIVE_FISH_OPERATE request{};
    request.multiplier = 1;
    // Sent without the screen, so that the refusal has to come from the server. The count must
    // then still be 5.
    RequestMiniGameFishOperate(request);
    game.run(0.5f);
    EXPECT_FALSE(isDiving());
    EXPECT_EQ(held(68), 5);
    EXPECT_EQ(toast(), GetTextInfo(194836));
}

TEST_F(Fishing, TheNextSeasonIsPlayedOnTheScreenThatStayedOpen) {
    const auto canDive = [&] { return game.control(Main, "#Btn_1")->IsVisibleEx(); };
    // Nothing is requested or reopened from here on: the open screen has to follow the clock by
    // itself.
    now += 3600 - 60;
    game.run(2);
    EXPECT_FALSE(canDive()) << "on the last day";
    now += 60;
    game.run(2);
    EXPECT_TRUE(canDive());
}

TEST_F(Fishing, AfterANewLoginADiveIsTakenUpAgain) {
    dive();
    game.run(2);
    logInAgain(game);
    hear();
    MiniGameFishingMainFrame::m_pThis->Show();
    game.run(1);
    // Another button than the one that starts a dive. The count of 4 below shows that going on
    // takes nothing more.
    game.tap(Main, "#Btn_3");
    ASSERT_TRUE(game.runUntil([] { return MiniGameFishingResultForm::m_pThis->IsShow(); }));
    EXPECT_EQ(held(68), 4);
}
