// Supplies: what an upgrade lacks comes from items in the bag, or is bought for starlight. By touches alone.
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Shop/LimPackFrame.h"
#include "Classes/UI/Shop/SupplyResFrame.h"
#include "sample/server/Diary.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace {

// Plays the screens through which a player makes good what he lacks: supplies for an order, and
// packs offered when something is missing. A test first writes the player's record, then enters
// the city, and lets the game run so that changes and answers arrive before anything is tapped or
// compared. Results are read twice over, from the record in game.player() and from the controls
// and objects of the running game. Packs builds on Supplies and shares its game, but brings its
// offers about by a request instead of an upgrade.
constexpr const char *Screen = "SupplyResFrame", *Offers = "CanvasMain.CanvasList.ListBox";

struct Supplies : testing::Test {
    // Asks for an upgrade of the city centre, with these coins and these purses of coins in the bag.
    void upgrade(int money, int purses) {
        // The purses are written before the city is entered, while the coins are changed
        // afterwards, once the player is connected.
        game.player()["items"]["1"] = purses;
        game.enterCity();
        // The call takes a difference, not a total: with 1000 coins in the record and 100 wanted,
        // it gets -900.
        sample::change(*game.server->player(), sample::Money, money - game.player()["money"].asInt());
        // The new sum has to arrive before the upgrade is asked for, or the lack would be reckoned
        // from the old one.
        game.run(0.1f);
        hall = GetMainPlayer()->GetBuildingByBaseId(1);
        BuildUpgradeFrame::m_pThis->Show(hall, true);
        tap("BuildUpgradeFrame", "CanvasMain.CanvasUp.BtnUp");
    }
    void tap(const std::string& screen, const std::string& path) { game.tap(screen, path, 1); }
    bool isShown(const char* screen) { return std::ranges::count(game.screens(), screen); }
    // Builds the path of a control within one row of the offers; rows count from 0, so row 0 gives
    // "...ListBox[0].ItemCanvas.BuyBtn".
    std::string offer(int row, const char* part) { return FormatText("%s[%d].ItemCanvas.%s", {Offers, row, part}); }

    Game game;
    // Null until upgrade() has run, so tests that don't call it mustn't use it.
    Building* hall = nullptr;
};

}  // namespace

// The upgrade costs 760 coins and a purse holds 5000. With 100 coins the order is held up; one
// purse makes 5100, and the second try goes through and leaves 4340.
TEST_F(Supplies, ComeFromTheBag) {
    upgrade(100, 3);
    ASSERT_TRUE(isShown(Screen));
    tap(Screen, offer(0, "MultipleCanvas.BtnUseMultiple"));
    EXPECT_EQ(game.player()["items"]["1"], 2);
    EXPECT_EQ(game.player()["money"], 5100);
    EXPECT_FALSE(game.control(Screen, offer(0, "MultipleCanvas"))->isVisible()) << "there is enough now";
    tap(Screen, "FormBaseMain.ButtonClose");
    // Using a purse doesn't carry out the order that was held up, so the upgrade is asked for
    // again.
    tap("BuildUpgradeFrame", "CanvasMain.CanvasUp.BtnUp");
    EXPECT_FALSE(isShown(Screen));
    EXPECT_EQ(game.player()["money"], 5100 - 760);
}

TEST_F(Supplies, AreCountedAnewWhenCoinsCome) {
    upgrade(100, 3);
    ASSERT_TRUE(isShown(Screen));
    ASSERT_TRUE(game.control(Screen, offer(0, "MultipleCanvas"))->isVisible());
    // 100 + 1000 = 1100 coins cover the 760, though no purse was used. The open screen has to
    // notice this by itself.
    sample::change(*game.server->player(), sample::Money, 1000);
    game.run(0.5f);
    EXPECT_FALSE(game.control(Screen, offer(0, "MultipleCanvas"))->isVisible()) << "he would waste a purse";
}

TEST_F(Supplies, MakeUpForWhatANewBuildingLacks) {
    constexpr int Wall = 34;
    // Without purses the first row is the offer to buy, which is why row 0 is tapped below.
    game.player()["items"]["1"] = 0;
    game.enterCity();
    sample::change(*game.server->player(), sample::Money, -game.player()["money"].asInt());
    game.run(0.1f);
    // Counted beforehand, because the city may already have walls; the test asks for exactly one
    // more.
    const int walls = GetMainPlayer()->GetBuildingNumByID(Wall);
    ASSERT_TRUE(my<Player_Building>()->CreateBuilding(Wall));
    // Confirms the place of the new wall. Only this step sends the order that meets the lack of
    // coins.
    GetSelfScene()->DoBuildingCreate();
    game.run(1);
    ASSERT_TRUE(isShown(Screen));
    tap(Screen, offer(0, "BuyBtn"));
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    EXPECT_EQ(GetMainPlayer()->GetBuildingNumByID(Wall), walls + 1);
}

