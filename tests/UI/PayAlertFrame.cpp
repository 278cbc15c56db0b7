/*
 * Drives the payment dialog in a simulated game and checks its title, price and icon, what a
 * confirmation buys, who hears of the answer, how a tick silences later questions and what is
 * reported or sent. The tests open the dialog with DoPay and answer it by a touch on the submit
 * control or by CallbackClose. A caller's callback is handed over after DoPay, so it belongs to
 * the question just asked. Player data is written before enterCity, and game.run lets time pass
 * for answers to arrive.
 */
#include "Classes/UI/Payment/PayAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "platform/Track.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

constexpr const char* Button = "CanvasMain.CanvasButtons.SubMitCanvas";

static const std::string& icon() {
    return PayAlertFrame::m_pThis->Get<D_Image>(std::string(Button) + ".Canvas.ProduceImage")->GetImageName();
}

TEST(PayAlert, SaysWhatItCostsAndInWhat) {
    Game game;
    // 1000 covers the 900 of the Pay_Money case, as 5 pieces of item 1 cover the 2 of the Pay_Item
    // case.
    game.player()["money"] = 1000;
    game.player()["items"]["1"] = 5;
    game.enterCity();
    const struct {
        E_PayInfoType with;
        int amount;
        E_PayAlertType type;
        std::vector<int> parameters;
        // A text id, resolved through GetTextInfo when compared, so the expected title follows the
        // game's own text table.
        int title;
        std::string price, icon;
    } cases[] = {
        {Pay_Credit, 3, PayAlert_SpeedUpBuilding, {1}, 1638, "3", "ui/res/cash_cangray.png"},
        {Pay_Credit, 7, PayAlert_AddBagPlaces, {}, 68, "7", "ui/res/cash_cangray.png"},
        {Pay_Item, 2, PayAlert_PresentItems, {1, 9}, 36056, "2", StaticDB::GetItemDBInfo(1)->icon.data()},
        {Pay_Money, 900, PayAlert_SupplySpells, {1}, 1628, "900", "ui/res/money.png.pvr.ccz"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.type);
        PayAlertFrame::m_pThis->DoPay(c.with, c.amount, c.type, c.parameters);
        ASSERT_TRUE(PayAlertFrame::m_pThis->IsShow());
        EXPECT_EQ(game.text("PayAlertFrame", "TitleLabel"), GetTextInfo(c.title));
        EXPECT_EQ(game.text("PayAlertFrame", std::string(Button) + ".Canvas.NumLabel"), c.price);
        EXPECT_EQ(icon(), c.icon);
        // Closing without paying leaves the purse whole and lets the next case open the dialog
        // afresh.
        PayAlertFrame::m_pThis->CallbackClose();
    }
}

TEST(PayAlert, AFullBagGetsMorePlaces) {
    Game game;
    game.enterCity();
    const int places = CItemMgr::m_pThis->GetCapacity(), price = CItemMgr::m_pThis->GetUnlockedItemGridCost();
    const int credit = GetMainPlayer()->GetCredit();
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_AddBagPlaces, {});
    game.tap("PayAlertFrame", Button);
    game.run(0.5f);
    EXPECT_EQ(CItemMgr::m_pThis->GetCapacity(), places + 5);
    EXPECT_EQ(GetMainPlayer()->GetCredit(), credit - price);
}

TEST(PayAlert, WhatIsGivenForABountyHasAMomentForSecondThoughts) {
    Game game;
    game.enterCity();
    // The sum is 500 more than the player has, yet the label shows the wait where other types show
    // a price. No time runs before the check, so "3s" is the starting value.
    PayAlertFrame::m_pThis->DoPay(Pay_Money, GetMainPlayer()->GetMoney() + 500, PayAlert_DonateResource, {1, 0, 0, 3});
    EXPECT_EQ(game.text("PayAlertFrame", std::string(Button) + ".Canvas.NumLabel"), "3s");
}

