// The gift bags, and the store behind them.
#include <filesystem>

#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Payment/Player_Fund.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Net/NetCenter/FundHandler.h"
#include "Classes/Net/NetCenter/GiftTaskHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/WebPictures.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Payment/GiftPage.h"
#include "Classes/UI/Payment/GiftVideoPage.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PriceText.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "desktop/PhoneStore.h"
#include "desktop/TextFile.h"
#include "engine/Files.h"
#include "sample/server/Goods.h"
#include "tests/support/Line.h"
#include "tests/support/Package.h"
#include "uitoolkit/D_Control.h"

namespace {

// Each test gets its own game with its server. Tests act through the client's singletons and then
// compare them with game.player(), the server's record of the player, so a mistake on either side
// shows up.
class GiftBag : public testing::Test {
  protected:
    // 480,012 hours are 20,000 whole days plus 12 hours. The clock returns a constant, so it
    // stands still during a test and no daily limit is renewed halfway through.
    void SetUp() override {
        game.server->now = [] { return i64(3600) * 480'012; };  // noon, or events would bring letters on the hour
        // The balances are high enough that purchases don't fail for lack of means, and the 500
        // places keep bought goods in the bag instead of in letters.
        game.player()["diamonds"] = game.player()["credit"] = 100000;
        game.player()["bagPlaces"] = 500;
        game.enterCity();
    }
    // Waits for the complete gift info before showing the bag, then gives the page half a second
    // to appear. The ASSERT leaves only this helper when it fails, not the test that called it.
    void open(int tab = 0) {
        my<Player_GiftTask>()->DoRequestGiftTaskInfo(0);
        ASSERT_TRUE(game.runUntil([] { return my<Player_GiftTask>()->IsGiftInfoComplete(); }));
        GiftBagFrame::m_pThis->Show(tab);
        game.run(0.5f);
    }
    // Finishes a purchase whether or not it raised a question: the button is pressed only if the
    // alert is up. Returning to the main screen closes what is left, so the next ClickGift starts
    // from the same state.
    void confirm() {
        if (PayAlertFrame::m_pThis.Shown())
            game.control("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas")->TriggerClick();
        game.run(0.5f);
        FrameManager::m_pThis->PopToMain();
        game.run(0.2f);
    }
    // Items are counted in the client's bag, while the other kinds are read from the server's
    // record by name. Such a kind must be in the table, because the result of the search is
    // dereferenced without a check.
    i64 held(const TypeResInfoBig& thing) {
        constexpr std::pair<int, const char*> Resources[] = {
            {1, "money"}, {2, "crystal"}, {7, "redEssence"}, {8, "blueEssence"}, {10, "credit"}};
        if (thing.kind == GoodsKind::Item) return CItemMgr::m_pThis->GetItemNumByID(thing.id);
        return game.player()[std::ranges::find(Resources, int(thing.kind), &std::pair<int, const char*>::first)->second]
            .asInt64();
    }
    Game game;
};

TEST_F(GiftBag, ItsPagesNeverLieOverEachOther) {
    my<Player_GiftTask>()->DoRequestGiftTaskInfo(0);
    ASSERT_TRUE(game.runUntil([] { return my<Player_GiftTask>()->IsGiftInfoComplete(); }));
    const auto countShown = [] {
        // A page registered under several tabs would be counted once per tab, so pages are
        // gathered in a set by pointer.
        std::set<GiftPage*> shown;  // some have several tabs
        for (const auto& [tab, page] : GiftPage::All())
            if (page()->IsShown()) shown.insert(page());
        return shown.size();
    };
    // Right after Show there may be no page yet, but never two. Half a second later there must be
    // exactly one.
    GiftBagFrame::m_pThis->Show(0);
    EXPECT_LE(countShown(), 1u) << "its tabs are there with the next frame";
    game.run(0.5f);
    EXPECT_EQ(countShown(), 1u);
}

TEST_F(GiftBag, EachGiftCostsAndGivesWhatItShows) {
    open();
    int sold = 0;
    // Iterates over a copy, because the purchases below can bring new gift info, and a rebuilt
    // list would invalidate the references held by both loops.
    for (const T_GetGiftTaskCommentInfo& offer : std::vector(my<Player_GiftTask>()->GetGiftTaskComments()))
        for (const auto& gift : offer.gifts) {
            const int kind = KindOf(gift.mark);
            // Credit gifts count as sold even though their price in diamonds may be zero. Free
            // gifts and bundles are skipped.
            const bool isSold = gift.diamonds > 0 || kind == Gift_Credit;
            if (!isSold || gift.isBundle) continue;
            SCOPED_TRACE(gift.Name());
            std::map<std::pair<int, int>, i64> gained;
            // Starts each sum at minus what is held now, so that adding the holding after the
            // purchase leaves the gain. With 5 held and a reward of 3, it is -5 + 8 = 3.
            for (const TypeResInfoBig& reward : gift.Rewards()) gained[{reward.kind, reward.id}] = -held(reward);
            const int diamonds = game.player()["diamonds"].asInt(), credit = game.player()["credit"].asInt();
            ClickGift(gift.task);
            confirm();
            // A gift paid in credit must leave the diamonds untouched.
            EXPECT_EQ(diamonds - game.player()["diamonds"].asInt(), kind == Gift_Credit ? 0 : int(gift.diamonds));
            for (const TypeResInfoBig& reward : gift.Rewards()) {
                const i64 paid =
                    reward.kind == 10 && kind == Gift_Credit ? credit - game.player()["credit"].asInt() : 0;
                const i64 before = gained[{reward.kind, reward.id}];
                EXPECT_EQ(before + held(reward) + paid, reward.amount) << reward.kind << "," << reward.id;
            }
            ++sold;
        }
    // Without a lower limit the test would also pass if the filter above skipped every gift.
    EXPECT_GE(sold, 10);
}

TEST_F(GiftBag, MarksATabWhileSomethingInItWaits) {
    const auto isMarked = [] { return bool(my<Player_GiftTask>()->GetGiftTaskComment(Mark_Week)->offer.isHot); };
    constexpr int WeekCard = 101;
    open();
    EXPECT_FALSE(isMarked());
    // The purchase leaves the card's reward waiting, which lights the mark. Taking the reward must
    // put it out again.
    ClickGift(WeekCard);
    confirm();
    EXPECT_TRUE(isMarked());
    RequestGainGiftTaskReward(WeekCard);
    game.run(0.5f);
    EXPECT_FALSE(isMarked());
}

TEST_F(GiftBag, IsAskedForAgainWhenItsAnswerWasLost) {
    Player_GiftTask* gifts = my<Player_GiftTask>();
    // With no answer set for message 1938, the request goes out and nothing comes back, as if the
    // line had lost it. The sample answer is put back before the second try.
    game.server->answer(1938, nullptr);
    gifts->DoRequestGiftTaskInfo(0);
    game.run(0.5f);
    EXPECT_FALSE(gifts->IsGiftInfoComplete());
    game.server->answer(1938, sample::answers().at(1938));
    gifts->DoRequestGiftTaskInfo(0);
    open();  // the screen asks once more, so two answers come
    std::set<int> marks;
    for (const T_GetGiftTaskCommentInfo& offer : gifts->GetGiftTaskComments()) {
        // insert reports false for a mark that is already in the set, so this fails if a second
        // answer is appended to the first instead of replacing it.
        EXPECT_TRUE(marks.insert(int(offer.offer.mark)).second) << offer.offer.Title();
        EXPECT_FALSE(offer.gifts.empty()) << offer.offer.Title();
    }
}

TEST_F(GiftBag, IsAskedForAgainWhenASubscriptionHasEnded) {
    Player_GiftTask* gifts = my<Player_GiftTask>();
    open();
    // Tells the client that its subscription has five seconds left. The six seconds below carry
    // the game past that end.
    game.receive(sample::Message(1933, 1024)
                     .set<u8>(4, 1)
                     .set<i32>(8, 5)  // seconds
                     .set<u16>(12, u16(gifts->GetSubscription().task))
                     .set<u8>(15, 1));
    GiftBagFrame::m_pThis->Close(false);
    game.run(6);
    gifts->DoRequestGiftTaskInfo(0);
    // No frame runs between the request and this check, so no answer can have arrived yet. The
    // info is incomplete only if the request dropped the old data instead of treating it as still
    // valid.
    EXPECT_FALSE(gifts->IsGiftInfoComplete());
}

TEST_F(GiftBag, ASubscriptionsTermsAreThoseOfThePresentLogin) {
    // Two rounds are needed: the second fails if the client keeps the texts it built for the first
    // login. The reference to the texts is used only before logInAgain, which may replace them.
    for (const char* page : {"https://vale/en", "https://vale/ar"}) {
        game.receive(sample::Message(1962, 1024).text(8, 384, page));
        const std::vector<T_TextIdInfo>& lines = my<Player_GiftTask>()->GetSubscription().texts;
        EXPECT_TRUE(std::ranges::count(lines, page, &T_TextIdInfo::text)) << page;
        logInAgain(game);
    }
}

TEST_F(GiftBag, EveryTabHasAPage) {
    open();
    // Opens the tabs one after another in the same bag, so each page also has to take over from
    // the one before it.
    for (int tab : {201, 4, 10, 2, 5, 1, 9, 7, 200, int(GiftTab_CashShop), int(GiftTab_DiamondShop),
                    int(GiftTab_Videos), int(GiftTab_Fund)}) {
        GiftBagFrame::m_pThis->Show(tab);
        game.run(0.3f);
        EXPECT_TRUE(GiftPage::Of(tab).IsShown()) << tab;
    }
}

// In other layouts the "ItemCanvas" is all that a row has.
TEST_F(GiftBag, ARowOfAnyLayoutShowsWhatTheGiftHolds) {
    constexpr const char* File = "ui/ui_1024_768/GiftBag.xml";
    const std::string cell = R"(<Canvas Name="CanvasCell1" Y="3" W="724" H="118" Style="GiftGemRow.xml"/>)";
    std::string layout = engine::Files::instance()->read(File).value();
    // The replacement needs this exact text. If the layout file changes, the test stops here
    // instead of passing on the unchanged layout.
    ASSERT_NE(layout.find(cell), layout.npos);
    layout.replace(layout.find(cell), cell.size(), R"(<Canvas Name="ItemCanvas" W="724" H="118">
        <Canvas Name="Item_1" W="70" H="70"><Image Name="Icon" W="60" H="60"/><Label Name="Num" W="60" H="20"/></Canvas>
        <Canvas Name="Title" W="90" H="20"><Label Name="Label" W="90" H="20"/></Canvas></Canvas>)");
    const TestFolder other;
    other.write(File, layout);
    // The changed copy has to be found while the bag loads its layout, so the folder is a search
    // path only around open(). Removing it gives later tests the real file again.
    engine::Files::instance()->addSearchPath(other.path());
    open(GiftTab_Bargains);
    engine::Files::instance()->removeSearchPath(other.path());
    D_Control* place = game.control("GiftBagFrame", "CanvasMain.CanvasContent.GemCanvas.ListBox[0].ItemCanvas.Item_1");
    ASSERT_TRUE(place && place->IsVisibleEx());
    // The first row of the page belongs to the first offer of the diamonds kind, so its first
    // gift's first reward is what Item_1 must show.
    const auto offer = std::ranges::find_if(my<Player_GiftTask>()->GetGiftTaskComments(), [](const auto& offer) {
        return KindOf(offer.offer.mark) == Gift_Diamonds;
    });
    EXPECT_EQ(ItemIn(dynamic_cast<D_Canvas&>(*place)).GetItemData().count, offer->gifts[0].Rewards()[0].amount);
}

TEST_F(GiftBag, ThePacksOfADayAreHadTogetherOrOneByOne) {
    constexpr int Snack = 211, Meal = 212, All = 214;
    open(201);
    // Returns a copy of the gift as it is at the moment of the call, so each check below sees the
    // state after the purchase.
    const auto state = [](int task) { return *my<Player_GiftTask>()->GetGiftTask(task); };
    EXPECT_TRUE(state(All).isOpen);
    ClickGift(Snack);
    confirm();
    EXPECT_TRUE(state(Snack).isDone);
    EXPECT_FALSE(state(Meal).isDone);
    // Once one pack has been bought singly, the pack that holds them all is no longer for sale,
    // while the other single packs stay available.
    EXPECT_FALSE(state(All).isOpen);
}

TEST_F(GiftBag, ACardGivesItsGiftOnceADay) {
    constexpr int Card = 101, PerDay = 30;
    open(GiftTab_Weeks);
    ClickGift(Card);
    confirm();
    // Read after the purchase, so that only what the card hands out afterwards is counted.
    const int credit = game.player()["credit"].asInt();
    // The first of these clicks collects the day's 30 credit and the second must give nothing. The
    // clock stands still, so both fall on the same day, and the sum is 30 rather than 60.
    for (int i = 0; i < 2; ++i) {
        ClickGift(Card);
        confirm();
    }
    EXPECT_EQ(game.player()["credit"].asInt() - credit, PerDay);
}

TEST_F(GiftBag, AFundPaysForStagesThatWereReached) {
    constexpr int City = 1, Fund = 38;
    const int level = GetMainPlayer()->GetCityCenter()->level;
    open(GiftTab_Fund);
    BuyForDiamonds(120, E_CrystalDiamondType(Fund), City);
    confirm();
    ASSERT_TRUE(my<Player_Fund>()->GetSingleFundData(City)->isBought);
    // Stages count from the second level on: a centre of level 5 has reached 4 stages and one of
    // level 1 has reached none. The max keeps level 0 from giving -1.
    EXPECT_EQ(my<Player_Fund>()->GetSingleFundData(City)->reached, std::max(level - 1, 0));
}

TEST(Funds, AreMarkedWhileARewardCanBeTaken) {
    constexpr struct {
        Fund fund;
        bool isMarked;
    } cases[] = {
        {{.reached = 2, .claimed = 1}, true},  // free for everybody
        {{.reached = 2, .claimed = 2}, false},
        {{.isBought = 1, .reached = 2, .claimed = 2, .claimedPaid = 1}, true},
        {{.isBought = 1, .reached = 2, .claimed = 2, .claimedPaid = 2}, false},
    };
    for (const auto& [fund, isMarked] : cases) {
        sample::Filled<MSG_RESP_FUND_INFO> told;
        told->funds(fund);
        // A fresh Player_Fund for each case keeps the marks independent of each other, and the
        // message is handed to it directly, without a running game.
        Player_Fund funds;
        funds.Server_RespFundInfo(&*told);
        EXPECT_EQ(funds.IsShowFundRed(), isMarked)
            << "bought: " << int(fund.isBought) << ", free: " << int(fund.claimed);
    }
}

TEST_F(GiftBag, WhatTheBagHasNoRoomForWaitsInALetter) {
    constexpr u16 Book = 112;
    // The player already holds a full stack of the book, so one more does not fit, however many of
    // the 500 places are free.
    game.player()["items"][std::to_string(Book)] = CItemMgr::GetItemDBInfo(Book)->StackNum;
    const size_t letters = game.player()["letters"].size();
    // Only the first of the two requests may yield a gift, which is why one letter is expected
    // below and not two.
    for (int i = 0; i < 2; ++i) {  // one gift a day is free
        RequestBuyGift(0);
        game.run(0.3f);
    }
    ASSERT_EQ(game.player()["letters"].size(), letters + 1);
    // Letters are counted from zero, so the old count is the index of the first new letter.
    EXPECT_NE(game.player()["letters"][int(letters)]["goods"].asString().find("5,112,"), std::string::npos);

    constexpr int Snack = 211, Price = 10;  // a gift with such books in it
    const int diamonds = game.player()["diamonds"].asInt();
    open();
    ClickGift(Snack);
    confirm();
    // The price is charged even though the goods go into a letter, and the letter must follow, or
    // the player would have paid for nothing.
    EXPECT_EQ(diamonds - game.player()["diamonds"].asInt(), Price);
    EXPECT_EQ(game.player()["letters"].size(), letters + 2);
}

// A tap on another gift would make the video pay for that gift.
TEST(GiftVideos, AreAskedForOneAtATime) {
    Game game;
    game.server->now = [] { return i64(3600) * 480'012; };
    game.player()["bagPlaces"] = 500;
    game.enterCity();
    GiftVideoPage* page = GiftVideoPage::m_pThis;
    my<Player_GiftTask>()->DoRequestGiftTaskInfo(0);
    ASSERT_TRUE(game.runUntil([=] { return my<Player_GiftTask>()->IsGiftInfoComplete() && page->IsOffered(); }));
    GiftBagFrame::m_pThis->Show(GiftTab_Videos);
    const auto canClaim = [=](const char* gift) { return page->GetControl(gift)->IsTouchEnable(); };
    ASSERT_TRUE(canClaim("AdsItem1.AdsBtnCanvas") && canClaim("AdsItem2.AdsBtnCanvas"));
    // Leaves the claim unanswered, so that it is still pending when the second button is checked.
    game.server->answer(1988, nullptr);
    page->GetControl("AdsItem1.AdsBtnCanvas")->TriggerClick();
    // Checked without running a frame: the click itself has to lock the other button, since a
    // second tap could come before any answer.
    EXPECT_FALSE(canClaim("AdsItem2.AdsBtnCanvas"));
    game.receive(sample::Message(1989, 16).set<u8>(4, 1));  // the server refuses
    EXPECT_TRUE(canClaim("AdsItem1.AdsBtnCanvas") && canClaim("AdsItem2.AdsBtnCanvas"));
}

// ---- the store

struct Store : GiftBag {
    // emplace destroys the former store before it builds the new one, so only the orders file
    // carries over, as in a real restart. The callbacks record what the player is asked and told,
    // and answer with the current value of buys.
    void openStore(bool asksInEnglish = false) {  // also when the game is started anew
        store.emplace(
            "http://127.0.0.1:" + std::to_string(game.server->port()), game.folder() + "/data/orders.json",
            [this](const std::string& offer) { return ++asked, question = offer, buys; },
            [this](int text) { said.push_back(text); }, asksInEnglish);
    }
    void buy() { store->buy("1", std::to_string(GetUserId())); }
    // Hides the game's own runUntil, because the store has to be driven by beforeFrame as well.
    // Tests that wait for the store must use this one.
    bool runUntil(const std::function<bool()>& condition) {
        return game.runUntil([&] {
            store->beforeFrame(1 / 30.f);
            return condition();
        });
    }
    // The condition counts down: for run(10) it is false from 9 to 0 and true at -1. A frame
    // stands for a thirtieth of a second, so 90 frames are three seconds of store time.
    void run(int frames) {
        runUntil([&] { return --frames < 0; });
    }
    // Before the first order the server has no such entry. Iterating over a null value does
    // nothing, so the count is 0.
    int countOrders(const char* answer) {
        int count = 0;
        for (const Json::Value& order : game.server->state["store"]) count += order["answer"] == answer;
        return count;
    }

    // Empty until openStore, since the address needs the port of the running server.
    std::optional<PhoneStore> store;
    std::vector<int> said;
    std::string question;
    int asked = 0;
    bool buys = true;
};

TEST_F(Store, TakesNoMoneyWithoutGoodsAndDeliversNoneTwice) {
    constexpr int Purchases = 12, Points = 60;
    const int before = game.player()["diamonds"].asInt();
    openStore();
    for (int i = 1; i <= Purchases; ++i) {
        buy();
        // Waits for the server to record each order before buying again, because a tap during a
        // running purchase is ignored.
        ASSERT_TRUE(runUntil([&] { return int(game.server->state["store"].size()) == i; }));
    }
    // Paid orders close when their goods arrive and refused ones close at once, so only those
    // answered with "later" may stay open.
    ASSERT_TRUE(runUntil([&] { return int(store->openOrders()) == countOrders("later"); }));
    ASSERT_GT(countOrders("refused"), 0);
    ASSERT_GT(countOrders("later"), 0);
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(game.folder() + "/data/orders.json").permissions(),
              perms::owner_read | perms::owner_write)
        << "its numbers are receipts";
    EXPECT_EQ(int(said.size()), Purchases) << "each order has an answer";

    // Restarts the store from its file. After resume each postponed order has to end as paid or
    // refused, which the sum below checks against all twelve purchases.
    openStore();
    store->resume();
    ASSERT_TRUE(runUntil([&] { return store->openOrders() == 0; }));
    const int paid = countOrders("paid");
    EXPECT_EQ(paid + countOrders("refused"), Purchases);
    // If 9 of the orders were paid, for instance, this would be (9 + 1) * 60 = 600 diamonds.
    EXPECT_EQ(game.player()["diamonds"].asInt() - before, (paid + 1) * Points);  // the first pack counts twice

    // Asks for delivery of each finished order again, and of numbers that do not exist. Neither
    // may add diamonds.
    for (const std::string& order : game.server->state["store"].getMemberNames()) {
        sample::sitePages().at("/store/deliver")(*game.server, "/store/deliver?order=" + order);
        sample::sitePages().at("/store/deliver")(*game.server, "/store/deliver?order=x" + order);
    }
    EXPECT_EQ(game.player()["diamonds"].asInt() - before, (paid + 1) * Points);
}

TEST_F(Store, SellsNoSecondMonthWhileTheFirstIsStillPaid) {
    openStore();
    const auto join = [this] { store->subscribe("11", std::to_string(GetUserId())); };
    join();
    ASSERT_TRUE(runUntil([&] { return store->openOrders() == 1; }));
    join();
    // Gives a wrong second purchase ten frames to show itself. There must be one question and one
    // message over both tries, and still a single open order.
    run(10);
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(said.size(), 1u);
    EXPECT_EQ(store->openOrders(), 1u);
}

TEST_F(Store, TakesNothingFromWhoDoesNotWantToBuy) {
    buys = false;
    openStore();
    buy();
    ASSERT_TRUE(runUntil([&] { return asked == 1; }));
    // The three seconds matter because an order sent in spite of the refusal would reach the
    // server only some frames later.
    run(90);
    EXPECT_EQ(store->openOrders(), 0u);
    EXPECT_TRUE(game.server->state["store"].empty());
}

TEST_F(Store, TakesNoMoneyForAnOrderThatItCannotKeep) {
    std::filesystem::create_directories(game.folder() + "/data/orders.json.new");  // nothing can be written there
    openStore();
    buy();
    // The order has to be on disk before any money is taken. As that fails here, the player gets a
    // message and the server never sees an order.
    ASSERT_TRUE(runUntil([&] { return said.size() == 1; }));
    run(90);
    EXPECT_EQ(store->openOrders(), 0u);
    EXPECT_TRUE(game.server->state["store"].empty());
}

TEST_F(Store, KeepsOrdersAsideThatItCannotRead) {
    // The outer brace is not closed, so this is not valid JSON.
    const std::string file = game.folder() + "/data/orders.json", broken = R"({"7": {"product": "1", "user": "5"})";
    ASSERT_TRUE(writeFile(file, broken));
    openStore();
    buy();
    ASSERT_TRUE(runUntil([&] { return !said.empty(); }));
    // The new purchase writes a fresh file, while the unreadable text survives unchanged beside
    // it, since it may be the only record of paid orders.
    EXPECT_NE(readFile(file), broken);
    EXPECT_EQ(readFile(file + ".damaged"), broken);
}

TEST_F(Store, KeepsAsideWhatCannotBeOpened) {
    const std::string file = game.folder() + "/data/orders.json";
    // Makes a directory where the file belongs. It is moved aside with its contents as soon as the
    // store is constructed, which the check right after openStore relies on.
    std::filesystem::create_directories(file + "/in the way");
    openStore();
    EXPECT_TRUE(std::filesystem::exists(file + ".damaged/in the way"));
    buy();
    ASSERT_TRUE(runUntil([&] { return !said.empty(); }));
    EXPECT_NE(readFile(file), "");
}

TEST_F(Store, SpeaksThePlayersLanguage) {
    constexpr int Arabic = 15;
    buys = false;
    openStore();
    buy();
    ASSERT_TRUE(runUntil([&] { return asked == 1; }));
    EXPECT_EQ(question, "Store (no real money)\n60 diamonds for $0.99?\nCancel\nBuy");
    // Changed on the server without a new login, so the store has to find out the language for
    // each question.
    game.player()["language"] = Arabic;
    buy();
    ASSERT_TRUE(runUntil([&] { return asked == 2; }));
    // Digits and the dollar sign may remain, but no Latin letters. The cast is needed because
    // isalpha is undefined for negative values, which the bytes of Arabic text can be as plain
    // char.
    EXPECT_TRUE(std::ranges::none_of(question, [](char c) { return std::isalpha(u8(c)); })) << question;
    openStore(true);  // where boxes have no Arabic letters
    buy();
    ASSERT_TRUE(runUntil([&] { return asked == 3; }));
    EXPECT_EQ(question, "Store (no real money)\n60 diamonds for $0.99?\nCancel\nBuy");
}

TEST_F(Store, AsksOnceAfterTwoTapsOnAPrice) {
    openStore();
    // The second round shows that the lock against double taps is released once a purchase is
    // over.
    for (int purchase = 1; purchase <= 2; ++purchase) {
        for (int tap = 0; tap < 2; ++tap) buy();
        const auto paid = [&] { return int(game.server->state["store"].size()); };
        ASSERT_TRUE(runUntil([&] { return paid() == purchase; }));
        run(90);
        EXPECT_EQ(asked, purchase);
        EXPECT_EQ(paid(), purchase);
    }
}

// The store has taken the money when the line breaks. The goods come at the game's next start.
TEST_F(Store, DeliversWhatWasPaidAlthoughTheLineBroke) {
    constexpr int Points = 60;
    const int before = game.player()["diamonds"].asInt();
    // An empty answer stands in for the broken line: the payment is recorded, but the store gets
    // no word of a delivery and must keep the order open.
    game.server->pages["/store/deliver"] = "";
    openStore();
    buy();
    ASSERT_TRUE(runUntil([&] { return said.size() == 1; }));
    EXPECT_FALSE(game.server->state["store"].empty());
    EXPECT_EQ(store->openOrders(), 1u);
    EXPECT_EQ(game.player()["diamonds"].asInt(), before);
    // Without an offer the second attempt ends in a message, and the number of open orders stays
    // at one.
    game.server->pages["/store/offer"] = "";
    buy();  // no goods have come, so the player buys again
    ASSERT_TRUE(runUntil([&] { return said.size() == 2; }));
    EXPECT_EQ(store->openOrders(), 1u);
    game.server->pages.erase("/store/deliver");
    openStore();
    store->resume();
    ASSERT_TRUE(runUntil([&] { return store->openOrders() == 0; }));
    // One paid order brings twice 60, because a first purchase counts double. A second payment
    // would have brought more than 120.
    EXPECT_EQ(game.player()["diamonds"].asInt(), before + 2 * Points);
}

TEST_F(Store, TellsAtTheNextLoginWhatHasComeMeanwhile) {
    std::string user;
    game.server->account("Mira", &user);
    const auto ask = [&](const std::string& page, const std::string& product) {
        const std::string target = page + "?order=late&product=" + product + "&user=" + user;
        return sample::sitePages().at(page)(*game.server, target);
    };
    // All of these calls use the same order number. A refusal does not bind it, so product 1 can
    // still be paid under it. After that the answer follows the recorded order and not the product
    // named.
    EXPECT_EQ(ask("/store/pay", "999"), "refused");
    EXPECT_EQ(ask("/store/pay", "1"), "paid");
    EXPECT_EQ(ask("/store/pay", "999"), "paid") << "the next version may not sell it any more";
    EXPECT_EQ(ask("/store/deliver", ""), "delivered");
    const std::vector<sample::Message> told = game.server->greeting(user, {"store"});
    ASSERT_EQ(told.size(), 1u);
    // 60 diamonds, doubled for the first purchase.
    EXPECT_EQ(told[0].get<i32>(4), 120);
    EXPECT_EQ(told[0].get<u32>(20), 1u) << "it was bought before";
    // The news is handed out once, so a further login does not announce the same purchase again.
    EXPECT_TRUE(game.server->greeting(user, {"store"}).empty());
}

// Otherwise the shop would promise a first purchase's bonus once more.
TEST_F(Store, TellsOnTheNextLineWhichPacksWereBought) {
    constexpr int Bought = 1 << 1;
    game.player()["diamondShopMarks"] = Bought;  // the line has lost the news
    takeUpLine(game);
    EXPECT_TRUE(game.runUntil([] { return Player_Role::GetRole().diamondShopMarks == Bought; }));
    // A second is enough for a wrong notice to appear before the check.
    game.run(1);
    EXPECT_FALSE(AlertFrame::m_pThis->IsShown(Alert_Notice)) << "nobody is thanked for nothing";
}

// Otherwise the game would offer the month once more to somebody who has just paid for it.
TEST_F(Store, TellsOnTheNextLineWhoHasSubscribed) {
    constexpr int Subscription = 200;
    const auto isMember = [] { return my<Player_GiftTask>()->GetGiftTask(Subscription)->isOpen == 1; };
    open();
    ASSERT_FALSE(isMember());
    // Puts the end one day ahead in the server's record only, so the client can learn of it from
    // nothing but the new line.
    game.player()["gifts"]["200"]["until"] = Json::Int64(game.server->now() + 86400);
    takeUpLine(game);
    EXPECT_TRUE(game.runUntil(isMember));
}

// ---- pictures of offers

static int s_fetches;
static std::string s_picture;  // "": no picture lies at the address

TEST_F(GiftBag, APictureIsFetchedOnceAndTriedAgainWhenItFails) {
    sample::sitePages()["/shelf/"] = [](sample::Server&, const std::string&) {
        ++s_fetches;
        return s_picture;
    };
    const std::string address = "http://127.0.0.1:" + std::to_string(game.server->port()) + "/shelf/chest.png";
    auto pictures = engine::Ptr<WebPictures>::take(new WebPictures("Shelf"));
    std::array<engine::Ptr<D_Image>, 2> places;
    for (auto& place : places) place = engine::Ptr<D_Image>::take(new D_Image(10, 10));
    const auto draw = [&] {
        // Both places ask for the same address at once, which must lead to a single fetch.
        for (auto& place : places) pictures->Show(place, address);
    };
    const auto hasPictures = [&] {
        return std::ranges::all_of(
            places, [&](const auto& place) { return place->GetImageName() == pictures->PathOf(address); });
    };
    draw();
    ASSERT_TRUE(game.runUntil([] { return s_fetches == 1; }));
    game.run(0.5f);
    // The fetch brought no picture, and waiting alone must not start another. Only a new draw may
    // try again.
    EXPECT_EQ(s_fetches, 1);
    EXPECT_EQ(places[0]->GetImageName(), "");
    s_picture = engine::Files::instance()->read("ui/res/gem.png").value_or("");
    ASSERT_FALSE(s_picture.empty());
    ASSERT_TRUE(game.runUntil([&] {  // the bag redraws its rows from time to time
        // Draws only until the second fetch has begun. From then on the finished picture has to
        // reach both places without another draw.
        if (s_fetches == 1) draw();
        return hasPictures();
    }));
    draw();
    game.run(0.5f);
    // This draw has to use the picture already kept, so the count stays at the one failed and the
    // one good fetch.
    EXPECT_EQ(s_fetches, 2);
    EXPECT_TRUE(hasPictures());
    // The table of pages is shared by all tests in the process, so the entry must not stay behind.
    sample::sitePages().erase("/shelf/");
}

TEST(CashShop, AProductKeepsTheNameThatTheStoreGaveIt) {
    // The name is set before the product is known and has to win over the "pack_7" that comes
    // later with the product's other data.
    StaticDB::SetProductName(7, "Sixty diamonds");
    StaticDB::AddCashShopInfo({.id = 7, .points = 60, .name = "pack_7"});
    ASSERT_TRUE(StaticDB::GetCashShopInfo(7));
    EXPECT_EQ(StaticDB::GetCashShopInfo(7)->name, "Sixty diamonds");
    EXPECT_EQ(StaticDB::GetCashShopInfo(7)->points, 60);
    // The static table outlives the test, so the product is taken out again.
    StaticDB::RemoveCashShopInfo(7);
}

TEST_F(GiftBag, TheDiamondShopNamesTheStoresProducts) {
    // The products arrive on their own after the login, and the shop's packs are looked up among
    // them below.
    ASSERT_TRUE(game.runUntil([] { return !StaticDB::GetCashShopInfos().empty(); }));
    open(GiftTab_DiamondShop);
    const T_ShopData* shop = ShopFrame::m_pThis->GetShopData(Shop_Diamonds);
    ASSERT_TRUE(shop && !shop->PayList.empty());
    for (const T_PayData& pack : shop->PayList) {
        const T_CashShopInfo* product = StaticDB::GetCashShopInfo(pack.goodId);
        ASSERT_TRUE(product) << pack.goodId;
        EXPECT_EQ(product->points, int(pack.amount));
        EXPECT_FLOAT_EQ(product->priceUsd, pack.price);
    }
    // Despite its name, PriceLab holds the number of diamonds in the pack.
    EXPECT_EQ(game.text("GiftBagFrame", "#ShopList[0].ItemCanvas.Item0.TopCanvas.Left.PriceLab"),
              std::to_string(int(shop->PayList[0].amount)));
}

// The bag's screen outlives a login, when its rows may still wait for their contents.
TEST_F(GiftBag, SellsTheSamePacksAfterAnotherLogin) {
    open(GiftTab_CashShop);
    // Shows the tab once more and logs in again before a frame has run, so that the new login
    // meets rows that are not filled yet.
    GiftBagFrame::m_pThis->Show(GiftTab_CashShop);
    logInAgain(game);
    game.run(1);
    open(GiftTab_CashShop);
    const int price = int(ShopFrame::m_pThis->GetShopData(Shop_CreditPacks)->PayList[0].price);
    EXPECT_EQ(game.text("GiftBagFrame", "#CashShopList[0].ItemCanvas.Item0.ButtomCanvas.Label"), std::to_string(price));
}

TEST(PriceTexts, AreWrittenAsTheLanguageDoes) {
    // Format 10 shows a tenth of the price: 12345.6 becomes 1234.56 and is cut to 1,234, not
    // rounded to 1,235. Of these formats only 1 keeps two decimals.
    for (const auto& [format, price, text] : {std::tuple(10, 12345.6f, "1,234"),
                                              {2, 1234567.9f, "1,234,567"},
                                              {5, 9.99f, "9"},
                                              {1, 4.5f, "4.50"},
                                              {99, 7.9f, "7"}})
        EXPECT_EQ(MakePriceText(u8(format), price, 0).text, text) << format;
    T_CashShopInfo product;
    product.priceUsd = 0.99f;
    product.prices["KRW"] = 5500;
    // The dollar price is used although the product also has one in KRW.
    EXPECT_EQ(MakePriceTextByShopConfig(&product), "USD: 0.99");
    EXPECT_EQ(MakePriceTextByShopConfig(nullptr), "");
}

}  // namespace
