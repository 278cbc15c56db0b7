// The Diary of Stars: seven days of signing in, and days that were missed, from the screens to the stand-in server.
#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"
#include "Classes/Net/NetCenter/SignHandler.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/PaySignAlertFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/System/UserOptAlertFrame.h"
#include "Classes/UI/Task/TaskPlace.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace {

// Plays the daily reward screens and the growth guide against a server in the same process, then
// compares what the client's player and bag hold with the rewards, prices and counts shown. A
// sign-in test writes the player's record on the server first and enters the city after that, then
// taps or sends requests. Each run of the game gives answers and windows time to arrive, so checks
// come after it. Both fixtures own their game, so tests share no player.
struct SignIn : testing::Test {
    // Enters the city so many days after the seven days began.
    void enter(int daysAgo, std::initializer_list<int> signedDays = {}) {
        Json::Value& diary = game.player()["signIn"];
        // The server's clock counts seconds, so dividing by 86400 gives the number of the day.
        // With daysAgo at 2 the diary began two days back, and today has index 2, counted from
        // zero.
        diary["first"] = Json::Int64(game.server->now() / 86400 - daysAgo);
        // Clears both rows for the seven days first, so that a test lists only the days already
        // signed.
        for (int day = 0; day < 7; ++day) diary["signed"][day] = diary["bonus"][day] = false;
        for (int day : signedDays) diary["signed"][day] = true;
        // Comes last, so that the diary is in place before the player logs in.
        game.enterCity();
    }
    void open(int tab) {
        CashRewardFrame::m_pThis->Show(tab);
        game.run(0.5f);
    }
    // The day counts from zero, as in rewards(). Today's tap signs at once, while a missed day's
    // tap opens the question about its price.
    void tapDay(int day) {
        game.tap("CashRewardFrame",
                 "MainCanvas.CanvasSignInfo.NormalSign.CanvasItem_" + std::to_string(day) + ".Reward");
        game.run(0.5f);
    }
    // Copies the client's bag into an ordered map, so that a later change in the bag leaves the
    // snapshot alone and two snapshots can be compared whole.
    std::map<u16, int> bag() {
        std::map<u16, int> counts;
        for (const auto& [id, item] : CItemMgr::m_pThis->GetBag()) counts[id] = item.count;
        return counts;
    }
    // The bag has gained exactly the day's reward.
    void expectGot(std::map<u16, int> before, const SignItemInfo& reward) {
        // The snapshot came by value and may be changed here. An item that he didn't have starts
        // at zero, and a reward that names an item twice adds both counts. As whole maps are
        // compared, one item too many fails as well.
        for (const ItemInfo& item : reward.List()) before[item.id] += item.count;
        EXPECT_EQ(bag(), before);
    }

    // Stands before the player, because members are built in this order and the player is looked
    // up in the running game.
    Game game;
    Player* player = my<Player>();
};

}  // namespace

TEST_F(SignIn, TodayGivesWhatItShowsOnce) {
    enter(2, {0, 1});
    open(CashReward_SignIn);
    const auto before = bag();
    tapDay(2);
    expectGot(before, player->GetSignInfo().rewards()[2]);
    EXPECT_TRUE(player->GetSignInfo().isSigned[2]);
    EXPECT_EQ(player->GetSignRewardNum(), 0);
    // Taken after the first reward, so that the second request has to leave this very bag.
    const auto after = bag();
    MsgInfoFrame::m_pThis->ShowMsg("");
    // Goes past the screen straight to the server, which has to refuse the second signing by
    // itself.
    RequestSignUp(2, Sign_Today);
    game.run(0.5f);
    EXPECT_EQ(bag(), after);
    EXPECT_TRUE(game.control("MsgInfoFrame", "MsgInfoCanvas2")->IsVisibleEx()) << "he is told that it can't be done";
}

TEST_F(SignIn, WhoPlaysPastMidnightIsRemindedAndSignsTheNextDay) {
    enter(2, {0, 1, 2});
    EXPECT_EQ(my<Player_CashReward>()->GetSignRewardNum(), 0);
    // Exactly one day later, so the number of the day grows by one at whatever hour the test runs,
    // and today's index goes from 2 to 3.
    const i64 tomorrow = game.server->now() + 86400;
    // The clock stands still from here on. The time is captured by value, since the server keeps
    // the function.
    game.server->now = [=] { return tomorrow; };
    game.run(2);
    EXPECT_EQ(my<Player_CashReward>()->GetSignRewardNum(), 1);
    open(CashReward_SignIn);
    const auto before = bag();
    tapDay(3);
    expectGot(before, player->GetSignInfo().rewards()[3]);
    // Three days from the diary and the one just tapped.
    EXPECT_EQ(player->GetSignInfo().signedDays, 4);
}

