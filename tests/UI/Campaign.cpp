// Battles as a player fights them: by touches alone, from the Fight button to the loot.
#include "Classes/UI/Campaign/Campaign.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Battle/BattleNoticeFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/Purse.h"
#include "tests/UI/BattlesByTouch.h"
#include "uitoolkit/D_ResImage.h"

// Plays campaign stages, sweeps, challenges, a raid and a visit through the screens, and compares
// what the screens promise with what the player then owns. Where a test needs a special player or
// clock, it changes the server's data, mostly before enter() loads it. Prices, money and attempts
// are read before the tap that spends them, since afterwards the old values are gone. A few tests
// replace a server answer to see how the screens take a refusal.
constexpr const char* Rewards = "CanvasCenter.CanvasRes.";

TEST_F(BattlesByTouch, AStageIsPlayedFromTheButtonToTheLoot) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    // Both have to be read before the battle button is tapped: the battle takes an attempt and its
    // loot raises the money.
    const int money = player->GetMoney(), attempts = player->GetEctypeNum();
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    ASSERT_NO_FATAL_FAILURE(fight(State_Campaign));
    EXPECT_EQ(player->GetDungensStar(1), 3);
    const int won = number("BattleReportFrame", std::string(Rewards) + "CanvasMoney.LabelNum");
    EXPECT_EQ(won, int(StaticDB::GetDungenInfo(1)->Gold));
    // The loot is checked three ways: the report's number equals the stage's gold in the static
    // data, and the money has grown by exactly that much.
    EXPECT_EQ(player->GetMoney(), money + won);
    EXPECT_EQ(player->GetEctypeNum(), attempts - 1);

    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "BtnReportDetail.ImageReportDetail"));
    const std::string first = "CanvasMain.CanvasHeroDetail.ListBoxHeroDetial[0].CanvasCell1.CanvasLeft.LabelDamage";
    EXPECT_GT(number("BattleReportDetailFrame", first), 0) << "what the best hero did";
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportDetailFrame", "FormBaseMain.ButtonClose"));
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "ExitBtn"));
    // The exit button only starts the way back. Once the city is loaded, the chapter map has to be
    // open without another tap, now with stage 2 chosen because stage 1 is won.
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    ASSERT_TRUE(isShown("DungenMapNewFrame"));
    EXPECT_EQ(game.text("DungenMapNewFrame", "CanvasInfo.LabelStage"), StaticDB::GetDungenInfo(2)->GetName())
        << "the next stage is offered";
}

TEST_F(BattlesByTouch, ATapOnARewardExplainsIt) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasInfo.CanvasRewards.ItemNewCanvas1"));
    // The last screen in the list is compared, so it isn't enough that the explanation is open
    // somewhere among the others.
    EXPECT_EQ(game.screens().back(), "MainUIResTipInfoPopFrame");
}

TEST_F(BattlesByTouch, AHeldFingerSendsOneAfterTheOther) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    // Counts the attackers in the running battle itself, not the cards left on the screen.
    const auto army = [] { return SceneBattleProcessor::Instance()->policy.GetHumanList(Camp_Attacker).size(); };
    game.press(landing());
    game.run(3);
    game.lift();
    // Counted right after the finger is lifted, before the game runs on. Whoever is added in the
    // following second would have been sent without a touch.
    const size_t sent = army();
    EXPECT_GT(sent, 10);
    game.run(1);
    // Less or equal, not equal, because the battle goes on meanwhile and soldiers may drop out of
    // the list.
    EXPECT_LE(army(), sent);
}

