// What a second tap does while the first tap's answer is on its way.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/FateDiceHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroSkinUpgradeAlertFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/Payment/GiftPage.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Line.h"

using sample::Message;

namespace {

constexpr u16 Feed = 2504;

struct SecondTaps : testing::Test {
    SecondTaps() {
        constexpr u16 Book = 112;
        game.enterCity();
        sample::giveItem(*game.server->player(), Book, 200);
        game.run(1);
        // The item given above must have reached the game before this frame opens, hence the
        // second of running in between.
        HeroUpgradeFrame::m_pThis->Show(my<Player_Hero>()->GetFirstHero(), Upgrade_Level, true);
        game.run(1);
        // Forgets what the preparations sent, so the first call of fed() counts the test's taps
        // alone.
        game.requests();
        // A point is kept instead of a name because the control under the finger changes while the
        // test taps. It can only be measured once the frame is open.
        m_place = Finger::middle(game.control("HeroExpUpgradeSubFrame", "#ButtonAuto"));
    }
    // Taps one place, where the button "choose" turns into the button "feed" once books are chosen.
    void tap(int times, float then) {
        while (times--) {
            game.tap(m_place);
            game.run(then);
        }
    }
    // Counts since the last read, not since the start: two calls in a row without taps between
    // them give 0 the second time.
    int fed() {
        const std::vector<u16> sent = game.sent();
        return int(std::ranges::count(sent, Feed));
    }
    Game game;

  private:
    engine::Point m_place;
};

}  // namespace

TEST_F(SecondTaps, AskOnceUntilASlowServerAnswers) {
    // Six taps 0.2 seconds apart take 1.2 seconds, so the last of them still falls before an
    // answer that needs 1.5.
    sample::SlowLine::seconds = 1.5;
    tap(6, 0.2f);
    EXPECT_EQ(fed(), 1);
    game.run(2);
    // Three taps take 0.6 seconds, again less than one answer, so one more request is the most
    // that may leave.
    tap(3, 0.2f);
    EXPECT_EQ(fed(), 1) << "then it feeds again";
}

TEST_F(SecondTaps, AskAgainWhenTheServerRefusesWithoutAWord) {
    // With no handler the server takes the request and says nothing, so the wait can't end by the
    // feeding's own answer.
    game.server->answer(Feed, nullptr);
    tap(5, 0.5f);
    EXPECT_EQ(fed(), 1);
    // Without this the later taps could fall into the first wait and the last count would prove
    // nothing, so the test stops here if the wait doesn't end.
    ASSERT_TRUE(game.runUntil([] { return !Awaited::IsAny(); }));  // the server has given a sign of life
    game.run(3);                                                   // the page looks for that each second
    tap(3, 0.2f);
    EXPECT_EQ(fed(), 1);
}

TEST_F(SecondTaps, AskOnceWhileTheLineIsSilent) {
    game.server->isSilent = true;
    // Taps every 5 seconds, for a minute at most, and stops as soon as the game itself has noticed
    // that the line is dead.
    for (int taps = 0; g_GameSrvConnetState == GameSrv_Connected && taps < 12; ++taps) tap(1, 5);
    outlastSilence(game);
    game.run(5);
    // A set drops repetitions: numbers 17 and 17 are one order sent twice and count once, while 17
    // and 18 would be two orders.
    std::set<u32> sequences;  // a lost request is sent again with the same number
    for (const Message& request : game.requests())
        if (request.id() == Feed) sequences.insert(request.get<u32>(4));
    EXPECT_EQ(sequences.size(), 1);
}

// ---- whatever costs something

