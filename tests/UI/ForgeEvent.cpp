// The great forge, from the hub: weapons are made, sold and paid with, each once.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/ForgeEventHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"
#include "Classes/UI/Event/Forge/ForgeMainFrame.h"
#include "Classes/UI/Event/Forge/ForgeTaskFrame.h"
#include "Classes/UI/Event/Forge/ForgeWeaponSellFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyGiftFrame.h"
#include "platform/PlatformImpl.h"
#include "sample/server/Diary.h"
#include "sample/server/Purse.h"
#include "tests/UI/TimedEvent.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Plays the forge event through its screens: a slot gets a weapon to make, the finished weapon is
// collected, and it is sold to the smith or to buyers for the event's currency. The tests compare
// the screens with the forge part of the player's record, which they also change directly to reach
// a state quickly. Several of them lose an answer or tap twice, because a cost or a payment must
// count once even then. Videos, tasks, the shop and the end of the event are covered as well.
constexpr const char *Screen = "ForgeMainFrame", *Prices = "ForgeWeaponRecoveryFrame", *Buyers = "ForgeWeaponSellFrame",
                     *SmithSells = "#BtnSell";

struct GreatForge : TimedEvent {
    // Waits until the hub's forge page is running before the button on it is tapped. As in every
    // helper with ASSERT, a failure ends the helper and not the test.
    void enter() {
        ActivityExNewFrame::m_pThis->Show(3, 174, false);
        ASSERT_TRUE(game.runUntil([] { return ActivityExForgeSubFrame::m_pThis->IsRunning(); }));
        game.run(0.5f);
        tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
        ASSERT_TRUE(ForgeMainFrame::m_pThis->IsShow());
    }
    // Moves the clock by any number of seconds, while the game itself runs for less than one, just
    // enough to take notice.
    void pass(i64 seconds) {
        now += seconds;
        game.run(0.7f);
    }
    Json::Value& state() { return game.player()["forge"]; }
    // Weapons are numbered from 1 and the array from 0, so weapon 1 is at index 0.
    int held(int weapon) { return state()["held"][Json::ArrayIndex(weapon - 1)].asInt(); }
    int marks() { return state()["currency"].asInt(); }
    // Opens the buyers of the first weapon. The player has three such weapons.
    void openBuyers() {
        state()["held"][0] = 3;
        tap(Screen, "Sell");
        tap(Prices, "CanvasMain.CanvasItems.CanvasItemWeapon_0.BtnSell");
    }
};

}  // namespace

TEST_F(GreatForge, ANewcomerForgesAWeaponAndSellsIt) {
    enter();
    EXPECT_TRUE(game.control(Screen, "Items.A_1.e")->isVisible());
    tap(Screen, "Items.A_1");
    tap("ForgeSelFrame", "CanvasMain.Canvas.A_1");
    EXPECT_EQ(state()["patterns"][0].asInt(), 5);
    EXPECT_FALSE(game.text(Screen, "Items.A_1.Time").empty());
    tap(Screen, "Items.A_2");
    tap("ForgeSelFrame", "CanvasMain.Canvas.A_6");
    // The second slot was tapped for a weapon without a pattern, so it stays empty and the choice
    // has to be closed by hand.
    EXPECT_EQ(toast(), GetTextInfo(2823)) << "there is no pattern of the best one yet";
    tap("ForgeSelFrame", "CanvasBaseMain.ButtonClose");

    pass(61);
    ASSERT_TRUE(game.runUntil([&] { return !game.control(Screen, "Items.A_1.Time")->isVisible(); }));
    // Tapping a finished slot collects its weapon and empties the slot for the next one.
    tap(Screen, "Items.A_1");
    EXPECT_EQ(held(1), 1);
    EXPECT_TRUE(game.control(Screen, "Items.A_1.e")->isVisible());

    tap(Screen, "Sell");
    // Read before the sale, to compare it with what is really paid.
    const std::string shown = game.text(Prices, "CanvasMain.CanvasItems.CanvasItemWeapon_0.LabelPrice");
    tap(Prices, "CanvasMain.CanvasItems.CanvasItemWeapon_0.BtnSell");
    tap(Buyers, SmithSells);
    EXPECT_EQ(std::to_string(marks()), shown);
    EXPECT_EQ(held(1), 0);
    // The only weapon is gone, so the smith's button must be locked.
    EXPECT_FALSE(game.control(Buyers, SmithSells)->IsTouchEnable());
}