TEST_F(BattlesByTouch, ASweepGivesItsLootAtOnceForThePriceOnItsButton) {
    game.player()["campaign"]["stars"]["1"] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    // With stage 1 won the map offers stage 2, so the first tower has to be tapped to get back to
    // the stage that can be swept.
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "#CanvasTowers.1"));
    const int money = player->GetMoney(), attempts = player->GetEctypeNum();
    const int price = number("DungenMapNewFrame", "CanvasButtons.ButtonSweep.Canvas.Label");
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonSweep"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "#ButtonBattle"));
    // No arrive() here: a sweep goes from the team form straight to the report, without a battle
    // to wait for.
    ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
    const int gold = int(StaticDB::GetDungenInfo(1)->Gold);
    EXPECT_EQ(number("BattleReportFrame", std::string(Rewards) + "CanvasMoney.LabelNum"), gold);
    EXPECT_EQ(player->GetMoney(), money - price + gold);

    game.run(1);
    const int five = number("BattleReportFrame", "CleanCanvs.BtnRepeat.NumLabel");
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "CleanCanvs.BtnRepeat"));
    // The repeat button adds five sweeps to the first one, so the loot counts six times, while the
    // two prices are read from two different buttons. With 100 gold a stage, a price of 10 and 50
    // for five, the money grows by 600 - 60 = 540.
    EXPECT_EQ(player->GetMoney(), money - price - five + 6 * gold);
    EXPECT_EQ(player->GetEctypeNum(), attempts - 6);

    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "HeroAddExpBtnCanvs.ImageHeroAddExp"));
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportHeroExpFrame", "CanvasMain.ButtonOK"));
    // From here on the server refuses each single sweep: request 1812 is answered by message 1811
    // with a 1 at offset 4.
    game.server->answer(1812, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(1811, 140).set<u8>(4, 1));
    });
    // The second tap is the one that matters. If the first refusal left the button waiting for an
    // answer, no further 1812 would be sent.
    for (int taps = 1; taps <= 2; ++taps) {
        // Called only to take away what has been sent so far, so that the count below sees this
        // tap's messages alone.
        game.sent();
        ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "CleanCanvs.CanvasOnce.CleanBtn"));
        EXPECT_TRUE(std::ranges::count(game.sent(), 1812)) << "refused " << taps;
    }
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "CleanCanvs.ExitBtn"));
    EXPECT_TRUE(isShown("DungenMapNewFrame"));
    // The tower keeps the tag of its pointer effect, and the effect player must still have a child
    // with that tag after the report has closed.
    const int pointer = game.control("DungenMapNewFrame", "#CanvasTowers.1")->getEffectTag(0);
    EXPECT_TRUE(UIEffectPlayer::GetInstance()->getChild(pointer)) << "the stage is still chosen";
}

TEST_F(BattlesByTouch, WhatASweepLacksComesFromThingsAlone) {
    constexpr const char *Supplies = "SupplyResFrame", *Purses = "CanvasMain.CanvasList.ListBox[0].ItemCanvas.";
    game.player()["campaign"]["stars"]["1"] = 3;
    game.player()["items"]["1"] = 1;
    ASSERT_NO_FATAL_FAILURE(enter());
    // Taking away exactly what the player has leaves 0. This has to follow enter(), as the client
    // doesn't know its money earlier, and the half second below lets the change reach it.
    sample::change(*game.server->player(), sample::Money, -player->GetMoney());
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "#CanvasTowers.1"));
    const int price = number("DungenMapNewFrame", "CanvasButtons.ButtonSweep.Canvas.Label");
    // Without money this tap opens the supplies instead of the team form. The same tap further
    // down, after the purse has been used, leads on to the team.
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonSweep"));
    EXPECT_FALSE(game.control(Supplies, std::string(Purses) + "BuyBtn")->isVisible());
    ASSERT_NO_FATAL_FAILURE(tap(Supplies, std::string(Purses) + "MultipleCanvas.BtnUseMultiple"));
    // Read after the purse is used, so the sum at the end needn't know what the purse holds.
    const int money = player->GetMoney();
    ASSERT_NO_FATAL_FAILURE(tap(Supplies, "FormBaseMain.ButtonClose"));
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonSweep"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "#ButtonBattle"));
    ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
    EXPECT_EQ(player->GetMoney(), money - price + int(StaticDB::GetDungenInfo(1)->Gold));
}

