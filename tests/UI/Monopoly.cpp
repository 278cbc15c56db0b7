// The long journey, a board game: from the hub around the ring, into a duel, and to what dumplings buy.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyBattleReportFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyGiftFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame1.h"
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame2.h"
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame3.h"
#include "Classes/UI/Event/Monopoly/MonopolyGroupRankFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyLotteryFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMatchFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyQuickShakeFrame.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "tests/UI/TimedEvent.h"
#include "uitoolkit/D_Control.h"

using sample::Message;

namespace {

constexpr const char *Screen = "MonopolyMainFrame", *Roll = "CanvasBottomBtn.BtnDice";
// A season lasts 3600 seconds of the clock and has 6 days, so a day takes 600.
constexpr i64 Season = 3600, Days = 6;

// The fixture keeps two views of one player apart: state() is his account on the server, info()
// what the client has last heard. Tests change the account first, call open() so that the client
// hears of it, act by taps, requests or a hand-made answer(), and then compare both views with
// place(), which reads the figure off the screen.
struct Monopoly : TimedEvent {
    void SetUp() override {
        game.enterCity();
        hear();
    }
    // The owner may still match from an earlier call, and then the wait ends at once. So it is the
    // 0.3 seconds after it that give a fresh answer time to arrive.
    void hear() {
        RequestAcTag(2, 175, 0);
        ASSERT_TRUE(game.runUntil([this] { return info().owner == u64(GetUserId()); }));
        game.run(0.3f);
    }
    // Asks again although SetUp has asked, because tests write to state() in between.
    // game.requests() empties the list of what was sent, so that game.sent() later holds only what
    // came after the board had opened.
    void open() {
        hear();
        MonopolyMainFrame::m_pThis->Show(3, 175);
        game.run(0.3f);
        game.requests();
    }
    // An answer to the next roll. Everything else in it is as the player has it.
    Message answer(int kind, int steps, int place) {
        const MSG_RESP_AC_MONOPOLY_INFO& held = info();
        Message message(6546, 296);
        message.set<i32>(4, held.dumplings).set<u16>(16, held.dice).set<u16>(18, held.luckyDice);
        message.set<u16>(20, held.challenges).set<u16>(22, held.rounds).set<u8>(30, held.freeRolls);
        // Both dice bytes, 26 and 27, get the same steps. The place counts from 1 and is not
        // derived from steps: the caller has to pass a pair that fits, such as 3 steps from place
        // 1 to place 4.
        return message.set<u8>(25, u8(kind)).set<u8>(26, u8(steps)).set<u8>(27, u8(steps)).set<u8>(28, u8(place));
    }
    bool canRoll() { return game.control(Screen, Roll)->IsTouchEnable(); }
    // A free button alone isn't enough, since the dice may still be rolling. When the time runs
    // out this returns false and fails nothing, so callers have to assert it.
    bool comesToRest() {
        return game.runUntil([this] { return canRoll() && !MonopolyMainFrame::m_pThis->IsRolling(); });
    }
    // The place of the player's figure, from 1; 0: the figure is between two places.
    int place() {
        const D_Control* root = game.control(Screen, "Map.RoleRoot");
        for (int i = 1; i <= MonopolyPlaces; ++i) {
            const D_Control* one = game.control(Screen, "Map.A_" + std::to_string(i));
            // Where the figure's corner would lie if it stood centred on this place, less where it
            // lies now. A place 100 wide at x = 200 and a figure 60 wide give 200 + (100 - 60) / 2
            // = 220, so a figure at 220 is 0 away.
            const engine::Point away =
                one->getPosition() +
                engine::Point((one->getContentSize().width - root->getContentSize().width) / 2,
                              (one->getContentSize().height - root->getContentSize().height) / 2) -
                root->getPosition();
            if (std::hypot(away.x, away.y) < 1) return i;
        }
        return 0;
    }
    Json::Value& state() { return game.player()["boardGame"]; }
    static const MSG_RESP_AC_MONOPOLY_INFO& info() { return Player_Monopoly::m_pThis->GetMonopolyInfo(); }
};

}  // namespace

