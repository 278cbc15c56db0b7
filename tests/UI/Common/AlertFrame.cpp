/*
 * Drives the shared alert dialog inside a simulated game and checks how it deals with the screen
 * that opened it. The fixture enters the city, then each test shows an alert by type and
 * parameters, taps controls by path and reads back what is visible. An Opener stands in for the
 * calling screen: the dialog's callbacks and its return to that screen all write to one list, so
 * tests can compare the order of events. The dialog is one shared object, so several tests show
 * alerts in a row to see that nothing of the last one stays behind.
 */
#include "Classes/UI/Common/AlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "localdata/FetchFile.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace {

constexpr const char *OK = "CanvasMain.SubMitCanvas", *X = "CloseCanvas", *Message = "CanvasMain.TipLabel";

// A screen that opens alerts, and notes the answers.
class Opener : public FormBase {
  public:
    Opener() : FormBase("Exit.xml") {}
    // Notes the call and shows nothing, so a test sees when the alert hands the screen back.
    void ShowFrame() override { heard.push_back("shown"); }
    void hear() { heard.push_back("callback"); }
    std::vector<std::string> heard;
};

struct Alerts : testing::Test {
    // Members are built in this order, so the game exists before the opener is made and outlives
    // it.
    Game game;
    AlertFrame* alert = AlertFrame::m_pThis;
    Opener opener;
    void SetUp() override { game.enterCity(); }
    void open(E_AlertType type, const std::vector<int>& parameters = {}) {
        // Each callback leaves a word of its own, so the list tells both which ones ran and in
        // what order.
        alert->Show(type, parameters, &opener, "", [this] { opener.hear(); });
        alert->setAlertBoolCallBack([this](bool) { opener.heard.push_back("confirmed"); });
        alert->setCloseCallBack([this](bool) { opener.heard.push_back("closed"); });
    }
    void tap(const char* path) { game.tap("AlertFrame", path); }
    bool isVisible(const char* path) { return game.control("AlertFrame", path)->IsVisibleEx(); }
    std::string text(const char* path) { return game.text("AlertFrame", path); }
};

}  // namespace

TEST_F(Alerts, TellTheirOpenerWhatWasAnswered) {
    open(Alert_DeleteFriend);
    tap(OK);
    // The whole list is compared, so the order counts: the confirm callback comes last, after the
    // opener is back.
    EXPECT_EQ(opener.heard, (std::vector<std::string>{"closed", "shown", "callback", "confirmed"}));
    EXPECT_FALSE(alert->IsShow());

    opener.heard.clear();
    open(Alert_DeleteFriend);
    tap(X);
    // The X also brings the opener back, but runs neither the callback given to Show nor the
    // confirm one.
    EXPECT_EQ(opener.heard, (std::vector<std::string>{"closed", "shown"}));
}

TEST_F(Alerts, ForgetWhoeverOpenedTheLastOne) {
    alert->Show(Alert_NoPreference, {0}, HeroTeamFrame::m_pThis);
    tap(X);
    // No opener is named here. Were HeroTeamFrame still remembered from the first alert, OK would
    // not lead to HeroEntranceFrame.
    alert->Show(Alert_HeroesFull, true);
    tap(OK);
    EXPECT_TRUE(HeroEntranceFrame::m_pThis->IsShow()) << "it leads there unless a screen waits for the answer";
}

TEST_F(Alerts, OfABattlesEndLeadHomeThoughAnotherTakesTheirPlace) {
    open(Alert_BattleFinished, {0});
    alert->Show(Alert_NoCredit, true);
    // Being replaced counts as being closed, and the close callback has to run exactly once for
    // it.
    EXPECT_EQ(std::ranges::count(opener.heard, "closed"), 1);
    EXPECT_TRUE(alert->IsShown(Alert_NoCredit));
}

TEST_F(Alerts, LockedOnesLeaveOnlyOK) {
    alert->Show(Alert_Disconnected, true);
    EXPECT_FALSE(isVisible(X));
    game.tap(engine::Point(5, 5));
    EXPECT_TRUE(alert->IsShown(Alert_Disconnected)) << "a tap beside it";
    EXPECT_TRUE(alert->CheckCloseByType());
    // This leaves the locked alert where it is, whereas the direct Show further down does replace
    // it.
    ShowStorageFull();
    EXPECT_TRUE(alert->IsShown(Alert_Disconnected)) << "its button still connects";

    alert->Show(Alert_NoCredit, true);
    EXPECT_TRUE(isVisible(X)) << "the next one begins with the plain look";
    game.tap(engine::Point(5, 5));
    EXPECT_FALSE(alert->IsShow());
}