TEST_F(BattlesByTouch, AttemptsAreBoughtForThePriceOnTheButton) {
    game.player()["campaign"]["left"] = 0;
    // The waiting time starts now, so no attempt has come back by the time the player enters; the
    // assertion below relies on that.
    game.player()["campaign"]["since"] = Json::Int64(game.server->now());
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_EQ(player->GetEctypeNum(), 0);
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    const int credit = player->GetCredit();
    const int price = number("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas.Canvas.NumLabel");
    ASSERT_NO_FATAL_FAILURE(tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas"));
    // One purchase fills the attempts up to the maximum, whatever the price was. It starts no
    // battle: the chapter map stays open.
    EXPECT_EQ(player->GetEctypeNum(), PlayerBase::GetEctypeMaxNum());
    EXPECT_EQ(player->GetCredit(), credit - price);
    EXPECT_TRUE(isShown("DungenMapNewFrame"));
}

TEST_F(BattlesByTouch, AChallengeBringsItsRewardsOnceADay) {
    // Noon of day 20000 since 1970: 20000 * 86400 + 43200 = 1728043200. A clock standing at midday
    // gives the same day in each run and keeps the day from changing between the two taps on the
    // challenge.
    constexpr i64 Noon = 20000 * i64(86400) + 43200;
    constexpr const char* First = "#CanvasRandom.CanvasCell1";
    game.server->now = [] { return Noon; };
    // Wins stages 1 to 6 with three stars each before the player enters.
    for (int stage = 1; stage < 7; ++stage) game.player()["campaign"]["stars"][std::to_string(stage)] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openMode("CanvasCell1"));
    ASSERT_NO_FATAL_FAILURE(tap("DungenMainNewFrame", "CanvasMain.Tabs.Tab4"));
    EXPECT_TRUE(game.control("DungenMainNewFrame", std::string(First) + ".CanvasBuffs.Canvas1")->IsVisibleEx());
    const D_Control* prize = game.control("DungenMainNewFrame", std::string(First) + ".CanvasRewards.Canvas2.Image");
    EXPECT_EQ(dynamic_cast<const D_ResImage*>(prize)->GetItemID(), 111);
    const int attempts = player->GetEctypeNum();
    ASSERT_NO_FATAL_FAILURE(tap("DungenMainNewFrame", First));
    ASSERT_NO_FATAL_FAILURE(fight(State_Campaign));
    EXPECT_EQ(number("BattleReportFrame", std::string(Rewards) + "RewardCanvas2.Num"), 3);
    // Unlike a stage, a challenge takes no attempt.
    EXPECT_EQ(player->GetEctypeNum(), attempts);
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "ExitBtn"));
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    EXPECT_TRUE(game.control("DungenMainNewFrame", std::string(First) + ".LabelTip")->IsVisibleEx());
    game.tap("DungenMainNewFrame", First);
    // A battle that wrongly started would need a moment to leave the city. Without this second the
    // check could pass too early.
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity);
}

TEST_F(BattlesByTouch, AChestThatStaysClosedCanBeTappedAgain) {
    constexpr const char* Chest = "CanvasMain.ListBox[0].CanvasCell1.Canvas.ImageBox";
    for (const char* stage : {"1", "2"}) game.player()["campaign"]["stars"][stage] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openMode("CanvasCell1"));
    // The server refuses to open the chest: request 1813 gets message 1814 with a 1 at offset 4.
    // The chest's picture must then stay visible, or there would be nothing left to tap.
    game.server->answer(1813, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(1814, 56).set<u8>(4, 1));
    });
    ASSERT_NO_FATAL_FAILURE(tap("DungenMainNewFrame", Chest));
    EXPECT_TRUE(game.control("DungenMainNewFrame", Chest)->isVisible());
}

