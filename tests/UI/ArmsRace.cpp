// The arms race, played by touches at the stand-in server.
#include "sample/server/ArmsRace.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceMainFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceResultFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceTradingForm.h"
#include "sample/server/Alliance.h"
#include "sample/server/Items.h"
#include "tests/UI/TimedEvent.h"
#include "tests/support/Visitor.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

namespace {

constexpr const char *Main = "MiniGameArmsRaceMainFrame", *Cards = "MiniGameArmsRaceFrame",
                     *Result = "MiniGameArmsRaceResultFrame", *Market = "MiniGameArmsRaceTradingForm";

Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
// Adds up all kinds of chips as the client knows them. A gain shows here whatever its kind;
// race().chips(kind) asks the server's record about a single kind.
int chips() {
    int all = 0;
    for (const ArmsRaceChip& chip : player().GetArmsRaceInfo().chips) all += chip.count;
    return all;
}

// Enters the race through the activity's own button. SetUp, reconnect and the market test of two
// games come this way, and each goes on from the main screen.
void openRace(Game& game) {
    ActivityExNewFrame::m_pThis->Show(3, 178, false);
    game.run(2);
    game.tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
    game.run(1);
    ASSERT_TRUE(MiniGameArmsRaceMainFrame::m_pThis->IsShow());
}

// Starts each test on the main screen of the race. From there begin leads into a run, and play or
// quit leads from the run to its result. The tests compare what the client shows with race(), the
// server's side.
struct ArmsRace : TimedEvent {
    void SetUp() override {
        game.enterCity();
        openRace(game);
    }
    // Made anew on each call around the player's record at the server. Writes through its state
    // reach that record, but the client learns of them only when it is told, for example after
    // RequestAcTag.
    sample::ArmsRace race() { return sample::ArmsRace(*game.server->player()); }
    void begin() {
        // This button opens the choice of difficulty; the run begins with the button on that form.
        game.tap(Main, "CanvasBottom.ButtonStart");
        game.run(0.5f);
        game.tap("MiniGameArmsRaceDifficultyForm", "CanvasMain.ButtonStart");
        game.run(1);
    }
    // Taps every card that shows the wanted chip.
    void play() {
        // 400 rounds of a quarter of a second are 100 seconds. The limit keeps a run that doesn't
        // end from hanging the test; normally the loop ends when the card screen closes.
        for (int i = 0; i < 400 && MiniGameArmsRaceFrame::m_pThis->IsShow(); ++i) {
            game.run(0.25f);
            // Looked up again in each round, because the wanted chip can change during a run.
            const auto* wanted = dynamic_cast<D_Image*>(game.control(Cards, "CanvasTarget.Image"));
            for (const auto& box : dynamic_cast<D_Canvas*>(game.control(Cards, "#CanvasBoxes"))->GetControls()) {
                auto* image = dynamic_cast<D_Image*>(dynamic_cast<D_Canvas*>(box.get())->GetControl("Image"));
                // A card matches if its image has the same name as the target's. Hidden and locked
                // cards are passed over, so that no tap is spent on a card that is already turned
                // or taken.
                if (image->IsVisibleEx() && image->IsTouchEnable() && image->GetImageName() == wanted->GetImageName())
                    game.tap(image);
            }
        }
    }
    void quit() {
        // The run gets six seconds to be under way. The close button then asks a question, and the
        // result comes up after its OK.
        game.run(6);
        game.tap(Cards, "ButtonClose");
        game.run(0.5f);
        game.tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
        game.run(1);
    }

    // Breaks the line, and loses all answers on their way.
    void reconnect() {
        ::reconnect(game);
        game.run(1);
        // Back to the main screen by the usual way, so that a test can go on as after SetUp.
        openRace(game);
    }
};

}  // namespace

