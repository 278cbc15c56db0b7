// What the shop sells besides buildings, and what is offered to newcomers and during events.
#include <regex>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/StaticDB_Upgrade.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Payment/Player_GroupConsumption.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Logic/Player/Player_UpgradePlan.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/CornucopiaHandler.h"
#include "Classes/Net/NetCenter/GroupConsumptionHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "Classes/Net/NetCenter/UpgradePlanHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/FlashSale/ActivityExFlashSaleSubFrame.h"
#include "Classes/UI/Event/GroupConsumption/GroupConsumptionMainFrame.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"
#include "Classes/UI/Event/Optional/ActivityExOptionalSubFrame.h"
#include "Classes/UI/Event/Optional/OptionalDiscounFrame.h"
#include "Classes/UI/Event/Optional/OptionalFrame.h"
#include "Classes/UI/Friends/FightingInvitationFrame.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PayWithItemFrame.h"
#include "Classes/UI/Shop/NewHelicopterPlanFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "sample/server/Stores.h"
#include "tests/support/Cover.h"
#include "tests/support/Friend.h"
#include "tests/support/Line.h"
#include "tests/support/Package.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Plays purchases through the game's own screens and request functions against a sample server,
// and compares the price that a screen shows with what the player's record loses. SetUp starts on
// a week's first second with full purses; from then on a test moves time by adding to now, which
// the server's clock reads. A purchase is requested or tapped, confirmed if a payment dialog came,
// given some game time with run, and then checked in the record, in the client's objects or on the
// screen. The tests of privileges and buildings at the end use a Game of their own, without this
// preparation.
class Offers : public testing::Test {
  protected:
    void SetUp() override {
        game.player()["diamonds"] = 100000;
        game.player()["bagPlaces"] = 500;
        // Rounds up to the next multiple of a week: ten weeks and three days become eleven weeks.
        // A time that is already a multiple moves on by a whole week, so the clock always goes
        // forward.
        now = (game.server->now() / Week + 1) * Week;  // all weekly events have just begun
        // The function reads the member at every call, so "now += ..." in a test takes effect at
        // once. Between such steps the server's time stands still, even while game.run lets the
        // client's time pass.
        game.server->now = [this] { return now; };
        game.enterCity();
        // The last argument is a difference, not a new total. Later tests empty a store by passing
        // the negated amount that is held, and spend credit by passing a negative number.
        change(*game.server->player(), sample::Credit, 100000);
        change(*game.server->player(), sample::Money, -3900);
        change(*game.server->player(), sample::Crystal, -3900);
    }
    // Reads the player's record rather than a label, which is what lets a test hold the two
    // against each other. A field that is missing counts as 0.
    int has(const char* what) { return game.player()[what].asInt(); }
    // Scrolls the row into view first and lets the list settle for a moment, as a tap needs a
    // control that is on the screen. The run afterwards leaves time for the answer. The row must
    // exist.
    void click(D_ListBox* list, int row, const char* path) {
        list->AdjustViewAtIndex(row);
        game.run(0.1f);
        game.tap(list->Data(row)->GetControl(path));
        game.run(0.5f);
    }
    // Does nothing if no payment dialog is open, so it may follow any attempt to buy. A test that
    // cares whether the player was asked has to look at Shown() before calling this.
    void confirm() {
        if (PayAlertFrame::m_pThis.Shown()) game.click("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    }
    // An event's page leads to its screen once the server has told what that shows.
    void enter(int event, ActivityExBaseSubFrame* page) {
        ActivityExNewFrame::m_pThis->Show(2, event, false);
        // The condition is tried again and again, so the button is pressed as soon as it exists
        // and is enabled. It's met once another screen lies on top. A failure here leaves only
        // this method, which is why callers wrap it in ASSERT_NO_FATAL_FAILURE.
        ASSERT_TRUE(game.runUntil([=] {
            D_Control* go = page->GetControl("CanvasMain.ButtonGo");
            if (go && go->IsEnabled()) go->TriggerClick();
            return FrameManager::m_pThis->GetTopFrame(0) != ActivityExNewFrame::m_pThis;
        }));
        game.run(0.3f);
    }
    // Comes first in each test about groups, since their later steps, such as the jump of 40
    // minutes before gifts are claimed, count from the beginning of a round.
    void beginGroups() { now += sample::secondsOfActivity(*game.server->player(), 182); }  // new groups form every hour
    static constexpr i64 Day = 86400, Week = 7 * Day;
    // Declared before game and therefore destroyed after it: the server's clock function refers to
    // this value for as long as the game lives.
    i64 now = 0;
    Game game;
};

// Walks through three lists of the shop and tries to buy every row once. The shop is opened anew
// for each row, because the purchase before it ended with a return to the main screen.
TEST_F(Offers, TheShopTakesThePriceThatItShows) {
    int sold = 0, offered = 0;
    for (const auto& [type, tab] : {std::pair(Shop_Resources, 0), {Shop_Resources, 1}, {Shop_Protection, 0}})
        for (int row = 0;; ++row) {
            for (sample::E_Kind kind : {sample::Money, sample::Crystal})  // a full store has room for nothing
                change(*game.server->player(), kind, -has(kind == sample::Money ? "money" : "crystal"));
            ShopFrame::m_pThis->Show(type);
            click(ShopFrame::m_pThis->Get<D_ListBox>("classify_list"), tab, "item");
            auto* list = ShopFrame::m_pThis->Get<D_ListBox>("right_list");
            // The number of rows is known only once the list is on the screen, so this is the
            // loop's only way out.
            if (row >= list->Count()) break;
            auto* item = list->Data(row)->Get<D_Canvas>("item");
            // Price and credit are both taken before the tap, since the purchase may change
            // either. A label that doesn't begin with a number would give 0, which the check for a
            // positive price below catches.
            const int price = atoi(item->Get<D_Label>("item_canvas.txt_cost")->GetText().c_str()),
                      before = has("credit");
            SCOPED_TRACE(item->Get<D_Label>("name")->GetText());
            click(list, row, "item");
            const bool isAsked = PayAlertFrame::m_pThis.Shown();
            confirm();
            // Where no dialog asked for a payment, nothing may be taken: a price of 50 costs 50
            // after a dialog and 0 without one.
            EXPECT_EQ(before - has("credit"), isAsked ? price : 0);
            EXPECT_GT(price, 0);
            sold += isAsked;
            ++offered;
            FrameManager::m_pThis->PopToMain();
        }
    EXPECT_GE(offered, 10);
    EXPECT_EQ(sold, offered - 1);  // all but horns, which have a dialog of their own
}

TEST_F(Offers, APackThatIsSoldOnceFillsAllStoresAndTheMailbox) {
    constexpr int Helpers = 1, Pack = 1;
    sample::Client& client = *game.server->player();
    // Fills the crystal store to the brim, so that the pack's crystal finds no room and has to go
    // to the mailbox. Money is treated the other way round below: its store is emptied and must be
    // filled.
    change(client, sample::Crystal, sample::room(client, false));
    // The first pass buys the pack. The second repeats the same taps and must bring no dialog,
    // take no credit and leave the emptied money store at 0.
    for (bool isFirst : {true, false}) {
        change(client, sample::Money, -has("money"));
        const int credit = has("credit");
        ShopFrame::m_pThis->Show(Shop_Resources);
        click(ShopFrame::m_pThis->Get<D_ListBox>("classify_list"), Helpers, "item");
        click(ShopFrame::m_pThis->Get<D_ListBox>("right_list"), Pack, "item");
        EXPECT_EQ(PayAlertFrame::m_pThis.Shown() != nullptr, isFirst);
        confirm();
        EXPECT_EQ(credit > has("credit"), isFirst);
        EXPECT_EQ(has("money"), isFirst ? GetMainPlayer()->GetMaxMoney() : 0);
        FrameManager::m_pThis->PopToMain();
    }
    const Json::Value& letters = client.player()["letters"];
    // Must stop the test here, since the index of the last letter would wrap around if there were
    // none.
    ASSERT_FALSE(letters.empty());
    // The last field is the amount. With the crystal store already full, the pack's whole share,
    // as much as the store can hold, is in the letter.
    EXPECT_EQ(letters[letters.size() - 1]["goods"], "2,0," + std::to_string(GetMainPlayer()->GetMaxCrystal()));
}

TEST_F(Offers, ABuilderMakesTheNextOneDearer) {
    ShopFrame::m_pThis->Show(Shop_Resources);
    click(ShopFrame::m_pThis->Get<D_ListBox>("classify_list"), 1, "item");
    auto* list = ShopFrame::m_pThis->Get<D_ListBox>("right_list");
    // Reads the label afresh at each call. The shop isn't reopened between the calls, so a higher
    // price after the purchase proves that the open list was updated.
    const auto price = [&] {
        return atoi(list->Data(0)->Get<D_Label>("item.item_canvas.txt_cost")->GetText().c_str());
    };
    const int first = price();
    click(list, 0, "item");
    confirm();
    EXPECT_GT(price(), first) << "the open shop says so";
    EXPECT_EQ(price(), my<Player_BuildingRules>()->GetAddQueueCredit());
}

TEST_F(Offers, WhatWasPaidForWhileTheLineWasSilentIsToldAfterwards) {
    constexpr int Packs = 2, FirstPack = 1, Plan = 1;
    // The line is slowed before anything is asked for, so the half second below is too short for
    // the answers to come back. The purchases are then known to the server only, and the client
    // has to hear of them after the silence.
    sample::SlowLine::seconds = 60;
    RequestBuyPrivilegeItem(Privilege_Builders, false);
    RequestBuildingShoping(0, 0);
    RequestAddBuildingQueue();
    RequestFillStorageCredit(Packs, FirstPack);
    RequestUpgradeStart(Plan);
    game.run(0.5f);
    game.server->isSilent = true;
    outlastSilence(game);
    game.run(0.5f);
    for (const int id : {Privilege_Builders, Privilege_Protection})
        EXPECT_GT(my<Player_Privilege>()->GetPrivilegeTimeByID(u16(id)), 3000) << id;
    EXPECT_EQ(int(GetMainPlayer()->GetBuildingQueueExtra()), 1);
    EXPECT_EQ(int(my<Player_Wealth>()->GetShopStauts()), 1);
    // Plans are requested by their type but looked up by their index: type 1 in the request above
    // is index 0 here.
    EXPECT_TRUE(Player_UpgradePlan::m_pThis->IsUpgradeBuy(0));
}

TEST_F(Offers, ABuildingThatIsNotSoldOpensNothing) {
    constexpr int Centre = 1;  // the first pack has the same number
    // Compares the open screens before and after, so a pack's dialog would be noticed as well as
    // the shop itself.
    const auto before = game.screens();
    ShopFrame::m_pThis->ShowBuilding(Centre);
    EXPECT_EQ(game.screens(), before);
}

// Follows the offer from the first purchase to its end: the purchase brings one more builder, the
// base gift comes once, the tier gift only after its price was paid, and at last the offer closes.
TEST_F(Offers, TheFirstPurchaseOpensItsGifts) {
    FirstChargeFrame* frame = FirstChargeFrame::m_pThis;
    ASSERT_TRUE(frame->IsOpen());
    EXPECT_FALSE(frame->HasCharged());
    const int builders = GetMainPlayer()->GetBuildingQueueMax();
    sample::did(*game.server->player(), "diamonds.bought");
    ASSERT_TRUE(game.runUntil([&] { return frame->HasCharged(); }));
    EXPECT_EQ(GetMainPlayer()->GetBuildingQueueMax(), builders + 1);

    frame->Show(false);
    game.run(0.5f);
    // Both amounts stay the reference for the whole test, so the later checks on credit are
    // running totals: 100 after the base gift, still 100 after the refused tier gift, and 250 once
    // that one adds its 150.
    const int credit = has("credit"), diamonds = has("diamonds");
    // Sent twice in a row without waiting for an answer, so the second request can't rely on the
    // client knowing about the first.
    RequestFirstChargeGain(Gain_Base, 0);
    RequestFirstChargeGain(Gain_Base, 0);
    game.run(0.5f);
    EXPECT_EQ(has("credit") - credit, 100);  // the gift comes once
    RequestFirstChargeGain(Gain_Tier, 0);    // this gift's price hasn't been paid yet
    game.run(0.5f);
    EXPECT_EQ(has("credit") - credit, 100);
    const int price = atoi(frame->Get<D_Label>("#Btn.Canvas.LabelNum")->GetText().c_str());
    FrameManager::m_pThis->PopToMain();  // closes the window that shows the gift
    frame->Show(false);
    game.run(0.3f);
    game.click("FirstChargeFrame", "#Btn");
    confirm();
    EXPECT_EQ(diamonds - has("diamonds"), price);
    // The same request that was refused above. Only the payment in between makes the difference.
    RequestFirstChargeGain(Gain_Tier, 0);
    game.run(0.5f);
    EXPECT_EQ(has("credit") - credit, 250);
    constexpr int Claimed = 34218;  // the button says so at once, below the window with the gifts
    EXPECT_EQ(game.text("FirstChargeFrame", "#Btn.Label"), GetTextInfo(Claimed));

    // Gifts that he hasn't bought don't keep the offer open.
    game.server->player()->player()["firstCharge"]["chapters"] = 7;
    // The line above alters nothing but the record. Reporting another purchase gives the server an
    // occasion to tell the client, which then has to close the offer by itself.
    sample::did(*game.server->player(), "diamonds.bought");
    EXPECT_TRUE(game.runUntil([&] { return !frame->IsOpen(); }));
}

TEST_F(Offers, AUpgradePlanBringsItsHeroesOnce) {
    Player_UpgradePlan* plans = Player_UpgradePlan::m_pThis;
    size_t plan = 0;
    while (plan < 3 && !plans->IsOffered(plan)) ++plan;
    // If none of the first three plans is on offer, the search ends at 3. The test must stop then,
    // as the index is used for the table below.
    ASSERT_LT(plan, 3u);
    const T_UpgradeInfo& info = StaticDB::GetUpgradeInfos()[plan];
    const size_t heroes = GetMainPlayer()->GetHeroList().size();
    // The second request must have no effect: the hero list grows by one set of heroes, and the
    // price is taken once.
    for (int i = 0; i < 2; ++i) {
        RequestUpgradeStart(info.Type);
        game.run(0.5f);
    }
    EXPECT_FALSE(plans->IsOffered(plan));
    ASSERT_EQ(GetMainPlayer()->GetHeroList().size(), heroes + info.types[0].heroes.size());
    // Counts from the 100000 diamonds that SetUp puts into the record, so the two numbers have to
    // be changed together.
    EXPECT_EQ(100000 - has("diamonds"), info.Price);
}

// Buys everything on the three tabs, one offer per round, and reopens the screen each time. The
// first tab holds a single card instead of a list. The third asks for credit, the other two for
// diamonds.
TEST_F(Offers, EachOfferOfAnEventCostsWhatItShows) {
    NpActivityFrame* frame = NpActivityFrame::m_pThis;
    int sold = 0;
    for (int tab = 0; tab < 3; ++tab)
        for (int row = 0;; ++row) {
            frame->Show(0);
            game.run(0.5f);
            click(frame->Get<D_ListBox>("CanvasMain.CanvasLeft.GiftListBox"), tab, "Item");
            auto* list = frame->Get<D_ListBox>(tab == 2 ? "#GemCanvas.ListBox" : "#LimitCanvas.ListBox");
            const bool isSingle = tab == 0;
            // The single card counts as a list of one row, so its tab ends at row 1. On the other
            // tabs the list itself sets the end.
            if (row >= (isSingle ? 1 : list->Count())) break;
            auto* offer =
                isSingle ? frame->Get<D_Canvas>("#ChargeCanvas") : list->Data(row)->Get<D_Canvas>("ItemCanvas");
            const int price = atoi(offer->Get<D_Label>("Btn.Label")->GetText().c_str());
            const char* currency = tab == 2 ? "credit" : "diamonds";
            const int before = has(currency);
            isSingle ? game.click("NpActivityFrame", "#ChargeCanvas.Btn") : click(list, row, "ItemCanvas.Btn");
            confirm();
            EXPECT_EQ(before - has(currency), price) << tab << "/" << row;
            FrameManager::m_pThis->PopToMain();
            ++sold;
        }
    // Keeps the loops honest: empty lists would end them early without any failed check. One of
    // the six is the single card, so the two lists hold five together.
    EXPECT_EQ(sold, 6);
}

TEST_F(Offers, ASoldOutOneSaysSoAndAsksForNoPayment) {
    Json::Value& offers = game.player()["offers"];
    // Purchases are counted per week, and the record holds the week's number beside the counts. It
    // has to be the current one for the three purchases of offer 1 to use it up.
    offers["week"] = Json::Int64(now / Week);
    offers["count"]["1"] = 3;
    NpActivityFrame::m_pThis->Show(0);
    game.run(1);
    game.tap("NpActivityFrame", "#ChargeCanvas.Btn", 0.3f);
    EXPECT_FALSE(PayAlertFrame::m_pThis.Shown());
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(Phrase::SoldOut));
}

TEST_F(Offers, TheShopsAreOpenUntilTheOffersAreTold) {
    const auto shows = [this](const char* page) { return game.control("NpActivityFrame", page)->IsVisibleEx(); };
    NpActivityFrame::m_pThis->Clear();  // as after a login
    // With answers two seconds late, the look after half a second falls before the offers arrive
    // and the one after ten more seconds falls behind it. Without Clear, offers from an earlier
    // answer could be shown at once.
    sample::SlowLine::seconds = 2;
    NpActivityFrame::m_pThis->Show(0);
    game.run(0.5f);
    EXPECT_TRUE(shows("#ShopCanvas"));
    game.run(10);
    sample::SlowLine::seconds = 0;
    EXPECT_TRUE(shows("#ChargeCanvas")) << "the first offer";
}

TEST_F(Offers, ATapOnTheOpenTabLeadsBackFromItsExplanation) {
    const auto explains = [this] { return game.control("NpActivityFrame", "CanvasMain.InfoCanvas")->isVisible(); };
    NpActivityFrame::m_pThis->Show(0);
    game.run(1);
    game.tap("NpActivityFrame", "CanvasMain.CanvasContent.InfoImg", 0.3f);
    ASSERT_TRUE(explains());
    // The first tab is already the open one, so nothing is switched here. The tap itself has to
    // put the explanation away.
    click(NpActivityFrame::m_pThis->Get<D_ListBox>("CanvasMain.CanvasLeft.GiftListBox"), 0, "Item");
    EXPECT_FALSE(explains());
}

TEST_F(Offers, AGiftThatWaitsIsMarkedFromTheLoginOn) {
    did(*game.server->player(), "diamonds.bought", 60);
    game.run(1);
    // The first check comes right after this login, before the gift bag was opened, so the mark
    // can't depend on the player having looked inside.
    logInAgain(game);
    game.run(1);
    const auto isMarked = [this] {
        return game.control("MainUIStyle1", "#NewGiftBagCanvas.CanvasRedTip")->isVisible();
    };
    EXPECT_TRUE(isMarked());
    // Forgetting the gifts makes the next request fetch them again. Its answer opens the gift bag,
    // which is closed below to see whether the mark has survived.
    my<Player_GiftTask>()->ForgetGiftInfo();
    my<Player_GiftTask>()->DoRequestGiftTaskInfo(0);
    game.run(1);
    GiftBagFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_TRUE(isMarked()) << "after a look into the gift bag, too";
}

TEST_F(Offers, AWeekGoesByFrameByFrame) {
    const auto time = [this] { return game.text("NpActivityFrame", "#ChargeCanvas.CanvasTime.Time"); };
    NpActivityFrame::m_pThis->Show(0);
    game.run(1);
    const std::string before = time();
    // 61 seconds in steps of a sixtieth. A countdown that dropped the fraction of a second at
    // every step would never move. The sum lies beyond a full minute, so a display that shows only
    // minutes changes too.
    for (int frame = 0; frame < 61 * 60; ++frame) NpActivityFrame::m_pThis->Update(1 / 60.f);
    EXPECT_NE(time(), before);
}

TEST_F(Offers, WhatRunsOutOnTheScreenIsAskedForAnew) {
    constexpr u16 AsksForGifts = 1972;
    // SetUp starts at the beginning of a week, so this leaves two seconds of it. The screen's
    // countdown reaches its end within the run of 2.5 seconds below.
    now += Week - 2;
    NpActivityFrame::m_pThis->Show(0);
    game.run(1);
    // Throws away what was sent while the screen opened, so that the next call returns only the
    // messages from the moment the time ran out.
    game.sent();
    game.run(2.5f);
    const std::vector<u16> sent = game.sent();
    // One request is needed, and the upper limit shows that the screen doesn't go on asking with
    // every frame once its countdown is at zero.
    const auto times = std::ranges::count(sent, AsksForGifts);
    EXPECT_GE(times, 1);
    EXPECT_LE(times, 2) << "the server counts whole seconds, so the last one may be left";
}

TEST_F(Offers, WhoBuysDiamondsOnTheWayComesBackToTheShopThatHeWasIn) {
    constexpr int Diamonds = 2;
    NpActivityFrame::m_pThis->Show(1);
    game.run(1);
    my<Player_GiftTask>()->ForgetGiftInfo();  // as after a login
    my<Player_GiftTask>()->DoRequestGiftTaskInfo(Diamonds);
    game.run(0.5f);
    // Without the gift bag on top, closing it would prove nothing about the way back.
    ASSERT_TRUE(GiftBagFrame::m_pThis->IsShow());
    GiftBagFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_TRUE(NpActivityFrame::m_pThis->IsShow());
}

TEST(Privileges, GoOnAfterAnotherLogin) {
    Game game;
    const Json::Int64 until = game.server->now() + 3600;
    // Written before the city is entered, so the client can learn of it only through the login.
    // Both end in 3600 seconds, and the check for more than 3000 leaves room for the time that the
    // login takes.
    game.player()["privileges"][std::to_string(Privilege_Builders)]["until"] = game.player()["protected"] = until;
    game.enterCity();
    for (const int id : {Privilege_Builders, Privilege_Protection})
        EXPECT_GT(my<Player_Privilege>()->GetPrivilegeTimeByID(u16(id)), 3000) << id;
}

TEST(Privileges, EndOnTimeThoughNobodyLooksAtThem) {
    constexpr u8 Seconds = 7;
    Game game;
    game.enterCity();
    // Hands the client a message of 12 bytes directly: the seconds left at byte 4 and the
    // privilege's number at byte 9. The server's record isn't involved, so the client has to count
    // the 7 seconds down alone. The run below gives it 9.
    game.receive(sample::Message(2529, 12).set<u32>(4, Seconds).set<u8>(9, Privilege_HeroPrice));
    EXPECT_TRUE(my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_HeroPrice));
    game.run(Seconds + 2);
    EXPECT_FALSE(my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_HeroPrice));
}