namespace {

constexpr E_PayAlertType FreeTrial{84};

struct PayDialog : testing::Test {
    void SetUp() override {
        game.player()["diamonds"] = 100;
        game.enterCity();
    }
    // ASSERT_TRUE returns from this helper alone: the test is marked as failed, but its body
    // carries on after the call.
    void ask(E_PayInfoType with, int amount, E_PayAlertType type, const std::vector<int>& order) {
        dialog->DoPay(with, amount, type, order);
        ASSERT_TRUE(dialog->IsShow());
    }
    void tick() { game.tap("PayAlertFrame", "CanvasMain.CanvasCheckBox.CheckCanvs"); }
    void confirm() {
        game.tap("PayAlertFrame", Button);
        game.run(0.2f);
    }
    Game game;
    // Declared after game, because members are initialised in order and the pointer must be read
    // once Game's constructor has run.
    PayAlertFrame* dialog = PayAlertFrame::m_pThis;
};

}  // namespace

TEST_F(PayDialog, TellsWhoeverAskedWhetherItIsPaid) {
    std::vector<int> told;
    const auto tell = [&] { told.push_back(dialog->GetReturnValue()); };
    for (const bool pays : {false, true}) {
        ask(Pay_Credit, 5, PayAlert_Refine, {1});
        dialog->setCallBack(tell);
        pays ? confirm() : dialog->CallbackClose();
    }
    dialog->DoPay(Pay_Credit, 0, PayAlert_Refine, {1});  // nothing costs anything, so the dialog doesn't open
    dialog->setCallBack(tell);
    // CallbackClose gives -1 and confirm gives 1. The last 1 comes without a touch, since an
    // amount of 0 counts as paid.
    EXPECT_EQ(told, (std::vector<int>{-1, 1, 1}));
}

TEST_F(PayDialog, WhatWasRefusedIsntDoneByTheNextPayment) {
    int bought = 0;
    ask(Pay_Diamond, 5, PayAlert_BuyInDiceStore, {5});
    dialog->setCallBack([&] { ++bought; });
    dialog->CallbackClose();
    // This payment sets no callback of its own. One left over from the refused purchase would run
    // on confirm and make bought 1.
    ask(Pay_Credit, 5, PayAlert_AddBagPlaces, {});
    confirm();
    EXPECT_EQ(bought, 0);
    ask(Pay_Diamond, 5, PayAlert_BuyInDiceStore, {5});
    dialog->setCallBack([&] { ++bought; });
    confirm();
    EXPECT_EQ(bought, 1);
}

TEST_F(PayDialog, KnowsWhatItIsForAfterAFullScreenHasCoveredIt) {
    int bought = 0;
    ask(Pay_Diamond, 5, PayAlert_BuyInDiceStore, {5});
    dialog->setCallBack([&] { ++bought; });
    ShopFrame::m_pThis->Show();
    game.run(0.5f);
    ASSERT_FALSE(dialog->IsShow());
    ShopFrame::m_pThis->Close(false);
    game.run(0.5f);
    ASSERT_TRUE(dialog->IsShow());
    // Being covered is no answer: neither hiding the dialog nor bringing it back may run the
    // callback, which must still be there for confirm.
    EXPECT_EQ(bought, 0);
    confirm();
    EXPECT_EQ(bought, 1);
}

TEST_F(PayDialog, OneTickServesAllThatHaveNoneOfTheirOwn) {
    ask(Pay_Credit, 5, PayAlert_SpeedUpSoldier, {3});
    tick();
    confirm();
    EXPECT_TRUE(dialog->IsIgnorCheck(FreeTrial));
    EXPECT_TRUE(dialog->IsIgnorCheck(PayAlert_DrawPetTalent));
    // Summoning keeps a tick of its own, shared by PayAlert_SummonTen and PayAlert_Summon, so the
    // common tick given for soldiers doesn't reach it.
    EXPECT_FALSE(dialog->IsIgnorCheck(PayAlert_Summon));
    ask(Pay_Credit, 5, PayAlert_SummonTen, {});
    tick();
    confirm();
    EXPECT_TRUE(dialog->IsIgnorCheck(PayAlert_Summon));
}

