// Hero poker, from the battle hall through whole games to what they earn.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/Logic/Event/HeroPoker/PokerInterface.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardGetFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardMainFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardResultFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardSelectLevelFrame.h"
#include "sample/server/Goods.h"
#include "sample/server/MiniGames.h"
#include "tests/UI/TimedEvent.h"
#include "tests/support/Visitor.h"
#include "uitoolkit/D_ListBox.h"

namespace {

constexpr const char *Main = "HeroCardMainFrame", *Choice = "HeroCardSelectLevelFrame", *Table = "HeroCardPlayFrame",
                     *Result = "HeroCardResultFrame";

// This is no member of the fixture, because findTheBest runs it too, with another Game. A failed
// ASSERT returns only from here: in SetUp googletest then skips the test body, while other callers
// have to check for the failure themselves.
void comeIn(Game& game) {
    game.enterCity();
    BattleEntraceFrame::m_pThis->Show(EntraceTab_Seasons, false);  // the hall asks the server whether the event is open
    ASSERT_TRUE(game.runUntil([] { return Player_MiniGame::m_pThis->GetActivityEndTime(Activity_HeroCards) > 0; }));
    HeroCardMainFrame::m_pThis->Show();
    // The player is given the first cards.
    ASSERT_TRUE(game.runUntil([] { return HeroCardGetFrame::m_pThis->IsShow(); }));
    HeroCardGetFrame::m_pThis->Close(false);
    game.run(1);
}

// Three views of one game are compared here: state() is what the server keeps, record() what the
// client was told, and PokerInterface what the rules at the table work with. Some tests write into
// the first to set a scene and then make the client ask again.
struct HeroPoker : TimedEvent {
    void SetUp() override { comeIn(game); }
    void begin() {
        game.tap(Main, "#Btn_3");
        ASSERT_TRUE(game.runUntil([] { return HeroCardSelectLevelFrame::m_pThis->IsShow(); }));
        fight();
    }
    // Kept apart from begin(), since a game returns to the choice after each beaten blind and goes
    // on from there without #Btn_3.
    void fight() {
        game.run(1.5f);
        game.tap(Choice, "CanvasMain.CanvasBtns.BtnStart");
        ASSERT_TRUE(game.runUntil([] { return HeroCardPlayFrame::m_pThis->IsShow(); }));
        game.run(0.5f);
    }
    // Touches cards by id, not by place. The hand is taken once, before the first touch, and the
    // smaller number counts: choose(5) with three cards left touches three.
    void choose(size_t count) {
        const auto hand = record().Hand();
        for (size_t i = 0; i < std::min(count, hand.size()); ++i)
            game.tap(Table, "CanvasBottom.Canvas1.CanvasCard.CardItem_" + std::to_string(hand[i].id));
        game.run(0.2f);
    }
    // A reference into the server's own data: writing to it changes the game there without telling
    // the client. JsonCpp's operator[] adds a missing member as null, so whether a member exists
    // has to be asked with isMember before it is touched.
    Json::Value& state() { return game.player()["miniGames"]["7"]["poker"]; }
    // The ids are not sorted here, while toldHand sorts its own, so both are equal only if the
    // rules give their cards in ascending order.
    static std::vector<u8> rulesHand() {
        const auto& hand = PokerInterface::m_This->GetHand();
        return {hand.begin(), hand.end()};
    }
    static std::vector<u8> toldHand() {
        std::vector<u8> ids;
        for (const HeroPokerHandCard& card : record().Hand()) ids.push_back(card.id);
        std::ranges::sort(ids);
        return ids;
    }
    static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
    static const MsgHeroPokerGame& record() { return player().GetHeroPokerGame(); }
};

// The visitor's side of PlayersMeetInTheRanking. An answer fills the list, so it is polled: the
// cast gives null while there is no such list, and the first row is read only once Count is above
// zero.
void findTheBest(Game& game) {
    constexpr const char* Ranking = "MiniGameCommonRewardRankForm";
    ASSERT_NO_FATAL_FAILURE(comeIn(game));
    game.tap(Main, "#ButtonRank");
    EXPECT_TRUE(game.runUntil([&] {
        auto* list = dynamic_cast<D_ListBox*>(game.control(Ranking, "#CanvasRank1.ListBox"));
        return list && list->Count() > 0 &&
               game.text(Ranking, "#CanvasRank1.ListBox[0].CanvasCell1.CanvasOwn.LabelNum") == "100000";
    }));
}
struct Rival {
    Visitor visitor{findTheBest};  // its process has to start before the test's own game
};
// Bases are built in the order they are named, so Rival with its visitor is there before HeroPoker
// and its game. Turned round, the game would start first.
struct HeroPokerForTwo : Rival, HeroPoker {};

}  // namespace

