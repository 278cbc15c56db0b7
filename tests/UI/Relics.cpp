// Relics, by touches alone: chips open them, they grow, and the lottery and the cards bring chips.
#include "sample/server/Relics.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Relics/HolyCardFrame.h"
#include "Classes/UI/Relics/HolyFrame.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"
#include "Classes/UI/Relics/HolyUpFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "localdata/UserSettings.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"

using sample::Message;

namespace {

constexpr const char *Tab = "HolyFrame", *Up = "HolyUpFrame", *Chips = "HolyChipSelFrame",
                     *Lottery = "HolyLotteryFrame", *Card = "HolyCardFrame";
constexpr int Scroll = 3388;

// The tests put what the player owns into the server's data, enter the city, and then touch the
// screens. Results are read on both sides: relic() and bonus() ask the game, kept() and items()
// ask the server.
struct Relics : testing::Test {
    struct Owned {
        int id, level, star, chips;
    };
    // Relics and items have to be written before enterCity(), which brings them into the game.
    // Without relics the welcome stays open, so that a newcomer still gets his first chips. The
    // lottery's mark is set last; a test that wants the animation sets it back to 0 after this
    // call.
    void enter(std::initializer_list<Owned> relics = {}, const std::map<int, int>& items = {}) {
        for (const auto& [id, level, star, chips] : relics) {
            Json::Value& relic = kept("holyRelics")[std::to_string(id)];
            relic["level"] = level;
            relic["star"] = star;
            relic["chips"] = chips;
        }
        for (const auto& [item, count] : items) kept("items")[std::to_string(item)] = count;
        if (relics.size()) game.player()["relicsWelcomed"] = true;
        game.player()["money"] = 50'000;
        game.enterCity();
        g_ScreenMarks.holyLottery = 1;
    }
    void openTab() {
        HeroEntranceFrame::m_pThis->Show(Entrance_Relics, Train_Heroes);
        game.run(0.5f);
    }
    void openLottery() {
        HolyLotteryFrame::m_pThis->Show();
        game.run(0.5f);
    }
    // Lets half a second pass after the touch, enough for an answer on a quick line. Tests that
    // must act before the answer call game.tap() themselves.
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.5f); }
    Json::Value& kept(const char* what) { return game.player()[what]; }
    // An item that he never had reads as 0, since a missing entry is null in JSON.
    int items(int id) { return kept("items")[std::to_string(id)].asInt(); }
    const T_HeroHoly_Data& relic(int id) { return *Player_Holy::m_pThis->GetHeroHolyData(id); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    // Takes over the answer to 6330, which opening the lottery asks for, and has the server send
    // the relics as it does for battles. The hook is set before sendRelics(), or it would miss the
    // message. If nothing is caught, told keeps its id 0 and the check of 2017 fails.
    const Message& toldForBattle() {
        game.server->answer(6330, [this](sample::Client& client, const Message&) {
            client.onAnswered = [this](const std::string& bytes) { told = Message(bytes); };
            sendRelics(client, client.user, sample::HisOwn);
        });
        openLottery();
        EXPECT_EQ(told.id(), 2017);
        return told;
    }
    HeroBonus bonus() {
        HeroBonus all{};
        Player_Holy::m_pThis->GetHolyAttrAll(all.data());
        return all;
    }
    // Counts the visible cells, so 0 means that no results are on display, be it before a draw or
    // after they were put away.
    int shownResults() {
        const auto& cells = HolyLotteryFrame::m_pThis->Get<D_Canvas>("#Results")->GetControls();
        return int(std::ranges::count_if(cells, [](const auto& cell) { return cell->IsVisibleEx(); }));
    }
    Game game;
    // 1013 bytes, so that the last byte read by the tests, at 1012, exists even if no message was
    // caught.
    Message told{0, 1013};
};

}  // namespace

TEST_F(Relics, ANewcomerWakesHisFirstOneAndAllHeroesGrow) {
    enter();
    openTab();
    ASSERT_TRUE(isShown("RewardViewFrame")) << "he is told what he found";
    tap("RewardViewFrame", "#Close");
    EXPECT_EQ(relic(1).amount, 30u);
    EXPECT_EQ(bonus(), HeroBonus{});
    // Builds the hero's card from the server's data each time it is called, so the value before
    // waking has to be taken before the touches below.
    const auto card = [this] { return std::array(sample::heroCard(game.player(), kept("heroes")[0]).skinBonus); };
    const u32 before = card()[0];
    tap(Tab, FormatText("#T.A_%d", {5 - int(relic(1).info->Quality)}));  // its tab chooses what can be woken
    tap(Tab, "#Btn3");
    EXPECT_EQ(relic(1).level, 1);
    // Waking took all 30 chips that he had found.
    EXPECT_EQ(relic(1).amount, 0u);
    EXPECT_EQ(bonus()[0], 60u);
    EXPECT_EQ(card()[0], before + 60) << "others see it, too";
    tap(Tab, "#Btn1");
    tap(Up, "#Btn");
    EXPECT_EQ(relic(1).level, 2);
    EXPECT_EQ(game.text(Up, "#Item.LvlUp.L_1"), "Lv.2");
    EXPECT_EQ(items(3387), 4) << "what the page showed was taken";
}