// Follows the chips through a whole run: before + shown once the result is taken, 3 times shown
// after two repeats, and 4 times shown after the sweep with one more repeat.
TEST_F(ArmsRace, ARunBringsWhatTheResultShows) {
    const int before = chips(), plays = player().GetGameTimes(Activity_ArmsRace);
    begin();
    ASSERT_TRUE(MiniGameArmsRaceFrame::m_pThis->IsShow());
    EXPECT_EQ(player().GetGameTimes(Activity_ArmsRace), plays - 1);
    play();
    ASSERT_TRUE(MiniGameArmsRaceResultFrame::m_pThis->IsShow());
    const int shown = std::stoi(game.text(Result, "CanvasMain.LabelNum"));
    EXPECT_GE(shown, 30) << "nothing was missed, and both bonuses came";
    // While the server is silent, all three taps come before the first answer. They must count as
    // one claim: with 30 chips shown, the sum grows by 30 and not by 90.
    game.server->isSilent = true;
    for (int i = 0; i < 3; ++i) game.tap(Result, "CanvasButtons.ButtonGet");
    game.server->isSilent = false;
    game.run(1);
    EXPECT_EQ(chips(), before + shown);
    for (int i = 0; i < 2; ++i) {
        game.tap(Result, "CanvasButtons.ButtonRandom");
        game.run(2);
    }
    // Each repeat brings as many chips as the first result did, so with 30 shown the gain is now
    // 90.
    EXPECT_EQ(chips(), before + 3 * shown);
    game.tap(Result, "ButtonClose");
    game.run(0.5f);
    EXPECT_EQ(game.screens().back(), Main);
    game.tap(Main, "CanvasBottom.ButtonSweep");
    game.run(0.5f);
    EXPECT_GT(game.control(Result, "CanvasMain.ImageLight")->runningActions(), 0) << "its light turns again";
    game.tap(Result, "CanvasButtons.ButtonRandom");
    game.run(1);
    // The sweep button and the repeat after it add the shown number once between them: a gain of
    // 90 becomes 120.
    EXPECT_EQ(chips(), before + 4 * shown);
}

// Closes the result without touching its button for the chips; leaving has to claim them as well.
TEST_F(ArmsRace, WhoeverLeavesTheResultHasHisChips) {
    begin();
    quit();
    const int shown = std::stoi(game.text(Result, "CanvasMain.LabelNum")), before = chips();
    game.server->isSilent = true;
    MiniGameArmsRaceResultFrame::m_pThis->Close(false);
    EXPECT_FALSE(MiniGameArmsRaceResultFrame::m_pThis->IsShow());
    // The claim gets no answer for twenty seconds and its screen is gone. It must still be
    // outstanding when the server speaks again.
    game.run(20);
    game.server->isSilent = false;
    // The chips needn't come at the first moment after the silence, so the test waits for the sum
    // and doesn't use a fixed pause.
    EXPECT_TRUE(game.runUntil([=] { return chips() == before + shown; }));
    EXPECT_EQ(game.screens().back(), Main);
}

TEST_F(ArmsRace, WhoeverIsCalledAwayFromTheResultHasHisChips) {
    begin();
    quit();
    const int shown = std::stoi(game.text(Result, "CanvasMain.LabelNum")), before = chips();
    // Closes the result from outside, together with all other frames, and not by the result's own
    // Close as in the test before.
    FrameManager::m_pThis->CloseAllFrame();
    game.run(1);
    EXPECT_EQ(chips(), before + shown);
}

// Breaks the line twice with an answer under way: first the one to a begun run, then the one to a
// claimed result. The play and the chips must each count once.
TEST_F(ArmsRace, WhatWasAnsweredToNobodyCountsOnce) {
    race().state["used"] = 11;  // he has one play left
    // begin waits one second after its last tap, less than these two, so the answer is still on
    // its way when reconnect cuts the line.
    sample::SlowLine::seconds = 2;
    begin();
    reconnect();
    // The server had begun a run that the player never saw. Without giving the play back, this
    // would be 0, and the next begin would be refused.
    EXPECT_EQ(race().plays(), 1) << "the run was never played";
    begin();
    ASSERT_TRUE(MiniGameArmsRaceFrame::m_pThis->IsShow());
    EXPECT_EQ(race().plays(), 0);
    quit();
    const int shown = std::stoi(game.text(Result, "CanvasMain.LabelNum")), before = chips();
    sample::SlowLine::seconds = 2;
    game.tap(Result, "CanvasButtons.ButtonGet");
    game.run(0.5f);
    reconnect();
    // The claim was sent half a second before the break and its answer was lost. The sum shows
    // both mistakes: without the chips it would stay at before, and paid twice it would be before
    // + 2 * shown.
    EXPECT_EQ(chips(), before + shown);
}