namespace {

// One row of the table below. The test calls prepare before the login, on the stored player, and
// open after it, then taps the button on the screen and counts the request. Both are plain
// function pointers, so their lambdas can't capture anything.
struct Purchase {
    const char* name;
    u16 request;
    void (*prepare)(Json::Value& player);
    void (*open)(Game& game);
    const char *screen, *button;
};
// GoogleTest finds this by the argument's type and prints the name in a failure instead of the raw
// bytes. It has to stay in the namespace of the type.
void PrintTo(const Purchase& purchase, std::ostream* out) { *out << purchase.name; }

const Purchase Purchases[] = {
    {"OfALook", 2164,
     [](Json::Value& player) {
         player["skins"]["2"]["level"] = 1;
         player["skins"]["2"]["until"] = 0;
         player["items"]["171"] = 500;
     },
     [](Game&) { HeroSkinUpgradeAlertFrame::m_pThis->Show(2, true); }, "HeroSkinUpgradeAlertFrame",
     "CanvasMain.ButtonOK"},
    {"OfAFate", 3623,
     [](Json::Value& player) {
         // The list counts from 0 and the heroes from 1, so hero 3 goes to index 2. The experience
         // comes from the game's own table, so it follows when that table changes.
         for (const auto& [id, base] : {std::pair{1, 23}, {2, 21}, {3, 13}}) {
             Json::Value& hero = player["heroes"][id - 1];
             hero["id"] = id;
             hero["base"] = base;
             hero["exp"] = int(StaticDB::GetHeroUpgradeExp(u16(base), 59));
         }
         player["fates"]["2"] = 2;
         player["items"]["2601"] = 20;
     },
     [](Game& game) {
         HeroMainFrame::m_pThis->Show(GetMainPlayer()->GetHeroById(1), Refresh_Property, MainTab_Fate);
         game.run(0.5f);
         // This tap only leads to the upgrade frame. The button that pays has the same name but
         // lies in that other frame, and the test taps it later.
         game.tap("HeroMainFateSubFrame", "#BtnUp");
     },
     "HeroFateUpgradeFrame", "#BtnUp"},
    {"OfAStar", 6307,
     [](Json::Value& player) {
         for (const auto& [id, base] : {std::pair{"1", 1002}, {"2", 2002}, {"3", 2002}})
             player["equipment"][id]["base"] = base;
         player["equipment"]["1"]["exp"] = 5000;
     },
     [](Game& game) {
         // The tab and the list entry are tapped one after the other, each after half a second,
         // because the next control must be there before it can be tapped.
         EquipForgeFrame::m_pThis->Show(1, nullptr);
         game.run(0.5f);
         game.tap("EquipForgeFrame", "#TabBtn.Tab2");
         game.run(0.5f);
         game.tap("EquipForgeFrame", "#HCanvas.ListEquip[0].CanvasItem.Canvas1");
     },
     "EquipForgeFrame", "#UpstarSub.CanvasOpt.BtnUp"},
};
struct TwoQuickTaps : testing::TestWithParam<Purchase> {};
// The names become part of the test names, as in All/TwoQuickTaps.PayOnce/OfAStar, so they must be
// unique and consist of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(All, TwoQuickTaps, testing::ValuesIn(Purchases),
                         [](const auto& info) { return info.param.name; });

}  // namespace