TEST_F(Relics, MissingMaterialsAreMadeFromLesserOnes) {
    // Nine of the lesser item let him make three at most. The step from level 4 to 5 spends two of
    // them: 3 - 2 = 1 is left.
    enter({{1, 4, 2, 0}}, {{3387, 9}});
    openTab();
    HolyUpFrame::m_pThis->Show(1, HolyUp_Level);
    game.run(0.5f);
    tap(Up, "#Items.Item1");
    tap(Up, "Main.L3.C.MaxBtn");
    EXPECT_EQ(game.text(Up, "Main.L3.Items.Item_2.Num"), "+3");
    tap(Up, "#BtnEx");
    game.run(1);
    tap(Up, "#Tab_1");
    tap(Up, "#Btn");
    EXPECT_EQ(relic(1).level, 5);
    EXPECT_EQ(items(3389), 1) << "three were made, two spent";
}

TEST_F(Relics, AStarTakesChipsOfOthersButNotItsOwnTwice) {
    // The star takes 45 own chips, and ten of any relics.
    enter({{1, 1, 2, 50}, {4, 1, 1, 7}, {5, 1, 0, 40}}, {{3389, 50}});
    openTab();
    // After the 45 of its own, 50 - 45 = 5 remain. With the 7 of relic 4 that makes 12, enough for
    // the ten. The five must not be counted among the 45 as well.
    EXPECT_TRUE(relic(1).CanUpStar()) << "five of its own are left, and seven";
    HolyUpFrame::m_pThis->Show(1, HolyUp_Star);
    game.run(0.5f);
    tap(Up, "#Btn");
    EXPECT_EQ(relic(1).star, 2) << "none were chosen";
    // An ASSERT leaves only the lambda, so the callers wrap it in ASSERT_NO_FATAL_FAILURE to stop
    // the test, too.
    const auto choose = [this] {
        tap(Up, "#Items.Item3");
        ASSERT_TRUE(isShown(Chips));
        tap(Chips, "#Item.#Btn1");
        EXPECT_EQ(game.text(Chips, "#Item.Num"), "10/10");
        tap(Chips, "#Item.#Btn2");
    };
    ASSERT_NO_FATAL_FAILURE(choose());
    // Closing the screen must forget the choice. Otherwise the next visit would spend chips that
    // the player doesn't see chosen.
    HolyUpFrame::m_pThis->Close(false);
    game.run(0.5f);
    HolyUpFrame::m_pThis->Show(1, HolyUp_Star);
    game.run(0.5f);
    tap(Up, "#Btn");
    EXPECT_EQ(relic(1).star, 2) << "they were chosen for the last visit";
    ASSERT_NO_FATAL_FAILURE(choose());
    tap(Up, "#Btn");
    EXPECT_EQ(relic(1).star, 3);
    // 5 + 7 - 10 = 2 remain, whichever of the two relics they belong to.
    EXPECT_EQ(relic(1).amount + relic(4).amount, 2u);
    EXPECT_EQ(relic(5).amount, 40u) << "without a star it gives none";
}

// The attributes that the game adds up are those that the server brings into battles.
TEST_F(Relics, CountInBattlesAsTheScreensSay) {
    enter({{1, 4, 2, 0}, {2, 10, 5, 0}, {3, 3, 1, 0}, {9, 2, 1, 0}});
    // Written straight into the server's data after the city was entered. The game learns of it
    // through what the server tells next: 3 before the chips are found, 4 afterwards.
    for (Json::Value& relic : kept("holyRelics")) relic["stacks"] = 3;
    game.receive(Message(3362, 1020).set<u8>(6, 0));
    sample::findChips(*game.server->player(), 1);
    game.run(0.5f);
    EXPECT_EQ(relic(1).stacks, 4);
    const Message& told = toldForBattle();
    // Seven numbers of four bytes lie from 984 to 1011 in the order of bonus(), and the byte at
    // 1012 follows them.
    for (size_t i = 0; i < 7; ++i) EXPECT_EQ(told.get<u32>(984 + 4 * i), bonus()[i]) << i;
    EXPECT_EQ(told.get<u8>(1012), 1) << "rage from the start";
}

