// Festivals: players pay and get what the screen shows, once.
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"
#include "Classes/UI/Event/Festival/FestivalHeroSelectFrame.h"
#include "sample/server/Items.h"
#include "tests/UI/TimedEvent.h"
#include "tests/support/Cover.h"

namespace {

// The lamps are counted twice: held is the bag as the game shows it, kept is the server's record.
// While an answer is on its way the two may differ, and most of the tests below are about that
// time.
struct Festivals : TimedEvent {
    static constexpr const char *Screen = "FestivalFrame", *Count = "FestExchangePopFrame";
    static constexpr const char* Offer = "CanvasMain.CanvasMain_1.ListBox[0].CanvasCell1.ExchangeBtn";
    static constexpr u16 Lamp = 5400;
    void SetUp() override {
        game.enterCity();
        sample::giveItem(*game.server->player(), Lamp, 10);
        // The gift reaches the bag by message, so the screen is opened after it has arrived. If it
        // doesn't arrive, the fatal failure in SetUp keeps the test itself from running.
        ASSERT_TRUE(game.runUntil([this] { return held() == 10; }));
        FestivalFrame::m_pThis->Show();
        game.run(1);
    }
    void tap(const char* screen, const std::string& path) { game.tap(screen, path, 1); }
    int held() { return CItemMgr::m_pThis->GetItemNumByID(Lamp); }
    int kept() { return game.player()["items"][std::to_string(Lamp)].asInt(); }
};

}  // namespace

TEST_F(Festivals, LampsBuyWhatTheOfferShows) {
    const int money = game.player()["money"].asInt();
    tap(Screen, Offer);
    // The number starts at 1, so this makes it 2: two lamps go, and 2 * 400 in money comes.
    tap(Count, "CanvasMain.OptCanvas.plusBtn");
    tap(Count, "CanvasMain.ComfirmBtn");
    EXPECT_EQ(game.player()["money"].asInt(), money + 2 * 400);
    EXPECT_EQ(kept(), 8);
    EXPECT_EQ(held(), 8);
}

TEST_F(Festivals, ARefusalGivesBackWhatWasTaken) {
    // 1662 asks for an exchange and 1663 answers it; here a 4 in byte 4 refuses. The lamp leaves
    // the bag as soon as the exchange is confirmed, so the refusal has to bring it from 9 back to
    // 10.
    game.server->answer(1662, [](sample::Client& client, const sample::Message& request) {
        client.send(sample::Message(1663, 32).set<u8>(4, 4).set<u8>(5, request.get<u8>(32)));
    });
    tap(Screen, Offer);
    tap(Count, "CanvasMain.ComfirmBtn");
    EXPECT_EQ(held(), 10);

    game.server->answer(1662, [](sample::Client& client, const sample::Message&) {
        // Sets the lamps to 3 before the refusal comes. That count is the server's last word:
        // adding the lamp that was taken would make 4, and going back to the old count would make
        // 10.
        client.send(sample::Message(2501, 10).set<u16>(4, Lamp).set<u16>(6, 3));
        client.send(sample::Message(1663, 32).set<u8>(4, 4));
    });
    tap(Screen, Offer);
    tap(Count, "CanvasMain.ComfirmBtn");
    EXPECT_EQ(held(), 3) << "what the server says meanwhile holds";
}

TEST_F(Festivals, AnAnswerThatWasLostGivesNothingBackLater) {
    // Long enough that the answer is still on its way when the line is lost. The server has
    // carried the exchange out, as its 9 lamps show.
    sample::SlowLine::seconds = 1000;
    tap(Screen, Offer);
    tap(Count, "CanvasMain.ComfirmBtn");
    loseLine();
    ASSERT_EQ(kept(), 9);
    game.server->answer(1662, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(1663, 32).set<u8>(4, 4));
    });
    tap(Screen, Offer);
    tap(Count, "CanvasMain.OptCanvas.plusBtn");
    tap(Count, "CanvasMain.ComfirmBtn");
    // 9 - 2 + 2 = 9. If the lamp of the lost exchange were still noted as taken, this refusal
    // would give it back as well and make 10.
    EXPECT_EQ(held(), 9) << "two were taken, and two come back";
}