TEST_F(Supplies, CanBeBought) {
    upgrade(100, 0);
    ASSERT_TRUE(isShown(Screen));
    const int credit = game.player()["credit"].asInt(), price = std::stoi(game.text(Screen, offer(0, "BuyBtn.Num")));
    // Only the missing part is paid for: 760 - 100 = 660 coins, turned into credit by the same
    // reckoning the game uses.
    EXPECT_EQ(price, my<Player_Wealth>()->ProduceExchange(660, E_PayInfoType(ResourceType::Money)));
    tap(Screen, offer(0, "BuyBtn"));
    ASSERT_TRUE(isShown("PayAlertFrame"));
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    EXPECT_FALSE(isShown(Screen));
    EXPECT_EQ(game.player()["credit"], credit - price);
    // The 100 coins he had and the 660 he bought are spent on the order at once, so nothing is
    // left over.
    EXPECT_EQ(game.player()["money"], 0);
    EXPECT_GT(hall->spareTime, 0) << "the order itself was carried out";
}

TEST_F(Supplies, ComeBackWhenThePriceIsRefused) {
    upgrade(100, 0);
    tap(Screen, offer(0, "BuyBtn"));
    tap("PayAlertFrame", "CloseCanvas");
    EXPECT_FALSE(isShown("PayAlertFrame"));
    EXPECT_TRUE(isShown(Screen));
    // Refusing the price must leave the order undone as well: the hall isn't building.
    EXPECT_TRUE(hall->idle);
}

// The price covers all resources that are missing, so the button with the price stands on the last resource's page.
TEST_F(Supplies, LeadFromOneThingToTheNext) {
    // The bag is replaced by one item that helps with none of these resources, so row 0 is the
    // offer to buy on each page.
    game.player()["items"] = Json::objectValue;
    game.player()["items"]["9999"] = 1;
    game.enterCity();
    // Honour is needed in the amount of 0, so it lacks nothing and gets no page. The first page is
    // then Crystal and the second, at index 1 of the menu, is Money.
    SupplyResFrame::m_pThis->Show(
        {{ResourceType::Honour, 0}, {ResourceType::Crystal, 9000}, {ResourceType::Money, 9000}}, nullptr,
        PayAlert_UpgradeBuilding, {1, 60});
    game.run(1);
    EXPECT_EQ(game.text(Screen, "CanvasMain.CanvasTop.Num"), "4000/9000");
    EXPECT_FALSE(game.control(Screen, offer(0, "BuyBtn.Num"))->isVisible());
    // On a page that isn't the last, the same button leads on to the next page instead of asking
    // for payment.
    tap(Screen, offer(0, "BuyBtn"));
    EXPECT_TRUE(game.control(Screen, "CanvasMain.CanvasLeft.MenuListBox[1].ItemCanvas.ImageSelected")->isVisible());
    EXPECT_TRUE(game.control(Screen, offer(0, "BuyBtn.Num"))->isVisible());

    // Without an order nothing can be bought. Only items could help, and the player has none.
    SupplyResFrame::m_pThis->Close(false);
    SupplyResFrame::m_pThis->Show({{ResourceType::Money, 9000}}, nullptr);
    game.run(1);
    EXPECT_TRUE(game.control(Screen, "CanvasMain.CanvasList.CanvasInfo")->isVisible());
}

// ---- packs against what is lacking

constexpr const char *Pack = "LimPackFrame", *Parts = "CanvasMain.CanvasContent.TaskListBox";

// Adds to the fixture what the packs need: a lack reported by request, and a look at the offers
// and letters that follow.
struct Packs : Supplies {
    void lack(GiftLack lack) {
        // Set before the city is entered, so that the 80 left after the purchases can be checked
        // against a known 100.
        game.player()["diamonds"] = 100;
        game.enterCity();
        RequestTriggerGiftLack(0, lack);
        game.run(1);
    }
    std::string part(int row, const char* control) { return FormatText("%s[%d].ItemCanvas.%s", {Parts, row, control}); }
    bool hasLetterWith(const char* goods) {
        // The whole text of the goods has to match, including the order of its parts. Without
        // letters the answer is false.
        return std::ranges::any_of(game.player()["letters"],
                                   [=](const Json::Value& letter) { return letter["goods"] == goods; });
    }
    // Refers to the living list, not to a copy, so its size and elements change as the game runs.
    // The base class is built first, so game already exists when this is bound.
    const std::vector<Player_TriggerGift::Offer>& offers = Player_TriggerGift::m_pThis->GetOffers();
};

TEST_F(Packs, HaveNoButtonBeforeTheHallHasGrown) {
    lack(Lack_Heroes);
    ASSERT_EQ(offers.size(), 1);
    // Changed in the running game alone. The offer stays in the list, so the button can only be
    // hidden because of the level.
    GetMainPlayer()->GetCityCenter()->level = 1;
    NC::Notify(LimitedPackArrived);  // a button that came for a moment, and left a gap in its row
    EXPECT_FALSE(game.control("MainUIStyle1", "#LimPackCanvas")->isVisible());
}