TEST_F(Relics, ComeToBattlesWithThePetsAlbum) {
    constexpr int Pages = 5, RealDamage = 95, LessRealDamage = 98;
    enter();
    // The album has to be there before toldForBattle(), because the message is made from the
    // server's data at that moment.
    kept("petAlbum") = Pages;
    const Message& told = toldForBattle();
    // The first seven go where the relics' attributes go. The last two, shown[7] and shown[8],
    // travel as pairs of a kind and its value, at 24 and 32.
    std::array<u32, 9> shown{};
    EXPECT_TRUE(StaticDB::GetAllPetAlbumAddtion(shown.data(), Pages));
    for (size_t i = 0; i < 7; ++i) EXPECT_EQ(told.get<u32>(984 + 4 * i), shown[i]) << i;
    EXPECT_EQ((std::array{told.get<u32>(24), told.get<u32>(28)}), (std::array<u32, 2>{RealDamage, shown[7]}));
    EXPECT_EQ((std::array{told.get<u32>(32), told.get<u32>(36)}), (std::array<u32, 2>{LessRealDamage, shown[8]}));
}

TEST_F(Relics, DrawsCostWhatTheButtonsSay) {
    enter({}, {{Scroll, 11}});
    // Takes more than he can have, which leaves him at zero: the 520 given later, less 500 for ten
    // draws, are exactly the 20 expected below.
    sample::change(*game.server->player(), sample::Credit, -1'000'000);
    openLottery();
    tap(Lottery, "#OneCanvas");
    EXPECT_EQ(shownResults(), 1) << "the first one is free";
    // While results are on display, a touch on either button only puts them away. So this touch
    // clears the free draw, and the next one asks for a draw that he can't pay.
    tap(Lottery, "#TenCanvas");
    tap(Lottery, "#OneCanvas");
    EXPECT_EQ(shownResults(), 0);
    // Drops what was sent so far. The free draw was sent with 2534 as well and would be counted
    // below.
    game.sent();
    tap(Lottery, "#TenCanvas");
    EXPECT_FALSE(std::ranges::count(game.sent(), 2534)) << "he has no starlight";
    sample::change(*game.server->player(), sample::Credit, 520);
    game.run(0.2f);
    tap(Lottery, "#TenCanvas");
    EXPECT_EQ(shownResults(), 10);
    EXPECT_EQ(kept("credit").asInt(), 20);
    // Puts the ten results away before the page is changed.
    tap(Lottery, "#OneCanvas");
    tap(Lottery, "#PageCanvs2");
    tap(Lottery, "#TenCanvas");
    EXPECT_EQ(shownResults(), 10);
    // Ten of the 11 scrolls are spent. The touch that follows clears the results and leaves the
    // last scroll alone.
    EXPECT_EQ(items(Scroll), 1);
    tap(Lottery, "#OneCanvas");
    EXPECT_EQ(game.text(Lottery, "#RewardNum"), "5/5");
    tap(Lottery, "#RewardCanvas");
    // Ten draws with scrolls were counted. The first gift uses up 5, and the other 5 stand towards
    // the next goal of 10.
    EXPECT_EQ(game.text(Lottery, "#RewardNum"), "5/10") << "the other five count on";
}

TEST_F(Relics, ThePricesOfDrawsAreThereAgainIfHeLeftThePrizeAtOnce) {
    const auto hasPrices = [this] { return game.control(Lottery, "#CostCanvas")->isVisible(); };
    enter();
    g_ScreenMarks.holyLottery = 0;  // the prize comes with its animation
    openLottery();
    // Touched without the usual half second, because the test has to follow the animation from its
    // start.
    game.tap(Lottery, "#OneCanvas");
    ASSERT_TRUE(game.runUntil([&] { return !hasPrices(); }));
    ASSERT_TRUE(game.runUntil([] { return !HolyLotteryFrame::m_pThis->IsEffectPlaying(); }));
    // The effect is over but the prices are still hidden. Leaving at just this moment is the case
    // under test: the next visit must bring them back by itself.
    ASSERT_FALSE(hasPrices());
    game.tap(Lottery, "#CloseImg");
    ASSERT_FALSE(isShown(Lottery));
    openLottery();
    EXPECT_TRUE(hasPrices());
}