TEST_F(Monopoly, ANewcomerRollsHisWayAroundTheBoard) {
    ActivityExNewFrame::m_pThis->Show(3, 175, false);
    game.run(2);
    game.tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
    game.run(0.5f);
    EXPECT_EQ(game.text(Screen, "CanvasBottomBtn.BtnDice.LabelFree2"), "6/6");
    EXPECT_EQ(place(), 1);
    for (int rolls = 1; rolls <= 3; ++rolls) {
        game.tap(Screen, Roll);
        EXPECT_FALSE(canRoll());
        game.tap(Screen, Roll);  // has no effect while the dice roll
        // An open window can hold the dice, so waiting alone might never end: each second the loop
        // closes what has opened, until the button is free again.
        for (bool rests = false; !rests; rests = canRoll()) {
            game.run(1);
            for (const char* window : {"MonopolyGridPopFrame1", "MonopolyGridPopFrame2"})
                if (std::ranges::count(game.screens(), std::string(window))) {
                    if (std::string(window).ends_with("2")) {
                        game.tap(window, "CanvasMain.CanvasCenter.Canvas3");
                        game.run(1);
                    }
                    game.tap(window, "CanvasMain.ButtonOk");
                }
        }
        if (auto* dice = MonopolyGridPopFrame3::m_pThis.Shown()) dice->Close(false);
        // Three rolls leave 5, 4 and 3. If the second tap on the rolling dice counted, it would
        // show here as one roll too many.
        EXPECT_EQ(state()["today"]["free"].asInt(), 6 - rolls);
        EXPECT_EQ(place(), state()["place"].asInt());
    }
}

TEST_F(Monopoly, TheDiceGoOnByThemselvesUntilHeStopsThem) {
    open();
    int rolls = 0;
    // Each answer moves the figure one place on: the old value of rolls goes into the place before
    // it is raised, so three rolls lead to 2, 3 and 4.
    game.server->answer(6545, [&](sample::Client& client, const Message& request) {
        EXPECT_EQ(request.get<u8>(16), Roll_Free);
        client.send(answer(Roll_Free, 1, 2 + rolls++));
    });
    if (!game.control(Screen, "CanvasBottomBtn.CanvasCheckBox.CheckBox.ImageCross")->isVisible())
        game.tap(Screen, "CanvasBottomBtn.CanvasCheckBox.CheckBox");
    game.tap(Screen, Roll);
    ASSERT_TRUE(game.runUntil([&] { return rolls == 3; }));
    // The third roll has only just been answered. Unticking the box now must keep a fourth request
    // from going out while the figure still walks.
    game.tap(Screen, "CanvasBottomBtn.CanvasCheckBox.CheckBox");
    ASSERT_TRUE(comesToRest());
    EXPECT_EQ(rolls, 3);
    EXPECT_EQ(place(), 4);
}

// The figure rests on the card's place, and the dice wait until the player has closed the card.
TEST_F(Monopoly, ACardHoldsTheDiceUntilItIsClosed) {
    open();
    MonopolyMainFrame::m_pThis->AwaitRoll();
    game.receive(answer(Roll_Lucky, 5, 6).set<u8>(34, Card_Dumplings));
    ASSERT_TRUE(game.runUntil([] { return MonopolyGridPopFrame2::m_pThis.Shown(); }));
    game.run(1);
    game.tap("MonopolyGridPopFrame2", "CanvasMain.CanvasCenter.Canvas2");
    game.run(1);
    EXPECT_EQ(game.text("MonopolyGridPopFrame2", "CanvasMain.LabelTitle"), GetTextInfo(973213));
    game.tap("MonopolyGridPopFrame2", "CanvasMain.ButtonOk");
    ASSERT_TRUE(comesToRest());
    EXPECT_EQ(place(), 6);
}

TEST_F(Monopoly, WhatIsRefusedOrLostCostsNothingAndLocksNothing) {
    open();
    // Only byte 24 is set, with a result other than 0, which the client shows as a message. This
    // handler never touches the account, so the refused roll can't cost anything there.
    game.server->answer(6545,
                        [](sample::Client& client, const Message&) { client.send(Message(6546, 296).set<u8>(24, 3)); });
    game.tap(Screen, Roll);
    ASSERT_TRUE(comesToRest());
    EXPECT_EQ(toast(), GetTextInfo(192524));
    game.server->answer(6545, sample::answers().at(6545));
    sample::SlowLine::seconds = 1000;  // the dice are rolled, but the answer never comes
    game.tap(Screen, Roll);
    loseLine();
    ASSERT_TRUE(comesToRest());
    // Of the two rolls only the second reached the account: 6 - 1 = 5. The client has to arrive at
    // the same count and place, though the answer itself was lost.
    EXPECT_EQ(state()["today"]["free"].asInt(), 5);
    EXPECT_EQ(info().freeRolls, 5);
    EXPECT_EQ(place(), state()["place"].asInt());
}