TEST(Privileges, GoOnWhenTheDevicesClockIsSetForward) {
    Game game;
    game.enterCity();
    game.receive(sample::Message(2529, 12).set<u32>(4, 60).set<u8>(9, Privilege_HeroPrice));
    // Set only after the privilege has begun, so the jump falls into its time. 600 seconds are ten
    // times the 60 that it lasts, while just two seconds really pass: a countdown based on the
    // device's clock would be over.
    engine::Director::instance()->setClock([] {
        engine::TimeStamp time = Uptime();
        time.seconds += 600;
        return time;
    });
    game.run(2);
    EXPECT_TRUE(my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_HeroPrice));
}

// ---- events

TEST_F(Offers, AHornHoldsTheMoreTheMoreWasDone) {
    ASSERT_NO_FATAL_FAILURE(enter(176, ActivityExBaseSubFrame::Of(176)));
    // Looks the label up at each call, so the same path gives the new number after the horn has
    // grown.
    const auto number = [&](const char* path) { return atoi(game.text("CornucopiaFrame", path).c_str()); };
    const int price = number("#R3.Num"), before = has("credit");
    game.click("CornucopiaFrame", "#Buy");
    confirm();
    EXPECT_EQ(before - has("credit"), price);
    const int first = number("#R2.Num");
    sample::did(*game.server->player(), "day.signed", 4);
    game.run(0.3f);
    EXPECT_EQ(number("#Pro.Num"), 60);
    const int amount = number("#R2.Num"), credit = has("credit");
    EXPECT_GT(amount, first);
    // Opened twice, but the check below expects the amount once: a second opening brings nothing.
    for (int i = 0; i < 2; ++i) {
        RequestCornucopiaBuy(176, BoxAction_Open, 1);
        game.run(0.2f);
    }
    EXPECT_EQ(has("credit") - credit, amount);
}