// Plays by a fixed pattern, whatever the cards are worth, so how far it comes is left open. The
// test counts the beaten blinds itself and compares them with the server's record at the end.
TEST_F(HeroPoker, AGameGoesOnUntilHisHandsRunOutAndBothSidesHoldTheSameCards) {
    EXPECT_EQ(game.text(Main, "CanvasTop.CanvasTimes.Label"), "5/5");
    begin();
    EXPECT_EQ(record().stock.power, 4);
    int moves = 0, beaten = 0;
    while (state()["game"].isObject() && moves < 200) {
        if (HeroCardSelectLevelFrame::m_pThis->IsShow()) fight();
        EXPECT_EQ(rulesHand(), toldHand()) << moves;
        choose(5);
        // The last of each three moves throws cards away if a discard is left: moves 0 and 1 play,
        // 2 discards, 3 and 4 play, 5 discards.
        game.tap(Table, moves++ % 3 == 2 && record().discards ? "#ButtonDelete" : "#ButtonPlay");
        // Read after the tap, so the wait relies on the answer not having reached the record yet.
        // The state is watched too, for a move that ends the bout.
        const u8 plays = record().plays, discards = record().discards;
        ASSERT_TRUE(game.runUntil([&] {
            return record().plays != plays || record().discards != discards || record().state != Poker_Playing;
        }));
        game.run(5);
        // Without a result the bout goes on. With one, Poker_None means that the whole game is
        // over, and its result stays open until it is closed after the loop. Any other state is a
        // beaten blind, whose reward leads back to the choice, where the loop fights again.
        if (!HeroCardResultFrame::m_pThis->IsShow()) continue;
        if (record().state == Poker_None) break;
        ++beaten;
        game.tap(Result, "#BtnClose");
        game.run(1);
        game.tap(Table, "CanvasReward.Canvas.Canvas2.BtnSelect");
        ASSERT_TRUE(game.runUntil([] { return HeroCardSelectLevelFrame::m_pThis->IsShow(); }));
    }
    EXPECT_TRUE(state()["game"].isNull());
    EXPECT_EQ(state()["last"][0].asInt(), beaten);
    game.tap(Result, "#BtnClose");
    game.run(1);
    EXPECT_EQ(game.screens().back(), Main);
    EXPECT_TRUE(game.control(Main, "#Btn_3")->isVisible());
    EXPECT_GT(game.control(Main, "A.ImgHero1")->runningActions(), 0) << "he breathes again";
    EXPECT_EQ(game.text(Main, "CanvasTop.CanvasRevival.Label"), std::to_string(state()["coins"].asInt()));
}

TEST_F(HeroPoker, ALostAnswerCountsOnceAndTheTableShowsWhatTheServerHas) {
    begin();
    choose(2);
    // So slow that no answer comes before loseLine. Were the second tap sent as well, the server
    // would hold two moves.
    sample::SlowLine::seconds = 1000;
    game.tap(Table, "#ButtonPlay");
    game.tap(Table, "#ButtonPlay");
    EXPECT_FALSE(game.control(Table, "#ButtonPlay")->IsTouchEnable());
    loseLine();
    EXPECT_EQ(state()["game"]["bout"]["moves"].size(), 1u);
    // Three is what other tests see after one answered play, so the client has caught up with the
    // move whose answer it lost.
    EXPECT_EQ(record().plays, 3);
    EXPECT_EQ(rulesHand(), toldHand());
    choose(1);
    game.tap(Table, "#ButtonPlay");
    game.run(5);
    EXPECT_EQ(state()["game"]["bout"]["moves"].size(), 2u) << "he can go on";
}