TEST_F(ArmsRace, ARefusedResultCloses) {
    begin();
    quit();
    // Replaces the server's answer to the claim by a refusal: the byte at 49 carries the reason,
    // 3, and no chips are set.
    game.server->answer(6580, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(6581, 52).set<u8>(49, 3));
    });
    // Puts another text in the place of the last message, so that toast() can't match one from
    // earlier.
    MsgInfoFrame::m_pThis->ShowMsg("-");
    game.tap(Result, "CanvasButtons.ButtonGet");
    game.run(0.5f);
    EXPECT_EQ(toast(), GetTextInfo(194836));
    // The refused claim must not hold the screen: its close button has to work as before.
    game.tap(Result, "ButtonClose");
    game.run(0.5f);
    EXPECT_EQ(game.screens().back(), Main);
}

TEST_F(ArmsRace, AnotherQuestionInPlaceOfItsOwnDoesntStopARunForEver) {
    begin();
    game.run(6);
    game.tap(Cards, "ButtonClose");
    game.run(0.5f);
    // Shows a question of another kind over the run's own one. Its OK must not pass for the answer
    // to the run's question.
    AlertSimpleFrame::m_pThis->Show(68, 68);
    game.tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    game.run(0.5f);
    // If the run had stayed halted by the lost question, the second attempt to leave couldn't
    // bring up the result.
    quit();
    EXPECT_TRUE(MiniGameArmsRaceResultFrame::m_pThis->IsShow());
}