TEST_F(GreatForge, AnIconTellsWhatItMeans) {
    enter();
    tap(Screen, "Item_1.Res");
    EXPECT_TRUE(std::ranges::count(game.screens(), "MainUIResTipInfoPopFrame"));
}

TEST_F(GreatForge, ThePriceThatHeSawCountsOrNone) {
    enter();
    openBuyers();
    const int offered = state()["offers"][0][0]["price"].asInt();
    const std::string row = "CanvasMain.CanvasRight.ListViewItems[0].CanvasCell1.ForgeWeaponSellCellCanvas.CanvasMain.";
    // The row shows the price for all three weapons together: an offer of 20 each reads "+60".
    EXPECT_EQ(game.text(Buyers, row + "LabelValue1"), "+" + std::to_string(3 * offered));
    // The price changes in the record alone, while the screen still shows the old one.
    state()["offers"][0][0]["price"] = offered + 1;
    tap(Buyers, row + "BtnSell");
    EXPECT_EQ(held(1), 3) << "he is told first";
    tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    // After he has been told, the second tap sells at the new price. If 20 became 21, the three
    // weapons bring 63.
    tap(Buyers, row + "BtnSell");
    EXPECT_EQ(held(1), 0);
    EXPECT_EQ(marks(), 3 * (offered + 1));
}

TEST_F(GreatForge, ALostAnswerLeavesOneSaleAndOneWeapon) {
    enter();
    tap(Screen, "Items.A_1");
    sample::SlowLine::seconds = 1000;
    game.tap("ForgeSelFrame", "CanvasMain.Canvas.A_1");
    loseLine();
    // The order had reached the server before the line was lost. One pattern is spent, and the
    // slot is at work after the reconnection.
    EXPECT_EQ(state()["patterns"][0].asInt(), 5);
    EXPECT_TRUE(game.control(Screen, "Items.A_1.b")->isVisible());

    openBuyers();
    const int price = state()["prices"][0].asInt();
    sample::SlowLine::seconds = 1000;
    // Both taps are made while no answer has come. The sale covers all three weapons at once, so a
    // price of 20 must bring 60 and not 120.
    game.tap(Buyers, SmithSells);
    game.tap(Buyers, SmithSells);
    loseLine();
    EXPECT_EQ(marks(), 3 * price);
    EXPECT_EQ(held(1), 0);
    EXPECT_FALSE(ForgeWeaponSellFrame::m_pThis->IsShow()) << "it would offer what is sold";
    // The main screen is drawn again, to see that the client has learnt the new amount too.
    ForgeMainFrame::m_pThis->Refresh();
    EXPECT_EQ(game.text(Screen, "Item_3.Num"), std::to_string(3 * price));
}

TEST_F(GreatForge, AHammerFinishesAtOnceAndAPackIsPaidOnce) {
    enter();
    tap(Screen, "Items.A_9");
    tap("ForgeSelFrame", "CanvasMain.Canvas.A_4");
    // Tapping a slot that is still at work offers to finish it with a hammer.
    tap(Screen, "Items.A_9");
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    EXPECT_EQ(state()["hammers"].asInt(), 1);
    EXPECT_FALSE(game.control(Screen, "Items.A_9.Time")->isVisible());

    sample::change(*game.server->player(), sample::Diamonds, 15);
    game.run(0.5f);
    tap(Screen, "GiftBag");
    game.run(1);
    const std::string pack = "#List[1].CanvasCell1";
    EXPECT_EQ(game.text("ForgeGiftFrame", pack + ".Num"), "5/5");
    tap("ForgeGiftFrame", pack + ".Btn");
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    EXPECT_EQ(game.player()["diamonds"].asInt(), 5);
    // One pack is bought, and the number that can still be had falls from five to four.
    EXPECT_EQ(game.text("ForgeGiftFrame", pack + ".Num"), "4/5");
    EXPECT_EQ(state()["patterns"][1].asInt(), 8);
}