TEST_F(SignIn, AMissedDayCostsWhatTheQuestionSays) {
    // Today has index 3 and only day 0 is signed, so days 1 and 2 were missed.
    enter(3, {0});
    open(CashReward_SignIn);
    // Read before the tap, because paying for one day raises the cost of the next.
    const int credit = player->GetCredit(), price = player->GetRetroactiveCost();
    const auto before = bag();
    tapDay(1);
    ASSERT_TRUE(PaySignAlertFrame::m_pThis->IsShow());
    EXPECT_EQ(game.text("PaySignAlertFrame", "CanvasMain.Retroactive.NumLabel"), std::to_string(price));
    game.tap("PaySignAlertFrame", "CanvasMain.Retroactive");
    game.run(0.5f);
    expectGot(before, player->GetSignInfo().rewards()[1]);
    EXPECT_EQ(player->GetCredit(), credit - price);
    EXPECT_GT(player->GetRetroactiveCost(), price);  // the next missed day costs more
}

TEST_F(SignIn, AVideoBringsTheDaysThingsOnceMore) {
    enter(2, {0, 1});
    // Today isn't signed yet, so this request must leave the one video unused.
    RequestSignUp(2, Sign_Video);
    game.run(0.5f);
    EXPECT_EQ(player->GetSignVideos(), 1) << "only who has signed may watch it";
    RequestSignUp(2, Sign_Today);
    game.run(0.5f);
    // Taken after the signing, so that only what the video brings is counted.
    const auto before = bag();
    // Asks twice with one video left: the first request pays and the second must add nothing.
    for (int i = 0; i < 2; ++i) {
        RequestSignUp(2, Sign_Video);
        game.run(0.5f);
    }
    expectGot(before, player->GetSignInfo().rewards()[2]);
    EXPECT_EQ(player->GetSignVideos(), 0);
}

TEST_F(SignIn, ADayToComeCantBeSigned) {
    enter(1);
    const auto before = bag();
    // Today has index 1, so day 5 is still four days off. No kind of signing may open it.
    for (E_SignUp kind : {Sign_Today, Sign_Missed, Sign_Bonus}) RequestSignUp(5, kind);
    game.run(0.5f);
    EXPECT_EQ(bag(), before);
}

TEST_F(SignIn, NothingWaitsBeforeItsRecordHasCome) {
    enter(0);
    // The diary begins today and nothing is signed, so today's reward waits. Once the record is
    // cleared, the same question must give zero.
    EXPECT_EQ(player->GetSignRewardNum(), 1);
    player->_clearSignInfo();
    EXPECT_EQ(player->GetSignRewardNum(), 0);
}

TEST_F(SignIn, ManyDaysTogetherGiveSomethingMoreOnce) {
    enter(5, {0, 1, 2, 3});
    open(CashReward_SignIn);
    // Makes five signed days, as day 4 was left out.
    tapDay(5);
    // Today's reward is taken by now. What still waits is the one for the number of days, which
    // the loop claims.
    EXPECT_EQ(player->GetSignRewardNum(), 1);
    const auto before = bag();
    for (int i = 0; i < 2; ++i) {
        RequestSignReward(0);
        game.run(0.5f);
    }
    expectGot(before, player->GetSignInfo().total()[0]);
}

TEST_F(SignIn, TheBonusCountsForDaysThatAreBehind) {
    // Set before he enters, as the diary is.
    game.player()["diamonds"] = 1000;
    enter(3, {0, 1});
    open(CashReward_SignIn);
    game.tap("CashRewardFrame", "MainCanvas.CanvasSignInfo.CanvasBottom.CanvasGift");
    game.run(0.5f);
    game.tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(0.5f);
    EXPECT_EQ(player->GetDiamond(), 1000 - int(player->GetSignInfo().price));
    const auto before = bag();
    // The bonus has its own control, Item_1, beside the day's Reward. Day 1 is signed and past,
    // and still pays its bonus after the purchase.
    game.tap("CashRewardFrame", "MainCanvas.CanvasSignInfo.NormalSign.CanvasItem_1.Item_1");
    game.run(0.5f);
    expectGot(before, player->GetSignInfo().bonuses()[1]);
}

