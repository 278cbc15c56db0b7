// The race for the top, from its hub to what a season brings.
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Rating.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/TopRace/TopCompetFrame.h"
#include "sample/server/Fights.h"
#include "sample/server/Items.h"
#include "sample/server/Rankings.h"
#include "tests/UI/Arena/Contest.h"

using sample::Message;

namespace {

constexpr const char* Hub = "TopCompetFrame";

// Each test begins in the city with the hub open, 60 seconds into a season. attack() leads from
// there into a battle and finish() ends it. As in the tournament, kept() is the server's record
// and info() the last answer, so a change to the record needs a new request before info() shows
// it.
struct TopRace : Contest {
    void SetUp() override {
        sample::g_trustsPlayers = true;  // the server believes which heroes fought
        at(60);
        game.enterCity();
        enter();
    }
    void enter() {
        TopCompetFrame::m_pThis->Show();
        game.run(1);
    }
    // Asserts, so it returns nothing, and a caller that must stop on failure wraps it in
    // ASSERT_NO_FATAL_FAILURE.
    void attack() {
        game.tap(Hub, "#BtnBattle");
        ASSERT_TRUE(game.enter(State_TopRace));
        game.run(0.5f);
    }
    // Ends the battle with the messages of the game, but without a fight.
    void finish() {
        // The order is that of a real battle: begin, lay down a hero, finish. Nothing gets
        // destroyed, so it counts as a defeat.
        my<Player_Attack>()->Beginbattle();
        RequesBattleLayHero(1);
        game.run(0.5f);
        my<Player_Attack>()->FinishAttack(0);
        game.run(1);
    }
    Json::Value& kept() { return game.player()["race"]; }
    const MSG_RESP_BATTLE_PASS_INFO& info() { return race->GetInfo(); }

    Player_TopRace* race = Player_TopRace::m_pThis;
};

}  // namespace

// The first rating is the player's own, the second the opponent's. The 20 points between equals
// are what ASeasonHasBattlesEnoughForTheFirstPlace reckons with.
TEST(TopRaceRules, StrongOpponentsAreWorthMoreAndBeginnersLoseNothing) {
    constexpr double P[] = {40, 400, 1000, 30, 100};
    EXPECT_EQ(StakesOf(0, 0, P).win, 20);
    EXPECT_GT(StakesOf(200, 600, P).win, StakesOf(200, 200, P).win);
    EXPECT_LT(StakesOf(200, 600, P).loss, StakesOf(600, 200, P).loss);
    EXPECT_EQ(StakesOf(100, 0, P).loss, 0);
}

TEST_F(TopRace, ABattleCostsAnAttemptAndBringsWhatItsScreenSays) {
    const int most = StaticDB::GetBattlePassSettings().BattleNum;
    EXPECT_EQ(info().attempts, most);
    kept()["score"] = 300;
    attack();
    EXPECT_EQ(race->GetBattlePassRating(), 300);
    EXPECT_EQ(game.player()["fight"]["spared"].asBool(), Player_Battle::AreTroopsSpared()) << "both count the fallen";
    EXPECT_EQ(game.text("BattleFrame", "CanvasDamage_Pass.BuildCanvas.LabelNum"), "0%");
    // Read while the battle's screen is still there. The text has its own sign, so it is added
    // below: "-12", for example, would make 288 of 300.
    const std::string loss = game.text("BattleFrame", "CanvasRightTop_Pass.LoseCanvas.LabelNum");
    finish();
    EXPECT_EQ(kept()["score"].asInt(), 300 + std::stoi(loss));
    game.tap("BattleReportFrame", "ExitBtn");
    game.enterCity();
    ASSERT_TRUE(game.runUntil([] { return TopCompetFrame::m_pThis.Shown(); })) << "the hub comes back";
    game.run(1);
    EXPECT_EQ(info().attempts, most - 1);
    EXPECT_EQ(info().score, kept()["score"].asInt());
    EXPECT_GT(race->GetTopTaskRedNum(), 0) << "the first task is done";
}

TEST_F(TopRace, ATasksRewardComesOnce) {
    kept()["deeds"]["battles"] = 1;
    enter();
    RequestBattlePassInfo();
    game.run(0.5f);
    // Both are read before the reward is taken. The second request for the same task must leave
    // the credit where the first one put it.
    const int before = race->GetTopTaskRedNum(), credit = game.player()["credit"].asInt();
    ASSERT_GT(before, 0);
    game.tap(Hub, "CanvasMain.CanvasTop.BtnTask");
    game.run(0.5f);
    game.tap("TopTaskFrame", "CanvasMain.ListView[0].BtnGet");
    game.run(1);
    EXPECT_EQ(race->GetTopTaskRedNum(), before - 1);
    const int gained = game.player()["credit"].asInt() - credit;
    EXPECT_GT(gained, 0);
    RequestGetTopTaskReward(1);
    game.run(0.5f);
    EXPECT_EQ(game.player()["credit"].asInt() - credit, gained);
}