TEST_F(HeroPoker, ATableThatComesAnewDuringAHandIsPlayedOn) {
    begin();
    choose(2);
    game.tap(Table, "#ButtonPlay");
    ASSERT_TRUE(game.runUntil([] { return record().plays == 3; }));
    RequestMiniGameHeroCardGameStart(Start_Resume);  // as after a broken connection
    game.run(5);
    EXPECT_EQ(rulesHand(), toldHand());
    choose(1);
    game.tap(Table, "#ButtonPlay");
    EXPECT_TRUE(game.runUntil([&] { return state()["game"]["bout"]["moves"].size() == 2; }));
}

TEST_F(HeroPoker, ARefusedMoveLeavesTheTableReady) {
    begin();
    choose(3);
    // Takes the place of the server's own handler, so the move is answered but entered nowhere:
    // the list of moves stays empty, and the button still has to come free.
    game.server->answer(6706, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(6707, 700).set<u8>(4, 1));
    });
    game.tap(Table, "#ButtonPlay");
    game.run(1);
    EXPECT_TRUE(game.control(Table, "#ButtonPlay")->IsTouchEnable());
    EXPECT_TRUE(state()["game"]["bout"]["moves"].empty());
}

TEST_F(HeroPoker, ATableThatWasCoveredIsPlayedOn) {
    begin();
    HeroCardResultFrame::m_pThis->Show(Poker_GameOver, {}, {});  // any full screen covers the table
    game.run(0.5f);
    EXPECT_FALSE(HeroCardPlayFrame::m_pThis->IsShow());
    game.tap(Result, "#BtnClose");
    game.run(0.5f);
    EXPECT_EQ(rulesHand(), toldHand());
    choose(1);
    game.tap(Table, "#ButtonPlay");
    EXPECT_TRUE(game.runUntil([&] { return state()["game"]["bout"]["moves"].size() == 1; }));
}

// Here the cover comes while the cards are on their way. The table can't be left as long as they
// move, so a movement that is covered must not keep it locked for good.
TEST_F(HeroPoker, ATableThatWasCoveredWhileCardsMovedCanBeLeft) {
    begin();
    choose(1);
    game.tap(Table, "#ButtonPlay");
    ASSERT_TRUE(game.runUntil([] { return record().plays == 3; }));
    HeroCardResultFrame::m_pThis->Show(Poker_GameOver, {}, {});
    game.run(3);
    game.tap(Result, "#BtnClose");
    game.run(0.5f);
    ASSERT_TRUE(HeroCardPlayFrame::m_pThis->IsShow());
    game.tap(Table, "ButtonClose");
    EXPECT_FALSE(HeroCardPlayFrame::m_pThis->IsShow());
}

TEST_F(HeroPoker, NobodyLeavesTheTableWhileCardsMove) {
    begin();
    choose(1);
    game.tap(Table, "#ButtonPlay");
    ASSERT_TRUE(game.runUntil([] { return record().plays == 3; }));
    game.tap(Table, "ButtonClose");
    EXPECT_TRUE(HeroCardPlayFrame::m_pThis->IsShow());
    game.run(5);
    game.tap(Table, "ButtonClose");
    EXPECT_FALSE(HeroCardPlayFrame::m_pThis->IsShow());
}

TEST_F(HeroPoker, WhoLeavesTheTableStillHearsHowTheGameWent) {
    begin();
    choose(1);
    game.server->answer(6706, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(6707, 700).set<u8>(6, Poker_GameOver));
    });
    // Set before the tap, and long enough to outlast the Close after it, so that the end of the
    // game arrives when no table is open.
    sample::SlowLine::seconds = 1;
    game.tap(Table, "#ButtonPlay");
    HeroCardPlayFrame::m_pThis->Close(false);
    EXPECT_TRUE(game.runUntil([] { return HeroCardResultFrame::m_pThis->IsShow(); }));
}