TEST_F(SignIn, WhatWasMissedComesBackHalfForFreeOrWholeForCredit) {
    // He was last here three days ago, and that is where the three times below come from.
    game.player()["lastDay"] = Json::Int64(game.server->now() / 86400 - 3);
    game.player()["missed"]["1"] = 1;  // he hasn't taken it yet
    enter(0);
    // Stops the test here if the list is shorter, since the next line reads its second entry.
    ASSERT_EQ(player->GetResRecoveryCount(), 2);
    EXPECT_EQ(player->GetResRecoveries()[1].times, 3);
    open(CashReward_Recovery);
    const int money = player->GetMoney();
    const std::string rows = "MainCanvas.CanvasResRecovery.ResListBox";
    // A copy, because each recovery removes its row. After the first one, row 0 on the screen
    // shows what is missed[1] here.
    const auto missed = player->GetResRecoveries();
    game.tap("CashRewardFrame", rows + "[0].ItemCanvas.PecentHalf");
    game.run(0.5f);
    // Half in whole numbers: 101 would give 50.
    EXPECT_EQ(player->GetMoney(), money + int(missed[0].money / 2));
    ASSERT_EQ(player->GetResRecoveryCount(), 1);
    game.tap("GainRewardPopFrame", "CanvasMain.CloseImg");

    // Read only now, after the first recovery has changed his money and bag. An item that he lacks
    // counts as zero.
    const int credit = player->GetCredit(), price = player->GetResRecoveryPrice(missed[1].kind),
              items = bag()[missed[1].item];
    EXPECT_EQ(game.text("CashRewardFrame", rows + "[0].ItemCanvas.PecentAll.CashNum"), std::to_string(price));
    game.tap("CashRewardFrame", rows + "[0].ItemCanvas.PecentAll");
    game.run(0.5f);
    game.tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(0.5f);
    EXPECT_EQ(player->GetCredit(), credit - price);
    EXPECT_EQ(bag()[missed[1].item], items + missed[1].items);
    EXPECT_EQ(player->GetResRecoveryCount(), 0);
}

TEST_F(SignIn, ANewDayIsAskedForAndALateSignInForgotten) {
    enter(3, {0});
    open(CashReward_SignIn);
    tapDay(1);
    ASSERT_TRUE(PaySignAlertFrame::m_pThis->IsShow());
    // A record with a later time replaces the one that the question was asked about, so the window
    // must close.
    player->_updateSignInfo(player->GetSignTime() + 1);
    EXPECT_FALSE(PaySignAlertFrame::m_pThis->IsShow());
    // Takes out what was sent before, so that the list below holds only what the request causes.
    game.sent();
    player->MyReqSignInfo();
    game.run(0.2f);
    const std::vector<u16> sent = game.sent();
    EXPECT_TRUE(std::ranges::count(sent, 1650));
}

TEST_F(SignIn, TheQuestionAboutAMissedDayClosesAtMidnight) {
    enter(3, {0});
    open(CashReward_SignIn);
    tapDay(1);
    ASSERT_TRUE(PaySignAlertFrame::m_pThis->IsShow());
    const i64 tomorrow = game.server->now() + 86400;
    game.server->now = [=] { return tomorrow; };
    // Nobody taps and no record is handed in: the new day alone has to close the window.
    game.run(2);
    EXPECT_FALSE(PaySignAlertFrame::m_pThis->IsShow());
}

TEST_F(SignIn, TodaysGiftOffersItselfOnceToThoseWhoKnowTheirCity) {
    enter(0);
    // Set on the client after he has entered. The screen must then open without a tap.
    player->GetCityCenter()->level = 2;
    game.run(3);
    EXPECT_TRUE(CashRewardFrame::m_pThis->IsShow());
    CashRewardFrame::m_pThis->Close(false);
    // The gift is still untaken, and yet the screen must not come up again.
    game.run(3);
    EXPECT_FALSE(CashRewardFrame::m_pThis->IsShow());
}

TEST_F(SignIn, BattlesThatBringNoMoreFameAreAskedAbout) {
    enter(0);
    const u32 most = u32(player->GetReputationNobilibyInfo()->PC);
    int begun = 0;
    // The callback counts the battles that really begin. It runs at once below the limit, but at
    // the limit only after the player agrees.
    const auto attack = [&] {
        UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(UserOpt_TeamDungeon, [&] { ++begun; });
    };
    // One below the limit, so there is no question and the count goes to 1. At the limit it stays
    // at 1 until OK makes it 2.
    player->SetReputationDay(most - 1);
    attack();
    EXPECT_EQ(begun, 1);
    player->SetReputationDay(most);
    attack();
    EXPECT_EQ(begun, 1);
    game.run(0.5f);
    game.tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    EXPECT_EQ(begun, 2);
}

// ---- what to do next

struct GrowthGuide : testing::Test {
    static constexpr const char* Hub = "CashRewardFrame";
    void open(int tab, int power) {
        game.enterCity();
        // Set before the screen opens, because the power decides which entries are locked or left
        // out.
        GetMainPlayer()->SetBattlePower(power);
        CashRewardFrame::m_pThis->Show(tab);
        game.run(0.5f);
    }
    Game game;
};