// In the arena this is the first that he hears of it.
TEST_F(Festivals, AFindIsToldAsItFliesIntoTheBag) {
    MSG_RESP_FESTIVAL_BATTLE_ITEM find{};
    find.item = Lamp;
    find.count = find.isFound = 1;
    PlayerFestival::m_pThis->Server_RespFestivalBattleItem(&find);
    const std::string told = toast();
    // Covers the notice with another text. When the first text is seen again, it must have been
    // told anew, and that may not happen within the first second of the flight.
    MsgInfoFrame::m_pThis->ShowMsg("-");
    PlayerFestival::m_pThis->PlayFestivalItemEffect(game.control(Screen, "CanvasMain"));
    game.run(1);
    EXPECT_EQ(toast(), "-");
    EXPECT_TRUE(game.runUntil([&] { return toast() == told; }));
}

TEST_F(Festivals, TheSameExchangeBeforeTheAnswerTakesNothingMore) {
    // Four taps of one second each fit into the five seconds, so the second exchange is confirmed
    // before the first is answered. It may not take a lamp: 9 remain, not 8.
    sample::SlowLine::seconds = 5;
    for (int times = 0; times < 2; ++times) {
        tap(Screen, Offer);
        tap(Count, "CanvasMain.ComfirmBtn");
    }
    EXPECT_EQ(held(), 9);
}

TEST_F(Festivals, WhatWasExchangedAsTheLineBrokeCountsOnce) {
    const int money = game.player()["money"].asInt();
    // The tap on the button ends one second after the exchange was confirmed, so the line breaks
    // with the answer still under way. The server has to count the exchange once, and the game has
    // to agree with it afterwards.
    sample::SlowLine::seconds = 2;
    tap(Screen, Offer);
    tap(Count, "CanvasMain.ComfirmBtn");
    EXPECT_EQ(held(), 9) << "what is on its way isn't in the bag";
    reconnect(game);
    EXPECT_EQ(kept(), 9);
    EXPECT_EQ(game.player()["money"].asInt(), money + 400);
    EXPECT_TRUE(game.runUntil([this] { return held() == 9; }));
}

TEST_F(Festivals, EachVisitBeginsWithTheFirst) {
    tap(Screen, "CanvasMain.CanvasTabs.CanvasTab_2");
    const int chosen = FestivalFrame::m_pThis->GetFestival();
    // The screen is covered and comes back. What was chosen on the second tab must not be kept.
    coverForAMoment(game);
    EXPECT_NE(FestivalFrame::m_pThis->GetFestival(), chosen);
}

TEST_F(Festivals, AHeroGoesAlongOnceHeIsChosen) {
    // Ends with a dot, so that the names of the controls in the cell can be added.
    constexpr const char* Row = "CanvasMain.CanvasMain_2.ListBox[0].CanvasCell1.";
    const size_t heroes = GetMainPlayer()->GetHeroList().size();
    tap(Screen, "CanvasMain.CanvasTabs.CanvasTab_2");
    tap(Screen, std::string(Row) + "ExchangeBtn");
    EXPECT_EQ(game.screens().back(), Screen) << "nobody is chosen";
    tap(Screen, std::string(Row) + "ItemCanvas1.HeroCanvs");
    tap("FestivalHeroSelectFrame", "PopFrame.HeroListBox[0].CanvasCell1.SelCanvas");
    tap("FestivalHeroSelectFrame", "PopFrame.SubMitCanvas");
    tap(Screen, std::string(Row) + "ExchangeBtn");
    tap("AlertFrame", "CanvasMain.SubMitCanvas");
    EXPECT_EQ(GetMainPlayer()->GetHeroList().size(), heroes - 1);
    EXPECT_EQ(game.player()["heroes"].size(), heroes - 1);
    // The ten lamps from SetUp and three as the reward. The hero is gone on both sides.
    EXPECT_EQ(kept(), 13);
}