TEST_F(BattlesByTouch, AHarderChapterOpensOnceTheFirstOneIsWon) {
    // One star for each of the six stages is enough; the harder chapter asks for wins, not for
    // full marks.
    for (int stage = 1; stage < 7; ++stage) game.player()["campaign"]["stars"][std::to_string(stage)] = 1;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openMode("CanvasCell1"));
    ASSERT_NO_FATAL_FAILURE(tap("DungenMainNewFrame", "CanvasMain.Tabs.Tab1"));
    // The same path as for the first chapter, but the tab has changed the list, so it now leads to
    // stage 101.
    ASSERT_NO_FATAL_FAILURE(tap("DungenMainNewFrame", "CanvasMain.ListBox[0].CanvasCell1"));
    ASSERT_TRUE(isShown("DungenMapNewFrame"));
    EXPECT_EQ(game.text("DungenMapNewFrame", "CanvasInfo.LabelStage"), StaticDB::GetDungenInfo(101)->GetName());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    // Harder stages have a battle state of their own. Reaching it is all that is tested, so nobody
    // is sent.
    ASSERT_NO_FATAL_FAILURE(arrive(State_HardCampaign));
}

TEST_F(BattlesByTouch, WhoAttacksALockedStageIsToldWhy) {
    // No stars are set, so the first chapter isn't won. The harder one can still be opened and
    // looked at, and only the battle button turns the player away with a message.
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openMode("CanvasCell1"));
    ASSERT_NO_FATAL_FAILURE(tap("DungenMainNewFrame", "CanvasMain.Tabs.Tab1"));
    ASSERT_NO_FATAL_FAILURE(tap("DungenMainNewFrame", "CanvasMain.ListBox[0].CanvasCell1"));
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(914248));
}

TEST_F(BattlesByTouch, APetGoesAlongWithItsHero) {
    Json::Value& ram = game.player()["pets"]["40001"];
    ram["level"] = 5;
    // Ties the pet to hero 1. It has to be saved before enter(), or the client would load the hero
    // without it.
    ram["hero"] = 1;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    const engine::Point at = landing();
    const auto& pets = SceneBattleProcessor::Instance()->region.GetPetList();
    // Nobody taps for the pet itself: it appears with its hero. So the loop sends one after the
    // other until the pet list, which the battle fills, is no longer empty.
    for (int taps = 0; taps < 70 && pets.empty(); ++taps) {
        game.tap(at);
        game.run(0.1f);
    }
    ASSERT_EQ(pets.size(), 1u);
    const CBaseObject* pet = pets.front();
    const Kq_Point_ start = pet->getPosition();
    EXPECT_TRUE(pet->GetINode() && pet->GetINode()->isVisible());
    // The list is asked first, because a pet that has left it may no longer exist and its pointer
    // must not be followed then.
    EXPECT_TRUE(game.runUntil([&] { return pets.empty() || pet->getPosition() != start; }));
}

TEST_F(BattlesByTouch, AStrangersCityIsFoundAndRobbed) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openMode("CanvasCell2"));
    const int money = player->GetMoney(), price = number("PlunderNewFrame", "#LabelMoney");
    ASSERT_NO_FATAL_FAILURE(tap("PlunderNewFrame", "#ButtonSearch"));
    ASSERT_TRUE(game.enter(State_AttackCity));
    // The search is paid for on arrival, before anybody fights, so the price is checked here apart
    // from the loot.
    EXPECT_EQ(player->GetMoney(), money - price);
    EXPECT_EQ(game.text("BattleFrame", "CanvasRightTop.LabelName"), GetChoosePlayer()->GetName());
    // The state has been reached already, so fight() has only the interlude left to wait for
    // before it sends the troops.
    ASSERT_NO_FATAL_FAILURE(fight(State_AttackCity));
    const int robbed = number("BattleReportFrame", std::string(Rewards) + "CanvasMoney.LabelNum");
    const int bonus = number("BattleReportFrame", std::string(Rewards) + "LabelMoneyAdd");
    EXPECT_GT(robbed, 0);
    // Money stops at the player's maximum. With 950 of at most 1000, a price of 10, 80 robbed and
    // a bonus of 20, the sum is 1040 and 1000 is kept.
    EXPECT_EQ(player->GetMoney(), std::min(money - price + robbed + bonus, player->GetMaxMoney())) << "more isn't kept";

    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "NextCanvs.ExitBtn"));
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    EXPECT_TRUE(isShown("PlunderNewFrame")) << "another one can be looked for";
}