TEST_F(Packs, AreSoldPartByPartAndComeByLetter) {
    game.player()["items"]["3326"] = 999;  // a full bag doesn't matter
    lack(Lack_Heroes);
    ASSERT_EQ(offers.size(), 1);
    LimPackFrame::m_pThis->ShowPack(offers[0].pack.giftId);
    game.run(1);
    // Read before the first part is taken, so the 90 checked below cover all three rows.
    const int credit = game.player()["credit"].asInt();

    EXPECT_FALSE(game.control(Pack, part(0, "Btn_2.Btn"))->isVisible());
    // The first row's button appears only after the fights it asks for; two wins are enough.
    sample::did(*game.server->player(), "fight.won", 2);
    game.run(1);
    tap(Pack, part(0, "Btn_2.Btn"));
    EXPECT_TRUE(hasLetterWith("5,111,10"));

    for (const auto& [row, button] : {std::pair{1, "Btn_1"}, {2, "Btn"}}) {
        tap(Pack, part(row, button));
        tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
        EXPECT_FALSE(game.control(Pack, part(row, button))->IsTouchEnable()) << row;
    }
    EXPECT_EQ(game.player()["credit"], credit - 90);
    EXPECT_EQ(game.player()["diamonds"], 80);
    // The goods include item 3326, of which the bag already holds 999: they wait in a letter
    // instead.
    EXPECT_TRUE(hasLetterWith("5,3326,4;5,112,4"));

    // Sent past the button, which can't be touched any more, so that the refusal has to come from
    // the answering side.
    RequestTriggerGiftBuy(offers[0].pack.giftId, 2);
    game.run(1);
    EXPECT_EQ(game.player()["credit"], credit - 90) << "a part is sold once";
}

TEST_F(Packs, StayForTheirTimeWhenOnlyTheirPartsChange) {
    lack(Lack_Heroes);
    ASSERT_EQ(offers.size(), 1);
    // Copied as a number, since the update below changes the offer itself.
    const float time = offers[0].time;
    sample::Message update(1955, 736);
    // The seconds at offset 8 are left out. An update marked Pack_Rows must change the rows and
    // keep the time and name already known.
    game.receive(update.set<u16>(12, offers[0].pack.giftId).set<u8>(14, Pack_Rows).set<u8>(15, 1).set<u8>(412, 1));
    game.run(0.1f);
    ASSERT_EQ(offers.size(), 1);
    EXPECT_NEAR(offers[0].time, time, 2);
    EXPECT_EQ(offers[0].pack.rowCount, 1);
    EXPECT_EQ(offers[0].pack.rows[0].bought, 1);
    EXPECT_FALSE(offers[0].pack.Name().empty());
}

TEST_F(Packs, BeginWithTheFirstAgainOnceOneHasRunOut) {
    lack(Lack_Heroes);
    const auto offer = [this](u16 id, u32 seconds) {
        game.receive(sample::Message(1955, 736).set<u32>(8, seconds).set<u16>(12, id));
        game.run(0.1f);
    };
    // Offers line up in the order they come: the pack for the heroes, then 9001, then 9002 on the
    // third tab.
    offer(9001, 60);
    offer(9002, 86400);
    ASSERT_EQ(offers.size(), 3);
    const auto isOpen = [this](const char* tab) {
        return game.control(Pack, std::string("CanvasMain.ButtomCanvas.") + tab + ".Img")->isVisible();
    };
    LimPackFrame::m_pThis->ShowPack(9002);
    ASSERT_TRUE(isOpen("Canvas_3"));
    // Ends 9001 but not the others. 9002 moves from the third place to the second, yet the screen
    // opens the first tab rather than following it.
    Player_TriggerGift::m_pThis->Update(60);
    ASSERT_EQ(offers.size(), 2);
    EXPECT_TRUE(isOpen("Canvas_1"));
}

TEST_F(Packs, GoWhenTheirTimeIsOver) {
    lack(Lack_TopLevel);
    ASSERT_TRUE(Player_TriggerGift::m_pThis->HasAny(651, 700));
    LimPackFrame::m_pThis->ShowPack(651);
    // Two days in one step, longer than the pack lasts; the open screen has to close along with
    // it.
    Player_TriggerGift::m_pThis->Update(2 * 86400);
    game.run(1);
    EXPECT_TRUE(offers.empty());
    EXPECT_FALSE(isShown(Pack));
    // The same lack is reported again, and must not bring the pack back.
    RequestTriggerGiftLack(0, Lack_TopLevel);
    game.run(1);
    EXPECT_TRUE(offers.empty()) << "it doesn't come back at once";
}