// Heroes are bought for scraps, too.
TEST(FestivalOffers, HeroesBringFewerScrapsThanTheyCost) {
    constexpr int ByQuality = 21;
    // Finds the lowest price in scraps that satisfies a wish. A wish is the ID of a hero or, if
    // byQuality is set, a quality in the bits above the lowest eight: 1024 >> 8 is quality 4. If
    // no such hero is sold the result is INT_MAX, so that no reward seems too high.
    const auto priceOf = [](int wish, bool byQuality) {
        int least = INT_MAX;
        for (sample::Row kind : sample::table("ExchangeChip"))
            for (sample::Row sold : kind) {
                const int hero = sample::number(sold, "ID");
                const int quality = sample::number(sample::findRow(sample::table("Hero"), hero), "Quality");
                if (byQuality ? quality == wish >> 8 : hero == wish)
                    least = std::min(least, sample::number(sold, "HeroChipNum"));
            }
        return least;
    };
    int offers = 0;
    for (sample::Row festival : sample::table("Festivals"))
        for (sample::Row offer : festival) {
            const std::vector<int> wishes = sample::numbersOf(offer, "Heroes");
            // Wider than int, because several wishes without a seller would add up INT_MAX more
            // than once.
            i64 price = 0;
            // Wishes lie in groups of three numbers, and the first of each says which hero is
            // wanted. An incomplete group at the end is left out.
            for (size_t i = 0; i + 2 < wishes.size(); i += 3)
                price += priceOf(wishes[i], sample::number(festival, "Kind") >= ByQuality);
            for (const sample::Goods& reward : sample::goods(offer->Attribute("Rewards"))) {
                if (wishes.empty() || reward.kind != GoodsKind::HeroClips) continue;
                EXPECT_LT(reward.amount, price) << "offer " << offer->Attribute("Id");
                ++offers;
            }
        }
    // Without this, tables that hold no such offer would let the test pass unchecked.
    EXPECT_GT(offers, 0);
}

TEST_F(Festivals, OneFollowsTheOther) {
    now += 3600;
    game.receive(
        sample::Message(1661, 796).set<u32>(12, 1).set<u8>(16, 9).set<u8>(17, 3).set<u8>(21, 1).set<u8>(22, 1));
    ASSERT_TRUE(game.runUntil([] { return !FestivalFrame::m_pThis->IsShow(); }));
    // The screen closes by itself first. The list of open festivals is waited for separately, and
    // 9, the number sent in byte 16, may not be found any more.
    ASSERT_TRUE(game.runUntil([] { return PlayerFestival::m_pThis->GetOpen().size() == 3; }));
    EXPECT_FALSE(PlayerFestival::m_pThis->GetFestivalInfo(9));
}

TEST_F(Festivals, OneThatBeginsHasItsTabAtOnce) {
    const int chosen = FestivalFrame::m_pThis->GetFestival();
    // Read before the message, which lengthens the list. Tabs count from 1, so with three open the
    // new one is the fourth.
    const size_t tab = PlayerFestival::m_pThis->GetOpen().size() + 1;
    game.receive(sample::Message(1661, 796)
                     .set<u32>(12, 1000)
                     .set<u8>(16, 9)
                     .set<u8>(17, 3)
                     .set<u8>(21, 2)
                     .set<u8>(22, 2)
                     .set<u8>(23, 255));
    EXPECT_TRUE(game.runUntil([=, this] {
        return game.control(Screen, "CanvasMain.CanvasTabs.CanvasTab_" + std::to_string(tab))->isVisible();
    }));
    // The new tab may not draw the player away from the festival he is looking at.
    EXPECT_EQ(FestivalFrame::m_pThis->GetFestival(), chosen);
}

TEST_F(Festivals, NonsenseDoesNoHarm) {
    for (const u8 kind : {1, 11, 255}) {
        sample::Message nonsense(1661, 796);
        // Fills everything from byte 8 on with the highest value, and a few fields are then set
        // again. What is left at 0xff reaches the screen as counts and IDs that make no sense.
        for (size_t at = 8; at < 796; ++at) nonsense.set<u8>(at, 0xff);
        game.receive(
            nonsense.set<u8>(16, 7).set<u8>(17, 3).set<u8>(19, 0).set<u8>(20, kind).set<u8>(21, 1).set<u8>(22, 1));
        FestivalFrame::m_pThis->Close(false);
        // Shown anew, so that the screen is built from the message just received.
        FestivalFrame::m_pThis->Show();
        game.run(1);
        ASSERT_EQ(game.screens().back(), Screen);
        // Kind 1 uses the first panel, 11 and 255 the second, whose cells have a place for a hero.
        // That place is therefore tapped for the latter two only.
        const std::string panel = kind == 1 ? "CanvasMain.CanvasMain_1" : "CanvasMain.CanvasMain_2";
        if (kind > 1) tap(Screen, panel + ".ListBox[0].CanvasCell1.ItemCanvas1.HeroCanvs");
        if (kind > 1) FestivalHeroSelectFrame::m_pThis->Close(false);
        tap(Screen, panel + ".ListBox[0].CanvasCell1.ExchangeBtn");
    }
    // An answer with odd numbers comes last. After all the taps and messages, the bag must still
    // hold the ten lamps from SetUp.
    game.receive(sample::Message(1663, 32).set<u8>(5, 7).set<u8>(7, 255).set<u16>(8, 9));
    game.run(1);
    EXPECT_EQ(held(), 10);
}