TEST_F(Offers, AHornThatIsPaidForStaysUntilItIsOpened) {
    // Gives the change in credit that one request causes: negative for a payment, positive for a
    // gain, and 0 if it was refused.
    const auto request = [&](E_BoxAction action) {
        const int before = has("credit");
        RequestCornucopiaBuy(176, action, 1);
        game.run(0.2f);
        return has("credit") - before;
    };
    const int price = -request(BoxAction_Buy);
    EXPECT_GT(price, 0);
    // The horn was paid for in the last round. It can't be bought again while it waits, it can
    // still be opened, and even then this round sells no other. Only the round after that takes
    // the same price again.
    now += 7 * Day;  // the event's next round begins
    EXPECT_EQ(request(BoxAction_Buy), 0);
    EXPECT_GT(request(BoxAction_Open), 0);
    EXPECT_EQ(request(BoxAction_Buy), 0);
    now += 7 * Day;
    EXPECT_EQ(request(BoxAction_Buy), -price);
}

TEST_F(Offers, TheMarketSellsForTokensWhileThereAreSome) {
    ActivityExNewFrame::m_pThis->Show(2, 171, false);
    const auto* market = ActivityExFlashSaleSubFrame::m_pThis.get();
    ASSERT_TRUE(game.runUntil([=] { return market->GetBalance() > 0; }));
    const int tokens = market->GetBalance();
    const auto buy = [&](int goods, int count) {
        RequestFlashSaleBuy(171, goods, count);
        game.run(0.2f);
    };
    // A reference to the record itself, so its size grows with new letters. The old size, taken
    // below, is therefore also the index of the first new one.
    const Json::Value& letters = game.player()["letters"];
    const Json::ArrayIndex before = letters.size();
    buy(1, 2);
    EXPECT_EQ(market->GetBalance(), tokens - 2);
    ASSERT_EQ(letters.size(), before + 1);
    EXPECT_EQ(letters[before]["goods"], "5,112,4");
    // Two were bought already, so five more would make seven. The request is refused as a whole
    // rather than cut down to the four that are left, and the tokens stay as they were.
    buy(1, 5);  // only six may be bought
    EXPECT_EQ(market->GetBalance(), tokens - 2);
}