// Another screen covers the board while the dice roll. The figure has arrived when the board shows again.
TEST_F(Monopoly, ARollThatIsAnsweredWhileTheBoardIsCoveredIsOver) {
    open();
    game.server->answer(6545, nullptr);
    game.tap(Screen, Roll);
    // The request has to be out before the other screen opens, or no roll would be pending while
    // the board is covered.
    ASSERT_TRUE(game.runUntil([this] { return std::ranges::count(game.sent(), 6545) > 0; }));
    MonopolyLotteryFrame::m_pThis->Show();
    game.run(0.3f);
    game.receive(answer(Roll_Free, 3, 4));
    MonopolyLotteryFrame::m_pThis->Close(false);
    game.run(0.3f);
    EXPECT_TRUE(canRoll());
    EXPECT_EQ(place(), 4);
}

TEST_F(Monopoly, TenDiceWaitForTheirAnswer) {
    // 25 dice are enough for a second roll of ten, so the single request counted below comes from
    // waiting and not from a lack of dice.
    state()["dice"] = 25;
    open();
    int rolls = 0;
    game.server->answer(6545, [&](sample::Client&, const Message&) { ++rolls; });
    MonopolyQuickShakeFrame::m_pThis->Show(true);
    game.run(8);
    EXPECT_EQ(rolls, 1);
}