TEST_F(Relics, ThePreviewOfPrizesExplainsThemAndStaysUntilItIsClosed) {
    constexpr const char *Preview = "HolyRewardInfoFrame", *First = "#Cell0.Item0";
    const auto isLastThere = [this] { return game.control(Preview, "#Cell1.Item2")->isVisible(); };
    enter();
    openLottery();
    game.tap(Lottery, "#TipsImage");
    ASSERT_TRUE(game.runUntil([this] { return isShown(Preview); }));
    ASSERT_TRUE(game.control(Preview, First));
    EXPECT_FALSE(isLastThere()) << "they appear one after another";
    game.run(1);
    EXPECT_TRUE(isLastThere());
    // The number of open screens is compared, so the test needn't know which one explains the
    // prize.
    const size_t screens = game.screens().size();
    tap(Preview, First);
    EXPECT_EQ(game.screens().size(), screens + 1) << "its explanation";
    FrameManager::m_pThis->GetTopFrame(0)->Close(false);
    // Goes to the other page and back. The last cell must be there at once, not appear one after
    // another again.
    tap(Preview, "#PageCanvs2");
    tap(Preview, "#PageCanvs1");
    EXPECT_TRUE(isLastThere()) << "a list is made once";
    // A touch in the corner, beside the window, must not close it.
    game.tap({2, 2});
    game.run(0.5f);
    EXPECT_TRUE(isShown(Preview));
}

TEST_F(Relics, WhatIsSpentWhileAnAnswerIsOnItsWayIsShownWhereItWasSpent) {
    enter({}, {{Scroll, 7}});
    openLottery();
    tap(Lottery, "#PageCanvs2");
    // Each round is one draw and one touch that puts its result away, so five rounds cost five
    // scrolls: 7 - 5 = 2.
    for (int draws = 0; draws < 5; ++draws) {
        tap(Lottery, "#OneCanvas");
        tap(Lottery, "#OneCanvas");
    }
    ASSERT_EQ(items(Scroll), 2);
    sample::SlowLine::seconds = 1;
    // Both touches come before any answer, as the line now takes a second. The draw's result must
    // show although the gift opens over it.
    game.tap(Lottery, "#RewardCanvas");
    game.tap(Lottery, "#OneCanvas");
    game.run(4);
    EXPECT_EQ(shownResults(), 1) << "behind the gift";
    // Clears the result first; only the next touch draws. The page is then changed while that draw
    // is on its way.
    tap(Lottery, "#OneCanvas");
    game.tap(Lottery, "#OneCanvas");
    game.tap(Lottery, "#PageCanvs1");
    game.run(4);
    EXPECT_EQ(shownResults(), 1);
    EXPECT_TRUE(game.control(Lottery, "#RewardNum")->isVisible()) << "still the page of scrolls";
}

TEST_F(Relics, ADrawOutlivesItsConnection) {
    enter({}, {{Scroll, 10}});
    openLottery();
    tap(Lottery, "#PageCanvs2");
    // The server carries out the draw as usual and falls silent right after it. The scrolls are
    // thus spent while the connection dies, and the ten prizes must still show once it is back,
    // without being paid twice.
    game.server->answer(2534, [&](sample::Client& client, const Message& request) {
        sample::answers().at(2534)(client, request);
        game.server->isSilent = true;
    });
    game.tap(Lottery, "#TenCanvas");
    ASSERT_TRUE(game.runUntil([&] { return game.server->isSilent; }));
    outlastSilence(game);
    ASSERT_TRUE(game.runUntil([&] { return shownResults() == 10; }));
    EXPECT_EQ(items(Scroll), 0);
}

TEST_F(Relics, TheLotteryCanBeLeftAfterALostAnswer) {
    enter();
    openLottery();
    // The draw is never answered. The lottery must not go on waiting for it, or its close button
    // would stay dead.
    loseForGood(game, 2534, [this] { game.tap(Lottery, "#OneCanvas"); });
    openLottery();
    tap(Lottery, "#CloseImg");
    EXPECT_FALSE(isShown(Lottery));
}