// A group is created, spends 250 credit and reaches level 2. Its gifts can't be claimed until the
// clock has moved on by 40 minutes. One is then claimed by a tap and one by a request.
TEST_F(Offers, AGroupClimbsWithWhatItSpendsAndClaimsWithinTheHour) {
    beginGroups();
    const Player_GroupConsumption* group = Player_GroupConsumption::m_pThis;
    const auto ask = [&] {
        RequestAcTag(2, 182, 0);
        game.run(0.3f);
    };
    RequestGroupConsumptionOperate({.operation = TeamBuy_Create});
    ASSERT_TRUE(game.runUntil([&] { return group->IsLeader(); }));  // a new hour brings many messages
    change(*game.server->player(), sample::Credit, -250);
    ask();
    EXPECT_EQ(group->GetLevel(0), 2);
    // Returns how many of item 111 the claim brought, so 0 stands for a refusal. It shows nothing
    // about gifts that hold something else, and for those the number of waiting gifts is checked
    // instead.
    const auto claim = [&](int kind, int level) {
        const int held = CItemMgr::m_pThis->GetItemNumByID(111);
        RequestGroupConsumptionReward(kind, level);
        game.run(0.2f);
        return CItemMgr::m_pThis->GetItemNumByID(111) - held;
    };
    EXPECT_EQ(claim(3, 1), 0);  // not before the groups are formed
    now += 40 * 60;
    ask();
    GroupConsumptionMainFrame::m_pThis->Show();
    game.run(0.5f);
    const int held = CItemMgr::m_pThis->GetItemNumByID(111);
    game.tap("GroupConsumptionMainFrame", "CanvasList.ListBox[0].CanvasCell1.CanvasItems1.Item");
    game.run(0.5f);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(111), held + 10);
    // The tap above has already fetched this gift, so the same claim that came too early before
    // now comes too late.
    EXPECT_EQ(claim(3, 1), 0);
    EXPECT_EQ(group->GetWaitingGifts(0), 2);
    claim(1, 0);
    EXPECT_EQ(group->GetWaitingGifts(0), 1);
}