TEST_F(Alerts, CountDownOnceASecond) {
    alert->Show(Alert_AllianceSalary, {3});
    std::vector<std::string> shown;
    // The limit of 9 ends the loop should the alert never close. Each round runs slightly more
    // than a second, so it passes one tick: 3, 2, 1, and then the alert is gone before a zero can
    // be read.
    while (alert->IsShow() && shown.size() < 9) {
        shown.push_back(text("CanvasMain.TimeLabel"));
        game.run(1.01f);
    }
    EXPECT_EQ(shown, (std::vector<std::string>{"00:00:03", "00:00:02", "00:00:01"}));

    alert->Show(Alert_AllianceSalary, {3, 1});
    EXPECT_EQ(text("CanvasMain.TimeLabel"), "");
}

TEST_F(Alerts, RememberWhatIsNotAskedAgain) {
    const auto answer = [&](bool tick) {
        alert->ShowWithConfirmCheck(Alert_Prayer, {});
        if (tick) tap("CanvasMain.CheckCanvas.CheckBtn");
        tap(OK);
        return alert->IsIgnorCheck(Alert_Prayer);
    };
    EXPECT_FALSE(answer(false));
    EXPECT_TRUE(answer(true));
    // The tick is kept for one user id, so another id is asked again.
    GetMainPlayer()->SetUserId(GetUserId() + 1);
    EXPECT_FALSE(alert->IsIgnorCheck(Alert_Prayer)) << "somebody else signed in";
}

TEST_F(Alerts, LeaveRoomForTheBoxToTick) {
    alert->ShowWithConfirmCheck(Alert_Prayer, {});
    // Read while the box is there. y grows upwards, so without the box the message has to sit
    // lower.
    const float above = game.control("AlertFrame", Message)->getPositionY();
    alert->Close(true);
    alert->Show(Alert_Goblins, {});
    EXPECT_LT(game.control("AlertFrame", Message)->getPositionY(), above);
}

TEST(Alert, TellsHowManyOfAnItemAreLeft) {
    Game game;
    // Set before entering the city, which the fixture would already have done. Hence this is a
    // plain TEST.
    game.player()["items"]["1"] = 3;
    game.enterCity();
    constexpr int Marked = 10000;  // some screens add this number to the item's id
    // 10001 less the mark of 10000 is item 1, whose name and stock of 3 the message has to show.
    AlertFrame::m_pThis->Show(Alert_UseItem, {0, Marked + 1});
    const std::string name = GetTextInfo(CItemMgr::GetItemDBInfo(1)->NameId);
    EXPECT_EQ(game.text("AlertFrame", Message), "Use " + name + "? You have 3.");
}

// Screens open alerts with all parameters or without any.
TEST_F(Alerts, OfEveryTypeCanBeAnswered) {
    const std::set<int> endTheSession = {Alert_UpdateFailed, Alert_RestartForData};
    for (int type = 0; type <= 153; ++type)
        for (const std::vector<int>& parameters : {std::vector<int>{}, {1, 2, 3, 4}})
            for (const char* button : {OK, X}) {
                alert->Show(E_AlertType(type), parameters);
                ASSERT_TRUE(alert->IsShow()) << type;
                // Locked types and those that end the session are shown but not clicked, as the
                // rounds after them need a running game.
                if (!alert->CheckCloseByType() && !endTheSession.contains(type))
                    game.control("AlertFrame", button)->TriggerClick();
                // Closes whatever the click left open, so the next round starts without an alert.
                alert->Close(true);
            }
}

TEST_F(Alerts, OfALostConnectionLeadBackIntoTheCity) {
    alert->Show(Alert_Disconnected, true);
    tap(OK);
    EXPECT_EQ(game.state(), State_Login);
    EXPECT_TRUE(game.enter(State_HomeCity));
    EXPECT_FALSE(alert->IsShow());
}