TEST_F(Relics, ADrawThatNeverArrivedIsNotTakenForTheOneBefore) {
    constexpr u16 Draw = 2534, TakeUp = 551;
    enter({}, {{Scroll, 11}});
    openLottery();
    tap(Lottery, "#PageCanvs2");
    tap(Lottery, "#TenCanvas");
    // Puts the ten results away, so that those counted at the end can't be the old ones.
    tap(Lottery, "#OneCanvas");
    ASSERT_EQ(shownResults(), 0);
    const std::string user = game.server->player()->user;
    // Remembered before the lost draw: it is the last number that the server really received from
    // him.
    const u32 received = game.server->sequences[user];
    // This draw is swallowed: the server falls silent without carrying it out, so nothing is
    // spent.
    game.server->answer(Draw, [&](sample::Client&, const Message&) { game.server->isSilent = true; });
    game.tap(Lottery, "#OneCanvas");
    ASSERT_TRUE(game.runUntil([&] { return game.server->isSilent; }));
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
    // The usual answer has to be back before the silence ends, because the game sends the draw
    // again after it has reconnected.
    game.server->answer(Draw, sample::answers().at(Draw));
    game.server->answer(TakeUp, [&](sample::Client& client, const Message& request) {
        // Set back before the usual answer runs, so that the game is told its draw never came. If
        // it took the earlier ten for the answer, ten results would show instead of one, and the
        // last scroll would remain.
        client.server.sequences[user] = received;
        sample::answers().at(TakeUp)(client, request);
    });
    game.server->isSilent = false;
    ASSERT_TRUE(game.runUntil([&] { return shownResults() > 0; }));
    EXPECT_EQ(shownResults(), 1);
    EXPECT_EQ(items(Scroll), 0);
}

TEST_F(Relics, TheSamePrizeTwiceDoesNotLockTheLottery) {
    enter({}, {{Scroll, 10}});
    openLottery();
    tap(Lottery, "#PageCanvs2");
    // Answers each draw with the very same prize, so that the second message differs in nothing
    // from the first. Both must show a result, and both must let it be put away.
    game.server->answer(2534, [](sample::Client& client, const Message&) {
        client.send(Message(2535, 92).set<u8>(6, 1).set<u16>(8, 22).set<u16>(10, 1).set<i32>(12, 2));
    });
    for (int draws = 0; draws < 2; ++draws) {
        tap(Lottery, "#OneCanvas");
        EXPECT_EQ(shownResults(), 1);
        tap(Lottery, "#OneCanvas");
        EXPECT_EQ(shownResults(), 0);
    }
}

TEST_F(Relics, ACardPaysOnceADay) {
    enter();
    sample::change(*game.server->player(), sample::Diamonds, 150);
    HolyCardFrame::m_pThis->Show(false);
    game.run(0.5f);
    tap(Card, "#A_1.Btn");
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    // The card costs all of the 150 diamonds and brings 5 scrolls at once. The day's own reward
    // comes with the next touch and makes them 6.
    EXPECT_EQ(kept("diamonds").asInt(), 0);
    EXPECT_EQ(items(Scroll), 5);
    EXPECT_TRUE(Player_Holy::m_pThis->IsHolyCardRebate());
    // The rewards lie over the card's screen and have to go before its button can be touched
    // again.
    GainRewardPopFrame::m_pThis->Close(false);
    game.run(0.5f);
    // An item that can still be had answers to touches with its explanation; one that he has
    // already received doesn't.
    const auto isExplained = [this](const char* reward) { return game.control(Card, reward)->IsTouchEnable(); };
    EXPECT_FALSE(isExplained("#A_1.C.Item1")) << "he has it";
    EXPECT_TRUE(isExplained("#A_1.B.Item1"));
    tap(Card, "#A_1.Btn");
    EXPECT_EQ(items(Scroll), 6);
    EXPECT_FALSE(Player_Holy::m_pThis->IsHolyCardRebate());
}

TEST_F(Relics, WhatDoesNotFitTheTablesHarmsNothing) {
    enter();
    Message lies(3360, 1016);
    // Entries are 16 bytes long and start at 24, so the second begins at 40. Relic 3 gets numbers
    // far beyond its tables, and 999 is no relic at all.
    for (const auto& [place, id] : {std::pair(0, 3), {1, 999}})
        lies.set<u16>(24 + 16 * place, u16(id)).set<u8>(26 + 16 * place, 255).set<u8>(27 + 16 * place, 255);
    // The count says 255 entries, more than the message can hold.
    game.receive(lies.set<u8>(6, 255));
    game.receive(Message(3366, 24).set<u16>(8, 999));
    game.receive(Message(3365, 1024).set<u8>(4, 1).set<u8>(5, 1).set<u8>(6, 255).set<u32>(8, 999).set<i32>(12, -5));
    openTab();
    // Numbers that are too high end at the last level and the last star, where the button offers
    // nothing more.
    EXPECT_EQ(relic(3).level, 10);
    EXPECT_TRUE(relic(3).IsAtLastStar());
    HolyUpFrame::m_pThis->Show(3, HolyUp_Star);
    game.run(0.2f);
    EXPECT_FALSE(game.control(Up, "#Btn")->IsTouchEnable());
}