TEST_F(Offers, AnOpenGroupFillsWhileItsLeaderLooksOn) {
    beginGroups();
    const Player_GroupConsumption* group = Player_GroupConsumption::m_pThis;
    GroupConsumptionMainFrame::m_pThis->Show();
    RequestGroupConsumptionOperate({.operation = TeamBuy_Create, .isOpen = true});
    ASSERT_TRUE(game.runUntil([&] { return group->IsLeader(); }));
    // The leader has place 0, so these are the two others. The clock moves on by a minute for each
    // of them, and the open screen has to learn of the newcomer without a request from the test.
    for (size_t place : {1, 2}) {
        now += 60;
        EXPECT_TRUE(game.runUntil([&] { return group->GetInfo().group.members[place].user > 0; })) << place;
    }
}

TEST_F(Offers, AnAllianceIsAskedIntoAGroupWhereEachSeesWhatTheOthersSpend) {
    beginGroups();
    const Player_GroupConsumption* group = Player_GroupConsumption::m_pThis;
    Friend other(game, "Mira");
    Json::Value& alliance = *sample::alliances(*game.server).begin();
    // Both must belong to the same alliance before the invitation goes out, as it's addressed to
    // the alliance and not to a single player.
    for (const std::string& user : {game.server->player()->user, other.user()})
        sample::admit(*game.server, alliance, user);
    other.asks(sample::Filled<MSG_REQUEST_GROUPCONSUMPTIONOPERATE>({.operation = TeamBuy_Create}));
    other.asks(sample::Filled<MSG_REQUEST_TEAMDUNGEONINVITEPLAYER>({.kind = Room_GroupConsumption}));
    ASSERT_EQ(my<Player_Invitations>()->GetRoomInvitations().size(), 1u);
    FightingInvitationFrame::m_pThis->Show(false);
    game.run(0.5f);
    game.tap("FightingInvitationFrame", "#ListBox[0].CanvasCell1.Agree");
    game.run(0.5f);
    EXPECT_TRUE(my<Player_Invitations>()->GetRoomInvitations().empty());
    GroupConsumptionMainFrame::m_pThis->Show();
    game.run(0.5f);
    // The friend created the group and therefore comes first. The player who accepted takes the
    // next place.
    EXPECT_EQ(std::to_string(i64{group->GetInfo().group.members[0].user}), other.user());
    EXPECT_EQ(group->GetInfo().group.members[1].user, GetUserId());

    // The credit is given first so that the friend has something to spend. The level is then read
    // on this player's side, though he has spent nothing himself.
    change(other.client(), sample::Credit, 250);
    change(other.client(), sample::Credit, -250);
    game.run(0.5f);
    EXPECT_EQ(group->GetLevel(0), 2);
    // Being removed by the leader has to clear the group on this client and close its screen,
    // without anything being asked from here.
    other.asks(
        sample::Filled<MSG_REQUEST_GROUPCONSUMPTIONOPERATE>({.user = i64(GetUserId()), .operation = TeamBuy_Remove}));
    EXPECT_EQ(group->GetInfo().group.id, 0u);
    EXPECT_FALSE(GroupConsumptionMainFrame::m_pThis->IsShow());
}