TEST_F(HeroPoker, HeroCardsAreMovedAndSoldAtTheTable) {
    begin();
    // This reference follows what the server does to the cards below. The running bout has heroes
    // of its own, so it gets a copy of the list before the client asks again.
    Json::Value& heroes = state()["game"]["heroes"];
    for (int id : {1, 2, 7}) {
        Json::Value card;
        for (int value : {id, 0, 1}) card.append(value);
        heroes.append(card);
    }
    state()["game"]["bout"]["heroes"] = heroes;
    RequestMiniGameHeroCardGameStart(Start_Resume);
    game.run(1);
    EXPECT_EQ(game.text(Table, "CanvasTopCenter.Canvas1.LabelNum"), "3/5");
    game.tap(Table, "CanvasTopCenter.Canvas1.ListBoxCard1[0].CanvasCell1");
    game.run(1);
    sample::SlowLine::seconds = 1;
    // From 1, 2, 7 card 1 goes right to 2, 1, 7, right again to 2, 7, 1 and left to 2, 1, 7. The
    // sale is tapped while the moves still wait for their answers and must be ignored; tapped
    // again later, it takes card 1 and leaves 2, 7.
    for (const char* button : {"#BtnRight", "#BtnRight", "#BtnLeft", "#BtnSell"})
        game.tap("HeroCardInfoFrame", button, 0.2f);
    game.run(3);
    sample::SlowLine::seconds = 0;
    ASSERT_EQ(heroes.size(), 3u) << "while it is moved nothing is sold";
    EXPECT_EQ(heroes[0][0], 2) << "each tap counts";
    EXPECT_EQ(heroes[1][0], 1);
    EXPECT_EQ(PokerInterface::m_This->GetHeroCard()[1].id, 1);
    game.tap("HeroCardInfoFrame", "#BtnSell");
    game.run(1);
    EXPECT_EQ(heroes.size(), 2u);
    EXPECT_EQ(heroes[1][0], 7);
    EXPECT_EQ(game.text(Table, "CanvasTop.CanvasRevival.Label"),
              std::to_string(StaticDB::GetMiniGameHeroCardInfo().heroCards.at(1).Cost));
}

TEST_F(HeroPoker, AFullRowTakesNoMoreAndHeIsTold) {
    begin();
    Json::Value& table = state()["game"];
    for (int id = 1; id < 6; ++id) {
        Json::Value card;
        for (int value : {id, 0, 1}) card.append(value);
        table["heroes"].append(card);
    }
    table["state"] = Poker_Rewards;
    // Each offer is a value and a kind. The first is refused for want of room, so kind 0 is a hero
    // card; the third brings cash of 7, so kind 2 is money.
    for (const auto& [value, kind] : {std::pair(9, 0), {12, 1}, {7, 2}}) {
        Json::Value offer;
        offer.append(value);
        offer.append(kind);
        table["offers"].append(offer);
    }
    table["blinds"][0][1] = Blind_Beaten;
    // The game was changed at the server only. Leaving the table and coming back through #Btn_2
    // makes the client show it as it is now.
    HeroCardPlayFrame::m_pThis->Close(false);
    game.run(0.5f);
    game.tap(Main, "#Btn_2");
    game.run(1);
    game.tap(Table, "CanvasReward.Canvas.Canvas1.BtnSelect");
    game.run(0.5f);
    EXPECT_EQ(toast(), GetTextInfo(200120));
    EXPECT_EQ(table["heroes"].size(), 5u);
    game.tap(Table, "CanvasReward.Canvas.Canvas3.BtnSelect");
    game.run(0.5f);
    game.tap(Table, "ButtonClose");
    ASSERT_TRUE(game.runUntil([] { return HeroCardSelectLevelFrame::m_pThis->IsShow(); })) << "he stays to choose on";
    EXPECT_EQ(table["cash"].asInt(), 7);
    EXPECT_EQ(table["blinds"][1][1], Blind_Current);
}

TEST_F(HeroPoker, OnTheDayOfRestAGameIsSettledAndNothingBegins) {
    begin();
    state()["game"]["beaten"] = 2;
    const int coins = state()["coins"].asInt();
    const auto letters = game.player()["letters"].size();
    // Stops 60 seconds short of the 3600 that the next test lets pass: the season is being
    // settled, but not yet past. Two beaten blinds are paid with 10 coins, though the player does
    // nothing.
    now += 3600 - 60;
    game.run(2);
    EXPECT_TRUE(state()["game"].isNull());
    EXPECT_EQ(state()["coins"].asInt(), coins + 10);
    EXPECT_TRUE(player().IsInSettlement(Activity_HeroCards)) << "the hall was told";
    EXPECT_TRUE(game.runUntil([&] { return game.player()["letters"].size() == letters + 1; })) << "for his rank";
    choose(1);
    game.tap(Table, "#ButtonPlay");
    game.run(0.5f);
    EXPECT_EQ(toast(), GetTextInfo(175075));
}

