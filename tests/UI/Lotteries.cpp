// The lotteries of the event hub: players can win what the screens show, and nothing is paid twice or for nothing.
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/Lottery/Player_SlotMachine.h"
#include "Classes/Logic/Event/Lottery/Player_WishingWell.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/RewardName.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/NetCenter/LuckMallHandler.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/Net/NetCenter/SmashEggHandler.h"
#include "Classes/Net/NetCenter/TreasureHandler.h"
#include "Classes/Net/NetCenter/WishTreeHandler.h"
#include "Classes/Net/NetCenter/WishingWellHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpRewardFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/WishingWellFrame.h"
#include "Classes/UI/Event/Lottery/WishingWellSelectFrame.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "sample/server/Activities.h"
#include "sample/server/EventCoins.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_ListBox.h"

using sample::Message;

namespace {

// The hub, the requests and the sample server's records share these activity numbers. They must
// fit into a byte, since open() and the hand-made messages pass them as u8.
enum { Turntable = 20, Eggs = 40, Treasures = 60, Stall = 70, Slots = 123, Well = 124, Tree = 127 };

// Each test gets a fresh game whose server clock reads the member now. Checks compare three sides:
// the server's record through client(), credit() and letters(), the client's own state, and the
// text and controls on the screen.
class Lotteries : public testing::Test {
  protected:
    static constexpr i64 Week = 7 * 86400;
    void SetUp() override {
        // The division drops the part of the week that has passed. With a clock at 1000000 it
        // gives 1, so now becomes 2 * 604800 + 1 = 1209601, one second into the next week. This
        // must read the server's clock before the next line replaces it.
        now = (game.server->now() / Week + 1) * Week + 1;  // all weekly events have just begun
        // The lambda reads the member at each call, so a test moves the server's time just by
        // adding to now. The client's time isn't touched by that; tests that need both also call
        // game.step().
        game.server->now = [this] { return now; };
        game.enterCity();
        change(client(), sample::Credit, 5000);
        game.run(0.3f);
    }
    sample::Client& client() { return *game.server->player(); }
    int credit() { return game.player()["credit"].asInt(); }
    int letters() { return int(game.player()["letters"].size()); }
    // Copies the first letter until the server finds no more room, so at least one letter must be
    // there already. Call it after whatever has to be won first, since prizes arrive as letters.
    void fillMail() {
        while (sample::hasLetterRoom(client())) game.player()["letters"].append(game.player()["letters"][0]);
        game.run(0.2f);
    }
    // Prizes are read from the newest letter on the server, not from the screen, so that a test
    // can compare the two. There must be a letter, else the index would be -1.
    std::string lastPrize() { return game.player()["letters"][letters() - 1]["goods"].asString(); }
    bool isShown(const char* screen) { return std::ranges::count(game.screens(), screen) > 0; }
    // Goes the player's way: shows the hub at the activity, waits until the page's button can be
    // touched, clicks it and waits for the event's own screen. A failed assertion in here leaves
    // just this helper; the calling test runs on.
    void open(int activity, const char* screen, bool isEndless = false) {
        ActivityExNewFrame::m_pThis->Show(2, activity, false);
        // Looks the button up anew at each call, because the page may not be shown yet. Null
        // stands for that, and the wait below tests for it before it touches the button.
        const auto button = [=]() -> D_Control* {
            ActivityExBaseSubFrame* page = ActivityExBaseSubFrame::Of(activity);
            return page->IsShow() ? page->GetControl("CanvasMain.ButtonGo") : nullptr;
        };
        ASSERT_TRUE(game.runUntil([=] { return button() && button()->IsTouchEnable(); }));
        // Tells the client an end of 0 for this activity. It has to come before the click, so that
        // the screen already opens with that end.
        if (isEndless) NC::Notify(EventEndTold, u8(activity), 0u);
        button()->TriggerClick();
        ASSERT_TRUE(game.runUntil([=, this] { return isShown(screen); }));
        game.run(0.2f);
    }
    void confirm() {
        ASSERT_TRUE(isShown("PayAlertFrame"));
        game.click("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    }
    // Declared before game and therefore destroyed after it, so the server's clock never reads a
    // member that is gone.
    i64 now = 0;
    Game game;
};

// Keeps the order of the rows and skips those without a reward, so an index into the result need
// not be the index of the row.
std::vector<std::string> rewardsOf(sample::Row parent) {
    std::vector<std::string> rewards;
    for (sample::Row row : parent)
        if (row->Attribute("Reward")) rewards.push_back(row->Attribute("Reward"));
    return rewards;
}

}  // namespace

TEST_F(Lotteries, AnEventWithoutAnEndStaysOpen) {
    // The type of the list comes from the first, spelled-out pair; the second is converted to it.
    for (const auto& [event, screen] : {std::pair(Stall, "LuckMallFrame"), {Treasures, "TreasureFrame"}}) {
        open(event, screen, true);
        // Three seconds give a screen that takes the end of 0 for a time long past the chance to
        // close itself.
        game.run(3);
        EXPECT_TRUE(isShown(screen));
        game.click(screen, "CloseBtn");  // the other button leads back to the hub, which would stay at this event
    }
}

// Else whoever renews it in time would have more starlight after each tree.
TEST_F(Lotteries, ATreeThatIsRenewedHasGrantedLessStarlightThanThatTakes) {
    // Compares averages from the activity's own table, so the test needs no luck and follows when
    // prices, ribbons or rewards change.
    sample::Row tree = sample::activity(Tree);
    const std::vector<int> ribbons = sample::numbersOf(tree, "Ribbons");
    // A shake grants one of the ribbons' wishes, each equally likely here. With 5 ribbons, a wish
    // for 50 starlight adds 50 / 5 = 10 to the hope.
    double hope = 0, gain = 0;  // hope: what a shake grants if all wishes for starlight hang there
    for (sample::Row group : tree)
        for (sample::Row wish : group)
            for (const sample::Goods& one : sample::goods(wish->Attribute("Reward")))
                if (one.kind == GoodsKind::Credit) hope += one.amount / double(ribbons.size());
    // Checks the sum after each shake and not just at the end, as the player may renew the tree at
    // any point. With a hope of 10 and prices of 0, 5 and 20 the gain runs 10, 15, 5, so the
    // renewal would have to cost more than 15.
    for (const int price : sample::numbersOf(tree, "Prices")) {
        gain += hope - price;
        EXPECT_LT(gain, sample::number(tree, "Renewal")) << "after the shake for " << price;
    }

    constexpr u8 Wish = 4;  // each group has one
    std::vector<WishTreeWish> wishes;
    // Each ribbon asks for the same wish of its own group, so ribbons that share a group ask for
    // one wish twice.
    for (const int group : ribbons) wishes.push_back({u8(group), Wish, 0, 0});
    RequestWishTreeSelect(Tree, wishes);
    game.run(0.3f);
    // Even the first ribbon must stay bare, though the repetition comes later in the list: the
    // selection is refused as a whole. A missing entry reads as 0 as well.
    EXPECT_FALSE(sample::stateOfActivity(client(), Tree)["ribbons"][0]["wish"].asInt()) << "each wish hangs there once";
}

TEST_F(Lotteries, AnEggCostsWhatIsShownAndHoldsWhatTheListNames) {
    open(Eggs, "SmashEggFrame");
    EXPECT_FALSE(isShown("ActivityExNewFrame")) << "its screen takes the hub's place";
    // Price and coins are taken from the screen, so the loop below proves that what the player
    // reads is what he pays.
    const int price = std::stoi(game.text("SmashEggFrame", "CanvasCoin.Num_2"));
    const auto coins = [this] { return std::stoi(game.text("SmashEggFrame", "CanvasCoin.Num_1")); };
    // Smashes as long as the coins suffice. With 25 coins at a price of 10 it runs at 25 and at 15
    // and ends with 5, which is the state the last click below needs.
    for (int left = coins(); left >= price; left -= price) {
        const int before = letters();
        // The egg can't be touched while the previous smash is still being shown; a click before
        // that would do nothing and the counts would be off.
        ASSERT_TRUE(
            game.runUntil([this] { return game.control("SmashEggFrame", "FormCanvas.EggCanvas_2")->IsTouchEnable(); }));
        game.click("SmashEggFrame", "FormCanvas.EggCanvas_2");
        EXPECT_EQ(coins(), left - price);
        EXPECT_EQ(letters(), before + 1);
    }
    const int before = letters();
    ASSERT_TRUE(
        game.runUntil([this] { return game.control("SmashEggFrame", "FormCanvas.EggCanvas_2")->IsTouchEnable(); }));
    // Empties the record of sent messages, in which the smashes above have left their requests.
    // What is counted after the click is then from that click alone.
    game.sent();
    game.click("SmashEggFrame", "FormCanvas.EggCanvas_2");
    EXPECT_FALSE(std::ranges::count(game.sent(), 6080)) << "too few coins";
    EXPECT_EQ(letters(), before);
}

TEST_F(Lotteries, AFullMailboxTakesNothingAndTheEggsWorkOn) {
    open(Eggs, "SmashEggFrame");
    // The mailbox is filled after the screen has opened and before the counts are taken, so coins
    // and letters are compared with the state right before the click.
    fillMail();
    const int coins = sample::eventCoins(client()), full = letters();
    game.click("SmashEggFrame", "FormCanvas.EggCanvas_1");
    EXPECT_EQ(sample::eventCoins(client()), coins);
    EXPECT_TRUE(game.control("SmashEggFrame", "FormCanvas.EggCanvas_1")->IsTouchEnable());
    EXPECT_EQ(letters(), full);
}

TEST_F(Lotteries, ASmashWhoseAnswerIsLostCountsOnceAndTheEggsWorkOn) {
    open(Eggs, "SmashEggFrame");
    const int coins = sample::eventCoins(client()), price = sample::number(sample::activity(Eggs), "Price");
    // Must be set before the click, as it swallows the first answer to this request. If the smash
    // counted twice, the last check would find the coins down by two prices instead of one.
    loseFirstAnswer(game, 6080);
    game.click("SmashEggFrame", "FormCanvas.EggCanvas_1");
    outlastSilence(game);
    // The expected name comes from the letter on the server, so the message on the screen has to
    // name the prize that was really sent.
    const std::string prize = GetRewardName(sample::goods(lastPrize().c_str()).at(0));
    EXPECT_TRUE(game.runUntil([&] {
        return game.text("MsgInfoFrame", "MsgInfoCanvas2.Label").find(prize) != std::string::npos;
    })) << "he reads what he has won";
    EXPECT_TRUE(
        game.runUntil([this] { return game.control("SmashEggFrame", "FormCanvas.EggCanvas_2")->IsTouchEnable(); }));
    EXPECT_EQ(sample::eventCoins(client()), coins - price);
}

// He leaves before the answer comes, or while the egg breaks.
TEST_F(Lotteries, WhoLeavesASmashedEggReadsAtOnceWhatWasInIt) {
    // Gives an empty text while the message is absent or hidden, since a hidden label may still
    // hold its last words.
    const auto toast = [this] {
        const D_Control* shown = game.control("MsgInfoFrame", "MsgInfoCanvas2");
        return shown && shown->isVisible() ? game.text("MsgInfoFrame", "MsgInfoCanvas2.Label") : "";
    };
    // With 1 the answer is still under way when he goes back; with 0 it has come, and he leaves
    // while the egg breaks.
    for (const double late : {1., 0.}) {
        open(Eggs, "SmashEggFrame");
        sample::SlowLine::seconds = late;
        game.click("SmashEggFrame", "FormCanvas.EggCanvas_1");
        game.click("SmashEggFrame", "BackBtn");
        const std::string prize = GetRewardName(sample::goods(lastPrize().c_str()).at(0));
        EXPECT_TRUE(game.runUntil([&] { return toast().find(prize) != std::string::npos; })) << late;
        // The delay isn't part of the fixture and would outlive this round, so it is set back
        // before the next screen opens. The three seconds after it let the message vanish, else
        // the next round could find the old one.
        sample::SlowLine::seconds = 0;
        game.run(3);
    }
    // Opening the screen again must not announce a prize that has been told already.
    open(Eggs, "SmashEggFrame");
    EXPECT_EQ(toast(), "");
}

TEST_F(Lotteries, TheCoinsOfALostSmashAreShown) {
    open(Eggs, "SmashEggFrame");
    const int coins = sample::eventCoins(client());
    // Unlike a lost first answer, this one never reaches the client, so it can't know that its
    // coins have gone down. The server has taken them, as the next check shows, and the reopened
    // screen must show the server's number.
    loseForGood(game, 6080, [this] { game.click("SmashEggFrame", "FormCanvas.EggCanvas_1"); });
    EXPECT_LT(sample::eventCoins(client()), coins);
    open(Eggs, "SmashEggFrame");
    EXPECT_EQ(game.text("SmashEggFrame", "CanvasCoin.Num_1"), std::to_string(sample::eventCoins(client())));
    EXPECT_TRUE(game.control("SmashEggFrame", "FormCanvas.EggCanvas_1")->IsTouchEnable());
}

TEST_F(Lotteries, AFreeDigWhoseAnswerWasLostIsGone) {
    open(Treasures, "TreasureFrame");
    // The server has granted the dig, but the client never hears of it. The button may be hidden
    // only because the reopened screen asks the server anew.
    loseForGood(game, 6092, [this] { game.click("TreasureFrame", "FormCanvas.Canvas_X1.BtnFree"); });
    open(Treasures, "TreasureFrame");
    EXPECT_FALSE(game.control("TreasureFrame", "FormCanvas.Canvas_X1.BtnFree")->isVisible());
}

TEST_F(Lotteries, TheTreeClosesWithItsEventAndWithTheQuestionAboveIt) {
    open(Tree, "WishTreeFrame");
    AlertSimpleFrame::m_pThis->Show(68, 42790, [] {});
    ASSERT_TRUE(isShown("AlertSimpleFrame"));
    // SetUp starts one second into a week, so a full week later this event is over and the next
    // has run for a second. Both clocks must move: now is the server's, step() advances the
    // client's.
    now += Week;
    game.step(float(Week));
    EXPECT_TRUE(game.runUntil([this] { return !isShown("WishTreeFrame"); }));
    EXPECT_FALSE(isShown("AlertSimpleFrame")) << "its screen would come back below the question";
}

TEST_F(Lotteries, TenDigsCostWhatTheyShowAndOneIsFreeNowAndThen) {
    open(Treasures, "TreasureFrame");
    int before = credit(), mail = letters();
    game.click("TreasureFrame", "FormCanvas.Canvas_X1.BtnFree");
    EXPECT_EQ(credit(), before);
    EXPECT_EQ(letters(), mail + 1);
    ASSERT_TRUE(game.runUntil([this] { return isShown("GetRewardFrame"); }));
    game.run(3);
    game.click("GetRewardFrame", "CanvasFrame.ShopExitCa.ExitBtn");
    ASSERT_TRUE(game.runUntil([this] { return isShown("TreasureFrame"); }));
    EXPECT_FALSE(game.control("TreasureFrame", "FormCanvas.Canvas_X1.BtnFree")->isVisible());
    // The price is read before the click and covers all ten digs. They arrive together in one
    // letter, which is why the mail grows by just one more.
    const int price = std::stoi(game.text("TreasureFrame", "FormCanvas.Canvas_X10.Btn.LabelNum"));
    game.click("TreasureFrame", "FormCanvas.Canvas_X10.Btn");
    confirm();
    EXPECT_EQ(credit(), before - price);
    EXPECT_EQ(letters(), mail + 2);
    // Only the server's clock moves, so the client's button may not know of a new free dig. The
    // requests therefore go out directly, and the server itself has to tell when the next one is
    // due.
    now += 600;
    RequestAcTreasureBegin(Treasures, 0);
    game.run(0.3f);
    EXPECT_EQ(letters(), mail + 3) << "ten minutes later";
    RequestAcTreasureBegin(Treasures, 0);
    game.run(0.3f);
    EXPECT_EQ(letters(), mail + 3) << "not twice";
}

TEST_F(Lotteries, TheLightStopsWhereThePrizesAre) {
    client().player()["items"]["2028"] = 10;
    open(Turntable, "TruntableFrame");
    // The turntable is shown along with the hub, whereas the eggs take its place.
    EXPECT_TRUE(isShown("ActivityExNewFrame"));
    const int coins = sample::eventCoins(client()), mail = letters();
    game.click("TruntableFrame", "FormCanvas.Go_1");
    // The button stays locked while the light runs. Its release is also the sign that the cells
    // below can be examined.
    EXPECT_FALSE(game.control("TruntableFrame", "FormCanvas.Go_1")->IsTouchEnable());
    ASSERT_TRUE(game.runUntil([this] { return game.control("TruntableFrame", "FormCanvas.Go_1")->IsTouchEnable(); }));
    EXPECT_EQ(sample::eventCoins(client()), coins - 10);
    ASSERT_EQ(letters(), mail + 1);
    const std::vector<std::string> prizes = rewardsOf(sample::activity(Turntable));
    int lit = 0;
    // A cell where the light has stopped is known by the action running on its selection mark.
    // Several may be lit, so the check asks for at least one and not for an exact number.
    for (size_t cell = 1; cell <= 20; ++cell) {
        const std::string path = "FormCanvas.Item_" + std::to_string(cell);
        if (!game.control("TruntableFrame", path + ".A.Sel")->runningActions()) continue;
        ++lit;
    }
    EXPECT_GE(lit, 1);
}

// The server names cells that the turntable lacks, and more chests than the screen has.
TEST_F(Lotteries, HitsBesideTheTurntableHarmNothing) {
    open(Turntable, "TruntableFrame");
    // The cells are numbered from 1 to 20. Of the four numbers sent, 0 and 21 lie just outside at
    // either end, while 200 and 255 lie far beyond. The button must still be released afterwards,
    // so the run has to end in spite of them.
    Message answer(6060, 244);
    answer.set<u8>(6, Turntable).set<u8>(144, 200).set<u8>(145, 0).set<u8>(146, 21).set<u8>(147, 255);
    game.receive(answer.set<u16>(4, 9999));
    EXPECT_TRUE(game.runUntil([this] { return game.control("TruntableFrame", "FormCanvas.Go_1")->IsTouchEnable(); }));
    Message chests(6056, 98);
    game.receive(chests.set<u8>(17, 255));
    EXPECT_TRUE(isShown("TruntableFrame"));
}

TEST_F(Lotteries, APullTakesOneCoinAndBagsFillWithPoints) {
    open(Slots, "SlotMachineFrame");
    // Points to the client's own record, which the answers update, so each later look through it
    // sees the state after the latest click.
    const auto* machine = Player_SlotMachine::m_pThis->GetSlotMachineInfo();
    ASSERT_TRUE(machine);
    const int coins = machine->coins, mail = letters();
    game.click("SlotMachineFrame", "FormCanvas.MainCanvas.GoBtn");
    EXPECT_EQ(machine->coins, coins) << "the first is free";
    // Removes the mark on the server alone, which makes a free pull due again. The client still
    // expects to pay, so its coins stay right only if it follows the server's answer.
    client().player()["slots"].removeMember("free");
    game.click("SlotMachineFrame", "FormCanvas.MainCanvas.GoBtn");
    EXPECT_EQ(machine->coins, coins) << "so is another hour's, though he hasn't heard of it";
    for (int pull = 1; pull <= coins; ++pull) {
        game.click("SlotMachineFrame", "FormCanvas.MainCanvas.GoBtn");
        EXPECT_EQ(machine->coins, coins - pull);
    }
    // Two free pulls and one for each coin bring a letter apiece: with 3 coins that makes 5.
    EXPECT_EQ(letters(), mail + 2 + coins);
    ASSERT_GE(machine->rewards, 1);
    // One click opens whatever bags have been filled, so the count falls to 0 and not just by one.
    game.click("SlotMachineFrame", "FormCanvas.MainCanvas.BottomCanvas.BagImg");
    EXPECT_TRUE(isShown("GetRewardFrame"));
    EXPECT_EQ(machine->rewards, 0);
}

TEST_F(Lotteries, WithAFullMailboxTheServerRefusesAPaidPull) {
    open(Slots, "SlotMachineFrame");
    // Has to come before the mailbox is filled, as it needs room for its own letter. After it the
    // next pull costs a coin.
    game.click("SlotMachineFrame", "FormCanvas.MainCanvas.GoBtn");  // the free one
    fillMail();
    const int coins = Player_SlotMachine::m_pThis->GetSlotMachineInfo()->coins;
    game.sent();
    game.click("SlotMachineFrame", "FormCanvas.MainCanvas.GoBtn");
    // The request must go out here: the client leaves the decision to the server and may not take
    // the coin until the answer comes.
    EXPECT_TRUE(std::ranges::count(game.sent(), 3854));
    EXPECT_EQ(Player_SlotMachine::m_pThis->GetSlotMachineInfo()->coins, coins);
}

TEST_F(Lotteries, TheHubMarksAFreePullBeforeAnybodyLooks) {
    // Opens the hub at another event, so the slot machine's page isn't looked at. Its entry may
    // arrive later, hence the test for null.
    ActivityExNewFrame::m_pThis->Show(2, Eggs, false);
    EXPECT_TRUE(game.runUntil([] {
        const AC_Outline_Info* machine = ActivityExNewFrame::m_pThis->GetOutlineInfo(Slots);
        return machine && !machine->isSeen;
    }));
}

TEST_F(Lotteries, CoinsForTheMachineCostWhatTheDialogSays) {
    open(Slots, "SlotMachineFrame");
    const auto* machine = Player_SlotMachine::m_pThis->GetSlotMachineInfo();
    const int coins = machine->coins, before = credit();
    game.click("SlotMachineFrame", "FormCanvas.MainCanvas.BuyBtn");
    ASSERT_TRUE(isShown("BuyCoinsFrame"));
    // The dialog starts at one coin and this button adds ten, which makes 11. The price next to it
    // is for the whole number and is read after the click for that reason.
    game.click("BuyCoinsFrame", "PopFrame.CanvasMain.OptCanvas.MaxBtn");
    const int count = std::stoi(game.text("BuyCoinsFrame", "PopFrame.CanvasMain.OptCanvas.NumLabel"));
    const int price = std::stoi(game.text("BuyCoinsFrame", "PopFrame.BuyBtn.Canvas.Label"));
    EXPECT_EQ(count, 11) << "ten more";
    game.click("BuyCoinsFrame", "PopFrame.BuyBtn");
    confirm();
    EXPECT_EQ(credit(), before - price);
    EXPECT_EQ(machine->coins, coins + count);
    // The second purchase is broken off at the payment question. That must close the question
    // alone and leave the dialog for the number open.
    game.click("SlotMachineFrame", "FormCanvas.MainCanvas.BuyBtn");
    game.click("BuyCoinsFrame", "PopFrame.BuyBtn");
    game.click("PayAlertFrame", "CloseCanvas");
    EXPECT_TRUE(isShown("BuyCoinsFrame")) << "the player may want fewer";
}

TEST_F(Lotteries, AWishRipensInTheBoxAndIsTaken) {
    open(Well, "WishingWellFrame");
    const auto* well = my<Player_WishingWell>();
    const int wishes = well->GetCanWishingNum(), pennies = sample::countOfItem(client(), 42);
    const u16 mark = well->GetTheme().leading[0];
    // Waits until the items are on show again, since the previous wish hides them while it is
    // being granted. This makes the lambda fit for calls in a row.
    const auto wish = [&] {
        ASSERT_TRUE(
            game.runUntil([this] { return game.control("WishingWellFrame", "CanvasMain.AllCanvas")->isVisible(); }));
        game.click("WishingWellFrame", "CanvasMain.AllCanvas.Item_1");
        game.click("WishingWellFrame", "CanvasPopWishing.WishingBtn");
    };
    wish();
    EXPECT_EQ(well->GetCanWishingNum(), wishes - 1);
    EXPECT_EQ(sample::countOfItem(client(), 42), pennies) << "the first is free";
    wish();
    // The label was written before the second wish was paid, so it still shows the old number:
    // with 5 pennies it reads 5/1, while 4 are left.
    EXPECT_EQ(game.text("WishingWellFrame", "CanvasPopWishing.WishingBtn.Canvas.NumLabel"),
              std::to_string(pennies) + "/1");
    EXPECT_EQ(sample::countOfItem(client(), 42), pennies - 1);
    ASSERT_EQ(well->GetTheme().boxCount, 1);
    // A copy, because the box is emptied below and the id and count are needed after that.
    const WishingWellReward ripe = well->GetTheme().box[0];
    EXPECT_FALSE(well->IsWishingRewardsCanGet());
    // Moves both clocks by two minutes and a second, so that the server holds the gift for ripe
    // and the client notices it too.
    now += 121;
    game.step(121);
    ASSERT_TRUE(game.runUntil([=] { return well->IsWishingRewardsCanGet(); }));
    EXPECT_FALSE(my<Player_WishingWell>()->MyRequestWishing(mark)) << "the box comes first";
    ASSERT_TRUE(game.runUntil([this] { return isShown("AlertSimpleItemFrame"); }));
    const int held = sample::countOfItem(client(), ripe.id);
    game.click("AlertSimpleItemFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    EXPECT_EQ(sample::countOfItem(client(), ripe.id), held + ripe.count);
    EXPECT_EQ(well->GetTheme().boxCount, 0);
}

TEST_F(Lotteries, RunesThatCanBeWishedForAreDescribedLikeOtherItems) {
    WishingWellSelectFrame::m_pThis->Show(true);
    game.run(0.3f);
    const D_Control* strength = game.control("WishingWellSelectFrame", "InfoCanvas.PosyCanvas");
    const auto* list = dynamic_cast<D_ListBox*>(game.control("WishingWellSelectFrame", "ListBoxItem"));
    ASSERT_TRUE(strength && list);
    for (int row = 0; row < list->Count(); ++row)
        for (int n = 1; n <= 4; ++n) {
            auto* cell = dynamic_cast<D_Canvas*>(list->Data(row)->GetControl("CanvasCell" + std::to_string(n)));
            // The last row may have fewer than four items; its spare cells are hidden and have
            // nothing to describe.
            if (!cell || !cell->isVisible()) continue;
            cell->TriggerClick();
            EXPECT_FALSE(strength->isVisible()) << "only pieces of equipment show it in the description's place";
            EXPECT_NE(game.text("WishingWellSelectFrame", "InfoCanvas.MinuteLabel"), "");
        }
}

TEST_F(Lotteries, ARefusedBoxIsToldAnew) {
    open(Well, "WishingWellFrame");
    // Put straight into the server's record, which sends nothing. The client learns of the gift
    // when the screen is opened again below. It has no time to ripen, so it can be taken at once.
    Json::Value& one = client().player()["well"]["box"].append(Json::objectValue);
    one["type"] = 1;
    one["id"] = 112;
    one["count"] = 3;
    // Replaces the server's handler, so each attempt to empty the box is refused.
    game.server->answer(3604,
                        [](sample::Client& client, const Message&) { client.send(Message(3605, 5).set<u8>(4, 1)); });
    WishingWellFrame::m_pThis->Close(false);
    open(Well, "WishingWellFrame");
    auto* well = my<Player_WishingWell>();
    ASSERT_TRUE(game.runUntil([=] { return well->IsWishingRewardsCanGet(); }));
    // The request is accepted by the client and refused by the server. The gift must then be on
    // offer once more, or the player would lose sight of it although the server still keeps it.
    EXPECT_TRUE(well->MyRequestWishingWellRewards());
    EXPECT_TRUE(game.runUntil([=] { return well->IsWishingRewardsCanGet(); })) << "nothing was lost";
}

TEST_F(Lotteries, WhoLeavesHisGiftsInTheBoxIsntAskedAgain) {
    Json::Value& one = client().player()["well"]["box"].append(Json::objectValue);
    one["type"] = 1;
    one["id"] = 112;
    one["count"] = 3;
    open(Well, "WishingWellFrame");
    ASSERT_TRUE(game.runUntil([this] { return isShown("AlertSimpleItemFrame"); }));
    game.run(0.5f);
    // Closes the question without accepting. The half second afterwards gives the screen time to
    // ask again, which it must not do.
    game.click("AlertSimpleItemFrame", "CanvasBaseMain.ButtonClose");
    game.run(0.5f);
    EXPECT_FALSE(isShown("AlertSimpleItemFrame"));
    EXPECT_TRUE(isShown("WishingWellFrame"));
}

TEST_F(Lotteries, WhatHappenedWhileTheLineWasSilentIsShown) {
    open(Slots, "SlotMachineFrame");
    // Changed on the server without a message, as if it had happened while the connection was
    // down. The open screen has to fetch its state when the session resumes; the tree and the
    // stall below are tried in the same way.
    client().player()["slots"]["coins"] = 77;
    NC::Notify(SessionResumed);
    EXPECT_TRUE(
        game.runUntil([this] { return game.text("SlotMachineFrame", "FormCanvas.MainCanvas.NumCanvas.Num") == "77"; }));
    game.click("SlotMachineFrame", "CloseBtn");
    open(Tree, "WishTreeFrame");
    const auto hangs = [this] { return game.control("WishTreeFrame", "FormCanvas.Tree.Item_1.Item")->isVisible(); };
    // Shows that the ribbon was bare before, so what appears below can only come from the resumed
    // session.
    EXPECT_FALSE(hangs());
    sample::stateOfActivity(client(), Tree)["ribbons"][0]["wish"] = 1;
    NC::Notify(SessionResumed);
    EXPECT_TRUE(game.runUntil(hangs));
    game.click("WishTreeFrame", "CloseBtn");
    open(Stall, "LuckMallFrame");
    sample::stateOfActivity(client(), Stall)["shelf"][0]["bought"] = true;
    NC::Notify(SessionResumed);
    EXPECT_TRUE(game.runUntil(
        [this] { return game.control("LuckMallFrame", "FormCanvas.LeftCanvas.Item_1.ImgOk")->isVisible(); }));
}

TEST_F(Lotteries, TheStallAsksBeforeItSellsWhatIsNoItem) {
    constexpr u16 Buys = 6102;
    constexpr u8 Money = 1, ForCredit = 1;
    open(Stall, "LuckMallFrame");
    Message info(6099, 544);
    // Fills the first place of the shelf with goods of a kind that isn't an item, whatever the
    // server would have drawn. It must be received after the screen has opened, else the stall's
    // own answer would replace it.
    info.set<u32>(4, 1000).set<u8>(24, Stall).set<u8>(28, 1).set<u16>(416, 500).set<u16>(420, 3);
    game.receive(info.set<u8>(422, Money).set<u32>(424, 10).set<u8>(428, ForCredit));
    game.run(0.3f);
    game.sent();
    game.click("LuckMallFrame", "FormCanvas.LeftCanvas.Item_1.Item");
    ASSERT_TRUE(isShown("AlertSimpRewardFrame"));
    EXPECT_EQ(std::ranges::count(game.sent(), Buys), 0);
    // Only the answer to the question may send the purchase, and exactly one.
    AlertSimpRewardFrame::m_pThis->GetControl("CanvasBaseMain.CanvasButtons.ButtonIcon")->TriggerClick();
    game.run(0.3f);
    EXPECT_EQ(std::ranges::count(game.sent(), Buys), 1);
}

TEST_F(Lotteries, TheStallsClockDoesntLeapAndItStaysOpenWhenItsEventIsOver) {
    constexpr u8 Over = 1;
    constexpr u16 DrawsGoods = 6100;
    constexpr u32 Soon = 600;
    open(Stall, "LuckMallFrame");
    // Hands the client a refresh answer and returns the time it shows then. The stall's own clock
    // is kept under the negated activity number, apart from the event's end.
    const auto told = [this](u32 freeIn, u8 result = 0) {
        sample::Filled<MSG_RESP_AC_LUCKMALLL_REFRESH> answer({.activity = Stall, .result = result});
        answer->freeIn = freeIn;
        game.receive(answer);
        game.run(0.1f);
        return ActivityExNewFrame::m_pThis->GetAcTime(-Stall);
    };
    EXPECT_GT(told(Soon), Soon - 2);
    // With about 600 seconds left, being told 602 is a small difference and must not push the
    // clock up. The 609 after it is far enough off to be taken over.
    EXPECT_LE(told(Soon + 2), Soon);
    EXPECT_GT(told(Soon + 9), Soon + 5);
    // Without a handler the server stays silent, so the button remains locked until told() brings
    // an answer by hand. That answer says the event is over, and it must free the button all the
    // same without closing the stall.
    game.server->answer(DrawsGoods, nullptr);
    LuckMallFrame::m_pThis->DoRequestAcLuckMallReflash();
    const D_Control* button = game.control("LuckMallFrame", "FormCanvas.LeftCanvas.Btn");
    ASSERT_FALSE(button->IsTouchEnable());
    told(0, Over);
    EXPECT_TRUE(isShown("LuckMallFrame"));
    EXPECT_TRUE(button->IsTouchEnable());
}

TEST_F(Lotteries, AGiftOfImpossibleNumberEndsItsStep) {
    open(Well, "WishingWellFrame");
    // Comes without a wish having been made. The list of items must be visible afterwards, because
    // the next wish can't start before that.
    Message answer(3603, 17);
    game.receive(answer.set<u32>(4, 112).set<u8>(8, 1).set<u8>(9, 1).set<u8>(10, 200).set<u8>(11, 1).set<u32>(12, 60));
    game.run(0.5f);
    EXPECT_TRUE(game.control("WishingWellFrame", "CanvasMain.AllCanvas")->isVisible());
}

TEST_F(Lotteries, TheTreeGrantsWhatHangsOnIt) {
    open(Tree, "WishTreeFrame");
    game.sent();
    game.click("WishTreeFrame", "FormCanvas.GetBtn_Free");
    EXPECT_FALSE(std::ranges::count(game.sent(), 6156)) << "nothing hangs there yet";
    game.click("WishTreeFrame", "FormCanvas.Tree.Item_1");
    ASSERT_TRUE(isShown("WishTreeRewardFrame"));
    const auto* list = dynamic_cast<D_ListBox*>(game.control("WishTreeRewardFrame", "MainCanvas.ListBoxItem"));
    ASSERT_TRUE(list);
    for (int row = 0; row < list->Count(); ++row)
        for (int n = 1; n <= 2; ++n) {
            auto* cell = dynamic_cast<D_Canvas*>(list->Data(row)->GetControl("CanvasCell" + std::to_string(n)));
            // Passes over cells that are marked already, since a further click could take the mark
            // away.
            if (cell && cell->isVisible() && !cell->GetControl("Item.SelImg")->isVisible()) cell->TriggerClick();
        }
    game.run(0.2f);
    game.click("WishTreeRewardFrame", "MainCanvas.Btn");
    ASSERT_TRUE(AlertFrame::m_pThis->IsShow());
    game.click("AlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_TRUE(game.runUntil([this] { return !isShown("WishTreeRewardFrame"); }));

    const std::vector<int> prices = sample::numbersOf(sample::activity(Tree), "Prices");
    const int ribbons = int(sample::numbersOf(sample::activity(Tree), "Ribbons").size()), mail = letters();
    int before = credit();
    for (int shake = 0; shake < ribbons; ++shake) {
        // Asks the server directly rather than through the button, so the loop doesn't depend on
        // how long the tree sways.
        RequestWishTreeGet(Tree);
        game.run(0.2f);
        EXPECT_EQ(letters(), mail + shake + 1);
        EXPECT_EQ(credit(), before - prices[size_t(shake)]);
        // Taken anew after each shake, so that each price is checked by itself and a wrong one
        // doesn't spoil the checks that follow.
        before = credit();
        if (shake) continue;
        game.run(1.5f);  // the tree sways
        int grey = 0;
        // Adds up the yes and no answers as 1 and 0. Only the first shake is looked at, when
        // exactly one wish is gone.
        for (int n = 1; n <= ribbons; ++n)
            grey += game.control("WishTreeFrame", FormatText("FormCanvas.Tree.Item_%d.Item.ImageIcon", {n}))->IsGray();
        EXPECT_EQ(grey, 1) << "what was granted";
    }
    // One shake more than there are ribbons: with nothing left to grant, no letter may come.
    RequestWishTreeGet(Tree);
    game.run(0.2f);
    EXPECT_EQ(letters(), mail + ribbons) << "none is left";
}