TEST_F(Offers, TheLuckyStallSellsAtTheDiscountThatItShows) {
    ASSERT_NO_FATAL_FAILURE(enter(70, ActivityExBaseSubFrame::Of(70)));
    const auto number = [&](const std::string& path) { return atoi(game.text("LuckMallFrame", path).c_str()); };
    const std::string right = "FormCanvas.RightCanvas.", left = "FormCanvas.LeftCanvas.";
    RequestAcLuckMallReflash(70, LuckMall_FreeDiscount);
    game.run(0.2f);
    const int discount =
        number(right + "DiscountCanvas.ListBox[0].L_1") * 10 + number(right + "DiscountCanvas.ListBox[0].L_2");
    EXPECT_GE(discount, 10);
    for (int n = 1; n <= 6; ++n) {
        const std::string card = left + "Item_" + std::to_string(n);
        const int price = number(card + ".sell_2.Num"), full = number(card + ".sell_1.Num");
        // Rounds up to whole credits. With 35 percent off, a full price of 50 gives (50 * 65 + 99)
        // / 100 = 33, where plain division would give 32.
        EXPECT_EQ(price, (full * (100 - discount) + 99) / 100);
        const int before = has("credit"), coins = LuckMallFrame::m_pThis->GetCoins();
        game.click("LuckMallFrame", (card + ".Item").c_str());
        game.click("ItemInfoPopFrame", "CanvasCommon.ComfirmBtn");
        confirm();
        ItemInfoPopFrame::m_pThis->Close(false);
        // Adds what was lost in credit to what was lost in coins, since either may pay. The exact
        // price is demanded only if the coins held before were enough for it.
        const int paid = before - has("credit") + coins - LuckMallFrame::m_pThis->GetCoins();
        EXPECT_TRUE(paid == price || coins < price) << paid << " for " << price;
    }
}