// Speaks to the server directly, without cards or screens, and claims 28 targets of which none was
// tapped.
TEST_F(ArmsRace, TheServerGrantsNoMoreThanItsCardsAllow) {
    RequestMiniGameArmsRaceBegin(false, 3);
    game.run(1);
    const int before = chips(), targets = 28, bonus = 12, open = 4;
    RequestMiniGameArmsRaceEnd(targets, 0, 60'000, false, false, 1);
    game.run(1);
    EXPECT_GT(chips(), before);
    // The most that the server may pay for such a claim: the reward for 28 targets at difficulty
    // 3, plus 12 and 4 for the extras.
    EXPECT_LE(chips(), before + Player_MiniGame::CalcArmsRaceChipRewardNum(3, targets) + bonus + open);
    RequestMiniGameArmsRaceEnd(targets, 0, 0, false, false, 1);  // there is no such run
    // Read before game.run lets an answer in, so a payment for the second claim would show in the
    // comparison.
    const int after = chips();
    game.run(1);
    EXPECT_EQ(chips(), after);
}

TEST_F(ArmsRace, TongsPickOtherChips) {
    begin();
    quit();
    constexpr const char* Choice = "MiniGameArmsRaceChangeRewardForm";
    // The next of the three kinds, after the last the first again: 1 gives 2, 2 gives 3, 3 gives
    // 1. It differs from the target in each case.
    const int target = game.player()["miniGames"]["1"]["race"]["run"]["target"].asInt(), other = target % 3 + 1;
    const int before = race().chips(other), tongs = player().GetArmsRaceInfo().items;
    game.tap(Result, "CanvasButtons.ButtonChange");
    game.run(0.5f);
    game.tap(Choice, "CanvasBaseMain.CanvasButtons.ButtonOK");  // no chip is chosen yet
    game.run(0.5f);
    // The OK without a choice has closed the form, so it is opened again. At the end one pair of
    // tongs is missing, which shows that the first OK cost nothing.
    game.tap(Result, "CanvasButtons.ButtonChange");
    game.run(0.5f);
    game.tap(Choice, "CanvasMain.CanvasItems.CanvasItem" + std::to_string(other) + ".CheckBox");
    game.tap(Choice, "CanvasBaseMain.CanvasButtons.ButtonOK");
    game.run(1);
    // Read after the change, because the result may show another number for the new kind.
    const int shown = std::stoi(game.text(Result, "CanvasMain.LabelNum"));
    game.tap(Result, "CanvasButtons.ButtonGet");
    game.run(1);
    EXPECT_EQ(race().chips(other), before + shown);
    EXPECT_EQ(player().GetArmsRaceInfo().items, tongs - 1);
}

TEST_F(ArmsRace, ChipsBecomeLevels) {
    // The chips go straight into the server's record; the request below makes the client fetch
    // them before it is asked to spend any.
    for (int kind = 1; kind <= 3; ++kind) race().addChips(kind, 32);
    RequestAcTag(2, 178, 0);
    game.run(1);
    for (int kind = 1; kind <= 3; ++kind) {
        // Checked before each kind is raised. The core stays at 0 while one of the three kinds
        // lags behind, and reaches 1 when the last has followed.
        EXPECT_EQ(game.text(Main, "#LabelCoreLv"), "0");
        game.server->isSilent = true;
        // Three taps before the first answer must pay for one level only.
        for (int i = 0; i < 3; ++i) game.tap(Main, "CanvasBg.CanvasItems.CanvasItem" + std::to_string(kind));
        game.server->isSilent = false;
        game.run(2);
    }
    EXPECT_EQ(game.text(Main, "#LabelCoreLv"), "1");
    // 3 times 32 chips are 96; one level of each kind at 10 chips costs 30, which leaves 66. Had
    // each tap paid, fewer would be left.
    EXPECT_EQ(chips(), 66) << "the price is as it was shown";
    EXPECT_EQ(player().GetBPData(Activity_ArmsRace)->points, race().game.points());
}

TEST_F(ArmsRace, APassBringsOneMoreRun) {
    const int plays = player().GetGameTimes(Activity_ArmsRace);
    // Three passes are given and one is used, so the button must show 2 afterwards.
    sample::giveItem(*game.server->player(), 3571, 3);
    game.run(1);
    game.tap(Main, "CanvasBottom.ButtonItem");
    game.run(0.5f);
    game.tap("MiniGameArmsRaceItemUseForm", "CanvasBaseMain.CanvasButtons.ButtonOK");
    game.run(1);
    EXPECT_EQ(player().GetGameTimes(Activity_ArmsRace), plays + 1);
    EXPECT_EQ(game.text(Main, "CanvasBottom.ButtonItem.Label"), "2");
}

TEST_F(ArmsRace, OnTheLastDayThereIsNothingToDoButToLook) {
    now += 3600 - 60;  // the game notices the last day by itself
    game.run(1);
    for (const char* closed : {"CanvasBottom.ButtonStart", "CanvasButtons.ButtonTrading", "CanvasButtons.ButtonGift"}) {
        // Each button has to bring the message itself. Without this line, the message of the first
        // button would pass for that of the next two.
        MsgInfoFrame::m_pThis->ShowMsg("-");
        game.tap(Main, closed);
        game.run(0.2f);
        EXPECT_EQ(toast(), GetTextInfo(194836)) << closed;
        EXPECT_EQ(game.screens().back(), Main) << closed;
    }
    // 70 seconds carry the game over the minute that was left out above. The screen must then
    // close without a touch.
    game.run(70);
    EXPECT_FALSE(MiniGameArmsRaceMainFrame::m_pThis->IsShow());
}

TEST_F(ArmsRace, ANewSeasonBeginsWhileHeLooksOn) {
    // These 50 chips belong to the old season; the label has to count from 0 again after the
    // change.
    race().addChips(1, 50);
    now += 3600;
    game.run(1);
    EXPECT_EQ(game.text(Main, "CanvasBg.CanvasItems.CanvasItem1.Label"), "0/10");
}

TEST_F(ArmsRace, WithoutPlaysHeIsToldAndPaysNothing) {
    // Twelve used plays are all there are: the test that sets 11 has one left.
    race().state["used"] = 12;
    race().state["sweep"] = 9;
    RequestAcTag(2, 178, 0);
    game.run(1);
    game.tap(Main, "CanvasBottom.ButtonStart");
    game.run(0.2f);
    EXPECT_EQ(toast(), GetTextInfo(182025));
    // The button has already refused above. These two requests go past it, so the server has to
    // refuse by itself.
    RequestMiniGameArmsRaceBegin(true, 1);
    RequestMiniGameArmsRaceLastSweep();
    game.run(1);
    EXPECT_FALSE(MiniGameArmsRaceFrame::m_pThis->IsShow());
    EXPECT_EQ(chips(), 0);
    // A refused sweep must not use up the protection either.
    EXPECT_EQ(race().state["protections"], 1);
}

TEST_F(ArmsRace, EachDoorLeadsThereAndBack) {
    const std::pair<const char*, const char*> doors[] = {{"CanvasButtons.ButtonBP", "MiniGameCommonBPFrame"},
                                                         {"CanvasButtons.ButtonGift", "MiniGameCommonGiftFrame"},
                                                         {"CanvasButtons.ButtonRank", "MiniGameArmsRaceRankFrame"},
                                                         {"CanvasButtons.ButtonTrading", Market},
                                                         {"CanvasTasks", "MiniGameCommonTasksForm"}};
    for (const auto& [door, screen] : doors) {
        game.tap(Main, door);
        game.run(1);
        EXPECT_EQ(game.screens().back(), screen);
        // Closed by name, so that the loop doesn't need to know the close button of each screen.
        Screens::Existing(screen)->Close(false);
        game.run(0.5f);
        EXPECT_EQ(game.screens().back(), Main) << screen;
    }
    // The go button of a task leads on to the choice of difficulty, in place of back to the main
    // screen.
    game.tap(Main, "CanvasTasks");
    game.run(1);
    game.tap("MiniGameCommonTasksForm", "CanvasMain.ListBox[0].CanvasCell1.ButtonGo");
    game.run(0.5f);
    EXPECT_EQ(game.screens().back(), "MiniGameArmsRaceDifficultyForm");
}

TEST_F(ArmsRace, CountsThatDontFitHarmNothing) {
    // Messages made by hand whose counts, 200 to 255, are far beyond what a real one would carry.
    // The local begin hides the fixture's method of that name.
    sample::Message info(6577, 112), begin(6579, 219), orders(6597, 120), offers(6611, 1024), settled(6615, 1024);
    info.set<i32>(4, 90'000).set<u8>(104, 250).set<u8>(105, 250).set<u8>(106, 178);
    begin.set<u8>(6, 1).set<u8>(7, 200).set<u8>(218, 255);
    orders.set<u8>(5, 200).set<u8>(6, 200);
    offers.set<u8>(5, 200);
    settled.set<u8>(5, 200).set<u8>(6, 200);
    // The market is opened first, so that the orders and offers below also have a screen to fill.
    game.tap(Main, "CanvasButtons.ButtonTrading");
    game.run(1);
    for (const sample::Message& message : {info, orders, offers, settled, begin}) game.receive(message);
    game.run(10);
    // Getting this far without a crash is the main point. In addition, the false numbers must not
    // have raised the core.
    EXPECT_LE(player().GetArmsRaceCoreLevel(), 0);
}

TEST_F(ArmsRace, AllianceAndPlayerArePaidForTheirRanks) {
    // The player joins an alliance before he gains points, so that they count for it, too. Both
    // rankings then have to show a first place.
    sample::admit(*game.server, sample::alliances(*game.server)["1"], "1001");
    race().game.gain(100'000);
    game.tap(Main, "CanvasButtons.ButtonRank");
    game.run(1);
    EXPECT_EQ(game.text("MiniGameArmsRaceRankFrame", "#CanvasRank1.CanvasSelf.LabelRank"), "1");
    game.tap("MiniGameArmsRaceRankFrame", "#CanvasTabs.Tab2");
    game.run(1);
    EXPECT_EQ(game.text("MiniGameArmsRaceRankFrame", "#CanvasRank2.CanvasSelf.LabelRank"), "1");
    const auto letters = game.player()["letters"].size();
    now += 3600 - 60;
    game.run(1);
    // One letter pays for the player's own rank and one for his alliance's.
    EXPECT_EQ(game.player()["letters"].size(), letters + 2);
}

// ---- the market

TEST_F(ArmsRace, WithoutAnAllianceNothingIsOffered) {
    game.tap(Main, "CanvasButtons.ButtonTrading");
    game.run(1);
    EXPECT_TRUE(game.control(Market, "#CanvasSub1.ListBox[2].CanvasCell2")->IsVisibleEx()) << "neighbours offer some";
    game.tap(Market, "CanvasMain.CanvasTabs.Tab2");
    game.run(1);
    // Touching an empty place would start an offer; without an alliance a message comes up
    // instead.
    game.tap(Market, "#CanvasSub2.ListBox[1].CanvasCell1.CanvasEmpty");
    game.run(0.5f);
    EXPECT_EQ(toast(), GetTextInfo(115061));
    race().addChips(1, 10);
    // The same attempt without the screen. Had the server taken the order, 5 of the 10 chips would
    // be gone.
    RequestMiniGameArmsRaceOrder(0, Order_Publish, 1, 2, 5);
    game.run(1);
    EXPECT_EQ(race().chips(1), 10);
}

TEST_F(ArmsRace, NeighboursTakeAnOfferInAWhile) {
    sample::admit(*game.server, sample::alliances(*game.server)["1"], "1001");
    race().addChips(1, 10);
    RequestMiniGameArmsRaceOrder(0, Order_Publish, 1, 2, 7);
    game.run(1);
    // The seven offered chips leave the player as soon as the offer stands: 10 - 7 = 3.
    EXPECT_EQ(race().chips(1), 3);
    now += 200;
    game.run(1);
    EXPECT_EQ(race().chips(2), 7);
    // The client's list counts from 0 and the server's kinds from 1, so kind 2 is at index 1.
    EXPECT_EQ(player().GetArmsRaceInfo().chips[1].count, 7);
    EXPECT_EQ(game.screens().back(), "ConsortiaNewTaskAutoFrame");
}

TEST_F(ArmsRace, APlaceIsPaidAlsoIfAnOfferWasTakenMeanwhile) {
    race().game.gain(100'000);
    // An offer that was settled while he was away. The letter about his rank has to come in spite
    // of it.
    race().state["settled"].append(Json::objectValue);
    now += 3600;  // the player was away all the time
    game.run(1);
    EXPECT_NE(game.player()["letters"].toStyledString().find("you came in as number 1."), std::string::npos);
}

// Waits in real time, because the other game runs in a process of its own.
static bool await(Game& game, const std::function<bool()>& condition) {
    // At least a millisecond for each of 20,000 rounds, so it gives up after 20 seconds at the
    // earliest.
    for (int i = 0; i < 20'000 && !condition(); ++i) {
        game.step();
        usleep(1000);
    }
    // Asks once more after the loop, so a condition must hold on when it has become true, and must
    // bear being called again.
    return condition();
}

// An unusual amount, by which takeSeven tells the other player's offer from those of the
// neighbours. He gets 800 chips, enough to cover it.
constexpr int Offered = 777;

// Takes seven of the chips that the other player offers.
static void takeSeven(Game& game) {
    constexpr int Left = 47024;
    constexpr const char* Amount = "MiniGameArmsRaceItemExchangeForm";
    game.enterCity();
    RequestAcTag(2, 178, 1);
    ASSERT_TRUE(await(game, [] { return player().GetBPData(Activity_ArmsRace); }));
    std::string offer;
    const auto isThere = [&] {
        // The offer may stand in either cell of the first row. The path that matches stays in
        // offer for the tap below.
        for (const char* cell : {"CanvasCell1", "CanvasCell2"}) {
            offer = std::string("#CanvasSub1.ListBox[0].") + cell;
            const auto* amount = dynamic_cast<D_Label*>(game.control(Market, offer + ".LabelNum1"));
            if (amount && amount->GetText() == FormatText(GetTextInfo(Left), {Offered})) return true;
        }
        // Opens the market again at the first failed look and at every 200th after it, because the
        // offer may be published long after this player came.
        static int n = 0;
        if (n++ % 200 == 0) MiniGameArmsRaceTradingForm::m_pThis->Show(false);
        return false;
    };
    ASSERT_TRUE(await(game, isThere));
    game.tap(Market, offer + ".Button");
    game.run(0.5f);
    // The greatest number is limited by what he can pay: he has 7 chips of kind 2, so he takes 7
    // of the 777.
    game.tap(Amount, "CanvasMain.NumPickerCanvas.CanvasMax");
    game.tap(Amount, "CanvasBaseMain.CanvasButtons.ButtonOK");
    EXPECT_TRUE(await(game, [] { return player().GetArmsRaceInfo().chips[0].count == 7; }));
    EXPECT_EQ(player().GetArmsRaceInfo().chips[1].count, 0);
}

TEST(TwoGames, SwapChipsOnTheMarket) {
    Visitor visitor(takeSeven);
    Game game;
    sample::Server& server = *game.server;
    std::string user, other;
    server.account(std::get<std::string>(game.platform.answers["getMacAddressEx"]), &user);
    server.account("device-2", &other);
    // The membership stands in the alliance and in the player's record. The one who offers needs
    // it; the visitor takes the offer without an alliance.
    sample::alliances(server)["1"]["members"][user]["name"] = "One of us";
    server.player(user)["alliance"] = 1;
    server.with(user, [](sample::Client& client) { sample::ArmsRace(client).addChips(1, 800); });
    server.with(other, [](sample::Client& client) { sample::ArmsRace(client).addChips(2, 7); });
    // The visitor comes before there is an offer, so that he looks for it while this player is
    // still on his way to the market.
    visitor.come(game);
    game.enterCity();
    openRace(game);
    RequestMiniGameArmsRaceOrder(0, Order_Publish, 1, 2, Offered);
    // Seven chips of the other kind arrive although most of the offer is still open: a part that
    // is taken is paid at once.
    ASSERT_TRUE(await(game, [] { return player().GetArmsRaceInfo().chips[1].count == 7; }));
    EXPECT_EQ(game.screens().back(), "ConsortiaNewTaskAutoFrame");
    EXPECT_TRUE(await(game, [&] { return visitor.hasLeft(); }));

    for (const std::string& one : {user, other})
        server.with(one, [](sample::Client& client) { sample::ArmsRace(client).game.gain(10'000); });
    const auto ranked = sample::rankedInMiniGame(server, sample::ArmsRace::Activity);
    ASSERT_GE(ranked.size(), 10u) << "neighbours run, too";
    // Both have gained the same points, so either may be first. A player who is missing from the
    // list would get its size as his place, at least 10, and fail.
    for (const std::string& one : {user, other})
        EXPECT_LT(std::ranges::find(ranked, std::stoll(one), &sample::Ranked::user) - ranked.begin(), 2);
}

TEST_F(ArmsRace, AChipThatIsntThereIsNotRaised) {
    RequestMiniGameArmsRaceUpgrade(9);
    game.run(0.5f);
    // A JSON object grows by a mere look at a missing key. An entry for chip 9 would be a fourth,
    // and with no level it would be the weakest.
    EXPECT_EQ(race().state["chips"].size(), 3u) << "the weakest chip counts in the ranking";
}

TEST_F(ArmsRace, AButtonWaitsForItsAnswerAloneWhateverItsNumber) {
    race().state["sweep"] = 9;
    RequestAcTag(2, 178, 0);
    game.run(1);
    game.tap(Main, "CanvasBottom.ButtonSweep");
    game.run(1);
    constexpr const char *Results = "MiniGameArmsRaceResultFrame", *Again = "CanvasButtons.ButtonRandom";
    const int points = race().game.points();
    game.tap(Results, Again);
    game.run(0.3f);
    // The points show that the server has carried out the repeat, so the button must be free again
    // in the next check.
    EXPECT_GT(race().game.points(), points);
    EXPECT_FALSE(Awaited::IsBy(game.control(Results, Again)));
}