TEST_F(GrowthGuide, EachEntryLeadsSomewhere) {
    // The guide's entries name a place by number. One that isn't in this table would have nowhere
    // to lead.
    const auto& places = TaskPlaces::All(Table_Guide);
    for (const auto& type : StaticDB::GetGuideHelpTypes())
        for (const T_GuideHelpInfo& help : type->helps)
            EXPECT_TRUE(places.contains(help.Function)) << type->ID << ": " << help.Function;
}

TEST_F(GrowthGuide, WhatCanBeDoneNowComesFirstAndOpensItsPlace) {
    open(CashReward_Activity, 2500);
    // The menu counts from 0 and the lists from 1, so entry 1 belongs to ListBox_2, and entry 4 to
    // ListBox_5 in the next test.
    game.tap(Hub, "MainCanvas.CanvasActivity.CanvasLeft.MenuListBox[1].ItemCanvas");
    game.run(0.5f);
    const std::string row = "MainCanvas.CanvasActivity.CanvasList.ListBox_2[0]";
    EXPECT_EQ(game.text(Hub, row + ".ItemCanvas.NumCanvas.Num"), std::to_string(GetMainPlayer()->GetEctypeNum()));
    game.tap(Hub, row + ".ItemCanvas.GoBtn");
    game.run(1);
    EXPECT_TRUE(DungenMainNewFrame::m_pThis->IsShow());
    EXPECT_FALSE(CashRewardFrame::m_pThis->IsShow());
    // Closing the place must bring back the screen that he came from, because the list's jumps are
    // made to come back.
    DungenMainNewFrame::m_pThis->Close(false);
    game.run(0.2f);
    EXPECT_EQ(game.screens().back(), Hub) << "he finds it as he left it";
}

TEST_F(GrowthGuide, ALockedEntryNamesThePowerItNeeds) {
    open(CashReward_Activity, 2500);
    game.tap(Hub, "MainCanvas.CanvasActivity.CanvasLeft.MenuListBox[4].ItemCanvas");
    game.run(0.5f);
    const std::string first = "MainCanvas.CanvasActivity.CanvasList.ListBox_5[0].ItemCanvas";
    // With a power of 2500 the first row left is the one that asks for 3000.
    EXPECT_EQ(game.text(Hub, first + ".PowerCanvas.Num"), "3000") << "what the player has passed is left out";
}

TEST_F(GrowthGuide, LeadsToSigningInOnItsOwnScreen) {
    constexpr int SignInPlace = 26;
    open(CashReward_Activity, 2500);
    // Caller and goal are the same window here, so the checks below look at its parts and not at
    // whether it is shown.
    GoToPlace(SignInPlace, {.caller = CashRewardFrame::m_pThis, .table = Table_Guide, .comesBack = true});
    game.run(0.5f);
    EXPECT_TRUE(game.control(Hub, "MainCanvas.CanvasSignInfo")->IsVisibleEx());
    EXPECT_FALSE(game.control(Hub, "MainCanvas.CanvasActivity")->IsVisibleEx());
}

TEST_F(GrowthGuide, ItsJumpsArriveAndWhatIsStillToComeLeavesItOpen) {
    open(CashReward_Strong, 30000);
    // Each pair holds a place and the window that has to be on top after the jump. Two of them
    // lead back to the hub itself.
    const std::pair<int, const char*> jumps[] = {{9, "DungenMainNewFrame"},
                                                 {13, "TaskCollectionFrame"},
                                                 {26, Hub},
                                                 {27, "HeroRecruitNewFrame"},
                                                 {33, "NobilityNewFrame"},
                                                 {41, "PlunderNewFrame"},
                                                 {1003, "HeroUpgradeFrame"},
                                                 {1004, "HeroTalentFrame"},
                                                 {1016, "HeroEntranceFrame"},
                                                 {1017, Hub},
                                                 {1020, "ManualFrane"},
                                                 {22, "WorldBossFrame"}};
    for (const auto& [place, screen] : jumps) {
        // The clearing at the end of the loop may have closed the hub, and each jump has to start
        // from it.
        if (!CashRewardFrame::m_pThis->IsShow()) CashRewardFrame::m_pThis->Show(CashReward_Strong);
        GoToPlace(place, {.caller = CashRewardFrame::m_pThis, .table = Table_Guide, .comesBack = true});
        game.run(1);
        EXPECT_EQ(game.screens().back(), screen) << place;
        // Clears the stack, so that a window left by one jump can't pass for the goal of the next.
        FrameManager::m_pThis->PopToMain();
    }
}