TEST_F(BattlesByTouch, FallenHeroesWakeForThePriceOnTheButton) {
    ASSERT_NO_FATAL_FAILURE(enter());
    int fallen = 0;
    for (const auto& [id, hero] : player->GetHeroList()) {
        // Heroes without a site are passed over; those with one are the heroes who go to battle,
        // as the last check shows.
        if (!hero->GetHeroSiteID()) continue;
        // The hero has to be down on both sides. The client's copy takes the 600 itself, the
        // server's record the moment now + 600, found by the same id. If only one side knew, the
        // price shown and the price charged could differ.
        hero->reviveTime = 600;
        for (Json::Value& kept : game.player()["heroes"])
            if (kept["id"].asUInt() == id) kept["revives"] = Json::Int64(game.server->now() + 600);
        ++fallen;
    }
    // Without a fallen hero the battle button wouldn't ask for anything, and the test would have
    // nothing to check.
    ASSERT_GT(fallen, 0);
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    const int credit = player->GetCredit(), price = number("ReviveHeroFrame", "PopFrame.ReviveCanvs.NumLabel");
    EXPECT_EQ(price, Prices::OfRevivals(fallen));
    ASSERT_NO_FATAL_FAILURE(tap("ReviveHeroFrame", "PopFrame.ReviveCanvs"));
    // Paying leads straight into the battle, without a second tap on its button, and all who were
    // woken come along.
    ASSERT_TRUE(game.enter(State_Campaign));
    EXPECT_EQ(player->GetCredit(), credit - price);
    EXPECT_EQ(int(player->GetBattleHeroes().size()), fallen);
}

TEST_F(BattlesByTouch, WhoAttackedIsVisitedFromHisCard) {
    constexpr i64 Neighbour = 9001;
    constexpr const char* Avatar = "CanvasMain.CanvasTop.InfoCanvs.NoticedListBox[0].CanvasCell1.AvatarCanvas";
    ASSERT_NO_FATAL_FAILURE(enter());
    // Delivers one notice by hand, with a name at offset 8 and the attacker's id at offset 48. The
    // name differs from the one the server has for 9001, so the summary can only match below if it
    // was asked for by id.
    game.receive(sample::Message(1114, 568).set<i32>(4, 1).text(8, 31, "Somebody").set<i64>(48, Neighbour));
    BattleNoticeFrame::m_pThis->Show();
    game.run(0.6f);
    ASSERT_NO_FATAL_FAILURE(tap("BattleNoticeFrame", Avatar));
    const std::string name = game.server->player(std::to_string(Neighbour))["name"].asString();
    EXPECT_EQ(game.text("PlayerSummaryFrame", "#Name"), name);
    ASSERT_NO_FATAL_FAILURE(tap("PlayerSummaryFrame", "#LookCanvas"));
    ASSERT_TRUE(game.enter(State_Visit));
    game.run(1);
    EXPECT_EQ(game.text("VisitFrame", "VisitCanvs.NameLabel"), name);
    EXPECT_FALSE(isShown("BattleFrame")) << "nobody fights";
    // Visiting from one card must not clear the notices as if the whole list had been read.
    EXPECT_FALSE(Player_BattleNotice::m_pThis->Get().empty()) << "he hasn't read of the others yet";
    ASSERT_NO_FATAL_FAILURE(tap("VisitFrame", "VisitCanvs.CanvasExit"));
    // The exit has to lead home and take the visit's screen away with it.
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    EXPECT_FALSE(isShown("VisitFrame"));
}