TEST_F(HeroPoker, AGameThatOutlivesItsSeasonCountsForTheRankInIt) {
    begin();
    state()["game"]["beaten"] = 3;
    now += 3600;  // the player was away all the time
    game.run(1);
    EXPECT_EQ(game.player()["miniGames"]["7"]["past"][0]["points"], 60);
    EXPECT_NE(game.player()["letters"].toStyledString().find("Hero cards: you came in as number"), std::string::npos);
    EXPECT_FALSE(state().isMember("game"));
}

TEST_F(HeroPokerForTwo, PlayersMeetInTheRanking) {
    sample::MiniGame(*game.server->player(), Activity_HeroCards).gain(100'000);
    visitor.come(game);
    EXPECT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
}

TEST_F(HeroPoker, AHandIsRaisedOnceForWhatIsShownAlsoOnTheLastDay) {
    now += 3600 - 60;
    game.run(2);
    state()["coins"] = 100;
    RequestMiniGameHeroCardEnter();
    game.run(0.5f);
    game.tap(Main, "#ButtonModule");
    game.run(1);
    constexpr const char *Kinds = "HeroCardKindFrame", *Price = "#List_2[0].CanvasCell1.Btn.B.Num";
    const int price = std::stoi(game.text(Kinds, Price));
    sample::SlowLine::seconds = 1;
    game.tap(Kinds, "#List_2[0].CanvasCell1.Btn");
    // Comes while the first answer is on its way. Were it counted, the coins would fall by the
    // price twice.
    game.tap(Kinds, "#List_2[0].CanvasCell1.Btn");
    game.run(3);
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(state()["coins"].asInt(), 100 - price);
    EXPECT_EQ(game.text(Kinds, "#List_2[0].CanvasCell1.Lvl"), "Lv2");
}

TEST_F(HeroPoker, WhatDoesntFitHarmsNothing) {
    begin();
    std::mt19937 dice(5);
    // Nothing is expected but that the client lives through it. Each id gets four messages of its
    // length: one filled with 255 and three with bytes from a generator whose fixed seed repeats
    // them in each run. The first eight bytes stay as Message made them.
    for (u16 id : {6701, 6703, 6705, 6707, 6709, 6711, 6713, 6715, 6717, 6719}) {
        const std::map<u16, u16> lengths = {{6701, 284}, {6703, 764}, {6705, 656}, {6707, 700}, {6709, 656},
                                            {6711, 256}, {6713, 28},  {6715, 408}, {6717, 28},  {6719, 112}};
        for (int round = 0; round < 4; ++round) {
            sample::Message message(id, lengths.at(id));
            for (size_t i = 8; i < lengths.at(id); ++i) message.set<u8>(i, u8(round ? dice() : 255));
            if (id == 6701) message.set<u8>(279, 0);
            game.receive(message);
            game.run(1);
        }
    }
}

TEST_F(HeroPoker, GiftsAndThePassBringHeroCardsAndShowThem) {
    EXPECT_FALSE(state()["heroes"].isMember("12"));
    // Handed to the server's handler directly, so no screen can stop the purchase first: the
    // server itself has to refuse it without diamonds and grant the same request after the gift of
    // 500.
    const sample::Message request = sample::Filled<MSG_REQUEST_MINIGAMECOMMONGIFTBUY>({.activity = 7, .gift = 5});
    sample::answers().at(6582)(*game.server->player(), request);
    game.run(3);
    EXPECT_FALSE(state()["heroes"].isMember("12")) << "he has no diamonds";
    sample::give(*game.server->player(), {27, 0, 500});
    sample::answers().at(6582)(*game.server->player(), request);
    ASSERT_TRUE(game.runUntil([] { return HeroCardGetFrame::m_pThis->IsShow(); }));
    EXPECT_TRUE(state()["heroes"].isMember("12"));
    HeroCardGetFrame::m_pThis->Close(false);
    sample::answers().at(6584)(*game.server->player(),
                               sample::Filled<MSG_REQUEST_MINIGAMECOMMONBPVIPBUY>({.activity = 7}));
    ASSERT_TRUE(game.runUntil([] { return HeroCardGetFrame::m_pThis->IsShow(); }));
    EXPECT_TRUE(state()["heroes"].isMember("18"));
    HeroCardGetFrame::m_pThis->Close(false);
    game.run(1);
    EXPECT_EQ(game.text(Main, "CanvasTop.CanvasTimes.Label"), "5/8") << "what the pass adds comes back with time";
}