TEST_F(Monopoly, NumbersThatDoNotFitHarmNothing) {
    open();
    // None of these numbers fits the board or the dice. After each of the six answers the figure
    // has to be at place 1 still and the button free again.
    for (int place : {0, 27, 255})
        for (int face : {0, 9}) {
            game.receive(answer(Roll_Die, 2, place)
                             .set<u8>(26, u8(face))
                             .set<u8>(31, 255)
                             .set<u8>(35, 200)
                             .set<u8>(38, 255)
                             .set<u8>(39, 255)
                             .set<u8>(253, 255));
            ASSERT_TRUE(comesToRest()) << place << ", " << face;
            // The loop's variable hides the method of the same name, hence this->.
            EXPECT_EQ(this->place(), 1);
        }
    Message broken(6544, 200);
    // Bytes 4 and 29 are set only after this loop, which would otherwise overwrite byte 29 with
    // 255.
    for (size_t at = 16; at < 200; ++at) broken.set<u8>(at, 255);
    game.receive(broken.set<u32>(4, 200'000).set<u8>(29, 0));
    game.run(1);
    // Unlike in the answer to a roll, a place that is too high here puts the figure on the last
    // one.
    EXPECT_EQ(place(), MonopolyPlaces);
}

TEST_F(Monopoly, TenDiceRollAtOnceForTen) {
    state()["dice"] = 25;
    open();
    const int dumplings = info().dumplings;
    MonopolyQuickShakeFrame::m_pThis->Show(true);
    ASSERT_TRUE(game.runUntil([this] { return std::ranges::count(game.sent(), 6545) > 0; }));
    game.run(0.5f);
    EXPECT_EQ(info().dice, state()["dice"].asInt());
    EXPECT_GT(info().dumplings, dumplings);
    EXPECT_GE(info().rounds, 1);
    EXPECT_EQ(place(), state()["place"].asInt());
    ASSERT_TRUE(game.runUntil([] { return info().dice < 10; }));
    // Empties the list, so that the count below covers just the five seconds in which no further
    // roll may go out.
    game.requests();
    game.run(5);
    EXPECT_EQ(std::ranges::count(game.sent(), 6545), 0);
}

TEST_F(Monopoly, OnTheLastDayNobodyRollsOrFights) {
    // Season 450'000 ends at Season * 450'001. Half a day before that, 3600 / 6 / 2 = 300 seconds,
    // lies within its sixth and last day, which begins 600 seconds before the end.
    now = Season * 450'001 - Season / Days / 2;
    open();
    game.tap(Screen, Roll);
    EXPECT_EQ(toast(), GetTextInfo(175023));
    game.tap(Screen, "BtnFight");
    EXPECT_TRUE(game.sent().empty());
    // Goes past the screen, which has just refused by itself, to check that the server refuses
    // too: the free rolls stay at 6.
    RequestAcMonopolyShakeDice(Roll_Free);
    game.run(0.5f);
    EXPECT_EQ(state()["today"]["free"].asInt(), 6);
    game.tap(Screen, "#Lottery");
    game.run(0.5f);
    EXPECT_TRUE(MonopolyLotteryFrame::m_pThis->IsShow());
}

// ---- duels

TEST_F(Monopoly, AnOpponentWhomTheLineLostIsLookedForAgain) {
    open();
    game.tap(Screen, "BtnFight");
    ASSERT_TRUE(game.runUntil([] { return Player_Monopoly::m_pThis->GetMonopolyBattleInfo().count; }));
    game.run(0.5f);
    sample::SlowLine::seconds = 1000;
    game.tap("MonopolyFightFrame", "#BtnMatch");
    loseLine();
    EXPECT_TRUE(game.control("MonopolyMatchFrame", "FormBaseMain.CanvasHead")->isVisible());
}

TEST_F(Monopoly, ADuelIsFoughtAsTheRefereeHasItAndCountsOnce) {
    game.player()["boardGame"]["bonuses"]["13"] = 900;  // a bonus of hit points
    open();
    game.tap(Screen, "BtnFight");
    ASSERT_TRUE(game.runUntil([] { return Player_Monopoly::m_pThis->GetMonopolyBattleInfo().count; }));
    game.run(0.5f);
    EXPECT_EQ(game.text("MonopolyFightFrame", "CanvasMain.CanvasRight.Canvas.A_2.Label1"), "+900%");
    game.tap("MonopolyFightFrame", "#BtnMatch");
    game.run(1);
    EXPECT_FALSE(MonopolyMatchFrame::m_pThis->GetOpponentName().empty());
    game.tap("MonopolyMatchFrame", "#BtnChallenge");
    Player_Monopoly::m_pThis->AttackMonopolyBattle();  // a second request waits for the first answer
    ASSERT_TRUE(game.enter(State_BoardGameBattle));
    EXPECT_EQ(info().challenges, 2);
    // Read before the battle plays on the screen, and then held against the wins and the score
    // once the report is up.
    const bool won = game.player()["boardFight"]["won"].asBool();
    ASSERT_TRUE(game.runUntil([] { return MonopolyBattleReportFrame::m_pThis.Shown(); }));
    // As a number, won is 1 or 0, so a lost duel expects no win. It still brings 2 points, where a
    // won one brings 10.
    EXPECT_EQ(state()["wins"].asInt(), won);
    EXPECT_EQ(state()["score"].asInt(), won ? 10 : 2);
    EXPECT_EQ(state()["challenges"].asInt(), 2);
    game.run(1);
    game.tap("MonopolyBattleReportFrame", "#BtnClose");
    game.enterCity();
    game.run(1);
    EXPECT_TRUE(std::ranges::count(game.screens(), "MonopolyFightFrame"));
    game.tap("MonopolyFightFrame", "#BtnRank");
    game.run(1);
    EXPECT_EQ(game.control("MonopolyGroupRankFrame", "CanvasMain.CanvasEmpty")->isVisible(), false);
}

// The server still names a hero whom the player has lost, and refuses to go without him.
TEST_F(Monopoly, ATeamThatIsRefusedIsNotSentWithoutEnd) {
    open();
    game.tap(Screen, "BtnFight");
    ASSERT_TRUE(game.runUntil([] { return Player_Monopoly::m_pThis->GetMonopolyBattleInfo().count > 1; }));
    sample::Filled<MSG_RESP_MONOPOLY_BATTLE_INFO> team(Player_Monopoly::m_pThis->GetMonopolyBattleInfo());
    team->heroes(0, {.id = 9999});
    int sent = 0;
    // Whenever the client asks, it gets the same bad team back. Together with the refusal below
    // this could go round without end: send, be refused, ask, send again.
    game.server->answer(6555, [&](sample::Client& client, const Message&) { client.send(team); });
    game.server->answer(6553, [&](sample::Client& client, const Message&) {
        ++sent;
        client.send(sample::Filled<MSG_RESP_MONOPOLY_UPDATE_HERO>({.result = 1}));
    });
    game.receive(team);
    game.run(1);
    EXPECT_EQ(sent, 1);
}

TEST_F(Monopoly, OthersMeetTheDefenceThatHeHasSaved) {
    open();
    const int hero = game.player()["heroes"][0]["id"].asInt();
    MSG_REQUEST_MONOPOLY_UPDATE_HERO request{};
    request.heroes[0] = {u16(hero), 5, 0};
    request.team = 2;
    request.count = 1;
    RequestAcMonopolyUpdateHero(&request);
    game.run(0.5f);
    game.server->with("5001", [&](sample::Client& other) {
        other.player()["heroes"] = game.player()["heroes"];
        other.player()["name"] = "Other";
        // Calls the server's handlers directly and in this order: after 6555 and 6557 the other
        // player has an opponent, and 6559 then sets up the fight with that opponent's saved team.
        for (u16 id : {6555, 6557}) sample::answers().at(id)(other, Message(id, 16));
        EXPECT_EQ(other.player()["boardGame"]["opponent"], std::to_string(GetUserId()));
        sample::answers().at(6559)(other, Message(6559, 16));
        EXPECT_EQ(other.player()["boardFight"]["defenders"].size(), 1u);
    });
}

// ---- dumplings, credit and diamonds

// The line falls silent before the server has the request, which is then sent once more.
TEST_F(Monopoly, ADrawThatTheLineHeldUpIsShown) {
    g_ScreenMarks.holyLottery = true;
    // Exactly the price of one draw of ten, so a request that was served twice could not be paid
    // twice.
    state()["dumplings"] = StaticDB::GetMonopolyConfig().PriceOf(10);
    open();
    MonopolyLotteryFrame::m_pThis->Show();
    game.run(0.5f);
    game.server->isSilent = true;
    game.tap("MonopolyLotteryFrame", "#TenCanvas");
    outlastSilence(game);
    EXPECT_TRUE(game.runUntil([this] {
        const D_Control* last = game.control("MonopolyLotteryFrame", "#Results.Item10");
        return last && last->isVisible();
    }));
}

TEST_F(Monopoly, TenRelicsCostWhatTheButtonSaysAndBringTen) {
    g_ScreenMarks.holyLottery = true;
    const int price = StaticDB::GetMonopolyConfig().PriceOf(10);
    // The 5 left over shows that the price was taken once, and is too little for the next draw.
    state()["dumplings"] = price + 5;
    open();
    MonopolyLotteryFrame::m_pThis->Show();
    game.run(0.5f);
    EXPECT_EQ(game.text("MonopolyLotteryFrame", "#CostCanvas.CostText2"), std::to_string(price));
    game.tap("MonopolyLotteryFrame", "#TenCanvas");
    game.tap("MonopolyLotteryFrame", "#TenCanvas");
    game.run(1);
    EXPECT_EQ(state()["dumplings"].asInt(), 5);
    EXPECT_EQ(info().dumplings, 5);
    EXPECT_TRUE(game.control("MonopolyLotteryFrame", "#Results.Item10")->isVisible());
    game.requests();
    game.tap("MonopolyLotteryFrame", "#TenCanvas");
    EXPECT_EQ(std::ranges::count(game.sent(), 6562), 0) << "he can't pay";
    game.tap("MonopolyLotteryFrame", "#CloseImg");
    game.run(0.5f);
    EXPECT_FALSE(MonopolyLotteryFrame::m_pThis->IsShow());
    EXPECT_EQ(game.text(Screen, "Item_1.Num"), "5") << "the board, shown again";
}

// Only the player's own taps have to wait. A lost connection can still close the screen.
TEST_F(Monopoly, ADrawThatIsNotAnsweredHoldsOnlyThePlayer) {
    open();
    game.server->answer(6562, nullptr);
    MonopolyLotteryFrame::m_pThis->Show();
    game.run(0.5f);
    game.tap("MonopolyLotteryFrame", "#OneCanvas");
    game.tap("MonopolyLotteryFrame", "#CloseImg");
    EXPECT_TRUE(MonopolyLotteryFrame::m_pThis->IsShow());
    FrameManager::m_pThis->PopToMain();
    EXPECT_FALSE(MonopolyLotteryFrame::m_pThis->IsShow());
}

TEST_F(Monopoly, GoodsAndPacksAreCountedAndPaidOnce) {
    state()["dumplings"] = 100;
    game.player()["credit"] = 100;
    open();
    const T_WorldTreeShopData& goods = StaticDB::GetMonopolyConfig().shop[0];
    // Both requests leave before any answer, so the client can't yet know that the first has used
    // up the dumplings. The server has to refuse the second: only goods.Num is gone, and one piece
    // is counted.
    RequestAcMonopolyExchange(1, u8(goods.ID));
    RequestAcMonopolyExchange(1, u8(goods.ID));  // the player can't pay a second time
    game.run(0.5f);
    EXPECT_EQ(info().dumplings, 100 - goods.Num);
    EXPECT_EQ(info().goods[0].bought, 1);
    RequestAcMonopolyBuyDice(2);
    RequestAcMonopolyBuyDice(9);  // the player can't pay for so many dice
    game.run(0.5f);
    EXPECT_EQ(info().dice, 7);
    EXPECT_EQ(game.player()["credit"].asInt(), 100 - 2 * StaticDB::GetMonopolyConfig().BuyDice[0]);

    const int letters = int(Player_Email::m_pThis->GetLetters(Email_Goods).size());
    MonopolyGiftFrame::m_pThis->Show(true);
    ASSERT_TRUE(game.runUntil([&] { return game.control("MonopolyGiftFrame", "#List")->IsEnabled(); }));
    game.tap("MonopolyGiftFrame", "#List[0].CanvasCell1.Item.Btn");
    game.run(0.5f);
    // Reports the end of the video as the platform would. The gift counts as taken only after
    // that, and comes by letter.
    PlatformImpl::getInstance()->onRewardedVideoAdShowFinished(16);
    ASSERT_TRUE(game.runUntil([] { return info().gifts[0].bought == 1; })) << "the video";
    game.run(1);
    EXPECT_EQ(int(Player_Email::m_pThis->GetLetters(Email_Goods).size()), letters + 1);
}

TEST_F(Monopoly, RanksPayByLetterOnceTheSeasonIsOver) {
    state()["rounds"] = 50;
    state()["score"] = 5000;
    open();
    const size_t letters = Player_Email::m_pThis->GetLetters(Email_Goods).size();
    now += Season;
    // Rounds and score were both set, so at least two letters are awaited. The account's rounds
    // are checked first, and the client's a second later, when it has heard of the reset.
    ASSERT_TRUE(game.runUntil([&] { return Player_Email::m_pThis->GetLetters(Email_Goods).size() >= letters + 2; }));
    EXPECT_EQ(state()["rounds"].asInt(), 0);
    game.run(1);
    EXPECT_EQ(info().rounds, 0);
}

// ---- the event's table

TEST_F(Monopoly, TheTableKnowsPlacesLevelsAndRanks) {
    EXPECT_EQ(StaticDB::GetMonopolyConfig().grids.size(), size_t(MonopolyPlaces));
    // Indexes count from 0, places on the board from 1. The last valid index is MonopolyPlaces -
    // 1, and the one after it gives 0.
    EXPECT_EQ(StaticDB::GetMonopolyGridsConfig(0), Grid_Start);
    EXPECT_EQ(StaticDB::GetMonopolyGridsConfig(MonopolyPlaces), 0);
    EXPECT_EQ(StaticDB::GetMonopolyGridTypeConfig(1)->LatticeIcon, "ui/res/common/head_bk2_quest.png");
    EXPECT_FALSE(StaticDB::GetMonopolyGroupRank(0));
    EXPECT_EQ(StaticDB::GetMonopolyGroupRank(3)->P1, 2);
    EXPECT_EQ(StaticDB::GetMonopolyGroupRank(50)->P1, 7);
    T_MonopolyConfig config;
    config.Consume = 3;
    config.Discount = 85;
    // 3 * 10 * 85 / 100 = 25.5, and the price is 26: the half is not cut off.
    EXPECT_EQ(config.PriceOf(10), 26);
}