TEST_F(PayDialog, ATickBelongsToTheUser) {
    ask(Pay_Credit, 5, PayAlert_SpeedUpBuilding, {1});
    tick();
    confirm();
    EXPECT_TRUE(dialog->IsIgnorCheck(PayAlert_DrawPetTalent));
    // The id changes with no new login, so the tick has to be matched against the current user
    // whenever it is looked up.
    GetMainPlayer()->SetUserId(GetUserId() + 1);
    EXPECT_FALSE(dialog->IsIgnorCheck(PayAlert_DrawPetTalent));
}

TEST_F(PayDialog, RefiningIsAskedAboutAgainAfterABoxWasLeftEmpty) {
    const auto refine = [this] {
        // Calls DoPay directly, because ask would report a dialog that stays closed as a failure,
        // and here that is an expected result.
        dialog->DoPay(Pay_Credit, 5, PayAlert_Refine, {1});
        return dialog->IsShow();
    };
    ASSERT_TRUE(refine());
    tick();
    confirm();
    EXPECT_FALSE(refine());
    EXPECT_FALSE(refine());
    ask(Pay_Credit, 5, PayAlert_AddBagPlaces, {});
    dialog->CallbackClose();
    // The box left empty takes effect one step late: this refinement still passes without a
    // question, and the next one asks.
    EXPECT_FALSE(refine());
    EXPECT_TRUE(refine());
}

// A payment that the server refuses is reported, too. A tent without a free goblin isn't.
TEST_F(PayDialog, SmallSumsAreReportedTogether) {
    std::vector<std::string> reports;
    // The listener writes to a local vector through a reference, so it must be removed before the
    // test returns.
    NC::AddListener(Track::AfCredit, this, [&](std::string report) { reports.push_back(report); });
    for (int i = 0; i < 4; ++i) {
        ask(Pay_Credit, 10, PayAlert_DrawItem, {1});
        confirm();
    }
    for (const auto& [type, order] :
         {std::pair(PayAlert_ApplyForPowerWar, std::vector{4}), {PayAlert_CreateBuilding, {61, 0, 5, 5}}}) {
        ask(Pay_Credit, 40, type, order);
        confirm();
    }
    NC::RemoveListener(Track::AfCredit, this);
    // Three payments of 10 reach 30 and go out as one report; the fourth stays behind. The war
    // application is reported as 40 rather than 50, so that remainder isn't added to another type.
    EXPECT_EQ(reports, (std::vector<std::string>{"af_spend:30&af_content_type:35", "af_spend:40&af_content_type:127"}));
}

// Without a free goblin no tent is built, and nothing is paid.
TEST_F(PayDialog, ATentNeedsItsGoblin) {
    constexpr u16 Tent = 61, Create = 1300, Goblins = 1344, InAllianceCity = 3505;
    // Called to empty the list of sent ids, so that the later call returns just those sent since.
    game.sent();
    ask(Pay_Credit, 5, PayAlert_CreateBuilding, {Tent, 0, 5, 5});
    confirm();
    ask(Pay_Credit, 5, PayAlert_CreateBuilding, {230, 0, 5, 5});
    confirm();
    std::vector<u16> builds;
    for (u16 id : game.sent())
        if (id == Create || id == Goblins || id == InAllianceCity) builds.push_back(id);
    EXPECT_EQ(builds, std::vector<u16>{InAllianceCity});
}

TEST_F(PayDialog, EnergyIsAlsoGivenForAFewVideos) {
    const std::string Video = "CanvasMain.CanvasButtons.AdsCanvas";
    g_bAdmobFlag = true;
    my<Player_Ads>()->UpdateAdsNum(Ads_Energy, 2);
    ask(Pay_Credit, 5, PayAlert_AddSandTableEnergy, {5, 1});
    EXPECT_TRUE(dialog->Get<D_Canvas>(Video)->isVisible());
    EXPECT_EQ(game.text("PayAlertFrame", Video + ".AdsNumLab"), "2");
    my<Player_Ads>()->UpdateAdsNum(Ads_Energy, 0);
    // Setting the number to 0 is followed by an explicit refresh, which has to hide the video
    // button in the open dialog.
    dialog->RefreshAdsActionEnergyState(false);
    EXPECT_FALSE(dialog->Get<D_Canvas>(Video)->isVisible());
    // The flag is global and outlives this test's Game, so it must be reset for the tests that
    // follow.
    g_bAdmobFlag = false;
}