TEST_F(GreatForge, AVideoBringsItsOwnPackThoughAnotherEventsVideoNeverEnded) {
    // The platform answers that a video is ready, so both events can offer one.
    game.platform.answers["checkVideoAlready"] = true;
    RequestAcTag(2, 175, 0);
    game.run(1);
    MonopolyGiftFrame::m_pThis->Show(true);
    ASSERT_TRUE(game.runUntil([&] { return game.control("MonopolyGiftFrame", "#List")->IsEnabled(); }));
    tap("MonopolyGiftFrame", "#List[0].CanvasCell1.Item.Btn");
    ASSERT_TRUE(MonopolyGiftFrame::m_pThis->IsWatching());
    // The frame is closed while it still waits for its video, and the platform never reports an
    // end for it.
    MonopolyGiftFrame::m_pThis->Close(false);

    enter();
    tap(Screen, "GiftBag");
    game.run(1);
    tap("ForgeGiftFrame", "#List[0].CanvasCell1.AdsBtn");
    // This report belongs to the forge's pack. The frame that is still waiting must not take it.
    PlatformImpl::getInstance()->onRewardedVideoAdShowFinished(16);
    game.run(1);
    EXPECT_EQ(game.text("ForgeGiftFrame", "#List[0].CanvasCell1.Num"), "2/3");
}

TEST_F(GreatForge, ATaskIsClaimedOnceAndAnotherPageOfTheShopOpens) {
    enter();
    tap(Screen, "#Task");
    const int task = state()["tasks"][0].asInt();
    const T_ForgeTask& row = *StaticDB::GetForgeTask(u16(task));
    // Maps a task's group to the deed that fulfils it. at() throws for a group that isn't listed,
    // so a task of a new group needs an entry here.
    const std::map<int, const char*> deeds{{1, "city.robbed"},
                                           {3, "fight.won"},
                                           {4, "hero.drawn"},
                                           {7, "hero.trained"},
                                           {8, "hero.taught"},
                                           {9, "trial.won"},
                                           {12, "equipment.strengthened"}};
    EXPECT_TRUE(game.control("ForgeTaskFrame", "#ListBox[0].CanvasCell1.Go")->isVisible());
    // Reports the deed as often as the task asks for, in one go.
    sample::did(*game.server->player(), deeds.at(row.group), row.Num);
    ASSERT_TRUE(
        game.runUntil([&] { return game.control("ForgeTaskFrame", "#ListBox[0].CanvasCell1.Txt_Ok")->isVisible(); }));
    const TypeResInfoBig first = row.TaskReward[0];
    const int before = state()["patterns"][Json::ArrayIndex(first.id - 1)].asInt();
    // Both taps come before the game runs again, so the second one is made while the first is
    // unanswered. The reward may be added once only.
    game.tap("ForgeTaskFrame", "#ListBox[0].CanvasCell1.A_1");
    game.tap("ForgeTaskFrame", "#ListBox[0].CanvasCell1.A_1");
    game.run(1);
    EXPECT_EQ(state()["patterns"][Json::ArrayIndex(first.id - 1)].asInt(), before + first.amount);
    EXPECT_EQ(state()["done"].asInt(), 1);
    ForgeTaskFrame::m_pThis->Close(false);
    game.run(0.5f);

    state()["currency"] = 50;
    // The currency was changed in the record alone, so the client asks for the event again before
    // it opens the shop.
    RequestAcTag(2, 174, 0);
    game.run(1);
    tap(Screen, "#Store");
    game.tap("EventShopFrame", "Main.ListBox[0].A_2");
    game.run(1);
    const int books = game.player()["items"]["112"].asInt();
    tap("ItemBatchBuyPopFrame", "CanvasInfo.ComfirmBtn");
    // The purchase takes 20 of the 50 and brings two books.
    EXPECT_EQ(marks(), 30);
    EXPECT_EQ(game.player()["items"]["112"].asInt(), books + 2);
    tap("EventShopFrame", "#Close3");
    EXPECT_FALSE(EventShopFrame::m_pThis->IsShow());
}