TEST_F(Offers, WithoutALargerAreaOnlyThePicturesOfTheStallsGoodsTakeTaps) {
    constexpr const char* Cell = "ui/ui_1024_768/LuckMallCell.xml";
    const auto read = [](const char* file) { return engine::Files::instance()->read(file).value(); };
    const TestFolder other;
    // Writes a changed copy of the cell's layout in which the item has no touch area of its own
    // but a picture of 100 by 100. The expression keeps the beginning of the tag and replaces the
    // rest of it together with the custom element that follows.
    other.write(Cell,
                std::regex_replace(read(Cell), std::regex(R"((Name="Item" X=[^>]*) RectTouch[^>]*><Custom[^>]*>)"),
                                   R"($1 Touch="1"><Image Name="Img" W="100" H="100"/>)"));
    // The folder has to be known before the screen is opened, because the layout is read then.
    // It's taken out again right afterwards, so that later screens get the usual files.
    engine::Files::instance()->addSearchPath(other.path());
    ASSERT_NO_FATAL_FAILURE(enter(70, ActivityExBaseSubFrame::Of(70)));
    engine::Files::instance()->removeSearchPath(other.path());
    game.tap("LuckMallFrame", "FormCanvas.LeftCanvas.Item_1.sell_2", 0.3f);
    EXPECT_FALSE(ItemInfoPopFrame::m_pThis.Shown());
    game.tap("LuckMallFrame", "FormCanvas.LeftCanvas.Item_1.Item", 0.3f);
    EXPECT_TRUE(ItemInfoPopFrame::m_pThis->GetControl("CanvasCommon.ComfirmBtn")->IsVisibleEx()) << "it can be bought";
}

TEST_F(Offers, APackHoldsWhatWasChosenForItsPrice) {
    ActivityExOptionalSubFrame* packs = ActivityExOptionalSubFrame::m_pThis;
    for (int activity : {101, 102}) {
        SCOPED_TRACE(activity);
        ASSERT_NO_FATAL_FAILURE(enter(activity, packs));
        const char* screen = activity == 101 ? "OptionalFrame" : "OptionalDiscounFrame";
        const int price = atoi(game.text(screen, "FormCanvas.Btn.Num").c_str()), before = has("diamonds");
        // An empty pack must not lead to a payment. The same button is pressed again below, after
        // the goods were chosen.
        game.click(screen, "FormCanvas.Btn");  // no goods are chosen yet
        EXPECT_FALSE(PayAlertFrame::m_pThis.Shown());
        const int books = CItemMgr::m_pThis->GetItemNumByID(112), candles = CItemMgr::m_pThis->GetItemNumByID(17);
        game.tap(screen, "FormCanvas.ItemCanvas.Item_1", 0.5f);
        // The first cell is tapped twice before the second one. If the repeated tap took it again,
        // the numbers of books and candles below would be wrong.
        for (const char* reward : {"CanvasCell1", "CanvasCell1", "CanvasCell2"})  // none is taken twice
            game.tap("OptionalRewardFrame", std::string("MainCanvas.ListBoxItem[0].") + reward, 0.3f);
        game.tap("OptionalRewardFrame", "MainCanvas.Btn", 0.5f);
        game.click(screen, "FormCanvas.Btn");
        confirm();
        EXPECT_EQ(before - has("diamonds"), price);
        EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(112) - books, activity == 101 ? 5 : 6);
        EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(17) - candles, activity == 101 ? 3 : 4);
        EXPECT_EQ(packs->GetGroup(activity, 1)->bought, 1);
        FrameManager::m_pThis->PopToMain();
    }
}

TEST_F(Offers, APackStillHoldsWhatWasChosenAfterAnotherScreen) {
    ASSERT_NO_FATAL_FAILURE(enter(101, ActivityExOptionalSubFrame::m_pThis));
    OptionalFrame::m_pThis->SelReward({0, 1});
    // The button asks for a payment only if goods are chosen, so the dialog below shows that the
    // choice has survived the other screen.
    coverForAMoment(game);
    game.click("OptionalFrame", "FormCanvas.Btn");
    EXPECT_TRUE(PayAlertFrame::m_pThis.Shown());
}