TEST_P(TwoQuickTaps, PayOnce) {
    const Purchase& purchase = GetParam();
    Game game;
    // Has to come before the login, which is when the game reads the stored player.
    purchase.prepare(game.player());
    game.enterCity();
    for (sample::E_Kind kind : {sample::Money, sample::Crystal}) sample::change(*game.server->player(), kind, 100'000);
    game.run(1);
    purchase.open(game);
    game.run(0.5f);
    game.sent();
    // Slow only from here on, so opening the screen isn't held up. The two taps are 0.2 seconds
    // apart and both fall within the second that the answer takes.
    sample::SlowLine::seconds = 1;
    for (int taps = 0; taps < 2; ++taps) {
        // A fatal failure inside tap() would only leave tap() itself. The wrapper ends the whole
        // test.
        ASSERT_NO_FATAL_FAILURE(game.tap(purchase.screen, purchase.button));
        game.run(0.2f);
    }
    // Longer than the answer takes, so a second purchase that was merely put off would be counted
    // as well.
    game.run(2);
    const std::vector<u16> sent = game.sent();
    EXPECT_EQ(std::ranges::count(sent, purchase.request), 1);
}

// ---- the player may order the same thing once more

namespace {

// Unlike a purchase above, a wish is judged by what it costs and not by its requests, because on a
// bad line one order may be sent several times.
struct Wish {
    const char* name;
    int (*held)(const Json::Value& player);  // what the player has of the thing that the order costs
    void (*order)(Game& game);
};
void PrintTo(const Wish& wish, std::ostream* out) { *out << wish.name; }

constexpr const char *Buy = "CanvasMain.CanvasButtons.SubMitCanvas", *Use = "CanvasMain.SubMitCanvas";
int credit(const Json::Value& player) { return player["credit"].asInt(); }

// The row counts from 0 and picks the entry of the shop's list: row 1 taps "right_list[1].item".
// The game runs between the taps so that the alert is there to be confirmed.
void buyGate(Game& game, int row) {
    ShopFrame::m_pThis->Show(Shop_Protection);
    game.run(0.3f);
    game.tap("ShopFrame", FormatText("right_list[%d].item", {row}), 0.3f);
    game.tap("PayAlertFrame", Buy, 0.1f);
}

const Wish Wishes[] = {
    {"AGate", credit, [](Game& game) { buyGate(game, 0); }},
    {"Starlight", [](const Json::Value& player) { return player["diamonds"].asInt(); },
     [](Game& game) {
         // Price and number are both taken from index 0 and have to stay a pair, or the alert
         // would offer one pack at the price of another.
         const T_ShopData& packs = *ShopFrame::m_pThis->GetShopData(Shop_CreditPacks);
         BuyForDiamonds(int(packs.PayList[0].price), Diamonds_CreditPack, packs.IdList[0]);
         game.run(0.3f);
         game.tap("PayAlertFrame", Buy, 0.1f);
     }},
    {"AChair", [](const Json::Value& player) { return player["items"]["55"].asInt(); },
     [](Game& game) {
         FunctionHelp::WantToDo(Help_Item, 55, nullptr);
         game.run(0.3f);
         game.tap("AlertFrame", Use, 0.1f);
     }},
};
struct OneWish : testing::TestWithParam<Wish> {
    // Diamonds and item 55 are written into the stored player before the login. The credit is
    // changed on the server's player, who is there only after it.
    OneWish() {
        game.player()["diamonds"] = 1000;
        game.player()["items"]["55"] = 9;
        game.enterCity();
        sample::change(*game.server->player(), sample::Credit, 1000);
        game.run(1);
    }
    // The first call measures against 0 and returns minus the whole possession, such as -1000, so
    // a test calls it once to set the mark. If 1000 then becomes 990, the next call returns 10 and
    // the one after it 0.
    int paid() {  // since the last call
        const int before = std::exchange(m_held, GetParam().held(game.player()));
        return before - m_held;
    }
    // Ends on the main screen, so that each order starts from the same place and none taps into a
    // frame that the last one left open.
    void order() {
        ASSERT_NO_FATAL_FAILURE(GetParam().order(game));
        game.run(0.5f);
        FrameManager::m_pThis->PopToMain();
    }
    Game game;

  private:
    int m_held = 0;
};
INSTANTIATE_TEST_SUITE_P(All, OneWish, testing::ValuesIn(Wishes), [](const auto& info) { return info.param.name; });

}  // namespace

TEST_P(OneWish, IsPaidOnceHoweverBadTheLine) {
    paid();
    order();
    const int price = paid();
    // With a price of 0 the comparisons below would hold even if nothing was ever bought.
    ASSERT_GT(price, 0);
    // Each order has half a second to be answered before the next begins, so both are new orders
    // and both are paid.
    for (int times = 0; times < 2; ++times) order();
    EXPECT_EQ(paid(), 2 * price) << "what is answered can be had again at once";

    const auto isToldToWait = [this] {
        return game.text("MsgInfoFrame", "MsgInfoCanvas2.Label") == GetTextInfo(Awaited::StillWaits);
    };
    game.server->isSilent = true;
    // Sets the label before the silence, so that a text from the earlier orders can't pass for the
    // hint to wait.
    MsgInfoFrame::m_pThis->ShowMsg("");
    for (int times = 0; times < 2; ++times) order();
    EXPECT_FALSE(isToldToWait()) << "an answer may take a moment";
    // Nobody taps during these seconds: the hint comes from the time that passes, not from another
    // order.
    game.run(5);
    EXPECT_TRUE(isToldToWait());
    order();
    outlastSilence(game);
    game.run(1);
    // Three orders went into the silence and together they cost one price. The order after it
    // costs its own, so the button hasn't stayed locked.
    EXPECT_EQ(paid(), price);
    order();
    EXPECT_EQ(paid(), price);
}

namespace {

struct Gates : testing::Test {
    Gates() {
        game.enterCity();
        sample::change(*game.server->player(), sample::Credit, 1000);
        game.run(1);
        m_before = credit(game.player());
    }
    // Compares with the credit at the start, so it gives the total of a test and can be called
    // repeatedly, unlike paid() of OneWish.
    int paid() { return m_before - credit(game.player()); }
    static int price(int row) { return int(ShopFrame::m_pThis->GetShopData(Shop_Protection)->PayList[row].price); }
    Game game;

  private:
    int m_before;
};

}  // namespace

TEST_F(Gates, OfTwoKindsAreBothPaidOnASilentLine) {
    game.server->isSilent = true;
    // The third order repeats the first while that is still unanswered and must cost nothing, but
    // row 1 is another thing and must not be held back by row 0.
    for (int row : {0, 1, 0}) buyGate(game, row);
    outlastSilence(game);
    game.run(1);
    EXPECT_EQ(paid(), price(0) + price(1));
}

TEST_F(Gates, ArePaidOnceAlthoughOlderNewsArriveBeforeTheAnswer) {
    const auto pass = [this](int seconds) {
        while (seconds--) {
            game.server->player()->send(Message(2501, 10).set<u16>(4, 1).set<u16>(6, 5));
            game.run(1);
        }
    };
    sample::SlowLine::seconds = 5;
    // Fills the line first. News sent in seconds 0 to 4 arrives from second 5 on, hence after the
    // purchase was sent but before its answer, which comes after second 10.
    pass(5);
    buyGate(game, 0);
    pass(4);
    buyGate(game, 0);
    // Checked right after the second order, while the first is still unanswered: the server has
    // taken the price already, only its answer is on the way.
    EXPECT_EQ(paid(), price(0));
}

TEST_F(Gates, ArePaidOnceAlthoughAnOlderSignOfLifeArrivesBeforeTheAnswer) {
    sample::SlowLine::seconds = 9;
    // Asked at second 0, this is answered at second 9. The gate is bought after second 4 and
    // answered after 13, so the second order falls between the two.
    NetMessage::Instance()->DoRequestActive();
    game.run(4);
    buyGate(game, 0);
    game.run(5);
    buyGate(game, 0);
    EXPECT_EQ(paid(), price(0));
}

TEST_F(Gates, AreNotSaidToWaitWhenTheGameComesBackFromTheBackground) {
    MsgInfoFrame::m_pThis->ShowMsg("");
    sample::SlowLine::seconds = 1;
    buyGate(game, 0);
    // Twenty seconds pass in one leap, far more than the hint needs, yet the game had no chance to
    // hear the answer meanwhile.
    game.step(20);
    EXPECT_NE(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(Awaited::StillWaits));
}

// Their numbers lie among those of money, chats and news of items.
TEST(TwoOrders, OfOneKindEachWaitForTheirOwnAnswer) {
    constexpr u16 Operation = 1072, Ash = 3374;
    const Message money = Message(1006, 12).set<u8>(4, 1).set<i32>(8, 5);
    // Each row has an order, a message that must not count as its answer, and the one that must.
    const struct {
        u16 request;
        void (*order)(int number);
        Message news, answer;
    } Orders[] = {
        {Operation, RequestBuyAsh, money, Message(Ash, 8)},
        {1065, [](int gift) { RequestBuyNobilityGift(u8(gift)); }, money, Message(1066, 184).set<u8>(4, 1)},
        {2525, [](int goods) { RequestBuyShopItemPublic(u16(goods), 1, 1); },
         Message(2501, 10).set<u16>(4, 1).set<u16>(6, 5), Message(2526, 12).set<u8>(4, 1)},
    };
    Game game;
    game.enterCity();
    game.run(1);
    for (const auto& [request, order, news, answer] : Orders) {
        SCOPED_TRACE(request);
        // The server stays quiet, so only the messages handed to the game below can end a wait.
        game.server->answer(request, nullptr);
        // The addresses alone tell the buttons apart and the values are never read.
        const int buttons[2]{};
        for (int i : {0, 1}) {
            // Ties the request sent within its scope to this button, so it must exist before the
            // order is given. The wait itself goes on after the scope has ended.
            const Awaited asks(&buttons[i]);
            order(i + 1);
        }
        const auto waiting = [&] { return Awaited::IsBy(&buttons[0]) + Awaited::IsBy(&buttons[1]); };
        game.receive(news);
        EXPECT_EQ(waiting(), 2);
        // One answer frees one button, the one that asked first. Freeing both would allow a new
        // order while the second is still open.
        game.receive(answer);
        EXPECT_FALSE(Awaited::IsBy(&buttons[0]));
        EXPECT_EQ(waiting(), 1);
        game.receive(answer);
        EXPECT_EQ(waiting(), 0);
    }
}

// The number of a request for help with an egg lies behind the member's.
TEST(TwoOrders, AreOneIfOnlyTheirNumbersDiffer) {
    constexpr u16 Help = 3420;
    Game game;
    game.enterCity();
    game.server->answer(Help, nullptr);
    game.sent();
    const int buttons[2]{};
    // Has to be a reference: the address of a copy wouldn't be that of the button in the array.
    for (const int& button : buttons) {
        {
            const Awaited asks(&button);
            RequestPetEggSpeedHelp(-1, 0);
        }
        game.run(0.1f);
    }
    // Both requests ask for the same help, so the second isn't sent although another button asked
    // for it.
    EXPECT_EQ(std::ranges::count(game.sent(), Help), 1);
}

// Few of these are answered by the message with the next number, and some by none.
TEST(Buttons, AreFreeAsSoonAsTheirRequestsAreAnswered) {
    Game game;
    game.enterCity();
    game.run(1);
    // These go to the server's usual handlers, in contrast to the tests above, so each shows that
    // the game recognises what the server really sends.
    const std::pair<const char*, void (*)()> orders[] = {
        {"the last backup", [] { RequestBuildingBackTimeLong(0); }},
        {"an achievement", [] { RequestGainAchieveAward(1, 0); }},
        {"a task done by going there", [] { RequesCompleteActiveTask(176); }},
        {"a talk given up", [] { RequestDelPrivateChatRole(7); }},
        {"a line for everybody", [] { RequestChat(Chat_World, "Good day", 0, ChatLine_Text); }},
    };
    for (const auto& [name, order] : orders) {
        const int button = 0;
        {
            const Awaited asks(&button);
            order();
        }
        game.run(0.3f);
        EXPECT_FALSE(Awaited::IsBy(&button)) << name;
    }
}