TEST_F(GreatForge, ATaskThatWasDonePaysWhenOthersCome) {
    enter();
    tap(Screen, "#Task");
    // A copy and not a reference, because the list in the record changes when other tasks come.
    const Json::Value task = state()["tasks"][0];
    const TypeResInfoBig first = StaticDB::GetForgeTask(u16(task.asUInt()))->TaskReward[0];
    const auto patterns = [&] { return state()["patterns"][Json::ArrayIndex(first.id - 1)].asInt(); };
    const int before = patterns();
    // The task is marked as done but not claimed.
    game.player()["forgeTasks"]["done"][task.asString()] = true;
    now += 900;
    // The first request may pay the reward, and the second must not pay it again.
    for (int asked = 0; asked < 2; ++asked) {
        RequestAcForgeTaskInfo(0, 0);
        game.run(0.5f);
    }
    EXPECT_EQ(patterns(), before + first.amount);
}

TEST_F(GreatForge, ATaskThatTheTableNoLongerHasIsLeftOut) {
    constexpr int Gone = 250;
    enter();
    state()["tasks"][0] = Gone;
    tap(Screen, "#Task");
    const auto* list = dynamic_cast<D_ListBox*>(game.control("ForgeTaskFrame", "#ListBox"));
    ASSERT_TRUE(list);
    // The task without a row in the table is skipped, and the others are still listed.
    EXPECT_EQ(list->Count(), int(state()["tasks"].size()) - 1);
}

TEST_F(GreatForge, ItsEndPaysByLetter) {
    enter();
    openBuyers();
    // The sale leaves some currency, which the end of the event has to turn into a letter.
    tap(Buyers, SmithSells);
    const int letters = int(game.player()["letters"].size());
    pass(3600);  // the next event has begun
    EXPECT_EQ(int(game.player()["letters"].size()), letters + 1);
    EXPECT_EQ(marks(), 0);
}

// Feeds the client answers in which the bytes are as large as they can be, so that counts and
// indexes in them point far beyond the real data. There is no expectation in it: the client only
// has to get through.
TEST_F(GreatForge, CountsAndNumbersThatDoNotFitHarmNothing) {
    enter();
    openBuyers();
    for (u16 id : {6532, 6534, 6536, 6538, 6540, 6542, 6530}) {
        for (u8 result : {0, 255}) {
            sample::Message message(id, 1000);
            // The first four bytes stay as the message was made, and all others become 255.
            for (size_t at = 4; at < 1000; ++at) message.set<u8>(at, 255);
            // The place of the result differs between the messages, and 4 is used for those not
            // named. It is set last, after the filling, so that both 0 and 255 are tried.
            for (size_t at : {id == 6532 ? 54u : id == 6538 ? 497u : id == 6540 ? 24u : id == 6530 ? 37u : 4u})
                message.set<u8>(at, result);
            game.receive(message);
            game.run(0.2f);
        }
    }
    // Shows the hub page again with whatever the messages have left in the client's data.
    ActivityExForgeSubFrame::m_pThis->Server_RespAcForgeInfo(&ActivityExForgeSubFrame::m_pThis->GetForgeInfo());
    for (const char* button : {"#Task", "#Rank", "GiftBag", "#Store"}) {
        if (!ForgeMainFrame::m_pThis->IsShow()) break;
        // The click goes to the control itself, even when a screen opened before lies over it.
        game.control(Screen, button)->TriggerClick();
        game.run(0.5f);
    }
}