TEST_F(Offers, APackThatWaitsCanBeBoughtOnceItsTimeHasPassed) {
    constexpr int Packs = 101, Pack = 1;
    ActivityExNewFrame::m_pThis->Show(2, Packs, false);
    // Looks the pack up again at every use instead of keeping a pointer, as messages from the
    // server may replace the data. Before the first answer there is none, which is what the wait
    // below relies on.
    const auto pack = [] { return ActivityExOptionalSubFrame::m_pThis->GetGroup(Packs, Pack); };
    ASSERT_TRUE(game.runUntil(pack));
    // Tells the client directly that this pack has to wait: the event is at byte 5, the pack at
    // byte 6 and the wait of 3 at byte 28. No later message is needed, since the client must count
    // down to 0 itself.
    game.receive(sample::Message(6134, 30).set<u8>(4, 9).set<u8>(5, Packs).set<u8>(6, Pack).set<u16>(28, 3));
    ASSERT_GT(int(pack()->wait), 0);
    EXPECT_TRUE(game.runUntil([&] { return pack()->wait == 0; }));
}

TEST_F(Offers, APackThatWasOpenWhenItsEventBeganAnewIsStillWhole) {
    ASSERT_NO_FATAL_FAILURE(enter(102, ActivityExOptionalSubFrame::m_pThis));
    // The server enters a new round while the screen still shows the old one. The purchase that
    // follows has to be charged and recorded in full in the new round.
    now += Week;
    const int diamonds = has("diamonds");
    OptionalDiscounFrame::m_pThis->SelReward({0, 1});
    game.click("OptionalDiscounFrame", "FormCanvas.Btn");
    confirm();
    EXPECT_EQ(diamonds - has("diamonds"), 45);
    const Json::Value& pack = game.player()["activities"]["102"]["1"];
    EXPECT_EQ(pack["bought"].asInt(), 1);
    EXPECT_GT(pack["drawn"].asInt(), 0);
}

TEST(Buildings, SomeArePaidWithItems) {
    constexpr u16 ChimeTower = 33, Wick = 121;
    Game game;
    Json::Value& centre = game.player()["buildings"].append(Json::objectValue);
    centre["id"] = centre["base"] = 1;
    centre["level"] = 5;
    centre["x"] = centre["y"] = 30;
    game.enterCity();
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(ChimeTower, 1);
    // Only with this kind of price does the amount mean a number of items, on which the
    // calculation below depends.
    ASSERT_EQ(price.type, Pay_Item);
    sample::Client& client = *game.server->player();
    sample::takeItem(client, Wick, sample::countOfItem(client, Wick));
    // One short of two buildings. At a price of 10 there are 19: the first building leaves 9, and
    // the second can't be paid for.
    sample::giveItem(client, Wick, 2 * price.amount - 1);
    game.run(0.5f);
    const auto held = [] { return CItemMgr::m_pThis->GetItemNumByID(Wick); };
    // Opens the payment window for a place on the map and confirms it. The two calls use different
    // places, so the second can't fail merely because the ground is taken.
    const auto build = [&](int x) {
        PayWithItemFrame::m_pThis->DoPay(0, {price.item, price.amount, ChimeTower, x, 20}, nullptr);
        game.run(0.5f);
        game.tap("PayWithItemFrame", "CanvasMain.SubMitCanvas");
        game.run(0.5f);
    };
    build(20);
    EXPECT_EQ(held(), price.amount - 1);
    EXPECT_TRUE(GetMainPlayer()->GetBuildingByBaseId(ChimeTower));
    const size_t buildings = game.player()["buildings"].size();
    build(24);
    EXPECT_EQ(game.player()["buildings"].size(), buildings) << "one short";
}

TEST(Buildings, ArentOfferedForItemsWhileAllBuildersAreBusy) {
    constexpr u16 ChimeTower = 33, Wick = 121, Tower = 8;
    Game game;
    for (int id = 1; id <= 3; ++id) {
        Json::Value& building = game.player()["buildings"].append(Json::objectValue);
        building["id"] = id;
        // The first building is the centre at level 5; the other two are towers whose work ends in
        // an hour, which keeps both builders busy.
        building["base"] = id == 1 ? 1 : int{Tower};
        building["level"] = id == 1 ? 5 : 1;
        building["x"] = building["y"] = 20 + 10 * id;
        if (id > 1) building["done"] = Json::Int64(game.server->now() + 3600);
    }
    // Plenty of the items that the tower costs, so that a missing payment window can only be due
    // to the builders.
    game.player()["items"][std::to_string(Wick)] = 50;
    game.enterCity();
    // The busy case has to come first: the second pass cuts the remaining work to 60 seconds in
    // the client's own list and leaves the payment window open.
    for (bool isNearlyDone : {false, true}) {  // such work gives its builder free
        for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
            if (isNearlyDone && building->spareTime > 0) building->spareTime = 60;
        ASSERT_TRUE(GetSelfScene()->TestAddBuilding(ChimeTower, 0, -1, -1));
        game.run(0.5f);
        GetSelfScene()->DoBuildingCreate();
        EXPECT_EQ(PayWithItemFrame::m_pThis->IsShow(), isNearlyDone);
    }
}

}  // namespace
