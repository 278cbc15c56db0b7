// The hub of events, and the events that live in it.
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Net/NetCenter/AcNoticeHandler.h"
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/Net/NetCenter/GpurchaseHandler.h"
#include "Classes/Net/NetCenter/OpTagHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "Classes/UI/Event/ActivityExCalendarFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/MiniGame/ActivityExMiniGameSubFrame.h"
#include "Classes/UI/Event/Notices/ActivityExNoticeSubFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/UserDefaults.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Mail.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Friend.h"
#include "tests/support/HttpServer.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Runs a whole client against the sample server, with a clock that the test holds in its hand.
// Tests open a page of the hub with open(), tap it, and compare diamonds, credit and letters in
// the server's record before and after.
class EventHub : public testing::Test {
  protected:
    // Day is 514, rounded down from 3600 / 7. Seven such days make 3598 seconds, so a loop over a
    // whole week still ends within the same event.
    static constexpr i64 Hour = 3600, Day = Hour / 7;  // lengths in events that come every hour

    // The diamonds are written before the login, which brings them to the client. The credit is
    // changed after it, through the server's own function.
    void SetUp() override {
        game.player()["diamonds"] = 1000;
        constexpr i64 Week = 7 * 86400;
        // Rounds up to the next full week, then goes one hour and one second further. From
        // 6,048,005 this gives 6,652,800 + 3601 = 6,656,401. The result lies ahead of the server's
        // clock, so time doesn't run backwards, and it is one second into an hour.
        now = ((game.server->now() / Week + 1) * Week / Hour + 1) * Hour + 1;  // all events have just begun
        // The server reads the member at each call. A test moves its clock by changing now,
        // without telling the server.
        game.server->now = [this] { return now; };
        game.enterCity();
        change(client(), sample::Credit, 1000);
        game.run(0.5f);
    }
    sample::Client& client() { return *game.server->player(); }
    int has(const char* what) { return game.player()[what].asInt(); }
    int letters() { return int(game.player()["letters"].size()); }
    // Fills the box with copies of the first letter, so there must already be one.
    void fillMail() {
        while (sample::hasLetterRoom(client())) game.player()["letters"].append(game.player()["letters"][0]);
    }
    // Closes the hub first, so that a page that is already open is built up anew. A page that
    // doesn't appear ends this method but not the test, which is why some tests assert isShown()
    // themselves.
    void open(int type, int activity) {
        ActivityExNewFrame::m_pThis->Close(false);
        ActivityExNewFrame::m_pThis->Show(type, activity, false);
        ASSERT_TRUE(game.runUntil([=, this] { return isShown(activity); }));
        game.run(0.3f);
    }
    // Does nothing if no question is on the screen, so it can follow a tap that is expected to buy
    // nothing.
    void confirm() {
        if (PayAlertFrame::m_pThis.Shown()) game.click("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    }
    // The page must exist, be shown, and have its content visible. A page that is still waiting
    // for the server's answer doesn't count.
    bool isShown(int activity) {
        ActivityExBaseSubFrame* page = ActivityExBaseSubFrame::Of(ActivityExNewFrame::CalcMarkEnmu(activity));
        return page && page->IsShow() && page->GetControl("CanvasMain")->isVisible();
    }
    // Declared before game and therefore destroyed after it, since the server inside game reads
    // this clock.
    i64 now = 0;
    Game game;
};

}  // namespace

TEST_F(EventHub, EventsAreCalledInThePlayersLanguage) {
    constexpr u8 Arabic = 15;
    constexpr int Lamps = 118;
    const u8 before = g_Lang;
    // The former language comes last, so the loop also puts the global setting back for the tests
    // that follow.
    for (u8 language : {Arabic, before}) {
        GameLogic::m_pThis->LangChange(language);
        game.enterCity();
        open(5, Lamps);
        EXPECT_TRUE(game.runUntil([&] {
            const AC_Outline_Info* outline = ActivityExNewFrame::m_pThis->GetOutlineInfo(Lamps);
            // Compares two truths: the English name must be there exactly when the former language
            // is set. A name that stays the same in both languages fails one of the two rounds.
            return outline && (outline->Name() == "Seven lamps") == (language == before);
        }));
    }
}

TEST_F(EventHub, LongEventsHaveTheirPlaceInTheCalendarEachTimeItOpens) {
    constexpr u8 Arabic = 15;
    const u8 before = g_Lang;
    GameLogic::m_pThis->LangChange(Arabic);
    game.enterCity();
    open(5, 118);
    // Opens the calendar, notes where each visible bar stands, and closes it again. Called twice,
    // it shows whether opening moves the bars.
    const auto ends = [this] {
        std::vector<float> ends;
        ActivityExCalendarFrame::m_pThis->Show(false);
        game.run(0.5f);
        for (D_Canvas* row : ActivityExCalendarFrame::m_pThis->Get<D_ListBox>("CanvasMain.ListBox")->GetItems())
            if (D_Control* bar = row->Get("CanvasCell1.CanvasItem.ImageProgress"); bar->isVisible())
                ends.push_back(bar->getPositionX());
        ActivityExCalendarFrame::m_pThis->Close(false);
        return ends;
    };
    const std::vector<float> first = ends();
    // Without this an empty calendar would pass, as two empty lists are equal.
    EXPECT_FALSE(first.empty());
    EXPECT_EQ(ends(), first);
    // The language is global and would otherwise stay Arabic for the next tests.
    GameLogic::m_pThis->LangChange(before);
    game.enterCity();
}

TEST_F(EventHub, APinnedEventOpensFromTheMainScreen) {
    constexpr int Market = 171;
    auto* quick = my<Player_QuickActivity>();
    open(2, Market);
    ASSERT_TRUE(isShown(Market));
    game.click("ActivityExNewFrame", "#ButtonQuick");
    EXPECT_EQ(quick->GetQuickActivityMarkId(), Market);
    EXPECT_GT(quick->GetQuickActivityEndTime(), u32(now));
    ActivityExNewFrame::m_pThis->Close(false);
    // A little over a second, so that what the main screen renews each second has had its turn.
    game.run(1.2f);
    game.click("MainUIStyle1", "#QuickActivityBtn");
    EXPECT_TRUE(std::ranges::count(game.screens(), "FlashSaleFrame"));

    // Fewer goods than places, for ten minutes
    game.receive(sample::Message(6513, 304).set<u8>(4, Market).set<u8>(5, 6).set<u32>(296, 600));
    game.run(0.2f);
    const auto hasNote = [this](const char* note) {
        return game.control("FlashSaleFrame", std::string("Main.List[1].Row.") + note)->isVisible();
    };
    // The note at place 20 is there and the one at place 30 is not, because the message filled
    // fewer places than the row has.
    EXPECT_TRUE(hasNote("A_20"));
    EXPECT_FALSE(hasNote("A_30"));
}

TEST_F(EventHub, APinnedEventKeepsItsTimeThoughTheHubWasNeverOpened) {
    constexpr int Cake = 130, Candy = 173, Forge = 174;
    // Pinned directly and not through the hub, which stays closed during this whole test.
    my<Player_QuickActivity>()->SetQuickActivity(Cake, u32(now + Hour));
    game.run(1.2f);
    game.click("MainUIStyle1", "#QuickActivityBtn");
    game.run(1.2f);
    ASSERT_TRUE(std::ranges::count(game.screens(), "CastleCakeFrame"));
    const std::string time = game.text("CastleCakeFrame", "Time");
    // Builds an answer as another event would send it: seconds left at byte 4, the player's number
    // at byte 8. The caller adds the number of the event, whose place differs from message to
    // message.
    const auto timeOf = [&](u16 message, u16 length, int event) {
        return sample::Message(message, length)
            .set<u32>(4, sample::secondsOfActivity(client(), event))
            .set<i64>(8, std::stoll(client().user));
    };
    game.receive(timeOf(6528, 428, Candy).set<u8>(420, Candy));
    game.receive(timeOf(6530, 240, Forge).set<u8>(36, Forge));
    game.run(1.2f);
    // The clock has gone on for more than a second, so just the first two characters are compared.
    EXPECT_EQ(game.text("CastleCakeFrame", "Time").substr(0, 2), time.substr(0, 2)) << "of another event";
}

TEST_F(EventHub, HearsOfDeadlinesBeforeItWasEverOpened) {
    constexpr u8 SlotMachine = 123;
    // The hub exists as an object but hasn't been shown. It must already be listening then, or the
    // deadline would be lost.
    ASSERT_TRUE(ActivityExNewFrame::m_pThis.existing());
    NC::Notify(EventEndTold, SlotMachine, 100u);
    EXPECT_EQ(ActivityExNewFrame::m_pThis->GetAcTime(SlotMachine), 100u);
}

// Three events take turns under one number.
TEST_F(EventHub, APinEndsWithItsEventsTurn) {
    constexpr u8 TakesTurns = 149;
    auto* quick = my<Player_QuickActivity>();
    // The pin ends in 100 seconds. News of 101 seconds is still the same turn, with a second of
    // difference between the clocks. News of a whole hour belongs to the next event, and the pin
    // must go.
    quick->SetQuickActivity(TakesTurns, u32(now + 100), 1);
    NC::Notify(EventEndTold, TakesTurns, 101u);
    EXPECT_GT(quick->GetQuickActivityEndTime(), u32(now));
    NC::Notify(EventEndTold, TakesTurns, u32(Hour));
    EXPECT_EQ(quick->GetQuickActivityEndTime(), 0u);
    // The stored copy has to be cleared along with the one in memory.
    EXPECT_EQ(engine::UserDefaults::instance()->getInt("QuickActivityEndTime"), 0)
        << "the next start would pin it again";
}

TEST_F(EventHub, APinnedFieldKnowsWhenTheNextDigIsFree) {
    constexpr int Field = 60;
    // The next free dig is 500 seconds away, so the button for it must be hidden although the
    // window was reached from the main screen and not through the hub.
    sample::stateOfActivity(client(), Field)["free"] = Json::Int64(now + 500);
    my<Player_QuickActivity>()->SetQuickActivity(Field, u32(now + Hour));
    game.run(1.2f);
    game.click("MainUIStyle1", "#QuickActivityBtn");
    ASSERT_TRUE(game.runUntil([this] { return std::ranges::count(game.screens(), "TreasureFrame") > 0; }));
    EXPECT_FALSE(game.control("TreasureFrame", "FormCanvas.Canvas_X1.BtnFree")->isVisible());
}

TEST_F(EventHub, TheWeekIsSignedInOnceADay) {
    constexpr int SignIn = 118;
    open(5, SignIn);
    const int before = letters();
    for (int day = 1; day <= 7; ++day) {
        ASSERT_TRUE(isShown(SignIn)) << day;
        game.click("ActivityExOpTagSignInSubFrame", "CanvasMain.CanvasItems.CanvasItem" + std::to_string(day - 1));
        game.click("ItemInfoPopFrame", "CanvasCommon.ComfirmBtn_1");
        EXPECT_EQ(letters(), before + day);
        // The same request again, sent past the page, to see that the server itself gives one
        // letter a day.
        RequestOpTagSignIn(SignIn);
        game.run(0.2f);
        EXPECT_EQ(letters(), before + day) << "once a day";
        // After the seventh round the clock is 3598 seconds further, and the event is still
        // running.
        now += Day;
        game.run(1.2f);  // the server tells of the next day by itself
    }
}

TEST_F(EventHub, AnEventThatEndsIsLeft) {
    constexpr int Gift = 160;
    open(5, Gift);
    ASSERT_TRUE(isShown(Gift));
    now += 4 * Day;
    // The client's time has to move as far as the server's, or the page would still count down
    // from the old value.
    game.step(float(4 * Day));
    EXPECT_TRUE(game.runUntil([&] { return !isShown(Gift); }));
    const int before = letters();
    // Asks for the gift after the end, past the closed page. The server must give nothing.
    RequestOpTagGiftGain(Gift);
    game.run(0.3f);
    EXPECT_EQ(letters(), before);
}

// On the last day of the lantern feast rewards can still be taken.
TEST_F(EventHub, AGameIsNotLeftWhenItsLastDayBegins) {
    constexpr int Feast = 179, LastDay = 86400;
    open(3, Feast);
    ActivityExMiniGameSubFrame::m_pThis->RespActivityBaseInfo(0, Feast, 1, LastDay + 60);
    EXPECT_EQ(game.text("ActivityExNewFrame", "CanvasMain.CanvasCD.LabelCD").substr(0, 2), "1d");
    // 86,401 seconds are one more than a day. The 2.5 seconds that follow carry the page across
    // the border into the last day.
    ActivityExMiniGameSubFrame::m_pThis->RespActivityBaseInfo(0, Feast, 1, LastDay + 1);
    game.run(2.5f);
    EXPECT_TRUE(isShown(Feast));
}

TEST_F(EventHub, ATextInPiecesKeepsTheLettersThatAreCut) {
    const std::string text = "Семь ламп";
    std::string heard;
    NC::AddListener(EventTextArrived, &heard, [&](int, int, const std::string& piece) { heard += piece; });
    // Each Cyrillic letter takes two bytes in UTF-8, so a cut after five bytes goes through the
    // middle of the third letter. The two halves must come out whole when joined.
    for (const std::string& part : {text.substr(0, 5), text.substr(5)}) {
        sample::Filled<MSG_RESP_AC_CONTENT, 6137> piece;
        part.copy(piece->piece, sizeof piece->piece);
        game.receive(piece);
        game.run(0.2f);
    }
    // The listener holds a reference to a local string and must be gone before the test returns.
    NC::RemoveListener({}, &heard);
    EXPECT_EQ(heard, text);
}

TEST_F(EventHub, AnEventThatEndsLeavesTheListWhileAnotherIsRead) {
    constexpr int SignIn = 118;
    const auto isListed = [](const char* name) {
        const auto* list = ActivityExNewFrame::m_pThis->Get<D_ListBox>("ListBox");
        for (int i = 0; i < list->Count(); ++i)
            if (list->Data(i)->Get<D_Label>("CanvasCell1.Label")->GetText() == name) return true;
        return false;
    };
    // Moves the server's clock and tells the client the same time at once, as seconds of the day
    // and as the full time. Changing now alone would leave the client behind.
    const auto pass = [this](i64 seconds) {
        now += seconds;
        game.receive(sample::Message(1004, 20).set<u32>(8, u32(now % 86400)).set<u32>(16, u32(now)));
    };
    // Leaves the gift about ten seconds, which the second pass() uses up while the page of another
    // event is open.
    pass(4 * Day - 10);
    open(5, SignIn);
    ASSERT_TRUE(isListed("The opening gift"));
    pass(10);
    EXPECT_TRUE(game.runUntil([&] { return !isListed("The opening gift"); }));
    game.run(0.3f);
    EXPECT_TRUE(isShown(SignIn)) << "it goes on";
}

TEST_F(EventHub, APackIsPaidForOnceAndNeverIntoAFullMailbox) {
    constexpr int Packs = 170;
    open(2, Packs);
    const int price =
        std::stoi(game.text("ActivityExOpTagChargeSubFrame", "CanvasMain.CanvasItem1.ButtonGet.Canvas.Label"));
    // Returns what the tap has cost in diamonds. The second call gives 0, as the pack is sold by
    // then.
    const auto buy = [&] {
        const int before = has("diamonds");
        game.click("ActivityExOpTagChargeSubFrame", "CanvasMain.CanvasItem1.ButtonGet");
        confirm();
        return before - has("diamonds");
    };
    EXPECT_EQ(buy(), price);
    EXPECT_EQ(buy(), 0);
    // Has a letter to copy, since the pack bought above came by mail.
    fillMail();
    const int before = has("credit");
    // Another pack, asked for directly. With no room for its letter the purchase must be refused,
    // so the credit stays as it was.
    RequestOpTagGemBuy(122, 1);
    game.run(0.3f);
    EXPECT_EQ(has("credit"), before);
}

TEST_F(EventHub, APackWhoseAnswerIsSlowIsPaidForOnce) {
    constexpr int Packs = 170;
    const char* page = "ActivityExOpTagChargeSubFrame";
    open(2, Packs);
    const int price = std::stoi(game.text(page, "CanvasMain.CanvasItem2.ButtonGet.Canvas.Label"));
    const int diamonds = has("diamonds"), before = letters();
    // The answer takes a second, which leaves time for the second tap of an impatient player.
    sample::SlowLine::seconds = 1;
    for (int impatient = 0; impatient < 2; ++impatient) {
        game.click(page, "CanvasMain.CanvasItem2.ButtonGet");
        confirm();
    }
    const D_Control* bought = game.control(page, "CanvasMain.CanvasItem2.ButtonGet.Label");
    EXPECT_TRUE(game.runUntil([=] { return bought->isVisible(); }));
    // Longer than the delay, so that a second purchase would have shown itself before the diamonds
    // are counted.
    game.run(1.2f);
    EXPECT_EQ(diamonds - has("diamonds"), price);
    EXPECT_EQ(letters(), before + 1);
}

TEST_F(EventHub, WhatFliesToTheLettersEndsWithTheHub) {
    constexpr int Gift = 160;
    open(5, Gift);
    D_Control* hub = game.control("ActivityExNewFrame", "CanvasMain");
    const size_t before = hub->getChildren().size();
    game.click("ActivityExOpTagGiftSubFrame", "CanvasMain.Button");
    // Something must be in flight, or the check after Close() would prove nothing. No time passes
    // in between, so it can't have landed by itself.
    ASSERT_GT(hub->getChildren().size(), before);
    ActivityExNewFrame::m_pThis->Close(false);
    EXPECT_EQ(hub->getChildren().size(), before);
}

TEST_F(EventHub, WhatOneBuysCountsForTheOther) {
    constexpr int Purchase = 180;
    open(2, Purchase);
    const auto buyers = [&] {
        return std::stoi(game.text("ActivityExGpurchaseSubFrame", "CanvasMain.ListBox[0].CanvasCell1.LabelNum"));
    };
    const int before = buyers();
    Friend other(game, "Mira");
    other.client().player()["diamonds"] = 500;
    // The other player buys while the first one has the page open. The number must rise there
    // without the page being opened again.
    other.asks(sample::Filled<MSG_REQUEST_GPURCHASEBUY>({.pack = 1, .activity = Purchase}));
    EXPECT_EQ(buyers(), before + 1);
}

TEST_F(EventHub, AListBeginsAtTheTopWhenItsEventOpensAgain) {
    constexpr int Purchase = 180;
    open(2, Purchase);
    auto* packs = ActivityExBaseSubFrame::Of(Purchase)->Get<D_ListBox>("CanvasMain.ListBox");
    const float top = packs->GetViewOffset().y;
    packs->AdjustViewAtIndex(packs->Count() - 1);
    // The list has to be long enough to scroll, otherwise the offset would be the same at both
    // ends.
    ASSERT_NE(packs->GetViewOffset().y, top);
    open(2, Purchase);
    EXPECT_EQ(packs->GetViewOffset().y, top);
}

TEST_F(EventHub, AFullBankIsBoughtAndTheNextOneBegins) {
    constexpr int Bank = 50;
    open(2, Bank);
    game.click("ActivityExSavingBankSubFrame", "CanvasMain.Button");
    EXPECT_FALSE(PayAlertFrame::m_pThis.Shown()) << "it isn't full yet";
    // Three victories fill the first bank.
    sample::did(client(), "fight.won", 3);
    const D_Control* button = game.control("ActivityExSavingBankSubFrame", "CanvasMain.Button.Image");
    ASSERT_TRUE(game.runUntil([=] { return !button->IsGray(); })) << "it is full";
    const int price = std::stoi(game.text("ActivityExSavingBankSubFrame", "CanvasMain.Button.Canvas.LabelNum"));
    const int diamonds = has("diamonds"), before = letters();
    game.click("ActivityExSavingBankSubFrame", "CanvasMain.Button");
    confirm();
    EXPECT_EQ(diamonds - has("diamonds"), price);
    // The same button now pays out what was bought, and one letter comes. After that it shows the
    // price of the next bank.
    game.click("ActivityExSavingBankSubFrame", "CanvasMain.Button");
    EXPECT_EQ(letters(), before + 1);
    EXPECT_NE(std::stoi(game.text("ActivityExSavingBankSubFrame", "CanvasMain.Button.Canvas.LabelNum")), price);
}

TEST_F(EventHub, ABankWhoseAnswerIsLostIsPaidForOnceAndPaysOut) {
    constexpr int Bank = 50;
    const char *page = "ActivityExSavingBankSubFrame", *button = "CanvasMain.Button";
    sample::did(client(), "fight.won", 3);
    open(2, Bank);
    const int price = std::stoi(game.text(page, "CanvasMain.Button.Canvas.LabelNum")), diamonds = has("diamonds");
    // The answer takes two seconds, and the line is cut before it arrives. The price must be gone
    // already when reconnect() is called, which the ASSERT_EQ checks.
    sample::SlowLine::seconds = 2;
    game.click(page, button);
    confirm();
    ASSERT_EQ(diamonds - has("diamonds"), price);
    reconnect(game);
    open(2, Bank);
    // Bought again, from a page that hasn't heard of the purchase.
    RespCrystalDiamondBuy(E_CrystalDiamondType{51}, Bank, -1);
    game.run(0.3f);
    EXPECT_EQ(diamonds - has("diamonds"), price);
    const int before = letters();
    // The bank was paid for before the line broke and is still to be emptied. Two taps bring one
    // letter.
    for (int taps = 0; taps < 2; ++taps) game.click(page, button);
    EXPECT_EQ(letters(), before + 1);
}

TEST_F(EventHub, WhoeverHasEmptiedAllBanksStillSeesTheLastOne) {
    constexpr int Bank = 50;
    open(2, Bank);
    Json::Value& state = game.player()["activities"]["50"];
    // Levels count from zero, so the number of rows is one past the last bank. The page must fall
    // back to the last row instead of showing an empty amount.
    state["level"] = int(sample::rowsOf(sample::activity(Bank)).size());
    open(2, Bank);
    const std::string saved = game.text("ActivityExSavingBankSubFrame", "CanvasMain.LabelNum");
    EXPECT_EQ(saved.find("0/0"), std::string::npos) << saved;
}

TEST_F(EventHub, TheCakeGrowsWithBattles) {
    constexpr int Cake = 130;
    open(2, Cake);
    game.click("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
    const int before = letters();
    game.click("CastleCakeFrame", "FormCanvas.RightCanvas.Btn");
    EXPECT_EQ(letters(), before) << "there is nothing yet";
    // Five victories make the second layer visible. Two letters come for what was earned, and two
    // more after the purchase.
    sample::did(client(), "fight.won", 5);
    const D_Control* second = game.control("CastleCakeFrame", "FormCanvas.LeftCanvas.c2");
    ASSERT_TRUE(game.runUntil([=] { return second->isVisible(); }));
    game.click("CastleCakeFrame", "FormCanvas.RightCanvas.Btn");
    EXPECT_EQ(letters(), before + 2);
    game.click("CastleCakeFrame", "FormCanvas.RightCanvas.BuyBtn");
    confirm();
    game.click("CastleCakeFrame", "FormCanvas.RightCanvas.Btn");
    EXPECT_EQ(letters(), before + 4);
    sample::did(client(), "fight.won", 50);
    const int unclaimed = letters();
    // The clock jumps far past the end of the event, with rewards of the 50 victories still
    // untaken.
    now += 7 * 86400;
    game.run(0.5f);
    EXPECT_GT(letters(), unclaimed) << "what he left comes by itself";
}

TEST_F(EventHub, TasksOfTheWeekOpenBoxes) {
    constexpr int Tasks = 119;
    open(5, Tasks);
    const char* page = "ActivityExOpTagTaskSubFrame";
    // Checked before anything has been done, so that the button seen later is known to come from
    // the two tasks.
    EXPECT_FALSE(game.control(page, "CanvasMain.CanvasTasks.CanvasTask1.CanvasButtons.ButtonGet")->isVisible());
    sample::did(client(), "fight.won");
    sample::did(client(), "soldier.trained", 5);
    // Opened again to fetch the progress made on the server in the meantime.
    open(5, Tasks);
    const D_Control* claim = game.control(page, "CanvasMain.CanvasTasks.CanvasTask1.CanvasButtons.ButtonGet");
    ASSERT_TRUE(game.runUntil([=] { return claim->isVisible(); }));
    const int credit = has("credit"), before = letters();
    game.click(page, "CanvasMain.CanvasTasks.CanvasTask1.CanvasButtons.ButtonGet");
    EXPECT_GT(has("credit"), credit);
    game.click(page, "CanvasMain.CanvasProgress.CanvasBox1.Image");
    // The points of the task just claimed are enough for the first box, whose content comes by
    // mail.
    EXPECT_EQ(letters(), before + 1);
}

TEST_F(EventHub, TheNextWeekOfTasksBeginsWithItsFirstDay) {
    constexpr int Tasks = 119;
    const char* page = "ActivityExOpTagTaskSubFrame";
    const auto isChosen = [&](int day) {
        return game.control(page, FormatText("CanvasMain.ListBox[%d].CanvasCell1.CanvasSelected", {day}))->isVisible();
    };
    now += 3 * Day;
    open(5, Tasks);
    game.click(page, "CanvasMain.ListBox[2].CanvasCell1");
    ASSERT_TRUE(isChosen(2));
    // Turns the clock back to the first day. The page still remembers the third day chosen above
    // and must return to the first.
    now -= 3 * Day;  // as when the next week begins
    open(5, Tasks);
    game.run(1);
    EXPECT_TRUE(isChosen(0));
}

TEST_F(EventHub, TasksOfTheWeekCountFromItsBeginningWithoutBeingLookedAt) {
    const auto hasReward = [this] { return sample::activityNews().at(119)(client()); };
    // The page isn't opened in either week, so the count can't depend on a visit. The last round
    // moves on into a third week, in which nothing has been won yet.
    for (int weeks = 0; weeks < 2; ++weeks) {
        sample::did(client(), "fight.won");
        EXPECT_TRUE(hasReward()) << weeks;
        now += Hour;
        game.run(0.5f);
    }
    EXPECT_FALSE(hasReward()) << "that victory belongs to the last week";
}

TEST_F(EventHub, WhoHasSignedInTodayNeedNotWaitForTomorrowToDoTheWeeksTask) {
    now += 2 * Day;
    const auto hasReward = [this] { return sample::activityNews().at(119)(client()); };
    EXPECT_FALSE(hasReward());
    // Written into the record without reporting a deed. The task must look at whether he has
    // signed in today, not wait to be told of it.
    game.player()["signIn"]["signed"][0] = true;
    EXPECT_TRUE(hasReward());
}

TEST_F(EventHub, ANoticeIsFetchedAndItsGiftGivenOnce) {
    constexpr int Notice = 131;
    ActivityExNewFrame::m_pThis->Show(1, Notice, false);
    const char* page = "ActivityExNoticeSubFrame";
    ASSERT_TRUE(game.runUntil([&] {
        const D_Control* main = game.control(page, "CanvasMain");
        // The control can still be null while the page is being made.
        return main && main->isVisible();
    }));
    EXPECT_FALSE(game.text(page, "CanvasMain.LabelTitle").empty());
    const int before = has("credit");
    game.click(page, "CanvasMain.CanvasBottom.ButtonGet");
    const int after = has("credit");
    EXPECT_GT(after, before);
    // Asked for again past the button, which may no longer offer the gift.
    RequestAcNotticeReward(Notice);
    game.run(0.3f);
    EXPECT_EQ(has("credit"), after);

    constexpr u8 Heroes = 3;
    // Replaces the notice with one whose button leads to a screen, to follow that way too.
    game.receive(sample::Filled<MSG_RESP_AC_TAG_NOTICE>({.activity = Notice, .way = Notice_Screen, .screen = Heroes}));
    game.click(page, "CanvasMain.CanvasBottom.ButtonGo");
    EXPECT_TRUE(std::ranges::count(game.screens(), "HeroEntranceFrame")) << "where the notice leads";
}

TEST_F(EventHub, PicturesOfNoticesComeBeforeTheirNoticesAreOpened) {
    std::string document;
    // The document is answered for each path and read at the time of the request. It is captured
    // by reference because its text needs the server's address, which isn't known before the
    // server runs.
    HttpServer web([&](const std::string&, const std::string&) { return HttpServer::ok(document); });
    for (const char* name : {"lamps", "boats"})
        document += "<Notice><MarkId>131</MarkId><List><Item><Type>2</Type><Content>" + web.url() + "/" + name +
                    ".png</Content></Item></List></Notice>";
    document = "<Root><Notices>" + document + "</Notices></Root>";
    MSG_RESP_AC_INFO info{};
    info.notice(web.url() + "/notices.xml");
    ActivityExNoticeSubFrame::m_pThis->RespAcInfo(info);
    // Three requests: the notices and one picture for each. No page is opened, so the pictures
    // must be fetched as soon as the document has been read.
    EXPECT_TRUE(deliverUntil([&] { return web.requests().size() == 3; }));
    EXPECT_EQ(web.requests(), (std::vector<std::string>{"/notices.xml", "/lamps.png", "/boats.png"}));
}

TEST_F(EventHub, DiamondsAreRewardedOnceADayAndTheCansAreEmptiedAtTheEnd) {
    const int before = letters();
    // The same deed twice on one day brings one letter.
    for (int i = 0; i < 2; ++i) sample::did(client(), "diamonds.bought", 10);
    EXPECT_EQ(letters(), before + 1);
    game.run(0.3f);
    change(client(), sample::Diamonds, -60);
    // The event ends here. What spending the 60 diamonds has gathered is sent as the second
    // letter, without the player asking for it.
    now += Hour;
    EXPECT_TRUE(game.runUntil([&] { return letters() == before + 2; }));
}