TEST_F(TopRace, ARewardWithoutRoomComesByLetter) {
    constexpr int Candle = 21, EightBattles = 2;
    sample::Client& client = *game.server->player();
    // Gives exactly as many as still fit, so there is no room for even one more.
    sample::giveItem(client, Candle, sample::roomForItem(client, Candle));
    kept()["deeds"]["battles"] = 8;
    RequestGetTopTaskReward(EightBattles);
    game.run(0.5f);
    // A reward that goes out by letter counts as claimed all the same.
    EXPECT_EQ(kept()["claimed"].size(), 1u);
    EXPECT_NE(game.player()["letters"].toStyledString().find("Your bag was full"), std::string::npos);
}

TEST_F(TopRace, AttemptsCostWhatIsShownAndNoMoreThanFitAreSold) {
    game.player()["raceAttempts"]["left"] = 3;
    game.player()["credit"] = 1000;
    RequestBattlePassInfo();
    game.run(0.5f);
    // Reckoned before the purchase, because the price depends on how many were bought already.
    const int price = Player_TopRace::GetPriceOf(2, info().purchases);
    // 3 + 3 would be 6, but 5 is the most. The order is refused as a whole, not cut down to the
    // two that fit; 3 + 2 = 5 is then accepted.
    RequestTopRaceNumBuy(3);
    game.run(0.5f);
    EXPECT_EQ(game.player()["credit"], 1000) << "there is room for two";
    RequestTopRaceNumBuy(2);
    game.run(0.5f);
    EXPECT_EQ(game.player()["credit"], 1000 - price);
    EXPECT_EQ(info().attempts, 5);
}

TEST_F(TopRace, ASeasonsPlaceIsPaidByLetterAndRemembered) {
    kept()["score"] = 2000;  // more than any other player has
    // 100 seconds into the next season: the old score has become a past place and the new one
    // starts at 0.
    at(3700);
    RequestBattlePassInfo();
    game.run(0.5f);
    ASSERT_EQ(info().pastCount, 1);
    EXPECT_EQ(info().past()[0].rank, 1);
    EXPECT_EQ(info().score, 0);
    const Json::Value& letters = game.player()["letters"];
    EXPECT_NE(letters.toStyledString().find("10,0,80"), std::string::npos) << letters;
}

TEST_F(TopRace, ASeasonHasBattlesEnoughForTheFirstPlace) {
    constexpr int ComeBack = 8, OfAnEqual = 20;  // attempts until the season ends, and points for a victory
    const std::vector<sample::Ranked> all = sample::rankings().at(10)(*game.server->player(), {});
    // With 5 attempts to begin with this is (5 + 8) * 20 = 260: whoever wins them all against
    // equals must pass the first in the ranking.
    EXPECT_LT(all.front().value, (StaticDB::GetBattlePassSettings().BattleNum + ComeBack) * OfAnEqual);
}

TEST_F(TopRace, AClosedRaceCostsNothing) {
    at(3000);  // the pause between two seasons
    race->DoRequestBattlePass(false, 0);
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_FALSE(game.player()["lastNotice"].isNull()) << "the player is told why he is at home";
    // A refused search must leave no pending attack behind, and the attempts stay at their full 5.
    EXPECT_EQ(my<Player_Attack>()->GetAttackMode(), Pending_None);
    EXPECT_EQ(game.player()["raceAttempts"]["left"], 5);
}

// The player has left the last opponent's city when the answer comes, or doesn't come.
TEST_F(TopRace, WhoFindsNoOtherOpponentComesHome) {
    // An Answer without a function stands for a server that says nothing.
    const sample::Answer usual = sample::answers().at(3911), silence;
    const sample::Answer refusal = [](sample::Client& client, const Message&) {
        client.send(Message(3912, 44).set<u8>(37, 4));
    };
    for (const sample::Answer& answer : {refusal, silence}) {
        ASSERT_NO_FATAL_FAILURE(attack());
        game.run(7);  // the button waits that long
        game.server->answer(3911, answer);
        game.tap("BattleFrame", "CanvasNext");
        ASSERT_TRUE(game.enter(State_HomeCity));
        // Coming home isn't enough: the hub must be back and the interlude gone, also when no
        // answer ever ends it.
        ASSERT_TRUE(game.runUntil([] { return TopCompetFrame::m_pThis.Shown() && !InterludeFrame::m_pThis.Shown(); }));
        EXPECT_EQ(my<Player_Attack>()->GetAttackMode(), Pending_None);
        // The next pass begins with attack(), which needs a server that finds opponents again.
        game.server->answer(3911, usual);
        game.run(1);
    }
}
